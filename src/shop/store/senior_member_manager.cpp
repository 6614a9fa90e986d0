/*
 * Keeps the membership in the player's record: whether it runs, when the first one began, and when
 * the next gift is due. SubscriptionSuccess leaves the saving to its caller, while Restore and End
 * wrap their changes in a credit of their own. Two flags deal with the ads: noAds is what holds
 * now, alreadyNoAds what remains when the membership ends.
 */
#include "shop/store/senior_member_manager.h"

#include "core/basics/date_time_utility.h"
#include "core/player/membership.h"
#include "core/texts/custom_localization.h"
#include "rewards/credit.h"
#include "rewards/give_rewards.h"

namespace game {
namespace {

constexpr int LevelToShow = 6;

// From the start of its day on. It is never set more than a day ahead, whatever the time zone: else the clock
// was set back.
bool HasCome(const std::string& time) {
    const DateTime due = DateTimeUtility::Get(time), now = DateTimeUtility::GetNow();
    // Due on the 5th at 18:00, it has come from midnight of the 5th on. It has also come if the
    // clock says noon of the 2nd, as the due time is then more than two days ahead.
    return now >= due || now.Day().day() == due.Day().day() || due > now.AddDays(2);
}

std::string Tomorrow() { return DateTimeUtility::GetNow().AddDays(1).Text(); }

void BeginMembership(PlayerData& player) {
    // Must precede the next line, which sets noAds for the membership. Members are skipped, or a
    // renewal would take the membership's own noAds for one that was bought.
    if (!player.isSeniorMember) player.alreadyNoAds = player.noAds;
    player.isSeniorMember = player.noAds = true;
    // Set once and kept after the end. WelcomeGoods takes a filled time to mean that the goods
    // were given, so a restored membership doesn't earn them either.
    if (player.subSeniorMemberTime.empty()) player.subSeniorMemberTime = DateTimeUtility::GetNow().Text();
    player.nextFreeSeniorGiftTime = Tomorrow();
    SetLimitsOf(player);
}

} // namespace

bool SeniorMemberManager::isSeniorMember() const { return IsSeniorMember(PlayerData::Current()); }

bool SeniorMemberManager::isOffered() const {
    return isEnableVip && PlayerData::Current().match3Data.level >= LevelToShow;
}

std::vector<Reward> SeniorMemberManager::WelcomeGoods() {
    if (!PlayerData::Current().subSeniorMemberTime.empty()) return {};
    return {{RewardType::CurrencyGem, 1500}, {RewardType::CurrencyCoin, 2000}};
}

void SeniorMemberManager::SubscriptionSuccess() {
    PlayerData& player = PlayerData::Current();
    // Read before BeginMembership fills in the time; afterwards nobody would be first, and the
    // lives below would never be added.
    const bool isFirst = player.subSeniorMemberTime.empty();
    BeginMembership(player);
    player.freeSpinCount = 0;
    if (isFirst) player.AddStamina(PlayerData::MaxStaminaCount());
}

void SeniorMemberManager::Restore() {
    Credit({}, [] { BeginMembership(PlayerData::Current()); });
}

void SeniorMemberManager::End() {
    Credit({}, [] {
        PlayerData& player = PlayerData::Current();
        player.isSeniorMember = false;
        // A player who also bought "no_ads" keeps true here; for others the ads return.
        player.noAds = player.alreadyNoAds;
        SetLimitsOf(player);
    });
}

bool SeniorMemberManager::isGiftReady() const {
    const std::string& next = PlayerData::Current().nextFreeSeniorGiftTime;
    return isSeniorMember() && !next.empty() && HasCome(next);
}

void SeniorMemberManager::ApplySeniorMemberGift(bool force) {
    if (!force && !isGiftReady()) return;
    GiveRewards({dailyGift},
                {.spacing = {10, 3}, .title = CustomLocalization::Get("membership"), .countUp = false}, [] {
                    PlayerData& player = PlayerData::Current();
                    player.freeSpinCount = 0;
                    // Counted from now, not from the day that was due, so missed days don't add up
                    // to several gifts.
                    player.nextFreeSeniorGiftTime = Tomorrow();
                });
}

bool SeniorMemberManager::isDiscountOutOfMoveReady() const {
    const std::string& next = PlayerData::Current().nextDiscountOutOfMoveTime;
    // An empty time means ready here, as no discount was used yet; for the gift it means that no
    // membership has begun.
    return isSeniorMember() && (next.empty() || HasCome(next));
}

void SeniorMemberManager::ShowPopup(Popup::CurrentPopupBehaviour popupBehaviour) {
    Popup::Open(PopupType::PopupSubscription, {.current = popupBehaviour});
}

} // namespace game
