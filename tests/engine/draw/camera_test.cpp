/*
 * Checks how a camera turns world points into screen points and back, which layers several cameras
 * show and in what order they draw, and how drawings reach a texture instead of the screen. The
 * tests change the stage's camera, run a frame or call Render at once, and compare what they read
 * back. The numbers rest on the stage's start: 160 by 90 pixels, and a camera ten units before the
 * origin that shows 4.5 units above and below its middle, so 10 pixels a unit.
 */
#include "engine/draw/camera_shake.h"
#include "engine/draw/render_texture.h"
#include "stage.h"

using namespace engine;

struct CameraTest : Stage {
    static void ExpectNear(Vec3 a, Vec3 b) {
        for (int i = 0; i < 3; i++) EXPECT_NEAR(a[i], b[i], 1e-3f) << "axis " << i;
    }
};

TEST_F(CameraTest, TakesPointsFromTheWorldToTheScreenAndBack) {
    ExpectNear(camera->WorldToScreen({0, 0, 0}), {80, 45, 10});
    // The third number is the distance from the camera, which stands at z = -10. Height 4.5 is the
    // upper edge: 45 + 4.5 * 10 = 90.
    ExpectNear(camera->WorldToScreen({8, 4.5f, -5}), {160, 90, 5});
    camera->object->SetEuler({20, 30, 10});
    for (bool orthographic : {true, false}) {
        for (Vec2 shift : {Vec2(0), Vec2(0.2f, -0.1f)}) {
            camera->orthographic = orthographic;
            camera->lensShift = shift;
            Vec3 point = camera->object->ToWorld({1, 2, 7});
            ExpectNear(camera->ScreenToWorld(camera->WorldToScreen(point)), point);
            Ray ray = camera->ScreenRay(camera->WorldToScreen(point));
            // Parallel directions have a cross product of zero, so the ray may begin anywhere on
            // its way to the point.
            ExpectNear(glm::cross(ray.direction, glm::normalize(point - ray.origin)), Vec3(0));
            // The shift moves the view, so what was in the middle moves the other way.
            EXPECT_NEAR(camera->WorldToViewport(camera->object->ToWorld({0, 0, 7})).x, 0.5f - shift.x, 1e-4f);
        }
    }
}

TEST_F(CameraTest, TheFieldOfViewReachesFromTheLowerToTheUpperEdge) {
    camera->orthographic = false;
    camera->fieldOfView = 90;
    // Half of 90 degrees has a tangent of 1, so at distance 10 the view reaches 10 units up.
    ExpectNear(camera->WorldToViewport({0, 10, 0}), {0.5f, 1, 10});
    Square(Red, {0, 9, 0}, 2);
    // 20 units on 90 pixels make 4.5 pixels a unit, so row 88 is about 9.7 units up, within the
    // square's 8 to 10.
    EXPECT_EQ(ScreenPicture().At(80, 88), Red);
}

TEST_F(CameraTest, DrawOneAfterTheOtherAndSeeOnlyTheirLayers) {
    Square(Red, {0, 0, 0}, 2);
    auto near =
        Square(Green, {0.5f, 0, 5}, 2); // farther away, but the second camera has forgotten the first's depth
    near->object->layer = 5;
    camera->layers = 1;
    auto second = New({0, 0, -10}).Add<Camera>();
    second->size = 4.5f;
    second->order = 1;
    second->layers = 1 << 5;
    second->clearing = Clearing::Depth;
    app.Frame();
    EXPECT_EQ(See({-0.8f, 0}), Red);
    EXPECT_EQ(See({0, 0}), Green);
    // Now the second camera draws first and the other one clears its picture away: at 1.2, where
    // only the green square reaches, nothing is left.
    second->order = -1;
    app.Frame();
    EXPECT_EQ(See({0, 0}), Red);
    EXPECT_EQ(See({1.2f, 0}), Nothing);
}

