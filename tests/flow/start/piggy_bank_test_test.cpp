/*
 * Checks that coins, boosters and stars which could not be written when they were given are saved
 * at the next pause or quit, as long as the component under test is in the scene. Each round gives
 * them while the disk is full, makes room again, pauses or quits, and then starts anew from the
 * files as they were at that moment.
 */
#include "core/inventory/player_inventory.h"
#include "core/inventory/zv_player_settings.h"
#include "core/player/player_data.h"
#include "core/run_fixture.h"
#include "engine/little_room.h"
#include "flow/start/piggy_bank_test.h"
#include "rewards/credit.h"

using namespace game;

namespace {

struct SaverTest : RunTest {};

// Ended without a word, as a phone does it, after some time without room on the disk.
TEST_F(SaverTest, WhatWasThereAtAPauseOrTheEndIsThereAgain) {
    using enum RewardType;
    // Asked anew at each call, since the app is taken down and started again between two readings.
    const auto bombs = [] {
        return PlayerInventory::Instance().OwnedCount(ZVMatch3::BoosterType::BombBooster);
    };
    const auto stars = [] {
        return ZVPlayerSettings::Instance().walletManager.CurrencyCount(ZVMatch3::CurrencyType::diamonds);
    };
    const auto starsBefore = stars();
    const struct {
        const char* what;
        std::function<void(engine::App&)> end;
    } cases[] = {{"pause", [](engine::App& game) { game.Pause(true); }},
                 {"quit", [](engine::App& game) { game.Quit(); }}};
    int times = 0;
    for (const auto& each : cases) {
        // Added in each round, as the one before went down with its app.
        app->scenes.surviving.root->NewChild("saver").Add<PiggyBankTest>();
        {
            // There is no room only while this object lives. Credit reports the failed write, but
            // the amounts stay in memory, and room is back before the app is paused or quits.
            LittleRoom none(0);
            EXPECT_FALSE(Credit({{CurrencyCoin, 10}, {Match3BoosterBomb, 2}}));
            ZVPlayerSettings::Instance().walletManager.AddCurrency(ZVMatch3::CurrencyType::diamonds, 3);
        }
        each.end(*app);
        const std::string killed = folder + "-killed";
        // The copy is taken before the app is destroyed and then put in place of the folder, so
        // whatever is written during the teardown is lost, as it would be for a killed app.
        std::filesystem::copy(folder, killed, std::filesystem::copy_options::recursive);
        app.reset();
        std::filesystem::remove_all(folder);
        std::filesystem::rename(killed, folder);
        Restart();
        times++;
        // Both rounds add to the same player: 360 and then 370 coins, 2 and then 4 bombs.
        EXPECT_EQ(PlayerData::Current().cointCount, 350 + 10 * times) << each.what;
        EXPECT_EQ(bombs(), 2 * times) << each.what;
        EXPECT_EQ(stars(), starsBefore + 3 * times) << each.what;
    }
}

} // namespace
