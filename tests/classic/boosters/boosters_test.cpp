#include "classic/boosters/booster.h"

#include "classic/classic_board.h"
#include "classic/hud/level_hud.h"
#include "classic/input/control_assistant.h"
#include "core/player/player_data.h"

using namespace classic;
using Match3::BoosterType;

namespace {

struct BoostersTest : ClassicBoardTest {
    template <class T>
    void Use(BoosterType type, int x, int y) {
        engine::Builder panel(app->scenes.Active().root->NewChild("boosters"));
        panel.Add<ControlAssistant>();
        auto booster = panel.Add<T>();
        booster->boosterType = type;
        game::PlayerData::Current().match3Data.ingameBooster.assign(5, 1);
        booster->SetForceTarget(x, y);
        booster->UseBooster(false);
        Settle();
        EXPECT_EQ(booster->Count(), 0);
    }
};

// In level 30 they come in one right behind the other.
TEST_F(BoostersTest, WhatIsToBeBroughtDownStaysAndSoDoesTheOneAboveIt) {
    for (BoosterType type : {BoosterType::HBomb, BoosterType::VBomb, BoosterType::CandyPack})
        for (bool isJailed : {false, true}) {
            SCOPED_TRACE(testing::Message() << "booster " << int(type) << (isJailed ? ", in a jail" : ""));
            Restart();
            TestLevel level{.rows = {"RGBRG", "GBRGB", "BRGBR", "RGBRG", "GBRGB"}};
            if (isJailed) level.cells = {{{2, 2}, "R:O1"}};
            Play(level);
            KeptChip lower = board->AddPowerup(2, 2, Powerup::BringDownObject),
                     upper = board->AddPowerup(2, 3, Powerup::BringDownObject);
            Settle();
            if (type == BoosterType::CandyPack)
                Use<BoosterCandyPack>(type, 2, 2);
            else
                Use<BoosterRocket>(type, 2, 2);
            EXPECT_TRUE(lower && lower.Get()->Cell());
            EXPECT_TRUE(upper && upper.Get()->Cell());
        }
}

TEST_F(BoostersTest, ALevelThatIsLeftTakesWhatIsUnderWayAlong) {
    Play({.rows = {"RRGRB", "GBRGB", "BRGBR", "RGBRG", "GBRGB"}});
    auto& player = game::PlayerData::Current().match3Data;
    player.level = 99;
    player.ingameBooster.assign(5, 1);
    {
        engine::Nursery nursery;
        engine::Builder scene(nursery.Object());
        scene.Add<ControlAssistant>();
        BuildLevelHud(scene, scene.Child("camera").Add<engine::Camera>());
        nursery.MoveAll(*app->scenes.Active().root);
    }
    auto hud = Match3GameUI::main();
    hud->GetBooster(BoosterType::Shuffle)->UseBooster(false);
    Wait(0.6);
    game->Leave();
    Wait(2);
    EXPECT_EQ(log.errors, 0) << log.text;
    EXPECT_EQ(hud->GetBooster(BoosterType::Shuffle)->Count(), 1);
}

} // namespace
