#pragma once

#include <functional>

#include "core/scenes/visibility_helper.h"
#include "engine/template.h"
#include "engine/ui/text.h"

namespace ZVMatch3 {

// A question with two answers, or something to be taken note of. With a callback it stays until that pops it:
//
//     Dialog::Instance()->Show("Exit Game?", "Stay", "Exit", [](bool stays) { ... PopDialog(); ... });
class Dialog : public engine::Component {
public:
    using OnComplete = std::function<void(bool isYes)>;

    engine::Ref<engine::ui::Text> yesLabel, noLabel, okLabel, textLabel;
    std::vector<engine::Ref<engine::SceneObject>> widgetsToHide;
    VisualStyleSet yesNoStyle, okStyle;

    static engine::Ref<Dialog> Instance(); // the one on the stack

    void Show(const std::string& text, const std::string& yes, const std::string& no, OnComplete onComplete);
    void Show(const std::string& text, const std::string& ok, OnComplete onComplete);
    void InitYesNo(const std::string& text, const std::string& yes, const std::string& no,
                   OnComplete onComplete);
    void InitOk(const std::string& text, const std::string& ok, OnComplete onComplete);

    void ButtonCallback_OnYes() { Finish(true); } // also that of OK
    void ButtonCallback_OnNo() { Finish(false); }
    void Finish(bool success);

private:
    void Init(const std::string& text, const VisualStyleSet& style, OnComplete onComplete);

    OnComplete onComplete;
};

// The same with a header.
class MessageDialog : public Dialog {
public:
    using Callback = std::function<void(bool isYes)>;

    engine::Ref<engine::ui::Text> headerLabel;

    static engine::Ref<MessageDialog> Instance();
    static void SetLabel(engine::Ref<engine::ui::Text> label, const std::string& text);

    void ShowOk(const std::string& header, const std::string& text, const std::string& ok,
                Callback onComplete);
    void ShowYesNo(const std::string& header, const std::string& text, const std::string& yes,
                   const std::string& no, Callback onComplete);
    void OnComplete(bool success) { Finish(success); }
};

extern const engine::Template<Dialog> DialogTemplate;
extern const engine::Template<MessageDialog> MessageDialogTemplate;

} // namespace ZVMatch3
