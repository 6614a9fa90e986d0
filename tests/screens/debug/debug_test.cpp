/*
 * Checks the helpers for testers: the analytics kept by stage, the screen that turns a tester into
 * a new player, the switch that follows an experiment, the sound of a trigger and the frame
 * counter. The analytics need no scene; the others run on the screen stack of ScreensTest, where
 * components are added by hand, set up through their fields and given time to act.
 */
#include "core/saving/zv_uid.h"
#include "core/sound/sound_names.h"
#include "engine/input/colliders.h"
#include "engine/sound/sound_source.h"
#include "match3/board/levels/match3_stages_db.h"
#include "screens/debug/experiments_screen.h"
#include "screens/debug/stages_analytics_db.h"
#include "screens/debug/test_tools.h"
#include "screens/screens_fixture.h"

namespace ZVMatch3 {
namespace {

TEST(StagesAnalytics, KeepOneEntryAStage) {
    StagesAnalyticsDB db;
    EXPECT_FALSE(db.GetStageData(3));
    db.GetOrCreateStageData(3).usersStarted = 7;
    // The second call has to find the entry that the first one made: the 7 is still in it and the
    // size stays 1.
    EXPECT_EQ(db.GetOrCreateStageData(3).usersStarted, 7);
    EXPECT_EQ(db.stages.size(), 1);
}

TEST_F(ScreensTest, ATesterBeginsAnew) {
    auto screen = engine::Instantiate(ExperimentsScreenTemplate, stack.nav->CurrentScreen()->Parent());
    // Copied before the experiment starts, as the id is replaced by it. The next three lines move
    // stages, coins and lives away from what a new player has, otherwise the checks below would
    // hold without any reset.
    const std::string install = game::ZVUIDPrivate::Instance().InstallId();
    Match3StagesDB::Instance()->SetStagesPassed(12);
    SetCoins(7777);
    EnergyManager::Instance().SetEnergy(0);
    screen->Show();
    screen->label->SetText("Ann");
    screen->ButtonCallback_StartExperiment();
    EXPECT_EQ(Top(), "first");
    EXPECT_EQ(Match3StagesDB::Instance()->PassedStages(), 0);
    EXPECT_LT(Coins(), 7777);
    EXPECT_TRUE(EnergyManager::Instance().IsFullLives());
    EXPECT_EQ(game::ZVPlayerSettings::Instance().GetName(), "Ann");
    EXPECT_NE(game::ZVUIDPrivate::Instance().InstallId(), install);
}

TEST_F(ScreensTest, WhatNoExperimentKnowsIsAsItsDefault) {
    for (bool isShown : {true, false}) {
        engine::SceneObject& thing = stack.nav->object->NewChild("thing");
        engine::SceneObject& place = stack.nav->object->NewChild("activator");
        // The activator acts when its object wakes. The place is therefore off while the name, the
        // default and the objects are filled in, and is switched on last.
        place.SetActive(false);
        auto activator = place.Add<TestObjectActivator>();
        activator->propertyName = "unknown";
        activator->defaultValue = isShown;
        activator->objectsToEnable = {&thing};
        place.SetActive(true);
        EXPECT_EQ(thing.IsActive(), isShown);
    }
}

TEST_F(ScreensTest, AButtonSoundsOnceWhenItComesIntoATrigger) {
    engine::SceneObject& trigger = stack.nav->object->NewChild("trigger");
    trigger.Add<engine::BoxCollider>();
    trigger.Add<boxcolider>();
    for (const std::string name : {"other", "ButtonPrefab"}) {
        auto thing = stack.nav->object->NewChild(name).Add<engine::BoxCollider>();
        // First outside the trigger, then inside it; the expectation puts the edge at 0.5.
        for (float place : {0.6f, 0.4f}) {
            thing->object->SetLocalPosition({place, 0, 0});
            Seconds(0.1);
            const auto sounds =
                std::ranges::count_if(engine::FindAll<engine::SoundSource>(), [](auto& source) {
                    return source->IsPlaying() && source->clip == game::SoundOf(SFXType::RoomChange);
                });
            // The bool counts as 0 or 1, so two sources playing the clip at once would fail as
            // well. The thing called "other" gets inside too and has to stay silent.
            EXPECT_EQ(sounds, name == "ButtonPrefab" && place < 0.5f);
        }
    }
}

TEST_F(ScreensTest, FramesAreCountedInAnyCase) {
    auto display = stack.nav->object->Add<FPSDisplay>();
    display->label = engine::ui::Builder(*stack.nav->CurrentScreen()).Text({.text = ""});
    display->iterationsBeforeDisplay = 0; // as 1
    // Frames of 1/50 s have to be shown as 50 a second.
    Run(0.1, 1.0 / 50);
    EXPECT_EQ(display->label->GetText(), "50");
}

} // namespace
} // namespace ZVMatch3
