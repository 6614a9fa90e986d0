#pragma once

#include "core/scenes/input_handler.h"
#include "engine/routine.h"
#include "engine/ui/builder.h"

namespace ZVMatch3 {

// Says one line after the other; a tap leads to the next. Found through the screen stack.
class TalkingDialog : public engine::Component {
public:
    struct ShowArguments {
        std::vector<std::string> thingsToSay;
        std::function<void()> onComplete;
        engine::Ref<InputHandler> inputHandler; // whose taps lead on; none: the dialog has a place for them
    };
    engine::Ref<engine::ui::Text> talkLabel;
    engine::Ref<engine::SceneObject> clickContainer;

    engine::Routine DoShow(ShowArguments showArguments); // ends with the last line
    void Show(const ShowArguments& showArguments);
    void ShowSingleLine(const std::string& toSay); // until it is hidden
    void Hide();

    void ButtonCallback_OnClick() { clickParams.isClicked |= clickParams.isWaitingForClick; }
    void Update() override { animEnum.Step(); }

    // The one of the scene, to say the first line of a list, if there is one.
    static void Say(const std::vector<std::string>& lines);
    static void Silence();

private:
    engine::Routine Talk();
    engine::Routine WaitForClick();
    void InputHandler_OnClick() { clickParams.isClicked = true; }

    ShowArguments showArguments;
    engine::Routine animEnum;
    struct {
        bool isWaitingForClick = false, isClicked = false;
    } clickParams;
    bool isActive = false;
};

engine::Ref<TalkingDialog> BuildTalkingDialog(const engine::ui::Builder& place); // hidden

} // namespace ZVMatch3
