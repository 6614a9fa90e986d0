#pragma once

#include <memory>
#include <vector>

#include "core/match3_enums.h"
#include "match3/board/action_score.h"
#include "match3/board/board_representation.h"

namespace ZVMatch3 {

class Match3Goals;

// Three cells in a line, or a square, of which one is missing for a match.
struct SlotsSet {
    enum class ConnectionType { Vertical = 0, Horizontal = 1, Square = 2 };
    struct ColorCount {
        ItemColor color = ItemColor::Red;
        int count = 0;
    };

    ConnectionType connectionType = ConnectionType::Vertical;
    std::vector<RepresentationSlot> allSlots;       // that can form matches
    std::vector<RepresentationSlot> sameColorSlots; // of the colour that prevails
    std::vector<RepresentationSlot> differentColorSlots;
    std::vector<RepresentationSlot> slotsThatCanSwipeToMatch; // whose piece completes it
    std::vector<ColorCount> colorCount;

    bool IsMatch() const { return sameColorSlots.size() > 2 && differentColorSlots.empty(); }
    bool IsPotentialMatch() const;
    bool IsMatchWhenSwipe() const { return !slotsThatCanSwipeToMatch.empty(); }
    IntVector2 PositionOfSlotMissingForMatch() const { return differentColorSlots.front().position; }
    ItemColor GetItemColor() const;
    ColorCount DominantColorCount() const;
    void Clear();
};

// One swap, with everything it completes.
struct CompoundSlotsSet {
    enum class MatchType {
        Match = 0,
        DiscoBall = 1,
        Bomb = 2,
        Rocket = 3,
        SeekingMissle = 4,
        CompleatingGoals = 5
    };

    std::vector<SlotsSet*> slotsSets;
    RepresentationSlot swipeSlot; // whose piece moves

    IntVector2 PositionOfSlotMissingForMatch() const; // where it moves to
    int CountOfType(SlotsSet::ConnectionType type) const;
    bool IsDiscoBall() const;
    bool IsBomb() const;
    bool IsRocket() const;
    bool IsSeakingMissle() const;
    MatchType GetMatchType() const;
    // A guess for scoring. It names rockets the other way round than matches do.
    ChipType CreatedPowerup() const;
    bool HasCarpet(const Match3Game& game) const;
    ActionScore GetActionScore(Match3Game& game, Match3Goals& goals) const;
};

// Every swap that completes a match of colours. The list is valid until the next search.
class PotentialMatches {
public:
    using MatchType = CompoundSlotsSet::MatchType;

    std::vector<CompoundSlotsSet*> matchesList;

    void FindPotentialMatches(const Match3Game& game);
    int MatchesCount() const { return static_cast<int>(matchesList.size()); }
    // Both share one result list.
    const std::vector<CompoundSlotsSet*>& FilterForType(MatchType type);
    const std::vector<CompoundSlotsSet*>& FilterForTypeCompleatingGoals(Match3Game& game);
    void Clear();

private:
    bool IsPartOfMatch(const RepresentationSlot& slot) const;
    bool IsPartOfMatchList(IntVector2 missingPosition, IntVector2 positionToSwipeFrom) const;

    BoardRepresentation board;
    std::vector<SlotsSet*> setsThatAreInMatch, setsThatCanFormMatches;
    std::vector<CompoundSlotsSet*> filteredList;
    std::vector<std::unique_ptr<SlotsSet>> slotSets;
    std::vector<std::unique_ptr<CompoundSlotsSet>> compounds;
    std::vector<SlotsSet*> slotSetPool;
    std::vector<CompoundSlotsSet*> compoundPool;
    SlotsSet searchingSlotSet;
    CompoundSlotsSet searchingCompoundSlotsSet;
};

} // namespace ZVMatch3
