#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The pieces of which the texts of the classic levels are made.
namespace classic {

inline bool IsSet(std::string_view text) { return !text.empty() && text != "NULL"; }

std::vector<std::string> Split(std::string_view text, char at); // empty parts stay
// None if the text is anything but a whole number.
std::optional<int> ToNumber(std::string_view text);
inline int NumberOr0(std::string_view text) { return ToNumber(text).value_or(0); }
// The number of so many digits there, or 0 if it's none. Throws if the text ends before.
int NumberAt(std::string_view text, size_t at, size_t digits = 1);

} // namespace classic
