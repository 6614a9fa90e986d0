/*
 * Measures the processor's work for one kind of content at a time: sprites, resting meshes,
 * labels, a grid of texts, fresh text layouts, tweens and coroutines, with SDL's own renderer as a
 * comparison. Except for that one, the benchmarks stand on Crowd, an app with a root object and a
 * camera. Those that draw call LookWhoIsVisible and then Collect themselves, while Tweens and
 * Routines run the app's whole Frame with the screen's drawing off.
 */
#include <SDL2/SDL.h>
#include <benchmark/benchmark.h>

#include "engine/app.h"
#include "engine/draw/drawing.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/draw/text_renderer.h"
#include "engine/motion/tween.h"
#include "engine/ui/builder.h"

// The game's side of a busy frame, without the graphics processor (or what stands in for it).
using namespace engine;

namespace {

// Places things in rows of 60. Number 61 is in column 1 of row 1, at x = 0.25 - 7.5 = -7.25 and y
// = 0.15 - 4 = -3.85; 3000 things fill 50 rows, up to y = 3.35.
SceneObject& New(SceneObject& parent, int i) {
    SceneObject& made = parent.NewChild("thing");
    made.SetLocalPosition({i % 60 * 0.25f - 7.5f, i / 60 * 0.15f - 4, 0});
    return made;
}

// The members depend on each other in the order they are declared: root needs the app's scene, and
// camera needs root.
struct Crowd {
    App app{{.dataFolder = "/tmp/engine_frame", .assetsFolder = ASSETS_FOLDER}};
    SceneObject& root = app.scenes.Active().root->NewChild("root");
    Ref<Camera> camera = root.NewChild("camera").Add<Camera>();

    Crowd() { camera->object->SetLocalPosition({0, 0, -10}); }
    // Switches the root between x = 0 and x = 0.1, so what hangs on it has a new place in each
    // frame. The camera hangs there too and moves along, which keeps the same things in view.
    void Move() { root.SetLocalPosition({root.LocalPosition().x > 0 ? 0 : 0.1f, 0, 0}); }
};

void Sprites(benchmark::State& state) {
    Crowd crowd;
    const char* names[] = {"pieces/red", "pieces/blue", "pieces/green", "pieces/bomb"};
    for (int i = 0; i < 3000; i++) {
        auto sprite = New(crowd.root, i).Add<SpriteRenderer>();
        sprite->sprite = GetSprite(names[i % 4]);
        // 4 pictures and 7 sorting orders share no factor, so all 28 pairs occur and neighbours
        // differ in both.
        sprite->sortingOrder = i % 7;
        // Gives 60 of the 3000 sprites a material of their own.
        if (i % 50 == 0) sprite->OwnMaterial().SetFloat("_ColorHSV_Brightness_1", 1.2f);
    }
    for (auto _ : state) {
        crowd.Move();
        Drawing::Get().LookWhoIsVisible();
        Drawing::Get().Collect({crowd.camera.Get()});
    }
}
BENCHMARK(Sprites)->Unit(benchmark::kMillisecond);

// The yardstick for them: what SDL's renderer, a plain batched one, takes to queue as many quads. Sprites may
// cost less than twice as much, though they are placed, looked for and sorted too.
void PlainQuads(benchmark::State& state) {
    SDL_VideoInit("offscreen");
    // SDL reads both hints while it creates the renderer, so they come first. Naming a driver
    // would by itself leave batching off, hence the second hint.
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_Window* window = SDL_CreateWindow("", 0, 0, 64, 64, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
    SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, 0);
    SDL_Texture* atlas =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, 512, 512);
    // Two triangles that share the diagonal from corner 0 to corner 2.
    constexpr int indices[] = {0, 1, 2, 2, 3, 0};
    for (auto _ : state) {
        for (int i = 0; i < 3000; i++) {
            // Beside the window: no more than the queue is to be measured.
            const float x = 100 + float(i % 60) * 30, y = float(i / 60) * 20;
            const SDL_Vertex corners[] = {{{x, y}, {255, 255, 255, 255}, {0, 0}},
                                          {{x, y + 9}, {255, 255, 255, 255}, {0, 1}},
                                          {{x + 9, y + 9}, {255, 255, 255, 255}, {1, 1}},
                                          {{x + 9, y}, {255, 255, 255, 255}, {1, 0}}};
            SDL_RenderGeometry(renderer, atlas, corners, 4, indices, 6);
        }
        // The queue is emptied with the clock stopped; otherwise the quads of one iteration would
        // still be waiting in the next.
        state.PauseTiming();
        SDL_RenderFlush(renderer);
        state.ResumeTiming();
    }
    // Frees the atlas with it, as a texture belongs to its renderer, and goes before the window it
    // draws to.
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
}
BENCHMARK(PlainQuads)->Unit(benchmark::kMillisecond);

