/*
 * Opens a room with a single sofa and checks what its model turns into on the scene: sprite
 * places, thumbnails, the growing of a new look, icon positions, outlines and sparkles. Each test
 * first edits the model or writes settings, then opens the room, because opening takes a copy of
 * the config and later edits do not reach it. Sorting orders derive from the sprite depths, so the
 * numbers expected here follow from the depth 3 in the fixture.
 */
#include "engine/motion/particles.h"
#include "room_fixture.h"
#include "rooms/model/visual_object_particles.h"

namespace ZVMatch3 {
namespace {

struct ThingTest : RoomTest {
    GraphicsSceneConfig config{.width = 1000, .height = 1000, .objects = {MakeThing("sofa", 0, 2, 3)}};
    // Refers into config, so config must be declared before it. Tests change the sofa through this
    // and then call Open.
    VisualObject& model = config.objects[0];

    Ref<VisualObjectBehaviour> Open() { return OpenRoom(config)->GetBehaviour("sofa"); }
};

TEST_F(ThingTest, SpritesCoverTheirRectangles) {
    // The box picture is 200 x 100, a ratio of 2. Look 0 fills 200 x 100 and fits; with its bottom
    // at 600 look 1 is 200 x 200, a ratio of 1, and is reported.
    model.variations[1].sprites[0].bottom = 600;
    auto sofa = Open();
    const VisualSprite& sprite = *sofa->variations[0]->sprites[0];
    const engine::SceneObject& offset = *sofa->object->Parent();
    // Measured in the space of the sofa's parent, where a pixel of the picture is one unit and y
    // is negative downwards, so top 400 and bottom 500 become -400 and -500.
    const auto corner = [&](Vec2 of) { return offset.ToLocal(sprite.spriteTransform->ToWorld(Vec3(of, 0))); };
    const engine::Rect bounds = sprite.spriteRenderer->sprite->Bounds();
    EXPECT_NEAR(corner(bounds.Min()).x, 100, 0.01f);
    EXPECT_NEAR(corner(bounds.Min()).y, -500, 0.01f);
    EXPECT_NEAR(corner(bounds.Max()).x, 300, 0.01f);
    EXPECT_NEAR(corner(bounds.Max()).y, -400, 0.01f);
    EXPECT_FALSE(log.Has("look 0 WRONG"));
    EXPECT_TRUE(log.Has("look 1 WRONG ASPECT RATIO 2 1\n"));
}

TEST_F(ThingTest, ALookIsKnownByItsThumbnail) {
    Write("pictures/thumb.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="20" height="10"/>)");
    Write("pictures/leg.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="200" height="100"/>)");
    auto& sprites = model.variations[0].sprites;
    // The list becomes a shadow, the box and a leg, in this order. Without a fitting prefix the
    // thumbnail is the box.
    sprites.insert(sprites.begin(), sprites[0]);
    sprites[0].isShadow = true;
    sprites.push_back(sprites[1]);
    sprites[2].spriteName = "Leg_left";
    sprites[2].sprite = "leg";
    // Opens the room anew on each call, so that the changes made to the model in between count.
    const auto thumbnail = [&] { return Open()->variations[0]->ThumbnailSprite()->name; };
    EXPECT_EQ(thumbnail(), "box");
    // The prefix is compared with the sprite's name whatever the case: leg fits Leg_left. A prefix
    // that fits nothing falls back to the box, and a thumbnail named by the look itself goes
    // before any prefix.
    model.sceneObjectInfo.thumbnailNamePrefix = "leg";
    EXPECT_EQ(thumbnail(), "leg");
    model.sceneObjectInfo.thumbnailNamePrefix = "arm";
    EXPECT_EQ(thumbnail(), "box");
    model.variations[0].thumbnailSprite = "thumb";
    EXPECT_EQ(thumbnail(), "thumb");
}

TEST_F(ThingTest, ANewLookGrowsIntoPlace) {
    Write("resources/ZVMatch3.DecoratingSceneConfig.json", R"({"type": "ZVMatch3.DecoratingSceneConfig",
        "scaleAnimationSettingsList": [{"name": "sofa", "scaleFrom": {"x": 0, "y": 0, "z": 1}, "duration": 0.4,
                                        "localPositionFrom": {"x": 0, "y": 80, "z": 0}}]})");
    auto sofa = Open();
    sofa->ShowVariationBehaviour(0);
    VisualSprite& sprite = *sofa->variations[0]->sprites[0];

    sofa->variations[0]->ScaleAnimation(0.2f, true);
    Run(1);
    EXPECT_FLOAT_EQ(sprite.spriteRenderer->color.a, 0.1f);
    Run(3); // half of it
    EXPECT_FLOAT_EQ(sprite.spriteRenderer->color.a, 1);
    EXPECT_NEAR(sprite.pivotTransform->LocalScale().x, 0.5f, 1e-4f);
    // Halfway, half of the 80 units of offset are left above the pivot: -500 + 40 = -460.
    EXPECT_NEAR(sprite.pivotTransform->LocalPosition().y, -460, 0.01f);
    Run(3);
    EXPECT_NEAR(sprite.pivotTransform->LocalScale().x, 1, 1e-4f);

