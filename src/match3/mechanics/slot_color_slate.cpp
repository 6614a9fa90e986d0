/*
 * Wears a slate down hit by hit and, with its last layer, counts it for the goal and tells the
 * buried elements that the cell is open.
 */
#include "match3/mechanics/slot_color_slate.h"

#include "match3/board/game/match3_game.h"
#include "match3/mechanics/blockers.h"

namespace ZVMatch3 {

SlotColorSlate::SlotColorSlate(int level)
    : SlotComponent(Kind, 5,
                    {.isBlockingBurriedElement = true, .isBlockingCarpetSpread = true, .isIdle = true}) {
    blockerLevel = level;
}

void SlotColorSlate::AddToGoalsAtStart(Match3Goals& goals) {
    goals.GetChipTypeCounter({ChipType::PickupGrass, ItemColor::Unknown}).countAtStart++;
}

bool SlotColorSlate::IsCompatibleWithPickupGoal(const ChipTypeDef& chipTypeDef) const {
    return blockerLevel > 0 && chipTypeDef.chipType == ChipType::PickupGrass;
}

SlotDestroyResolution SlotColorSlate::OnDestroySlotComponent(const SharedDestroyParams& destroyParams) {
    if (blockerLevel < 1) return Resolution::None;
    DestroyLayer(destroyParams);
    // Also returned for the hit that breaks the last layer.
    return Resolution::Absorbed;
}

void SlotColorSlate::DestroyLayer(const SharedDestroyParams& destroyParams) {
    Slot& at = *slot;
    Match3Game& game = at.game;
    BurriedElements& burriedElements = game.board.burriedElements;
    // Over a buried element a level of 3 becomes 2; elsewhere it drops to 0 at once.
    blockerLevel = burriedElements.ContainsPosition(at.position) ? blockerLevel - 1 : 0;
    ShowLayers(*this);
    if (blockerLevel > 0)
        game.particles.CreateParticles(at.LocalPositionOfCenter(), PositionType::BoxDestroy,
                                       ChipType::PickupGrass, ItemColor::Unknown);
    game.Play(SFXType::BreakColorSlate, blockerLevel);
    if (blockerLevel > 0) return;
    // The order matters: the goal is collected while the slate is still in the game, and the
    // buried elements are told only after it has gone, as it blocks them while present.
    CollectBlockerGoal(at, ChipType::PickupGrass, destroyParams);
    RemoveFromGame();
    burriedElements.OnSlateDestroyed(at, destroyParams);
}

} // namespace ZVMatch3
