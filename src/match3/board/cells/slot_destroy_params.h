#pragma once

#include <memory>
#include <vector>

#include "core/player/match3_enums.h"
#include "match3/board/int_vector2.h"

namespace ZVMatch3 {

class Chip;
class Slot;
struct SwapParams;

// The answer of one component to one destruction of its cell.
struct SlotDestroyResolution {
    bool isDestroyed = false;                // it was destroyed, or lost a layer
    bool stopPropagation = false;            // the components below it are not touched
    bool isNeigbourDestroySuspended = false; // no neighbour of any cell of this destruction is hit
    bool isNeigbourDestroySuspendedForThisChipOnly = false; // nor is any of this cell
};

// Travels down one destruction (a match, a tap, the wave of a power-up, a hammer) through all its cells, says
// what caused it and collects what came of it. Actions that finish the destruction later keep it, so it is
// always made shared.
struct SlotDestroyParams {
    // ---- the cause
    bool isFromTap = false, isFromSwap = false, isHitByBomb = false;
    ChipType bombType = ChipType::Chip; // the power-up that hits
    float activationDelay = 0;          // seconds before a power-up that is hit fires
    // The first cell of the match, when it is one. Matches themselves are reused by the next search.
    Slot* firstSlotOfMatch = nullptr;
    bool isBombAllowingNeighbourDestroy = false; // a power-up whose hits count as matches next door
    bool isHavingCarpet = false;                 // destroyed cells get carpet
    bool isCreatingPowerupFromThisMatch = false; // plain chips fly into the new power-up
    bool isExplosion = false;
    IntVector2 explosionCentre;             // flying pieces are pushed away from it
    std::shared_ptr<SwapParams> swapParams; // the move that caused it, if any

    // ---- what came of it
    bool isNeigbourDestroySuspended = false; // the cause may set it too
    int goalsCollected = 0;                  // by blockers
    bool isRocketStopped = false;            // a pickup stopped the rocket that hit it
    // Of the cell being destroyed.
    int chipBlockersDestroyed = 0, chipsDestroyed = 0, scoreAdded = 0;
    std::vector<Chip*> chipsAvailableForPowerupCreateAnimation;
    std::vector<Slot*> slotsWithSuspendCheckNeighbor; // their neighbours are spared

    bool IsHitByRocket() const;
    bool IsFromSwapOrTap() const { return isFromTap || isFromSwap; }
    // A power-up's hit that spares the neighbours of its cells.
    bool IsBombSparingNeighbours() const { return isHitByBomb && !isBombAllowingNeighbourDestroy; }

    void StartSlot() { chipBlockersDestroyed = chipsDestroyed = scoreAdded = 0; }
    void EndSlot() { StartSlot(); }

    void AddChipForPowerupCreateAnimation(Chip* chip) {
        chipsAvailableForPowerupCreateAnimation.push_back(chip);
    }

    void AddSlotForSuspendedNeighbor(Slot* slot);
    bool IsNeigborDestraySuspended(const Slot* slot) const;
};
using SharedDestroyParams = std::shared_ptr<SlotDestroyParams>;

} // namespace ZVMatch3
