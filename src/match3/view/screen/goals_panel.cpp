/*
 * Shows the progress of a stage as goal widgets, a moves counter and a score. Init binds the panel
 * to a stage and fills the list of widgets; later calls read the numbers from that stage again.
 * The score takes two steps: UpdateScore sets the target, and Update moves the shown number
 * towards it frame by frame.
 */
#include "match3/view/screen/goals_panel.h"

#include <cmath>

#include "core/basics/frame_time.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/view/screen/goal_picture.h"

namespace ZVMatch3 {

// ---- one goal

void GoalsPanelGoal::Init(MultiLevelGoals::Goal& shown) {
    // Only a pointer is kept. The goal stays alive because the panel shares ownership of the stage
    // that holds it.
    goal = &shown;
    const engine::Sprite* picture = GoalPicture(shown.config);
    ZVUtil::SetActive(genericChipImage, picture != nullptr);
    ZVUtil::SetSprite(genericChipImage, picture);
    ZVUtil::ChangeText(collectedCount, shown.RemainingCount());
    ZVUtil::Hide(completeTickMark);
    ZVUtil::Show(collectedCount);
}

// Needs Init first, as it reads through goal. Collecting more than was asked makes the remainder
// negative, so the text stops at 0; either the count or the tick is visible, not both.
void GoalsPanelGoal::UpdateCollectedCount() {
    const int remaining = goal->RemainingCount();
    ZVUtil::ChangeText(collectedCount, std::max(remaining, 0));
    ZVUtil::SetActive(collectedCount, remaining > 0);
    ZVUtil::SetActive(completeTickMark, remaining < 1);
}

// ---- all of them

void GoalsPanel::Init(std::shared_ptr<StageState> stage) {
    stageState = std::move(stage);
    PutOn(goalsDisplayStyle);

    // Widgets are reused from one stage to the next: the pool starts over, hands out one per goal,
    // and those left from a longer list are hidden at the end.
    goalsPool.Clear();
    uiGoalsList.clear();
    for (const auto& goal : stageState->goals.allGoals) {
        const auto widget = goalsPool.Next();
        widget->Init(*goal);
        uiGoalsList.push_back(widget);
    }
    goalsPool.HideNotUsed();

    UpdateMovesCount();
    // Both are set together, so a new stage shows its score at once without counting up.
    currentDisplayedScore = desiredScore = stageState->UserScore();
    ZVUtil::ChangeText(pointsLabel, currentDisplayedScore);
}

void GoalsPanel::PutOn(const VisualStyleSet& style) {
    visibilityHelper.Clear();
    visibilityHelper.SetActive(widgetsToHide, false);
    style.Apply(visibilityHelper);
    visibilityHelper.Complete();
}

void GoalsPanel::UpdateMovesCount() {
    if (stageState) SetMovesCount(stageState->MovesRemaining());
}

void GoalsPanel::SetMovesCount(int movesCount) { ZVUtil::ChangeText(movesCountLabel, movesCount); }

void GoalsPanel::UpdateScore() {
    if (stageState) desiredScore = stageState->UserScore();
}

void GoalsPanel::Update() {
    // The number only counts upwards; a lower target leaves it as it is.
    if (currentDisplayedScore >= desiredScore) return;
    const GeneralSettings& settings = Match3Settings::Instance().generalSettings;
    const float frameTime = FrameTime();
    const auto current = float(currentDisplayedScore);
    const float left = float(desiredScore) - current;
    const float steady = current + settings.scoreSpeed * frameTime;
    // The larger of the two steps wins. With scoreSpeed 100, lerpSpeed 5 and a frame of 0.02
    // seconds, going from 0 to 1000 gives steady 2 and quick 100, so 100 is shown. At 990 it is
    // 992 against 991, and the steady step finishes the way.
    const float quick = current + left * engine::Clamp01(frameTime * settings.lerpSpeed);
    const int next = int(std::nearbyint(std::max(steady, quick)));
    // In very short frames too it gets there.
    currentDisplayedScore = std::min(std::max(next, currentDisplayedScore + 1), desiredScore);
    ZVUtil::ChangeText(pointsLabel, currentDisplayedScore);
}

// Returns the first compatible widget in the stage's order, or an empty reference, which callers
// must check.
engine::Ref<GoalsPanelGoal> GoalsPanel::GetGoal(const GoalBase* goal) const {
    for (const auto& widget : uiGoalsList)
        if (widget && widget->goal && widget->goal->IsCompatible(goal)) return widget;
    return {};
}

void GoalsPanel::ShowCoins() { PutOn(coinsDisplayStyle); }

void GoalsPanel::SetCoinsCount(int64_t coinsCount) { ZVUtil::ChangeText(coinsCountLabel, coinsCount); }

} // namespace ZVMatch3
