/*
 * Checks what offers give, how the shop spreads them over columns and two pages, and what the shop
 * and the powerup dialog report when they are left. The first tests use the offer data alone, the
 * others open the dialogs over the screen stack. There a test fills the offers, calls Show, and
 * reads the used objects of the shop's pools, which hold what is on the page at that moment. A
 * page turns over some time, so seconds have to run between a press and the next look.
 */
#include "screens/screens_fixture.h"
#include "screens/shop/buy_powerup_dialog.h"
#include "screens/shop/currency_purchase_dialog.h"

namespace ZVMatch3 {
namespace {

using testing::ElementsAre;
using Columns = std::vector<std::string>;

// The price is what the buyer receives here, not what the offer costs: consuming Money(50) adds 50
// coins.
OffersDB::OfferConfig Money(int count) { return {.usePrice = true, .price = {count, CurrencyType::coins}}; }

OffersDB::OfferConfig Bombs(int count) {
    return {.useBoosterType = true, .boosterType = BoosterType::BombBooster, .count = count};
}

TEST_F(RunTest, AnOfferGivesWhatIsInIt) {
    // Both flags are set in this config. Expected are the 50 coins of its price and 2 bombs, which
    // is the count of the second config alone.
    OffersDB::OfferConfig both = Money(50);
    both.useBoosterType = true;
    both.count = 9;
    OffersDB offers;
    offers.products = {{.productID = "other"}, {.offer = {.config = {both, Bombs(2)}}, .productID = "this"}};
    const auto& wallet = game::ZVPlayerSettings::Instance().walletManager;
    const auto before = wallet.CurrencyCount(CurrencyType::coins);
    offers.GetProduct("this")->ConsumeProduct();
    EXPECT_EQ(wallet.CurrencyCount(CurrencyType::coins), before + 50);
    EXPECT_EQ(game::PlayerInventory::Instance().OwnedCount(BoosterType::BombBooster), 2);
    // An id that no product has gives an empty result, so a caller has to test it before using it.
    EXPECT_FALSE(offers.GetProduct("none"));
}

TEST(MovesForAds, StayAtTheLastOffer) {
    BuyMovesPricesConfig_forADS prices;
    EXPECT_FALSE(prices.GetOffer(0));
    prices.offers = {{.movesCount = 1}, {.movesCount = 2}, {.movesCount = 3}};
    // The index is held within the list: 7 ends at the third offer with 3 moves, and -2 at the
    // first with 1. Only an empty list gives nothing.
    EXPECT_EQ(prices.GetOffer(7)->movesCount, 3);
    EXPECT_EQ(prices.GetOffer(-2)->movesCount, 1);
}

struct ShopTest : ScreensTest {
    // The base constructor has already built the stack when this member is initialized, so the
    // dialog can be found.
    CurrencyPurchaseDialog& shop = The<CurrencyPurchaseDialog>();
    OffersDB offers;

