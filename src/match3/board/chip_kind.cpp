/*
 * Works out the answers a piece gives its cell in two layers: what its kind says at rest, and the
 * suspensions added while it travels. Chip rebuilds the first layer from its type, and that passes
 * through the same refresh as the second, so a change in one does not lose the other.
 */
#include "match3/board/chip.h"
#include "match3/mechanics/match3_goals.h"

// What a piece is by its kind. How it falls and how it ends stands in chip.cpp.

namespace ZVMatch3 {

MovingPiece::MovingPiece(ComponentKind kind, int sortingOrder, const SlotAnswers& atRest)
    : SlotComponent(kind, sortingOrder, atRest), atRest(atRest) {
    physics.chip = this;
}

float MovingPiece::LastMoveTime() const {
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
    // Starting from atRest lets the suspensions vanish once travel ends. IsTraveling is read only
    // here, so this must run again when its result changes.
    SlotAnswers now = atRest;
    if (IsTraveling())
        now |= {.isSlotSwapSuspended = true,
                .isSlotMatchingSuspended = true,
                .isSlotGravitySuspended = true,
                .isMoveByConveyorSuspended = true,
                .isMoving = true};
    SetAnswers(now);
}

Chip::Chip() : MovingPiece(Kind, 10, {}) { RefreshAnswersAtRest(); }

void Chip::Init(ChipType type, ItemColor color) {
    chipType = type;
    itemColor = color;
    // The constructor answered for the default type, so the answers are built again for the new
    // one.
    RefreshAnswersAtRest();
}

void Chip::RefreshAnswersAtRest() {
    const bool isPlain = chipType == ChipType::Chip;
    // A Bomb, for example, still takes a bubble but refuses a growing element and replacement.
    // hasGrowingElement is read at this moment only, so a change to it needs another refresh.
    SetAnswersAtRest({.isPlaceBubbleSuspended = !isPlain && chipType != ChipType::Bomb,
                      .isAttachGrowingElementSuspended = !isPlain || hasGrowingElement,
                      .isPreventingOtherChipsToFallIntoSlot = true,
                      .isPreventingReplaceByOtherChips = !isPlain,
                      .isDestroyedByMatchingNextTo = IsPickupElement(),
                      .canReactWithBomb = true,
                      .isMovedByGravity = true,
                      .isMovingWithConveyor = true});
}

bool Chip::CanBeDestroyed() const { return !IsFallingPickupElement() && !IsDestroySuspended(); }

void Chip::AddToGoalsAtStart(Match3Goals& goals) {
    goals.GetChipTypeCounter(ChipTypeDef::Create(*this)).countAtStart++;
}

void Chip::OnAddedToSlot(Slot&) {
    if (View()) View()->SetPartOfGoalActive(IsPartOfActiveGoal());
}

} // namespace ZVMatch3
