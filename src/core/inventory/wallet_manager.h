#pragma once

#include <cstdint>
#include <functional>

#include "contracts/save_records.h"

namespace ZVMatch3 {

// What the wallet holds. Diamonds are the stars that rooms and cars are paid with.
enum class CurrencyType { coins = 0, zvdollars = 1, diamonds = 2 };

constexpr auto EnumNames(CurrencyType) {
    using enum CurrencyType;
    return engine::Names<CurrencyType>({{"coins", coins}, {"zvdollars", zvdollars}, {"diamonds", diamonds}});
}

} // namespace ZVMatch3

namespace game {

using ProtoModels::PlayerModel;

struct SingleCurrencyPrice {
    ZVMatch3::CurrencyType currency = ZVMatch3::CurrencyType::coins;
    int cost = 0;

    SingleCurrencyPrice() = default;
    SingleCurrencyPrice(int cost, ZVMatch3::CurrencyType currency) : currency(currency), cost(cost) {}

    FIELDS(currency, cost)
};
using SingleCurrencyPrice_forADS = SingleCurrencyPrice;

// The money of the room and car screens. Every change is saved at once.
class WalletManager {
public:
    using CurrencyType = ZVMatch3::CurrencyType;

    WalletManager(PlayerModel& model, std::function<void()> onSave)
        : model(&model), onSave(std::move(onSave)) {}

    int64_t CurrencyCount(CurrencyType type) const;
    int64_t MaxCurrencyCount(CurrencyType type) const;
    bool CurrencyHasMax(CurrencyType) const { return true; }

    // Up to the maximum.
    void AddCurrency(CurrencyType type, int amount);
    void SetCurrency(CurrencyType type, int64_t amount);

    // Buying takes what is there: ask first.
    bool CanBuyItemWithPrice(const SingleCurrencyPrice& price) const;

    bool CanBuyItemWithPrice(int price, CurrencyType type) const {
        return CanBuyItemWithPrice({price, type});
    }

    void BuyItem(const SingleCurrencyPrice& price);
    void BuyItem(int price, CurrencyType type) { BuyItem({price, type}); }

private:
    void SetBoth(CurrencyType type, int64_t plain, int64_t second);

    PlayerModel* model;
    std::function<void()> onSave;
};

} // namespace game
