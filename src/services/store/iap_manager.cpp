/*
 * Sells products through a StoreController and follows a payment until its goods are given and it
 * is reported. At the start it reads the orders that earlier runs left, connects, fetches the
 * products and then the purchases, and only after that accepts a new purchase. A paid order passes
 * through OnPurchasePending, which writes it down and confirms it to the store, and
 * OnPurchaseConfirmed, which has the seller credit it. `orders` is kept in a file, while
 * `requests` and `taken` last for this run only. Prices are the store's own text where it has one,
 * otherwise they come from the table in GenData.
 */
#include "services/store/iap_manager.h"

#include <SDL2/SDL_platform.h>
#include <algorithm>
#include <cmath>
#include <regex>

#include "core/popups/popup_lite_message.h"
#include "core/scenes/load_scene.h"
#include "core/texts/custom_localization.h"
#include "engine/lists.h"
#include "services/reports/app_event_tracker.h"

namespace game {

using PopupUtility::OpenPopupLiteMessage;

// ---- the start

void IAPManager::Created() {
    MonoSingleton::Created();
    // A second instance stops here: it neither reads the orders nor opens a store of its own.
    if (Instance().Get() != this) return;
    orders = Orders::Read();
    Run(InitializeIAP());
}

engine::Routine IAPManager::InitializeIAP() {
    m_StoreController = MakeLocalStore();
    // The three callbacks are set before Connect, so no answer of the store can meet an empty one.
    m_StoreController->orderPending = [this](const StoreOrder& order) { OnPurchasePending(order); };
    m_StoreController->orderConfirmed = [this](const StoreOrder& order) { OnPurchaseConfirmed(order); };
    m_StoreController->orderFailed = [this](const std::string& productId, PurchaseFailure reason,
                                            const std::string& details) {
        OnPurchaseFailed(productId, reason, details);
    };
    while (!isReady) { // whoever starts without a connection can buy as soon as there is one
        m_StoreController->Connect([this] {
            std::vector<StoreController::ProductToFetch> wanted;
            for (const ProductDefinition& product : products) wanted.push_back({product.id, product.type});
            m_StoreController->FetchProducts(wanted, [this] { OnProductsFetched(); });
        });
        // Asks again until OnPurchasesFetched sets isReady. If answers take longer than this,
        // several lists arrive; `taken` and the exchange on isReady keep the later ones from
        // repeating the work.
        co_await engine::RealSeconds{10};
    }
}

void IAPManager::OnProductsFetched() {
    m_StoreController->FetchPurchases([this](const auto& purchases) { OnPurchasesFetched(purchases); });
}

void IAPManager::OnPurchasesFetched(const std::vector<StoreController::Purchase>& purchases) {
    for (const auto& [order, isConfirmed] : purchases) {
        if (!isConfirmed)
            OnPurchasePending(order);
        else if (seller.restore && !IsAsked(order.ProductId())) // or what it still owes would pay less
            seller.restore(order.ProductId());
    }
    // Holds for the first list only. PurchaseButtonClick refuses until then, so these requests are
    // from earlier runs. The loop above has to come first, since OnPurchasePending takes the
    // position of a sale from them.
    if (!std::exchange(isReady, true) && !orders.asked.empty()) {
        orders.asked.clear(); // whatever was paid for is among these
        orders.Write();
    }
    EndUnpaidSubscriptions(purchases);
    ReportUndelivered(purchases);
}

// The store no longer delivers what it doesn't name.
void IAPManager::ReportUndelivered(const std::vector<StoreController::Purchase>& purchases) {
    // An order still delivered unconfirmed goes on to OnPurchaseConfirmed, which reports it;
    // reporting it here too would count it twice.
    const auto isDelivered = [&](const StoreOrder& order) {
        return std::ranges::any_of(purchases, [&](const auto& purchase) {
            return !purchase.isConfirmed && purchase.order.id == order.id;
        });
    };
    // Runs over a copy, because Report removes entries from the list.
    for (const Orders::Order& kept : std::vector(orders.orders))
        if (kept.isCredited && !isDelivered(kept.order)) Report(kept);
}

void IAPManager::EndUnpaidSubscriptions(const std::vector<StoreController::Purchase>& purchases) {
    const auto productOf = [](const StoreController::Purchase& purchase) {
        return purchase.order.ProductId();
    };
    // `taken` counts as well: a subscription bought after the store made its list is missing
    // there, and would be ended just after it was paid.
    const auto isPaid = [&](const std::string& id) {
        return engine::Contains(taken, id, &StoreOrder::ProductId) ||
               engine::Contains(purchases, id, productOf);
    };
    // seller.end also hears of subscriptions the player never had, and again with each list, so it
    // has to bear calls that change nothing.
    for (const ProductDefinition& product : products)
        if (product.type == ProductType::Subscription && !isPaid(product.id) && seller.end)
            seller.end(product.id);
}

// Credits what was paid for before there was a seller. The report is left to OnPurchaseConfirmed
// or ReportUndelivered. The loop needs a copy, because Credit replaces the whole of `orders` when
// it fails.
void IAPManager::SetSeller(Seller knowing) {
    seller = std::move(knowing);
    for (const Orders::Order& owed : std::vector(orders.orders))
        if (!owed.isCredited) Credit(owed.order);
}

// ---- a purchase

void IAPManager::PurchaseButtonClick(const std::string& productId, SuccessEvent successEvent,
                                     FailEvent failEvent, const std::string& position) {
    const auto fail = [&](PurchaseFailure reason, const char* message = nullptr) {
        if (message) OpenPopupLiteMessage(CustomLocalization::Get(message));
        if (failEvent) failEvent(reason);
    };
    // Stands before the check of isReady, so an order left open by an earlier run is answered with
    // AlreadyBuying even while the store is still connecting.
    if (IsAsked(productId)) {
        engine::LogWarning("The last order of {} isn't settled", productId);
        return fail(PurchaseFailure::AlreadyBuying, "payment_under_way");
    }
    if (!isReady) {
        engine::LogError("Purchasing is not initialized");
        return fail(PurchaseFailure::NotReady, "purchase_fail");
    }
    const auto* product = GetProduct(productId);
    if (!product || !product->availableToPurchase) {
        engine::LogError("Not purchasing product, id {} either is not found or is not available for purchase",
                         productId);
        return fail(PurchaseFailure::ProductUnavailable);
    }
    // The callbacks live in memory, but the request goes to the file before the store is asked: if
    // the run ends while the player pays, the next one still knows where the product was sold. A
    // request made at 50 s is awaited until 60 s.
    requests[productId] = {std::move(successEvent), std::move(failEvent), engine::App::Get().clock.time + 10};
    orders.asked.push_back({productId, position});
    orders.Write();
    m_StoreController->PurchaseProduct(productId);
}

// An open request blocks the product, and so does a paid order whose goods are still due. One that
// is credited and only waits for its report doesn't.
bool IAPManager::IsAsked(const std::string& productId) const {
    return orders.FindAsked(productId) || std::ranges::any_of(orders.orders, [&](const Orders::Order& owed) {
               return !owed.isCredited && owed.order.ProductId() == productId;
           });
}

// A request whose patience has ended stays in the map, so a late answer still reaches its
// callbacks.
bool IAPManager::IsAwaited(const std::string& productId) const {
    const auto request = requests.find(productId);
    return request != requests.end() && engine::App::Get().clock.time < request->second.patienceEnds;
}

bool IAPManager::IsAnyAwaited() const {
    return std::ranges::any_of(requests, [this](const auto& request) { return IsAwaited(request.first); });
}

// None if nobody waits for it: an earlier run has asked.
std::optional<IAPManager::Request> IAPManager::TakeRequest(const std::string& productId) {
    const auto request = requests.extract(productId);
    return request ? std::optional(request.mapped()) : std::nullopt;
}

// The order is written down first. If that can't be, the store keeps the order for the next run.
void IAPManager::OnPurchasePending(const StoreOrder& order) {
    // A list made earlier may name an order that was taken since. `taken` is filled only after the
    // order is written down, so one that couldn't be written may be tried again.
    if (engine::Contains(taken, order.id, &StoreOrder::id)) return;
    // What an earlier run wrote down is only confirmed once more; its isCredited tells
    // OnPurchaseConfirmed whether goods are still due.
    if (!orders.Find(order.id)) {
        const Orders::Request* sale = orders.FindAsked(order.ProductId());
        // The write is tried on a copy: if it fails, memory holds no order that the file lacks,
        // and the store isn't told that we have it.
        Orders withIt = orders;
        withIt.orders.push_back({order, sale ? sale->position : ""});
        if (!withIt.Write())
            return OnPurchaseFailed(order.ProductId(), PurchaseFailure::Late,
                                    "the order can't be written down");
        orders = std::move(withIt);
    }
    taken.push_back(order);
    m_StoreController->ConfirmPurchase(order);
}

void IAPManager::OnPurchaseConfirmed(const StoreOrder& order) {
    const Orders::Order* owed = orders.Find(order.id);
    if (!owed) return; // the store says it twice
    // SetSeller or an earlier run may have credited it already. If Credit fails now, the order
    // stays in the list for the next SetSeller.
    if (!owed->isCredited && !Credit(order))
        return OnPurchaseFailed(order.ProductId(), PurchaseFailure::Late,
                                "the goods come with a later start");
    if (auto request = TakeRequest(order.ProductId())) {
        // The lambda holds copies of the callback and the order, since Tell may call it after this
        // method has returned.
        if (auto success = request->SucessEvent) Run(Tell([=] { success(order); }));
    } else if (seller.credited) {
        seller.credited(order);
    }
    // Looked up again, as Credit and the callbacks may have changed the list since `owed` was
    // found.
    Report(*orders.Find(order.id));
}

// The order is marked in the same step, or stays owed as it was.
bool IAPManager::Credit(const StoreOrder& order) {
    const Orders before = orders;
    // Handed to the seller, to be run within its save. It may have run before the seller returns
    // false, hence the copy in `before`. It relies on the order being in the list, which both
    // callers have made sure of.
    const auto mark = [&] {
        orders.Find(order.id)->isCredited = true;
        orders.RemoveAsked(order.ProductId());
        orders.Write();
    };
    if (seller.credit && seller.credit(order, mark)) return true;
    orders = before;
    engine::LogError("{} can't be credited: it stays owed", order.ProductId());
    return false;
}

// The order leaves the file before anybody hears of it. If it can't, a later run reports it.
void IAPManager::Report(Orders::Order sold) {
    // `sold` is a copy, so it outlives the entry erased here.
    orders.Remove(sold.order.id);
    if (!orders.Write()) return orders.orders.push_back(sold);
    const std::string id = sold.order.ProductId();
    KW::Tracker::TrackIAP(sold.order); // adds to what the player has spent, which the next one looks at
    AppEventTracker::LogEventIap(sold.position, id,
                                 Analytics::Feature_IAP_TRACKING::TRACKING_RESULT::_success);
    const ProductDefinition* product = GetProductDefinition(id);
    if (product && product->type == ProductType::Subscription)
        AppEventTracker::LogEventSub(id, fmt::format("{}", product->priceInUSD));
}

void IAPManager::OnPurchaseFailed(const std::string& productId, PurchaseFailure reason,
                                  const std::string& details) {
    engine::LogError("Purchase failed: {}", details);
    // Late is no end: the request stays in `asked` until the goods are credited or a later run has
    // the store's list. After any other reason the product can be bought again at once.
    const bool isOpen = reason == PurchaseFailure::Late;
    if (!isOpen) {
        orders.RemoveAsked(productId);
        orders.Write();
    }
    // Without a request nobody in this run waits, and the failure is only logged. FailEvent is
    // called at once, while the message waits for a scene change to end.
    const auto request = TakeRequest(productId);
    if (!request) return;
    if (request->FailEvent) request->FailEvent(reason);
    const char* message = isOpen ? "payment_under_way" : "purchase_fail";
    Run(Tell([=] { OpenPopupLiteMessage(CustomLocalization::Get(message)); }));
}

// Where the player sees it: not behind the curtain of a scene change.
engine::Routine IAPManager::Tell(std::function<void()> tell) {
    if (LoadSceneUtility::IsSceneChanging())
        co_await engine::Until{[] { return !LoadSceneUtility::IsSceneChanging(); }};
    tell();
}

// ---- prices

std::vector<IAPManager::ProductDefinition> IAPManager::GenData() {
    using enum ProductType;
    // Prices are in US dollars. LocalStore uses them where the services file lists none, and
    // GetPrice where the store has no text. The type decides whether a bought product stays in the
    // store's list and whether EndUnpaidSubscriptions looks at it.
    return {{"gem1", Consumable, 4.99f},
            {"gem2", Consumable, 9.99f},
            {"gem3", Consumable, 24.99f},
            {"gem4", Consumable, 99.99f},
            {"free_gem_bundle_1", Consumable, 0.99f},
            {"bundle_1", Consumable, 1.99f},
            {"bundle_2", Consumable, 14.99f},
            {"bundle_3", Consumable, 49.99f},
            {"gemshop_1", Consumable, 9.99f},
            {"gemshop_2", Consumable, 24.99f},
            {"shop_gold_1", Consumable, 0.99f},
            {"shop_gold_2", Consumable, 3.99f},
            {"starter_pack_1", Consumable, 2.99f},
            {"starter_pack_2", Consumable, 5.99f},
            {"weekly_pack", Consumable, 6.99f},
            {"monthly_pack", Consumable, 14.99f},
            {"halloween_pack", Consumable, 14.99f},
            {"christmas_pack", Consumable, 14.99f},
            {"piggy_bank_1", Consumable, 0.99f},
            {"piggy_bank_2", Consumable, 2.99f},
            {"piggy_bank_3", Consumable, 5.99f},
            {"piggy_bank_4", Consumable, 7.99f},
            {"piggy_bank_5", Consumable, 9.99f},
            {"no_ads", NonConsumable, 2.99f},
            {"rescure_pack", Consumable, 4.99f},
            {"vip_member", Subscription, 14.99f}};
}

const StoreController::Product* IAPManager::GetProduct(const std::string& productID) const {
    const auto* product = m_StoreController ? m_StoreController->GetProductById(productID) : nullptr;
    // Null has two causes that the log tells apart: an id the store doesn't know, or a call before
    // the start is through.
    if (!product && isReady)
        engine::LogWarning("No product has id {}", productID);
    else if (!product)
        engine::LogWarning("Purchasing is not initialized");
    return product;
}

const IAPManager::ProductDefinition* IAPManager::GetProductDefinition(const std::string& id) const {
    return engine::FindIn(products, id, &ProductDefinition::id);
}

float IAPManager::GetPriceInUSD(const std::string& iapId) const {
    const ProductDefinition* product = GetProductDefinition(iapId);
    return product ? product->priceInUSD : 0.01f;
}

std::string IAPManager::GetPrice(const std::string& iapId) const {
    const auto* product = GetProduct(iapId);
    if (product && product->localizedPriceString) return *product->localizedPriceString;
    const ProductDefinition* definition = GetProductDefinition(iapId);
    // For gem1 this gives "$ 4.99". An unknown id leaves "$ " without a number, which GetFakePrice
    // has to reckon with.
    return "$ " + (definition ? fmt::format("{}", definition->priceInUSD) : "");
}

namespace {

// The last "." or "," is the decimal point, if one or two digits follow; all else parts thousands.
struct Amount {
    double value = 0;
    char point = '.';
    std::string thousands = ",";
};

Amount ReadAmount(const std::string& text) {
    constexpr auto digits = "0123456789";
    const size_t last = text.find_last_of(".,");
    // The difference counts the point itself. In "1,234.50" it is 8 - 5 = 3, so "50" are cents; in
    // "1.234" it is 5 - 1 = 4, so the point parts thousands and the value is 1234.
    const bool hasCents = last != text.npos && text.size() - last <= 3;
    std::string whole = hasCents ? text.substr(0, last) : text;
    const std::string cents = hasCents ? text.substr(last + 1) : "";

    Amount amount;
    // A point that parts thousands leaves the comma for the cents.
    if (last != text.npos && text[last] == (hasCents ? ',' : '.')) amount = {.point = ',', .thousands = "."};
    // Takes everything up to the next digit, because a no-break space is more than one byte in
    // UTF-8.
    if (size_t mark = whole.find_first_not_of(digits); mark != whole.npos)
        amount.thousands = whole.substr(mark, whole.find_first_of(digits, mark) - mark);
    // Bytes of such a space can be negative as plain char, which isdigit doesn't allow.
    std::erase_if(whole, [](unsigned char c) { return !std::isdigit(c); });
    amount.value = std::strtod((whole + "." + cents).c_str(), nullptr);
    return amount;
}

std::string WriteAmount(double value, const Amount& like) {
    std::string text = fmt::format("{:.2f}", value);
    const size_t point = text.size() - 3;
    text[point] = like.point;
    // Goes from right to left, so an insertion doesn't shift the places still to come. "1234.50"
    // has its point at 4: one mark goes in at 1, and group 1 ends the loop.
    for (size_t group = point; group > 3; group -= 3) text.insert(group - 3, like.thousands);
    return text;
}

} // namespace

std::string IAPManager::GetFakePrice(const std::string& iapId, float discountPercent) const {
    const std::string price = GetPrice(iapId);
    if (discountPercent >= 100) return price; // it would have cost anything
    // Thousands may be parted by spaces, also by those that break no line, and by apostrophes.
    static const std::regex number("[0-9]+(?:(?:[.,' ]|\u00a0|\u202f|\u2019)[0-9]+)*");
    std::smatch found;
    // At 50 percent the share is 2, at 20 percent 1.25. The return above keeps this from dividing
    // by zero at 100.
    const double share = 100 / (100 - double(discountPercent));
    // No digits, as with the "$ " of an unknown id: 0.01 at 50 percent off gives "$0.02".
    if (!std::regex_search(price, found, number))
        return fmt::format("${}", std::nearbyint(GetPriceInUSD(iapId) * share * 100) / 100);
    const Amount amount = ReadAmount(found.str());
    // The text around the number stays, and so does its style: "1.299,00 €" at 50 percent off
    // becomes "2.598,00 €".
    return found.prefix().str() + WriteAmount(amount.value * share, amount) + found.suffix().str();
}

// ---- restoring

void IAPManager::RestorePurchases() {
    const std::string platform = SDL_GetPlatform();
    if (platform != "iOS" && platform != "Mac OS X") {
        engine::LogInfo("RestorePurchases FAIL. Not supported on this platform. Current = {}", platform);
        return;
    }
    engine::LogInfo("RestorePurchases started ...");
    m_StoreController->RestoreTransactions([this](bool success, const std::string& message) {
        OpenPopupLiteMessage(CustomLocalization::Get(success ? "re_purchases_success" : "re_purchases_fail"));
        engine::LogInfo("RestorePurchases continuing: {}. Message: {}", success, message);
        // Restored products arrive as confirmed purchases and go to seller.restore. Before isReady
        // the start fetches the list anyway.
        if (success && isReady) OnProductsFetched(); // asks for them again
    });
}

} // namespace game
