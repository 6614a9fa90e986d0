/*
 * Checks when belts start, how they carry pieces and components, how long the cells stay locked,
 * and what the views are told. BeltBoard joins a drawn board with a belt drawn in arrows and steps
 * both by hand, in an order that lets the belt see the finished state of the step. A belt moves
 * the model at once and keeps cells locked while the views catch up, so tests look at the text
 * after the first step and at times and locks later. Two tests use a PlayedBoard instead, to see
 * belts beside lessons and the player's swaps.
 */
#include <gmock/gmock.h>

#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/bubbles.h"
#include "match3/mechanics/conveyor_belt_board_component.h"
#include "match3/mechanics/net_match_or_destroy_next_to_lock.h"
#include "match3/mechanics/wall_blocker.h"
#include "match3/played_board.h"

// What belts carry, when, and for how long.

namespace ZVMatch3 {
namespace {

using testing::ElementsAre;

// A board with one belt, at rest since long ago.
struct BeltBoard : TestBoard {
    // The arrows must have as many rows and columns as the pieces, and exactly the first belt
    // found in them is used.
    BeltBoard(std::string_view pieces, const std::vector<std::string>& arrows,
              engine::Ref<ConveyorBeltView> view = {})
        : TestBoard(pieces), level(LevelWithBelts(arrows)) {
        // Short, even times that the tests count on; some of them set other ones before the first
        // step.
        settings.delayBeforeMove = 0;
        settings.duration = settings.pipeDuration = 0.4f;
        settings.minTimeNotMoveBeforeCanStartConveyor = 0.4f;
        // Far beyond the 0.4 seconds of rest that a belt asks for, so the pieces count as long at
        // rest.
        board.currentTime = 10;
        this->view = view;
    }

    // What the game does in a step.
    void Step(float deltaTime = 0.1f) {
        // Waits for the first step, so that a test can still change settings, cells and gravity
        // after it has made the board.
        if (!isReady) belt.Init(game, level.GetConveyorBelts().conveyorBeltList.at(0), view);
        isReady = true;
        board.currentTime += deltaTime;
        board.currentFrameIndex++;
        board.actionManager.OnUpdate(deltaTime);
        for (Slot* slot : board.sortedSlotsUpdateList) slot->OnUpdate(deltaTime);
        // Comes after actions and slots, so that matches are sought among the pieces where this
        // step has left them; the belt, which must wait for matches, follows last.
        board.findMatches.FindAllMatches();
        board.isAnyConveyorMoveSuspended = belt.IsMoveConveyorSuspended();
        belt.Update(deltaTime);
    }
    // Steps until it has moved on; the seconds that it took. None after a while.
    float Move() {
        // Gives the belt 20 steps, two seconds, to start. This waiting isn't part of the answer,
        // so 0 means that it never started.
        for (int i = 0; i < 20 && !belt.isMoving; i++) Step();
        float seconds = 0;
        // Counts from now on, so a belt that was already moving gives just its remaining time. Ten
        // seconds is the limit.
        for (; belt.isMoving && seconds < 10; seconds += 0.1f) Step();
        return seconds;
    }

