// How ribbons are laid on the board, and how their pieces hang together.

#include "classic/blockers/ribbon.h"
#include "classic/board/board_manager.h"
#include "engine/lists.h"

namespace classic {

using engine::Ref;

namespace {

// The ways to its neighbours, "T" and "B" first.
std::string NameOf(const std::vector<Side>& ways) {
    const auto has = [&](Side side) { return engine::Contains(ways, side); };
    if (ways.empty()) return "H";
    std::string name;
    if (has(Side::Top)) name += 'T';
    if (has(Side::Bottom)) name += 'B';
    if (has(Side::Left)) name += 'L';
    if (has(Side::Right)) name += 'R';
    return ways.size() == 1 ? "S" + name : name == "TB" ? "V" : name == "LR" ? "H" : name;
}

// Cells with the same number that lie side by side are one ribbon. The level's author keeps it from touching
// itself.
std::vector<Side> WaysFrom(const Slot& cell) {
    const auto board = BoardManager::main();
    const Grid<int>& numbers = board->boardData->ribbon;
    std::vector<Side> ways;
    for (Side side : Utils::straightSides) {
        const auto near = board->GetNearSlot(cell.x, cell.y, side);
        if (near && numbers(near->x, near->y) == numbers(cell.x, cell.y) && ways.size() < 2)
            ways.push_back(side);
    }
    return ways;
}

Ref<Ribbon> PutRibbon(const Slot& cell) {
    const auto board = BoardManager::main();
    const std::string name = NameOf(WaysFrom(cell));
    const auto made =
        board->PutBlock(cell.x, cell.y, "Obstacle_Ribbon_" + name, "Ribbon_", IBlockType::Ribbon);
    const Ref<Ribbon> ribbon = dynamic_cast<Ribbon*>(made.Get());
    if (!ribbon) return {};
    ribbon->Initialize(name);
    ribbon->CreateKnot(board->boardData->knot(cell.x, cell.y), name);
    return ribbon;
}

} // namespace

void BoardManager::SetRibbonBlocks() {
    Grid<Ref<Ribbon>> placed;
    for (const auto& [key, slot] : slots)
        if (boardData->ribbon(slot->x, slot->y) > 0 && !slot->block)
            placed(slot->x, slot->y) = PutRibbon(*slot);
    for (const auto& [key, slot] : slots) {
        const Ref<Ribbon> ribbon = placed(slot->x, slot->y);
        if (!ribbon) continue;
        for (Side side : WaysFrom(*slot)) {
            const auto near = GetNearSlot(slot->x, slot->y, side);
            if (!ribbon->prevRibbon)
                ribbon->prevRibbon = placed(near->x, near->y);
            else
                ribbon->nextRibbon = placed(near->x, near->y);
        }
    }
    // One that nothing holds can be pulled from anywhere.
    for (const auto& [key, slot] : slots) {
        const Ref<Ribbon> ribbon = placed(slot->x, slot->y);
        if (ribbon && ribbon->knotLevel == 0) ribbon->CanRemoveRibbon = CheckCanRemoveRibbonBlock(ribbon);
    }
}

bool BoardManager::CheckCanRemoveRibbonBlock(Ref<Ribbon> start) const {
    if (!start) return false;
    for (Ref<Ribbon> next : {start->prevRibbon, start->nextRibbon}) {
        Ref<Ribbon> from = start;
        while (next && next != start) {
            if (next->knotLevel > 0) return false;
            const Ref<Ribbon> other = next->GetOtherRibbon(from);
            from = next;
            next = other;
        }
    }
    return true;
}

// From the start on, `prevRibbon` and `nextRibbon` lead away on one side each. A closed ribbon is cut where
// the two ways meet.
void BoardManager::ReplaceRibbonLink(Ref<Ribbon> start) {
    if (!start) return;
    Ref<Ribbon> previous = start->prevRibbon, next = start->nextRibbon, lastPrevious = start,
                lastNext = start;
    const auto isHeld = [](Ref<Ribbon> ribbon) { return ribbon && ribbon->knotLevel > 0; };
    while ((previous || next) && !isHeld(previous) && !isHeld(next)) {
        if (previous == next) {
            previous->prevRibbon = previous->nextRibbon = nullptr;
            return;
        }
        if (previous) {
            const Ref<Ribbon> other = previous->GetOtherRibbon(lastPrevious);
            previous->prevRibbon = other;
            previous->nextRibbon = lastPrevious;
            lastPrevious = previous;
            previous = other;
        }
        if (next) {
            const Ref<Ribbon> other = next->GetOtherRibbon(lastNext);
            next->nextRibbon = other;
            next->prevRibbon = lastNext;
            lastNext = next;
            next = other;
        }
    }
}

} // namespace classic
