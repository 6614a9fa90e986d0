/*
 * Answers questions about a cell from its combined flags and its locks, and goes through the
 * components where a number is needed or it matters which of them speaks. An update lets gravity
 * act before the components. A hit walks the components until one stops it, and gathers its
 * results in the shared destroy parameters. Components can leave the cell during both, so these
 * loops run over a copy and skip whatever is no longer here.
 */
#include "match3/board/cells/slot.h"

#include <algorithm>
#include <array>
#include <cstddef>
#include <memory_resource>

#include "engine/callback.h"
#include "engine/lists.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/interfaces/board_listeners.h"
#include "match3/mechanics/collect_points_action.h"
#include "match3/mechanics/light_slot_component.h"

// What a cell answers, what it passes on to its components, and how it is destroyed.

namespace ZVMatch3 {

// ---- what may be done here

bool Slot::IsSwipeSuspendedTo(const Slot& to) const { return IsPathBlockedBetween(this, &to); }

// A generator also holds the belt while nothing in it is moved by gravity or takes up the cell,
// that is, while it still waits for a piece.
bool Slot::IsMoveByConveyorSuspended() const {
    return answers.isMoveByConveyorSuspended ||
           (canGenerateChip && !answers.isMovedByGravity && !answers.isPreventingOtherChipsToFallIntoSlot);
}

// The combined answers cannot tell who suspends gravity, so the components are asked one by one.
bool Slot::IsSlotGravitySuspendedByComponentOtherThan(const SlotComponent* component) const {
    return std::ranges::any_of(components, [&](const SlotComponent* other) {
        return other != component && other->Answers().isSlotGravitySuspended;
    });
}

bool Slot::CanAttachGrowingElement() const {
    return !IsAttachGrowingElementSuspended() && !IsDestroySuspended() && (chip || IsEmpty());
}

bool Slot::CanParticipateInDiscoBombAffectedArea(ItemColor itemColor, bool replaceWithBombs) const {
    return chip && chip->itemColor == itemColor && chip->CanFormColorMatches() &&
           !answers.IsAvailableForDiscoBombSuspended(replaceWithBombs) && !IsLockedForDiscoBomb();
}

bool Slot::CanBeTappedToActivate() const { return chip && chip->CanBeTappedToActivate(); }

bool Slot::HasCarpet() const { return game.board.carpet.HasCarpet(position); }

bool Slot::CanCarpetSpreadFromHere() const { return !IsBlockingCarpetSpread() && HasCarpet(); }

bool Slot::CanCarpetSpreadFromHereOrBeside() const {
    const auto& neighbours = NeigbourSlots();
    return CanCarpetSpreadFromHere() || std::ranges::any_of(neighbours, &Slot::CanCarpetSpreadFromHere);
}

bool Slot::IsCompatibleWithPickupGoal(const ChipTypeDef& chipTypeDef) const {
    return std::ranges::any_of(
               components,
               [&](const SlotComponent* each) { return each->IsCompatibleWithPickupGoal(chipTypeDef); }) ||
           game.board.burriedElements.IsCompatibleWithPickupGoal(*this, chipTypeDef) ||
           game.board.monsterElements.IsCompatibleWithPickupGoal(*this, chipTypeDef);
}

int Slot::TotalBlockerLevel() const {
    int total = 0;
    for (const SlotComponent* component : components) total += component->blockerLevel;
    return total;
}

// With a blocking layer of level 2 and another component of level 1 that is not isBlockingChip,
// this gives 2, TotalBlockerLevel 3 and MaxBlockerLevel 2.
int Slot::TotalBlockerLevelForFalling() const {
    int total = 0;
    for (const SlotComponent* component : components)
        if (component->Answers().isBlockingChip) total += component->blockerLevel;
    return total;
}

int Slot::MaxBlockerLevel() const {
    int most = 0;
    for (const SlotComponent* component : components) most = std::max(most, component->blockerLevel);
    return most;
}

// A cell without blockers counts as one layer, so a single claim uses it up. At level 2 with one
// claim, 2 > 1 leaves a layer for another action; with two claims, 2 > 2 is false.
bool Slot::IsDestroyable() const {
    return !IsDestroySuspended() && std::max(MaxBlockerLevel(), 1) > IsAboutToBeDestroyedLocksCount();
}

float Slot::LastMoveTime() const { return chip ? chip->LastMoveTime() : 0; }
int64_t Slot::LastMoveFrameIndex() const { return chip ? chip->LastMoveFrameIndex() : 0; }

// ---- where it is

engine::Vec2 Slot::NormalizedPositionWithinBoard() const {
    const IntVector2 size = game.board.size;
    // Converted before the division, which would otherwise drop the fraction: column 3 of 9 gives
    // 0.33. The last column gives 8/9, so 1 is not reached.
    return {float(position.x) / float(size.x), float(position.y) / float(size.y)};
}

engine::Vec3 Slot::LocalPositionOfCenter() const { return game.LocalPositionOfCenter(position); }

// Built on the first call and kept, so the cells around must exist by then; one added later would
// not be found.
const std::vector<Slot*>& Slot::NeigbourSlots() const {
    if (!isNeigbourSlotsListSet)
        for (IntVector2 side : {IntVector2::left, IntVector2::down, IntVector2::up, IntVector2::right})
            if (Slot* neighbour = game.GetSlot(position + side)) neigbourSlots.push_back(neighbour);
    isNeigbourSlotsListSet = true;
    return neigbourSlots;
}

bool Slot::IsPathBlockedBetween(const Slot* origin, const Slot* destination) {
    return !origin || !destination || origin->IsBlockingPassTo(*destination) ||
           destination->IsBlockingPassTo(*origin);
}

// Either cell may carry the wall. From (2,3) to (3,3) the first is asked about (1,0), its right
// side, and the second about (-1,0), its left side. A missing cell blocks nothing here, unlike in
// IsPathBlockedBetween.
bool Slot::IsWallBetween(const Match3Game& game, IntVector2 origin, IntVector2 destination) {
    const Slot* from = game.GetSlot(origin);
    const Slot* to = game.GetSlot(destination);
    return (from && from->IsBlockingPath(destination - origin)) ||
           (to && to->IsBlockingPath(origin - destination));
}

bool Slot::HasNeighboursAffectedByMatchingSlots(const std::vector<Slot*>& matchingSlots) {
    for (const Slot* slot : matchingSlots)
        for (Slot* neighbour : slot->NeigbourSlots())
            if (neighbour->IsDestroyedByMatchingNextTo() && !engine::Contains(matchingSlots, neighbour))
                return true;
    return false;
}

// ---- events

void Slot::OnUpdate(float deltaTime) {
    if (backLight && !backLight->Answers().isIdle) backLight->OnUpdate(deltaTime);
    ApplySlotGravity();
    // Asked after gravity, which may have changed what lies in the cell.
    if (answers.isIdle) return;
    // Pieces leave during their update, and others come.
    updatedComponents = components;
    // What has left is skipped; what comes in during the loop is not in the copy and waits for the
    // next update.
    for (SlotComponent* component : updatedComponents)
        if (component->slot == this) component->OnUpdate(deltaTime);
}

void Slot::AddToGoalsAtStart(Match3Goals& goals) {
    for (SlotComponent* component : components) component->AddToGoalsAtStart(goals);
}

void Slot::OnSlotComponentMadeAStartMove(const SlotStartMoveParams& startMoveParams) {
    for (SlotComponent* component : components) component->OnSlotComponentMadeAStartMove(startMoveParams);
}

void Slot::OnSlotComponentMadeATransformChange(SlotComponent& changed) {
    if (!changed.View()) return; // then there is nothing to follow
    for (SlotComponent* component : components) component->OnSlotComponentMadeATransformChange(changed);
}

void Slot::Wobble(const WobbleAnimationSettings* settings) {
    for (SlotComponent* component : components) component->Wobble(settings);
}

// ---- destruction

namespace {

// The components as they are now, without an allocation: they leave while they are asked, also by what
// another one sets off.
class ComponentsNow {
public:
    explicit ComponentsNow(const std::vector<SlotComponent*>& now)
        : components(now.begin(), now.end(), &memory) {}
    auto begin() const { return components.begin(); }
    auto end() const { return components.end(); }

private:
    std::array<std::byte, 256> bytes;
    // Has to stand between the two others, because members are built in order and destroyed in
    // reverse: the list needs the resource, and the resource needs the bytes. With pointers of 8
    // bytes the buffer holds 32 components; beyond that the resource turns to the heap.
    std::pmr::monotonic_buffer_resource memory{bytes.data(), bytes.size()};
    std::pmr::vector<SlotComponent*> components;
};

} // namespace

void Slot::OnDestroySlot(const SharedDestroyParams& destroyParams) {
    if (IsDestroySuspended()) return;
    SlotDestroyParams& params = *destroyParams;
    params.StartSlot();
    bool isStopped = false, areNeighboursSpared = false;
    for (SlotComponent* component : ComponentsNow(components)) {
        if (component->slot != this) continue;
        // Read before the hit, which may change the answers.
        const bool wasBlockingChip = component->Answers().isBlockingChip;
        const bool isChip = component->kind == ComponentKind::Chip;
        if (isChip) engine::Call(BoardListeners::Instance().chipHit, *static_cast<Chip*>(component));

        const SlotDestroyResolution resolution = component->OnDestroySlotComponent(destroyParams);
        if (resolution.isDestroyed) {
            params.chipsDestroyed += isChip;
            params.chipBlockersDestroyed += wasBlockingChip;
        }
        // This one stays set in the shared parameters; the flag below concerns just this cell.
        params.isNeigbourDestroySuspended |= resolution.isNeigbourDestroySuspended;
        areNeighboursSpared |= resolution.isNeigbourDestroySuspendedForThisChipOnly;
        isStopped = resolution.stopPropagation;
        if (isStopped) break;
    }
    CollectPointsAction::OnSlotDestroy(*this, destroyParams);
    params.EndSlot();
    // A hit that was stopped lays no carpet; in a cell without components nothing can stop it.
    if (!isStopped && params.isHavingCarpet) game.board.carpet.AddCarpetFromGame(position);
    if (areNeighboursSpared) params.AddSlotForSuspendedNeighbor(this);
}

// Of the resolution only stopPropagation counts here: it keeps the components further back from
// hearing of the hit.
void Slot::OnDestroyNeighbourSlot(Slot& slotBeingDestroyed, const SharedDestroyParams& destroyParams) {
    for (SlotComponent* component : ComponentsNow(components))
        if (component->slot == this &&
            component->OnDestroyNeighbourSlotComponent(slotBeingDestroyed, destroyParams).stopPropagation)
            return;
}

} // namespace ZVMatch3
