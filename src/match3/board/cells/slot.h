#pragma once

#include <span>
#include <type_traits>
#include <vector>

#include "core/player/item_color.h"
#include "match3/board/cells/gravity.h"
#include "match3/board/cells/lock.h"
#include "match3/board/cells/position_integrator.h"
#include "match3/board/cells/slot_component.h"
#include "match3/board/levels/level_definition.h"

namespace ZVMatch3 {

struct ChipCreateParams;
struct ChipTypeDef;
class LightSlotComponent;
class PipeView;

// How the contents of a cell get to the next one.
enum class MoveToSlotType { Gravity = 0, Sandflow = 1, Portal = 2, Jump = 3 };

struct MoveToSlot {
    MoveToSlotType type = MoveToSlotType::Gravity;
    Slot* slot = nullptr;
};

// What lies below a generator, by which it chooses what to make.
struct StatsToBottom {
    int emptySpaces = 0; // stays 0
    int movingChips = 0;
    int totalDepth = 0;
    Chip* firstChipBelow = nullptr;
    std::vector<Slot*> pathSlots;
    std::vector<ItemColor> availableColors;

    void Clear();
    void Fill(Slot* firstSlot);
    Slot* GetPathSlot(int placesToGoDown) const; // clamped to the path
    // Where the next piece will come to rest.
    Slot* LandingSlot() const { return GetPathSlot(totalDepth - movingChips - 1); }
};

// One cell of the board: what lies in it, the locks that hold it, and where its contents go. Holes have none.
//
// Its questions combine what its locks and components say, and are cheap enough to be asked for every cell in
// every step. Components keep the order of their sortingOrder, highest first; newcomers go behind their
// equals.
class Slot {
public:
    explicit Slot(Match3Game& game, IntVector2 position = {}) : position(position), game(game) {
        // So that nothing is allocated while pieces fall and actions hold cells.
        for (auto* list : {&components, &updatedComponents}) list->reserve(8);
        slotLocks.reserve(4);
    }

    ~Slot();
    Slot(const Slot&) = delete;
    Slot& operator=(const Slot&) = delete;

    IntVector2 position;

private:
    // Every question reads these, so they lie close together at the front.
    // The answers of all components together, and of those that are no chip.
    SlotAnswers answers, answersOfOthers;
    Chip* chip = nullptr; // the first
    std::vector<Lock*> slotLocks;
    std::vector<SlotComponent*> components;

public:
    Match3Game& game;
    Gravity gravity;

    // ---- what is in it
    void AddComponent(SlotComponent* component);
    void RemoveComponent(SlotComponent* component);
    const std::vector<SlotComponent*>& Components() const { return components; }
    // The first of that class, or none: GetSlotComponent<Chip>().
    template <class T>
    T* GetSlotComponent() const;
    // Of components of one kind; cheaper than looking at the list for the many cells without.
    const SlotAnswers& Answers() const { return answers; }
    void RefreshAnswers(); // components call it when theirs change
    LightSlotComponent* Light() const;
    // Exchanges the pieces of two cells, either of which may have none; their views too, if asked.
    static void SwitchChips(Slot* first, Slot* second, bool changePosition);

    // ---- locks
    void AddLock(Lock* lock); // once
    void RemoveLock(Lock* lock);
    void AddSetLock(SetLock* lock);
    void RemoveSetLock(SetLock* lock);
    void ClearLocks(); // set locks stay
    static void RemoveLocks(Slot* slot, Lock* lock);
    static void RemoveLocks(const std::vector<Slot*>& slots, Lock* lock);
    int LockCount() const { return int(slotLocks.size()); }
    int IsAboutToBeDestroyedLocksCount() const;

    // ---- what may be done here
    bool IsSlotGravitySuspended() const {
        return answers.isSlotGravitySuspended || AnyLock(&LockFlags::isSlotGravitySuspended);
    }

    bool IsSlotMatchingSuspended() const {
        return answers.isSlotMatchingSuspended || AnyLock(&LockFlags::isSlotMatchingSuspended);
    }

    bool IsSlotSwapSuspended() const {
        return answers.isSlotSwapSuspended || IsSlotMatchingSuspended() || IsSlotGravitySuspended();
    }

    bool IsTapToActivateSuspended() const { return IsSlotMatchingSuspended() || IsSlotGravitySuspended(); }

    bool IsSlotTouchingSuspended() const {
        return answers.isSlotTapSuspended || AnyLock(&LockFlags::isSlotTouchingSuspended);
    }

