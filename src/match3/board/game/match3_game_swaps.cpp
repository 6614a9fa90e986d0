/*
 * Takes the player's swipes and taps, checks whether the cells allow them, books them in the
 * game's statistics and hands the rest to the board. A swipe becomes an action in the action
 * manager, either the swap itself or a show that it can't be done. A tap starts no action here but
 * destroys the slot directly, marked as coming from a tap. All of it is turned away while user
 * interaction is suspended.
 */
#include "match3/board/actions/swap_actions.h"
#include "match3/board/game/match3_game.h"

// The player's moves come to the board, or are turned away.

namespace ZVMatch3 {

namespace {

// Components that forbid swaps count in the second cell only.
bool IsSwapRefused(const Slot& slot1, const Slot& slot2) {
    // The test is not symmetric: the first cell is asked about swiping, the second about being
    // swapped. So a swap may be refused one way and allowed the other, and the order of the
    // arguments matters.
    return slot1.IsSlotMatchingSuspended() || slot2.IsSlotMatchingSuspended() ||
           slot1.IsSlotGravitySuspended() || slot2.IsSlotGravitySuspended() ||
           slot1.IsSlotSwipingSuspended() || slot2.IsSlotSwapSuspended() ||
           slot1.IsSlotSwipingSuspendedForSlot(&slot2) || slot1.IsSwipeSuspendedTo(slot2);
}

// Has to run before the swap action is added, as it reads the pieces where they stand now. A mix
// is asked for first and so isn't also counted as a powerup used by swipe; without powerups the
// move stays a Match.
void CountSwap(Match3Board& board, const Slot& slot1, const Slot& slot2) {
    GameStats::Move move{.fromPosition = slot1.position,
                         .toPosition = slot2.position,
                         .moveType = GameStats::MoveType::Match,
                         .frameWhenActivated = board.currentFrameIndex};
    const auto powerups = SwapToMatchAction::PowerupList::Of(slot1, slot2);
    if (powerups.IsMixingPowerups()) {
        board.gameStats.powerupsMixed++;
        move.moveType = GameStats::MoveType::PowerupMix;
    } else if (powerups.IsActivatingPowerup()) {
        board.gameStats.powerupsUsedBySwipe++;
        move.moveType = GameStats::MoveType::PowerupActivation;
    }
    board.gameStats.moves.push_back(move);
}

} // namespace

bool Match3Game::TrySwitchSlots(IntVector2 pos1, IntVector2 pos2, bool instant) {
    return TrySwitchSlots({.pos1 = pos1, .pos2 = pos2, .instant = instant});
}

// True means that a swap has been started, not that it makes a match; nothing here has looked for
// one. Suspended interaction or a missing first cell gives false without a sign, while a missing
// or refusing second cell is shown to the player.
bool Match3Game::TrySwitchSlots(const SwitchSlotsArguments& arguments) {
    if (IsUserInteractionSuspended()) return false;
    Slot* slot1 = GetSlot(arguments.pos1);
    Slot* slot2 = GetSlot(arguments.pos2);
    if (!slot1) return false;
    if (!slot2 || IsSwapRefused(*slot1, *slot2)) {
        TryShowSwitchNotPossible(arguments.pos1, arguments.pos2);
        return false;
    }
    // Booked only after all refusals, so a swap that was turned away leaves no trace in the
    // statistics.
    CountSwap(board, *slot1, *slot2);
    board.matchCounter.OnUserMadeMove();

    const auto action = std::make_shared<SwapToMatchAction>();
    action->Init(*this, {.slot1 = slot1,
                         .slot2 = slot2,
                         .isInstant = arguments.instant,
                         .bolts = arguments.bolts,
                         .switchSlotsArgument = arguments});
    board.actionManager.AddAction(action);
    return true;
}

void Match3Game::TryShowSwitchNotPossible(IntVector2 pos1, IntVector2 pos2) {
    // The cells are looked up again because the second may not exist, as with a swipe over the
    // edge. That is why the action gets a position to move towards and not a slot.
    Slot* slot1 = GetSlot(pos1);
    const Slot* slot2 = GetSlot(pos2);
    // A first cell that is itself held can't be moved even for show, so nothing happens.
    if (!slot1 || slot1->IsSlotMatchingSuspended() || slot1->IsSlotGravitySuspended() ||
        slot1->IsSlotSwipingSuspended())
        return;
    const auto action = std::make_shared<ShowSwapNotPossibleAction>();
    action->Init({.game = this,
                  .slot1 = slot1,
                  .positionToMoveSlot1 = pos2,
                  .wobble = slot2 && slot2->IsSlotGravitySuspendedByComponent()});
    board.actionManager.AddAction(action);
}

void Match3Game::TapOnSlot(IntVector2 position, std::shared_ptr<SwapParams> swapParams) {
    Slot* slot = GetSlot(position);
    const Chip* chip = slot ? slot->GetSlotComponent<Chip>() : nullptr;
    // Without a slot there is no chip either, so the test for the chip has to stand before the
    // slot is used.
    if (IsUserInteractionSuspended() || !chip || slot->IsTapToActivateSuspended()) return;
    board.gameStats.moves.push_back({.fromPosition = position,
                                     .toPosition = position,
                                     .moveType = GameStats::MoveType::PowerupTap,
                                     .frameWhenActivated = board.currentFrameIndex});
    if (chip->IsPowerup()) board.gameStats.powerupsUsedByTap++;
    if (!chip->CanBeTappedToActivate()) return;
    const auto destroyParams = std::make_shared<SlotDestroyParams>();
    destroyParams->swapParams = std::move(swapParams);
    destroyParams->isFromTap = true;
    slot->OnDestroySlot(destroyParams);
}

} // namespace ZVMatch3
