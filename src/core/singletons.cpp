/*
 * Makes the objects that carry singletons, under the root of the surviving scene, and fills
 * settings from their JSON files. While the app is ending no object is made, so callers must be
 * ready for null.
 */
#include "core/singletons.h"

#include "engine/files.h"

namespace game::detail {

engine::SceneObject* NewSingletonObject(const std::string& name) {
    auto& app = engine::App::Get();
    return app.lifecycle.isEnding ? nullptr : &app.scenes.surviving.root->NewChild(name);
}

bool LoadSettingsAsset(const std::string& name, void* asset, const engine::Type& type) {
    engine::LogInfo("Loading singleton from {}", name);
    auto text = engine::ReadText(engine::App::Get().settings.assetsFolder + "/resources/" + name + ".json");
    if (!text) engine::LogError("There is no asset {}", name);
    // Without a text nothing is read and the asset keeps its values; the result is then false.
    return text && engine::ReadJson(*text, asset, type);
}

} // namespace game::detail
