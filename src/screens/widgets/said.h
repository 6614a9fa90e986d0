#pragma once

#include <string>

#include "core/texts/custom_localization.h"

namespace ZVMatch3 {

// What an author writes into rooms and cars is the key of a text, or the text itself.
inline std::string Said(const std::string& line) {
    return game::CustomLocalization::Find(line).value_or(line);
}

} // namespace ZVMatch3
