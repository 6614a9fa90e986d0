/*
 * Plays the win animation for a long and a very short clip, and notes in which frame each of its
 * two callbacks comes.
 */
#include "core/run_fixture.h"
#include "effects/win_screen_animation.h"
#include "engine/template.h"

namespace game {
namespace {

TEST_F(RunTest, AnAnimationTellsItsMiddleAndItsEndOnceAndInOrder) {
    struct Case {
        float length;
        std::vector<int> frames; // of the middle and the end
    } cases[] = {{1, {30, 60}}, {0.01f, {1, 1}}};
    for (const Case& c : cases) {
        auto place = engine::Builder(*app->scenes.Active().root).Child("win");
        auto win = place.Add<WinScreenAnimation>();
        win->animationTransform = &place.Child("picture").Object();
        win->animationAnimator = win->animationTransform->Add<engine::Animator>();
        win->animationAnimator->clips = {{.name = "win", .length = c.length}};
        win->stateNameToPlay = "win";
        // Both callbacks take this by reference, so they note the frame that is running when they
        // are called.
        int frame = 0;
        std::vector<int> told;
        win->ShowAnimation([&] { told.push_back(frame); }, [&] { told.push_back(frame); });
        // Goes on for 29 frames after the longer clip's end, so that a callback coming twice would
        // be noticed.
        for (frame = 1; frame < 90; frame++) app->Frame();
        ASSERT_EQ(told.size(), 2u);
        for (size_t i : {0, 1}) EXPECT_NEAR(told[i], c.frames[i], 2);
        EXPECT_FALSE(win->object->IsActive());
    }
}

} // namespace
} // namespace game
