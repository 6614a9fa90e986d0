#pragma once

#include "core/scenes/component_pool.h"
#include "engine/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "match3/board/goals/goals_definition.h"

namespace ZVMatch3 {

// A goal as it is told before a level: a picture, and how many to collect.
class PreGameDialogGoalsPrefab : public engine::Component {
public:
    engine::Ref<engine::ui::Image> image;
    engine::Ref<engine::ui::Text> label;

    void Init(const GoalConfig& config);
};

extern const engine::Template<PreGameDialogGoalsPrefab> PreGameGoal;

// Those of a board that stands in for this one; false if none does.
bool ShowOtherGoals(game::ComponentPool<PreGameDialogGoalsPrefab>& pool);

} // namespace ZVMatch3
