/*
 * Plays the fades of the level screen's menu and checks alpha, scale and the moment they end. An
 * animation writes to the canvas group and target it is given; the menu runs one pair of them on
 * Show and another on Hide, and switches its background button on and off along with them. Frames
 * last a sixtieth of a second here.
 */
#include "match3/view/screen/game_screen_menu.h"
#include "match3_view/views_test.h"

namespace ZVMatch3 {
namespace {

struct MenuTest : ViewsTest {
    engine::Ref<CurrencyPrefabAnimation> NewAnimation(float from, float to) {
        engine::Builder place = New();
        auto animation = place.Add<CurrencyPrefabAnimation>();
        animation->canvasGroup = place.Add<engine::ui::CanvasGroup>();
        animation->targetTransform = &place.Object();
        // One straight curve drives both alpha and scale, so either of them tells how far the
        // animation has come.
        animation->alphaCurve = animation->scaleCurve = engine::Curve::Linear(0, from, 1, to);
        animation->duration = 0.2f;
        return animation;
    }
};

TEST_F(MenuTest, AnAnimationFadesAndScalesWhatItMay) {
    auto animation = NewAnimation(0, 1);
    // Leaves x out of the scaling: it stays 1 throughout while y follows the curve.
    animation->scaler.scaleX = false;
    bool isOver = false;
    animation->Play(0.1f, [&] { isOver = true; });
    EXPECT_FLOAT_EQ(animation->canvasGroup->alpha, 0);
    Frames(5); // the delay
    EXPECT_FLOAT_EQ(animation->canvasGroup->alpha, 0);
    // Twelve frames are 0.2 s. Less the delay of 0.1 s, that is half of the 0.2 s the animation
    // takes.
    Frames(7);
    EXPECT_NEAR(animation->canvasGroup->alpha, 0.5f, 0.1f);
    EXPECT_FALSE(isOver);
    Frames(8);
    EXPECT_TRUE(isOver);
    EXPECT_FLOAT_EQ(animation->object->LocalScale().x, 1);
    EXPECT_NEAR(animation->object->LocalScale().y, 1, 0.1f);

    // The callback would set isOver to false. Stopped after 3 frames, the animation must drop it,
    // even when its full time has long gone by.
    animation->Play(0, [&] { isOver = false; });
    Frames(3);
    animation->Stop();
    Frames(20);
    EXPECT_TRUE(isOver) << "stopped, it has no end";
}

TEST_F(MenuTest, TheMenuUnfoldsAndCloses) {
    // Made asleep so that its parts are in place before it first wakes, which is when it hides the
    // background button.
    auto menu = NewSleeping().Add<GameScreenMenu>();
    menu->backgroundInAnimation = NewAnimation(0, 1);
    menu->backgroundOutAnimation = NewAnimation(1, 0);
    menu->exitButtonInAnimation = NewAnimation(0, 1);
    menu->exitButtonOutAnimation = NewAnimation(1, 0);
    menu->backgroundButton = New().Add<engine::ui::RectTransform>();
    menu->object->SetActive(true);
    EXPECT_FALSE(menu->backgroundButton->object->IsActive());
    menu->Show();
    Frames(30);
    EXPECT_EQ(menu->state, GameScreenMenu::State::Open);
    EXPECT_TRUE(menu->backgroundButton->object->IsActive());
    EXPECT_NEAR(menu->exitButtonInAnimation->canvasGroup->alpha, 1, 0.1f);
    menu->Hide();
    Frames(30);
    EXPECT_FALSE(menu->backgroundButton->object->IsActive());
    EXPECT_NEAR(menu->backgroundOutAnimation->canvasGroup->alpha, 0, 0.1f);
}

} // namespace
} // namespace ZVMatch3
