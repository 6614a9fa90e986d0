/*
 * Sets up small boards from letters and cell codes, hits or moves the blockers on them and checks
 * what is left, what falls in and what the goals count. Most tests go the same way: Play builds
 * the board, HitOnce or NextEvents acts on it, Settle lets it come to rest, then slots, pieces and
 * goals are read. Blockers count one hit for each event, so the event counter has to move on
 * between two hits that should both count. A test with several boards calls Restart before it
 * plays the next.
 */
#include "classic/blockers/candy_factory.h"
#include "classic/blockers/crow.h"
#include "classic/blockers/fixed_blockers.h"
#include "classic/blockers/green_slime.h"
#include "classic/blockers/pastry_bag.h"
#include "classic/blockers/ribbon.h"
#include "classic/blockers/yarn.h"
#include "classic/board_at_rest.h"
#include "classic/classic_board.h"
#include "classic/hud/level_hud.h"
#include "classic/hud/throw_collect_item.h"
#include "classic/play/board_events.h"
#include "classic/play/goal_counters.h"
#include "core/basics/execute_utility.h"
#include "engine/draw/pictures.h"

using namespace classic;

namespace {

struct BlockersTest : ClassicBoardTest {
    template <class T>
    T* BlockAt(int x, int y) {
        // Null if the cell is empty or holds another kind of block, which the tests use to see
        // that a block has gone or moved.
        return dynamic_cast<T*>(board->GetBlock(x, y).Get());
    }
    void HitOnce(int x, int y, int color = -1) { // in an event of its own
        // Without a new event the block would take this for a repeat of the last hit and ignore
        // it.
        game->EventCounter();
        board->BlockCrush(x, y, false, color, -1);
    }
    // Runs a routine of the board's events to its end, for at most 1800 frames, then waits for the
    // pieces to rest. One that hangs doesn't stop the test: the checks after it fail.
    void NextEvents(engine::Routine routine) {
        auto running = game->events->Run(std::move(routine));
        for (int i = 0; i < 60 * 30 && running.IsRunning(); i++) Frames(1);
        Settle();
    }
    int CountBlocks(IBlockType type) {
        int count = 0;
        for (auto& [key, slot] : board->slots) count += slot->block && slot->block->blockType == type;
        return count;
    }
};
// No two neighbours are alike in a row or a column, so no run clears anything before the test
// acts.
const std::vector<std::string> five{"RGBRG", "GBRGB", "BRGBR", "RGBRG", "GBRGB"};

// How many hits each fixed blocker takes, and which goal it counts for.
TEST_F(BlockersTest, HitsAndGoals) {
    struct Case {
        const char *code, *goal;
        int hits, color;
    };
    const Case cases[] = {
        {"O1", "O1:3", 1, 0},         {"O2.1", "O2:3", 1, 0},     {"O2.3", "O2:3", 3, 0},
        {"O4", "O4:3", 1, 0},         {"O8.H2.C1", "O8:3", 2, 0}, {"O8.G3.T1", "O8.1:3", 3, 0},
        {"O11.3.H2", "O11:3", 2, 2},  {"O7", "O7:3", 1, 0},       {"O8.S1.T1", "O8.2:3", 1, 0},
        {"O8.H1.T1", "O8.3:3", 1, 0},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.code);
        Restart();
        Play({.rows = five, .cells = {{{2, 2}, each.code}}, .goals = std::string(each.goal) + ",N1:99"});
        ASSERT_TRUE(board->GetBlock(2, 2));
        EXPECT_FALSE(At(2, 2)->gravity);
        for (int i = 0; i < each.hits; i++) {
            // This catches repeats that count. If they did, O2.3 would have taken four hits after
            // two rounds and be going before its third.
            EXPECT_FALSE(board->GetBlock(2, 2)->destroying);
            HitOnce(2, 2, each.color);
            board->BlockCrush(2, 2, false, each.color, -1); // once for each event
        }
        const auto left = board->GetBlock(2, 2);
        // Some blocks are gone at once, others are still on their way out.
        EXPECT_TRUE(!left || left->destroying);
        HitOnce(2, 2, each.color); // it is going, and counts once
        Settle();
        Wait(3);
        EXPECT_FALSE(board->GetBlock(2, 2));
        EXPECT_TRUE(PieceAt(2, 2));
        CollectBlockType kind = MapData::main()->collectBlocks[0].GetCollectBlockType();
        // One of three is counted, so 2 remain. A late hit that counted too would leave 1.
        EXPECT_EQ(game->goals->Remaining(kind), 2);
        EXPECT_EQ(game->goals->countOfEachTargetCountPreValue, game->goals->countOfEachTargetCount)
            << "it could never be won";
    }
}

