/*
 * Finds the picture of a piece in the jewel pack that the player chose. The first call of Instance
 * loads the asset and keeps it; lookups read the index that Loaded fills, and find nothing before
 * that.
 */
#include "match3/view/pieces/jewel_pack_table.h"

#include <memory>

#include "core/player/player_data.h"
#include "engine/app.h"
#include "engine/assets.h"
#include "engine/log.h"

namespace ZVMatch3 {

const JewelPackTable& JewelPackTable::Instance() {
    struct Found {
        std::shared_ptr<JewelPackTable> table;
    };
    auto& table = engine::App::Get().Own<Found>().table;
    if (table) return *table;
    auto all = engine::Resources::LoadAll<JewelPackTable>();
    if (all.empty()) engine::LogError("There is no table of jewel packs");
    // An empty table is kept too, so a missing asset is searched for and logged once.
    table = all.empty() ? std::make_shared<JewelPackTable>() : all.front();
    return *table;
}

// The index points into jewelPacks, which must not grow or shrink afterwards.
void JewelPackTable::Loaded() {
    for (const JewelPack& pack : jewelPacks)
        if (!dictionary.emplace(pack.id, &pack).second)
            engine::LogError("Duplicate collect icon ID: {}", pack.id);
}

const ChipDisplaySettings* JewelPackTable::GetChipDisplaySettings(ChipType chipType,
                                                                  ItemColor itemColor) const {
    const std::string& chosen = game::PlayerData::Current().match3Data.jewelPackId;
    // No choice means "jp"; an unknown id gets no such fallback.
    const auto pack = dictionary.find(chosen.empty() ? "jp" : chosen);
    return pack == dictionary.end() ? nullptr : FindDisplay(pack->second->chipDisplays, chipType, itemColor);
}

} // namespace ZVMatch3
