#pragma once

#include "core/popups/popup_base.h"
#include "engine/template.h"
#include "engine/ui/text.h"

namespace game {

// A small card with one of eight hints about the board.
class PopupLiteTutorial : public Popup::PopupBase {
public:
    std::vector<engine::Ref<engine::SceneObject>> ObjTutorailGroups; // a picture for each hint, hidden
    engine::Ref<engine::ui::Text> TextTutorialDesc;

    void SetData(int tutorialIndex);
    void SetText(const std::string& message) { TextTutorialDesc->SetText(message); }

    void Show() override { canClose = true; }
    void Close(bool forceDestroying) override;
};

extern const engine::Template<PopupLiteTutorial> PopupLiteTutorialTemplate;

} // namespace game
