/*
 * Plays the start of the game as a whole, once by a fixed script and once by random touches. The
 * script makes its choices in a first run, restarts, and then looks for them both in the live
 * settings and in the store. The random run has a Ledger check the state as it goes, and reports
 * the problem together with the script that led to it.
 */
#include "core/inventory/zv_player_settings.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "engine/settings_store.h"
#include "engine/system/notifications.h"
#include "game_fixture.h"
#include "ledger.h"
#include "random_fingers.h"

namespace {

struct StartedGame : GameTest {
    // Opens a popup directly, without the button that leads to it.
    static void Open(game::PopupType type) { Popup::PopupSystem::GetOpenBuilder().SetType(type).Open(); }
    bool IsHome() const {
        return engine::App::Get().scenes.Active().name == game::LoadSceneUtility::BrightnestSceneName;
    }
};

TEST_F(StartedGame, FromTheSplashToTheHomeAndBackAfterAKill) {
    Begin();
    Do("wait 20");
    ASSERT_TRUE(IsInReach("play")) << "the first run stops here";
    // Here a touch outside doesn't close the languages, in the settings it does.
    Do("press language", "wait 1", "tap 20 500", "wait 1", "press French", "wait 1", "press play", "wait 3");
    ASSERT_TRUE(IsHome());
    Open(game::PopupType::PopupSetting); // the neighbour talks before its button can be pressed
    Do("wait 1", "press language", "wait 1", "tap 20 500", "wait 1", "press music");

    Do("restart", "wait 12");
    EXPECT_TRUE(IsHome()) << "the second run goes on by itself";
    EXPECT_TRUE(game::ZVPlayerSettings::Instance().IsMusicOff());
    // The fallback is 1, so a 0 can only come from a stored value.
    EXPECT_EQ(engine::Settings().Int("music_enabled", 1), 0);
    EXPECT_EQ(Player().currentLanguage, game::LanguageType::FRENCH);

    EXPECT_EQ(engine::Notifications::Get().Scheduled().size(), 5u);
    // A life has to be missing, or there would be no refill to announce; this is what makes the
    // sixth notification on quitting.
    Player().stamina.Add(-1);
    Open(game::PopupType::PopupQuitGame);
    Do("wait 1", "press quit");
    EXPECT_EQ(engine::Notifications::Get().Scheduled().size(), 6u) << "and when the lives are full";
    EXPECT_EQ(log.errors, 0) << log.text;
}

TEST_F(StartedGame, RandomFingersFindNoErrorOnTheWayHome) {
    services.adUnits.clear();
    Begin();
    RandomFingers fingers(game->driver, RandomFingers::Seed());
    // Restarts are among the steps, so the ledger has to be told which of them were kills.
    fingers.others = {"win", "restart"};
    Ledger ledger;
    fingers.Play(RandomFingers::Steps(150), [&] { return ledger.Balances(fingers.WasKilled()); });
    EXPECT_EQ(fingers.problem, "") << ledger.problem << '\n' << fingers.script;
}

} // namespace
