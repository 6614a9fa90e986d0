#include "core/player/model.h"
#include "core/scenes/load_scene.h"
#include "game_fixture.h"
#include "home/game_decor_controller.h"
#include "home/items/price.h"
#include "random_fingers.h"

namespace {

// Coins, and what was paid for with them.
int Wealth() {
    int wealth = game::PlayerData::Current().cointCount;
    for (const auto& item : game::Model::Instance().playRoomData.items)
        if (item->IsPaid()) wealth += Decor::PriceToPay(item->costToUnlock);
    return wealth;
}

TEST_F(GameTest, RandomFingersLoseNothingAtHome) {
    const std::string home = game::LoadSceneUtility::BrightnestSceneName;
    Begin(home);
    Player().AddCoin(5000);
    Player().AddGem(20);
    game::Model::Instance().Save();
    RandomFingers fingers(game->driver, RandomFingers::Seed());
    fingers.others = {"restart", "scene " + home, "scene " + home};
    int wealth = Wealth();
    fingers.Play(RandomFingers::Steps(250), [&] {
        const int before = std::exchange(wealth, Wealth());
        return wealth >= before || !engine::Find<Decor::GameDecorController>(); // a level may cost something
    });
    EXPECT_EQ(fingers.problem, "") << fingers.script;
}

} // namespace
