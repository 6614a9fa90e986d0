/*
 * Lists the ways to fire a single power-up and scores them by the cells they would hit. Fill works
 * on power-ups that lie on the board; CreatePotentialActivations assumes one in a given cell, so
 * that a power-up yet to be made can be rated by the same GetActionScore.
 */
#include "match3/board/moves/powerup_activations.h"

#include <algorithm>

#include "match3/board/game/board_geometry.h"
#include "match3/board/goals/match3_goals.h"
#include "match3/board/pieces/chip.h"

namespace ZVMatch3 {
namespace {

bool CanAct(const Slot& slot) {
    return !slot.IsSlotGravitySuspended() && !slot.IsSlotSwapSuspended() && !slot.IsSlotMatchingSuspended();
}

// What a power-up can be swapped into to fire alone.
bool IsValidSpace(const Slot& slot) {
    const Chip* chip = slot.GetSlotComponent<Chip>();
    return !(chip && chip->IsPowerup()) && CanAct(slot);
}

} // namespace

void PowerupActivations::Fill(const BoardGeometry& geometry) {
    powerups.clear();
    for (Slot* slot : geometry.board.slots) {
        const Chip* chip = slot ? slot->GetSlotComponent<Chip>() : nullptr;
        // Disco balls are left to PowerupCombines, which pairs them with a neighbour.
        if (!chip || !chip->IsPowerup() || chip->chipType == ChipType::DiscoBall || !CanAct(*slot)) continue;
        powerups.push_back({slot, chip->chipType});
        for (Slot* neighbour : slot->NeigbourSlots())
            if (IsValidSpace(*neighbour) && !Slot::IsPathBlockedBetween(slot, neighbour))
                powerups.push_back({slot, chip->chipType, neighbour});
    }
}

std::vector<PowerupActivations::PowerupActivation>
PowerupActivations::CreatePotentialActivations(ChipType chipType, Slot& slot) {
    std::vector<PowerupActivation> activations{{&slot, chipType}};
    for (Slot* neighbour : slot.NeigbourSlots())
        if (IsValidSpace(*neighbour)) activations.push_back({&slot, chipType, neighbour});
    return activations;
}

ActionScore PowerupActivations::PowerupActivation::GetActionScore(BoardGeometry& geometry,
                                                                  Match3Goals& goals) const {
    // A swapped power-up fires from the cell it lands in, a tapped one from its own.
    const std::vector<Slot*>& hits =
        geometry.GetAreaOfEffect(powerupType, (exchangeSlot ? exchangeSlot : powerupSlot)->position);
    const bool hasCarpet = std::ranges::any_of(hits, &Slot::CanCarpetSpreadFromHere);
    // A missile hits one target beyond its area.
    ActionScore score{.goalsCount = powerupType == ChipType::SeekingMissle};
    // The piece in the exchange cell trades places with the power-up before the blast, so these
    // two cells are scored as a switched pair.
    for (Slot* slot : hits)
        score += slot == exchangeSlot
                     ? goals.ActionScoreForDestroyingSwitchingSlots(slot, powerupSlot, hasCarpet)
                     : goals.ActionScoreForDestroyingSlot(slot, hasCarpet);
    return score;
}

} // namespace ZVMatch3
