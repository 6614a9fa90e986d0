/*
 * Keeps the player's place in a table of seven rewards and the time of the last claim, both in
 * PlayerData. A claim pays RewardsOf the current day, then saves the time and moves the day on;
 * neither of those two calls makes the other, so the claimer has to make both. IsClaimedToday goes
 * by the saved time alone, not by the day.
 */
#include "events/daily/daily_bonus.h"

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"
#include "services/ads/advertisement_manager.h"

namespace game {

using enum RewardType;

namespace {

const std::vector<Reward> Days[] = {
    {{CurrencyCoin, 300}},     {{CurrencyGem, 3}},
    {{Match3BoosterDisco, 2}}, {{IngameBoosterM3PowerHammer, 2}},
    {{CurrencyCoin, 1000}},    {{IngameBoosterM3PowerHammer, 2}, {CurrencyStaminaInf, 1800}},
    {{CurrencyGem, 50}}};

} // namespace

bool DailyBonusUtility::Available() {
    return AdvertisementManager::IsRewardedVideoAvailable() && !IsClaimedToday();
}

// A clock that was turned back by a day waits until it has caught up, but none waits for years.
bool DailyBonusUtility::IsClaimedToday() {
    const std::string& last = PlayerData::Current().lastReceiveDailyBonusTime;
    if (last.empty()) return false;
    // A claim saved on the 10th still counts with the clock at the 9th, as it lies less than two
    // days ahead. With the clock a year back, that window no longer covers it.
    const DateTime claimed = DateTimeUtility::Get(last), now = DateTimeUtility::GetNow();
    return claimed.Day() == now.Day() || (claimed >= now && claimed <= now.AddDays(2));
}

int DailyBonusUtility::GetCurrentDay() { return PlayerData::Current().currentDailyBonusDay; }

std::vector<Reward> DailyBonusUtility::RewardsOf(int day, int multiplier) {
    if (day < 0 || day >= int(std::size(Days))) return {};
    std::vector<Reward> rewards = Days[day];
    for (Reward& each : rewards) each.count *= multiplier;
    return rewards;
}

void DailyBonusUtility::SaveLastReceiveTimeAsPresent() {
    PlayerData::Current().lastReceiveDailyBonusTime = DateTimeUtility::GetNow().Text();
}

void DailyBonusUtility::IncreaseCurrentDay() {
    int& day = PlayerData::Current().currentDailyBonusDay;
    // After day 6 comes (6 + 1) % 7 = 0.
    day = (day + 1) % int(std::size(Days));
}

} // namespace game
