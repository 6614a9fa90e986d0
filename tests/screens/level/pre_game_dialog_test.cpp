/*
 * Checks the dialogs around a level: the one that chooses boosters before it, and the one that
 * offers more moves when they run out. PreGameDialog hands the chosen boosters to a callback as
 * game parameters, which the fixture collects in started. OutOfMovesDialog leaves buying and
 * refusing to callbacks as well; it is tested first with a counter and an ad, then with a real
 * level whose moves and end can be read.
 */
#include "match3/board/game/match3_game.h"
#include "screens/level/out_of_moves_dialog.h"
#include "screens/level/pre_game_dialog.h"
#include "screens/screens_fixture.h"

namespace ZVMatch3 {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct PreGameDialogTest : ScreensTest {
    PreGameDialog& dialog = The<PreGameDialog>();
    // A reference into the database: what a test changes here, such as the forbidden boosters, is
    // changed in the stage itself.
    Stage& stage = Match3StagesDB::Instance()->stages[25];
    std::vector<Match3GameParams> started;
    int timesHidden = 0;

    void Open() {
        dialog.Show(
            stage, [this] { timesHidden++; }, [this](const auto& params) { started.push_back(params); });
    }
    void Choose(int booster) { dialog.usedBoosters.at(booster)->ButtonCallback_OnClick(); }
};

TEST_F(PreGameDialogTest, TakesTheChosenBoostersThatAreLeft) {
    auto& owned = game::PlayerInventory::Instance();
    Open();
    const BoosterConfig first = dialog.usedBoosters[0]->GetBooster(),
                        second = dialog.usedBoosters[1]->GetBooster();
    owned.SetOwned(second.boosterType, 1);
    Choose(1);
    Press("booster"); // the first
    EXPECT_EQ(Top(), "shop") << "there is none yet";
    PopDialog();
    // The choice made before the detour to the shop is still there.
    EXPECT_TRUE(dialog.usedBoosters[1]->IsActive());
    owned.SetOwned(first.boosterType, 2);
    Choose(0);
    // Chosen while it was owned, but the stock is looked at again on play, so this booster drops
    // out and the first alone is left.
    owned.SetOwned(second.boosterType, 0); // gone meanwhile
    dialog.ButtonCallback_OnPlayButtonClicked();
    EXPECT_EQ(Top(), "first");
    ASSERT_EQ(started.size(), 1);
    EXPECT_THAT(started[0].activeBoosters, ElementsAre(first));
    EXPECT_THAT(started[0].boughtBoosters, ElementsAre(first));
    // Two are owned and one is used, as a level takes one of a kind.
    EXPECT_EQ(started[0].BoughtBoosterCount(first.boosterType), 1);

    Open(); // the choice was for one level
    dialog.ButtonCallback_OnPlayButtonClicked();
    EXPECT_THAT(started[1].activeBoosters, IsEmpty());

    // A booster that is free for a while is active without being chosen, and is not listed as
    // bought, so that none is taken from the stock.
    Player().match3Data.AddHeadStartBoosterInfinity(second.boosterType, 60);
    Open();
    dialog.ButtonCallback_OnPlayButtonClicked();
    EXPECT_THAT(started[2].activeBoosters, ElementsAre(second));
    EXPECT_THAT(started[2].boughtBoosters, IsEmpty());
}

TEST_F(PreGameDialogTest, OffersNoForbiddenBoosters) {
    // With all the defaults of the stage forbidden, no button may be left.
    for (const BoosterConfig& config : stage.stages->defaultBoosters)
        stage.forbittenBoosters.push_back(config.boosterType);
    Open();
    EXPECT_THAT(dialog.usedBoosters, IsEmpty());
}

TEST_F(PreGameDialogTest, ClosedItLeadsToFreeCoins) {
    Open();
    dialog.ButtonCallback_Hide();
    EXPECT_EQ(Top(), "first");
    // Closing without playing calls the first callback and not the second, and then offers free
    // coins.
    EXPECT_EQ(timesHidden, 1);
    EXPECT_THAT(started, IsEmpty());
    EXPECT_TRUE(stack.nav->popUpFreesCoins->IsActive());
}

TEST_F(ScreensTest, MovesForAnAdBringTheCoinsFirst) {
    auto& dialog = The<OutOfMovesDialog>();
    SetCoins(10);
    int refused = 0;
    dialog.Show({.price = {2000, CurrencyType::coins}}, stack.nav->object->Add<Match3Game>(), nullptr, {},
                [&](OutOfMovesDialog& me) {
                    // The dialog does not close on a refusal by itself here; the callback does it.
                    refused++;
                    me.Hide();
                });
    Seconds(2); // until an ad is loaded
    Press("continue by ad");
    Seconds(0.1);
    ClosePanel(1);
    // 10 coins and 1000 for the ad are still fewer than the price of 2000, so the purchase that
    // follows ends in the shop.
    EXPECT_EQ(Coins(), 1010);
    EXPECT_FALSE(dialog._3moveButton->IsSetActive()) << "once a level";
    EXPECT_EQ(Top(), "shop"); // still too few
    PopDialog();
    Press("close");
    EXPECT_EQ(refused, 1);
    EXPECT_EQ(Top(), "first");
}

TEST_F(ScreensTest, ALevelCanSellItsMovesForCoins) {
    const auto* level = Match3StagesDB::Instance()->stages[0].levelReference.Level();
    // Played on a copy, so that the level in the database stays as it is.
    stack.gameScreen->Show({.level = std::make_shared<LevelDefinition>(*level)});
    Seconds(5);
    const GameProgress& played = *stack.gameScreen->stageState->CurrentGameProgress();
    // Noted before the offer, as the purchase is measured against it.
    const int moves = played.game->MovesRemaining();
    auto& dialog = The<OutOfMovesDialog>();
    const auto ask = [&] {
        // Both callbacks are functions of the dialog itself this time, so buying and refusing
        // reach the running game.
        dialog.Show({.movesCount = 5,
                     .price = {100, CurrencyType::coins},
                     .powerups = {{.powerupType = ChipType::Bomb, .count = 1}}},
                    played.game, stack.gameScreen->stageState, &OutOfMovesDialog::BuyMoves,
                    &OutOfMovesDialog::EndLevel);
    };
    SetCoins(10);
    ask();
    EXPECT_FALSE(dialog.goalsPool.usedObjects.empty());
    // 10 coins do not pay for 100. The offer stays open under the shop, and with 150 the same one
    // can be bought, which leaves 50.
    dialog.OnBuyClicked();
    EXPECT_EQ(Top(), "shop");
    PopDialog();
    SetCoins(150);
    Press("continue");
    EXPECT_EQ(Coins(), 50);
    EXPECT_EQ(played.game->MovesRemaining(), moves + 5);
    EXPECT_EQ(played.game->moveOffersBought.at(0).powerups.size(), 1) << "what comes with them";
    EXPECT_FALSE(dialog.object->IsActive());

    // The same offer once more, now refused: EndLevel closes the dialog and ends the game.
    ask();
    dialog.OnNotBuyClicked();
    EXPECT_FALSE(dialog.object->IsActive());
    EXPECT_TRUE(played.isDone);
}

} // namespace
} // namespace ZVMatch3
