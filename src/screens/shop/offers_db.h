#pragma once

#include <string>
#include <vector>

#include "core/basics/singletons.h"
#include "core/inventory/price_configs.h"

namespace ZVMatch3 {

// What the shop of the room and car screens has on its shelves, an asset.
class OffersDB : public AssetSingleton<OffersDB> {
public:
    // Money, or start boosters. One with both flags brings only the money.
    struct OfferConfig {
        bool useBoosterType = false;
        BoosterType boosterType = BoosterType::BombBooster;
        int count = 0; // of the boosters
        bool usePrice = false;
        game::SingleCurrencyPrice price;

        FIELDS(useBoosterType, boosterType, count, usePrice, price)
    };
    struct OfferDefinition {
        std::string name; // the key of a text; those with a name get a large card
        std::vector<OfferConfig> config;

        bool IsNamedOffer() const { return !name.empty(); }
        FIELDS(name, config)
    };
    struct ProductDefinition {
        enum class ProductType { Consumable = 0, Permanent = 1 };

        friend constexpr auto EnumNames(ProductType) {
            using enum ProductType;
            return engine::Names<ProductType>({{"Consumable", Consumable}, {"Permanent", Permanent}});
        }

        std::string editorName;
        OfferDefinition offer;
        std::string productID; // in the store
        ProductType productType = ProductType::Consumable;
        std::string mocupPrice; // shown while the store says none
        bool active = true;     // only then it is on the shelves

        bool IsConsumable() const { return productType == ProductType::Consumable; }
        void ConsumeProduct() const; // gives all of it to the player, as a whole
        FIELDS(editorName, offer, productID, productType, mocupPrice, active)
    };
    std::vector<ProductDefinition> products;

    const ProductDefinition* GetProduct(const std::string& productId) const; // none if it isn't listed

    FIELDS(products)
};

// What more moves cost where an ad pays for them: each time the next offer, the last one for good.
class BuyMovesPricesConfig_forADS : public AssetSingleton<BuyMovesPricesConfig_forADS> {
public:
    using OfferConfig = BuyMovesPricesConfig::OfferConfig;
    std::vector<OfferConfig> offers;

    const OfferConfig* GetOffer(int index) const; // none in an empty list
    const OfferConfig* GetOffer(const BoughtMoves& stage) const { return GetOffer(stage.TimesBoughtMoves()); }

    FIELDS(offers)
};

} // namespace ZVMatch3
