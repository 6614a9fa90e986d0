/*
 * Finds the swaps that would complete a colour match and rates them. The search slides windows of
 * three cells in a line, and of four in a square, over a simplified board; a window with one wrong
 * cell becomes a set if a neighbour can bring the colour. AddMoves then merges the sets that one
 * swap completes into a single move. Moves point to sets and lists point to moves, so all are
 * cleared together when a search starts.
 */
#include "match3/board/moves/potential_matches.h"

#include <algorithm>

#include "engine/lists.h"
#include "match3/board/game/board_geometry.h"
#include "match3/board/goals/match3_goals.h"

namespace ZVMatch3 {

// ---- a move

int CompoundSlotsSet::CountOfType(SlotsSet::ConnectionType type) const {
    return int(std::ranges::count(slotsSets, type, &SlotsSet::connectionType));
}

CompoundSlotsSet::MatchType CompoundSlotsSet::GetMatchType() const {
    const int horizontal = CountOfType(SlotsSet::ConnectionType::Horizontal),
              vertical = CountOfType(SlotsSet::ConnectionType::Vertical);
    // Sets are windows of three cells, so their number tells the length: a piece that fills X X _
    // X X completes three windows, a disco ball; X X _ X completes two, a rocket. Lines in both
    // directions make a bomb, which must be tested before the rocket.
    if (std::max(horizontal, vertical) > 2) return MatchType::DiscoBall;
    if (horizontal && vertical) return MatchType::Bomb;
    if (std::max(horizontal, vertical) > 1) return MatchType::Rocket;
    return CountOfType(SlotsSet::ConnectionType::Square) ? MatchType::SeekingMissle : MatchType::Match;
}

ChipType CompoundSlotsSet::CreatedPowerup() const {
    switch (GetMatchType()) {
    case MatchType::DiscoBall: return ChipType::DiscoBall;
    case MatchType::Bomb: return ChipType::Bomb;
    case MatchType::Rocket:
        // The bomb test came before the rocket test, so all lines here run one way.
        return CountOfType(SlotsSet::ConnectionType::Horizontal) < 2 ? ChipType::VerticalRocket
                                                                     : ChipType::HorizontalRocket;
    case MatchType::SeekingMissle: return ChipType::SeekingMissle;
    default: return ChipType::RandomChip;
    }
}

bool CompoundSlotsSet::HasCarpet(const BoardGeometry& geometry) const {
    const auto hasCarpet = [&](const RepresentationSlot& slot) {
        return slot.CanFormColorMatches() && geometry.GetSlot(slot.position)->CanCarpetSpreadFromHere();
    };
    return std::ranges::any_of(slotsSets, [&](const SlotsSet* set) {
        return hasCarpet(set->slotMissingForMatch) || std::ranges::any_of(set->sameColorSlots, hasCarpet);
    });
}

ActionScore CompoundSlotsSet::GetActionScore(BoardGeometry& geometry, Match3Goals& goals) const {
    ActionScore score{.powerupsCreated = GetMatchType() != MatchType::Match};
    constexpr bool includeNeighbours = true;
    const bool hasCarpet = HasCarpet(geometry);
    Slot* target = geometry.GetSlot(PositionOfSlotMissingForMatch());
    Slot* swiped = geometry.GetSlot(swipeSlot.position);
    // A cell counts once for each set it is in: for X X _ X X the cells score 1, 2, 3, 2 and 1
    // times, with the swapped pair in the middle.
    for (const SlotsSet* set : slotsSets) {
        score += goals.ActionScoreForDestroyingSwitchingSlots(target, swiped, hasCarpet, includeNeighbours);
        for (const RepresentationSlot& slot : set->sameColorSlots)
            score += goals.ActionScoreForDestroyingSlot(geometry.GetSlot(slot.position), hasCarpet,
                                                        includeNeighbours);
    }
    return score;
}

bool CompoundSlotsSet::IsAccepting(const SlotsSet& set) const {
    // slotsSets must hold its first set already. Squares are refused, so one is in a move only as
    // its first and sole set.
    if (set.connectionType == SlotsSet::ConnectionType::Square ||
        set.slotMissingForMatch.position != PositionOfSlotMissingForMatch() ||
        set.GetItemColor() != slotsSets.front()->GetItemColor())
        return false;
    const auto& from = set.slotsThatCanSwipeToMatch;
    return engine::Contains(from, swipeSlot.position, &RepresentationSlot::position);
}

// ---- the search

void PotentialMatches::FindPotentialMatches(const BoardGeometry& geometry) {
    using enum SlotsSet::ConnectionType;
    matchesList.clear();
    sets.Clear();
    compounds.Clear();
    board.Init(geometry);
    isPartOfMatch.assign(board.slots.size(), false);

    const auto width = size_t(board.size.x), height = size_t(board.size.y);
    for (size_t y = 0; y < height; y++)
        for (size_t i = y * width; i + 2 < (y + 1) * width; i++)
            LookAtWindow(Horizontal, {{i, i + 1, i + 2}});
    for (size_t x = 0; x < width; x++)
        for (size_t i = x; i + 2 * width < board.slots.size(); i += width)
            LookAtWindow(Vertical, {{i, i + width, i + 2 * width}});
    // Squares must come last: AddMoves then meets any line for the same swap first, and the line's
    // move takes precedence over the square's.
    for (size_t x = 0; x + 1 < width; x++)
        for (size_t i = x; i + width < board.slots.size(); i += width)
            LookAtWindow(Square, {{i, i + width, i + 1, i + width + 1}});
    AddMoves();
}

void PotentialMatches::LookAtWindow(SlotsSet::ConnectionType type, std::span<const size_t> cells) {
    const auto colorOf = [&](size_t i) { return board.slots[cells[i]].itemColor; };
    // If all cells but one have the same colour, it is this one.
    const ItemColor color = colorOf(0) == colorOf(1) ? colorOf(0) : colorOf(2);
    if (color == ItemColor::Unknown) return;
    // For colours A B B the colour is B and the first cell is the missing one; for A B C two cells
    // differ and the window is dropped.
    size_t others = 0, missing = 0;
    for (size_t cell : cells)
        if (board.slots[cell].itemColor != color) {
            others++;
            missing = cell;
        }
    if (others == 0)
        for (size_t cell : cells) isPartOfMatch[cell] = true;
    if (others == 1) AddSet(type, cells, missing, color);
}

void PotentialMatches::AddSet(SlotsSet::ConnectionType type, std::span<const size_t> cells, size_t missing,
                              ItemColor color) {
    const std::vector<RepresentationSlot>& slots = board.slots;
    // The swap also pushes the piece of this cell away, so it must be able to move.
    if (!slots[missing].canMove) return;
    for (size_t cell : cells)
        if (isPartOfMatch[cell]) return;

    SlotsSet* set = nullptr;
    for (IntVector2 side : {IntVector2::right, IntVector2::left, IntVector2::up, IntVector2::down}) {
        const RepresentationSlot& neighbour = board.GetSlot(slots[missing].position + side);
        if (neighbour.itemColor != color || !neighbour.canMove || slots[missing].IsBlockedTo(neighbour))
            continue;
        const size_t index = board.Index(neighbour.position);
        // A neighbour from the window itself would leave a new gap: in X _ X, left and right are
        // ruled out and only up and down remain.
        if (isPartOfMatch[index] || engine::Contains(cells, index)) continue;
        // Take a pooled set only once a neighbour fits, so that a window nobody can complete
        // leaves nothing in sets.
        if (!set) {
            set = &sets.Next();
            set->slotsThatCanSwipeToMatch.clear();
        }
        set->slotsThatCanSwipeToMatch.push_back(neighbour);
    }
    if (!set) return;
    set->connectionType = type;
    set->slotMissingForMatch = slots[missing];
    set->sameColorSlots.clear();
    for (size_t cell : cells)
        if (cell != missing) set->sameColorSlots.push_back(slots[cell]);
}

void PotentialMatches::AddMoves() {
    for (size_t i = 0; i < sets.size(); i++)
        for (const RepresentationSlot& from : sets[i].slotsThatCanSwipeToMatch) {
            if (IsListed(from.position, sets[i].slotMissingForMatch.position)) continue;
            CompoundSlotsSet& move = compounds.Next();
            move.swipeSlot = from;
            move.slotsSets.assign({&sets[i]});
            // Looking only at later sets loses none: an earlier set with this swap would have
            // listed it already. A line of five thus gives one move with three sets.
            for (size_t k = i + 1; k < sets.size(); k++)
                if (move.IsAccepting(sets[k])) move.slotsSets.push_back(&sets[k]);
            // The list keeps the address, so the pool must not move its objects as it grows.
            matchesList.push_back(&move);
        }
}

// Direction counts: the same two cells swiped the other way are a separate move.
bool PotentialMatches::IsListed(IntVector2 from, IntVector2 to) const {
    return std::ranges::any_of(matchesList, [&](const CompoundSlotsSet* move) {
        return move->swipeSlot.position == from && move->PositionOfSlotMissingForMatch() == to;
    });
}

// ---- filters

const std::vector<CompoundSlotsSet*>& PotentialMatches::FilterForType(MatchType type) {
    filteredList.clear();
    for (CompoundSlotsSet* move : matchesList)
        if (move->GetMatchType() == type) filteredList.push_back(move);
    return filteredList;
}

const std::vector<CompoundSlotsSet*>& PotentialMatches::FilterForTypeCompleatingGoals(BoardGeometry& geometry,
                                                                                      Match3Goals& goals) {
    // Scores every move afresh on each call; the kept moves stay in the order of matchesList.
    filteredList.clear();
    for (CompoundSlotsSet* move : matchesList)
        if (move->GetActionScore(geometry, goals).goalsCount > 0) filteredList.push_back(move);
    return filteredList;
}

} // namespace ZVMatch3
