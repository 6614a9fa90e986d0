/*
 * Checks what renderers put on the screen: which of several overlapping things ends on top, how
 * slices, masks, stencils and tiling show, who shares a material, and how few calls a large scene
 * takes. A typical test sets up objects, then See draws and gives the colour at a point of the
 * world. OwnMaterial comes before writes through the material pointer, because it gives the
 * renderer a material that others do not share.
 */
#include "engine/draw/gpu.h"
#include "engine/draw/lightning.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/text_renderer.h"
#include "stage.h"

using namespace engine;

struct SortingTest : Stage {};

TEST_F(SortingTest, LayerThenOrderThenDepthThenAge) {
    SetSortingLayers({"Back", "Default", "Front"});
    // The rule under test is set against the weaker ones: Front wins despite order -5 and z = 5,
    // each of which would put red below.
    struct Case {
        const char* what;
        const char* layer;
        int order;
        float z;
    };
    // The green square is the younger one; each case must bring the red one to the top, or leave it below.
    const Case above[] = {{"layer", "Front", -5, 5}, {"order", "Default", 1, 5}, {"depth", "Default", 0, -1}};
    const Case below[] = {{"layer", "Back", 5, -5},
                          {"order", "Default", -1, -5},
                          {"depth", "Default", 0, 1},
                          {"age", "Default", 0, 0}};
    // Red has to be made first, or the case of age would turn round.
    auto red = Square(Red);
    Square(Green);
    auto show = [&](const Case& c) {
        red->sortingLayer = SortingLayerByName(c.layer);
        red->sortingOrder = c.order;
        red->object->SetLocalPosition({0, 0, c.z});
        return See({0, 0});
    };
    for (const Case& c : above) EXPECT_EQ(show(c), Red) << c.what;
    for (const Case& c : below) EXPECT_EQ(show(c), Green) << c.what;
}

TEST_F(SortingTest, ABodyHidesWhatStandsBehindItWhateverTheOrder) {
    auto body = New({0, 0, 0}).Add<MeshRenderer>();
    body->mesh->vertices = {{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}};
    body->mesh->triangles = {{0, 1, 2, 2, 3, 0}};
    body->OwnMaterial() = Material("Solid");
    body->material->SetMainColor(Red);
    auto square = Square(Green, {0, 0, 1}, 3);
    square->sortingOrder = 10;
    // Depth beats the order of 10, but only where the body stands: the square reaches 1.5 to the
    // side, the body 1, so green shows at 1.3.
    EXPECT_EQ(See({0, 0}).g, 0);
    EXPECT_EQ(See({1.3f, 0}), Green);
    square->object->SetLocalPosition({0, 0, -1});
    EXPECT_EQ(See({0, 0}), Green);
}

struct RenderersTest : Stage {};

TEST_F(RenderersTest, ThousandsOfSpritesGoOutInFewCalls) {
    const char* names[] = {"gem", "panel", "tile"};
    for (int i = 0; i < 3000; i++) {
        auto sprite = New({i % 60 * 0.2f - 6, i / 60 * 0.1f - 3, 0}).Add<SpriteRenderer>();
        sprite->sprite = GetSprite(names[i % 3]);
        if (i % 2) sprite->OwnMaterial().SetFloat("_ColorHSV_Brightness_1", 1);
    }
    app.Frame();
    // The first frame also has to draw the three pictures themselves, so only the second is
    // measured.
    gpu::Work before = gpu::work;
    app.Frame();
    // Two triangles for each of 3000 sprites. Half of them have a material of their own, which
    // must not split the calls.
    EXPECT_LE(gpu::work.triangles - before.triangles, 6000);
    EXPECT_LE(gpu::work.calls - before.calls, 3);
}

TEST_F(RenderersTest, ANineSliceKeepsItsBorder) {
    auto panel = New({0, 0, 0}).Add<SpriteRenderer>();
    panel->sprite = GetSprite("frame"); // red edges, 10 pixels or half a unit wide, around green
    panel->mode = SpriteRenderer::Mode::Sliced;
    panel->size = {10, 6};
    // The panel reaches 5 to the side and its border stays half a unit wide, so red ends at 4.5.
    // Merely stretched, the border would be 2.5 wide and -4.25 still red.
    EXPECT_EQ(See({-4.75f, 0}), Red);
    EXPECT_EQ(See({-4.25f, 0}), Green);
    EXPECT_EQ(See({0, 2.75f}), Red);
    EXPECT_EQ(See({4.25f, -2.25f}), Green);
    EXPECT_EQ(See({5.25f, 0}), Nothing);
}

TEST_F(RenderersTest, FlippingTurnsASpriteAboutItsPivot) {
    auto half = New({0, 0, 0}).Add<SpriteRenderer>();
    half->sprite = GetSprite("half"); // 2 units wide, red left of the pivot and green right of it
    EXPECT_EQ(See({-0.25f, 0.5f}), Red);
    EXPECT_EQ(See({1, 0.5f}), Green);
    half->flipX = true;
    EXPECT_EQ(See({0.25f, 0.5f}), Red);
    EXPECT_EQ(See({-1, 0.5f}), Green);
    // The bounds turn too: -0.5 to 1.5 becomes -1.5 to 0.5.
    EXPECT_FLOAT_EQ(half->WorldBounds().min.x, -1.5f);
}

