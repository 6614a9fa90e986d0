#pragma once

#include <string>
#include <string_view>

namespace engine {

// Every `old` in a text; it isn't looked for in what takes its place.
inline void ReplaceAll(std::string& text, std::string_view old, std::string_view with) {
    for (size_t at = 0; (at = text.find(old, at)) != text.npos; at += with.size())
        text.replace(at, old.size(), with);
}

} // namespace engine