TEST_F(BlockersTest, ARunBreaksWhatLiesBesideIt) {
    // The rows are written from the top down, so the last one is y 0. Swapping the R at (1, 1)
    // with the G under it makes RRR at x 0 to 2, right beside the block at (3, 0).
    Play({.rows = {"GRB ", "RGR."}, .cells = {{{3, 0}, "O2.1"}}, .isFed = false});
    Swap(1, 1, Side::Bottom);
    Settle();
    EXPECT_FALSE(board->GetBlock(3, 0));
}

TEST_F(BlockersTest, GroundHidesBombsAndMoves) {
    struct Case {
        const char* code;
        int hits, moves;
    };
    // The second number is the pieces that go at once, the third the moves left: B1 takes 12
    // pieces, B3 takes 4, and B2 adds 5 moves to the 30.
    for (const Case& each :
         {Case{"O8.H1", 0, 30}, {"O8.H1.B1", 12, 30}, {"O8.H1.B2", 0, 35}, {"O8.H1.B3", 4, 30}}) {
        SCOPED_TRACE(each.code);
        Restart();
        engine::Builder screen(app->scenes.Active().root->NewChild("screen"));
        BuildLevelHud(screen, screen.Child("camera").Add<engine::Camera>());
        Play({.rows = five, .cells = {{{2, 2}, each.code}}});
        HitOnce(2, 2);
        // Counted before Settle, as the pieces that are going would be gone and replaced after it.
        EXPECT_EQ(std::ranges::count(board->Chips(), true, [](auto& chip) { return chip->destroying; }),
                  each.hits);
        Settle();
        EXPECT_EQ(game->MoveCount(), each.moves);
    }
}

TEST_F(BlockersTest, ADrinkOpensForItsOwnColourOnly) {
    // Codes count colours from 1 and hits from 0, so the 3 in this code is opened by colour 2.
    // Colour 3 leaves the level at 2.
    Play({.rows = five, .cells = {{{2, 2}, "O11.3.H2"}}});
    HitOnce(2, 2, 3);
    EXPECT_EQ(BlockAt<SpriteDrink>(2, 2)->Level, 2);
    HitOnce(2, 2, 2);
    EXPECT_EQ(BlockAt<SpriteDrink>(2, 2)->Level, 1);
}

TEST_F(BlockersTest, ThePastryBagShootsEveryThirdTurn) {
    Play({.rows = five, .cells = {{{2, 2}, "O6.2.1"}}});
    // Set by hand, because a bag starts at a shuffled count. From 0 it shoots on the third and
    // sixth turns.
    BlockAt<PastryBag>(2, 2)->currentTurnCount = 0;
    std::vector<int> jails;
    for (int turn = 1; turn <= 6; turn++) {
        NextEvents(game->events->DoShotPastryBag());
        jails.push_back(CountBlocks(IBlockType::ChocolateJail));
    }
    EXPECT_THAT(jails, testing::ElementsAre(0, 0, 1, 1, 1, 2));
    HitOnce(2, 2);
    Settle();
    // Three turns would have brought a third jail if the hit had not cost the bag one of them.
    for (int turn = 1; turn <= 3; turn++) NextEvents(game->events->DoShotPastryBag());
    EXPECT_EQ(CountBlocks(IBlockType::ChocolateJail), 2); // stunned for a turn
}

TEST_F(BlockersTest, AJailIsSeenAsSoonAsItsDropHasLanded) {
    Play({.rows = five, .cells = {{{2, 2}, "O6"}}});
    Settle(); // it is shuffled first
    // After Settle, or the shuffle would overwrite it.
    BlockAt<PastryBag>(2, 2)->currentTurnCount = 1;
    // Not through NextEvents, which would run to the end: the picture has to be caught midway,
    // among the effects.
    game->events->Run(game->events->DoShotPastryBag());
    Wait(2.3);
    const auto effects =
        engine::ObjectPool::Named("GameEffect")->object->AllInChildren<engine::SpriteRenderer>();
    EXPECT_TRUE(std::ranges::any_of(effects, [](const auto& look) {
        return look->sprite == engine::GetSprite("classic/chocolate_jail");
    }));
}

