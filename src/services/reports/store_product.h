#pragma once

#include <functional>
#include <string>
#include <vector>

// What the reports need to know of purchases. The shop stands above the services.
namespace game {

struct StoreProduct {
    std::string id;
    double localizedPrice = 0; // in the store's currency
    std::string isoCurrencyCode;
};

// A purchase that the store has confirmed.
struct StoreOrder {
    struct Item {
        StoreProduct product;
        int quantity = 1;
    };
    std::vector<Item> cart;
};

// What products cost. The shop sets its part as the app starts; without it everything costs 0.01.
struct StorePrices {
    std::function<float(const std::string& productId)> inUSD = [](const std::string&) { return 0.01f; };
    std::function<std::string(const std::string& productId)> asText = [](const std::string&) {
        return "0.01";
    };

    static StorePrices& Get();
};

} // namespace game
