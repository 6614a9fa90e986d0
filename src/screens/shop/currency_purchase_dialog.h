#pragma once

#include <algorithm>

#include "core/scenes/navigation_manager.h"
#include "screens/shop/offer_cards.h"
#include "screens/shop/page_packing.h"
#include "screens/stack/currency_purchase.h"

namespace ZVMatch3 {

// The shop of the room and car screens. A first page shows some offers and the way to all of them. It only
// shows what there is: a touch on an offer closes it.
//
//     first page   [ named ]  [0][2][4   ]       all   [ named ] [ named ]  [0][2][4]  -> scrolls
//                  [       ]  [1][3][more]             [       ] [       ]  [1][3]
class CurrencyPurchaseDialog : public UILayer, public CurrencyPurchase {
public:
    enum class PageType { FirstPage = 0, AllPage = 1 };

    // ---- set up by the recipe
    engine::Ref<engine::ui::ScrollView> scrollRect;
    engine::Ref<engine::ui::RectTransform> offersContainer; // in its middle, as wide as what stands there
    engine::Ref<engine::SceneObject> nextButtonContainer;
    engine::Ref<CurrencyPurchaseDialogNextButton> nextButton;
    engine::Ref<engine::ui::Text> coinsCurrencyLabel;
    ComponentPool<CurrencyPurchaseDialogBigPrefab> namedOffersPool;
    ComponentPool<CurrencyPurchaseDialogSmallPrefab> unamedOffersPool;
    ComponentPool<CurrencyPurchaseDialogMultyPrefab> unamedGroupContainerPool; // columns
    engine::Vec2 spacingBigPrefabs{0}, spacingSmallPrefabs{0}, groupsSpacing{0};
    float scrollingPadding = 0; // beside the offers
    int smallItemsPerGroup = 2;
    float animationDelayPerColumn = 0.1f;
    LimitTypePageConfig firstPageConfig;
    PageConfig defaultPageConfig;

    void Show(const OffersDB* offers, std::function<void()> onHide); // the first page
    void ShowOffers() override { Show(OffersDB::Instance(), {}); }
    void ButtonCallback_Next();
    void ButtonCallback_Close();
    void Hide();
    void OnGoBack(game::NavigationManager&) override { Hide(); }

    void Enabled() override { Init(); }
    void Update() override { animateOut.Step(); }

private:
    using Products = std::vector<const OffersDB::ProductDefinition*>;

    void Init();
    int PerColumn() const { return std::max(smallItemsPerGroup, 1); }
    void PlaceNamed(const Products& products, const PageItemInfo& cards);
    void PlaceColumns(const Products& products, const PageItemInfo& columns);
    void PlaceContainer(const std::vector<PageItemInfo>& kinds);
    void AnimateIn();
    engine::Routine DoAnimateOut(std::function<void()> onEnd);
    void BuyOffer(const OffersDB::ProductDefinition& product);

    const OffersDB* offers = nullptr;
    std::function<void()> onHide;
    PageType type = PageType::FirstPage;
    engine::Routine animateOut; // until it has ended, one can only leave
};

extern const engine::Template<CurrencyPurchaseDialog> CurrencyPurchaseDialogTemplate;

} // namespace ZVMatch3
