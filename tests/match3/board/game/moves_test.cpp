/*
 * Plays small boards written as text and compares what is left with an expected text, the
 * statistics and what a recording screen was told. A test builds a PlayedBoard, makes a Swap or a
 * tap, runs Frames or Settle, and then reads BoardText, board.gameStats and screen. Text rows run
 * from the top down, while y counts from 0 at the bottom. Swap returns whether the move was
 * accepted, not whether it matched. Boards without generators keep their gaps, so a '.' in an
 * expected text shows a cleared cell.
 */
#include <gmock/gmock.h>
#include <random>

#include "core/texts/custom_localization.h"
#include "match3/board/actions/destroy_actions.h"
#include "match3/played_board.h"

// Moves, what they clear and count, and how a game ends.

namespace ZVMatch3 {
namespace {

using testing::ElementsAre;

// On every board the purple pieces below leave a move, so that it isn't shuffled.

TEST(Moves, ASwapWithoutAMatchReturnsBothPieces) {
    const std::string text = "R G B Y\n"
                             "G R Y B\n"
                             "P P B P\n";
    for (bool instant : {false, true}) {
        PlayedBoard test(text);
        // Any value but 0 would do: an accepted swap starts the counter afresh, even if it finds
        // no match.
        test.board.matchCounter.eventCount = 3;
        ASSERT_TRUE(test.Swap({0, 2}, {1, 2}, instant));
        EXPECT_EQ(test.board.matchCounter.eventCount, 0);
        if (!instant) {
            EXPECT_TRUE(test.At(0, 2).IsDestroySuspended());
            test.Frames(15); // 0.2 s there
            EXPECT_EQ(BoardText(test.game).substr(0, 3), "R G") << "and back already in the model";
            // The model is restored before the animation ends, so only the running action shows
            // that the return isn't finished.
            EXPECT_GT(test.board.actionManager.ActionCount(), 0);
        }
        ASSERT_TRUE(test.Settle());
        EXPECT_EQ(BoardText(test.game), text);
        EXPECT_EQ(test.board.userMovesCount, 0);
        // The attempt is recorded although it costs no move.
        ASSERT_EQ(test.board.gameStats.moves.size(), 1u);
        EXPECT_EQ(test.board.gameStats.moves[0].moveType, GameStats::MoveType::Match);
    }
}

TEST(Moves, FourInARowLeaveARocketWhereTheDraggedPieceArrived) {
    const std::string text = "R R G R\n"
                             "Y B R Y\n"
                             "P P B P\n";
    struct Case {
        IntVector2 from, to;
        bool instant;
    };
    // The other piece of the pair may be the dragged one: then its cell is not in the match.
    for (Case each : {Case{{2, 1}, {2, 2}, false}, {{2, 2}, {2, 1}, false}, {{2, 1}, {2, 2}, true}}) {
        // All cases end alike: the red rises from (2, 1) to (2, 2) and completes four in the top
        // row, so the rocket stands there and the green goes below.
        PlayedBoard test(text);
        ASSERT_TRUE(test.Swap(each.from, each.to, each.instant));
        ASSERT_TRUE(test.Settle());
        EXPECT_EQ(BoardText(test.game), ". . v .\n"
                                        "Y B G Y\n"
                                        "P P B P\n");
        EXPECT_EQ(test.board.userMovesCount, 1);
        EXPECT_EQ(test.board.gameStats.matchesFromUser, 1);
        EXPECT_EQ(test.board.gameStats.powerupsCreatedFromUser, 1);
    }
}

// And not the commonest one. From a cookie, which has none, it comes back.
TEST(Moves, ADiscoBallTakesTheColorOfItsPartner) {
    for (auto [before, after] : {std::pair("d R G G R\nP P B P G\n", ". . G G .\nP P B P G\n"),
                                 {"d k G G R\nP P B P G\n", "d k G G R\nP P B P G\n"}}) {
        // In the first board the partner is red, which has two pieces, while green has three; only
        // the reds go with the ball.
        PlayedBoard test(before);
        ASSERT_TRUE(test.Swap({0, 1}, {1, 1}));
        ASSERT_TRUE(test.Settle());
        EXPECT_EQ(BoardText(test.game), after);
    }
}

// A cascade may be about to go when the player swaps elsewhere.
TEST(Moves, ASwapLeavesThePowerupsOfOtherMatchesInTheirOwnCells) {
    PlayedBoard test("R R B G\n"
                     "O B R Y\n"
                     "G G G G\n"
                     "P P B P");
    // The red going up completes three in the top row, while the four greens at y = 1 match
    // without the player. Their power-up must appear in their own row, at (0, 1), not at a swapped
    // cell.
    ASSERT_TRUE(test.Swap({2, 2}, {2, 3}, true));
    ASSERT_TRUE(test.Settle());
    EXPECT_EQ(BoardText(test.game), ". . . .\n"
                                    "O . . G\n"
                                    "v B B Y\n"
                                    "P P B P\n");
    EXPECT_EQ(test.board.gameStats.powerupsCreatedFromInertion, 1);
}

// Its pieces would wait for a power-up that never comes.
TEST(Moves, WhereNoPowerupMayStandThePiecesJustGo) {
    PlayedBoard test("R R G R\n"
                     "Y B R Y\n"
                     "P P B P");
    LockContainer locks;
    locks.NewLock({.isPowerupReplacementSuspended = true})->LockSlot(&test.At(2, 2));
    // Taken before the swap, because the cells are empty afterwards; the third is the red that
    // moves up.
    std::vector<Chip*> reds = {test.ChipAt(0, 2), test.ChipAt(1, 2), test.ChipAt(2, 1), test.ChipAt(3, 2)};
    ASSERT_TRUE(test.Swap({2, 1}, {2, 2}, true));
    locks.UnlockAll();
    ASSERT_TRUE(test.Settle());
    EXPECT_EQ(BoardText(test.game).substr(0, 8), ". . . .\n");
    // An empty row isn't enough: a piece could have left its cell and still wait to join a
    // power-up.
    for (const Chip* chip : reds) EXPECT_TRUE(chip->isRemovedFromGame);
}

TEST(Moves, AMatchWaitsForThePieceThatIsStillFallingBesideIt) {
    // Three reds already match at y = 1, and the fourth falls from (3, 2) into the gap at (3, 1).
    // Clearing three at once would give no power-up; waiting makes one match of four.
    PlayedBoard test("# # # R\n"
                     "R R R .\n"
                     "P P B P");
    ASSERT_TRUE(test.Settle());
    EXPECT_EQ(test.board.gameStats.powerupsCreatedFromInertion, 1) << BoardText(test.game);
    EXPECT_EQ(test.board.gameStats.matchesFromInertion, 1);
    EXPECT_EQ(test.board.CurrentMoveMatches(), 1);
    EXPECT_EQ(test.board.userMovesCount, 0);
}

// Notes, in order, which destroyed neighbours reported to its cell. The SlotAnswers passed in can
// also make that cell refuse things such as gravity.
struct HitCounter : SlotComponent {
    explicit HitCounter(const SlotAnswers& answers) : SlotComponent(ComponentKind::Other, 100, answers) {}
    SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                          const SharedDestroyParams&) override {
        hitsFrom.push_back(slotBeingDestroyed.position);
        return {};
    }
    std::vector<IntVector2> hitsFrom;
};

TEST(Moves, AMatchHitsEachCellBesideItOnce) {
    PlayedBoard test("R G\n"
                     "R R");
    auto* beside = test.board.New<HitCounter>(SlotAnswers{}); // touches two cells of the match
    test.At(1, 1).AddComponent(beside);
    // Called directly to fix the order of allSlots: (0, 1) comes first and makes the hit, and (1,
    // 0), which also touches (1, 1), must not repeat it.
    test.game.FinishDestroySlots({.game = &test.game,
                                  .allSlots = {&test.At(0, 1), &test.At(0, 0), &test.At(1, 0)},
                                  .slotDestroyParams = std::make_shared<SlotDestroyParams>(),
                                  .boltCollection = std::make_shared<BoltCollection>()});
    EXPECT_THAT(beside->hitsFrom, ElementsAre(IntVector2{0, 1}));
}

TEST(Moves, RefusedOnesCountNothingAndNudgeThePieceThatCouldMove) {
    struct Case {
        const char* what;
        IntVector2 from, to;
        LockFlags lock; // on the first cell
        // Actions running after the refusal: 1 when the first piece is free and only its target
        // refuses, 0 when there is no first piece or it is held itself.
        int nudges;
    };
    const Case cases[] = {
        {"to a hole", {0, 1}, {0, 2}, {}, 1},
        {"off the board", {0, 0}, {-1, 0}, {}, 1},
        {"from nowhere", {-1, 0}, {0, 0}, {}, 0},
        {"by a held piece", {0, 1}, {1, 1}, {.isSlotMatchingSuspended = true}, 0},
        {"by one that must not be swiped", {0, 1}, {1, 1}, {.isSlotSwipeSuspended = true}, 0},
        {"to a cell whose piece is held", {0, 1}, {1, 1}, {}, 1},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        PlayedBoard test("# G B Y\n"
                         "G R Y B\n"
                         "P P B P");
        // Holds the piece at (1, 1) in every case, though only the last relies on it: the two
        // cases with a lock aim there too, but their first piece can't move anyway.
        test.At(1, 1).AddComponent(test.board.New<HitCounter>(SlotAnswers{.isSlotGravitySuspended = true}));
        LockContainer locks;
        locks.NewLock(each.lock)->LockSlot(test.game.GetSlot(each.from));
        EXPECT_FALSE(test.Swap(each.from, each.to));
        EXPECT_EQ(test.board.actionManager.ActionCount(), each.nudges);
        EXPECT_TRUE(test.board.gameStats.moves.empty());
        locks.UnlockAll();
        EXPECT_TRUE(test.Settle());
        EXPECT_EQ(test.board.userMovesCount, 0);
    }
}

TEST(Moves, ATapCountsOnlyIfSomethingFires) {
    PlayedBoard test("R G h Y\n"
                     "P P B P");
    test.game.TapOnSlot({0, 1});
    EXPECT_EQ(test.board.userMovesCount, 0);
    EXPECT_EQ(test.board.gameStats.moves.size(), 1u);
    test.game.TapOnSlot({2, 1});
    EXPECT_EQ(test.board.userMovesCount, 1);
    EXPECT_EQ(test.board.gameStats.powerupsUsedByTap, 1);
    ASSERT_TRUE(test.Settle());
    EXPECT_EQ(BoardText(test.game), ". . . .\nP P B P\n");
}

// The player doesn't wait: moves come while pieces fall and power-ups fire.
TEST(Moves, HastyOnesLeaveAFullBoardAtRestAndEveryPieceCounted) {
    // Far more than the 40 tries of a game can collect, so no goal completes and each collected
    // piece lowers a counter.
    constexpr int Wanted = 100000;
    GoalsDefinition goals{100, {}};
    for (ItemColor color :
         {ItemColor::Red, ItemColor::Green, ItemColor::Blue, ItemColor::Yellow, ItemColor::Purple})
        goals.goals.push_back({.itemColor = color, .collectCount = Wanted});
    auto plainOn = [](const Match3Board& board) {
        return std::count_if(board.slots.begin(), board.slots.end(), [](const Slot* slot) {
            const Chip* chip = slot->GetSlotComponent<Chip>();
            return chip && chip->chipType == ChipType::Chip;
        });
    };

    const char* const pieces[] = {"R", "G", "B", "Y", "P", "h", "v", "b", "d", "m", "k", "+", "u"};
    for (int game = 0; game < 20; game++) {
        std::mt19937 random(game);
        // Uses the raw generator, whose sequence the standard fixes; the standard distributions
        // may give other numbers in another library.
        auto draw = [&](int count) { return int(random() % unsigned(count)); };
        std::string text;
        // A cell is one of the five colours seven times out of eight, otherwise any of the 13
        // entries: about five special pieces on 64 cells.
        for (int i = 0; i < 64; i++)
            text += std::string(pieces[draw(draw(8) ? 5 : 13)]) + (i % 8 == 7 ? "\n" : " ");
        SCOPED_TRACE(text);
        PlayedBoard test(text, goals);
        auto made = plainOn(test.board);
        for (int x = 0; x < 8; x++) test.At(x, 7).canGenerateChip = true;
        for (int move = 0; move < 40; move++) {
            // The cell is on the board, but its partner may be one step outside, so refused swaps
            // are mixed in.
            const IntVector2 from{draw(8), draw(8)};
            if (draw(3))
                test.Swap(from, from + (draw(2) ? IntVector2::right : IntVector2::up), draw(2));
            else
                test.game.TapOnSlot(from);
            test.Frames(draw(40));
        }
        ASSERT_TRUE(test.Settle());
        EXPECT_EQ(BoardText(test.game).find('.'), std::string::npos) << BoardText(test.game);
        for (const Slot* slot : test.board.sortedSlotsUpdateList) {
            EXPECT_EQ(slot->LockCount(), 0);
            made += slot->createdChips;
        }
        // Plain pieces at the start plus those generated minus those collected must equal those on
        // the board: with 50, 30 and 35, 45 must remain.
        for (const auto& goal : test.game.goals.goals) made -= Wanted - goal->RemainingCount();
        EXPECT_EQ(made, plainOn(test.board)) << "all others were collected";
    }
}

// ---- the end

const GoalsDefinition ThreeRedsInOneMove{1, {{.itemColor = ItemColor::Red, .collectCount = 3}}};

TEST(EndOfGame, TheLastMoveWithTheLastGoalWinsOnceAllIsQuiet) {
    // The three reds in the top row use up the only move and fill the goal together, and the win
    // must prevail.
    PlayedBoard test("R R G B\n"
                     "Y B R Y\n"
                     "P P B P",
                     ThreeRedsInOneMove);
    ASSERT_TRUE(test.Swap({2, 1}, {2, 2}));
    while (!test.board.isEndConditionReached) test.Frames(1);
    EXPECT_FALSE(test.Swap({2, 0}, {3, 0})) << "there are no moves left";
    test.Frames(600);
    EXPECT_EQ(test.screen.won, 1);
    EXPECT_EQ(test.screen.lost, 0);
    EXPECT_TRUE(test.screen.wasQuiet);
    EXPECT_EQ(test.screen.piecesCounted, 3);
    EXPECT_FALSE(test.Swap({2, 0}, {3, 0})) << "it is over";
}

TEST(EndOfGame, WithoutMovesItIsLostAndBoughtOnesGoOn) {
    // No red is on the board, so the goal can't be met; the swap lines up four blues and spends
    // the only move.
    PlayedBoard test("B B Y B\n"
                     "Y G B Y\n"
                     "P P G P",
                     ThreeRedsInOneMove);
    ASSERT_TRUE(test.Swap({2, 1}, {2, 2}));
    test.Frames(600);
    EXPECT_EQ(test.screen.lost, 1);
    EXPECT_TRUE(test.screen.wasQuiet);
    EXPECT_FALSE(test.Swap({2, 0}, {3, 0}));

    // The offer adds its moves to the 0 left and puts its bomb in place of a plain piece, here the
    // P at (0, 0).
    test.game.ContinueGameAfterOffer({.movesCount = 2, .coins = 900, .powerups = {{ChipType::Bomb, 1}}});
    EXPECT_EQ(test.game.TotalCoinsSpent(), 900);
    ASSERT_TRUE(test.Settle());
    EXPECT_EQ(BoardText(test.game), ". . v .\n"
                                    "Y G Y Y\n"
                                    "b P G P\n");
    EXPECT_EQ(test.game.MovesRemaining(), 2);
    EXPECT_TRUE(test.Swap({0, 0}, {1, 0}));
    test.Frames(600);
    EXPECT_EQ(test.game.MovesRemaining(), 1);
    EXPECT_EQ(test.screen.lost, 1);
}

TEST(EndOfGame, MovesCollectedWithTheLastOneCount) {
    // The + at (3, 2) touches the line of reds and brings further moves. Without them the game
    // would be lost, as the goal of 100 stays open.
    PlayedBoard test("R R G +\n"
                     "Y B R Y\n"
                     "P P B P",
                     {1, {{.collectCount = 100}}});
    ASSERT_TRUE(test.Swap({2, 1}, {2, 2}));
    test.Frames(600);
    EXPECT_EQ(test.screen.lost, 0);
    EXPECT_TRUE(test.Swap({2, 0}, {3, 0}));
}

TEST(EndOfGame, WhatIsToFallIsFarFromItsExitPastEmptyCells) {
    // Only (0, 0) lies below the f at (0, 1), so 1 remains; the gap at (1, 1) isn't on its way.
    PlayedBoard test("f . R\n"
                     "R G B",
                     {3, {{.chipType = ChipType::FallingGingerbreadMan}}});
    EXPECT_EQ(test.game.TotalSlotsGoalsRemainingCount(), 1);
}

TEST(EndOfGame, TheAutomaticPlayerGetsMovesUntilItWins) {
    PlayedBoard test("P P G P", {5, {{.collectCount = 3}}}, {.isAIPlayer = true, .isHudDissabled = true});
    // Instead of ending, the game adds 10 moves to the 5 and announces no loss.
    test.game.EndGame(false);
    EXPECT_EQ(test.game.MovesRemaining(), 15);
    EXPECT_EQ(test.screen.lost, 0);
    EXPECT_FALSE(test.board.isGameEnded);
}

TEST(EndOfGame, ABannerWarnsOfTheLastMoves) {
    PlayedBoard test("P P G P", {8, {{.collectCount = 3}}});
    game::CustomLocalization::LoadXML(R"(<?xml version="1.0"?><texts><row key="KEY"><t>English</t></row>
        <row key="moves_left"><t>{0} left</t></row><row key="last_move"><t>Last one</t></row></texts>)");
    std::vector<std::string> banners;
    test.board.hasMoreMoves = true;
    while (test.game.MovesRemaining() > 0) {
        test.screen.banner = "";
        test.game.OnUserMadeMove();
        banners.push_back(test.screen.banner);
    }
    // The counter runs from 7 down to 0 over the eight calls: banners come at 5, 3, 2 and 1 only.
    EXPECT_THAT(banners, ElementsAre("", "", "5 left", "", "3 left", "2 left", "Last one", ""));
    EXPECT_EQ(test.screen.movesCounted, 8);
}

TEST(Goals, CountByWhatCollectedThem) {
    PlayedBoard test("P P G P", {10, {{.itemColor = ItemColor::Red, .collectCount = 3}}});
    GoalBase* goal = test.game.goals.goals.front().get();
    auto cause = [](bool isFromSwap, bool isHitByBomb) {
        auto params = std::make_shared<SlotDestroyParams>();
        params->isFromSwap = isFromSwap;
        params->isHitByBomb = isHitByBomb;
        return params;
    };
    // With both flags set the power-up takes precedence, and the piece counts once.
    test.game.OnPickupGoal({goal, cause(true, true)});
    test.game.OnPickupGoal({goal, cause(true, false)});
    test.game.OnPickupGoal({goal, nullptr});
    // The goal wanted 3 and has them, so neither this pickup nor the null goal below may change a
    // count.
    test.game.OnPickupGoal({goal, nullptr}); // it is complete
    test.game.OnPickupGoal({nullptr, nullptr});
    const GameStats& stats = test.board.gameStats;
    EXPECT_EQ(stats.goalsFromPowerups, 1);
    EXPECT_EQ(stats.goalsFromUserMatches, 1);
    EXPECT_EQ(stats.goalsFromInertion, 1);
    EXPECT_EQ(goal->RemainingCount(), 0);
}

// ---- the step

struct CountingInput : engine::Component, BoardInput {
    void DoUpdate(float) override { updates++; }
    bool IsActive() const override { return isActive; }
    int updates = 0;
    bool isActive = false;
};

TEST(Step, AFrameHasAsManyAsAskedForAndOneLookAtTheInput) {
    PlayedBoard test("P P G P", {10, {{.collectCount = 3}}},
                     {.iterations = 3, .timeScale = 2, .isHudDissabled = true});
    CountingInput input;
    test.game.input = &input;
    test.Frames(1);
    // One frame runs three steps of 2 / 60 s each, 0.1 s in all, yet asks the input once.
    EXPECT_EQ(test.board.currentFrameIndex, 3);
    EXPECT_NEAR(test.board.currentTime, 3 * 2 / 60.0f, 1e-5f);
    EXPECT_EQ(input.updates, 1);

    test.game.SuspendGame();
    test.Frames(1);
    EXPECT_EQ(test.board.currentFrameIndex, 3);
}

} // namespace
} // namespace ZVMatch3
