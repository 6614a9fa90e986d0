/*
 * Keeps a rock in a cell until its layers are broken. While more than one is left only a
 * power-up's hit on the cell breaks one; the last also yields to other hits on the cell and to
 * matches beside it. Both ways in end in DestroyLayer, which reports to goals and points and
 * removes the rock at 0. Some rocks also stop the spread of bubbles.
 */
#include "match3/mechanics/rock_blocker.h"

#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/blockers.h"
#include "match3/mechanics/bubbles.h"
#include "match3/mechanics/collect_points_action.h"

namespace ZVMatch3 {

RockBlocker::RockBlocker(const InitArguments& arguments)
    : SlotComponent(
          Kind, arguments.sortingOrder,
          Covering | SlotAnswers{.isPreventingOtherChipsToFallIntoSlot = true, .isMovingWithConveyor = true}),
      cancelsSnow(arguments.cancelsSnow) {
    // Level 0 is a rock with one layer, level 2 one with three.
    blockerLevel = arguments.level + 1;
}

void RockBlocker::AddToGoalsAtStart(Match3Goals& goals) {
    goals.GetChipTypeCounter({ChipType::RockBlocker, ItemColor::Unknown}).countAtStart += blockerLevel;
}

bool RockBlocker::IsCompatibleWithPickupGoal(const ChipTypeDef& chipTypeDef) const {
    return chipTypeDef.chipType == ChipType::RockBlocker;
}

void RockBlocker::OnUpdate(float deltaTime) { wobbleAnimation.Update(deltaTime); }

void RockBlocker::Wobble(const WobbleAnimationSettings* settings) {
    if (settings) wobbleAnimation.Init(settings, View());
}

void RockBlocker::CancelSnow(Slot& at) const {
    const auto& bubbles = at.game.board.bubblesBoardComponent;
    // A board may have no bubbles, and then there is nothing to stop.
    if (cancelsSnow && bubbles) bubbles->CancelSpread();
}

SlotDestroyResolution RockBlocker::OnDestroySlotComponent(const SharedDestroyParams& destroyParams) {
    // Asked before the tap, so a tap on a thick rock also ends here. No layer breaks, yet the hit
    // stops the bubbles.
    if (blockerLevel > 1 && !destroyParams->isHitByBomb) {
        CancelSnow(*slot);
        return Resolution::CountedOnly;
    }
    return destroyParams->isFromTap ? Resolution::Absorbed : DestroyLayer(destroyParams);
}

SlotDestroyResolution RockBlocker::OnDestroyNeighbourSlotComponent(Slot&,
                                                                   const SharedDestroyParams& destroyParams) {
    // Comes before the question about bombs: beside a thick rock each hit is shielded, whatever
    // caused it.
    if (blockerLevel > 1) return Resolution::Shield;
    return destroyParams->IsBombSparingNeighbours() ? Resolution::None : DestroyLayer(destroyParams);
}

SlotDestroyResolution RockBlocker::DestroyLayer(const SharedDestroyParams& destroyParams) {
    Slot& at = *slot;
    Match3Game& game = at.game;
    CollectBlockerGoal(at, ChipType::RockBlocker, destroyParams);
    blockerLevel--;
    // Gets the layers left after the hit: 1 for a rock that had 2.
    game.Play(SFXType::RockBreak, blockerLevel);
    ShowLayers(*this);
    game.particles.CreateParticles(at.LocalPositionOfCenter(), PositionType::BoxDestroy,
                                   ChipType::RockBlocker, ItemColor::Unknown);
    at.Wobble(&game.Settings().chipWobbleSettings);
    CollectPointsAction::OnBlockerDestroy(&at, destroyParams);
    if (blockerLevel < 1) {
        CancelSnow(at);
        RemoveFromGame();
    }
    return Resolution::LayerHit;
}

} // namespace ZVMatch3
