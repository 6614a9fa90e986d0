/*
 * Builds the meshes of stretched frames and speech bubbles and checks them by the number, place
 * and colour of their vertices and by their total area. The fixture provides an app, a sprite with
 * a border of 16, and one mesh that the builds of a test fill in turn. Several checks pick
 * vertices by index, so they rely on the order of the parts: side tiles first, then the corners,
 * then the middle. A change of that order breaks them even if the picture stays the same.
 */
#include <algorithm>
#include <glm/geometric.hpp>
#include <gtest/gtest.h>

#include "effects/frames/bubble_image.h"
#include "effects/frames/distorted_image.h"
#include "effects/frames/distorted_sprite.h"
#include "engine/app.h"
#include "engine/ui/builder.h"

namespace game {
namespace {

using engine::Color;
using engine::Vec2;
using engine::Vec3;

// Different on purpose, so that a vertex shows by its colour whether it belongs to the frame or to
// the middle.
constexpr Color Ink{1, 0.5f, 0, 1}, Paper{0, 0, 1, 0.5f};

struct Frames : testing::Test {
    engine::App app;
    // Between the borders a strip of 64 - 2 * 16 = 32 is left, which is the length of a tile.
    engine::Sprite sprite{.size = {64, 64}, .border = {16, 16, 16, 16}};
    engine::ui::MeshBuilder mesh;

