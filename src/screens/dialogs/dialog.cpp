/*
 * Puts a question or a notice on a signpost and hands the answer to the caller. Both Show
 * overloads fill the labels and pick the arms first and push the dialog second, and a pressed arm
 * ends in Finish. MessageDialog sets its header and then takes the same path, and one recipe
 * builds both kinds.
 */
#include "screens/dialogs/dialog.h"

#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/stack/screen_stack.h"

namespace ZVMatch3 {

using engine::Ref;

Ref<Dialog> Dialog::Instance() { return FindOnStack<Dialog>(); }

void Dialog::Show(const std::string& text, const std::string& yes, const std::string& no,
                  OnComplete callback) {
    InitYesNo(text, yes, no, std::move(callback));
    PushDialog(*this);
}

void Dialog::Show(const std::string& text, const std::string& ok, OnComplete callback) {
    InitOk(text, ok, std::move(callback));
    PushDialog(*this);
}

void Dialog::InitYesNo(const std::string& text, const std::string& yes, const std::string& no,
                       OnComplete callback) {
    ZVUtil::ChangeText(yesLabel, yes);
    ZVUtil::ChangeText(noLabel, no);
    Init(text, yesNoStyle, std::move(callback));
}

void Dialog::InitOk(const std::string& text, const std::string& ok, OnComplete callback) {
    ZVUtil::ChangeText(okLabel, ok);
    Init(text, okStyle, std::move(callback));
}

// Hiding comes before the style is applied. One object serves both kinds, so an arm left from an
// earlier question would otherwise stay beside the OK arm.
void Dialog::Init(const std::string& text, const VisualStyleSet& style, OnComplete callback) {
    ZVUtil::Hide(widgetsToHide);
    style.Apply();
    ZVUtil::ChangeText(textLabel, text);
    onComplete = std::move(callback);
}

void Dialog::Finish(bool success) {
    // Runs a copy, because the callback may ask the next question on this same dialog, and that
    // assigns onComplete while the old function is still running.
    if (auto answered = onComplete)
        answered(success);
    else
        PopDialog();
}

// ---- with a header

Ref<MessageDialog> MessageDialog::Instance() { return FindOnStack<MessageDialog>(); }

void MessageDialog::SetLabel(Ref<engine::ui::Text> label, const std::string& text) {
    ZVUtil::ChangeText(label, text);
}

void MessageDialog::ShowOk(const std::string& header, const std::string& text, const std::string& ok,
                           Callback callback) {
    SetLabel(headerLabel, header);
    Show(text, ok, std::move(callback));
}

void MessageDialog::ShowYesNo(const std::string& header, const std::string& text, const std::string& yes,
                              const std::string& no, Callback callback) {
    SetLabel(headerLabel, header);
    Show(text, yes, no, std::move(callback));
}

// ---- how they look

namespace {

template <class T>
Ref<T> Recipe(engine::ui::Builder& build) {
    auto place = AddShade(build, "dialog");
    auto dialog = place.template Add<T>();
    const Signpost look = AddSignpost(place);
    dialog->textLabel = look.text;
    dialog->yesLabel = look.yes->label;
    dialog->noLabel = look.no->label;
    dialog->okLabel = look.ok->label;
    dialog->yesNoStyle.shown = look.yesNoArms;
    dialog->okStyle.shown = look.okArms;
    // This list has to hold the arms of both styles: an arm missing here would stay visible once
    // it had been shown.
    dialog->widgetsToHide = look.AllArms();
    look.yes->onClick += {dialog, &T::ButtonCallback_OnYes};
    // OK shares the handler of yes, so the callback of a notice gets true.
    look.ok->onClick += {dialog, &T::ButtonCallback_OnYes};
    look.no->onClick += {dialog, &T::ButtonCallback_OnNo};
    // Only MessageDialog has a headerLabel, so the choice is made at compile time. The plain
    // dialog switches off the whole ribbon, or its placeholder "!" would show.
    if constexpr (std::same_as<T, MessageDialog>)
        dialog->headerLabel = look.header;
    else
        look.ribbon->SetActive(false);
    return dialog;
}

} // namespace

const engine::Template<Dialog> DialogTemplate{"Dialog", Recipe<Dialog>};
const engine::Template<MessageDialog> MessageDialogTemplate{"MessageDialog", Recipe<MessageDialog>};

} // namespace ZVMatch3
