/*
 * Leads the player through one prescribed move. Work highlights the cells, locks other moves,
 * shows the hand and starts an endless hint, then waits until the board counts a new user move.
 * After that ReleaseBoard undoes all of this, onMiddle is called, and onEnd follows once the board
 * has settled. Stop takes a shorter path: it releases the board and calls onEnd at once.
 */
#include "match3/board/actions/show_tutorial_mask_action.h"

#include "match3/board/game/match3_game.h"

namespace ZVMatch3 {

using engine::NextFrame;

void ShowTutorialMaskAction::Init(const Parameters& tutorial) {
    parameters = tutorial;
    provider.Clear();
    provider.Init(*tutorial.game);
    for (IntVector2 position : tutorial.match.matchingSlots) provider.AddSlot({position, true});
    // These two may already be among the matching cells, hence the check.
    for (IntVector2 position : {tutorial.match.exchangeSlot, tutorial.match.slotToSwipe})
        if (!provider.ContainsPosition(position)) provider.AddSlot({position, true});
}

engine::Routine ShowTutorialMaskAction::Work() {
    Match3Game& game = *parameters.game;
    const LevelDefinition::TutorialMatch& match = parameters.match;
    game.Screen().ShowTutorialHighlight(provider);
    LockOtherMoves();
    ShowHand();
    showPotentialMatchAction = std::make_shared<ShowPotentialMatchAction>();
    // Set to neither time out nor end when the board changes; ReleaseBoard stops it.
    showPotentialMatchAction->Init(
        {.game = &game, .stayInfiniteTime = true, .tutorialMatch = match, .dontStopWhenInvalid = true});
    game.board.actionManager.AddAction(showPotentialMatchAction);

    const int userMovesCount = game.board.userMovesCount;
    while (game.board.userMovesCount <= userMovesCount) co_await NextFrame{};

    // Comes before onMiddle, so the callback finds the board unlocked.
    ReleaseBoard();
    engine::Call(parameters.onMiddle);
    while (!isBoardSettled) co_await NextFrame{};
    engine::Call(parameters.onEnd);
}

void ShowTutorialMaskAction::ShowHand() const {
    const Match3Game& game = *parameters.game;
    const LevelDefinition::TutorialMatch& match = parameters.match;
    game.Screen().ShowTutorialHand(game.LocalPositionOfCenter(match.slotToSwipe),
                                   game.LocalPositionOfCenter(match.exchangeSlot),
                                   match.slotToSwipe == match.exchangeSlot);
}

void ShowTutorialMaskAction::Stop() {
    if (!isAlive) return;
    isAlive = false;
    ReleaseBoard();
    engine::Call(parameters.onEnd);
}

// Can run twice, if Stop comes while Work is waiting for the board to settle. The hint's own Stop
// then returns at once.
void ShowTutorialMaskAction::ReleaseBoard() {
    parameters.game->Screen().HideTutorialHand();
    UnlockAll();
    showPotentialMatchAction->Stop();
    parameters.game->Screen().HideTutorialHighlight();
}

void ShowTutorialMaskAction::LockOtherMoves() {
    const Match3Game& game = *parameters.game;
    const LevelDefinition::TutorialMatch& match = parameters.match;
    Lock* matchingLock = lockContainer.NewLock({.isSlotMatchingSuspended = true});
    Lock* touchLock = lockContainer.NewLock({.isSlotTouchingSuspended = true});
    Lock* swipeLock = lockContainer.NewLock({.isSlotSwipeSuspended = true});
    // Cells outside the move may not match, so no other match can get in the way.
    for (Slot* slot : game.board.sortedSlotsUpdateList)
        if (!match.Contains(slot->position)) matchingLock->LockSlot(slot);
    for (IntVector2 position : match.matchingSlots)
        if (position != match.slotToSwipe) swipeLock->LockSlot(game.GetSlot(position));

    Slot* slotToSwipe = game.GetSlot(match.slotToSwipe);
    Slot* exchangeSlot = game.GetSlot(match.exchangeSlot);
    if (!slotToSwipe) return;
    if (!exchangeSlot || exchangeSlot == slotToSwipe) { // a tap
        swipeLock->LockSlot(slotToSwipe);
        return;
    }
    // Both cells refuse touches, which leaves the swap as the way to make the move.
    touchLock->LockSlots({slotToSwipe, exchangeSlot});
    firstSetLock.isSwapingSuspended = secondSetLock.isSwapingSuspended = true;
    // Each set lock names the other cell of the pair: this one sits on slotToSwipe and lists
    // exchangeSlot, the second the reverse.
    firstSetLock.slots = {exchangeSlot};
    slotToSwipe->AddSetLock(&firstSetLock);
    if (slotToSwipe->CanBeTappedToActivate() && exchangeSlot->CanBeTappedToActivate()) {
        swipeLock->LockSlot(exchangeSlot); // two power-ups: only this way round
        return;
    }
    secondSetLock.slots = {slotToSwipe};
    exchangeSlot->AddSetLock(&secondSetLock);
}

void ShowTutorialMaskAction::UnlockAll() {
    lockContainer.UnlockAll();
    const LevelDefinition::TutorialMatch& match = parameters.match;
    // Both removals are requested whichever way LockOtherMoves returned, even if it added one set
    // lock or none. The cells were given pointers to members of this action, so these must be
    // withdrawn while it still exists.
    if (Slot* slot = parameters.game->GetSlot(match.slotToSwipe)) slot->RemoveSetLock(&firstSetLock);
    if (Slot* slot = parameters.game->GetSlot(match.exchangeSlot)) slot->RemoveSetLock(&secondSetLock);
}

} // namespace ZVMatch3
