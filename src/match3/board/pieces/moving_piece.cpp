/*
 * Takes a piece from slot to slot, either by falling with physics or through a portal with
 * teleportAnimation. OnCreatedBySlot and OnMovedBySlotGravity set up a move, and Move advances it.
 * On arrival Move asks the slot for gravity, which may start the next move at once, so the time
 * left over is used in the same call. The answers given to the slot are rebuilt whenever
 * travelling starts or stops.
 */
#include "match3/board/pieces/moving_piece.h"

#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {
namespace {

// Of a cell that a portal joins; without one it would have no way in or out.
IntVector2 FirstDirection(const Slot& slot) {
    const auto directions = slot.gravity.ForceDirections();
    // With a zero direction that half of the portal way starts and ends in the same place.
    return directions.empty() ? IntVector2::zero : directions.front();
}

} // namespace

MovingPiece::MovingPiece(ComponentKind kind, int sortingOrder, const SlotAnswers& atRest)
    : SlotComponent(kind, sortingOrder, atRest), atRest(atRest) {
    physics.chip = this;
}

float MovingPiece::LastMoveTime() const {
    // The later of the two is the last movement of either kind.
    return std::max(physics.lastMoveTime, teleportAnimation.lastMoveTime);
}

int64_t MovingPiece::LastMoveFrameIndex() const {
    return std::max(physics.lastMoveFrameIndex, teleportAnimation.lastMoveFrame);
}

void MovingPiece::SetAnswersAtRest(const SlotAnswers& answers) {
    atRest = answers;
    RefreshMoving();
}

void MovingPiece::RefreshMoving() {
    // Built from the resting answers each time, so the suspensions of a move vanish by themselves
    // once it is over.
    SlotAnswers now = atRest;
    if (IsTraveling())
        now |= {.isSlotSwapSuspended = true,
                .isSlotMatchingSuspended = true,
                .isSlotGravitySuspended = true,
                .isMoveByConveyorSuspended = true,
                .isMoving = true};
    // A piece at rest is still busy while behaviours are attached to it.
    if (IsTraveling() || !behaviours.empty()) now.isIdle = false;
    SetAnswers(now);
}

void MovingPiece::OnCreatedBySlot(Slot& toSlot) {
    const Match3Board& board = toSlot.game.board;
    IntVector2 from = toSlot.position;
    // It enters from one cell against gravity: for a slot at (4, 8) with direction (0, -1) it
    // starts at (4, 9). No slot has to exist there, so the game works out the position.
    for (IntVector2 direction : toSlot.gravity.ForceDirections()) from = from - direction;
    physics.StartMove(toSlot.game.LocalPositionOfCenter(from), toSlot.LocalPositionOfCenter(),
                      board.currentFrameIndex, board.currentTime);
    if (View()) View()->SetLocalPosition(physics.currentPosition);
    RefreshMoving();
    toSlot.OnSlotComponentMadeATransformChange(*this);
}

void MovingPiece::OnMovedBySlotGravity(Slot& from, Slot& to, const MoveContentsToSlotParams& moveParams) {
    Match3Game& game = to.game;
    const int64_t frame = game.board.currentFrameIndex;
    // Movement in this frame or the one before counts as one unbroken fall. After a last move in
    // frame 41, a new one in frame 42 keeps the speed, while one in frame 43 starts from 0. The
    // initial -2 makes a new piece start from rest even in frame 0.
    const bool wasFalling = frame - physics.lastMoveFrameIndex <= 1;
    const bool wasInPipe = frame - teleportAnimation.lastMoveFrame <= 1;
    float speed = 0;
    if (wasFalling)
        speed = physics.Speed();
    else if (wasInPipe)
        speed = std::min(teleportAnimation.currentSpeed, game.Settings().pipeSettings.maxContinueVelocity);

    if (moveParams.isFromPortal) {
        teleportAnimation.StartMove({.game = &game,
                                     .chip = this,
                                     .initialSpeed = speed,
                                     .entrancePipe = from.entrancePipe,
                                     .positionToMoveFrom = from.position,
                                     .directionToMoveFrom = FirstDirection(from),
                                     .exitPipe = to.exitPipe,
                                     .positionToMoveTo = to.position,
                                     .directionToMoveTo = FirstDirection(to),
                                     .currentFrameIndex = frame,
                                     .currentTime = game.board.currentTime});
    } else {
        // Set on both axes, so a fall that turns from down to sideways keeps its pace.
        physics.SetSpeed(speed);
        physics.StartMove(from.LocalPositionOfCenter(), to.LocalPositionOfCenter(), frame,
                          game.board.currentTime);
    }
    RefreshMoving();
    // Announced only for a start from rest, not for each further cell of the same fall.
    if (!wasFalling && !wasInPipe) to.OnSlotComponentMadeAStartMove({&from, &to, this});
    to.OnSlotComponentMadeATransformChange(*this);
}

bool MovingPiece::Move(float deltaTime) {
    // With 0.02 seconds and an arrival after 0.015, the slot's gravity may start the next cell's
    // move, and the second round spends the remaining 0.005 on it without another gain from
    // gravity.
    for (int iteration = 0;; iteration++) {
        if (teleportAnimation.IsActive()) {
            deltaTime = PassPortal(deltaTime);
            if (deltaTime <= 0) return true;
            // The fall behind a portal counts as a first update, so gravity acts on it in this
            // step too.
            iteration = 0;
            if (teleportAnimation.IsActive()) continue; // it came right into the next portal
        }
        // Asked after the portal part, so a held cell stops a fall but not a passage through
        // pipes.
        if (slot->IsChipGravitySuspended()) return false;
        if (!physics.isActive) return true;
        const MotionUpdateResult moved = physics.OnUpdate({iteration, deltaTime});
        // Must come before ApplySlotGravity: until then the piece still answers that its slot's
        // gravity is suspended. The same order holds in PassPortal.
        if (!physics.isActive) RefreshMoving();
        if (moved.wasTraveling && !physics.isActive) slot->ApplySlotGravity();
        if (moved.leftOverDeltaTime <= 0) return true;
        deltaTime = moved.leftOverDeltaTime;
    }
}

// The time left when it is through. Each half of the way may use all of it, and the second says what is left.
float MovingPiece::PassPortal(float deltaTime) {
    for (int iteration = 0;; iteration++) {
        const float left = teleportAnimation.OnUpdate({iteration, deltaTime}).leftOverDeltaTime;
        if (!teleportAnimation.IsActive()) {
            RefreshMoving();
            slot->ApplySlotGravity();
            return left;
        }
        if (left <= 0) return 0;
    }
}

} // namespace ZVMatch3
