/*
 * Checks the exact lines that the trackers write for analytics, attribution and the crash log. The
 * fixture starts the tracker and discards what starting wrote; a test then triggers something and
 * reads the new lines with Take. Each service has its own read position, so a call to Take also
 * uses up what it returns, and the next one sees only later lines.
 */
#include "core/basics/date_time_utility.h"
#include "engine/files.h"
#include "engine/settings_store.h"
#include "services/reports/app_event_tracker.h"
#include "services/reports/event_file.h"
#include "services_fixture.h"

// What reaches the services that only listen.
namespace {

using namespace game;

struct TrackerTest : ServicesTest {
    TrackerTest() { Start(); }

    void Start() {
        ServiceReports::Use(std::make_shared<TrackerReports>());
        KW::Tracker::TrackerController::Instance();
        Run(0.3);
        Take("analytics");
        Take("attribution");
    }
    // The lines written since the last call, without their times.
    std::string Take(const std::string& service) {
        // A missing file counts as empty. The position is clamped to the text's length because
        // substr throws when it starts past the end, which a file that has become shorter would
        // cause.
        std::string text = engine::ReadText(folder + "/" + service + ".jsonl").value_or("");
        std::string news = text.substr(std::min(text.size(), read[service]));
        read[service] = text.size();
        // Cuts from the key through the next comma, so {"time":5,"event":"x"} becomes
        // {"event":"x"}. The time must therefore be followed by another field.
        for (size_t at; (at = news.find("\"time\":")) != std::string::npos;)
            news.erase(at, news.find(',', at) + 1 - at);
        return news;
    }
    std::map<std::string, size_t> read;
};

} // namespace

TEST_F(TrackerTest, AWonLevelIsTold) {
    Player().match3Data.level = 8; // by now
    const DateTime start = DateTimeUtility::GetNow();
    Run(125, 1);
    // The events carry the level that was won, 7, while the property carries the player's present
    // level, 8. Names pad the level to two digits, parameters don't.
    KW::Tracker::TrackLevelWin(7, start);
    EXPECT_EQ(Take("analytics"),
              R"({"event":"checkpoint_07","parameters":{"level":"7","time_played":"5"}}
{"event":"level_complete","parameters":{"level":"7","time_played":"5"}}
{"property":"level","value":"8"}
)");
    EXPECT_EQ(Take("attribution"),
              R"({"event":"aj_lv_win_07","parameters":{"aj_level":"7","aj_time_played":"5"}}
{"event":"aj_level_achieved","parameters":{"aj_level":"7","aj_time_played":"5"}}
)");
}

TEST_F(TrackerTest, RecordsSendOnlyWhatIsSet) {
    using Level = Analytics::Feature_LEVEL_TRACKING;
    Level plain{.tracking_lv_current = "3", .tracking_type = Level::TRACKING_TYPE::_start};
    EXPECT_EQ(
        Analytics::ToEvent(plain).parameters,
        (decltype(Analytics::Event::parameters){{"tracking_lv_current", "3"}, {"tracking_type", "_start"}}));
    plain.tracking_booster_name = Level::TRACKING_BOOSTER_NAME::_3moves;
    // Index 1 held tracking_type before. The booster now stands there, so the order follows the
    // record and not the order in which fields were set.
    EXPECT_EQ(Analytics::ToEvent(plain).parameters[1].second, "_3moves");

    using Decoration = Analytics::Feature_DECORATION;
    // Variants count from 0 but are sent counting from 1, and the first is written "_1" while the
    // fourth is a plain "4".
    for (auto [variant, sent] : {std::pair(0, "_1"), std::pair(3, "4")}) {
        AppEventTracker::LogEventDecoration(Decoration::ACTION_NAME::_buy_decoration,
                                            Decoration::TYPE_UNLOCK::_coin, "room1", "sofa", variant);
        EXPECT_NE(Take("analytics").find("\"index_decoration\":\"" + std::string(sent) + "\""),
                  std::string::npos);
    }
}

