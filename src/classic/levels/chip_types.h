#pragma once

#include <array>
#include <string_view>

// The kinds of pieces of the classic board.
namespace classic {

enum class ChipType {
    None = 0,
    SimpleChip,
    BringDown,
    SimpleBomb,
    RainbowBomb,
    CrossBomb = 5,
    HBomb,
    VBomb,
    DiagonalRBomb,
    DiagonalLBomb,
    MouseChip = 10,
    CandyChip,
    ChamelonChip,
    OreoCracker,
    NumberChocolate,
    Empty = 15
};

// What a level's text or a booster makes of a plain piece.
enum class Powerup {
    None = 0,
    SimpleBomb,
    CrossBomb,
    RainbowBomb,
    ColorHBomb,
    ColorVBomb = 5,
    ColorDiagonalRBomb,
    ColorDiagonalLBomb,
    ColorRandomLineBomb,
    Plus5Move,
    CandyChip = 10,
    BringDownObject,
    Chameleon,
    OreoCracker
};

enum class SimpleChipSubType { None = 0, Chameleon = 1 };

// Level texts count the colours from 1, where 0 is any colour. Everything else counts from 0, and -1 is none.
inline constexpr int MaxBlockColor = 6;
inline constexpr std::array<std::string_view, MaxBlockColor> chipTypes{"Red",   "Orange", "Yellow",
                                                                       "Green", "Blue",   "Purple"};
// As the names of templates and pictures have them: "EffBombR", "piece_r".
inline constexpr std::string_view ColorLetters = "ROYGBP", SmallColorLetters = "roygbp";

} // namespace classic
