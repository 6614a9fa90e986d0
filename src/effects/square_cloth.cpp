/*
 * Simulates a sheet of points with Verlet integration: a point's velocity is the difference
 * between its last two positions, so whatever moves a point also changes its speed. Init lays out
 * the grid at rest, and from that layout the springs take their lengths and the fold limits their
 * sides. Step then cuts the frame's time into fixed steps. A step first moves the points by
 * velocity and acceleration, then corrects them by anchor, springs and limits, one after another.
 * These refer to points by index, so the points have to exist before anything is tied to them.
 */
#include "effects/square_cloth.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "core/basics/random_provider.h"

namespace ZVCloth {

using engine::Vec3;

// Links hold indices into the points, so they have to go together with them. The anchor keeps its
// central position.
void PointWorld::Clear() {
    points.clear();
    firstConstraints.clear();
    anchor.points.clear();
    springs.clear();
    foldLimits.clear();
    constraints.clear();
}

void PointWorld::AddSpring(uint16_t p1, uint16_t p2, float stiffness) {
    springs.push_back(
        {p1, p2, stiffness, glm::distance(points[p1].currentPosition, points[p2].currentPosition)});
}

void PointWorld::AddFoldLimit(uint16_t point, uint16_t by, PointPositionConstraint::Direction direction) {
    const Vec3 way = points[point].currentPosition - points[by].currentPosition;
    // The side is taken once, from the present layout. Equal coordinates count as right of or
    // above the neighbour.
    foldLimits.push_back({point, by, direction, way.x < 0, way.y < 0});
}

int PointWorld::Step(float deltaTime) {
    lastPositions.resize(points.size());
    // With steps of 10 ms, a frame of 16 ms makes one step and leaves 6 ms. The next such frame
    // has 22 ms, makes two and leaves 2.
    const float time = std::min(deltaTime, LongestFrame) * 1000 + leftOverTimeMS;
    const int steps = int(time / fixedTimeStepMilliseconds);
    leftOverTimeMS = time - float(steps) * fixedTimeStepMilliseconds;
    for (int i = 0; i < steps; i++) {
        // Taken before the last step alone, since that is what LastMovement measures. A frame too
        // short for a step leaves the earlier positions standing.
        if (i == steps - 1)
            for (size_t k = 0; k < points.size(); k++) lastPositions[k] = points[k].currentPosition;
        VerletIntegrate();
        SatisfyConstraints();
    }
    return steps;
}

// Needs a Step since the last change in the number of points, as that is where lastPositions gets
// its size. Squares are compared, and the root is taken once at the end.
float PointWorld::LastMovement() const {
    float farthest = 0;
    for (size_t i = 0; i < points.size(); i++) {
        const Vec3 way = points[i].currentPosition - lastPositions[i];
        farthest = std::max(farthest, glm::dot(way, way));
    }
    return std::sqrt(farthest);
}

void PointWorld::VerletIntegrate() {
    const float stepSquared = fixedTimeStepMilliseconds * fixedTimeStepMilliseconds;
    for (PointMass& p : points) {
        // This is a way per step, not per millisecond, so it isn't multiplied by the step's
        // length. Acceleration is, twice.
        const Vec3 velocity = (p.currentPosition - p.previosPosition) * (1 - p.dampingFactor);
        p.previosPosition = p.currentPosition;
        p.currentPosition += velocity + (p.acceleration + gravityMS) * stepSquared;
    }
}

namespace {

void Solve(const SpringLink& spring, PointMass* points) {
    Vec3 &a = points[spring.p1].currentPosition, &b = points[spring.p2].currentPosition;
    const Vec3 way = b - a;
    const float length = std::sqrt(glm::dot(way, way));
    if (length < 1e-6f) return; // it has no direction
    // Each end takes half of the correction. At rest length 1, length 1.2 and stiffness 0.5, both
    // move by 0.05 and the length becomes 1.1. The velocity changes with it, as the previous
    // positions stay.
    const Vec3 shift = way * (spring.stiffness * (length - spring.restingDistance) / length * 0.5f);
    a += shift;
    b -= shift;
}

// Moves the point and leaves the neighbour where it is. A point that is pushed back also loses its
// velocity, or it would run into the limit again in the next step.
void Solve(const PointPositionConstraint& limit, PointMass* points) {
    using Direction = PointPositionConstraint::Direction;
    PointMass& p = points[limit.point];
    const Vec3 neighbour = points[limit.pointToConstrainBy].currentPosition;
    Vec3 to = p.currentPosition;
    if (limit.constrainDirection != Direction::Y)
        to.x = limit.isLeft ? std::min(to.x, neighbour.x - limit.minDistance)
                            : std::max(to.x, neighbour.x + limit.minDistance);
    if (limit.constrainDirection != Direction::X)
        to.y = limit.isBelow ? std::min(to.y, neighbour.y - limit.minDistance)
                             : std::max(to.y, neighbour.y + limit.minDistance);
    const Vec3 way = to - p.currentPosition;
    // A point that already keeps its distance must not come to rest here, or the sheet would
    // freeze.
    if (glm::dot(way, way) >= 1e-10f) p.SetRestingPostion(to);
}

} // namespace

void PointWorld::SatisfyConstraints() {
    for (int i = 0; i < constraintRelaxationSteps; i++) {
        for (const auto& solve : firstConstraints) solve(*this);
        // Springs may pull these points away again later in the same pass; the next pass puts them
        // back.
        for (const auto& fixed : anchor.points)
            points[fixed.point].SetRestingPostion(anchor.centralPosition + fixed.localPosition);
        for (const SpringLink& spring : springs) Solve(spring, points.data());
        for (const PointPositionConstraint& limit : foldLimits) Solve(limit, points.data());
        for (const auto& solve : constraints) solve(*this);
    }
}

// ---- the sheet

void SquareCloth::Init(int columns, int rows, engine::Vec2 size, float damping, float stiffness,
                       Vec3 globalOffset) {
    // GetPointIndex counts with columnCount, so this has to be set before springs and limits are
    // added.
    columnCount = columns;
    rowCount = rows;
    PointWorld& world = pointWorld;
    world.Clear();
    for (int r = 0; r <= rows; r++)
        for (int c = 0; c <= columns; c++) {
            // From 0 to 1 over the sheet. Taking away a half puts the centre at the offset: 4
            // columns over a width of 2 give x from -1 to 1 in steps of 0.5.
            const engine::Vec2 share(float(c) / float(columns), float(r) / float(rows));
            PointMass& point = world.points.emplace_back();
            point.SetRestingPostion(globalOffset + Vec3((share - engine::Vec2(0.5f)) * size, 0));
            point.dampingFactor = damping;
        }

    AddSprings(stiffness);
    AddFoldLimits();
    // In small cells the usual distance could exceed the spacing, and the limits would push apart
    // a sheet at rest. Cells of 0.1 get at most 0.05.
    const float halfACell = 0.5f * std::min(size.x / float(columns), size.y / float(rows));
    for (PointPositionConstraint& limit : world.foldLimits)
        limit.minDistance = std::min(limit.minDistance, halfACell);
}

//              (c, r+2)
//                 |
//  (c-1, r+1)  (c, r+1)  (c+1, r+1)
//            \    |     /
//              (c, r) -- (c+1, r) -- (c+2, r)
void SquareCloth::AddSprings(float stiffness) {
    for (int r = 0; r <= rowCount; r++)
        for (int c = 0; c <= columnCount; c++) {
            const auto addTo = [&](int column, int row) {
                // A stiffness of 0.5 with a stiffnessRandom of 0.2 comes out between 0.4 and 0.6.
                const float spread = game::AnimRandom::Range(-stiffnessRandom, stiffnessRandom);
                pointWorld.AddSpring(GetPointIndex(c, r), GetPointIndex(column, row),
                                     stiffness + stiffness * spread);
            };
            if (c < columnCount) addTo(c + 1, r);
            if (r < rowCount) {
                addTo(c, r + 1);
                // Diagonals keep a cell from being sheared flat; the springs over two cells below
                // resist bending.
                if (c < columnCount) addTo(c + 1, r + 1);
                if (c > 0) addTo(c - 1, r + 1);
            }
            if (c < columnCount - 1) addTo(c + 2, r);
            if (r < rowCount - 1) addTo(c, r + 2);
        }
}

void SquareCloth::AddFoldLimits() {
    using Direction = PointPositionConstraint::Direction;
    for (int r = 0; r <= rowCount; r++)
        for (int c = 0; c <= columnCount; c++) {
            const auto add = [&](int column, int row, Direction direction) {
                pointWorld.AddFoldLimit(GetPointIndex(column, row), GetPointIndex(c, r), direction);
            };
            if (c < columnCount) add(c + 1, r, Direction::X);
            if (r < rowCount) {
                add(c, r + 1, Direction::Y);
                if (c < columnCount) add(c + 1, r + 1, Direction::XY);
            }
            // The other diagonal, downwards to the right. With the one above, a point is held
            // against both of its left diagonal neighbours.
            if (r > 0 && c < columnCount) add(c + 1, r - 1, Direction::XY);
        }
}

// The anchor stays behind. Points fixed to it jump back in the next step unless it is moved as
// well.
void SquareCloth::MoveAllBy(Vec3 offset) {
    for (PointMass& p : pointWorld.points) {
        p.currentPosition += offset;
        p.previosPosition += offset;
    }
}

} // namespace ZVCloth
