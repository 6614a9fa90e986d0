#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace game {

// A sum that stays at the largest number instead of starting again from the smallest; never below `floor`.
inline int AddSaturated(int a, int b, int floor = 0) {
    return int(std::clamp<int64_t>(int64_t(a) + b, floor, std::numeric_limits<int>::max()));
}

} // namespace game
