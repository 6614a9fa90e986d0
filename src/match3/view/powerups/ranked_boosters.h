#pragma once

#include "core/scenes/component_pool.h"
#include "engine/ui/builder.h"
#include "match3/board/levels/booster_config.h"

namespace ZVMatch3 {

// Start boosters, mostly those that a row of wins has earned; hidden without any.
class RankedBoostersContainer : public engine::Component {
public:
    engine::Ref<engine::SceneObject> mainContainer;
    ComponentPool<engine::ui::Image> images; // one for each booster

    void Init(int rankLevel); // of the gift for a row of wins; 0 for none
    void Show(const std::vector<BoosterConfig>& boosters);
};

// Tells of them as the level starts, before they are placed.
class RankedBoostersStartAnimation : public engine::Component {
public:
    engine::Ref<RankedBoostersContainer> boosters;
    float boosterDelay = 1; // seconds that the boosters wait for it
    float timeToLive = 2;

    void Show(int rankLevel);
};

// In a row or a column of a banner or a dialog, each so large.
engine::Ref<RankedBoostersContainer>
AddRankedBoosters(const engine::ui::Made<engine::ui::RectTransform>& line, float size);

extern const engine::Template<RankedBoostersStartAnimation> RankedBoostersBanner;

} // namespace ZVMatch3