    template <class T>
    engine::Ref<T> Make(Vec2 size) {
        engine::ui::Builder scene(*app.scenes.Active().root);
        auto image = scene.Canvas({}).Empty({.size = size}).template Add<T>();
        // Points into the fixture, so the sprite can be changed or replaced for an image at any
        // time before a build.
        image->sprite = &sprite;
        image->color = Ink;
        return image;
    }
    // The corners that the frame lies around.
    engine::Ref<DistortedImage> MakeFrame(Vec2 bl, Vec2 br, Vec2 tr, Vec2 tl) {
        auto frame = Make<DistortedImage>({200, 200});
        frame->bl = Vec3(bl, 0);
        frame->br = Vec3(br, 0);
        frame->tr = Vec3(tr, 0);
        frame->tl = Vec3(tl, 0);
        frame->innerColor = Paper;
        return frame;
    }
    // Of all triangles.
    static float Area(const engine::ui::MeshBuilder& mesh) {
        float area = 0;
        for (size_t i = 0; i < mesh.triangles.size(); i += 3) {
            const Vec3 a = mesh.vertices[mesh.triangles[i]].position;
            const Vec3 b = mesh.vertices[mesh.triangles[i + 1]].position;
            const Vec3 c = mesh.vertices[mesh.triangles[i + 2]].position;
            // Half the length of the cross product is never negative, so triangles count whichever
            // way they turn, and overlapping ones count twice.
            area += glm::length(glm::cross(b - a, c - a)) / 2;
        }
        return area;
    }
};

TEST_F(Frames, GrowOutwardsInTiles) {
    const auto frame = MakeFrame({0, 0}, {100, 0}, {100, 50}, {0, 50});
    frame->BuildMesh(mesh);
    EXPECT_EQ(mesh.vertices.size(), 68u); // 4 + 2 + 4 + 2 tiles, 4 corners, the middle
    // 17 quads with two triangles each.
    EXPECT_EQ(mesh.triangles.size(), 102u);
    // The border of 16 is added on every side: 100 + 32 by 50 + 32.
    EXPECT_NEAR(Area(mesh), 132 * 82, 0.1f);

    // The fourth tile of 32 has only 4 left, and shows an eighth of the strip.
    EXPECT_EQ(mesh.vertices[12].position, Vec3(96, 0, 0));
    EXPECT_EQ(mesh.vertices[14].position, Vec3(100, -16, 0));
    // The border is a quarter of the picture, so the strip runs from 0.25 to 0.75; 4 of 32 is an
    // eighth of that half.
    EXPECT_EQ(Vec2(mesh.vertices[14].uv0), Vec2(0.25f + 0.5f / 8, 0));
    // The corner at the lower right.
    EXPECT_EQ(mesh.vertices[50].position, Vec3(116, -16, 0));
    EXPECT_EQ(Vec2(mesh.vertices[50].uv0), Vec2(1, 0));
    EXPECT_EQ(mesh.vertices[50].color, engine::Color32(Ink));
    EXPECT_EQ(mesh.vertices[64].color, engine::Color32(Paper));

    frame->br.x = frame->tr.x = 96; // whole tiles: no sliver after them
    frame->BuildMesh(mesh);
    // 3 + 2 + 3 + 2 tiles, four corners and the middle: 15 quads.
    EXPECT_EQ(mesh.vertices.size(), 60u);

    // At 32 each, this would be over 300,000 tiles for a single side, so the number has to be
    // limited in every way of building.
    frame->br.x = frame->tr.x = 1e7f;
    frame->outlineWidth = 8;
    for (auto build : {&DistortedImage::CreateMesh2, &DistortedImage::PopulateMesh4}) {
        ((*frame).*build)(mesh);
        EXPECT_LT(mesh.vertices.size(), 10'000u);
    }
    frame->BuildMesh(mesh);
    EXPECT_LT(mesh.vertices.size(), 10'000u);
}

TEST_F(Frames, CloseAroundSlantedCorners) {
    const auto frame = MakeFrame({0, 0}, {100, 0}, {140, 80}, {-20, 60});
    frame->BuildMesh(mesh);
    // Each outer corner lies a border's width away from both lines.
    const Vec3 outer = mesh.vertices[mesh.vertices.size() - 4 - 16 + 2].position; // at br
    // The bottom edge lies on y = 0, so the distance to it is simply y.
    EXPECT_NEAR(outer.y, -16, 1e-3f);
    const Vec2 edge = glm::normalize(Vec2(40, 80)), way = Vec2(outer) - Vec2(100, 0);
    // With an edge of length 1, the cross product is the distance from its line, positive on the
    // right, which is outside here.
    EXPECT_NEAR(way.x * edge.y - way.y * edge.x, 16, 1e-3f);
}

TEST_F(Frames, MayBeTheirOwnRectangle) {
    const auto frame = MakeFrame({0, 0}, {0, 0}, {0, 0}, {0, 0});
    // The given corners all lie in one point and would draw nothing; the rectangle of 200 by 200
    // is used instead, with 16 around it.
    frame->fixControlPointsToRectCorners = true;
    frame->BuildMesh(mesh);
    EXPECT_NEAR(Area(mesh), 232 * 232, 0.1f);
}

// What can't be drawn isn't, whichever way it would have been.
TEST_F(Frames, StayEmptyWithoutCornersOrPicture) {
    // The borders meet in the middle, so no strip is left to tile with. The outlines don't need
    // one and are still drawn.
    const engine::Sprite allBorder{.size = {32, 32}, .border = {16, 16, 16, 16}};
    const struct {
        const char* what;
        Vec2 bl, br, tr, tl;
        const engine::Sprite* sprite;
        bool isOutlineSeen;
    } cases[] = {
        {"no picture", {0, 0}, {100, 0}, {100, 50}, {0, 50}, nullptr, false},
        {"nothing to repeat", {0, 0}, {100, 0}, {100, 50}, {0, 50}, &allBorder, true},
        {"two corners in one place", {0, 0}, {0, 0}, {100, 50}, {0, 50}, &sprite, false},
        {"parallel edges", {0, 0}, {50, 0}, {100, 0}, {0, 50}, &sprite, false},
        {"no size", {0, 0}, {0, 0}, {0, 0}, {0, 0}, &sprite, false},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        const auto frame = MakeFrame(c.bl, c.br, c.tr, c.tl);
        frame->sprite = c.sprite;
        frame->outlineWidth = 8;
        frame->BuildMesh(mesh);
        // The mesh still holds the outlines of the case before, so a build has to empty it even
        // when it then draws nothing.
        EXPECT_TRUE(mesh.vertices.empty());
        for (auto outline :
             {&DistortedImage::CreateMesh2, &DistortedImage::PopulateMesh4, &DistortedImage::PopulateMesh5}) {
            ((*frame).*outline)(mesh);
            EXPECT_EQ(!mesh.vertices.empty(), c.isOutlineSeen);
        }
    }
}

TEST_F(Frames, AreOutlinedHalfInsideAndHalfOutside) {
    const auto frame = MakeFrame({0, 0}, {128, 0}, {128, 64}, {0, 64});
    frame->outlineWidth = 8;
    frame->implementation = DistortedImage::Implementation::CreateMesh2;
    // Half of the outline, 4, lies outside on every side: 128 + 8 by 64 + 8.
    const float all = 136 * 72;
    frame->BuildMesh(mesh);
    EXPECT_NEAR(Area(mesh), all, 0.1f);
    // The corners take 4 from both ends of a side, which leaves 120 and 56. The longer sides need
    // two quads, the shorter ones one.
    EXPECT_EQ(mesh.vertices.size(), 16u + 4 * (2 + 1 + 2 + 1) + 6); // the sides are 120 and 56 long
    EXPECT_EQ(mesh.vertices[3].position, Vec3(-4, -4, 0));
    EXPECT_EQ(mesh.vertices.back().color, engine::Color32(Paper));

    frame->PopulateMesh4(mesh);
    EXPECT_NEAR(Area(mesh), all, 0.1f);
    frame->PopulateMesh5(mesh); // its sides overlap the middle, and each other at three corners
    // 8192 for the middle and 3200 for the four sides make 11392, against the 9792 that are
    // covered.
    EXPECT_NEAR(Area(mesh), 128 * 64 + 8 * 2 * (132 + 68), 0.1f);
}

TEST_F(Frames, StandInTheSceneToo) {
    engine::Builder scene(*app.scenes.Active().root);
    auto marker = scene.Child("marker").Add<DistortedSprite>();
    marker->distortedImageRenderer = {Ink, &sprite, {0, 5, 0}, {10, 5, 0}, {0, 0, 0}, {10, 0, 0}, Paper};
    marker->sortingSettings.sortingOrder = 7;
    marker->CreateGeometry();
    const auto renderer = marker->object->Get<engine::MeshRenderer>();
    EXPECT_EQ(renderer->sortingOrder, 7);
    // Each side is shorter than a tile: four sides, four corners and the middle make 9 quads.
    EXPECT_EQ(renderer->mesh->vertices.size(), 36u);

    marker->distortedImageRenderer.br.x = marker->distortedImageRenderer.tr.x = 40;
    // Changed values don't reach the mesh before CreateGeometry is called again. A width of 40
    // then needs two tiles above and below, which adds 8 vertices.
    EXPECT_EQ(renderer->mesh->vertices.size(), 36u);
    marker->CreateGeometry();
    EXPECT_EQ(renderer->mesh->vertices.size(), 44u);
}

// ---- bubbles

TEST_F(Frames, BubblesAreStraightUntilTheyArePulled) {
    const auto bubble = Make<BubbleImage>({200, 100});
    bubble->BuildMesh(mesh);
    EXPECT_EQ(mesh.vertices.size(), 496u);
    EXPECT_EQ(mesh.triangles.size(), 3 * 322u);
    EXPECT_NEAR(Area(mesh), 200 * 100, 1);

    // Looks at the mesh anew with each call, so it can be asked again after every build.
    const auto lowest = [&] {
        return std::ranges::min(mesh.vertices, {}, [](const auto& vertex) { return vertex.position.y; })
            .position.y;
    };
    // The rectangle lies around the origin, so its bottom is at half the height.
    EXPECT_NEAR(lowest(), -50, 1e-4f);

    // The bottom edge is pulled out near its begin: seen from there, its right side lies below.
    bubble->bottomLeft.controlPoint2.x = 0.2f;
    bubble->BuildMesh(mesh);
    // One control point of a cubic curve weighs at most 4/9, a third of the way along. It is moved
    // by 0.2 of the width, 40, so the edge sinks by 17.8. The tolerance is there because the
    // points of the mesh may miss the exact extreme.
    EXPECT_NEAR(lowest(), -50 - 0.2f * 200 * 4 / 9, 0.5f);
    // And the same edge pulled in near its end.
    bubble->bottomLeft.controlPoint2.x = 0;
    bubble->bottomRight.controlPoint1.x = 0.2f;
    bubble->BuildMesh(mesh);
    // The ends of the edge stay where they were, so the lowest point doesn't change; the pull
    // shows in the lost area.
    EXPECT_NEAR(lowest(), -50, 1e-4f);
    EXPECT_LT(Area(mesh), 200 * 100 - 1000);
}

TEST_F(Frames, BubblesDrawTheirCornersIn) {
    const auto bubble = Make<BubbleImage>({200, 100});
    bubble->bottomLeft.maxScale = 0.5f;
    bubble->BuildMesh(mesh);
    // The corner is at (-100, -50) and the inner point a border further in, at (-84, -34); a scale
    // of 0.5 stops 8 short of both.
    EXPECT_EQ(mesh.vertices[1].position, Vec3(-92, -42, 0)); // halfway to the inner point
    EXPECT_NEAR(mesh.vertices[21].position.y, -50, 1e-4f);   // back on the edge

    // Without any steps there are no sides or corners to build, and this must not stop the middle
    // from being drawn.
    bubble->sideSubdivisions = bubble->iterations = 0;
    bubble->BuildMesh(mesh);
    EXPECT_EQ(mesh.vertices.size(), 4u); // the middle alone
    bubble->sprite = nullptr;
    bubble->BuildMesh(mesh);
    EXPECT_TRUE(mesh.vertices.empty());
}

} // namespace
} // namespace game
