#pragma once

#include <string>
#include <string_view>

#include "classic/levels/block_types.h"
#include "classic/levels/chip_types.h"
#include "classic/levels/goals.h"

// How the texts of the classic levels name pieces, blockers and goals:
//
//     "N3H"       a yellow piece that clears its row; "N0W" has no colour, "E" is no piece
//     "O8.H2.C1"  a block of two layers to dig out, with a candy inside
//     "O2:12"     a goal: twelve crunkies
namespace classic {

ChipType GetChipTypeFromString(std::string_view name); // None if no piece is called so
int GetChipColorFromString(std::string_view name);     // 1 to 6, or 0
std::string GetChipJsonFormat(ChipType type, int color);

Powerup GetPowerupFromLetter(char letter); // the one after the colour
ChipType GetChipTypeFromPower(Powerup powerup);
Powerup ChipTypeToPowerup(ChipType type);

// None for a code of no family. Throws if the family has none of that number.
IBlockType GetBlockTypeFromString(const std::string& code);
std::string GetBlockJsonFormat(IBlockType type); // empty if levels can't name it

CollectBlockType GetCollectBlockTypeFromString(std::string_view code);

} // namespace classic
