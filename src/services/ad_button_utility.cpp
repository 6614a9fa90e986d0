/*
 * Keeps the time at which play began and, in the player's temporary data, that of the last ad.
 */
#include "services/ad_button_utility.h"

#include "core/date_time_utility.h"
#include "core/player_data.h"
#include "engine/app.h"

namespace KW::AdButtonUtility {
namespace {

struct Start {
    std::int64_t ticks = game::DateTimeUtility::GetNow().ticks;
};

} // namespace

std::int64_t StartPlayTime() { return engine::App::Get().Own<Start>().ticks; }

void SaveShowAdTime() {
    // Called for its effect: the start is then set before the ad's time.
    StartPlayTime();
    game::PlayerData::Current().tempData.lastTimeKWButonShowAd = game::DateTimeUtility::GetNow().ticks;
}

} // namespace KW::AdButtonUtility
