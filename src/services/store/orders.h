#pragma once

#include <vector>

#include "services/reports/store_product.h"

namespace game {

// What the game owes to players who have paid, in a file of its own: a run that is killed in between leaves
// it to the next one. An order is owed before the store learns that we have it, until its goods are saved.
struct Orders {
    struct Order {
        StoreOrder order;
        bool isCredited = false; // by a later run; kept so that the store can't deliver it a second time
        static void Fields(engine::Fields<Order>& f) {
            f("order", &Order::order);
            f("isCredited", &Order::isCredited);
        }
    };
    std::vector<Order> orders;
    std::vector<std::string> asked; // products for which the store was asked, as long as its answer is open

    static Orders Read();
    bool Write() const;
    Order* Find(const std::string& orderId);
    void Remove(const std::string& orderId);

    static void Fields(engine::Fields<Orders>& f) {
        f("orders", &Orders::orders);
        f("asked", &Orders::asked);
    }
};

} // namespace game
