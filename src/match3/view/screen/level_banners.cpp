/*
 * Runs the announcements over the board and builds their looks. LevelBanner offers the in and out
 * clips as routines, which MovesContainer chains and steps from its own Update, while
 * WellDoneContainer plays its own clip or tween and the tap container only waits for a press. The
 * recipes further down must supply what the routines ask for by name: the clips, and a child
 * called "label" for the clips to move.
 */
#include "match3/view/screen/level_banners.h"

#include <utility>

#include "core/basics/frame_time.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "engine/app.h"
#include "engine/ui/builder.h"
#include "match3/view/pieces/piece_colors.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Routine;

// ---- in and out

Routine LevelBanner::DoShow() {
    // Active before the clip starts, because DoHide leaves the object switched off.
    object->SetActive(true);
    co_await animator->PlayToEnd("InAnimation");
}

Routine LevelBanner::DoHide() {
    // The object goes off only after the clip has ended; the other way round the closing would not
    // be seen.
    co_await animator->PlayToEnd("OutAnimation");
    object->SetActive(false);
}

void LevelBanner::Reset() { animator->Play("InitialState"); }

void MovesContainer::Show(const std::string& text) {
    ZVUtil::ChangeText(label, text);
    object->SetActive(true);
    // Replaces a routine that is still running, so a second call starts the full time again with
    // the new text. The first step is taken right here, without waiting for the next Update.
    animation = ShowAndHide();
    animation.Step();
}

void MovesContainer::Update() { animation.Step(); }

// With the clips from InAndOut the banner takes 0.35 + 1.2 + 0.2 = 1.75 seconds in all.
Routine MovesContainer::ShowAndHide() {
    co_await DoShow();
    co_await Wait(showTime);
    co_await DoHide();
}

// ---- the win

void WellDoneContainer::Show(std::function<void()> onComplete) {
    object->SetActive(true);
    runningAnimation = Play(std::move(onComplete));
    runningAnimation.Step();
    ZVSoundSystem::Play(SFXType::YouWinAnimation);
}

void WellDoneContainer::Hide() {
    object->SetActive(false);
    runningAnimation = {};
}

void WellDoneContainer::Update() { runningAnimation.Step(); }

Routine WellDoneContainer::Play(std::function<void()> onComplete) {
    // A tween can't be awaited by a clip's name, so it is checked once a frame until it stops. The
    // other two types begin with the clip inStateName.
    if (animationType == AnimationType::Director) {
        director->Play();
        while (director->IsPlaying()) co_await NextFrame{};
    } else {
        co_await animator->PlayToEnd(inStateName);
    }
    // Only this type needs outStateName and centerDuration. For the others the single clip or
    // tween has to include its own exit.
    if (animationType == AnimationType::InAndOout) {
        co_await Wait(centerDuration);
        co_await animator->PlayToEnd(outStateName);
    }
    Hide();
    engine::Call(onComplete);
}

// ---- a tap

void GameTapToContinueContainer::Show(std::function<void()> whenTapped) {
    object->SetActive(true);
    onTapped = std::move(whenTapped);
    // Cleared on each showing, so that a tap from an earlier one doesn't count.
    isTapped = false;
}

void GameTapToContinueContainer::Hide() { object->SetActive(false); }

void GameTapToContinueContainer::ButtonCallback_OnTap() {
    // Set before the call, so that IsTapped already answers yes inside the callback. The container
    // doesn't hide itself here: until Hide is called, another tap calls onTapped again.
    isTapped = true;
    engine::Call(onTapped);
}

// ---- how they look

