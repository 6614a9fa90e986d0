/*
 * Keeps the enabled renderers and cameras and makes pictures of them in the draw phase or on
 * demand. Collect lets the renderers fill one list and arranges batches for each camera; Send then
 * hands both to the graphics processor. Frame, Render and Picture differ in the cameras they take
 * and where the result goes. They share `list` and `batches`, so each Send needs the same cameras
 * in the same order as the Collect before it, and none of them may be called from a renderer's
 * Draw, whose list it would empty.
 */
#include "engine/draw/drawing.h"

#include <SDL2/SDL.h>
#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/app.h"
#include "engine/draw/screen.h"
#include "engine/draw/sight.h"

namespace engine {
namespace {

View ViewOf(const Camera& camera) {
    Mat4 shake = glm::mat4_cast(Euler(camera.shakeEuler));
    shake[3] = Vec4(camera.shakePosition, 1);
    const Vec2 pixels = camera.TargetSize();
    // The shake stands between view and projection, as a movement in the camera's own space; its
    // inverse moves the picture the other way. Position and direction stay those at rest, so
    // shaking doesn't change the sorting.
    return {.viewProjection = camera.Projection() * glm::inverse(shake) * camera.View(),
            .position = camera.object->Position(),
            .forward = camera.object->Forward(),
            .byDistance = !camera.orthographic,
            .layers = camera.layers,
            .clearing = camera.clearing,
            .background = camera.background,
            .width = int(pixels.x),
            .height = int(pixels.y)};
}

// With 1080 pixels of height, an orthographic size of 5 gives 540 / 5 = 108 pixels a unit at any
// distance. At 60 degrees and distance 10 it is 540 / (0.577 * 10), about 94.
Lens LensOf(const Camera& camera) {
    return {.layers = camera.layers,
            .halfHeight = camera.TargetSize().y / 2,
            .size = camera.orthographic ? camera.size : 0,
            .slope = camera.orthographic ? 0 : std::tan(glm::radians(camera.fieldOfView) / 2),
            .nearest = camera.nearest,
            .farthest = camera.farthest,
            .position = camera.object->Position(),
            .forward = camera.object->Forward()};
}

// A target for the cameras of the screen, as large as that.
RenderTexturePtr NewPicture(const Screen& screen) {
    constexpr bool depth = true;
    return std::make_shared<RenderTexture>(screen.width, screen.height, depth, screen.samples);
}

bool IsOlder(const Renderer* a, const Renderer* b) { return a->Number() < b->Number(); }

} // namespace

Drawing& Drawing::Get() { return App::Get().Own<Drawing>(); }

Drawing::Drawing() {
    App::Get().OnPhase(Phase::Draw, [this] { Frame(); });
}

void Drawing::Add(Renderer& renderer) {
    // Kept sorted by number, because things with equal places are drawn in the order they come
    // into the list.
    renderers.insert(std::ranges::upper_bound(renderers, &renderer, IsOlder), &renderer);
}

void Drawing::Remove(Renderer& renderer) {
    // Finds by number alone and erases all that have it, so no two renderers may share one, nor
    // may it change while they are in here.
    const auto [first, end] = std::ranges::equal_range(renderers, &renderer, IsOlder);
    renderers.erase(first, end);
    renderer.isVisible = false;
}

void Drawing::Add(Camera& camera) { cameras.push_back(&camera); }
void Drawing::Remove(Camera& camera) { std::erase(cameras, &camera); }

// Goes by the cameras at rest, those with targets of their own included. Without any camera,
// everything turns invisible.
void Drawing::LookWhoIsVisible() {
    struct Eye {
        uint32_t layers; // that it sees
        Sight sight;
    };
    std::vector<Eye> eyes;
    for (const Camera* c : cameras) eyes.push_back({c->layers, Sight(c->Projection() * c->View())});
    // Listeners are called after the loop, since adding or removing a renderer would upset the
    // walk through `renderers`.
    std::vector<std::pair<Ref<Renderer>, bool>> changed;
    for (Renderer* r : renderers) {
        const Bounds bounds = r->WorldBounds();
        const bool isVisible = std::ranges::any_of(eyes, [&](const Eye& eye) {
            return (eye.layers >> r->object->layer & 1) && eye.sight.Reaches(bounds.min, bounds.max);
        });
        if (isVisible == r->isVisible) continue;
        r->isVisible = isVisible;
        if (!r->onVisible.IsEmpty()) changed.emplace_back(r, isVisible);
    }
    // Listeners may enable, disable and destroy what they like.
    for (auto& [renderer, isVisible] : changed)
        if (renderer) Guard("A change of visibility", [&] { renderer->onVisible(isVisible); });
}

void Drawing::Collect(const std::vector<const Camera*>& eyes) {
    // What no camera sees isn't drawn into the list at all; Arrange then chooses for each camera
    // by its own layers.
    uint32_t layers = 0;
    for (const Camera* c : eyes) layers |= c->layers;
    std::vector<Lens> lenses;
    for (const Camera* c : eyes) lenses.push_back(LensOf(*c));
    list.Clear(std::move(lenses));
    for (Renderer* r : renderers) {
        if (!(layers >> r->object->layer & 1)) continue;
        list.Begin({r->object->layer, r->sortingLayer, r->sortingOrder, r->SortingPoint()});
        Guard("Drawing", [&] { r->Draw(list); });
    }
    // Never shrinks, so the batches keep their room when fewer cameras draw.
    batches.resize(std::max(batches.size(), eyes.size()));
    for (size_t i = 0; i < eyes.size(); i++) Arrange(list, ViewOf(*eyes[i]), batches[i]);
}

unsigned Drawing::TargetOf(const Camera& camera) {
    if (camera.target) return camera.target->Framebuffer();
    Screen& screen = Screen::Get();
    RenderTexturePtr& picture = screen.picture;
    // Straight into the window only if it needs neither scaling nor multisampling. The picture is
    // dropped then, which tells Frame that there is nothing to copy.
    if (gpu::Window() && screen.samples == 0 && WindowSize() == Vec2(screen.width, screen.height)) {
        picture = nullptr;
        return 0;
    }
    // Used again from frame to frame, and made anew once the screen's size or samples change.
    if (!picture || picture->width != screen.width || picture->height != screen.height ||
        picture->samples != screen.samples) {
        picture = NewPicture(screen);
        picture->smooth = false; // the window shows it pixel by pixel
    }
    return picture->Framebuffer();
}

void Drawing::Send(const std::vector<const Camera*>& eyes, const RenderTexture* instead) {
    // The triangles go over once, however many cameras draw them.
    gpu::Send(list);
    for (size_t i = 0; i < eyes.size(); i++)
        gpu::Draw(list, batches[i], ViewOf(*eyes[i]), instead ? instead->Framebuffer() : TargetOf(*eyes[i]));
}

void Drawing::Frame() {
    // Sorted each frame because `order` can be set at any time; stable, so that equal ones stay in
    // the order they were enabled.
    std::ranges::stable_sort(cameras, [](const Camera* a, const Camera* b) { return a->order < b->order; });
    LookWhoIsVisible();

    Screen& screen = Screen::Get();
    SDL_Window* window = gpu::Window();
    // Before Collect, as lenses and projections take their measures from the screen.
    if (window) screen.FitInto(WindowSize());
    if (!screen.draws || cameras.empty()) return;
    // Copied after the listeners have run, as they may have enabled or disabled cameras.
    const std::vector<const Camera*> eyes(cameras.begin(), cameras.end());
    Collect(eyes);
    Send(eyes);
    if (!window) return;
    // Has to come before the swap, which shows what the window's buffer holds.
    if (screen.picture) gpu::CopyToWindow(*screen.picture);
    SDL_GL_SwapWindow(window);
}

void Drawing::Render(const Camera& camera) {
    Collect({&camera});
    Send({&camera});
}

RenderTexturePtr Drawing::Picture() {
    std::vector<const Camera*> eyes;
    for (const Camera* c : cameras)
        if (!c->target) eyes.push_back(c);
    const RenderTexturePtr shot = NewPicture(Screen::Get());
    // Stays wherever no camera clears or draws, and is all there is without cameras.
    Fill(*shot, Black);
    Collect(eyes);
    Send(eyes, shot.get());
    return shot;
}

} // namespace engine