TEST_F(TrackerTest, WhatAPlayerSpentIsToldInSteps) {
    // 63 % of the price is sent, without a leading zero or trailing ones: 0.99 * 0.63 = 0.6237
    // becomes ".6237".
    for (auto [price, sent] : {std::pair(0.99, ".6237"), std::pair(1.0, ".63"), std::pair(100.0, "63")}) {
        KW::MMPTracker::LogIAPRevenue({.id = "gems", .localizedPrice = price, .isoCurrencyCode = "EUR"});
        EXPECT_NE(Take("attribution").find("\"aj_purchase_price\":\"" + std::string(sent) + "\""),
                  std::string::npos);
    }
    // The steps aren't evenly spaced: 3.01 counts as 5, but 45 as 50. Comparing the whole text
    // also shows that nothing else is written.
    for (auto [spent, type] : {std::pair(1.99f, "0"), std::pair(3.01f, "5"), std::pair(45.0f, "50")}) {
        KW::Tracker::LogIAP(spent);
        EXPECT_EQ(Take("analytics"),
                  "{\"property\":\"paying_type\",\"value\":\"" + std::string(type) + "\"}\n");
    }
}

TEST_F(TrackerTest, WithoutTheServiceOnlyAttributionHears) {
    BeginAgain();
    Asked().analytics.isAvailable = false;
    engine::LogCapture log;
    Start();
    KW::Tracker::LogEvent(Analytics::ML_EVENT_TYPE::Feature_selected_5_ads);
    EXPECT_EQ(Take("analytics"), "");
    EXPECT_EQ(Take("attribution"), "{\"event\":\"aj_Feature_selected_5_ads\"}\n");
}

TEST_F(TrackerTest, ANewDayIsCounted) {
    EXPECT_EQ(engine::Settings().Int("DayPlayed"), 0);
    const std::string lastYear = std::to_string(DateTimeUtility::GetNow().AddDays(-40.5).ticks);
    for (const char* key : {"FirstOpen", "LastOpen"}) engine::Settings().SetText(key, lastYear);
    // Start isn't used here, as it would discard the very lines to be checked. The 40.5 days since
    // the first start are told as 40, while days_played rises by one for the new day, not by the
    // days between.
    BeginAgain();
    KW::Tracker::TrackerController::Instance();
    Run(0.3);
    const std::string told = Take("analytics"); // the player's id comes first
    EXPECT_EQ(told.substr(told.find('\n') + 1), "{\"property\":\"retent_type\",\"value\":\"40\"}\n"
                                                "{\"property\":\"days_played\",\"value\":\"1\"}\n");
}

TEST_F(TrackerTest, AStartIsWrittenDown) {
    StartServices();
    Run(3);
    const std::string crashes = Take("crash_log");
    EXPECT_NE(crashes.find("Start Advertisement Manager"), std::string::npos);
    EXPECT_NE(crashes.find("Init Advertisement Manager Finished"), std::string::npos);
}

TEST_F(TrackerTest, AnErrorThatNobodyCatchesIsInTheCrashLogOnce) {
    struct Broken : engine::Component {
        void Update() override { throw std::runtime_error("no table"); }
    };
    app->scenes.Active().root->NewChild("broken").Add<Broken>();
    // Update throws whenever it is called, yet the whole log must hold a single line.
    Run(0.5);
    EXPECT_EQ(Take("crash_log"), "{\"event\":\"fatal\",\"parameters\":{\"error\":\"Update: no table\"}}\n");
}

TEST_F(TrackerTest, TheirFilesDontGrowForEver) {
    EventFile file("grows.jsonl");
    const std::string line(1'000'000, 'x');
    // Twelve lines make 12 MB, of which less than 10 may remain in both files together, so the
    // oldest are dropped. The lower bound on the earlier file shows that a good stretch of history
    // is kept.
    for (int i = 0; i < 12; i++) file.Line(line);
    const auto all = engine::ReadText(folder + "/grows.jsonl"),
               before = engine::ReadText(folder + "/grows.jsonl.before");
    ASSERT_TRUE(all && before);
    EXPECT_LT(all->size() + before->size(), 10'000'000u);
    EXPECT_GT(before->size(), 4'000'000u);
}
