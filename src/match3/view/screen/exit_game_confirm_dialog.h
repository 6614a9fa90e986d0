#pragma once

#include <functional>

#include "core/scenes/component_pool.h"
#include "match3/view/powerups/ranked_boosters.h"
#include "match3/view/screen/goals_panel.h"

namespace ZVMatch3 {

// Asks whether to leave a level that has begun, and shows what was still to be collected, and the start
// boosters that it costs: those of a row of wins, which ends here, or before the first move the player's own.
// It stands on the screen stack.
class ExitGameConfirmDialog : public engine::Component {
public:
    struct ExitGameConfirmArguments {
        std::function<void(bool shouldExit)> onCompleteCallback;
        std::shared_ptr<StageState> stageState;
        engine::Ref<Match3Game> game;
        bool costsLife = false;
    };
    ComponentPool<GoalsPanelGoal> goalPrefabsPool;
    engine::Ref<RankedBoostersContainer> rankedContainer;
    engine::Ref<engine::SceneObject> price; // a life

    void Show(const ExitGameConfirmArguments& exitArguments);
    void ButtonCallback_OnExit(); // stays
    void ButtonCallback_OnQuit(); // leaves
    void Enabled() override;

private:
    void Answer(bool shouldExit);

    ExitGameConfirmArguments arguments;
};

extern const engine::Template<ExitGameConfirmDialog> ExitGameConfirm;

} // namespace ZVMatch3