TEST_F(RenderersTest, MasksShowAndHide) {
    auto mask = New({0, 0, 0}).Add<SpriteMask>();
    mask->sprite = white.get();
    auto square = Square(Red, {0, 0, 0}, 4);
    square->masking = Masking::VisibleInside;
    EXPECT_EQ(See({0, 0}), Red);
    EXPECT_EQ(See({1, 0}), Nothing);
    square->masking = Masking::VisibleOutside;
    EXPECT_EQ(See({0, 0}), Nothing);
    EXPECT_EQ(See({1, 0}), Red);
    mask->object->SetActive(false);
    // Without an active mask no place is inside, so the square shows even in the middle.
    EXPECT_EQ(See({0, 0}), Red);
}

TEST_F(RenderersTest, AStencilValueLetsOneThingShowOnlyWhereAnotherIs) {
    // Older than the picture and so drawn first: its number is in the stencil when the picture is
    // tested. It leaves no colour of its own.
    auto shape = Square(White);
    shape->OwnMaterial() = Material("StencilOnly");
    shape->material->SetInt("_Stencil", 7);
    auto picture = Square(Green, {0, 0, 0}, 4);
    picture->OwnMaterial().SetInt("_Stencil", 7);
    picture->material->SetInt("_StencilComp", int(Compare::Equal));
    EXPECT_EQ(See({0, 0}), Green);
    EXPECT_EQ(See({1, 0}), Nothing);
    // 6 turns the comparison round: the picture shows where the stencil is not 7.
    picture->material->SetInt("_StencilComp", 6);
    EXPECT_EQ(See({0, 0}), Nothing);
    EXPECT_EQ(See({1, 0}), Green);
}

TEST_F(RenderersTest, AThingStandsBeforeOneFigureAndBehindAnother) {
    auto figure = [&](Color color, Vec3 at) {
        auto made = Square(color, at);
        made->OwnMaterial() = Material("Figure");
        return made;
    };
    figure(Red, {-2, 0, -1});
    figure(Blue, {2, 0, 1});
    figure({1, 1, 1, 0.03f}, {0, 0, -1}); // hardly there, so it hides nothing
    // The thing's body writes its number where no figure hides it, its picture shows where the number stands.
    auto body = New({0, 0, 0}).Add<MeshRenderer>();
    body->mesh->vertices = {{-3, -1, 0}, {-3, 1, 0}, {3, 1, 0}, {3, -1, 0}};
    body->mesh->triangles = {{0, 1, 2, 2, 3, 0}};
    body->OwnMaterial() = Material("StencilOnly");
    body->material->SetInt("_Stencil", 5);
    auto picture = Square(Green, {0, 0, 3}, 8);
    picture->sortingOrder = 1;
    picture->OwnMaterial().SetInt("_Stencil", 5);
    picture->material->SetInt("_StencilComp", int(Compare::Equal));
    // The picture is at z = 3, so with the depth test the blue figure at z = 1 would hide it. Only
    // the stencil may decide where it shows.
    picture->material->state.depthTest = false;
    EXPECT_EQ(See({-2, 0}), Red);
    EXPECT_EQ(See({2, 0}), Green);
    EXPECT_EQ(See({0, 0}), Green);
    EXPECT_EQ(See({0, 2}), Nothing);
}

TEST_F(RenderersTest, AMaterialIsSharedUntilOneRendererWritesToIt) {
    auto shared = std::make_shared<Material>();
    auto left = Square(White, {-2, 0, 0}), right = Square(White, {2, 0, 0});
    left->material = right->material = shared;
    shared->SetMainColor(Red);
    left->OwnMaterial().SetMainColor(Green);
    left->OwnMaterial().SetFloat("_Brightness", 0.5f);
    // Half of 255 rounds to 128. The green is still there, so the second call of OwnMaterial gave
    // the same material as the first.
    EXPECT_EQ(See({-2, 0}), Color32(0, 128, 0));
    EXPECT_EQ(See({2, 0}), Red);
}

TEST_F(RenderersTest, ABlendGoesFromTheOldPictureToTheNew) {
    auto thing = New({0, 0, 0}).Add<SpriteRenderer>();
    thing->sprite = white.get();
    thing->object->SetLocalScale({4, 4, 1});
    thing->OwnMaterial() = Material("Blend");
    thing->material->SetTexture("_SourceTex", std::make_shared<Texture>(Pixels(1, 1, Red)));
    thing->material->SetFloat("_Progress", 0.5f);
    // Halfway, the new white picture has the left side and the old red one still the right.
    EXPECT_GT(See({-1, 0}).g, 250);
    EXPECT_EQ(See({1, 0}), Red);
}

