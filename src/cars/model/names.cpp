/*
 * Small tests on names and texts.
 */
#include "cars/model/names.h"

#include <algorithm>
#include <cctype>

#include "engine/texts.h"

namespace ZVMatch3 {

// Only the name is lowered, so a mark with a capital never matches.
bool IsNamed(const engine::SceneObject& object, std::string_view mark) {
    return engine::Lower(object.name).find(mark) != std::string::npos;
}

bool IsBlank(std::string_view text) {
    return std::ranges::all_of(text, [](unsigned char c) { return std::isspace(c); });
}

} // namespace ZVMatch3
