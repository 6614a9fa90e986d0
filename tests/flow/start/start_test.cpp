/*
 * Takes the app from the splash to the home, in a first run and in later ones, and checks the
 * reminders left for the time when it is closed. BeginSplash sets up texts, lasting parts and
 * services before it loads the splash; from there the start controller goes on by itself while
 * frames are run. BeginAgain begins another run that finds what the one before has stored. The
 * tests for reminders read the engine's list of scheduled notifications and compare it with the
 * test's own clock.
 */
#include <algorithm>

#include "core/inventory/zv_player_settings.h"
#include "core/lasting_parts.h"
#include "core/player/model.h"
#include "core/popups/popup_system.h"
#include "core/press_button.h"
#include "core/scenes/load_scene.h"
#include "core/sound/audio_manager.h"
#include "core/texts/custom_localization.h"
#include "engine/settings_store.h"
#include "engine/system/notifications.h"
#include "flow/start/game_notification_manager.h"
#include "flow/start/game_start_controller.h"
#include "flow/start/splash_scene.h"
#include "rewards/features.h"
#include "services/services_fixture.h"

// From the app's start to the home, and what is left for the time between two runs.
namespace {

using namespace game;

struct Start : ServicesTest {
    void BeginSplash() {
        CustomLocalization::Load();
        MakeLastingParts();
        MakeLastingServices();
        app->scenes.Register("Splash", SplashSceneRecipe);
        // An empty scene stands for the home: these tests need only its name to know that it was
        // reached.
        app->scenes.Register(LoadSceneUtility::BrightnestSceneName, [](engine::Builder&) {});
        app->scenes.LoadNow("Splash");
    }
    engine::Ref<GameStartController> Controller() { return engine::Find<GameStartController>(); }
    bool IsHome() const { return app->scenes.Active().name == LoadSceneUtility::BrightnestSceneName; }
    void RunFrames(double seconds) { Run(seconds, 1.0 / 60); }
    // Seconds until it holds, at most a minute.
    double TimeUntil(const std::function<bool()>& holds) {
        // Runs single frames, so the result is exact to about 1/60 s. It gives about 60 if the
        // condition is never met, without failing, so callers check the condition afterwards.
        double time = 0;
        for (; time < 60 && !holds(); time += 1.0 / 60) RunFrames(1.0 / 60);
        return time;
    }
};

TEST_F(Start, TheFirstRunStopsAtTheButtonsAndLaterOnesGoHome) {
    BeginSplash();
    TimeUntil([&] { return Controller()->launcher->mainSceneUI->IsActive(); });
    RunFrames(10);
    EXPECT_FALSE(IsHome());
    // Waiting at the buttons does not use up the first run; only Play writes the mark.
    EXPECT_FALSE(engine::Settings().Has("first_open"));
    PressButton(*Controller()->launcher->mainSceneUI, "play");
    // A second call right after the button, which must not load the home twice; the log is
    // searched for that below.
    Controller()->Play();
    EXPECT_EQ(engine::Settings().Int("first_open"), 1);
    EXPECT_EQ(Player().giam_movecount, 5);
    TimeUntil([&] { return IsHome(); });
    EXPECT_TRUE(IsHome());
    RunFrames(5);
    // The first and the last place of the text are the same when it was written once.
    EXPECT_EQ(std::string_view(log.text).find("Loading scene"), log.text.rfind("Loading scene")) << "once";
    // Saved twice in a row, as the time played must not be added again by the second save.
    for (int i = 0; i < 2; i++) Model::Instance().Save();
    EXPECT_NEAR(Player().durationPlay, app->clock.time, 0.1);

    BeginAgain();
    // No ad can be had in this run, so the start has to go on without one, about 3.3 s after the
    // bar is full.
    Asked().adUnits["*"].fills = false;
    BeginSplash();
    TimeUntil([&] { return Controller()->loading->Value() >= 1; });
    EXPECT_NEAR(TimeUntil([&] { return !LoadSceneUtility::CurrentSceneName().empty(); }), 3.3, 0.1);
    TimeUntil([&] { return IsHome(); });
    EXPECT_TRUE(IsHome());
    EXPECT_EQ(Player().enterGameTimeCount, 2);
}

TEST_F(Start, ASlowMachineIsNotKeptWaiting) {
    BeginSplash();
    // 40 steps of 0.1 s instead of the 240 frames that 4 s have at 60 a second: the bar has to go
    // by time and not by frames.
    Run(4, 0.1);
    EXPECT_EQ(Controller()->loading->Value(), 1);
}

TEST_F(Start, AnAppOpenAdIsAskedForOnceAndNotInTheFirstRun) {
    for (bool isFirst : {true, false}) {
        BeginAgain();
        Asked().adUnits["*"] = {.delay = 0, .length = 1};
        // Stands for an earlier run that got past the buttons. The first run has to be the first
        // case, since this mark would stay in the settings.
        if (!isFirst) engine::Settings().SetInt("first_open", 1);
        BeginSplash();
        bool wasOpen = false;
        for (int i = 0; i < 600; i++) {
            RunFrames(1.0 / 60);
            if (!IsPanelOpen()) continue;
            wasOpen = true;
            // Longer than the ad's length of 1, so that it can be closed if it has not gone by
            // itself.
            Run(2);
            if (IsPanelOpen()) ClosePanel(0);
        }
        EXPECT_EQ(wasOpen, !isFirst);
    }
}

TEST_F(Start, SoundsAreAsTheyWereLeft) {
    // Only the music's key is set; the other one is missing and so its sounds stay on.
    engine::Settings().SetInt("music_enabled", 0);
    BeginSplash();
    RunFrames(0.1);
    EXPECT_TRUE(ZVPlayerSettings::Instance().IsMusicOff());
    EXPECT_FALSE(ZVPlayerSettings::Instance().IsSoundFXOff());
}

// ---- reminders

struct Reminders : Start {
    std::vector<std::pair<std::string, DateTime>> Scheduled() {
        std::vector<std::pair<std::string, DateTime>> all;
        for (const auto& each : engine::Notifications::Get().Scheduled())
            all.emplace_back(each.text, DateTime{each.time});
        return all;
    }
    // Seconds until the reminder with that text; none if it isn't there.
    std::optional<double> In(const std::string& key) {
        // Looks for the key's text in the language set at the moment of the call. None is kept
        // apart from 0, which would mean a reminder due right now.
        for (const auto& [text, time] : Scheduled())
            if (text == CustomLocalization::Get(key)) return (time - now).TotalSeconds();
        return {};
    }
};

TEST_F(Reminders, FiveAreSetAtEachStart) {
    SetNow(DateTime::On(2026, 1, 15, 10));
    CustomLocalization::Load();
    GameNotificationManager::Instance()->Initialize();
    // The second call must replace the reminders of the first, or there would be ten.
    GameNotificationManager::Instance()->Initialize();
    const auto all = Scheduled();
    ASSERT_EQ(all.size(), 5u);
    // The clock stands at 10 in the morning: 9 o'clock is over and moves to the next day, while 19
    // o'clock is still to come today. The third may lie anywhere from now until 20 o'clock; the
    // last two come 3 and 7 days from now at the same hour.
    EXPECT_EQ(all[0].second, DateTime::On(2026, 1, 16, 9));
    EXPECT_EQ(all[1].second, DateTime::On(2026, 1, 15, 19));
    EXPECT_GE(all[2].second, DateTime::On(2026, 1, 15, 10));
    EXPECT_LE(all[2].second, DateTime::On(2026, 1, 15, 20));
    EXPECT_EQ(all[3].second, DateTime::On(2026, 1, 18, 10));
    EXPECT_EQ(all[4].second, DateTime::On(2026, 1, 22, 10));
    EXPECT_TRUE(std::ranges::none_of(all, [](const auto& each) { return each.first.empty(); }));

    CustomLocalization::SetLanguage(LanguageType::FRENCH);
    // The key is now looked up in French, so a reminder that kept its former text would not be
    // found.
    EXPECT_TRUE(In("3day_noti_text")) << "in the language that was chosen";
}

TEST_F(Reminders, TheEndOfTheRunAddsWhatWillBeReady) {
    CustomLocalization::Load();
    Stamina& lives = Player().stamina;
    lives.count = 2;
    // Three of five lives are missing at 1800 s each, and 1200 s of the first have passed: 3 x
    // 1800 - 1200 = 4200 s until they are full.
    lives.lastTimeAdded = now.AddSeconds(-1200).Text();
    Features(Feature::StarterPack).available = [] { return true; };
    Features(Feature::StarterPack).secondsLeft = [] { return 43200.0f; };
    Features(Feature::Spin).secondsLeft = [] { return 90.0f; };
    GameNotificationManager::Instance()->SendNotification_Quit();
    EXPECT_EQ(In("full_live"), 4200);
    EXPECT_EQ(In("free_spin_available"), 90);
    EXPECT_EQ(In("12h_starter_pack"), std::nullopt) << "exactly 12 hours are too few";
    EXPECT_EQ(In("5m_inf_live"), std::nullopt);

    // Clears the first half's reminders, so that what is found below comes from the second call
    // alone.
    engine::Notifications::Get().CancelAll();
    lives.count = 5;
    // The reminder comes 5 minutes before the endless lives are over: 301 - 300 = 1 s from now.
    // With 5 lives there is nothing to fill up.
    lives.AddInfinity(301);
    GameNotificationManager::Instance()->SendNotification_Quit();
    EXPECT_EQ(In("5m_inf_live"), 1);
    EXPECT_EQ(In("full_live"), std::nullopt);
}

TEST_F(Reminders, AreShownOnceOrDailyAlsoInTheNextRun) {
    const int64_t soon = now.AddSeconds(60).ticks, day = TimeSpan::FromDays(1).ticks;
    engine::Notifications::Get().Schedule({.text = "once", .time = soon});
    engine::Notifications::Get().Schedule({.text = "daily", .time = soon, .repeat = day});
    EXPECT_TRUE(engine::FileExists(folder + "/notifications.json")) << "for a run that is killed";
    BeginAgain();
    engine::Notifications::Get(); // reads what the run before has left
    Pass(61);
    Run(1);
    EXPECT_EQ(engine::ReadText(folder + "/opened.txt"), "message:: once\nmessage:: daily\n");
    // The one-time reminder is gone after it was shown. The daily one is due a day after its
    // planned time, not a day after the later moment at which it appeared.
    EXPECT_THAT(Scheduled(), testing::ElementsAre(std::pair("daily", DateTime{soon + day})));
}

} // namespace
