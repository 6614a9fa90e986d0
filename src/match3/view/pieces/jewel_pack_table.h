#pragma once

#include <map>
#include <string>
#include <vector>

#include "match3/board/settings/color_settings.h"

namespace ZVMatch3 {

// The pictures of pieces, in every pack that the player can choose from: an asset. Whoever shows a piece, on
// the board or beside it, finds its picture here.
class JewelPackTable {
public:
    struct JewelPack {
        std::string id;
        std::vector<ChipDisplaySettings> chipDisplays;

        FIELDS(id, chipDisplays)
    };
    std::vector<JewelPack> jewelPacks;

    static const JewelPackTable& Instance(); // an empty one, logged, without an asset

    // Of the player's pack; none if it isn't listed.
    const ChipDisplaySettings* GetChipDisplaySettings(ChipType chipType, ItemColor itemColor) const;

    void Loaded(); // of two packs with one name the first counts
    FIELDS(jewelPacks)

private:
    std::map<std::string, const JewelPack*> dictionary;
};

} // namespace ZVMatch3