    ConveyorBeltBoardComponentSettings& settings = Match3Settings::Instance().conveyorBeltSettings;
    LevelDefinition level;
    engine::Ref<ConveyorBeltView> view;
    ConveyorBeltBoardComponent belt;
    bool isReady = false;
    // Stops generators without any other effect on the cell; the test of a cell to be filled uses
    // it.
    Lock generators{{.isChipGeneratorSuspended = true}};
};

// A component without behaviour, whose answers the test chooses, to see what a belt takes along.
struct Thing : SlotComponent {
    explicit Thing(const SlotAnswers& answers) : SlotComponent(ComponentKind::Other, 100, answers) {}
};

// The arrows form a ring of four cells that turns clockwise: R goes right, G down, Y left and B
// up. The column of O lies off the belt and must not change.
TEST(ConveyorBelt, CarriesAllOneCellOnAfterAMove) {
    BeltBoard test("R G O\n"
                   "B Y O\n",
                   {">v.", "^<."});
    // Two components on the same cell differ only in isMovingWithConveyor. The first travels to
    // (1, 1) with the red chip, the second stays at (0, 1).
    auto* cover = test.board.New<Thing>(SlotAnswers{.isMovingWithConveyor = true});
    auto* snow = test.board.New<Thing>(SlotAnswers{});
    test.At(0, 1).AddComponent(cover);
    test.At(0, 1).AddComponent(snow);
    test.Step();
    EXPECT_FALSE(test.belt.isMoving) << "nobody has made a move";

    // Two moves before the belt could start give one shift, not two, which is why the second Move
    // below answers 0.
    test.board.userMovesCount = 2; // both before the board came to rest
    test.Step();
    const std::string moved = "B R O\n"
                              "Y G O\n";
    EXPECT_EQ(BoardText(test.game), moved) << "the model doesn't wait for the views";
    // The pieces are already in their new cells, but can't be matched or destroyed until their
    // views have arrived.
    EXPECT_TRUE(test.At(0, 0).IsSlotMatchingSuspended() && test.At(0, 0).IsDestroySuspended());
    // The allowance of 0.11 is one step of 0.1 and a little for rounding.
    EXPECT_NEAR(test.Move(), 0.4f, 0.11f);
    EXPECT_EQ(test.At(0, 0).LockCount(), 0);
    EXPECT_EQ(cover->slot, &test.At(1, 1));
    EXPECT_EQ(snow->slot, &test.At(0, 1));
    EXPECT_EQ(test.Move(), 0);
    EXPECT_EQ(BoardText(test.game), moved);

    test.board.userMovesCount++;
    test.Move();
    EXPECT_EQ(BoardText(test.game), "Y B O\n"
                                    "G R O\n");
}

// On an open belt the last piece goes back to the first cell, by pipes or by a jump. With 0.5 for
// the pipe it needs 1 or 1.5 seconds while the others need 0.4. With no pipe time it takes no
// longer than the others, and with no time at all a single step remains.
TEST(ConveyorBelt, TheLastPieceOfAnOpenOneNeedsLongerToTheFirstCell) {
    struct Case {
        const char* name;
        bool shouldJump;
        float duration, pipeDuration, seconds;
    };
    for (const Case& each : {Case{"pipes", false, 0.4f, 0.5f, 1},
                             {"a jump", true, 0.4f, 0.5f, 1.5f},
                             {"no time for the pipes", false, 0.4f, 0, 0.4f},
                             {"no time at all", false, 0, -1, 0.1f}}) {
        BeltBoard test("R G B", {">>>"});
        test.settings.shouldJump = each.shouldJump;
        test.settings.duration = each.duration;
        test.settings.pipeDuration = each.pipeDuration;
        test.board.userMovesCount = 1;
        test.Step();
        EXPECT_EQ(BoardText(test.game), "B R G\n") << each.name;
        if (each.pipeDuration > 0) {
            // Half a second is more than the 0.4 of the ordinary pieces and less than the last one
            // needs, so just its cell is still locked.
            for (int i = 0; i < 5; i++) test.Step();
            EXPECT_EQ(test.At(1, 0).LockCount(), 0) << each.name << ": the others are played already";
            EXPECT_EQ(test.At(0, 0).LockCount(), 1) << each.name;
            // Move counts only the remaining time, so the half second already spent is added.
            EXPECT_NEAR(0.5f + test.Move(), each.seconds, 0.11f) << each.name;
        } else {
            EXPECT_NEAR(test.Move(), each.seconds, 0.11f) << each.name;
        }
        EXPECT_EQ(test.At(0, 0).LockCount(), 0) << each.name;
    }
}

// Each case puts one obstacle in the way and checks that a move by the player doesn't start the
// belt. It then takes the obstacle away and expects the same single shift.
TEST(ConveyorBelt, WaitsUntilAllIsQuiet) {
    // A finger that never leaves the screen, as far as the game can tell.
    struct Finger : engine::Object, BoardInput {
        bool IsActive() const override { return true; }
    } finger;
    struct Case {
        const char* name;
        std::function<void(BeltBoard&)> begin, end;
    };
    for (const Case& each : std::vector<Case>{
             {"an action",
              [](BeltBoard& t) { t.board.actionManager.AddAction(std::make_shared<BoardAction>()); },
              [](BeltBoard& t) { t.board.actionManager.Clear(); }},
             {"a touch", [&](BeltBoard& t) { t.game.input = &finger; },
              [](BeltBoard& t) { t.game.input = {}; }},
             {"the end of the game", [](BeltBoard& t) { t.board.isGameEnded = true; },
              [](BeltBoard& t) { t.board.isGameEnded = false; }},
             {"a match on it", [](BeltBoard& t) { t.ChipAt(1, 0)->itemColor = ItemColor::Red; },
              [](BeltBoard& t) { t.ChipAt(1, 0)->itemColor = ItemColor::Green; }},
             {"a cell that will be filled",
              [](BeltBoard& t) {
                  // Leaves an empty cell that could make a chip but for the lock on its generator.
                  // Green is the one colour allowed, so the cell is filled with what it held
                  // before and the final text is the same as in the other cases.
                  t.ChipAt(1, 0)->RemoveFromGame();
                  t.At(1, 0).canGenerateChip = true;
                  Match3Settings::Instance().generalSettings.preventAutomatchesIfPossible = false;
                  t.board.availableColors = {ItemColor::Green};
                  t.generators.LockSlot(&t.At(1, 0));
              },
              [](BeltBoard& t) { t.generators.UnlockAll(); }},
             {"a piece that has just arrived",
              [](BeltBoard& t) { t.ChipAt(2, 0)->physics.lastMoveTime = 1000; },
              [](BeltBoard& t) { t.ChipAt(2, 0)->physics.lastMoveTime = t.board.currentTime; }}}) {
        BeltBoard test("R G R", {">>>"});
        each.begin(test);
        test.board.userMovesCount = 1;
        // The belt had two seconds to start and didn't, although the move was already counted.
        EXPECT_EQ(test.Move(), 0) << each.name;
        each.end(test);
        // The move made during the wait isn't lost: the belt starts without a new one.
        EXPECT_GT(test.Move(), 0) << each.name;
        EXPECT_EQ(BoardText(test.game), "R R G\n") << each.name;
    }
}

// The empty space goes from (1, 0) to (2, 0) like a piece, while B comes round to the first cell.
TEST(ConveyorBelt, AGapTravels) {
    BeltBoard test("Y P Y\n"
                   "R . B\n",
                   {"...", ">>>"});
    // Keeps the cell from being filled, so P stays above it though gravity is connected. BoardText
    // writes ? for it, as the cell has no chip and yet isn't empty.
    test.At(1, 0).AddComponent(test.board.New<EmptyConveyorSpace>());
    test.ConnectGravity();
    test.board.userMovesCount = 1;
    test.Move();
    EXPECT_EQ(BoardText(test.game), "Y P Y\n"
                                    "B R ?\n");
}

// The shift gives O Y P below and carries the wall from (0, 0) to (1, 0). When Y is removed there,
// G can't fall through the wall, so R comes in diagonally from (0, 1).
TEST(ConveyorBelt, WhatIsUnderAWallThatTravelsFillsFromTheSide) {
    BeltBoard test("R G B\n"
                   "Y P O\n",
                   {"...", ">>>"});
    // Closes the upper edge of the cell, between it and the one above.
    test.At(0, 0).AddComponent(test.board.New<WallBlocker>(IntVector2::up));
    test.ConnectGravity();
    test.board.userMovesCount = 1;
    test.Move();
    test.ChipAt(1, 0)->RemoveFromGame();
    test.Step();
    EXPECT_EQ(BoardText(test.game), ". G B\n"
                                    "O R P\n");
}

// The lesson waits for the board to come to rest, the belt for the player's move.
TEST(ConveyorBelt, LessonsGoOnBesideIt) {
    for (bool hasBubbles : {false, true}) {
        SCOPED_TRACE(hasBubbles);
        auto level = std::make_shared<LevelDefinition>(LevelWithBelts({"......", //
                                                                       "......", //
                                                                       ">>>>..", //
                                                                       "......"}));
        // One lesson for each of the upper two rows, which hold three equal pieces and a gap at
        // cell 2. Swiping cell 3 into it makes the match.
        for (int row : {3, 2})
            level->tutorialMatches.push_back({.isEnabled = true,
                                              .matchingSlots = {{0, row}, {1, row}, {3, row}},
                                              .slotToSwipe = {3, row},
                                              .exchangeSlot = {2, row}});
        // A hundred to collect is out of reach for two swaps, so the game doesn't end, which would
        // stop the belt.
        PlayedBoard test("R R G R # Y\n"
                         "B B Y B # R\n"
                         "P O G Y # Y\n"
                         "G G R G # R",
                         {100, {{.collectCount = 100}}}, {.level = level, .isHudDissabled = true});
        test.game.AddConveyorBelt(level->GetConveyorBelts().conveyorBeltList.at(0), 0);
        test.board.bubblesBoardComponent = std::make_shared<BubblesBoardComponent>();
        test.board.bubblesBoardComponent->Init(test.game);
        test.board.Add(test.board.bubblesBoardComponent);
        // Column 4 is all holes, which keeps the bubble apart from the lessons and the belt.
        if (hasBubbles) test.At(5, 0).AddComponent(test.board.New<BubblesPieceBlocker>());

        // The belt starts as P O G Y. The first swap must bring it to Y P O G and the second to G
        // Y P O, one shift for each.
        for (auto [row, belt] : {std::pair{3, "Y P O G"}, {2, "G Y P O"}}) {
            ASSERT_TRUE(test.game.IsTutorialActive());
            test.Frames(10);
            ASSERT_TRUE(test.Swap({3, row}, {2, row}));
            test.Frames(240);
            EXPECT_THAT(BoardText(test.game), testing::HasSubstr(belt));
            EXPECT_FALSE(test.game.IsUserInteractionSuspended());
        }
        // Both lessons are done, so the belt hasn't kept the second from starting or ending.
        EXPECT_FALSE(test.game.IsTutorialActive());
    }
}

// A generator under a box makes nothing until that is broken, and holds all belts for as long.
TEST(ConveyorBelt, ThatCannotMoveKeepsNobodyFromPlaying) {
    // Two open belts lie one above the other. The blocked generator is on the upper one, yet the
    // lower one must wait too.
    const auto level = LevelWithBelts({"....", //
                                       ">>>>", //
                                       ">>>>"});
    PlayedBoard test("R R G R\n"
                     ". P G Y\n"
                     "P P O P");
    test.At(0, 1).canGenerateChip = true;
    // The match in the top row lies beside the box and takes one layer. With two, the box outlasts
    // it and the generator stays shut.
    test.At(0, 1).AddComponent(test.board.New<NetMatchOrDestroyNextToLock>(
        NetMatchOrDestroyNextToLock::InitProperties::Box(2, nullptr)));
    for (const auto& belt : level.GetConveyorBelts().conveyorBeltList) test.game.AddConveyorBelt(belt, 0);
    ASSERT_TRUE(test.Swap({3, 2}, {2, 2}));
    test.Frames(60);
    // The board must come to rest and give the player the turn, although the belts still owe a
    // shift.
    EXPECT_TRUE(test.Settle());
    EXPECT_THAT(BoardText(test.game), testing::HasSubstr("P P O P")) << "it waits";
}

// ---- what the views are told

struct Piece : engine::Object, TransformView {
    engine::Vec3 position{0}, scale{1};
    void SetLocalPosition(engine::Vec3 p) override { position = p; }
    void SetLocalScale(engine::Vec3 s) override { scale = s; }
};
struct Pipe : engine::Object, PipeView {
    // Keeps all scales in the order they were set, so a test sees a bulge and its end, and any
    // that was too many.
    std::vector<float> scales;
    void SetScale(float scale) override { scales.push_back(scale); }
};
struct BeltView : engine::Object, ConveyorBeltView {
    Pipe in, out;
    engine::Color color;
    void SetColor(const engine::Color& c) override { color = c; }
    engine::Color GetColor() const override { return color; }
    // The interface asks for the pipes through const methods but they are changed through the
    // result, hence the cast. They belong to this view, which must live longer than the belt.
    engine::Ref<PipeView> EntrancePipe() const override { return const_cast<Pipe*>(&in); }
    engine::Ref<PipeView> ExitPipe() const override { return const_cast<Pipe*>(&out); }
};

// Three pieces move on, but just the one that goes round passes the pipes, so each pipe is told
// 1.5 and then 1 once. A jump leaves them alone.
TEST(ConveyorBelt, PipesBulgeWhenPiecesPassAndOnlyThen) {
    for (bool shouldJump : {false, true}) {
        // The views are declared before the board, so they are still there when it is destroyed.
        BeltView view;
        Piece piece;
        BeltBoard test("R G B", {">>>"}, &view);
        Match3Settings::Instance().pipeSettings.pipeScale = 1.5f;
        test.settings.shouldJump = shouldJump;
        test.settings.colorWhenActive = engine::Black;
        test.settings.colorWhenMoved = engine::White;
        test.ChipAt(2, 0)->Add(&piece);
        for (int move = 1; move <= 2; move++) { // the second is told the same as the first
            // Emptied before each move, so the second list can't lean on what the first has left.
            view.in.scales.clear();
            view.out.scales.clear();
            test.board.userMovesCount = move;
            test.Move();
            if (shouldJump) {
                EXPECT_THAT(view.in.scales, ElementsAre());
                EXPECT_THAT(view.out.scales, ElementsAre());
            } else {
                EXPECT_THAT(view.in.scales, ElementsAre(1.5f, 1.0f));
                EXPECT_THAT(view.out.scales, ElementsAre(1.5f, 1.0f));
            }
            // The chip begins at (2, 0), comes round to (0, 0) with the first move and goes on to
            // (1, 0) with the second.
            EXPECT_EQ(piece.position, test.At(move - 1, 0).LocalPositionOfCenter());
            EXPECT_EQ(piece.scale, engine::Vec3(1));
            EXPECT_EQ(view.color, engine::White);
        }
    }
}

} // namespace
} // namespace ZVMatch3
