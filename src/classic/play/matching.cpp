#include "classic/play/matching.h"

#include <algorithm>

#include "classic/board/board_manager.h"
#include "classic/levels/app_event_manager.h"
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
    int AppEventTempBox::* counter = nullptr;
};

Special SpecialOf(const Solution& run) {
    using enum ChipType;
    Special none;
    Special bomb{SimpleBomb, ScoreType::MakeItem3x3, CollectBlockType::MakeSimpleBomb,
                 &AppEventTempBox::howManyMakeBlock3x3};
    const Special rainbow{RainbowBomb, ScoreType::MakeItem5x1, CollectBlockType::MakeRainbowChip,
                          &AppEventTempBox::howManyMakeBlock5x1};
    if (run.count < 4 || (!run.h && !run.v)) return none;
    if (run.count >= 5) {
        const bool isStraight = run.h != run.v || run.negH + run.posH >= 4 || run.negV + run.posV >= 4;
        return isStraight ? rainbow : bomb;
    }
    if (run.h && run.v) return bomb;
    // The bomb's line crosses the one that made it.
    return run.h ? Special{VBomb, ScoreType::MakeItem4x1, CollectBlockType::MakeVBomb,
                           &AppEventTempBox::howManyMakeBlock4x1}
                 : Special{HBomb, ScoreType::MakeItem4x1, CollectBlockType::MakeHBomb,
                           &AppEventTempBox::howManyMakeBlock4x1};
}

Ref<Chip> NewSpecial(ChipType type, int x, int y, int color) {
    const auto board = BoardManager::main();
    const engine::Vec3 at = board->GetSlot(x, y)->object->Position();
    switch (type) {
    case ChipType::SimpleBomb: return board->GetNewBomb(x, y, at, color, true);
    case ChipType::HBomb: return board->GetNewColorHBomb(x, y, at, color, true);
    case ChipType::VBomb: return board->GetNewColorVBomb(x, y, at, color, true);
    default: return board->GetNewRainbowBomb(x, y, at, true);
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
            std::vector<Solution> runs = FindSolutions();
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
    int& combo = GameMain::main()->ComboCount;
    game::SoundSFX::Play(SFXIndex(std::min(combo, 9)));
    combo++;
}

void Matching::MatchSolution(const Solution& run) {
    const auto game = GameMain::main();
    auto board = BoardManager::main();
    game->EventCounter();
    const auto pieceAt = [&](int x, int y) {
        const auto slot = board->GetSlot(x, y);
        const auto chip = slot && slot->canBeCrush ? slot->GetChip() : Ref<Chip>();
        return chip && chip->IsMatchable() ? chip : Ref<Chip>();
    };
    auto middle = pieceAt(run.x, run.y);
    if (!middle) return;
    const auto isAlike = [&](BoardPosition at) {
        const auto chip = pieceAt(at.x, at.y);
        return chip && chip->id == middle->id;
    };

    // Outward from the middle, which comes last: the newest piece makes room for the special one.
    std::vector<BoardPosition> cells;
    BoardPosition newest;
    int newestId = -1, fromCrushId = middle->id;
    const auto add = [&](int x, int y) {
        if (!isAlike({x, y})) return false;
        cells.emplace_back(x, y);
        if (int id = pieceAt(x, y)->movementID; id > newestId) {
            newestId = id;
            newest = {x, y};
        }
        return true;
    };
    const auto line = [&](int dx, int dy) {
        for (int x = run.x + dx, y = run.y + dy; add(x, y); x += dx, y += dy) {
        }
    };
    if (run.h) line(1, 0), line(-1, 0);
    if (run.v) line(0, 1), line(0, -1);
    add(run.x, run.y);

    const auto touchesJelly = [&] {
        return board->level->target == GoalTarget::Jelly && std::ranges::any_of(cells, [&](BoardPosition at) {
                   return board->GetSlot(at.x, at.y)->IsPaintedJelly;
               });
    };
    // Collected pieces leave one after the other, from the upper left.
    std::ranges::stable_sort(cells, {}, [](BoardPosition at) { return at.x - at.y; });
    int leaving = 0;
    for (BoardPosition at : cells) {
        const auto chip = pieceAt(at.x, at.y);
        if (!game->goals->IdNeedCollected(chip->id)) continue;
        chip->collectDelayTime = 0.15f * float(leaving++);
        if (cells.size() >= 4 && at == newest) chip->collectDelayTime += Chip::combineBombDuration;
    }

    Hit hit{.radius = true,
            .scoreType = ScoreType::None,
            .fromCrushId = fromCrushId,
            .doPaintJelly = touchesJelly()};
    // Whole squares of its colour go with the run, but make nothing of their own.
    std::vector<BoardPosition> squares;
    for (const auto& box : run.Boxes())
        if (std::ranges::all_of(box, isAlike)) squares.insert(squares.end(), box.begin(), box.end());
    const auto joinSquares = [&] {
        for (BoardPosition at : squares)
            if (!engine::Contains(cells, at)) cells.push_back(at);
        hit.doPaintJelly |= touchesJelly();
    };

    const Special special = SpecialOf(run);
    if (special.type == ChipType::None) {
        joinSquares();
        for (BoardPosition at : cells) board->SlotCrush(at.x, at.y, hit);
        IncCombo();
        return;
    }

    IncCombo();
    Hit first = hit;
    first.scoreType = special.score;
    first.addScoreBlockCount = run.count - 1;
    board->SlotCrush(newest.x, newest.y, first);
    const auto slot = board->GetSlot(newest.x, newest.y);
    if (auto chip = slot->GetChip()) chip->HideChip(true);
    NewSpecial(special.type, newest.x, newest.y, run.color);
    game->goals->DecreaseCollectMakeSpecialBlock(special.goal, slot->object->Position(),
                                                 special.type == ChipType::RainbowBomb ? 0 : run.color);
    std::erase(cells, newest);
    std::erase(squares, newest);
    joinSquares();
    game::SoundSFX::PlayCap(SFXIndex::Fusion);
    if (newestId == game->lastMovementId && game->currentTurn == VSTurn::Player)
        (AppEventManager::m_TempBox().*special.counter)++;

    for (BoardPosition at : cells) {
        const auto chip = board->GetSlot(at.x, at.y)->GetChip();
        if (!chip) continue;
        const bool isPlain = chip->chipType == ChipType::SimpleChip;
        Hit each = hit;
        each.includeCrushChip = !isPlain;
        if (!board->SlotCrush(at.x, at.y, each) && isPlain) chip->CombineBomb(newest.x, newest.y);
    }
}

} // namespace classic
