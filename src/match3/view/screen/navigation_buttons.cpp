/*
 * Opens and closes pop-ups with their sounds, and pays out coins. After a rewarded ad the win is
 * topped up to three times its size: WatchAdsx3Coin shows the ad, and TripleCoins pays, updates
 * what is displayed and counts how often this has happened.
 */
#include "match3/view/screen/navigation_buttons.h"

#include "core/inventory/wallet_manager.h"
#include "core/inventory/zv_player_settings.h"
#include "core/scenes/zv_util.h"
#include "core/sound/zv_sound_system.h"
#include "engine/log.h"
#include "services/ads/advertisement_manager.h"
#include "services/reports/service_reports.h"

namespace ZVMatch3 {
namespace {

void Open(const engine::Ref<engine::SceneObject>& popUp) {
    ZVSoundSystem::Play(SFXType::PopupOpen);
    ZVUtil::Show(popUp);
}

} // namespace

void NavigationButtons::OpenPopupFreeStar() { Open(popUpFreesCoins); }
void NavigationButtons::OpenPopupRateUs() { Open(popUpRate); }
void NavigationButtons::OpenPopupSetting() { Open(popUpSetting); }
void NavigationButtons::OpenPopupStarterPack() { Open(popUpStarterPack); }

void NavigationButtons::ExitPopupStarterPack() {
    ZVSoundSystem::Play(SFXType::Popupclose);
    ZVUtil::Hide(popUpStarterPack);
    // Shown directly and not through Open, so only the closing sound is played here.
    ZVUtil::Show(popUpFreesCoins);
}

void NavigationButtons::AdCoins(int count) {
    const int64_t before = Wallet().CurrencyCount(CurrencyType::coins);
    Wallet().AddCurrency(CurrencyType::coins, count);
    engine::LogInfo("addcoin{}", before + count);
}

void NavigationButtons::WatchAdsx3Coin() {
    ZVSoundSystem::Play(SFXType::CancelPress);
    game::AdvertisementManager::Instance()->ShowRewardedAd(
        // The win screen may have closed by then, and the scene with it.
        [me = engine::Ref(this), button = x3CoinButon, win = winScreenArguments] {
            // Without this component the player is still paid the same two extra shares, but
            // nothing is displayed or counted.
            if (me && win)
                me->TripleCoins(*win);
            else if (win)
                Wallet().AddCurrency(CurrencyType::coins, static_cast<int>(2 * win->CoinsWon()));
            ZVUtil::Hide(button);
        },
        [] {});
}

void NavigationButtons::TripleCoins(WinScreenInitArguments& win) {
    ZVSoundSystem::Play(SFXType::GiftOpen);
    const int64_t won = win.CoinsWon();
    Wallet().AddCurrency(CurrencyType::coins,
                         static_cast<int>(2 * won)); // the win itself has brought the first
    if (displayCoinsWon) displayCoinsWon(3 * won);
    if (displayBalance) displayBalance(win.previousCoins + 3 * won);
    // With 100 coins before and 20 won, 160 are displayed. previousCoins then becomes 140, so that
    // adding the win of 20 still gives 160.
    win.previousCoins += 2 * won;
    // The count goes up inside this log call, so the event below depends on the line.
    engine::LogInfo("Dem:{}", ++dem);
    if (dem == 5 && !tempData.push_x3Coins5th_event) {
        tempData.push_x3Coins5th_event = true;
        game::ServiceReports::Get().Event("5 video x3 Coins");
    }
}

} // namespace ZVMatch3
