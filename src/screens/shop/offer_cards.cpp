/*
 * Shows products of the shop as cards and builds the templates these are made of. The large card
 * splits an offer into money and boosters, has both packed downwards as lines and fills pooled
 * items into the places; the small card shows a single amount of money. Both go through
 * ShowProduct first, which remembers the product that a click later hands to onBuy. The recipes
 * create the possible pictures beforehand, and the Init methods switch on those that fit.
 */
#include "screens/shop/offer_cards.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/popups/popup_pieces.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/texts/custom_localization.h"
#include "core/texts/zv_format.h"
#include "engine/lists.h"
#include "match3/board/levels/booster_config.h"
#include "match3/view/screen/goal_picture.h"
#include "screens/widgets/said.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::SceneObject;
using engine::ui::RectTransform;

// Both animations drive the same scale and canvas group, so the other one is stopped first;
// together they would overwrite each other's values.
void PagePart::AnimateIn(float delay) {
    animationOut->Stop();
    animationIn->Play(delay);
}

// The caller has to run the returned routine; CurrencyPurchaseDialog collects these and waits for
// all of them.
engine::Routine PagePart::DoAnimateOut(float delay) {
    animationIn->Stop();
    return animationOut->DoPlay(delay, {});
}

// ---- what is in an offer

namespace {

// Each limit belongs to the larger picture: 499 coins show one coin, 500 already two, 4999 a heap
// and 5000 a treasure. Any currency but coins gets the star, whatever the amount.
std::string PictureOf(const game::SingleCurrencyPrice& money) {
    if (money.currency != CurrencyType::coins) return "ui/things/star_on";
    if (money.cost < 500) return "icons/coin";
    if (money.cost < 2000) return "ui/things/two_coins";
    return money.cost < 5000 ? "ui/coins_heap" : "ui/things/treasure";
}

} // namespace

// The label lies on the icon, so hiding the icon hides both. A currency without an entry in
// visualConfigs leaves the whole amount hidden.
void CurrencyPurchaseDialogEconomyPrefab::Init(const OffersDB::OfferConfig& entry) {
    for (const NamedVisualConfig& visual : visualConfigs) {
        const bool isShown = visual.currency == entry.price.currency;
        ZVUtil::SetActive(visual.icon, isShown);
        if (!isShown) continue;
        ZVUtil::SetSprite(visual.icon, engine::GetSprite(PictureOf(entry.price)));
        ZVUtil::ChangeText(visual.label, ZVFormat::FormatPrice(entry.price.cost));
    }
}

void CurrencyPurchaseDialogPowerupPrefab::Init(const OffersDB::OfferConfig& config) {
    for (const NamedVisualConfigs& visual : visualConfigs) {
        ZVUtil::SetActive(visual.image, visual.IsMatching(config));
        ZVUtil::ChangeText(visual.label, fmt::format("x {}", config.count));
    }
}

void CurrencyPurchaseDialogMultyPrefab::Init(const std::vector<Ref<SceneObject>>& things) {
    // Without places the modulo below would divide by zero.
    if (parents.empty()) return engine::LogError("'{}' has no places", object->name);
    for (size_t i = 0; i < things.size(); i++) {
        // Things beyond the number of places start again at the first, so with two places the
        // third lies on top of the first. The number per row or column should therefore match the
        // places made in the recipe.
        things[i]->SetParent(parents[i % parents.size()].Get(), false);
        if (auto* rect = RectTransform::Of(*things[i])) rect->SetAnchoredPosition({0, 0});
    }
}

// ---- the cards

void OfferCard::ShowProduct(const OffersDB::ProductDefinition& shown) {
    // Only the address is kept, for the click, so the product must live as long as the card shows
    // it.
    product = &shown;
    // A pooled card may come back in the middle of its click animation, so that is stopped and the
    // scale it left behind is undone.
    clickAnimation->Stop(); // of the last time
    object->SetLocalScale(engine::Vec3(1));
    ZVUtil::ChangeText(priceLabel, onlyForShow ? Said("purchased") : shown.mocupPrice);
    // A card that is only for show takes no touches, so its button can't lead to onBuy. The flags
    // are written both ways, because cards are used again.
    if (auto group = object->Get<engine::ui::CanvasGroup>())
        group->interactable = group->blocksTouches = !onlyForShow;
}

