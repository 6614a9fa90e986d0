#include "match3/view/screen/popup_game_message_start.h"

#include "core/popups/popup_frame.h"
#include "core/popups/popup_system.h"
#include "engine/motion/ui_tweens.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/screen/stage_goals_config.h"

namespace ZVMatch3 {

void PopupGameMessageStart::Started() {
    const auto stages = Match3StagesDB::Instance();
    const Stage* stage = stages ? stages->CurrentStage() : nullptr;
    if (!stage) return;
    goalsPool.Clear();
    for (const GoalConfig& goal : StageGoalsConfig::Of(*stage).goals) goalsPool.Next()->Init(goal, *stage);
    goalsPool.HideNotUsed();
}

void PopupGameMessageStart::Show() {
    sourcePos = bgTransform->AnchoredPosition();
    canClose = false;
    Run(Stay());
}

engine::Routine PopupGameMessageStart::Stay() {
    engine::MoveAnchored(bgTransform, targetTransform->AnchoredPosition(), dropTime)
        .SetDelay(delayTime)
        .SetEase(dropCurve);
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

// ---------------------------------------------------------------- how it looks

namespace {

namespace ui = engine::ui;

engine::Ref<PopupGameMessageStart> Recipe(ui::Builder& build) {
    auto place = build.Empty({.name = "start message", .anchor = ui::Fill});
    auto message = place.Add<PopupGameMessageStart>();
    message->targetTransform = place.Empty({.name = "target"});
    auto banner = Popup::PopupFrame(place, {.key = "goals", .size = {860, 400}, .hasCloseButton = false});
    banner.Rect().SetAnchoredPosition({0, 900}); // above the screen
    message->bgTransform = banner;
    auto row = banner.Row({.name = "goals", .at = {0, -24}, .size = {780, 250}, .spacing = 30});
    message->goalsPool.parent = row;
    message->goalsPool.prefab = PreGameGoal;
    message->delayTime = 0.5f; // long enough to see the board
    // A little too far, and back.
    message->dropCurve = {{{0, 0, 0, 3}, {0.65f, 1.04f, 0.4f, 0.4f}, {1, 1, -0.2f, 0}}};
    message->liftCurve = {{{0, 0, 0, -0.6f}, {0.25f, -0.05f, 0, 0}, {1, 1, 3, 0}}};
    return message;
}

} // namespace

const engine::Template<PopupGameMessageStart> GameMessageStart{"PopupGameMessageStart", Recipe};

} // namespace ZVMatch3
