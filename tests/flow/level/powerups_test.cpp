/*
 * Plays with what helps during a level: hammers, the pop-up that sells boosters, and the balloon
 * that brings a gift for an ad. Each test begins on a running board after six passed stages.
 * Hammer touches go straight to the placement handler, while the swipe test sends mouse input
 * through the engine. What is spent or won is read from the stock, the player's data and the
 * labels, which have to agree.
 */
#include "core/inventory/zv_player_settings.h"
#include "engine/input/input.h"
#include "flow/level/level_flow_fixture.h"
#include "match3/view/input/player_input.h"
#include "match3/view/powerups/air_balloon_controller.h"
#include "match3/view/powerups/popup_purchase_booster.h"
#include "match3/view/powerups/powerup_placement_handler.h"
#include "match3/view/powerups/powerups_panel.h"
#include "shop/add_shop.h"
#include "shop/store/sales.h"

// What the player uses during a level.

namespace game {
namespace {

struct PowerupsTest : LevelFlowTest {
    PowerupsTest() {
        PassStages(6);
        StartLevel();
        Seconds(1);
    }
    // Throws when the panel has no such button, since a reference can't be empty; the test then
    // fails with that message.
    ZVMatch3::PowerupsPanelPowerup& Button(PowerupType type) {
        for (const auto& button : Screen().powerupsPanel->powerups)
            if (button->powerup->type == type) return *button;
        throw std::runtime_error("no such button");
    }
    // Goes past the input system, so it tests what an aimed hammer does with a point, not how the
    // press gets there.
    void Touch(engine::Vec2 screenPoint) {
        Screen().powerupPlacement->OnPress({.position = screenPoint, .isDown = true});
        Seconds(0.1f);
    }
    // Goes from the cell to the board's local space, to the world and through the main camera to
    // the screen, so the points stay right wherever the board lies.
    engine::Vec2 PlaceOf(const ZVMatch3::Slot& slot) {
        const auto world = Board().LocalToWorldPosition(Board().LocalPositionOfCenter(slot.position));
        return engine::Vec2(engine::Camera::Main()->WorldToScreen(world));
    }
    static PlayerInventory& Stock() { return PlayerInventory::Instance(); }
};

TEST_F(PowerupsTest, AHammerHitsTheCellThatIsTouchedNext) {
    Stock().SetOwned(PowerupType::Hammer, 1);
    // The stock was changed after the panel was built, so the label has to be asked to follow.
    Screen().RefreshPowerups();
    auto& hammer = Button(PowerupType::Hammer);
    EXPECT_EQ(hammer.countLabel->GetText(), "1");

    hammer.ButtonCallback_OnPressed();
    EXPECT_TRUE(Board().board.isPowerupSelectionActive);
    // A touch that meets no cell ends the aiming and costs nothing.
    Touch({1, 1}); // beside the board
    EXPECT_FALSE(Board().board.isPowerupSelectionActive);
    EXPECT_EQ(Stock().OwnedCount(PowerupType::Hammer), 1);

    hammer.ButtonCallback_OnPressed();
    Touch(PlaceOf(*Board().GetAllPlayingSlots().front()));
    // The label shows a dash instead of a zero.
    EXPECT_EQ(hammer.countLabel->GetText(), "-");
    EXPECT_EQ(Stock().OwnedCount(PowerupType::Hammer), 0);
    EXPECT_EQ(Stock().UsedCount(PowerupType::Hammer), 1);
    EXPECT_EQ(Screen().stageState->hammersUsed, 1);
    // The hit is still running as an action; the hammer is already paid for by then.
    EXPECT_GT(Board().board.actionManager.ActionCount(), 0);
}

TEST_F(PowerupsTest, HammersThatComeDuringALevelAreCounted) {
    AddShop();
    // The purchase isn't finished when the game is killed, so its hammers can only come after the
    // new start.
    Asked().store.outcome = PurchaseOutcome::Late;
    Sell("rescure_pack", "", RewardShow{});
    Seconds(1);
    KillAndStart();
    // The new app knows nothing of the shop that was added before the kill.
    AddShop();
    // The delays add up to 16 seconds, which leaves time for the level to begin first. So the
    // label is still a dash at the start and has to change during play, with no refresh by the
    // test.
    Asked().store.delay = 4; // four times
    StartLevel();
    EXPECT_EQ(Button(PowerupType::PowerHammer).countLabel->GetText(), "-");
    Seconds(16);
    EXPECT_EQ(Button(PowerupType::PowerHammer).countLabel->GetText(), "5");
}

TEST_F(PowerupsTest, AHammerWaitsForACellThatItCanBreak) {
    Stock().SetOwned(PowerupType::Hammer, 1);
    const auto cells = Board().GetAllPlayingSlots();
    cells[0]->GetSlotComponent<ZVMatch3::Chip>()->RemoveFromGame();
    // The first cell gets a piece that a hammer can't break. Unlike a touch beside the board, a
    // touch on it keeps the hammer aimed, and the next cell still takes the hit.
    Board().CreateChipInSlot(*cells[0], ZVMatch3::ChipType::FallingGingerbreadMan, ItemColor::Unknown);
    Button(PowerupType::Hammer).ButtonCallback_OnPressed();
    Touch(PlaceOf(*cells[0]));
    EXPECT_EQ(Stock().OwnedCount(PowerupType::Hammer), 1);
    EXPECT_TRUE(Board().board.isPowerupSelectionActive);
    Touch(PlaceOf(*cells[1]));
    EXPECT_EQ(Stock().OwnedCount(PowerupType::Hammer), 0);
    EXPECT_FALSE(Board().board.isPowerupSelectionActive);
}

TEST_F(PowerupsTest, AnAimedHammerIsKeptWhenTheBoardEnds) {
    Stock().SetOwned(PowerupType::PowerHammer, 1);
    Button(PowerupType::PowerHammer).ButtonCallback_OnPressed();
    // The hammer is aimed but not used. It is taken from the stock at the hit and not at the
    // button, so the end of the board has nothing to give back.
    ReachGoals();
    Seconds(0.2f);
    EXPECT_FALSE(Screen().powerupPlacement->object->IsActive());
    EXPECT_EQ(Stock().OwnedCount(PowerupType::PowerHammer), 1);
}

TEST_F(PowerupsTest, WhereThereIsNoneAPackIsSold) {
    auto& hammer = Button(PowerupType::Hammer);
    hammer.ButtonCallback_OnPressed();
    auto popup = TopAs<PopupPurchaseBooster>();
    ASSERT_TRUE(popup);
    EXPECT_GT(popup->look.gems->AnchoredPosition().y, 0) << "the gems come from above the edge";
    Seconds(0.5f);
    EXPECT_LT(popup->look.gems->AnchoredPosition().y, 0);
    EXPECT_EQ(popup->look.quantityLabel->GetText(), "x3");
    // Seven gems more than the price, so that exactly 7 are left after one purchase. They arrive
    // while the pop-up lies under the shop, and its gem label must show them once the shop closes.
    BuyOverIt([&] { Player().gemCount = hammer.powerup->buyPrice.cost + 7; });
    EXPECT_EQ(popup->look.gemCountText->GetText(), std::to_string(Player().gemCount));
    popup->ButtonCallback_OnPressed();
    // The second press comes before any time has passed; it must neither charge again nor add
    // another pack, hence 7 gems and a count of 3.
    popup->ButtonCallback_OnPressed();
    Seconds(0.5f);
    EXPECT_EQ(Player().gemCount, 7);
    EXPECT_EQ(hammer.countLabel->GetText(), "3");

    Button(PowerupType::PowerHammer).ButtonCallback_OnPressed();
    Seconds(0.5f);
    // The 7 gems that are left don't pay for this one, so the gem shop opens and nothing is taken.
    TopAs<PopupPurchaseBooster>()->ButtonCallback_OnPressed(); // too dear
    Seconds(0.5f);
    EXPECT_EQ(Top(), PopupType::PopupGemStore);
    EXPECT_EQ(Player().gemCount, 7);
}

// However the pop-up ends, acceptEvent must be called exactly once: true for a purchase, false for
// both ways of leaving. Otherwise whoever waits for the answer would hear nothing, or hear it
// twice.
TEST_F(PowerupsTest, APurchaseIsAnsweredOnce) {
    Player().gemCount = 100;
    const auto owned = [] { return Player().match3Data.GetIngameBoosterCount(Match3::BoosterType::Shuffle); };
    const int before = owned();
    struct Case {
        std::string how;
        // Takes both pointers to methods and a lambda, as each of them can be called with the
        // pop-up.
        std::function<void(PopupPurchaseBooster&)> end;
        bool isBought;
    } cases[] = {{"bought", &PopupPurchaseBooster::ButtonCallback_OnPressed, true},
                 {"closed", &PopupPurchaseBooster::ButtonCallback_OnHide, false},
                 {"touched outside", [](auto&) { Popup::PopupSystem::Instance()->ClosePopup(); }, false}};
    for (const auto& [how, end, isBought] : cases) {
        std::vector<bool> answers;
        auto popup = Open<PopupPurchaseBooster>(PopupType::PopupPurchaseBooster);
        popup->SetData({RewardType::IngameBoosterShuffle, 2}, 30, "", "", "icons/shuffle");
        // The answer has to hold a bool; any other type makes any_cast throw.
        popup->acceptEvent = [&](const std::any& answer) { answers.push_back(std::any_cast<bool>(answer)); };
        end(*popup);
        Seconds(0.5f);
        EXPECT_THAT(answers, testing::ElementsAre(isBought)) << how;
    }
    // Only the first of the three cases buys: 100 - 30 = 70 gems, and two shuffles more.
    EXPECT_EQ(Player().gemCount, 70);
    EXPECT_EQ(owned(), before + 2);
}

TEST_F(PowerupsTest, ABalloonCrossesTheBoardAfterTheThirdMove) {
    auto& balloon = *Screen().airBalloon;
    // Updates twice for each count, since the screen may refresh more than once in the same move
    // and the balloon mustn't mind.
    const auto move = [&](int moves) {
        Board().board.userMovesCount = moves;
        Screen().UpdateMovesCount();
        Screen().UpdateMovesCount();
    };
    move(2);
    EXPECT_FALSE(balloon.airBalloon->object->IsActive());
    move(3);
    ASSERT_TRUE(balloon.airBalloon->object->IsActive());
    const float from = balloon.airBalloon->object->Position().x;
    Seconds(1);
    const float way = balloon.airBalloon->object->Position().x - from;
    EXPECT_GT(way, 3); // 4.8 units of a wave
    EXPECT_LT(way, 4.8f);
    Screen().UpdateMovesCount();
    EXPECT_GT(balloon.airBalloon->object->Position().x, from + 3) << "it doesn't begin anew";

    const int coins = Player().cointCount;
    // Both kinds are added up, as the gift may be either hammer.
    const int64_t hammers =
        Stock().OwnedCount(PowerupType::Hammer) + Stock().OwnedCount(PowerupType::PowerHammer);
    balloon.OnClickAirBalloon();
    Seconds(0.2f);
    ASSERT_TRUE(IsPanelOpen());
    ClosePanel(1);
    const int64_t owned =
        Stock().OwnedCount(PowerupType::Hammer) + Stock().OwnedCount(PowerupType::PowerHammer);
    // The gift is either coins or a hammer, and the test accepts both but not the two together.
    // The division turns 100 coins or more into true and fewer into false; true must go with an
    // unchanged number of hammers.
    EXPECT_EQ((Player().cointCount - coins) / 100 > 0, owned == hammers);
    Screen().UpdateMovesCount();
    EXPECT_FALSE(balloon.airBalloon->object->IsActive()) << "it comes once";
    EXPECT_EQ(Top(), PopupType::PopupReward);
}

// A listener that does nothing. That the level has one is what counts here: the gift then goes to
// the purse of that game and not to the live player.
struct RoomScreen : engine::Component, ZVMatch3::Match3GameListener {
    void OnGameStarted(const ZVMatch3::GameStartedParams&) override {}
    void OnGameComplete(const ZVMatch3::GameCompleteParams&) override {}
};

TEST_F(PowerupsTest, ABalloonPaysIntoThePurseOfWhoeverPlays) {
    Screen().initParams.listener = Screen().object->Add<RoomScreen>();
    auto& balloon = *Screen().airBalloon;
    balloon.ShowAirBalloon(false);
    while (balloon.giftText->GetText() == "+1") balloon.ShowAirBalloon(false); // no coins
    const int live = Player().cointCount;
    const auto own = [] { return ZVMatch3::Wallet().CurrencyCount(ZVMatch3::CurrencyType::coins); };
    const int64_t before = own();
    balloon.OnClickAirBalloon();
    Seconds(0.2f);
    ClosePanel(1);
    // The live player's coins stay as they are, while the purse that Wallet gives grows by at
    // least 100.
    EXPECT_EQ(Player().cointCount, live);
    EXPECT_GE(own(), before + 100);
}

TEST_F(PowerupsTest, ABalloonWithMovesLeavesWithTheBoard) {
    // With five moves left the balloon offers moves instead of another gift, which moveObject
    // shows.
    LeaveMoves(5);
    Screen().UpdateMovesCount();
    auto& balloon = *Screen().airBalloon;
    ASSERT_TRUE(balloon.moveObject->IsActive());
    balloon.OnClickAirBalloon();
    Seconds(0.2f);
    LeaveMoves(0);
    // Sets up the worst order: the board has run out and is marked as ended before the ad pays.
    // The reward must bring 0 moves to 5 and also take back the end, or the player would hold
    // moves on a dead board.
    Board().board.isEndConditionReached = true; // the last move ended as the ad opened
    ClosePanel(1);
    EXPECT_EQ(Board().MovesRemaining(), 5);
    Seconds(0.1f);
    EXPECT_TRUE(Screen().IsPlaying());

    LeaveMoves(5);
    Screen().UpdateMovesCount();
    ASSERT_TRUE(balloon.airBalloon->object->IsActive());
    // This time nobody takes the gift, so the balloon has to go when the board ends.
    LeaveMoves(0);
    Seconds(0.4f);
    EXPECT_FALSE(balloon.airBalloon->object->IsActive());
}

TEST_F(PowerupsTest, ASwipeThatBeginsOnTheBalloonMovesThePieceBelow) {
    // A bomb spares the test the search for a swap that makes a match.
    PutPowerups(1);
    const ZVMatch3::Slot* bomb = nullptr;
    for (const auto* slot : Board().GetAllPlayingSlots())
        if (const auto* chip = slot->GetSlotComponent<ZVMatch3::Chip>())
            if (chip->chipType == ZVMatch3::ChipType::Bomb) bomb = slot;
    ASSERT_TRUE(bomb);
    // Takes the cell on the right, or the one on the left when the bomb lies at the right edge.
    const int side = Board().GetSlot(bomb->position + ZVMatch3::IntVector2{1, 0}) ? 1 : -1;
    const auto* neighbour = Board().GetSlot(bomb->position + ZVMatch3::IntVector2{side, 0});
    const engine::Vec2 from = PlaceOf(*bomb), to = PlaceOf(*neighbour);

    const auto balloon = Screen().airBalloon;
    balloon->ShowAirBalloon(false);
    // Puts the balloon right over the bomb, wherever its flight has brought it.
    const auto putBalloon = [&] {
        balloon->airBalloon->object->SetPosition(
            Board().LocalToWorldPosition(Board().LocalPositionOfCenter(bomb->position)));
    };
    putBalloon();
    engine::InjectMouseButton(0, true, from);
    Seconds(0.1f);
    engine::InjectMouseMove(to);
    Seconds(0.1f);
    // Hiding it in the middle of the press mustn't lose the swipe or turn the release into a tap.
    balloon->Hide(); // it has arrived, and the finger is still down
    Seconds(0.1f);
    engine::InjectMouseButton(0, false, to);
    Seconds(1);
    EXPECT_EQ(Board().board.userMovesCount, 1);
    EXPECT_FALSE(IsPanelOpen());

    balloon->ShowAirBalloon(false);
    putBalloon();
    engine::InjectMouseButton(0, true, from);
    Seconds(0.04f);
    // The balloon has flown on since the press, so it is put back under the finger before the
    // release.
    putBalloon();
    engine::InjectMouseButton(0, false, from);
    Seconds(0.2f);
    EXPECT_TRUE(IsPanelOpen()) << "a tap still asks for the ad";
}

} // namespace
} // namespace game
