/*
 * Finds the swaps that would do something by trying them on a copy of the board, and builds hints
 * and shuffles on that. OpenPairs lists the neighbours, FindMoves swaps each pair in a MatchGrid
 * and keeps those that give a run or a mix. ShowingHintRoutine waits for an idle player, then
 * ShowHint lets ChooseBestMove pick one of these moves. Shuffle and ShuffleBooster let a Shuffler
 * try orders on its own grid until FindMoves finds a move; slots and pieces change only in Settle,
 * while BusyCounters::pausesPlay is held.
 */
#include "classic/play/move_finder.h"

#include <algorithm>
#include <set>

#include "classic/board/board_manager.h"
#include "classic/board/board_outline.h"
#include "classic/levels/map_data.h"
#include "classic/levels/utils.h"
#include "classic/pieces/bomb_mix_effect.h"
#include "classic/play/game_main.h"
#include "classic/play/level_result.h"
#include "core/basics/frame_time.h"

namespace classic {

using engine::Ref;
using engine::Vec3;

namespace {

struct Neighbours {
    BoardPosition from, to;
};

// All pairs that nothing parts: those beside each other, then those above each other.
std::vector<Neighbours> OpenPairs() {
    // Each pair is listed once, from the left or lower cell. The order counts: LastOf searches
    // from the end, so it comes to pairs above each other first.
    std::vector<Neighbours> pairs;
    const auto board = BoardManager::main();
    const MapBoardData& map = *board->boardData;
    const auto isOpen = [&](int x, int y) {
        const auto slot = board->GetSlot(x, y);
        return slot && slot->canBeControl && map.tunnel(x, y) == 0;
    };
    // A wall is stored at the first cell of its pair: wallsV(2, 3) parts (2, 3) from (3, 3), and
    // wallsH(2, 3) parts it from (2, 4).
    const auto add = [&](int x, int y, int toX, int toY, const Grid<bool>& walls) {
        if (isOpen(x, y) && isOpen(toX, toY) && !walls(x, y)) pairs.push_back({{x, y}, {toX, toY}});
    };
    for (int x = 0; x < MaxWidth - 1; x++)
        for (int y = 0; y < MaxHeight; y++) add(x, y, x + 1, y, map.wallsV);
    for (int x = 0; x < MaxWidth; x++)
        for (int y = 0; y < MaxHeight - 1; y++) add(x, y, x, y + 1, map.wallsH);
    return pairs;
}

bool HasRun(const MatchGrid& grid) {
    for (int x = 0; x < MaxWidth; x++)
        for (int y = 0; y < MaxHeight; y++)
            if (grid.MatchAnaliz(x, y)) return true;
    return false;
}

// Where the pieces lie now that the move brings together.
std::set<BoardPosition> CellsOf(const Move& move) {
    // For a swap of (2, 3) with (3, 3) whose run reaches from x = 3 to 5, the set first holds x =
    // 2 to 5. Taking out the middle (3, 3) leaves the three pieces that will meet. A mix has no
    // run and keeps just its two cells.
    std::set<BoardPosition> cells{{move.fromX, move.fromY}, {move.toX, move.toY}};
    const auto& run = move.solution;
    if (!run) return cells;
    if (run->h)
        for (int x = run->x - run->negH; x <= run->x + run->posH; x++) cells.emplace(x, run->y);
    if (run->v)
        for (int y = run->y - run->negV; y <= run->y + run->posV; y++) cells.emplace(run->x, y);
    for (const auto& box : run->Boxes()) cells.insert(box.begin(), box.end());
    cells.erase(BoardPosition(run->x, run->y)); // the piece that comes there stands beside it now
    return cells;
}

} // namespace

// Takes the grid by value, as it swaps cells in it. Shuffler can thus pass an order that isn't on
// the board yet, though blocks are still read from the board itself.
std::vector<Move> MoveFinder::FindMoves(MatchGrid grid, bool cpuAI) const {
    std::vector<Move> moves;
    const auto board = BoardManager::main();
    for (const auto& [from, to] : OpenPairs()) {
        if (board->GetBlock(from.x, from.y) || board->GetBlock(to.x, to.y)) continue;
        MatchCell &a = grid.cells(from.x, from.y), &b = grid.cells(to.x, to.y);
        if (a.type == ChipType::None || b.type == ChipType::None) continue;
        Move move{.fromX = from.x, .fromY = from.y, .toX = to.x, .toY = to.y};
        // These two work by being mixed, so the move counts without a run and has no solution.
        if (BombMixEffect::ContainsPair(a.type, b.type)) {
            moves.push_back(move);
            continue;
        }
        // Swapping two of the same id would leave the colours as they are.
        if (a.id == b.id) continue;
        std::swap(a, b);
        // A swap can make a run at either end. The better one becomes the solution while potencial
        // adds up both: 3 and then 5 keep the run of 5 and add 8.
        for (BoardPosition at : {from, to}) {
            const auto run = grid.MatchAnaliz(at.x, at.y, cpuAI);
            if (!run) continue;
            if (!move.solution || move.potencial < run->potential) move.solution = run;
            move.potencial += run->potential;
        }
        // Undone before the next pair, which has to start from the same grid.
        std::swap(a, b);
        const bool hasPlain = a.type == ChipType::SimpleChip || b.type == ChipType::SimpleChip;
        // A run without any potential is listed only if neither piece is a plain one.
        if (move.solution && (move.potencial != 0 || !hasPlain)) moves.push_back(move);
    }
    return moves;
}

bool MoveFinder::IsCanMixMoves() const {
    const auto board = BoardManager::main();
    // The slot needs no check, since OpenPairs lists only cells that have one. A piece under a
    // block counts as None.
    const auto typeAt = [&](BoardPosition at) {
        const auto slot = board->GetSlot(at.x, at.y);
        const auto chip = slot->block ? Ref<Chip>() : slot->GetChip();
        return chip ? chip->chipType : ChipType::None;
    };
    return std::ranges::any_of(OpenPairs(), [&](const Neighbours& pair) {
        const ChipType a = typeAt(pair.from), b = typeAt(pair.to);
        // A candy rolls, whatever lies beside it.
        return a == ChipType::CandyChip || b == ChipType::CandyChip || BombMixEffect::ContainsPair(a, b);
    });
}

bool MoveFinder::IsExistCandyChipOrRainbowChip() const {
    return std::ranges::any_of(BoardManager::main()->Chips(), [](Ref<Chip> chip) {
        return (chip->chipType == ChipType::CandyChip || chip->chipType == ChipType::RainbowBomb) &&
               !chip->Cell()->block;
    });
}

std::vector<Ref<Chip>> MoveFinder::FindPowerups() const {
    std::vector<Ref<Chip>> found;
    for (ChipType type : {ChipType::RainbowBomb, ChipType::SimpleBomb})
        for (auto& chip : BoardManager::main()->Chips())
            if (chip->chipType == type) found.push_back(chip);
    return found;
}

// ---- hints

engine::Routine MoveFinder::ShowingHintRoutine() {
    constexpr float delay = 3.5f;
    const auto idle = [] { return GameMain::main()->CanIWait() && !GameMain::main()->isTutorial; };
    // The eventCount at the last hint. While it hasn't grown, no other hint follows, however long
    // the player waits: after one at 12, the next needs at least 13.
    int hintOrder = 0;
    while (true) {
        co_await Utils::WaitFor(idle, 0.5f);
        float duration = 0;
        // The wait has to be unbroken; once the player isn't idle, it starts again from 0.
        while (duration < delay && idle()) {
            duration += game::FrameTime();
            co_await engine::NextFrame{};
        }
        const int now = GameMain::main()->eventCount;
        if (duration < delay || now <= hintOrder) continue;
        hintOrder = now;
        ShowHint();
    }
}

void MoveFinder::ShowHintLookAtMeEffect(int x, int y) {
    const auto slot = BoardManager::main()->GetSlot(x, y);
    if (auto chip = slot ? slot->GetChip() : Ref<Chip>()) chip->LookAtMe(GameMain::main()->eventCount);
}

namespace {

// Returns a pointer into moves, which holds only as long as that vector is left alone.
template <class Wanted>
const Move* LastOf(const std::vector<Move>& moves, const Wanted& wanted) {
    const auto found = std::find_if(moves.rbegin(), moves.rend(), wanted);
    return found == moves.rend() ? nullptr : &*found;
}

// A mix is worth the product of its two pieces: 5 and 4 give 20, while 5 and 5 give 100 instead of
// 25. The slots must hold pieces, which FindMoves sees to by leaving out empty cells.
int ValueOf(const Move& move) {
    constexpr int rarest = 5; // of rainbow bombs and candies: two of them are worth more than any run
    if (move.solution) return move.solution->potential;
    const auto potential = [](int x, int y) {
        return BoardManager::main()->GetSlot(x, y)->GetChip()->GetPotential();
    };
    const int both = potential(move.fromX, move.fromY) * potential(move.toX, move.toY);
    return both == rarest * rarest ? 100 : both;
}

// The first of equals; none if they only bring three plain pieces together.
const Move* MostValuable(const std::vector<Move>& moves) {
    constexpr int plainRun = 3;
    const auto best = std::ranges::max_element(moves, {}, ValueOf);
    return best != moves.end() && ValueOf(*best) > plainRun ? &*best : nullptr;
}

} // namespace

// Needs at least one move, as the last resort draws one at random. A tutorial move replaces the
// stored one; otherwise a stored bestMove stays, so that hints don't jump about. Only without one
// are the runs searched, first for itemBlock51Count, then for those that create an item block,
// then by value.
void MoveFinder::ChooseBestMove(const std::vector<Move>& moves) {
    const auto board = BoardManager::main();
    const Move* best = nullptr;
    if (board->outline->enabledTutorialOutlineEffect)
        best = LastOf(moves, [&](const Move& move) {
            return move.solution &&
                   board->boardData->IsTutorialMove({move.fromX, move.fromY}, {move.toX, move.toY});
        });
    if (!best && bestMove) return;
    if (!best)
        best = LastOf(moves,
                      [](const Move& move) { return move.solution && move.solution->itemBlock51Count > 0; });
    if (!best)
        best = LastOf(moves,
                      [](const Move& move) { return move.solution && move.solution->IsCreateItemBlock(); });
    if (!best) best = MostValuable(moves);
    // Hints may differ where games are the same.
    bestMove = best ? *best : engine::OneOf(moves, engine::App::Get().freeRandom);
}

void MoveFinder::ShowHint() {
    const auto game = GameMain::main();
    const auto board = BoardManager::main();
    if (!game->IsPlaying() || !board || !board->boardData || game->IsMovingNextMap) return;
    const std::vector<Move> moves = FindMoves();
    if (moves.empty()) {
        // With no swap left, a candy is the only piece that is still pointed out.
        if (!IsExistCandyChipOrRainbowChip()) return;
        for (auto& chip : board->Chips())
            if (chip->chipType == ChipType::CandyChip) return chip->LookAtMe(game->eventCount);
        return;
    }
    ChooseBestMove(moves);
    // bestMove is set here in any case: ChooseBestMove either kept the old one or stored a new
    // one.
    for (BoardPosition at : CellsOf(*bestMove)) ShowHintLookAtMeEffect(at.x, at.y);
}

// ---- shuffling

namespace {

// A cell, and the piece that belongs there.
struct Place {
    Ref<Slot> slot;
    Ref<Chip> chip;

