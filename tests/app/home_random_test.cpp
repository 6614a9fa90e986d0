#include "core/player/model.h"
#include "core/scenes/load_scene.h"
#include "engine/system/system_panel.h"
#include "flow/lessons/place_on_screen.h"
#include "game_fixture.h"
#include "home/game_decor_controller.h"
#include "home/items/design_controller.h"
#include "home/items/design_item_view.h"
#include "home/items/price.h"
#include "ledger.h"
#include "match3/board/levels/match3_stages_db.h"
#include "random_fingers.h"

namespace {

// Coins, and what was paid for with them.
int Wealth() {
    int wealth = game::PlayerData::Current().cointCount;
    for (const auto& item : game::Model::Instance().playRoomData.items)
        if (item->IsPaid()) wealth += Decor::PriceToPay(item->costToUnlock);
    return wealth;
}

// With the purse, while nothing lies over the room. What still flies to a counter has some seconds.
bool DoCountersAgree(engine::Driver& player) {
    const auto agree = [] {
        const auto home = engine::Find<Decor::GameDecorController>();
        if (!home || !home->uiTransitionDirector->IsRoomFree() || engine::SystemPanels::Get().Open())
            return true;
        const auto& counters = *home->designController->currencyView;
        const auto& purse = game::PlayerData::Current();
        return counters.coinText->Shown() == purse.cointCount && counters.gemText->Shown() == purse.gemCount;
    };
    if (agree()) return true;
    player.Do("resume");
    player.Wait(3);
    return agree();
}

// The icon of a thing that can be bought now.
engine::Ref<engine::SceneObject> Offered(const Decor::GameDecorController& home) {
    for (const auto& item : home.designController->remainingItems)
        if (item->icon && item->icon->IsActive()) return item->icon;
    return {};
}

// A room that lacks three things is soon complete, and the next one begun.
TEST_F(GameTest, RandomFingersLoseNothingAtHome) {
    const std::string home = game::LoadSceneUtility::BrightnestSceneName;
    Begin(home);
    ZVMatch3::Match3StagesDB::Instance()->SetStagesPassed(11);
    Player().AddCoin(5000);
    Player().AddGem(20);
    const auto& items = game::Model::Instance().playRoomData.items;
    for (size_t i = 0; i + 3 < items.size(); i++) items[i]->unlocked = true;
    game::Model::Instance().Save();
    Do("restart");
    RandomFingers fingers(game->driver, RandomFingers::Seed());
    game->driver.steps["win a level"] = [this] {
        Do("press play", "wait 0.7", "press play", "wait 8", "win");
    };
    game->driver.steps["furnish"] = [this, home] {
        Do("scene " + home, "wait 4");
        if (IsInReach("skip")) Do("press skip", "wait 1");
        const auto place = game::PlaceOnScreen(Offered(*engine::Find<Decor::GameDecorController>()));
        if (!place) throw std::runtime_error("nothing is offered");
        Do(fmt::format("tap {:.0f} {:.0f}", place->Center().x, 1080 - place->Center().y), "wait 0.5",
           "press item info", "wait 1.5", "press keep");
    };
    fingers.others = {"restart", "furnish", "furnish", "furnish", "win a level"};
    int wealth = Wealth(), room = 0;
    Ledger ledger;
    fingers.Play(RandomFingers::Steps(220), [&] {
        const int before = std::exchange(wealth, Wealth());
        const int lastRoom = std::exchange(room, game::Model::Instance().playRoomData.itemsRoomId);
        // Counters take their time, in which a gift may come: not between a kill and the accounts.
        return (fingers.WasKilled() || DoCountersAgree(game->driver)) &&
               ledger.Balances(fingers.WasKilled()) &&
               (wealth >= before || room != lastRoom ||
                !engine::Find<Decor::GameDecorController>()); // a level may cost something
    });
    EXPECT_EQ(fingers.problem, "") << ledger.problem << '\n' << fingers.script;
}

} // namespace
