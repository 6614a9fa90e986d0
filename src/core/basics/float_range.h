#pragma once

#include "engine/fields.h"
#include "engine/math.h"

namespace game {

// A range of tuning values.
struct FloatRange {
    float min = 0, max = 0;

    // Drawn from the game's random numbers, both ends included.
    float Random() const;
    // t from 0 to 1, clamped.
    float Lerp(float t) const { return min + engine::Clamp01(t) * (max - min); }
    // Where a value stands in the range, 0 to 1; 0 in an empty one.
    float InverseLerp(float value) const { return engine::InverseLerp(min, max, value); }

    bool operator==(const FloatRange&) const = default;
    FIELDS(min, max)
};

} // namespace game

namespace ZVMatch3 {
using game::FloatRange;
}
