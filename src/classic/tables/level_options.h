#pragma once

#include <vector>

#include "classic/levels/block_types.h"
#include "classic/levels/chip_types.h"
#include "classic/levels/goals.h"
#include "engine/lists.h"

// What a server may switch on and off, level by level.
namespace classic {

// Whether an episode may have them: every one may have all that exist.
namespace EnableEpisodeBlockType {
constexpr bool IsEnable(IBlockType, int /*episode*/) { return true; }
} // namespace EnableEpisodeBlockType
namespace EnableEpisodeChip {
constexpr bool IsEnable(ChipType type, int episode) {
    return type >= ChipType::None && type <= ChipType::NumberChocolate && episode >= 0;
}
} // namespace EnableEpisodeChip
namespace EnableEpisodeCollect {
constexpr bool IsEnable(CollectBlockType type, int episode) {
    return type >= CollectBlockType::Null && type <= CollectBlockType::NumberChocolate && episode >= 0;
}
} // namespace EnableEpisodeCollect

// The levels that the player is asked to rate, each once.
struct RealTimeOptionData {
    bool IsEnableUserLevelRating = false;
    std::vector<int> ListRatingLevel, listUserRatedLevel;

    bool AskLevelRating(int level) {
        if (!IsEnableUserLevelRating || !engine::Contains(ListRatingLevel, level) ||
            engine::Contains(listUserRatedLevel, level))
            return false;
        listUserRatedLevel.push_back(level);
        return true;
    }
};

} // namespace classic
