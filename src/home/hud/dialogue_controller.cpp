/*
 * Walks through a list of lines, one per closing of the view. ShowDialogues stores the list and
 * waits out the delay, then each close leads back to ShowNextDialogue until the index passes the
 * end and DialogueFinish clears up. Initialize must have run before, or the view's close and skip
 * lead nowhere. A list that isn't empty is what counts as running.
 */
#include "home/hud/dialogue_controller.h"

#include "home/items/transition_event.h"

namespace Decor {

void DialogueController::Initialize() {
    view->OnDialogueCloseAction = {this, &DialogueController::ShowNextDialogue};
    view->OnSkipAction = {this, &DialogueController::DialogueFinish};
}

void DialogueController::ShowDialogues(std::vector<game::Dialogue> dialogues, float delayTime) {
    // A Begin still waiting from an earlier call would otherwise step into the new list ahead of
    // its own delay.
    StopRoutines();
    currentDialogueList = std::move(dialogues);
    currentDialogueIndex = 0;
    // Here FinishEvent comes without a StartEvent before it.
    if (currentDialogueList.empty()) return DialogueFinish();
    StartEvent();
    Raise(UITransitionEventId::ShowDialog);
    view->Await();
    Run(Begin(delayTime));
}

engine::Routine DialogueController::Begin(float delayTime) {
    co_await engine::Seconds{delayTime};
    ShowNextDialogue();
}

void DialogueController::ShowNextDialogue() {
    if (currentDialogueIndex >= currentDialogueList.size()) return DialogueFinish();
    // A copy, as the list may be cleared or extended while the view still works with the line.
    const game::Dialogue line = currentDialogueList[currentDialogueIndex];
    const bool isFirst = currentDialogueIndex == 0;
    currentDialogueIndex++;
    view->ShowDialogue(line, isFirst);
}

void DialogueController::CombineCurrentWithDialogs(const std::vector<game::Dialogue>& more) {
    currentDialogueList.insert(currentDialogueList.end(), more.begin(), more.end());
}

void DialogueController::DialogueFinish() {
    StopRoutines();
    // Emptied before FinishEvent, so that listeners already find IsShowingDialogue false and may
    // start the next dialogue.
    currentDialogueList.clear();
    view->Finish();
    Raise(UITransitionEventId::HideDialog);
    FinishEvent();
}

} // namespace Decor
