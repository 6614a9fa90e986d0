#include "flow/start/piggy_bank_test.h"

#include "core/player/player_data.h"
#include "core/run_fixture.h"

using namespace game;

namespace {

struct SaverTest : RunTest {};

// Ended without a word, as a phone does it.
TEST_F(SaverTest, WhatWasThereAtAPauseOrTheEndIsThereAgain) {
    const struct {
        const char* what;
        std::function<void(engine::App&)> end;
    } cases[] = {{"pause", [](engine::App& game) { game.Pause(true); }},
                 {"quit", [](engine::App& game) { game.Quit(); }}};
    int coins = 350;
    for (const auto& each : cases) {
        app->scenes.surviving.root->NewChild("saver").Add<PiggyBankTest>();
        PlayerData::Current().AddCoin(10);
        each.end(*app);
        Restart();
        EXPECT_EQ(PlayerData::Current().cointCount, coins += 10) << each.what;
    }
}

} // namespace
