/*
 * Builds the shop page by page from the OffersDB handed to Show, and lets its cards come and go.
 * Init splits the active products into named and unnamed ones, has a page config pack them, places
 * cards and columns, sizes the container around them and starts the entrance. The button that
 * leads on plays the cards out and runs Init again for all offers. Update steps animateOut, and as
 * long as that is set, touches on an offer or on the next button do nothing. The recipe at the end
 * fills in the pools, spacings and references that Init relies on.
 */
#include "screens/shop/currency_purchase_dialog.h"

#include <algorithm>

#include "core/basics/enumerators_list.h"
#include "core/inventory/zv_player_settings.h"
#include "core/popups/popup_pieces.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "core/texts/zv_format.h"
#include "engine/log.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/stack/screen_stack.h"
#include "shop/looks/stall.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::SceneObject;
using engine::ui::RectTransform;

// All three fields are set before the push, because Enabled builds the page from them through
// Init. Each call starts on the first page again, even if all offers were shown last time.
void CurrencyPurchaseDialog::Show(const OffersDB* shownOffers, std::function<void()> whenHidden) {
    offers = shownOffers;
    onHide = std::move(whenHidden);
    type = PageType::FirstPage;
    PushDialog(*this, false);
}

// ---- a page is built

void CurrencyPurchaseDialog::Init() {
    animateOut = {};
    ZVUtil::ChangeText(coinsCurrencyLabel,
                       ZVFormat::FormatPrice(Wallet().CurrencyCount(CurrencyType::coins)));
    // These are pointers into offers->products, and the cards keep them for the click, so that
    // list must stay in place while the page is up. With null offers both stay empty, and the
    // first page still asks for one column, for its button.
    Products named, unnamed;
    if (offers)
        for (const OffersDB::ProductDefinition& product : offers->products)
            if (product.active) (product.offer.IsNamedOffer() ? named : unnamed).push_back(&product);

    const bool isFirst = type == PageType::FirstPage;
    const int perColumn = PerColumn();
    const int places = int(unnamed.size()) + (isFirst ? 1 : 0); // one for the button that leads on
    const PageSpace::SpacingInfo big{.offset = spacingBigPrefabs, .groupOffset = groupsSpacing};
    const PageSpace::SpacingInfo small{.offset = spacingSmallPrefabs, .groupOffset = groupsSpacing};
    // Columns are rounded up: 4 unnamed offers on the first page need 5 places, and (5 + 2 - 1) /
    // 2 gives 3 columns, the last for the button alone. The results are read back as kinds[0] and
    // kinds[1], so the order of these entries matters.
    std::vector<PageItemInfo> kinds{
        {.space = namedOffersPool.TemplateSize(), .count = int(named.size()), .rank = 0, .spacingInfo = big},
        {.space = unamedGroupContainerPool.TemplateSize(),
         .count = (places + perColumn - 1) / perColumn,
         .rank = 1,
         .spacingInfo = small}};
    (isFirst ? firstPageConfig : defaultPageConfig).Pack(kinds);

    PlaceNamed(named, kinds[0]);
    PlaceColumns(unnamed, kinds[1]);
    PlaceContainer(kinds);
    AnimateIn();
}

void CurrencyPurchaseDialog::PlaceNamed(const Products& products, const PageItemInfo& cards) {
    namedOffersPool.Clear();
    // Goes by the packed places, not by the products: with fewer places the last products get no
    // card, and more places than products would read past the end.
    for (size_t i = 0; i < cards.results.size(); i++) {
        const auto card = namedOffersPool.Next();
        RectTransform::Of(*card->object)->SetAnchoredPosition(cards.results[i].position);
        card->onBuy = {this, &CurrencyPurchaseDialog::BuyOffer};
        card->Init(*products[i]);
    }
    namedOffersPool.HideNotUsed();
}

