#pragma once

#include <cstdint>
#include <vector>

#include "engine/ref.h"
#include "match3/board/cells/slot_answers.h"
#include "match3/board/cells/slot_destroy_params.h"

namespace ZVMatch3 {

struct ChipTypeDef;
class Match3Game;
class Match3Goals;
class Slot;
class SlotComponent;
class SlotComponentBehavoiour;
class SlotComponentLock;
class TransformView;
struct WobbleAnimationSettings;

// Which class a component is of, without asking the compiler's type tables.
enum class ComponentKind : uint8_t {
    Chip,
    LightSlotComponent,
    WallBlocker,
    NetMatchOrDestroyNextToLock,
    IceBlocker,
    RockBlocker,
    SnowCover,
    BasketBlocker,
    BubblesPieceBlocker,
    SlotColorSlate,
    MagicHat,
    MagicHatBomb,
    GrowingElementChip,
    SlotBurriedElement,
    ConveyorBeltPlate,
    EmptyConveyorSpace,
    MonsterElementSlotComponent,
    MovingElement,
    Other, // of tests
};

struct SlotStartMoveParams {
    Slot* fromSlot = nullptr;
    Slot* toSlot = nullptr;
    SlotComponent* slotComponent = nullptr; // what started to move
};

struct MoveContentsToSlotParams {
    bool isFromPortal = false;
};

// Anything in a cell: a piece, a cover, a wall, a light. The board owns it for as long as it lives itself, so
// it can be pointed at even after its removal from the game; `Match3Board::New` makes one.
//
// Layers that only block and take hits are NetMatchOrDestroyNextToLock with properties of their own, as boxes
// are. A new kind is a row of answers, its place in the cell, and the events in which it differs:
//
//     class SnowCover : public SlotComponent {
//     public:
//         static constexpr ComponentKind Kind = ComponentKind::SnowCover;
//         SnowCover() : SlotComponent(Kind, 110, {.isSlotSwapSuspended = true, .isBlockingChip = true}) {
//             blockerLevel = 1;
//         }
//         SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams& destroyParams) override;
//     };
class SlotComponent {
public:
    SlotComponent(ComponentKind kind, int sortingOrder, const SlotAnswers& answers);
    virtual ~SlotComponent();
    SlotComponent(const SlotComponent&) = delete;
    SlotComponent& operator=(const SlotComponent&) = delete;

    const ComponentKind kind;
    int sortingOrder;     // a cell asks higher ones first; not to be changed while in a cell
    int blockerLevel = 0; // layers that count as an obstacle

    Slot* slot = nullptr;              // where it is; none while it is out of a cell
    Slot* lastConnectedSlot = nullptr; // where it is or was last
    bool isRemovedFromGame = false;

    const SlotAnswers& Answers() const { return answers; }
    // For answers that change: its cell hears of it at once.
    void SetAnswers(const SlotAnswers& changed);

    // When it last moved, in board time and steps.
    virtual float LastMoveTime() const { return 0; }
    virtual int64_t LastMoveFrameIndex() const { return 0; }

    // ---- goals
    virtual void AddToGoalsAtStart(Match3Goals&) {}
    virtual bool IsCompatibleWithPickupGoal(const ChipTypeDef&) const { return false; }

    // ---- events of its cell
    virtual void OnUpdate(float /*deltaTime*/) {}
    virtual void OnAddedToSlot(Slot&) {}
    virtual void OnRemovedFromSlot(Slot&) {}
    virtual void OnCreatedBySlot(Slot& /*toSlot*/) {} // by a generator: it comes in from outside
    virtual void OnMovedBySlotGravity(Slot& /*from*/, Slot& /*to*/, const MoveContentsToSlotParams&) {}
    virtual void OnSlotComponentMadeAStartMove(const SlotStartMoveParams&) {}
    virtual void OnSlotComponentMadeATransformChange(SlotComponent&) {} // what is drawn has moved
    virtual void Wobble(const WobbleAnimationSettings*) {}
    // The cell is destroyed, or one beside it.
    virtual SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams&) { return {}; }

    virtual SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& /*slotBeingDestroyed*/,
                                                                  const SharedDestroyParams&) {
        return {};
    }

    // ---- leaving
    void RemoveFromSlot(); // stays in the game: it flies, or moves to another cell
    // Out of its cell and for good, with its views, unless a lock protects these. The board frees it later.
    void RemoveFromGame();

    void AddLock(SlotComponentLock* lock);
    void RemoveLock(SlotComponentLock* lock);
    bool IsDestroySuspended() const; // by any lock
    bool IsRemoveFromGameDestroySuspended() const;

    // ---- what the player sees of it, if anything
    void Add(engine::Ref<SlotComponentBehavoiour> behaviour);

    template <class T>
    T* GetComponentBehaviour() const {
        for (const auto& behaviour : behaviours)
            if (T* found = dynamic_cast<T*>(behaviour.Get())) return found;
        return nullptr;
    }

    // The view that carries its place, scale and brightness; none on a board without views.
    TransformView* View() const { return view.Get(); }

    std::vector<engine::Ref<SlotComponentBehavoiour>> behaviours;

private:
    SlotAnswers answers;
    engine::Ref<TransformView> view; // the first among the behaviours
    std::vector<SlotComponentLock*> slotComponentLocks;
};

} // namespace ZVMatch3
