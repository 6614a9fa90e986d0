/*
 * Checks the board's geometry on small boards written as text: conversion between cells and local
 * positions, areas of effect, walks along a line, and the disco ball's choice of color. Holes and
 * edges appear throughout, since the results must contain only existing cells.
 */
#include <gmock/gmock.h>

#include "match3/board_text.h"

namespace ZVMatch3 {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> Positions(const std::vector<Slot*>& slots) {
    std::vector<std::string> positions;
    for (const Slot* slot : slots) positions.push_back(slot->position.ToString());
    return positions;
}

std::string Rows(int count, const std::string& row) {
    std::string rows;
    for (int i = 0; i < count; i++) rows += row + "\n";
    return rows;
}

TEST(Geometry, CentresTheBoard) {
    TestBoard test(Rows(9, ". . . . . . . . ."));
    // With nine cells a side the middle cell, 4, lies at the origin, so local = cell - 4.
    EXPECT_EQ(test.game.LocalPositionOfCenter({0, 0}), engine::Vec3(-4, -4, 0));
    EXPECT_EQ(test.game.LocalPositionOfCenter({8, 8}), engine::Vec3(4, 4, 0));
    EXPECT_EQ(test.game.ClosestBoardPositionFromLocalPosition({-4.4f, -3.6f, 0}), (IntVector2{0, 0}));
    // Adding 4 gives -0.4 and 0.4. Rounding down yields -1 and 0, while the closest cell above is
    // 0 for both.
    EXPECT_EQ(test.game.BoardPositionFromLocalPosition({-4.4f, -3.6f, 0}), (IntVector2{-1, 0}));
    // Adding 4 gives 0.5 and 1.5, which round to 0 and 2.
    EXPECT_EQ(test.game.BoardPositionFromLocalPositionRound({-3.5f, -2.5f, 0}),
              (IntVector2{0, 2})); // to even
}

TEST(Geometry, AreasHoldOnlyCellsThatExist) {
    TestBoard test(Rows(9, ". . . . . . . . ."));
    Match3Game& game = test.game;
    // The bomb reaches two steps, counted along the axes: 1 + 4 + 8 = 13 cells. In a corner only 3
    // + 2 + 1 = 6 of them are on the board.
    EXPECT_EQ(game.GetAreaOfEffect(ChipType::Bomb, {4, 4}).size(), 13u);
    EXPECT_EQ(game.GetAreaOfEffect(ChipType::Bomb, {0, 0}).size(), 6u);
    EXPECT_EQ(game.GetAreaOfEffect(ChipType::SeekingMissle, {0, 4}).size(), 4u);
    EXPECT_EQ(game.GetAreaOfEffect(ChipType::VerticalRocket, {3, 4}).size(), 9u);
    EXPECT_THAT(game.GetAreaOfEffect(ChipType::DiscoBall, {4, 4}), IsEmpty());
    // Three full rows and three full columns hold 27 + 27 cells, less the 9 counted twice.
    EXPECT_EQ(game.GetCross({4, 4}, 1).size(), 45u);
}

TEST(Geometry, AreasGoAroundHolesColumnByColumn) {
    TestBoard holes(". . .\n. # .\n. . .");
    EXPECT_THAT(Positions(holes.game.GetCrossArea({1, 1}, 1)),
                ElementsAre("(0,1)", "(1,0)", "(1,2)", "(2,1)"));
    EXPECT_THAT(Positions(holes.game.GetCross({0, 0}, 0)),
                ElementsAre("(0,0)", "(0,1)", "(0,2)", "(1,0)", "(2,0)"));
    EXPECT_EQ(holes.game.GetArea({1, 1}, 5).size(), 8u);
}

TEST(Geometry, WalksOverHoles) {
    TestBoard test("# . # . #");
    EXPECT_EQ(test.game.FirstSlotOnDirection({0, 0}, {1, 0}), &test.At(1, 0));
    EXPECT_EQ(test.game.FirstSlotOnDirection({4, 0}, {1, 0}), nullptr);
    EXPECT_EQ(test.game.LastSlotOnDirection(&test.At(1, 0), {1, 0}), &test.At(3, 0));
    EXPECT_EQ(test.game.LastSlotOnDirection(&test.At(1, 0), {-1, 0}), &test.At(1, 0));
    // Holes count as steps here: from x = 1 it is three to the edge at x = 4.
    EXPECT_EQ(test.game.SlotsDistanceToEndOfBoard({1, 0}, {1, 0}), 3);
    EXPECT_EQ(test.game.SlotsDistanceToEndOfBoard({1, 0}, {-1, 0}), 1);
}

TEST(Geometry, ADiscoBallTakesTheCommonestColorThatItCanReach) {
    TestBoard test("B B R\n"
                   "R G B\n"
                   "R d G");
    // Red and Blue have three pieces each, so the tie goes to Red, met first at (0, 0).
    EXPECT_EQ(test.game.BestItemColorForDiscoBomb(false), ItemColor::Red); // the first from below
    EXPECT_THAT(Positions(test.game.SlotsInDiscoBallDestroy(ItemColor::Red, false)),
                ElementsAre("(0,0)", "(0,1)", "(2,2)"));
    Lock lock({.isAvailableForDiscoBombSuspended = true});
    // With this cell out of reach Red drops to two pieces, and Blue leads with three.
    lock.LockSlot(&test.At(0, 0));
    EXPECT_EQ(test.game.BestItemColorForDiscoBomb(false), ItemColor::Blue);
    lock.LockSlots(test.board.sortedSlotsUpdateList);
    EXPECT_EQ(test.game.BestItemColorForDiscoBomb(false), ItemColor::Red); // for want of any
}

} // namespace
} // namespace ZVMatch3
