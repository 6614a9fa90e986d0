#pragma once

#include <vector>

#include "core/player/item_color.h"
#include "core/player/match3_enums.h"

namespace ZVMatch3 {

enum class GoalType { CollectItems = 0 };
constexpr auto EnumNames(GoalType) {
    return engine::Names<GoalType>({{"CollectItems", GoalType::CollectItems}});
}

// What the player is asked to collect.
struct GoalConfig {
    GoalType goalType = GoalType::CollectItems;
    ChipType chipType = ChipType::Chip;
    ItemColor itemColor = ItemColor::Red;
    int collectCount = 0; // below 1: everything of the kind that is there at the start

    bool IsCollectAllPresentAtStart() const { return collectCount < 1; }

    // The same goal for a stage of several boards. Only plain chips are told apart by colour.
    bool IsCompatible(const GoalConfig& other) const {
        return goalType == other.goalType && chipType == other.chipType &&
               (chipType != ChipType::Chip || itemColor == other.itemColor);
    }

    FIELDS(goalType, chipType, itemColor, collectCount)
};

struct GoalsDefinition {
    int movesCount = 0; // the move limit
    std::vector<GoalConfig> goals;

    FIELDS(movesCount, goals)
};

} // namespace ZVMatch3
