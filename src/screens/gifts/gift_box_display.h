#pragma once

#include "engine/ui/builder.h"

namespace ZVMatch3 {

// How near the next gift box is that stages fill. A full one can be opened here.
class GiftBoxDisplay : public engine::Component {
public:
    engine::Ref<engine::SceneObject> mainContainer; // hidden when all gifts were given
    engine::Ref<engine::ui::Text> countLabel;
    engine::Ref<engine::ui::Image> fillSprite;
    engine::Ref<engine::SceneObject> buttonContainer; // seen when it is full

    void Init();
    void ButtonCallback_OnClick();
    void Enabled() override { Init(); }
};

engine::Ref<GiftBoxDisplay> AddGiftBoxDisplay(const engine::ui::Builder& place, engine::Vec2 at,
                                              const engine::ui::Anchor& anchor);

} // namespace ZVMatch3
