/*
 * Joins the shop to the rest of the game in one call. AddShop first registers the pop-ups, then
 * fills the shop's rows in the table of features, and last hands the order functions to the
 * purchase manager. The rows hold functions rather than values, so whoever asks a row gets the
 * state of that moment, not that of the start.
 */
#include "shop/add_shop.h"

#include "core/player/player_data.h"
#include "core/popups/popup_system.h"
#include "rewards/features.h"
#include "shop/packs/pack_utilities.h"
#include "shop/packs/popup_pack.h"
#include "shop/piggy_bank/piggy_bank_utility.h"
#include "shop/piggy_bank/popup_piggy_bank.h"
#include "shop/piggy_bank/popup_piggy_bank_collect.h"
#include "shop/store/popup_follow.h"
#include "shop/store/popup_gem_store.h"
#include "shop/store/popup_get_more_gems.h"
#include "shop/store/popup_remove_ads.h"
#include "shop/store/popup_stamina_store.h"
#include "shop/store/popup_subscription.h"
#include "shop/store/popup_vip_message.h"
#include "shop/store/sales.h"
#include "shop/store/senior_member_manager.h"

namespace game {
namespace {

void AddPopups() {
    using Popup::AddPopup;
    using enum PopupType;
    AddPopup(PopupGemStore, PopupGemStoreTemplate);
    AddPopup(PopupGetMoreGems, PopupGetMoreGemsTemplate);
    AddPopup(PopupStaminaStore, PopupStaminaStoreTemplate);
    AddPopup(PopupSubscription, PopupSubscriptionTemplate);
    AddPopup(PopupVIPMessage, PopupVIPMessageTemplate);
    AddPopup(PopupRemoveAds, PopupRemoveAdsTemplate);
    AddPopup(PopupLikeFb, PopupLikeFbTemplate);
    AddPopup(PopupSubYoutube, PopupSubYoutubeTemplate);
    AddPopup(PopupStarterPack, PopupStarterPackTemplate);
    AddPopup(PopupWeeklyPack, PopupWeeklyPackTemplate);
    AddPopup(PopupMonthlyPack, PopupMonthlyPackTemplate);
    AddPopup(PopupHalloween, PopupHalloweenPackTemplate);
    AddPopup(PopupChristmasSale, PopupChristmasPackTemplate);
    AddPopup(PopupPiggyBank, PopupPiggyBankTemplate);
    AddPopup(PopupPiggyBankCollect, PopupPiggyBankCollectTemplate);
}

void FillRows() {
    // The two functions are auto parameters because each pack brings its own type of callable:
    // plain functions here, lambdas there.
    const auto fill = [](Feature feature, auto available, auto secondsLeft) {
        Features(feature).available = available;
        Features(feature).secondsLeft = secondsLeft;
    };
    using enum Feature;
    // The lambda turns the seconds into a float itself; the packs below hand over their functions
    // as they are.
    fill(StarterPack, StarterPackUtility::Available,
         [] { return float(StarterPackUtility::GetRemainingTimeInSeconds()); });
    fill(WeeklyPack, WeeklyPackUtility::Available, WeeklyPackUtility::GetRemainingTimeInSeconds);
    fill(MonthlyPack, MonthlyPackUtility::Available, MonthlyPackUtility::GetRemainingTimeInSeconds);
    fill(HalloweenPack, HalloweenPackUtility::Available, HalloweenPackUtility::GetRemainingTimeInSeconds);
    fill(ChristmasPack, ChristmasPackUtility::Available, ChristmasPackUtility::GetRemainingTimeInSeconds);
    // While the bank can't be smashed the time left reads 0, and the end of its period isn't asked
    // for at all.
    fill(PiggyBank, PiggyBankUtility::Available, [] {
        return PiggyBankUtility::CanSmash() ? PiggyBankUtility::Get_RemainingTime_To_PeriodExpired() : 0;
    });
    // Offered from level 5 on, as long as the player still has ads: at level 4 it is false, at
    // level 5 true.
    Features(RemoveAds).available = [] {
        const PlayerData& player = PlayerData::Current();
        return !player.noAds && player.match3Data.level >= 5;
    };
    // The instance is looked up within each call, so filling these rows doesn't touch the manager
    // yet.
    Features(Subscription).available = [] { return SeniorMemberManager::Instance().isOffered(); };
    Features(Subscription).marker = [] { return SeniorMemberManager::Instance().isGiftReady(); };
    Features(Subscription).takeGift = [] { SeniorMemberManager::Instance().ApplySeniorMemberGift(); };
}

void TellCounters(const StoreOrder&) {
    using enum RewardType;
    // The order itself isn't looked at: these five counters are told after any order, whether or
    // not it paid into them.
    for (RewardType type :
         {CurrencyCoin, CurrencyGem, CurrencyStamina, IngameBoosterM3Hammer, IngameBoosterM3PowerHammer})
        TellCounter(type, false);
}

} // namespace

void AddShop() {
    AddPopups();
    FillRows();
    // This stays last: owed orders can only be credited once CreditOrder is handed over, and by
    // then the pop-ups and rows are in place.
    IAPManager::Instance()->SetSeller({.credit = CreditOrder,
                                       .credited = TellCounters,
                                       .restore = RestorePurchase,
                                       .end = EndSubscription});
}

} // namespace game
