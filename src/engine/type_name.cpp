/*
 * Cuts the type out of a function signature's text, between `T = ` and the last `]`, and writes it
 * with dots, without `game.`.
 */
#include "engine/type_name.h"

#include "engine/texts.h"

namespace engine {

// "const std::string &engine::TypeName() [T = ZVMatch3::LevelDB]"
std::string TypeNameIn(std::string_view signature) {
    const size_t from = signature.find("T = ") + 4;
    std::string name(signature.substr(from, signature.rfind(']') - from));
    ReplaceAll(name, "(anonymous namespace)::", "");
    ReplaceAll(name, "::", ".");
    return name.starts_with("game.") ? name.substr(5) : name;
}

} // namespace engine
