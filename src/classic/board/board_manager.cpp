/*
 * Finds cells and blockers on the grid, converts cells to positions, keeps the map record in step
 * with the board and makes new pieces. A piece is spawned, given its colour where it has one, and
 * passed to Place, which names it, positions it and puts it into its cell. PlaceSpecial adds the
 * effects of special pieces on top. AddPowerup settles kind and colour, lets NewPowerup choose the
 * maker and then sends the replaced piece to the pool.
 */
#include "classic/board/board_manager.h"

#include "classic/blockers/block_interface.h"
#include "classic/board/board_outline.h"
#include "classic/board/digging.h"
#include "classic/board/map_change.h"
#include "classic/content/effects.h"
#include "classic/levels/map_data.h"
#include "classic/levels/pool_names.h"
#include "classic/pieces/bring_down_chip.h"
#include "classic/pieces/simple_chip.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"

namespace classic {

using engine::Ref;
using engine::SceneObject;
using engine::Vec3;

Ref<BoardManager> AddBoardManager(const engine::Builder& build) {
    auto board = build.Add<BoardManager>();
    // The helpers are linked here, before a board is built, since RemoveBoard uses the outline
    // without a check.
    board->outline = build.Add<BoardOutline>();
    board->digging = build.Add<Digging>();
    board->mapChange = build.Add<MapChange>();
    return board;
}

// ---- cells

Ref<Slot> BoardManager::GetSlot(int x, int y) const {
    // Positions off the grid give an empty reference, so callers can ask for neighbours at the
    // edge without testing first.
    if (!IsInside(x, y)) return {};
    // Uses find because indexing would add an empty entry for a missing cell.
    const auto found = slots.find(Key(x, y));
    return found == slots.end() ? Ref<Slot>() : found->second;
}

Ref<Slot> BoardManager::GetNearSlot(int x, int y, Side side) const {
    return GetSlot(x + Utils::SideOffsetX(side), y + Utils::SideOffsetY(side));
}

Ref<BlockInterface> BoardManager::GetBlock(int x, int y) const {
    const auto slot = GetSlot(x, y);
    return slot ? slot->block : Ref<BlockInterface>();
}

Vec3 BoardManager::LocalPositionOf(int x, int y) {
    // The middle of the grid is the origin. With a width of 9, column 0 would lie at -4 cells and
    // column 8 at +4.
    return {slotoffset * (float(x) - (MaxWidth - 1) / 2.0f), slotoffset * (float(y) - (MaxHeight - 1) / 2.0f),
            0};
}

Vec3 BoardManager::GetSlotPosition(int x, int y) const {
    return slotGroup ? slotGroup->ToWorld(LocalPositionOf(x, y)) : LocalPositionOf(x, y);
}

Side BoardManager::GetGateDirection(int gateX, int gateY) const {
    // Top and bottom are tested first, so a gate in the corner (0, 0) points down, not left. A
    // cell that touches none of the tested edges points right.
    return gateY == 0               ? Side::Bottom
           : gateY == MaxHeight - 1 ? Side::Top
           : gateX == 0             ? Side::Left
                                    : Side::Right;
}

void BoardManager::NoteChip(const Slot& cell, int id) {
    const auto board = main();
    // Does nothing until CreateBoard has set the record, or for a cell outside it.
    if (board && board->boardData && board->boardData->chips.Has(cell.x, cell.y))
        board->boardData->chips(cell.x, cell.y) = id;
}

void BoardManager::NoteBlock(const Slot& cell, IBlockType type) {
    const auto board = main();
    if (board && board->boardData && board->boardData->blocks.Has(cell.x, cell.y))
        board->boardData->blocks(cell.x, cell.y) = type;
}

std::vector<Ref<Chip>> BoardManager::Chips() const {
    std::vector<Ref<Chip>> all;
    // Cells without a piece are left out, so the result may be empty.
    for (const auto& [key, slot] : slots)
        if (slot)
            if (auto chip = slot->GetChip()) all.push_back(chip);
    return all;
}

// ---- new pieces

Ref<Chip> BoardManager::Place(Ref<SceneObject> made, int x, int y, Vec3 position, std::string name) {
    auto chip = made ? made->Get<Chip>() : Ref<Chip>();
    if (!chip) return {};
    made->name = std::move(name);
    // The parent is set before the world position, so the half-cell shift of the group does not
    // move the piece.
    made->SetParent(slotGroup.Get(), false);
    made->SetPosition(position);
    // Without a cell at these coordinates the piece is still returned, standing free at the given
    // position.
    if (auto slot = GetSlot(x, y)) slot->SetChip(chip);
    return chip;
}

Ref<Chip> BoardManager::PlaceSpecial(Ref<SceneObject> made, int x, int y, Vec3 position, std::string name,
                                     bool isCombination) {
    auto chip = Place(made, x, y, position, std::move(name));
    if (!chip) return {};
    chip->ShowCreateEffect();
    // Only pieces made by a combination get this time.
    if (isCombination) chip->SetMutekiTime(defaultMutekiTime);
    return chip;
}

namespace {

std::string NameOf(const char* kind, int color) {
    // Without a valid colour the name is just the kind, and chipTypes is not read out of range.
    return BoardManager::IsColor(color) ? kind + std::string(chipTypes[color]) : kind;
}

Spawned NewOf(int color, Spawned (*spawn)(int)) {
    // An invalid colour spawns nothing. Place then returns an empty reference, which callers pass
    // on.
    const Spawned made = BoardManager::IsColor(color) ? spawn(color) : Spawned();
    // The colour is set before Place hands the piece to its cell, so the cell receives it
    // complete.
    if (auto chip = made ? made->Get<Chip>() : Ref<Chip>()) chip->id = color;
    return made;
}

} // namespace

Ref<Chip> BoardManager::GetNewSimpleChip(int x, int y, Vec3 position, int id) {
    return Place(NewOf(id, SpawnStringBlock::GetSpawnBlockObjectSimpleChip), x, y, position,
                 NameOf("Chip_", id));
}

Ref<Chip> BoardManager::GetNewSimpleChip(int x, int y, Vec3 position) {
    return GetNewSimpleChip(x, y, position, boardData->GetRandomChip());
}

Ref<Chip> BoardManager::GetNewPlusMoveChip(int x, int y, Vec3 position, int id) {
    return PlaceSpecial(NewOf(id, SpawnStringBlock::GetSpawnBlockObjectPlusMoveChip), x, y, position,
                        NameOf("PMChip_", id));
}

Ref<Chip> BoardManager::GetNewBomb(int x, int y, Vec3 position, int id, bool isCombination) {
    return PlaceSpecial(NewOf(id, SpawnStringBlock::GetSpawnBlockObjectSimpleBomb), x, y, position,
                        NameOf("Bomb_", id), isCombination);
}

Ref<Chip> BoardManager::GetNewColorHBomb(int x, int y, Vec3 position, int id, bool isCombination) {
    return PlaceSpecial(NewOf(id, SpawnStringBlock::GetSpawnBlockObjectHBomb), x, y, position,
                        NameOf("ColorHBomb", id), isCombination);
}

Ref<Chip> BoardManager::GetNewColorVBomb(int x, int y, Vec3 position, int id, bool isCombination) {
    return PlaceSpecial(NewOf(id, SpawnStringBlock::GetSpawnBlockObjectVBomb), x, y, position,
                        NameOf("ColorVBomb", id), isCombination);
}

Ref<Chip> BoardManager::GetNewRainbowBomb(int x, int y, Vec3 position, bool isCombination) {
    return PlaceSpecial(SpawnStringBlock::GetSpawnBlockObject(SpawnStringBlockType::RainbowBomb), x, y,
                        position, "RainbowBomb", isCombination);
}

Ref<Chip> BoardManager::GetNewCandyChip(int x, int y, Vec3 position, bool isCombination) {
    return PlaceSpecial(SpawnStringBlock::GetSpawnBlockObject(SpawnStringBlockType::SmallCandy), x, y,
                        position, "SmallCandy", isCombination);
}

Ref<Chip> BoardManager::GetBringDownChip(int x, int y, Vec3 position) {
    const int kind = boardData->GetRandomBringDown();
    auto chip =
        Place(SpawnStringBlock::GetSpawnBlockObjectBringDown(kind), x, y, position, "BringDownObject");
    if (!chip) return {};
    if (auto thing = chip->object->Get<BringDownChip>())
        thing->spriteType = BringDownChip::BringDownSpriteType(kind);
    // Counted only after the piece exists; a failed spawn has already returned.
    GameMain::main()->goals->createdBringDownCount++;
    return chip;
}

Ref<Chip> BoardManager::GetOreoCrackerChip(int x, int y, Vec3 position) {
    auto chip = Place(SpawnStringBlock::GetSpawnBlockObject(SpawnStringBlockType::OreoCracker), x, y,
                      position, "Oreo");
    if (chip) GameMain::main()->goals->createdBringDownCount++;
    return chip;
}

Ref<Chip> BoardManager::NewPowerup(int x, int y, Powerup p, int id, bool isCombination) {
    // The cell must exist; AddPowerup checks that before calling.
    const Vec3 at = GetSlot(x, y)->object->Position();
    switch (p) {
    case Powerup::SimpleBomb: return GetNewBomb(x, y, at, id, isCombination);
    case Powerup::RainbowBomb: return GetNewRainbowBomb(x, y, at, isCombination);
    case Powerup::ColorHBomb: return GetNewColorHBomb(x, y, at, id, isCombination);
    case Powerup::ColorVBomb: return GetNewColorVBomb(x, y, at, id, isCombination);
    case Powerup::Plus5Move: return GetNewPlusMoveChip(x, y, at, id);
    case Powerup::CandyChip: return GetNewCandyChip(x, y, at, isCombination);
    case Powerup::BringDownObject: return GetBringDownChip(x, y, at);
    case Powerup::OreoCracker: return GetOreoCrackerChip(x, y, at);
    case Powerup::Chameleon: {
        // A chameleon is an ordinary piece of the given colour that is then switched over.
        auto chip = GetNewSimpleChip(x, y, at, id);
        if (auto plain = chip ? chip->object->Get<SimpleChip>() : Ref<SimpleChip>())
            plain->SetPowerupChameleon();
        return chip;
    }
    // ColorRandomLineBomb would end here too, which is why AddPowerup replaces it with a real kind
    // first.
    default: return {};
    }
}

Ref<Chip> BoardManager::AddPowerup(int x, int y, Powerup p, int setChipId) {
    const auto slot = GetSlot(x, y);
    if (!slot) return {};
    if (p == Powerup::ColorRandomLineBomb)
        p = engine::App::Get().random.Range(0, 2) ? Powerup::ColorVBomb : Powerup::ColorHBomb;
    const auto old = slot->GetChip();
    // A given colour wins, then that of the old piece, then a random one. With setChipId at -1 and
    // an old piece of colour 2 the result is 2.
    const int id = setChipId >= 0            ? setChipId
                   : old && IsColor(old->id) ? old->id
                                             : boardData->GetRandomChip();
    const auto made = NewPowerup(x, y, p, id); // the old piece loses its cell as the new one comes
    // If nothing could be made, the old piece keeps its place.
    if (made && old && old != made) ToPool(old->object);
    return made;
}

void BoardManager::AddPowerup(Powerup p) {
    std::vector<Ref<Chip>> plain = Chips();
    // Only plain pieces are candidates, so special ones already on the board are not overwritten.
    std::erase_if(plain, [](Ref<Chip> chip) { return chip->chipType != ChipType::SimpleChip; });
    // Without a plain piece there is nothing to choose from, and the powerup is dropped.
    if (plain.empty()) return;
    const auto cell = engine::OneOf(plain, engine::App::Get().random)->Cell();
    AddPowerup(cell->x, cell->y, p);
}

} // namespace classic
