#pragma once

namespace ZVMatch3 {

// What the stack of room and car screens, and their win screen, count while they are there. It is never
// saved; the player's own counters are in game::TempData.
struct TempData {
    int rewardedVideoCount = 0;
    int extra3MovesRewardCount = 0;
    int winLevelCount = 0;
    int loseLevelCount = 0;
    int earnedGemCount = 0;
    float spentIAP = 0; // US dollars

    // Milestones that were reported.
    bool push_level_gequal44_event = false;
    bool push_earnedGemCount_event = false;
    bool push_freeCoins7th_event = false;
    bool push_x3Coins5th_event = false;
    bool push_PassLV44_event = false;
    bool push_spentIAP_event = false;
};

} // namespace ZVMatch3
