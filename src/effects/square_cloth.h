#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "engine/math.h"

// A small elastic sheet: points that keep their distances by springs, may not fold over each other, and hang
// on an anchor. It moves in fixed steps, so it behaves the same at any frame rate. x goes to the right, y up.
namespace ZVCloth {

struct PointMass {
    engine::Vec3 currentPosition{0}, previosPosition{0}; // the difference is its velocity
    engine::Vec3 acceleration{0};                        // beside gravity, in units per millisecond squared
    float dampingFactor = 0;                             // share of the velocity that a step takes away

    void SetRestingPostion(engine::Vec3 position) { currentPosition = previosPosition = position; }
};

// Points are named by their index.
struct SpringLink {
    uint16_t p1 = 0, p2 = 0;
    float stiffness = 0.5f, restingDistance = 1;
};

// Keeps a point on the side of its neighbour on which it began.
struct PointPositionConstraint {
    enum class Direction : uint8_t { X, Y, XY };

    uint16_t point = 0, pointToConstrainBy = 0;
    Direction constrainDirection = Direction::XY;
    bool isLeft = false, isBelow = false; // of the neighbour
    float minDistance = 0.1f;
};

// Points that go wherever the anchor goes.
struct MultiPointAttachConstraint {
    struct PointPosition {
        uint16_t point;
        engine::Vec3 localPosition; // from the anchor
    };
    engine::Vec3 centralPosition{0};
    std::vector<PointPosition> points;
};

class PointWorld {
public:
    std::vector<PointMass> points;
    using Constraint = std::function<void(PointWorld&)>;
    // Solved in this order, each seeing the corrections before it. The first and the last are for whatever
    // else holds the points.
    std::vector<Constraint> firstConstraints;
    MultiPointAttachConstraint anchor;
    std::vector<SpringLink> springs;
    std::vector<PointPositionConstraint> foldLimits;
    std::vector<Constraint> constraints;

    float fixedTimeStepMilliseconds = 10;
    static constexpr float LongestFrame = 0.25f; // seconds; what a longer one would add is left out
    float leftOverTimeMS = 0;
    int constraintRelaxationSteps = 1;

    void SetGravity(engine::Vec3 unitsPerSecondSquared) { gravityMS = unitsPerSecondSquared * 1e-6f; }
    void Clear(); // the left-over time stays

    void FixPoint(uint16_t point) {
        anchor.points.push_back({point, points[point].currentPosition - anchor.centralPosition});
    }

    void AddSpring(uint16_t p1, uint16_t p2, float stiffness); // at rest as they stand now
    void AddFoldLimit(uint16_t point, uint16_t by, PointPositionConstraint::Direction direction);

    // Answers how many fixed steps it made.
    int Step(float deltaTime);
    // The farthest that any point came in the last fixed step.
    float LastMovement() const;

private:
    void VerletIntegrate();
    void SatisfyConstraints();

    engine::Vec3 gravityMS{0};               // units per millisecond squared
    std::vector<engine::Vec3> lastPositions; // before the last step: constraints rewrite the velocities
};

// A rectangular sheet. Points lie in rows, the lowest first, each from left to right.
class SquareCloth {
public:
    PointWorld pointWorld;
    int columnCount = 0, rowCount = 0; // cells; there is one more point than cells in each row and column
    float stiffnessRandom = 0;         // how much springs differ, as a share of their stiffness

    // Built anew, at rest, with its centre at the offset. There is at least one column and row.
    void Init(int columns, int rows, engine::Vec2 size, float damping, float stiffness,
              engine::Vec3 globalOffset);
    uint16_t GetPointIndex(int column, int row) const { return uint16_t(column + row * (columnCount + 1)); }
    void MoveAllBy(engine::Vec3 offset); // rigidly: no point gets faster or slower by it

private:
    void AddSprings(float stiffness);
    void AddFoldLimits();
};

} // namespace ZVCloth
