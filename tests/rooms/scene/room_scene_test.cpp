/*
 * Loads a room whose file says little, and checks that places, depths, hit triangles, outlines and
 * icons are worked out from the painted pictures' data and the 3D model. The fixture's view turns
 * metres into pixels: x is 500 plus 1000 * x / distance, and y is measured the same way down from
 * the horizon at 250, for an eye 2 m high. Loading goes through the list of rooms, as in the game,
 * and a damaged model must not stop it.
 */
#include "rooms/characters/decorating_scene_3d_setup.h"
#include "rooms/scene/scene_fixture.h"

namespace ZVMatch3 {
namespace {

struct PaintedRoomTest : RoomSceneTest {
    // The sofa has neither a rectangle nor a depth here, so both must come from its painting. The
    // lamp has them, and hitboxes too, so what is derived must not replace them.
    PaintedRoomTest()
        : RoomSceneTest(R"(
    "picture": {"width": 1000, "height": 500, "objects": [
        {"name": "wall", "defaultVariation": {"sprites": [{"sprite": "wall"}]}},
        {"name": "sofa", "variations": [{"name": "red", "sprites": [{"sprite": "sofa"}]}],
         "sceneObjectInfo": {"groupIndex": 0}},
        {"name": "lamp", "variations": [{"name": "tall", "sprites": [
            {"sprite": "lamp", "left": 10, "right": 60, "top": 20, "bottom": 70, "depth": 9}]}],
         "hitboxes": [{"points": [{"x": 0, "y": 0}, {"x": 9, "y": 0}, {"x": 9, "y": -9}]}]}]},
    "groups": [{"groupIndex": 0, "title": "First of all"}],
    "model": [
        {"name": "Sofa", "at": {"x": 1}, "children": [
            {"name": "data_1", "children": [
                {"name": "sofa_Collision", "children": [
                    {"name": "seat", "to": {"x": 1, "y": 1, "z": 1}},
                    {"name": "back", "from": {"z": 1}, "to": {"x": 1, "y": 2, "z": 1.5}}]}]},
            {"name": "sofa_dashbox", "vertices": [{}, {"y": 1}, {"x": 1, "y": 1}, {"x": 1}]},
            {"name": "sofa_pivot", "children": [{"name": "icon", "at": {"x": 0.5, "y": 1}}]}]},
        {"name": "lamp", "children": [{"name": "lamp_collision", "to": {"x": 1, "y": 1, "z": 1}}]}])") {
        const std::string pictures = "streaming/parlour/pictures/";
        Write(pictures + "painted.json", R"({
            "wall": {"size": [1000, 500], "pixelsPerUnit": 100, "at": [0, 0], "order": 0},
            "sofa": {"size": [200, 100], "pixelsPerUnit": 100, "at": [1, -2], "order": 3, "icon": [1, -1]}})");
        // The files are empty, since the sizes and places that the test checks come from the list
        // above.
        for (const char* name : {"wall", "sofa"}) Write(pictures + name + ".png", "");
        Draw("lamp", 50, 50, "red");
    }
};

