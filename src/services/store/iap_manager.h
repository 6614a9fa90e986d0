#pragma once

#include <map>

#include "core/basics/singletons.h"
#include "services/store/orders.h"
#include "services/store/store_controller.h"

namespace game {

// The one way to the app store. It buys a product, makes sure that what was paid for is credited once,
// whatever becomes of the app meanwhile, and knows the prices.
//
//     IAPManager::Instance()->PurchaseButtonClick("weekly_pack", [](const StoreOrder&) { ... });
//
// When the success callback comes, the goods are the player's already: it only tells of them, and waits for a
// change of scenes to end.
class IAPManager : public MonoSingleton<IAPManager> {
public:
    using SuccessEvent = std::function<void(const StoreOrder&)>;
    using FailEvent = std::function<void(PurchaseFailure)>;

    // The player decides on a panel of the store. Whoever waits for a payment is told so: until it is known
    // how the last order of a product ended, the next one of it fails at once. `position` tells the reports
    // where it was sold; each order is reported once, maybe by a later run.
    void PurchaseButtonClick(const std::string& productId, SuccessEvent successEvent,
                             FailEvent failEvent = nullptr, const std::string& position = "");
    // From the request until it is known how it ended, in this run or a later one.
    bool IsAsked(const std::string& productId) const;
    // The same in this run, but for 10 s at most: the store may never answer.
    bool IsAwaited(const std::string& productId) const;
    bool IsAnyAwaited() const; // the store lies over the game, or may yet

    // Who knows what products pay says so as the app starts. What an earlier run still owes is credited then.
    struct Seller {
        // Gives the goods, and saves them together with what `also` changes. False if nothing was given: the
        // product is unknown, or it couldn't be saved.
        std::function<bool(const StoreOrder&, const std::function<void()>& also)> credit;
        std::function<void(const StoreOrder&)> credited;           // nobody waits for that one any longer
        std::function<void(const std::string& productId)> restore; // bought for good, maybe on another device
        std::function<void(const std::string& productId)> end;     // nobody pays that subscription any longer
    };
    void SetSeller(Seller knowing);

    // ---- prices
    struct ProductDefinition {
        std::string id;
        ProductType type;
        float priceInUSD;
    };
    std::vector<ProductDefinition> products = GenData();
    static std::vector<ProductDefinition> GenData();

    const StoreController::Product* GetProduct(const std::string& productID) const; // null if unknown
    const ProductDefinition* GetProductDefinition(const std::string& id) const;
    float GetPriceInUSD(const std::string& iapId) const; // 0.01 if unknown
    std::string GetPrice(const std::string& iapId) const;
    // What it would have cost before such a discount: "$ 9.98".
    std::string GetFakePrice(const std::string& iapId, float discountPercent) const;

    // Only where the system's store wants a button for it.
    void RestorePurchases();

    void Created() override;

private:
    engine::Routine InitializeIAP();
    void OnProductsFetched();
    void OnPurchasesFetched(const std::vector<StoreController::Purchase>& purchases);
    void EndUnpaidSubscriptions(const std::vector<StoreController::Purchase>& purchases);
    void ReportUndelivered(const std::vector<StoreController::Purchase>& purchases);
    void OnPurchasePending(const StoreOrder& order);
    void OnPurchaseConfirmed(const StoreOrder& order);
    void OnPurchaseFailed(const std::string& productId, PurchaseFailure reason, const std::string& details);
    bool Credit(const StoreOrder& order);
    void Report(Orders::Order sold);
    engine::Routine Tell(std::function<void()> tell);

    struct Request {
        SuccessEvent SucessEvent;
        FailEvent FailEvent;
        double patienceEnds;
    };
    std::optional<Request> TakeRequest(const std::string& productId);

    std::unique_ptr<StoreController> m_StoreController;
    bool isReady = false;                    // the products are known
    std::map<std::string, Request> requests; // that the store hasn't answered, by product
    Orders orders;
    std::vector<StoreOrder> taken; // in this run: a slow store may tell of them as they were before
    Seller seller;
};

} // namespace game
