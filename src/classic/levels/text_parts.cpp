/*
 * Cuts texts into parts and reads whole numbers from them.
 */
#include "classic/levels/text_parts.h"

#include <charconv>
#include <stdexcept>

namespace classic {

std::vector<std::string> Split(std::string_view text, char at) {
    // Begins with one empty part, so there is always a last one to add to: "" gives one part and
    // "a,,b" three.
    std::vector<std::string> parts{""};
    for (char character : text)
        if (character == at)
            parts.emplace_back();
        else
            parts.back() += character;
    return parts;
}

std::optional<int> ToNumber(std::string_view text) {
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Something left over counts as a failure too: "12a" is none, as are "" and a number too large
    // for an int.
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return number;
}

int NumberAt(std::string_view text, size_t at, size_t digits) {
    if (text.size() < at + digits) throw std::out_of_range("a number is missing");
    return NumberOr0(text.substr(at, digits));
}

} // namespace classic
