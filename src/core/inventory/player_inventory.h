#pragma once

#include "core/basics/date_time.h"
#include "core/basics/singletons.h"
#include "core/inventory/owned_items.h"
#include "core/player/match3_enums.h"

namespace game {

// The player's boosters and hammers, wherever they are used, and the unlimited lives of the room and car
// screens.
class PlayerInventory : public SingletonInit<PlayerInventory> {
public:
    enum class Item {
        EasyModeItem,
        MediumModeItem,
        HardModeItem,
        NoAds,
        Trainer,
        FreeEnergy,
        FreeEnergyLimited
    };

    friend constexpr auto EnumNames(Item) {
        using enum Item;
        return engine::Names<Item>({{"EasyModeItem", EasyModeItem},
                                    {"MediumModeItem", MediumModeItem},
                                    {"HardModeItem", HardModeItem},
                                    {"NoAds", NoAds},
                                    {"Trainer", Trainer},
                                    {"FreeEnergy", FreeEnergy},
                                    {"FreeEnergyLimited", FreeEnergyLimited}});
    }

    PlayerInventory() : owned("playerInventory.bytes") {}
    void Init() override;

    void BuyItem(Item item, bool canStockpile);
    void BuyTimedItem(Item item, TimeSpan duration); // from now on, whatever was left
    bool IsOwned(std::string_view name) { return owned.IsOwned(name); }

    // Kind is a PowerupType or a ZVMatch3::BoosterType.
    template <class Kind>
    int64_t OwnedCount(Kind kind) {
        return owned.GetOrCreateItemWithName(Id(kind)).count;
    }

    template <class Kind>
    int64_t UsedCount(Kind kind) {
        return owned.GetOrCreateUsedItemWithName(Id(kind)).count;
    }

    // May go below 0, which is shown as 0.
    template <class Kind>
    void Add(Kind kind, int64_t amount) {
        owned.GetOrCreateItemWithName(Id(kind)).count += amount;
        owned.Save();
    }

    template <class Kind>
    void SetOwned(Kind kind, int64_t count) {
        owned.GetOrCreateItemWithName(Id(kind)).count = std::max<int64_t>(count, 0);
        owned.Save();
    }

    template <class Kind>
    void SetUsedCount(Kind kind, int64_t count) {
        owned.GetOrCreateUsedItemWithName(Id(kind)).count = count;
        owned.Save();
    }

    // The names under which they are stored: "pwup_Hammer", "boost_DiscoBooster".
    static std::string Id(PowerupType type);
    static std::string Id(ZVMatch3::BoosterType type);

    OwnedItems owned;
};

} // namespace game
