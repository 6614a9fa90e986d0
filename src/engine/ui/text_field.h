#pragma once

#include "engine/callback.h"
#include "engine/input/pointer.h"
#include "engine/ui/text.h"

namespace engine::ui {

// A line of text that the player writes. A tap on it begins, Enter, Escape or a tap elsewhere ends it.
class TextField : public Component, public Clickable {
public:
    Event<std::string> onChange, onEnd;
    bool interactable = true;
    int maxLength = 0; // in characters; 0: any
    Ref<Text> label;   // shows the text
    Ref<Text> hint;    // shown while there is none
    Ref<SceneObject> caret;

    const std::string& GetText() const { return text; }
    void SetText(std::string text);
    void Begin();
    void End();

    void Clicked(const Pointer& pointer) override;
    void Created() override;
    void Disabled() override;
    void Update() override;

private:
    void Edit(); // as was typed in this frame
    void Write(const std::string& typed);
    bool IsPressedElsewhere() const;
    void Show();

    std::string text;
    size_t at = 0; // the caret, in bytes
    bool isEditing = false;
    double since = 0; // the caret blinks from then on
};

} // namespace engine::ui