    bool IsSlotSwipingSuspended() const { return AnyLock(&LockFlags::isSlotSwipeSuspended); }
    bool IsSlotSwipingSuspendedForSlot(const Slot* with) const; // by a set lock
    bool IsSwipeSuspendedTo(const Slot& to) const;              // by a wall on either side
    bool IsChipGravitySuspended() const { return AnyLock(&LockFlags::isChipGravitySuspended); }
    bool IsChipGeneratorSuspended() const { return AnyLock(&LockFlags::isChipGeneratorSuspended); }
    bool IsDestroySuspended() const { return AnyLock(&LockFlags::isDestroySuspended); }
    // A layer is left that no running action has claimed.
    bool IsDestroyable() const;
    bool IsLockedForDiscoBomb() const { return AnyLock(&LockFlags::isAvailableForDiscoBombSuspended); }

    bool IsPowerupReplacementSuspended() const {
        return answers.isPowerupReplacementSuspended || AnyLock(&LockFlags::isPowerupReplacementSuspended);
    }

    bool IsAttachGrowingElementSuspended() const {
        return answers.isAttachGrowingElementSuspended ||
               AnyLock(&LockFlags::isAttachGrowingElementSuspended);
    }

    bool IsMoveIntoSlotSuspended() const {
        return answers.isMoveIntoSlotSuspended || AnyLock(&LockFlags::isSlotGravitySuspended);
    }

    bool IsMoveByConveyorSuspended() const;

    bool IsBlockForGravity() const { // whatever its chip does
        return answersOfOthers.isSlotGravitySuspended || AnyLock(&LockFlags::isSlotGravitySuspended);
    }

    bool IsSlotGravitySuspendedByComponent() const { return answers.isSlotGravitySuspended; }
    bool IsSlotGravitySuspendedByComponentOtherThan(const SlotComponent* component) const;
    bool IsSomethingMoveableByGravityInSlot() const { return answers.isMovedByGravity; }
    bool IsPreventingGravity() const { return answers.isPreventingGravity; }
    bool IsPreventingOtherChipsToFallIntoSlot() const { return answers.isPreventingOtherChipsToFallIntoSlot; }
    bool IsDestroyedByMatchingNextTo() const { return answers.isDestroyedByMatchingNextTo; }
    bool IsBlockingBurriedElement() const { return answers.isBlockingBurriedElement; }
    bool IsBlockingCarpetSpread() const { return answers.isBlockingCarpetSpread; }
    bool IsCreatePowerupWithThisSlotSuspended() const { return answers.isCreatePowerupWithThisSlotSuspended; }
    bool IsPlaceBubbleSuspended() const { return answers.isPlaceBubbleSuspended; }
    bool IsMoving() const { return answers.isMoving; }
    bool IsMovingElementRequired() const { return answers.isMovingElementRequired; }
    bool IsEmpty() const { return !answers.isPreventingOtherChipsToFallIntoSlot; }
    bool CanAcceptFallingChip() const { return IsEmpty() && !IsMoveIntoSlotSuspended(); }
    bool CanAttachGrowingElement() const;
    bool CanParticipateInDiscoBombAffectedArea(ItemColor itemColor, bool replaceWithBombs) const;
    bool CanBeTappedToActivate() const;
    bool HasCarpet() const;
    bool CanCarpetSpreadFromHere() const;
    bool CanCarpetSpreadFromHereOrBeside() const;
    // Something here, under it or over it counts for that goal.
    bool IsCompatibleWithPickupGoal(const ChipTypeDef& chipTypeDef) const;

    int TotalBlockerLevel() const;
    int TotalBlockerLevelForFalling() const; // of what blocks pieces
    int MaxBlockerLevel() const;
    float LastMoveTime() const; // of its chip
    int64_t LastMoveFrameIndex() const;

    // ---- where it is
    engine::Vec2 NormalizedPositionWithinBoard() const; // 0 to 1
    engine::Vec3 LocalPositionOfCenter() const;
    bool IsBackgroundPatternActive() const { return (position.x + position.y) % 2 == 0; }
    // The cells left of it, below, above and right of it that exist.
    const std::vector<Slot*>& NeigbourSlots() const;