TEST_F(BlockersTest, AFullCandyFactorySpraysThree) {
    // The board has only R, G and B, so pieces with id 5 come from the factory. Its code says 6,
    // as codes count from 1.
    Play({.rows = five, .cells = {{{2, 2}, "O3.6"}}, .isFed = false});
    HitOnce(2, 2);
    // Of the four hits here three count, which is what fills the factory.
    board->BlockCrush(2, 2, false, -1, -1); // the same event
    HitOnce(2, 2);
    HitOnce(2, 2);
    NextEvents(game->events->DoMatchEndProcess());
    auto purple = [&] { return std::ranges::count(board->Chips(), 5, [](auto& chip) { return chip->id; }); };
    EXPECT_EQ(purple(), 3);
    // Back at three: after spraying it has to be filled anew.
    EXPECT_EQ(BlockAt<CandyFactory>(2, 2)->needCreateCandyCount, 3);
    BlockAt<CandyFactory>(2, 2)->SpewCandyByBooster(Match3::BoosterType::Hammer);
    NextEvents(game->events->DoMatchEndProcess());
    // A hammer needs no three hits and brings six, so 3 become 9.
    EXPECT_EQ(purple(), 3 + 6);
}

TEST_F(BlockersTest, ACandyFactoryThatIsHitWhileItSpraysDoesSoAgain) {
    Play({.rows = five, .cells = {{{2, 2}, "O3.6"}}, .isFed = false});
    const auto hammer = [factory = BlockAt<CandyFactory>(2, 2)] {
        factory->SpewCandyByBooster(Match3::BoosterType::Hammer);
    };
    hammer();
    // Set up before the events run, it waits for the first spray to begin and strikes in the
    // middle of it.
    game::DelayDo(game, engine::Until{[this] { return game->busy->SpewingCandyFactoryCount > 0; }}, hammer);
    NextEvents(game->events->DoMatchEndProcess());
    // One hammer brings six, so more than six shows that the second was not lost.
    EXPECT_GT(std::ranges::count(board->Chips(), 5, [](auto& chip) { return chip->id; }), 6);
}

TEST_F(BlockersTest, FullCandyFactoriesSprayOneAfterTheOther) {
    Play({.rows = five, .cells = {{{0, 0}, "O3.6"}, {{4, 4}, "O3.5"}}, .isFed = false});
    for (int i = 0; i < 3; i++) {
        HitOnce(0, 0);
        HitOnce(4, 4);
    }
    int most = 0;
    auto running = game->events->Run(game->events->DoMatchEndProcess());
    // The loop of NextEvents, written out to look at the count after each frame.
    for (int i = 0; i < 60 * 30 && running.IsRunning(); i++) {
        Frames(1);
        most = std::max(most, game->busy->SpewingCandyFactoryCount);
    }
    // 0 would mean that neither sprayed, 2 that both did so at once.
    EXPECT_EQ(most, 1);
    for (int x : {0, 4}) EXPECT_TRUE(BlockAt<CandyFactory>(x, x)->completeBombCandyFactory);
}

TEST_F(BlockersTest, CrowsChangePlacesAndMagicalOnesEatBombs) {
    Play({.rows = five, .cells = {{{2, 2}, "O4"}, {{0, 0}, "O7"}}});
    board->AddPowerup(1, 0, Powerup::SimpleBomb);
    Settle();
    NextEvents(game->events->DoMoveCrow());
    EXPECT_FALSE(BlockAt<Crow>(2, 2));
    // Still one: the crow has neither been lost nor doubled by the change of places.
    EXPECT_EQ(CountBlocks(IBlockType::Crow), 1);
    // Checked on the whole board, since the cell that the crow left must let pieces fall again and
    // the one it entered must not.
    for (auto& [key, slot] : board->slots)
        EXPECT_EQ(slot->gravity, !slot->block) << "a piece would fall under it";
    EXPECT_TRUE(BlockAt<MagicalCrow>(0, 0));
    EXPECT_NE(PieceAt(1, 0)->chipType, ChipType::SimpleBomb);
}

