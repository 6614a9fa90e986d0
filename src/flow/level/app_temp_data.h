#pragma once

#include "core/basics/singletons.h"

namespace game {

// What is counted while the app runs, and never saved.
struct AppTempData : Singleton<AppTempData> {
    static constexpr int watch_ads_reward_3moves_limit = 3;
    int watch_ads_reward_3moves_count = 0; // levels that went on for an ad; the classic board begins anew

    // A level begins with 3 more moves, for an ad. The classic board reads it and puts it back.
    bool rewardMove3ByADStart = false;
};

} // namespace game