    // ---- walls; directions are single steps
    bool IsBlockingPath(IntVector2 direction) const { return answers.IsBlockingDirection(direction); }
    bool IsBlockingPassTo(const Slot& to) const { return IsBlockingPath(to.position - position); }
    static bool IsPathBlockedBetween(const Slot* origin, const Slot* destination); // also when one is missing
    static bool IsWallBetween(const Match3Game& game, IntVector2 origin, IntVector2 destination);
    // Some neighbour of these cells, not one of them, breaks from a match beside it.
    static bool HasNeighboursAffectedByMatchingSlots(const std::vector<Slot*>& matchingSlots);

    // ---- gravity
    bool canGenerateChip = false;
    bool isExitForFallingChip = false;
    std::vector<Slot*> portalDestinationSlots, jumpOriginSlots, jumpDestinationSlots;
    std::vector<Slot*> incomingGravitySlots;
    engine::Ref<PipeView> entrancePipe, exitPipe;
    int maxDistanceToEnd = 0; // the board updates low ones first: they make room
    bool isMaxDistanceToEndSet = false;

    // Where its contents can go, first choice first: straight, through portals, over gaps, diagonally. The
    // list is valid until the next call.
    const std::vector<MoveToSlot>& AllMoveToSlots();
    Slot* NextSlotToPushToWithoutSandflow();
    void FillIncomingGravitySlots(); // once the board is built, as is the next, and when walls have moved
    void SetMaxDistanceToEnd(int depth);
    void ApplySlotGravity();
    void MoveContentsToSlotByGravity(Slot& nextSlot, const MoveContentsToSlotParams& moveParams);
    // Something may still come into the cell with gravity.
    static bool IsReacheableByGeneratorOrChip(Slot* slot);
    static Chip* FirstReacheableChip(Slot* slot);

    // ---- generation
    GeneratorSettings generatorSettings;
    const GeneratorSetup* generatorSetup = nullptr;               // its fixed colours
    const GeneratorSlotSettings* generatorSlotSettings = nullptr; // its own weights
    int generatedFallingElements = 0;
    int createdChips = 0;                  // whatever they were
    std::vector<ItemColor> selectedColors; // of the last chips it made, oldest first
    int maxSelectedColorCount = 10;
    StatsToBottom statsToBottom;

    void GenerateChip();
    bool TryGenerateFallingChip();
    ItemColor ColorToIgnore() const; // the last two had it; Unknown if they differ

    // ---- events
    void OnUpdate(float deltaTime);
    void OnDestroySlot(const SharedDestroyParams& destroyParams);
    void OnDestroyNeighbourSlot(Slot& slotBeingDestroyed, const SharedDestroyParams& destroyParams);
    void AddToGoalsAtStart(Match3Goals& goals);
    void OnSlotComponentMadeAStartMove(const SlotStartMoveParams& startMoveParams);
    void OnSlotComponentMadeATransformChange(SlotComponent& component);
    void Wobble(const WobbleAnimationSettings* settings);

    // ---- looks; they follow the rules and never lead them
    LightSlotComponent* backLight = nullptr; // not among the components
    engine::Vec3 offsetPosition{0}, prevOffsetPosition{0}, offsetScale{1};
    PositionIntegrator positionIntegrator; // brings pushed pieces back

private:
    bool AnyLock(bool LockFlags::* flag) const {
        for (const Lock* lock : slotLocks)
            if (lock->*flag) return true;
        return false;
    }

    // Looks at this cell and those from which gravity leads here, until `look` has found what it wants.
    template <class Looker>
    bool SearchAgainstGravity(const Looker& look);
    template <class Looker>
    bool SearchAgainstGravity(const Looker& look, uint32_t search, int depth);
    void GenerateOrdinaryChip();
    Chip* CreateDrawnChip(const ChipCreateParams& drawn);
    ItemColor ColorThatMakesNoMatch();

    std::vector<SetLock*> setSlotLocks;
    std::vector<MoveToSlot> allMoveToSlots;
    std::vector<SlotComponent*> updatedComponents;
    uint32_t lastSearch = 0; // against gravity that came here, and how far it had come
    int lastSearchDepth = 0;
    mutable std::vector<Slot*> neigbourSlots;
    mutable bool isNeigbourSlotsListSet = false;
};

template <class T>
T* Slot::GetSlotComponent() const {
    if constexpr (std::is_same_v<std::remove_const_t<T>, Chip>) {
        return chip;
    } else {
        for (SlotComponent* component : components)
            if (component->kind == T::Kind) return static_cast<T*>(component);
        return nullptr;
    }
}

} // namespace ZVMatch3
