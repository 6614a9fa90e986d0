/*
 * Tests the level editor's tools on small levels built in code: growing and trimming, filling with
 * random pieces, counting test results, and the arrows of a cell. Growing and trimming are checked
 * as a pair, where one has to undo the other. The last test needs a scene, as it reads which
 * arrows of an instantiated cell are active.
 */
#include <set>

#include "engine/json.h"
#include "match3/view/editor/level_editing.h"
#include "match3/view/editor/level_editor_slot.h"
#include "match3/view/editor/test_executor.h"
#include "match3_view/views_test.h"

namespace ZVMatch3 {
namespace {

// The cells come as EnsureSizeAndInit leaves them, which trimming regards as empty. A test that
// needs cells to stay turns them into PlayingSpace first.
LevelDefinition LevelOf(int width, int height) {
    LevelDefinition level;
    level.size = {width, height};
    level.EnsureSizeAndInit();
    return level;
}

TEST(LevelEditing, AllThatStandsOnTheCellsMovesWithThem) {
    LevelDefinition level = LevelOf(4, 5);
    // With each cell in play, trimming has to stop at exactly 4 by 5.
    for (SlotDefinition& slot : level.slots) slot.slotType = SlotType::PlayingSpace;
    level.GetSlot({1, 2})->boxLevel = 2;
    level.generatorSetups = {{.position = {1, 4}, .chips = {{ItemColor::Blue}}}};
    level.tutorialMatches = {
        {.matchingSlots = {{0, 0}, {1, 0}}, .slotToSwipe = {2, 0}, .exchangeSlot = {2, 1}}};
    level.burriedElements.elements = {{.position = {0, 1}, .size = {1, 1}}};
    level.monsterElements.elements = {{.position = {2, 3}, .size = {2, 2}}};
    // The text holds the whole level, so the later comparisons also notice changes in members that
    // aren't checked one by one.
    const std::string before = engine::ToJson(level);

    // The margin is added on both sides: 4 + 2 * 1 = 6 wide and 5 + 2 * 2 = 9 high. What stood at
    // (x, y) is now at (x + 1, y + 2), so the box goes from (1, 2) to (2, 4).
    GrowLevel(level, {1, 2});
    EXPECT_EQ(level.size.width, 6);
    EXPECT_EQ(level.size.height, 9);
    EXPECT_EQ(level.GetSlot({2, 4})->boxLevel, 2);
    // The new margin has to be empty, or TrimLevel couldn't take it away again.
    EXPECT_EQ(level.GetSlot({0, 0})->slotType, SlotType::Empty);
    EXPECT_EQ(level.generatorSetups[0].position, (IntVector2{2, 6}));
    const auto& lesson = level.tutorialMatches[0];
    EXPECT_EQ(lesson.matchingSlots[1], (IntVector2{2, 2}));
    EXPECT_EQ(lesson.slotToSwipe, (IntVector2{3, 2}));
    EXPECT_EQ(lesson.exchangeSlot, (IntVector2{3, 3}));
    EXPECT_EQ(level.burriedElements.elements[0].position, (IntVector2{1, 3}));
    EXPECT_EQ(level.monsterElements.elements[0].position, (IntVector2{3, 5}));

    TrimLevel(level);
    EXPECT_EQ(engine::ToJson(level), before);
    TrimLevel(level); // fits already
    EXPECT_EQ(engine::ToJson(level), before);
}

TEST(LevelEditing, AnEmptyLevelIsTrimmedToThreeByThree) {
    LevelDefinition level = LevelOf(7, 9);
    TrimLevel(level);
    EXPECT_EQ(level.size.width, 3);
    EXPECT_EQ(level.size.height, 3);
    EXPECT_EQ(level.slots.size(), 9);
}

TEST(LevelEditing, CellsGetTheColoursThatTheLevelPlaysWith) {
    const engine::App app;
    LevelDefinition level = LevelOf(5, 5);
    for (SlotDefinition& slot : level.slots) slot.slotType = SlotType::PlayingSpace;
    for (ItemColor color : {ItemColor::Red, ItemColor::Green, ItemColor::Orange})
        level.generationSettings.chipSettings.push_back({.itemColor = color, .weight = 1});
    PopulateBoardRandom(level);
    std::set<ItemColor> colors;
    for (const SlotDefinition& slot : level.slots) colors.insert(slot.itemColor);
    // Comparing sets catches both a colour that the level doesn't have and one of its three that
    // never turned up on the 25 cells.
    EXPECT_EQ(colors, (std::set{ItemColor::Red, ItemColor::Green, ItemColor::Orange}));
}

TEST(LevelEditing, SeriesAreCountedByMoves) {
    const GameResults results{
        .gameResults = {{.numberOfMoves = 17}, {.numberOfMoves = 12}, {.numberOfMoves = 17}}};
    // Each line has a number of moves and how many games took so many. They are sorted by moves:
    // 12 comes first though a game of 17 was played before it.
    EXPECT_EQ(TestExecutor::Histogram(results), "12,1\n17,2\n");
}

using LevelEditorCell = ViewsTest;

TEST_F(LevelEditorCell, ArrowsTellWhereElseThanDownPiecesGo) {
    auto cell = engine::Instantiate(EditorSlot, &root);
    // The same cell is set up again for each case, so arrows left over from the case before would
    // show up in the text. The marks come in the fixed order ^v<>, whatever the order of the
    // settings.
    const auto arrows = [&](SlotGravitySettings gravity) {
        cell->Init({}, {.gravitySettings = gravity, .slotType = SlotType::PlayingSpace});
        std::string shown;
        for (const auto& [arrow, mark] : {std::pair{cell->upArrow, '^'},
                                          {cell->downArrow, 'v'},
                                          {cell->leftArrow, '<'},
                                          {cell->rightArrow, '>'}})
            if (arrow->IsActive()) shown += mark;
        return shown;
    };
    // Falling straight down is the normal case and gets no arrow. Down is drawn only beside
    // another way, or in a colour of its own when pieces can jump.
    EXPECT_EQ(arrows({.down = true}), "");
    EXPECT_EQ(arrows({.down = true, .left = true}), "v<");
    EXPECT_EQ(arrows({.down = true, .canJumpWithGravity = true}), "v");
    EXPECT_EQ(cell->coloredGravityImages[0]->color, cell->jumpGravityColor);
    // With no way out of the cell, all four arrows light up in red as a warning.
    EXPECT_EQ(arrows({.down = false}), "^v<>"); // pieces get stuck
    EXPECT_EQ(cell->coloredGravityImages[0]->color, (engine::Color{1, 0, 0, 1}));
}

} // namespace
} // namespace ZVMatch3
