/*
 * Turns runs of like-coloured pieces into hits on the board, at most one run per frame.
 * FindingSolutionsRoutine gathers the runs anew each time and hands the one with the highest
 * potential to MatchSolution, which reads the cells back from the board and lets SpecialOf decide
 * what they make. MakeSpecial has to come before LetJoin, since the other pieces move to the cell
 * where the new one stands. Whatever uses a piece from PieceAt unchecked must run before the first
 * hit.
 */
#include "classic/play/matching.h"

#include <algorithm>

#include "classic/board/board_manager.h"
#include "classic/levels/app_event_manager.h"
#include "classic/levels/level_codes.h"
#include "classic/levels/map_data.h"
#include "classic/pieces/chip.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "core/sound/sound_sfx.h"
#include "engine/lists.h"

namespace classic {

using engine::Ref;
using game::SFXIndex;

namespace {

// What a run makes, how it scores, and where that is counted.
struct Special {
    ChipType type = ChipType::None;
    ScoreType score = ScoreType::None;
    CollectBlockType goal = CollectBlockType::Null;
    // Names the field of AppEventTempBox that goes up by one. It is null when there is no special
    // piece, so MakeSpecial may only be called with a type other than None.
    int AppEventTempBox::* counter = nullptr;
};

constexpr Special Bomb{ChipType::SimpleBomb, ScoreType::MakeItem3x3, CollectBlockType::MakeSimpleBomb,
                       &AppEventTempBox::howManyMakeBlock3x3};
constexpr Special Rainbow{ChipType::RainbowBomb, ScoreType::MakeItem5x1, CollectBlockType::MakeRainbowChip,
                          &AppEventTempBox::howManyMakeBlock5x1};
// The two line bombs share score and counter; piece and goal tell them apart.
constexpr Special UprightBomb{ChipType::VBomb, ScoreType::MakeItem4x1, CollectBlockType::MakeVBomb,
                              &AppEventTempBox::howManyMakeBlock4x1};
constexpr Special AcrossBomb{ChipType::HBomb, ScoreType::MakeItem4x1, CollectBlockType::MakeHBomb,
                             &AppEventTempBox::howManyMakeBlock4x1};

// Length goes before shape: negH + posH counts the neighbours without the middle, so 4 means five
// in a line, which gives a rainbow bomb even within a cross. An L of three and three has a count
// of 5 but only 2 neighbours along each axis, and becomes a simple bomb. A run with neither h nor
// v, such as a mere square, gives the empty Special.
Special SpecialOf(const Solution& run) {
    if (run.count < 4 || (!run.h && !run.v)) return {};
    const bool isCross = run.h && run.v;
    const bool hasFive = run.negH + run.posH >= 4 || run.negV + run.posV >= 4;
    if (run.count >= 5 && (hasFive || !isCross)) return Rainbow;
    if (isCross) return Bomb;
    return run.h ? UprightBomb : AcrossBomb; // its line crosses the one that made it
}

// The piece of a cell, if it can be part of a run of that colour.
Ref<Chip> PieceAt(BoardPosition at, int color) {
    const auto slot = BoardManager::main()->GetSlot(at.x, at.y);
    const auto chip = slot && slot->canBeCrush ? slot->GetChip() : Ref<Chip>();
    return chip && chip->IsMatchable() && chip->id == color ? chip : Ref<Chip>();
}

// Outward from the middle, which comes last.
std::vector<BoardPosition> CellsOf(const Solution& run) {
    // Walks the board until PieceAt finds nothing more, instead of using the lengths stored in the
    // run. So each cell beside the middle is known to hold a matching piece.
    std::vector<BoardPosition> cells;
    const auto addLine = [&](int dx, int dy) {
        for (BoardPosition at(run.x + dx, run.y + dy); PieceAt(at, run.color); at = {at.x + dx, at.y + dy})
            cells.push_back(at);
    };
    if (run.h) {
        addLine(1, 0);
        addLine(-1, 0);
    }
    if (run.v) {
        addLine(0, 1);
        addLine(0, -1);
    }
    cells.emplace_back(run.x, run.y);
    return cells;
}

// Of the squares that are of its colour as a whole.
std::vector<BoardPosition> SquareCellsOf(const Solution& run) {
    // Boxes that overlap put a cell in twice; MatchSolution drops the doubles when it adds these
    // cells to the run.
    std::vector<BoardPosition> cells;
    for (const auto& box : run.Boxes())
        if (std::ranges::all_of(box, [&](BoardPosition at) { return bool(PieceAt(at, run.color)); }))
            cells.insert(cells.end(), box.begin(), box.end());
    return cells;
}

// Collected pieces leave one after the other.
void LetLeave(const std::vector<BoardPosition>& cells, BoardPosition newest, int color) {
    // Uses PieceAt without a check, so each cell must still hold its piece: call it before any
    // hit. The third cell gets 0.15 * 2 = 0.3, and the newest of four or more waits for the
    // combining as well.
    if (!GameMain::main()->goals->IdNeedCollected(color)) return;
    int leaving = 0;
    for (BoardPosition at : cells) {
        const auto chip = PieceAt(at, color);
        chip->collectDelayTime = 0.15f * float(leaving++);
        if (cells.size() >= 4 && at == newest) chip->collectDelayTime += Chip::combineBombDuration;
    }
}

bool TouchesJelly(const std::vector<BoardPosition>& cells) {
    const auto board = BoardManager::main();
    return board->level->target == GoalTarget::Jelly && std::ranges::any_of(cells, [&](BoardPosition at) {
               return board->GetSlot(at.x, at.y)->IsPaintedJelly;
           });
}

// Hits the newest piece of a run, and puts the special one into its place.
void MakeSpecial(const Special& special, const Solution& run, BoardPosition newest, Hit hit) {
    const auto game = GameMain::main();
    const auto slot = BoardManager::main()->GetSlot(newest.x, newest.y);
    // Asked before the hit, because SlotCrush may change which piece the slot holds.
    const bool isPlayers =
        slot->GetChip()->movementID == game->lastMovementId && game->currentTurn == VSTurn::Player;
    hit.scoreType = special.score;
    // The middle piece is covered by the score of the special one, so a run of 4 passes on 3.
    hit.addScoreBlockCount = run.count - 1;
    BoardManager::main()->SlotCrush(newest.x, newest.y, hit);
    if (auto chip = slot->GetChip()) chip->HideChip();
    constexpr bool isCombination = true;
    BoardManager::main()->NewPowerup(newest.x, newest.y, ChipTypeToPowerup(special.type), run.color,
                                     isCombination);
    game->goals->DecreaseCollectMakeSpecialBlock(special.goal, slot->object->Position(),
                                                 special.type == ChipType::RainbowBomb ? 0 : run.color);
    game::SoundSFX::PlayCap(SFXIndex::Fusion);
    if (isPlayers) (AppEventManager::m_TempBox().*special.counter)++;
}

// Plain pieces move into the special one, all others are hit.
void LetJoin(const std::vector<BoardPosition>& cells, BoardPosition special, Hit hit) {
    const auto board = BoardManager::main();
    for (BoardPosition at : cells) {
        const auto chip = board->GetSlot(at.x, at.y)->GetChip();
        if (!chip) continue;
        const bool isPlain = chip->chipType == ChipType::SimpleChip;
        // Set afresh for each cell, since the same hit is reused and plain and special pieces can
        // alternate.
        hit.includeCrushChip = !isPlain;
        if (!board->SlotCrush(at.x, at.y, hit) && isPlain) chip->CombineBomb(special.x, special.y);
    }
}

} // namespace

engine::Routine Matching::FindingSolutionsRoutine() {
    while (true) {
        const auto game = GameMain::main();
        const auto board = BoardManager::main();
        // Cells that move have their new places before they are seen there.
        const bool mayMatch = game->IsPlaying() || (game->isBonusTime && !game->IsLockDrop());
        if (mayMatch && board && board->slotGroup) {
            // Only one run is resolved before the next frame searches again, as its hits can take
            // away pieces that other runs in this list count on.
            const std::vector<Solution> runs = FindSolutions();
            const auto best = std::ranges::max_element(runs, {}, &Solution::potential); // the first of equals
            if (best != runs.end()) MatchSolution(*best);
        }
        co_await engine::NextFrame{};
    }
}

std::vector<Solution> Matching::FindSolutions() const {
    std::vector<Solution> runs;
    const MatchGrid grid = MatchGrid::OfBoard();
    for (int x = 0; x < MaxWidth; x++)
        for (int y = 0; y < MaxHeight; y++)
            if (auto run = grid.MatchAnaliz(x, y)) runs.push_back(*run);
    return runs;
}

void Matching::IncCombo() {
    // The sound is chosen before the count goes up: the first run of a combo plays index 0, and
    // from the tenth on it stays at 9.
    int& combo = GameMain::main()->ComboCount;
    game::SoundSFX::Play(SFXIndex(std::min(combo, 9)));
    combo++;
}

void Matching::MatchSolution(const Solution& run) {
    GameMain::main()->EventCounter();
    // The run was found on a grid taken from the board; if its middle no longer holds such a
    // piece, nothing is hit. This also makes sure that the look-ups for newest find a piece in
    // every cell.
    if (!PieceAt({run.x, run.y}, run.color)) return;
    std::vector<BoardPosition> cells = CellsOf(run);
    const std::vector<BoardPosition> squares = SquareCellsOf(run);
    // The first of those that are as new.
    const BoardPosition newest = *std::ranges::max_element(
        cells, {}, [&](BoardPosition at) { return PieceAt(at, run.color)->movementID; });
    // The smallest x - y comes first: (2, 5) gives -3 and goes before (4, 5) with -1. The order
    // sets the delays in LetLeave and the order of the hits; newest is already chosen and doesn't
    // depend on it.
    std::ranges::stable_sort(cells, {}, [](BoardPosition at) { return at.x - at.y; }); // from the upper left
    LetLeave(cells, newest, run.color);

    // Carries no score of its own. MakeSpecial gets a copy and enters the score there, so it isn't
    // given again for the pieces that join.
    Hit hit{.radius = true,
            .scoreType = ScoreType::None,
            .fromCrushId = run.color,
            .doPaintJelly = TouchesJelly(cells)};
    const Special special = SpecialOf(run);
    const bool isSpecial = special.type != ChipType::None;
    if (isSpecial) {
        IncCombo();
        MakeSpecial(special, run, newest, hit);
        // The special piece stands there now and must not be hit along with the rest.
        std::erase(cells, newest);
    }
    // Whole squares go with the run, but make nothing of their own.
    for (BoardPosition at : squares)
        if (at != newest && !engine::Contains(cells, at)) cells.push_back(at);
    // Squares may have brought in painted cells. The first answer is kept, for the newest cell may
    // have been the only painted one and is no longer in the list.
    hit.doPaintJelly |= TouchesJelly(cells);
    if (isSpecial) {
        LetJoin(cells, newest, hit);
    } else {
        for (BoardPosition at : cells) BoardManager::main()->SlotCrush(at.x, at.y, hit);
        IncCombo();
    }
}

} // namespace classic
