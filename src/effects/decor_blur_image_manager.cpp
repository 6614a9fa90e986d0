/*
 * Renders the main camera into a texture of a quarter of the screen's width and height and blurs
 * that into a second one. Both textures and the icon hook sit in one Pictures object that the app
 * owns, so they don't depend on the scene that filled them. PrepareBgTexture has to run before
 * ApplyBlur, which has nothing to blur until then.
 */
#include "effects/decor_blur_image_manager.h"

#include "engine/app.h"
#include "engine/draw/camera.h"
#include "engine/draw/screen.h"

namespace game {
namespace {

struct Pictures {
    std::function<void()> hideIcons;
    engine::RenderTexturePtr source, target;
};
Pictures& All() { return engine::App::Get().Own<Pictures>(); }

bool FitsScreen(const engine::RenderTexturePtr& picture) {
    const engine::Screen& screen = engine::Screen::Get();
    return picture && picture->width == screen.width / 4 && picture->height == screen.height / 4;
}

} // namespace

std::function<void()>& DecorBlurImageManager::IconHider() { return All().hideIcons; }

void DecorBlurImageManager::PrepareBgTexture() {
    const auto camera = engine::Camera::Main();
    if (!camera) return;
    Pictures& pictures = All();
    if (!FitsScreen(pictures.source)) {
        const engine::Screen& screen = engine::Screen::Get();
        pictures.source = std::make_shared<engine::RenderTexture>(screen.width / 4, screen.height / 4, true);
        // The blurred one has the old size too; without it, ApplyBlur makes one that fits.
        pictures.target = nullptr;
    }
    // Has to come before Render, or what it hides would still be in the picture.
    engine::Call(pictures.hideIcons);
    camera->target = pictures.source;
    camera->Render();
    camera->target = nullptr;
}

engine::RenderTexturePtr DecorBlurImageManager::GetSourceTexture() { return All().source; }

engine::TexturePtr DecorBlurImageManager::ApplyBlur(const engine::Material& material) {
    auto& [hideIcons, source, target] = All();
    if (!source) return nullptr;
    if (!target) target = std::make_shared<engine::RenderTexture>(source->width, source->height);
    engine::Blur(*source, *target, material);
    return target;
}

} // namespace game
