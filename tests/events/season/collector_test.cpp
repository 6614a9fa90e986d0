/*
 * Checks the collector event, in which pieces of one colour gathered in won levels add up to
 * rewards on a track of checkpoints. Pieces are counted for the level first and join the total
 * only when it is won; the pop-up then lets the new ones fly in, moves its slider and unlocks the
 * cards. The saved data keeps the total, the part already shown and the pack reached as separate
 * values, and many tests set them directly to start from a given moment. Periods of 48 hours with
 * pauses between them run on the test clock.
 */
#include <set>

#include "core/inventory/player_inventory.h"
#include "core/player/model.h"
#include "core/press_button.h"
#include "events/events_fixture.h"
#include "events/season/collector.h"
#include "events/season/popup_collector.h"
#include "match3/board/pieces/chip.h"
#include "rewards/features.h"

using namespace game;
using Rules = CollectorUtility;

namespace {

struct CollectorTest : EventsTest {
    // The event opens at level 10; the first test shows it closed at 9.
    CollectorTest() { Player().match3Data.level = 10; }

    static PlayerCollectorData& Data() { return Player().collector; }
    // A level with so many pieces of the colour, and some of another one.
    static void Play(int pieces, bool isWon) {
        ZVMatch3::Chip wanted, other, bomb;
        wanted.Init(ZVMatch3::ChipType::Chip, Data().colorType);
        // The next colour, wrapped at six, can never be the wanted one. Neither it nor the bomb of
        // the right colour may count, so Play(30, true) adds exactly 30.
        other.Init(ZVMatch3::ChipType::Chip, ItemColor((int(Data().colorType) + 1) % 6));
        bomb.Init(ZVMatch3::ChipType::Bomb, Data().colorType);
        Rules::ResetItemCount();
        for (int i = 0; i < pieces; i++) Rules::CollectItem(wanted);
        Rules::CollectItem(other);
        Rules::CollectItem(bomb);
        // Without this step the pieces stay in the level's own count, which is how a lost level
        // adds nothing.
        if (isWon) Rules::ApplyItemCount();
    }
    auto Open() { return EventsTest::Open<PopupCollector>(PopupType::PopupCollector); }
};

TEST_F(CollectorTest, APeriodLasts48HoursAndAPauseHalfAnHour) {
    Player().match3Data.level = 9;
    EXPECT_FALSE(Rules::Available());
    // No end is stored before the player may take part; the Available call at level 10 begins the
    // first period.
    EXPECT_EQ(Data().collectorExpiredTime, "");
    Player().match3Data.level = 10;
    EXPECT_TRUE(Rules::Available());
    EXPECT_EQ(Data().colorType, ItemColor::Red);
    const DateTime end = DateTimeUtility::Get(Data().collectorExpiredTime);
    Data().itemCount = 500;
    Data().isIntroduce = true;

    SetNow(end.AddSeconds(-1));
    EXPECT_EQ(Rules::GetRemainingTimeInSeconds(), 1);
    // Ten minutes after the end lie within the pause: the event is closed, but the total is not
    // cleared yet.
    SetNow(end.AddSeconds(600));
    EXPECT_FALSE(Rules::Available());
    EXPECT_EQ(Data().itemCount, 500);
    Data().itemCountTmp = 7; // in the level that is being played
    // After 31 minutes the pause is over and a new period of 172800 seconds begins. The total
    // starts from 0, while the pieces of the level in progress and the mark that the event was
    // explained are kept.
    SetNow(end.AddSeconds(31 * 60));
    EXPECT_TRUE(Rules::Available());
    EXPECT_EQ(Rules::GetRemainingTimeInSeconds(), 172800);
    EXPECT_EQ(Data().itemCount, 0);
    EXPECT_EQ(Data().itemCountTmp, 7);
    EXPECT_TRUE(Data().isIntroduce);

    Data().itemCount = 70;
    // Seen from here the stored end is 300 days away, far more than a period can last, so it is
    // set to 48 hours from now and the total is kept.
    SetNow(end.AddDays(-300)); // a clock that went wrong is put right
    EXPECT_EQ(Rules::GetRemainingTimeInSeconds(), 172800);
    // A day later only 24 hours would be left; the explicit reset gives the full 48 again and
    // leaves the total of 70 alone.
    SetNow(end.AddDays(-299));
    Rules::ResetExpireTime();
    EXPECT_EQ(Rules::GetRemainingTimeInSeconds(), 172800);
    EXPECT_EQ(Data().itemCount, 70);
}

TEST_F(CollectorTest, ItAsksForColoursThatLevelsHave) {
    std::set<ItemColor> asked;
    // A hundred draws make it all but certain that each of the five colours comes up, and a sixth
    // one would fail the exact match.
    for (int period = 0; period < 100; period++) {
        Rules::GenerateCollectorData();
        asked.insert(Data().colorType);
    }
    using enum ItemColor; // orange is in a single level
    EXPECT_THAT(asked, testing::ElementsAre(Red, Green, Blue, Yellow, Purple));
}

TEST_F(CollectorTest, WonLevelsCountUpToTheLastReward) {
    Play(30, false);
    EXPECT_EQ(Data().itemCount, 0);
    Play(30, true);
    EXPECT_EQ(Data().itemCount, 30);
    // From 10'990 a win may pass the last reward at 11'000 and reach 11'040. After that further
    // wins add nothing.
    Data().itemCount = 10'990;
    Play(50, true);
    EXPECT_EQ(Data().itemCount, 11'040);
    Play(50, true);
    EXPECT_EQ(Data().itemCount, 11'040);

    // The index is the last checkpoint reached, or -1 both before the first and from the last one
    // on. Each checkpoint is worth 0.05 of the bar: 100 lies halfway between 50 and 150, which
    // gives 0.05 + 0.025. With -1 the count is measured against the first 50, so 11'000 gives 220
    // times 0.05, or 11.
    const struct {
        int count, index;
        float progress;
    } cases[] = {{0, -1, 0},        {25, -1, 0.025f},       {50, 0, 0.05f},   {100, 0, 0.075f},
                 {149, 0, 0.0995f}, {10'999, 18, 0.99997f}, {11'000, -1, 11}, {11'040, -1, 11.04f}};
    for (const auto& each : cases) {
        EXPECT_EQ(Rules::GetPackIndex(each.count), each.index) << each.count;
        EXPECT_NEAR(Rules::ProgressOf(each.count, each.index), each.progress, 1e-4) << each.count;
    }
    Data().itemCount = 75; // between 50 and 150
    EXPECT_FLOAT_EQ(Rules::GetCheckpointProgress(), 0.25f);
}

TEST_F(CollectorTest, WhatIsNewFliesInAndUnlocksItsRewards) {
    Data().isIntroduce = true;
    // Forty pieces were shown before, so of the hundred after the next win only 60 are new and fly
    // in.
    Data().itemCount = Data().claimedItemCount = 40;
    Play(60, true);
    Player().cointCount = 0;
    auto popup = Open();
    EXPECT_EQ(popup->look.levelProgressText->GetText(), "40/50");
    EXPECT_EQ(popup->collectorItemCount->GetText(), "x60");
    // Neither a claim nor closing may work while the pieces are still in the air.
    popup->OnCollectorPackClaim(0);
    popup->CloseButtonPressed();
    Run(0.5);
    EXPECT_EQ(Top(), PopupType::PopupCollector);
    EXPECT_EQ(Player().cointCount, 0) << "nothing can be taken yet";
    Run(1);
    EXPECT_EQ(Data().claimedItemCount, 100);
    EXPECT_FALSE(popup->collectorItem->object->IsActive());
    EXPECT_TRUE(Data().sliderCanMove);
    EXPECT_EQ(popup->look.levelProgressText->GetText(), "50/50");
    Run(3);
    // The slider fills up to the first checkpoint and then starts on the next stretch, where 100
    // pieces are 50 of the 100 between 50 and 150.
    EXPECT_EQ(popup->look.levelProgressText->GetText(), "50/100");
    EXPECT_NEAR(popup->look.progress->Value(), 0.075f, 1e-4);
    EXPECT_FALSE(Data().sliderCanMove);
    EXPECT_EQ(Data().claimedPackIndex, 0);
    EXPECT_TRUE(Features(Feature::Collector).HasMarker()) << "a reward waits";

    // All cards are pressed twice, but only the first checkpoint is reached, and it pays its 100
    // coins once.
    for (int time = 0; time < 2; time++)
        for (int i = 0; i < Rules::CheckpointCount; i++) popup->collectorPacks[i].card->Press();
    EXPECT_EQ(Player().cointCount, 100);
    EXPECT_THAT(Data().claimedPacks, testing::ElementsAre(0));
    EXPECT_FALSE(Features(Feature::Collector).HasMarker());
    CollectReward();
    popup->look.close->Press();
    Run(0.5);
    EXPECT_EQ(Top(), PopupType::None);
    BeginAgain();
    EXPECT_TRUE(Rules::IsClaimed(0));
}

TEST_F(CollectorTest, PaysTheBombsThatItPromises) {
    const auto bombs = [] {
        return PlayerInventory::Instance().OwnedCount(ZVMatch3::BoosterType::BombBooster);
    };
    const int64_t before = bombs();
    // This total reaches the checkpoint at index 8, whose text must agree with what it really
    // pays.
    Data().itemCount = 2800;
    EXPECT_EQ(Rules::checkpoints[8].Description(), "+3 bombs");
    EXPECT_TRUE(Rules::Claim(8));
    EXPECT_EQ(bombs(), before + 3);
}

TEST_F(CollectorTest, ClosesWithItsPeriodOnceAllHasArrived) {
    Data().isIntroduce = true;
    Play(60, true);
    // The end time is read next and is empty until a period has begun.
    Rules::GetRemainingTimeInSeconds();
    const DateTime end = DateTimeUtility::Get(Data().collectorExpiredTime);
    // One second is left, so the period ends while the pieces are still flying, and the pop-up
    // must wait for them before it closes.
    SetNow(end.AddSeconds(-1));
    Open();
    Run(1.5);
    EXPECT_EQ(Top(), PopupType::PopupCollector) << "the pieces are flying";
    Run(8);
    EXPECT_EQ(Top(), PopupType::None);
    EXPECT_EQ(Data().itemCount, 0);

    SetNow(end.AddSeconds(31 * 60));
    auto popup = Open();
    Run(3);
    EXPECT_EQ(Top(), PopupType::PopupCollector);
    // The clock jumps past the end and the pause while the pop-up is open. Regaining focus makes
    // the countdown look again, and it has to close although a fresh period is already running.
    SetNow(DateTimeUtility::Get(Data().collectorExpiredTime).AddSeconds(31 * 60));
    popup->countdown->Focused(true);
    Run(0.5);
    EXPECT_EQ(Top(), PopupType::None) << "it showed the period before";
    EXPECT_GT(Rules::GetRemainingTimeInSeconds(), Rules::expiredDuration - 5);
}

TEST_F(CollectorTest, EveryTotalCanBeShownAndClosed) {
    for (int before : {0, 49, 50, 700, 9'000, 10'990})
        for (int added : {0, 10, 500, 2'000})
            for (bool isKilledBetween : {false, true}) {
                SCOPED_TRACE(std::to_string(before) + " and " + std::to_string(added));
                Data() = {.itemCount = before + added,
                          .claimedItemCount = isKilledBetween ? before + added : before,
                          .claimedPackIndex = Rules::GetPackIndex(before),
                          .sliderCanMove = true,
                          .isIntroduce = true};
                auto popup = Open();
                Run(14);
                // The open cards must match the checkpoints reached by the total: 49 and 10 make
                // 59, which opens only the one at 50.
                const int reached = int(std::ranges::count_if(
                    Rules::checkpoints, [&](const auto& each) { return before + added >= each.point; }));
                EXPECT_EQ(
                    std::ranges::count_if(popup->collectorPacks,
                                          [](const auto& card) { return !card.lockerMark->IsActive(); }),
                    reached);
                popup->CloseButtonPressed();
                Run(0.5);
                EXPECT_EQ(Top(), PopupType::None);
                EXPECT_EQ(Data().claimedItemCount, before + added);
            }
}

TEST_F(CollectorTest, ASaveMayCountFurtherThanThereAreRewards) {
    // The stored index lies far beyond the last checkpoint, and the pop-up must still open with
    // its cards built.
    Data() = {.itemCount = 70, .claimedPackIndex = 1000, .isIntroduce = true};
    auto popup = Open();
    EXPECT_TRUE(popup->collectorPacks[0].claimedMark);
}

TEST_F(CollectorTest, IsExplainedOnceAndBegunAnewByAnAdWhenAllIsTaken) {
    auto popup = Open();
    Run(0.5);
    EXPECT_EQ(Top(), PopupType::PopupIntroduceCollector);
    PressButton(*Popup::PopupSystem::Instance()->TopPopup()->object, "ok");
    Run(1);
    EXPECT_TRUE(popup->CanClose());
    EXPECT_FALSE(popup->look.reset->object->IsActive());
    popup->CloseButtonPressed();
    Run(0.5);

    Data().itemCount = Data().claimedItemCount = 11'000;
    // The button to begin anew is pressed once every reward is taken, so all packs are marked as
    // claimed by hand.
    for (int i = 0; i < Rules::CheckpointCount; i++) Data().claimedPacks.push_back(i);
    popup = Open();
    EXPECT_EQ(Top(), PopupType::PopupCollector);
    EXPECT_EQ(popup->look.levelProgressText->GetText(), "11000/50");
    // An hour goes by so that the old period is clearly shorter than a full one, and the last
    // check can tell the two apart.
    Pass(3600);
    Model::Instance().Save();
    popup->look.reset->Press();
    Watch();
    Run(2);
    EXPECT_EQ(Top(), PopupType::PopupCollector);
    // The save made before the press still held 11'000, so a total of 0 after the restart shows
    // that beginning anew is saved by itself.
    BeginAgain();
    EXPECT_EQ(Data().itemCount, 0);
    EXPECT_GT(Rules::GetRemainingTimeInSeconds(), Rules::expiredDuration - 5);
}

} // namespace
