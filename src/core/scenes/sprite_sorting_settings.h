#pragma once

#include "engine/fields.h"

namespace game {

// Where a renderer stands among the others: its sorting layer, and the order in it.
struct SpriteSortingSettings {
    int sortingLayerId = 0;
    int sortingOrder = 0;

    bool operator==(const SpriteSortingSettings&) const = default;
    FIELDS(sortingLayerId, sortingOrder)
};

} // namespace game

namespace ZVMatch3 {
using game::SpriteSortingSettings;
}
