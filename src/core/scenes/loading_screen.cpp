/*
 * Builds the loading screen in code, as a template that also makes its manager. Recipe puts the
 * manager on the outer object and the controller on a child, then fills that child with a canvas
 * and the curtain. On the way the controller gets its references to the animator, the backdrop,
 * the tips and the loading line. The pieces hop by tweens of their own, apart from the curtain's
 * clips.
 */
#include "core/scenes/load_scene.h"
#include "core/scenes/overlay.h"
#include "core/scenes/screen_fitting.h"
#include "engine/motion/tween_player.h"
#include "engine/ui/builder.h"

// What the loading screen looks like.
namespace game {
namespace {

using engine::Animated;
using engine::Ref;
using engine::ui::Builder;
using engine::ui::CanvasGroup;

// A curtain that covers the screen falls from above, bounces once and is pulled up again. Its fringe hangs
// below the screen.
std::vector<engine::AnimationClip> CurtainClips() {
    // The curtain lands at 0.42 s, springs up by 45 and rests at 0.7 s. The fringe is 112 high, so
    // 67 of it still hang below the edge at the top of the bounce. On the way out it stays put for
    // 0.4 s before it rises.
    constexpr float above = 1300;
    return {{.name = "in",
             .length = 0.7f,
             .tracks = {{"",
                         Animated::Y,
                         {{{0, above}, {0.42f, 0, -5000, 700}, {0.54f, 45}, {0.7f, 0, -500, 0}}}}}},
            {.name = "out",
             .length = 0.9f,
             .tracks = {{"", Animated::Y, {{{0, 0}, {0.4f, 0}, {0.9f, above, 6000, 0}}}}}}};
}

// Pieces that hop one after the other.
void AddHoppingPieces(const Builder& at) {
    const char* pieces[] = {"red", "yellow", "green", "blue", "purple"};
    for (int i = 0; i < int(std::size(pieces)); i++) {
        // The 2 is the index of the middle one of five, which puts them from -192 to 192; another
        // piece would need another middle.
        const auto piece = at.Image(
            {.picture = std::string("pieces/") + pieces[i], .at = {(i - 2) * 96.0f, 0}, .size = {84, 84}});
        // Holds i by value, since the function is kept beyond this loop.
        piece.Add<engine::TweenPlayer>()->make = [i](engine::SceneObject& o) {
            const float ground = o.LocalPosition().y;
            // The two waits add up to 0.75 s for every piece, so all loops last 1.15 s and the
            // pieces stay in step. The last one waits 0.36 s before its hop and 0.39 s after it.
            // From a ninth follower on, the second wait would be negative.
            return engine::Sequence()
                .Wait(0.09f * float(i))
                .Append(engine::MoveLocalY(o, ground + 44, 0.2f).SetEase(engine::Ease::OutQuad))
                .Append(engine::MoveLocalY(o, ground, 0.2f).SetEase(engine::Ease::InQuad))
                .Wait(0.75f - 0.09f * float(i))
                .SetLoops(engine::Endless);
        };
    }
}

// The key serves as the card's name and as the key of its text. The text begins where the pictures
// end, so a tip with more pictures has less room for words.
Ref<CanvasGroup> AddTip(const Builder& at, const std::string& key, const std::vector<std::string>& pictures) {
    const auto card = at.Image({.name = key, .picture = "ui/card", .at = {0, -110}, .size = {1060, 230}});
    float x = -410;
    for (const std::string& picture : pictures) {
        card.Image({.picture = picture, .at = {x, 2}, .size = {128, 128}, .keepsAspect = true});
        x += 140;
    }
    // Pictures are placed from the card's middle, but the margin counts from its left edge, 530
    // further left. One picture ends at -346, which is 184 from the edge, and its text starts at
    // 200; with two pictures it starts at 340. The gap stays 16.
    const float left = x + 470; // of the card's edge
    card.Text({.key = key,
               .anchor = engine::ui::Fill,
               .margin = {left, 24, 50, 28},
               .fontSize = 46,
               .color = Ink,
               .align = engine::TextAlign::MiddleLeft});
    return card.Add<CanvasGroup>();
}

// All that falls in and rises again.
void AddCurtain(const Builder& canvas, LoadingScreenController& controller) {
    const auto curtain = canvas.Empty({.name = "curtain", .anchor = engine::ui::Fill});
    controller.content = curtain.Add<engine::Animator>();
    controller.content->clips = CurtainClips();
    // Waking the screen mustn't start a clip by itself.
    controller.content->playsOnEnable = false;
    const auto backdrop = curtain.Image({.picture = "backgrounds/loading"});
    backdrop.Add<BackgroundFitCamera>();
    controller.backdrop = backdrop;
    // Its pivot is at its top, so it hangs down from the curtain's lower edge.
    curtain.Image({.picture = "ui/curtain_fringe",
                   .size = {0, 112},
                   .anchor = engine::ui::FillBottom,
                   .pivot = {0.5f, 1},
                   .kind = engine::ui::Image::Kind::Tiled});
    curtain.Image({.picture = "title/logo", .at = {0, 250}});

    controller.tipPack = {AddTip(curtain, "tip_1", {"pieces/bomb", "pieces/horizontal_rocket"}),
                          AddTip(curtain, "tip_2", {"icons/heart"}),
                          AddTip(curtain, "tip_3", {"pieces/disco_ball"})};

    const auto loading = curtain.Empty({.name = "loading", .at = {0, -350}, .size = {900, 200}});
    controller.textLoading = loading.Add<CanvasGroup>();
    AddHoppingPieces(loading);
    loading.Text({.key = "loading",
                  .at = {0, -100},
                  .size = {900, 70},
                  .fontSize = 52,
                  .style = {.outline = 0.07f, .outlineColor = Ink}});
}

Ref<LoadSceneManager> Recipe(Builder& build) {
    const Builder here(build.Child("LoadSceneManager"));
    auto manager = here.Add<LoadSceneManager>();
    const Builder screen(here.Child("loading screen"));
    const auto controller = screen.Add<LoadingScreenController>();
    manager->loadingScreenController = controller;

    const auto canvas = AddOverlay(screen, {.distance = 6000, .order = 210});
    // Stands beside the curtain and not in it, so it fills the canvas even while the curtain is
    // still above.
    canvas.Panel({.name = "no touches", .anchor = engine::ui::Fill, .color = engine::Clear});
    AddCurtain(canvas, *controller);
    // Only the screen sleeps. The manager's object above it stays active, and the screen is put to
    // sleep once all its parts are in place.
    screen.Object().SetActive(false);
    return manager;
}

} // namespace

const engine::Template<LoadSceneManager> LoadSceneManagerTemplate{"LoadSceneManager", Recipe};

} // namespace game
