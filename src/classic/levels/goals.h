#pragma once

namespace classic {

// What a classic level is about.
enum class GoalTarget {
    NotAssign = -1,
    Score = 0,
    BringDown,
    CreamTrail,
    RescueVS,
    RescueMouse,
    RescueGingerMan = 5,
    BonusRoulette,
    BonusScore,
    Jelly,
    Digging,
    CollectCracker = 10,
    Max
};

// What it can ask to be collected. The first six are the pieces by colour.
enum class CollectBlockType {
    Null = -1,
    NormalRed = 0,
    NormalOrange,
    NormalYellow,
    NormalGreen,
    NormalBlue,
    NormalPurple = 5,
    RescueGingerMan,
    BringDown,
    RockCandy,
    Crow,
    RescueFriend = 10,
    Crunky,
    ChocolateJail,
    Jelly,
    Chameleon,
    PastryBag = 15,
    MagicalCrow,
    MakeSimpleBomb,
    MakeHBomb,
    MakeVBomb,
    MakeCandyChip = 20,
    MakeRainbowChip,
    DiggingCandy,
    CreamTrailConnect,
    DiggingTreasure_G3,
    DiggingTreasure_G2 = 25,
    DiggingTreasure_G1,
    OreoCracker,
    CarbonatedDrink,
    PocketCandy,
    NumberChocolate = 30,
    Max
};

} // namespace classic
