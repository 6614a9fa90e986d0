#pragma once

#include "engine/ui/builder.h"

namespace ZVMatch3 {

class CharacterAvatar;

// What a character says. The screen of the room owns it, binds it to a character and keeps it over the head.
class CharacterSpeachBubble : public engine::Component {
public:
    engine::Ref<engine::ui::Text> label;
    engine::Ref<engine::ui::CanvasGroup> mainCanvasGroup;
    std::string characterName; // whose it is
    engine::Ref<CharacterAvatar> avatar;

    void SetActive(bool active) { object->SetActive(active); }
    void SetText(const std::string& text); // or the key of one
    void SetAlpha(float alpha) { mainCanvasGroup->alpha = alpha; }

    void LateUpdate() override; // near the right edge of the screen it turns to the left
};

// Stands on its tip, and is hidden until somebody speaks.
extern const engine::Template<CharacterSpeachBubble> CharacterSpeachBubbleTemplate;

} // namespace ZVMatch3
