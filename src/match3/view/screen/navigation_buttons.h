#pragma once

#include <functional>
#include <memory>

#include "core/inventory/zv_temp_data.h"
#include "core/scenes/navigation_manager.h"
#include "match3/board/levels/win_screen_arguments.h"

namespace ZVMatch3 {

// The buttons on the screens of a stack that open pop-ups or give coins for a rewarded ad. Stands beside the
// NavigationManager.
class NavigationButtons : public engine::Component {
public:
    // ---- set up by the scene
    engine::Ref<engine::SceneObject> popUpFreesCoins, popUpStarterPack, popUpSetting, popUpRate;
    engine::Ref<engine::SceneObject> x3CoinButon; // on the win screen

    // ---- set by the win screen while it is shown
    std::shared_ptr<WinScreenInitArguments> winScreenArguments;
    std::function<void(int64_t coins)> displayCoinsWon, displayBalance;

    void OpenPopupFreeStar();
    void OpenPopupRateUs();
    void OpenPopupSetting();
    void OpenPopupStarterPack();
    void ExitPopupStarterPack(); // and on to the free coins
    void WatchAdsx3Coin();

    void AdCoins(int count);
    void TripleCoins(WinScreenInitArguments& win); // what the ad brings

private:
    TempData tempData;
    int dem = 0; // how often coins were tripled in this scene
};

} // namespace ZVMatch3