    // Another look in between: when this one is shown again it is whole.
    sofa->variations[0]->ScaleAnimation(5, true);
    // The second growth is still under way when the looks are switched, so the sprite is faint at
    // that moment; showing the look again has to undo that.
    Run(1);
    sofa->ShowVariationBehaviour(1);
    sofa->ShowVariationBehaviour(0);
    Run(1);
    EXPECT_FLOAT_EQ(sprite.spriteRenderer->color.a, 1);
}

TEST_F(ThingTest, SettingsThatAreTriedOutGoFirst) {
    model.sceneObjectInfo.isVisualObjectOverriden = true;
    model.sceneObjectInfo.objectOverride.iconHandlePositionOffset = {1, 0, 0};
    Write("resources/ZVMatch3.DecoratingSceneConfig.json", R"({"type": "ZVMatch3.DecoratingSceneConfig",
        "roomConfigs": [{"roomName": "kitchen", "objectOverrides": [
            {"visualObjectName": "sofa", "iconHandlePositionOffset": {"x": 7, "y": 0, "z": 0}}]}]})");
    // The icon stands at 500 in the model and its own override adds 1. The room's settings would
    // add 7, but they wait until the debug config is on and the game has begun again; then 507
    // shows that they replace the 1 and are not added to it.
    EXPECT_EQ(Open()->IconHandlePosition().x, 501);
    Write("resources/Config.json", R"({"type": "ConfigBase", "isDebug": true, "isDebugOnDevice": true})");
    Begin();
    EXPECT_EQ(Open()->IconHandlePosition().x, 507);
}

TEST_F(ThingTest, OutlinesLieUnderIt) {
    const engine::Template<game::DistortedSprite> marker(
        "marker", [](engine::Builder& build) { return build.Child("marker").Add<game::DistortedSprite>(); });
    // Two outlines of the same square that run in opposite directions, and one of a single point.
    // Both squares must give the same lower left and upper right corners, and the point gives no
    // frame.
    model.dashLines = {
        {{{0, 0}, {0, 10}, {10, 10}, {10, 0}}}, {{{10, 0}, {10, 10}, {0, 10}, {0, 0}}}, {{{0, 0}}}};
    auto sofa = Open();
    sofa->InitMarkers(marker);
    // A second call must not add frames to those of the first, hence two frames below and not
    // four.
    sofa->InitMarkers(marker);
    const auto frames = sofa->object->AllInChildren<game::DistortedSprite>();
    ASSERT_EQ(frames.size(), 2u) << "one outline has no corners";
    for (const auto& frame : frames) {
        // One below the sofa's depth of 3.
        EXPECT_EQ(frame->sortingSettings.sortingOrder, 2);
        EXPECT_EQ(frame->distortedImageRenderer.bl, Vec3(0, 0, 0));
        EXPECT_EQ(frame->distortedImageRenderer.tr, Vec3(10, 10, 0));
    }
    sofa->SetMarkersActive(false);
    EXPECT_TRUE(sofa->object->AllInChildren<game::DistortedSprite>().empty());
}

TEST_F(ThingTest, SparklesStandBeforeEachSpriteButNoShadow) {
    auto& sprites = model.variations[0].sprites;
    // Three equal sprites at depth 3, of which the first becomes a shadow and the last moves to 8.
    // The two that are left get sparkles one order higher, at 4 and 9.
    sprites.resize(3, sprites[0]);
    sprites[0].isShadow = true;
    sprites[2].depth = 8;
    auto sofa = Open();
    auto particles = Root().NewChild("screen").Add<VisualObjectParticles>();
    particles->pieceCreatorPools = {
        {VisualObjectParticles::PositionType::BuySuccess, {"sparkle", [](engine::Builder& build) {
                                                               auto effect = build.Child("sparkle");
                                                               effect.Add<engine::ParticleSystem>();
                                                               return effect.Add<Match3ParticleSystem>();
                                                           }}}};
    particles->CreateParticles(VisualObjectParticles::PositionType::ChangeSuccess, &Root(), *sofa);
    EXPECT_TRUE(engine::FindAll<Match3ParticleSystem>().empty()) << "it has no such effect";
    particles->CreateParticles(VisualObjectParticles::PositionType::BuySuccess, &Root(), *sofa);
    const auto systems = engine::FindAll<engine::ParticleSystem>();
    ASSERT_EQ(systems.size(), 2u);
    EXPECT_EQ(systems[0]->sortingOrder, 4);
    EXPECT_EQ(systems[1]->sortingOrder, 9);
    // The index counts the shadow too, so the second effect belongs to sprite 2.
    EXPECT_EQ(systems[1]->source, sofa->variations[0]->sprites[2]->spriteRenderer);
}

} // namespace
} // namespace ZVMatch3
