#pragma once

#include <vector>

#include "engine/draw/sprite_renderer.h"

namespace classic {

// A thing that looks different with each hit. Its pictures begin with the last one that is seen.
class LevelLook : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> look;
    std::vector<const engine::Sprite*> levels;

    void Show(int level) { // from 1
        if (look && level >= 1 && size_t(level) <= levels.size()) look->sprite = levels[size_t(level - 1)];
    }
    static void Show(engine::SceneObject& object, int level) {
        if (auto own = object.Get<LevelLook>()) own->Show(level);
    }
};

} // namespace classic
