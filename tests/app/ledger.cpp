#include "ledger.h"

#include <bit>
#include <numeric>

#include "core/inventory/player_inventory.h"
#include "core/player/model.h"
#include "core/popups/popup_system.h"
#include "match3/board/game/match3_game.h"
#include "match3/view/screen/game_screen.h"

using game::PlayerData;

namespace {

// Lives, boosters, moves, and the things of the home with their looks.
int64_t Goods() {
    auto& stock = game::PlayerInventory::Instance();
    auto& player = PlayerData::Current();
    int64_t count = player.stamina.count + player.stamina.GetInfinityRemainingTime();
    for (auto type : {ZVMatch3::PowerupType::Hammer, ZVMatch3::PowerupType::PowerHammer})
        count += stock.OwnedCount(type);
    using enum ZVMatch3::BoosterType;
    for (auto type : {BombBooster, DiscoBooster, VerticalRocketBooster}) count += stock.OwnedCount(type);
    const auto& levels = player.match3Data;
    count = std::accumulate(levels.ingameBooster.begin(), levels.ingameBooster.end(), count);
    count =
        std::accumulate(levels.headStartBoosterCounts.begin(), levels.headStartBoosterCounts.end(), count);
    if (const auto screen = ZVMatch3::GameScreen::Main())
        for (const auto& board : screen->stageState->gameProgressList)
            if (board->game) count += board->game->TimesBoughtMoves();
    for (const auto& thing : game::Model::Instance().playRoomData.items)
        count += thing->IsPaid() + std::popcount(static_cast<unsigned>(thing->variantUnlockedBits));
    return count;
}

bool IsGiftShown() {
    const auto popups = Popup::PopupSystem::Instance();
    const auto top = popups ? popups->TopPopup() : engine::Ref<Popup::PopupBase>();
    return top && top->type == game::PopupType::PopupReward;
}

} // namespace

Ledger::Entry Ledger::Entry::Now() {
    const PlayerData& player = PlayerData::Current();
    return {.coins = player.cointCount,
            .gems = player.gemCount,
            .level = player.match3Data.level,
            .ads = player.tempData.rewardedVideoCount,
            .goods = Goods()};
}

bool Ledger::Balances(bool wasKilled) {
    const Entry before = std::exchange(last, Entry::Now());
    problem = Compare(before, last, wasKilled);
    if (!problem.empty())
        problem +=
            fmt::format(": coins {} -> {}, gems {} -> {}, level {} -> {}, ads {} -> {}", before.coins,
                        last.coins, before.gems, last.gems, before.level, last.level, before.ads, last.ads);
    return problem.empty();
}

std::string Ledger::Compare(const Entry& before, const Entry& now, bool wasKilled) {
    const int coins = now.coins - before.coins, gems = now.gems - before.gems,
              levels = now.level - before.level;
    if (wasKilled) {
        isBoardClearing = false;
        return coins || gems || levels ? "a kill has changed something" : "";
    }
    const bool isGiven = now.ads > before.ads || IsGiftShown(), hasBought = now.goods > before.goods;
    if (levels < 0 || levels > 1) return "levels were lost or jumped over";
    if (levels && !isGiven && !hasBought && (coins < 200 || gems != 1)) return "a won level was paid wrongly";
    if (coins > 0 && !levels && !isGiven && !std::exchange(isBoardClearing, false))
        return "coins from nowhere";
    if (gems > 0 && !levels && !isGiven) return "gems from nowhere";
    if ((coins < 0 || gems < 0) && !hasBought) return "money was lost";
    isBoardClearing |= levels > 0;
    return "";
}
