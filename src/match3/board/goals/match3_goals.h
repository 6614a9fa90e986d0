#pragma once

#include <memory>
#include <vector>

#include "match3/board/goals/action_score.h"
#include "match3/board/goals/goals_definition.h"

namespace ZVMatch3 {

class BoardGeometry;
class Chip;
struct LevelDefinition;
class Match3Board;
class Match3Goals;
class Slot;

// By what collected things find their goal: a kind, and for plain chips and monsters a colour.
struct ChipTypeDef {
    ChipType chipType = ChipType::Chip;
    ItemColor itemColor = ItemColor::Uncolored;

    static ChipTypeDef Create(const GoalConfig& config);
    static ChipTypeDef Create(const Chip& chip);

    static bool HasColor(ChipType chipType) {
        return chipType == ChipType::Chip || chipType == ChipType::MonsterBlocker;
    }

    static bool IsColorCompatible(ItemColor a, ItemColor b) { // AnyColor fits all
        return a == b || a == ItemColor::AnyColor || b == ItemColor::AnyColor;
    }

    bool IsEqual(const ChipTypeDef& other) const {
        return chipType == other.chipType &&
               (!HasColor(chipType) || IsColorCompatible(itemColor, other.itemColor));
    }
};

// Goals of one kind share a counter.
struct ChipTypeCounter {
    ChipTypeDef chipTypeDef;
    int count = 0;        // collected so far
    int countAtStart = 0; // there at the start, or announced to fall in
};

// A goal of one board: collect so many things of a kind.
class GoalBase {
public:
    GoalBase(const GoalConfig& config, Match3Goals& goals) : config(config), goals(goals) {}

    const GoalConfig config;
    Match3Goals& goals;
    int onTheWay = 0; // pieces that fly to it and don't count yet

    int CountAtStart() const;
    int RemainingCount() const; // below 0 when more than enough was collected
    bool IsComplete() const { return RemainingCount() < 1; }
    bool IsPartOfGoal(const ChipTypeDef& chipType) const;
    int ScoreForSlot(const Slot& slot) const; // how much destroying the cell helps
};

// The goals of one board, and what each cell is worth for them.
class Match3Goals {
public:
    // What destroying a cell brings. Valid right after FillSlotData.
    struct SlotData {
        Slot* slot = nullptr;
        int score = 0;
        int carpetScore = 0; // 1 where carpet could go
        int blockingLevel = 0;
        bool isAvailableToSelect = false; // it counts for some goal
        int fallingPickupScore = 0;       // how much it is in the way of a falling pickup
        int chipScore = 0;                // the part of the score that its plain chip brings

        int TotalScore(bool hasCarpet) const { return score + (hasCarpet ? carpetScore : 0); }
    };

    GoalsDefinition goalsDefinition;
    std::vector<std::unique_ptr<GoalBase>> goals; // in the level's order

    void Init(const LevelDefinition& levelDefinition, const BoardGeometry& geometry);
    ChipTypeCounter& GetChipTypeCounter(const ChipTypeDef& chipTypeDef); // made on first use
    void OnPickupGoal(GoalBase* goal);                                   // one more; nothing for none
    bool IsAllGoalsComplete() const;
    bool IsNothingLeftToCollect() const; // the last pieces may still fly
    int TotalMovesCount() const { return goalsDefinition.movesCount; }
    GoalBase* GetActiveGoal(const ChipTypeDef& chipTypeDef) const; // the first that is open and takes it
    std::vector<GoalBase*> GetActiveGoals() const;

    // ---- what cells are worth; all but the last two read the records of FillSlotData
    void FillSlotData(const BoardGeometry& geometry);
    ActionScore ActionScoreForDestroyingSlot(Slot* slot, bool isHavingCarpet = false,
                                             bool includeNeighbours = false) const;
    // After the piece of slotToSwipe has come into exchangeSlot.
    ActionScore ActionScoreForDestroyingSwitchingSlots(Slot* exchangeSlot, Slot* slotToSwipe,
                                                       bool isHavingCarpet,
                                                       bool includeNeighbours = false) const;
    bool IsDestroyingSlotCompleatingAGoal(Slot* slot, bool includeNeighbours = false) const;
    ActionScore FreshActionScoreForDestroyingSlot(Slot* slot) const;
    // Where a missile should land: equally good cells, in one list that the next call overwrites.
    const std::vector<Slot*>& BestSlotsForSeekingMissle(BoardGeometry& geometry, Slot& originSlot);
    const std::vector<Slot*>& BestSlotsForSeekingMissleWithChip(BoardGeometry& geometry, Slot& originSlot,
                                                                ChipType otherChipType);

private:
    struct SlotWithScore {
        Slot* slot = nullptr;
        int score = 0;
    };

    const SlotData* DataOf(const Slot* slot) const; // none before the first fill
    void AddFallingPickup(Slot& pickup);
    ActionScore ScoreOfNeighbours(const Slot& slot) const;
    template <class Score>
    const std::vector<Slot*>& BestSlots(BoardGeometry& geometry, const Slot& originSlot, const Score& score);

    std::vector<std::unique_ptr<ChipTypeCounter>> chipTypeCounters;
    std::vector<SlotData> slotData;     // by the cell index of that board
    const Match3Board* board = nullptr; // none before the first fill
    // Reused by every search.
    std::vector<Slot*> bestSlotsForSeekingMissle, slotsWithFallingPickups, fallPath;
    std::vector<SlotWithScore> potentialSlots;
};

} // namespace ZVMatch3
