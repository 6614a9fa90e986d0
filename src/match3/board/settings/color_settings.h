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

    static void Fields(engine::Fields<ChipChange>& f) {
        f("itemColor", &ChipChange::itemColor);
        f("change", &ChipChange::change);
        f("hue", &ChipChange::hue);
        f("saturation", &ChipChange::saturation);
        f("brightness", &ChipChange::brightness);
        f("textureReplace", &ChipChange::textureReplace);
        f("scale", &ChipChange::scale);
        f("boxHue", &ChipChange::boxHue);
        f("boxSaturation", &ChipChange::boxSaturation);
        f("boxBrightness", &ChipChange::boxBrightness);
    }
};

struct ChipColorSettings {
    std::string name;
    std::vector<ChipChange> chipChanges;
    bool hasBoxes = false;

    const ChipChange* GetChipChange(ItemColor itemColor) const; // none for a colour that stays

    static void Fields(engine::Fields<ChipColorSettings>& f) {
        f("name", &ChipColorSettings::name);
        f("chipChanges", &ChipColorSettings::chipChanges);
        f("hasBoxes", &ChipColorSettings::hasBoxes);
    }
};

struct MonsterColorSettings {
    ItemColor itemColor = ItemColor::Red;
    std::string material; // its tint, as "#f2453f"

    static void Fields(engine::Fields<MonsterColorSettings>& f) {
        f("itemColor", &MonsterColorSettings::itemColor);
        f("material", &MonsterColorSettings::material);
    }
};

struct ChipDisplaySettings {
    ChipType chipType = ChipType::Chip;
    ItemColor itemColor = ItemColor::Red;
    std::string displaySprite; // a picture

    static void Fields(engine::Fields<ChipDisplaySettings>& f) {
        f("chipType", &ChipDisplaySettings::chipType);
        f("itemColor", &ChipDisplaySettings::itemColor);
        f("displaySprite", &ChipDisplaySettings::displaySprite);
    }
};

} // namespace ZVMatch3
