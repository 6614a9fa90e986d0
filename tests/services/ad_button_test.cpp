/*
 * Checks when a button may bring an ad, and that its own action runs before the ad covers the
 * game. The fixture starts the services with a single interstitial unit and sets the player so
 * that an ad is just allowed. The tests then break one rule after another and ask again.
 */
#include "core/basics/date_time_utility.h"
#include "engine/input/pointer.h"
#include "services/ads/ad_button.h"
#include "services/ads/ad_button_utility.h"
#include "services_fixture.h"

// Whether a button is followed by an ad.
namespace {

using namespace game;

struct AdButtonTest : ServicesTest {
    AdButtonTest() {
        auto table = std::make_shared<AdConfig>();
        table->adConfig = {{.adFormat = AdFormat::INTERSTITIAL, .adUnitIds = {"A"}}};
        Switches().adConfig = table;
        Asked().reachability.isReachable = false;
        StartServices();
        Run(181);
        Player().match3Data.level = 5;
        // Just beyond the limit: after 91 seconds an ad is allowed, after 90 it isn't. Level 5 is
        // the lowest allowed in the same way.
        LastAd(91);
    }
    void LastAd(double secondsAgo) {
        Player().tempData.lastTimeKWButonShowAd = DateTimeUtility::GetNow().AddSeconds(-secondsAgo).ticks;
    }
    bool IsReady(bool isForced = false) { return KW::AdButtonUtility::ReadyToShowAd(isForced); }
};

} // namespace

TEST_F(AdButtonTest, ItsRulesLeaveTimeBetweenAds) {
    EXPECT_TRUE(IsReady());
    LastAd(90);
    EXPECT_FALSE(IsReady());
    EXPECT_TRUE(IsReady(true));
    LastAd(91);

    auto& player = Player();
    // Exactly 100 is still allowed. It comes last, so that the spending doesn't hide the effect of
    // the level below.
    for (auto [spent, isReady] : {std::pair(100.5f, false), std::pair(100.0f, true)}) {
        player.tempData.spentIAP = spent;
        EXPECT_EQ(IsReady(), isReady);
    }
    player.match3Data.level = 4;
    EXPECT_FALSE(IsReady());
    EXPECT_TRUE(IsReady(true));
    // Forcing an ad passes over the time and the level, but not over this.
    player.noAds = true;
    EXPECT_FALSE(IsReady(true));
}

TEST_F(AdButtonTest, ItDoesItsOwnWorkFirst) {
    auto button = app->scenes.Active().root->NewChild("button").Add<KW::AdButton>();
    // Begins as true, so that the test also fails if the click never reaches the handler.
    bool wasCovered = true;
    button->onClick += [&] { wasCovered = IsPanelOpen(); };
    button->Clicked({});
    Run(0.1);
    EXPECT_FALSE(wasCovered);
    EXPECT_TRUE(IsPanelOpen());
    ClosePanel(1);
    EXPECT_FALSE(IsReady()) << "the next one has to wait";
}
