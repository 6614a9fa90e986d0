/*
 * Shows a member a line of text beside a character whose movements are computed from the time with
 * sines. Open creates the pop-up and sets text and mood; Created remembers where the stand and the
 * character rest, and Show and Update place them relative to that. The slide moves the stand while
 * the hop moves the character on it, so both can run at once without overwriting each other.
 */
#include "shop/store/popup_vip_message.h"

#include <cmath>

#include "core/basics/frame_time.h"
#include "core/popups/popup_system.h"
#include "core/texts/custom_localization.h"
#include "engine/motion/ui_tweens.h"

namespace game {

using engine::Ref;
using engine::ui::RectTransform;

Ref<PopupVIPMessage> PopupVIPMessage::Open(const std::string& key, CharAnim anim,
                                           Ref<Popup::PopupBase> asker) {
    using enum Popup::CurrentPopupBehaviour;
    // Only an asker that is on top gets closed. If another pop-up lies over it, or the asker is
    // gone, closing the current one would hit the wrong pop-up.
    const bool isOnTop = asker && Popup::PopupSystem::Instance()->TopPopup() == asker;
    auto popup =
        Popup::Open<PopupVIPMessage>(PopupType::PopupVIPMessage, {.current = isOnTop ? Close : KeepShowing});
    if (!popup) return {};
    popup->SetText(CustomLocalization::Get(key));
    popup->SetCharacterAnim(anim);
    return popup;
}

void PopupVIPMessage::Created() {
    PopupBase::Created();
    // Read before Show shifts the stand 700 down, or the shifted place would count as the resting
    // one.
    standPlace = look.stand->AnchoredPosition();
    characterPlace = look.character->object->Get<RectTransform>()->AnchoredPosition();
}

void PopupVIPMessage::SetText(const std::string& message) { look.content->SetText(message); }

void PopupVIPMessage::SetCharacterAnim(CharAnim to) {
    using Face = Popup::Chick::Face;
    // In the order of CharAnim, whose value is the index: WIN is 1 and gives Happy. A new mood
    // needs its face here.
    constexpr Face faces[] = {Face::Open, Face::Happy, Face::Sad};
    look.character->SetFace(faces[int(to)]);
    anim = to;
    time = 0;
}

namespace {

constexpr float HopTime = 1.3f; // with the rest after it

struct Pose {
    float lean = 0, stretch = 1, hop = 0; // degrees; upwards; above the ground
};

// It breathes, hops for joy, or hangs its head and shakes it.
Pose PoseAt(PopupVIPMessage::CharAnim anim, float time) {
    using enum PopupVIPMessage::CharAnim;
    const auto swing = [time](float period) { return std::sin(2 * engine::Pi * time / period); };
    switch (anim) {
    case WIN: {
        // The negative half of the sine is cut to 0: 0.65 s in the air, 0.65 s of rest. At 0.325 s
        // height is 1, which gives a stretch of 1.05 and a hop of 46.
        const float height = std::max(0.0f, swing(HopTime)); // half the time
        return {.stretch = 1 + 0.05f * height, .hop = 46 * height};
    }
    // It leans up to 4 degrees to either side in 3.2 s and breathes twice meanwhile, between 0.935
    // and 0.965 of its height.
    case LOSE: return {.lean = 4 * swing(3.2f), .stretch = 0.95f + 0.015f * swing(1.6f)};
    default: return {.stretch = 1 + 0.018f * swing(2.6f)};
    }
}

} // namespace

void PopupVIPMessage::Update() {
    const float before = time;
    time += FrameTime();
    // The whole part of the quotient grows by one at the start of each further hop: between 1.29 s
    // and 1.31 s it goes from 0 to 1.
    if (anim == CharAnim::WIN && int(time / HopTime) != int(before / HopTime)) look.character->Flap();
    const Pose pose = PoseAt(anim, time);
    look.stand->object->SetLocalEuler({0, 0, pose.lean});
    // The width loses what the height gains: a stretch of 1.05 makes it 0.95 wide.
    look.stand->object->SetLocalScale({2 - pose.stretch, pose.stretch, 1});
    look.character->object->Get<RectTransform>()->SetAnchoredPosition(characterPlace +
                                                                      engine::Vec2(0, pose.hop));
}

// The character comes from below; the message can be closed once the character is there.
void PopupVIPMessage::Show() {
    constexpr float slideTime = 0.5f;
    AnimateShow();
    // A tween left from an earlier showing would go on pulling at the stand.
    engine::KillTweens(look.stand);
    look.stand->SetAnchoredPosition(standPlace - engine::Vec2(0, 700));
    engine::MoveAnchored(look.stand, standPlace, slideTime).SetEase(engine::Ease::OutBack);
    AfterAnimation(slideTime, {this, [](PopupVIPMessage& me) {
                                   me.canClose = true;
                                   me.postAnimateShowEvent();
                               }});
}

namespace {

Ref<PopupVIPMessage> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "member's message", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupVIPMessage>();
    popup->look = AddMemberMessageLook(place);
    popup->look.ok->onClick += {popup, &PopupVIPMessage::PressOk};
    return popup;
}

} // namespace

const engine::Template<PopupVIPMessage> PopupVIPMessageTemplate{"PopupVIPMessage", Recipe};

} // namespace game
