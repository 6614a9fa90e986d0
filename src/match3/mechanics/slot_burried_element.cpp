/*
 * Counts a buried element towards its goal at the start and hands it to a collecting action once a
 * hit reaches it uncovered.
 */
#include "match3/mechanics/slot_burried_element.h"

#include "match3/board/game/match3_game.h"
#include "match3/mechanics/collect_burried_element_action.h"

namespace ZVMatch3 {

SlotBurriedElement::SlotBurriedElement(const LevelDefinition::BurriedElement& element)
    : SlotComponent(Kind, 2, {.isMovingWithConveyor = true, .isIdle = true}), elementDefinition(element) {
    blockerLevel = 1;
}

void SlotBurriedElement::AddToGoalsAtStart(Match3Goals& goals) {
    goals.GetChipTypeCounter({ChipType::BurriedElement, ItemColor::Unknown}).countAtStart++;
}

bool SlotBurriedElement::IsCompatibleWithPickupGoal(const ChipTypeDef& chipTypeDef) const {
    return chipTypeDef.chipType == ChipType::BurriedElement;
}

// While something in the cell still blocks the element, the hit changes nothing and an empty
// resolution is returned. Otherwise it leaves the cell first, which is why the action is given
// lastConnectedSlot and not `slot`.
SlotDestroyResolution SlotBurriedElement::OnDestroySlotComponent(const SharedDestroyParams& destroyParams) {
    if (slot->IsBlockingBurriedElement()) return {};
    RemoveFromSlot();
    CollectBurriedElementAction::Start({.game = &lastConnectedSlot->game,
                                        .slotBurriedElement = this,
                                        .destroyParams = destroyParams,
                                        .slotToLock = lastConnectedSlot,
                                        .explosionCentre = destroyParams->explosionCentre});
    return {.isDestroyed = true};
}

} // namespace ZVMatch3
