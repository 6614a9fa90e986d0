/*
 * Checks how a player gets lives and coins: the dialog that sells the missing lives, and the popup
 * that pays coins for ads. LivesTest opens its dialog with a given number of lives and records
 * which of the three callbacks comes. The ad tests wait until an ad is loaded, start it and end it
 * through a panel, where ClosePanel(1) means watched and ClosePanel(0) broken off.
 */
#include "core/scenes/zv_util.h"
#include "screens/dialogs/free_star_popup.h"
#include "screens/dialogs/out_of_lives_dialog.h"
#include "screens/screens_fixture.h"
#include "screens/widgets/free_coin_ad_reward.h"

namespace ZVMatch3 {
namespace {

using testing::ElementsAre;

struct LivesTest : ScreensTest {
    OutOfLivesDialog& dialog = The<OutOfLivesDialog>();
    std::vector<std::string> heard;

    void Open(int lives) {
        // Emptied first, so that the player has just the given number of lives. AddCoins of the
        // energy manager counts in lives and leaves the wallet alone.
        EnergyManager::Instance().SetEnergy(0);
        EnergyManager::Instance().AddCoins(lives);
        const auto hear = [this](const char* what) { return [this, what] { heard.emplace_back(what); }; };
        dialog.Show({.pricePerLife = {20, CurrencyType::coins}}, hear("all"), hear("first"), hear("hidden"));
    }
};

TEST_F(LivesTest, RefillsThoseThatAreMissing) {
    Open(3);
    // Two of five lives are missing, at 20 coins each; with none left it is 100. 39 coins are one
    // too few, which leads to the shop and changes no lives.
    EXPECT_EQ(dialog.priceLabel->GetText(), "40");
    SetCoins(39);
    dialog.ButtonCallback_RefillLives();
    EXPECT_EQ(Top(), "shop");
    PopDialog();
    EXPECT_EQ(EnergyManager::Instance().OwnedPlayCoins(), 3);

    SetCoins(100);
    Press("refill");
    EXPECT_EQ(Coins(), 60);
    EXPECT_TRUE(EnergyManager::Instance().IsFullLives());
    // A purchase that fills the lives reports "all" alone: neither "first" nor "hidden" comes,
    // though the dialog closes.
    EXPECT_THAT(heard, ElementsAre("all"));
    dialog.ButtonCallback_RefillLives(); // nothing is left to refill
    EXPECT_EQ(Coins(), 60);
    EXPECT_EQ(Top(), "first");
}

TEST_F(LivesTest, TellsOfTheFirstLifeThatComesBack) {
    Open(0);
    EXPECT_EQ(dialog.priceLabel->GetText(), "100");
    EnergyManager::Instance().AddCoins(1);
    // The dialog looks at the lives from time to time and is not told of a change, so nothing is
    // heard until about a second later.
    EXPECT_TRUE(heard.empty());
    Seconds(1.1);
    EXPECT_THAT(heard, ElementsAre("first"));
}

// Its opener goes on by another dialog, which must not be closed in its place.
TEST_F(LivesTest, ClosedByItsOpenerItIsSilent) {
    EnergyManager::Instance().SetEnergy(0);
    int all = 0;
    dialog.Show({}, [&] { all++; }, [&] { dialog.Hide(); }, {});
    // Full lives would do for both callbacks. The one for the first life hides the dialog, and
    // after that the one for all lives must not come.
    EnergyManager::Instance().FillEnergy();
    Seconds(2.1);
    EXPECT_EQ(all, 0);
    EXPECT_EQ(Top(), "first");
}

TEST_F(ScreensTest, CoinsForAdsClimbALadder) {
    const auto popup = stack.nav->popUpFreesCoins->Get<_UIpopupFreeStar>();
    ZVUtil::Show(popup);
    Seconds(2); // until an ad is loaded
    std::vector<int> paid;
    for (int i = 0; i < 8; i++) {
        const int before = Coins();
        Press("watch");
        Seconds(0.1);
        ASSERT_TRUE(IsPanelOpen());
        if (i == 3) { // not watched to its end
            // The fourth ad is broken off: it pays nothing and does not move the ladder, so the
            // second try still brings the 100 of this step.
            ClosePanel(0);
            EXPECT_EQ(Coins(), before);
            popup->WatchAds();
            Seconds(0.1);
        }
        if (IsPanelOpen()) ClosePanel(1);
        Seconds(3);
        paid.push_back(Coins() - before);
        ZVUtil::Hide(popup); // it is kept meanwhile
        ZVUtil::Show(popup);
    }
    // Seven steps, after which the eighth ad starts again at 50. The event for seven ads is sent
    // once.
    EXPECT_THAT(paid, ElementsAre(50, 50, 100, 100, 150, 200, 500, 50));
    EXPECT_EQ(heard->Count("7 video ads Coins"), 1);
}

TEST_F(ScreensTest, WhoLeavesDuringAnAdGetsItsCoins) {
    const engine::ui::Builder screen(*stack.nav->CurrentScreen());
    auto display = screen.Add<CurrencyDisplay>();
    display->countLabel = screen.Text({.text = "0"});
    screen.Add<CurrencyPanel>()->currencyDisplays = {display};
    const auto popup = stack.nav->popUpFreesCoins->Get<_UIpopupFreeStar>();
    ZVUtil::Show(popup);
    Seconds(2); // until an ad is loaded
    popup->WatchAds();
    popup->ButtonCallback_OnExit(); // before it ends
    Seconds(0.1);
    // The ad outlives the popup that started it. Its coins have to arrive, and the counter on the
    // screen has to follow them.
    ClosePanel(1);
    EXPECT_EQ(display->countLabel->GetText(), std::to_string(Coins()));

    Seconds(2);
    popup->WatchAds();
    Seconds(0.1);
    const int before = Coins();
    // Loading the scene anew destroys the popup while its ad still runs, so the payment must not
    // depend on it.
    app->scenes.LoadNow("stack");
    ClosePanel(1);
    EXPECT_EQ(Coins(), before + 50) << "though their scene has gone";
}

TEST_F(ScreensTest, CellsBeyondTheLadderAreHidden) {
    const auto popup = stack.nav->popUpFreesCoins->Get<_UIpopupFreeStar>();
    const auto more = engine::Instantiate(FreeCoinAdReward, popup->coinPacks.Get());
    // Captures from before Show, as the error for the cell without a step is logged while the
    // popup opens.
    engine::LogCapture log;
    ZVUtil::Show(popup);
    Seconds(0.1);
    EXPECT_EQ(log.errors, 1) << log.text;
    EXPECT_FALSE(more->object->IsActive());
}

} // namespace
} // namespace ZVMatch3
