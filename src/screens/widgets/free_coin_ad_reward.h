#pragma once

#include "engine/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace ZVMatch3 {

// One step of a ladder of rewards: claimed, the next to come, or a later one.
class _UIFreeCoinAdReward : public engine::Component {
public:
    engine::Ref<engine::SceneObject> selectImage; // around the next one
    engine::Ref<engine::ui::Image> bgImage;
    engine::Ref<engine::ui::Text> rewardText;
    engine::Ref<engine::SceneObject> claimedObject;

    void SetAsCurrent(int rewardCount);
    void SetAsNext(int rewardCount);
    void SetAsClaimed();
    engine::Ref<engine::ui::Image> GetIconImage() const; // the child "Image"
};

extern const engine::Template<_UIFreeCoinAdReward> FreeCoinAdReward;

} // namespace ZVMatch3
