/*
 * Decides when a spin is free, where the wheel stops and what that place is worth. Draw credits
 * the prize itself, so a caller must settle the cost before it and must not credit again.
 */
#include "events/daily/spin.h"

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"
#include "engine/app.h"
#include "rewards/credit.h"

namespace game {

bool SpinUtility::Available() { return PlayerData::Current().match3Data.level > 4; }

bool SpinUtility::SpinAvailable() {
    const PlayerData& player = PlayerData::Current();
    // The empty text is tested before it would be read as a date.
    return player.freeSpinCount < PlayerData::MaxFreeSpinCount() || player.lastSpinTime.empty() ||
           DateTimeUtility::Get(player.lastSpinTime).Day() != DateTimeUtility::GetNow().Day();
}

float SpinUtility::GetRemainingFreeSpinAdsDuration() {
    // Counted in UTC, as the popup stores it, while the daily spin goes by GetNow.
    return DateTimeUtility::SecondsUntil(PlayerData::Current().nextFreeSpinAdsTime,
                                         DateTimeUtility::GetUtcNow(), timeOfAdSpin);
}

int SpinUtility::Draw() {
    engine::Random& random = engine::App::Get().random;
    // On a petal: between two of them nobody would see which was won.
    const int degrees = 45 * random.Range(0, 8) + random.Range(7, 39);
    Credit({PrizeAt(degrees)}, [] { PlayerData::Current().lastSpinTime = DateTimeUtility::GetNow().Text(); });
    return degrees;
}

Reward SpinUtility::PrizeAt(int degrees) {
    using enum RewardType;
    constexpr Reward prizes[] = {{CurrencyGem, 5},
                                 {IngameBoosterM3Hammer, 1},
                                 {IngameBoosterM3PowerHammer, 2},
                                 {CurrencyGem, 50},
                                 {Match3BoosterBomb, 1},
                                 {Match3BoosterDisco, 1},
                                 {Match3BoosterVerticalRocket, 1},
                                 {CurrencyCoin, 500}};
    return prizes[degrees / 45];
}

} // namespace game
