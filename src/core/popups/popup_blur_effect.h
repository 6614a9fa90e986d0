#pragma once

#include "core/popups/popup_background_effect.h"
#include "engine/draw/camera.h"
#include "engine/template.h"
#include "engine/ui/image.h"

namespace game {

// Shows the game out of focus behind the pop-ups. Meanwhile the scene's camera draws into a quarter of the
// screen's width and height, so this costs less than the sharp picture.
class PopupBlurEffect : public Popup::PopupBackgroundEffect {
public:
    engine::Ref<engine::ui::RawImage> image; // covers the screen
    engine::Ref<engine::Camera> camera;      // of the scene; none: the main camera of the moment

    void SetActive(bool flag) override; // at once
    void SetActiveImmediately(bool flag) override { SetActive(flag); }
    bool IsActive() const override;

    void LateUpdate() override;

private:
    void TakeCamera();

    engine::RenderTexturePtr source, blurred;
};

extern const engine::Template<PopupBlurEffect> PopupBlurEffectTemplate;

} // namespace game
