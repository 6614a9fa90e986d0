#include "effects/letters/text_picture.h"

#include "engine/app.h"
#include "engine/draw/camera.h"
#include "engine/draw/text_renderer.h"

namespace game {

engine::TexturePtr TextPicture(const std::string& text, const TextPictureSettings& settings) {
    // Beside the world, where no other camera looks, and in a layer that nothing else is in, so that nothing
    // else is drawn for this camera.
    constexpr int layer = 31;
    engine::SceneObject& studio = engine::App::Get().scenes.surviving.root->NewChild("text picture");
    studio.SetLocalPosition({0, 0, -20'000});

    const auto letters = studio.NewChild("letters").Add<engine::TextRenderer>();
    letters->object->layer = layer;
    letters->text = text;
    letters->style = settings.style;
    letters->style.bestFit = true;
    letters->style.minSize = 0.1f;
    letters->style.maxSize = settings.size.y;
    letters->box = settings.size * 0.9f; // room for outline and shadow
    letters->color = settings.color;

    const auto camera = studio.NewChild("camera").Add<engine::Camera>();
    camera->SetEnabled(false); // draws when it is told
    camera->object->SetLocalPosition({0, 0, -10});
    camera->layers = 1u << layer;
    camera->farthest = 20;
    camera->size = settings.size.y / 2;
    camera->background = engine::Clear;
    const engine::Vec2 pixels = settings.size * settings.pixelsPerUnit;
    camera->target = std::make_shared<engine::RenderTexture>(int(pixels.x), int(pixels.y), true);
    camera->Render();
    engine::TexturePtr picture = camera->target;
    engine::DestroyNow(engine::Ref(&studio));
    return picture;
}

} // namespace game
