#pragma once

#include "core/scenes/ui_edge_snap_position.h"
#include "engine/ui/builder.h"
#include "home/items/room_data.h"
#include "home/items/touch_handlers.h"
#include "home/speech/typed_text.h"
#include "services/ads/ad_button.h"

namespace Decor {

// Where the neighbours speak, one line after the other. A tap first completes the line, then asks for the
// next one. Taps count from a line's first letter on.
class DialogueView : public engine::Component {
public:
    engine::Callback<> OnDialogueCloseAction; // the player has read the line
    engine::Callback<> OnSkipAction;          // and wants to hear no more

    void Await(); // comes first: nothing else can be touched from now on
    // The first one also brings the bars in.
    void ShowDialogue(const game::Dialogue& line, bool isFirstDialog);
    void Finish(); // also when it shows none

    float characterInterval = 0.1f; // seconds a letter

    // ---- its parts
    engine::Ref<PointerDownTrigger> panel; // over the whole screen
    engine::Ref<engine::ui::CanvasGroup> touches;
    engine::Ref<engine::ui::RectTransform> topPanel, botPanel;
    engine::Ref<engine::ui::Image> leftCharacter, rightCharacter;
    engine::Ref<engine::ui::Text> dialogText, speakerName;
    engine::Ref<engine::ui::Image> namePlate, evening; // evening: darkens the room
    engine::Ref<engine::ui::RawImage> blurredRoom;     // as it is when somebody begins to speak
    engine::Ref<engine::SceneObject> nextMark;         // the line can be closed
    engine::Ref<KW::AdButton> skipButton;

    void Created() override;

private:
    engine::Routine Type(float delay);
    void ShowWhole();
    void OnPointerDown();
    void FadeRoom(float alpha);
    void SetSpeaker(const game::DialogueSpeakerData& speaker, game::DialogueSide side);

    game::UIEdgeSnapPosition topPanelSnapPos, botPanelSnapPos;
    TypedText currentContent;
    enum class Line { Awaited, Typing, Whole } state = Line::Awaited;
    double deafUntil = 0; // two taps at once are one
    std::string speaking; // whose picture stands there
};

engine::Ref<DialogueView> BuildDialogueView(const engine::ui::Builder& screen);

} // namespace Decor
