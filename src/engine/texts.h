#pragma once

#include <algorithm>
#include <cctype>
#include <string>
#include <string_view>

namespace engine {

// Every `old` in a text; it isn't looked for in what takes its place.
inline void ReplaceAll(std::string& text, std::string_view old, std::string_view with) {
    for (size_t at = 0; (at = text.find(old, at)) != text.npos; at += with.size())
        text.replace(at, old.size(), with);
}

// For names that are the same whatever their capitals.
inline std::string Lower(std::string_view name) {
    std::string lower(name);
    std::ranges::transform(lower, lower.begin(), [](unsigned char c) { return char(std::tolower(c)); });
    return lower;
}

// Without the white space at both ends.
inline std::string Trimmed(std::string_view text) {
    constexpr std::string_view white = " \t\r\n";
    text.remove_prefix(std::min(text.find_first_not_of(white), text.size()));
    return std::string(text.substr(0, text.find_last_not_of(white) + 1));
}

// Whether a byte of UTF-8 is the first of a character.
constexpr bool BeginsCharacter(char byte) { return (static_cast<unsigned char>(byte) & 0xc0) != 0x80; }

} // namespace engine