    // The piece is checked first, and a place only has one if it has a slot, so the block can be
    // read without another check.
    bool IsFree() const {
        return chip && chip->chipType == ChipType::SimpleChip && !chip->destroying && !slot->block;
    }
};

// Plain pieces change places on the grid until there is a move and no run; then they are told where they
// belong.
class Shuffler {
public:
    // Both lists start alike, but moving is a copy: exchanges in places don't reach it before
    // Settle. Until then the pieces are drawn at the cells they come from, even if Mix has already
    // run.
    Shuffler() {
        for (const auto& [key, slot] : BoardManager::main()->slots) {
            places.push_back({slot, slot ? slot->GetChip() : Ref<Chip>()});
            if (places.back().IsFree()) moving.push_back(places.back());
        }
    }

    // At least once if forced; false if it doesn't come out.
    bool Mix(const MoveFinder& finder, bool force) {
        // Bounds the search, as some sets of pieces allow no order with a move and without a run.
        // After a failure, places and grid keep the last order tried.
        constexpr int maxRounds = 1001;
        const auto isGood = [&] { return !finder.FindMoves(grid).empty() && !HasRun(grid); };
        if (!force && isGood()) return true;
        for (int round = 0; round < maxRounds; round++) {
            MixOnce();
            if (isGood()) return true;
        }
        return false;
    }

