// How a board is made of its record.

#include <fmt/core.h>

#include "classic/blockers/yarn.h"
#include "classic/board/block_table.h"
#include "classic/board/board_manager.h"
#include "classic/board/board_outline.h"
#include "classic/board/slot_generator.h"
#include "classic/board/slot_teleport.h"
#include "classic/board/wall.h"
#include "classic/content/level_look.h"
#include "classic/levels/content_assistant.h"
#include "classic/levels/map_data.h"
#include "classic/pieces/chip.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"

namespace classic {

using engine::Ref;
using engine::SceneObject;
using engine::Vec3;
using game::NewItem;

namespace {

template <class Each>
void ForEachCell(const Each& each) {
    // Goes through the columns from the left and each column from the bottom, as y grows upwards.
    // The whole grid is visited, so callbacks must check for themselves whether a cell exists.
    for (int x = 0; x < MaxWidth; x++)
        for (int y = 0; y < MaxHeight; y++) each(x, y);
}

std::string At(std::string_view prefix, int x, int y) { return fmt::format("{}{}x{}", prefix, x, y); }

// Whether the empty columns at the two sides differ by an odd number.
bool IsHalfACellOff(const MapBoardData& map) {
    // A column is empty if it has no cell at any height.
    const auto isEmpty = [&](int x) {
        for (int y = 0; y < MaxHeight; y++)
            if (map.slots(x, y)) return false;
        return true;
    };
    // Two empty columns on the left and one on the right differ by 1, so the board is moved by
    // half a cell to look centred. On a map without cells both counts stop at MaxWidth and nothing
    // moves.
    int left = 0, right = 0;
    while (left < MaxWidth && isEmpty(left)) left++;
    while (right < MaxWidth && isEmpty(MaxWidth - 1 - right)) right++;
    // Compared with 0 and not with 1, since the remainder of a negative difference is -1.
    return (left - right) % 2 != 0;
}

} // namespace

void BoardManager::StartBoard() {
    // Set before CreateBoard, which does the full GameMain reset just for map 0.
    CurrentMapIndex = 0;
    level = MapData::main();
    CreateBoard();
}

// Can be called when no board stands yet: the group is checked, and clearing an empty slots does
// nothing.
void BoardManager::RemoveBoard() {
    outline->RemoveTutorialOutlineEffect();
    if (slotGroup) {
        // The pools take their objects back before the group is destroyed, because Place hangs
        // pieces under this same group.
        for (const char* pool : {"GameEffect", "Blocks", "GamePlaying"})
            if (auto named = engine::ObjectPool::Named(pool)) named->GiveBackAll();
        engine::DestroyNow(slotGroup);
    }
    // The cells went with the group, so their entries must not outlive it.
    slots.clear();
}

// Builds the map at CurrentMapIndex from nothing. The order of the steps matters: cells come first
// because the rest is attached to them, and each later step looks them up through GetSlot or
// slots.
void BoardManager::CreateBoard() {
    RemoveBoard();
    boardData = &level->CurrentMapBoardData();
    boardData->InitForGamePlay();
    GameMain::ResetBoard();
    // Later maps of the same level skip this, so what Reset clears is carried from one map to the
    // next.
    if (CurrentMapIndex == 0) GameMain::Reset();

    GenerateSlots();
    GenerateBlocks();
    // Needs the other blockers in place, because YarnAt puts yarn just into cells that have none.
    SetYarnBlocks();
    SetRibbonBlocks();
    RefreshTunnelWall();
    GenerateWalls();
    GenerateDropWalls();
    GenerateChips();
    // Follows the plain pieces, since AddPowerup replaces the piece in the cell and takes over its
    // colour.
    GeneratePowerups();
    SetRailSlot();
    if (level->target == GoalTarget::CreamTrail) GenerateCreamTrailGate();
    if (level->target == GoalTarget::Jelly) {
        // Lowered for each jelly map; GenerateJellyFirst raises it again when there is nothing to
        // paint.
        SlotJelly::isFirstJellyComplete() = false;
        for (auto& [key, slot] : slots) slot->jelly->GenerateJellyLayer();
    }
    if (level->target == GoalTarget::CollectCracker) GenerateMilkTileFirst();
    if (level->GetRescueGingerManCount() > 0) GenerateRescueGingerMan();
    outline->DrawTutorialOutlineEffect();
    GameMain::main()->eventCount++;
}

// ---- cells

Ref<Slot> BoardManager::NewSlot(int x, int y, bool rail, bool isDark) {
    const auto made = NewItem(rail ? "SlotEmptyRail" : "SlotEmpty", *slotGroup, LocalPositionOf(x, y));
    const auto slot = made ? made->Get<Slot>() : Ref<Slot>();
    // Stops here instead of returning an empty cell, because the callers use the result without a
    // check.
    if (!slot) throw std::runtime_error("The classic board has no template for its cells");
    made->name = At("Slot_", x, y);
    slot->x = x;
    slot->y = y;
    // From this point GetSlot can find the cell.
    slots[Key(x, y)] = slot;
    if (rail) {
        // A rail cell shows its rail picture and gets neither the two-tone background nor rock
        // candy.
        LevelLook::Show(*made, boardData->railImage(x, y));
    } else {
        slot->SetSlotBackground(isDark);
        slot->GenerateRockCandy(boardData->rockCandyTile(x, y));
    }
    slot->dropDirection = boardData->dropDirection(x, y);
    slot->DropLock = boardData->dropLock(x, y);
    return slot;
}

void BoardManager::GenerateSlots() {
    slotGroup = &object->NewChild("Slots");
    // Measured on the map as recorded, before the digging goal below fills its empty cells.
    slotGroup->SetPosition({IsHalfACellOff(*boardData) ? slotoffset / 2 : 0, 0, 0});
    // Must come before the cells are made, as AddGoalMarks reads the bringDownGenerator taken over
    // here.
    TakeDrops();
    // AddGoalMarks appends to this list, so bells of the previous map have to go first.
    listCowBell.clear();
    ForEachCell([&](int x, int y) {
        // With the digging goal the whole grid becomes cells. Gaps are written into the record as
        // DiggingBlank, and GenerateBlocks later builds them like other blockers.
        if (level->target == GoalTarget::Digging && !boardData->slots(x, y)) {
            boardData->slots(x, y) = true;
            boardData->blocks(x, y) = IBlockType::DiggingBlank;
        }
        if (boardData->slots(x, y)) GenerateSlot(x, y);
    });
    outline->DrawBoardOutline();
    for (auto& region : boardData->listMovingSlot) outline->DrawMovingSlotOutlineEffect(region);
    for (auto& region : boardData->listRotationSlot) outline->DrawRotationSlotOutlineEffect(region);
    // A second pass, so that each cell is initialised when all its neighbours are already in
    // slots.
    for (auto& [key, slot] : slots) slot->Initialize();
}

void BoardManager::TakeDrops() {
    dicGeneratorDrop = boardData->dicGeneratorDropBlock;
    dicGeneratorSpecialDrop = boardData->dicGeneratorSpecialDropBlock;
    for (auto& [at, special] : dicGeneratorSpecialDrop) {
        // The total is built anew from the entries: weights of 3 and 5 give 8. Without the reset a
        // total already stored would be counted on top.
        special.totalProb = 0;
        for (const auto& drop : special.dropBlocks) special.totalProb += drop.prob;
    }
    bringDownGenerator = boardData->bringDownGenerator;
}

void BoardManager::GenerateSlot(int x, int y) {
    // The sum of the coordinates gives a chequered pattern: (2, 3) is dark and (2, 2) is light.
    const Ref<Slot> slot = NewSlot(x, y, boardData->rail(x, y), (x + y) % 2);
    slot->isSafeObs = boardData->safeObsSlot(x, y);
    if (IsEntrance({x, y})) {
        slot->generator = true;
        slot->object->Add<SlotGenerator>();
    }
    // An id of 0 or less means the cell does not teleport.
    if (int id = boardData->teleport(x, y); id > 0) slot->object->Add<SlotTeleport>()->targetID = id;
    AddGoalMarks(*slot);
}

// Where things come in that are to be brought down, and where they leave.
void BoardManager::AddGoalMarks(Slot& slot) {
    constexpr float distance = 37; // the widest screens show no more of the board
    // Depends on the drop direction that NewSlot has already set. Both marks share this angle, but
    // the start mark lies towards this side and the end mark on the opposite one.
    const Side up = slot.SideOf(Slot::DropUp);
    const bool isBringDown = level->target == GoalTarget::BringDown,
               isCracker = level->target == GoalTarget::CollectCracker;
    if (!isBringDown && !isCracker) return;
    if (bringDownGenerator(slot.x, slot.y))
        NewItem("BringDownStartInfo", *slot.object, distance * Utils::WayTo(up), Utils::AngleOf(up));
    if (!boardData->bringDownGoal(slot.x, slot.y)) return;
    slot.bringDownEndSlot = true;
    if (isBringDown) {
        NewItem("BringDownEndInfo", *slot.object, -distance * Utils::WayTo(up), Utils::AngleOf(up));
    } else {
        int& target = GameMain::main()->targetOreoMilkHeight;
        // Keeps the highest goal cell: goals at heights 0 and 2 leave a target of 2, in whatever
        // order the cells come.
        target = std::max(target, slot.y);
        listCowBell.push_back(NewItem("CowBell", *slot.object, {0, 23, 0}));
    }
}

// ---- blockers

void BoardManager::GenerateBlocks() {
    // Lists and counter start afresh for each map, before the first blocker is made.
    listCrowBlock.clear();
    listCandyFactory.clear();
    listPastryBag.clear();
    listSlime.clear();
    listMilkCarton.clear();
    listNumberChocolate.clear();
    remainRescueFriendInBoard = 0;
    ForEachCell([&](int x, int y) {
        if (GetSlot(x, y)) CompatibleCreateBlock(x, y, boardData->blocks(x, y));
    });
}

Ref<BlockInterface> BoardManager::CompatibleCreateBlock(int x, int y, IBlockType type) {
    const BlockTemplate made = TemplateOf(type);
    // An empty item covers both a cell without a blocker and kinds that are built elsewhere, such
    // as yarn.
    return made.item.empty() ? Ref<BlockInterface>() : PutBlock(x, y, made.item, made.prefix, type);
}

// Builds a blocker in an existing cell and returns it, or returns an empty reference if there is
// no cell, no such item, or the item carries no BlockInterface.
Ref<BlockInterface> BoardManager::PutBlock(int x, int y, const std::string& item, const std::string& prefix,
                                           IBlockType type) {
    const auto slot = GetSlot(x, y);
    if (!slot) return {};
    const auto made = NewItem(item, *slot->object, Vec3(0));
    auto block = made ? made->Get<BlockInterface>() : Ref<BlockInterface>();
    if (!block) return {};
    made->name = At(prefix, x, y);
    // Cell, kind and registration are set before Initialize, which may rely on them; Yarn, for
    // one, holds its cell there.
    block->slot = slot;
    block->blockType = type;
    slot->SetBlock(block);
    block->Initialize();
    return block;
}

// ---- yarn

namespace {

// From a button to the next one on that side; none if it leads to no other.
std::vector<BoardPosition> YarnFrom(const Slot& button, Side side) {
    // The result starts with the button's own cell. A button at (1, 1) and one at (1, 3) with
    // thread between them give three positions towards the top.
    const auto board = BoardManager::main();
    std::vector<BoardPosition> line{{button.x, button.y}};
    do {
        const auto next = board->GetNearSlot(line.back().x, line.back().y, side);
        // One gap, or the edge of the board, discards the whole line, so a result is either empty
        // or reaches from button to button. The edge also guarantees that the loop ends.
        if (!next || !board->boardData->yarn(next->x, next->y)) return {};
        line.emplace_back(next->x, next->y);
    } while (board->boardData->clothButton(line.back().x, line.back().y) <= 0);
    return line;
}

// None where another blocker stands.
Ref<Yarn> YarnAt(BoardPosition at) {
    const auto board = BoardManager::main();
    // Yarn that is already there is reused, so lines that cross or share a button meet in one
    // block.
    if (!board->GetBlock(at.x, at.y)) board->PutBlock(at.x, at.y, "Yarn", "Yarn_", IBlockType::Yarn);
    // The cast gives null for a blocker of another kind, and the caller ends the line there.
    const Ref<Yarn> yarn = dynamic_cast<Yarn*>(board->GetBlock(at.x, at.y).Get());
    // Runs again harmlessly for a plain thread cell, whose recorded 0 CreateClothButton turns
    // down.
    if (yarn && yarn->clothButtonLevel == 0)
        yarn->CreateClothButton(board->boardData->clothButton(at.x, at.y));
    return yarn;
}

} // namespace

void BoardManager::SetYarnBlocks() {
    for (const auto& [key, slot] : slots) {
        // Lines are searched from buttons only; cells with just thread are reached along the way.
        if (!boardData->yarn(slot->x, slot->y) || boardData->clothButton(slot->x, slot->y) <= 0) continue;
        for (Side side : {Side::Top, Side::Right}) { // each line once
            const std::vector<BoardPosition> line = YarnFrom(*slot, side);
            for (size_t i = 1; i < line.size(); i++) {
                const Ref<Yarn> from = YarnAt(line[i - 1]), to = from ? YarnAt(line[i]) : nullptr;
                // Another blocker in the way ends the line, but the threads laid up to it stay.
                if (!to) break;
                // Each of the two cells draws its half of the thread and keeps a link to the
                // other, so RemoveThread can walk the line from either end.
                from->CreateYarn(side);
                to->CreateYarn(Utils::MirrorSide(side));
                from->SetSideYarn(side, to);
                to->SetSideYarn(Utils::MirrorSide(side), from);
            }
        }
    }
}

// ---- walls

void BoardManager::RefreshTunnelWall() {
    using enum Side;
    // Indexed by the tunnel number: 1 closes top and bottom, 3 closes top and right. The first row
    // only fills place 0, which is skipped below.
    static constexpr Side closed[][2] = {{Null, Null}, {Top, Bottom},  {Left, Right},  {Top, Right},
                                         {Top, Left},  {Left, Bottom}, {Right, Bottom}};
    for (auto& [key, slot] : slots) {
        const int tunnel = slot ? boardData->tunnel(slot->x, slot->y) : 0;
        if (tunnel == 0) continue;
        // A tunnel of whatever shape closes the slanted sides. A number below 0 or beyond the
        // table gets these walls and no straight ones.
        for (Side side : Utils::slantedSides) slot->SetWall(side);
        if (tunnel > 0 && tunnel < int(std::size(closed)))
            for (Side side : closed[tunnel]) slot->SetWall(side);
    }
}

void BoardManager::GenerateWalls() {
    listWall.clear();
    ForEachCell([&](int x, int y) {
        // The last column has no neighbour to the right and the top row none above, so flags there
        // are passed over.
        if (x < MaxWidth - 1 && boardData->wallsV(x, y)) AddWall(x, y, Side::Right);
        if (y < MaxHeight - 1 && boardData->wallsH(x, y)) AddWall(x, y, Side::Top);
    });
    // Called after the loop, when listWall is complete.
    RefreshWall();
}

void BoardManager::AddWall(int x, int y, Side side) {
    const auto slot = GetSlot(x, y);
    if (!slot) return;
    const bool h = side == Side::Top;
    // Half a cell from the centre puts the wall on the border with the neighbour. The wall belongs
    // to the left or lower cell of the pair, whose coordinates it also carries.
    const Vec3 edge = slotoffset / 2 * Utils::WayTo(side);
    const auto made = NewItem("Wall", *slot->object, edge, h ? -90.0f : 0.0f);
    const auto wall = made ? made->Get<Wall>() : Ref<Wall>();
    if (!wall) return;
    made->name = At(h ? "WallH_" : "WallV_", x, y);
    wall->h = h;
    wall->x = x;
    wall->y = y;
    listWall.push_back(wall);
}

void BoardManager::GenerateDropWalls() {
    // The grid is taken by reference because flags without effect are cleared in the record
    // itself.
    const auto set = [&](Grid<bool>& flags, int x, int y, Side side) {
        if (!flags(x, y)) return;
        const auto here = GetSlot(x, y), there = GetNearSlot(x, y, side);
        // A drop wall needs a cell on both sides.
        if (!here || !there) {
            flags(x, y) = false;
            return;
        }
        // Both cells are told, each with its own side, so the wall is found from either direction.
        here->SetDropWall(side);
        there->SetDropWall(Utils::MirrorSide(side));
    };
    ForEachCell([&](int x, int y) {
        set(boardData->dropWallsH, x, y, Side::Top);
        set(boardData->dropWallsV, x, y, Side::Right);
    });
}

// ---- pieces

void BoardManager::GenerateChips() {
    // Has to run before the loop, which reads the pieces through GetChip.
    boardData->FirstChipGeneration();
    ForEachCell([&](int x, int y) {
        const auto slot = GetSlot(x, y);
        const IBlockType block = boardData->blocks(x, y);
        // Blocked cells stay without a piece unless the kind of blocker can hold one.
        if (!slot || (block != IBlockType::None && !IsBlockTypeIncludingChip(block))) return;
        if (auto chip = GetNewSimpleChip(x, y, slot->object->Position(), boardData->GetChip(x, y)))
            chip->object->SetLocalPosition(Vec3(0));
    });
}

void BoardManager::GeneratePowerups() {
    ForEachCell([&](int x, int y) {
        if (boardData->powerUps(x, y) != Powerup::None && GetSlot(x, y))
            AddPowerup(x, y, boardData->powerUps(x, y));
    });
}

// ---- rails

namespace {

// By the rail's picture, of which there are 16: how often the portal is turned by 90 degrees where the way
// jumps off, and where it lands.
constexpr int TurnsAtEntry[] = {3, 1, 2, 0, 3, 2, 1, 0, 2, 3, 0, 1, 3, 1, 2, 0},
              TurnsAtExit[] = {1, 3, 0, 2, 2, 1, 0, 3, 3, 0, 1, 2, 1, 3, 0, 2};

// Both ends of a jump have the same colour.
void AddPortal(const Slot& cell, int color, const int (&turns)[16]) {
    const int image = BoardManager::main()->boardData->railImage(cell.x, cell.y);
    // Pictures count from 1 and the table from 0. Picture 1 takes 3 turns, or 270 degrees, at the
    // entry and 1 turn, or 90 degrees, at the exit. A number outside 1 to 16 leaves the portal
    // unturned.
    const int turned = image >= 1 && image <= 16 ? turns[image - 1] : 0;
    // The portal number keeps growing with each jump and is wrapped here to the colours there are.
    NewItem(fmt::format("EffPotal{}", ColorLetters[color % MaxBlockColor]), *cell.object, Vec3(0),
            float(turned) * 90);
}

} // namespace

void BoardManager::SetRailSlot() {
    listRailStartSlot.clear();
    // Shared by all chains, so that no cell is laid twice.
    Grid<bool> seen{false};
    // The first jump gets a random colour and each further one the next in turn.
    int portal = engine::App::Get().random.Range(0, MaxBlockColor);
    ForEachCell([&](int x, int y) {
        // A closed chain is listed once, under the first of its cells that the loop meets; the
        // others are marked as seen by then.
        if (GetSlot(x, y) && boardData->rail(x, y) && !seen(x, y) && LayRail({x, y}, seen, portal))
            listRailStartSlot.push_back(GetSlot(x, y));
    });
}

// Whether it comes back: only a closed chain carries anything. One that runs into another's middle ends
// there.
bool BoardManager::LayRail(BoardPosition start, Grid<bool>& seen, int& portal) {
    BoardPosition at = start;
    do {
        const auto next = boardData->dicRailNextPosition.find(at);
        // Ends the walk at a cell without a successor or at one that is already laid, which also
        // keeps it from circling forever in a loop that does not include the start.
        if (next == boardData->dicRailNextPosition.end() || seen(at.x, at.y)) return false;
        const BoardPosition to = next->second;
        // The cell here exists in each round: the caller has checked the start, and later ones
        // were checked as targets.
        const Ref<Slot> here = GetSlot(at.x, at.y), there = GetSlot(to.x, to.y);
        if (!there) return false;
        seen(at.x, at.y) = true;
        here->isRailRoad = true;
        here->railNextSlot = there;
        // A step of more than one cell on either axis is a jump: (2, 3) to (6, 3) gets portals,
        // (2, 3) to (2, 4) does not.
        if (std::abs(to.x - at.x) > 1 || std::abs(to.y - at.y) > 1) {
            AddPortal(*here, portal, TurnsAtEntry);
            AddPortal(*there, portal, TurnsAtExit);
            portal++;
        }
        at = to;
    } while (at != start);
    return true;
}

// ---- what the goal needs

void BoardManager::GenerateCreamTrailGate() {
    // The last map of the level has no way out, and -1 marks that for the checks below.
    if (CurrentMapIndex + 1 == level->SubMapCount()) boardData->gateExitX = boardData->gateExitY = -1;
    // Equal entrance and exit, for example both at -1, mean that the map has no gates.
    if (boardData->gateEnterX == boardData->gateExitX && boardData->gateEnterY == boardData->gateExitY)
        return;
    const auto make = [&](int x, int y) -> Ref<SceneObject> {
        if (!GetSlot(x, y)) return {};
        const Side out = GetGateDirection(x, y);
        const bool isAtEdge = x == 0 || y == 0 || x == MaxWidth - 1 || y == MaxHeight - 1;
        // At the rim the gate stands one cell outside the board; for an inner cell it stands in
        // the cell itself.
        return NewItem("CreamTrailGate", *slotGroup,
                       LocalPositionOf(x, y) + (isAtEdge ? slotoffset * Utils::WayTo(out) : Vec3(0)),
                       Utils::AngleOf(out));
    };
    objCreamTrailGateEnter = make(boardData->gateEnterX, boardData->gateEnterY);
    // Cleared so that a map without an exit does not keep the gate of the map before.
    objCreamTrailGateExit = nullptr;
    if (boardData->gateExitX >= 0 && boardData->gateExitY >= 0) {
        objCreamTrailGateExit = make(boardData->gateExitX, boardData->gateExitY);
        if (objCreamTrailGateExit)
            objCreamTrailGateExitArrow = NewItem("Eff_straw_arrow2", *objCreamTrailGateExit, Vec3(0), 180);
    }
    StartEffectCreamTrailGateFillMilk(true);
}

void BoardManager::StartEffectCreamTrailGateFillMilk(bool isEnterGate) {
    const Ref<SceneObject> gate = isEnterGate ? objCreamTrailGateEnter : objCreamTrailGateExit;
    if (!gate) return;
    // The arrow gives way to the milk at the exit.
    if (!isEnterGate) engine::Destroy(objCreamTrailGateExitArrow);
    NewItem("Eff_VQmode_fillmilk", *gate, Vec3(0), isEnterGate ? 0 : 180);
}

void BoardManager::GenerateMilkTileFirst() {
    int& height = GameMain::main()->curOreoMilkHeight;
    // Starts at 0 and rises to the highest tile filled: tiles at heights 0 and 1 leave 1.
    height = 0;
    ForEachCell([&](int x, int y) {
        if (!GetSlot(x, y) || !boardData->milkTile(x, y)) return;
        height = std::max(height, y);
        GetSlot(x, y)->milk->FillMilkTile();
    });
}

// Fills each existing cell of the row, whatever the record says about milk there.
void BoardManager::GenerateMilkTileRow(int height) {
    for (int x = 0; x < MaxWidth; x++)
        if (auto slot = GetSlot(x, height)) slot->milk->FillMilkTile();
}

void BoardManager::GenerateJellyFirst() {
    bool isThrown = false;
    for (auto& [key, slot] : slots) {
        // Rail cells are not painted even if the record marks them.
        if (!slot || !boardData->jellyTile(slot->x, slot->y) || slot->isRailRoad) continue;
        slot->jelly->PaintJellyFirst();
        isThrown = true;
    }
    // With nothing painted, no cell could report the end of the first jelly, so it counts as
    // complete at once.
    if (!isThrown) SlotJelly::isFirstJellyComplete() = true;
}

void BoardManager::GenerateEmptyTile() {
    if (SlotJelly::jellyModeTileTestLogicIndex() == 0) return;
    for (auto& [key, slot] : slots) {
        if (!slot) continue;
        slot->jelly->GenerateEmptyLayer();
        const IBlockType block = slot->block ? slot->block->blockType : IBlockType::None;
        // The empty layer is made for all cells but switched on here only under candy factories
        // and pastry bags.
        if ((block >= IBlockType::CandyFactory_1 && block <= IBlockType::CandyFactory_6) ||
            block == IBlockType::PastryBag)
            slot->jelly->EnableEmptyLayer();
    }
}

// ---- figures under the tiles

namespace {

// A figure lies to the right of its corner and down from it.
void CoverCells(MapBoardData& map, BoardPosition corner, RescueGingerManSize size, int width, int height) {
    for (int i = 0; i < width; i++)
        for (int k = 0; k < height; k++) {
            const int x = corner.x + i, y = corner.y - k;
            // Parts of a figure that stick out of the grid are dropped.
            if (!map.slots.Has(x, y)) continue;
            map.rescueGinerManSize(x, y) = size;
            // Each covered cell notes its offset from the corner. With the corner at (4, 5), a
            // figure 2 wide and 3 high gives cell (5, 3) the offsets 1 and 2.
            map.rescueGingerManSubPosX(x, y) = i;
            map.rescueGingerManSubPosY(x, y) = k;
        }
}

} // namespace

void BoardManager::GenerateRescueGingerMan() {
    ObjRescueGingerMan.clear();
    std::vector<BoardPosition> corners; // all of them, before the first figure covers other cells
    for (int y = 0; y < MaxHeight; y++)
        for (int x = 0; x < MaxWidth; x++)
            if (boardData->rescueGinerManSize(x, y) != RescueGingerManSize::Null) corners.emplace_back(x, y);
    // Covering writes a size into cells that are not corners, so reading corners during this loop
    // would find false ones.
    for (BoardPosition corner : corners) AddRescueGingerMan(corner);
}

void BoardManager::AddRescueGingerMan(BoardPosition corner) {
    const RescueGingerManSize size = boardData->rescueGinerManSize(corner.x, corner.y);
    const int w = Utils::GetRescueGingerManSizeWidth(size), h = Utils::GetRescueGingerManSizeHeight(size);
    CoverCells(*boardData, corner, size, w, h);
    // Made when the first figure needs it and shared by the rest.
    if (!rescueGingerManGroup) rescueGingerManGroup = &slotGroup->NewChild("RescueGingerMan");
    // Items are named with the longer side first and stand upright, so a figure 2 wide and 1 high
    // uses the one for 21, turned by 90 degrees. Its centre lies half of width - 1 cells to the
    // right of the corner and half of height - 1 cells down: for 2 by 3, half a cell and one cell.
    const auto figure =
        NewItem(fmt::format("Eff_Saveginger_{}{}", std::max(w, h), std::min(w, h)), *rescueGingerManGroup,
                LocalPositionOf(corner.x, corner.y) + Vec3(float(w - 1), -float(h - 1), 0) * (slotoffset / 2),
                h < w ? 90.0f : 0.0f);
    if (!figure) return;
    figure->name = At("", corner.x, corner.y);
    // The name, such as 4x5 for that corner, doubles as the key.
    ObjRescueGingerMan[figure->name] = figure;
}

} // namespace classic
