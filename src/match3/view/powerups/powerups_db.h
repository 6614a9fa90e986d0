#pragma once

#include <string>
#include <vector>

#include "core/basics/singletons.h"
#include "core/inventory/wallet_manager.h"
#include "match3/board/interfaces/powerup_placement.h"

namespace ZVMatch3 {

// What the player can use during a level, and what it costs: an asset.
class PowerupsDB : public AssetSingleton<PowerupsDB> {
public:
    // Its counts are the player's, who is saved with every change.
    struct PowerupDefinition : PowerupStock {
        PowerupType type = PowerupType::None;
        std::string name, description; // keys of texts
        std::string image, largeImage; // on its button, and where it is sold
        int buyQuanitty = 3;
        game::SingleCurrencyPrice buyPrice; // in gems, where a pop-up sells it

        PowerupType Type() const override { return type; }
        int64_t OwnedCount() const override;
        int64_t UsedCount() const override;
        void SetOwnedCount(int64_t count) const; // never below 0
        void SetUsedCount(int64_t count) override;

        FIELDS(type, name, image, largeImage, description, buyQuanitty, buyPrice)
    };
    std::vector<PowerupDefinition> powerups;

    PowerupDefinition* Powerup(PowerupType type); // none if it isn't listed

    FIELDS(powerups)
};

} // namespace ZVMatch3
