#pragma once

#include <string>
#include <typeinfo>

namespace game {

// A type's name as logs, scene objects and assets know it: "ZVMatch3.LevelDB"; "OffersDB" for one of this
// namespace.
std::string FullTypeName(const std::type_info& type);
std::string ShortTypeName(const std::type_info& type); // "LevelDB"

} // namespace game
