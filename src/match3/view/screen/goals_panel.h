#pragma once

#include <memory>
#include <vector>

#include "core/scenes/component_pool.h"
#include "core/scenes/visibility_helper.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "match3/board/game/stage_state.h"

namespace ZVMatch3 {

// One goal: its picture, and how many are still to be collected or a tick.
class GoalsPanelGoal : public engine::Component {
public:
    engine::Ref<engine::ui::Image> genericChipImage;
    engine::Ref<engine::ui::Text> collectedCount;
    engine::Ref<engine::SceneObject> completeTickMark;
    MultiLevelGoals::Goal* goal = nullptr; // belongs to the stage

    void Init(MultiLevelGoals::Goal& goal);
    void UpdateCollectedCount();
};

// The counters beside the board: goals, moves, score; and the coins while a won board is cleared.
class GoalsPanel : public engine::Component {
public:
    // ---- set up by the scene
    std::vector<engine::Ref<engine::SceneObject>> widgetsToHide; // before either look is put on
    VisualStyleSet goalsDisplayStyle, coinsDisplayStyle;
    ComponentPool<GoalsPanelGoal> goalsPool;
    engine::Ref<engine::ui::Text> movesCountLabel, coinsCountLabel, pointsLabel;
    engine::Ref<engine::SceneObject> goalsContainer;
    engine::Ref<engine::SceneObject> coinsTransform; // where coins fly to

    void Init(std::shared_ptr<StageState> stageState);
    void UpdateMovesCount();
    void SetMovesCount(int movesCount);
    void UpdateScore(); // the number shown runs after it
    engine::Ref<GoalsPanelGoal> GetGoal(const GoalBase* goal) const;
    void ShowCoins();
    void SetCoinsCount(int64_t coinsCount);
    void Update() override;

    std::vector<engine::Ref<GoalsPanelGoal>> uiGoalsList; // in the stage's order
    int currentDisplayedScore = 0, desiredScore = 0;

private:
    void PutOn(const VisualStyleSet& style);

    std::shared_ptr<StageState> stageState;
    VisibilityHelper visibilityHelper;
};

extern const engine::Template<GoalsPanelGoal> GoalWidget;
extern const engine::Template<GoalsPanel> GoalsPanelTemplate;

} // namespace ZVMatch3
