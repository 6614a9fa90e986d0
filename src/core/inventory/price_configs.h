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

        FIELDS(powerupType, count)
    };
    struct OfferConfig {
        int movesCount = 5;
        game::SingleCurrencyPrice price;
        std::vector<PowerupDefinition> powerups; // placed on the board with the moves

        FIELDS(movesCount, price, powerups)
    };

    std::vector<OfferConfig> offers{{}}; // one, for moves alone

    const OfferConfig& GetOffer(int index) const;
    const OfferConfig& GetOffer(const BoughtMoves& stage) const { return GetOffer(stage.TimesBoughtMoves()); }

    FIELDS(offers)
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

        FIELDS(pricePerLife, levelIndex)
    };

    std::vector<PriceConfig> priceConfigs;
    PriceConfig defaultConfig;

    const PriceConfig& GetPriceForLevelOrDefault(int levelIndex) const;

    FIELDS(priceConfigs, defaultConfig)
};

} // namespace ZVMatch3
