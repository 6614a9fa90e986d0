#include "core/run_fixture.h"
#include "effects/win_screen_animation.h"
#include "engine/template.h"

namespace game {
namespace {

engine::Ref<WinScreenAnimation> Make(float length) {
    auto place = engine::Builder(*engine::App::Get().scenes.Active().root).Child("win");
    auto win = place.Add<WinScreenAnimation>();
    win->animationTransform = &place.Child("picture").Object();
    win->animationAnimator = win->animationTransform->Add<engine::Animator>();
    win->animationAnimator->clips = {{.name = "win", .length = length}};
    win->stateNameToPlay = "win";
    return win;
}

TEST_F(RunTest, AnAnimationTellsItsMiddleAndItsEndOnceAndInOrder) {
    struct Case {
        float length;
        std::vector<int> frames; // of the middle and the end
    } cases[] = {{1, {30, 60}}, {0.01f, {1, 1}}};
    for (const Case& c : cases) {
        const auto win = Make(c.length);
        int frame = 0;
        std::vector<int> told;
        win->ShowAnimation([&] { told.push_back(frame); }, [&] { told.push_back(frame); });
        for (frame = 1; frame < 90; frame++) app->Frame();
        ASSERT_EQ(told.size(), 2u);
        for (size_t i : {0, 1}) EXPECT_NEAR(told[i], c.frames[i], 2);
        EXPECT_FALSE(win->object->IsActive());
    }
}

TEST_F(RunTest, TheEndOfAnAnimationMayShowItAgain) {
    const auto win = Make(1);
    int ends = 0;
    win->ShowAnimation({}, [&] { win->ShowAnimation({}, [&] { ends++; }); });
    for (int frame = 0; frame < 90; frame++) app->Frame();
    EXPECT_TRUE(win->object->IsActive());
    for (int frame = 0; frame < 60; frame++) app->Frame();
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(win->object->IsActive());
}

} // namespace
} // namespace game
