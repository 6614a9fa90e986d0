/*
 * Shows short messages on one toast that is used again and again. SetText fits it to the words,
 * switches its parent layer on and starts the fades; the end of the last fade calls ForceClose,
 * which switches the layer off. The PopupUtility functions look the toast up for each call and do
 * nothing without one.
 */
#include "core/popups/popup_lite_message.h"

#include "core/popups/popup_system.h"
#include "engine/ui/builder.h"

namespace game {

using engine::Ref;
using engine::Vec2;

namespace {

constexpr Vec2 Margin{60, 28};
constexpr float GreatestWidth = 1200; // the narrowest screen shows 1440

} // namespace

void PopupLiteMessage::SetText(const std::string& messageString) {
    messageText->SetText(messageString);
    // The width is settled first, because a message held to 1200 needs more lines and so more
    // height. With the margins, a text of 400 x 50 gives a toast of 520 x 106.
    const float width = std::min(messageText->WantedSize(0).x + 1, GreatestWidth);
    const Vec2 size(width, messageText->WantedSize(width).y);
    engine::ui::RectTransform::Of(*object)->SetSize(size + 2.0f * Margin);

    engine::SceneObject& layer = *object->Parent();
    if (!layer.IsSetActive()) {
        layer.SetActive(true);
        canvasGroup->alpha = 0;
        isIn = false;
    }
    // Otherwise the fade out of the message before would still run and close this one early.
    engine::KillTweens(canvasGroup);
    // A second message finds it on its way in, or quite there.
    if (!isIn || canvasGroup->alpha < 1) engine::Fade(canvasGroup, 1, 0.35f);
    isIn = true;
    // The delay holds this back until the fade in, 0.35 s long, is over.
    engine::Fade(canvasGroup, 0, 0.5f)
        .SetDelay(2)
        .OnStart(this, [](PopupLiteMessage& me) { me.isIn = false; })
        .OnComplete(this, &PopupLiteMessage::ForceClose);
}

void PopupLiteMessage::ForceClose() {
    if (!object->IsActive()) return;
    engine::KillTweens(canvasGroup);
    object->Parent()->SetActive(false);
}

Ref<PopupLiteMessage> PopupUtility::GetPopupLiteMessage() {
    const auto popups = Popup::PopupSystem::Instance();
    if (!popups || !popups->addOnTransform) return {};
    // The toast has to be the first child there, as the others aren't searched.
    const auto& messages = popups->addOnTransform->object->Children();
    return messages.empty() ? Ref<PopupLiteMessage>() : messages.front()->Get<PopupLiteMessage>();
}

void PopupUtility::OpenPopupLiteMessage(const std::string& messageString) {
    if (auto toast = GetPopupLiteMessage()) toast->SetText(messageString);
}

void PopupUtility::ForceClosePopupLiteMessage() {
    if (auto toast = GetPopupLiteMessage()) toast->ForceClose();
}

namespace {

Ref<PopupLiteMessage> Recipe(engine::ui::Builder& build) {
    const auto toast = build.Image({.name = "toast", .picture = "ui/toast"});
    auto popup = toast.Add<PopupLiteMessage>();
    popup->messageText = toast.Text({.anchor = engine::ui::Fill,
                                     .margin = {Margin.x, Margin.y, Margin.x, Margin.y},
                                     .fontSize = 44,
                                     .shrinks = false});
    return popup;
}

} // namespace

const engine::Template<PopupLiteMessage> PopupLiteMessageTemplate{"PopupLiteMessage", Recipe};

} // namespace game