// A car in its workshop: 60 bodies of 2,000 corners that don't change, drawn from the graphics processor's
// memory.
void RestingMeshes(benchmark::State& state) {
    Crowd crowd;
    for (int i = 0; i < 60; i++) {
        auto body = New(crowd.root, i * 50).Add<MeshRenderer>();
        body->OwnMaterial() = Material("Lacquer");
        for (uint32_t k = 0; k < 2000; k++) {
            body->mesh->vertices.push_back({k % 7, k % 11, k % 13});
            // Each corner starts a triangle with the next two, and the remainder closes the ring:
            // 1999 goes with 0 and 1. That is 2000 triangles, or 6000 indices, for each body.
            for (uint32_t corner : {k, (k + 1) % 2000, (k + 2) % 2000})
                body->mesh->triangles[0].push_back(corner);
        }
        // Comes after the last corner and triangle; the timed loop moves the root but leaves the
        // meshes as they are.
        body->mesh->Rest();
    }
    for (auto _ : state) {
        crowd.Move();
        Drawing::Get().LookWhoIsVisible();
        Drawing::Get().Collect({crowd.camera.Get()});
    }
}
BENCHMARK(RestingMeshes)->Unit(benchmark::kMillisecond);

void Labels(benchmark::State& state) {
    Crowd crowd;
    for (int i = 0; i < 200; i++) {
        // Every 15th place: four labels to a row, 3.75 apart.
        auto text = New(crowd.root, i * 15).Add<TextRenderer>();
        text->text = "Label " + std::to_string(i);
        text->style.size = 0.3f;
        text->style.outline = 0.08f;
    }
    for (auto _ : state) {
        crowd.Move();
        Drawing::Get().LookWhoIsVisible();
        Drawing::Get().Collect({crowd.camera.Get()});
    }
}
BENCHMARK(Labels)->Unit(benchmark::kMillisecond);

// A still screen: what its layout and drawing cost again and again.
void UiLabels(benchmark::State& state) {
    Crowd crowd;
    auto canvas = ui::Builder(crowd.root).Canvas({.camera = crowd.camera});
    auto grid = canvas.Grid({.anchor = ui::Fill, .cell = {180, 40}, .spacing = {5, 5}});
    for (int i = 0; i < 200; i++) grid.Text({.text = "Label number " + std::to_string(i), .fontSize = 24});
    // Unlike the loops above, this one doesn't move the root.
    for (auto _ : state) {
        Drawing::Get().LookWhoIsVisible();
        Drawing::Get().Collect({crowd.camera.Get()});
    }
}
BENCHMARK(UiLabels)->Unit(benchmark::kMillisecond);

void NewLabels(benchmark::State& state) {
    Crowd crowd;
    // Counts on through all iterations, so no text is laid out twice within a run.
    int i = 0;
    for (auto _ : state)
        for (int k = 0; k < 200; k++)
            benchmark::DoNotOptimize(LayOut("Label " + std::to_string(i++), {}, {0, 0, 200, 60}));
}
BENCHMARK(NewLabels)->Unit(benchmark::kMillisecond);

void Tweens(benchmark::State& state) {
    Crowd crowd;
    // Endless tweens are still running however many iterations the library chooses. The Move
    // called here is the tween's free function, not Crowd's.
    for (int i = 0; i < 1000; i++)
        Move(New(crowd.root, i), {i % 10, 3, 0}, 2).SetLoops(Endless, Loop::BackAndForth);
    Screen::Get().draws = false;
    for (auto _ : state) crowd.app.Frame();
}
BENCHMARK(Tweens)->Unit(benchmark::kMillisecond);

struct Walker : Component {
    // Takes one step each time it is resumed. The wait inside the loop hands control back; without
    // it the loop would never return.
    Routine Walk() {
        for (float x = 0;; x += 0.01f) {
            object->SetLocalPosition({x, 0, 0});
            co_await NextFrame{};
        }
    }
    void Enabled() override { Run(Walk()); }
};

void Routines(benchmark::State& state) {
    Crowd crowd;
    for (int i = 0; i < 1000; i++) New(crowd.root, i).Add<Walker>();
    Screen::Get().draws = false;
    for (auto _ : state) crowd.app.Frame();
}
BENCHMARK(Routines)->Unit(benchmark::kMillisecond);

} // namespace
