#pragma once

#include <cstdint>
#include <functional>

#include "engine/callback.h"
#include "engine/ref.h"

namespace ZVMatch3 {

class Match3Game;

// What a won level brings. The board's win animation fills in the bonus.
struct WinScreenInitArguments {
    int64_t baseStageWonCoins = 0, additionalCoins = 0;
    int64_t previousCoins = 0; // in the wallet, before the win
    int64_t previousStars = 0, currentStars = 0;
    std::function<void()> onComplete, onMiddle;
    engine::Ref<Match3Game> game;

    int64_t CoinsWon() const { return baseStageWonCoins + additionalCoins; }
    int64_t CurrentCoins() const { return previousCoins + CoinsWon(); }
    void CallOnComplete() const { engine::Call(onComplete); }
    void CallOnMiddle() const { engine::Call(onMiddle); }
};

} // namespace ZVMatch3
