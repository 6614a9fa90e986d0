/*
 * Keeps a component in step with what is tied to it: its cell, which combines its answers with
 * those of others, its locks, which list it among their holders, and the behaviours that show it.
 * Locks and components point at each other, so both sides are changed together.
 */
#include "match3/board/cells/slot_component.h"

#include <algorithm>

#include "engine/lists.h"
#include "engine/log.h"
#include "match3/board/cells/lock.h"
#include "match3/board/cells/slot.h"
#include "match3/board/interfaces/piece_views.h"

namespace ZVMatch3 {

SlotComponent::SlotComponent(ComponentKind kind, int sortingOrder, const SlotAnswers& answers)
    : kind(kind), sortingOrder(sortingOrder), answers(answers) {}

SlotComponent::~SlotComponent() {
    for (SlotComponentLock* lock : slotComponentLocks) std::erase(lock->holders, this);
}

void SlotComponent::SetAnswers(const SlotAnswers& changed) {
    if (answers == changed) return;
    answers = changed;
    if (slot) slot->RefreshAnswers();
}

void SlotComponent::RemoveFromSlot() {
    if (slot) slot->RemoveComponent(this);
}

void SlotComponent::RemoveFromGame() {
    isRemovedFromGame = true;
    RemoveFromSlot();
    // The component has left its cell by now even if a lock holds it; the lock keeps just the
    // behaviours and the view.
    if (IsRemoveFromGameDestroySuspended()) {
        engine::LogError("REMOVING FROM GAME SOMETHING THAT IS LOCKED!");
        return;
    }
    // The members are emptied before the first call, so whatever comes back to this component
    // finds no views, and the loop does not depend on a list that could change.
    const auto gone = std::move(behaviours);
    behaviours.clear();
    view = nullptr;
    for (const auto& behaviour : gone)
        if (behaviour) behaviour->RemoveFromGame();
}

void SlotComponent::AddLock(SlotComponentLock* lock) {
    if (!lock || engine::Contains(slotComponentLocks, lock)) return;
    slotComponentLocks.push_back(lock);
    lock->holders.push_back(this);
}

void SlotComponent::RemoveLock(SlotComponentLock* lock) {
    // A lock that it does not hold, or null, erases nothing and is not touched.
    if (std::erase(slotComponentLocks, lock)) std::erase(lock->holders, this);
}

bool SlotComponent::IsDestroySuspended() const {
    return std::ranges::any_of(slotComponentLocks, &SlotComponentLock::isDestroySuspended);
}

bool SlotComponent::IsRemoveFromGameDestroySuspended() const {
    return std::ranges::any_of(slotComponentLocks, &SlotComponentLock::isRemoveFromGameDestroySuspended);
}

void SlotComponent::Add(engine::Ref<SlotComponentBehavoiour> behaviour) {
    if (!behaviour) return;
    behaviour->OnAddedToSlotComponent(*this);
    behaviours.push_back(behaviour);
    if (!view) view = GetComponentBehaviour<TransformView>();
    SlotAnswers watched = answers;
    watched.isIdle = false; // views are moved in every step
    SetAnswers(watched);
}

} // namespace ZVMatch3
