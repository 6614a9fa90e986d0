/*
 * A blocker that wraps the piece in its cell, moves with it and loses one layer for each hit that
 * counts. Hits on its own cell and beside it both lead to DestroyLayer, which removes the basket
 * when no layer is left. Its view copies the position of what carries it, on every update and
 * whenever a component reports a change of its transform.
 */
#include "match3/mechanics/basket_blocker.h"

#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/blockers.h"
#include "match3/mechanics/light_slot_component.h"
#include "match3/mechanics/moving_element.h"

namespace ZVMatch3 {

BasketBlocker::BasketBlocker(int level)
    : SlotComponent(Kind, 30,
                    {.isSlotSwapSuspended = true,
                     .isSlotMatchingSuspended = true,
                     .isMoveIntoSlotSuspended = true,
                     .isAvailableForDiscoBombSuspended = true,
                     .isAvailableForDiscoBombWithBombsSuspended = true,
                     .isAttachGrowingElementSuspended = true,
                     .isPowerupReplacementSuspended = true,
                     .isBlockingChip = true,
                     .isDestroyedByMatchingNextTo = true,
                     .isMovedByGravity = true,
                     .isMovingWithConveyor = true,
                     .isMovingElementRequired = true,
                     .isIdle = true}) {
    blockerLevel = level;
}

void BasketBlocker::OnUpdate(float) {
    // The chip comes first; a moving element is looked for only in a cell without one. With
    // neither, FollowView gets null and leaves the view where it is.
    const SlotComponent* carrier = slot->GetSlotComponent<Chip>();
    if (!carrier) carrier = slot->GetSlotComponent<MovingElement>();
    FollowView(*this, carrier);
}

void BasketBlocker::OnSlotComponentMadeAStartMove(const SlotStartMoveParams& moveParams) {
    // The light goes to the cell being left, if that cell has a back light.
    if (!moveParams.fromSlot->backLight) return;
    const Match3Settings& settings = slot->game.Settings();
    moveParams.fromSlot->backLight->AddLightWithDuration(settings.lightSlotSettings.maxIntensity,
                                                         settings.basketBlockerSettings.lightDuration);
}

void BasketBlocker::OnSlotComponentMadeATransformChange(SlotComponent& component) {
    FollowView(*this, &component);
}

SlotDestroyResolution BasketBlocker::OnDestroySlotComponent(const SharedDestroyParams& destroyParams) {
    // A tap is used up here and costs no layer.
    return destroyParams->isFromTap ? Resolution::Absorbed : DestroyLayer();
}

SlotDestroyResolution
BasketBlocker::OnDestroyNeighbourSlotComponent(Slot&, const SharedDestroyParams& destroyParams) {
    return destroyParams->IsBombSparingNeighbours() ? Resolution::None : DestroyLayer();
}

SlotDestroyResolution BasketBlocker::DestroyLayer() {
    // Held in a local, because the cell is still needed after RemoveFromGame.
    Slot& at = *slot;
    Match3Game& game = at.game;
    // The sound takes the level before the hit. From 2, it plays with 2 and one layer stays; the
    // next hit plays with 1, reaches 0 and removes the basket.
    game.Play(SFXType::ChocolateBreak, blockerLevel);
    blockerLevel--;
    ShowLayers(*this);
    game.particles.CreateParticles(at.LocalPositionOfCenter(), PositionType::BoxDestroy,
                                   ChipType::BasketBlocker, ItemColor::Unknown);
    if (blockerLevel > 0) return Resolution::LayerHit;
    RemoveFromGame();
    return LastLayerHit(at);
}

} // namespace ZVMatch3
