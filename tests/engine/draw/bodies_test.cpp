/*
 * Draws meshes with different shaders and judges them by the pixels of the picture. The fixture
 * builds bodies and balls, with an outline as a second part if wanted, and the tests change the
 * camera, materials or meshes between pictures. Most checks compare pictures or single points,
 * since exact shades depend on the light; one counts the triangles sent to the GPU. A mesh can be
 * put to rest, after which it is drawn as it was at that moment but still follows its object.
 */
#include <glm/geometric.hpp>
#include <set>

#include "engine/draw/gpu.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/surfaces.h"
#include "stage.h"

using namespace engine;

struct BodiesTest : Stage {
    Ref<MeshRenderer> Body(Vec3 at, std::string_view shader) {
        auto made = New(at).Add<MeshRenderer>();
        made->OwnMaterial() = Material(shader);
        return made;
    }
    // Builds the ball from the lowest point up, in 33 rows of 65 corners. The first and last
    // column lie in the same place and close it. A normal has length 1, so times the radius it is
    // also the corner.
    Ref<MeshRenderer> Ball(Vec3 at, std::string_view shader, float radius = 1) {
        auto made = Body(at, shader);
        Mesh& mesh = *made->mesh;
        constexpr int rows = 32, columns = 64;
        for (int y = 0; y <= rows; y++)
            for (int x = 0; x <= columns; x++) {
                float up = Pi * y / rows, round = 2 * Pi * x / columns;
                mesh.normals.push_back(
                    {std::sin(up) * std::sin(round), -std::cos(up), -std::sin(up) * std::cos(round)});
                mesh.vertices.push_back(mesh.normals.back() * radius);
            }
        for (uint32_t y = 0; y < rows; y++)
            for (uint32_t x = 0; x < columns; x++) {
                // a is a corner and b the one above it in the next row. For the first cell they
                // are 0 and 65, which gives the triangles 0, 66, 1 and 0, 65, 66.
                uint32_t a = y * (columns + 1) + x, b = a + columns + 1;
                for (uint32_t i : {a, b + 1, a + 1, a, b, b + 1}) mesh.triangles[0].push_back(i);
            }
        return made;
    }
    // All triangles once more, seen from behind.
    static void AddOutline(MeshRenderer& body) {
        std::vector<uint32_t> turned = body.mesh->triangles.at(0);
        // Reversing the whole list also reverses each triangle, as its length is a multiple of
        // three: 0 1 2, 2 3 0 becomes 0 3 2, 2 1 0.
        std::ranges::reverse(turned);
        body.mesh->triangles.push_back(std::move(turned));
        // The first of these materials belongs to the second list of triangles. Materials set here
        // before are replaced.
        body.moreMaterials = {std::make_shared<Material>("Outline")};
    }
    // The colours of all pixels.
    static std::set<int> Shades(const Pixels& picture) {
        std::set<int> all;
        // Red alone is enough to tell how many steps there are between black and white.
        for (Color32 c : picture.data) all.insert(c.r);
        return all;
    }
};

TEST_F(BodiesTest, GetSmoothEdgesFromSeveralSamples) {
    auto wedge = Body({0, 0, 0}, "Sprite");
    wedge->mesh->vertices = {{-4, -3, 0}, {-3, 3, 0}, {4, -2, 0}};
    wedge->mesh->triangles = {{0, 1, 2}};
    // With one sample a pixel is either inside the wedge or not. With four it can be covered in
    // part, which adds shades between.
    EXPECT_EQ(Shades(ScreenPicture()), (std::set{0, 255}));
    Screen::Get().samples = 4;
    EXPECT_GE(Shades(ScreenPicture()).size(), 4);
    app.Frame();

    // A texture with several samples can be shown in the next picture.
    Screen::Get().samples = 0;
    camera->target = std::make_shared<RenderTexture>(160, 90, true, 4);
    camera->Render();
    EXPECT_GE(Shades(ReadPixels(*camera->target)).size(), 4);
    auto copy = SpriteFromTexture(camera->target, 10);
    camera->target = nullptr;
    // Hides the wedge, so that the shades can only come from the sprite showing its picture.
    wedge->object->SetActive(false);
    New({0, 0, 0}).Add<SpriteRenderer>()->sprite = copy.get();
    EXPECT_GE(Shades(ScreenPicture()).size(), 4);
}

