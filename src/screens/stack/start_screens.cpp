/*
 * Builds two start scenes over the same evening background and runs what happens on them. One
 * waits for a button and may put an interstitial ad before the action. The other starts to load a
 * scene as soon as it is enabled, as a routine that Update steps on while a bar follows the
 * progress. It can hold the loaded scene back until a dialog about the terms has called back.
 */
#include "screens/stack/start_screens.h"

#include "core/inventory/zv_player_settings.h"
#include "core/popups/popup_pieces.h"
#include "core/scenes/navigation_manager.h"
#include "engine/scenes.h"
#include "engine/system/device.h"
#include "flow/start/splash_scene.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/dialogs/terms_of_service_dialog.h"
#include "screens/stack/screen_stack.h"
#include "services/ads/advertisement_manager.h"
#include "services/basics/outside_pages.h"
#include "services/remote/remote_config.h"

namespace ZVMatch3 {

using engine::Ref;

namespace {

// Whatever the ad does, the action follows.
void AfterAd(std::function<void()> action) {
    // Any value but 0 skips the ad, and the action runs at once.
    if (game::AdvertisementRemoteConfigHandler::Instance().showadsall != 0) return action();
    game::AdvertisementManager::Instance()->ShowInterstitialAd(std::move(action));
}

} // namespace

void GameStartController::PlayGame() {
    AfterAd([] { engine::App::Get().scenes.Load("MainUI"); });
}

void GameStartController::OpenPolicy() {
    AfterAd([] { engine::Device::Get().OpenWeb(game::OutsidePages::PrivacyPolicy); });
}

void SplashScreen::Enabled() {
    loading = Load();
    // The first step is taken here, so that the bar is already at 0 before the first Update.
    loading.Step();
}

engine::Routine SplashScreen::Load() {
    progressBarSprite->SetSilently(0);
    const auto nav = NavigationManager::Instance();
    co_await engine::NextFrame{};

    const auto load = engine::App::Get().scenes.Load(sceneName);
    const auto terms =
        nav ? nav->GetObject<game::TermsOfServiceQuestion>() : Ref<game::TermsOfServiceQuestion>();
    // Without a manager, or without the dialog among its objects, terms is empty and the scene
    // loads with no question.
    bool asks =
        terms && showTermsOfServiceDialog && !game::ZVPlayerSettings::Instance().model.acceptedTermsOfService;
    // While this is false the loaded scene waits, and the loop below goes on until the dialog's
    // callback sets it.
    load->allowActivation = !asks;
    while (!load->isDone) {
        progressBarSprite->SetSilently(load->progress);
        if (asks && load->progress >= 0.9f) { // nearly all is there
            // Cleared first, as the loop comes by here in each frame and the dialog is to open
            // once.
            asks = false;
            game::AskForTerms(*terms, [load] {
                PopDialog();
                load->allowActivation = true; // what is loaded is shown
            });
        }
        co_await engine::NextFrame{};
    }
}

// ---- how they look

namespace {

namespace ui = engine::ui;

ui::Made<ui::Canvas> BuildHome(engine::Builder& build) {
    const auto camera = build.Child("camera").At({0, 0, -10}).Add<engine::Camera>();
    camera->isMain = true;
    camera->size = 5.4f;
    auto canvas = ui::Builder(build).Canvas({.camera = camera, .match = 1});
    game::AddEveningHome(canvas);
    return canvas;
}

} // namespace

void StartScreenRecipe(engine::Builder& build) {
    const auto canvas = BuildHome(build);
    const auto controller = canvas.Add<GameStartController>();
    Popup::AddMainButton(canvas, {.name = "play", .key = "play", .at = {0, 130}, .anchor = ui::Bottom})
        .OnClick(controller, &GameStartController::PlayGame);
    game::AddPrivacyButton(canvas).OnClick(controller, &GameStartController::OpenPolicy);
}

void SplashScreenRecipe(engine::Builder& build) {
    const auto canvas = BuildHome(build);
    const auto splash = canvas.Add<SplashScreen>();
    splash->showTermsOfServiceDialog = true;
    splash->progressBarSprite = AddProgressBar(canvas, {0, -400}, 900);
    const auto nav = canvas.Add<NavigationManager>();
    // Load finds the dialog through this list.
    nav->objectsList = {{&canvas.Make(TermsOfServiceDialogTemplate).Object()}};
}

} // namespace ZVMatch3
