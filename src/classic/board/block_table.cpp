/*
 * Translates a blocker kind into the item to build and the prefix for the object's name.
 * TemplateOf takes the first row whose range holds the kind and fills the row's pattern from the
 * kind's place in that range. A kind outside the table gives an empty template, which
 * CompatibleCreateBlock takes as nothing to build.
 */
#include "classic/board/block_table.h"

#include <fmt/core.h>

#include "classic/levels/chip_types.h"

namespace classic {
namespace {

// A row serves all kinds from the first to the last: {0} counts them from 1, {1} is the colour if there is
// one for each, {2} if there are three.
struct Row {
    // Both ends belong to the range. The kinds between them must follow one another in the enum
    // without gaps, because numbers and colours come from subtracting first.
    IBlockType first, last;
    // The item is a format pattern; the prefix is used as it stands.
    const char *item, *prefix;
};
constexpr Row Rows[] = {
    {IBlockType::ChocolateJail, IBlockType::ChocolateJail, "ChocolateJail", "ChocolateJail_"},
    {IBlockType::CandyFactory_1, IBlockType::CandyFactory_6, "Eff_jam_{1}", "JamBottle_"},
    {IBlockType::Crunky_HP1, IBlockType::Crunky_HP3, "Obstacle_Crunky_lv{0}", "Block_"},
    {IBlockType::RescueFriend, IBlockType::RescueFriend, "Obstacle_gingerman_idle", "RescueFriend"},
    {IBlockType::Crow, IBlockType::Crow, "Eff_Crow_idle", "Block_"},
    {IBlockType::MagicalCrow, IBlockType::MagicalCrow, "Eff_MC_idle", "Block_"},
    {IBlockType::PastryBag, IBlockType::PastryBag, "Obstacle_pastrybag_idle", "PastryBag_"},
    {IBlockType::Digging_HP1, IBlockType::Digging_HP3, "Obstacle_D_normal_lv{0}", "Block_"},
    {IBlockType::Digging_HP1_Collect, IBlockType::Digging_HP3_Collect, "Obstacle_D_normal_Candy_lv{0}",
     "Block_"},
    {IBlockType::Digging_HP1_Bomb1, IBlockType::Digging_HP3_Bomb1, "Obstacle_D_Question_b1_lv{0}", "Block_"},
    {IBlockType::Digging_HP1_Bomb2, IBlockType::Digging_HP3_Bomb2, "Obstacle_D_Question_b2_lv{0}", "Block_"},
    {IBlockType::Digging_HP1_Bomb3, IBlockType::Digging_HP3_Bomb3, "Obstacle_D_Question_b3_lv{0}", "Block_"},
    {IBlockType::GreenSlime, IBlockType::GreenSlime, "Obstacle_Slime_body_idle", "Slime_"},
    {IBlockType::DiggingBlank, IBlockType::DiggingBlank, "Obstacle_D_Blank", "DigBlank_"},
    {IBlockType::MilkCarton, IBlockType::MilkCarton, "Obstacle_MilkCarton", "MilkCorton_"},
    {IBlockType::Pocket, IBlockType::Pocket, "Obstacle_Pocket", "Pocket_"},
    {IBlockType::Digging_HP1_Treasure_G1, IBlockType::Digging_HP3_Treasure_G1,
     "Obstacle_D_normal_Treasure_G1_lv{0}", "Block_"},
    {IBlockType::Digging_HP1_Treasure_G2, IBlockType::Digging_HP3_Treasure_G2,
     "Obstacle_D_normal_Treasure_G2_lv{0}", "Block_"},
    {IBlockType::Digging_HP1_Treasure_G3, IBlockType::Digging_HP3_Treasure_G3,
     "Obstacle_D_normal_Treasure_G3_lv{0}", "Block_"},
    {IBlockType::SpriteDrink_1_HP1, IBlockType::SpriteDrink_6_HP3, "Obstacle_Sprite_Drink_{2}",
     "SpriteDrink_"},
    {IBlockType::NumberChocolate, IBlockType::NumberChocolate_6, "Obstacle_Number_Chocolate",
     "NumberChocolate_"},
};

} // namespace

BlockTemplate TemplateOf(IBlockType type) {
    for (const Row& row : Rows) {
        if (type < row.first || type > row.last) continue;
        const size_t n = size_t(type) - size_t(row.first);
        // In the SpriteDrink row an offset of 7 gives {0} = 8, {1} = letter 1 and {2} = letter 7 /
        // 3 = 2, counting letters from 0. A pattern uses just the arguments it names, so one
        // without braces yields the same item for its whole range.
        return {fmt::format(fmt::runtime(row.item), n + 1, ColorLetters[n % 6], ColorLetters[n / 3 % 6]),
                row.prefix};
    }
    return {};
}

} // namespace classic