    void Settle() {
        const auto game = GameMain::main();
        // Built anew, so that from here on PlaceAll leads each piece to its new cell.
        moving.clear();
        for (Place& place : places) {
            if (!place.IsFree()) continue;
            // Only a piece that has changed its cell gets a new movementID, the number by which
            // Matching tells the newest of a run.
            if (place.slot->GetChip() != place.chip) {
                place.chip->movementID = game->GetMovementID();
                place.slot->SetChip(place.chip);
            }
            moving.push_back(place);
        }
    }

    // Each piece on a way of its own, which begins or ends at its cell. In real time.
    template <class Where>
    engine::Routine Glide(float speed, Where where) {
        // At speed 3 it takes a third of a second. The last t drawn is below 1, so the pieces stop
        // just short of the end and PlaceInCells has to finish the way.
        const engine::Clock& clock = engine::App::Get().clock;
        for (float t = 0; t < 1; t += speed * clock.unscaledDeltaTime) {
            PlaceAll([&](Vec3 cell) { return where(cell, t); });
            co_await engine::NextFrame{};
        }
    }

    void PlaceInCells() {
        PlaceAll([](Vec3 cell) { return cell; });
    }

private:
    std::vector<Place> places, moving;
    MatchGrid grid = MatchGrid::OfBoard();

