#pragma once

#include <algorithm>
#include <cctype>
#include <string>
#include <string_view>

namespace ZVMatch3 {

// For names that are the same whatever their capitals.
inline std::string Lower(std::string_view name) {
    std::string lower(name);
    std::ranges::transform(lower, lower.begin(), [](unsigned char c) { return char(std::tolower(c)); });
    return lower;
}

} // namespace ZVMatch3
