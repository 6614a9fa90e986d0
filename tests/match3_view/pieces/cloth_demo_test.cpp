/*
 * Moves a piece about and measures how far points of its cloth sheet stray from where a stiff
 * sheet would have them. The fixture ties the cloth to the piece, switches gravity off and lets
 * two frames pass; the tests then change single settings, step frames and read the lag. Most
 * bounds come in pairs, one showing that the sheet gives way and one that it stays in reach or
 * comes to rest.
 */
#include <glm/geometric.hpp>

#include "match3/view/pieces/cloth_demo.h"
#include "match3_view/views_test.h"

namespace ZVMatch3 {
namespace {

using engine::Vec2;
using engine::Vec3;

// A piece on a board, on cloth as soft as that of the game.
struct ClothDemoTest : ViewsTest {
    engine::Builder piece = New("piece");
    engine::Ref<SquareClothRenderer> renderer = piece.Add<SquareClothRenderer>();
    engine::Ref<ClothDemo> cloth = piece.Add<ClothDemo>();

    ClothDemoTest() {
        cloth->clothRenderer = renderer;
        // The piece is both the target that the sheet follows and the one it is held by, so moving
        // this one object drives the whole cloth.
        cloth->centralTarget = cloth->localPositionTarget = &piece.Object();
        cloth->attachPos = ClothDemo::AttachPos::WholeCenter;
        cloth->gravity = Vec3(0);
        cloth->damping = 0.08f;
        cloth->stiffness = 0.35f;
        Frames(2);
    }
    void MoveTo(Vec3 to) {
        piece.Object().SetLocalPosition(to);
        Frames(1);
    }
    // How far a point of the sheet is from where it belongs.
    Vec2 Lag(int column, int row) const {
        // Fits a sheet of 4 x 4 cells, with points 0 to 4 each way: (2, 2) is the middle and (2,
        // 4) lies at (0, 0.5), the middle of the upper border. Other cell counts would need
        // another step than 0.25.
        const Vec3 rest = piece.Object().LocalPosition() + Vec3(column * 0.25f - 0.5f, row * 0.25f - 0.5f, 0);
        return Vec2(
            renderer->cloth.pointWorld.points[renderer->cloth.GetPointIndex(column, row)].currentPosition -
            rest);
    }
};

TEST_F(ClothDemoTest, LagsSwingsAndSettles) {
    for (int i = 1; i <= 10; i++) MoveTo({0, -0.1f * float(i), 0});
    EXPECT_LT(glm::length(Lag(2, 2)), 0.01f); // held
    EXPECT_GT(Lag(2, 4).y, 0.01f);            // stretched upwards while it falls
    // Keeps the deepest dip of all 60 frames, since the swing below rest is over by the time the
    // loop ends.
    float lowest = 0;
    for (int i = 0; i < 60; i++) {
        Frames(1);
        lowest = std::min(lowest, Lag(2, 4).y);
    }
    EXPECT_LT(lowest, -0.01f); // and pressed together when it lands
    EXPECT_LT(glm::length(Lag(2, 4)), 0.002f);
}

TEST_F(ClothDemoTest, SpringsFeelNoJumpBeyondTheLimit) {
    cloth->useMaxDifferenceMagnitude = true;
    cloth->maxDifferenceMagnitudeLocal = 0.25f;
    // A jump of 1 in a single frame, of which at most 0.25 may show as lag. The lower bound makes
    // sure that the sheet still swings and doesn't just snap along.
    MoveTo({1, 0, 0});
    EXPECT_LE(glm::length(Lag(2, 4)), 0.25f);
    EXPECT_GT(glm::length(Lag(2, 4)), 0.05f);
}

TEST_F(ClothDemoTest, SwingsAfterANudge) {
    Frames(60);
    // Shares of the sheet, not indices: 0.5 and 1 pick point (2, 4).
    cloth->column = 0.5f;
    cloth->row = 1;
    cloth->MoveBy({0, 0.1f, 0});
    // Read before any frame runs: the nudged point has moved at once, while the corner, two
    // columns away, follows only when the springs are next worked out.
    EXPECT_NEAR(Lag(2, 4).y, 0.1f, 1e-4f);
    EXPECT_EQ(Lag(0, 4).y, 0);
    Frames(1);
    EXPECT_NE(Lag(0, 4).y, 0) << "it pulls its neighbours";
    Frames(120);
    EXPECT_LT(glm::length(Lag(2, 4)), 0.002f);
    // The corner sits 0.5 from the middle, so a scale of 1.2 takes it to 0.6, a lag of 0.1.
    cloth->ScaleOutBy(1.2f);
    EXPECT_NEAR(Lag(4, 4).x, 0.1f, 0.002f);
    Frames(120);
    EXPECT_LT(glm::length(Lag(4, 4)), 0.002f);
}

TEST_F(ClothDemoTest, FeelsNewGravityAlsoAtRest) {
    Frames(60);
    cloth->gravity = {0, -9.81f, 0};
    Frames(30);
    EXPECT_LT(Lag(2, 0).y, -0.003f);
}

TEST_F(ClothDemoTest, KeepsItsShapeWithoutBounce) {
    cloth->directlyFollow = true;
    for (int i = 1; i <= 10; i++) MoveTo({0.3f * float(i), 0.1f, 0});
    // Measured right after the last move with no frames to settle, so even the far corner has to
    // keep up with steps of 0.3.
    EXPECT_LT(glm::length(Lag(4, 4)), 1e-4f);
}

// A move to the left or down alone doesn't wake it.
TEST_F(ClothDemoTest, SleepsUntilItMovesUpOrRight) {
    cloth->sleepAfterTime = true;
    cloth->maxTimeBeforeSleep = 0.1f;
    // Returns a copy, so before keeps the old position while later calls read the current one.
    auto corner = [&] { return renderer->cloth.pointWorld.points[0].currentPosition; };
    MoveTo({0, 0.5f, 0});
    Frames(10);
    const Vec3 before = corner();
    MoveTo({0, 0.2f, 0});
    // Exactly equal, although the piece went down by 0.3: a sleeping sheet is left where it is.
    EXPECT_EQ(corner(), before);
    MoveTo({0, 0.7f, 0}); // 0.2 above where it fell asleep
    Frames(2);
    EXPECT_NE(corner(), before);
}

TEST_F(ClothDemoTest, PinsThePointsThatItIsTold) {
    const std::pair<ClothDemo::AttachPos, size_t> even[] = {{ClothDemo::AttachPos::Bottom, 5},
                                                            {ClothDemo::AttachPos::Center, 1},
                                                            {ClothDemo::AttachPos::BottomCenter, 1},
                                                            {ClothDemo::AttachPos::Top, 2},
                                                            {ClothDemo::AttachPos::WholeCenter, 5}};
    // Bound once and read after each Init, which has to replace the earlier pins: if they piled
    // up, the second count would be 6 instead of 1.
    const auto& pinned = renderer->cloth.pointWorld.anchor.points;
    for (auto [where, count] : even) {
        cloth->attachPos = where;
        cloth->Init();
        EXPECT_EQ(pinned.size(), count) << int(where);
    }
    cloth->attachPos = ClothDemo::AttachPos::Center;
    // Three cells make four points each way, so no point lies in the middle and the four around it
    // are pinned.
    cloth->columnCount = cloth->rowCount = 3;
    cloth->Init();
    EXPECT_EQ(pinned.size(), 4u);
}

} // namespace
} // namespace ZVMatch3
