#include "classic/play/solution.h"

#include "classic/board/board_manager.h"
#include "classic/pieces/chip.h"

namespace classic {

MatchGrid MatchGrid::OfBoard() {
    MatchGrid grid;
    auto board = BoardManager::main();
    if (!board) return grid;
    for (const auto& [key, slot] : board->slots) {
        if (!slot || !slot->canBeCrush) continue;
        auto chip = slot->GetChip();
        if (!chip) continue;
        grid.cells(slot->x, slot->y) = {.id = chip->id,
                                        .potential = chip->GetPotential(),
                                        .isMatchable = chip->IsMatchable(),
                                        .isMuteki = chip->IsMuteki(),
                                        .type = chip->chipType};
    }
    return grid;
}

std::optional<Solution> MatchGrid::MatchAnaliz(int x, int y) const {
    const MatchCell& middle = cells(x, y);
    if (!middle.isMatchable || middle.isMuteki) return {};

    auto alike = [&](int dx, int dy, int& potential) {
        int count = 0;
        for (int i = x + dx, j = y + dy; cells.Has(i, j); i += dx, j += dy, ++count) {
            const MatchCell& next = cells(i, j);
            if (!next.isMatchable || next.id != middle.id) break;
            potential += next.potential;
        }
        return count;
    };
    int potentialH = 0, potentialV = 0;
    Solution run{.x = x, .y = y, .color = middle.id};
    run.posH = alike(1, 0, potentialH);
    run.negH = alike(-1, 0, potentialH);
    run.posV = alike(0, 1, potentialV);
    run.negV = alike(0, -1, potentialV);
    int across = run.negH + run.posH, upright = run.negV + run.posV;
    run.h = across >= 2;
    run.v = upright >= 2;
    if (!run.h && !run.v) return {};

    run.count = 1 + (run.h ? across : 0) + (run.v ? upright : 0);
    run.potential = middle.potential + (run.h ? potentialH : 0) + (run.v ? potentialV : 0);
    run.itemBlock51Count = (across >= 4) + (upright >= 4);
    run.itemBlock41Count = (across == 3) + (upright == 3);
    run.itemBlock33Count = run.h && run.v;
    return run;
}

} // namespace classic
