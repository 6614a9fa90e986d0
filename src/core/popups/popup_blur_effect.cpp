#include "core/popups/popup_blur_effect.h"

#include "engine/draw/screen.h"
#include "engine/ui/builder.h"

namespace game {

using engine::RenderTexture;

void PopupBlurEffect::SetActive(bool flag) {
    if (flag) {
        const engine::Screen& screen = engine::Screen::Get();
        const int width = screen.width / 4, height = screen.height / 4;
        if (!source || source->width != width || source->height != height) {
            source = std::make_shared<RenderTexture>(width, height, true);
            rows = std::make_shared<RenderTexture>(width, height);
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
    if (!camera || camera->target == source) return;
    camera->target = source;
    camera->Render(); // or the first picture would be an old one
    Blur();
}

void PopupBlurEffect::LateUpdate() {
    if (!IsActive()) return;
    if (camera)
        Blur();
    else
        TakeCamera(); // of the next scene
}

void PopupBlurEffect::Blur() {
    engine::Material blur("Blur");
    blur.SetVector("_TexelSize", {1.0f / float(source->width), 1.0f / float(source->height), 0, 0});
    engine::Blit(source.get(), *rows, &blur, 0);
    engine::Blit(rows.get(), *blurred, &blur, 1);
}

namespace {

engine::Ref<PopupBlurEffect> Recipe(engine::ui::Builder& build) {
    auto place = build.Empty({.name = "blurred background", .anchor = engine::ui::Fill});
    auto effect = place.Add<PopupBlurEffect>();
    effect->image =
        place.RawImage({.name = "blur", .anchor = engine::ui::Fill, .color = {0.9f, 0.9f, 0.9f, 1}}).Hidden();
    return effect;
}

} // namespace

const engine::Template<PopupBlurEffect> PopupBlurEffectTemplate{"PopupBlurEffect", Recipe};

} // namespace game
