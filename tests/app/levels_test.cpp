#include "core/scenes/load_scene.h"
#include "game_fixture.h"
#include "ledger.h"
#include "random_fingers.h"

namespace {

// From the home through levels, ads and kills.
TEST_F(GameTest, RandomFingersFindNoErrorAroundTheLevels) {
    services.adUnits.clear();
    Begin(game::LoadSceneUtility::BrightnestSceneName);
    Player().gemCount = 300;
    RandomFingers fingers(game->driver, RandomFingers::Seed());
    fingers.others = {"win", "restart"};
    Ledger ledger;
    fingers.Play(RandomFingers::Steps(150), [&] { return ledger.Balances(fingers.WasKilled()); });
    EXPECT_EQ(fingers.problem, "") << ledger.problem << '\n' << fingers.script;
}

} // namespace
