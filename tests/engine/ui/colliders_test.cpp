/*
 * Puts colliders into a scene and checks what rays, points and passing time find there. New gives
 * each component an object of its own, and Hit sends a ray from z = -10, so a surface at z is met
 * at the distance z + 10.
 */
#include <gtest/gtest.h>

#include "engine/app.h"
#include "engine/input/colliders.h"

using namespace engine;

struct Colliders : testing::Test {
    template <class T>
    Ref<T> New(Vec3 at = Vec3(0)) {
        SceneObject& made = app.scenes.Active().root->NewChild("thing");
        made.SetPosition(at);
        return made.Add<T>();
    }
    // The distance at which a ray along z from z = -10 hits something.
    static float Hit(float x, float y) {
        // -1 stands for a miss, as a distance isn't negative.
        auto hit = CastRay({{x, y, -10}, {0, 0, 1}});
        return hit ? hit->distance : -1;
    }
    App app{{.dataFolder = testing::TempDir() + "colliders"}};
};

TEST_F(Colliders, ARayFindsTheNearestSolidOne) {
    auto far = New<BoxCollider>({0, 0, 5});
    far->size = {4, 4, 2};
    // The front is at 5 - 1 = 4, so 14 away, and the side at x = 2. The nearer box below has its
    // front at -1, then at -2 once its scale is 2, which gives 9 and 8.
    EXPECT_FLOAT_EQ(Hit(1.9f, 0), 14);
    EXPECT_FLOAT_EQ(Hit(2.1f, 0), -1);
    auto near = New<BoxCollider>({0, 0, 0});
    near->size = {2, 2, 2};
    EXPECT_FLOAT_EQ(Hit(0, 0), 9);
    near->object->SetLocalScale(Vec3(2));
    EXPECT_FLOAT_EQ(Hit(0, 0), 8);
    EXPECT_EQ(CastRay({{0, 0, -10}, {0, 0, 3}})->collider, near);
    EXPECT_FALSE(CastRay({{0, 0, -10}, {0, 0, 1}}, 7));
    near->SetEnabled(false);
    EXPECT_FLOAT_EQ(Hit(0, 0), 14);
    far->object->layer = 3;
    EXPECT_FALSE(CastRay({{0, 0, -10}, {0, 0, 1}}, 100, ~(1u << 3)));
}

TEST_F(Colliders, AMeshIsHitOnTheSideThatIsSeen) {
    auto mesh = New<MeshCollider>({0, 0, 1});
    mesh->mesh = std::make_shared<Mesh>();
    // Clockwise as the ray sees them, which makes this the front. The long side runs where x + y =
    // 2, so 0.5 + 0.5 is inside and 1.5 + 1.5 outside.
    mesh->mesh->vertices = {{0, 0, 0}, {0, 2, 0}, {2, 0, 0}};
    mesh->mesh->triangles[0] = {0, 1, 2};
    EXPECT_FLOAT_EQ(Hit(0.5f, 0.5f), 11);
    EXPECT_FLOAT_EQ(Hit(1.5f, 1.5f), -1);
    mesh->mesh->triangles[0] = {0, 2, 1}; // shows its back
    EXPECT_FLOAT_EQ(Hit(0.5f, 0.5f), -1);
}

TEST_F(Colliders, AFlatOneMayHaveHoles) {
    auto ring = New<PolygonCollider2D>();
    // Both outlines run the same way round, so it is lying within two of them that makes a hole,
    // not their direction.
    ring->outlines = {{{-2, -2}, {-2, 2}, {2, 2}, {2, -2}}, {{-1, -1}, {-1, 1}, {1, 1}, {1, -1}}};
    EXPECT_TRUE(ring->Contains({1.5f, 0}));
    EXPECT_FALSE(ring->Contains({0, 0}));
    EXPECT_FALSE(ring->Contains({2.5f, 0}));
}

TEST_F(Colliders, ABodyRestsUntilItIsReleased) {
    auto body = New<Body2D>({0, 1, 2});
    body->gravity = 10;
    auto second = [&] {
        for (int i = 0; i < 100; i++) app.Frame(0.01);
    };
    second();
    EXPECT_EQ(body->object->Position(), Vec3(0, 1, 2));
    body->isReleased = true;
    body->mass = 2;
    body->Push({4, 10});
    body->spin = 90;
    second();
    Vec3 at = body->object->Position();
    EXPECT_NEAR(at.x, 2, 0.01f);
    // A push of 10 at mass 2 lifts it at 5 a second, and gravity takes back 10 / 2 = 5 in that
    // second. Movement in steps of 0.01 s isn't exact, so more is allowed here than for x.
    EXPECT_NEAR(at.y, 1 + 5 - 5, 0.1f);
    EXPECT_EQ(at.z, 2);
    EXPECT_NEAR(body->object->Euler().z, 90, 0.1f);
}
