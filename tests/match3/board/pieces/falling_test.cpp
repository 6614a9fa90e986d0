/*
 * Runs the cells of small boards step by step and checks where pieces go, how fast, and when they
 * come to rest. A test builds a board, sets the tuning, changes cells if it needs to, connects
 * gravity, and then steps. Steps of very different length are used, because the result must not
 * depend on the frame rate. The later tests look at the graph of cells behind the movement:
 * portals, jumps, loops, the search for a piece further up, and the order of updates.
 */
#include <gmock/gmock.h>

#include "match3/board/settings/match3_settings.h"
#include "match3/board_text.h"
#include "match3/mechanics/wall_blocker.h"
#include "match3/seen_board.h"

// How pieces move from cell to cell.

namespace ZVMatch3 {
namespace {

using testing::ElementsAre;

struct FallingTest : testing::Test {
    // A piece gains 10 a second, from 1 to 20 cells a second.
    static void Tune() {
        // Both ends of each range are equal, which leaves a single value, so the distances below
        // can be worked out exactly.
        Match3Settings::Instance().gravitySettings = {
            .maxVelocity = 20, .gravityRange = {10, 10}, .minVelocityRange = {1, 1}};
        PipeSettings& pipes = Match3Settings::Instance().pipeSettings;
        pipes.gravity = 10;
        pipes.minVelocity = 4;
        pipes.maxVelocity = 12;
        pipes.maxContinueVelocity = 8;
    }

