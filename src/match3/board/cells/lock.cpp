/*
 * Puts locks on cells and takes them off, keeping both sides in step: a lock lists its cells, and
 * the cells are told through AddLock and RemoveLock. Containers pass their calls on to the locks
 * they own. To let go for a while, a lock copies its cells to a temporary list and later locks
 * them from there.
 */
#include "match3/board/cells/lock.h"

#include "engine/lists.h"
#include "match3/board/cells/slot.h"

namespace ZVMatch3 {

void Lock::SuspendAll() {
    isSlotGravitySuspended = true;
    isChipGravitySuspended = true;
    isChipGeneratorSuspended = true;
    isSlotMatchingSuspended = true;
    isSlotTouchingSuspended = true;
    isSlotSwipeSuspended = true;
    isDestroySuspended = true;
    isAvailableForDiscoBombSuspended = true;
    isAvailableForSeekingMissileSuspended = true;
    isPowerupReplacementSuspended = true;
    isAttachGrowingElementSuspended = true;
}

void Lock::LockSlot(Slot* slot) {
    if (!slot) return;
    // Called for a cell already listed too; just the list is kept free of doubles.
    slot->AddLock(this);
    if (!engine::Contains(connectedSlots, slot)) connectedSlots.push_back(slot);
}

void Lock::LockSlots(const std::vector<Slot*>& slots) {
    for (Slot* slot : slots) LockSlot(slot);
}

void Lock::Unlock(Slot* slot) {
    if (!slot) return;
    std::erase(connectedSlots, slot);
    slot->RemoveLock(this);
}

void Lock::UnlockAll() {
    for (Slot* slot : connectedSlots) slot->RemoveLock(this);
    connectedSlots.clear();
}

// Replaces what was remembered: unlocking and saving twice in a row leaves an empty list.
void Lock::SaveToTemporaryList() { temporaryList = connectedSlots; }

void Lock::UnlockAllAndSaveToTemporaryList() {
    SaveToTemporaryList();
    UnlockAll();
}

void Lock::LockTemporaryListAndClear() {
    LockSlots(temporaryList);
    temporaryList.clear();
}

Lock* LockContainer::NewLock(const LockFlags& flags) {
    return locks.emplace_back(std::make_unique<Lock>(flags)).get();
}

void LockContainer::UnlockAll() {
    for (auto& lock : locks) lock->UnlockAll();
}

void LockContainer::UnlockAllAndSaveToTemporaryList() {
    for (auto& lock : locks) lock->UnlockAllAndSaveToTemporaryList();
}

void LockContainer::LockTemporaryListAndClear() {
    for (auto& lock : locks) lock->LockTemporaryListAndClear();
}

SetLock::~SetLock() {
    // Walks a copy, because RemoveSetLock may shorten holders during the loop.
    for (Slot* slot : std::vector(holders)) slot->RemoveSetLock(this);
}

SlotComponentLock::~SlotComponentLock() {
    for (SlotComponent* component : std::vector(holders)) component->RemoveLock(this);
}

bool SetLock::GetIsSwappingSuspended(const Slot* with) const {
    // With the flag off no partner is refused, whatever the list holds.
    return isSwapingSuspended && !engine::Contains(slots, with);
}

} // namespace ZVMatch3
