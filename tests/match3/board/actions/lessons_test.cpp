/*
 * Plays boards with scripted moves and checks that a lesson refuses other moves, hands over to the
 * next one and gives the board back at its end, and that the start booster arrives once, when no
 * enabled lesson is left to come. LessonBoard turns a list of flags into a level with one lesson
 * for each flag, from the top row down, and a bomb as the booster. The last test takes the stored
 * levels instead and plays their lessons with twenty random seeds each.
 */
#include <algorithm>
#include <gmock/gmock.h>

#include "match3/board/actions/show_tutorial_mask_action.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/played_board.h"

// Scripted moves, and the start boosters that wait for their end.

namespace ZVMatch3 {
namespace {

// The n-th row from the top is cleared by the n-th lesson; the last row always leaves a move.
const char* const ThreeRows = "R R G R\n"
                              "B B Y B\n"
                              "P P O P\n"
                              "G G R G";

// The three matching cells hold one colour, and the piece at x = 3 goes to x = 2. Rows count from
// the bottom, so the top row of the board is row 3.
LevelDefinition::TutorialMatch Lesson(int row) {
    return {.isEnabled = true,
            .matchingSlots = {{0, row}, {1, row}, {3, row}},
            .slotToSwipe = {3, row},
            .exchangeSlot = {2, row}};
}

struct LessonBoard : PlayedBoard {
    explicit LessonBoard(std::vector<bool> enabled, bool isAIPlayer = false)
        : PlayedBoard(ThreeRows, {100, {{.itemColor = ItemColor::Green, .collectCount = 100}}},
                      Params(enabled, isAIPlayer)) {}

