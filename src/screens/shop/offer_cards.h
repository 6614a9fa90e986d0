#pragma once

#include "core/scenes/component_pool.h"
#include "engine/ui/builder.h"
#include "match3/view/screen/currency_prefab_animation.h"
#include "screens/shop/offers_db.h"
#include "screens/shop/page_packing.h"

// What stands on the shelves of the shop.
namespace ZVMatch3 {

// Comes and goes with its page.
class PagePart : public engine::Component {
public:
    engine::Ref<CurrencyPrefabAnimation> animationIn, animationOut;

    void AnimateIn(float delay);
    engine::Routine DoAnimateOut(float delay);
};

// Leads to the page with all offers.
class CurrencyPurchaseDialogNextButton : public PagePart {};

// An amount of money with the picture of its currency.
class CurrencyPurchaseDialogEconomyPrefab : public engine::Component {
public:
    struct NamedVisualConfig {
        CurrencyType currency = CurrencyType::coins;
        engine::Ref<engine::ui::Image> icon; // with the label on it
        engine::Ref<engine::ui::Text> label;
    };
    std::vector<NamedVisualConfig> visualConfigs;

    void Init(const OffersDB::OfferConfig& entry);
};

// Start boosters with their number.
class CurrencyPurchaseDialogPowerupPrefab : public engine::Component {
public:
    struct NamedVisualConfigs {
        BoosterType type = BoosterType::BombBooster;
        engine::Ref<engine::ui::Image> image; // with the label on it
        engine::Ref<engine::ui::Text> label;

        bool IsMatching(const OffersDB::OfferConfig& config) const { return type == config.boosterType; }
    };
    std::vector<NamedVisualConfigs> visualConfigs;

    void Init(const OffersDB::OfferConfig& config);
};

// Places for several things, dealt out in turn.
class CurrencyPurchaseDialogMultyPrefab : public engine::Component {
public:
    std::vector<engine::Ref<engine::SceneObject>> parents;

    void Init(const std::vector<engine::Ref<engine::SceneObject>>& things);
};

// An offer with its price.
class OfferCard : public PagePart {
public:
    bool onlyForShow = false; // it is the player's already
    engine::Ref<engine::ui::Text> priceLabel;
    engine::Ref<CurrencyPrefabAnimation> clickAnimation;
    engine::Callback<const OffersDB::ProductDefinition&> onBuy; // after the click was seen; may be missing

    void ButtonCallback_OnBuyButtonClicked();

protected:
    void ShowProduct(const OffersDB::ProductDefinition& product);

private:
    const OffersDB::ProductDefinition* product = nullptr;
};

// One with a name, which shows all that is in it: the money, and rows of boosters.
class CurrencyPurchaseDialogBigPrefab : public OfferCard {
public:
    struct NamedVisualConfig {
        std::string name; // of the offer
        engine::Ref<engine::SceneObject> image;
    };
    std::vector<NamedVisualConfig> visualConfigs;
    engine::Ref<engine::SceneObject> defaulVisualConfig; // for any other
    std::vector<engine::Ref<engine::ui::Text>> ribbonLabels;
    engine::Ref<engine::ui::RectTransform> economyContainer, powerupContainer; // share the space behind them
    ComponentPool<CurrencyPurchaseDialogEconomyPrefab> economyPrefabsPool;
    ComponentPool<CurrencyPurchaseDialogPowerupPrefab> powerupPrefabsPool;
    ComponentPool<CurrencyPurchaseDialogMultyPrefab> powerupGroupPrefabPool;
    engine::Vec2 offset{0}; // between the lines
    int powerupsPerRow = 2;

    void Init(const OffersDB::ProductDefinition& product);

private:
    using Entries = std::vector<const OffersDB::OfferConfig*>;
    using Places = std::vector<PageSpace::FittingResult>;
    void ShowName(const std::string& name);
    void PlaceMoney(const Entries& money, const Places& places);
    void PlaceBoosters(const Entries& boosters, const Places& rows);
};

// One without: an amount of money.
class CurrencyPurchaseDialogSmallPrefab : public OfferCard {
public:
    engine::Ref<CurrencyPurchaseDialogEconomyPrefab> amount;

    void Init(const OffersDB::ProductDefinition& product);
};

extern const engine::Template<CurrencyPurchaseDialogBigPrefab> BigOffer;
extern const engine::Template<CurrencyPurchaseDialogSmallPrefab> SmallOffer;
extern const engine::Template<CurrencyPurchaseDialogMultyPrefab> ColumnOfOffers;

// Lets the part grow into its place and shrink away. The place gets the canvas group by which it fades.
void AddPageAnimations(const engine::ui::Builder& place, PagePart& part);

} // namespace ZVMatch3
