/*
 * Fills the tiles of the look picker, grows and shrinks it, and passes on what the player picks.
 * Setup has to come before the view is used, as it brings the item and its place. Show opens the
 * gate canExit only when the growing has ended, and Hide shuts it before the shrinking begins;
 * Choose, Apply and Exit do nothing while it is shut. Apply and Exit don't hide the view
 * themselves but raise ApplyOrExitVariant.
 */
#include "home/items/variant_selecting_view.h"

#include "core/popups/popup_animation_utility.h"
#include "engine/draw/pictures.h"
#include "home/items/panel_place.h"
#include "home/items/price.h"
#include "home/items/transition_event.h"

namespace Decor {

using engine::Ease;
namespace Animations = game::PopupAnimationUtility;

void VariantSelectingUIView::Created() {
    for (int i = 0; i < int(elements.size()); i++)
        elements[i]->button->onClick += {this, &VariantSelectingUIView::Choose, i};
    applyButton->onClick += {this, &VariantSelectingUIView::Apply};
    exitButton->onClick += {this, &VariantSelectingUIView::Exit};
    exitPanel->OnPointerDownAction = {this, &VariantSelectingUIView::Exit};
}

void VariantSelectingUIView::Setup(std::shared_ptr<game::DesignItemData> data,
                                   const std::vector<const engine::Sprite*>& sprites,
                                   const std::vector<std::optional<game::Currency>>& prices,
                                   engine::Rect where) {
    itemData = std::move(data);
    place = where;
    for (size_t i = 0; i < elements.size(); i++) {
        // Each sprite needs an entry in prices, if only an empty one. Sprites beyond the number of
        // tiles are not shown.
        elements[i]->object->SetActive(i < sprites.size());
        if (i < sprites.size()) elements[i]->Setup(sprites[i], prices[i]);
    }
    exitButton->object->SetActive(itemData->unlocked);
    isForAd = false; // until one is selected
    // Puts the view in its place and sets the buttons now, before Show makes it visible.
    Update();
}

void VariantSelectingUIView::Show(engine::Callback<> onComplete) {
    canExit = false;
    object->SetActive(true);
    exitPanel->object->SetActive(true);
    ShowEvent();
    Animations::AnimateScale(this, Ease::OutBack, 0.25f, 1, 0.25f)
        .OnComplete(this, [onComplete](VariantSelectingUIView& me) {
            me.canExit = true;
            onComplete();
        });
}

void VariantSelectingUIView::Hide(bool animated, engine::Callback<> onComplete) {
    canExit = false;
    exitPanel->object->SetActive(false);
    // Without animation the time is 0, but the end still goes through the same callback.
    Animations::AnimateScale(this, Ease::InSine, 1, 0.25f, animated ? 0.15f : 0)
        .OnComplete(this, [onComplete](VariantSelectingUIView& me) {
            onComplete();
            me.object->SetActive(false);
            engine::DropReadAhead(); // the looks that weren't tried
        });
}

engine::Routine VariantSelectingUIView::SelectVariantCoroutine(int index) {
    co_await engine::NextFrame{};
    SelectVariant(index);
}

// Doesn't ask canExit, unlike Choose, so that code can select a look before the view has finished
// opening.
void VariantSelectingUIView::SelectVariant(int index) {
    if (!itemData) return;
    for (int i = 0; i < int(elements.size()); i++)
        elements[i]->frame->sprite = i == index ? selectedSprite : normalSprite;
    ChangeEvent(index);

    const auto price = PriceOf(*itemData, index);
    isForAd = price && price->type == game::CurrencyType::Ads;
    // The face of the button and its ad setting must fit the new look at once, and the predicate
    // may answer differently after ChangeEvent.
    Update();
}

// Gems may come from the shop meanwhile, and a window may change its shape.
void VariantSelectingUIView::Update() {
    PlaceBeside(engine::ui::RectTransform::On(*object), place.Center(), place.height);
    predicateResult = !ApplyPredicateEvent || ApplyPredicateEvent();
    applyFace->sprite = !predicateResult ? applySpriteDisable : isForAd ? applySpriteAd : applySpriteNormal;
    exitButton->showAd = canExit;
    // No ad follows a tap that applies nothing, nor the ad that pays for the look.
    applyButton->showAd = canExit && predicateResult && !isForAd;
}

void VariantSelectingUIView::Choose(int index) {
    if (canExit) SelectVariant(index);
}

void VariantSelectingUIView::Apply() {
    // Uses the answer from the last Update, the same one that the button's face shows. The event
    // is raised only when the validation responds.
    if (canExit && predicateResult)
        ApplyValidateEvent([] { Raise(UITransitionEventId::ApplyOrExitVariant); });
}

void VariantSelectingUIView::Exit() {
    // Touches on the exit panel end here too, so hiding the button in Setup is not enough to keep
    // the player with an item that isn't unlocked yet.
    if (!canExit || !itemData->unlocked) return;
    ExitEvent();
    Raise(UITransitionEventId::ApplyOrExitVariant);
}

} // namespace Decor