TEST_F(BlockersTest, ACrowThatLeavesFliesBeakFirst) {
    Play({.rows = five, .cells = {{{2, 2}, "O4"}}, .goals = "O4:3"});
    HitOnce(2, 2);
    Wait(0.6);
    const auto crow = engine::Find<ThrownCollectLiteChip>();
    ASSERT_TRUE(crow);
    engine::Vec3 at = crow->object->Position();
    // The flight is started anew towards a point 400 to the left, so that the way it should face
    // is known.
    crow->SetupAnimation(at, at + engine::Vec3(-400, 0, 0), 0.1f, 0);
    const auto picture = crow->object->InChildren<engine::SpriteRenderer>(); // its beak is at the left
    for (int i = 0; i < 5; i++) {
        Frames(1);
        // The exchange hands back the last position and stores the new one, which leaves the way
        // flown in this frame.
        const engine::Vec2 way = crow->object->Position() - std::exchange(at, crow->object->Position());
        // Above 0.7 means within about 45 degrees. A crow that stood still would fail too, as its
        // way has no direction.
        EXPECT_GT(glm::dot(glm::normalize(way), -engine::Vec2(picture->object->Right())), 0.7f) << i;
    }
}

TEST_F(BlockersTest, TwoCrowsNeverTakeTheSamePiece) {
    // The piece at (5, 1) lies between the two crows. If both took it, one would replace the other
    // and the count would be 1.
    Play({.rows = {"GRB GRG", "RGR"}, .cells = {{{4, 1}, "O4"}, {{6, 1}, "O4"}}, .isFed = false});
    NextEvents(game->events->DoMoveCrow());
    EXPECT_EQ(CountBlocks(IBlockType::Crow), 2);
}

TEST_F(BlockersTest, MagicalCrowsLeaveWhatAGoalCounts) {
    Play({.rows = five, .cells = {{{0, 0}, "O7"}, {{0, 1}, "O13.1:1"}}, .goals = "O13:1"});
    // Both lie next to the magical crow. They are held themselves and not looked up by cell, so it
    // doesn't matter if they have moved.
    KeptChip cracker = board->AddPowerup(1, 0, Powerup::OreoCracker), chocolate = PieceAt(0, 1);
    ASSERT_EQ(chocolate.Get()->chipType, ChipType::NumberChocolate);
    Settle();
    NextEvents(game->events->DoMoveCrow());
    EXPECT_TRUE(cracker && chocolate);
}

TEST_F(BlockersTest, ASlimeGrowsUnlessItWasHit) {
    Play({.rows = five, .cells = {{{2, 2}, "O9"}}});
    // The slime may start with children, so the rest is counted from here.
    int grown = CountBlocks(IBlockType::GreenSlimeChild);
    NextEvents(game->events->DoBreedingSlime());
    EXPECT_EQ(CountBlocks(IBlockType::GreenSlimeChild), grown + 1);
    HitOnce(2, 2);
    Settle();
    // The hit on the parent costs it this growth. The next call grows again, which makes two.
    NextEvents(game->events->DoBreedingSlime());
    EXPECT_EQ(CountBlocks(IBlockType::GreenSlimeChild), grown + 1);
    NextEvents(game->events->DoBreedingSlime());
    EXPECT_EQ(CountBlocks(IBlockType::GreenSlimeChild), grown + 2);
    const auto body = std::ranges::find_if(board->slots, [](const auto& each) {
        return each.second->block && each.second->block->blockType == IBlockType::GreenSlimeChild;
    });
    HitOnce(body->second->x, body->second->y);
    Settle();
    NextEvents(game->events->DoBreedingSlime());
    // One of the two was broken and the hit held back the growth: 2 - 1 + 0.
    EXPECT_EQ(CountBlocks(IBlockType::GreenSlimeChild), grown + 1);
    // A hammer on the parent holds back one growth as a hit does, and the parent's children stay.
    BlockAt<GreenSlimeParent>(2, 2)->CrushByBooster(Match3::BoosterType::Hammer);
    Settle();
    NextEvents(game->events->DoBreedingSlime());
    EXPECT_EQ(CountBlocks(IBlockType::GreenSlimeChild), grown + 1);
}

TEST_F(BlockersTest, AFigureIsFreeOnceNothingCoversIt) {
    for (const char* cover : {"R:O1", "O11.3.H1", "R"}) {
        SCOPED_TRACE(cover);
        Restart();
        // The goal of 99 stays open, so saving the figure doesn't finish the level before the
        // checks.
        Play({.rows = five, .cells = {{{2, 2}, cover + std::string(":RB21")}}, .goals = "RB:1,N1:99"});
        if (!board->GetBlock(2, 2)) { // slime comes later
            auto slime = board->PutBlock(2, 2, "Obstacle_Slime_idle", "slime", IBlockType::GreenSlimeChild);
            dynamic_cast<GreenSlimeChild&>(*slime).Initialize(nullptr);
        }
        // Colour 2 is the one that the drink among the covers opens for. The other covers get it
        // too.
        HitOnce(2, 2, 2);
        Settle();
        Wait(3);
        EXPECT_EQ(game->goals->Remaining(CollectBlockType::RescueGingerMan), 0);
        EXPECT_FALSE(game->goals->IdNeedCollected(int(CollectBlockType::RescueGingerMan)));
    }
}