TEST_F(PaintedRoomTest, APaintedRoomNeedsOnlyNamesAndItsModel) {
    auto room = Load();
    ASSERT_TRUE(room) << log.text;
    EXPECT_EQ(room->RoomName(), "parlour");
    // The wall has a default look but none to buy, so it is not counted among the things.
    EXPECT_EQ(room->visualObjectBehaviours.size(), 2u);
    EXPECT_EQ(room->CurrentGroup()->title, "First of all");

    const VisualObject& sofa = *room->GetBehaviour("sofa")->visualObject;
    // The painting's middle is 1 unit right of and 2 below the picture's middle at 500, 250, so at
    // 100 pixels a unit it lies at 600, 450. A size of 200 x 100 around it gives these edges, and
    // the pivot is the middle of the lower one.
    const GraphicsSceneConfig::VisualSprite& sprite = sofa.variations[0].sprites[0];
    EXPECT_EQ((std::vector{sprite.left, sprite.right, sprite.top, sprite.bottom, sprite.depth}),
              (std::vector{500, 700, 400, 500, 3}));
    EXPECT_EQ(sprite.pivotPosition, Vec3(600, -500, 0));

    // The seat's front lies 10 m from the eye, so that it covers 600..700 x -450..-350.
    const auto hit = sofa.GetHitResult({650, -400});
    EXPECT_TRUE(hit.isHit);
    EXPECT_EQ(hit.hitDepth, -10000);
    // This point is within the sofa's painted rectangle but left of the seat, so the hit comes
    // from the model and not from the picture.
    EXPECT_FALSE(sofa.GetHitResult({580, -400}).isHit);
    EXPECT_FALSE(sofa.GetHitResult({650, -460}).isHit);
    // This point is 95 pixels below the horizon, and the top of the seat 1 m below the eye, so the
    // ray meets it at 1000 / 95, about 10.53 m. The depth is the distance in millimetres,
    // negative.
    const GraphicsSceneConfig::HitResult top = sofa.GetHitResult({645, -345});
    EXPECT_TRUE(top.isHit);
    EXPECT_NEAR(top.hitDepth, -10550, 60) << "the top of the seat leads away from the eye";

    ASSERT_EQ(sofa.dashLines.size(), 1u);
    const std::vector<Vec2>& outline = sofa.dashLines[0].points;
    ASSERT_EQ(outline.size(), 4u);
    // The third corner is 1, 1 in the sofa's own space; the sofa stands at x = 1, so it is 2 m to
    // the right and 1 m below the eye.
    EXPECT_NEAR(glm::distance(outline[2], Vec2(700, -350)), 0, 0.01f);
    // The model's icon at 1.5, 1 gives 650. The painting's own icon would give 600, so the model
    // goes first.
    EXPECT_NEAR(glm::distance(sofa.iconHandlePosition, Vec3(650, -350, 0)), 0, 0.01f);

    const VisualObject& lamp = *room->GetBehaviour("lamp")->visualObject;
    EXPECT_EQ(lamp.variations[0].sprites[0].depth, 9) << "what is written stays";
    // The model has a collision box for the lamp, but the written hitboxes keep it from being
    // used.
    EXPECT_TRUE(lamp.hitboxTriangles.empty());
    EXPECT_EQ(log.errors, 0) << log.text;
}

TEST_F(PaintedRoomTest, TheModelIsReadByItsNames) {
    auto room = Load();
    auto model = room->object->InChildren<DecoratingScene3DSetup>(true);
    ASSERT_TRUE(model);
    EXPECT_EQ(model->visualObjectList.size(), 2u) << "the camera is none of the things";
    // Names are compared whatever the case: the model says Sofa and the picture sofa.
    const auto* sofa = model->GetForName("SOFA");
    ASSERT_TRUE(sofa);
    ASSERT_EQ(sofa->namedCollisionConfigs.size(), 2u);
    EXPECT_EQ(sofa->namedCollisionConfigs[1].name, "back");
    // Of each box only the faces towards the eye: front, left and, below its height of 2 m, the top.
    EXPECT_EQ(sofa->namedCollisionConfigs[0].collisionConfig.triangles.size(), 6u);
    EXPECT_EQ(sofa->collisionConfig.triangles.size(), 6u + 4) << "the back is as high as the eye";
}

struct DamagedRoomTest : RoomSceneTest {
    DamagedRoomTest()
        : RoomSceneTest(R"("model": [{"name": "sofa", "children": [
        {"name": "sofa_collision", "vertices": [{}, {"x": 1}], "triangles": [0, 1, 70000]}]}])") {}
};

TEST_F(DamagedRoomTest, OpensWithoutWhatIsDamaged) {
    ASSERT_TRUE(Load());
    EXPECT_TRUE(log.Has("The triangles of sofa_collision")) << log.text;
}

} // namespace
} // namespace ZVMatch3
