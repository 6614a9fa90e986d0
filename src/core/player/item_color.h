/*
 * Numbers the colours of pieces and pairs each with its text. ZVMatch3 takes over the same type by
 * a using-declaration, so a colour passes between the two namespaces without a cast.
 */
#pragma once

#include "engine/fields.h"

namespace game {

// The colour of a piece, and what a search may say in place of one.
enum class ItemColor {
    Red = 0,
    Green = 1,
    Blue = 2,
    Yellow = 3,
    Purple = 4,
    Orange = 5,
    // Lies between the colours, so a loop from Red to Gray meets it too.
    AdditionalElement = 6,
    Turqoise = 7,
    Brown = 8,
    Magenta = 9,
    Gray = 10,
    // The special values start at 100; 11 to 99 are unused, so an array sized for the colours has
    // no place for them.
    Unknown = 100,
    Uncolored = 101,
    Universal = 102,
    AnyColor = 103,
    RandomColor = 104,
};

constexpr auto EnumNames(ItemColor) {
    using enum ItemColor;
    // Data that holds a name must match it letter for letter, Turqoise included.
    return engine::Names<ItemColor>({{"Red", Red},
                                     {"Green", Green},
                                     {"Blue", Blue},
                                     {"Yellow", Yellow},
                                     {"Purple", Purple},
                                     {"Orange", Orange},
                                     {"AdditionalElement", AdditionalElement},
                                     {"Turqoise", Turqoise},
                                     {"Brown", Brown},
                                     {"Magenta", Magenta},
                                     {"Gray", Gray},
                                     {"Unknown", Unknown},
                                     {"Uncolored", Uncolored},
                                     {"Universal", Universal},
                                     {"AnyColor", AnyColor},
                                     {"RandomColor", RandomColor}});
}

} // namespace game

namespace ZVMatch3 {
using game::ItemColor;
}