    void MixOnce() {
        GameMain::main()->EventCounter();
        // These draws come from the generator of the game, not from freeRandom as those for hints
        // do; one more or less shifts all later ones.
        auto& random = engine::App::Get().random;
        // From the third on, none changes places with the one just before it.
        for (int j = 0; j < int(places.size()); j++)
            Exchange(places[j], places[random.Range(0, std::max(j - 1, 1))]);
        // Hardly any order of a few colours has no run: what lies in one moves on.
        for (Place& place : places)
            if (place.IsFree() && grid.MatchAnaliz(place.slot->x, place.slot->y))
                Exchange(place, engine::OneOf(places, random));
    }

    template <class Where>
    void PlaceAll(const Where& where) {
        for (const Place& place : moving)
            if (place.chip && place.slot)
                place.chip->object->SetPosition(where(place.slot->object->Position()));
    }

    // Swaps pieces and grid cells together, because the grid is what Mix judges and places is what
    // Settle carries out. If either place isn't free, nothing happens, so callers may pick any
    // two.
    void Exchange(Place& a, Place& b) {
        if (!a.IsFree() || !b.IsFree()) return;
        std::swap(a.chip, b.chip);
        std::swap(grid.cells(a.slot->x, a.slot->y), grid.cells(b.slot->x, b.slot->y));
    }
};

// Around a point beside the middle of the straight way.
Vec3 OnArc(Vec3 start, Vec3 end, float t) {
    // From (0, 2) to (0, 0) the centre is (-1, 1), one to the left of halfway. The sides are then
    // (1, 1) and (1, -1), at 45 and -45 degrees, which makes a quarter turn clockwise.
    const Vec3 center = (start + end) / 2.0f + Vec3(start.y < 0 ? 1 : -1, 0, 0);
    const Vec3 from = start - center, to = end - center;
    const auto direction = [](const Vec3& side) { return glm::degrees(std::atan2(side.y, side.x)); };
    const float angle =
        -engine::DeltaAngle(direction(to), direction(from)); // half a turn goes clockwise, too
    // The two radii can differ, so the length grows or shrinks along the way and reaches the end
    // at t = 1. The lower bound keeps a start at the centre from dividing by zero.
    const float growth = glm::length(to) / std::max(glm::length(from), 1e-3f);
    return center + engine::Euler(0, 0, angle * t) * from * engine::LerpUnclamped(1.0f, growth, t);
}

} // namespace

engine::Routine MoveFinder::Shuffle(bool force) {
    const auto game = GameMain::main();
    const auto mayShuffle = [&] { return game->IsPlaying() && game->CanIShuffle(); };
    if (!mayShuffle()) co_return;
    co_await engine::Seconds{0.2};
    // Asked again, since the game goes on during the wait. Force only skips the search for moves;
    // neighbours that can be mixed stop the shuffle even then.
    if (!mayShuffle() || (!force && !FindMoves().empty()) || IsCanMixMoves()) co_return;

    Busy pause(&BusyCounters::pausesPlay);
    co_await game->ShowTextEffect(SpawnStringEffectType::TextEffectShuffle);
    // Created after the text effect, because it takes its picture of the board at once.
    Shuffler shuffler;
    const Vec3 middle = BoardManager::main()->slotGroup->Position();
    co_await shuffler.Glide(3, [=](Vec3 cell, float t) { return engine::Lerp(cell, middle, t); });
    // Mixed while all pieces lie in the middle, where the change can't be seen. Even without a
    // solution they settle in the last order and glide out before the level is lost.
    const bool isSolved = shuffler.Mix(*this, force);
    shuffler.Settle();
    co_await shuffler.Glide(3, [=](Vec3 cell, float t) { return engine::Lerp(middle, cell, t); });
    shuffler.PlaceInCells();
    pause.End();
    if (isSolved)
        shuffleOccurredCount++;
    else
        game->result->ResultGameLose(GameFailResultReason::ShuffleLimit);
}

// Calls onEnd once on each way out, and after a shuffle only when the pause has ended. Unlike
// Shuffle it mixes first, so that a failed attempt moves nothing.
engine::Routine MoveFinder::ShuffleBooster(std::function<void(bool)> onEnd) {
    const auto game = GameMain::main();
    const auto mayShuffle = [&] { return game->IsPlaying() && game->CanIShuffle(); };
    if (mayShuffle()) co_await engine::Seconds{0.2};
    if (!mayShuffle()) {
        onEnd(false);
        co_return;
    }
    Busy pause(&BusyCounters::pausesPlay);
    Shuffler shuffler;
    const bool isSolved = shuffler.Mix(*this, true);
    if (isSolved) {
        // In an arc to the middle, and out again to where they belong now.
        const Vec3 middle = BoardManager::main()->slotGroup->Position();
        co_await shuffler.Glide(1, [=](Vec3 cell, float t) { return OnArc(cell, middle, t); });
        shuffler.Settle();
        co_await shuffler.Glide(2, [=](Vec3 cell, float t) { return engine::Lerp(middle, cell, t); });
    }
    // After a failure Settle hasn't run, so this puts the pieces at the cells they already had.
    shuffler.PlaceInCells();
    // The stored hint belongs to the old order, and ChooseBestMove would otherwise keep it.
    bestMove.reset();
    pause.End();
    onEnd(isSolved);
}

} // namespace classic
