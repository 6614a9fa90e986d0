/*
 * Checks small components that scenes put on their objects: effects that destroy themselves,
 * looping tweens, turning objects and particles that fly to a target. Each test builds its objects
 * under the root of the active scene and steps the app by Run(). Objects that should vanish are
 * held by a Ref, which tests false once they are destroyed.
 */
#include "core/run_fixture.h"
#include "core/scenes/match3_particle_system.h"
#include "core/scenes/particle_utilities.h"
#include "core/scenes/scene_components.h"
#include "engine/motion/tween_player.h"

using namespace game;
using engine::ParticleSystem;
using engine::Ref;
using engine::SceneObject;

namespace {

struct SceneComponentsTest : RunTest {
    SceneObject& New(const char* name = "thing") { return app->scenes.Active().root->NewChild(name); }
    void Run(double seconds) {
        // A frame stands for a sixtieth of a second. Adding 0.5 rounds to the nearest count, so
        // 1.45 s gives 87 frames even if the product comes out slightly below.
        for (int i = 0; i < int(seconds * 60 + 0.5); i++) app->Frame();
    }
    // Some particles at once, each living for a second.
    static Ref<ParticleSystem> AddParticles(SceneObject& to) {
        auto particles = to.Add<ParticleSystem>();
        // With speed 0 the particles stay where they appear, so a movement seen in a test comes
        // from the component it checks.
        particles->settings = {.duration = 0.1f, .bursts = {{}}, .lifetime = 1, .speed = 0};
        return particles;
    }
};

TEST_F(SceneComponentsTest, AnEffectGoesWhenItsLastParticleCanHaveGone) {
    SceneObject& object = New();
    auto particles = AddParticles(object);
    particles->settings.duration = 1;
    particles->settings.lifetime = 0.5f;
    object.Add<ParticleEffect>()->sortingOrder = 7;
    Ref<SceneObject> effect = &object;
    // The last particle can be born at 1 s and live 0.5 s, so the object must still be there at
    // 1.45 s and be gone at 1.55 s.
    Run(1.45);
    ASSERT_TRUE(effect);
    EXPECT_EQ(particles->sortingOrder, 7);
    Run(0.1);
    EXPECT_FALSE(effect);
}

TEST_F(SceneComponentsTest, ATweenIsPlayedAgainAfterEachDelay) {
    int played = 0;
    SceneObject& object = New();
    auto player = object.Add<engine::TweenPlayer>();
    player->make = [&](SceneObject& o) { return engine::MoveX(o, 1, 0.1f).OnStart([&] { played++; }); };
    object.Add<TweenLoopAnimation>()->delay = 1;
    Run(0.9);
    EXPECT_EQ(played, 1);
    // This makes 2.9 s in all. A fourth play would need three delays of 1 s.
    Run(2);
    EXPECT_EQ(played, 3);
}

TEST_F(SceneComponentsTest, ObjectsTurn) {
    SceneObject& turned = New();
    // The turn happens on enabling, so the axis and angles must be set before the object is
    // switched on.
    turned.SetActive(false);
    auto random = turned.Add<RandomRotateOnEnable>();
    random->rotationAxis = {0, 0, 1};
    // Equal bounds leave nothing to chance.
    random->minRotation = random->maxRotation = 90;
    turned.SetActive(true);
    EXPECT_NEAR(turned.LocalEuler().z, 90, 1e-3);

    SceneObject& turning = New();
    turning.Add<RotateY>();
    Run(2);
    EXPECT_NEAR(turning.Euler().y, 2, 0.02);
}

TEST_F(SceneComponentsTest, ABoardEffectEndsWithTheLastOfItsSystems) {
    SceneObject& object = New();
    auto first = AddParticles(object.NewChild("first"));
    SceneObject& hidden = object.NewChild("hidden");
    hidden.SetActive(false);
    AddParticles(hidden);
    auto effect = object.Add<Match3ParticleSystem>();
    EXPECT_EQ(effect->GetAllParticleSystems().size(), 1);
    Run(2); // it waits to be started
    ASSERT_TRUE(effect);
    // The particles of the first burst are long gone after 2 s, so the system is played again. The
    // new ones live for 1 s: the effect is there at 0.9 s and gone at 1.2 s.
    first->Play();
    effect->StartParticleSystems();
    Run(0.9);
    EXPECT_TRUE(effect);
    Run(0.3);
    EXPECT_FALSE(effect);
}

TEST_F(SceneComponentsTest, CollectedParticlesReachTheTargetAtTheEndOfTheirLives) {
    SceneObject& object = New();
    auto particles = AddParticles(object);
    particles->settings.playsOnEnable = false;
    auto collector = object.Add<CollectParticle>();
    collector->particleSystem = particles;
    collector->SetSpawnRate(0);
    collector->SetLifeTime(1);
    collector->targetTransform = &New();
    collector->targetTransform->SetPosition({10, 0, 0});
    collector->Play();
    Run(0.5);
    ASSERT_FALSE(particles->particles.empty());
    // The pull grows towards the end of life: at half of it less than 0.3 of the 10 units is
    // covered, at 0.95 s more than 9.
    EXPECT_LT(particles->particles[0].position.x, 0.3);
    Run(0.45);
    ASSERT_FALSE(particles->particles.empty());
    EXPECT_GT(particles->particles[0].position.x, 9);
}

TEST_F(SceneComponentsTest, EmissionIsSwitchedAsFarAsSystemsFollowEachOther) {
    SceneObject& object = New();
    auto top = AddParticles(object), below = AddParticles(object.NewChild("below"));
    // The object between has no particle system, which breaks the chain, so this system keeps
    // emitting.
    auto apart = AddParticles(object.NewChild("plain").NewChild("apart"));
    ParticleSystemHelper::SetEmmisionActiveRecursive(top, false);
    EXPECT_FALSE(top->emits || below->emits);
    EXPECT_TRUE(apart->emits);
}

TEST_F(SceneComponentsTest, FinishedOrHiddenParticlesAreDestroyed) {
    for (bool isHidden : {false, true}) {
        SceneObject& object = New();
        AddParticles(object);
        Ref<DestroyParticleSystemAfterFinish> effect = object.Add<DestroyParticleSystemAfterFinish>();
        Run(0.5);
        ASSERT_TRUE(effect);
        // Hiding must end the effect within one frame, though its particles have about half of
        // their second left. Left visible, it goes after 1.2 s, when they have died.
        if (isHidden)
            object.SetActive(false);
        else
            Run(0.7);
        app->Frame();
        EXPECT_FALSE(effect);
    }
}

} // namespace
