#include <algorithm>

#include "core/player/model.h"
#include "game_fixture.h"
#include "match3/board/levels/match3_stages_db.h"
#include "random_fingers.h"

namespace {

std::vector<int> Goods() {
    const game::PlayerData& player = game::PlayerData::Current();
    std::vector<int> goods = player.match3Data.ingameBooster;
    goods.insert(goods.end(), {player.cointCount, player.gemCount, player.match3Data.level});
    return goods;
}

// A kill takes nothing. A booster used in the level may be back: it is saved with the next change.
TEST_F(GameTest, RandomFingersLoseNothingOnTheClassicBoard) {
    Begin("GameScene");
    Player().AddGem(3000);
    ZVMatch3::Match3StagesDB::Instance()->SetStagesPassed(5);
    RandomFingers fingers(game->driver, RandomFingers::Seed());
    game->driver.steps["next level"] = [this] {
        ZVMatch3::Match3StagesDB::Instance()->SetStagesPassed(Player().match3Data.level);
        Do("scene GameScene");
    };
    fingers.others = {"restart", "scene GameScene", "next level"};
    std::vector<int> goods = Goods();
    fingers.Play(RandomFingers::Steps(150), [&] {
        const std::vector<int> before = std::exchange(goods, Goods());
        return !fingers.WasKilled() || std::ranges::equal(goods, before, std::greater_equal());
    });
    EXPECT_EQ(fingers.problem, "") << fingers.script;
}

} // namespace
