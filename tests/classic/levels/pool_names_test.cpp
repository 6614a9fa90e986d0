#include "classic/levels/pool_names.h"

#include "core/run_fixture.h"
#include "engine/pools.h"

using namespace classic;

namespace {

struct PoolNamesTest : RunTest {
    // A pool that holds these alone.
    void Pool(const std::string& name, std::initializer_list<const char*> templates) {
        auto pool = app->scenes.Active().root->NewChild(name).Add<engine::ObjectPool>();
        for (const char* each : templates)
            pool->Add(engine::Template<EmptyScript>(
                each, [](engine::Builder& build) { return build.Child("thing").Add<EmptyScript>(); }));
    }
    struct EmptyScript : engine::Component {};
};

TEST_F(PoolNamesTest, EveryKindHasItsPlace) {
    EXPECT_EQ(SpawnStringBlock::All().size(), 84u);
    EXPECT_EQ(SpawnStringEffect::All().size(), 172u);
    EXPECT_EQ(SpawnStringGamePlaying::All().size(), 17u);
    EXPECT_EQ(int(SpawnStringEffectType::CandyCollectTailBlockRed), 97);
    EXPECT_EQ(SpawnStringBlock::Get(SpawnStringBlockType::HBombBlue), "EffHBombB");
    EXPECT_EQ(SpawnStringEffect::Get(SpawnStringEffectType::JamShootYellow), "");
    EXPECT_EQ(SpawnStringEffect::Get(SpawnStringEffectType::JamShootPurple), "Eff_jam_yellow_attack");
}

TEST_F(PoolNamesTest, PoolsHandThemOut) {
    EXPECT_FALSE(SpawnStringBlock::GetSpawnBlockObjectVBombMake(5)); // no pool
    Pool("Blocks", {"EffVBombMakeP", "SmallCandy"});
    Pool("GameEffect", {"Obstacle_bd_bag"});
    EXPECT_TRUE(SpawnStringBlock::GetSpawnBlockObjectVBombMake(5));
    EXPECT_TRUE(SpawnStringEffect::GetSpawnEffectObjectBringDownSwallow(1));
    EXPECT_TRUE(
        SpawnStringBlock::GetSpawnBlockObject(SpawnStringBlockType::SmallCandy)); // under its own name
    EXPECT_FALSE(SpawnStringBlock::GetSpawnBlockObjectHBomb(0));
}

} // namespace