TEST_F(CameraTest, DrawsIntoATextureAtOnceAlsoWhereTheScreenIsNotDrawn) {
    Screen::Get().draws = false;
    auto square = Square(Red, {0, 0, 0}, 2);
    camera->target = std::make_shared<RenderTexture>(32, 18, true);
    camera->Render();
    Pixels picture = ReadPixels(*camera->target);
    EXPECT_EQ(picture.At(16, 9), Red);
    EXPECT_EQ(picture.At(2, 9), Nothing);

    // What it drew can be shown, the right way up.
    auto shown = SpriteFromTexture(camera->target, 2);
    square->object->SetLocalPosition({0, 2, 0});
    camera->Render();
    // The camera has to leave the texture before it draws a sprite that shows it.
    camera->target = nullptr;
    square->sprite = shown.get();
    square->object->SetLocalScale({1, 1, 1});
    square->object->SetLocalPosition({0, 0, 0});
    EXPECT_EQ(See({0, 2}), Red);
    EXPECT_EQ(See({0, -2}), Nothing);
}

TEST_F(CameraTest, AShakeMovesThePictureAndEndsAtRest) {
    auto shaker = camera->object->Add<CameraShake>();
    shaker->Add({.magnitude = 2,
                 .roughness = 20,
                 .fadeInTime = 0.1f,
                 .fadeOutTime = 0.4f,
                 .positionInfluence = {1, 1, 0}});
    Vec3 before = camera->WorldToScreen({0, 0, 0});
    float farthest = 0;
    for (int i = 0; i < 28; i++) {
        app.Frame();
        farthest = std::max(farthest, std::abs(camera->shakePosition.x));
        EXPECT_EQ(camera->shakePosition.z, 0);
        EXPECT_EQ(camera->WorldToScreen({0, 0, 0}), before);
    }
    EXPECT_GT(farthest, 0.2f);
    // The two fades take half a second together; 28 frames still belong to the shake, and after 32
    // it must be over.
    for (int i = 0; i < 4; i++) app.Frame();
    EXPECT_EQ(camera->shakePosition, Vec3(0));
}

struct RenderTextureTest : Stage {};

TEST_F(RenderTextureTest, ABlurSpreadsALineAndKeepsItsLight) {
    Pixels line(32, 32);
    for (int y = 0; y < 32; y++) line.At(16, y) = {255, 255, 255, 255};
    Texture source(line);
    RenderTexture blurred(32, 32);
    Blur(source, blurred);
    Pixels soft = ReadPixels(blurred);
    int sum = 0;
    for (int x = 0; x < 32; x++) sum += soft.At(x, 16).r;
    EXPECT_NEAR(sum, 255, 8);
    EXPECT_LT(soft.At(16, 16).r, 100);
    EXPECT_GT(soft.At(18, 16).r, 20);
}

TEST_F(RenderTextureTest, AMeshCanBeLaidOutByItsTextureCoordinates) {
    AddShader({.name = "Test/Lay out",
               .properties = "uniform vec4 _Color;",
               .passes = {{.pixel = "return vec4(_Color.rgb, fract(worldPosition.x));",
                           .corner = "return vec4(uv2 * 2.0 - 1.0, 0.0, 1.0);"}},
               .state = {.blend = Blend::Opaque}});
    Mesh mesh;
    mesh.vertices = {{0, 0, 0}, {0, 1, 0}, {1, 1, 0}};
    mesh.uv2 = {{0, 0}, {0, 0.5f}, {0.5f, 0.5f}};
    mesh.triangles = {{0, 1, 2}};
    Material material("Test/Lay out");
    material.SetColor("_Color", Stage::Red);
    RenderTexture target(16, 16);
    Fill(target, {0, 0, 1, 1});
    Mat4 aside(1);
    aside[3].x = 0.5f;
    DrawMesh(mesh, aside, material, target);
    Pixels drawn = ReadPixels(target);
    EXPECT_EQ(drawn.At(0, 4).r, 255);
    // The triangle fills uv 0 to 0.5, where the mesh goes from 0 to 1. The middle of pixel 0 is at
    // uv 1/32, so at x = 1/16 in the mesh, and the matrix adds 0.5.
    EXPECT_NEAR(drawn.At(0, 4).a, 255 * (0.5f + 1 / 16.0f), 2);
    EXPECT_EQ(drawn.At(12, 12), Blue);
}

TEST_F(RenderTextureTest, TemporaryOnesComeBack) {
    RenderTexture* first = TemporaryTexture(8, 8).get();
    // Nobody holds the first one after its statement, so it can be given out again. The bare
    // pointer is only compared.
    EXPECT_EQ(TemporaryTexture(8, 8).get(), first);
    RenderTexturePtr kept = TemporaryTexture(8, 8);
    EXPECT_NE(TemporaryTexture(8, 8), kept);
    EXPECT_NE(TemporaryTexture(8, 9)->height, 8);
}
