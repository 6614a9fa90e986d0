/*
 * Numbers the kinds of blocks and answers questions about them by their number. The values run
 * from 0 to 75 without a gap, and kinds that belong together lie side by side, so a range test or
 * an offset from the first one can find them. IsNumberChocolate depends on that order, while the
 * layer number follows from whether the block keeps a piece inside.
 */
#pragma once

namespace classic {

// What can stand on a cell of the classic board instead of a piece, or around one.
enum class IBlockType {
    None = 0,
    ChocolateJail,
    FruitsBox,
    CandyFactory_1 = 3, // one for each colour
    CandyFactory_2,
    CandyFactory_3,
    CandyFactory_4,
    CandyFactory_5,
    CandyFactory_6,
    // The written numbers pin the groups. A new kind put in just before this one would get 9 as
    // well, and the compiler accepts two names for one value.
    Crunky_HP1 = 9,
    Crunky_HP2,
    Crunky_HP3,
    Mouse = 12,
    MouseBlockEnd,
    Weed,
    RescueFriend = 15,
    Crow,
    MagicalCrow,
    PastryBag,
    Ribbon,
    DiggingBlock = 20,
    Digging_HP1,
    Digging_HP2,
    Digging_HP3,
    Digging_HP1_Collect = 24,
    Digging_HP2_Collect,
    Digging_HP3_Collect,
    Digging_HP1_Bomb1 = 27,
    Digging_HP2_Bomb1,
    Digging_HP3_Bomb1,
    Digging_HP1_Bomb2 = 30,
    Digging_HP2_Bomb2,
    Digging_HP3_Bomb2,
    Digging_HP1_Bomb3 = 33,
    Digging_HP2_Bomb3,
    Digging_HP3_Bomb3,
    GreenSlime = 36,
    GreenSlimeChild,
    DiggingBlank,
    MilkCarton,
    Pocket = 40,
    Yarn,
    Digging_HP1_Treasure_G1 = 42,
    Digging_HP2_Treasure_G1,
    Digging_HP3_Treasure_G1,
    Digging_HP1_Treasure_G2 = 45,
    Digging_HP2_Treasure_G2,
    Digging_HP3_Treasure_G2,
    Digging_HP1_Treasure_G3 = 48,
    Digging_HP2_Treasure_G3,
    Digging_HP3_Treasure_G3,
    // Colour c with HP h is 51 + 3 * (c - 1) + (h - 1): SpriteDrink_4_HP2 is 51 + 9 + 1 = 61.
    SpriteDrink_1_HP1 = 51, // each colour has three
    SpriteDrink_1_HP2,
    SpriteDrink_1_HP3,
    SpriteDrink_2_HP1,
    SpriteDrink_2_HP2,
    SpriteDrink_2_HP3,
    SpriteDrink_3_HP1,
    SpriteDrink_3_HP2,
    SpriteDrink_3_HP3,
    SpriteDrink_4_HP1 = 60,
    SpriteDrink_4_HP2,
    SpriteDrink_4_HP3,
    SpriteDrink_5_HP1,
    SpriteDrink_5_HP2,
    SpriteDrink_5_HP3,
    SpriteDrink_6_HP1,
    SpriteDrink_6_HP2,
    SpriteDrink_6_HP3,
    // Adding a colour from 1 to 6 gives that colour's kind: 69 + 3 is NumberChocolate_3.
    NumberChocolate = 69, // of any colour, then one for each
    NumberChocolate_1,
    NumberChocolate_2,
    NumberChocolate_3,
    NumberChocolate_4,
    NumberChocolate_5,
    NumberChocolate_6
};

// Both ends belong to the range, the one of any colour too.
constexpr bool IsNumberChocolate(IBlockType type) {
    return type >= IBlockType::NumberChocolate && type <= IBlockType::NumberChocolate_6;
}

// These keep a piece inside.
constexpr bool IsBlockTypeIncludingChip(IBlockType type) {
    return type == IBlockType::ChocolateJail || type == IBlockType::GreenSlimeChild;
}

// Every kind that keeps no piece inside gets 1, None included.
constexpr int GetBlockLayerNo(IBlockType type) { return IsBlockTypeIncludingChip(type) ? 2 : 1; }

} // namespace classic
