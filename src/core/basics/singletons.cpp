/*
 * Makes a child of the surviving root, or null once the app is ending.
 */
#include "core/basics/singletons.h"

namespace game::detail {

engine::SceneObject* NewSingletonObject(const std::string& name) {
    auto& app = engine::App::Get();
    return app.lifecycle.isEnding ? nullptr : &app.scenes.surviving.root->NewChild(name);
}

} // namespace game::detail
