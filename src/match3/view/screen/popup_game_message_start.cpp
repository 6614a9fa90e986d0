/*
 * Shows the goals of a stage on a banner that comes and goes by itself. Started fills the goal
 * cards; Show remembers where the banner hangs and runs Stay, which drops it, waits and closes.
 * Close lifts it back to that place and then raises the event the opener waits for. The recipe
 * builds the banner and sets its curves.
 */
#include "match3/view/screen/popup_game_message_start.h"

#include "core/popups/popup_pieces.h"
#include "core/popups/popup_system.h"
#include "engine/motion/ui_tweens.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/screen/stage_goals_config.h"

namespace ZVMatch3 {

void PopupGameMessageStart::Started() {
    // If another board has goals of its own, the pool is filled by now and the stage is not asked.
    if (ShowOtherGoals(goalsPool)) return;
    const Stage* stage = CurrentStage();
    if (!stage) return;
    goalsPool.Clear();
    for (const GoalConfig& goal : StageGoalsConfig::Of(*stage).goals) goalsPool.Next()->Init(goal);
    goalsPool.HideNotUsed();
}

void PopupGameMessageStart::Show() {
    // Close sends the banner back here, so the place has to be read before Stay moves it.
    sourcePos = bgTransform->AnchoredPosition();
    canClose = false;
    Run(Stay());
}

engine::Routine PopupGameMessageStart::Stay() {
    engine::MoveAnchored(bgTransform, targetTransform->AnchoredPosition(), dropTime)
        .SetDelay(delayTime)
        .SetEase(dropCurve);
    // With the delay of 0.5 from the recipe this is 0.5 + 0.5 + 1.5 = 2.5 seconds, the last 1.5 of
    // them with the banner at rest.
    co_await engine::Seconds{delayTime + dropTime + idleTime};
    canClose = true;
    CloseInternal();
}

void PopupGameMessageStart::Close(bool forceDestroying) {
    engine::MoveAnchored(bgTransform, sourcePos, liftTime).SetEase(liftCurve);
    AfterAnimation(liftTime, {this, [forceDestroying](PopupGameMessageStart& me) {
                                  me.postAnimateHideEvent();
                                  me.TerminateInternal(forceDestroying);
                              }});
}

// ---- how it looks

namespace {

namespace ui = engine::ui;

engine::Ref<PopupGameMessageStart> Recipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "start message", .anchor = ui::Fill});
    auto message = place.Add<PopupGameMessageStart>();
    message->targetTransform = place.Empty({.name = "target"});
    // A beam on two ropes; the goals hang from it.
    const auto banner =
        place.Empty({.name = "banner", .at = {0, 900}, .size = {900, 400}}); // above the screen
    // Posts, plank, ribbon and goals are all added under the banner, so moving this one transform
    // moves them together.
    message->bgTransform = banner;
    for (float x : {-380.0f, 380.0f}) Popup::AddPost(banner, {x, 560}, {30, 900});
    Popup::AddPlank(banner, {0, 120}, {980, 84}, Popup::NoShadow);
    Popup::AddRibbon(banner, {.key = "goals", .at = {0, 190}, .width = 560, .anchor = ui::Center});
    const auto row = banner.Row({.name = "goals", .at = {0, 96}, .pivot = {0.5f, 0.9f}, .spacing = 24});
    Popup::ShrinkToWidth(row, 960);
    message->goalsPool.parent = row;
    message->goalsPool.prefab = PreGameGoal;
    message->delayTime = 0.5f; // long enough to see the board
    // A little too far, and back.
    message->dropCurve = {{{0, 0, 0, 3}, {0.65f, 1.04f, 0.4f, 0.4f}, {1, 1, -0.2f, 0}}};
    // The value dips to -0.05 before it rises to 1: on a way of 900 up, the banner first sinks by
    // 45.
    message->liftCurve = {{{0, 0, 0, -0.6f}, {0.25f, -0.05f, 0, 0}, {1, 1, 3, 0}}};
    return message;
}

} // namespace

const engine::Template<PopupGameMessageStart> GameMessageStart{"PopupGameMessageStart", Recipe};

} // namespace ZVMatch3
