#pragma once

#include <array>
#include <functional>
#include <map>
#include <string>

#include "classic/levels/chip_types.h"
#include "engine/template.h"

namespace game {

// What the classic board is made of, by name:
//
//     ContentAssistant::main()->GetItem("BlockCrush", position);
class ContentAssistant : public engine::Component {
public:
    static engine::Ref<ContentAssistant> main(); // the one that was made last

    // What the pieces of a gem skin look like, by colour; empty: the board's own.
    std::array<std::string, classic::MaxBlockColor> jewels;

    // The same name again replaces it.
    template <class T>
    void Add(const engine::Template<T>& what) {
        content.insert_or_assign(what.Name(), [what]() -> engine::Ref<engine::SceneObject> {
            engine::Ref<T> made = engine::Instantiate(what);
            return made ? &engine::ObjectOf(*made) : nullptr;
        });
    }

    // A new one. An unknown name is logged once and gives none.
    engine::Ref<engine::SceneObject> GetItem(const std::string& key) const;
    engine::Ref<engine::SceneObject> GetItem(const std::string& key, engine::Vec3 position) const;
    engine::Ref<engine::SceneObject> GetItem(const std::string& key, engine::Vec3 position,
                                             engine::Quaternion rotation) const;

    void Created() override;

private:
    std::map<std::string, std::function<engine::Ref<engine::SceneObject>()>> content;
};

// A new one below another thing, turned by so many degrees.
engine::Ref<engine::SceneObject> NewItem(const std::string& key, engine::SceneObject& parent,
                                         engine::Vec3 localPosition = engine::Vec3(0), float turned = 0);

} // namespace game
