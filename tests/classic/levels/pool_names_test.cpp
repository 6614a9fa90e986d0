/*
 * Checks that the tables of spawn names keep their colours in order and that the spawn functions
 * find their templates in the pools named Blocks and GameEffect. Pool fills such a pool with empty
 * objects, so only the names matter.
 */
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

// Those of the other colours are found by counting from the red one.
TEST_F(PoolNamesTest, ColoursStandInARow) {
    for (auto all : {SpawnStringBlock::All(), SpawnStringEffect::All()})
        for (size_t red = 0; red < all.size(); red++) {
            std::string family(all[red].kind);
            if (!family.ends_with("Red")) continue;
            family.resize(family.size() - 3);
            // Starting at the red entry, the next five must have the same stem and these endings
            // in this order. A colour is used as an offset from red, so an entry put in between
            // would shift the others.
            for (size_t at = red; const char* colour : {"Red", "Orange", "Yellow", "Green", "Blue", "Purple"})
                EXPECT_EQ(all[at++].kind, family + colour);
        }
}

TEST_F(PoolNamesTest, PoolsHandThemOut) {
    EXPECT_FALSE(SpawnStringBlock::GetSpawnBlockObjectVBombMake(5)); // no pool
    Pool("Blocks", {"EffVBombMakeP", "SmallCandy"});
    Pool("GameEffect", {"Obstacle_bd_bag"});
    // Colour 5 is the last of the six, purple, whose template ends in P.
    EXPECT_TRUE(SpawnStringBlock::GetSpawnBlockObjectVBombMake(5));
    EXPECT_TRUE(SpawnStringEffect::GetSpawnEffectObjectBringDownSwallow(1));
    EXPECT_TRUE(
        SpawnStringBlock::GetSpawnBlockObject(SpawnStringBlockType::SmallCandy)); // under its own name
    // The pool exists here but has no such template, which also gives an empty result.
    EXPECT_FALSE(SpawnStringBlock::GetSpawnBlockObjectHBomb(0));
}

} // namespace
