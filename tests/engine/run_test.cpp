/*
 * Drives the app from outside, either through Runner, which gives its frames to the game or to a
 * system panel in front of it, or through Driver, which plays scripts of text. The fixture loads a
 * scene with three buttons, where Listener and Presses write down what reaches them; each event is
 * a word in one string, so a single comparison also checks the order. A panel is an app of its
 * own, and CurrentApp has to make it the current one before Find or a touch can reach it.
 */
#include <csignal>
#include <gtest/gtest.h>

#include "engine/draw/screen.h"
#include "engine/driver.h"
#include "engine/system/device.h"
#include "engine/system/system_panel.h"

using namespace engine;

namespace {

// Notes what the app tells it.
struct Listener : Component {
    std::string heard;
    int updates = 0;
    void Update() override { updates++; }
    void Paused(bool paused) override { heard += paused ? "paused " : "resumed "; }
    void Focused(bool focused) override { heard += focused ? "focused " : "unfocused "; }
    void Quitting() override { heard += "quitting "; }
};

struct Presses : Component {
    int count = 0;
    void Press() { count++; }
};

// A scene with a button in the upper left quarter, and one that lies under a panel.
void ButtonsRecipe(Builder& build) {
    auto camera = build.Child("camera").Add<Camera>();
    camera->isMain = true;
    auto presses = build.Child("listener").Add<Presses>();
    auto listener = presses->object->Add<Listener>();
    ui::Builder canvas = ui::Builder(build).Canvas({.camera = camera});
    // Canvas units count from the middle, with y upwards, and 1920 by 1080 of them cover the 960
    // by 540 screen. The middle of this button is therefore the pixel (480 - 240, 270 + 135) =
    // (240, 405), which a test below touches.
    canvas.Button({.name = "free", .at = {-480, 270}, .size = {200, 100}}).OnClick(presses, &Presses::Press);
    canvas.Button({.name = "covered", .at = {480, 270}, .size = {200, 100}});
    canvas.Panel({.name = "cover", .at = {480, 270}, .size = {400, 300}});
    canvas.Button({.name = "locked", .at = {0, -200}, .size = {200, 100}})->interactable = false;
    canvas.Text({.text = "two\nlines", .at = {0, 500}});
    (void)listener;
}

class Running : public testing::Test {
protected:
    // app is built before this body runs, though it is declared further down, so a scene can be
    // loaded here. The Listener exists only once LoadNow is done.
    Running() {
        Screen::Get().width = 960;
        Screen::Get().height = 540;
        Screen::Get().draws = false;
        app.scenes.Register("buttons", ButtonsRecipe);
        app.scenes.LoadNow("buttons");
        listener = Find<Listener>();
    }

    App app{{.dataFolder = testing::TempDir() + "/run_test"}};
    Ref<Listener> listener;
};

TEST_F(Running, ASystemPanelHasTheScreenAndTheGameStandsStill) {
    Runner runner(app);
    runner.Frame(0.1);
    EXPECT_EQ(&runner.Front(), &app);

    // Both are asked for at once but shown one after the other, so the game is paused a single
    // time. Outside a CurrentApp, App::Get still gives the game.
    OpenSystemPanel(
        [](ui::Builder& screen) { screen.Button({.name = "buy"}).OnClick([] { CloseSystemPanel(7); }); },
        [this](int answer) { listener->heard += std::to_string(answer) + " "; });
    OpenSystemPanel([](ui::Builder& screen) { screen.Text({.text = "second"}); }, {});
    runner.Frame(0.1);
    EXPECT_EQ(listener->heard, "paused ");
    ASSERT_NE(&runner.Front(), &app);
    EXPECT_EQ(&App::Get(), &app);

    int updates = listener->updates;
    double time = app.clock.time;
    runner.Frame(0.1);
    {
        CurrentApp inPanel(runner.Front());
        EXPECT_FALSE(Find<Listener>());
        Find<ui::Button>()->Press();
    }
    runner.Frame(0.1);
    EXPECT_EQ(listener->updates, updates);
    EXPECT_EQ(app.clock.time, time);
    // The game hears that it is resumed before it gets the answer, and is paused again for the
    // second panel in the same frame, with no update and no time in between.
    EXPECT_EQ(listener->heard, "paused resumed 7 paused ");
    EXPECT_NE(&runner.Front(), &app);
    // The game may end with a panel open.
}

TEST_F(Running, TwoQuickTapsOnAPriceDontBuy) {
    Runner runner(app);
    runner.Frame(0.1);
    Input::Get().secondTaps = false;
    int answer = 0;
    OpenSystemPanel(
        [](ui::Builder& screen) {
            screen.Button({.name = "buy", .anchor = ui::Fill}).OnClick([] { CloseSystemPanel(1); });
        },
        [&](int given) { answer = given; });
    const auto tap = [&] {
        for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
            {
                // Front is asked for anew in each phase, since the panel comes up between the two
                // phases of the first tap.
                CurrentApp inFront(runner.Front());
                InjectTouch(1, phase, {300, 200});
            }
            runner.Frame(0.1);
        }
    };
    tap();
    runner.Frame(2); // a slow machine shows it so late
    tap();
    EXPECT_EQ(answer, 0);
    // The 2 s in one long frame were not enough to make the panel take a tap, but a second in ten
    // short frames is.
    for (int i = 0; i < 10; i++) runner.Frame(0.1);
    tap();
    EXPECT_EQ(answer, 1);
}

