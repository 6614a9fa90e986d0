#pragma once

#include <vector>

#include "core/basics/singletons.h"
#include "core/inventory/wallet_manager.h"
#include "core/player/match3_enums.h"

namespace ZVMatch3 {

// Whoever knows how often moves were bought in a stage.
struct BoughtMoves {
    virtual ~BoughtMoves() = default;
    virtual int TimesBoughtMoves() const = 0; // on all its boards together
};

// What is offered when the moves have run out: each time the next, dearer offer, the last one for good.
// Levels open PopupGameOutOfMoves, whose prices are its own.
class BuyMovesPricesConfig : public game::AssetSingleton<BuyMovesPricesConfig> {
public:
    struct PowerupDefinition {
        ChipType powerupType = ChipType::Bomb;
        int count = 1;

        static void Fields(engine::Fields<PowerupDefinition>& f) {
            f("powerupType", &PowerupDefinition::powerupType);
            f("count", &PowerupDefinition::count);
        }
    };
    struct OfferConfig {
        int movesCount = 5;
        game::SingleCurrencyPrice price;
        std::vector<PowerupDefinition> powerups; // placed on the board with the moves

        static void Fields(engine::Fields<OfferConfig>& f) {
            f("movesCount", &OfferConfig::movesCount);
            f("price", &OfferConfig::price);
            f("powerups", &OfferConfig::powerups);
        }
    };

    std::vector<OfferConfig> offers{{}};

    const OfferConfig& GetOffer(int index) const;
    const OfferConfig& GetOffer(const BoughtMoves& stage) const { return GetOffer(stage.TimesBoughtMoves()); }

    static void Fields(engine::Fields<BuyMovesPricesConfig>& f) {
        f("offers", &BuyMovesPricesConfig::offers);
    }
};

// What a life costs on the room and car screens.
class LivesPriceConfig : public game::AssetSingleton<LivesPriceConfig> {
public:
    struct PriceConfig {
        game::SingleCurrencyPrice pricePerLife;
        int levelIndex = 0;

        game::SingleCurrencyPrice GetPriceForLives(int lives) const {
            return {lives * pricePerLife.cost, pricePerLife.currency};
        }

        static void Fields(engine::Fields<PriceConfig>& f) {
            f("pricePerLife", &PriceConfig::pricePerLife);
            f("levelIndex", &PriceConfig::levelIndex);
        }
    };

    std::vector<PriceConfig> priceConfigs;
    PriceConfig defaultConfig;

    const PriceConfig& GetPriceForLevelOrDefault(int levelIndex) const;

    static void Fields(engine::Fields<LivesPriceConfig>& f) {
        f("priceConfigs", &LivesPriceConfig::priceConfigs);
        f("defaultConfig", &LivesPriceConfig::defaultConfig);
    }
};

} // namespace ZVMatch3
