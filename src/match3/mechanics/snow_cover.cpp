/*
 * Snow of a single layer: a hit on its own slot or beside it ends in DestroyLayer(), unless the
 * handler filters it out, and that one hit takes the component off the board.
 */
#include "match3/mechanics/snow_cover.h"

#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/blockers.h"

namespace ZVMatch3 {

SnowCover::SnowCover()
    : SlotComponent(Kind, 110, Covering | SlotAnswers{.isDestroyedByMatchingNextTo = true}) {
    blockerLevel = 1;
}

SlotDestroyResolution SnowCover::OnDestroySlotComponent(const SharedDestroyParams& destroyParams) {
    // A tap is answered with Absorbed and leaves the snow whole.
    return destroyParams->isFromTap ? Resolution::Absorbed : DestroyLayer();
}

SlotDestroyResolution SnowCover::OnDestroyNeighbourSlotComponent(Slot&,
                                                                 const SharedDestroyParams& destroyParams) {
    return destroyParams->IsBombSparingNeighbours() ? Resolution::None : DestroyLayer();
}

SlotDestroyResolution SnowCover::DestroyLayer() {
    Match3Game& game = slot->game;
    // The effects come first, while the snow is still on its slot.
    game.Play(SFXType::SnowDestroy);
    game.particles.CreateParticles(*slot, PositionType::BubblesDestroy);
    slot->Wobble(&game.Settings().chipWobbleSettings);
    RemoveFromGame();
    return Resolution::LayerHit;
}

} // namespace ZVMatch3
