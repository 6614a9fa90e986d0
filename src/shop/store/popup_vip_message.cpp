#include "shop/store/popup_vip_message.h"

#include "core/popups/popup_system.h"
#include "core/texts/custom_localization.h"
#include "engine/app.h"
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
    isCheering = anim == CharAnim::WIN;
    untilFlap = 0;
}

void PopupVIPMessage::Update() {
    constexpr float Pause = 1.3f; // from one flapping to the next
    untilFlap -= engine::App::Get().clock.deltaTime;
    if (!isCheering || untilFlap > 0) return;
    look.character->Flap();
    untilFlap = Pause;
}

// The character comes from below; it can be closed once that one is there.
void PopupVIPMessage::Show() {
    constexpr float SlideTime = 0.5f;
    AnimateShow();
    auto place = look.character->object->Get<engine::ui::RectTransform>();
    engine::KillTweens(place);
    place->SetAnchoredPosition(characterPlace - engine::Vec2(0, 700));
    engine::MoveAnchored(place, characterPlace, SlideTime).SetEase(engine::Ease::OutBack);
    AfterAnimation(SlideTime, {this, [](PopupVIPMessage& me) {
                                   me.canClose = true;
                                   me.postAnimateShowEvent();
                               }});
}

namespace {

Ref<PopupVIPMessage> Recipe(engine::ui::Builder& build) {
    auto place = build.Empty({.name = "member's message", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupVIPMessage>();
    popup->look = AddMemberMessageLook(place);
    popup->characterPlace =
        popup->look.character->object->Get<engine::ui::RectTransform>()->AnchoredPosition();
    popup->look.ok->onClick += {popup, &PopupVIPMessage::PressOk};
    return popup;
}

} // namespace

const engine::Template<PopupVIPMessage> PopupVIPMessageTemplate{"PopupVIPMessage", Recipe};

} // namespace game