// ShowProduct must have run before, since product is null until then. onBuy waits for the end of
// the animation.
void OfferCard::ButtonCallback_OnBuyButtonClicked() {
    clickAnimation->Play(0, [this] { onBuy(*product); });
}

void CurrencyPurchaseDialogBigPrefab::Init(const OffersDB::ProductDefinition& shown) {
    ShowProduct(shown);
    ShowName(shown.offer.name);

    Entries money, boosters;
    for (const OffersDB::OfferConfig& entry : shown.offer.config)
        (entry.usePrice ? money : boosters).push_back(&entry);
    // At least one, as it is the divisor below. Three boosters at two per row make (3 + 2 - 1) / 2
    // = 2 rows. PlaceBoosters applies the same lower limit, so that rows and contents agree.
    const int perRow = std::max(powerupsPerRow, 1);
    const PageSpace::SpacingInfo downwards{.offset = offset, .direction = {0, -1}};
    std::vector<PageItemInfo> kinds{{.space = economyPrefabsPool.TemplateSize(),
                                     .count = int(money.size()),
                                     .rank = 0,
                                     .spacingInfo = downwards},
                                    {.space = powerupGroupPrefabPool.TemplateSize(),
                                     .count = (int(boosters.size()) + perRow - 1) / perRow,
                                     .rank = 1,
                                     .spacingInfo = downwards}};
    PageConfig().Pack(kinds);
    PlaceMoney(money, kinds[0].results);
    PlaceBoosters(boosters, kinds[1].results);

    const float height = RectTransform::Of(*economyContainer->object->Parent())->Size().y;
    const float moneyHeight = (kinds[0].space.y + offset.y) * float(money.size());
    // The line divides the space behind the entries, from 0 at the bottom to 1 at the top. One
    // money line of 94 with an offset of 4 takes 98 of 216, which puts it at about 0.55; three
    // would take 294 and are clamped to the whole height. Without boosters the money's part gets
    // everything.
    const float line = boosters.empty() ? 0 : 1 - engine::Clamp01(moneyHeight / height);
    economyContainer->SetAnchor({{0, line}, {1, 1}});
    powerupContainer->SetAnchor({{0, 0}, {1, line}});
}

void CurrencyPurchaseDialogBigPrefab::ShowName(const std::string& name) {
    for (const auto& label : ribbonLabels) ZVUtil::ChangeText(label, Said(name));
    for (const NamedVisualConfig& visual : visualConfigs)
        ZVUtil::SetActive(visual.image, visual.name == name);
    // The gift appears exactly when no entry of visualConfigs has this name. The offer's own name
    // is compared, not the text on the ribbon.
    ZVUtil::SetActive(defaulVisualConfig, !engine::Contains(visualConfigs, name, &NamedVisualConfig::name));
}

void CurrencyPurchaseDialogBigPrefab::PlaceMoney(const Entries& money, const Places& places) {
    economyPrefabsPool.Clear();
    for (size_t i = 0; i < places.size(); i++) {
        const auto item = economyPrefabsPool.Next();
        RectTransform::Of(*item->object)->SetAnchoredPosition(places[i].position);
        item->Init(*money[i]);
    }
    economyPrefabsPool.HideNotUsed();
}

