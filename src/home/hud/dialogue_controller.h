#pragma once

#include "home/speech/dialogue_view.h"

namespace Decor {

// Plays lines through the dialogue view, one after the other. While it does, HUD and icons are hidden.
class DialogueController : public engine::Component {
public:
    engine::Ref<DialogueView> view;
    engine::Event<> StartEvent;
    engine::Event<> FinishEvent; // after the last line, or when the player has skipped the rest

    void Initialize();
    // In place of what may still be running. Without lines it only finishes.
    void ShowDialogues(std::vector<game::Dialogue> dialogues, float delayTime);
    void CombineCurrentWithDialogs(const std::vector<game::Dialogue>& more); // they follow those that run
    void DialogueFinish();
    bool IsShowingDialogue() const { return !currentDialogueList.empty(); }

private:
    engine::Routine Begin(float delayTime);
    void ShowNextDialogue();

    std::vector<game::Dialogue> currentDialogueList;
    size_t currentDialogueIndex = 0; // of the next line
};

} // namespace Decor
