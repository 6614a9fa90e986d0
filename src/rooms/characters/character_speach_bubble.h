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

    // All of it stays on the screen: near the right edge it turns to the left, and where it would lie under
    // the counters it stands beside the head.
    void LateUpdate() override;
};

// Stands on its tip, and is hidden until somebody speaks.
extern const engine::Template<CharacterSpeachBubble> CharacterSpeachBubbleTemplate;

} // namespace ZVMatch3
