#pragma once

#include "core/inventory/zv_temp_data.h"
#include "core/scenes/navigation_manager.h"

namespace ZVMatch3 {

struct WinScreenInitArguments;
class WinScreen;

// What the buttons on the screens of a stack do that open pop-ups or give coins for a rewarded ad. Stands
// beside the NavigationManager.
class StackButtons : public engine::Component {
public:
    // ---- set up by the scene
    engine::Ref<engine::SceneObject> popUpFreesCoins, popUpStarterPack, popUpSetting, popUpRate;
    engine::Ref<WinScreen> thisWinScreen; // whose coins are tripled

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
