/*
 * Shows a text with one button, whose press runs the callback given to SetData and then closes the
 * pop-up.
 */
#include "flow/level/popup_message.h"

namespace game {

void PopupMessage::SetData(const std::string& message, const std::string& title,
                           std::function<void()> whenDone) {
    onDone = std::move(whenDone);
    look.message->SetText(message);
    if (!title.empty()) look.title->SetText(title);
}

void PopupMessage::OnBtnOkPressed() {
    if (!canClose) return;
    // Emptied before it runs, so that a second press, or a callback that leads back here, can't
    // run it twice. Closing in another way doesn't run it.
    if (auto done = std::exchange(onDone, nullptr)) done();
    CloseInternal();
}

void PopupMessage::Close(bool forceDestroying) {
    postAnimateHideEvent();
    TerminateInternal(forceDestroying);
}

namespace {

engine::Ref<PopupMessage> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "message", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupMessage>();
    popup->look = AddMessageLook(place);
    popup->look.ok->onClick += {popup, &PopupMessage::OnBtnOkPressed};
    return popup;
}

} // namespace

const engine::Template<PopupMessage> Message{"PopupMessage", Recipe};

} // namespace game
