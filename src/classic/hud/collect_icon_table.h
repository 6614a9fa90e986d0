#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/basics/singletons.h"
#include "engine/draw/sprite.h"

namespace classic {

// The picture of each goal, by its code in the levels: "N1", "O2". One for a gem skin has its id behind it:
// "N1_fruit".
class CollectIconTable : public game::AssetSingleton<CollectIconTable> {
public:
    struct Element {
        std::string id, sprite;
        FIELDS(id, sprite)
    };
    std::vector<Element> elements;

    const engine::Sprite* GetSprite(const std::string& name) const; // as the player's skin has it; or none

    void UpdateData() override;
    FIELDS(elements)

private:
    std::map<std::string, std::string> dictionary;
};

} // namespace classic
