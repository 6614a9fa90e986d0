#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "contracts/family_records.h"
#include "engine/fields.h"

// Settings of what a server may send to the player: assets, and none of them comes with the game.
namespace ZVMatch3 {

struct ZVMessageConfig {
    enum class FbObjectType { EnergyGift = 0, CoinGift = 1, DollarGift = 2, CinemaTrip = 3, None = 4 };

    friend constexpr auto EnumNames(FbObjectType) {
        using enum FbObjectType;
        return engine::Names<FbObjectType>({{"EnergyGift", EnergyGift},
                                            {"CoinGift", CoinGift},
                                            {"DollarGift", DollarGift},
                                            {"CinemaTrip", CinemaTrip},
                                            {"None", None}});
    }

    struct FacebookGiftObject {
        FbObjectType objectType = FbObjectType::EnergyGift;
        std::string objectId, message;
        float popularityBoost = 0, moodBoost = 0;
        int coinCost = 0;

        FIELDS(objectType, objectId, message, popularityBoost, moodBoost, coinCost)
    };
    std::vector<FacebookGiftObject> giftDefinitions;

    static std::shared_ptr<const ZVMessageConfig> Instance(); // none without the asset
    const FacebookGiftObject* GetGiftForType(FbObjectType type) const;

    FIELDS(giftDefinitions)
};

struct ZVMessageHandlerConfig {
    // What a kind of message does.
    struct ZVServerMessageHandlerBase {
        using Attachment = ProtoModels::ServerMessages::ZVServerMessage::Attachment;
        virtual ~ZVServerMessageHandlerBase() = default;
        virtual void Execute(const Attachment& attachment);
    };
    using Handlers = std::map<std::string, std::shared_ptr<ZVServerMessageHandlerBase>>; // by message

    static const ZVMessageHandlerConfig& Instance(); // an empty one without the asset, which is logged once
    Handlers GetHandlers() const { return {}; }

    static void Fields(engine::Fields<ZVMessageHandlerConfig>&) {}
};

} // namespace ZVMatch3