TEST_F(BlockersTest, TheLastKnotRollsUpTheWholeRibbon) {
    // The ribbon runs (4, 1), (3, 1), (2, 1), (2, 2), (1, 2), with a knot at its start that takes
    // one hit and one in the corner that takes two.
    Play({.rows = five,
          .cells = {{{4, 1}, ":RBN01.1"},
                    {{3, 1}, ":RBN01.0"},
                    {{2, 1}, ":RBN01.2"},
                    {{2, 2}, ":RBN01.0"},
                    {{1, 2}, ":RBN01.0"}}});
    ASSERT_EQ(CountBlocks(IBlockType::Ribbon), 5);
    // Named after the sides it joins: the top, towards (2, 2), and the right, towards (3, 1).
    EXPECT_EQ(BlockAt<Ribbon>(2, 1)->curRibbonName, "TR");
    HitOnce(4, 1);
    Settle();
    HitOnce(2, 1);
    Settle();
    // One knot is undone and the other has a hit to go, so not a single cell may be free yet.
    EXPECT_EQ(CountBlocks(IBlockType::Ribbon), 5);
    HitOnce(2, 1);
    Settle();
    EXPECT_EQ(CountBlocks(IBlockType::Ribbon), 0);
    EXPECT_TRUE(PieceAt(2, 1));
}

TEST_F(BlockersTest, TheRollStaysOnTheRibbonInItsCorners) {
    Play({.rows = five, .cells = {{{0, 1}, ":RBN01.1"}, {{1, 1}, ":RBN01.0"}, {{1, 2}, ":RBN01.0"}}});
    HitOnce(0, 1);
    float furthest = 0; // from the middle of the corner's cell
    for (int i = 0; i < 120; i++) {
        Frames(1);
        // The roll is measured only while it hangs under the corner's slot, against the middle of
        // that cell.
        for (const engine::SceneObject* thing : At(1, 1)->object->Children())
            if (thing->name == "RemoveRibbonRolling")
                furthest = std::max(
                    {furthest, std::abs(thing->LocalPosition().x), std::abs(thing->LocalPosition().y)});
    }
    // It comes in over one edge and leaves over another, each half a slot from the middle. More
    // would mean that it cut the corner outside the ribbon, and 0 that no roll was seen.
    EXPECT_NEAR(furthest, BoardManager::slotoffset / 2, 0.1f);
}

TEST_F(BlockersTest, ARibbonPulledInTwoPlacesFallsSilent) {
    Play({.rows = five,
          .cells = {{{0, 2}, ":RBN01"}, {{1, 2}, ":RBN01"}, {{2, 2}, ":RBN01"}, {{3, 2}, ":RBN01"}}});
    // Music would otherwise still be there at the end, when nothing may be left.
    game::SoundManager::Instance()->StopMusic();
    HitOnce(1, 2);
    // No Settle in between, so the second pull comes while the first is under way.
    HitOnce(2, 2);
    Settle();
    Wait(2);
    EXPECT_FALSE(IsAnythingLeft());
}

TEST_F(BlockersTest, ABrokenButtonTakesItsThreadAlong) {
    // Both ways round, since either end of the thread may be the one that breaks.
    for (auto [broken, other] : {std::pair(0, 3), {3, 0}}) {
        Restart();
        Play({.rows = five,
              .cells = {{{broken, 2}, ":YARN.1"},
                        {{1, 2}, ":YARN.0"},
                        {{2, 2}, ":YARN.0"},
                        {{other, 2}, ":YARN.2"}}});
        ASSERT_EQ(CountBlocks(IBlockType::Yarn), 4);
        HitOnce(1, 2); // thread alone takes no hits
        // This button takes two hits, so one leaves it and the thread whole.
        HitOnce(other, 2);
        Settle();
        EXPECT_EQ(CountBlocks(IBlockType::Yarn), 4);
        HitOnce(broken, 2);
        Settle();
        EXPECT_EQ(CountBlocks(IBlockType::Yarn), 0);
    }
}

