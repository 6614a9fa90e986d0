#pragma once

#include <string>
#include <vector>

#include "core/player/item_color.h"
#include "core/player/match3_enums.h"

namespace ZVMatch3 {

// How the pieces of a colour, and their boxes, are painted anew.
struct ChipChange {
    ItemColor itemColor = ItemColor::Red;
    bool change = false;
    float hue = 0, saturation = 1, brightness = 1;
    std::string textureReplace; // a picture; empty to keep the own one
    float scale = 1;
    float boxHue = 0, boxSaturation = 1, boxBrightness = 1;

    FIELDS(itemColor, change, hue, saturation, brightness, textureReplace, scale, boxHue, boxSaturation,
           boxBrightness)
};

struct ChipColorSettings {
    std::string name;
    std::vector<ChipChange> chipChanges;
    bool hasBoxes = false;

    const ChipChange* GetChipChange(ItemColor itemColor) const; // none for a colour that stays

    FIELDS(name, chipChanges, hasBoxes)
};

struct MonsterColorSettings {
    ItemColor itemColor = ItemColor::Red;
    std::string material; // its tint, as "#f2453f"

    FIELDS(itemColor, material)
};

struct ChipDisplaySettings {
    ChipType chipType = ChipType::Chip;
    ItemColor itemColor = ItemColor::Red;
    std::string displaySprite; // a picture

    FIELDS(chipType, itemColor, displaySprite)
};

// That of a piece, or none. Only plain and monster pieces are told apart by colour.
const ChipDisplaySettings* FindDisplay(const std::vector<ChipDisplaySettings>& displays, ChipType chipType,
                                       ItemColor itemColor);

} // namespace ZVMatch3