void CurrencyPurchaseDialogBigPrefab::PlaceBoosters(const Entries& boosters, const Places& rows) {
    powerupPrefabsPool.Clear();
    powerupGroupPrefabPool.Clear();
    size_t next = 0;
    for (const PageSpace::FittingResult& place : rows) {
        // The last row may be short: three boosters fill one row of two and one of a single item.
        const size_t end = std::min(next + size_t(std::max(powerupsPerRow, 1)), boosters.size());
        std::vector<Ref<SceneObject>> items;
        for (; next < end; next++) {
            const auto item = powerupPrefabsPool.Next();
            item->Init(*boosters[next]);
            items.emplace_back(item->object);
        }
        const auto row = powerupGroupPrefabPool.Next();
        RectTransform::Of(*row->object)->SetAnchoredPosition(place.position);
        // The items come from a pool of their own and are then moved into the row, so a reused
        // item may end up in another row than before.
        row->Init(items);
    }
    powerupPrefabsPool.HideNotUsed();
    powerupGroupPrefabPool.HideNotUsed();
}

void CurrencyPurchaseDialogSmallPrefab::Init(const OffersDB::ProductDefinition& shown) {
    ShowProduct(shown);
    // Of several entries the first alone is shown. An empty offer keeps its price and button but
    // hides the amount, since front() may not be called on an empty list.
    const bool isFilled = !shown.offer.config.empty();
    ZVUtil::SetActive(amount, isFilled);
    if (isFilled)
        amount->Init(shown.offer.config.front());
    else
        engine::LogErrorOnce("Nothing is in the offer '{}'", shown.productID);
}

// ---- how they look

namespace {

namespace ui = engine::ui;
using engine::Curve;
using engine::Vec2;
using Popup::Hue;

// ---- contents

struct Box {
    Vec2 at, size;
};

void AddMoney(const ui::Builder& place, CurrencyPurchaseDialogEconomyPrefab& shown, const Box& iconBox,
              const Box& labelBox) {
    // Both currencies lie on the same spot, and Init shows the one that fits. A further currency
    // needs an entry here to be seen.
    for (const auto& [currency, hue] :
         {std::pair{CurrencyType::coins, Hue::Brown}, {CurrencyType::diamonds, Hue::Orange}}) {
        const auto icon = place.Image({.name = "money",
                                       .picture = "ui/coins_heap",
                                       .at = iconBox.at,
                                       .size = iconBox.size,
                                       .keepsAspect = true});
        // The label is a child of the icon, so its position is converted to be relative to it: in
        // a money line it lies 54 - (-102) = 156 to the right.
        const auto label = icon.Text({.name = "count",
                                      .text = "0",
                                      .at = labelBox.at - iconBox.at,
                                      .size = labelBox.size,
                                      .fontSize = labelBox.size.y * 0.86f,
                                      .style = Popup::Letters(hue)});
        shown.visualConfigs.push_back({currency, icon, label});
    }
}

// A line of a large card: hangs from its upper edge.
Ref<CurrencyPurchaseDialogEconomyPrefab> MoneyLineRecipe(ui::Builder& build) {
    // The height also decides how much of the card the money takes, as the large card's Init reads
    // it through TemplateSize.
    const auto place = build.Empty({.name = "money line", .size = {360, 94}, .anchor = ui::Top});
    auto shown = place.Add<CurrencyPurchaseDialogEconomyPrefab>();
    AddMoney(place, *shown, {{-102, 0}, {124, 92}}, {{54, 0}, {200, 84}});
    return shown;
}

Ref<CurrencyPurchaseDialogPowerupPrefab> BoosterRecipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "booster", .size = {170, 106}});
    auto shown = place.Add<CurrencyPurchaseDialogPowerupPrefab>();
    // One hidden or shown image for each name in the enum, so the loop itself needs no change for
    // a new booster type.
    for (const engine::EnumName& each : engine::NamesOf<BoosterType>) {
        const auto type = static_cast<BoosterType>(each.value);
        const auto image = place.Image(
            {.name = std::string(each.name), .at = {-28, 2}, .size = {104, 104}, .keepsAspect = true});
        image->sprite = GoalPicture(
            {.chipType = BoosterConfig::BoosterToChipType(type), .itemColor = ItemColor::Uncolored});
        const auto label = image.Text({.name = "count",
                                       .text = "x 0",
                                       .at = {62, -24},
                                       .size = {110, 58},
                                       .fontSize = 50,
                                       .style = Popup::Letters(Hue::Brown)});
        shown->visualConfigs.push_back({type, image, label});
    }
    return shown;
}

