/*
 * Tracks which cells have carpet and counts newly covered ones for the carpet goal. Init fills one
 * record per board cell from the level, and the queries and AddCarpetFromGame look records up by
 * the same board index, so Init has to come first. The view reads this object and is told to
 * refresh after a change.
 */
#include "match3/mechanics/carpet_spread.h"

#include "match3/board/game/match3_game.h"

namespace ZVMatch3 {

void CarpetSpread::Init(Match3Game& on, const LevelDefinition& level) {
    game = &on;
    const Match3Board& board = game->board;
    slotsWithCarpet = 0;
    slots.assign(board.slots.size(), {});
    for (size_t i = 0; i < slots.size(); i++) {
        slots[i].position = board.PositionFromIndex(int(i));
        const SlotDefinition* slotDef = level.GetSlot(slots[i].position);
        // Cells without a definition and cells on a belt keep both flags false: they neither have
        // carpet nor can get it.
        if (!slotDef || slotDef->isPartOfConveyor) continue;
        slots[i].hasCarpet = slotDef->hasCarpet;
        slots[i].isCarpetPossible = !slotDef->hasCarpet && slotDef->slotType == SlotType::PlayingSpace;
        slotsWithCarpet += slotDef->hasCarpet;
    }
    carpetBehaviour = game->CreateCarpetSpread();
    if (!carpetBehaviour) return;
    carpetBehaviour->Init(*game, *this);
    carpetBehaviour->RefreshCarpet();
}

const CarpetSpread::SlotData* CarpetSpread::DataAt(IntVector2 position) const {
    if (!game || !game->board.IsInBoard(position)) return nullptr;
    return &slots[game->board.Index(position)];
}

bool CarpetSpread::HasCarpet(IntVector2 position) const {
    const SlotData* data = DataAt(position);
    return data && data->hasCarpet;
}

bool CarpetSpread::IsPossibleToAddCarpet(IntVector2 position) const {
    const SlotData* data = DataAt(position);
    return data && IsCarpetPossible() && data->isCarpetPossible && !data->hasCarpet;
}

void CarpetSpread::AddToGoalsAtStart(Match3Goals& goals) const {
    // With ten playing cells off the belts, three of them carpeted at the start, this adds 7.
    for (const SlotData& data : slots)
        if (IsPossibleToAddCarpet(data.position))
            goals.GetChipTypeCounter({ChipType::Carpet, ItemColor::Unknown}).countAtStart++;
}

void CarpetSpread::AddCarpetFromGame(IntVector2 position) {
    const SlotData* data = DataAt(position);
    // A cell that already has carpet is left alone, so the goal is counted once per cell.
    if (!data || data->hasCarpet || !data->isCarpetPossible) return;
    slots[game->board.Index(position)].hasCarpet = true;
    game->OnPickupGoal({game->goals.GetActiveGoal({ChipType::Carpet, ItemColor::Unknown})});
    if (carpetBehaviour) carpetBehaviour->RefreshCarpet();
}

} // namespace ZVMatch3
