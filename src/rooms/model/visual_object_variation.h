#pragma once

#include "rooms/model/visual_sprite.h"

namespace ZVMatch3 {

class VisualObjectBehaviour;

// One look of a thing in a room: a group of sprites that are shown together.
class VisualObjectVariation : public engine::Component {
public:
    const GraphicsSceneConfig::Variation* variation = nullptr;
    engine::Ref<VisualObjectBehaviour> visualObjectBehaviour; // whose look it is
    std::vector<engine::Ref<VisualSprite>> sprites;

    void Init(VisualObjectBehaviour& behaviour, const GraphicsSceneConfig::Variation& variation);

    // Its own, or else that of a sprite, by the thing's prefix if there is one; may be none.
    const engine::Sprite* ThumbnailSprite() const;

    // At rest; a running animation ends.
    void SetActive(bool active);
    void SetVariationActive(const std::string& name) { SetActive(object->name == name); }
    void Hide() { SetActive(false); }
    // It grows into place, with the settings of its thing. Until the delay has passed it may be hidden.
    void ScaleAnimation(float delay = 0, bool hide = false);
    void DestroySelf() { engine::Destroy(object); }

    void Update() override { animationEnum.Step(); }

private:
    engine::Routine DoScaleAnimation(float delay, bool hide);

    engine::Routine animationEnum;
};

} // namespace ZVMatch3
