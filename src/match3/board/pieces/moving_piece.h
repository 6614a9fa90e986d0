#pragma once

#include "match3/board/cells/slot_component.h"
#include "match3/board/pieces/chip_physics.h"
#include "match3/board/pieces/teleporter_animation.h"

namespace ZVMatch3 {

// What falls from cell to cell and through portals: pieces, and the carriers of things that cannot fall.
//
// While it is on its way it holds its cell: neither matching, swapping, gravity nor belts touch it there.
// Whoever starts or advances a move calls RefreshMoving afterwards.
class MovingPiece : public SlotComponent {
public:
    MovingPiece(ComponentKind kind, int sortingOrder, const SlotAnswers& atRest);

    ChipPhysics physics;
    TeleporterAnimation teleportAnimation;

    bool IsTraveling() const { return physics.isActive || teleportAnimation.IsActive(); }
    float LastMoveTime() const override;
    int64_t LastMoveFrameIndex() const override;

    void OnCreatedBySlot(Slot& toSlot) override;
    void OnMovedBySlotGravity(Slot& from, Slot& to, const MoveContentsToSlotParams& moveParams) override;

protected:
    // Moves on for one step, through as many cells as the time allows. False when its cell holds it back:
    // then its update ends there.
    bool Move(float deltaTime);
    // What it answers when it doesn't move.
    void SetAnswersAtRest(const SlotAnswers& answers);
    void RefreshMoving();

private:
    float PassPortal(float deltaTime);

    SlotAnswers atRest;
};

} // namespace ZVMatch3
