/*
 * Multiplies two alphas into the material's colour, so 0.5 from the screen and 0.5 from the
 * animation show as 0.25; both setters and each step of a fade end in Apply.
 */
#include "rooms/model/room_scene_render_object.h"

#include "core/basics/frame_time.h"

namespace ZVMatch3 {

void RoomSceneRenderObject::SetAlpha(float newAlpha) {
    alphaChange.isActive = false;
    alpha = newAlpha;
    Apply();
}

void RoomSceneRenderObject::SetAnimationAlpha(float newAlpha) {
    animationAlpha = newAlpha;
    Apply();
}

// The fade starts from the present alpha, and replacing the whole record sets its time back to 0.
void RoomSceneRenderObject::AnimateAlphaTo(float endAlpha, float duration,
                                           engine::Ref<RoomSpeachBubbles> screen) {
    alphaChange = {
        .isActive = true, .startAlpha = alpha, .endAlpha = endAlpha, .duration = duration, .screen = screen};
}

void RoomSceneRenderObject::Update() {
    if (!alphaChange.isActive) return;
    alphaChange.time += FrameTime();
    // A duration of 0 ends the fade in this one update.
    const float t = alphaChange.duration > 0 ? engine::Clamp01(alphaChange.time / alphaChange.duration) : 1;
    alpha = engine::Lerp(alphaChange.startAlpha, alphaChange.endAlpha, t);
    Apply();
    if (t >= 1) alphaChange.isActive = false;
    if (alphaChange.screen) alphaChange.screen->SetSpeachBubbleAlpha(alpha);
}

void RoomSceneRenderObject::Apply() {
    if (textureMaterial)
        textureMaterial->SetMainColor(textureMaterial->MainColor().WithAlpha(alpha * animationAlpha));
}

} // namespace ZVMatch3
