/*
 * Makes the board's things by name and places them. Each name leads to a function that builds a
 * new object, and the longer forms of GetItem add a position and a rotation to what the shortest
 * one returns. NewItem goes through the current assistant and hangs the result below a parent.
 */
#include "classic/levels/content_assistant.h"

#include "core/basics/singletons.h"

namespace game {

using engine::Ref;
using engine::SceneObject;

Ref<ContentAssistant> ContentAssistant::main() { return detail::KnownOf<ContentAssistant>().instance; }

// A later assistant takes the place of an earlier one.
void ContentAssistant::Created() { detail::KnownOf<ContentAssistant>().instance = this; }

Ref<SceneObject> ContentAssistant::GetItem(const std::string& key) const {
    const auto found = content.find(key);
    if (found != content.end()) return found->second();
    engine::LogErrorOnce("The classic board has no {}", key);
    return {};
}

Ref<SceneObject> ContentAssistant::GetItem(const std::string& key, engine::Vec3 position) const {
    Ref<SceneObject> item = GetItem(key);
    if (item) item->SetPosition(position);
    return item;
}

Ref<SceneObject> ContentAssistant::GetItem(const std::string& key, engine::Vec3 position,
                                           engine::Quaternion rotation) const {
    Ref<SceneObject> item = GetItem(key, position);
    if (item) item->SetRotation(rotation);
    return item;
}

Ref<SceneObject> NewItem(const std::string& key, SceneObject& parent, engine::Vec3 localPosition,
                         float turned) {
    const auto items = ContentAssistant::main();
    // Without an assistant this gives none and logs nothing, unlike an unknown name.
    auto made = items ? items->GetItem(key) : Ref<SceneObject>();
    if (!made) return {};
    // The parent comes first, since the position and angle set next are relative to it.
    made->SetParent(&parent, false);
    made->SetLocalPosition(localPosition);
    made->SetLocalEuler({0, 0, turned});
    return made;
}

} // namespace game
