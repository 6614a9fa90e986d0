/*
 * Plays stages to a win and follows the prize from the board through the win popup to the home,
 * with shops, ads, the piggy bank and sudden ends of the app in between. Each test calls Win,
 * which only reaches the goals; the popup comes later, so time has to be run until it is on top.
 * Results are read from the popup's labels, from the player in memory, or from the save file where
 * it matters that the prize has been written. A new player owns 350 coins, so a usual win of 245
 * ends at 595.
 */
#include "core/popups/popup_dark_effect.h"
#include "engine/files.h"
#include "engine/json.h"
#include "flow/level/level_flow_fixture.h"
#include "flow/level/popup_game_win.h"
#include "match3/board/interfaces/board_listeners.h"
#include "rewards/features.h"
#include "services/store/iap_manager.h"
#include "shop/piggy_bank/piggy_bank_utility.h"
#include "shop/piggy_bank/popup_piggy_bank_collect.h"
#include "shop/store/senior_member_manager.h"

namespace game {
namespace {

struct WinTest : LevelFlowTest {
    // What the next start finds.
    PlayerData Saved() const {
        PlayerData player;
        // Read from the file and not from Player(), so a prize that is only in memory fails the
        // test. The file has to exist already.
        engine::Json::Parse(*engine::ReadText(PlayerData::GetFilePath())).To(player);
        return player;
    }
    // A stage of the usual difficulty, with 7 moves and 2 power-ups left: 200 + 7 x 5 + 2 x 5 coins.
    void Win() {
        StartLevel();
        Board().OnUserMadeMove();
        PutPowerups(2);
        // The moves are set after one has been made, so that exactly 7 are left, and before the
        // goals are reached, since these end the level.
        LeaveMoves(7);
        ReachGoals();
    }
    bool WaitForWinPopup() {
        // Gives it at most 600 x 0.1 = 60 s. The loop stops at the first step that finds the popup
        // on top, so it is hardly older than 0.1 s when a test goes on, and the waits in the tests
        // count from there.
        for (int i = 0; i < 600 && Top() != PopupType::PopupGameWin; i++) Seconds(0.1f);
        return Top() == PopupType::PopupGameWin;
    }
    void GoOn() {
        // Needs the win popup on top. The 8 s cover the flight of the coins and the way home, so a
        // test can look for the home right after, unless an ad comes in between.
        TopAs<PopupGameWin>()->look.continueButton->Press();
        Seconds(8);
    }
};

TEST_F(WinTest, ThePrizeIsCountedUpAndLeadsHome) {
    Win();
    ASSERT_TRUE(WaitForWinPopup());
    const auto popup = TopAs<PopupGameWin>();
    EXPECT_EQ(Screen().goalsPanel->coinsCountLabel->GetText(), "245");
    EXPECT_EQ(popup->coins.look.bonusText->GetText(), "245");
    EXPECT_EQ(popup->coins.look.counterText->GetText(), "350");
    EXPECT_EQ(popup->coins.look.more->label->GetText(), "+490");
    EXPECT_EQ(popup->gems.look.bonusText->GetText(), "1");
    EXPECT_EQ(popup->gems.look.more->label->GetText(), "+2");
    // 4.5 s and then 0.1 s stay below the 5 s, so this touch must do nothing; one more second
    // takes the popup past them.
    Seconds(4.5f);
    popup->OnPressContinue();
    Seconds(0.1f);
    EXPECT_TRUE(popup->coins.look.more->object->IsActive()) << "it can't be left before 5 s";
    Seconds(1);
    for (const auto& group : popup->object->AllInChildren<engine::ui::CanvasGroup>())
        EXPECT_EQ(group->alpha, 1) << group->object->name << " isn't seen";
    popup->look.continueButton->Press();
    popup->OnPressContinue(); // a touch beside it does the same
    Seconds(3);
    // 350 + 245 = 595 in spite of the two presses; a prize counted twice would show 840.
    EXPECT_EQ(popup->coins.look.counterText->GetText(), "595");
    Seconds(6);
    EXPECT_TRUE(IsHome());
    EXPECT_EQ(Top(), PopupType::None);
    EXPECT_EQ(Saved().cointCount, 595);
    EXPECT_EQ(Saved().gemCount, 1);
    EXPECT_EQ(Saved().match3Data.level, 2);
    EXPECT_EQ(Saved().stamina.count, 5);
}

TEST_F(WinTest, WhatIsBoughtOverItShowsInItsPurseAndOffers) {
    Win();
    ASSERT_TRUE(WaitForWinPopup());
    const auto gems = TopAs<PopupGameWin>()->gems.look;
    BuyOverIt([] {
        Player().AddGem(150);
        SeniorMemberManager::Instance().SubscriptionSuccess();
    });
    // The purse shows the 150 that were bought and not 151: like the coins at first, it leaves out
    // what was won until the prize is counted up. The membership raises the offer from +2 to +4.
    EXPECT_EQ(gems.counterText->GetText(), "150");
    EXPECT_EQ(gems.more->label->GetText(), "+4");
}

TEST_F(WinTest, AShopThatHidItDoesNotTakeTheWayOn) {
    Win();
    ASSERT_TRUE(WaitForWinPopup());
    // HideTemporary puts the win popup away only until the shop closes, so it has to come back
    // with its button still working.
    Popup::Open(PopupType::PopupGemStore, {.current = Popup::CurrentPopupBehaviour::HideTemporary});
    Seconds(1);
    Popup::PopupSystem::Instance()->ClosePopup();
    Seconds(6);
    ASSERT_EQ(Top(), PopupType::PopupGameWin);
    GoOn();
    EXPECT_TRUE(IsHome());
}

// The next one has five moves fewer.
TEST_F(WinTest, Level14IsPaidAndReportedAsItWasPlayed) {
    PassStages(13);
    // Set before the win, yet the listener, the pay and the report must all speak of the 7 moves
    // this stage was left with.
    Player().giam_movecount = 5;
    // Keeps away the interstitial that could otherwise come before the popup at this level.
    Player().noAds = true;
    int counted = 0;
    ZVMatch3::BoardListeners::Instance().levelFinished = [&](bool, int movesLeft) { counted = movesLeft; };
    Win();
    ASSERT_TRUE(WaitForWinPopup());
    EXPECT_EQ(counted, 7);
    // At least 350 + 200 + 35 = 585; the bound leaves open what the power-ups add and whether this
    // stage pays more.
    EXPECT_GE(Player().cointCount, 350 + 200 + 7 * 5);
    EXPECT_EQ(Told(R"("tracking_lv_current":"14","tracking_turn_play":"1","tracking_move_count":"7")"), 2);
    EXPECT_EQ(Told("checkpoint_14"), 2);
}

TEST_F(WinTest, ItStaysDarkBetweenThePigAndThePrize) {
    Features(Feature::PiggyBank).available = [] { return true; };
    Popup::AddPopup(PopupType::PopupPiggyBankCollect, PopupPiggyBankCollectTemplate);
    Win();
    for (int i = 0; i < 600 && Top() != PopupType::PopupPiggyBankCollect; i++) Seconds(0.1f);
    ASSERT_EQ(Top(), PopupType::PopupPiggyBankCollect);
    Seconds(1);
    const auto dark = dynamic_cast<PopupDarkEffect*>(Popup::PopupSystem::Instance()->bgEffect.Get());
    const engine::Color night = dark->image->color;
    // Nothing is pressed here: the pig's popup has to give way by itself within 200 x 0.05 = 10 s.
    // Short steps are needed to catch a brief flash between the two popups.
    for (int i = 0; i < 200 && Top() != PopupType::PopupGameWin; i++) {
        Seconds(0.05f);
        ASSERT_EQ(dark->image->color, night);
    }
    EXPECT_EQ(Top(), PopupType::PopupGameWin);
}

// It takes none, and would be called full.
TEST_F(WinTest, NoGemsFlyToAPigThatIsBeingPaidFor) {
    Features(Feature::PiggyBank).available = [] { return true; };
    Popup::AddPopup(PopupType::PopupPiggyBankCollect, PopupPiggyBankCollectTemplate);
    Asked().store.outcome = PurchaseOutcome::Late;
    Seconds(1);
    IAPManager::Instance()->PurchaseButtonClick(PiggyBankUtility::GetIapProductId(), nullptr);
    Win();
    // Stops at whichever popup comes first, so the pig's would be found here if it came before the
    // prize.
    for (int i = 0; i < 600 && Top() == PopupType::None; i++) Seconds(0.1f);
    EXPECT_EQ(Top(), PopupType::PopupGameWin);
}

TEST_F(WinTest, AnAdTriplesTheCoinsOrTheGem) {
    struct Case {
        WinLook::Good WinLook::* good;
        // What the player owns after the ad. Tripled coins give 350 + 3 x 245 = 1085; a tripled
        // gem gives 3 beside the plain 595 coins. For a member the ad adds 857 coins instead of
        // 490, so 595 + 857 = 1452, and 4 gems instead of 2, so 5.
        int coins, gems;
        const char* memberSince = "";
    } cases[] = {{&WinLook::coin, 1085, 1},
                 {&WinLook::gem, 595, 3},
                 {&WinLook::coin, 1452, 1, "2026-01-01"},
                 {&WinLook::gem, 595, 5, "2026-01-01"}};
    for (const auto& [good, coins, gems, memberSince] : cases) {
        // A blank player replaces the one of the case before, then gets back the coins and lives
        // that the expected sums start from.
        Player() = {};
        // The first character decides: an empty text has only its closing zero, which means no
        // member, while a date begins with a digit and gives true.
        Player().isSeniorMember = *memberSince;
        Player().subSeniorMemberTime = memberSince;
        Player().cointCount = 350;
        Player().stamina.count = 5;
        Win();
        ASSERT_TRUE(WaitForWinPopup());
        const auto popup = TopAs<PopupGameWin>();
        Seconds(1);
        (popup->look.*good).more->Press();
        Seconds(0.2f);
        ASSERT_TRUE(IsPanelOpen());
        ClosePanel(1);
        EXPECT_EQ(Saved().cointCount, coins) << "while the number still counts up";
        EXPECT_EQ(Saved().gemCount, gems);
        (popup->look.*good).more->Press();
        // Far longer than the 0.2 s in which the first ad opened, so a second one would be seen by
        // now.
        Seconds(1.5f);
        EXPECT_FALSE(IsPanelOpen()) << "one offer only";
        GoOn();
        EXPECT_TRUE(IsHome());
        EXPECT_EQ(Player().cointCount, coins);
        EXPECT_EQ(Player().gemCount, gems);
    }
}

TEST_F(WinTest, WhoeverIsKilledAfterTheWinHasThePrizeOnce) {
    struct Case {
        std::string when;
        float afterWin; // seconds; the board clears itself for some
        // Killed while the board clears itself, the player has the stage's 200 alone: 350 + 200 =
        // 550. Once the popup is there, the 35 for moves and the 10 for power-ups are in as well,
        // and it stays at 595 however late the end comes.
        int coins;
    } cases[] = {{"while the board clears itself", 0, 550},
                 {"as the pop-up opens", 0.1f, 595},
                 {"while it is shown", 3, 595},
                 {"while the coins fly", 7, 595},
                 {"on the way home", 11, 595}};
    for (const auto& [when, afterWin, coins] : cases) {
        Player() = {};
        Player().cointCount = 350;
        Player().stamina.count = 5;
        // Changes the player from within the report of the win; the count of 1 after the restart
        // shows that this was saved too, and happened once.
        ZVMatch3::BoardListeners::Instance().levelFinished = [](bool isWin, int movesLeft) {
            if (isWin && movesLeft == 7) Player().WinStreakCount++; // as a quest would
        };
        Win();
        Player().collector.itemCountTmp = 30;
        // The step to level 2 marks the win as booked; the first case is killed right there.
        for (int i = 0; i < 600 && Player().match3Data.level < 2; i++) Seconds(0.1f);
        if (afterWin > 0) {
            EXPECT_TRUE(WaitForWinPopup());
            Seconds(afterWin);
            // Before 5 s this touch does nothing, so it matters for the later cases. The popup may
            // be gone by then, hence the test for null.
            if (auto popup = TopAs<PopupGameWin>()) popup->OnPressContinue();
            Seconds(0.5f);
        }
        KillAndStart();
        EXPECT_EQ(Player().cointCount, coins) << when;
        EXPECT_EQ(Player().gemCount, 1) << when;
        EXPECT_EQ(Player().match3Data.level, 2) << when;
        EXPECT_EQ(Player().WinStreakCount, 1) << when;
        EXPECT_EQ(Player().collector.itemCount, 30) << when;
    }
}

TEST_F(WinTest, WinsInARowCountInTheirSeason) {
    struct Case {
        DateTime now;
        // The first and the last case differ in the date alone, so it is the date that keeps the
        // streak at 1 in the first; a win that counts makes it 2.
        int level, wins;
    } cases[] = {{DateTime::On(2026, 9, 30), 30, 1},
                 {DateTime::On(2026, 10, 2), 25, 2}, // the player is at level 26 by then
                 {DateTime::On(2026, 10, 2), 30, 2}};
    for (const auto& [time, level, wins] : cases) {
        SetNow(time);
        PassStages(level - 1);
        Player().noAds = true;
        Player().WinStreakCount = 1;
        Player().WinStreakAnim = false;
        Win();
        for (int i = 0; i < 100 && Player().match3Data.level == level; i++) Seconds(0.1f);
        KillAndStart(); // while the board still celebrates
        EXPECT_EQ(Player().WinStreakCount, wins) << level;
        EXPECT_EQ(Player().WinStreakAnim, wins == 2);
    }
}

TEST_F(WinTest, AnInterstitialComesBeforeOrAfterThePopupFromTheThirdLevelOn) {
    PassStages(3);
    Seconds(2);
    Win();
    for (int i = 0; i < 600 && !IsPanelOpen(); i++) Seconds(0.1f);
    ASSERT_TRUE(IsPanelOpen());
    EXPECT_EQ(Top(), PopupType::None);
    // The prize is the player's while the ad is still open, before a popup has shown it.
    EXPECT_GT(Player().cointCount, 350);
    ClosePanel(1);
    ASSERT_TRUE(WaitForWinPopup());

    Switches().showAdsBeforeShowWin = false;
    // Clears the trace of the ad just shown, so that the same win can bring another one, this time
    // after the popup.
    Ads().lastLevelShowAd = 0;
    Seconds(6);
    GoOn();
    ASSERT_TRUE(IsPanelOpen());
    ClosePanel(1);
    Seconds(4);
    EXPECT_TRUE(IsHome());
}

} // namespace
} // namespace game
