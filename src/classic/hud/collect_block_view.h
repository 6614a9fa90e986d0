#pragma once

#include "classic/levels/goals.h"
#include "engine/ui/builder.h"

namespace classic {

// A goal beside the board: its picture, and how many are still to be collected, or a tick.
class CollectBlockView : public engine::Component {
public:
    CollectBlockType collectType = CollectBlockType::Null;
    engine::Ref<engine::ui::Image> targetImage;
    engine::Ref<engine::ui::Text> targetCountText;
    engine::Ref<engine::SceneObject> check;
    int targetCount = 0;
    float targetImageScale = 1; // at rest

    // By the code that the level has for it.
    static const engine::Sprite* GetCollectSprite(CollectBlockType type, const std::string& blockType);
    void SetData(CollectBlockType type, int count, const engine::Sprite* sprite);
    void UpdateTargetCount(int count);

private:
    void ShowDone(); // a tick
};

extern const engine::Template<CollectBlockView> CollectBlockTemplate;

} // namespace classic
