/*
 * Puts a veil with a spinning ball over the game while an ad is awaited. Show switches it on with
 * its close button locked and starts a wait, after which the button is released and, if so asked,
 * the whole is hidden. The recipe builds it inactive and ties the button to Hide, so nothing is
 * seen before the first Show.
 */
#include "services/ads/ads_loading.h"

#include "core/scenes/overlay.h"
#include "engine/motion/tween_player.h"

namespace game {

void AdsLoading::Show(bool autoDismissAdLoading) {
    object->SetActive(true);
    // Ends the wait of an earlier Show. Otherwise that one would release the button, or hide the
    // veil, before the new four seconds are over.
    StopRoutines();
    if (btnClose) btnClose->interactable = false;
    Run(WaitToClose(autoDismissAdLoading));
}

void AdsLoading::Hide() { object->SetActive(false); }

engine::Routine AdsLoading::WaitToClose(bool autoDismiss) {
    // Counts real time, so a paused or slowed game doesn't keep the player locked in.
    co_await engine::RealSeconds{4};
    if (btnClose) btnClose->interactable = true;
    if (autoDismiss) Hide();
}

namespace {

namespace ui = engine::ui;

engine::Ref<AdsLoading> Recipe(ui::Builder& build) {
    const ui::Builder here(build.Child("AdsLoading"));
    auto overlay = here.Add<AdsLoading>();
    // Above the loading screen, below the ads themselves.
    const auto canvas = AddOverlay(here, {.distance = 6500, .order = 250});
    canvas.Panel({.name = "veil", .anchor = ui::Fill, .color = {0.12f, 0.07f, 0.25f, 0.72f}});

    const auto card = canvas.Image({.picture = "ui/card", .size = {620, 360}});
    card.Image({.picture = "pieces/disco_ball", .at = {0, 50}, .size = {150, 150}})
        .Add<engine::TweenPlayer>()
        ->make = [](engine::SceneObject& o) {
        return engine::SpinZ(o, -360, 1.2f).SetEase(engine::Ease::Linear).SetLoops(engine::Endless);
    };
    card.Text({.key = "loading", .at = {0, -100}, .size = {540, 70}, .fontSize = 50, .color = Ink});
    const auto close = canvas.Button({.name = "close ads loading",
                                      .picture = "ui/button_close",
                                      .at = {-44, -30},
                                      .anchor = ui::TopRight,
                                      .pivot = {1, 1}});
    close.OnClick(overlay, &AdsLoading::Hide);
    overlay->btnClose = close;
    here.Object().SetActive(false);
    return overlay;
}

} // namespace

const engine::Template<AdsLoading> AdsLoadingTemplate{"AdsLoading", Recipe};

} // namespace game
