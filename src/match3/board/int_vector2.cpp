/*
 * Formats a vector as text: {2, -1} becomes "(2,-1)".
 */
#include "match3/board/int_vector2.h"

#include <fmt/core.h>

namespace ZVMatch3 {

std::string IntVector2::ToString() const { return fmt::format("({},{})", x, y); }

} // namespace ZVMatch3
