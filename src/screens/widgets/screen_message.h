#pragma once

#include "engine/motion/animator.h"
#include "engine/template.h"
#include "engine/ui/text.h"

namespace ZVMatch3 {

class ScreenMessagePanel;

// One line that flies over the screen.
class ScreenMessage : public engine::Component {
public:
    engine::Ref<engine::Animator> animator; // with a trigger "Play"
    engine::Ref<engine::ui::Text> text;
    engine::Ref<ScreenMessagePanel> panel;

    void Init(engine::Ref<ScreenMessagePanel> panel, const std::string& text);
    void Play() { animator->SetTrigger("Play"); }
    void OnAnimationEnd();
};

// It is there for as long as its message flies.
class ScreenMessagePanel : public engine::Component {
public:
    engine::Ref<ScreenMessage> message;

    void Play(const std::string& text);
    void OnMessageEnd() { object->SetActive(false); }
};

// Says that something is being loaded, and keeps touches away meanwhile.
class LoadingPanel : public engine::Component {
public:
    void Show(bool flag) { object->SetActive(flag); }
};

extern const engine::Template<ScreenMessagePanel> ScreenMessageTemplate;
extern const engine::Template<LoadingPanel> LoadingPanelTemplate;

} // namespace ZVMatch3
