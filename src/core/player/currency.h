#pragma once

#include "engine/fields.h"

namespace game {

// What the decorating game is paid with. The framework's wallet has currencies of its own.
enum class CurrencyType { None = 0, Coin = 125, Gem = 256, Star = 312, Ads = 543 };

constexpr auto EnumNames(CurrencyType) {
    using enum CurrencyType;
    return engine::Names<CurrencyType>(
        {{"None", None}, {"Coin", Coin}, {"Gem", Gem}, {"Star", Star}, {"Ads", Ads}});
}

// A price or an amount.
struct Currency {
    CurrencyType type = CurrencyType::Coin;
    int value = 0;

    static void Fields(engine::Fields<Currency>& f) {
        f("type", &Currency::type);
        f("value", &Currency::value);
    }
};

} // namespace game
