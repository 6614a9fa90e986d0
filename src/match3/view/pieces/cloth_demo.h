#pragma once

#include "engine/component.h"
#include "match3/view/pieces/square_cloth_renderer.h"

namespace ZVMatch3 {

// Lets a piece's sheet of cloth hang on the piece: it lags behind, swings and settles.
class ClothDemo : public engine::Component {
public:
    engine::Ref<SquareClothRenderer> clothRenderer;

    // What it hangs on; without it the sheet falls.
    engine::Ref<engine::SceneObject> centralTarget;
    enum class AttachPos { Bottom, Center, BottomCenter, Top, WholeCenter };
    AttachPos attachPos = AttachPos::Center; // the points that are held
    // Follow this one's local position, not the target's in the world: then neither the board's size nor its
    // own movement shakes the pieces.
    engine::Ref<engine::SceneObject> localPositionTarget;

    engine::Vec2 size{1, 1};
    int rowCount = 4, columnCount = 4;
    engine::Vec3 gravity{0, -9.81f, 0};
    float damping = 0.5f, stiffness = 0.5f, stiffnessRandom = 0.05f;
    int constraintRelaxationSteps = 1;

    bool directlyFollow = false;               // the sheet stays as it is, whatever the piece does
    bool useMaxDifferenceMagnitude = false;    // the springs don't feel all of a long jump
    float maxDifferenceMagnitudeLocal = 0.25f; // the most that they feel, on a board of full size
    float boardScale = 1;                      // of the board: on a smaller one they feel less

    // Rest when the piece hasn't moved up or to the right for a while. Other moves don't wake it.
    bool sleepAfterTime = false;
    float maxTimeBeforeSleep = 4; // seconds
    float minMoveDistance = 0.001f;

    void Init(); // the sheet anew, smooth, where the piece is

    // Nudges, after which it swings.
    void MoveAllBy(engine::Vec3 offset);
    float row = 0, column = 0; // of the point that MoveBy pushes, as shares of the sheet
    void MoveBy(engine::Vec3 offset);
    void ScaleOutBy(float scaleOut);

    void Started() override { Init(); }
    void LateUpdate() override;

private:
    engine::Vec3 CentralTargetPosition() const;
    float MaxDifferenceMagnitude() const { return maxDifferenceMagnitudeLocal * boardScale; }
    void FixPoints();

    float lastMoveTime = -100; // seconds
    bool isSettled = false;    // the simulation would change nothing
    engine::Vec3 usedGravity{0};
};

} // namespace ZVMatch3
