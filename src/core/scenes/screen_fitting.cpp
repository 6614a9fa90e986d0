/*
 * Fits cameras, pictures and sprites to the shape of the screen: the first two follow it at each
 * update, a sprite only when it is enabled.
 */
#include "core/scenes/screen_fitting.h"

#include "engine/draw/sprite_renderer.h"
#include "engine/ui/canvas.h"

namespace game {

void CameraSetup::Execute(const CameraFit& other) {
    fit = other;
    // Half the greatest width: 21 / 9 * 25 is about 58.3. A 16:9 screen gets 32.8 from it, and 4:3
    // would get 43.75 but stops at 35.
    const float widest = other.maxCameraRatio.x / other.maxCameraRatio.y * other.minCameraOrthoSize;
    for (const auto& camera : cameras)
        if (camera) camera->size = std::min(widest / camera->Aspect(), other.maxCameraOrthoSize);
}

void BackgroundFitCamera::Started() {
    // Measured before the first fitting, since that changes the rect and later sizes must start
    // from the original.
    if (const auto* rect = engine::ui::RectTransform::Of(*object)) size = rect->Size();
    Update();
}

void BackgroundFitCamera::Update() {
    auto* rect = engine::ui::RectTransform::Of(*object);
    const auto canvas = engine::ui::Canvas::Of(*object);
    if (!rect || !canvas || canvas->Size() == covered) return;
    covered = canvas->Size();
    const engine::Vec2 share = covered / size;
    // The larger share covers both axes: shares of 2 and 1 scale by 2.01, with a little to spare.
    rect->SetSize(size * (std::max(share.x, share.y) + 0.01f));
}

void ResizeSpriteToFitScreen::Enabled() {
    const auto renderer = object->Get<engine::SpriteRenderer>();
    if (!renderer || !renderer->sprite) return;
    object->SetLocalScale(engine::Vec3(1)); // to be measured
    const engine::Vec2 size(renderer->WorldBounds().Size());
    const auto camera = engine::Camera::Main();
    if (!camera) return;
    const float height = 2 * camera->size;
    object->SetLocalScale({height * camera->Aspect() / size.x, height / size.y, 0});
}

} // namespace game
