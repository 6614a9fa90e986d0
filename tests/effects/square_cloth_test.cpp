/*
 * Checks a square cloth made of points and springs, and the world that moves those points. A cloth
 * fills its world when it is initialised; the world then turns the time it is given into fixed
 * steps, in which accelerations, springs, limits and constraints act on the points. The tests look
 * at the points directly, some with a whole sheet and others with a world of one or two points.
 */
#include <cmath>
#include <gtest/gtest.h>

#include "effects/square_cloth.h"
#include "engine/app.h"

namespace ZVCloth {
namespace {

using engine::Vec3;

// 9.81 * 0.01 * 0.01: a step adds the acceleration times the square of its 10 milliseconds,
// without the half of the exact formula.
constexpr float Sag = 0.000981f; // of a free point in its first step

struct Sheet : testing::Test {
    engine::App app;
    SquareCloth cloth;
    // Another name for the world inside the cloth, so it also shows what a later Init has made.
    PointWorld& world = cloth.pointWorld;

    Sheet() {
        cloth.stiffnessRandom = 0.05f;
        cloth.Init(4, 4, {1, 1}, 0.08f, 0.35f, Vec3(3, 2, 0));
    }
    // Holds for a sheet of 1 by 1 in 4 by 4 cells: column 0 rests at -0.5 from the centre, column
    // 4 at 4 * 0.25 - 0.5 = 0.5. Depth is left out.
    float FarthestFromRest(Vec3 centre) const {
        float farthest = 0;
        for (int r = 0; r <= 4; r++)
            for (int c = 0; c <= 4; c++) {
                const Vec3 rest = centre + Vec3(c * 0.25f - 0.5f, r * 0.25f - 0.5f, 0);
                const Vec3 way = world.points[cloth.GetPointIndex(c, r)].currentPosition - rest;
                farthest = std::max(farthest, std::hypot(way.x, way.y));
            }
        return farthest;
    }
};

TEST_F(Sheet, IsTiedToAllItsNeighbours) {
    EXPECT_EQ(world.points.size(), 25u);
    // As many as 40 pairs side by side, 32 across the 16 cells and 30 two places apart. The 72
    // limits are as many as the first two kinds together.
    EXPECT_EQ(world.springs.size(), 102u);
    EXPECT_EQ(world.foldLimits.size(), 72u);
    EXPECT_EQ(FarthestFromRest({3, 2, 0}), 0);
    cloth.Init(4, 4, {1, 1}, 0.08f, 0.35f, Vec3(0)); // anew, not in addition
    EXPECT_EQ(world.springs.size(), 102u);
}

TEST(PointWorld, MovesInFixedStepsWhateverTheFrame) {
    PointWorld world;
    world.points.emplace_back();
    world.SetGravity({0, -9.81f, 0});
    // Steps are 10 milliseconds long. Twice 4 is too little for one; the third call makes 12, so
    // one step is done and 2 are kept for later.
    EXPECT_EQ(world.Step(0.004f) + world.Step(0.004f), 0);
    EXPECT_EQ(world.points[0].currentPosition.y, 0);
    EXPECT_EQ(world.Step(0.004f), 1);
    EXPECT_NEAR(world.leftOverTimeMS, 2, 1e-3f);
    EXPECT_NEAR(world.points[0].currentPosition.y, -Sag, 1e-7f);
    EXPECT_EQ(world.Step(0.1f), 10);
    // 60 seconds would be 6000 steps, so the time made up for in one call must have a bound.
    EXPECT_LT(world.Step(60), 30); // after a pause the game doesn't make up for it
}

TEST(PointWorld, PushesOrHoldsAPointAlone) {
    PointWorld world;
    world.points.resize(2);
    // Accelerations count in milliseconds: 1 / 1000² is 1e-6, and a step of 10 adds 1e-6 * 100 =
    // 1e-4.
    world.points[1].acceleration = {1e-6f, 0, 0}; // 1 unit per second squared
    world.Step(0.01f);
    EXPECT_EQ(world.points[0].currentPosition, Vec3(0));
    EXPECT_FLOAT_EQ(world.points[1].currentPosition.x, 1e-4f);
    world.constraints.push_back([](PointWorld& me) { me.points[1].SetRestingPostion(Vec3(0)); });
    world.Step(0.01f);
    EXPECT_EQ(world.points[1].currentPosition, Vec3(0));
    // Setting 2 first and tripling it afterwards gives 6. The other way round the point would end
    // at 2.
    world.firstConstraints.push_back([](PointWorld& me) { me.points[1].SetRestingPostion(Vec3(2)); });
    world.constraints = {[](PointWorld& me) { me.points[1].currentPosition *= 3.0f; }};
    world.points[0] = {.currentPosition = Vec3(1), .dampingFactor = 1};
    world.Step(0.01f);
    EXPECT_EQ(world.points[1].currentPosition, Vec3(6));
    EXPECT_EQ(world.points[0].currentPosition, Vec3(1));
}

TEST_F(Sheet, StaysAtRestHoweverFineItIs) {
    cloth.Init(4, 4, {0.2f, 0.2f}, 0.08f, 0.35f, Vec3(0));
    world.Step(0.01f);
    EXPECT_LT(world.LastMovement(), 1e-5f);
}

// Springs alone know no sides: without the limits a sheet that was pushed too far stays folded.
TEST_F(Sheet, FindsItsShapeAgainAfterABlow) {
    world.anchor.centralPosition = {3, 2, 0};
    for (int c = 0; c <= 4; c++) world.FixPoint(cloth.GetPointIndex(c, 2));
    // The top row rests 0.5 above the fixed middle row, so this puts it 0.1 below and the sheet is
    // folded over.
    for (int c = 0; c <= 4; c++) world.points[cloth.GetPointIndex(c, 4)].currentPosition.y -= 0.6f;
    world.Step(0.01f);
    EXPECT_GT(FarthestFromRest({3, 2, 0}), 0.05f);
    for (int i = 0; i < 120; i++) world.Step(1 / 60.0f);
    EXPECT_LT(FarthestFromRest({3, 2, 0}), 0.01f);
    EXPECT_LT(world.LastMovement(), 1e-4f);
}

TEST(PointWorld, PointsInOnePlaceStayNumbers) {
    PointWorld world;
    world.points.resize(2);
    // Both points are at 0, so the spring has no direction. Dividing by its length would give NaN,
    // which equals nothing and would fail the check.
    world.springs.push_back({0, 1, 0.5f, 1});
    world.Step(0.05f);
    EXPECT_EQ(world.points[0].currentPosition, Vec3(0));
}

} // namespace
} // namespace ZVCloth
