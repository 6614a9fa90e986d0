/*
 * Covers a piece with layers of ice that direct hits take away one at a time. The ice sits in the
 * same cell as its piece and keeps its view tied to it, both on update and whenever a component of
 * the cell moves. When the last layer breaks, the ice removes itself and leaves the piece behind.
 */
#include "match3/mechanics/ice_blocker.h"

#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/blockers.h"

namespace ZVMatch3 {

IceBlocker::IceBlocker(int level)
    : SlotComponent(Kind, 20,
                    {.isSlotSwapSuspended = true,
                     .isAvailableForDiscoBombWithBombsSuspended = true,
                     .isAttachGrowingElementSuspended = true,
                     .isPowerupReplacementSuspended = true,
                     .isBlockingChip = true,
                     .isMovedByGravity = true,
                     .isMovingWithConveyor = true,
                     .isIdle = true}) {
    blockerLevel = level;
}

void IceBlocker::Init(engine::Ref<IceView> view) {
    iceBehaviour = view;
    // Before the ice has a cell, only the view is stored; OnUpdate sets it up later.
    if (view && slot) view->Init(slot->GetSlotComponent<Chip>(), blockerLevel);
}

void IceBlocker::OnUpdate(float deltaTime) {
    wobbleAnimation.Update(deltaTime);
    const Chip* chip = slot->GetSlotComponent<Chip>();
    // The piece under the ice can change, so the view is compared with it each time.
    if (iceBehaviour) iceBehaviour->TryInitIfDifferent(chip, blockerLevel);
    FollowView(*this, chip);
}

void IceBlocker::OnSlotComponentMadeATransformChange(SlotComponent& component) {
    // Follows at once, without waiting for the next update.
    FollowView(*this, &component);
}

void IceBlocker::Wobble(const WobbleAnimationSettings* settings) {
    if (settings) wobbleAnimation.Init(settings, View());
}

SlotDestroyResolution IceBlocker::OnDestroySlotComponent(const SharedDestroyParams& destroyParams) {
    if (destroyParams->isFromTap) return Resolution::Absorbed;
    Slot& at = *slot;
    Match3Game& game = at.game;
    // Level 2 goes to 1 and the view is set up again for one layer; the next hit goes to 0 and
    // removes the ice.
    blockerLevel--;
    game.Play(SFXType::BreakIce);
    game.particles.CreateParticles(at.LocalPositionOfCenter(), PositionType::BoxDestroy, ChipType::IceOnChip,
                                   ItemColor::Unknown);
    at.Wobble(&game.Settings().chipWobbleSettings);

    const Chip* chip = at.GetSlotComponent<Chip>();
    if (blockerLevel > 0) {
        if (iceBehaviour) iceBehaviour->Init(chip, blockerLevel);
        return Resolution::LayerHit;
    }
    // The view plays its end before RemoveFromGame, while the ice is still in its cell.
    if (iceBehaviour) iceBehaviour->DoOnDestroy(chip);
    RemoveFromGame();
    return Resolution::LayerHit;
}

SlotDestroyResolution IceBlocker::OnDestroyNeighbourSlotComponent(Slot&, const SharedDestroyParams&) {
    // No kind of hit next to it costs a layer.
    return Resolution::Shield;
}

} // namespace ZVMatch3
