#pragma once

#include <string>

namespace Decor {

// A text that comes letter by letter, in any language; words may be coloured, as labels take it:
// "a <color=#ff8400>warm</color> stove". Letters still to come keep their places unseen, so that no word
// jumps into the next line while it is typed.
class TypedText {
public:
    explicit TypedText(std::string text = {});

    int Length() const { return length; } // in letters
    std::string First(int letters) const; // for a label

private:
    std::string text;
    int length = 0;
};

} // namespace Decor
