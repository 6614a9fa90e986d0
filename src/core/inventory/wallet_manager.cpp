/*
 * Reads and changes the balances in the player model, each held as a plain 32-bit number and as a
 * second copy XORed with a random key. The secureCurrency setting decides which of the two is
 * read. Adding and buying work out each copy from its own old value, so a difference between them
 * is carried along until SetCurrency writes one number to both. Every change ends in SetBoth,
 * which limits the numbers, stores them and calls the save callback.
 */
#include "core/inventory/wallet_manager.h"

#include <algorithm>
#include <limits>

#include "contracts/codec.h"
#include "core/inventory/config_base.h"
#include "engine/app.h"
#include "engine/callback.h"

namespace game {
namespace {

using CurrencyType = ZVMatch3::CurrencyType;

// Each number is kept twice; who changes only the plain one in memory gains nothing when the second counts.
struct Scrambled {
    int64_t key = 0;
    int64_t value = 0; // the number XOR the key

    static void Fields(engine::Fields<Scrambled>& f) {
        f("key", &Scrambled::key, 1);
        f("value", &Scrambled::value, 2);
    }
};

// Refers to the fields of the model itself, so writing here changes the player's record, and it
// must not outlive that model.
struct Copies {
    int32_t& plain;
    std::optional<ProtoModels::SecureLong>& second;

    int64_t Second() const {
        const auto scrambled = second ? contracts::Decode<Scrambled>(second->undeclared) : std::nullopt;
        // The plain number also stands in when the second can't be decoded.
        return scrambled ? scrambled->value ^ scrambled->key : plain; // older saves have none
    }

    void SetSecond(int64_t number) {
        Scrambled scrambled;
        scrambled.key = engine::App::Get().freeRandom.Next();
        // With key 6 the number 5 is stored as 5 ^ 6 = 3, and Second gets it back as 3 ^ 6 = 5.
        // Each write draws a new key.
        scrambled.value = number ^ scrambled.key;
        second.emplace().undeclared = *contracts::Encode(scrambled);
    }
};

Copies Of(PlayerModel& model, CurrencyType type) {
    switch (type) {
    case CurrencyType::coins: return {model.coins, model.secCoins};
    case CurrencyType::diamonds: return {model.diamonds, model.secDiamonds};
    default: return {model.zorvexDollars, model.secZorvexDollars};
    }
}

} // namespace

int64_t WalletManager::CurrencyCount(CurrencyType type) const {
    const Copies copies = Of(*model, type);
    return ConfigBase::Instance().secureCurrency ? copies.Second() : copies.plain;
}

int64_t WalletManager::MaxCurrencyCount(CurrencyType type) const {
    const ConfigBase& config = ConfigBase::Instance();
    switch (type) {
    case CurrencyType::coins: return config.coinsCap;
    case CurrencyType::zvdollars: return config.zvDollarsCap;
    case CurrencyType::diamonds: return config.tokensCap;
    }
    return 0;
}

void WalletManager::SetBoth(CurrencyType type, int64_t plain, int64_t second) {
    constexpr int64_t least = std::numeric_limits<int32_t>::min();
    const int64_t most = MaxCurrencyCount(type);
    Copies copies = Of(*model, type);
    // The limits are applied in 64 bits, before the number is narrowed. The lower one is not 0, so
    // a negative balance can be stored; it is BuyItem that stops at 0.
    copies.plain = int32_t(std::clamp(plain, least, most));
    copies.SetSecond(std::clamp(second, least, most));
    engine::Call(onSave);
}

void WalletManager::AddCurrency(CurrencyType type, int amount) {
    const Copies copies = Of(*model, type);
    // Widened first so that the plain sum can't overflow: with a cap of 100, 95 + 10 makes 105 and
    // is stored as 100.
    SetBoth(type, int64_t(copies.plain) + amount, copies.Second() + amount);
}

void WalletManager::SetCurrency(CurrencyType type, int64_t amount) { SetBoth(type, amount, amount); }

bool WalletManager::CanBuyItemWithPrice(const SingleCurrencyPrice& price) const {
    return CurrencyCount(price.currency) >= price.cost;
}

void WalletManager::BuyItem(const SingleCurrencyPrice& price) {
    const Copies copies = Of(*model, price.currency);
    // A cost above the balance does not fail: 30 less 50 leaves 0.
    SetBoth(price.currency, std::max<int64_t>(0, int64_t(copies.plain) - price.cost),
            std::max<int64_t>(0, copies.Second() - price.cost));
}

} // namespace game
