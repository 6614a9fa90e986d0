/*
 * Checks which particle pool Match3Particles picks for a board event and what becomes of the
 * effect it spawns. The fixture gives each pool a view pool whose prefab comes from one recipe and
 * whose parent is the board. One test follows an effect from its request through colouring to its
 * disappearance. The other compares the pool chosen by GetPool as level and experiment change.
 */
#include <gmock/gmock.h>

#include "core/scenes/component_pool.h"
#include "core/scenes/match3_particle_system.h"
#include "engine/app.h"
#include "match3/board/interfaces/match3_particles.h"
#include "match3/board/settings/board_experiments.h"

namespace ZVMatch3 {
namespace {

using engine::ParticleSystem;

// The tests find the children by index, so their order here matters: 0 is red, 1 is green and 2 is
// the one named Ignore.
engine::Ref<engine::Component> EffectRecipe(engine::Builder& build) {
    engine::Builder effect = build.Child("effect");
    // Emission and particle life are 0.1 s each, short enough for the effect to end within the
    // frames run below.
    engine::ParticleSettings burst{
        .duration = 0.1f, .rate = 100, .lifetime = 0.1f, .colors = {engine::White}};
    for (const char* name : {"sparks_ItemColor_Red", "sparks_ItemColor_Green", "smoke_Ignore"})
        effect.Child(name).Add<ParticleSystem>()->settings = burst;
    return effect.Add<Match3ParticleSystem>();
}

struct Match3ParticlesTest : testing::Test {
    // Must stay above board, which is initialised from the active scene of this app.
    engine::App app{{.dataFolder = testing::TempDir() + "match3_particles"}};
    engine::SceneObject& board = app.scenes.Active().root->NewChild("board");
    Match3Particles particles;

    // Replaces whatever pool the argument carried, so callers give only the matching conditions.
    // The result refers to the stored entry, not to the argument.
    Match3Particles::PieceCreatorPool& AddPool(Match3Particles::PieceCreatorPool pool) {
        pool.pool = std::make_shared<ViewPool>();
        pool.pool->parent = &board;
        pool.pool->prefab = engine::Template<engine::Component>("effect", EffectRecipe);
        particles.pieceCreatorPools.push_back(pool);
        return particles.pieceCreatorPools.back();
    }
};

TEST_F(Match3ParticlesTest, SpawnsWhereAskedInThePiecesColourAndGoesAwayByItself) {
    const engine::Color dark{0.2f, 0, 0, 1}, light{1, 0, 0, 1};
    AddPool({.type = PositionType::OnDestroyChip,
             .chipTypeList = {ChipType::Chip},
             .itemColorModifiers = {{ItemColor::Green}, {ItemColor::Red, true, dark, light}}});
    // The position type fits, but Bomb is not in chipTypeList, so nothing is spawned.
    EXPECT_FALSE(
        particles.CreateParticles({0, 0, 0}, PositionType::OnDestroyChip, ChipType::Bomb, ItemColor::Red));
    // With the board at x = 10, world x = 12 becomes local x = 2. The z of 5 is dropped to 0.
    board.SetLocalPosition({10, 0, 0});
    auto effect = particles.CreateParticlesWorld({12, 3, 5}, PositionType::OnDestroyChip, ChipType::Chip,
                                                 ItemColor::Red);
    ASSERT_TRUE(effect);
    EXPECT_EQ(effect->LocalPosition(), engine::Vec3(2, 3, 0));
    EXPECT_TRUE(effect->IsActive());
    // Red was asked for, so the red child plays and the green one is switched off, although the
    // pool has a modifier for both.
    EXPECT_TRUE(effect->Children()[0]->IsActive());
    EXPECT_FALSE(effect->Children()[1]->IsActive());
    const auto& colors = effect->Children()[0]->Get<ParticleSystem>()->settings.colors;
    EXPECT_EQ(colors.front(), dark);
    EXPECT_EQ(colors.back(), light);
    // The Ignore child keeps the recipe's white while the red one is recoloured.
    EXPECT_THAT(effect->Children()[2]->Get<ParticleSystem>()->settings.colors,
                testing::ElementsAre(engine::White));

    app.Frame(0.1);
    EXPECT_TRUE(effect);
    // Ten more frames bring the total to 1.1 s, by which time the handle must have become empty.
    for (int i = 0; i < 10; i++) app.Frame(0.1);
    EXPECT_FALSE(effect);

    particles.disableParticles = true;
    EXPECT_FALSE(particles.CreateParticles({0, 0, 0}, PositionType::OnDestroyChip));
}

TEST_F(Match3ParticlesTest, PrefersTheRunningExperimentAndTheLastListed) {
    using enum Match3Particles::AbTestVariant;
    auto add = [&](Match3Particles::AbTestVariant variant, std::vector<int> levels = {}) {
        AddPool({.type = PositionType::BoxDestroy,
                 .abTestVariant = variant,
                 .chipTypeList = {ChipType::Box},
                 .levelList = std::move(levels)});
    };
    add(Normal, {0, 1});
    add(Normal, {2});
    add(CandyType, {1});
    const auto& pools = particles.pieceCreatorPools;
    // Without a level the later of the two Normal pools wins. Level 1 is listed by the first of
    // them only, and the CandyType pool that also lists it is passed over while its experiment is
    // not running.
    EXPECT_EQ(particles.GetPool(PositionType::BoxDestroy), &pools[1]);
    EXPECT_EQ(particles.GetPool(PositionType::BoxDestroy, ChipType::Box, 1), &pools[0]);
    EXPECT_EQ(particles.GetPool(PositionType::BoxDestroy, ChipType::Box, 7), nullptr);
    // GetPool finds nothing for level 7, yet an effect must still appear.
    EXPECT_TRUE(particles.CreateParticles({0, 0, 0}, PositionType::BoxDestroy, ChipType::Box, 7));

    BoardExperiments::Instance().match3ParticlesVariant = int(CandyType);
    EXPECT_EQ(particles.GetPool(PositionType::BoxDestroy), &pools[2]);
    // The CandyType pool lists only level 1, so level 2 goes back to the Normal pool that has it.
    EXPECT_EQ(particles.GetPool(PositionType::BoxDestroy, ChipType::Box, 2), &pools[1]);
}

} // namespace
} // namespace ZVMatch3
