#include "events/daily/spin.h"

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"
#include "engine/app.h"
#include "rewards/credit.h"

namespace game {

bool SpinUtility::Available() { return PlayerData::Current().match3Data.level > 4; }

bool SpinUtility::SpinAvailable() {
    const PlayerData& player = PlayerData::Current();
    return player.freeSpinCount < PlayerData::MaxFreeSpinCount() || player.lastSpinTime.empty() ||
           DateTimeUtility::Get(player.lastSpinTime).Day() != DateTimeUtility::GetNow().Day();
}

float SpinUtility::GetRemainingFreeSpinAdsDuration() {
    return DateTimeUtility::SecondsUntil(PlayerData::Current().nextFreeSpinAdsTime,
                                         DateTimeUtility::GetUtcNow(), timeOfAdSpin);
}

int SpinUtility::Draw() {
    const int degrees = engine::App::Get().random.Range(0, 360);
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
