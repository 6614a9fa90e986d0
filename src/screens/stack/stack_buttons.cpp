/*
 * Answers the buttons beside the screen stack: it opens and closes pop-ups with their sounds, and
 * pays out coins. The pop-ups and thisWinScreen are set while the dialogs are built, so the
 * methods may be called only after that. An ad ends at some later time, so WatchAdsx3Coin leaves a
 * callback that goes on to TripleCoins if this component is still there.
 */
#include "screens/stack/stack_buttons.h"

#include "core/inventory/wallet_manager.h"
#include "core/inventory/zv_player_settings.h"
#include "core/scenes/zv_util.h"
#include "core/sound/zv_sound_system.h"
#include "engine/log.h"
#include "screens/level/win_screen.h"
#include "services/ads/advertisement_manager.h"
#include "services/reports/service_reports.h"

namespace ZVMatch3 {
namespace {

void Open(engine::Ref<engine::SceneObject> popUp) {
    ZVSoundSystem::Play(SFXType::PopupOpen);
    ZVUtil::Show(popUp);
}

} // namespace

void StackButtons::OpenPopupFreeStar() { Open(popUpFreesCoins); }
void StackButtons::OpenPopupRateUs() { Open(popUpRate); }
void StackButtons::OpenPopupSetting() { Open(popUpSetting); }
void StackButtons::OpenPopupStarterPack() { Open(popUpStarterPack); }

void StackButtons::ExitPopupStarterPack() {
    ZVSoundSystem::Play(SFXType::Popupclose);
    ZVUtil::Hide(popUpStarterPack);
    ZVUtil::Show(popUpFreesCoins);
}

void StackButtons::AdCoins(int count) {
    const int64_t before = Wallet().CurrencyCount(CurrencyType::coins);
    Wallet().AddCurrency(CurrencyType::coins, count);
    engine::LogInfo("addcoin{}", before + count);
}

void StackButtons::WatchAdsx3Coin() {
    ZVSoundSystem::Play(SFXType::CancelPress);
    game::AdvertisementManager::Instance()->ShowRewardedAd(
        // The scene may have gone by then, and the win screen with it.
        [me = engine::Ref(this), win = thisWinScreen->initArguments] {
            // Without the scene just the wallet gets its coins, the same twice the win as in
            // TripleCoins; no counter is changed, and dem doesn't count it.
            if (!me) return Wallet().AddCurrency(CurrencyType::coins, int(2 * win->CoinsWon()));
            me->TripleCoins(*win);
            ZVUtil::Hide(me->thisWinScreen->x3Coinbutton);
        });
}

void StackButtons::TripleCoins(WinScreenInitArguments& win) {
    ZVSoundSystem::Play(SFXType::GiftOpen);
    // With 1000 coins before and 50 won, the wallet gets 100 more, the win shows 150 and the
    // balance 1150.
    const int64_t won = win.CoinsWon();
    Wallet().AddCurrency(CurrencyType::coins, int(2 * won)); // the win itself has brought the first
    thisWinScreen->coins->DisplayCount(3 * won);
    if (auto balance = thisWinScreen->Display(CurrencyType::coins))
        balance->DisplayCount(win.previousCoins + 3 * won);
    // Must follow the display above, which needs the old value. Afterwards previousCoins and the
    // coins won still add up to the balance: 1100 and 50 make 1150.
    win.previousCoins += 2 * won;
    dem++;
    engine::LogInfo("Dem:{}", dem);
    // Reported at the fifth tripling, and not again while the flag in tempData is set.
    if (dem == 5 && !tempData.push_x3Coins5th_event) {
        tempData.push_x3Coins5th_event = true;
        game::ServiceReports::Get().Event("5 video x3 Coins");
    }
}

} // namespace ZVMatch3
