/*
 * Runs the sale and the restyling of a room's items. Initialize sorts the items into bought and
 * remaining ones, wires touches and views to the methods here, and puts the first icons on offer.
 * From then on selectedItem ties the steps together: a touch sets it, the callbacks for payment
 * and looks work on it, and Apply or ExitItemVariant clears it. ItemUnlockConfirmed marks a
 * payment with keptVariant and saves it; Apply turns that into ownership and moves the item from
 * one list to the other.
 */
#include "home/items/design_controller.h"

#include <algorithm>

#include "core/player/model.h"
#include "core/sound/audio_manager.h"
#include "engine/lists.h"
#include "events/quests/global_event_observer.h"
#include "home/items/price.h"
#include "home/items/transition_event.h"
#include "services/ads/advertisement_manager.h"
#include "services/reports/app_event_tracker.h"
#include "shop/store/popup_gem_store.h"

namespace Decor {

using engine::Ease;
using engine::Ref;
using game::AudioClipId;
using game::AudioManager;
using game::CurrencyType;

// The views have to be assigned before this runs, since their callbacks are connected only here.
// The scale of the first icon is later used for all of them.
void DesignController::Initialize(const std::vector<Ref<DesignItemView>>& items) {
    if (!items.empty()) iconScale = items[0]->icon->LocalScale().x;
    for (const auto& item : items) {
        item->icon->SetActive(false);
        if (item->IsUnlocked()) {
            unlockedItems.push_back(item);
            item->SetVariant(item->primaryData->variantIndex);
        } else {
            remainingItems.push_back(item);
            // This changes variantIndex but not keptVariant, so an item that was paid for and has
            // no look yet still counts as paid.
            item->SetVariant(DesignItemView::DefaultVariantIndex);
            item->SetVisualActive(item->HasDefaultVariant());
        }
        // The outline is taken from the sprite on show, so this has to follow SetVariant.
        item->UpdatePhysicsShape();
        item->object->Get<DesignItemTouchTrigger>()->touchAction = {
            this, &DesignController::OnDesignItemTouched, item};
        const auto icon = item->icon->Get<IconTouchHandler>();
        icon->OnPointerClickAction = {this, &DesignController::OnDesignIconTouched, item};
        if (selectedItemInfoView) icon->buttons = engine::ui::Canvas::Of(*selectedItemInfoView->object);
    }
    UpdateVisibleIcon();
    ConnectViews();
}

void DesignController::ConnectViews() {
    // The callbacks that return an answer hold this Ref and test it, so they answer false once the
    // controller is gone.
    const Ref me(this);
    if (auto info = selectedItemInfoView) {
        info->UnlockCondition = [me] { return me && me->ItemUnlockCondition(); };
        info->UnlockConfirmEvent = [me] { return me && me->ItemUnlockConfirmed(); };
        info->PlayDecreaseCoinEffectEvent = {currencyView, &CurrencyUIView::PlayChangeCoinAnim};
        info->PlayDecreaseGemEffectEvent = {currencyView, &CurrencyUIView::PlayChangeGemAnim};
    }
    if (auto picker = variantSelectView) {
        picker->ShowEvent = {this, &DesignController::ShowItemVariant};
        picker->ChangeEvent = {this, &DesignController::ChangeItemVariant};
        picker->ApplyPredicateEvent = [me] { return me && me->CanApplyItemVariant(); };
        picker->ApplyValidateEvent =
            engine::Callback<std::function<void()>>(this, &DesignController::ApplyItemVariantValidate);
        picker->ExitEvent = {this, &DesignController::ExitItemVariant};
    }
}

// ---- icons

void DesignController::UpdateVisibleIcon(const DesignItemView* paid) {
    // With four icons on offer, one of them the paid item's, a limit of five lets one successor
    // in, and four are left after the purchase.
    const size_t most = paid ? 5 : 4; // that of the paid item leaves when it is bought
    // Earlier items get the free places first, because the loop stops as soon as the limit is
    // reached.
    for (const auto& item : remainingItems) {
        if (activeIconList.size() >= most) return;
        if (engine::Contains(activeIconList, item->icon) || !item->IsDependenciesUnlocked(paid)) continue;
        // The last two come in any order.
        if (remainingItems.size() > 2 && !CheckPreviousItemUnlocked(*item, paid)) continue;
        item->icon->SetActive(!paid); // else it comes with the others, when the looks have closed
        item->primaryData->active = true;
        activeIconList.push_back(item->icon);
    }
}

bool DesignController::CheckPreviousItemUnlocked(const DesignItemView& item,
                                                 const DesignItemView* paid) const {
    // An item waits only while its predecessor is in remainingItems, so an empty or unknown
    // previousId holds nothing back. The paid item is still in that list and is therefore passed
    // over by its pointer.
    const std::string& previous = item.primaryData->previousId;
    return previous.empty() || std::ranges::none_of(remainingItems, [&](Ref<DesignItemView> other) {
               return other.Get() != paid && other->Id() == previous;
           });
}

void DesignController::SetActiveIconsVisible(bool visible, bool fades) {
    for (const auto& icon : activeIconList) {
        // A fade-out that is still running would otherwise switch the icon off at its end, even
        // though it was told to show again.
        engine::KillTweens(icon);
        const auto picture = icon->Get<engine::SpriteRenderer>();
        engine::KillTweens(picture);
        if (!fades) {
            // Colour and scale are set as well, because a tween that was cut short leaves them
            // halfway.
            icon->SetActive(visible);
            picture->color = engine::White;
            icon->SetLocalScale(engine::Vec3(iconScale));
        } else if (visible) {
            if (!icon->IsSetActive())
                picture->color = engine::White.WithAlpha(0); // else it was still leaving
            icon->SetActive(true);
            engine::Fade(picture, 1, 0.25f).SetEase(Ease::InSine);
            engine::Scale(icon, iconScale, 0.25f).SetEase(Ease::OutBack);
        } else {
            // The fade outlasts the shrinking, 0.25 against 0.15 seconds, so it is the fade that
            // switches the icon off when it ends.
            engine::Scale(icon, 0, 0.15f).SetEase(Ease::InSine);
            engine::Fade(picture, 0, 0.25f)
                .SetEase(Ease::InSine)
                .OnComplete(icon, [](engine::SceneObject& icon) { icon.SetActive(false); });
        }
    }
}

// ---- buying

void DesignController::OnDesignItemTouched(Ref<DesignItemView> item) {
    if (!IsTouchEnabled) return;
    selectedItem = item;
    if (!item->IsUnlocked()) return;
    // The look to go back to if the player leaves without applying another.
    item->primaryData->keptVariant = item->primaryData->variantIndex;
    AudioManager::Play_SFX(AudioClipId::ItemSelect);
    Raise(UITransitionEventId::ShowVariant);
}

void DesignController::OnDesignIconTouched(Ref<DesignItemView> item) {
    if (!IsTouchEnabled) return;
    selectedItem = item;
    AudioManager::Play_SFX(AudioClipId::ItemSelect);
    if (selectedItemInfoView)
        selectedItemInfoView->Setup(item->primaryData->displayName, item->primaryData->costToUnlock,
                                    engine::Vec2(item->icon->Position()));
    Raise(UITransitionEventId::ItemInfoOpen);
}

// Only checks and takes no money. A gem price that is too high opens the store, a coin price
// raises UnlockItemFailedEvent, and the answer is false in both cases, as it is with nothing
// selected.
bool DesignController::ItemUnlockCondition() {
    if (!selectedItem) return false;
    const game::Currency& cost = selectedItem->primaryData->costToUnlock;
    if (CanPay(cost)) return true;
    if (cost.type == CurrencyType::Gem)
        game::OpenGemStore(Popup::CurrentPopupBehaviour::Close);
    else if (cost.type == CurrencyType::Coin)
        UnlockItemFailedEvent(selectedItem);
    return false;
}

bool DesignController::ItemUnlockConfirmed() {
    // An item that is already paid for is refused, so that a second confirmation doesn't charge
    // again.
    if (!selectedItem || selectedItem->primaryData->IsPaid()) return false;
    game::DesignItemData& item = *selectedItem->primaryData;
    if (!CanPay(item.costToUnlock)) {
        TellCounters(); // they have counted down already
        return false;
    }
    Pay(item.costToUnlock);
    item.keptVariant = item.FirstOwnedVariant();
    // The item stays in remainingItems until UnlockItem takes it out, so a size of one means that
    // this is the last.
    if (remainingItems.size() == 1) AllPaidEvent();
    game::GlobalEventObserver::Instance().DecorUnlockEvent();
    // Comes after Pay and keptVariant, so that the money spent and the mark of the payment are
    // stored together.
    game::Model::Instance().Save();
    UpdateVisibleIcon(selectedItem.Get());
    return true;
}

// Apply calls this before it saves, so the flags set here are stored along with the chosen look.
// Taking the icon out of activeIconList frees its place for UpdateVisibleIcon.
void DesignController::UnlockItem(Ref<DesignItemView> item) {
    item->SetVisualActive(true);
    std::erase(remainingItems, item);
    unlockedItems.push_back(item);
    engine::KillTweens(item->icon);
    item->icon->SetActive(false);
    std::erase(activeIconList, item->icon);
    item->primaryData->unlocked = true;
    item->primaryData->active = false;
}

// ---- looks

namespace {

// Prefers the small picture: look 2 of "sofa" is "sofa_2_mini" if there is such a sprite, else
// "sofa_2".
const engine::Sprite* ThumbnailOf(const std::string& itemId, int variant) {
    const std::string look = itemId + "_" + std::to_string(variant);
    return engine::GetSprite(engine::HasSprite(look + "_mini") ? look + "_mini" : look);
}

using Report = Analytics::Feature_DECORATION;

void ReportLook(bool isFirst, const std::string& room, const game::DesignItemData& item, int variant) {
    auto unlock = Report::TYPE_UNLOCK::NONE;
    // A negative variant becomes a huge size_t and fails this test, just like one beyond the price
    // list; both are reported with NONE.
    if (size_t(variant) < item.variantCosts.size()) {
        const CurrencyType type = item.variantCosts[variant].type;
        if (type == CurrencyType::Gem) unlock = Report::TYPE_UNLOCK::_gem;
        if (type == CurrencyType::Ads) unlock = Report::TYPE_UNLOCK::_watch_ads;
    }
    if (unlock == Report::TYPE_UNLOCK::_watch_ads)
        game::AppEventTracker::LogEventRewardAd("unlock_variant", true);
    game::AppEventTracker::LogEventDecoration(isFirst ? Report::ACTION_NAME::_buy_decoration
                                                      : Report::ACTION_NAME::_swap_decoration,
                                              unlock, room, item.id, variant);
}

} // namespace

void DesignController::ShowItemVariant() {
    if (!selectedItem) return;
    game::DesignItemData& item = *selectedItem->primaryData;
    std::vector<const engine::Sprite*> thumbnails;
    std::vector<std::optional<game::Currency>> prices;
    for (int variant = 0; variant < selectedItem->GetVariantCount(); variant++) {
        thumbnails.push_back(ThumbnailOf(item.id, variant));
        prices.push_back(PriceOf(item, variant));
    }
    if (variantSelectView) {
        variantSelectView->Setup(selectedItem->primaryData, thumbnails, prices, selectedItem->Place());
        // An index below zero stands for no picture in the picker, so it opens on look 0 instead.
        variantSelectView->Run(variantSelectView->SelectVariantCoroutine(std::max(item.variantIndex, 0)));
    }
    // Initialize hides an item that has no default look, so it has to appear before looks can be
    // tried on it.
    selectedItem->SetVisualActive(true);
    if (itemEffectHandler)
        itemEffectHandler->SetTarget(selectedItem->subVisualSpriteRenderers, selectedItem->effectType);
}

void DesignController::ChangeItemVariant(int variantIndex) {
    if (!selectedItem) return;
    if (selectedItem->primaryData->variantIndex != variantIndex)
        AudioManager::Play_SFX(AudioClipId::ItemSelect);
    // Has to come before SetVariant: Settle moves a part back to where its jump began, which would
    // undo the offset of the new look.
    if (itemEffectHandler) itemEffectHandler->Settle();
    selectedItem->SetVariant(variantIndex);
    if (itemEffectHandler) itemEffectHandler->PlayOnChange();
}

// With too few gems nothing would happen.
bool DesignController::CanApplyItemVariant() const {
    if (!selectedItem) return true;
    const auto price = PriceOf(*selectedItem->primaryData, selectedItem->primaryData->variantIndex);
    // Only a gem price that the player can't pay gives false. A price in ads passes, and so does a
    // look without a price.
    return !price || price->type != CurrencyType::Gem || CanPay(*price);
}

// Ends in Apply when the look is free, when its gems can be paid, or once an ad has earned it.
// Otherwise, as with too few gems, nothing changes and response isn't called.
void DesignController::ApplyItemVariantValidate(std::function<void()> response) {
    if (!selectedItem) return;
    // Copied because an ad takes time, and by its end selectedItem may be another item or none.
    const Ref<DesignItemView> item = selectedItem;
    const int variant = item->primaryData->variantIndex;
    const std::optional<game::Currency> price = PriceOf(*item->primaryData, variant);
    if (!price || price->type == CurrencyType::None) return Apply(item, variant, response);
    if (price->type == CurrencyType::Gem && CanPay(*price)) {
        Pay(*price);
        Apply(item, variant, response);
    } else if (price->type == CurrencyType::Ads) {
        // The reward may come after the room has gone. The data is captured apart from the view,
        // so the look can still be unlocked and saved then; if both Refs hold, Apply does the
        // saving.
        game::AdvertisementManager::Instance()->ShowRewardedAd(
            [me = Ref(this), item, data = item->primaryData, variant, response] {
                data->UnlockVariant(variant); // whatever has become of the room
                if (me && item) return me->Apply(item, variant, response);
                game::Model::Instance().Save();
            },
            [] { game::AppEventTracker::LogEventRewardAd("unlock_variant", false); });
    }
}

void DesignController::Apply(Ref<DesignItemView> item, int variant, const std::function<void()>& response) {
    game::DesignItemData& data = *item->primaryData;
    // Read before UnlockItem sets the flag, since the event and the report below depend on it.
    const bool isFirst = !data.unlocked;
    AudioManager::Play_SFX(AudioClipId::ItemApply);
    // They can differ after an ad, if another look was put on the item in the meantime.
    if (data.variantIndex != variant) item->SetVariant(variant);
    if (itemEffectHandler) itemEffectHandler->PlayOnApply();
    item->UpdatePhysicsShape();
    data.UnlockVariant(variant);
    data.keptVariant.reset();
    if (isFirst) UnlockItem(item);
    // Cleared before response runs, so an ExitItemVariant that it causes finds nothing to undo.
    selectedItem = nullptr;
    // Saved before the callbacks, so the purchase is stored whatever they do. They include
    // response, which must hold a function because it is called without a test.
    game::Model::Instance().Save();

    response();
    if (isFirst) engine::Guard("After a purchase", [&] { UnlockItemFinishEvent(item); });
    ReportLook(isFirst, roomName, data, variant);
}

void DesignController::ExitItemVariant() {
    if (!selectedItem) return;
    if (itemEffectHandler) itemEffectHandler->Settle();
    // With look 2 applied and look 0 being tried, this puts 2 back. The outline needs no update,
    // because ChangeItemVariant leaves it as it was.
    if (auto kept = std::exchange(selectedItem->primaryData->keptVariant, {}))
        selectedItem->SetVariant(*kept);
    selectedItem = nullptr;
}

} // namespace Decor
