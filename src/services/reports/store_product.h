#pragma once

#include <string>
#include <vector>

#include "engine/fields.h"

namespace game {

struct StoreProduct {
    std::string id;
    double localizedPrice = 0; // in the store's currency
    std::string isoCurrencyCode;

    static void Fields(engine::Fields<StoreProduct>& f) {
        f("id", &StoreProduct::id);
        f("localizedPrice", &StoreProduct::localizedPrice);
        f("isoCurrencyCode", &StoreProduct::isoCurrencyCode);
    }
};

// A purchase that the player has paid for.
struct StoreOrder {
    struct Item {
        StoreProduct product;
        int quantity = 1;

        static void Fields(engine::Fields<Item>& f) {
            f("product", &Item::product);
            f("quantity", &Item::quantity);
        }
    };
    std::string id;   // of the store, the same whenever it is delivered
    std::string time; // UTC: when it was paid for
    std::vector<Item> cart;

    std::string ProductId() const { return cart.empty() ? "" : cart.front().product.id; }

    static void Fields(engine::Fields<StoreOrder>& f) {
        f("id", &StoreOrder::id);
        f("time", &StoreOrder::time);
        f("cart", &StoreOrder::cart);
    }
};

} // namespace game