    // What the game does with the cells in a step.
    static void Step(TestBoard& test, float deltaTime = 1 / 60.0f) {
        // Time and frame index move on before any cell is updated, so all cells of a step see the
        // same values. The cells are updated in the order of the sorted list.
        test.board.currentTime += deltaTime;
        test.board.currentFrameIndex++;
        for (Slot* slot : test.board.sortedSlotsUpdateList) slot->OnUpdate(deltaTime);
    }
    static bool IsMoving(TestBoard& test) {
        for (Slot* slot : test.board.sortedSlotsUpdateList)
            if (slot->IsMoving()) return true;
        return false;
    }
    // True if everything came to rest.
    static bool Settle(TestBoard& test, float deltaTime = 1 / 60.0f) {
        // A step is quiet if nothing moves and the board's text stays the same; the text catches a
        // change that leaves no piece moving. Two quiet steps in a row are needed, and after 1000
        // steps the board counts as restless.
        for (int i = 0, quietSteps = 0; i < 1000; i++) {
            std::string before = BoardText(test.game);
            Step(test, deltaTime);
            quietSteps = IsMoving(test) || before != BoardText(test.game) ? 0 : quietSteps + 1;
            if (quietSteps == 2) return true;
        }
        return false;
    }
};

// Does nothing but give the answers it was built with, so a test can choose what its cell forbids.
struct Cover : SlotComponent {
    explicit Cover(const SlotAnswers& answers) : SlotComponent(ComponentKind::Other, 100, answers) {}
};
// Nothing passes it, comes in or moves out.
constexpr SlotAnswers Closed{.isSlotGravitySuspended = true,
                             .isMoveIntoSlotSuspended = true,
                             .isPreventingGravity = true,
                             .isPreventingOtherChipsToFallIntoSlot = true};

TEST_F(FallingTest, StartsSlowlyAndGainsSpeedOnceInAStep) {
    TestBoard test("R\n.\n.\n.\n.\n.\n.\n.\n.\n.\n.\n.\n.\n.");
    Tune();
    test.ConnectGravity();
    Chip* chip = test.ChipAt(0, 13);
    // With no time passing the piece already belongs to the cell below, though it has yet to
    // travel. While it is on its way, that cell can be neither swapped nor matched.
    Step(test, 0); // it sets off
    EXPECT_EQ(chip->slot, &test.At(0, 12));
    EXPECT_TRUE(test.At(0, 12).IsSlotSwapSuspended() && test.At(0, 12).IsSlotMatchingSuspended());
    // Speed grows first, then the piece moves: 1 + 10 * 0.1 = 2 cells a second, and 2 * 0.1 = 0.2
    // cells.
    Step(test, 0.1f);
    EXPECT_FLOAT_EQ(chip->physics.currentPosition.y, test.At(0, 13).LocalPositionOfCenter().y - 0.2f);

    Step(test, 0.8f); // 10 a second, so 8 cells further
    EXPECT_FLOAT_EQ(chip->physics.Speed(), 10);
    EXPECT_FLOAT_EQ(chip->physics.currentPosition.y, test.At(0, 13).LocalPositionOfCenter().y - 8.2f);
    // It started at 13 and is now at 13 - 8.2 = 4.8, past the centre of cell 5, so it belongs to
    // cell 4.
    EXPECT_EQ(chip->slot, &test.At(0, 4));
}

TEST_F(FallingTest, OneSecondIsOneStepOfGravity) {
    TestBoard test("R\n.\n.\n.\n.\n.\n.\n.\n.\n.\n.\n.\n.\n.");
    Tune();
    test.ConnectGravity();
    Chip* chip = test.ChipAt(0, 13);
    Step(test, 0);
    // The speed becomes 1 + 10 * 1 = 11 and the piece goes 11 cells, from 13 to 2. Gravity must
    // not be added again for each cell it passes in the step.
    Step(test, 1);
    EXPECT_FLOAT_EQ(chip->physics.Speed(), 11);
    EXPECT_NEAR(chip->physics.currentPosition.y, test.At(0, 2).LocalPositionOfCenter().y, 1e-4f);
}

TEST_F(FallingTest, StartsAnewAfterARest) {
    TestBoard test("R\n.\n.\n.\n.");
    Tune();
    test.ConnectGravity();
    Lock lock({.isSlotGravitySuspended = true});
    lock.LockSlot(&test.At(0, 1));
    Chip* chip = test.ChipAt(0, 4);
    EXPECT_TRUE(Settle(test, 0.1f));
    EXPECT_EQ(chip->slot, &test.At(0, 2));
    // A piece at rest keeps its last speed, so setting off has to reset it. Had it not been reset,
    // the speed at the end would be above 2 instead of 1 + 10 * 0.1.
    EXPECT_GT(chip->physics.Speed(), 2);
    Step(test);
    lock.UnlockAll();
    Step(test, 0);
    Step(test, 0.1f);
    EXPECT_FLOAT_EQ(chip->physics.Speed(), 2);
}

TEST_F(FallingTest, AColumnFillsUpBelowItsGenerator) {
    for (float deltaTime : {1 / 60.0f, 0.4f, 166.0f}) { // also as fast as tests of levels play
        TestBoard test(".\n.\n.\n.\n.");
        Tune();
        test.ConnectGravity();
        // Six colours for five cells: the first one made ends at the bottom, and Orange is never
        // used because the generator stops when the column is full.
        GeneratorSetup colors{.chips = {{ItemColor::Red},
                                        {ItemColor::Green},
                                        {ItemColor::Blue},
                                        {ItemColor::Red},
                                        {ItemColor::Yellow},
                                        {ItemColor::Orange}}};
        Slot& generator = test.At(0, 4);
        generator.canGenerateChip = true;
        generator.generatorSetup = &colors;

        // A very short step, so that the new piece has hardly left its starting place one cell
        // above the generator.
        Step(test, 0.01f);
        ASSERT_TRUE(test.ChipAt(0, 4)); // it comes in from outside
        EXPECT_GT(test.ChipAt(0, 4)->physics.currentPosition.y, generator.LocalPositionOfCenter().y + 0.9f);

        EXPECT_TRUE(Settle(test, deltaTime));
        EXPECT_EQ(BoardText(test.game), "Y\nR\nB\nG\nR\n");
        EXPECT_EQ(generator.createdChips, 5);
    }
}

TEST_F(FallingTest, ANewPieceIsFirstSeenAboveItsCell) {
    SeenBoard test(".");
    test.AddPool<SeenTransform>(PieceType::Chip);
    Slot& slot = test.At(0, 0);
    slot.canGenerateChip = true;
    test.ConnectGravity();
    // Called directly instead of through a step, so the view is checked where it was created,
    // before any movement.
    slot.ApplySlotGravity();
    ASSERT_TRUE(test.ChipAt(0, 0));
    EXPECT_EQ(test.ChipAt(0, 0)->View()->LocalPosition(), test.game.LocalPositionOfCenter({0, 1}));
}

TEST_F(FallingTest, AHeldGeneratorMakesNothing) {
    TestBoard test(".");
    Tune();
    test.At(0, 0).canGenerateChip = true;
    // Either flag must be enough on its own, so each gets its own lock, which ends with the turn
    // of the loop.
    for (LockFlags flags : {LockFlags{.isSlotGravitySuspended = true}, {.isChipGeneratorSuspended = true}}) {
        Lock lock(flags);
        lock.LockSlot(&test.At(0, 0));
        Step(test);
        EXPECT_EQ(BoardText(test.game), ".\n");
        EXPECT_EQ(test.At(0, 0).createdChips, 0);
    }
}

TEST_F(FallingTest, FlowsDiagonallyOnlyWhereNothingComesFromAbove) {
    struct Case {
        const char* name;
        bool isGeneratorAbove, isClosed;
        const char* result;
    };
    // The piece at (0, 1) stands on a hole and can only leave diagonally, to (1, 0). It must stay
    // if a generator above that cell can still fill it, even one that is held for now. A closed
    // cell between them cuts the generator off, and the piece may go.
    for (const Case& each : {Case{"covered", false, true, ". ?\n# R\n"},
                             {"a generator is cut off", true, true, ". ?\n# R\n"},
                             {"nothing above", false, false, ". .\n# R\n"},
                             {"a generator will fill it", true, false, "R .\n# .\n"}}) {
        SCOPED_TRACE(each.name);
        TestBoard test("R .\n# .");
        Tune();
        test.ConnectGravity();
        Slot& above = test.At(1, 1);
        if (each.isClosed) above.AddComponent(test.board.New<Cover>(Closed));
        above.canGenerateChip = each.isGeneratorAbove;
        Lock lock({.isChipGeneratorSuspended = true}); // it will, but not yet
        lock.LockSlot(&above);
        Settle(test);
        EXPECT_EQ(BoardText(test.game), each.result);
    }
}

TEST_F(FallingTest, WallsCloseDiagonalsAndHolesDoNot) {
    struct Case {
        const char* board;
        std::vector<std::pair<IntVector2, IntVector2>> walls; // cell and side
        bool isOpen;
    };
    const IntVector2 right{1, 0}, down{0, -1}, left{-1, 0}, up{0, 1};
    // The diagonal from (0, 1) to (1, 0) has two ways round its corner, over (1, 1) or over (0,
    // 0). One open way is enough. It closes when both ways are blocked and at least one of them by
    // a wall; two holes alone leave it open.
    for (const Case& each : std::vector<Case>{
             {". .\n. .", {}, true},
             {". #\n# .", {}, true}, // both ways are cut, but no wall has a part in it
             {". .\n. .", {{{0, 1}, right}}, true},
             {". .\n. .", {{{0, 1}, right}, {{0, 1}, down}}, false},
             {". .\n. .", {{{1, 0}, up}, {{1, 0}, left}}, false},
             {". .\n. .", {{{1, 1}, down}, {{0, 1}, down}}, false},
             {". #\n. .", {{{0, 0}, up}}, false}, // a hole one way, a wall the other
         }) {
        TestBoard test(each.board);
        for (auto [cell, side] : each.walls)
            test.At(cell.x, cell.y).AddComponent(test.board.New<WallBlocker>(side));
        bool isOpen = false;
        // No step is run: the cell is asked for its targets, and a diagonal one is of type
        // Sandflow.
        for (const MoveToSlot& target : test.At(0, 1).AllMoveToSlots())
            isOpen |= target.type == MoveToSlotType::Sandflow && target.slot == &test.At(1, 0);
        EXPECT_EQ(isOpen, each.isOpen) << each.board << each.walls.size();
    }
}

TEST_F(FallingTest, GoesThroughAPortal) {
    // The left column ends in a portal to the top of the right one.
    TestBoard test("R .\n. .\n. .");
    Tune();
    // Portals are set before gravity is connected, since connecting works out from them which
    // cells feed a cell and how far it is from the end.
    test.At(0, 0).portalDestinationSlots = {&test.At(1, 2)};
    test.ConnectGravity();
    Chip* chip = test.ChipAt(0, 2);
    EXPECT_TRUE(Settle(test));
    EXPECT_EQ(BoardText(test.game), ". .\n. .\n. R\n");
    EXPECT_FLOAT_EQ(chip->physics.currentPosition.y, test.At(1, 0).LocalPositionOfCenter().y);
}

TEST_F(FallingTest, JumpsOverAGap) {
    TestBoard gap("R\n#\n#\nG\n.");
    Tune();
    Slot& top = gap.At(0, 4);
    // The list of landing cells is worked out from the cell's own gravity. The piece can land at
    // (0, 1) once G has dropped out of it, so both move down and keep their order.
    top.jumpDestinationSlots = top.gravity.FindSlotsToWhichCanJumpTo(top.position, gap.game);
    gap.ConnectGravity();
    EXPECT_TRUE(Settle(gap));
    EXPECT_EQ(BoardText(gap.game), ".\n#\n#\nR\nG\n");
}

// A piece can run in a circle for ever; a step must end all the same, however long it is.
TEST_F(FallingTest, AStepEndsOnARingOfPortals) {
    TestBoard test("R . .");
    Tune();
    // Each cell leads to the next, and the last back to the first.
    for (int x = 0; x < 3; x++) test.At(x, 0).portalDestinationSlots = {&test.At((x + 1) % 3, 0)};
    Slot& start = test.At(0, 0);
    for (int i = 0; i < 3; i++) Step(test, 166);
    EXPECT_TRUE(IsMoving(test));

    // Following the path must stop when it comes round to a cell it has seen, so it holds each of
    // the three once.
    StatsToBottom stats;
    stats.Fill(&start);
    EXPECT_EQ(stats.pathSlots.size(), 3u);
}

TEST_F(FallingTest, APieceThatComesFromNowhereIsAtRestAtOnce) {
    TestBoard test(".");
    Tune();
    test.At(0, 0).gravity = {}; // so there is no outside
    test.At(0, 0).canGenerateChip = true;
    GeneratorSetup colors{.chips = {{ItemColor::Red}}};
    test.At(0, 0).generatorSetup = &colors;
    // If the new piece waited for a way in that doesn't exist, the board would never settle.
    EXPECT_TRUE(Settle(test));
}

TEST_F(FallingTest, ALockStopsAPieceOnItsWay) {
    TestBoard test("R\n.");
    Tune();
    test.ConnectGravity();
    Step(test);
    Lock lock({.isChipGravitySuspended = true});
    // After one step the piece belongs to the lower cell, so that is the one to lock. It stops
    // where it is, between the cells, and goes on once the lock is gone.
    lock.LockSlot(&test.At(0, 0));
    float y = test.ChipAt(0, 0)->physics.currentPosition.y;
    Step(test, 1);
    EXPECT_EQ(test.ChipAt(0, 0)->physics.currentPosition.y, y);
    lock.UnlockAll();
    EXPECT_TRUE(Settle(test));
}

// With many ways to a cell, each must be looked at once: there are 3^30 routes here.
TEST_F(FallingTest, ManyWaysToACellCostNoMoreThanOne) {
    std::string rows;
    for (int y = 0; y < 9; y++) rows += ". . . . . . . . .\n";
    TestBoard test(rows);
    // Gravity in all four directions joins neighbours both ways, so the graph is full of loops and
    // the searches must remember where they have been.
    for (Slot* slot : test.board.sortedSlotsUpdateList)
        slot->gravity = {.up = true, .down = true, .left = true, .right = true};
    engine::LogCapture log;
    test.ConnectGravity();
    // With no piece and no generator on the board, the search has to run through all the cells it
    // can reach before it can say no.
    EXPECT_FALSE(Slot::IsReacheableByGeneratorOrChip(&test.At(4, 4)));
    EXPECT_EQ(Slot::FirstReacheableChip(&test.At(4, 4)), nullptr);
    test.game.CreateChipInSlot(test.At(8, 8), ItemColor::Blue);
    EXPECT_TRUE(Slot::IsReacheableByGeneratorOrChip(&test.At(0, 0)));
    EXPECT_EQ(Slot::FirstReacheableChip(&test.At(0, 0)), test.ChipAt(8, 8));
}

TEST_F(FallingTest, ADetourDoesNotHideTheShortWay) {
    // The target is fed by a long row that ends where a short way leads too; from there it is 25 cells on to
    // the piece, which is too far by the long row only.
    std::string row(2 * 60, ' ');
    for (size_t x = 0; x < 60; x++) row[2 * x] = '.';
    row[2 * 45] = 'R';
    TestBoard test(row);
    // Cell x is fed by x + 1, which makes the long row 45 steps to the piece. Cell 20 also feeds
    // cell 0 directly, and that way takes 1 + 25 = 26.
    for (int x = 0; x < 45; x++) test.At(x, 0).incomingGravitySlots = {&test.At(x + 1, 0)};
    // The long way is listed first, so cell 20 is met after 20 steps before it is met after one. A
    // search that then skipped it as already seen would miss the piece.
    test.At(0, 0).incomingGravitySlots = {&test.At(1, 0), &test.At(20, 0)};
    EXPECT_EQ(Slot::FirstReacheableChip(&test.At(0, 0)), test.ChipAt(45, 0));
    EXPECT_TRUE(Slot::IsReacheableByGeneratorOrChip(&test.At(0, 0)));
    // Without the short way 45 steps remain, which is beyond the reach of the search.
    test.At(0, 0).incomingGravitySlots.pop_back();
    EXPECT_FALSE(Slot::IsReacheableByGeneratorOrChip(&test.At(0, 0)));
}

TEST_F(FallingTest, CellsAtTheEndOfTheFlowComeFirst) {
    TestBoard test("R # .\n. # .\n. # .");
    test.At(0, 0).portalDestinationSlots = {&test.At(2, 2)};
    test.ConnectGravity();
    // Distances run on through the portal: 1 to 3 up the right column, then 4 to 6 up the left
    // one. The cell furthest from the end is updated last, so a cell can empty before the one that
    // feeds it has its turn.
    EXPECT_EQ(test.At(2, 0).maxDistanceToEnd, 1);
    EXPECT_EQ(test.At(2, 2).maxDistanceToEnd, 3);
    EXPECT_EQ(test.At(0, 0).maxDistanceToEnd, 4);
    EXPECT_EQ(test.board.sortedSlotsUpdateList.back(), &test.At(0, 2));
    EXPECT_THAT(test.At(2, 2).incomingGravitySlots, ElementsAre(&test.At(0, 0)));
}

TEST_F(FallingTest, ALoopIsNamedAndKeptInTheOrder) {
    engine::LogCapture log;
    TestBoard ring("R .");
    // Each of the two cells feeds the other, so there is no end to measure from. Connecting must
    // still return, and it must log the loop.
    ring.At(0, 0).gravity = {.right = true};
    ring.At(1, 0).gravity = {.left = true};
    ring.ConnectGravity();
    EXPECT_TRUE(log.Has("LOOP DETECTED"));
}

} // namespace
} // namespace ZVMatch3
