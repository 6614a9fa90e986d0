#pragma once

#include "engine/ui/builder.h"
#include "match3/view/powerups/gifts_definition_db.h"

namespace ZVMatch3 {

// The next gift box that stages fill; none when all were given.
const GiftsDefinitionDB::GiftDefinition* CurrentGift();

// How near it is to be full. A full one can be opened here.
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
