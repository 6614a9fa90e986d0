/*
 * Plays moves on small boards and checks where the two covers end up. SpreadBoard supplies a
 * prepared match and a bubbles component, and nets and rocks are added to it to block or stop the
 * spreading. Other tests call the bubbles component directly or switch powerups on an EffectBoard.
 * Goal counters are checked along with the cells, since new carpet counts towards its goal.
 */
#include <gmock/gmock.h>

#include "match3/effect_board.h"
#include "match3/mechanics/bubbles.h"
#include "match3/mechanics/net_match_or_destroy_next_to_lock.h"
#include "match3/mechanics/rock_blocker.h"
#include "match3/played_board.h"

// Bubbles and carpet spread from move to move.

namespace ZVMatch3 {
namespace {

// The red row is ready to be matched, and nothing follows from that.
struct SpreadBoard : PlayedBoard {
    explicit SpreadBoard(const GoalsDefinition& goals = {100, {{.collectCount = 100}}})
        : PlayedBoard("G R Y B b\n"
                      "R G R Y B\n"
                      "O B G O Y\n"
                      "P P B P G",
                      goals) {
        board.bubblesBoardComponent = std::make_shared<BubblesBoardComponent>();
        board.bubblesBoardComponent->Init(game);
        board.Add(board.bubblesBoardComponent);
    }
    void AddNet(IntVector2 position) {
        using Blocker = NetMatchOrDestroyNextToLock;
        game.GetSlot(position)->AddComponent(board.New<Blocker>(Blocker::InitProperties::Net()));
    }
    // A failed ASSERT_TRUE leaves just this helper. The calling test is marked as failed but runs
    // on.
    void MatchRed() { ASSERT_TRUE(Swap({1, 3}, {1, 2})); }
    int Bubbles() const {
        int count = 0;
        for (const Slot* slot : board.slots)
            count += slot->GetSlotComponent<BubblesPieceBlocker>() != nullptr;
        return count;
    }
};

TEST(Bubbles, OneGrowsAfterAMoveThatBurstsNone) {
    struct Case {
        const char* name;
        std::vector<IntVector2> bubbles, nets;
        bool hasSnowRock;
        int result;
    };
    // The bubble at (3, 2) touches the match and bursts, which leaves one of two and prevents
    // growth. The one at (4, 0) sits in a corner, so nets on (3, 0) and (4, 1) take away both
    // cells it could grow into.
    for (const Case& each : {Case{"none burst", {{4, 0}}, {}, false, 2},
                             {"one of two bursts", {{4, 0}, {3, 2}}, {}, false, 1},
                             {"no free cell beside it", {{4, 0}}, {{3, 0}, {4, 1}}, false, 1},
                             {"a snow rock breaks", {{4, 0}}, {}, true, 1}}) {
        SCOPED_TRACE(each.name);
        SpreadBoard test;
        for (IntVector2 position : each.bubbles) test.game.AddBubblesToSlot(*test.game.GetSlot(position));
        for (IntVector2 position : each.nets) test.AddNet(position);
        if (each.hasSnowRock) { // beside the match
            // The piece has to leave first, as the rock takes its place in the cell.
            test.At(3, 2).RemoveComponent(test.ChipAt(3, 2));
            test.At(3, 2).AddComponent(
                test.board.New<RockBlocker>(RockBlocker::InitArguments{.cancelsSnow = true}));
        }
        const int before = test.Bubbles();
        test.MatchRed();
        bool wasHeld = false;
        // Single frames, so that a short hold on the player's input is not missed. As long as it
        // lasts, the number of bubbles must not change.
        for (int i = 0; i < 300; i++) {
            test.Frames(1);
            if (!test.game.IsUserInteractionSuspended()) continue;
            wasHeld = true; // until it is decided
            EXPECT_EQ(test.Bubbles(), before);
        }
        // Input is held only if a bubble is going to grow. In the other cases the player is never
        // kept waiting.
        EXPECT_EQ(wasHeld, each.result > before);
        EXPECT_EQ(test.Bubbles(), each.result);
        EXPECT_FALSE(test.game.IsUserInteractionSuspended());
    }
}

TEST(Bubbles, ABlowAtASnowRockStopsThem) {
    TestBoard test(". R R");
    auto bubbles = test.board.bubblesBoardComponent = std::make_shared<BubblesBoardComponent>();
    bubbles->Init(test.game);
    test.game.AddBubblesToSlot(test.At(2, 0));
    test.game.CreateRockBlocker(test.At(0, 0), {.chipType = ChipType::SnowRockBlocker, .itemLevel = 1});
    // Stands in for a played move, after which the bubbles wait to see whether any of them bursts.
    test.board.userMovesCount++;
    EXPECT_TRUE(bubbles->IsWaitingForBubblesToBurst());
    test.At(0, 0).OnDestroySlot(std::make_shared<SlotDestroyParams>()); // it breaks nothing
    EXPECT_EQ(test.At(0, 0).TotalBlockerLevel(), 2);
    EXPECT_FALSE(bubbles->IsWaitingForBubblesToBurst());
}

TEST(Bubbles, GrowTwiceAsOftenBesideTwo) {
    // With bubbles at (0, 0) and (1, 1), the cells (0, 1) and (1, 0) each touch two of them, (2,
    // 1) touches one and (2, 0) none. Counted per touching side that is 2 + 2 + 1 = 5, so (2, 1)
    // should get a fifth of 1000 moves.
    TestBoard test("R R R\n"
                   "R R R");
    BubblesBoardComponent bubbles;
    bubbles.Init(test.game);
    test.game.AddBubblesToSlot(test.At(0, 0));
    test.game.AddBubblesToSlot(test.At(1, 1));
    int besideOne = 0;
    for (int i = 0; i < 1000; i++) {
        test.board.userMovesCount++;
        bubbles.Update(0);
        for (IntVector2 position : {IntVector2{0, 1}, {1, 0}, {2, 1}})
            if (auto* grown = test.game.GetSlot(position)->GetSlotComponent<BubblesPieceBlocker>()) {
                besideOne += position.x == 2;
                // Taking the new bubble away gives every round the same starting position.
                grown->RemoveFromGame();
            }
    }
    EXPECT_NEAR(besideOne, 200, 40); // of 5 draws that count, it has 1
}

TEST(Carpet, SpreadsIntoWhatIsDestroyedWithIt) {
    struct Case {
        const char* name;
        std::vector<IntVector2> nets;
        std::vector<IntVector2> result;
    };
    // Carpet starts at (0, 2), in the matched row. A net on (2, 2) keeps just that cell bare,
    // while a net on the carpeted cell itself stops the spread altogether.
    for (const Case& each : {Case{"all", {}, {{0, 2}, {1, 2}, {2, 2}}},
                             {"not below a cover", {{2, 2}}, {{0, 2}, {1, 2}}},
                             {"not from below one", {{0, 2}}, {{0, 2}}}}) {
        SCOPED_TRACE(each.name);
        SpreadBoard test({100, {{.chipType = ChipType::Carpet, .collectCount = 10}}});
        // The level is given its size and cells before they are changed, and the changes come
        // before carpet.Init, which takes the level as its source.
        test.level->EnsureSizeAndInit();
        for (SlotDefinition& slot : test.level->slots) slot.slotType = SlotType::PlayingSpace;
        test.level->GetSlot({0, 2})->hasCarpet = true;
        test.level->GetSlot({4, 2})->isPartOfConveyor = true;
        test.level->GetSlot({4, 3})->slotType = SlotType::Empty;
        test.board.carpet.Init(test.game, *test.level);
        Match3Goals atStart;
        test.board.carpet.AddToGoalsAtStart(atStart);
        // Of 20 cells, one has carpet already, one is part of a conveyor and one is empty, which
        // leaves 17 to cover.
        EXPECT_EQ(atStart.GetChipTypeCounter({ChipType::Carpet, ItemColor::Unknown}).countAtStart, 17);

        for (IntVector2 position : each.nets) test.AddNet(position);
        test.MatchRed();
        ASSERT_TRUE(test.Settle());
        std::vector<IntVector2> carpet;
        for (const Slot* slot : test.board.slots)
            if (slot->HasCarpet()) carpet.push_back(slot->position);
        EXPECT_EQ(carpet, each.result);
        for (IntVector2 position : carpet) test.board.carpet.AddCarpetFromGame(position); // counts once
        // The carpet present from the start does not count. Three carpeted cells mean two new
        // ones, so 10 - 2 = 8 remain.
        EXPECT_EQ(test.game.goals.goals[0]->RemainingCount(), 11 - int(carpet.size()));
    }
}

TEST(Carpet, PowerupsTakeItAlong) {
    // The number is the column where the carpet starts. The rocket fires from column 1 after the
    // switch, and just the half that crosses column 2 picks carpet up, so columns 0 and 1 stay
    // bare. The disco ball covers the cells it clears and leaves out the green piece in column 3.
    for (auto [text, start, result] : {std::tuple("b R R G", 2, "xxxx"),
                                       {"h R R G", 2, "..xx"},
                                       {"m R R G", 2, "xxxx"},
                                       {"d R R G", 2, "xxx."},
                                       {"m h G R", 2, "xxxx"},
                                       {"d m R R", 0, "xxxx"}}) {
        EffectBoard test(text);
        LevelDefinition level = LevelWithBelts({"...."});
        level.goals = {10, {{.itemColor = ItemColor::Red, .collectCount = 10}}};
        level.GetSlot({start, 0})->hasCarpet = true;
        test.board.carpet.Init(test.game, level);
        test.game.goals.Init(level, test.game);
        ASSERT_TRUE(test.game.TrySwitchSlots({0, 0}, {1, 0}, true));
        test.RunToEnd();
        std::string carpet;
        for (const Slot* slot : test.board.slots) carpet += slot->HasCarpet() ? 'x' : '.';
        EXPECT_EQ(carpet, result) << text;
    }
}

} // namespace
} // namespace ZVMatch3
