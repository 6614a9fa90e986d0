/*
 * Holds the table of gifts and works on two saved values: when the cycle ends, and how many gifts
 * have been taken. SetTimeResetPack renews both together, and does nothing while time is left.
 * Count belongs to the taking of a gift, WrapCounter to the laying out of the shelf.
 */
#include "events/daily/free_gifts.h"

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"

namespace game {

using enum RewardType;
using enum FreeGemType;

// The order here is the order of taking. The pop-up keeps pointers to these entries and compares
// them by address, so they have to stay in one lasting array.
const std::array<FreeGemAdsDataPack, 12> FreeGemAdsUtility::rewardsData{
    {{1, {CurrencyCoin, 100}},
     {2, {CurrencyStaminaInf, 600}},
     {3, {CurrencyGem, 10}, Ad},
     {4, {IngameBoosterM3Hammer, 1}},
     {5, {CurrencyStaminaInf, 1800}},
     {6, {CurrencyCoin, 300}},
     {7, {CurrencyGem, 50}, IAP, "free_gem_bundle_1", 80},
     {8, {Match3BoosterVerticalRocket, 3}},
     {9, {CurrencyCoin, 1000}},
     {10, {Match3BoosterBomb, 3}},
     {11, {CurrencyCoin, 500}, Ad},
     {12, {CurrencyGem, 5}}}};

bool FreeGemAdsUtility::Available() {
    const std::string& end = PlayerData::Current().nextFreeGemAdTime;
    return end.empty() || DateTimeUtility::Get(end) >= DateTimeUtility::GetNow();
}

float FreeGemAdsUtility::GetRemainingFreeGemAdsDuration() {
    return DateTimeUtility::SecondsUntil(PlayerData::Current().nextFreeGemAdTime, DateTimeUtility::GetNow(),
                                         timeReset * 3600);
}

void FreeGemAdsUtility::SetTimeResetPack() {
    if (GetRemainingFreeGemAdsDuration() > 0) return;
    PlayerData& player = PlayerData::Current();
    player.nextFreeGemAdTime = DateTimeUtility::GetNow().AddSeconds(timeReset * 3600).Text();
    player.freeGemAdCounter = 0;
}

int FreeGemAdsUtility::GetRewardCounter() { return PlayerData::Current().freeGemAdCounter; }

void FreeGemAdsUtility::IncreaseFreeGemAdCounter() { PlayerData::Current().freeGemAdCounter++; }

void FreeGemAdsUtility::Count(const FreeGemAdsDataPack& taken) {
    IncreaseFreeGemAdCounter();
    // It goes by the gift and not by the number, as WrapCounter may have cleared the counter on
    // the way: after nine it is 0, gifts 10 and 11 make it 2, and the 12th makes it 3, then 0.
    if (taken.idPack == rewardsData.back().idPack) PlayerData::Current().freeGemAdCounter = 0;
}

void FreeGemAdsUtility::WrapCounter() {
    if (GetRewardCounter() >= 9) PlayerData::Current().freeGemAdCounter = 0;
}

} // namespace game
