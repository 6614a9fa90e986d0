/*
 * Opens the pop-up before a level and follows what the player chooses there into the board, or to
 * the shop, the message or home when the level can't begin. Most tests set up the player's data
 * first, open the pop-up, press play and then compare the board's parameters with the stock. The
 * order matters, as the pop-up shows and keeps what was true when it opened. The later tests cover
 * the season's tree and its explanation, and stages that have no level.
 */
#include "core/press_button.h"
#include "events/add_events.h"
#include "events/season/popup_christmas_event.h"
#include "flow/level/app_temp_data.h"
#include "flow/level/level_flow_fixture.h"
#include "flow/level/popup_game_start.h"
#include "flow/level/popup_message.h"
#include "match3/board/interfaces/board_listeners.h"
#include "match3/view/powerups/ranked_boosters.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using ZVMatch3::BoosterConfig;
using ZVMatch3::BoosterType;

struct PreGameTest : LevelFlowTest {
    // Six passed stages make the seventh the current one, where boosters are already shown.
    PreGameTest() { PassStages(6); }
    engine::Ref<PopupGameStart> OpenPreGame() { return Open<PopupGameStart>(PopupType::PopupGameStart); }
    static PlayerInventory& Stock() { return PlayerInventory::Instance(); }
    // Presses the button of that booster, so a second call takes the choice back. It does nothing
    // when the pop-up doesn't show the type.
    static void Choose(PopupGameStart& popup, BoosterType type) {
        for (const auto& item : popup.boostersPool.usedObjects)
            if (item->GetBooster().boosterType == type) item->look.button->Press();
    }
};

TEST_F(PreGameTest, ChosenBoostersLieOnTheBoardAndAreSpent) {
    Stock().SetOwned(BoosterType::BombBooster, 2);
    Stock().SetOwned(BoosterType::VerticalRocketBooster, 3);
    // Free for 600 seconds, so the disco ball comes along without being chosen and without
    // touching the stock.
    Player().match3Data.AddHeadStartBoosterInfinity(BoosterType::DiscoBooster, 600);
    std::vector<BoosterType> used;
    ZVMatch3::BoardListeners::Instance().startBoosterUsed = [&](BoosterType type) { used.push_back(type); };
    auto popup = OpenPreGame();
    Choose(*popup, BoosterType::BombBooster);
    Choose(*popup, BoosterType::VerticalRocketBooster);
    Choose(*popup, BoosterType::VerticalRocketBooster); // and stays at home
    popup->look.play->Press();
    popup->look.play->Press(); // a second tap does nothing
    WaitForPlay();

    const BoosterConfig bomb{BoosterType::BombBooster}, disco{BoosterType::DiscoBooster};
    // What lies on the board and what is paid for are two lists: the free disco is in the first
    // alone, and the rocket that was chosen twice is in neither.
    EXPECT_THAT(Board().initParams->activeBoosters, ElementsAre(bomb, disco));
    EXPECT_THAT(Board().initParams->boughtBoosters, ElementsAre(bomb));
    // The second press on play charged nothing: 2 - 1 = 1.
    EXPECT_EQ(Stock().OwnedCount(BoosterType::BombBooster), 1);
    EXPECT_EQ(Stock().OwnedCount(BoosterType::VerticalRocketBooster), 3);
    EXPECT_EQ(Stock().UsedCount(BoosterType::DiscoBooster), 0);
    EXPECT_THAT(used, ElementsAre(BoosterType::BombBooster))
        << "what was free, or stays at home, doesn't count";
    // The boosters need some time to land before the chips are counted.
    Seconds(3);
    std::map<ZVMatch3::ChipType, int> lying;
    // The list of slots can hold empty entries, so each is checked first.
    for (const auto* slot : Board().board.slots)
        if (const auto* chip = slot ? slot->GetSlotComponent<ZVMatch3::Chip>() : nullptr)
            lying[chip->chipType]++;
    EXPECT_EQ(lying[ZVMatch3::ChipType::Bomb], 1);
    EXPECT_EQ(lying[ZVMatch3::ChipType::DiscoBall], 1);
    EXPECT_EQ(lying[ZVMatch3::ChipType::VerticalRocket], 0);
}

TEST_F(PreGameTest, ABoosterThatIsShownAsFreeComesAlongOnce) {
    Stock().SetOwned(BoosterType::DiscoBooster, 1);
    Player().match3Data.AddHeadStartBoosterInfinity(BoosterType::DiscoBooster, 1);
    auto popup = OpenPreGame();
    // The free second runs out while the pop-up is open. What it showed on opening still holds:
    // the booster comes along and the owned one isn't spent. The next pop-up no longer shows it as
    // free.
    Seconds(2); // its time ends
    popup->look.play->Press();
    WaitForPlay();
    EXPECT_THAT(Board().initParams->activeBoosters, ElementsAre(BoosterConfig{BoosterType::DiscoBooster}));
    EXPECT_EQ(Stock().OwnedCount(BoosterType::DiscoBooster), 1);
    for (const auto& item : OpenPreGame()->boostersPool.usedObjects) EXPECT_FALSE(item->IsUnlimited());
}

