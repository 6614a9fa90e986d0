#include "cars/model/names.h"

#include <algorithm>
#include <cctype>

namespace ZVMatch3 {

bool IsNamed(const engine::SceneObject& object, std::string_view mark) {
    return !std::ranges::search(object.name, mark, [](unsigned char a, unsigned char b) {
                return std::tolower(a) == b;
            }).empty();
}

bool IsBlank(std::string_view text) {
    return std::ranges::all_of(text, [](unsigned char c) { return std::isspace(c); });
}

} // namespace ZVMatch3
