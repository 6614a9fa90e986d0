/*
 * Takes a snapshot of the player's accounts after each step and judges the change since the one
 * before. Entry::Now separates money and level from everything else, which is flattened into one
 * string, so that Compare can tell whether money moved alone. Balances swaps the snapshots and
 * puts both into the message when Compare objects. One flag is carried from step to step, because
 * coins may still arrive after a level has been won.
 */
#include "ledger.h"

#include <algorithm>
#include <bit>

#include "classic/play/game_main.h"
#include "core/inventory/player_inventory.h"
#include "core/player/model.h"
#include "core/player/player_data.h"
#include "engine/json.h"
#include "match3/board/game/match3_game.h"
#include "match3/view/screen/game_screen.h"
#include "services/store/iap_manager.h"

using game::PlayerData;

namespace {

// Boosters, moves, and the things of the home with their looks.
int64_t Goods() {
    // All goods end up in one sum, so a gain and an equal loss between two snapshots cancel out.
    auto& stock = game::PlayerInventory::Instance();
    int64_t count = 0;
    for (auto type : {ZVMatch3::PowerupType::Hammer, ZVMatch3::PowerupType::PowerHammer})
        count += stock.OwnedCount(type);
    using enum ZVMatch3::BoosterType;
    for (auto type : {BombBooster, DiscoBooster, VerticalRocketBooster}) count += stock.OwnedCount(type);
    if (auto screen = ZVMatch3::GameScreen::Main())
        for (const auto& board : screen->stageState->gameProgressList)
            if (board->game) count += board->game->TimesBoughtMoves();
    if (auto board = classic::GameMain::main())
        for (int used : board->UsedBoosterCount) count += used;
    // A thing adds one if it is paid and one for each unlocked look: paid with the bits 101 it
    // adds 1 + 2 = 3. The cast is needed because popcount takes unsigned types only.
    for (const auto& thing : game::Model::Instance().playRoomData.items)
        count += thing->IsPaid() + std::popcount(unsigned(thing->variantUnlockedBits));
    return count;
}

} // namespace

bool IsBuying() {
    const auto store = game::IAPManager::Instance();
    return store && std::ranges::any_of(store->products,
                                        [&](const auto& product) { return store->IsAsked(product.id); });
}

Ledger::Entry Ledger::Entry::Now() {
    // A copy, so that emptying fields below leaves the real player untouched.
    PlayerData others = PlayerData::Current();
    const int coins = std::exchange(others.cointCount, 0), gems = std::exchange(others.gemCount, 0);
    // These fields are blanked so that a change in them can't pass for the "something else" that
    // must accompany money.
    others.tempData.earnedGemCount = 0;
    others.localLastActiveTime = "";
    others.sessionDurationPlay = others.durationPlay = 0;
    return {.coins = coins,
            .gems = gems,
            .level = others.match3Data.level,
            .isBuying = IsBuying(),
            .questsDrawn = others.questData.currentDateTime,
            .others = engine::ToJson(others) + std::to_string(Goods())};
}

bool Ledger::Balances(bool wasKilled) {
    // The new snapshot replaces the old one whatever the verdict, so each call judges just the
    // time since the previous call.
    const Entry before = std::exchange(last, Entry::Now());
    problem = Compare(before, last, wasKilled);
    if (!problem.empty())
        problem += fmt::format(": coins {} -> {}, gems {} -> {}, level {} -> {}", before.coins, last.coins,
                               before.gems, last.gems, before.level, last.level);
    return problem.empty();
}

std::string Ledger::Compare(const Entry& before, const Entry& now, bool wasKilled) {
    const int coins = now.coins - before.coins, gems = now.gems - before.gems,
              levels = now.level - before.level;
    // The old value serves this comparison, while the new one is meant for the next. This has to
    // come before the returns below, so that the flag is renewed after a kill as well.
    const bool wasClearing = std::exchange(isBoardClearing, levels > 0);
    if (wasKilled) {
        const bool hasLost = coins < 0 || gems < 0 || levels, hasGained = coins > 0 || gems > 0;
        // Gains after a kill need a reason: 50 coins more are accepted if a purchase was under way
        // or new quests were drawn. Losses and any change of level are not.
        const bool mayGain = before.isBuying || now.questsDrawn != before.questsDrawn;
        return hasLost || (hasGained && !mayGain) ? "a kill has changed something" : "";
    }
    if (now.coins < 0 || now.gems < 0) return "more was spent than there was";
    if (levels < 0 || levels > 1) return "levels were lost or jumped over";
    if (levels && coins < 200) return "a won level wasn't paid";
    if ((coins || gems) && now.others == before.others && !wasClearing) return "money came or went by itself";
    // Waiting goes on until coins come. Say a step wins the level, the next brings nothing and the
    // third 30 coins: the flag is still set at the third, which passes, and is cleared by it.
    isBoardClearing |= wasClearing && !coins;
    return "";
}