    // The price text is the offer's number, counted from 0, by which Shown tells the cards apart.
    void AddUnnamed(int count) {
        for (int i = 0; i < count; i++)
            offers.products.push_back({.offer = {.config = {Money(100)}}, .mocupPrice = std::to_string(i)});
    }
    // What stands in each column, from above.
    Columns Shown() const {
        Columns columns;
        for (const auto& column : shop.unamedGroupContainerPool.usedObjects) {
            std::string things;
            for (const auto& place : column->parents)
                for (const engine::SceneObject* thing : place->Children()) {
                    if (!thing->IsActive()) continue;
                    // Whatever has no OfferCard is taken for the button that turns the page, so a
                    // column with offer 4 and the button reads "4 next".
                    const auto offer = thing->Get<OfferCard>();
                    things += (things.empty() ? "" : " ") + (offer ? offer->priceLabel->GetText() : "next");
                }
            columns.push_back(things);
        }
        return columns;
    }
};

TEST_F(ShopTest, ShowsAFewOffersAndThenAll) {
    // A column has two places, and the button takes one of them. With 5 offers it fills the third
    // column; with 4 it needs a column of its own. The limit counts columns: 10 offers with a
    // limit of 2 leave four places, three for offers and one for the button.
    const struct {
        int count, most;
        Columns first, all;
    } cases[] = {{5, 9, {"0 1", "2 3", "4 next"}, {"0 1", "2 3", "4"}},
                 {4, 9, {"0 1", "2 3", "next"}, {"0 1", "2 3"}},
                 {10, 2, {"0 1", "2 next"}, {"0 1", "2 3", "4 5", "6 7", "8 9"}},
                 {0, 9, {"next"}, {}}};
    for (const auto& each : cases) {
        // The inactive offer comes first, so if it got onto a page, the offers behind it would
        // move on by one place and the columns would differ.
        offers.products = {{.offer = {.config = {Money(1)}}, .active = false}};
        AddUnnamed(each.count);
        shop.firstPageConfig.maxSmallElements = each.most;
        shop.Show(&offers, {});
        EXPECT_EQ(Shown(), each.first);
        Press("next");
        Seconds(2);
        EXPECT_EQ(Shown(), each.all);
        // Takes the shop away, so that the next case opens it anew on its first page.
        PopDialog();
    }
}

TEST_F(ShopTest, ANamedOfferListsItsBoostersInRows) {
    offers.products = {
        {.offer = {.name = "picnic_basket", .config = {Money(5), Bombs(1), Bombs(2), Bombs(3)}}}};
    shop.Show(&offers, {});
    const auto& card = *shop.namedOffersPool.usedObjects.at(0);
    // Three boosters in rows of two give 2 and 1. The coins are in none of these rows but take the
    // one used object of the economy pool.
    std::vector<size_t> rows;
    for (const auto& row : card.powerupGroupPrefabPool.usedObjects)
        rows.push_back(row->parents[0]->Children().size() + row->parents[1]->Children().size());
    EXPECT_THAT(rows, ElementsAre(2, 1));
    EXPECT_EQ(card.economyPrefabsPool.usedObjects.size(), 1);
    // The ribbon text is made from the offer's name, with a space for the underscore and a capital
    // at the start.
    EXPECT_EQ(card.ribbonLabels[0]->GetText(), "Picnic basket");
    Press("buy");
    Seconds(1);
    EXPECT_EQ(Top(), "first");
}

// Content that nobody has finished hurts nobody.
TEST_F(ShopTest, AnOfferWithNothingInItShowsNothing) {
    offers.products = {{.productID = "empty", .mocupPrice = "0"}};
    engine::LogCapture log;
    shop.Show(&offers, {});
    EXPECT_EQ(Shown(), Columns{"0 next"});
    // The card keeps its place on the page, but its amount is hidden, and the log names the
    // product whose content is empty.
    EXPECT_FALSE(shop.unamedOffersPool.usedObjects[0]->amount->object->IsActive());
    EXPECT_TRUE(log.Has("Nothing is in the offer 'empty'"));
}

TEST_F(ShopTest, FitsTheFirstPageAndScrollsTheOther) {
    offers.products.assign(3, {.offer = {.name = "treasure_chest"}});
    AddUnnamed(12);
    // Room for all three big offers, so that together with the small ones they are too wide for
    // the window at full size.
    shop.firstPageConfig.maxBigElements = 3;
    shop.Show(&offers, {});
    const auto& view = *shop.scrollRect;
    const auto& window = *engine::ui::RectTransform::Of(*view.content->object->Parent());
    const float seen = window.Size().x;
    // The first page doesn't scroll. Its content is as wide as the window, and the offers are
    // scaled below 1 until the button at their end fits in.
    EXPECT_EQ(view.content->Size().x, seen);
    EXPECT_LT(shop.offersContainer->object->LocalScale().x, 1);
    EXPECT_TRUE(window.ContainsWorld(shop.nextButton->object->Position())) << "the last thing on it";
    shop.ButtonCallback_Next();
    Seconds(2);
    // The second page does the opposite: the offers return to full size, the content grows beyond
    // the window, and the view starts at position 0.
    EXPECT_GT(view.content->Size().x, seen + 100);
    EXPECT_EQ(shop.offersContainer->object->LocalScale().x, 1);
    EXPECT_EQ(view.Position().x, 0);
}

TEST_F(ShopTest, LeadsBackHoweverItIsLeft) {
    int hidden = 0;
    AddUnnamed(2);
    const auto open = [&] { shop.Show(&offers, [&] { hidden++; }); };
    const auto expectBack = [&](int timesHidden) {
        Seconds(2);
        EXPECT_EQ(Top(), "first");
        EXPECT_TRUE(stack.nav->CurrentScreen()->IsActive());
        EXPECT_EQ(hidden, timesHidden);
    };
    open();
    Back();
    // The second step back must neither call the callback again nor leave the first screen.
    Back();
    expectBack(1);
    open();
    Press("buy"); // which sells nothing
    expectBack(1);
    open(); // a click that hadn't ended is forgotten
    shop.unamedOffersPool.usedObjects[0]->ButtonCallback_OnBuyButtonClicked();
    // PopDialog doesn't count as hiding: the next check expects 2, from the purchase and the
    // following opening, and not 3.
    PopDialog();
    open();
    Seconds(1);
    // If the old click went on, it would have closed the newly opened shop by now.
    EXPECT_EQ(Top(), "shop");
    shop.ButtonCallback_Next();
    Seconds(0.1);
    Back(); // while the page turns
    expectBack(2);
    open();
    Press("close");
    expectBack(3);
}

TEST_F(ScreensTest, APowerupIsBoughtForCoins) {
    PowerupsDB::PowerupDefinition hammers;
    hammers.type = PowerupType::Hammer;
    hammers.buyPrice = {60, CurrencyType::coins};
    std::vector<bool> bought;
    auto& dialog = The<BuyPowerupDialog>();
    const auto open = [&] {
        BuyPowerupDialog::Show({&hammers, [&](bool isBought) { bought.push_back(isBought); }});
        EXPECT_TRUE(dialog.object->IsActive());
    };
    // Enough for one purchase of 60. The 40 that are left can't pay for the second attempt.
    SetCoins(100);
    const auto owned = hammers.OwnedCount();
    open();
    Press("buy");
    EXPECT_EQ(Coins(), 40);
    EXPECT_EQ(hammers.OwnedCount(), owned + 3);
    EXPECT_EQ(Top(), "first");
    open();
    Press("close");
    open();
    dialog.ButtonCallback_OnBuy(); // too dear now
    // Each opening reports once: true for the purchase, false for closing, and false when the
    // coins don't suffice. In that last case the shop opens as well.
    EXPECT_THAT(bought, ElementsAre(true, false, false));
    EXPECT_EQ(hammers.OwnedCount(), owned + 3);
    EXPECT_EQ(Top(), "shop");
}

} // namespace
} // namespace ZVMatch3