// A slow frame takes both at once, and one finger goes down once a frame.
TEST_F(Running, TheSecondTapThatWaitedWhenAPanelOpenedOpensNoOther) {
    Runner runner(app);
    runner.Frame(0.1);
    int opened = 0;
    FindObject("free")->Get<ui::Button>()->onClick += Callback<>([&] {
        opened++;
        OpenSystemPanel([](ui::Builder&) {}, {});
    });
    // Two whole taps lie waiting before the first frame, on the middle of "free". The second still
    // waits when the panel opens, and must not reach the button once the panel has closed.
    for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended, TouchPhase::Began, TouchPhase::Ended})
        InjectTouch(1, phase, {240, 405});
    for (int i = 0; i < 5; i++) runner.Frame(0.1);
    ASSERT_NE(&runner.Front(), &app);
    {
        CurrentApp inPanel(runner.Front());
        CloseSystemPanel(0);
    }
    for (int i = 0; i < 5; i++) runner.Frame(0.1);
    EXPECT_EQ(opened, 1);
}

TEST_F(Running, BehindASystemPanelTheGameKeepsItsShapeInAnyWindow) {
    app.scenes.Register("square", [](Builder& build) {
        auto camera = build.Child("camera").Add<Camera>();
        ui::Builder(build).Canvas({.camera = camera}).Image({.size = {300, 300}});
    });
    app.scenes.LoadNow("square");
    Runner runner(app);
    OpenSystemPanel([](ui::Builder&) {}, {});
    runner.Frame(0.1);

    CurrentApp inPanel(runner.Front());
    for (int width : {960, 600}) {
        Screen::Get().width = width;
        const Pixels seen = ScreenPicture();
        int across = 0, down = 0;
        // Full red marks the pixels of the square. Counted along the middle row and the middle
        // column they have to agree, and the limit of 50 rules out a picture without the square,
        // in which 0 would equal 0.
        for (int x = 0; x < seen.width; x++) across += seen.At(x, seen.height / 2).r == 255;
        for (int y = 0; y < seen.height; y++) down += seen.At(seen.width / 2, y).r == 255;
        EXPECT_GT(across, 50);
        EXPECT_NEAR(across, down, 2) << "in a window " << width << " wide";
    }
}

TEST_F(Running, TheScreenHasAPhonesShapeInAnyWindow) {
    Screen& screen = Screen::Get();
    // Pairs of a window and the shape expected in it, which stays between 4:3 and 22:9. 1080 by
    // 1350 is too narrow and loses height, 1080 / (4/3) = 810, while 3840 is cut to 1080 * 22/9 =
    // 2640. For a single pixel the height would be 0.75, which must not become 0.
    const std::pair<Vec2, Vec2> cases[] = {{{1920, 1080}, {1920, 1080}}, {{2048, 1536}, {2048, 1536}},
                                           {{2640, 1080}, {2640, 1080}}, {{1080, 1350}, {1080, 810}},
                                           {{3840, 1080}, {2640, 1080}}, {{1, 1}, {1, 1}}};
    for (const auto& [window, shape] : cases) {
        screen.FitInto(window);
        EXPECT_EQ(Vec2(screen.width, screen.height), shape) << window.x << "x" << window.y;
    }
}

TEST_F(Running, ThePlayerMayLeaveAndComeBack) {
    Runner runner(app);
    InjectTouch(1, TouchPhase::Began, {100, 100});
    runner.Frame(0.1);
    Device::Get().foregroundChanged +=
        {listener, [](Listener& me, bool isBack) { me.heard += isBack ? "back " : "left "; }};
    int updates = listener->updates;
    runner.SetInBackground(true);
    // Told twice of the same state, the game hears "paused" and "left" once.
    runner.SetInBackground(true);
    runner.Frame(0.1);
    EXPECT_EQ(listener->updates, updates);
    runner.SetInBackground(false);
    EXPECT_EQ(listener->heard, "paused left resumed back ");
    runner.Frame(0.1);
    ASSERT_FALSE(Input::Get().touches.empty());
    EXPECT_EQ(Input::Get().touches[0].phase, TouchPhase::Canceled) << "the finger went to the other app";
    // From here on an error in one listener must neither get out of SetInBackground nor keep the
    // other from hearing.
    Device::Get().foregroundChanged += [](bool) { throw std::runtime_error("a listener's error"); };

    OpenSystemPanel([](ui::Builder&) {}, {});
    runner.Frame(0.1);
    listener->heard.clear();
    runner.SetInBackground(true);
    runner.SetInBackground(false);
    // The panel has paused the game already, so leaving doesn't pause it again and coming back
    // doesn't resume it.
    EXPECT_EQ(listener->heard, "left back ");
    EXPECT_TRUE(app.isPaused);
}

