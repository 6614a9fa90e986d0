/*
 * Checks a countdown text and the sliding of panels past the screen edge.
 */
#include "core/scenes/countdown_text.h"
#include "core/scenes/ui_edge_snap_position.h"
#include "core/screen_fixture.h"

using namespace game;

namespace {

struct CountdownTest : ScreenTest {
    CountdownTest() {
        auto text = Build().Text({.text = "?"});
        countdown = text.Add<CountdownText>();
        countdown->text = text;
    }
    void Begin(float left) {
        // The countdown asks for the time left by this callback. Nothing here lowers secondsLeft
        // as time runs, so between two questions the countdown has to count by itself.
        secondsLeft = left;
        countdown->Begin([this] { return secondsLeft; }, [this] { ended++; });
    }
    std::string Shown() { return countdown->text->GetText(); }
    // Hours at ten frames a second would take a test too long.
    void Leap(double seconds) {
        // The limit on the length of a frame is raised above the leap so that a single frame can
        // cover all of it.
        app->clock.maximumDeltaTime = float(seconds) + 1;
        app->Frame(seconds);
        app->Frame();
    }

    engine::Ref<CountdownText> countdown;
    float secondsLeft = 0;
    int ended = 0;
};

TEST_F(CountdownTest, ShowsDaysThenHoursThenEnds) {
    // These 90600 seconds are one day, one hour and ten minutes; the minutes are not shown while
    // days are.
    Begin(25 * 3600 + 600);
    EXPECT_EQ(Shown(), "1d:01h");
    Leap(601); // on the whole hour
    Leap(3600);
    EXPECT_EQ(Shown(), "24:00:00");

    Begin(2.5f);
    EXPECT_EQ(Shown(), "00:00:02");
    Run(1.6);
    EXPECT_EQ(Shown(), "00:00:01");
    EXPECT_EQ(ended, 0);
    Run(3);
    EXPECT_EQ(ended, 1);
    // Ending by hand does not call the callback: ended stays 1.
    Begin(1);
    countdown->End();
    Run(3);
    EXPECT_EQ(ended, 1);
}

TEST_F(CountdownTest, MeasuresAnewWhenTheAppComesBack) {
    Begin(100);
    // No frame runs before the check, so 40 can only come from asking again.
    secondsLeft = 40;
    app->Pause(true);
    app->Pause(false);
    EXPECT_EQ(Shown(), "00:00:40");
    countdown->object->SetActive(false);
    secondsLeft = 30;
    countdown->object->SetActive(true);
    EXPECT_EQ(Shown(), "00:00:30");
}

TEST_F(CountdownTest, PanelsSlideBeyondTheEdgeAndBack) {
    auto panel = Build().Panel({.at = {30, -50}, .size = {400, 200}, .anchor = engine::ui::Top});
    engine::Ref<engine::ui::RectTransform> rect = panel;
    // The offset counts in panel sizes: 1.5 times the height of 200 gives y 300, and 0 leaves x at
    // 30.
    const UIEdgeSnapPosition place(rect, {0, 1.5f});
    place.SetPositionVisibility(false);
    EXPECT_EQ(rect->AnchoredPosition(), engine::Vec2(30, 300));
    place.Show(0.5f);
    Run(0.2);
    place.Hide(0.5f); // the first one ends
    Run(0.6);
    EXPECT_EQ(rect->AnchoredPosition(), engine::Vec2(30, 300));
    place.Show(0.5f);
    Run(0.6);
    EXPECT_EQ(rect->AnchoredPosition(), engine::Vec2(30, -50));
}

} // namespace
