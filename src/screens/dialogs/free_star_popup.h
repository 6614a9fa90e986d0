#pragma once

#include <array>

#include "core/inventory/zv_temp_data.h"
#include "core/scenes/currency_panel.h"
#include "engine/template.h"

namespace ZVMatch3 {

class _UIFreeCoinAdReward;

// Coins for ads, on a ladder of seven steps that begins anew after the last. Whoever activates its object
// shows it: NavigationManager::popUpFreesCoins.
class _UIpopupFreeStar : public engine::Component {
public:
    engine::Ref<CurrencyDisplay> currencyDisplayCoins; // where the coins fly to
    engine::Ref<engine::SceneObject> coinPacks;        // with a cell for each step
    engine::Template<engine::Component> coinsEffect;

    // The ladder: kept for as long as the stack of screens is there.
    struct FreeCoinAdsUtility {
        static constexpr std::array rewardCounts{50, 50, 100, 100, 150, 200, 500};
        static int GetRewardCounter(); // the step, from 0
        static int GetCurrentRewardCount();
        static void RewardCurrent();
        static void IncreaseFreeGemAdCounter();
    };

    void WatchAds();
    void ButtonCallback_OnExit();
    static void ButtonCallBack_OnFreeStarButtonPress();

    void Started() override;

private:
    void UpdateRewardPack();
    void Reward();
    void FlyCoins(); // to the counter

    std::vector<engine::Ref<_UIFreeCoinAdReward>> freeCoinAdRewards;
};

// Beside the NavigationManager.
struct FreeCoinAdsCounter : engine::Component {
    int freeCoinsAdCounter = 0;
    TempData tempData;
};

extern const engine::Template<_UIpopupFreeStar> FreeStarPopup;

} // namespace ZVMatch3
