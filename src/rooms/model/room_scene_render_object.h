#pragma once

#include "engine/component.h"
#include "engine/draw/material.h"
#include "rooms/model/room_characters.h"

namespace ZVMatch3 {

// Shows a room's characters over its picture. Two alphas count together: that of the screen, which fades them
// in and out, and that of their own animation.
class RoomSceneRenderObject : public engine::Component {
public:
    engine::MaterialPtr textureMaterial;

    void SetAlpha(float alpha); // ends a change under way
    void SetAnimationAlpha(float alpha);
    void AnimateAlphaTo(float endAlpha, float duration, engine::Ref<RoomSpeachBubbles> screen);

    void Update() override;

private:
    void Apply();

    float animationAlpha = 1, alpha = 1;
    struct AlphaChange {
        bool isActive = false;
        float startAlpha = 0, endAlpha = 0, duration = 0, time = 0;
        engine::Ref<RoomSpeachBubbles> screen; // is told each new alpha
    } alphaChange;
};

} // namespace ZVMatch3
