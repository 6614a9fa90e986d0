#pragma once

#include <string>
#include <string_view>

namespace engine {

std::string TypeNameIn(std::string_view signature);

// A type's full name as assets, object names and the log give it: "ZVMatch3.LevelDB". The namespace `game` is
// left out: it only holds what has none of its own.
template <class T>
const std::string& TypeName() {
    static const std::string name = TypeNameIn(__PRETTY_FUNCTION__);
    return name;
}

} // namespace engine
