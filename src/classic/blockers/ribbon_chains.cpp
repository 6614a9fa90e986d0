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

} // namespace

// Cells with the same number that lie side by side are one ribbon. The level's author keeps it from touching
// itself.
void BoardManager::SetRibbonBlocks() {
    Grid<Ref<Ribbon>> placed;
    const auto isOf = [&](int x, int y, int id) {
        return IsInside(x, y) && GetSlot(x, y) && boardData->ribbon(x, y) == id;
    };
    for (const auto& [key, slot] : slots) {
        const int id = slot ? boardData->ribbon(slot->x, slot->y) : 0;
        if (id <= 0 || slot->block) continue;
        std::vector<Side> ways;
        for (Side side : Utils::straightSides)
            if (ways.size() < 2 &&
                isOf(slot->x + Utils::SideOffsetX(side), slot->y + Utils::SideOffsetY(side), id))
                ways.push_back(side);
        const std::string name = NameOf(ways);
        const auto made =
            PutBlock(slot->x, slot->y, "Obstacle_Ribbon_" + name, "Ribbon_", IBlockType::Ribbon);
        const Ref<Ribbon> ribbon = dynamic_cast<Ribbon*>(made.Get());
        if (!ribbon) continue;
        ribbon->Initialize(name);
        ribbon->CreateKnot(boardData->knot(slot->x, slot->y), name);
        placed(slot->x, slot->y) = ribbon;
    }
    for (const auto& [key, slot] : slots) {
        const Ref<Ribbon> ribbon = slot ? placed(slot->x, slot->y) : Ref<Ribbon>();
        if (!ribbon) continue;
        for (Side side : Utils::straightSides) {
            const int x = slot->x + Utils::SideOffsetX(side), y = slot->y + Utils::SideOffsetY(side);
            if (!isOf(x, y, boardData->ribbon(slot->x, slot->y)) || !placed(x, y)) continue;
            if (!ribbon->prevRibbon)
                ribbon->prevRibbon = placed(x, y);
            else if (!ribbon->nextRibbon)
                ribbon->nextRibbon = placed(x, y);
        }
    }
    // One that nothing holds can be pulled from anywhere.
    for (const auto& [key, slot] : slots)
        if (Ref<Ribbon> ribbon = slot ? placed(slot->x, slot->y) : Ref<Ribbon>();
            ribbon && ribbon->knotLevel == 0)
            ribbon->CanRemoveRibbon = CheckCanRemoveRibbonBlock(ribbon);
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
    while ((previous || next) && !(previous && previous->knotLevel > 0) && !(next && next->knotLevel > 0)) {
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
        if (previous && previous == lastNext) return; // they have passed each other
    }
}

} // namespace classic
