/*
 * Checks which gift is due as stages are passed: the box that fills with stages, the daily gifts,
 * and the booster for a row of wins. All but the daily gifts count from the stages database, which
 * the fixture sets directly instead of playing.
 */
#include "core/run_fixture.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/powerups/gifts_definition_db.h"

namespace ZVMatch3 {
namespace {

struct GiftsTest : RunTest {
    void PassStages(int count) { Match3StagesDB::Instance()->Model().passedStages = count; }
};

TEST_F(GiftsTest, AGiftBoxFillsWithTheStagesThatWerePassed) {
    GiftsDefinitionDB db;
    // Each box counts from where the one before it ended: the first is full at 5 stages, the
    // second at 5 + 10 = 15. With 7 passed and the first one claimed, 2 of 10 are done, hence the
    // progress of 0.2.
    db.gifts = {{.stagesPassedToGive = 5, .gifts = {{Gift::CreateCoins(100)}}},
                {.stagesPassedToGive = 10, .gifts = {{Gift::CreateCoins(50), Gift::CreateStars(2)}}}};
    db.UpdateData();
    PassStages(7);
    const auto* first = db.CurrentGift();
    ASSERT_EQ(first, &db.gifts[0]);
    EXPECT_EQ(first->StagesPassed().currentStagesPassed, 7);
    EXPECT_TRUE(first->IsAvailableToCollect());
    first->ClaimGifts();
    ASSERT_EQ(db.CurrentGift(), &db.gifts[1]);
    EXPECT_FLOAT_EQ(db.CurrentGift()->Progress(), 0.2f);
    EXPECT_EQ(db.CurrentGift()->StagesPassed().currentStagesPassed, 2);
    // Takes in the first box though it was claimed already: 100 + 50 coins.
    EXPECT_EQ(db.GetCombinedGifts(db.GiftsTillStage(15)).coinsCount, 150);
    db.ClaimGift(15);
    EXPECT_EQ(db.CurrentGift(), nullptr);
}

TEST_F(GiftsTest, TheLastDailyGiftComesAgain) {
    GiftsDefinitionDB::DailyGifts daily;
    EXPECT_EQ(daily.CurrentDailyGift(), nullptr);
    daily.gifts = {{.index = 0}, {.index = 1}};
    // After the last gift the index stays where it is, so 1 is expected twice.
    for (int index : {0, 1, 1}) {
        EXPECT_TRUE(daily.IsSelected(index));
        daily.OnClaimedDailyCoins();
    }
}

TEST_F(GiftsTest, ARowOfWinsRaisesTheRankOfTheGift) {
    auto& gifts = GiftsDefinitionDB::Instance()->buildupBooster;
    const int first = gifts.minStageBeforeEnabled;
    struct Case {
        int passed, rank;
    } cases[] = {{first - 1, 0}, {first + 2, 0}, {first + 3, 1},
                 {first + 4, 2}, {first + 5, 3}, {first + 9, 3}};
    // The rank starts three stages after the first one allowed, grows by one with each stage and
    // stops at 3. No gift counts as 0 here.
    for (const auto& [passed, rank] : cases) {
        PassStages(passed);
        const auto* gift = gifts.GetBoosterGift();
        EXPECT_EQ(gift ? gift->level : 0, rank) << passed;
    }
    // One game played without passing the stage breaks the row, whatever the number of stages
    // passed.
    Match3StagesDB::Instance()->CurrentStage()->Model().timesPlayed = 1; // lost once
    EXPECT_EQ(gifts.GetBoosterGift(), nullptr);
    EXPECT_EQ(gifts.GetBoosterGiftForLevel(0), nullptr);
    EXPECT_EQ(gifts.GetBoosterGiftForLevel(9)->level, 3);
}

} // namespace
} // namespace ZVMatch3
