/*
 * Asks shapes and things directly whether a point hits them and how deep, without opening a scene.
 * A thing answers from its triangles if it has some, otherwise from its shapes. Points are picture
 * pixels with y negative downwards, and the greater depth is the nearer one, so -200 wins over
 * -500.
 */
#include "room_fixture.h"

namespace ZVMatch3 {
namespace {

using JSONData::ShapeGraphShape;
using Triangle = GraphicsSceneConfig::Triangle;

const ShapeGraphShape Square{{{0, 0}, {10, 0}, {10, -10}, {0, -10}}},
    Turned{{{0, 0}, {0, -10}, {10, -10}, {10, 0}}};

TEST(Shapes, HoldWhatLiesInThem) {
    struct Case {
        ShapeGraphShape shape;
        Vec2 point;
        bool isInside;
    };
    // A shape without area is judged by its line, not by its ends: 9, 9 counts although the last
    // corner is 2, 2, while 9, 8 does not.
    for (const Case& c : {
             Case{Square, {5, -5}, true},
             Case{Turned, {5, -5}, true},
             Case{Square, {11, -5}, false},
             Case{Turned, {5, 1}, false},
             Case{Square, {10, -5}, true}, // edges and corners count, whichever way they run
             Case{Turned, {10, -5}, true},
             Case{Turned, {10, -10}, true},
             Case{{}, {0, 0}, false},
             Case{{{{3, 3}}}, {5, 5}, false},
             Case{{{{0, 0}, {1, 1}, {2, 2}}}, {9, 9}, true}, // a line
             Case{{{{0, 0}, {1, 1}, {2, 2}}}, {9, 8}, false},
         })
        EXPECT_EQ(c.shape.IsInside(c.point), c.isInside)
            << c.shape.points.size() << " corners, " << c.point.x << ", " << c.point.y;
    EXPECT_EQ(Square.GetOrientation(), ShapeGraphShape::Orientation::CW);
    EXPECT_EQ(Turned.GetOrientation(), ShapeGraphShape::Orientation::CCW);
}

struct HitTest : RoomTest {
    VisualObject thing = MakeThing("sofa", 0, 2, 7);
    const Triangle near{.planeZSetup = {.dc = 0.2f}, .p1 = {0, 0}, .p2 = {10, 0}, .p3 = {0, -10}};
    const Triangle far{.planeZSetup = {.dc = 0.5f}, .p1 = {0, 0}, .p2 = {10, 0}, .p3 = {0, -10}};

    HitTest() { thing.Init(game::RoomsBackend::Instance().GetRoom("kitchen")); }
    // The depth, or -1 if nothing is hit.
    int Hit(Vec2 at) const {
        const auto hit = thing.GetHitResult(at);
        return hit.isHit ? hit.hitDepth : -1;
    }
};

TEST_F(HitTest, TheNearestTriangleCounts) {
    thing.hitboxTriangles = {far, near, far};
    thing.hitboxes = {Square};
    EXPECT_EQ(Hit({2, -2}), -200);
    // The slanted edge of the triangles runs where x - y is 10; here it is 16, inside the square
    // but past that edge.
    EXPECT_EQ(Hit({8, -8}), -1) << "where the polygon alone would be hit";

    // Triangles of a look that is not owned change nothing. Once look 1 is owned, they replace
    // those of the thing, although they lie farther away.
    thing.variations[1].hitboxTriangles = {far};
    EXPECT_EQ(Hit({2, -2}), -200);
    thing.SetOwnedVariationIndex(1);
    EXPECT_EQ(Hit({2, -2}), -500) << "the owned look has triangles of its own";
}

TEST_F(HitTest, ShapesCountWithoutTriangles) {
    thing.hitboxes = {Square};
    EXPECT_EQ(Hit({5, -5}), 7) << "as deep as the highest sprite";
    // Shapes with depths of their own go before the plain ones. Both hold the point, so the
    // greater of 3 and 4 wins and the sprites' 7 no longer counts.
    thing.hitboxesList = {{3, Square}, {4, Turned}};
    EXPECT_EQ(Hit({5, -5}), 4);
    EXPECT_EQ(Hit({50, -5}), -1);
}

TEST_F(HitTest, ASlantedPlaneIsNearerOnOneSide) {
    thing.hitboxTriangles = {near};
    // The slope is taken off dc before scaling by -1000: at x = 5 that is 1 - 0.1 * 5 = 0.5, so
    // -500.
    thing.hitboxTriangles[0].planeZSetup = {.dc = 1, .ac = 0.1f, .bc = 0};
    EXPECT_EQ(Hit({0, -1}), -1000);
    EXPECT_EQ(Hit({5, -1}), -500);
}

TEST_F(HitTest, NamesAndDepths) {
    EXPECT_EQ(thing.DisplayName(), "Sofa");
    EXPECT_EQ(thing.AnimationSettingsName(), "sofa");
    // The looks to buy stay at 7, so the depths now span -4 to 7, and the lines go one below the
    // lowest or one above the highest.
    thing.defaultVariation.sprites[0].depth = -4;
    EXPECT_EQ(thing.DepthForMarkerLines(), -5);
    thing.sceneObjectInfo.isMarkersAbove = true;
    EXPECT_EQ(thing.DepthForMarkerLines(), 8);
    EXPECT_EQ(MakeThing("wall", 0, 0).MaxDepth(), 0);
}

TEST_F(HitTest, SurvivesItsJson) {
    GraphicsSceneConfig room = MakeRoom(), read;
    room.objects[0].hitboxTriangles = {near};
    ASSERT_TRUE(engine::FromJson(room.ToString(), read));
    EXPECT_EQ(read.ToString(), room.ToString());
    EXPECT_EQ(read.objects[0].sceneObjectInfo.price.cost, 1);
}

} // namespace
} // namespace ZVMatch3
