#pragma once

#include "home/items/currency_view.h"
#include "home/items/design_item_effect.h"
#include "home/items/design_item_view.h"
#include "home/items/selected_item_info_view.h"
#include "home/items/variant_selecting_view.h"

namespace Decor {

// Sells the things of the room. A few icons are on offer at a time; a tap on one shows the price, a payment
// opens the looks, and the item is bought when the first look is applied:
//
//     offered -> paid (DesignItemData::keptVariant) -> bought (unlocked) -> restyled, as often as one likes
//
// Each step is saved at once, so a game that is killed between payment and look still has the item. The views
// may be missing: the rules need none.
class DesignController : public engine::Component {
public:
    engine::Ref<SelectedItemInfoUIView> selectedItemInfoView;
    engine::Ref<VariantSelectingUIView> variantSelectView;
    engine::Ref<CurrencyUIView> currencyView;
    engine::Ref<DesignItemEffectController> itemEffectHandler;

    std::string roomName; // for analytics
    bool IsTouchEnabled = true;
    engine::Callback<engine::Ref<DesignItemView>> UnlockItemFinishEvent; // bought
    engine::Callback<engine::Ref<DesignItemView>> UnlockItemFailedEvent; // too few coins
    engine::Callback<> AllPaidEvent; // the last item of the room was paid for; comes before that is saved

    void Initialize(const std::vector<engine::Ref<DesignItemView>>& items);
    int GetUnlockedItemCount() const { return int(unlockedItems.size()); }
    bool IsAllItemsUnlock() const { return remainingItems.empty(); }

    // ---- icons
    std::vector<engine::Ref<DesignItemView>> remainingItems; // not yet bought, in the room's order
    std::vector<engine::Ref<DesignItemView>> unlockedItems;
    std::vector<engine::Ref<engine::SceneObject>> activeIconList;
    // Offers what may come next; `paid` counts as bought already.
    void UpdateVisibleIcon(const DesignItemView* paid = nullptr);
    void SetActiveIconsVisible(bool visible, bool fades);

    // ---- buying
    engine::Ref<DesignItemView> selectedItem;
    void OnDesignItemTouched(engine::Ref<DesignItemView> item); // one that is bought is restyled
    void OnDesignIconTouched(engine::Ref<DesignItemView> item);
    bool ItemUnlockCondition(); // if the player has too little, it opens what helps
    bool ItemUnlockConfirmed(); // takes the money; false if it didn't

    // ---- looks
    void ShowItemVariant(); // fills the picker
    void ChangeItemVariant(int variantIndex);
    bool CanApplyItemVariant() const;
    void ApplyItemVariantValidate(std::function<void()> response);
    void ExitItemVariant();

private:
    void ConnectViews();
    bool CheckPreviousItemUnlocked(const DesignItemView& item, const DesignItemView* paid) const;
    void Apply(engine::Ref<DesignItemView> item, int variant, const std::function<void()>& response);
    void UnlockItem(engine::Ref<DesignItemView> item);

    float iconScale = 1;
};

} // namespace Decor
