#pragma once

#include <memory>
#include <vector>

namespace ZVMatch3 {

class Slot;
class SlotComponent;

// What a lock forbids in the cells it holds.
struct LockFlags {
    bool isSlotGravitySuspended = false; // nothing moves out of the cell or into it
    bool isChipGravitySuspended = false; // a piece on its way stops where it is
    bool isChipGeneratorSuspended = false;
    bool isSlotMatchingSuspended = false;
    bool isSlotTouchingSuspended = false; // taps
    bool isSlotSwipeSuspended = false;    // swaps that begin here
    bool isDestroySuspended = false;
    bool isAvailableForDiscoBombSuspended = false;
    bool isAvailableForSeekingMissileSuspended = false; // set by missiles, asked by nobody
    bool isAboutToBeDestroyed = false;                  // one hit of the cell is spoken for
    bool isPowerupReplacementSuspended = false;
    bool isAttachGrowingElementSuspended = false;
};

// Freezes cells while an action works on them. It belongs to the action, a cell only points at it, and it
// lets go of its cells when it ends. Any lock at all keeps the board from counting as settled.
class Lock : public LockFlags {
public:
    explicit Lock(const LockFlags& flags = {}) : LockFlags(flags) {}
    ~Lock() { UnlockAll(); }
    Lock(const Lock&) = delete;
    Lock& operator=(const Lock&) = delete;

    std::vector<Slot*> connectedSlots; // each once

    void SuspendAll(); // every flag but isAboutToBeDestroyed

    void LockSlot(Slot* slot); // nothing for none
    void LockSlots(const std::vector<Slot*>& slots);
    void Unlock(Slot* slot);
    void UnlockAll(); // keeps the flags: it can be put on cells again

    // Lets go for a while: the cells are remembered, and locked again later.
    void SaveToTemporaryList();
    void UnlockAllAndSaveToTemporaryList();
    void LockTemporaryListAndClear();

private:
    friend class Slot;
    std::vector<Slot*> temporaryList;
};

// The locks of one owner: an action, the touch input, a preview.
class LockContainer {
public:
    // The flags can also be changed later, on the lock itself:
    //     lock = lockContainer.NewLock({.isSlotGravitySuspended = true});
    //     lock->isChipGeneratorSuspended = true;
    Lock* NewLock(const LockFlags& flags = {});

    void UnlockAll();
    void UnlockAllAndSaveToTemporaryList();
    void LockTemporaryListAndClear();

private:
    std::vector<std::unique_ptr<Lock>> locks;
};

// Allows the cells that carry it to be swapped only with the listed ones. Like the other locks it lets go of
// what it holds when it ends.
class SetLock {
public:
    SetLock() = default;
    ~SetLock();
    SetLock(const SetLock&) = delete;
    SetLock& operator=(const SetLock&) = delete;

    std::vector<Slot*> slots; // the allowed partners
    bool isSwapingSuspended = false;

    bool GetIsSwappingSuspended(const Slot* with) const;

private:
    friend class Slot;
    std::vector<Slot*> holders;
};

// Protects single pieces, wherever they are. SlotComponent::AddLock puts it on one.
class SlotComponentLock {
public:
    SlotComponentLock() = default;
    ~SlotComponentLock();
    SlotComponentLock(const SlotComponentLock&) = delete;
    SlotComponentLock& operator=(const SlotComponentLock&) = delete;

    bool isDestroySuspended = false;
    bool isRemoveFromGameDestroySuspended = false; // its views survive its removal from the game

private:
    friend class SlotComponent;
    std::vector<SlotComponent*> holders;
};

} // namespace ZVMatch3
