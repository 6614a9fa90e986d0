/*
 * Shows a speech box in two ways. Show runs Talk, a routine stepped by Update that puts up a line,
 * waits for a tap and goes on to the next; DoShow does the same and lets a caller await the end.
 * ShowSingleLine, which Say uses, puts up one line without waiting for taps, and it stays until
 * Hide. Hide ends either way, and only a talk that gets through its lines calls onComplete.
 */
#include "cars/tools/talking_dialog.h"

#include "core/popups/popup_pieces.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/stack/screen_stack.h"
#include "screens/widgets/said.h"

namespace ZVMatch3 {

namespace ui = engine::ui;
using engine::NextFrame;
using engine::Ref;
using engine::Routine;

Routine TalkingDialog::DoShow(ShowArguments arguments) {
    Show(arguments);
    while (isActive) co_await NextFrame{};
}

void TalkingDialog::Show(const ShowArguments& arguments) {
    isActive = true;
    showArguments = arguments;
    ZVUtil::Hide(clickContainer);
    object->SetActive(true);
    animEnum = Talk();
    // The first step is taken at once, so the first line replaces the old text before the box is
    // next drawn.
    animEnum.Step();
}

Routine TalkingDialog::Talk() {
    const ShowArguments arguments = showArguments;
    for (const std::string& line : arguments.thingsToSay) {
        ZVUtil::ChangeText(talkLabel, Said(line));
        co_await WaitForClick();
    }
    Hide();
    // Comes after Hide, which would otherwise take down a talk that the callback starts.
    if (arguments.onComplete) arguments.onComplete();
}

Routine TalkingDialog::WaitForClick() {
    const Ref<InputHandler> input = showArguments.inputHandler;
    // Starts afresh for each line, so that one tap can't lead past two.
    clickParams = {.isWaitingForClick = true};
    if (input) {
        input->Clear(); // a finger that is down already doesn't count
        // Hide can drop this routine in the middle of the wait, before the handler is taken off
        // below. Removing it first keeps it from being entered twice.
        input->onClick -= {this, &TalkingDialog::InputHandler_OnClick};
        input->onClick += {this, &TalkingDialog::InputHandler_OnClick};
    } else {
        ZVUtil::Show(clickContainer);
    }
    while (!clickParams.isClicked) co_await NextFrame{};
    if (input) input->onClick -= {this, &TalkingDialog::InputHandler_OnClick};
    ZVUtil::Hide(clickContainer);
}

// Leaves isActive alone, so DoShow doesn't wait for such a line, and hides the tap area, so
// touches pass to the work on the car.
void TalkingDialog::ShowSingleLine(const std::string& toSay) {
    ZVUtil::Hide(clickContainer);
    object->SetActive(true);
    ZVUtil::ChangeText(talkLabel, Said(toSay));
}

void TalkingDialog::Hide() {
    isActive = false;
    animEnum = {}; // or the lines that are left would come with what is said next
    object->SetActive(false);
}

// Of {"A", "B"} only "A" is said. An empty list changes nothing: a line that is up stays up.
void TalkingDialog::Say(const std::vector<std::string>& lines) {
    const auto dialog = FindOnStack<TalkingDialog>();
    if (dialog && !lines.empty()) dialog->ShowSingleLine(lines.front());
}

void TalkingDialog::Silence() {
    if (auto dialog = FindOnStack<TalkingDialog>()) dialog->Hide();
}

// ---- how it looks

Ref<TalkingDialog> BuildTalkingDialog(const ui::Builder& build) {
    const auto place =
        build.Empty({.name = "talk", .at = {0, 130}, .size = {1120, 170}, .anchor = ui::Bottom});
    auto dialog = place.Add<TalkingDialog>();
    const auto box = place.Image({.name = "box", .picture = "ui/card", .anchor = ui::Fill});
    dialog->talkLabel = box.Text({.name = "line",
                                  .text = " ",
                                  .anchor = ui::Fill,
                                  .margin = {246, 18, 40, 18},
                                  .fontSize = 46,
                                  .color = BoardInk});
    Popup::AddChick(place, {.at = {-480, 30}, .size = 190});
    // Far larger than the box, so that a tap well beside it counts too. WaitForClick shows it only
    // when no input handler was given.
    const auto taps = place.Panel({.name = "taps", .size = {4000, 4000}, .color = engine::Clear});
    taps.Add<ui::Button>()->onClick += {dialog, &TalkingDialog::ButtonCallback_OnClick};
    dialog->clickContainer = taps.Hidden();
    place.Hidden();
    return dialog;
}

} // namespace ZVMatch3
