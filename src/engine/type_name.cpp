#include "engine/type_name.h"

namespace engine {
namespace {

void Replace(std::string& text, std::string_view what, std::string_view with) {
    for (size_t at; (at = text.find(what)) != std::string::npos;) text.replace(at, what.size(), with);
}

} // namespace

// "const std::string &engine::TypeName() [T = ZVMatch3::LevelDB]"
std::string TypeNameIn(std::string_view signature) {
    size_t from = signature.find("T = ") + 4;
    std::string name(signature.substr(from, signature.rfind(']') - from));
    Replace(name, "(anonymous namespace)::", "");
    Replace(name, "::", ".");
    return name.starts_with("game.") ? name.substr(5) : name;
}

} // namespace engine
