/*
 * Runs lessons in the real home screen with injected mouse presses. They check that a lesson leads
 * on from tap to tap, keeps the screen dark between steps and gives up when its target is missing.
 */
#include "engine/input/input.h"
#include "flow/lessons/tutorial_manager.h"
#include "home_fixture.h"

namespace {

// After the first room is finished, taps into the holes alone lead into the next one.
TEST_F(HomeTest, ALessonLeadsToTheNextRoom) {
    EnterHome();
    Player().brightnestData.SetUnlockRoom(2);
    home->tutorialController->ScheduleFirstTime_CompleteLivingRoom();
    const auto view = game::TutorialManager::Instance()->tutorialView;
    for (int taps = 0; taps < 3; taps++) {
        Run(1.5);
        ASSERT_TRUE(view->rim->object->IsActive()) << taps;
        // The rim's position counts from the middle of the screen, which is at 960, 540.
        const engine::Vec2 hole = engine::Vec2(960, 540) + view->rim->Rect().AnchoredPosition();
        for (bool isDown : {true, false}) {
            engine::InjectMouseButton(0, isDown, hole);
            // Lets a few frames pass so that press and release are seen apart.
            Run(0.05);
        }
    }
    Run(3);
    EXPECT_EQ(Player().brightnestData.currentRoomId, 2);
    EXPECT_FALSE(view->object->IsActive());
}

TEST_F(HomeTest, ALessonStaysDarkBetweenItsSteps) {
    EnterHome();
    home->tutorialController->ScheduleFirstTime_PlayLevel();
    Run(1);
    const auto darkness = game::TutorialManager::Instance()->tutorialView->rawImage;
    const float night = darkness->color.a;
    EXPECT_GT(night, 0.5f);
    for (bool isDown : {true, false}) {
        engine::InjectMouseButton(0, isDown, {960, 540});
        Run(0.05);
    }
    Run(0.05);
    // Compared exactly: even the start of a fade between two steps would change the alpha.
    EXPECT_EQ(darkness->color.a, night);
}

TEST_F(HomeTest, ALessonEndsIfWhatItPointsAtDoesNotCome) {
    EnterHome();
    home->tutorialController->ScheduleFirstTime_EnterLivingRoom({});
    // Just over five seconds, after which the lesson stops waiting.
    Run(5.1);
    EXPECT_FALSE(game::TutorialManager::Instance()->CurrentTask());
}

} // namespace
