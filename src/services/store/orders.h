#pragma once

#include <vector>

#include "services/reports/store_product.h"

namespace game {

// What the game owes to players who have paid, in a file of its own: a run that is killed in between leaves
// it to the next one. An order stands here before the store learns that we have it, until its goods are saved
// and it has been reported.
struct Orders {
    struct Order {
        StoreOrder order;
        std::string position;    // where it was sold, for the report
        bool isCredited = false; // the store may still deliver it a second time

        static void Fields(engine::Fields<Order>& f) {
            f("order", &Order::order);
            f("position", &Order::position);
            f("isCredited", &Order::isCredited);
        }
    };
    std::vector<Order> orders;

    struct Request {
        std::string productId, position;

        static void Fields(engine::Fields<Request>& f) {
            f("productId", &Request::productId);
            f("position", &Request::position);
        }
    };
    std::vector<Request> asked; // as long as the store's answer is open

    static Orders Read();
    bool Write() const;
    Order* Find(const std::string& orderId);
    void Remove(const std::string& orderId);
    const Request* FindAsked(const std::string& productId) const;
    void RemoveAsked(const std::string& productId);

    static void Fields(engine::Fields<Orders>& f) {
        f("orders", &Orders::orders);
        f("requests", &Orders::asked);
    }
};

} // namespace game
