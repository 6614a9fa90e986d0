/*
 * Checks what powerups clear on a 9 x 9 board, alone and in pairs, and that the board comes to
 * rest afterwards. Remember keeps the pieces as they are, a hit or a swap sets things off, and
 * Cleared counts the kept pieces that are gone or being destroyed. ClearedBy does these steps in
 * one go while falling is locked, so its counts stand for the pattern alone. Later tests watch the
 * timing, the things to be brought down, rolling candies, jelly and the score.
 */
#include "classic/board_at_rest.h"
#include "classic/classic_board.h"
#include "classic/pieces/bomb_mix_effect.h"
#include "classic/play/goal_counters.h"

using namespace classic;
using enum Powerup;

namespace {

struct MixTest : ClassicBoardTest {
    // 9 x 9 without a run; each cell can be told from what comes after it by its hand-out.
    static std::vector<std::string> Full() {
        std::vector<std::string> rows;
        // Neighbours in a row differ, and the rows alternate between two shifted orders, so
        // columns have no run either. Each colour has 27 cells: three in each of nine rows.
        for (int y = 0; y < 9; y++) rows.push_back(y % 2 ? "RGBRGBRGB" : "GBRGBRGBR");
        return rows;
    }
    std::map<std::pair<int, int>, KeptChip> before;
    void Remember() {
        for (int x = 0; x < 9; x++)
            for (int y = 0; y < 9; y++) before[{x, y}] = PieceAt(x, y);
    }
    // Remember has to come first: reading a cell that isn't in the map would add an empty entry,
    // which counts as cleared.
    bool IsCleared(int x, int y) { return !before[{x, y}].Get() || before[{x, y}].Get()->destroying; }
    int Cleared() {
        int count = 0;
        for (auto& [at, piece] : before) count += IsCleared(at.first, at.second);
        return count;
    }
    // How many cells. Nothing falls meanwhile, as that would clear some more.
    int ClearedBy(const std::function<void()>& start) {
        Remember();
        // The lock lasts until the function returns, so it still holds when Cleared counts.
        const Busy held(&BusyCounters::locksDrop);
        start();
        Wait(6);
        return Cleared();
    }
    bool IsAnyPaused() const {
        for (auto& [key, slot] : board->slots)
            if (slot->IsPausingGravity()) return true;
        return false;
    }
};

// Each pair in the middle of the board, from the left onto the right, and how many cells it clears.
TEST_F(MixTest, EachPairClearsItsPattern) {
    struct Case {
        Powerup a, b;
        testing::Matcher<int> cells;
    };
    const testing::Matcher<int> most = testing::Ge(60); // each of its lines goes either way
    // Two line bombs clear a row and a column that share a cell, 9 + 9 - 1 = 17. A rainbow bomb
    // swapped with the red piece at (5, 4) clears 27 reds and itself, 28.
    const Case cases[] = {
        {SimpleBomb, SimpleBomb, 25},    {ColorVBomb, ColorVBomb, 17},    {ColorHBomb, ColorHBomb, 17},
        {ColorHBomb, ColorVBomb, 17},    {ColorVBomb, SimpleBomb, 27},    {SimpleBomb, ColorHBomb, 27},
        {RainbowBomb, None, 28},         {RainbowBomb, RainbowBomb, 81},  {RainbowBomb, SimpleBomb, 81},
        {ColorHBomb, RainbowBomb, most}, {RainbowBomb, ColorVBomb, most}, {CandyChip, CandyChip, 15},
        {CandyChip, ColorHBomb, 17},     {CandyChip, ColorVBomb, 17},     {SimpleBomb, CandyChip, 11},
        {CandyChip, RainbowBomb, 31},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(testing::Message() << int(each.a) << " and " << int(each.b));
        Restart();
        Play({.rows = Full()});
        board->AddPowerup(4, 4, each.a, 0);
        // None leaves the plain piece of the board as the partner, and the colour 3 differs from
        // the 0 of the first bomb.
        if (each.b != None) board->AddPowerup(5, 4, each.b, 3);
        Settle();
        ASSERT_TRUE(BombMixEffect::ContainsPair(PieceAt(4, 4)->chipType, PieceAt(5, 4)->chipType));
        EXPECT_THAT(ClearedBy([&] { Swap(4, 4, Side::Right); }), each.cells);
        Settle(60);
        EXPECT_EQ(game->MoveCount(), 29);
        EXPECT_FALSE(IsAnyPaused());
        for (auto& chip : board->Chips()) EXPECT_TRUE(chip->IsAtRest());
        game::SoundManager::Instance()->StopMusic();
        Wait(2);
        EXPECT_FALSE(IsAnythingLeft()) << "it would lie over the pieces";
    }
}

TEST_F(MixTest, EachPieceClearsItsPatternWhenItIsHit) {
    for (auto [kind, cells] :
         {std::pair(SimpleBomb, 13), {ColorHBomb, 9}, {ColorVBomb, 9}, {RainbowBomb, 28}, {CandyChip, 5}}) {
        SCOPED_TRACE(int(kind));
        Restart();
        Play({.rows = Full()});
        board->AddPowerup(4, 4, kind, 0);
        Settle();
        // The id of the hit chooses the colour for the rainbow bomb, which has no partner here: 27
        // green pieces and itself.
        EXPECT_EQ(ClearedBy([&] { board->SlotCrush(4, 4, {.fromCrushId = 3}); }), cells); // green
        Settle();
    }
}

// The opposite corner is 11.3 cells away.
TEST_F(MixTest, TwoRainbowBombsCoverTheBoardInTwelveRings) {
    Play({.rows = Full(), .cells = {{{4, 4}, "O11.3.H1"}}});
    board->AddPowerup(0, 0, RainbowBomb);
    board->AddPowerup(1, 0, RainbowBomb);
    Settle();
    Remember();
    Swap(1, 0, Side::Left);
    while (!IsCleared(0, 1)) Frames(1);
    // The count starts when the first ring clears. The twelfth comes eleven rings later, about 1.1
    // seconds at 0.1 each, so just the corner (8, 8) is left after 1.05 seconds and gone after
    // 1.15.
    Wait(1.05);
    EXPECT_EQ(Cleared(), 80);
    Wait(0.1);
    EXPECT_EQ(Cleared(), 81);
    EXPECT_FALSE(board->GetBlock(4, 4)) << "a drink opens for them too";
    Settle();
}

TEST_F(MixTest, ARainbowBombWithAPieceKeepsTheBoardBusyFromItsFirstStep) {
    Play({.rows = Full()});
    board->AddPowerup(4, 4, RainbowBomb);
    board->AddPowerup(0, 0, BringDownObject); // has no colour
    Settle();
    Swap(4, 4, Side::Right);
    bool wasIdle = false;
    for (int i = 0; i < 60 * 6; i++) {
        Frames(1);
        // The first two frames are skipped, as the swap only begins there. After that a single
        // idle frame within three seconds is enough to fail.
        wasIdle |= i > 1 && i < 60 * 3 && game->CanIWait();
    }
    EXPECT_FALSE(wasIdle);
    Settle();
}

// Else the star hits whatever has fallen there. It has the longest way here, from corner to corner.
TEST_F(MixTest, NothingFallsUntilTheLastStarHasCome) {
    std::vector<std::string> rows = Full();
    for (std::string& row : rows) std::ranges::replace(row, 'R', 'Y');
    // Two red pieces remain: (1, 0), which is swapped with the bomb, and (8, 8), to which the star
    // has to fly.
    rows.front()[8] = rows.back()[1] = 'R';
    Play({.rows = rows});
    board->AddPowerup(0, 0, RainbowBomb);
    Settle();
    KeptChip furthest = PieceAt(8, 8);
    Swap(0, 0, Side::Right);
    bool isHeld = false;
    for (int i = 0; i < 60 * 5 && furthest && !furthest.Get()->destroying; i++) {
        // Taken before each frame, so the last value is from just before the star destroys the
        // piece. The lock must still be held then.
        isHeld = game->IsLockDrop();
        Frames(1);
    }
    EXPECT_TRUE(isHeld);
}

TEST_F(MixTest, ALineBombHitAlongItsLineFiresAcross) {
    Play({.rows = Full()});
    board->AddPowerup(0, 4, ColorHBomb);
    board->AddPowerup(6, 4, ColorHBomb);
    Settle();
    Remember();
    board->SlotCrush(0, 4);
    for (int i = 0; i < 75; i++) Frames(1);
    // The second bomb lies in the row that the first one clears. Firing along that row again would
    // add nothing, so it must clear its column, x = 6, up to both ends.
    EXPECT_TRUE(IsCleared(6, 8) && IsCleared(6, 0));
    Settle();
}

TEST_F(MixTest, WhatIsToBeBroughtDownSurvivesAndLeavesAtItsGoal) {
    Play({.rows = {"RGB", "GBR", "RGB"},
          .cells = {{{1, 0}, ":BDE"}},
          .target = GoalTarget::BringDown,
          .goals = "N0D:1"});
    board->AddPowerup(1, 2, BringDownObject);
    Settle();
    board->SlotCrush(1, 2);
    Settle();
    EXPECT_EQ(PieceAt(1, 2)->chipType, ChipType::BringDown);
    // Clears the two pieces below the thing, so that it falls onto its goal at (1, 0).
    board->SlotCrush(1, 0);
    board->SlotCrush(1, 1);
    Settle(5);
    // Its goal is the only one, so the level may be over already. That is asked first, and the
    // piece is then not looked at.
    EXPECT_TRUE(game->isGameResult || PieceAt(1, 0)->chipType != ChipType::BringDown);
}

TEST_F(MixTest, TheBoardWaitsForNothingThatHasBeenBroughtDown) {
    Play({.rows = Full(),
          .cells = {{{4, 0}, ":BDE"}},
          .target = GoalTarget::BringDown,
          .goals = "N0D:2",
          .isFed = false});
    KeptChip thing = board->AddPowerup(4, 1, BringDownObject);
    Settle();
    PieceAt(4, 0)->HideChip(false);
    while (thing.Get()->Cell()) Frames(1);
    Wait(0.5); // its column comes down
    EXPECT_TRUE(game->CanIWait());
    Wait(2);
    EXPECT_EQ(game->goals->Remaining(CollectBlockType::BringDown), 1);
    EXPECT_EQ(game->goals->countOfEachTargetCountPreValue[size_t(CollectBlockType::BringDown)], 1);
}

// It rolls to the end of the row, and there the rainbow bomb goes off.
TEST_F(MixTest, ACandyWithARainbowBombLeavesWhatIsToBeBroughtDown) {
    Play({.rows = Full()});
    board->AddPowerup(4, 4, CandyChip);
    board->AddPowerup(5, 4, RainbowBomb);
    // It lies at the end of the row, where the candy stops and the rainbow bomb goes off.
    KeptChip thing = board->AddPowerup(8, 4, BringDownObject);
    Settle();
    Swap(4, 4, Side::Right);
    Settle(60);
    EXPECT_TRUE(thing && thing.Get()->Cell());
}

// The blockers take the hit as it rolls over them, and the pieces below stay.
TEST_F(MixTest, CandiesThatMeetOverABlockerLeaveNoPieceWithoutACell) {
    Play({.rows = Full(), .cells = {{{3, 4}, "R:O1"}, {{5, 4}, "R:O1"}}});
    for (int x : {2, 4, 6}) board->AddPowerup(x, 4, CandyChip);
    Settle();
    board->SlotCrush(4, 4, {.crushDir = Side::Top}); // to one side or the other
    // The search goes through the objects and not through the cells, as a piece that no cell knows
    // would be missed there.
    Settle(60);
    for (auto& chip : board->slotGroup->AllInChildren<Chip>())
        EXPECT_TRUE(chip->parentSlot) << "kind " << int(chip->chipType);
}

TEST_F(MixTest, ALargeCandyRollsAlongAnEdge) {
    struct Case {
        int x, y;
        Side side;
        int farX, farY; // a cell of the edge, at the other end
    };
    // A large candy is three cells wide, so along an edge one of its lanes lies outside the board.
    // The lane on the edge itself must still be cleared to the far end.
    const Case cases[] = {{0, 3, Side::Top, 0, 8},
                          {8, 5, Side::Bottom, 8, 0},
                          {3, 0, Side::Right, 8, 0},
                          {5, 8, Side::Left, 0, 8}};
    for (const Case& each : cases) {
        SCOPED_TRACE(testing::Message() << "from " << each.x << ", " << each.y);
        Restart();
        Play({.rows = Full()});
        board->AddPowerup(each.x, each.y, CandyChip);
        board->AddPowerup(each.x + Utils::SideOffsetX(each.side), each.y + Utils::SideOffsetY(each.side),
                          CandyChip);
        Settle();
        Remember();
        Swap(each.x, each.y, each.side);
        Settle(60);
        EXPECT_TRUE(IsCleared(each.farX, each.farY));
    }
}

// All of its first cells, although their right side comes last, or those that are left of its way.
TEST_F(MixTest, ALargeCandySpreadsJellyFromWhereItTouchesSome) {
    // The jelly lies at x = 5, the right side of the candy's way down. At y = 4 it is under the
    // first cells, so 18 cells from y = 5 down get painted. At y = 2 it is nine.
    for (auto [jelly, top] : {std::pair(4, 5), {2, 2}}) {
        Restart();
        Play({.rows = Full(), .target = GoalTarget::Jelly, .goals = "J:81"});
        for (auto& [key, slot] : board->slots) slot->IsPaintedJelly = false;
        At(5, jelly)->IsPaintedJelly = true;
        board->AddPowerup(4, 4, CandyChip);
        board->AddPowerup(4, 5, CandyChip);
        Settle();
        Swap(4, 5, Side::Bottom);
        Settle(60);
        for (int x = 3; x <= 5; x++)
            for (int y = 0; y <= top; y++) EXPECT_TRUE(At(x, y)->IsPaintedJelly) << x << ", " << y;
    }
}

// A row of eight pieces, and the bomb itself.
TEST_F(MixTest, ABombScoresForItselfToo) {
    Play({.rows = {"RGBRGBRGB", "GBRGBRGBR"}, .goals = "O1:1", .isFed = false});
    board->AddPowerup(4, 0, ColorHBomb, 0);
    Settle();
    int before = game->Score();
    board->SlotCrush(4, 0);
    Wait(0.8);
    // Eight pieces and the bomb count 60 each, 540 together, and the bomb adds 120 of its own.
    EXPECT_EQ(game->Score() - before, 9 * 60 + 120);
}

// Else it wears it for ever, also when it comes again.
TEST_F(MixTest, ABombThatGoesOffAsItIsMadeGivesBackWhatItCameIn) {
    Play({.rows = Full()});
    auto bomb = board->AddPowerup(4, 4, SimpleBomb, 0);
    const auto pictures = [&] { return bomb->object->Children().size(); };
    const size_t worn = pictures();
    // After two frames the bomb is still in the making and wears one picture more than it keeps.
    Frames(2);
    board->SlotCrush(4, 4);
    Settle();
    // The bomb's object is still there after it went off, so its pictures can be counted: the
    // extra one must be gone.
    EXPECT_EQ(pictures(), worn - 1);
}

} // namespace
