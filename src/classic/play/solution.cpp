/*
 * Finds the runs of alike pieces through one cell and adds up what they are worth. OfBoard copies
 * what a search needs of the pieces into a grid, and the search in MatchAnaliz reads only that
 * grid, so entries can change places without a piece being touched. For a computer player,
 * CountGround then looks at the live board beneath the runs found. Boxes turns the marked squares
 * of a solution into their cells.
 */
#include "classic/play/solution.h"

#include "classic/board/board_manager.h"
#include "classic/pieces/chip.h"

namespace classic {

std::vector<std::array<BoardPosition, 4>> Solution::Boxes() const {
    // Offsets at the same index belong together: 0 is up and left, 1 down and right, 2 up and
    // right, 3 down and left. With x = 3, y = 5 and only index 0 marked, the square is (2,6),
    // (3,6), (2,5), (3,5).
    constexpr int findBoxCombinationOffsetX[] = {-1, 1, 1, -1}, findBoxCombinationOffsetY[] = {1, -1, 1, -1};
    std::vector<std::array<BoardPosition, 4>> boxes;
    for (size_t i = 0; boxCombinationCount > 0 && i < boxCombinationPos.size(); i++) {
        const int farX = x + findBoxCombinationOffsetX[i], farY = y + findBoxCombinationOffsetY[i];
        if (boxCombinationPos[i]) boxes.push_back({{{farX, farY}, {x, farY}, {farX, y}, {x, y}}});
    }
    return boxes;
}

// Adds to the counts without clearing them, so it runs once for a solution, after h, v and the
// four lengths are set.
void Solution::CountGround() {
    const auto board = BoardManager::main();
    const auto count = [&](int cellX, int cellY) {
        const auto slot = board->GetSlot(cellX, cellY);
        // A cell without a slot goes on to the count without rock candy.
        if (slot && slot->IsExistRockCandy()) {
            aiBackStoneCount++;
            return;
        }
        aiBackStoneNullCount++;
        if (board->boardData->rescueGinerManSize(cellX, cellY) != RescueGingerManSize::Null)
            aiBackStoneIncludeRescueGingerManCount++;
    };
    if (h)
        for (int i = x - negH; i <= x + posH; i++) count(i, y);
    if (v)
        for (int i = y - negV; i <= y + posV; i++) count(x, i);
}

MatchGrid MatchGrid::OfBoard() {
    MatchGrid grid;
    const auto board = BoardManager::main();
    if (!board) return grid;
    for (const auto& [key, slot] : board->slots) {
        // What is skipped keeps the default entry, which is not matchable and so ends any run that
        // reaches it.
        if (!slot || !slot->canBeCrush) continue;
        const auto chip = slot->GetChip();
        if (!chip) continue;
        grid.cells(slot->x, slot->y) = {.id = chip->id,
                                        .potential = chip->GetPotential(),
                                        .isMatchable = chip->IsMatchable(),
                                        .isMuteki = chip->IsMuteki(),
                                        .type = chip->chipType};
    }
    return grid;
}

std::optional<Solution> MatchGrid::MatchAnaliz(int x, int y, bool cpuAI) const {
    const MatchCell& middle = cells(x, y);
    if (!middle.isMatchable || middle.isMuteki) return {};

    // Walks from the middle until the grid ends or a piece differs, leaving the middle out. A
    // neighbour with isMuteki still counts; only the middle is tested for that.
    const auto alike = [&](int dx, int dy, int& potential) {
        int count = 0;
        for (BoardPosition at(x + dx, y + dy); cells.Has(at.x, at.y); at = {at.x + dx, at.y + dy}) {
            const MatchCell& next = cells(at.x, at.y);
            if (!next.isMatchable || next.id != middle.id) break;
            potential += next.potential;
            count++;
        }
        return count;
    };
    int potentialH = 0, potentialV = 0;
    Solution run{.x = x, .y = y, .color = middle.id};
    run.posH = alike(1, 0, potentialH);
    run.negH = alike(-1, 0, potentialH);
    run.posV = alike(0, 1, potentialV);
    run.negV = alike(0, -1, potentialV);
    const int across = run.negH + run.posH, upright = run.negV + run.posV;
    run.h = across >= 2;
    run.v = upright >= 2;
    if (!run.h && !run.v) return {};

    // The middle belongs to both lines but counts once: with across = 3 and upright = 2 the count
    // is 6, with one four and one crossing. A line that is too short adds neither pieces nor
    // potential.
    run.count = 1 + (run.h ? across : 0) + (run.v ? upright : 0);
    run.potential = middle.potential + (run.h ? potentialH : 0) + (run.v ? potentialV : 0);
    run.itemBlock51Count = (across >= 4) + (upright >= 4);
    run.itemBlock41Count = (across == 3) + (upright == 3);
    run.itemBlock33Count = run.h && run.v;
    if (cpuAI) run.CountGround();
    return run;
}

} // namespace classic