TEST_F(BodiesTest, LookTheSameAtRestAndStillMoveWithTheirObject) {
    auto ball = Ball({-2, 0.5f, 0}, "Solid", 2);
    // The uneven scale together with the turn bends normals differently from corners, so a mistake
    // in either way of drawing would show in the shading.
    ball->object->SetLocalScale({1, 0.5f, 1});
    ball->object->SetLocalEuler({20, 30, 40});
    Square(Red, {1, 0, -3});
    Square(Green, {-2, 0, -3}); // between and over bodies others are drawn as ever
    Pixels moving = ScreenPicture();
    ball->mesh->Rest();
    Pixels resting = ScreenPicture();
    int different = 0;
    // Differences of 1 in red are rounding and aren't counted.
    for (size_t i = 0; i < moving.data.size(); i++)
        different += std::abs(moving.data[i].r - resting.data[i].r) > 1;
    EXPECT_LE(different, 3); // rounding at the edge
    ball->object->SetPosition({4, 0, 0});
    EXPECT_GT(See({4, 0}).r, 100);
    EXPECT_EQ(See({-3, 0.5f}), Nothing);

    // A resting mesh doesn't notice new corners: the ball is still seen. Only the next Rest takes
    // them over, and with all corners in one point nothing is left to draw.
    ball->mesh->vertices.assign(ball->mesh->vertices.size(), Vec3(0));
    EXPECT_GT(See({4, 0}).r, 100);
    ball->mesh->Rest();
    EXPECT_EQ(See({4, 0}), Nothing);
}

TEST_F(BodiesTest, CostNothingOutOfSightOnceTheyRest) {
    camera->orthographic = false;
    auto ball = Ball({0, 0, 0}, "Solid", 1);
    ball->object->SetLocalScale({2, 1, 1});
    ball->mesh->Rest();
    const auto isSent = [&](Vec3 at) {
        ball->object->SetPosition(at);
        const long before = gpu::work.triangles;
        ScreenPicture();
        return gpu::work.triangles > before;
    };
    // Half the width of the picture at distance 10: tan 30° is 0.577, times 16 / 9 and 10 gives
    // 10.26. The ball reaches 2 to each side, so at side + 1.5 its edge is still 0.5 inside, and
    // at side + 4 it is 2 outside.
    const float side = std::tan(Pi / 6) * 16 / 9 * 10; // of the picture, at this distance
    EXPECT_TRUE(isSent({0, 0, 0}));
    EXPECT_TRUE(isSent({side + 1.5f, 0, 0})) << "a part of it is seen";
    EXPECT_FALSE(isSent({side + 4, 0, 0}));
    EXPECT_FALSE(isSent({0, -9, 0}));
    EXPECT_FALSE(isSent({0, 0, -12})) << "behind the eye";
}

TEST_F(BodiesTest, HaveAMaterialOfTheirOwnForEachPart) {
    auto shared = std::make_shared<Material>();
    auto body = [&](float x) {
        auto made = New({x, 0, 0}).Add<MeshRenderer>();
        made->mesh->vertices = {{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}};
        made->mesh->triangles = {{0, 1, 2}, {2, 3, 0}};
        made->material = shared;
        return made;
    };
    auto left = body(-3), right = body(3);
    // Part 1 is the lower right triangle, part 0 the upper left one with the shared material.
    left->OwnMaterial(1).SetMainColor(Red);
    // Now both bodies hold the very same material. Asking for an own one must first part them, or
    // the green would show on the left as well.
    right->moreMaterials = left->moreMaterials;
    right->OwnMaterial(1).SetMainColor(Green);
    EXPECT_EQ(See({-2.5f, -0.5f}), Red);
    EXPECT_EQ(See({3.5f, -0.5f}), Green);
    EXPECT_EQ(See({2.5f, 0.5f}), Color32());
    Ref<SceneObject> copy = Copy(*left->object, nullptr);
    copy->SetPosition({0, 0, 0});
    // The copy was made while this was red and has to stay so, whichever of the two is painted
    // later.
    left->OwnMaterial(1).SetMainColor(Blue);
    EXPECT_EQ(See({0.5f, -0.5f}), Red);
}

