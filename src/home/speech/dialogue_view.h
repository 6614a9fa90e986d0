#pragma once

#include "engine/ui/builder.h"
#include "home/items/room_data.h"

namespace Decor {

// Where the neighbours speak, one line after the other. It is hidden until it is given one.
class DialogueView : public engine::Component {
public:
    engine::Callback<> OnDialogueCloseAction; // the player has read the line
    engine::Callback<> OnSkipAction;          // and wants to hear no more

    void ShowDialogue(const game::Dialogue& line, bool isFirstDialog);
    void Finish(); // also when it shows none

    engine::Ref<engine::ui::Text> dialogText;
};

engine::Ref<DialogueView> BuildDialogueView(const engine::ui::Builder& screen);

} // namespace Decor
