/*
 * Helpers that blockers call when they are hit or moved: they credit goals, choose the result of a
 * final hit and keep the blocker's view in step with its state.
 */
#include "match3/mechanics/blockers.h"

#include <algorithm>

#include "match3/board/game/match3_game.h"
#include "match3/board/interfaces/piece_views.h"

namespace ZVMatch3 {

void CollectBlockerGoal(Slot& at, ChipType chipType, const SharedDestroyParams& destroyParams) {
    GoalBase* goal = at.game.goals.GetActiveGoal({chipType, ItemColor::Unknown});
    if (!goal) return;
    // Counted only when an active goal is found, so a hit without one leaves the shared parameters
    // as they were.
    destroyParams->goalsCollected++;
    at.game.OnPickupGoal({goal, destroyParams});
}

SlotDestroyResolution LastLayerHit(const Slot& at, bool canFallthroughPickup) {
    const Chip* chip = at.GetSlotComponent<Chip>();
    return canFallthroughPickup && chip && chip->IsPickupElement() ? Resolution::FallThrough
                                                                   : Resolution::LayerHit;
}

void ShowLayers(const SlotComponent& blocker) {
    if (auto* view = blocker.GetComponentBehaviour<MultiLayerItemView>())
        view->SetLayerIndex(std::max(blocker.blockerLevel - 1, 0));
}

void FollowView(const SlotComponent& blocker, const SlotComponent* piece) {
    if (!blocker.slot || !blocker.View() || !piece || !piece->View()) return;
    blocker.View()->SetLocalPosition(piece->View()->LocalPosition());
    blocker.View()->SetSlotOffsetPosition(blocker.slot->offsetPosition);
}

} // namespace ZVMatch3