Ref<CurrencyPurchaseDialogMultyPrefab> AddPlaces(const ui::Builder& place, std::initializer_list<Vec2> at) {
    auto places = place.Add<CurrencyPurchaseDialogMultyPrefab>();
    for (const Vec2& each : at) places->parents.push_back(place.Empty({.name = "place", .at = each}));
    return places;
}

Ref<CurrencyPurchaseDialogMultyPrefab> BoosterLineRecipe(ui::Builder& build) {
    // Two places to match powerupsPerRow, 172 apart for boosters 170 wide.
    return AddPlaces(build.Empty({.name = "booster line", .size = {360, 110}, .anchor = ui::Top}),
                     {{-86, 0}, {86, 0}});
}

Ref<CurrencyPurchaseDialogMultyPrefab> ColumnRecipe(ui::Builder& build) {
    // Two places to match smallItemsPerGroup, the upper one filled first. They are 306 apart,
    // which leaves 14 between cards 292 high; both together take 598 of the 600.
    return AddPlaces(build.Empty({.name = "column", .size = {252, 600}, .anchor = ui::Left}),
                     {{0, 153}, {0, -153}});
}

// ---- cards

void AddBuyButton(const ui::Builder& card, OfferCard& offer, Vec2 at, Vec2 size, bool isBest) {
    ui::ButtonSettings price{.name = "buy", .text = "0", .at = at, .size = size, .fontSize = size.y * 0.5f};
    if (isBest) {
        price.picture = "ui/button_main";
        price.style = Popup::Letters(Hue::Green);
    }
    const auto button = Popup::AddButton(card, Popup::ButtonKind::Pay, price);
    button.OnClick(Ref(&offer), &OfferCard::ButtonCallback_OnBuyButtonClicked);
    offer.priceLabel = button->label;
    const auto click = card.Add<CurrencyPrefabAnimation>();
    // The whole card dips to 0.92 and returns to 1, not just the button.
    click->targetTransform = &card.Object();
    click->scaleCurve = {{{0, 1}, {0.4f, 0.92f}, {1, 1}}};
    click->duration = 0.18f;
    offer.clickAnimation = click;
}

// One for each name, and a gift for all others.
void AddPictures(const ui::Builder& card, CurrencyPurchaseDialogBigPrefab& offer) {
    auto basket = card.Empty({.name = "basket", .at = {0, 122}});
    Popup::AddChick(basket, {.at = {0, 58},
                             .size = 150,
                             .face = Popup::Chick::Face::Happy,
                             .leftWing = 50,
                             .rightWing = 50,
                             .hasFeet = false});
    basket.Image({.picture = "ui/things/flowers", .at = {-92, 40}, .size = {120, 114}});
    basket.Image({.picture = "ui/things/basket", .at = {0, -46}, .size = {290, 161}});
    auto chest = card.Empty({.name = "chest", .at = {0, 122}});
    chest.Image({.picture = "ui/things/treasure", .size = {262, 231}});
    // These names must equal the product's offer.name, otherwise ShowName falls back to the gift.
    offer.visualConfigs = {{"picnic_basket", basket}, {"treasure_chest", chest}};
    offer.defaulVisualConfig =
        card.Image({.name = "gift", .picture = "ui/things/gift_closed", .at = {0, 116}, .size = {238, 228}});
}

