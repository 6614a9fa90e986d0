#pragma once

#include <span>
#include <vector>

#include "core/player/match3_enums.h"
#include "match3/board/goals/action_score.h"
#include "match3/board/moves/board_representation.h"
#include "match3/board/moves/reused.h"

namespace ZVMatch3 {

class Match3Goals;

// Three cells in a line, or a square, of which one lacks the colour of the others.
struct SlotsSet {
    enum class ConnectionType { Vertical = 0, Horizontal = 1, Square = 2 };

    SlotsSet() {
        sameColorSlots.reserve(3);
        slotsThatCanSwipeToMatch.reserve(4);
    }

    ConnectionType connectionType = ConnectionType::Vertical;
    std::vector<RepresentationSlot> sameColorSlots;
    RepresentationSlot slotMissingForMatch;
    std::vector<RepresentationSlot> slotsThatCanSwipeToMatch; // beside it: their pieces complete the match

    ItemColor GetItemColor() const { return sameColorSlots.front().itemColor; }
};

// One swap, with everything it completes.
struct CompoundSlotsSet {
    enum class MatchType {
        Match = 0,
        DiscoBall = 1,
        Bomb = 2,
        Rocket = 3,
        SeekingMissle = 4,
        CompleatingGoals = 5 // to filter by; no move is of it
    };

    CompoundSlotsSet() { slotsSets.reserve(4); }

    std::vector<const SlotsSet*> slotsSets;
    RepresentationSlot swipeSlot; // whose piece moves

    IntVector2 PositionOfSlotMissingForMatch() const { // where it moves to
        return slotsSets.front()->slotMissingForMatch.position;
    }

    int CountOfType(SlotsSet::ConnectionType type) const;
    MatchType GetMatchType() const;
    // A guess for scoring; RandomChip for none. It names rockets the other way round than matches do.
    ChipType CreatedPowerup() const;
    bool HasCarpet(const BoardGeometry& geometry) const;
    ActionScore GetActionScore(BoardGeometry& geometry, Match3Goals& goals) const;

private:
    bool IsAccepting(const SlotsSet& set) const;
    friend class PotentialMatches;
};

// Every swap that completes a match of colours. The list is valid until the next search.
//
// It looks at all lines of three cells and all squares. A swap that makes a line of five completes three such
// lines, one that makes a line of four completes two.
class PotentialMatches {
public:
    using MatchType = CompoundSlotsSet::MatchType;

    std::vector<CompoundSlotsSet*> matchesList;

    PotentialMatches() { matchesList.reserve(100); }
    void FindPotentialMatches(const BoardGeometry& geometry);
    int MatchesCount() const { return int(matchesList.size()); }
    // Both share one result list.
    const std::vector<CompoundSlotsSet*>& FilterForType(MatchType type);
    const std::vector<CompoundSlotsSet*>& FilterForTypeCompleatingGoals(BoardGeometry& geometry,
                                                                        Match3Goals& goals);

private:
    void LookAtWindow(SlotsSet::ConnectionType type, std::span<const size_t> cells);
    // Of cells that lack one of the colour, if a neighbour can bring it.
    void AddSet(SlotsSet::ConnectionType type, std::span<const size_t> cells, size_t missing,
                ItemColor color);
    void AddMoves();
    bool IsListed(IntVector2 from, IntVector2 to) const;

    BoardRepresentation board;
    std::vector<char> isPartOfMatch; // by cell index: in a match that is ready
    Reused<SlotsSet> sets{200};      // that one swap completes
    Reused<CompoundSlotsSet> compounds{100};
    std::vector<CompoundSlotsSet*> filteredList;
};

} // namespace ZVMatch3
