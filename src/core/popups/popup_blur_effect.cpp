/*
 * Sends the scene's camera into a small texture and shows a blurred copy of it on an image.
 * SetActive prepares the textures and hands the camera over or back. LateUpdate blurs the latest
 * picture while the image is active, and looks for a camera when it has none.
 */
#include "core/popups/popup_blur_effect.h"

#include "engine/draw/screen.h"
#include "engine/ui/builder.h"

namespace game {

using engine::RenderTexture;

void PopupBlurEffect::SetActive(bool flag) {
    if (flag) {
        const engine::Screen& screen = engine::Screen::Get();
        const int width = screen.width / 4, height = screen.height / 4;
        // The textures outlast a showing and are made again only for another size: a screen of
        // 1920 x 1080 gives 480 x 270.
        if (!source || source->width != width || source->height != height) {
            source = std::make_shared<RenderTexture>(width, height, true);
            blurred = std::make_shared<RenderTexture>(width, height);
            image->texture = blurred;
        }
        TakeCamera();
    } else if (camera) {
        camera->target = nullptr;
    }
    image->object->SetActive(flag);
}

bool PopupBlurEffect::IsActive() const { return image->object->IsActive(); }

void PopupBlurEffect::TakeCamera() {
    if (!camera) camera = engine::Camera::Main();
    // New textures make this comparison fail, so the camera moves on to the new source.
    if (!camera || camera->target == source) return;
    camera->target = source;
    camera->Render(); // or the first picture would be an old one
    engine::Blur(*source, *blurred);
}

void PopupBlurEffect::LateUpdate() {
    if (!IsActive()) return;
    if (camera)
        engine::Blur(*source, *blurred);
    else
        TakeCamera(); // of the next scene
}

namespace {

engine::Ref<PopupBlurEffect> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "blurred background", .anchor = engine::ui::Fill});
    auto effect = place.Add<PopupBlurEffect>();
    effect->image =
        place.RawImage({.name = "blur", .anchor = engine::ui::Fill, .color = {0.9f, 0.9f, 0.9f, 1}}).Hidden();
    return effect;
}

} // namespace

const engine::Template<PopupBlurEffect> PopupBlurEffectTemplate{"PopupBlurEffect", Recipe};

} // namespace game
