/*
 * Counts wins in a row while the event is available and keeps track of the reward that is due.
 * CountWin marks it through WinStreakAnim and stores the wins it is for, because the streak may
 * change before it is paid. Goods derives the reward from those wins and the doubling; Credit pays
 * it, then clears the mark and the doubling.
 */
#include "events/season/streak_reward.h"

#include "core/player/player_data.h"
#include "engine/settings_store.h"
#include "events/season/christmas_panel.h"
#include "rewards/credit.h"

namespace game::StreakReward {
namespace {

constexpr Reward Rewards[] = {{RewardType::CurrencyCoin, 200},
                              {RewardType::Match3BoosterBomb, 1},
                              {RewardType::IngameBoosterM3PowerHammer, 1}};
const std::string WinsKey = "streak_reward_wins";

} // namespace

int StepOf(int wins) {
    // With two wins to a gift, 2, 4 and 6 give steps 0, 1 and 2; fewer or more wins stay at the
    // first or last step.
    return std::clamp(wins / ChristmasPanel::WinsForReward, 1, int(std::size(Rewards))) - 1;
}

Reward RewardAt(int step) { return Rewards[step]; }

void CountWin() {
    PlayerData& player = PlayerData::Current();
    if (!ChristmasPanel::ChristmasEventUtility::Available()) return;
    player.WinStreakCount++;
    if (player.WinStreakCount % ChristmasPanel::WinsForReward != 0) return;
    // Has to come before the new wins are stored, because Goods still reads the old ones.
    if (player.WinStreakAnim) Credit(); // the one before was never to be seen
    player.WinStreakAnim = true;
    engine::Settings().SetInt(WinsKey, player.WinStreakCount);
}

int OwedWins() {
    const int wins = engine::Settings().Int(WinsKey);
    return wins > 0 ? wins : PlayerData::Current().WinStreakCount;
}

std::vector<Reward> Goods() {
    const Reward once = RewardAt(StepOf(OwedWins()));
    return {{once.type, once.count * doubling.Times()}};
}

void Credit() {
    game::Credit(Goods(), [] {
        PlayerData& player = PlayerData::Current();
        player.WinStreakAnim = false;
        if (OwedWins() >= ChristmasPanel::WinsOfBar) // it begins anew, with the wins since
            player.WinStreakCount %= ChristmasPanel::WinsOfBar;
        doubling.SetTimes(1);
    });
}

} // namespace game::StreakReward