// The last column of the first page keeps a place for the button that leads on.
void CurrencyPurchaseDialog::PlaceColumns(const Products& products, const PageItemInfo& columns) {
    unamedOffersPool.Clear();
    unamedGroupContainerPool.Clear();
    ZVUtil::Hide(nextButtonContainer);
    size_t next = 0;
    for (const PageSpace::FittingResult& place : columns.results) {
        const bool leadsOn = type == PageType::FirstPage && &place == &columns.results.back();
        // The last packed column gives up one place, however many columns there are. Five offers
        // in 3 columns stand as 0 1, 2 3, and 4 with the button; in 2 columns as 0 1, and 2 with
        // the button, while the rest is left out.
        const size_t end = next + PerColumn() - (leadsOn ? 1 : 0);
        std::vector<Ref<SceneObject>> things;
        for (; next < std::min(end, products.size()); next++) {
            const auto card = unamedOffersPool.Next();
            card->onBuy = {this, &CurrencyPurchaseDialog::BuyOffer};
            card->Init(*products[next]);
            things.emplace_back(card->object);
        }
        if (leadsOn) things.push_back(nextButtonContainer);
        const auto column = unamedGroupContainerPool.Next();
        RectTransform::Of(*column->object)->SetAnchoredPosition(place.position);
        column->Init(things);
        if (leadsOn) ZVUtil::Show(nextButtonContainer);
    }
    unamedOffersPool.HideNotUsed();
    unamedGroupContainerPool.HideNotUsed();
}

// All of it in the middle. The first page is seen as a whole, a longer one scrolls from its beginning.
void CurrencyPurchaseDialog::PlaceContainer(const std::vector<PageItemInfo>& kinds) {
    float low = PageSpace::Unbounded, high = -PageSpace::Unbounded;
    for (const PageItemInfo& kind : kinds)
        for (const PageSpace::FittingResult& place : kind.results) {
            low = std::min(low, place.position.x - kind.space.x / 2);
            high = std::max(high, place.position.x + kind.space.x / 2);
        }
    const float needed = std::max(high - low, 0.0f) + scrollingPadding;
    const float seen = RectTransform::Of(*scrollRect->content->object->Parent())->Size().x;
    const bool isFirst = type == PageType::FirstPage;
    scrollRect->content->SetSizeDelta({isFirst ? seen : std::max(needed, seen), 0});
    scrollRect->SetHorizontal(0);
    // What stands in it is measured from its left edge.
    offersContainer->SetSizeDelta({std::max(high + low, 0.0f), 0});
    // A first page too wide for the view is shrunk instead of scrolled: 1200 seen and 1500 needed
    // give a scale of 0.8. The width high + low leaves the same margin on both sides, so offers
    // from 20 to 1000 make it 1020.
    offersContainer->object->SetLocalScale(engine::Vec3(isFirst ? std::min(seen / needed, 1.0f) : 1));
}

// ---- it comes and goes

void CurrencyPurchaseDialog::AnimateIn() {
    // Named cards come one by one, small ones column by column, and the button with the column it
    // stands in. One named and three small offers start at 0, then two at 0.1, and the third with
    // the button at 0.2.
    float delay = 0;
    for (const auto& card : namedOffersPool.usedObjects) {
        card->AnimateIn(delay);
        delay += animationDelayPerColumn;
    }
    int placed = 0;
    for (const auto& card : unamedOffersPool.usedObjects) {
        card->AnimateIn(delay);
        placed++;
        if (placed % PerColumn() == 0) delay += animationDelayPerColumn;
    }
    if (nextButtonContainer->IsActive()) nextButton->AnimateIn(delay);
}

// Runs the entrance backwards, from the button to the first named card. onEnd is taken by value,
// since the coroutine needs it frames later, when the caller's own function object may be gone.
engine::Routine CurrencyPurchaseDialog::DoAnimateOut(std::function<void()> onEnd) {
    game::EnumeratorsList parts;
    float delay = 0;
    if (nextButtonContainer->IsActive()) parts.Add(nextButton->DoAnimateOut(0));
    const auto& small = unamedOffersPool.usedObjects;
    for (size_t i = small.size(); i-- > 0;) {
        parts.Add(small[i]->DoAnimateOut(delay));
        if ((small.size() - i) % PerColumn() == 0) delay += animationDelayPerColumn;
    }
    const auto& big = namedOffersPool.usedObjects;
    for (size_t i = big.size(); i-- > 0;) {
        delay += animationDelayPerColumn;
        parts.Add(big[i]->DoAnimateOut(delay));
    }
    while (parts.Update()) co_await engine::NextFrame{};
    onEnd();
}

void CurrencyPurchaseDialog::ButtonCallback_Next() {
    if (animateOut) return;
    ZVSoundSystem::Play(SFXType::ButtonPress);
    // The next page uses the same pools, so it is built only after the old cards have left.
    animateOut = DoAnimateOut([this] {
        type = PageType::AllPage;
        Init();
    });
}

