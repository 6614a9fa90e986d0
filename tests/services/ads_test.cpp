/*
 * Follows ads from loading through showing to the callbacks, for the networks ADMOB and MAX and
 * for every format that is asked for through the shared ads object. A test first says how the ad
 * units behave, then starts the services with a table of networks, makes its requests and lets
 * time run. Callbacks write words into one string, so their number and order can be compared at
 * once. BeginAgain separates rounds within a test; the player's level and the behaviour of the
 * units have to be set again after it. The last test throws random conditions at all the
 * full-screen formats.
 */
#include "core/popups/popup_lite_message.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "engine/files.h"
#include "press_on_panel.h"
#include "services/ads/ad_button_utility.h"
#include "services/remote/device_qualify_manager.h"
#include "services_fixture.h"

// Ads from the request to what follows them.
namespace {

using namespace game;

struct AdsTest : ServicesTest {
    AdsTest() { Player().match3Data.level = 10; }

    // Ads of one format by these ad units, the networks in this order.
    void StartWith(AdFormat format, std::vector<std::pair<AdNetwork, std::vector<std::string>>> networks) {
        // The table gets one row for each network, and the priority list keeps the order in which
        // the caller names them. Both are set before the services start.
        auto table = std::make_shared<AdConfig>();
        table->adPriority.emplace();
        for (const auto& [network, ids] : networks) {
            table->adPriority->push_back(network);
            table->adConfig.push_back({.adNetwork = network, .adFormat = format, .adUnitIds = ids});
        }
        Switches().adConfig = table;
        Asked().reachability.isReachable = false; // nothing starts twice
        StartServices();
        // Time for a first load, so that a test can usually ask for an ad straight away. Tests
        // that count seconds have to add these two.
        Run(2);
    }
    // To be called before the services start, as they are then to find the file as their source.
    void UseRemote(const std::string& values) {
        engine::ReplaceFile(folder + "/remote.json", values);
        Asked().remote.source = "remote.json";
    }
    // What it calls, and in which order.
    std::string called;
    // Words are joined by spaces, so closing and then succeeding gives "closed success". The
    // callback keeps a pointer to the fixture and must not outlive it.
    std::function<void()> Note(const std::string& what) {
        return [this, what] { called += called.empty() ? what : " " + what; };
    }
    void AskInterstitial() { Ads().ShowInterstitialAd(Note("closed"), Note("success"), Note("failed")); }
    // This format takes no callback for closing, so an ad that is left early leaves no word at
    // all.
    void AskRewarded() { Ads().ShowRewardedAd(Note("success"), Note("failed")); }
    void AskRewardedInterstitial() {
        Ads().ShowRewardedInterstitialAd(Note("closed"), Note("success"), Note("failed"));
    }
    void AskAppOpen() { Ads().ShowAppOpenAd(Note("closed"), Note("failed")); }
};
constexpr int early = 0, watched = 1; // how a panel is closed

// ---- loading

TEST_F(AdsTest, TheFirstAdUnitThatHasAnAdIsLoaded) {
    Asked().adUnits["A"].fills = false;
    // Three traps in one list: A has no ad, the empty id has to be skipped, and the blanks around
    // B have to go, or the payment wouldn't be noted under the name B.
    StartWith(AdFormat::INTERSTITIAL, {{AdNetwork::ADMOB, {"A", "", " B "}}});
    AskInterstitial();
    Run(0.2);
    EXPECT_EQ(heard->Count("B paid 2000 as INTERSTITIAL"), 1);
}

TEST_F(AdsTest, ALoadFailsAfterTenPassesAndTheNextRequestBeginsAnother) {
    Asked().adUnits["*"] = {.fills = false, .delay = 0};
    for (AdNetwork network : {AdNetwork::ADMOB, AdNetwork::MAX}) {
        BeginAgain();
        Asked().adUnits["*"] = {.fills = false, .delay = 0};
        StartWith(AdFormat::INTERSTITIAL, {{network, {"A"}}});
        // Ten passes have nine waits of 5 seconds between them, 45 seconds in all. With the 2
        // seconds of the start this stops at 44, just before the failure, and the next 5 seconds
        // go past it.
        Run(9 * 5 - 3);
        EXPECT_EQ(heard->Count("ad_inter_load_fail"), 0);
        Run(5);
        EXPECT_EQ(heard->Count("ad_inter_load_fail"), 1);
        Asked().adUnits["*"].fills = true;
        // The unit could deliver now, but a format that has given up stays quiet: 100 seconds
        // bring neither a load nor a second failure.
        Run(100);
        EXPECT_EQ(heard->Count("ad_inter_load_fail"), 1);
        EXPECT_EQ(heard->Count("ad_inter_load_success"), 0) << "nobody has asked";

        called = "";
        AskInterstitial();
        // The request itself fails at once, since there is no ad. It does start a new load, which
        // is why one is there a second later.
        EXPECT_EQ(called, "closed failed");
        Run(1);
        EXPECT_TRUE(AdvertisementManager::IsInterstitialAvailable());
    }
}

TEST_F(AdsTest, ANetworkThatNeverAnswersHasAMinute) {
    // A delay of -1 means that the network never answers, neither with an ad nor with a failure.
    Asked().adUnits["silent"].delay = -1;
    for (AdNetwork network : {AdNetwork::ADMOB, AdNetwork::MAX}) {
        BeginAgain();
        Asked().adUnits["silent"].delay = -1;
        StartWith(AdFormat::REWARDED, {{network, {"silent", "B"}}});
        // Together with the start that makes 58 seconds, still within the minute. After 5 more the
        // silent unit has been given up and B is loaded in its place.
        Run(56);
        EXPECT_FALSE(AdvertisementManager::IsRewardedVideoAvailable());
        Run(5);
        EXPECT_TRUE(AdvertisementManager::IsRewardedVideoAvailable());
    }
}

TEST_F(AdsTest, AnAppOpenAdLastsFourHours) {
    StartWith(AdFormat::OPENAD, {{AdNetwork::ADMOB, {"A"}}});
    // Steps of 10 seconds keep the test short. The ad was loaded during the start, so it's a
    // little under four hours old here and a little over after the next 20 seconds.
    Run(4 * 3600 - 10, 10);
    EXPECT_TRUE(AdvertisementManager::IsOpenAdAvailable());
    Run(20, 10);
    EXPECT_FALSE(AdvertisementManager::IsOpenAdAvailable());
    Run(1);
    EXPECT_TRUE(AdvertisementManager::IsOpenAdAvailable()) << "asking brought a new one";
}

// ---- showing

TEST_F(AdsTest, TheFirstNetworkWithAnAdShowsItAndLoadsAgain) {
    Asked().adUnits["A"].fills = false;
    StartWith(AdFormat::INTERSTITIAL, {{AdNetwork::ADMOB, {"A"}}, {AdNetwork::MAX, {"B"}}});
    AskInterstitial();
    // The request has been taken, but nothing is reported before the panel is closed.
    EXPECT_EQ(called, "");
    Run(0.2);
    EXPECT_TRUE(IsPanelOpen());
    EXPECT_TRUE(app->isPaused);
    EXPECT_EQ(heard->Count("B paid"), 1);
    ClosePanel(watched);
    EXPECT_FALSE(app->isPaused);
    EXPECT_EQ(called, "closed success");
    // The ad is used up by being shown. The next one isn't there at the moment of closing, but a
    // second later it is.
    EXPECT_FALSE(AdvertisementManager::IsInterstitialAvailable());
    Run(1);
    EXPECT_TRUE(AdvertisementManager::IsInterstitialAvailable());
}

// What each request ends in, by what becomes of its ad.
TEST_F(AdsTest, EachRequestEndsInItsCallbacks) {
    // The order matters twice: each value is the index into the expected texts, and those before
    // NotPresented are the endings in which a panel opens.
    enum Ending { Watched, Early, Unrewarded, NotPresented, NotLoaded };
    struct Case {
        AdFormat format;
        void (AdsTest::*ask)();
        // An interstitial that can't be presented still ends in success, as the game only wants to
        // go on. A rewarded ad without its reward stays silent, and only one that was never loaded
        // counts as failed.
        std::string called[5]; // by ending
    } cases[] = {
        {AdFormat::INTERSTITIAL,
         &AdsTest::AskInterstitial,
         {"closed success", "closed success", "closed success", "closed success", "closed failed"}},
        {AdFormat::REWARDED, &AdsTest::AskRewarded, {"success", "", "", "", "failed"}},
        {AdFormat::REWARDED_INTERSTITIAL,
         &AdsTest::AskRewardedInterstitial,
         {"closed success", "closed", "closed", "closed", "closed failed"}},
        {AdFormat::OPENAD, &AdsTest::AskAppOpen, {"closed", "closed", "closed", "closed", "failed"}},
    };
    for (const Case& c : cases)
        for (Ending ending : {Watched, Early, Unrewarded, NotPresented, NotLoaded})
            for (AdNetwork network : {AdNetwork::ADMOB, AdNetwork::MAX}) {
                // This one pair is left out, so the three other formats go through ten rounds each
                // and this format through five.
                if (network == AdNetwork::MAX && c.format == AdFormat::REWARDED_INTERSTITIAL) continue;
                SCOPED_TRACE(testing::Message() << engine::NameOf(c.format) << " ending " << ending << " at "
                                                << engine::NameOf(network));
                BeginAgain();
                // Has to be set again, as the round starts over.
                Player().match3Data.level = 10;
                // A reference, so that the reset further down changes the unit while the services
                // are running. It's taken after BeginAgain and must not be kept for the next
                // round.
                AdUnit& unit = Asked().adUnits["*"];
                unit = {.fills = ending != NotLoaded,
                        .presents = ending != NotPresented,
                        .rewards = ending != Unrewarded};
                StartWith(c.format, {{network, {"A"}}});
                Switches().rewardedInterAd = true;
                called = "";
                (this->*c.ask)();
                Run(0.3);
                ASSERT_EQ(IsPanelOpen(), ending < NotPresented);
                // An unrewarded ad is closed as watched, so it's the unit and not the player that
                // withholds the reward.
                if (IsPanelOpen()) ClosePanel(ending == Early ? early : watched);
                Run(0.3);
                EXPECT_EQ(called, c.called[ending]);
                // Whatever the ending, the cover shown while an ad is loading must not stay over
                // the game.
                EXPECT_FALSE(Ads().adsLoading->object->IsActive());

                // The unit works normally again. Whichever way the first request ended, the format
                // has to recover within these 10 seconds and open a panel for the second.
                unit = {};
                Run(10);
                called = "";
                (this->*c.ask)();
                Run(0.3);
                ASSERT_TRUE(IsPanelOpen()) << "the format is dead";
            }
}

TEST_F(AdsTest, WithoutAWindowAnAdClosesWhenItsTimeIsOver) {
    StartWith(AdFormat::REWARDED, {{AdNetwork::ADMOB, {"A"}}});
    AskRewarded();
    // Nobody touches the panel here. The ad is still open after 4.5 seconds and gone by 5.5, and
    // closing by itself counts as watched, so the reward is given.
    Run(4.5);
    EXPECT_TRUE(IsPanelOpen());
    Run(1);
    EXPECT_FALSE(IsPanelOpen());
    EXPECT_EQ(called, "success");
}

TEST_F(AdsTest, InAWindowThePlayerClosesAds) {
    // With a desktop the ad stays until its button is pressed, even after its time is over.
    engine::Device::Get().hasDesktop = true;
    StartServices();
    const struct {
        void (AdsTest::*ask)();
        double seenFor;
        bool isClosed;
        // After 1 second an interstitial can't be closed yet, so nothing is called. A rewarded ad
        // can be closed that early, but without the reward; after 6 seconds the close button ends
        // both formats with success.
        const char* called;
    } cases[] = {{&AdsTest::AskInterstitial, 1, false, ""},
                 {&AdsTest::AskInterstitial, 6, true, "closed success"},
                 {&AdsTest::AskRewarded, 1, true, ""},
                 {&AdsTest::AskRewarded, 6, true, "success"}};
    for (const auto& c : cases) {
        // Time to load the ad that this case needs, as the case before has used one up.
        Run(3);
        called = "";
        (this->*c.ask)();
        Run(c.seenFor);
        ASSERT_TRUE(IsPanelOpen());
        PressOnPanel("close");
        Run(0.1);
        EXPECT_EQ(IsPanelOpen(), !c.isClosed);
        EXPECT_EQ(called, c.called);
        // Removes the interstitial that refused to close, or it would stand in the way of the next
        // case.
        if (IsPanelOpen()) ClosePanel(early);
    }
}

TEST_F(AdsTest, NobodyWaitsForAnAdThatNeverAppears) {
    StartServices();
    AdsLoading& veil = *Ads().adsLoading;
    EXPECT_FALSE(veil.object->IsActive());
    for (bool goesByItself : {true, false}) {
        veil.Show(goesByItself);
        // The limit is 4 seconds. A press at 3.9 must do nothing in either mode. At 4.1 the cover
        // has gone by itself in the first mode, while in the second it still waits, but now obeys
        // the button.
        Run(3.9);
        veil.btnClose->Press();
        EXPECT_TRUE(veil.object->IsActive());
        Run(0.2);
        EXPECT_NE(veil.object->IsActive(), goesByItself);
        if (!goesByItself) veil.btnClose->Press();
        EXPECT_FALSE(veil.object->IsActive());
    }
}

TEST_F(AdsTest, TwoRequestsAtOnceKeepTheirOwnCallbacks) {
    StartWith(AdFormat::INTERSTITIAL, {{AdNetwork::ADMOB, {"A"}}, {AdNetwork::MAX, {"B"}}});
    // The only callback given here is the one for closing. The second request can't be shown over
    // the first and ends at once; the first keeps its callback until its own panel closes.
    Ads().ShowInterstitialAd(Note("first"));
    Ads().ShowInterstitialAd(Note("second"));
    EXPECT_EQ(called, "second") << "the other ad stands in its way";
    Run(0.3);
    ClosePanel(watched);
    EXPECT_EQ(called, "second first");
}

TEST_F(AdsTest, WhatTheCallerDoesWrongHarmsNobodyElse) {
    StartWith(AdFormat::INTERSTITIAL, {{AdNetwork::ADMOB, {"A"}}});
    // Leaves its word before it throws, so the test sees both that it was called and that the
    // following callback still came.
    auto fails = [this] {
        Note("closed")();
        throw std::runtime_error("the caller's fault");
    };
    for (bool isLoaded : {true, false}) {
        Run(1);
        called = "";
        if (!isLoaded) Ads().Manager(AdFormat::INTERSTITIAL).initialized = false; // found out after the gates
        Ads().ShowInterstitialAd(fails, Note("success"), Note("failed"));
        Run(0.3);
        if (IsPanelOpen()) ClosePanel(watched);
        // The throwing callback is the first of two. The success behind it must not be lost,
        // whether an ad was shown or the request ended without one.
        EXPECT_EQ(called, "closed success");
    }
}

// A network that fails in the middle of things.
struct BrokenAdapter : AdAdapter {
    void InitInternal() override {
        // Only MAX fails to start, so a test chooses by the network whether the start or a later
        // step breaks.
        if (adConfig.adNetwork == AdNetwork::MAX) throw std::runtime_error("can't start");
    }
    bool Available() const override { return ad && !wasShown; }
    void StartLoad(const std::string& id) override {
        // The id decides whether a load breaks, so one list can hold a unit that fails and one
        // that works.
        if (id == "broken") throw std::runtime_error("can't load");
        // Nothing looks into the ad in this adapter, so a plain int will do.
        AnswerLoad(id, std::make_shared<int>());
        wasShown = false;
    }
    void ShowInternal() override {
        // Marked before the throw, or the ad that couldn't be shown would still count as
        // available.
        wasShown = true;
        throw std::runtime_error("can't show");
    }
    bool wasShown = false;
};
template <class Manager>
struct Broken : Manager {
    using Manager::Manager;
    engine::Ref<AdAdapter> MakeAdapter(AdNetwork) override {
        // The argument is ignored, so every network gets the broken adapter. The word template is
        // needed because the type of the object depends on the template's parameter.
        return this->object->template Add<BrokenAdapter>();
    }
};

TEST_F(AdsTest, AnErrorInANetworkEndsTheAdNotTheFormat) {
    app->uncaught += Note("uncaught");
    auto manager = app->scenes.Active().root->NewChild("ads").Add<Broken<AdManager>>(AdFormat::INTERSTITIAL);
    // The first unit throws while loading, so the manager has to go on to A, the id that both
    // callbacks report later.
    manager->Init({{.adUnitIds = {"broken", "A"}}}, AdNetwork::ADMOB);
    manager->callbacks.onAdClose = [this](const std::string& id) { Note("closed " + id)(); };
    manager->callbacks.onAdFailToDisplay = [this](const std::string& id) { Note("failed " + id)(); };
    // The second round proves that a show which threw was followed by a new load.
    for (int i = 0; i < 2; i++) {
        Run(0.3);
        ASSERT_TRUE(manager->Available());
        called = "";
        manager->Show();
        // Closing is reported before the failure. If the error got out of the manager during Show,
        // the word "uncaught" would stand here as well.
        EXPECT_EQ(called, "closed A failed A");
        EXPECT_FALSE(manager->IsShowing());
    }
}

TEST_F(AdsTest, ARectangleComesFromTheNextNetworkIfOneCantStart) {
    app->uncaught += Note("uncaught");
    auto manager = app->scenes.Active().root->NewChild("ads").Add<Broken<BannerAdManager>>(AdFormat::MREC);
    // MAX has priority but throws as it starts. The rectangle must come from ADMOB, and the empty
    // string at the end shows that the error wasn't passed on as uncaught.
    manager->Init({{.adNetwork = AdNetwork::MAX, .adUnitIds = {"A"}},
                   {.adNetwork = AdNetwork::ADMOB, .adUnitIds = {"B"}}},
                  AdNetwork::MAX);
    manager->LoadAd();
    Run(0.3);
    EXPECT_TRUE(manager->Available());
    EXPECT_EQ(called, "");
}

// ---- who gets ads, and when

TEST_F(AdsTest, BoughtRemoveAdsBlocksAllButRewardedOnes) {
    StartServices();
    Run(3);
    struct Case {
        const char* what;
        std::function<void()> set;
        // The results of the three requests in a row: interstitial, rewarded, app-open. In "closed
        // failed open failed" the interstitial gives the first two words, the rewarded ad opens,
        // and the app-open ad gives the last.
        std::string called;
    } cases[] = {
        {"all may be shown", [] {}, "open open open"},
        {"bought", [] { Player().noAds = true; }, "closed failed open failed"},
        {"for a day", [this] { Player().removeAds1dExpiredTime = now.AddDays(1).Text(); },
         "closed failed open failed"},
        {"a day ago", [this] { Player().removeAds1dExpiredTime = now.AddDays(-1).Text(); }, "open open open"},
        {"switched off", [] { Switches().appShowAds = false; }, "closed failed open failed"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        // Takes back what the case before has set, so that only one reason against ads is tested
        // at a time.
        Player().noAds = false;
        Player().removeAds1dExpiredTime = "";
        Switches().appShowAds = true;
        c.set();
        called = "";
        for (auto ask : {&AdsTest::AskInterstitial, &AdsTest::AskRewarded, &AdsTest::AskAppOpen}) {
            std::string before = called;
            (this->*ask)();
            Run(0.3);
            if (IsPanelOpen()) {
                // The words of an ad that was really shown differ by format. They are dropped and
                // "open" is written in their place, so the table needs only one word for it.
                ClosePanel(watched);
                called = before;
                Note("open")();
            }
            // Lets the next ads load, so that a missing one can't be taken for a blocked one.
            Run(2);
        }
        EXPECT_EQ(called, c.called);
    }
}

TEST_F(AdsTest, AnAdAfterAWinFollowsLevelsOrTime) {
    StartWith(AdFormat::INTERSTITIAL, {{AdNetwork::ADMOB, {"A"}}});
    auto at = [&](int level) {
        Player().match3Data.level = level;
        return Ads().ShouldShowInterAdOnWin();
    };
    EXPECT_FALSE(at(2));
    // Level 3 is the first with an ad. Once level 3 is noted as the last level that had one, it
    // doesn't get another, but level 4 does.
    EXPECT_TRUE(at(3));
    Ads().lastLevelShowAd = 3;
    EXPECT_FALSE(at(3));
    EXPECT_TRUE(at(4));

    AskInterstitial();
    Run(0.3);
    ClosePanel(watched);
    // Type 1 goes by time since the last ad, which was closed just now: 29 seconds are too few and
    // 30 are enough, at the same level.
    Switches().winGameAdType = 1;
    Run(29);
    EXPECT_FALSE(at(4));
    Run(1);
    EXPECT_TRUE(at(4));
    Switches().winGameAdType = 2;
    // Type 2 goes by levels. Counted from level 3, noted above, level 4 is one further and 5 is
    // two further, which is the count asked for.
    Switches().winGameAdCount = 2;
    EXPECT_FALSE(at(4));
    EXPECT_TRUE(at(5));
    // Overrides the level that had just been allowed.
    Switches().skipfullads = true;
    EXPECT_FALSE(at(5));
}

TEST_F(AdsTest, SomeRewardedAdsAreMilestones) {
    StartWith(AdFormat::REWARDED, {{AdNetwork::ADMOB, {"A"}}});
    Player().tempData.rewardedVideoCount = 5;
    for (int count = 6; count <= 8; count++) {
        AskRewarded();
        Run(0.3);
        ClosePanel(watched);
        Run(1);
        EXPECT_EQ(Player().tempData.rewardedVideoCount, count);
        // The event comes with the seventh ad and only then: the count is 0 after the sixth, 1
        // after the seventh, and still 1 after the eighth.
        EXPECT_EQ(heard->Count("feature_selected_7_ads status=true"), count >= 7);
    }
    EXPECT_EQ(heard->Count("ads_reward_complete"), 3);
    // The last ad was closed one second ago, by the Run in the loop. Both times are cut to whole
    // seconds, so that ticks below a second don't matter.
    EXPECT_EQ(Player().tempData.lastTimeKWButonShowAd / engine::TicksPerSecond,
              DateTimeUtility::GetNow().AddSeconds(-1).ticks / engine::TicksPerSecond);
}

TEST_F(AdsTest, WithoutARewardedAdThereIsAMessage) {
    // The popup system has to exist before its message is fetched.
    engine::Instantiate(Popup::PopupSystemTemplate, app->scenes.surviving.root);
    auto message = PopupUtility::GetPopupLiteMessage();
    StartServices();
    // Asked right after the start, before any time has run, so no ad can have been loaded.
    AskRewarded();
    EXPECT_EQ(called, "failed");
    EXPECT_TRUE(message->object->IsActive());
}

TEST_F(AdsTest, ARewardedAdThatFailsAsItIsShownIsTold) {
    engine::Instantiate(Popup::PopupSystemTemplate, app->scenes.surviving.root);
    auto message = PopupUtility::GetPopupLiteMessage();
    Asked().adUnits["*"].presents = false;
    StartWith(AdFormat::REWARDED, {{AdNetwork::ADMOB, {"A"}}});
    AskRewarded();
    Run(0.3);
    // The ad was loaded but couldn't be presented, an ending in which a rewarded request calls
    // nothing. The message is the only sign that the player gets.
    EXPECT_EQ(called, "");
    EXPECT_TRUE(message->object->IsActive());
}

TEST_F(AdsTest, WhoComesBackToTheGameSeesAnAppOpenAd) {
    engine::Instantiate(LoadSceneManagerTemplate, app->scenes.surviving.root)->currentSceneName = "home";
    StartServices();
    Run(3);
    // Leaves and returns with no time between, so only the return itself can be what brings the
    // ad.
    auto leaveAndComeBack = [&] {
        runner->SetInBackground(true);
        runner->SetInBackground(false);
        Run(0.3);
    };
    // Not over another ad, which is no return to the game either.
    AskInterstitial();
    Run(0.3);
    leaveAndComeBack();
    ClosePanel(watched);
    Run(2);
    // The return happened while an ad was open. It must not be made up for after that ad is
    // closed, either.
    EXPECT_FALSE(IsPanelOpen());

    leaveAndComeBack();
    ASSERT_TRUE(IsPanelOpen());
    // The event is logged when the ad is closed, not when it opens.
    EXPECT_EQ(heard->Count("app-open ad: BackToGame"), 0);
    ClosePanel(watched);
    EXPECT_EQ(heard->Count("app-open ad: BackToGame"), 1);
}

// ---- ads beside the game

TEST_F(AdsTest, ABannerAppearsWhenItIsLoadedAndARectangleOnlyIfItWas) {
    for (AdNetwork network : {AdNetwork::ADMOB, AdNetwork::MAX}) {
        BeginAgain();
        Player().match3Data.level = 10;
        StartWith(AdFormat::BANNER, {{AdNetwork::META, {"X"}}, {network, {"A"}}});
        // Banners and rectangles use the same object name, so the app has to begin again before
        // the second half, or an old banner would be found.
        auto isSeen = [] { return bool(engine::FindObject("ad view")); };
        Run(2);
        EXPECT_FALSE(isSeen()) << "nobody has asked";
        Ads().ShowBannerAd();
        Run(1);
        EXPECT_TRUE(isSeen());
        EXPECT_TRUE(Ads().IsBannerAdShowing());
        for (bool hides : {true, false}) {
            // There are two ways of hiding, keeping the view or destroying it. From outside they
            // must look the same: gone within a second, and back a second after the next request.
            Switches().bannerHideInsteadOfDestroy = hides;
            Ads().HideBannerAd();
            Run(1);
            EXPECT_FALSE(isSeen());
            Ads().ShowBannerAd();
            Run(1);
            EXPECT_TRUE(isSeen());
        }

        BeginAgain();
        Player().match3Data.level = 10;
        StartWith(AdFormat::MREC, {{network, {"A"}}});
        // Nothing is loaded yet, so this request only starts the load, and no rectangle appears
        // even a second later. The second request finds the ad and shows it at once, without any
        // time running.
        Ads().ShowMrecAdOverBanner();
        Run(1);
        EXPECT_FALSE(isSeen());
        Ads().ShowMrecAdOverBanner();
        EXPECT_TRUE(isSeen());
    }
}

TEST_F(AdsTest, ABannerThatWasHiddenAtOnceStaysHiddenUntilItIsShownAgain) {
    for (AdNetwork network : {AdNetwork::ADMOB, AdNetwork::MAX})
        for (bool hides : {true, false}) {
            BeginAgain();
            Player().match3Data.level = 10;
            StartWith(AdFormat::BANNER, {{network, {"A"}}});
            Switches().bannerHideInsteadOfDestroy = hides;
            // In the first round nothing is loaded when the banner is hidden. The load may still
            // end during the following 2 seconds, so the second round hides a banner that could be
            // shown at once.
            for (const char* when : {"before it is loaded", "in its first frame"}) {
                SCOPED_TRACE(when);
                Ads().ShowBannerAd();
                Ads().HideBannerAd();
                Run(2);
                EXPECT_FALSE(engine::FindObject("ad view"));
                EXPECT_FALSE(Ads().IsBannerAdShowing());
            }
            // Hiding must not last beyond the next request, whichever way of hiding is in use.
            Ads().ShowBannerAd();
            Run(1);
            EXPECT_TRUE(engine::FindObject("ad view"));
        }
}

TEST_F(AdsTest, ABannerCanGoAfterAWhile) {
    StartWith(AdFormat::BANNER, {{AdNetwork::ADMOB, {"A"}}});
    Ads().ShowBannerAd();
    Run(1);
    AdManager& banners = Ads().Manager(AdFormat::BANNER);
    // The hiding waits for 2 seconds of the running app. The banner is still there after 1.5 and
    // gone after 2.5.
    banners.Run(banners.IEHide(2));
    Run(1.5);
    EXPECT_TRUE(engine::FindObject("ad view"));
    Run(1);
    EXPECT_FALSE(engine::FindObject("ad view"));
}

TEST_F(AdsTest, ABannerWhoseLoadFailsIsNotShowing) {
    // A single pass instead of ten, so that the load from A fails for good within this short test.
    UseRemote(R"({"adRetryMax": 1})");
    Asked().adUnits["A"].fills = false;
    StartWith(AdFormat::BANNER, {{AdNetwork::ADMOB, {"A"}}, {AdNetwork::MAX, {"B"}}});
    Ads().ShowBannerAd();
    // The networks' start comes again in the middle of it.
    RemoteConfig::Instance()->Init();
    UMPManager::Instance()->Init();
    Run(0.3);
    Ads().ShowBannerAd();
    // A request alone doesn't count as showing, however often it's made. This turns true only when
    // B has delivered.
    EXPECT_FALSE(Ads().IsBannerAdShowing());
    Run(0.4);
    EXPECT_FALSE(Ads().IsBannerAdShowing());
    Run(1);
    EXPECT_TRUE(Ads().IsBannerAdShowing()) << "the other network has one";
}

TEST_F(AdsTest, ARectangleStandsWhereItIsAskedFor) {
    engine::Screen& screen = engine::Screen::Get();
    // At 420 dots per inch a dp is 2.625 pixels, so this screen is about 411 dp wide.
    screen.width = 1080;
    screen.height = 2400;
    screen.dotsPerInch = 420;
    using P = AdPosition;
    // In dp from the upper left. A width of 300 leaves 111 free: 111 is the place at the right,
    // and half of it, cut to 55, the one in the middle. A position outside the enum gives 0, 0.
    const std::pair<AdPosition, engine::Vec2> places[] = {
        {P::Top, {55, 60}},        {P::Bottom, {55, 559}},
        {P::TopLeft, {0, 60}},     {P::TopRight, {111, 60}},
        {P::BottomLeft, {0, 559}}, {P::BottomRight, {111, 559}},
        {P::Center, {55, 227}},    {P(9), {0, 0}},
    };
    for (const auto& [position, corner] : places)
        EXPECT_EQ(BannerAdManager::CornerOf(position, {0, 60}, {300, 250}), corner) << int(position);

    StartWith(AdFormat::MREC, {{AdNetwork::ADMOB, {"A"}}});
    // Loads the rectangle; the request a second later shows it.
    Ads().ShowMrecAdOverBanner();
    Run(1);
    Ads().ShowMrecAdOverBanner();
    Run(0.1);
    auto view = engine::FindObject("ad view");
    ASSERT_TRUE(view);
    auto corners = engine::ui::RectTransform::Of(*view)->WorldCorners();
    auto camera = engine::ui::Canvas::Of(*view)->camera;
    const float dp = 420 / 160.0f;
    // Corner 1 is the upper left one and corner 3 the lower right.
    engine::Vec2 topLeft(camera->WorldToScreen(corners[1])), bottomRight(camera->WorldToScreen(corners[3]));
    EXPECT_NEAR(topLeft.x, 55 * dp, 0.5f);
    // Screen heights count from the lower edge but the places from the upper one, so the height is
    // turned round. The expected 559 belongs to the bottom place in the table above.
    EXPECT_NEAR(2400 - topLeft.y, 559 * dp, 0.5f);
    EXPECT_NEAR(bottomRight.x - topLeft.x, 300 * dp, 0.5f);
}

// ---- whatever the networks do

TEST_F(AdsTest, TenThousandRequestsEndAsPromisedAndNoFormatIsDead) {
    // A fixed seed, so that a failure comes again in the next run at the same request.
    engine::Random random(7);
    auto isTrue = [&](float share) { return random.Value() < share; };
    // Before the services start, so that rewarded interstitials can take part.
    UseRemote(R"({"rewardedInterAd": true})");
    StartServices();
    Run(3);

    struct Asking {
        AdFormat format;
        int closed = 0, success = 0, failed = 0;
    };
    int requests = 0, shown = 0;
    while (requests < 10'000) {
        // Most units have an ad and can present it, but one in twenty never answers. The others
        // take up to 3 seconds, longer than many rounds last, so loads run on into later rounds.
        AdUnit unit{.fills = isTrue(0.7f),
                    .delay = isTrue(0.05f) ? -1 : random.Range(0.0f, 3.0f),
                    .presents = isTrue(0.8f),
                    .rewards = isTrue(0.8f)};
        Asked().adUnits["*"] = unit;
        Asked().adUnits["moon-interstitial"] = {.fills = isTrue(0.5f), .presents = isTrue(0.5f)};
        // Now and then the start comes again while loads and requests are under way, which must
        // neither lose nor double a callback.
        if (isTrue(0.02f)) UMPManager::Instance()->Init();
        if (isTrue(0.02f)) RemoteConfig::Instance()->Init();

        std::vector<std::shared_ptr<Asking>> asked;
        // The upper end isn't included, as the index into the four formats shows, so one to three
        // requests are made at once.
        for (int atOnce = random.Range(1, 4); atOnce > 0; atOnce--) {
            const AdFormat formats[] = {AdFormat::INTERSTITIAL, AdFormat::REWARDED,
                                        AdFormat::REWARDED_INTERSTITIAL, AdFormat::OPENAD};
            // Shared with the callbacks, which may still be held after this round's list is gone.
            auto it = std::make_shared<Asking>(Asking{formats[random.Range(0, 4)]});
            asked.push_back(it);
            auto closed = [it] { it->closed++; };
            auto success = [it] { it->success++; };
            auto failed = [it] { it->failed++; };
            switch (it->format) {
            case AdFormat::INTERSTITIAL: Ads().ShowInterstitialAd(closed, success, failed); break;
            case AdFormat::REWARDED: Ads().ShowRewardedAd(success, failed); break;
            case AdFormat::REWARDED_INTERSTITIAL:
                Ads().ShowRewardedInterstitialAd(closed, success, failed);
                break;
            default: Ads().ShowAppOpenAd(closed, failed); break;
            }
            requests++;
        }
        Run(0.2);
        // Closing one panel can let another open, so this goes on until none is left. The ways of
        // closing vary too.
        for (; IsPanelOpen(); shown++) ClosePanel(random.Range(0, 4));
        // Half of the pauses are so short that the next requests meet unfinished loads. The others
        // are long enough for retries.
        Run(isTrue(0.5f) ? 0.1 : random.Range(1.0f, 20.0f), 0.5);

        for (const auto& it : asked) {
            const std::string what = std::string(engine::NameOf(it->format)) + " " + std::to_string(requests);
            switch (it->format) {
            case AdFormat::INTERSTITIAL:
                ASSERT_EQ(it->closed, 1) << what;
                // Success and failure exclude each other, and one of them has to come, since the
                // game waits for it.
                ASSERT_EQ(it->success + it->failed, 1) << what;
                break;
            case AdFormat::REWARDED_INTERSTITIAL:
                ASSERT_EQ(it->closed, 1) << what;
                // Closing is promised, but an ad without its reward reports neither success nor
                // failure, so their sum may be 0.
                ASSERT_LE(it->success + it->failed, 1) << what;
                break;
            // Silence is allowed here, as for an ad that was left early, but never two answers.
            case AdFormat::REWARDED: ASSERT_LE(it->success + it->failed, 1) << what; break;
            // One of the two ends the request: closing after an ad, or failing when there was
            // none.
            default: ASSERT_EQ(it->closed + it->failed, 1) << what; break;
            }
        }
        ASSERT_FALSE(Ads().adsLoading->object->IsActive());
    }
    // Guards the test itself: if hardly any ads were shown, the checks above would pass without
    // meaning much.
    EXPECT_GT(shown, 1000);

    Asked().adUnits = {};
    auto allAvailable = [] {
        // Added up and not joined with &&, which would stop at the first false and leave the other
        // formats unasked.
        return AdvertisementManager::IsInterstitialAvailable() +
               AdvertisementManager::IsRewardedVideoAvailable() +
               AdvertisementManager::IsRewardedInterstitialAdAvailable() +
               AdvertisementManager::IsOpenAdAvailable();
    };
    // The result isn't needed here. Asking makes a format that has no ad load one.
    allAvailable();
    // More than the minute that a silent network is given, so that loads left hanging by the last
    // rounds end too and a new one can follow.
    Run(130, 0.5);
    EXPECT_EQ(allAvailable(), 4);
}

} // namespace
