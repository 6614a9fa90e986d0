/*
 * Drives particle systems and a trail through whole app frames of 0.1 s and compares counts and
 * positions with what the settings give by arithmetic. The fixture's app owns the scene, so each
 * test only adds components to one object and lets frames pass. Systems start by an explicit Play,
 * which puts their time zero just before the next frame.
 */
#include <gtest/gtest.h>

#include "engine/app.h"
#include "engine/json.h"
#include "engine/motion/particles.h"
#include "engine/motion/trail.h"

using namespace engine;

namespace {

struct ParticlesTest : testing::Test {
    App app{{.dataFolder = testing::TempDir() + "particles"}};
    SceneObject& object = app.scenes.Active().root->NewChild("effect");

    // Overrides the caller's playsOnEnable, so that a system stays still until its test calls
    // Play.
    Ref<ParticleSystem> Add(SceneObject& to, ParticleSettings settings) {
        settings.playsOnEnable = false;
        auto system = to.Add<ParticleSystem>();
        system->settings = std::move(settings);
        return system;
    }
    void Frames(int n) {
        while (n--) app.Frame(0.1);
    }
};

} // namespace

// At rate 20 each frame adds 2 particles: 4 after 0.2 s, 8 after 0.4 s, plus the 7 of the burst at
// 0.3 s. Emission ends at 0.5 s, but the last particles live 0.4 s longer, to 0.9 s. Playing again
// starts the clock anew, hence 2 after one frame.
TEST_F(ParticlesTest, OneShotEmitsForItsDurationAndLivesUntilTheLastParticleHasGone) {
    auto system = Add(object, {.duration = 0.5f, .rate = 20, .bursts = {{0.3f, 7, 7}}, .lifetime = 0.4f});
    Frames(2);
    EXPECT_FALSE(system->IsAlive());
    system->Play();
    Frames(2);
    EXPECT_EQ(system->particles.size(), 4u);
    Frames(2);
    EXPECT_EQ(system->particles.size(), 8u + 7u);
    Frames(1);
    EXPECT_FALSE(system->IsPlaying());
    EXPECT_TRUE(system->IsAlive());
    Frames(4);
    EXPECT_FALSE(system->IsAlive());
    system->Play();
    Frames(1);
    EXPECT_EQ(system->particles.size(), 2u);
}

// In 0.7 s the 0.3 s loop begins at 0, 0.3 and 0.6, giving one particle each time. The long
// lifetime makes sure that a changed count could only come from new bursts, also while emission is
// off.
TEST_F(ParticlesTest, LoopsRepeatTheirBurstsAndStopLeavesTheLiving) {
    auto system = Add(object, {.duration = 0.3f, .loops = true, .bursts = {{0, 1, 1}}, .lifetime = 100});
    system->Play();
    Frames(7);
    EXPECT_EQ(system->particles.size(), 3u);
    system->emits = false;
    Frames(5);
    system->emits = true;
    system->Stop();
    Frames(5);
    EXPECT_EQ(system->particles.size(), 3u);
    system->Clear();
    EXPECT_FALSE(system->IsAlive());
}

TEST_F(ParticlesTest, ChildrenPlayAlongIfAsked) {
    auto parent = Add(object, {.rate = 10});
    auto child = Add(object.NewChild("sparks"), {.duration = 5, .rate = 10});
    parent->Play(false);
    EXPECT_FALSE(child->IsPlaying());
    parent->Play();
    EXPECT_TRUE(child->IsPlaying());
    parent->Stop(false);
    parent->Clear(false);
    // Without the argument IsAlive asks the children too, and the child still plays.
    EXPECT_FALSE(parent->IsAlive(false));
    EXPECT_TRUE(parent->IsAlive());
    object.SetActive(false);
    EXPECT_FALSE(child->IsAlive());
}

TEST_F(ParticlesTest, TheLivingCanBeLedElsewhereAndFallByGravity) {
    object.SetLocalPosition({5, 0, 0});
    auto system = Add(object, {.bursts = {{0, 1, 1}}, .lifetime = 10, .speed = 0, .gravity = 10});
    system->Play();
    Frames(1);
    ASSERT_EQ(system->particles.size(), 1u);
    EXPECT_EQ(system->particles[0].position, Vec3(5, 0, 0)); // in the world
    // Particles may be written to from outside. The next frame continues from the new place:
    // gravity 10 gives a speed of 1 in 0.1 s, and so a drop of 0.1.
    system->particles[0].position = {1, 2, 0};
    Frames(1);
    EXPECT_NEAR(system->particles[0].position.y, 1.9f, 1e-4f);
    EXPECT_EQ(system->particles[0].position.x, 1);
}

// Each frame moves the object by 1 and emits 10 particles, which have to be spread over the way
// since the last frame. Placed at the object's current position, they would form ten clumps
// instead of gaps of 0.1.
TEST_F(ParticlesTest, AMovingObjectLeavesAnEvenLineWhateverTheFrameRate) {
    auto system = Add(object, {.loops = true, .rate = 100, .lifetime = 10, .speed = 0});
    system->Play();
    for (int i = 1; i <= 10; i++) {
        object.SetLocalPosition({i, 0, 0});
        Frames(1);
    }
    std::vector<float> xs;
    for (const Particle& p : system->particles) xs.push_back(p.position.x);
    std::sort(xs.begin(), xs.end());
    ASSERT_EQ(xs.size(), 100u);
    for (size_t i = 1; i < xs.size(); i++) EXPECT_NEAR(xs[i] - xs[i - 1], 0.1f, 1e-3f);
}

TEST_F(ParticlesTest, ATrailForgetsWhereItsObjectWas) {
    auto trail = object.Add<TrailRenderer>();
    trail->settings.lifetime = 0.45f;
    // Without width the bounds hold the bare line, so their x size is its length.
    trail->settings.width = 0;
    auto length = [&] { return trail->WorldBounds().Size().x; };
    for (int i = 0; i < 10; i++) {
        Frames(1);
        object.SetLocalPosition({i + 1, 0, 0});
    }
    EXPECT_NEAR(length(), 5, 1e-4f);
    // The old points go on ageing when no new ones come, so the line shrinks from its tail, by one
    // unit a frame, until nothing is left.
    trail->emits = false;
    Frames(2);
    EXPECT_NEAR(length(), 3, 1e-4f);
    Frames(4);
    EXPECT_EQ(length(), 0);
    trail->emits = true;
    Frames(2);
    object.SetLocalPosition({50, 0, 0});
    trail->Clear(); // or it would reach from there to here
    Frames(1);
    EXPECT_EQ(length(), 0);
}

// What the text leaves out keeps its default, such as speed, and a curve with a single key has
// that key's value at every time.
TEST_F(ParticlesTest, EffectsCanBeWrittenAsData) {
    ParticleSettings settings;
    ASSERT_TRUE(FromJson(R"({"shape": "Ring", "lifetime": {"from": 1, "to": 2}, "bursts": [{"to": 12}],
                             "sizeOverLife": {"keys": [{"time": 0, "value": 0.5}]}})",
                         settings));
    EXPECT_EQ(settings.shape, EmissionShape::Ring);
    EXPECT_EQ(settings.lifetime, Spread(1, 2));
    EXPECT_EQ(settings.bursts.at(0).to, 12);
    EXPECT_EQ(settings.sizeOverLife.Eval(0.7f), 0.5f);
    EXPECT_EQ(settings.speed, Spread(1));
}