TEST_F(PreGameTest, WinsInARowBringBoostersThatCostNothing) {
    PassStages(13); // the last two of them at the first try
    Stock().SetOwned(BoosterType::BombBooster, 1);
    StartLevel();
    // The first step of the row gives one vertical rocket. It was never in the stock, so it
    // mustn't count as used either.
    EXPECT_EQ(Board().initParams->giftBoosterLevel, 1);
    EXPECT_THAT(Board().initParams->activeBoosters,
                ElementsAre(BoosterConfig{BoosterType::VerticalRocketBooster}));
    EXPECT_TRUE(Screen().rankedBoosters->object->IsActive());
    Seconds(3);
    EXPECT_FALSE(Screen().rankedBoosters->object->IsActive());
    EXPECT_EQ(Stock().UsedCount(BoosterType::VerticalRocketBooster), 0);

    // The first round kills a level in which no move was made, and the row survives. The second
    // moves in the level begun at the end of the first round, so the kill counts as a lost try and
    // the gift is gone.
    for (bool hasMoved : {false, true}) {
        if (hasMoved) Board().OnUserMadeMove();
        // A kill keeps only what is on the disk, so the move must be saved to be known afterwards.
        Model::Instance().Save(); // as the app is put aside
        KillAndStart();
        StartLevel();
        EXPECT_EQ(Board().initParams->giftBoosterLevel > 0, !hasMoved);
    }
}

TEST_F(PreGameTest, WithoutALifeTheShopOpensAndTheSelectionStays) {
    Stock().SetOwned(BoosterType::BombBooster, 1);
    Player().stamina.count = 0;
    // The time of the last life is set to now, so that none grows back while the test runs.
    Player().stamina.lastTimeAdded = now.Text();
    auto popup = OpenPreGame();
    Choose(*popup, BoosterType::BombBooster);
    popup->look.play->Press();
    Seconds(0.5f);
    EXPECT_EQ(Top(), PopupType::PopupStaminaStore);
    EXPECT_TRUE(IsHome());
    Player().stamina.count = 1; // bought
    Popup::PopupSystem::Instance()->ClosePopup();
    Seconds(0.5f);
    ASSERT_EQ(Top(), PopupType::PopupGameStart);
    // Nothing is chosen again here; the bomb must still be selected from before the shop opened.
    popup->look.play->Press();
    WaitForPlay();
    EXPECT_THAT(Board().initParams->boughtBoosters, ElementsAre(BoosterConfig{BoosterType::BombBooster}));
}

TEST_F(PreGameTest, ABoosterThatIsMissingLeadsToTheShop) {
    auto popup = OpenPreGame();
    Choose(*popup, BoosterType::BombBooster);
    Seconds(0.5f);
    EXPECT_EQ(Top(), PopupType::PopupGemStore);
    // The pop-up is hidden while this shop is open, unlike one that is kept showing below.
    EXPECT_FALSE(popup->boostersPool.usedObjects.front()->IsActive());
    Stock().SetOwned(BoosterType::BombBooster, 1); // bought there
    Popup::PopupSystem::Instance()->ClosePopup();
    // Checked without letting time pass, so the count has to be renewed as the shop closes.
    EXPECT_EQ(popup->boostersPool.usedObjects.front()->look.count->GetText(), "1");
}

TEST_F(PreGameTest, SomeLevelsNeedAConnection) {
    // With every = 5 and from = 10, levels 10 and 15 are kept back, 11 is no multiple and 5 comes
    // too early. With -1 each level from the tenth on is checked, so 11 is and 9 isn't. With 0
    // none is.
    struct Case {
        int level, every, from;
        bool isKept;
    } cases[] = {{11, 5, 10, false}, {10, 5, 10, true},  {5, 5, 10, false}, {15, 5, 10, true},
                 {11, -1, 10, true}, {9, -1, 10, false}, {10, 0, 10, false}};
    engine::Device::Get().networkReachable = false;
    Seconds(1);
    for (const auto& [level, every, from, isKept] : cases) {
        PassStages(level - 1);
        Switches().m3LevelCheckInternet = every;
        Switches().levelStartCheckInternet = from;
        auto popup = OpenPreGame();
        // Without a life, a level that passes the check ends at the stamina shop, so each case
        // gives one of two pop-ups and no board has to be started.
        Player().stamina.count = 0; // no level begins
        Player().stamina.lastTimeAdded = now.Text();
        popup->look.play->Press();
        Seconds(0.5f);
        EXPECT_EQ(Top(), isKept ? PopupType::PopupMessage : PopupType::PopupStaminaStore)
            << level << " " << every;
        if (auto message = TopAs<PopupMessage>()) {
            message->look.ok->Press();
            Seconds(0.5f);
            // The reference turns empty once the pop-up is gone, so this shows that OK has really
            // closed it.
            EXPECT_FALSE(message);
        }
        // The next case needs an empty stack, or Top would find what this one left.
        Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
    }
}

