/*
 * Lays a button over each item of the room and sends a tap on to restyling, buying or a message.
 * Initialize makes the buttons, and from then on iconButtons[i] belongs to items[i]. Showing and
 * hiding run two motions side by side, the scale of the icons and the slide of the exit button.
 * canPressOut locks taps and exit until the icons have grown to full size.
 */
#include "home/hud/edit_room_view.h"

#include "core/popups/popup_lite_message.h"
#include "core/sound/audio_manager.h"
#include "core/texts/custom_localization.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "home/items/transition_event.h"

namespace Decor {

using engine::Ease;
using engine::Ref;
using game::AudioClipId;
using game::AudioManager;

// To be called once, before anything else here: the buttons are appended, and a second round would
// break the match of indices with items.
void EditRoomUIView::Initialize(const std::vector<Ref<DesignItemView>>& all) {
    items = all;
    exitPosition.emplace(&engine::ui::RectTransform::On(*exitButton->object), engine::Vec2(0, -1.2f));
    exitPosition->SetPositionVisibility(false);
    exitButton->onClick += {this, &EditRoomUIView::Exit};
    for (int i = 0; i < int(items.size()); i++) {
        iconButtons.push_back(engine::Instantiate(iconButtonPrefab, iconButtonPackTransform.Get()));
        // The bound index is how OnItemClicked finds the item again.
        iconButtons.back()->onClick += {this, &EditRoomUIView::OnItemClicked, i};
    }
}

void EditRoomUIView::Exit() {
    if (!canPressOut) return;
    AudioManager::Play_SFX(AudioClipId::PanelOut);
    Raise(UITransitionEventId::HideEdit);
    game::PopupUtility::ForceClosePopupLiteMessage();
}

void EditRoomUIView::Show() {
    object->SetActive(true);
    Update(); // the first one would come a frame late
    ShowAllIconButtons();
}

// Waits for the exit button's slide of 0.25 s. The icons shrink in 0.16 s, so they are done before
// the whole object goes off.
void EditRoomUIView::Hide() {
    HideAllIconButtons().OnComplete(this, [](EditRoomUIView& me) { me.object->SetActive(false); });
}

void EditRoomUIView::ShowAllIconButtons() {
    for (size_t i = 0; i < items.size(); i++) {
        const game::DesignItemData& item = *items[i]->primaryData;
        const auto face = iconButtons[i]->object->Get<engine::ui::Image>();
        // An item that is neither unlocked nor active falls through both cases and keeps its
        // picture.
        if (item.unlocked)
            face->sprite = item.IsAllVariantUnlocked() ? unlockedAllSprite : unlockedSprite;
        else if (item.active)
            face->sprite = activeSprite;
        iconButtons[i]->object->SetActive(true);
    }
    exitPosition->Show(0.25f, true).SetEase(Ease::OutSine);
    SetCanPressOut(false);
    // A shrink that still runs would pull at the same scale, and switch the buttons off at its
    // end.
    engine::KillTweens(this);
    // OutBack swings a little past full size before it settles at 1. Taps are let in after that.
    engine::Animate(0.2f, 1, 0.2f, this, &EditRoomUIView::SetButtonScale)
        .SetEase(Ease::OutBack)
        .OnComplete(this, [](EditRoomUIView& me) { me.SetCanPressOut(true); });
}

// Over their things, also when the window changes its shape.
void EditRoomUIView::Update() {
    for (size_t i = 0; i < items.size(); i++) iconButtons[i]->object->SetPosition(items[i]->icon->Position());
}

// What it returns is the slide of the exit button, not the shrinking, so a caller's OnComplete
// waits for the longer of the two.
engine::Tween EditRoomUIView::HideAllIconButtons() {
    SetCanPressOut(false);
    engine::KillTweens(this);
    engine::Animate(1, 0.2f, 0.16f, this, &EditRoomUIView::SetButtonScale)
        .SetEase(Ease::InSine)
        .OnComplete(this, [](EditRoomUIView& me) {
            for (const auto& button : me.iconButtons) button->object->SetActive(false);
        });
    return exitPosition->Hide(0.25f, true).SetEase(Ease::InSine);
}

// The buttons that would only say no now aren't followed by an ad.
void EditRoomUIView::SetCanPressOut(bool can) {
    canPressOut = can;
    exitButton->showAd = can;
    for (size_t i = 0; i < items.size(); i++)
        iconButtons[i]->showAd = can && (items[i]->IsUnlocked() || items[i]->primaryData->active);
}

void EditRoomUIView::SetButtonScale(float scale) {
    for (const auto& button : iconButtons) button->object->SetLocalScale(engine::Vec3(scale));
}

// Three ways out: an unlocked item goes to IconClickEvent, one that is only active to OnBuyEvent,
// and any other gets a message with its name and the sound of a failed click.
void EditRoomUIView::OnItemClicked(int index) {
    if (!canPressOut) return;
    const Ref<DesignItemView> item = items[index];
    if (!item->IsUnlocked() && !item->primaryData->active) {
        const std::string name = game::CustomLocalization::Get(item->primaryData->displayName);
        game::PopupUtility::OpenPopupLiteMessage(
            game::CustomLocalization::GetWith("decorate_to_unlock", name));
        AudioManager::Play_SFX(AudioClipId::ClickFailed);
        return;
    }
    (item->IsUnlocked() ? IconClickEvent : OnBuyEvent)(item);
}

} // namespace Decor
