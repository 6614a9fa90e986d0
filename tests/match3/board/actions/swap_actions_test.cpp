/*
 * Follows a swap from the request to its effects: the way a piece is seen to travel, the cells
 * that a mix of two powerups hits, and what happens to effects and bolts that a preview has made
 * ready. The fakes record calls as they come, the longest distance or whether something was
 * executed, cancelled or removed, because a board that has settled no longer shows them.
 */
#include <algorithm>
#include <gmock/gmock.h>

#include "match3/effect_board.h"
#include "match3/played_board.h"

namespace ZVMatch3 {
namespace {

struct PieceView : engine::Component, TransformView {
    // Takes the centre of the cell when the piece gets this view, so the first distance isn't
    // measured from the origin. The test then copies the position to start before it swaps.
    void OnAddedToSlotComponent(SlotComponent& piece) override {
        position = piece.slot->LocalPositionOfCenter();
    }
    engine::Vec3 LocalPosition() const override { return position; }
    void SetLocalPosition(engine::Vec3 to) override {
        position = to;
        way = std::max(way, glm::distance(to, start));
    }
    void SetBrightness(float to) override { brightness = to; }

    engine::Vec3 position{0}, start{0};
    float way = 0; // the longest from its start
    float brightness = 1;
};

TEST(SwapActions, PiecesAreSeenToMoveAndToComeBack) {
    for (IntVector2 to : {IntVector2{1, 2}, {0, 3}}) { // a neighbour it doesn't match, and no cell at all
        PlayedBoard test("R G B Y\n"
                         "G R Y B\n"
                         "P P B P");
        Chip* chip = test.ChipAt(0, 2);
        PieceView view;
        chip->Add(&view);
        view.start = view.position;
        test.Swap({0, 2}, to);
        EXPECT_EQ(view.brightness, 2);
        ASSERT_TRUE(test.Settle());
        // A swap that makes no match travels one whole cell and returns, which gives 1. Towards
        // {0, 3}, above the top row, the piece is only nudged by 0.15.
        EXPECT_NEAR(view.way, to.y == 2 ? 1 : 0.15f, 1e-4f);
        EXPECT_EQ(view.position, view.start);
        EXPECT_EQ(view.brightness, 1);
    }
}

// Three pieces are wanted, in corners.
TEST(SwapActions, MixesHitAllThatTheyPromise) {
    struct Case {
        const char* pair;
        int cells;
    };
    // Cells hit out of 81, each counted once: a row and a column share one cell, 9 + 9 - 1 = 17,
    // and three of each share nine, 27 + 27 - 9 = 45.
    const Case cases[] = {
        {"h v", 17},        // a row and a column
        {"v b", 45},        // three of each
        {"b b", 49},        // seven by seven
        {"d d", 81},        // the whole board
        {"m m", 5 + 3},     // the take-off, and three targets
        {"b m", 5 + 6},     // the take-off, and a bomb on a target
        {"m h", 5 + 9},     // or a rocket
        {"d b", 1 + 3 * 6}, // the ball's cell, and a bomb for each piece
        {"m d", 1 + 3 * 3}, // or a missile
    };
    // Three filler rows above and below the middle one make nine rows with the two edges, so the
    // pair lies at (4,4) and (5,4).
    const std::string row = "u u u u u u u u u\n", rows = row + row + row;
    for (const Case& each : cases) {
        SCOPED_TRACE(each.pair);
        EffectBoard test("R u u u u u u u u\n" + rows + "u u u u " + each.pair + " u u u\n" + rows +
                         "R u u u u u u u R");
        // Asks for ten reds where there are three, so they stay wanted throughout and the goal
        // isn't reached.
        LevelDefinition level{.goals = {10, {{.itemColor = ItemColor::Red, .collectCount = 10}}}};
        test.game.goals.Init(level, test.game);
        ASSERT_TRUE(test.game.TrySwitchSlots({4, 4}, {5, 4}, true));
        test.RunToEnd();
        EXPECT_EQ(test.board.userMovesCount, 1);
        // Cells that nothing has hit are marked with a dash, so the rest are the hits.
        EXPECT_EQ(81 - std::ranges::count(test.Hits(), '-'), each.cells);
        EXPECT_FALSE(test.ChipAt(4, 4) || test.ChipAt(5, 4)) << "they are used up";
    }
}

struct PreparedEffect : IAffectorExportAction {
    explicit PreparedEffect(const Slot& target) : target(target) {}
    // Counts only if the cell is free to be destroyed at that moment, so a count of 1 also shows
    // that the swap has let go of it.
    void Execute() override { executed += !target.IsDestroySuspended(); }
    void OnCancel() override { cancelled++; }
    const Slot& target;
    int executed = 0, cancelled = 0;
};

TEST(SwapActions, WhatThePreviewHasPreparedTakesThePlaceOfTheSwap) {
    PlayedBoard test("d b\nP P");
    SwitchSlotsArguments arguments{.pos1 = {0, 1}, .pos2 = {1, 1}, .instant = true};
    auto effect = std::make_shared<PreparedEffect>(test.At(0, 1));
    arguments.GetAffectorExport().AddAction(effect);
    ASSERT_TRUE(test.game.TrySwitchSlots(arguments));
    arguments.Clear(); // as the input does with what the move didn't take
    test.Frames(1);
    EXPECT_EQ(effect->executed, 1);
    // The arguments were cleared after the swap, yet nothing was cancelled: the effect had already
    // passed to the move.
    EXPECT_EQ(effect->cancelled, 0);
    EXPECT_EQ(test.board.userMovesCount, 1);
    // The prepared effect changes nothing, so an untouched board shows that the usual mix of ball
    // and bomb didn't run as well.
    EXPECT_EQ(BoardText(test.game), "d b\nP P\n");
}

struct Bolt : engine::Component, LightingBolt {
    void RemoveFromGame() override { isRemoved = true; }
    bool isRemoved = false;
};

TEST(SwapActions, ADiscoBallGoesOnWithTheBoltsOfItsPreview) {
    PlayedBoard test("d R\nP R");
    Bolt bolt;
    auto bolts = std::make_shared<LightingBolts>(LightingBolts{&bolt});
    ASSERT_TRUE(test.game.TrySwitchSlots({.pos1 = {0, 1}, .pos2 = {1, 1}, .instant = true, .bolts = bolts}));
    // The caller clears away its bolts after the swap, but this one now belongs to the ball's
    // action and has to stay until that is done with it.
    RemoveFromGame(*bolts);
    EXPECT_FALSE(bolt.isRemoved);
    test.Frames(65);
    EXPECT_TRUE(bolt.isRemoved) << "half of the time has passed in the preview";
}

} // namespace
} // namespace ZVMatch3
