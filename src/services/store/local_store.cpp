/*
 * Plays an app store on the device itself: the services file sets prices, delay and outcome, and
 * the books in store.json remember what was bought. A purchase ends in End, which enters an
 * unconfirmed line and calls orderPending; ConfirmPurchase then strikes out a consumable or marks
 * anything else as confirmed. Lines still unconfirmed are named again by FetchPurchases, also in a
 * later run. FetchProducts has to come before a purchase, as End and ConfirmPurchase look into the
 * maps it fills.
 */
#include <algorithm>
#include <map>

#include "core/basics/date_time_utility.h"
#include "engine/app.h"
#include "engine/files.h"
#include "engine/json.h"
#include "services/basics/answer_after.h"
#include "services/basics/services_file.h"
#include "services/store/iap_manager.h"
#include "services/store/store_panel.h"

namespace game {
namespace {

// What the store knows of its customer.
struct Books {
    struct Line {
        StoreOrder order;
        bool isConfirmed = false;

        static void Fields(engine::Fields<Line>& f) {
            f("order", &Line::order);
            f("isConfirmed", &Line::isConfirmed);
        }
    };
    // Saved along with the lines, so a number isn't given again after its line is gone: the game
    // tells orders apart by their id.
    int lastOrder = 0;
    std::vector<Line> lines;

    static void Fields(engine::Fields<Books>& f) {
        f("lastOrder", &Books::lastOrder);
        f("lines", &Books::lines);
    }
};

class LocalStore : public StoreController {
public:
    LocalStore() {
        // Without a file the books stay empty; one that can't be parsed is set aside.
        if (auto text = engine::ReadText(Path()); text && !engine::FromJson(*text, books))
            engine::SetAside(Path());
    }

    void Connect(std::function<void()> connected) override { Answer(std::move(connected)); }

    void FetchProducts(const std::vector<ProductToFetch>& asked, std::function<void()> fetched) override {
        // Captures copies, since the caller's list may be gone when the answer runs.
        Answer([this, asked, fetched] {
            for (const auto& [id, type] : asked) {
                const ServicesFile::Store::Product listed = Settings().ProductOf(id);
                Product& product = products[id];
                product.id = id;
                product.localizedPrice =
                    listed.price > 0 ? listed.price : IAPManager::Instance()->GetPriceInUSD(id);
                product.isoCurrencyCode = listed.currency;
                product.availableToPurchase = listed.isAvailable;
                // Left unset without a listed text, so that GetPrice falls back to its dollar
                // table.
                if (!listed.priceText.empty()) product.localizedPriceString = listed.priceText;
                types[id] = type;
            }
            fetched();
        });
    }

    void FetchPurchases(std::function<void(const std::vector<Purchase>&)> fetched) override {
        std::vector<Purchase> purchases; // as they are now, however late the answer comes
        for (const Books::Line& line : books.lines) purchases.push_back({line.order, line.isConfirmed});
        Answer([fetched, purchases] { fetched(purchases); });
    }

    const Product* GetProductById(const std::string& id) const override {
        const auto found = products.find(id);
        // The pointer stays valid when more products are fetched, because a map doesn't move its
        // entries.
        return found == products.end() ? nullptr : &found->second;
    }

    void PurchaseProduct(const std::string& id) override {
        using enum PurchaseOutcome;
        const PurchaseOutcome outcome = Settings().outcome;
        // A fixed outcome is played without a panel, after the delay. With Asks the player's tap
        // decides, and End runs as soon as the panel answers.
        if (outcome != Asks) return Answer([this, id, outcome] { End(id, outcome); });
        ShowStorePanel(IAPManager::Instance()->GetPrice(id),
                       [this, id](bool isBought) { End(id, isBought ? Bought : Cancelled); });
    }

    void ConfirmPurchase(const StoreOrder& order) override {
        const auto line =
            std::ranges::find_if(books.lines, [&](const Books::Line& l) { return l.order.id == order.id; });
        // A consumable that was confirmed before has no line any more, and gets no second answer.
        if (line == books.lines.end()) return;
        // Without an entry in `types` the product counts as Consumable, the enum's zero value.
        if (types[order.ProductId()] == ProductType::Consumable)
            books.lines.erase(line);
        else
            line->isConfirmed = true;
        Write();
        Answer([this, order] { orderConfirmed(order); });
    }

    void RestoreTransactions(std::function<void(bool, const std::string&)> done) override {
        // Nothing needs to be done here: the game fetches the purchases again after a success, and
        // the books name them.
        Answer([done] { done(true, ""); });
    }

private:
    static const ServicesFile::Store& Settings() { return ServicesFile::Current().store; }
    static std::string Path() { return engine::App::Get().settings.dataFolder + "/store.json"; }
    void Write() const { engine::ReplaceFile(Path(), engine::ToJson(books)); }

    static void Answer(std::function<void()> answer) {
        // With a negative delay no answer ever comes, which plays a store out of reach.
        if (Settings().delay >= 0) AnswerAfter(Settings().delay, std::move(answer));
    }

    void End(const std::string& id, PurchaseOutcome outcome) {
        using enum PurchaseOutcome;
        if (outcome == Cancelled)
            return orderFailed(id, PurchaseFailure::Cancelled, "the player has cancelled");
        if (outcome == Declined)
            return orderFailed(id, PurchaseFailure::Declined, "the payment was declined");
        // at() throws for a product that wasn't fetched; PurchaseButtonClick asks only for those
        // that GetProduct finds.
        const StoreOrder order{.id = "order-" + std::to_string(++books.lastOrder),
                               .time = DateTimeUtility::GetUtcNow().Text(),
                               .cart = {{.product = products.at(id)}}};
        books.lines.push_back({.order = order});
        Write();
        // The line is in the books by now although the game hears of a failure: the next
        // FetchPurchases delivers it as unconfirmed.
        if (outcome == Late) return orderFailed(id, PurchaseFailure::Late, "the payment is under way");
        orderPending(order);
    }

    std::map<std::string, Product> products;
    std::map<std::string, ProductType> types;
    Books books;
};

} // namespace

std::unique_ptr<StoreController> MakeLocalStore() { return std::make_unique<LocalStore>(); }

} // namespace game
