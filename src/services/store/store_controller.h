#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "services/reports/store_product.h"

namespace game {

enum class ProductType { Consumable = 0, NonConsumable = 1, Subscription = 2 };

// Late: the payment is under way, and the order comes in a later run.
enum class PurchaseFailure { NotReady, AlreadyBuying, ProductUnavailable, Cancelled, Declined, Late };

constexpr auto EnumNames(PurchaseFailure) {
    using enum PurchaseFailure;
    return engine::Names<PurchaseFailure>({{"NotReady", NotReady},
                                           {"AlreadyBuying", AlreadyBuying},
                                           {"ProductUnavailable", ProductUnavailable},
                                           {"Cancelled", Cancelled},
                                           {"Declined", Declined},
                                           {"Late", Late}});
}

// What the game needs of an app store. It answers later, never inside the call that asked.
class StoreController {
public:
    struct ProductToFetch {
        std::string id;
        ProductType type;
    };
    struct Product : StoreProduct {
        bool availableToPurchase = true;
        std::optional<std::string> localizedPriceString;
    };
    struct Purchase {
        StoreOrder order;
        bool isConfirmed = true; // what isn't waits for the game since an earlier run
    };

    virtual ~StoreController() = default;

    // No answer while the store is out of reach: the game asks again.
    virtual void Connect(std::function<void()> connected) = 0;
    virtual void FetchProducts(const std::vector<ProductToFetch>& products,
                               std::function<void()> fetched) = 0;
    // What the player holds for good, the subscriptions that are paid for, and every order that wasn't
    // confirmed. No answer if that can't be learnt: a subscription that isn't named has ended.
    virtual void FetchPurchases(std::function<void(const std::vector<Purchase>&)> fetched) = 0;
    virtual const Product* GetProductById(const std::string& id) const = 0; // null for what wasn't fetched

    // Ends in orderPending or orderFailed.
    virtual void PurchaseProduct(const std::string& id) = 0;
    // The game has noted what it owes: ends in orderConfirmed. A consumable can be bought again from then on.
    virtual void ConfirmPurchase(const StoreOrder& order) = 0;
    virtual void RestoreTransactions(std::function<void(bool success, const std::string& message)> done) = 0;

    std::function<void(const StoreOrder&)> orderPending, orderConfirmed; // it was paid for
    std::function<void(const std::string& productId, PurchaseFailure, const std::string& details)>
        orderFailed;
};

// The one that ships: it asks the player in a system panel and keeps what was bought in a file of its own,
// apart from the player's record. How it answers is written in the services file.
std::unique_ptr<StoreController> MakeLocalStore();

} // namespace game
