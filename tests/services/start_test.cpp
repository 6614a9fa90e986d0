/*
 * Plays through the start of the services: fetching remote values, settling consent, verifying the
 * internet, and the ad networks that wait for these. A test sets the answers, starts a flow and
 * runs just enough frames to stand before or after the moment it checks. The later tests also
 * cover weak devices, low memory and the rules that order networks and pick the ads for a won
 * level. Counters in the fixture outlive `BeginAgain`, while the app, the answers and the reports
 * start afresh.
 */
#include <fmt/format.h>

#include "engine/files.h"
#include "engine/settings_store.h"
#include "press_on_panel.h"
#include "services/basics/internet_reachability.h"
#include "services/basics/kw_event_dispatcher.h"
#include "services/remote/device_qualify_manager.h"
#include "services_fixture.h"

// Remote settings, consent, reachability, and how the ads start with them.
namespace {

using namespace game;

struct StartTest : ServicesTest {
    void Listen() {
        KWEventDispatcher::Register(KWEventId::RemoteConfig, [this] { fetches++; });
        KWEventDispatcher::Register(KWEventId::UMPAgree, [this] { consents++; });
    }
    // Goes the way of a real fetch: the values are written to a file, the remote source is pointed
    // at it, and one second is run for the answer. A failed write ends this method but not the
    // test that called it.
    void Fetch(const std::string& values) {
        ASSERT_TRUE(engine::ReplaceFile(folder + "/remote.json", values));
        Asked().remote.source = "remote.json";
        RemoteConfig::Instance()->Init();
        Run(1);
    }
    int fetches = 0, consents = 0;
};

TEST_F(StartTest, RemoteValuesTakeThePlaceOfThoseInTheCode) {
    Listen();
    Fetch(
        R"({"levelStartAds": 7, "fullAd": false, "adRetryMax": "3", "kwbutton_level": 9, "winGameAdCount": "many"})");
    EXPECT_EQ(fetches, 1);
    EXPECT_EQ(Switches().levelStartAds, 7);
    EXPECT_FALSE(Switches().fullAd);
    // The number came as the text "3" and is still taken, while "many" leaves the old value in
    // place.
    EXPECT_EQ(Switches().retryMax, 3);
    EXPECT_EQ(KW::AdButtonRemoteConfigHandler::Instance().kwbutton_level, 9);
    EXPECT_EQ(Switches().winGameAdCount, 1) << "what is no number changes nothing";
    EXPECT_EQ(Switches().retryDelay, 5);

    // Whatever ends a fetch is told, and changes nothing. What was activated holds in the next run.
    for (auto outcome :
         {FetchOutcome::Throttled, FetchOutcome::Pending, FetchOutcome::Invalid, FetchOutcome::Error}) {
        Asked().remote.outcome = outcome;
        Fetch(R"({"levelStartAds": 1})");
    }
    // One fetch that succeeded and four that did not: listeners are told of each, so that nobody
    // waits for ever.
    EXPECT_EQ(fetches, 5);
    EXPECT_EQ(Switches().levelStartAds, 7);
    BeginAgain();
    // The 7 can't come from this text. It was kept from the run before.
    Fetch("no JSON");
    EXPECT_EQ(Switches().levelStartAds, 7);
}

TEST_F(StartTest, AnAdTableThatCannotBeUsedChangesNothing) {
    Fetch("{}");
    const size_t shipped = Switches().adConfig->adConfig.size();
    ASSERT_GT(shipped, 0u);
    // Four ways to be unusable: an empty table packed in a text, a text that is no JSON, a number
    // in place of the list, and a list in place of the table.
    for (std::string table : {R"("{\"adConfig\": []}")", R"("ads for all")", R"({"adConfig": 5})", R"([])"}) {
        Fetch(R"({"adConfig": )" + table + "}");
        EXPECT_EQ(Switches().adConfig->adConfig.size(), shipped) << table;
    }
    // A refused table must not be stored either, or the next run would start with it.
    EXPECT_FALSE(engine::Settings().Has("adConfig"));
    Fetch(R"({"adConfig": {"adConfig": [{"adNetwork": 1, "adFormat": 3, "adUnitIds": ["x"]}]}})");
    ASSERT_EQ(Switches().adConfig->adConfig.size(), 1u);
    EXPECT_EQ(Switches().adConfig->adConfig[0].adFormat, AdFormat::REWARDED);
    EXPECT_TRUE(engine::Settings().Has("adConfig"));
}

TEST_F(StartTest, AWinTableWithoutRulesHolds) {
    Fetch("{}");
    const size_t shipped = Switches().winGameAdConfigs->configs.size();
    ASSERT_GT(shipped, 0u);
    // A missing list and an empty one differ: `{}` keeps the shipped rules, while `"configs": []`
    // is a valid wish for none and leaves 0.
    for (auto [table, size] : {std::pair{"{}", shipped}, {R"({"configs": []})", size_t(0)}}) {
        Fetch(fmt::format(R"({{"winGameAdConfigs": {}}})", table));
        EXPECT_EQ(Switches().winGameAdConfigs->configs.size(), size) << table;
    }
}

TEST_F(StartTest, ConsentIsSettledHoweverItEnds) {
    // One way through the consent flow: how the service answers, what the player does with the
    // form, then which callback is expected and which event is reported.
    struct Case {
        bool isKnown, updateFails, formFails;
        int answer; // to the form; -1: there is none
        std::string called, reported;
    } cases[] = {{true, false, false, -1, "yes", ""},
                 {false, true, false, -1, "error", "UMP_consent_error"},
                 {false, false, true, -1, "error", "UMP_consent_show_error"},
                 {false, false, false, 0, "error", "UMP_consent_show_error"},
                 {false, false, false, 1, "yes", "UMP_consent_accepted"},
                 {false, false, false, 2, "denied", "UMP_consent_denied"}};
    for (const Case& c : cases) {
        BeginAgain();
        // Wipes what the case before has stored, so that its answer can't settle this one.
        engine::Settings().DeleteAll();
        Listen();
        consents = 0;
        Asked().consent = {.isKnown = c.isKnown, .updateFails = c.updateFails, .formFails = c.formFails};
        std::string called;
        auto onConsent = [&](bool isSure) {
            // The event has to be sent before the callback runs, and exactly once. Any other count
            // writes "too early", which matches no expected text.
            called += consents == 1 ? (isSure ? "yes" : "error") : "too early";
        };
        auto onDenied = [&] { called += consents == 1 ? "denied" : "too early"; };
        UMPManager::Instance()->Init(onConsent, onDenied);
        // Consent that is already known is answered inside `Init`; the other cases need frames.
        EXPECT_EQ(called, c.isKnown ? "yes" : "");
        Run(2);
        ASSERT_EQ(IsPanelOpen(), c.answer >= 0);
        if (c.answer == 0) ClosePanel(0);
        if (c.answer > 0) PressOnPanel(c.answer == 1 ? "yes" : "no");
        Run(0.5);
        EXPECT_EQ(called, c.called);
        EXPECT_EQ(heard->all, c.reported.empty() ? std::vector<std::string>() : std::vector{c.reported});
        // Goes on only with a real yes or no. A form that was closed without an answer, or never
        // shown, is not tried again here.
        if (c.answer <= 0) continue;

        // Nobody is asked twice, not even after a no.
        called = "";
        consents = 0;
        UMPManager::Instance()->Init(onConsent, onDenied);
        Run(2);
        EXPECT_FALSE(IsPanelOpen());
        EXPECT_EQ(called, c.called);
    }
}

TEST_F(StartTest, AConsentServiceThatNeverAnswersHasFailedAfterTenSeconds) {
    // Either the update never answers in time, or it answers after 5 seconds and the form then
    // hangs. Each step has ten seconds of its own, so the second case fails at 15, not at 10.
    const struct {
        double updateAnswers;
        const char* reported;
    } cases[] = {{0, "UMP_consent_error"}, {5, "UMP_consent_show_error"}};
    for (const auto& [updateAnswers, reported] : cases) {
        BeginAgain();
        // The update takes this delay as `Init` starts it. The change after `Init` therefore
        // reaches the form alone.
        Asked().consent = {.isKnown = false, .delay = updateAnswers ? 5.f : 20.f};
        std::string called;
        UMPManager::Instance()->Init([&](bool isSure) { called += isSure ? "yes" : "error"; });
        Asked().consent.delay = 20; // the form's
        // Stops just short of the limit, at 9.8 or 14.8 seconds. The next half second crosses it.
        Run(updateAnswers + 9.8);
        EXPECT_EQ(called, "");
        Run(0.5);
        EXPECT_EQ(called, "error");
        EXPECT_EQ(heard->all, std::vector<std::string>{reported});
        // Long enough for the late answer to arrive, 20 seconds after it was asked for. It must
        // not open a form any more.
        Run(15);
        EXPECT_FALSE(IsPanelOpen()) << "over the game";
    }
}

TEST_F(StartTest, AConsentFlowThatNobodyWaitsForTakesTheNextCaller) {
    Asked().consent.isKnown = false;
    std::string called;
    auto caller = [&](std::string name) {
        return [&called, name](bool) {
            called += name;
            UMPManager::Instance()->Init([&called](bool) { called += " and from inside"; });
        };
    };
    // This call starts the flow without a callback, so the next caller can join it. The place is
    // then taken: "second" is never called, and neither is the callback handed in from inside the
    // first one.
    UMPManager::Instance()->Init();
    UMPManager::Instance()->Init(caller("first"));
    UMPManager::Instance()->Init(caller("second"));
    Run(2);
    ClosePanel(1);
    Run(2);
    EXPECT_EQ(called, "first");
}

// The network was away as the game started.
TEST_F(StartTest, NobodyIsAskedForConsentWhilePlaying) {
    Asked().consent.isKnown = false;
    Listen();
    // No callback means that nobody waits at a loading screen, so the form stays shut. The flow
    // still ends and sends its event, on which the ads depend.
    UMPManager::Instance()->Init();
    Run(2);
    EXPECT_FALSE(IsPanelOpen());
    EXPECT_EQ(consents, 1);
}

TEST_F(StartTest, TheInternetIsThereOnceItWasVerified) {
    InternetReachability::Instance();
    Run(0.1);
    EXPECT_EQ(engine::Device::Get().networkReachable, true) << "levels would stay shut without a network";
    // A network alone is not enough; the check has to come back verified first.
    EXPECT_FALSE(ServiceUtility::InternetAvailable());
    Run(1);
    EXPECT_TRUE(ServiceUtility::InternetAvailable());

    int changes = 0;
    InternetReachability::Instance()->statusChanged += [&] { changes++; };
    engine::Device::Get().networkReachable = false;
    Run(2);
    EXPECT_FALSE(ServiceUtility::InternetAvailable());
    engine::Device::Get().networkReachable = true;
    Asked().reachability.status = NetStatus::Mismatch;
    Run(3);
    EXPECT_FALSE(ServiceUtility::InternetAvailable());
    Asked().reachability.status = NetStatus::NetVerified;
    // A mismatch is not final: the check is repeated by itself, and this leaves time for it.
    Run(15);
    EXPECT_TRUE(ServiceUtility::InternetAvailable());
    EXPECT_EQ(changes, 4) << "offline, pending, mismatch, verified";
}

TEST_F(StartTest, NetworksStartWhenBothFlowsHaveEndedInAnyOrder) {
    for (bool isConsentFirst : {true, false}) {
        BeginAgain();
        Asked().reachability.isReachable = false; // it would start both again
        // The slow flow takes 3 seconds and the other ends almost at once. After 2 seconds one is
        // still open and there is no ad table; after 4 both are through. The failing update in the
        // second round shows that consent may also end in an error.
        Asked().remote.delay = isConsentFirst ? 3 : 0.1f;
        Asked().consent = {.isKnown = isConsentFirst, .delay = 3, .updateFails = true};
        StartServices();
        Run(2);
        EXPECT_FALSE(Ads().adConfigDic);
        Run(2);
        EXPECT_TRUE(Ads().adConfigDic);
        Run(2);
        EXPECT_TRUE(AdvertisementManager::IsInterstitialAvailable());
        EXPECT_TRUE(AdvertisementManager::IsRewardedVideoAvailable());
    }
    // Once the internet was verified all of it runs again, and disturbs nothing.
    engine::Device::Get().networkReachable = true;
    Run(10);
    EXPECT_TRUE(AdvertisementManager::IsInterstitialAvailable());
    // `heard` is new since the second `BeginAgain`, so the first round does not count. A network
    // that loaded once more after the restart would raise the number.
    EXPECT_EQ(heard->Count("ad_inter_load_success"), 2) << "one for each network";
}

TEST_F(StartTest, NoAdsWithoutRemoteSettingsOrOnAWeakDevice) {
    Asked().remote.isAvailable = false;
    StartServices();
    Run(10);
    EXPECT_FALSE(Ads().adConfigDic);
    std::string called;
    Ads().ShowInterstitialAd([&] { called += "closed "; }, [&] { called += "success"; },
                             [&] { called += "failed"; });
    // Without networks the answer comes at once, inside the call. `closed` is called as well as
    // `failed`, so a game that waits for the ad to close goes on.
    EXPECT_EQ(called, "closed failed");

    struct Case {
        int system, graphics;
        bool isWeak;
    } cases[] = {{200, 200, true}, {200, 256, false}, {201, 100, false}};
    for (const Case& c : cases) {
        BeginAgain();
        Asked().device = {.systemMemory = c.system, .graphicsMemory = c.graphics};
        StartServices();
        Run(10);
        EXPECT_EQ(KW::DeviceQualifyManager::Instance()->IsDeviceNotQualify(), c.isWeak);
        EXPECT_EQ(AdvertisementManager::IsInterstitialAvailable(), !c.isWeak);
        // The internet is there in each case, so the missing ads are due to the device.
        EXPECT_TRUE(ServiceUtility::InternetAvailable());
    }
}

TEST_F(StartTest, MemoryIsLowForSomeSecondsAfterACriticalWarning) {
    auto manager = KW::DeviceQualifyManager::Instance();
    auto& changed = engine::Device::Get().memoryUsageChanged;
    changed(engine::MemoryUsage::Critical);
    EXPECT_TRUE(manager->IsLowMemory);
    // A milder warning ends the state at once, without the wait.
    changed(engine::MemoryUsage::Medium);
    EXPECT_FALSE(manager->IsLowMemory);
    changed(engine::MemoryUsage::Critical);
    // Still low after 9.5 seconds and over after 10.5, so the state lasts about ten.
    Run(9.5);
    EXPECT_TRUE(manager->IsLowMemory);
    Run(1);
    EXPECT_FALSE(manager->IsLowMemory);
}

TEST_F(StartTest, NetworksAreAskedInTheOrderOfTheirFormat) {
    AdConfig table;
    table.adPriority = {AdNetwork::ADMOB, AdNetwork::MAX};
    // Rewarded ads have an order of their own; interstitials have none and fall back on
    // `adPriority`. META is in neither list and comes before the ranked ones.
    table.adFormatPriority = {{AdFormat::REWARDED, {AdNetwork::MAX, AdNetwork::ADMOB}}};
    for (AdFormat format : {AdFormat::REWARDED, AdFormat::INTERSTITIAL})
        for (AdNetwork network : {AdNetwork::MAX, AdNetwork::ADMOB, AdNetwork::META})
            table.adConfig.push_back({.adNetwork = network, .adFormat = format});
    // The only entry for its format is switched off, so the format must not appear at all.
    table.adConfig.push_back({.enable = false, .adFormat = AdFormat::MREC});

    auto order = [&](AdFormat format) {
        std::vector<AdNetwork> networks;
        const auto items = table.ItemsByFormat()[format];
        for (const AdNetworkItem& item : items) networks.push_back(item.adNetwork);
        return networks;
    };
    EXPECT_EQ(order(AdFormat::REWARDED), (std::vector{AdNetwork::META, AdNetwork::MAX, AdNetwork::ADMOB}));
    EXPECT_EQ(order(AdFormat::INTERSTITIAL),
              (std::vector{AdNetwork::META, AdNetwork::ADMOB, AdNetwork::MAX}));
    EXPECT_FALSE(table.ItemsByFormat().contains(AdFormat::MREC));
    EXPECT_FALSE(table.IsNetworkEnabled(AdNetwork::MOCKUP));
    // With an empty list a network need not be named to be enabled.
    table.adPriority = {};
    EXPECT_TRUE(table.IsNetworkEnabled(AdNetwork::MOCKUP));
}

TEST_F(StartTest, TheFirstRuleForTheWonLevelIsTheOne) {
    using Condition = WinGameAdCondition::Condition;
    // The first rule covers levels 1 to 10 with both ends, the second has no upper end, and the
    // third asks for a time of at least 300. Level 0 fits neither level rule, so the time decides:
    // 300 gives 7, and 299 falls through to the default of 2.
    WinGameAdConfigs rules{{{.condition = {Condition::LEVEL, 1, 10}, .winGameAdCount = 5},
                            {.condition = {Condition::LEVEL, 11}, .winGameAdCount = 6},
                            {.condition = {Condition::TIME, 0, -1, 300}, .winGameAdCount = 7}}};
    EXPECT_EQ(rules.GetCurrent(10, 0).winGameAdCount, 5);
    EXPECT_EQ(rules.GetCurrent(12, 0).winGameAdCount, 6);
    EXPECT_EQ(rules.GetCurrent(0, 300).winGameAdCount, 7);
    EXPECT_EQ(rules.GetCurrent(0, 299).winGameAdCount, 2) << "the default";
}

} // namespace
