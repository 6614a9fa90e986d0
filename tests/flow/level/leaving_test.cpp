/*
 * Plays the ways out of a level: the offer when the moves run out, the door, and giving up. The
 * fixture starts a level, and RunOut takes its moves away until the offer is on top; the tests
 * then press buttons, let time pass and look at gems, lives, moves and the popup on top. Store and
 * ads are played by the test, which sets the answer and the delay of a purchase and closes the
 * ad's panel itself. So a payment can overlap with gems, an ad, a lost level or a restart, and
 * what was paid for has to arrive once in each case.
 */
#include "core/press_button.h"
#include "flow/level/app_temp_data.h"
#include "flow/level/level_flow_fixture.h"
#include "flow/level/popup_game_giveup.h"
#include "flow/level/popup_game_out_of_moves.h"
#include "flow/level/popup_game_start.h"
#include "match3/view/powerups/air_balloon_controller.h"
#include "match3/view/powerups/powerups_panel.h"
#include "match3/view/screen/exit_game_confirm_dialog.h"
#include "rewards/popup_reward.h"
#include "shop/add_shop.h"
#include "shop/store/sales.h"
#include "shop/store/senior_member_manager.h"

// The ways out of a level that isn't won.

namespace game {
namespace {

struct LeavingTest : LevelFlowTest {
    LeavingTest() {
        PassStages(6);
        StartLevel();
        Switches().skipfullads = true; // none between a level and what follows it
    }
    // Waits up to 50 x 0.1 = 5 seconds for the offer, then half a second more before anything is
    // pressed. A failed ASSERT leaves just this helper; the test that called it goes on.
    void RunOut() {
        LeaveMoves(0);
        for (int i = 0; i < 50 && Top() != PopupType::PopupGameLose; i++) Seconds(0.1f);
        ASSERT_EQ(Top(), PopupType::PopupGameLose);
        Seconds(0.5f);
    }
    // Purchases succeed from here on, without a delay unless a test sets one. The reward popup is
    // added because the pack hands out its moves through it.
    void OpenShop() {
        AddShop();
        Asked().store.outcome = PurchaseOutcome::Bought;
        Popup::AddPopup(PopupType::PopupReward, PopupRewardTemplate);
    }
    engine::Ref<PopupGameOutOfMoves> Offer() { return TopAs<PopupGameOutOfMoves>(); }
};

TEST_F(LeavingTest, GemsBuyFiveMovesOnce) {
    Player().gemCount = 60;
    RunOut();
    const auto offer = Offer();
    // The second press comes before the first has played out and must not be charged: 60 - 50 =
    // 10.
    offer->look.continueGem->Press();
    offer->look.continueGem->Press();
    Seconds(1);
    EXPECT_EQ(Player().gemCount, 10);
    EXPECT_EQ(Board().MovesRemaining(), 5);
    EXPECT_EQ(Top(), PopupType::None);
    EXPECT_EQ(Player().stamina.count, 5);
    EXPECT_TRUE(Screen().airBalloon->airBalloon->object->IsActive()) << "it flies when five are left";

    RunOut();
    Offer()->look.continueGem->Press(); // not enough
    Seconds(1);
    EXPECT_EQ(Top(), PopupType::PopupGemStore);
    // The gems come while the store covers the offer. Closing the store has to lead back to the
    // offer, not to a lost level, and the offer must then accept them.
    Player().gemCount = 50;
    Popup::PopupSystem::Instance()->ClosePopup();
    Seconds(1);
    ASSERT_EQ(Top(), PopupType::PopupGameLose);
    Offer()->look.continueGem->Press();
    Seconds(1);
    EXPECT_EQ(Player().gemCount, 0);
    EXPECT_EQ(Board().MovesRemaining(), 5);
}

TEST_F(LeavingTest, TheDoorSaysThatItCostsALife) {
    const auto dialog = ZVMatch3::NavigationManager::Instance()->GetObject<ZVMatch3::ExitGameConfirmDialog>();
    // One move made is what gives leaving its price; before the first move the door is free.
    Board().board.userMovesCount = 1;
    Screen().ButtonCallback_OnExitButtonPressed();
    EXPECT_TRUE(dialog->price->IsActive());
    // This answer dismisses the question and not the level, so the door can be pressed again
    // below.
    dialog->ButtonCallback_OnExit();

    // With unlimited lives the price is hidden, and quitting leaves the count at 5.
    Player().stamina.AddInfinity(600);
    Screen().ButtonCallback_OnExitButtonPressed();
    EXPECT_FALSE(dialog->price->IsActive()) << "unlimited lives";
    dialog->ButtonCallback_OnQuit();
    Seconds(0.5f);
    EXPECT_EQ(Player().stamina.count, 5);
}

TEST_F(LeavingTest, MembersPayHalfOnceADay) {
    Player().gemCount = 100;
    // What is left after each offer: 100 - 25 = 75 at half price, 75 - 50 = 25 at full price on
    // the same day, and 25 - 25 = 0 a day of 86400 seconds later.
    for (int gems : {75, 25, 0}) {
        if (gems == 0) Pass(86400);
        RunOut();
        // The membership is bought while the offer is open, so the offer has to change its price
        // on the spot.
        BuyOverIt([] { SeniorMemberManager::Instance().SubscriptionSuccess(); });
        EXPECT_EQ(Offer()->look.discountPrice->IsActive(), gems != 25);
        EXPECT_EQ(Offer()->look.originalPrice->IsActive(), gems == 25) << "in the same place";
        Offer()->look.continueGem->Press();
        Seconds(1);
        EXPECT_EQ(Player().gemCount, gems);
        EXPECT_EQ(Board().MovesRemaining(), 5);
    }
}

TEST_F(LeavingTest, TheRescuePackBringsFiveMoves) {
    OpenShop();
    RunOut();
    EXPECT_EQ(Offer()->look.textPrice->GetText(), "$ 4.99");
    Offer()->look.buyPack->Press();
    Seconds(1.5f);
    // The gems are there as soon as the purchase succeeds, while the moves arrive after the reward
    // is collected.
    EXPECT_EQ(Player().gemCount, 100);
    ASSERT_EQ(Top(), PopupType::PopupReward);
    TopAs<PopupReward>()->PlayCollectItems();
    Seconds(1.5f);
    EXPECT_EQ(Board().MovesRemaining(), 5);
    EXPECT_EQ(Top(), PopupType::None);
    EXPECT_EQ(Screen().powerupsPanel->powerups.front()->countLabel->GetText(), "5") << "hammers";
    // Bought moves are kept across a restart until they are used. These have been, so nothing may
    // be left.
    KillAndStart();
    EXPECT_EQ(Player().boughtMoves, 0) << "or they come again";
}

TEST_F(LeavingTest, WhoPaysForTheRescuePackCannotDeclineItsMoves) {
    OpenShop();
    for (float delay : {1.0f, -1.0f}) { // the store takes its time, or never answers
        Asked().store.delay = delay;
        RunOut();
        Offer()->look.buyPack->Press();
        Seconds(0.5f);
        // Half a second after the purchase began, closing must be refused: it would cost a life
        // although the moves are being paid for.
        Offer()->look.close->Press();
        Seconds(2.5f);
        EXPECT_EQ(Player().stamina.count, 5);
        if (delay < 0) break;
        ASSERT_EQ(Top(), PopupType::PopupReward);
        TopAs<PopupReward>()->PlayCollectItems();
        Seconds(1.5f);
        EXPECT_EQ(Board().MovesRemaining(), 5);
        EXPECT_EQ(Top(), PopupType::None);
    }
    // With the 3 seconds above, 11 have passed since the purchase began. A store that never
    // answers may not lock the player in for good, so the offer can be closed again, and a further
    // press on the pack doesn't lock it anew.
    Seconds(8);
    Offer()->look.buyPack->Press(); // it is still being paid for
    Offer()->look.close->Press();
    Seconds(1);
    EXPECT_EQ(Top(), PopupType::PopupGameStart);
}

TEST_F(LeavingTest, GemsBoughtMeanwhileNeitherHoldUpTheOfferNorFreeIt) {
    OpenShop();
    Asked().store.delay = 1; // twice
    RunOut();
    // This purchase isn't the pack, so it must leave the offer free to close.
    Sell("gem1", "", RewardShow{});
    EXPECT_TRUE(Offer()->CanClose());
    Seconds(1);
    const auto offer = Offer();
    offer->look.buyPack->Press();
    // After 2.5 seconds the gems have come, but the pack, which takes twice the delay of 1, is
    // just 1.5 old. The end of the first purchase must not release the offer that waits for the
    // second.
    Seconds(1.5f);
    EXPECT_EQ(Player().gemCount, 150);
    offer->look.close->Press();
    Seconds(0.5f);
    EXPECT_TRUE(offer);
}

TEST_F(LeavingTest, AnAdsMovesComeThoughGemsWereFaster) {
    Player().gemCount = 50;
    RunOut();
    Offer()->look.continueAds->Press(); // by two fingers at once
    Offer()->look.continueGem->Press();
    Seconds(0.2f);
    ASSERT_TRUE(IsPanelOpen());
    ClosePanel(1);
    Seconds(1);
    // Both answers count: 5 moves for the gems and 4 for the ad.
    EXPECT_EQ(Board().MovesRemaining(), 9);
}

TEST_F(LeavingTest, AdsBringFourMovesThreeTimesInARun) {
    for (int i = 0; i < 3; i++) {
        RunOut();
        EXPECT_TRUE(Offer()->look.continueAds->object->IsActive());
        EXPECT_FALSE(Offer()->look.continueGemReplacement->object->IsActive());
        Offer()->look.continueAds->Press();
        Seconds(0.2f);
        ASSERT_TRUE(IsPanelOpen());
        ClosePanel(1);
        Seconds(1);
        EXPECT_EQ(Board().MovesRemaining(), 4);
    }
    // The fourth offer has no ad left, and another gem button stands in for the one beside it.
    RunOut();
    EXPECT_FALSE(Offer()->look.continueAds->object->IsActive());
    Player().gemCount = 50;
    Offer()->look.continueGemReplacement->Press();
    Seconds(1);
    EXPECT_EQ(Board().MovesRemaining(), 5);
}

TEST_F(LeavingTest, ThePacksMovesComeThoughAnAdWasFaster) {
    OpenShop();
    Asked().store.delay = 1;
    RunOut();
    Offer()->look.continueAds->Press(); // by two fingers at once
    Offer()->look.buyPack->Press();
    Seconds(0.1f);
    ClosePanel(1);
    Seconds(0.5f);
    EXPECT_EQ(Board().MovesRemaining(), 4);
    EXPECT_EQ(Top(), PopupType::None);
    // The pack takes twice its delay of 1, so it comes when the ad has already closed the offer.
    // Its 5 moves are added to the 4: 9.
    Seconds(2);
    TopAs<PopupReward>()->PlayCollectItems();
    Seconds(1);
    EXPECT_EQ(Board().MovesRemaining(), 9);
}

TEST_F(LeavingTest, ThePacksMovesComeWithTheNextTryIfThisOneIsLost) {
    OpenShop();
    Asked().store.delay = 6; // twice
    RunOut();
    Offer()->look.buyPack->Press();
    // The pack arrives after 2 x 6 = 12 seconds. At 10.5 the offer can be closed again, so the
    // level is lost first and the reward comes over the popup for the next try.
    Seconds(10.5f);
    Offer()->look.close->Press();
    Seconds(3);
    TopAs<PopupReward>()->PlayCollectItems();
    Seconds(1);
    // The lost board must not get the moves; they wait for the next try, where they show up as
    // additionalMoves.
    EXPECT_EQ(Board().MovesRemaining(), 0);
    TopAs<PopupGameStart>()->look.play->Press();
    WaitForPlay();
    Seconds(2);
    EXPECT_EQ(Board().board.additionalMoves, 5);
}

TEST_F(LeavingTest, ThePacksMovesOutliveTheGame) {
    OpenShop();
    RunOut();
    Offer()->look.buyPack->Press();
    Seconds(1.5f);
    // The game ends before the reward is collected. The first start afterwards brings the 5 moves,
    // the second none, so they aren't given twice.
    for (int moves : {5, 0}) {
        KillAndStart();
        StartLevel();
        Seconds(2);
        EXPECT_EQ(Board().board.additionalMoves, moves);
    }
}

TEST_F(LeavingTest, ThePacksMovesAnswerAnOfferThatIsStillGrowing) {
    OpenShop();
    Asked().store.delay = 6; // twice
    Player().gemCount = 50;
    RunOut();
    Offer()->look.buyPack->Press();
    Seconds(10.5f);
    // Gems settle this offer at 10.5 seconds, before the pack arrives at 12. Its reward therefore
    // opens over a running level.
    Offer()->look.continueGem->Press();
    Seconds(3);
    ASSERT_EQ(Top(), PopupType::PopupReward);
    // Closing the uncollected reward has to hand out its moves, and these settle the new offer
    // while it is still opening.
    LeaveMoves(0); // the next offer closes the reward
    Seconds(2);
    EXPECT_EQ(Board().MovesRemaining(), 5);
    EXPECT_EQ(Top(), PopupType::None);
}

TEST_F(LeavingTest, ADeclinedOfferCostsALifeAndLeadsToAnotherTryOrHome) {
    Player().WinStreakCount = 3;
    RunOut();
    Offer()->look.close->Press();
    Seconds(1);
    const auto again = TopAs<PopupGameStart>();
    ASSERT_TRUE(again);
    EXPECT_EQ(Player().stamina.count, 4);
    // Declining costs a life, 5 to 4, but keeps the streak. The retry itself is free, so the count
    // is still 4 once play begins.
    EXPECT_EQ(Player().WinStreakCount, 3);
    EXPECT_EQ(again->look.play->label->GetText(), "Retry");
    again->look.play->Press();
    WaitForPlay();
    EXPECT_EQ(Player().stamina.count, 4);

    RunOut();
    Offer()->look.close->Press();
    Seconds(1);
    TopAs<PopupGameStart>()->look.close->Press();
    Seconds(4);
    EXPECT_TRUE(IsHome());
    EXPECT_EQ(Player().stamina.count, 3);
}

TEST_F(LeavingTest, TheDoorIsFreeBeforeTheFirstMove) {
    Screen().ButtonCallback_OnExitButtonPressed();
    Seconds(0.2f);
    EXPECT_TRUE(Screen().stageState->CurrentGameProgress()) << "the board went before the curtain hid it";
    Seconds(4);
    EXPECT_TRUE(IsHome());
    EXPECT_EQ(Player().stamina.count, 5);

    StartLevel();
    Player().WinStreakCount = 3;
    // Ads were switched off in the constructor; here one is expected between the level and home.
    Switches().skipfullads = false;
    // After a move, the same door costs a life and the streak.
    Board().board.userMovesCount = 1;
    Screen().ButtonCallback_OnExitButtonPressed();
    Screen().ExitGameConfirmDialogCallback_OnExit(true);
    Seconds(0.2f);
    ASSERT_TRUE(IsPanelOpen()) << "an ad on the way home";
    ClosePanel(1);
    Seconds(4);
    EXPECT_TRUE(IsHome());
    EXPECT_EQ(Player().stamina.count, 4);
    EXPECT_EQ(Player().WinStreakCount, 0);
}

TEST_F(LeavingTest, TheDoorAsksBeforeItTakesStartBoosters) {
    const auto dialog = ZVMatch3::NavigationManager::Instance()->GetObject<ZVMatch3::ExitGameConfirmDialog>();
    // No move has been made, yet the door has to ask, because leaving would lose these moves.
    Board().board.additionalMoves = 5; // bought for an earlier try
    Screen().ButtonCallback_OnExitButtonPressed();
    ASSERT_TRUE(dialog->object->IsActive());
    dialog->ButtonCallback_OnExit();
    Board().board.additionalMoves = 0;
    Screen().initParams.boughtBoosters = {{ZVMatch3::BoosterType::BombBooster}};
    // Screen and board are reached through separate initParams, so the booster is set in both.
    Board().initParams->boughtBoosters = Screen().initParams.boughtBoosters;
    Board().initParams->giftBoosterLevel = 3; // this one isn't lost
    Screen().ButtonCallback_OnExitButtonPressed();
    // Four seconds would be enough to get home, so the door is really waiting for an answer. The
    // dialog shows one image, for the bomb and not for the gift, and no life as a price.
    Seconds(4);
    ASSERT_FALSE(IsHome());
    EXPECT_FALSE(dialog->price->IsActive());
    EXPECT_EQ(dialog->rankedContainer->images.usedObjects.size(), 1u);
    Screen().ExitGameConfirmDialogCallback_OnExit(true);
    Seconds(4);
    EXPECT_TRUE(IsHome());
    EXPECT_EQ(Player().stamina.count, 5);
}

TEST_F(LeavingTest, GivingUpCostsOneLifeAndStopsTheBoard) {
    const std::pair<std::string, std::string> cases[] = {{"replay", LoadSceneUtility::Match3SceneName},
                                                         {"go_home", LoadSceneUtility::BrightnestSceneName}};
    int lives = 5;
    for (const auto& [button, scene] : cases) {
        auto popup = Open<PopupGameGiveup>(PopupType::PopupGiveup);
        // Running out of moves at the same moment must not add a second loss or open the offer.
        LeaveMoves(0); // it would be lost in this moment
        Board().board.isEndConditionReached = false;
        PressButton(*popup->object, button);
        // The popup may already be gone after the first press. If it isn't, the second press must
        // not cost another life: the count goes from 5 to 4 to 3 over the two cases.
        if (popup) PressButton(*popup->object, button);
        Seconds(6);
        EXPECT_EQ(Scene(), scene);
        EXPECT_EQ(Player().stamina.count, --lives);
        EXPECT_EQ(Top(), PopupType::None);
    }
    EXPECT_EQ(Player().tempData.loseLevelCount, 2);
}

TEST_F(LeavingTest, AWonLevelCantBeGivenUp) {
    auto popup = Open<PopupGameGiveup>(PopupType::PopupGiveup);
    // Everything still missing is marked as on its way, so the level is as good as won before the
    // goals are reached. Neither giving up nor the door may take that win away.
    for (const auto& goal : Board().goals.goals) goal->onTheWay = goal->RemainingCount();
    popup->PressBrightnest();
    Screen().ButtonCallback_OnExitButtonPressed();
    ReachGoals();
    for (int i = 0; i < 600 && Top() != PopupType::PopupGameWin; i++) Seconds(0.1f);
    EXPECT_EQ(Top(), PopupType::PopupGameWin);
    EXPECT_EQ(Player().stamina.count, 5);
    // Six stages were passed in the constructor, so this was level 7 and the next is 8.
    EXPECT_EQ(Player().match3Data.level, 8);
}

TEST_F(LeavingTest, WithoutALifeNothingBeginsAgain) {
    Player().stamina.count = 0;
    // The wait for the next life starts now, so none comes back during the test.
    Player().stamina.lastTimeAdded = now.Text();
    auto popup = Open<PopupGameGiveup>(PopupType::PopupGiveup);
    popup->PressConfirm();
    Seconds(1);
    EXPECT_EQ(Top(), PopupType::PopupStaminaStore);
    EXPECT_EQ(Player().tempData.loseLevelCount, 0);
    EXPECT_TRUE(Screen().IsPlaying());
}

TEST_F(LeavingTest, ALifeThatCameBackMeanwhileCounts) {
    Player().stamina.count = 1;
    // All but 10 seconds of the wait for a life are over. After 20 seconds there are 1 + 1 = 2
    // lives, the loss takes one, and the retry must be allowed with the one that is left.
    Player().stamina.lastTimeAdded = now.AddSeconds(10 - Stamina::StaminaFillDuration).Text();
    Seconds(20);
    RunOut();
    Offer()->look.close->Press();
    Seconds(1);
    TopAs<PopupGameStart>()->look.play->Press();
    WaitForPlay();
    EXPECT_EQ(Player().stamina.count, 1);
}

} // namespace
} // namespace game
