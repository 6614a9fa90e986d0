/*
 * Drives a sheet of cloth whose anchor follows a target. Init() lays out the points around the
 * target and fixes some of them; LateUpdate() then measures how far the target has gone, carries
 * the points along if need be, moves the anchor and steps the simulation. A sheet at rest is
 * skipped through isSettled, so code that moves points from outside must clear that flag, as the
 * Move and Scale methods do.
 */
#include "match3/view/pieces/cloth_demo.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "core/basics/frame_time.h"
#include "engine/app.h"

namespace ZVMatch3 {

using engine::Vec2;
using engine::Vec3;

Vec3 ClothDemo::CentralTargetPosition() const {
    return localPositionTarget ? localPositionTarget->LocalPosition() : centralTarget->Position();
}

void ClothDemo::Init() {
    if (!clothRenderer || !(localPositionTarget || centralTarget)) return;
    ZVCloth::SquareCloth& cloth = clothRenderer->cloth;
    cloth.stiffnessRandom = stiffnessRandom;
    const Vec3 centre = CentralTargetPosition();
    cloth.Init(columnCount, rowCount, size, damping, stiffness, centre);
    cloth.pointWorld.anchor.centralPosition = centre;
    if (centralTarget) FixPoints();
    clothRenderer->origin = centre;
    isSettled = false;
}

// Points are numbered from 0 to columnCount inclusive, one more than there are columns. With 4
// columns the middle is point 2 alone; with 5 it is points 2 and 3.
void ClothDemo::FixPoints() {
    // The middle is one point, or two where there is none.
    const int middle = columnCount / 2, middleEnd = middle + columnCount % 2;
    const int middleRow = rowCount / 2, middleRowEnd = middleRow + rowCount % 2;
    ZVCloth::SquareCloth& cloth = clothRenderer->cloth;
    const auto fix = [&](int fromColumn, int toColumn, int fromRow, int toRow) {
        for (int r = fromRow; r <= toRow; r++)
            for (int c = fromColumn; c <= toColumn; c++) cloth.pointWorld.FixPoint(cloth.GetPointIndex(c, r));
    };
    switch (attachPos) {
    case AttachPos::Bottom: return fix(0, columnCount, 0, 0);
    case AttachPos::Center: return fix(middle, middleEnd, middleRow, middleRowEnd);
    case AttachPos::BottomCenter: return fix(middle, middleEnd, 0, 0);
    // Only the two corners are held, so the edge between them can sag.
    case AttachPos::Top:
        fix(0, 0, rowCount, rowCount);
        return fix(columnCount, columnCount, rowCount, rowCount);
    case AttachPos::WholeCenter: return fix(0, columnCount, middleRow, middleRowEnd);
    }
}

void ClothDemo::MoveAllBy(Vec3 offset) {
    for (auto& point : clothRenderer->cloth.pointWorld.points) point.currentPosition += offset;
    isSettled = false;
}

void ClothDemo::MoveBy(Vec3 offset) {
    ZVCloth::SquareCloth& cloth = clothRenderer->cloth;
    if (cloth.pointWorld.points.empty()) return;
    // `column` and `row` are shares of the sheet: 0.5 of 4 columns is point 2, and 1 is the last
    // point.
    const int c = int(engine::Clamp01(column) * float(cloth.columnCount));
    const int r = int(engine::Clamp01(row) * float(cloth.rowCount));
    cloth.pointWorld.points[cloth.GetPointIndex(c, r)].currentPosition += offset;
    isSettled = false;
}

void ClothDemo::ScaleOutBy(float scaleOut) {
    for (auto& point : clothRenderer->cloth.pointWorld.points) point.currentPosition *= scaleOut;
    isSettled = false;
}

void ClothDemo::LateUpdate() {
    if (!clothRenderer || clothRenderer->cloth.pointWorld.points.empty()) return;
    ZVCloth::SquareCloth& cloth = clothRenderer->cloth;
    ZVCloth::PointWorld& world = cloth.pointWorld;
    const Vec3 target = CentralTargetPosition();
    // Only x and y count; a target that moves in depth alone doesn't wake the sheet.
    const Vec2 moved(target - world.anchor.centralPosition);
    if (sleepAfterTime) {
        const float now = float(engine::App::Get().clock.time);
        if (moved.x > minMoveDistance || moved.y > minMoveDistance) lastMoveTime = now;
        if (now - lastMoveTime > maxTimeBeforeSleep) return;
    }
    const float distance = glm::length(moved);
    // A change of gravity must wake the sheet as well, though its target stands still.
    if (isSettled && distance == 0 && gravity == usedGravity) return;

    if (directlyFollow) {
        for (auto& point : world.points) point.SetRestingPostion(point.currentPosition + Vec3(moved, 0));
    } else if (useMaxDifferenceMagnitude && distance > MaxDifferenceMagnitude()) {
        // Only what exceeds the maximum is carried over. For a move of 3 with a maximum of 1, the
        // points go 2/3 of the way and the springs have to make up the rest.
        cloth.MoveAllBy(Vec3(moved * ((distance - MaxDifferenceMagnitude()) / distance), 0));
    }
    // The anchor moves only now, since `moved` was measured from its old place, and before Step(),
    // which should work with the new one.
    if (centralTarget) world.anchor.centralPosition = target;

    usedGravity = gravity;
    world.SetGravity(gravity);
    // At least one relaxation step is made, even if the setting is 0 or less.
    world.constraintRelaxationSteps = std::max(1, constraintRelaxationSteps);
    // A sheet whose points come no farther than this in a step is at rest for every eye.
    constexpr float stillness = 1e-5f;
    const int steps = world.Step(FrameTime());
    // A frame without a step says nothing new about movement, so it can't settle the sheet.
    isSettled = steps > 0 && distance == 0 && world.LastMovement() < stillness;
    clothRenderer->origin = target;
}

} // namespace ZVMatch3