TEST_F(Running, EverybodyHearsThatTheSystemEndsTheProgram) {
    Runner runner(app);
    // Without a handler in place this signal would end the test program itself. The game hears of
    // it in the next frame.
    std::raise(SIGTERM);
    runner.Frame(0.1);
    EXPECT_TRUE(app.isQuitting);
    EXPECT_EQ(listener->heard, "quitting ");
}

TEST_F(Running, AScriptPlaysLikeAFinger) {
    Driver driver(app);
    testing::internal::CaptureStdout();
    // Blank lines, comments and indentation are skipped. A script counts canvas units from the
    // upper left corner, so "free" is at 960 - 480 = 480 and 540 - 270 = 270. The press and that
    // tap make two, as the tap at 10 10 meets no button.
    std::string problem = driver.Play(
        "# comment\n\n  press free\ntap 480 270\ntap 10 10\nsee two lines\nprint\nfocus off\nquit\n");
    std::string printed = testing::internal::GetCapturedStdout();
    EXPECT_EQ(problem, "");
    EXPECT_EQ(Find<Presses>()->count, 2);
    EXPECT_EQ(listener->heard, "unfocused quitting ");
    EXPECT_NE(printed.find("button 480 270 free\n"), std::string::npos) << printed;
    EXPECT_NE(printed.find(": two lines\n"), std::string::npos) << printed;
}

TEST_F(Running, AScriptFindsWhatStandsOnACanvasOnACanvas) {
    SceneObject& root = *app.scenes.Active().root;
    SceneObject& place = root.NewChild("second camera");
    // Away from the main camera, so that a place worked out with the wrong camera would miss the
    // button.
    place.SetPosition({500, 0, 0});
    auto camera = place.Add<Camera>();
    camera->order = 1;
    camera->clearing = Clearing::Depth;
    ui::Builder outer = ui::Builder(Builder(root)).Canvas({.camera = camera});
    outer.Canvas({.name = "inner"}).Button({.name = "deep", .size = {200, 100}});
    EXPECT_EQ(Driver(app).Play("wait 0\npress deep"), "");
}

TEST_F(Running, AScriptEndsAtTheLineThatCannotBeDone) {
    Driver driver(app);
    for (const char* line : {"press missing", "press covered", "press locked", "press", "see", "see two",
                             "fly", "wait", "wait x", "wait -1", "tap 1", "tap 1 2 3", "drag 1 2 3 4",
                             "key up", "focus", "picture", "picture /proc/x.png", "scene", "scene nowhere"})
        EXPECT_TRUE(driver.Play(std::string("wait 0\n") + line + "\nquit").starts_with("2: ")) << line;
    EXPECT_FALSE(app.isQuitting);
    EXPECT_EQ(driver.Play("quit\nwait 1"), "2: the game has ended");
}

TEST_F(Running, AScriptGoesToAnotherScene) {
    app.scenes.Register("other", [](Builder& build) { build.Child("other place"); });
    EXPECT_EQ(Driver(app).Play("scene other"), "");
    EXPECT_TRUE(FindObject("other place"));
}

// Shows what a camera drew in the frame before.
struct Backdrop : Component {
    Ref<Camera> copied;
    RenderTexturePtr copy = std::make_shared<RenderTexture>(8, 8);
    void LateUpdate() override { Blit(copied->target.get(), *copy); }
};

TEST_F(Running, APictureShowsBackdropsAsTheyAreNow) {
    app.scenes.Register("backdrop", [](Builder& build) {
        auto copied = build.Child("copied").Add<Camera>();
        copied->target = std::make_shared<RenderTexture>(8, 8, true);
        copied->background = Black;
        copied->layers = 0;
        auto main = build.Child("main").Add<Camera>();
        auto image = ui::Builder(build).Canvas({.camera = main}).RawImage({.anchor = ui::Fill});
        auto backdrop = image.Add<Backdrop>();
        backdrop->copied = copied;
        image->texture = backdrop->copy;
    });
    app.scenes.LoadNow("backdrop");
    Driver driver(app);
    std::string file = testing::TempDir() + "/backdrop.png";
    EXPECT_EQ(driver.Play("picture " + file), "");
    Find<Backdrop>()->copied->background = White;
    // The copy is a frame behind its camera, so a picture taken after just one frame would still
    // be black.
    EXPECT_EQ(driver.Play("picture " + file), "");
    EXPECT_EQ(ScreenPicture().At(480, 270).r, 255);
}

TEST_F(Running, TheDayGoesOnWhileTheGameStandsStill) {
    Driver driver(app);
    app.clock.SetUtc(0);
    driver.Play("wait 1\npause\nwait 10\nresume\nwait 1");
    // The day gets 1 + 10 + 1 seconds, the game 1 + 1, as its clock leaves out the pause.
    EXPECT_NEAR(double(app.clock.UtcTicks()) / TicksPerSecond, 12, 0.01);
    EXPECT_NEAR(app.clock.time, 2, 0.01);
}

} // namespace