namespace {

namespace ui = engine::ui;
using engine::Animated;
using engine::AnimationClip;

const engine::TextStyle Loud{.outline = 0.08f, .outlineColor = Ink, .shadow = {0, -0.06f}};

// It springs open, and closes upwards and downwards.
std::vector<AnimationClip> InAndOut() {
    // An empty path moves the banner itself, "label" its child of that name. "InitialState" has
    // alpha 0, which makes the banner invisible while its object is active. On the way in the
    // height goes from 0.2 past its goal to 1.12 at 0.18 seconds and settles at 1, and the label
    // overshoots a little later, at 0.22.
    return {{.name = "InitialState",
             .length = 0.01f,
             .tracks = {{"", Animated::Alpha, engine::Curve::Constant(0)}}},
            {.name = "InAnimation",
             .length = 0.35f,
             .tracks = {{"", Animated::Alpha, {{{0, 0, 0, 10}, {0.1f, 1}}}},
                        {"", Animated::ScaleY, {{{0, 0.2f, 0, 8}, {0.18f, 1.12f}, {0.35f, 1}}}},
                        {"label", Animated::Scale, {{{0, 0.6f, 0, 4}, {0.22f, 1.15f}, {0.35f, 1}}}}}},
            {.name = "OutAnimation",
             .length = 0.2f,
             .tracks = {{"", Animated::Alpha, {{{0, 1}, {0.2f, 0, -8, 0}}}},
                        {"", Animated::ScaleY, {{{0, 1}, {0.2f, 0.2f, -6, 0}}}}}}};
}

// A band across the board.
ui::Made<ui::Image> Band(const ui::Builder& build, const std::string& name) {
    auto band = build.Image({.name = name, .picture = "ui/toast", .size = {860, 170}});
    // The group lets the alpha tracks fade the band together with its text and icon.
    band.Add<ui::CanvasGroup>();
    return band;
}

engine::Ref<engine::Animator> Animate(const ui::Builder& on, std::vector<AnimationClip> clips) {
    auto animator = on.Add<engine::Animator>();
    animator->clips = std::move(clips);
    // Otherwise switching the object on would start a clip by itself, beside the one that the
    // routine plays and waits for.
    animator->playsOnEnable = false;
    return animator;
}

engine::Ref<MovesContainer> MovesRecipe(ui::Builder& build) {
    const auto band = Band(build, "moves left");
    auto moves = band.Add<MovesContainer>();
    moves->label = band.Text({.name = "label", .size = {800, 140}, .fontSize = 84, .style = Loud});
    moves->animator = Animate(band, InAndOut());
    return moves;
}

engine::Ref<ShuffleContainer> ShuffleRecipe(ui::Builder& build) {
    const auto band = Band(build, "shuffle");
    auto shuffle = band.Add<ShuffleContainer>();
    // An empty parent carries the name the clip looks for, so the icon and the word grow together
    // as one label.
    const auto label = band.Empty({.name = "label", .size = {800, 140}});
    label.Image({.picture = "icons/shuffle", .at = {90, 0}, .anchor = ui::Left});
    label.Text({.key = "shuffle", .at = {50, 0}, .size = {560, 140}, .fontSize = 84, .style = Loud});
    shuffle->animator = Animate(band, InAndOut());
    return shuffle;
}

engine::Ref<WellDoneContainer> WellDoneRecipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "well done", .size = {1100, 400}});
    place.Add<ui::CanvasGroup>();
    auto wellDone = place.Add<WellDoneContainer>();
    // Each row is x, y and a scale for the size: the middle star is 150 * 1.2 = 180 wide, the
    // outer ones 127.5.
    constexpr float starsAt[][3] = {{-190, 130, 0.85f}, {0, 175, 1.2f}, {190, 130, 0.85f}};
    for (const auto& [x, y, scale] : starsAt)
        place.Image(
            {.name = "star", .picture = "icons/star", .at = {x, y}, .size = engine::Vec2(150 * scale)});
    const auto ribbon = place.Image({.picture = "ui/header_ribbon", .size = {1000, 210}});
    ribbon.Text({.key = "well_done",
                 .anchor = ui::Fill,
                 .margin = {130, 50, 130, 24},
                 .fontSize = 120,
                 .style = {.outline = 0.07f, .outlineColor = {0.35f, 0.05f, 0.2f, 1}}});
    // One clip holds the whole appearance: it springs in until 0.5, stands until 1.75, then grows
    // to 1.2 and fades until 2. That suits the default SingleAnimation, so outStateName stays
    // empty.
    wellDone->animator = Animate(
        place,
        {{.name = "WellDone",
          .length = 2,
          .tracks = {{"",
                      Animated::Scale,
                      {{{0, 0.1f, 0, 8}, {0.25f, 1.15f}, {0.4f, 0.96f}, {0.5f, 1}, {1.75f, 1}, {2, 1.2f}}}},
                     {"", Animated::Alpha, {{{0, 0, 0, 10}, {0.12f, 1}, {1.75f, 1}, {2, 0}}}}}}});
    wellDone->inStateName = "WellDone";
    return wellDone;
}

engine::Ref<GameTapToContinueContainer> TapRecipe(ui::Builder& build) {
    const auto area = build.Button({.name = "tap to continue", .anchor = ui::Fill});
    // The button fills the screen and carries the label, so the usual shrinking under a finger
    // would move everything; 1 turns it off.
    area->look.pressedScale = 1;
    auto tap = area.Add<GameTapToContinueContainer>();
    area.OnClick(tap, &GameTapToContinueContainer::ButtonCallback_OnTap);
    const auto label = area.Image(
        {.name = "label", .picture = "ui/toast", .at = {0, 74}, .size = {640, 104}, .anchor = ui::Bottom});
    label.Text({.key = "tap_to_continue", .size = {580, 84}, .fontSize = 54});
    // The label swells to 1.06 in 0.6 seconds and returns in the same time, so one pulse takes 1.2
    // seconds and repeats as long as the label is shown.
    label.Add<engine::TweenPlayer>()->make = [](engine::SceneObject& text) {
        return engine::Scale(text, 1.06f, 0.6f)
            .SetEase(engine::Ease::InOutSine)
            .SetLoops(engine::Endless, engine::Loop::BackAndForth);
    };
    return tap;
}

} // namespace

// BuildBanners makes one of each of these and hides it at once; their Show or DoShow switches the
// object on again.
const engine::Template<MovesContainer> MovesBanner{"MovesBanner", MovesRecipe};
const engine::Template<ShuffleContainer> ShuffleBanner{"ShuffleBanner", ShuffleRecipe};
const engine::Template<WellDoneContainer> WellDoneBanner{"WellDoneBanner", WellDoneRecipe};
const engine::Template<GameTapToContinueContainer> TapToContinue{"TapToContinue", TapRecipe};

} // namespace ZVMatch3