TEST_F(BlockersTest, NothingIsLeftOfAThreadThatLosesBothButtonsAtOnce) {
    Play({.rows = five, .cells = {{{1, 2}, ":YARN.1"}, {{2, 2}, ":YARN.0"}, {{3, 2}, ":YARN.1"}}});
    // Both hits fall before the board settles, so each button goes while the other is taking the
    // thread along.
    HitOnce(1, 2);
    HitOnce(3, 2);
    Settle();
    EXPECT_EQ(CountBlocks(IBlockType::Yarn), 0);
}

TEST_F(BlockersTest, NumberChocolatesOpenInTurn) {
    Play({.rows = five, .cells = {{{1, 1}, "O13.1:1"}, {{3, 3}, "O13.1:2"}}, .goals = "O13:2"});
    EXPECT_EQ(PieceAt(1, 1)->chipType, ChipType::NumberChocolate);
    // The second is a block that holds its cell until the first is taken, and then becomes free.
    EXPECT_TRUE(BlockAt<NumberChocolateBlock>(3, 3));
    EXPECT_FALSE(At(3, 3)->gravity);
    board->SlotCrush(1, 1);
    Settle();
    EXPECT_FALSE(BlockAt<NumberChocolateBlock>(3, 3));
}

TEST_F(BlockersTest, MilkRisesToTheBellsAndCrackersCome) {
    Play({.rows = five,
          .cells = {{{0, 0}, ":MK"}, {{2, 1}, "O10"}, {{3, 1}, "O10"}, {{1, 3}, ":BDE"}, {{4, 4}, ":BDS"}},
          .target = GoalTarget::CollectCracker,
          .goals = "N0O:1"});
    EXPECT_FALSE(At(2, 1)->gravity);
    HitOnce(2, 1);
    HitOnce(3, 1);
    Settle();
    // Two hits so far, one on each cell, and both cartons stand.
    EXPECT_EQ(CountBlocks(IBlockType::MilkCarton), 2);
    // The cells share their hits: (3, 1) has taken one and (2, 1) two, yet both go with this
    // third.
    HitOnce(2, 1);
    Settle();
    EXPECT_EQ(CountBlocks(IBlockType::MilkCarton), 0);
    board->SlotCrush(4, 4);
    Settle();
    EXPECT_EQ(PieceAt(4, 4)->chipType, ChipType::OreoCracker);
}

TEST_F(BlockersTest, ACrackerIsCollectedAsItFallsPastABell) {
    Play({.rows = five,
          .cells = {{{1, 2}, ":BDE"}},
          .target = GoalTarget::CollectCracker,
          .goals = "N0O:1,N1:99"});
    board->AddPowerup(1, 4, Powerup::OreoCracker);
    // The four pieces below go, so the cracker drops from y 4 to the floor and passes the bell at
    // y 2 without stopping there.
    for (int y = 0; y < 4; y++) board->SlotCrush(1, y);
    Settle();
    EXPECT_EQ(game->goals->Remaining(CollectBlockType::OreoCracker), 0);
}

TEST_F(BlockersTest, ACandyRollsIntoAPocket) {
    Play({.rows = five, .cells = {{{4, 2}, "O12"}}, .goals = "N0P:1,N1:99"});
    board->AddPowerup(1, 2, Powerup::CandyChip);
    Settle();
    // First a push without a direction, which must leave the board fit to go on.
    board->SlotCrush(1, 2, {.crushDir = Side::Null});
    Settle();
    board->AddPowerup(1, 2, Powerup::CandyChip);
    Settle();
    // One push may not be enough, so a candy is put back and pushed until the goal is met. The
    // loop ends only with that or when the board is gone.
    while (game->goals->Remaining(CollectBlockType::PocketCandy) > 0 && board->boardData) {
        if (PieceAt(1, 2)->chipType != ChipType::CandyChip) board->AddPowerup(1, 2, Powerup::CandyChip);
        Settle();
        board->SlotCrush(1, 2, {.crushDir = Side::Top});
        Settle();
        Wait(2);
    }
    EXPECT_FALSE(game->goals->IdNeedCollected(int(CollectBlockType::PocketCandy)));
    // The pocket itself stays, however many candies it has taken.
    EXPECT_TRUE(board->GetBlock(4, 2));
}

} // namespace