TEST_F(PreGameTest, AnAdBringsThreeMoves) {
    Seconds(2);
    // Read from the level itself before play, so the test doesn't depend on how many moves the
    // stage has.
    const int moves =
        ZVMatch3::Match3StagesDB::Instance()->CurrentStage()->levelReference.Level()->goals.movesCount;
    auto popup = OpenPreGame();
    popup->look.play3Moves->Press();
    Seconds(0.2f);
    ASSERT_TRUE(IsPanelOpen());
    // An ad closed with 0 brings no reward: the player stays at home, and the same button can be
    // pressed again.
    ClosePanel(0); // too early
    Seconds(1);
    EXPECT_TRUE(IsHome());
    popup->look.play3Moves->Press();
    Seconds(0.2f);
    ASSERT_TRUE(IsPanelOpen());
    ClosePanel(1);
    WaitForPlay();
    Seconds(2);
    EXPECT_EQ(Board().MovesRemaining(), moves + 3);
    EXPECT_TRUE(AppTempData::Instance().rewardMove3ByADStart) << "the classic board gives them, too";
}

TEST_F(PreGameTest, StagesThatTeachShowNoBoosters) {
    // With nothing passed the current stage is the first; the booster row is hidden and the gold
    // icon stands there.
    PassStages(0);
    auto popup = OpenPreGame();
    EXPECT_THAT(popup->boostersPool.usedObjects, IsEmpty());
    EXPECT_FALSE(popup->look.boosters->IsActive());
    EXPECT_TRUE(popup->look.goldIcon->object->IsActive());
}

TEST_F(PreGameTest, TheSeasonsTreeStandsBesideItFromOctoberOn) {
    // Both limits are tested from either side: the last minute of September against the first of
    // October, and level 25 against 26.
    struct Case {
        DateTime now;
        int level;
        bool hasTree;
    } cases[] = {{DateTime::On(2026, 9, 30, 23, 59), 26, false},
                 {DateTime::On(2026, 10, 1), 26, true},
                 {DateTime::On(2026, 10, 1), 25, false}};
    for (const auto& [time, level, hasTree] : cases) {
        SetNow(time);
        PassStages(level - 1);
        EXPECT_EQ(bool(OpenPreGame()->christmasPanel), hasTree) << level;
    }
}

TEST_F(PreGameTest, TheSeasonsExplanationLeadsToTheLevel) {
    AddEvents();
    // Playing on leads to the pop-up before the level, while closing leads back to the bare home.
    for (const auto& [button, next] :
         {std::pair("play", PopupType::PopupGameStart), {"close", PopupType::None}}) {
        PressButton(*Open<PopupChristmasEvent>(PopupType::PopupChristmasEvent)->object, button);
        Seconds(0.5f);
        EXPECT_EQ(Top(), next);
    }
}

// Its "i" explains the event, and leads back to what it was pressed in.
TEST_F(PreGameTest, ARetryBegunFromTheTreeStaysInTheLevel) {
    AddEvents();
    SetNow(DateTime::On(2026, 12, 1));
    // Level 28 in December is past both limits of the tree, so the button for its explanation is
    // there.
    PassStages(27);
    StartLevel();
    // Goes from the running level to the explanation, back to the pop-up before the level and into
    // play. A wrong return would end in the home scene or leave a pop-up open.
    PressButton(*OpenPreGame()->object, "season_info");
    Seconds(0.5f);
    PressButton(*TopAs<PopupChristmasEvent>()->object, "play");
    Seconds(0.5f);
    TopAs<PopupGameStart>()->look.play->Press();
    Seconds(10); // an ad, and the board
    EXPECT_EQ(Scene(), LoadSceneUtility::Match3SceneName);
    EXPECT_EQ(Top(), PopupType::None);
}

TEST_F(PreGameTest, WhatCannotBePlayedLeadsHome) {
    // A stage whose level can't be found. The player must come back home with the same number of
    // lives, and the log names the stage.
    ZVMatch3::Match3StagesDB::Instance()->CurrentStage()->levelReference.levelName = "nowhere";
    const int lives = Player().stamina.count;
    OpenPreGame()->look.play->Press();
    Seconds(5);
    EXPECT_TRUE(IsHome());
    EXPECT_EQ(Player().stamina.count, lives);
    EXPECT_TRUE(log.Has("Stage 7 has no level"));

    // Now there is no stage at all, so the pop-up and its play button have to cope without a
    // current one.
    ZVMatch3::Match3StagesDB::Instance()->stages.clear();
    OpenPreGame()->look.play->Press();
    Seconds(5);
    EXPECT_TRUE(IsHome());
}

} // namespace
} // namespace game