TEST_F(RenderersTest, AMeshIsDrawnAsItIsNowWithAMaterialForEachPart) {
    auto thing = New({1, 0, 0}).Add<MeshRenderer>();
    // Both parts take their corners from one list; the first uses the renderer's material, the
    // second the first of moreMaterials. Corners are changed in place, and the next drawing
    // follows without being told.
    Mesh& mesh = *thing->mesh;
    mesh.vertices = {{0, 0, 0}, {0, 1, 0}, {1, 1, 0}, {1, 0, 0}, {2, 1, 0}, {2, 0, 0}};
    mesh.triangles = {{0, 1, 2, 2, 3, 0}, {3, 2, 4, 4, 5, 3}};
    mesh.colors.assign(6, Red);
    auto green = std::make_shared<Material>();
    green->SetMainColor({1, 0, 0, 0.5f});
    thing->moreMaterials = {green};
    EXPECT_EQ(See({1.5f, 0.5f}), Red);
    EXPECT_EQ(See({2.5f, 0.5f}), Color32(128, 0, 0));
    for (Vec3& v : mesh.vertices) v.y -= 3;
    EXPECT_EQ(See({1.5f, 0.5f}), Nothing);
    EXPECT_EQ(See({1.5f, -2.5f}), Red);
}

TEST_F(RenderersTest, ATextureRepeatsAndMoves) {
    auto belt = New({0, 0, 0}).Add<SpriteRenderer>();
    belt->sprite = GetSprite("half"); // a quarter red, the rest green, from -0.5 to 1.5
    belt->OwnMaterial().tiling = {2, 1};
    // Two copies, each 1 unit wide, have red from -0.5 to -0.25 and from 0.5 to 0.75.
    EXPECT_EQ(See({-0.35f, 0.5f}), Red);
    EXPECT_EQ(See({0.65f, 0.5f}), Red);
    EXPECT_EQ(See({0.05f, 0.5f}), Green);
    belt->OwnMaterial().offset = {0.5f, 0};
    // At 0.15 the picture is at 0.65 / 2 * 2 + 0.5 = 1.15, which repeats as 0.15, within the red
    // quarter.
    EXPECT_EQ(See({0.15f, 0.5f}), Red);
}

TEST_F(RenderersTest, ACopyLooksTheSameAndGoesItsOwnWay) {
    auto square = Square(White, {-3, 0, 0});
    square->OwnMaterial().SetMainColor(Red);
    Ref<SceneObject> copy = Copy(*square->object, nullptr);
    copy->SetPosition({3, 0, 0});
    EXPECT_EQ(See({3, 0}), Red);
    square->OwnMaterial().SetMainColor(Green);
    // The copy has a material of its own, so the change to green does not reach it.
    EXPECT_EQ(See({3, 0}), Red);
    EXPECT_EQ(See({-3, 0}), Green);
    square->SetEnabled(false);
    EXPECT_FALSE(Copy(*square->object, nullptr)->Get<SpriteRenderer>()->IsEnabled());
}

TEST_F(RenderersTest, TellWhenTheyComeIntoSightAlsoOnFramesThatAreNotDrawn) {
    Screen::Get().draws = false;
    auto thing = Square(Red, {20, 0, 0});
    std::vector<bool> told;
    thing->onVisible += [&told](bool visible) { told.push_back(visible); };
    // The view ends at 8 and the square reaches 0.5 to each side: at 8.4 its edge is at 7.9, in
    // sight, at 8.6 it is at 8.1, out of it. Only changes are told, so being unseen at first is
    // not.
    for (float x : {20.0f, 8.4f, 0.0f, 8.6f}) {
        thing->object->SetLocalPosition({x, 0, 0});
        app.Frame();
    }
    EXPECT_EQ(told, (std::vector{true, false}));
    thing->object->SetLocalPosition({0, 0, 0});
    // 2 is the bit of layer 1, while the square is on layer 0.
    camera->layers = 2;
    app.Frame();
    EXPECT_FALSE(thing->IsVisible());
}

TEST_F(RenderersTest, ABoltJoinsTwoObjectsThatMove) {
    SceneObject &a = New({-3, 0, 0}), &b = New({3, 0, 0});
    auto bolt = New({0, 0, 0}).Add<Lightning>();
    bolt->from = &a;
    bolt->to = &b;
    // Nearly straight and fairly wide, so that the points looked at surely lie on the bolt.
    bolt->jaggedness = 0.01f;
    bolt->width = 0.5f;
    EXPECT_GT(See({0, 0}).b, 200);
    a.SetPosition({0, -3, 0});
    b.SetPosition({0, 3, 0});
    EXPECT_GT(See({0, 2}).b, 200);
    EXPECT_EQ(See({-2, 0}), Nothing);
    // A bolt that loses an end vanishes instead of staying where it was.
    DestroyNow(&b);
    EXPECT_EQ(See({0, 2}), Nothing);
}
