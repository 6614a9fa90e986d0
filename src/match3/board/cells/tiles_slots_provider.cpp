/*
 * Answers for tile drawing from two sources: a level's definitions, where only playing space is
 * occupied, and a list filled from outside, whose entries say it themselves. Both centre the board
 * on the origin, and a position they don't know comes back as an empty cell.
 */
#include "match3/board/cells/tiles_slots_provider.h"

#include "engine/lists.h"
#include "match3/board/game/match3_game.h"

namespace ZVMatch3 {
namespace {

engine::Vec2 LowerLeftCorner(int width, int height, float slotSize) {
    // slotSize makes the product a float before it is halved, so odd sizes keep their half: 7 by 9
    // cells of size 1 start at (-3.5, -4.5).
    return engine::Vec2(-width * slotSize / 2, -height * slotSize / 2);
}

} // namespace

bool LevelDefinitionTilesSlotsProvider::IsOccupied(const SlotDefinition& slot) {
    return slot.slotType == SlotType::PlayingSpace;
}

int LevelDefinitionTilesSlotsProvider::MaxSlots() const { return level.size.width * level.size.height; }

engine::Vec2 LevelDefinitionTilesSlotsProvider::StartPosition(float slotSize) const {
    return LowerLeftCorner(level.size.width, level.size.height, slotSize);
}

TilesSlotsProvider::Slot LevelDefinitionTilesSlotsProvider::GetSlot(IntVector2 position) const {
    const SlotDefinition* slot = level.GetSlot(position);
    return {position, slot && IsOccupied(*slot)};
}

std::vector<TilesSlotsProvider::Slot> LevelDefinitionTilesSlotsProvider::GetAllSlots() const {
    std::vector<Slot> all;
    for (const SlotDefinition& slot : level.slots) all.push_back({slot.position, IsOccupied(slot)});
    return all;
}

bool ListSlotsProvider::ContainsPosition(IntVector2 position) const {
    return engine::Contains(allSlots, position, &Slot::position);
}

engine::Vec2 ListSlotsProvider::StartPosition(float slotSize) const {
    // Measured by the whole board, not by the listed cells, so a partial list still lines up with
    // it. Init must have set game.
    return LowerLeftCorner(game->board.size.x, game->board.size.y, slotSize);
}

TilesSlotsProvider::Slot ListSlotsProvider::GetSlot(IntVector2 position) const {
    const Slot* listed = engine::FindIn(allSlots, position, &Slot::position);
    return listed ? *listed : Slot{position, false};
}

} // namespace ZVMatch3
