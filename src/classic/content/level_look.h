#pragma once

#include <string>
#include <vector>

#include "classic/content/look.h"

namespace classic {

// A thing that looks different with each hit. Its pictures begin with the last one that is seen.
class LevelLook : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> look;
    std::vector<const engine::Sprite*> levels;

    void Show(int level) { // from 1
        if (look && level >= 1 && size_t(level) <= levels.size()) look->sprite = levels[level - 1];
    }

    static void Show(engine::SceneObject& object, int level) {
        if (auto own = object.Get<LevelLook>()) own->Show(level);
    }
};

// "drink_r_1" and so on.
inline std::vector<std::string> Levels(const std::string& picture, int count) {
    std::vector<std::string> all;
    for (int level = 1; level <= count; level++) all.push_back(picture + "_" + std::to_string(level));
    return all;
}

inline void AddLevelLook(const engine::Builder& build, const std::vector<std::string>& pictures, int order) {
    const auto look = build.Add<LevelLook>();
    look->look = AddLook(build, pictures.front(), order);
    for (const std::string& picture : pictures)
        look->levels.push_back(engine::GetSprite("classic/" + picture));
}

} // namespace classic
