/*
 * Checks how the win screen brings what was won to the counters, and what it shows besides: free
 * coins, an ad that triples the coins, ads between levels and the request for a rating. Win books
 * the reward in the wallet before it shows the screen, so the counters lag behind and catch up as
 * the coins and stars land. A tap starts this: onMiddle comes at once and onComplete when all is
 * over. The last test reaches the screen through a real level.
 */
#include "match3/board/game/match3_game.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/powerups/gifts_definition_db.h"
#include "screens/level/win_screen.h"
#include "screens/screens_fixture.h"
#include "screens/stack/screen_settings.h"

namespace ZVMatch3 {
namespace {

using testing::ElementsAre;

struct WinScreenTest : ScreensTest {
    WinScreen& screen = The<WinScreen>();
    // Shared with the screen and the callbacks, so a test can still change it after the
    // constructor has filled it.
    std::shared_ptr<WinScreen::InitArguments> win = std::make_shared<WinScreen::InitArguments>();
    std::vector<std::string> heard;

    WinScreenTest() {
        SetCoins(100);
        Wallet().SetCurrency(CurrencyType::diamonds, 3);
        auto panel = stack.nav->GetObjectByName("first")->object->Add<CurrencyPanel>();
        // The counters stand on the screen below, where the flight ends. The stars that were won
        // are counted by the one for diamonds.
        for (CurrencyType type : {CurrencyType::coins, CurrencyType::diamonds}) {
            auto label = engine::ui::Builder(*panel->object).Text({.text = "?"});
            auto display = label.Add<CurrencyDisplay>();
            display->currencyType = type;
            display->countLabel = label;
            panel->currencyDisplays.push_back(display);
        }
        win->currencyPanel = panel;
        win->starRect = win->coinRect = panel->object;
        win->onMiddle = [this] { heard.emplace_back("middle"); };
        win->onComplete = [this] { heard.emplace_back("end"); };
    }
    void Win(int coins, int stars) {
        win->baseStageWonCoins = coins;
        // The old sums are read before the wallet is changed. Read later, they would hold the
        // reward already and the counters would have nothing to count up.
        win->previousCoins = Coins();
        win->previousStars = Stars();
        win->currentStars = Stars() + 1;
        Wallet().AddCurrency(CurrencyType::coins, coins);
        Wallet().AddCurrency(CurrencyType::diamonds, stars);
        screen.Show(win);
    }
    std::string Shown(CurrencyType type) const { return screen.Display(type)->countLabel->GetText(); }
};

TEST_F(WinScreenTest, BringsWhatWasWonToTheCounters) {
    Win(250, 10);
    EXPECT_EQ(screen.starsLabel->GetText(), "10");
    Seconds(0.5);
    screen.ButtonCallback_OnTap(); // too early
    Seconds(1);
    // The tap after half a second had no effect, or "middle" would have been heard by now.
    EXPECT_TRUE(heard.empty());
    EXPECT_TRUE(screen.PopupFreeCoins->IsActive());
    screen.PopupFreeCoins->SetActive(false);
    screen.ButtonCallback_OnTap();
    Seconds(0.1);
    EXPECT_THAT(heard, ElementsAre("middle"));
    // The wallet has 350 already, but the counter waits for the coins.
    EXPECT_EQ(Shown(CurrencyType::coins), "100");
    // The number of coins that fly is limited by the settings and does not grow with the 250 that
    // were won.
    EXPECT_EQ(int(screen.coins->coinsPool.usedObjects.size()),
              ScreenSettings::Get().winScreenSettings.maxCoinsToAnimate);
    Seconds(0.8);
    // 0.9 s after the tap the count is under way, between the old sum and the new one.
    const int onTheWay = std::stoi(Shown(CurrencyType::coins));
    EXPECT_GT(onTheWay, 100);
    EXPECT_LT(onTheWay, 350);
    Seconds(0.3);
    EXPECT_EQ(Shown(CurrencyType::coins), "350");
    // 3 and the 10 that were won, although currentStars is just one above previousStars.
    EXPECT_EQ(Shown(CurrencyType::diamonds), "13"); // not just one more
    EXPECT_FALSE(screen.PopupFreeCoins->IsActive()) << "it would have hidden all this";
    Seconds(0.5);
    EXPECT_TRUE(screen.PopupFreeCoins->IsActive());
    EXPECT_THAT(heard, ElementsAre("middle", "end"));
    EXPECT_FALSE(screen.object->IsActive());
}

TEST_F(WinScreenTest, WithoutCoinsOnlyTheStarFlies) {
    Win(0, 1);
    EXPECT_FALSE(screen.coins->object->IsActive());
    Seconds(1.1);
    screen.ButtonCallback_OnTap();
    Seconds(1.5);
    // The coin counter gets its number all the same, though no coins fly to it.
    EXPECT_EQ(Shown(CurrencyType::coins), "100");
    EXPECT_EQ(Shown(CurrencyType::diamonds), "4");
}

TEST_F(WinScreenTest, AnAdTriplesTheCoins) {
    Win(50, 1);
    Seconds(2); // until an ad is loaded
    screen.x3Coinbutton->Get<engine::ui::Button>()->onClick();
    Seconds(0.1);
    ClosePanel(1);
    EXPECT_FALSE(screen.x3Coinbutton->IsActive());
    // 100 owned and 50 won make 150; the ad adds the 50 twice more. The label shows the tripled
    // reward, 3 x 50.
    EXPECT_EQ(Coins(), 250);
    EXPECT_EQ(screen.coins->coinsLabel->GetText(), "150");
    EXPECT_EQ(Shown(CurrencyType::coins), "250");
    screen.ButtonCallback_OnTap();
    Seconds(1.5);
    // The counter had the new sum before the tap, so the flight must not add the coins again.
    EXPECT_EQ(Shown(CurrencyType::coins), "250");

    // These go past the fifth video, and the event for it must not be sent a second time.
    for (int i = 0; i < 6; i++) stack.buttons->TripleCoins(*win);
    EXPECT_EQ(ServicesTest::heard->Count("5 video x3 Coins"), 1);
}

TEST_F(WinScreenTest, BringsAnAdAndAsksForARatingAtSomeStages) {
    // The stages passed, whether the tap brings an ad, and whether a rating is asked for at the
    // end. Stage 44 comes twice, as its event must still be sent once.
    const struct {
        int stage;
        bool hasAd, asks;
    } cases[] = {{1, false, false}, {2, false, false}, {3, true, true},   {4, true, false},
                 {11, true, true},  {21, true, true},  {44, true, false}, {44, true, false}};
    auto& stages = Match3StagesDB::Instance()->stages;
    while (stages.size() < 45) { // later than any that we ship
        // A copy of the last stage with the next index, until stage 44 exists.
        stages.push_back(stages.back());
        stages.back().index++;
    }
    GiftsDefinitionDB::Instance()->gifts.clear(); // they come first
    for (const auto& [stage, hasAd, asks] : cases) {
        Match3StagesDB::Instance()->SetStagesPassed(stage);
        // The screen and its popups are the same for all cases, so what the last one left open is
        // closed first.
        screen.PopupRateGame->SetActive(false);
        Win(50, 1);
        // Too early to count, so it must not start an ad either.
        screen.ButtonCallback_OnTap();
        Seconds(0.1);
        EXPECT_FALSE(IsPanelOpen()) << "an ad for a tap that leads nowhere";
        screen.PopupFreeCoins->SetActive(false);
        // A new win offers the tripling again.
        EXPECT_TRUE(screen.x3Coinbutton->IsActive());
        Seconds(0.5);
        Press("tap");
        Seconds(0.1);
        EXPECT_EQ(IsPanelOpen(), hasAd) << stage;
        if (IsPanelOpen()) ClosePanel(1);
        Seconds(0.5);
        EXPECT_FALSE(screen.PopupRateGame->IsActive()) << "it hides what was won";
        // The request for a rating waits until the flight is over, so it is looked for once in the
        // middle and once at the end.
        Seconds(1.5);
        EXPECT_EQ(screen.PopupRateGame->IsActive(), asks) << stage;
    }
    EXPECT_EQ(ServicesTest::heard->Count("Pass LV 44"), 1);
}

// Ends on the screen from which the level was started.
struct LevelListener : engine::Component, Match3GameListener {
    std::shared_ptr<WinScreen::InitArguments> win;
    void OnGameStarted(const GameStartedParams&) override {}
    void OnGameComplete(const GameCompleteParams& params) override {
        // The game goes into the same arguments that the test holds, which lets the test see later
        // whether it still exists.
        win->game = params.game;
        // The win screen is shown when the animation on the board has ended, not when the game
        // has.
        params.game->StartWinAnimation(
            win, [this] { NavigationManager::Instance()->GetObject<WinScreen>()->Show(win); });
    }
};

TEST_F(WinScreenTest, AWonLevelLeadsBack) {
    auto player = stack.nav->object->Add<LevelListener>();
    player->win = win;
    // Takes the place of the callback that records "middle", which is why just "end" is heard
    // below. It leaves the level, as the real opener would have to.
    win->onMiddle = PopDialog;
    // Set by hand, as this test does not go through Win.
    win->previousCoins = Coins();
    Match3GameParams params{.listener = player};
    params.level =
        std::make_shared<LevelDefinition>(*Match3StagesDB::Instance()->stages[23].levelReference.Level());
    stack.gameScreen->Show(params);
    Seconds(3);
    Match3Game& board = *stack.gameScreen->stageState->CurrentGame();
    // The goals are met by hand instead of by moves; the board then finds out by itself that it is
    // won.
    for (const auto& goal : board.goals.goals)
        while (!goal->IsComplete()) board.goals.OnPickupGoal(goal.get());
    // The animations take a while that is not fixed, so the test looks once a second for up to a
    // minute, and taps away the hint that would hold them up.
    for (int i = 0; i < 60 && !screen.object->IsActive(); i++) {
        Seconds(1);
        if (auto hint = stack.gameScreen->tapToContinueContainer; hint->object->IsActive())
            hint->ButtonCallback_OnTap();
    }
    ASSERT_TRUE(screen.object->IsActive());
    Seconds(1.1);
    screen.ButtonCallback_OnTap();
    Seconds(2);
    EXPECT_EQ(Top(), "first");
    EXPECT_THAT(heard, ElementsAre("end"));
    // The arguments are still held here, but they do not keep the game alive once its level is
    // closed.
    EXPECT_FALSE(win->game); // its board has gone
}

} // namespace
} // namespace ZVMatch3
