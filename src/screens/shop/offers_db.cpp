/*
 * Looks up shop products, gives their contents to the player, and picks the price of more moves.
 * The pointers it returns lead into the assets' own lists.
 */
#include "screens/shop/offers_db.h"

#include <algorithm>

#include "core/inventory/player_inventory.h"
#include "core/inventory/zv_player_settings.h"
#include "engine/lists.h"
#include "rewards/credit.h"

namespace ZVMatch3 {

const OffersDB::ProductDefinition* OffersDB::GetProduct(const std::string& productId) const {
    return engine::FindIn(products, productId, &ProductDefinition::productID);
}

void OffersDB::ProductDefinition::ConsumeProduct() const {
    // A product may mix money and boosters, so all its parts are added within one SaveTogether.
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
    // An empty list must leave here: the upper bound below would be -1, under the lower one, which
    // std::clamp doesn't allow.
    if (offers.empty()) return nullptr;
    // Of three offers, index 1 gives the second, index 7 still the third.
    return &offers[std::clamp(index, 0, int(offers.size()) - 1)];
}

} // namespace ZVMatch3
