#pragma once

#include "core/player/match3_enums.h"
#include "match3/board/cells/slot_component.h"

// What obstacles have in common.

namespace ZVMatch3 {

// Of what fills or covers its whole cell: what lies below is out of reach.
inline const SlotAnswers Covering = Fixed | SlotAnswers{.isSlotMatchingSuspended = true,
                                                        .isAvailableForDiscoBombSuspended = true,
                                                        .isAvailableForDiscoBombWithBombsSuspended = true,
                                                        .isPowerupReplacementSuspended = true,
                                                        .isBlockingChip = true,
                                                        .isBlockingBurriedElement = true,
                                                        .isBlockingCarpetSpread = true,
                                                        .isIdle = true};

// What they answer when their cell is hit, or one beside it.
namespace Resolution {
inline constexpr SlotDestroyResolution None;
inline constexpr SlotDestroyResolution Shield{.stopPropagation = true};
inline constexpr SlotDestroyResolution Absorbed{.isDestroyed = true, .stopPropagation = true};
inline constexpr SlotDestroyResolution LayerHit{
    .isDestroyed = true, .stopPropagation = true, .isNeigbourDestroySuspendedForThisChipOnly = true};
// The same hit takes what lies below.
inline constexpr SlotDestroyResolution FallThrough{.isDestroyed = true,
                                                   .isNeigbourDestroySuspendedForThisChipOnly = true};
inline constexpr SlotDestroyResolution CountedOnly{.isDestroyed = true};
} // namespace Resolution

// One item for the open goal of that kind, if there is one.
void CollectBlockerGoal(Slot& at, ChipType chipType, const SharedDestroyParams& destroyParams);

// The last hit of a cover takes it off a pickup, and the pickup too.
SlotDestroyResolution LastLayerHit(const Slot& at, bool canFallthroughPickup = true);

// Shows as many layers as the blocker has left.
void ShowLayers(const SlotComponent& blocker);
// Puts the blocker's view where that of the piece below it is.
void FollowView(const SlotComponent& blocker, const SlotComponent* piece);

} // namespace ZVMatch3
