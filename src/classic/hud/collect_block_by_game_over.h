#pragma once

#include "classic/levels/goals.h"
#include "engine/ui/builder.h"

namespace classic {

// A goal as a screen after a lost level shows it: how many were missing, and of how many.
class CollectBlockByGameOver : public engine::Component {
public:
    engine::Ref<engine::ui::Image> ImageTarget;
    engine::Ref<engine::SceneObject> ObjCheck;
    engine::Ref<engine::ui::Text> TextTargetCount;
    engine::Ref<engine::ui::Text> TextTreasureHeader, TextTreasureFooter; // of a treasure

    void SetData(CollectBlockType collectType, int remainCount, int targetCount,
                 const engine::Sprite* sprite);
    void UpdateTargetCount(int remainCount, int targetCount); // a tick where nothing was asked for
    void SetDataForTreasure(int remainCount, int targetCount);
};

extern const engine::Template<CollectBlockByGameOver> CollectBlockByGameOverTemplate;

} // namespace classic