    static Match3GameParams Params(const std::vector<bool>& enabled, bool isAIPlayer) {
        auto level = std::make_shared<LevelDefinition>();
        for (size_t i = 0; i < enabled.size(); i++) {
            // The first lesson gets row 3, the next row 2 and so on. Going downwards keeps the
            // later rows intact, since clearing a row only makes pieces above it fall.
            level->tutorialMatches.push_back(Lesson(3 - int(i)));
            level->tutorialMatches.back().isEnabled = enabled[i];
        }
        return {.level = level,
                .activeBoosters = {{BoosterType::BombBooster}},
                .isAIPlayer = isAIPlayer,
                .isHudDissabled = true};
    }
    // Swaps the right piece of a row to the left.
    bool MakeMove(int row) { return Swap({3, row}, {2, row}); }
    // The starting board has no bomb, as a capital B is a blue piece, so a bomb found here is the
    // booster.
    long Bombs() const {
        const std::string text = BoardText(game);
        return std::count(text.begin(), text.end(), 'b');
    }
};

TEST(Lesson, AllowsOnlyTheMoveThatItShows) {
    LessonBoard test({true, true});
    ASSERT_TRUE(test.game.IsTutorialActive());
    test.Frames(60);
    // Refused in turn are the move of the next lesson, the right piece moved down, another piece
    // moved into the right cell, and the piece of that cell moved away from the match.
    EXPECT_FALSE(test.MakeMove(2));
    EXPECT_FALSE(test.Swap({3, 3}, {3, 2}));
    EXPECT_FALSE(test.Swap({1, 3}, {2, 3}));
    EXPECT_FALSE(test.Swap({2, 3}, {1, 3}));
    test.Frames(30); // the nudges that say so
    ASSERT_TRUE(test.MakeMove(3));

    // Then the player waits for the next one. Belts have to move in between, and don't.
    while (test.board.userMovesCount == 0) test.Frames(1);
    test.Frames(1);
    EXPECT_TRUE(test.game.IsUserInteractionSuspended());
    EXPECT_FALSE(test.game.IsConveyorSuspended());
    // Two seconds later the second lesson has taken over: input is open again, but only for row 2.
    test.Frames(120);
    EXPECT_TRUE(test.game.IsTutorialActive());
    EXPECT_FALSE(test.game.IsUserInteractionSuspended());
    EXPECT_FALSE(test.MakeMove(1));
    test.Frames(30);
    EXPECT_TRUE(test.MakeMove(2));
    ASSERT_TRUE(test.Settle());
    test.Frames(2);
    EXPECT_FALSE(test.game.IsTutorialActive());
}

TEST(Lesson, TheStartBoostersComeOnceWhenTheLastIsOver) {
    struct Case {
        std::vector<bool> enabled;
        int movesBefore; // the boosters
    };
    // The boosters come after the last enabled lesson, so the number is its place in the list:
    // {true, false, true} gives 3 and {true, true, false} gives 2. A disabled lesson before it
    // still waits for a move, which the player is free to choose; one after it holds nothing up.
    for (const Case& each : {Case{{}, 0},
                             {{true, true, true}, 3},
                             {{false, true, true}, 3},
                             {{true, false, true}, 3},
                             {{true, true, false}, 2},
                             {{false, false, false}, 0}}) {
        SCOPED_TRACE(testing::PrintToString(each.enabled));
        LessonBoard test(each.enabled);
        int moves = 0;
        for (;; moves++) {
            test.Frames(240);
            // Leaves with the first bomb, or after the third move, before the flags are read past
            // their end.
            if (test.Bombs() || moves == 3) break;
            EXPECT_EQ(test.game.IsTutorialActive(), each.enabled[moves]);
            ASSERT_TRUE(test.MakeMove(3 - moves));
        }
        EXPECT_EQ(moves, each.movesBefore);
        // Ten more seconds, in which a booster given twice would show up as a second bomb.
        test.Frames(600);
        EXPECT_EQ(test.Bombs(), 1);
    }
}

TEST(Lesson, ThatWasOvertakenDoesNotKeepTheBoostersAway) {
    LessonBoard test({false, true});
    EXPECT_EQ(test.Bombs(), 0);
    ASSERT_TRUE(test.MakeMove(3));
    // Made without waiting after the first move, so the second lesson's row is already played when
    // its turn comes.
    ASSERT_TRUE(test.MakeMove(2));
    test.Frames(600);
    EXPECT_FALSE(test.game.IsTutorialActive());
    EXPECT_EQ(test.Bombs(), 1);
}

TEST(Lesson, ThatIsBrokenOffGivesTheBoardBack) {
    LessonBoard test({true});
    test.Frames(60);
    ASSERT_FALSE(test.MakeMove(2));
    test.Frames(30);
    EXPECT_TRUE(test.screen.isDimmed);
    // Ended from outside and not by its move, so the dimming and the limits on input have to go
    // with the action itself: row 2 was refused above and is accepted below.
    test.game.tutorialAction->Stop();
    EXPECT_FALSE(test.game.IsTutorialActive());
    EXPECT_FALSE(test.screen.isDimmed);
    test.Frames(1);
    EXPECT_TRUE(test.MakeMove(2));
    EXPECT_TRUE(test.Settle());
}

TEST(Lesson, IsNotForTheAutomaticPlayer) {
    LessonBoard test({true, true}, true);
    EXPECT_FALSE(test.game.IsTutorialActive());
    // The game was told of the automatic player when it was built, so no lesson has started and
    // the player's own moves are not held up.
    test.game.aiPlayer.Init(test.game);
    test.Frames(100);
    EXPECT_GT(test.board.userMovesCount, 0);
}

// Beside a lesson's own pieces every game has others.
TEST(Lesson, OfALevelCanBeFollowedInEveryGame) {
    engine::App app;
    // Update takes no time of its own, so the length of a step is set through the clock.
    app.clock.deltaTime = 1 / 60.0f;
    engine::LogCapture log;
    int lessons = 0;
    for (const Stage& stage : Match3StagesDB::Instance()->stages) {
        const LevelDefinition* level = stage.AllLevelReferences().front().Level();
        if (!level || level->tutorialMatches.empty()) continue;
        for (int seed = 1; seed <= 20; seed++) {
            SCOPED_TRACE(level->name + " with seed " + std::to_string(seed));
            Match3Game game;
            game.Init({}, {.isHudDissabled = true, .setRandomSeed = true, .randomSeed = seed});
            // Each game gets its own copy, because the stored level is used for all the seeds and
            // its lessons are being walked through below.
            game.CreateBoard(std::make_shared<LevelDefinition>(level->Clone()));
            game.StartGame(false);
            for (const auto& lesson : level->tutorialMatches) {
                // Waits at most ten seconds, so a lesson that fails to start ends in a failed
                // check and not in an endless loop.
                for (int i = 0; i < 600 && !game.IsTutorialActive(); i++) game.Update();
                game.Update(); // the cells are locked with its first step
                const int moves = game.board.userMovesCount;
                // Equal cells mean that the lesson asks for a tap and not for a swap.
                if (lesson.slotToSwipe == lesson.exchangeSlot) {
                    EXPECT_FALSE(game.GetSlot(lesson.slotToSwipe)->IsSlotTouchingSuspended());
                    game.TapOnSlot(lesson.slotToSwipe);
                } else {
                    game.TrySwitchSlots(lesson.slotToSwipe, lesson.exchangeSlot, false);
                }
                for (int i = 0; i < 600 && game.IsTutorialActive(); i++) game.Update();
                // Stops here on failure, as the next lesson counts on the board that this one
                // leaves behind.
                ASSERT_EQ(game.board.userMovesCount, moves + 1);
                lessons++;
            }
        }
    }
    // Keeps the test from passing on levels without lessons; one lesson played with every seed is
    // enough.
    EXPECT_GE(lessons, 20);
    EXPECT_EQ(log.errors, 0) << log.text;
}

} // namespace
} // namespace ZVMatch3
