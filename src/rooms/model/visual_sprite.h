#pragma once

#include "engine/draw/sprite_renderer.h"
#include "rooms/model/graphics_scene_config.h"

namespace ZVMatch3 {

// A layer of a look: "pivot", from where it grows, and the sprite below it.
class VisualSprite : public engine::Component {
public:
    const GraphicsSceneConfig::VisualSprite* visualSprite = nullptr;
    engine::Ref<engine::SpriteRenderer> spriteRenderer; // none without a picture
    engine::Ref<engine::SceneObject> pivotTransform, spriteTransform;

    void Init(const GraphicsSceneConfig::VisualSprite& visualSprite);
    void ResetVisually(); // as it is at rest
    void ResetPositions();
};

} // namespace ZVMatch3
