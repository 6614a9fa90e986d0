/*
 * Fades two bars in and out through the alpha of one canvas group that holds both. AnimateShow and
 * AnimateHide describe a fade in state, and Update carries it on frame by frame until its duration
 * is over. SetAlpha and Hide drop a fade under way, so the last call wins.
 */
#include "screens/level/wide_aspect_bars.h"

#include "core/basics/frame_time.h"
#include "engine/ui/builder.h"

namespace ZVMatch3 {

void WideAspectBars::AnimateShow() {
    SetAlpha(0);
    Fade(1, false);
}

void WideAspectBars::AnimateHide() { Fade(0, true); }

void WideAspectBars::Fade(float endAlpha, bool hideAtEnd) {
    object->SetActive(true);
    // Starts from the alpha of the moment: a hide asked for when a show has reached 0.4 goes from
    // 0.4 to 0 without a jump, and still takes the whole second. Time begins at 0 again.
    state = {.isActive = true,
             .startAlpha = canvasGroup->alpha,
             .endAlpha = endAlpha,
             .duration = 1,
             .hideAtEnd = hideAtEnd};
}

void WideAspectBars::Hide() {
    SetAlpha(0);
    object->SetActive(false);
}

void WideAspectBars::SetAlpha(float alpha) {
    state = {};
    canvasGroup->alpha = alpha;
}

void WideAspectBars::Update() {
    if (!state.isActive) return;
    state.time += FrameTime();
    const float t = Share(state.time, state.duration);
    canvasGroup->alpha = engine::Lerp(state.startAlpha, state.endAlpha, t);
    if (state.time < state.duration) return;
    state.isActive = false;
    if (state.hideAtEnd) Hide();
}

namespace {

namespace ui = engine::ui;

engine::Ref<WideAspectBars> Recipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "wide bars", .anchor = ui::Fill});
    auto bars = place.Add<WideAspectBars>();
    bars->canvasGroup = place.Add<ui::CanvasGroup>();
    bars->canvasGroup->blocksTouches = false;
    constexpr engine::Color black{0.04f, 0.03f, 0.08f, 1};
    constexpr engine::Vec2 size{0, 118}; // as wide as the screen
    place.Image({.name = "top", .size = size, .anchor = ui::FillTop, .pivot = {0.5f, 1}, .color = black});
    place.Image(
        {.name = "bottom", .size = size, .anchor = ui::FillBottom, .pivot = {0.5f, 0}, .color = black});
    return bars;
}

} // namespace

const engine::Template<WideAspectBars> WideAspectBarsTemplate{"WideAspectBars", Recipe};

} // namespace ZVMatch3
