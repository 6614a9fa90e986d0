/*
 * Checks what comes over the first screen and how it goes away again: the terms for a new player,
 * an ad before the rooms, popups beside the stack, dialogs on it, and a lost level. The tests act
 * as a player would, by buttons and the back key, or call a dialog directly where the order of
 * calls matters. Dialogs on the stack are judged by the name of its top screen, popups by whether
 * they are active. The player's settings are shared and outlive a change of scene.
 */
#include "core/popups/popup_system.h"
#include "engine/input/input.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/screen/out_of_moves.h"
#include "screens/dialogs/dialog.h"
#include "screens/dialogs/terms_of_service_dialog.h"
#include "screens/dialogs/text_dialog.h"
#include "screens/gifts/daily_gifts_screen.h"
#include "screens/screens_fixture.h"
#include "screens/stack/start_screens.h"

namespace ZVMatch3 {
namespace {

struct NewPlayerTest : ScreensTest {
    // Leaves the terms unaccepted, so that they already lie over the first screen when a test
    // begins.
    NewPlayerTest() : ScreensTest(false) {}
};

TEST_F(NewPlayerTest, AcceptsTheTermsInTheFirstRunOnly) {
    EXPECT_EQ(Top(), "terms of service");
    Back(); // it can't be passed by
    EXPECT_EQ(Top(), "terms of service");
    Press("ok");
    EXPECT_EQ(Top(), "first");
    // Builds the stack a second time, as a later run would. The acceptance is kept in the player's
    // settings and not in the scene, so no dialog comes.
    app->scenes.LoadNow("stack");
    EXPECT_EQ(Top(), "first");
}

TEST_F(NewPlayerTest, LeavesWhenTheTermsAreRefused) {
    Press("cancel");
    EXPECT_TRUE(app->isQuitting);
    EXPECT_FALSE(game::ZVPlayerSettings::Instance().model.acceptedTermsOfService);
}

TEST_F(NewPlayerTest, AsksForTheTermsBeforeTheNextSceneIsShown) {
    app->scenes.Register("MainUI", [](engine::Builder&) {});
    app->scenes.Register("splash", SplashScreenRecipe);
    app->scenes.LoadNow("splash");
    Seconds(2);
    // The splash screen has to wait while the terms are open, however long that takes. Once they
    // are accepted, a second is enough to reach the next scene.
    EXPECT_EQ(app->scenes.Active().name, "splash");
    engine::Find<TermsOfServiceDialog>()->ButtonCallback_OnOk();
    Seconds(1);
    EXPECT_EQ(app->scenes.Active().name, "MainUI");
    EXPECT_TRUE(game::ZVPlayerSettings::Instance().model.acceptedTermsOfService);
}

TEST_F(ScreensTest, TheStartScreenLeadsToTheRoomsBehindAnAdOrAtOnce) {
    app->scenes.Register("MainUI", [](engine::Builder&) {});
    app->scenes.Register("start", StartScreenRecipe);
    for (bool hasAd : {false, true}) {
        // A value of 1 keeps the ad away and 0 lets it come.
        Switches().showadsall = hasAd ? 0 : 1;
        app->scenes.LoadNow("start");
        Seconds(2); // until an ad is loaded
        Press("play");
        Seconds(0.1);
        EXPECT_EQ(IsPanelOpen(), hasAd);
        // The panel has to be closed before the change of scene can be expected; without an ad
        // nothing needs closing.
        if (IsPanelOpen()) ClosePanel(0);
        Seconds(0.5);
        EXPECT_EQ(app->scenes.Active().name, "MainUI");
    }
}

TEST_F(ScreensTest, PopupsBesideTheStackCanBeClosed) {
    const StackButtons& buttons = *stack.buttons;
    // After some of them those with free coins come.
    for (const auto& popup : {buttons.popUpRate, buttons.popUpSetting, buttons.popUpFreesCoins,
                              buttons.popUpStarterPack, buttons.popUpFreesCoins}) {
        // Switched on directly and not pushed, so the stack's top screen says nothing about them.
        popup->SetActive(true);
        Seconds(0.1);
        Press("close");
        EXPECT_FALSE(popup->IsActive()) << popup->name;
    }
}

TEST_F(ScreensTest, OnlyTheNamedDialogCloses) {
    auto& below = The<MessageDialog>();
    auto& above = The<TextDialog>(); // built before it
    below.ShowOk("below", "it", "OK", {});
    above.ShowOk({.message = "above"}, {});
    EXPECT_GT(above.object->SiblingIndex(), below.object->SiblingIndex()); // drawn over it
    // At this moment the other dialog is the current screen. A close that simply took the top one
    // away would hit the wrong dialog.
    CloseDialog(below);
    EXPECT_EQ(stack.nav->CurrentScreen().Get(), above.object);
    EXPECT_FALSE(below.object->IsActive());
}

TEST_F(ScreensTest, TheBackKeyLeavesAloneWhatLiesBelowAPopup) {
    const auto pressBack = [&] {
        // The key goes down and up again, or the next call would find it still held.
        for (bool isDown : {true, false}) engine::InjectKey(engine::Key::Escape, isDown);
        Seconds(0.1);
    };
    PushDialog(The<DailyGiftsScreen>());
    Popup::Open(game::PopupType::PopupLanguage);
    pressBack();
    EXPECT_EQ(Top(), "DailyGiftsScreen");
    // With the popup gone, the same key closes the screen on the stack, which shows that it was
    // the popup that kept the key away.
    Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
    pressBack();
    EXPECT_EQ(Top(), "first");
}

struct Listener : engine::Component, Match3GameListener {
    int lost = 0;
    void OnGameStarted(const GameStartedParams&) override {}
    // A win adds 0 and a loss 1.
    void OnGameComplete(const GameCompleteParams& params) override { lost += !params.isWin; }
};

// The live game's lives and pop-ups have nothing to do with levels that were started here.
TEST_F(ScreensTest, ALostLevelCostsNoLifeOfTheLiveGame) {
    const auto stages = Match3StagesDB::Instance();
    auto listener = stack.nav->object->Add<Listener>();
    Match3GameParams params{.listener = listener};
    // The game gets a definition of its own, not the one that the shared database holds.
    params.level = std::make_shared<LevelDefinition>(*stages->stages[0].levelReference.Level());
    stack.gameScreen->Show(params);
    Seconds(1);
    ASSERT_EQ(Top(), "game screen");
    // Read while the level is running, so that the later comparison shows only what losing it
    // costs.
    const int lives = Player().stamina.count;
    LoseStage(*stack.gameScreen);
    Seconds(1);
    EXPECT_EQ(listener->lost, 1);
    EXPECT_EQ(Player().stamina.count, lives);
    EXPECT_FALSE(Popup::PopupSystem::Instance()->TopPopup());
}

} // namespace
} // namespace ZVMatch3
