#include "core/scenes/load_scene.h"
#include "game_fixture.h"
#include "random_fingers.h"

namespace {

// From the home through levels, ads and kills.
TEST_F(GameTest, RandomFingersFindNoErrorAroundTheLevels) {
    services.adUnits.clear();
    Begin(game::LoadSceneUtility::BrightnestSceneName);
    Player().gemCount = 300;
    RandomFingers fingers(game->driver, RandomFingers::Seed());
    fingers.others = {"win", "restart"};
    int level = Player().match3Data.level;
    fingers.Play(RandomFingers::Steps(150), [&] {
        const int before = std::exchange(level, Player().match3Data.level);
        return Player().cointCount >= 0 && Player().gemCount >= 0 && level >= before;
    });
    EXPECT_EQ(fingers.problem, "") << fingers.script;
}

} // namespace
