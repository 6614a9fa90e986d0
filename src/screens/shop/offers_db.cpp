#include "screens/shop/offers_db.h"

#include <algorithm>

#include "core/inventory/player_inventory.h"
#include "core/inventory/zv_player_settings.h"
#include "rewards/credit.h"

namespace ZVMatch3 {

const OffersDB::ProductDefinition* OffersDB::GetProduct(const std::string& productId) const {
    const auto found = std::ranges::find(products, productId, &ProductDefinition::productID);
    return found == products.end() ? nullptr : &*found;
}

void OffersDB::ProductDefinition::ConsumeProduct() const {
    game::SaveTogether([this] {
        for (const OfferConfig& each : offer.config) {
            if (each.usePrice)
                Wallet().AddCurrency(each.price.currency, each.price.cost);
            else if (each.useBoosterType)
                game::PlayerInventory::Instance().Add(each.boosterType, each.count);
        }
    });
}

const BuyMovesPricesConfig_forADS::OfferConfig* BuyMovesPricesConfig_forADS::GetOffer(int index) const {
    if (offers.empty()) return nullptr;
    return &offers[std::clamp(index, 0, int(offers.size()) - 1)];
}

void OffersDB::OfferConfig::Fields(engine::Fields<OfferConfig>& f) {
    f("useBoosterType", &OfferConfig::useBoosterType);
    f("boosterType", &OfferConfig::boosterType);
    f("count", &OfferConfig::count);
    f("usePrice", &OfferConfig::usePrice);
    f("price", &OfferConfig::price);
}

void OffersDB::OfferDefinition::Fields(engine::Fields<OfferDefinition>& f) {
    f("name", &OfferDefinition::name);
    f("config", &OfferDefinition::config);
}

void OffersDB::ProductDefinition::Fields(engine::Fields<ProductDefinition>& f) {
    f("editorName", &ProductDefinition::editorName);
    f("offer", &ProductDefinition::offer);
    f("productID", &ProductDefinition::productID);
    f("productType", &ProductDefinition::productType);
    f("mocupPrice", &ProductDefinition::mocupPrice);
    f("active", &ProductDefinition::active);
}

} // namespace ZVMatch3