TEST_F(BodiesTest, DifferAtAGlanceByWhatTheyAreMadeOf) {
    camera->background = {0.4f, 0.6f, 0.4f, 1};
    std::set<std::array<int, 3>> seen;
    const char* all[] = {"Lacquer", "Chrome", "Glass", "Rubber", "Cloth", "Solid"};
    for (const char* shader : all) {
        auto ball = Ball({0, 0, 0}, shader, 2);
        ball->material->SetMainColor({0.8f, 0.3f, 0.3f, 1});
        Pixels picture = ScreenPicture();
        // Three points on the ball make its mark. Dividing by 8 drops small differences, so
        // materials have to differ clearly at one of the points at least.
        seen.insert({picture.At(80, 45).g / 8, picture.At(70, 60).g / 8, picture.At(80, 30).g / 8});
        ball->object->SetActive(false);
    }
    EXPECT_EQ(seen.size(), std::size(all));
}

TEST_F(BodiesTest, MirrorWhatTheEyeSeesFromWhereItIs) {
    camera->orthographic = false;
    Ball({0, 0, 0}, "Chrome", 3);
    auto middle = [&] { return ScreenPicture().At(80, 45); };
    Color32 before = middle();
    camera->object->SetPosition({0, 8, -6});
    // Looks at the middle of the ball again, from above. Only the direction has changed, and with
    // it what the chrome mirrors there.
    camera->object->SetRotation(LookRotation({0, -8, 6}));
    EXPECT_NE(middle(), before);
}

TEST_F(BodiesTest, ArePrimerUntilTheyArePainted) {
    auto panel = Ball({0, 0, 0}, "Lacquer", 2);
    panel->material->SetMainColor(Red);
    auto isRed = [&] { return See({0, 0}).r > See({0, 0}).g * 2; };
    EXPECT_TRUE(isRed());
    // Fully turned to the layer, a panel without a mask counts as unpainted. A red mask of a
    // single pixel then brings the paint back everywhere.
    panel->material->SetFloat("_LayerLerpSlider", 1); // and no mask yet
    EXPECT_FALSE(isRed());
    panel->material->SetTexture("_LayerLerp", std::make_shared<Texture>(Pixels(1, 1, Red)));
    EXPECT_TRUE(isRed());
}

TEST_F(BodiesTest, HaveALineAround) {
    camera->orthographic = false;
    camera->background = White;
    auto ball = Ball({0, 0, 0}, "Solid", 3);
    AddOutline(*ball);
    ball->moreMaterials[0]->SetFloat("_Width", 20);
    Pixels picture = ScreenPicture();
    int x = 0;
    while (picture.At(x, 45) == Color32()) x++;
    EXPECT_LT(picture.At(x + 1, 45).g, 130); // the line
    EXPECT_GT(picture.At(x + 5, 45).g, 130); // the body
}

// All of them in one picture to look at: bodies.png in the folder for temporary files.
TEST_F(BodiesTest, AreWorthLookingAt) {
    Screen& screen = Screen::Get();
    screen.width = 1280;
    screen.height = 720;
    screen.samples = 4;
    camera->orthographic = false;
    camera->fieldOfView = 40;
    camera->background = {0.86f, 0.75f, 0.62f, 1};
    float x = -4;
    for (const char* shader : {"Lacquer", "Lacquer", "Chrome", "Rubber", "Cloth", "Glass"}) {
        // x runs from -4 to 6 in steps of 2 and gives two rows of three: -4 is placed at -2 above,
        // 2 at fmod(6, 6) - 2 = -2 below.
        auto ball = Ball({std::fmod(x + 4, 6.0f) - 2, x < 2 ? 1.3f : -1.3f, 0}, shader, 1);
        if (x == -4) ball->material->SetMainColor({0.15f, 0.45f, 0.75f, 1});
        if (x == -2) ball->material->SetMainColor({0.85f, 0.2f, 0.15f, 1});
        if (std::string_view(shader) == "Cloth") ball->material->SetMainColor({0.9f, 0.7f, 0.4f, 1});
        // Glass goes without a line, since the turned triangles behind it could be seen through
        // it.
        if (std::string_view(shader) != "Glass") AddOutline(*ball);
        ball->mesh->Rest();
        x += 2;
    }
    EXPECT_TRUE(SavePng(ScreenPicture(), testing::TempDir() + "bodies.png"));
}
