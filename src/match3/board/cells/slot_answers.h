#pragma once

#include <bit>
#include <cstdint>

#include "match3/board/int_vector2.h"

namespace ZVMatch3 {

// What a component answers to the questions of its cell. Most kinds are one row:
//
//     constexpr SlotAnswers Answers{.isSlotSwapSuspended = true, .isBlockingChip = true};
//
// All flags fill one word, so that a cell keeps the answers of everything in it combined and a question costs
// a single test, however much lies in the cell.
struct SlotAnswers {
    // ---- what may be done with the cell
    bool isSlotSwapSuspended : 1 = false;
    bool isSlotTapSuspended : 1 = false;
    bool isSlotMatchingSuspended : 1 = false;
    bool isSlotGravitySuspended : 1 = false; // what is in it stays
    bool isPlaceBubbleSuspended : 1 = false;
    bool isMoveIntoSlotSuspended : 1 = false;
    bool isMoveByConveyorSuspended : 1 = false; // holds the whole belt
    bool isAvailableForDiscoBombSuspended : 1 = false;
    bool isAvailableForDiscoBombWithBombsSuspended : 1 = false; // when it turns pieces into power-ups
    bool isAttachGrowingElementSuspended : 1 = false;
    bool isPowerupReplacementSuspended : 1 = false;
    bool isCreatePowerupWithThisSlotSuspended : 1 = false;
    // ---- what the component is to the others in the cell and around it
    bool isBlockingChip : 1 = false; // counts as an obstacle when it is destroyed
    bool isBlockingBurriedElement : 1 = false;
    bool isBlockingCarpetSpread : 1 = false;
    bool isPreventingGravity : 1 = false;                  // nothing comes through from above
    bool isPreventingOtherChipsToFallIntoSlot : 1 = false; // the cell is taken
    bool isPreventingReplaceByOtherChips : 1 = false;
    bool isDestroyedByMatchingNextTo : 1 = false; // hints and previews go by it, the damage does not
    bool canReactWithBomb : 1 = false;
    // ---- how it moves
    bool isMoving : 1 = false;
    bool isMovedByGravity : 1 = false;
    bool isMovingWithConveyor : 1 = false;
    bool isMovingElementRequired : 1 = false; // it needs a carrier to fall
    // ---- walls
    bool isBlockingUp : 1 = false, isBlockingDown : 1 = false;
    bool isBlockingLeft : 1 = false, isBlockingRight : 1 = false;
    // ---- updates
    // It has none to do now. Unlike the others, a cell answers so only if all in it do, and then skips them.
    bool isIdle : 1 = false;
    uint32_t unused : 3 = 0; // fills the word, which is combined as a whole

    constexpr bool IsBlockingDirection(IntVector2 d) const {
        return (d.y == 1 && isBlockingUp) || (d.y == -1 && isBlockingDown) || (d.x == -1 && isBlockingLeft) ||
               (d.x == 1 && isBlockingRight);
    }

    constexpr bool IsAvailableForDiscoBombSuspended(bool replaceWithBombs) const {
        return replaceWithBombs ? isAvailableForDiscoBombWithBombsSuspended
                                : isAvailableForDiscoBombSuspended;
    }

    SlotAnswers& operator|=(const SlotAnswers& o) {
        return *this =
                   std::bit_cast<SlotAnswers>(std::bit_cast<uint32_t>(*this) | std::bit_cast<uint32_t>(o));
    }
    friend SlotAnswers operator|(SlotAnswers a, const SlotAnswers& b) { return a |= b; }
    bool operator==(const SlotAnswers& o) const {
        return std::bit_cast<uint32_t>(*this) == std::bit_cast<uint32_t>(o);
    }
};
static_assert(sizeof(SlotAnswers) == sizeof(uint32_t));

// Nothing moves, grows or falls into the cell, out of it or through it. Most obstacles begin with it:
// `Fixed | SlotAnswers{.isBlockingChip = true}`.
inline constexpr SlotAnswers Fixed{.isSlotSwapSuspended = true,
                                   .isSlotGravitySuspended = true,
                                   .isPlaceBubbleSuspended = true,
                                   .isMoveIntoSlotSuspended = true,
                                   .isAttachGrowingElementSuspended = true,
                                   .isPreventingGravity = true};

} // namespace ZVMatch3
