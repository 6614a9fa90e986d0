/*
 * Plays the board's own events: rails, parts that slide or turn, crows, pastry bags, slime,
 * chameleons, candy factories and digging. Most of them wait for an idle board, change it, and
 * wait again until it has settled. Events that move cells hold the board busy meanwhile, and keep
 * three things in step: the cell objects, the level's record of them, and the entrances where
 * pieces come in. Sliding and turning parts first work out a list of from-to moves, which the
 * later steps share.
 */
#include "classic/play/board_events.h"

#include <algorithm>

#include "classic/blockers/candy_factory.h"
#include "classic/blockers/crow.h"
#include "classic/blockers/fixed_blockers.h"
#include "classic/blockers/green_slime.h"
#include "classic/blockers/pastry_bag.h"
#include "classic/board/board_manager.h"
#include "classic/board/board_outline.h"
#include "classic/board/digging.h"
#include "classic/board/slot_generator.h"
#include "classic/levels/map_data.h"
#include "classic/levels/utils.h"
#include "classic/pieces/simple_chip.h"
#include "classic/play/cream_trail.h"
#include "classic/play/game_main.h"
#include "core/sound/sound_sfx.h"
#include "engine/draw/sorting.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/motion/tween.h"

namespace classic {

using engine::Ref;
using engine::SceneObject;
using engine::Seconds;
using engine::Vec3;
using game::SFXIndex;

namespace {

// Cells move: nobody plays, nothing falls, and the board is busy.
struct Moving : BoardHold {
    Busy moving{&BusyCounters::animate};
};

// An event waits until the board is idle, and doesn't come if the level has ended. It ends on an idle board.
engine::Routine OnIdleBoard(engine::Routine event) {
    // The end of the level is looked for after the wait, because it may come during it. The second
    // wait matters for events that only start other routines, as TurnRegions does: they return
    // long before the movement is over.
    const auto game = GameMain::main();
    co_await game->WaitIdle();
    if (game->isGameResult) co_return;
    co_await std::move(event);
    co_await game->WaitIdle();
}

// From an object that it moved with.
void PutBack(Slot& cell) {
    // The parent comes first, since the position and scale are relative to it. The place is taken
    // from the cell's x and y, so these must already be the new ones if the cell has moved.
    cell.object->SetParent(BoardManager::main()->slotGroup.Get());
    cell.object->SetLocalPosition(BoardManager::LocalPositionOf(cell.x, cell.y));
    cell.object->SetLocalScale(Vec3(1));
}

// Its piece and its blocker, which don't turn with it.
std::vector<SceneObject*> UprightOn(Ref<Slot> cell) {
    // Without a cell, or on an empty one, the list is empty.
    std::vector<SceneObject*> things;
    if (auto chip = cell ? cell->GetChip() : Ref<Chip>()) things.push_back(chip->object);
    if (cell && cell->block) things.push_back(cell->block->object);
    return things;
}

// What lets pieces in stays where it is, for the cell that comes there. Gives how far the list of each place
// has come.
std::map<BoardPosition, int> CloseEntrances(const std::vector<FromToCoordinate>& moves) {
    // Keyed by the place that the cell is leaving, because the progress belongs to the place and
    // not to the cell. OpenEntrances looks it up for whichever cell arrives there.
    std::map<BoardPosition, int> lists;
    for (const auto& move : moves) {
        const auto cell = BoardManager::main()->GetSlot(move.FromX, move.FromY);
        const auto entrance = cell ? cell->object->Get<SlotGenerator>() : Ref<SlotGenerator>();
        if (!entrance) continue;
        lists[{move.FromX, move.FromY}] = entrance->generatorDropIndex;
        engine::Destroy(entrance);
    }
    return lists;
}

// For the cells that are there now.
void OpenEntrances(const std::vector<Ref<Slot>>& cells, std::map<BoardPosition, int> lists) {
    const auto board = BoardManager::main();
    for (const Ref<Slot>& cell : cells) {
        // The cell's x and y must be the new ones by now. A place that had no entrance before
        // starts its list at 0.
        const BoardPosition at(cell->x, cell->y);
        cell->generator = board->IsEntrance(at);
        if (cell->generator) cell->object->Add<SlotGenerator>()->generatorDropIndex = lists[at];
    }
}

// Brings cells to their new places, in the record too, and hangs them on what turns.
std::vector<Ref<Slot>> TakeAlong(std::vector<FromToCoordinate> moves, SceneObject& turning) {
    const auto board = BoardManager::main();
    MapBoardData& map = *board->boardData;
    // A move with either end outside the grid is dropped whole, as the record has no entry to read
    // or write there.
    std::erase_if(moves, [&](const FromToCoordinate& move) {
        return !map.slots.Has(move.FromX, move.FromY) || !map.slots.Has(move.ToX, move.ToY);
    });
    // This has to come before the cells are taken out of the board's slots, because it finds them
    // through GetSlot.
    const std::map<BoardPosition, int> lists = CloseEntrances(moves);

    // In a turn, the place that one cell goes to is mostly one that another cell leaves. Writing
    // while reading would lose that other cell's piece, blocker and tunnel.
    struct Taken { // all of them first, so that none is overwritten
        Ref<Slot> slot;
        bool isCell;
        int chip, tunnel;
        IBlockType block;
    };
    std::vector<Taken> taken;
    for (const auto& move : moves) {
        const int x = move.FromX, y = move.FromY;
        taken.push_back(
            {board->GetSlot(x, y), map.slots(x, y), map.chips(x, y), map.tunnel(x, y), map.blocks(x, y)});
        board->slots.erase(BoardManager::Key(x, y));
    }
    std::vector<Ref<Slot>> cells;
    for (size_t i = 0; i < moves.size(); i++) {
        const int x = moves[i].ToX, y = moves[i].ToY;
        const Ref<Slot> slot = taken[i].slot;
        // Gaps turn along with the cells: where no cell arrives, the record says so, and the
        // board's slots keep no entry for that place.
        map.slots(x, y) = slot && taken[i].isCell;
        map.chips(x, y) = taken[i].chip;
        map.blocks(x, y) = taken[i].block;
        map.tunnel(x, y) = taken[i].tunnel;
        if (!slot) continue;
        slot->x = x;
        slot->y = y;
        board->slots[BoardManager::Key(x, y)] = slot;
        slot->object->SetParent(&turning);
        cells.push_back(slot);
    }
    // Only now do all the cells have their new x and y, which decide who is an entrance.
    OpenEntrances(cells, lists);
    return cells;
}

// What turns is lifted over the cells beside it.
engine::Routine TurnLifted(Ref<SceneObject> turning, std::vector<Ref<Slot>> cells, float angle) {
    constexpr float roationBoardAnimationDuration = 0.5f;
    const engine::SortingLayer rest = engine::SortingLayerByName("Default");
    std::vector<Ref<engine::SpriteRenderer>> lifted = turning->AllInChildren<engine::SpriteRenderer>();
    // Sprites on other layers are left alone. The same list is used at the end, so that nothing is
    // put on the default layer that wasn't there before.
    std::erase_if(lifted, [rest](const auto& sprite) { return sprite->sortingLayer != rest; });
    for (auto& sprite : lifted) sprite->sortingLayer = engine::SortingLayerByName("GameEffect");
    co_await engine::Scale(turning, 1.2f, 0.24f).SetEase(engine::Ease::OutBack).UntilDone();
    // Pieces and blockers spin the other way for the same time. With the cell at -90 degrees and
    // the piece at +90 within it, the piece looks upright throughout.
    for (const Ref<Slot>& cell : cells)
        for (SceneObject* upright : UprightOn(cell))
            engine::SpinZ(upright, -angle, roationBoardAnimationDuration);
    co_await engine::SpinZ(turning, angle, roationBoardAnimationDuration).UntilDone();
    co_await engine::Scale(turning, 1, 0.24f).SetDelay(0.1f).UntilDone();
    // A sprite may have gone during the animation.
    for (auto& sprite : lifted)
        if (sprite) sprite->sortingLayer = rest;
}

constexpr float MoveRailAnimationDuration = 0.4f;

// The side where what the rail carries comes in behind a jump, as the rail's picture shows it.
Side EntryOf(const Slot& cell) {
    using enum Side;
    // Indexed by the number of the rail's picture: 3 gives Top, 4 gives Bottom. 0 and numbers
    // outside 0 to 12 give no side.
    static constexpr Side entries[] = {Null, Left,  Right, Top, Bottom, Bottom, Left,
                                       Top,  Right, Right, Top, Left,   Bottom};
    const int image = BoardManager::main()->boardData->railImage(cell.x, cell.y);
    return image >= 0 && image <= 12 ? entries[image] : Null;
}

// All that is on the way there. Gives the seconds that it takes.
float SlideAlong(const std::vector<FromToCoordinate>& path) {
    constexpr float waitingTimeMovingBoardByOne = 0.4f;
    // The slides run side by side, so the slowest one decides. An empty path takes 0 seconds.
    float longest = 0;
    for (const auto& move : path)
        longest = std::max(longest, BoardManager::main()->digging->MoveSlot(
                                        move.FromX, move.FromY, move.ToX, move.ToY,
                                        waitingTimeMovingBoardByOne, engine::Ease::OutQuad));
    return longest;
}

// No cell that stays would be covered.
bool HasRoom(const std::vector<FromToCoordinate>& path) {
    // A target is free if it has no cell, or if its cell is itself on the path. A part that covers
    // columns 3 and 4 and moves one to the right has the targets 4 and 5: column 4 is left by the
    // part itself, so only a cell in column 5 stops it.
    return std::ranges::none_of(path, [&](const FromToCoordinate& to) {
        return BoardManager::main()->GetSlot(to.ToX, to.ToY) &&
               std::ranges::none_of(path, [&](const FromToCoordinate& from) {
                   return from.FromX == to.ToX && from.FromY == to.ToY;
               });
    });
}

} // namespace

// ---- rails

engine::Routine BoardEvents::DoMoveRailBoard() { return OnIdleBoard(MoveRails()); }

engine::Routine BoardEvents::MoveRails() {
    Moving hold;
    // CarryOn doesn't wait, so all the rails move together and one wait of the shared duration
    // covers them.
    for (const auto& start : BoardManager::main()->listRailStartSlot) CarryOn(start);
    co_await Seconds{MoveRailAnimationDuration};
    co_await engine::NextFrame{};
    SlotGravity::Reshading();
}

// All that stands on a closed rail, by a cell.
void BoardEvents::CarryOn(Ref<Slot> start) {
    struct Load {
        Ref<Chip> chip;
        Ref<BlockInterface> block;
        bool gravity, falls;
    };
    std::vector<Ref<Slot>> track;
    std::vector<Load> loads; // all of them first, so that none is overwritten
    // Starts at the first cell, although it equals the start, and stops on coming round to it or
    // where no next cell follows.
    for (Ref<Slot> slot = start; slot && (track.empty() || slot != start); slot = slot->railNextSlot) {
        track.push_back(slot);
        loads.push_back({slot->GetChip(), slot->block, slot->gravity, slot->slotGravity->IsEnabled()});
        // Each cell is emptied here because the second loop only sets what a load really has.
        // Otherwise a cell that receives an empty load would keep its old piece.
        slot->SetChip(nullptr);
        slot->SetBlock(nullptr);
    }
    for (size_t i = 0; i < track.size(); i++) {
        const Load& load = loads[i];
        // The last load goes to the first cell: with three cells, 0 goes to 1, 1 to 2 and 2 to 0.
        Slot &from = *track[i], &to = *track[(i + 1) % track.size()];
        // Whether a cell has gravity travels with what stood on it, even if the load has neither
        // piece nor blocker.
        to.gravity = load.gravity;
        to.slotGravity->SetEnabled(load.falls);
        if (load.chip) to.SetChip(load.chip);
        if (load.block) {
            // The blocker keeps its own link to its cell, which has to follow as well.
            load.block->slot = &to;
            to.SetBlock(load.block);
        }
        // From (2, 5) to (3, 5) the distance is 1, and the load slides across. From (8, 5) to (0,
        // 5) it is 8: the load is set down one cell outside the target, on its entry side, and
        // slides in from there instead of crossing the board.
        const bool jumps = std::abs(from.x - to.x) + std::abs(from.y - to.y) > 1;
        const auto carry = [&](SceneObject* object) {
            if (jumps) object->SetLocalPosition(BoardManager::slotoffset * Utils::WayTo(EntryOf(to)));
            engine::MoveLocal(object, Vec3(0), MoveRailAnimationDuration).SetEase(engine::Ease::Linear);
        };
        if (load.chip) carry(load.chip->object);
        if (load.block) carry(load.block->object);
    }
}

// ---- parts that slide

std::vector<FromToCoordinate> BoardEvents::GetMovingPathEachSlot(const MapDataMovingSlot& region) {
    // The step is the way from start to target, turned round for the way back: from x 2 to x 5 it
    // is 3, then -3.
    const int way = region.isMoveReverse ? -1 : 1;
    const int dx = way * (region.targetX - region.startX), dy = way * (region.targetY - region.startY);
    const int left = region.Left(), top = region.Top();
    std::vector<FromToCoordinate> moves;
    for (int i = 0; i < region.width; i++)
        for (int k = 0; k < region.height; k++) {
            // The cells in front come first, so that each moves to a place that is already left.
            // Going right from columns 2 to 4, the order is 4, 3, 2; going towards smaller y, the
            // smallest y comes first.
            const int x = dx > 0 ? left + region.width - 1 - i : left + i;
            const int y = dy < 0 ? top - region.height + 1 + k : top - k;
            moves.push_back({x, y, x + dx, y + dy});
        }
    return moves;
}

// What lets pieces in stays with its cell, unless the new place has something of the kind already.
void BoardEvents::MoveGenerators(const std::vector<FromToCoordinate>& moves) {
    const auto board = BoardManager::main();
    const auto carry = [&](auto& entries) {
        // The entries are all taken out before one is put back, so that none is carried twice or
        // runs into a neighbour that is about to move too.
        std::remove_reference_t<decltype(entries)> taken;
        for (const auto& move : moves)
            if (auto node = entries.extract(BoardPosition(move.FromX, move.FromY))) {
                node.key() = {move.ToX, move.ToY};
                taken.insert(std::move(node));
            }
        // Merging skips a key that is already there, which is why the entry of the new place wins
        // and the carried one is dropped.
        entries.merge(taken);
    };
    carry(board->dicGeneratorDrop);
    carry(board->dicGeneratorSpecialDrop);
    carry(board->boardData->dicGeneratorDropBlock);
    carry(board->boardData->dicGeneratorSpecialDropBlock);
    Grid<bool>& entrances = board->bringDownGenerator;
    // Old entrances are cleared in one pass and new ones set in a second, both by this copy. In a
    // single pass, an entrance that moves from column 3 to 4 could be wiped when column 4 has its
    // turn. One that leaves the grid is gone.
    const Grid<bool> before = entrances;
    for (const auto& move : moves)
        if (before.Has(move.FromX, move.FromY)) entrances(move.FromX, move.FromY) = false;
    for (const auto& move : moves)
        if (before.Has(move.FromX, move.FromY) && before(move.FromX, move.FromY) &&
            before.Has(move.ToX, move.ToY))
            entrances(move.ToX, move.ToY) = true;
}

engine::Routine BoardEvents::DoMoveBoard(bool firstMove) { return OnIdleBoard(MoveRegions(firstMove)); }

engine::Routine BoardEvents::MoveRegions(bool firstMove) {
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    // On the first action the parts only swell to show themselves; nothing changes its place.
    if (firstMove && game->onFirstAction) {
        for (const auto& region : board->boardData->listMovingSlot) Run(DoScaleMovingBoard(region));
        co_return;
    }
    Moving hold;
    float longest = 0;
    std::vector<FromToCoordinate> moves;
    std::vector<size_t> moved; // by their place in the list
    for (size_t i = 0; i < board->boardData->listMovingSlot.size(); i++) {
        MapDataMovingSlot& region = board->boardData->listMovingSlot[i];
        const std::vector<FromToCoordinate> path = GetMovingPathEachSlot(region);
        // A part moves when it is triggered or when this is the first move, and stays where it is
        // if a cell is in its way. The parts are taken in list order, and each is tested when its
        // turn comes.
        if ((!region.isTrigger && !firstMove) || !HasRoom(path)) continue;
        region.ClearEffects();
        game::SoundSFX::Play(SFXIndex::GameBoardMove);
        longest = std::max(longest, SlideAlong(path));
        moves.insert(moves.end(), path.begin(), path.end());
        moved.push_back(i);
    }
    // Leaves before the outline is hidden, as nothing below would be needed.
    if (moved.empty()) co_return;
    board->outline->OffBoardOutline();
    co_await Seconds{longest};
    co_await engine::NextFrame{};
    // The paths of all the parts go in together, so that an entry isn't moved again when one part
    // takes a place that another has left.
    MoveGenerators(moves);
    board->outline->DrawBoardOutline();
    board->outline->FadeBoardOutline(true);
    for (size_t i : moved) {
        MapDataMovingSlot& region = board->boardData->listMovingSlot[i];
        region.MoveEndGamePlay();
        board->outline->DrawMovingSlotOutlineEffect(region);
    }
    // The cells have other neighbours now.
    board->RefreshNearSlots();
    game->creamTrail->CheckRescueGingerManEverywhere();
}

// ---- parts that turn

std::vector<FromToCoordinate> BoardEvents::GetRotationPath(const MapDataRotationSlot& region) {
    // The middle stays, and the rest goes a quarter turn round it. With size 3, left 0 and top 2,
    // clockwise takes (0, 0) to (0, 2) and (0, 2) to (2, 2); the other way takes (2, 2) to (0, 2).
    const int left = region.Left(), top = region.Top(), last = region.size - 1;
    std::vector<FromToCoordinate> moves;
    for (int d = 0; d < region.size; d++)
        for (int m = 0; m < region.size; m++)
            moves.push_back(region.isClockwork
                                ? FromToCoordinate{left + m, top - last + d, left + d, top - m}
                                : FromToCoordinate{left + last - m, top - d, left + d, top - m});
    return moves;
}

engine::Routine BoardEvents::DoRotationBoard(bool firstMove) { return OnIdleBoard(TurnRegions(firstMove)); }

// Only starts the turns, so that they run together. Each holds the board busy by itself, and
// OnIdleBoard's last wait sees them through.
engine::Routine BoardEvents::TurnRegions(bool firstMove) {
    const auto& regions = BoardManager::main()->boardData->listRotationSlot;
    for (size_t i = 0; i < regions.size(); i++) {
        if (firstMove && GameMain::main()->onFirstAction)
            Run(DoScaleRotationBoard(regions[i]));
        else if (regions[i].isTrigger || firstMove)
            Run(Turn(i));
    }
    co_return;
}

// Works by index because the routine spans several waits: the list's entry is looked up afresh
// when needed, while a copy gives the geometry.
engine::Routine BoardEvents::Turn(size_t index) {
    const auto board = BoardManager::main();
    Moving hold;
    board->boardData->listRotationSlot[index].ClearEffects();
    const MapDataRotationSlot region = board->boardData->listRotationSlot[index];
    game::SoundSFX::PlayCap(SFXIndex::GameBoardRotate);

    Vec3 middle = BoardManager::LocalPositionOf(region.centerX, region.centerY);
    // Such a part has no cell in its middle, so the pivot moves half a cell on both axes, to the
    // corner where four cells meet.
    if (region.isGrid) middle -= Vec3(BoardManager::slotoffset / 2, BoardManager::slotoffset / 2, 0);
    const Ref<SceneObject> turning = &board->slotGroup->NewChild("rotation_center");
    turning->SetLocalPosition(middle);
    // The record and the cells' x and y change here, before anything is seen to move. The
    // animation only catches up with them, so the board must stay held until it is done.
    const std::vector<Ref<Slot>> cells = TakeAlong(GetRotationPath(region), *turning);
    board->outline->FadeBoardOutline(false);
    co_await TurnLifted(turning, cells, region.isClockwork ? -90.0f : 90.0f);
    for (const Ref<Slot>& cell : cells) {
        if (!cell) continue;
        PutBack(*cell);
        // The cell's turn and its piece's counter-turn cancel each other, so clearing both changes
        // nothing on the screen. Clearing one alone would leave the piece on its side.
        cell->object->SetLocalRotation(engine::Unturned);
        for (SceneObject* upright : UprightOn(cell)) upright->SetLocalRotation(engine::Unturned);
    }
    // PutBack has taken the cells off it by now.
    engine::Destroy(turning);
    board->outline->DrawBoardOutline();
    board->outline->FadeBoardOutline(true);
    board->outline->DrawRotationSlotOutlineEffect(board->boardData->listRotationSlot[index]);
    board->RefreshNearSlots();
    GameMain::main()->creamTrail->CheckRescueGingerManEverywhere();
    co_await Seconds{0.2};
    board->boardData->listRotationSlot[index].MoveEndGamePlay();
}

// ---- parts that show themselves

engine::Routine BoardEvents::DoScaleMovingBoard(const MapDataMovingSlot& region) {
    // Not a coroutine itself: it hands Swell plain values, so the region needn't outlive the call.
    // DoScaleRotationBoard does the same.
    return Swell({region.startX, region.startY}, GetMovingPathEachSlot(region));
}

engine::Routine BoardEvents::DoScaleRotationBoard(const MapDataRotationSlot& region) {
    return Swell({region.centerX, region.centerY}, GetRotationPath(region));
}

// Only the parents of the cells' objects change, while the cells keep their x and y. That is why
// the same places find the same cells again after the animation.
engine::Routine BoardEvents::Swell(BoardPosition center, std::vector<FromToCoordinate> cells) {
    constexpr float duration = 0.24f;
    const auto board = BoardManager::main();
    Moving hold;
    const Ref<SceneObject> group = &board->slotGroup->NewChild("scale_center");
    group->SetLocalPosition(BoardManager::LocalPositionOf(center.x, center.y));
    for (const auto& cell : cells)
        if (auto slot = board->GetSlot(cell.FromX, cell.FromY)) slot->object->SetParent(group.Get());
    co_await engine::Scale(group, 1.2f, duration).SetEase(engine::Ease::OutQuad).UntilDone();
    co_await Seconds{0.5};
    co_await engine::Scale(group, 1, duration).SetEase(engine::Ease::OutQuad).UntilDone();
    for (const auto& cell : cells)
        if (auto slot = board->GetSlot(cell.FromX, cell.FromY)) PutBack(*slot);
    engine::Destroy(group);
}

// ---- blockers

engine::Routine BoardEvents::DoMoveCrow() { return OnIdleBoard(MoveCrows()); }

engine::Routine BoardEvents::MoveCrows() {
    Moving hold;
    // Set to zero before the crows start and read after their flight; hits counted in between make
    // the event 0.4 seconds longer.
    magicalCrowHitCount = 0;
    // Goes through a copy, so that a change to the board's list during the loop does no harm.
    for (auto crow : std::vector(BoardManager::main()->listCrowBlock))
        if (crow) crow->MoveCrow();
    co_await Seconds{GameMain::CrowMovingTime + 0.1};
    if (magicalCrowHitCount > 0) co_await Seconds{0.4};
    SlotGravity::Reshading();
}

engine::Routine BoardEvents::DoShotPastryBag() {
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    co_await game->WaitIdle();
    co_await Utils::WaitFor([game] { return game->CanIGravity(); }, 0.1f);
    std::vector<engine::Running> shots;
    for (auto bag : std::vector(board->listPastryBag)) {
        // Asked anew for each bag, with a frame between them, so bags further on hold back once
        // jails are ruled out or the level has ended.
        if (bag && canMakeChocolateJail && !game->isGameResult)
            shots.push_back(bag->Run(bag->ShotChocolate()));
        co_await engine::NextFrame{};
    }
    // The shots overlap, and waiting for each in turn lasts as long as the slowest. After that the
    // next round may shoot again.
    for (auto& shot : shots) co_await shot.UntilDone();
    canMakeChocolateJail = true;
}

engine::Routine BoardEvents::DoBreedingSlime() {
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    co_await game->WaitIdle();
    for (auto slime : std::vector(board->listSlime)) {
        // There is a frame between two slimes, in which a later one may go or the level may end,
        // so both are checked each time.
        if (slime && !game->isGameResult) slime->Breeding();
        co_await engine::NextFrame{};
    }
}

engine::Routine BoardEvents::DoChameleonChangeColor() {
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    const auto isChameleon = [](Ref<Chip> chip) {
        return chip->aniType == AnimationObject::IdleAnimationType::Chameleon;
    };
    if (std::ranges::none_of(board->Chips(), isChameleon)) co_return; // the next swipe waits for this
    co_await game->WaitIdle();
    if (game->isGameResult || !board || !board->slotGroup) co_return;
    Busy pause(&BusyCounters::pausesPlay);
    // DoDynamic adds one for each chameleon that really changes. If it stays 0, because they are
    // all being destroyed, there is nothing to wait for.
    chameleonColorChanged = 0;
    for (auto& chip : board->Chips())
        if (auto plain = dynamic_cast<SimpleChip*>(chip.Get())) plain->DoDynamic();
    if (chameleonColorChanged == 0) co_return;
    // ChangeColor swaps the piece after 0.6 seconds, so the new colours have been asked for by
    // then.
    co_await Seconds{0.8};
    // Ended by hand, or it would last through the wait for an idle board below.
    pause.End();
    co_await engine::NextFrame{};
    co_await game->WaitIdle();
}

void BoardEvents::ActiveNumberChocolate(int inOrder) {
    for (auto block : std::vector(BoardManager::main()->listNumberChocolate))
        if (block) block->ActiveNumberChocolate(inOrder);
}

// Full ones spray, one after the other.
engine::Routine BoardEvents::DoBombCandyFactory() {
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    const auto isDone = [board] {
        // A factory that is gone counts as done, and so does an empty list, so levels without
        // factories leave at once.
        return std::ranges::all_of(board->listCandyFactory, [](auto& factory) {
            return !factory || factory->completeBombCandyFactory;
        });
    };
    if (isDone()) co_return;
    // The flags are up only while factories are due, and the loop waits for an idle board at least
    // once and again until the last one is done.
    game->canBombCandyFactory = true;
    game->completeBombCandyFactory = false;
    do {
        co_await game->WaitIdle();
    } while (!isDone());
    game->canBombCandyFactory = false;
    game->completeBombCandyFactory = true;
    co_await Utils::WaitFor([game] { return game->CanISpewCandyFactory(); }, 0.2f);
}

// ---- digging

bool BoardEvents::CheckDiggingCondition() {
    const auto board = BoardManager::main();
    // Besides answering, this sets how the next slide looks: below 2 it is even and takes 0.3 of
    // the usual time, from 2 on it bounces and takes all of it. The answer is yes up to 2, as long
    // as there are lines left.
    const int highest = board->digging->SearchHighestDigBlock();
    movingSlotEase = highest < 2 ? engine::Ease::Linear : engine::Ease::OutBounce;
    movingSlotTime = BoardManager::MOVING_SLOT_TIME * (highest < 2 ? 0.3f : 1);
    return highest <= 2 && !board->digging->DigCheckLineDataIndexEnd();
}

engine::Routine BoardEvents::DoMatchEndProcess() {
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    co_await DoBombCandyFactory();
    // The condition is asked last because it also changes the slide's settings, which only a
    // digging level that is still running should do.
    if (game->isGameResult || board->level->target != GoalTarget::Digging || !CheckDiggingCondition())
        co_return;
    co_await board->digging->ProcessDigMoveNextLine();
    co_await game->WaitIdle();
}

} // namespace classic
