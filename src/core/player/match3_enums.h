/*
 * Gives numbers and texts to what stands on the board, what the player takes into a level and what
 * is used during one. Each enum has an EnumNames function beside it, a constexpr table that pairs
 * every value with its text. Some booster enums share names but not numbers, so a value that goes
 * from one to another has to be mapped by its meaning and not cast.
 */
#pragma once

#include "engine/fields.h"

// The kinds of things that the board and everything around it name. Saves and assets write them by name.

namespace ZVMatch3 {

// What stands in a cell, or what a goal asks for.
enum class ChipType {
    // The kinds run from 0 to 33 without a gap. Adding one at the end leaves the existing numbers
    // as they are, while inserting one in the middle would shift those after it wherever they are
    // kept as numbers.
    Chip = 0,
    Bomb = 1,
    RandomChip = 2,
    HorizontalRocket = 3,
    VerticalRocket = 4,
    DiscoBall = 5,
    // The same name is a booster in ZVMatch3::BoosterType, where its number is 3 and not 6.
    SeekingMissle = 6,
    EmptyChipSlot = 7,
    Box = 8,
    Chain = 9,
    BunnyChip = 10,
    CookiePickup = 11,
    FallingGingerbreadMan = 12,
    PickupGrass = 13,
    MagicHat = 14,
    BurriedElement = 15,
    Carpet = 16,
    IceOnChip = 17,
    GrowingElement = 18,
    GrowingElementPiece = 19,
    EmptyConveyorSpace = 20,
    MoreMovesChip = 21,
    RockBlocker = 22,
    BasketBlocker = 23,
    // Not an end mark: real kinds follow from 25 on, so a loop that stops here would miss nine of
    // them.
    Unknown = 24,
    MonsterBlocker = 25,
    BasetBlockerWithBunny = 26,
    BoxEmpty = 27,
    BoxWithBurriedElement = 28,
    MagicHatBomb = 29,
    MagicHatSeekingMissle = 30,
    MagicHatRocket = 31,
    MonsterChip = 32,
    SnowRockBlocker = 33,
};

constexpr auto EnumNames(ChipType) {
    using enum ChipType;
    // These texts are what saved data is matched against, letter for letter, as in SeekingMissle
    // or BasetBlockerWithBunny. If one changes, data written earlier no longer finds its value,
    // even though the number is the same. A new kind needs its entry here as well as in the enum.
    return engine::Names<ChipType>({{"Chip", Chip},
                                    {"Bomb", Bomb},
                                    {"RandomChip", RandomChip},
                                    {"HorizontalRocket", HorizontalRocket},
                                    {"VerticalRocket", VerticalRocket},
                                    {"DiscoBall", DiscoBall},
                                    {"SeekingMissle", SeekingMissle},
                                    {"EmptyChipSlot", EmptyChipSlot},
                                    {"Box", Box},
                                    {"Chain", Chain},
                                    {"BunnyChip", BunnyChip},
                                    {"CookiePickup", CookiePickup},
                                    {"FallingGingerbreadMan", FallingGingerbreadMan},
                                    {"PickupGrass", PickupGrass},
                                    {"MagicHat", MagicHat},
                                    {"BurriedElement", BurriedElement},
                                    {"Carpet", Carpet},
                                    {"IceOnChip", IceOnChip},
                                    {"GrowingElement", GrowingElement},
                                    {"GrowingElementPiece", GrowingElementPiece},
                                    {"EmptyConveyorSpace", EmptyConveyorSpace},
                                    {"MoreMovesChip", MoreMovesChip},
                                    {"RockBlocker", RockBlocker},
                                    {"BasketBlocker", BasketBlocker},
                                    {"Unknown", Unknown},
                                    {"MonsterBlocker", MonsterBlocker},
                                    {"BasetBlockerWithBunny", BasetBlockerWithBunny},
                                    {"BoxEmpty", BoxEmpty},
                                    {"BoxWithBurriedElement", BoxWithBurriedElement},
                                    {"MagicHatBomb", MagicHatBomb},
                                    {"MagicHatSeekingMissle", MagicHatSeekingMissle},
                                    {"MagicHatRocket", MagicHatRocket},
                                    {"MonsterChip", MonsterChip},
                                    {"SnowRockBlocker", SnowRockBlocker}});
}

// A power-up that the player takes into a level.
enum class BoosterType { BombBooster = 0, DiscoBooster = 1, VerticalRocketBooster = 2, SeekingMissle = 3 };

// The stage records' BoosterType in namespace game has another order: there 1 is the vertical
// rocket and 2 the disco booster. A cast from it would swap the two, since here 1 is DiscoBooster.
constexpr auto EnumNames(BoosterType) {
    using enum BoosterType;
    return engine::Names<BoosterType>({{"BombBooster", BombBooster},
                                       {"DiscoBooster", DiscoBooster},
                                       {"VerticalRocketBooster", VerticalRocketBooster},
                                       {"SeekingMissle", SeekingMissle}});
}

} // namespace ZVMatch3

namespace game {

// What the player picks a cell for during a level.
enum class PowerupType { None = -1, Hammer = 0, PowerHammer = 1 };

// None is -1, so the real choices start at 0; it must be ruled out before the value serves as an
// index.
constexpr auto EnumNames(PowerupType) {
    using enum PowerupType;
    return engine::Names<PowerupType>({{"None", None}, {"Hammer", Hammer}, {"PowerHammer", PowerHammer}});
}

} // namespace game

namespace ZVMatch3 {
using game::PowerupType;
}

namespace Match3 {

// The classic board's boosters, by which shops, saves and quests count; the last two belong to the live
// board.
enum class BoosterType {
    // Hammer is 0 here and in game::PowerupType, but the agreement ends there: 1 is CandyPack here
    // and PowerHammer there.
    Hammer = 0,
    CandyPack = 1,
    Shuffle = 2,
    HBomb = 3,
    VBomb = 4,
    M3Hammer = 5,
    M3PowerHammer = 6
};

constexpr auto EnumNames(BoosterType) {
    using enum BoosterType;
    // The live board's two have the prefix M3 in their texts too, which keeps a stored M3Hammer
    // apart from the classic Hammer.
    return engine::Names<BoosterType>({{"Hammer", Hammer},
                                       {"CandyPack", CandyPack},
                                       {"Shuffle", Shuffle},
                                       {"HBomb", HBomb},
                                       {"VBomb", VBomb},
                                       {"M3Hammer", M3Hammer},
                                       {"M3PowerHammer", M3PowerHammer}});
}

// Start boosters as the player owns them.
enum class HeadStartBoosterType { BombBooster = 0, DiscoBooster = 1, VerticalRocketBooster = 2 };

// The three numbers equal those of the same names in ZVMatch3::BoosterType. That enum's fourth,
// SeekingMissle with 3, has no counterpart here, so the way from there to here needs a check.
constexpr auto EnumNames(HeadStartBoosterType) {
    using enum HeadStartBoosterType;
    return engine::Names<HeadStartBoosterType>({{"BombBooster", BombBooster},
                                                {"DiscoBooster", DiscoBooster},
                                                {"VerticalRocketBooster", VerticalRocketBooster}});
}

} // namespace Match3