// The money above, the boosters below.
void AddContents(const ui::Builder& card, CurrencyPurchaseDialogBigPrefab& offer) {
    const auto info = card.Empty({.name = "contents", .at = {0, -97}, .size = {372, 216}});
    offer.economyContainer = info.Empty({.name = "money's part", .anchor = ui::Fill});
    offer.powerupContainer = info.Image(
        {.name = "boosters' part", .picture = "ui/rounded", .anchor = ui::Fill, .color = {1, 1, 1, 0.45f}});
    offer.economyPrefabsPool.prefab = {"MoneyLine", MoneyLineRecipe};
    offer.powerupPrefabsPool.prefab = {"Booster", BoosterRecipe};
    offer.powerupGroupPrefabPool.prefab = {"BoosterLine", BoosterLineRecipe};
    // All lines share this parent, because their places were packed together and count from the
    // same upper edge. The two parts above only mark out the space behind them and hold no
    // entries.
    offer.economyPrefabsPool.parent = info;
    offer.powerupPrefabsPool.parent = info;
    offer.powerupGroupPrefabPool.parent = info;
    offer.offset = {0, 4};
}

Ref<CurrencyPurchaseDialogBigPrefab> BigRecipe(ui::Builder& build) {
    const auto card = Popup::AddShopCard(build, {0, 0}, {420, 600}, true);
    // Anchored left, because PlaceContainer takes the packed positions as measured from the
    // container's left edge.
    card.Named("named offer").Rect().SetAnchor(ui::Left);
    auto offer = card.Add<CurrencyPurchaseDialogBigPrefab>();
    AddPageAnimations(card, *offer);
    Popup::AddGlow(card, {0, 130}, 400);
    AddPictures(card, *offer);
    offer->ribbonLabels = {
        Popup::AddRibbon(card, {.text = " ", .at = {0, -16}, .width = 476, .hue = Hue::Red})};
    AddContents(card, *offer);
    AddBuyButton(card, *offer, {0, -246}, {364, 112}, true);
    return offer;
}

Ref<CurrencyPurchaseDialogSmallPrefab> SmallRecipe(ui::Builder& build) {
    const auto card = Popup::AddShopCard(build, {0, 0}, {252, 292});
    card.Named("offer");
    auto offer = card.Add<CurrencyPurchaseDialogSmallPrefab>();
    AddPageAnimations(card, *offer);
    const auto amount = card.Empty({.name = "amount"});
    offer->amount = amount.Add<CurrencyPurchaseDialogEconomyPrefab>();
    AddMoney(amount, *offer->amount, {{0, 62}, {170, 126}}, {{0, -8}, {196, 72}});
    AddBuyButton(card, *offer, {0, -88}, {214, 92}, false);
    return offer;
}

} // namespace

void AddPageAnimations(const ui::Builder& place, PagePart& part) {
    // One canvas group serves both animations, and ShowProduct uses the one on the card to lock
    // its touches.
    const auto group = place.Add<ui::CanvasGroup>();
    const auto add = [&](Curve scale, Curve alpha, float duration) {
        auto animation = place.Add<CurrencyPrefabAnimation>();
        animation->canvasGroup = group;
        animation->targetTransform = &place.Object();
        animation->scaleCurve = std::move(scale);
        animation->alphaCurve = std::move(alpha);
        animation->duration = duration;
        return animation;
    };
    // The entrance overshoots to 1.04 before it settles at 1, and is opaque well before that.
    // Leaving ends at scale 0.7 and alpha 0, so a part used again stays invisible until its
    // entrance plays.
    part.animationIn = add({{{0, 0.6f, 0, 3}, {0.7f, 1.04f}, {1, 1}}}, {{{0, 0}, {0.4f, 1}, {1, 1}}}, 0.3f);
    part.animationOut = add({{{0, 1}, {1, 0.7f}}}, {{{0, 1}, {1, 0}}}, 0.15f);
}

// The dialog's recipe puts these three into its pools; the lines inside a large card have their
// own templates in AddContents.
const engine::Template<CurrencyPurchaseDialogBigPrefab> BigOffer{"BigOffer", BigRecipe};
const engine::Template<CurrencyPurchaseDialogSmallPrefab> SmallOffer{"SmallOffer", SmallRecipe};
const engine::Template<CurrencyPurchaseDialogMultyPrefab> ColumnOfOffers{"ColumnOfOffers", ColumnRecipe};

} // namespace ZVMatch3
