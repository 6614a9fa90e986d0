/*
 * Builds the splash scene in code: camera, evening picture, fireflies, loading bar and the buttons
 * of the first run. The recipe creates the launcher and the start controller first, then builds
 * the picture and hands its pieces to both. The clips named "finish" are played by
 * Launcher::LoadingFinish, so their name and length have to agree with what it expects. Two of the
 * helpers are public, so that other screens can show the same home and the same privacy button.
 */
#include "flow/start/splash_scene.h"

#include "core/popups/popup_pieces.h"
#include "engine/motion/animator.h"
#include "engine/motion/particles.h"
#include "engine/ui/builder.h"
#include "flow/start/game_start_controller.h"

namespace game {
namespace {

namespace ui = engine::ui;
using engine::Animated;
using engine::AnimationClip;

// While it loads the light in the windows is low; then it goes up, and the home comes closer.
std::vector<AnimationClip> OfTheLight() {
    // The loop begins and ends at 0.2, so it repeats without a jump. "finish" starts at 0.25, the
    // middle of that range, which keeps the step small wherever the loop is interrupted.
    return {{.name = "wait",
             .length = 3,
             .loops = true,
             .tracks = {{"", Animated::Alpha, {{{0, 0.2f}, {1.5f, 0.3f}, {3, 0.2f}}}}}},
            {.name = "finish",
             .length = 2.3f,
             .tracks = {{"", Animated::Alpha, {{{0, 0.25f}, {0.5f, 1}, {0.7f, 0.8f}, {1.1f, 1}}}}}}};
}

std::vector<AnimationClip> OfTheHome() {
    // "wait" has no tracks and leaves the home still. "finish" lasts 2.3 s, as long as the
    // launcher waits before it goes on; a longer clip would be cut short by the scene change or
    // still run under the buttons.
    return {{.name = "wait", .length = 1},
            {.name = "finish",
             .length = 2.3f,
             .tracks = {{"", Animated::Scale, engine::Curve::EaseInOut(0, 1, 2.3f, 1.06f)}}}};
}

void AddFireflies(const engine::Builder& build) {
    const auto flies = build.Child("fireflies").At({0, -0.9f, -1}).Add<engine::ParticleSystem>();
    flies->sortingOrder = 1;
    // Four a second, each living 3 to 6 s, make about 18 at a time once the number has settled.
    // The size curve rises twice, so each one lights up, dims to 0.4, lights up again and fades.
    flies->settings = {.glows = true,
                       .loops = true,
                       .rate = 4,
                       .shape = engine::EmissionShape::Box,
                       .size = {8, 1.3f},
                       .lifetime = {3, 6},
                       .speed = {0.05f, 0.16f},
                       .startSize = {0.06f, 0.1f},
                       .colors = {{1, 0.85f, 0.3f, 1}, {0.75f, 1, 0.4f, 1}},
                       .sizeOverLife = {{{0, 0}, {0.2f, 1}, {0.4f, 0.4f}, {0.6f, 1}, {1, 0}}}};
}

// The chick carries the light along the bar.
ui::Made<ui::Slider> AddBar(const ui::Builder& build) {
    auto bar = build.Slider({.picture = "ui/progress_bar",
                             .size = {760, 56},
                             .anchor = ui::Bottom,
                             .fillPicture = "ui/progress_fill",
                             .fillMargin = {8, 8, 8, 8}});
    // The bar only shows progress; the player must not be able to drag it.
    bar->interactable = false;
    // The slider moves its handle with the value, and the chick is a child of it, so no code has
    // to move the chick.
    bar->handle = bar.Empty({.name = "chick"});
    Popup::AddChick(ui::Builder(*bar->handle->object), {.at = {0, 62}, .size = 92});
    return bar;
}

// Those of the first run.
ui::Made<ui::RectTransform> AddButtons(const ui::Builder& build,
                                       engine::Ref<GameStartController> controller) {
    // One parent for all of them, so that the launcher can hide and show the buttons with a single
    // object.
    auto buttons = build.Empty({.name = "buttons", .anchor = ui::Fill});
    // At the button's end: door and path stay free.
    Popup::AddChick(
        buttons,
        {.at = {180, 268}, .size = 130, .face = Popup::Chick::Face::Happy, .leftWing = 60, .rightWing = 60})
        .Rect()
        .SetAnchor(ui::Bottom);
    Popup::AddMainButton(buttons, {.name = "play", .key = "play", .at = {0, 130}, .anchor = ui::Bottom})
        .OnClick(controller, &GameStartController::Play);
    // Anchor and pivot are both the lower left corner, so the position is the button's distance
    // from the screen's edges: 40 across and 50 up.
    Popup::AddButton(buttons, Popup::ButtonKind::Plain,
                     {.name = "language",
                      .key = "language",
                      .at = {40, 50},
                      .size = {350, 104},
                      .anchor = ui::BottomLeft,
                      .pivot = {0, 0},
                      .icon = "icons/globe"})
        .OnClick(controller, &GameStartController::Language);
    AddPrivacyButton(buttons).OnClick(controller, &GameStartController::PrivacyPolicy);
    return buttons;
}

} // namespace

EveningHome AddEveningHome(const ui::Builder& screen) {
    const auto home = screen.Image({.name = "home", .picture = "splash/home_evening"});
    // A child of the home, so that it grows with the home when that is scaled. The logo is a child
    // of the screen at first and joins the home only in LoadingFinish.
    const auto lights =
        home.Image({.name = "lights", .picture = "splash/home_evening_lights", .at = {0, -112}});
    return {home, lights, screen.Image({.picture = "title/logo", .at = {0, -190}, .anchor = ui::Top})};
}

ui::Made<ui::Button> AddPrivacyButton(const ui::Builder& screen) {
    // Mirrors the language button: the pivot is the lower right corner, and the negative 40 leads
    // inwards from the edge.
    return Popup::AddButton(screen, Popup::ButtonKind::Plain,
                            {.name = "privacy",
                             .key = "privacy_policy",
                             .at = {-40, 50},
                             .size = {350, 104},
                             .anchor = ui::BottomRight,
                             .pivot = {1, 0}});
}

void SplashSceneRecipe(engine::Builder& build) {
    const auto camera = build.Child("camera").At({0, 0, -10}).Add<engine::Camera>();
    camera->isMain = true;
    const engine::Builder start = build.Child("start");
    const auto launcher = start.Add<CastleLoading::Launcher>();
    const auto controller = start.Add<GameStartController>();
    // The controller needs the launcher for LoadingFinish and for isLeaving.
    controller->launcher = launcher;

    const ui::Builder screen = ui::Builder(build).Canvas({.camera = camera, .match = 1});
    const auto [home, lights, logo] = AddEveningHome(screen);
    // The home and its lights have an animator each. LoadingFinish searches from the home
    // downwards and so starts both "finish" clips together.
    home.Add<engine::Animator>()->clips = OfTheHome();
    lights.Add<engine::Animator>()->clips = OfTheLight();
    AddFireflies(build);
    // The same object in both roles: the logo is moved to where the animation happens and is
    // scaled with it.
    launcher->CastleUI = launcher->CastleAnim = home;
    launcher->LogoImage = logo;

    const auto loading =
        screen.Empty({.name = "loading", .at = {0, 120}, .size = {760, 150}, .anchor = ui::Bottom});
    // The launcher switches this parent on in Started, but at the end hides only the bar inside
    // it.
    launcher->Loading = loading;
    // Both work on one slider: the controller fills it, the launcher gives it its first value and
    // hides it at the end.
    launcher->loadingBar = controller->loading = AddBar(loading);
    // Launcher::Created already uses these buttons and the bar, so both have to be set here in the
    // recipe.
    launcher->mainSceneUI = AddButtons(screen, controller);
}

} // namespace game
