/*
 * Bubbles burst at a single hit, and the board component grows a new one after a move that burst
 * none. A burst sets a flag on that component; Update takes the decision once the board has
 * settled, by comparing the count of user moves with the count at the last decision.
 * OnUserMadeMove closes a move early when no bubble is left or none has room to grow.
 */
#include "match3/mechanics/bubbles.h"

#include <algorithm>

#include "match3/board/game/match3_game.h"
#include "match3/mechanics/blockers.h"

namespace ZVMatch3 {

BubblesPieceBlocker::BubblesPieceBlocker()
    : SlotComponent(Kind, 150, Covering | SlotAnswers{.isDestroyedByMatchingNextTo = true}) {
    blockerLevel = 1;
}

SlotDestroyResolution BubblesPieceBlocker::OnDestroySlotComponent(const SharedDestroyParams&) {
    return Burst();
}

SlotDestroyResolution
BubblesPieceBlocker::OnDestroyNeighbourSlotComponent(Slot&, const SharedDestroyParams& destroyParams) {
    return destroyParams->IsBombSparingNeighbours() ? Resolution::None : Burst();
}

SlotDestroyResolution BubblesPieceBlocker::Burst() {
    Match3Game& game = slot->game;
    // Without a board component the bubble still bursts, but nothing records it.
    if (game.board.bubblesBoardComponent) game.board.bubblesBoardComponent->OnBubbleBurst();
    game.particles.CreateParticles(*slot, PositionType::BubblesDestroy);
    game.Play(SFXType::SnowDestroy);
    RemoveFromGame();
    return Resolution::LayerHit;
}

// ---- the spread

namespace {

bool HasBubble(const Slot* slot) { return slot->GetSlotComponent<BubblesPieceBlocker>(); }

bool CanTakeBubble(const Slot& slot) {
    return !slot.IsSlotGravitySuspended() && !slot.IsSlotSwapSuspended() && !slot.IsDestroySuspended() &&
           !slot.IsPlaceBubbleSuspended();
}

} // namespace

// Most boards never have any, so that they are looked for only once.
bool BubblesBoardComponent::IsCleared() {
    const auto& slots = game->board.sortedSlotsUpdateList;
    if (!isCleared) isCleared = std::ranges::none_of(slots, HasBubble);
    return isCleared;
}

bool BubblesBoardComponent::IsSpreadPending() const {
    // With 4 stored and 5 moves made, a spread is pending; CancelSpread stores 5 and so closes it.
    return movesCountWhenTookAction < game->board.userMovesCount;
}

bool BubblesBoardComponent::IsWaitingForBubblesToBurst() {
    return IsSpreadPending() && !isAnyBubbleBurst && !IsCleared();
}

void BubblesBoardComponent::CancelSpread() { movesCountWhenTookAction = game->board.userMovesCount; }

const std::vector<Slot*>& BubblesBoardComponent::SlotsWhereCanPlaceNewBubble() {
    slotsWhereCanPlaceNewBubble.clear();
    for (const Slot* slot : game->board.sortedSlotsUpdateList) {
        if (!HasBubble(slot)) continue;
        // A cell beside two bubbles is entered twice: next to one candidate with a single entry,
        // it holds two of the three entries that Update draws from.
        for (Slot* neighbour : slot->NeigbourSlots())
            if (CanTakeBubble(*neighbour)) slotsWhereCanPlaceNewBubble.push_back(neighbour);
    }
    return slotsWhereCanPlaceNewBubble;
}

void BubblesBoardComponent::OnUserMadeMove() {
    if (IsCleared()) return CancelSpread();
    if (!SlotsWhereCanPlaceNewBubble().empty()) return; // decided when all has settled
    CancelSpread();
    isAnyBubbleBurst = false;
}

void BubblesBoardComponent::Update(float) {
    // Returning here keeps the spread pending, so the next update tries again.
    if (!IsSpreadPending() || game->IsBubblesSuspended() || !game->IsBoardFullySettled()) return;
    // Closed before the outcome is known, so that a decision isn't repeated. If the count went
    // from 4 to 6 in the meantime, both moves share one spread.
    CancelSpread();
    const bool hasBurst = std::exchange(isAnyBubbleBurst, false);
    if (hasBurst) return;
    const auto& candidates = SlotsWhereCanPlaceNewBubble();
    if (candidates.empty()) return;
    Slot* grown = engine::OneOf(candidates, game->board.randomProvider);
    game->AddBubblesToSlot(*grown);
    game->particles.CreateParticles(*grown, PositionType::BubblesCreate);
    game->Play(SFXType::SnowCreate);
}

} // namespace ZVMatch3