void CurrencyPurchaseDialog::ButtonCallback_Close() {
    Hide();
    ZVSoundSystem::Play(SFXType::CancelPress);
}

// The first call plays the cards out and then leaves; a call while they are already going leaves
// at once. onHide may be empty, as it is after ShowOffers, which is why it goes through
// engine::Call.
void CurrencyPurchaseDialog::Hide() {
    const auto leave = [this] {
        animateOut = {};
        engine::Call(onHide);
        CloseDialog(*this);
    };
    if (animateOut) return leave(); // a page turns, or somebody is in a hurry
    animateOut = DoAnimateOut(leave);
}

// A card calls this after its click animation, so the page may have begun to leave in the
// meantime; the touch is then dropped. Otherwise the dialog closes at once, without playing the
// cards out.
void CurrencyPurchaseDialog::BuyOffer(const OffersDB::ProductDefinition& product) {
    if (animateOut) return;
    engine::LogInfo("in buy Offer: {}", product.productID);
    ZVSoundSystem::Play(SFXType::ButtonPress);
    CloseDialog(*this);
}

// ---- how it looks

namespace {

namespace ui = engine::ui;
using Popup::Hue;

Ref<CurrencyPurchaseDialogNextButton> AddNextButton(const ui::Builder& place,
                                                    CurrencyPurchaseDialog& dialog) {
    const auto button = place.Button({.name = "next", .picture = "ui/button_blue", .size = {252, 292}});
    button.OnClick(Ref(&dialog), &CurrencyPurchaseDialog::ButtonCallback_Next);
    button.Image({.picture = "icons/shop_bag", .at = {0, 40}, .size = {140, 140}});
    button.Text({.key = "more_offers",
                 .at = {0, -84},
                 .size = {216, 80},
                 .fontSize = 50,
                 .style = Popup::Letters(Hue::Blue)});
    auto next = button.Add<CurrencyPurchaseDialogNextButton>();
    AddPageAnimations(button, *next);
    return next;
}

void AddOffers(const ui::Builder& stall, CurrencyPurchaseDialog& dialog) {
    const auto view =
        stall.ScrollView({.name = "offers", .at = {0, -112}, .size = {1296, 680}, .horizontal = true});
    // PlaceContainer sets the width of the content by hand, so neither a layout nor fitting may
    // change it.
    view->content->RemoveLayout();
    view->content->FitContent(false, false);
    dialog.scrollRect = view;
    const auto container = view.Content().Empty({.name = "page"});
    dialog.offersContainer = container;
    dialog.namedOffersPool.prefab = BigOffer;
    dialog.unamedOffersPool.prefab = SmallOffer;
    dialog.unamedGroupContainerPool.prefab = ColumnOfOffers;
    dialog.namedOffersPool.parent = container;
    dialog.unamedOffersPool.parent = container;
    dialog.unamedGroupContainerPool.parent = container;
    dialog.spacingBigPrefabs = {18, 0};
    dialog.spacingSmallPrefabs = {18, 0};
    dialog.scrollingPadding = 36;
    dialog.nextButton = AddNextButton(container, dialog);
    dialog.nextButtonContainer = dialog.nextButton->object;
}

// A market stall in the garden, as the gem shop.
Ref<CurrencyPurchaseDialog> Recipe(ui::Builder& build) {
    const auto place = build.Panel({.name = "shop", .anchor = ui::Fill, .color = engine::Clear});
    auto dialog = place.Add<CurrencyPurchaseDialog>();
    AddGarden(place, DayTime::Evening);

    // The dialog component has to exist before the stall, because AddOffers writes its references
    // and pools into it.
    const ui::Builder stall =
        game::AddStall(place, [&](const ui::Builder& boards) { AddOffers(boards, *dialog); });
    Popup::AddChick(stall, {.at = {470, 424}, .size = 130, .face = Popup::Chick::Face::Happy});
    Popup::AddCloseButton(stall, {650, 440}, ui::Center)
        .OnClick(dialog, &CurrencyPurchaseDialog::ButtonCallback_Close);
    dialog->coinsCurrencyLabel = AddCounter(place, {-540, -62}, "icons/coin");
    return dialog;
}

} // namespace

const engine::Template<CurrencyPurchaseDialog> CurrencyPurchaseDialogTemplate{"CurrencyPurchaseDialog",
                                                                              Recipe};

} // namespace ZVMatch3
