#pragma once

#include <functional>

#include "core/scenes/component_pool.h"
#include "core/scenes/visibility_helper.h"
#include "engine/ui/text.h"
#include "flow/level/pre_game_booster.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/powerups/ranked_boosters.h"
#include "match3/view/screen/pre_game_goal.h"

namespace ZVMatch3 {

// Before a level: its goals, and the start boosters that may be taken along. The level is started by whoever
// gets the parameters:
//
//     dialog->Show(*stage, [] { /* closed */ }, [](Match3GameParams params) { ... });
class PreGameDialog : public engine::Component {
public:
    std::vector<engine::Ref<engine::SceneObject>> levelDifficultyWidgets, widgetsToHide;
    VisualStyleSet normalDifficultySlyle, hardDifficultySlyle, nightmareDifficultySlyle;
    VisualStyleSet starStyle, boostersStyle, collectableGoalStyle;
    std::vector<engine::Ref<engine::ui::Text>> stageNameLabel; // one for each difficulty
    engine::Ref<engine::ui::Image> background;                 // the level's own
    ComponentPool<PreGameDialogGoalsPrefab> goalsPool;
    ComponentPool<PreGameDialogBoosterPrefab> boostersPool;
    engine::Ref<RankedBoostersContainer> rankedBooster; // may be missing

    void Show(Stage& stage, std::function<void()> onHide,
              std::function<void(const Match3GameParams&)> onStart);
    void ButtonCallback_OnPlayButtonClicked();
    void OnBoosterClicked(PreGameDialogBoosterPrefab::BoosterDefinition& booster);
    void ButtonCallback_Hide();

    void Enabled() override { Init(); }

    std::vector<engine::Ref<PreGameDialogBoosterPrefab>> usedBoosters; // of this opening

private:
    void Init();
    void InitBoosters();
    void ShowDifficulty();

    std::shared_ptr<Match3StagesDB> stages; // holds the stage
    Stage* stage = nullptr;
    std::function<void()> onHide;
    std::function<void(const Match3GameParams&)> onStart;
};

extern const engine::Template<PreGameDialog> PreGameDialogTemplate;

} // namespace ZVMatch3
