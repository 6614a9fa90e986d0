#include "shop/store/popup_vip_message.h"

#include "core/popups/popup_system.h"
#include "core/texts/custom_localization.h"
#include "engine/motion/ui_tweens.h"

namespace game {

using engine::Ref;

Ref<PopupVIPMessage> PopupVIPMessage::Open(const std::string& key, CharAnim anim,
                                           const Ref<Popup::PopupBase>& asker) {
    using enum Popup::CurrentPopupBehaviour;
    const bool isOnTop = asker && Popup::PopupSystem::Instance()->TopPopup() == asker;
    auto popup = Popup::PopupSystem::GetOpenBuilder()
                     .SetType(PopupType::PopupVIPMessage)
                     .SetCurrentPopupBehaviour(isOnTop ? Close : KeepShowing)
                     .Open<PopupVIPMessage>();
    if (!popup) return {};
    popup->SetText(CustomLocalization::Get(key));
    popup->SetCharacterAnim(anim);
    return popup;
}

void PopupVIPMessage::SetText(const std::string& message) { look.content->SetText(message); }

void PopupVIPMessage::SetCharacterAnim(CharAnim anim) {
    using Face = Popup::Chick::Face;
    constexpr Face faces[] = {Face::Open, Face::Happy, Face::Sad};
    look.character->SetFace(faces[int(anim)]);
    if (anim == CharAnim::WIN) look.character->Flap();
}

// The character comes from below.
void PopupVIPMessage::Show() {
    AnimateShow();
    auto place = look.character->object->Get<engine::ui::RectTransform>();
    const engine::Vec2 rest = place->AnchoredPosition();
    place->SetAnchoredPosition(rest - engine::Vec2(0, 700));
    engine::MoveAnchored(place, rest, 0.5f).SetEase(engine::Ease::OutBack);
}

namespace {

Ref<PopupVIPMessage> Recipe(engine::ui::Builder& build) {
    auto place = build.Empty({.name = "member's message", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupVIPMessage>();
    popup->look = AddMemberMessageLook(place);
    popup->look.ok->onClick += {popup, &PopupVIPMessage::PressOk};
    return popup;
}

} // namespace

const engine::Template<PopupVIPMessage> PopupVIPMessageTemplate{"PopupVIPMessage", Recipe};

} // namespace game
