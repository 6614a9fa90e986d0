#include "services/ads/ads_loading.h"

#include "engine/motion/tween_player.h"
#include "engine/ui/builder.h"

namespace game {

void AdsLoading::Show(bool autoDismissAdLoading) {
    object->SetActive(true);
    StopRoutines();
    if (btnClose) btnClose->interactable = false;
    Run(WaitToClose(autoDismissAdLoading));
}

void AdsLoading::Hide() { object->SetActive(false); }

engine::Routine AdsLoading::WaitToClose(bool autoDismiss) {
    co_await engine::RealSeconds{4};
    if (btnClose) btnClose->interactable = true;
    if (autoDismiss) Hide();
}

namespace {

engine::Ref<AdsLoading> Recipe(engine::ui::Builder& build) {
    using namespace engine::ui;
    const Builder here(build.Child("AdsLoading"));
    auto overlay = here.Add<AdsLoading>();
    // Above the loading screen, below the ads themselves.
    const auto camera = here.Child("camera").At({0, 0, -6500}).Add<engine::Camera>();
    camera->order = 250;
    camera->clearing = engine::Clearing::Depth;
    camera->farthest = 100;
    const auto canvas = here.Canvas({.camera = camera, .match = 1});
    canvas.Panel({.name = "veil", .anchor = Fill, .color = {0.12f, 0.07f, 0.25f, 0.72f}});

    const auto card = canvas.Image({.picture = "ui/card", .size = {620, 360}});
    card.Image({.picture = "pieces/disco_ball", .at = {0, 50}, .size = {150, 150}})
        .Add<engine::TweenPlayer>()
        ->make = [](engine::SceneObject& o) {
        return engine::SpinZ(o, -360, 1.2f).SetEase(engine::Ease::Linear).SetLoops(engine::Endless);
    };
    card.Text({.key = "loading",
               .at = {0, -100},
               .size = {540, 70},
               .fontSize = 50,
               .color = {0.27f, 0.18f, 0.42f, 1}});
    const auto close = canvas.Button({.name = "close ads loading",
                                      .picture = "ui/button_close",
                                      .at = {-44, -30},
                                      .anchor = TopRight,
                                      .pivot = {1, 1}});
    close.OnClick(overlay, &AdsLoading::Hide);
    overlay->btnClose = close;
    here.Object().SetActive(false);
    return overlay;
}

} // namespace

const engine::Template<AdsLoading> AdsLoadingTemplate{"AdsLoading", Recipe};

} // namespace game
