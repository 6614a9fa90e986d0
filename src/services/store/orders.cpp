/*
 * Keeps paid orders and open requests together in one JSON file, and finds or erases them by id.
 * Changes stay in memory until the caller calls Write.
 */
#include "services/store/orders.h"

#include "engine/app.h"
#include "engine/files.h"
#include "engine/json.h"
#include "engine/lists.h"

namespace game {
namespace {

std::string Path() { return engine::App::Get().settings.dataFolder + "/orders.json"; }

} // namespace

Orders Orders::Read() {
    Orders read;
    if (auto text = engine::ReadText(Path()); !text || !engine::FromJson(*text, read))
        engine::SetAside(Path());
    return read;
}

// Replaces the whole file; on false the caller has to treat its change as not saved.
bool Orders::Write() const { return engine::ReplaceFile(Path(), engine::ToJson(*this)); }

// The pointer leads into the vector, so adding or removing orders may invalidate it.
Orders::Order* Orders::Find(const std::string& orderId) {
    return engine::FindIn(orders, orderId, [](const Order& o) -> auto& { return o.order.id; });
}

void Orders::Remove(const std::string& orderId) {
    std::erase_if(orders, [&](const Order& o) { return o.order.id == orderId; });
}

const Orders::Request* Orders::FindAsked(const std::string& productId) const {
    return engine::FindIn(asked, productId, &Request::productId);
}

void Orders::RemoveAsked(const std::string& productId) {
    std::erase_if(asked, [&](const Request& request) { return request.productId == productId; });
}

} // namespace game
