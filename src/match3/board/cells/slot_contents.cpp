/*
 * Keeps what lies in a cell in descending sortingOrder and merges its answers into cached values,
 * so that a question to the cell need not walk the list. Adding and removing both rebuild that
 * cache before they tell the component, whose handler therefore finds the cell in its new state.
 * Locks and cells point at each other, so a dying cell takes itself out of the lists of the locks
 * it still has.
 */
#include <algorithm>

#include "engine/lists.h"
#include "engine/log.h"
#include "match3/board/cells/slot.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/interfaces/piece_views.h"
#include "match3/board/pieces/chip.h"
#include "match3/mechanics/light_slot_component.h"

// What lies in a cell, and the locks that hold it.

namespace ZVMatch3 {

Slot::~Slot() {
    for (Lock* lock : slotLocks) {
        std::erase(lock->connectedSlots, this);
        std::erase(lock->temporaryList, this);
    }
    for (SetLock* lock : setSlotLocks) std::erase(lock->holders, this);
}

void Slot::AddComponent(SlotComponent* component) {
    if (!component) return;
    component->slot = component->lastConnectedSlot = this;
    if (chip && component->kind == ComponentKind::Chip)
        engine::LogError("CHIP ADDED TWICE TO SLOT {}", position.ToString());
    // The place is before the first lower order, so equals stay in order of arrival: into 30, 10 a
    // new 20 goes between, and a new 10 goes last.
    const auto place = std::ranges::find_if(components, [&](const SlotComponent* other) {
        return other->sortingOrder < component->sortingOrder;
    });
    components.insert(place, component);
    RefreshAnswers();
    component->OnAddedToSlot(*this);
}

void Slot::RemoveComponent(SlotComponent* component) {
    if (!component) return;
    // Only slot is cleared; lastConnectedSlot still names the cell that was left.
    component->slot = nullptr;
    std::erase(components, component);
    RefreshAnswers();
    component->OnRemovedFromSlot(*this);
}

void Slot::RefreshAnswers() {
    answersOfOthers = {};
    SlotAnswers answersOfChips;
    chip = nullptr;
    bool isIdle = true;
    for (SlotComponent* component : components) {
        // Idle is the one answer that must hold for all components, so it is gathered apart and
        // written over the merged value at the end. An empty cell is idle.
        isIdle &= component->Answers().isIdle;
        if (component->kind != ComponentKind::Chip) {
            answersOfOthers |= component->Answers();
        } else {
            answersOfChips |= component->Answers();
            if (!chip) chip = static_cast<Chip*>(component);
        }
    }
    answers = answersOfOthers | answersOfChips;
    answers.isIdle = isIdle;
}

LightSlotComponent* Slot::Light() const { return GetSlotComponent<LightSlotComponent>(); }

void Slot::SwitchChips(Slot* first, Slot* second, bool changePosition) {
    if (!first || !second) return;
    Chip* toSecond = first->chip;
    Chip* toFirst = second->chip;
    // Both leave before either enters, or AddComponent would still find a chip and log an error.
    // An empty side is null, which both calls ignore, so this also moves a chip into an empty
    // cell.
    first->RemoveComponent(toSecond);
    second->RemoveComponent(toFirst);
    second->AddComponent(toSecond);
    first->AddComponent(toFirst);
    if (!changePosition) return;
    for (Chip* moved : {toFirst, toSecond})
        if (moved && moved->View()) moved->View()->SetLocalPosition(moved->slot->LocalPositionOfCenter());
}

void Slot::AddLock(Lock* lock) {
    // Writes the cell's side only, while AddSetLock links both sides.
    if (lock && !engine::Contains(slotLocks, lock)) slotLocks.push_back(lock);
}

void Slot::RemoveLock(Lock* lock) { std::erase(slotLocks, lock); }

void Slot::AddSetLock(SetLock* lock) {
    if (!lock || engine::Contains(setSlotLocks, lock)) return;
    setSlotLocks.push_back(lock);
    lock->holders.push_back(this);
}

void Slot::RemoveSetLock(SetLock* lock) {
    if (std::erase(setSlotLocks, lock)) std::erase(lock->holders, this);
}

void Slot::ClearLocks() {
    for (Lock* lock : slotLocks) std::erase(lock->connectedSlots, this);
    slotLocks.clear();
}

void Slot::RemoveLocks(Slot* slot, Lock* lock) {
    if (lock) lock->Unlock(slot);
}

void Slot::RemoveLocks(const std::vector<Slot*>& slots, Lock* lock) {
    for (Slot* slot : slots) RemoveLocks(slot, lock);
}

int Slot::IsAboutToBeDestroyedLocksCount() const {
    return int(std::ranges::count_if(slotLocks, &Lock::isAboutToBeDestroyed));
}

bool Slot::IsSlotSwipingSuspendedForSlot(const Slot* with) const {
    return std::ranges::any_of(setSlotLocks,
                               [&](const SetLock* lock) { return lock->GetIsSwappingSuspended(with); });
}

} // namespace ZVMatch3
