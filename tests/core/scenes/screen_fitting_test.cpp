/*
 * Checks how cameras, pictures and sprites adapt to the shape of the screen, and how the turning
 * of the phone and touches are reported. The fitting tests change the size of the screen or the
 * camera and compare the results. The touch tests inject fingers, which InputHandler gets to see
 * when a frame runs, so each step is followed by a frame before anything is checked.
 */
#include "core/scenes/device_orientation_info.h"
#include "core/scenes/input_handler.h"
#include "core/scenes/screen_fitting.h"
#include "core/screen_fixture.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/system/device.h"

using namespace game;
using engine::Vec2;

namespace {

struct ScreenFittingTest : ScreenTest {};

TEST_F(ScreenFittingTest, CamerasShowAsMuchAsTheScreenAllows) {
    auto setup = camera->object->Add<CameraSetup>();
    setup->cameras = {camera};
    // Size times aspect ratio stays at about 58.33, which keeps the visible width the same:
    // 32.8125 x 16/9 and 25 x 2520/1080 both give it. The size stops at 35, so 4:3, which would
    // need 43.75, and the upright screen both get 35.
    for (auto [width, height, size] : {std::tuple(1920, 1080, 32.8125f),
                                       {2520, 1080, 25.0f},
                                       {3840, 1080, 16.40625f},
                                       {1440, 1080, 35.0f},
                                       {1080, 1920, 35.0f}}) {
        engine::Screen::Get().width = width;
        engine::Screen::Get().height = height;
        setup->Execute();
        EXPECT_FLOAT_EQ(camera->size, size) << width << " x " << height;
    }
}

TEST_F(ScreenFittingTest, BackgroundsCoverTheCanvas) {
    auto picture = Build().Image({.size = {960, 270}});
    picture.Add<BackgroundFitCamera>();
    app->Frame();
    // The height decides: 270 needs a factor of 4 to fill 1080, the width needs less. The larger
    // factor plus 0.01 is used for both sides, so the picture keeps its shape.
    EXPECT_NEAR(picture.Rect().Size().x, 960 * 4.01, 0.01);
    EXPECT_NEAR(picture.Rect().Size().y, 270 * 4.01, 0.01);

    engine::Screen::Get().width = 2520; // the window is made wider
    app->Frame();
    const Vec2 share = picture.Rect().Size() / canvas->Size();
    // The side with the smaller share must still reach beyond the canvas, or a strip at the edge
    // would stay bare.
    EXPECT_NEAR(std::min(share.x, share.y), 1.01, 0.01);
}

TEST_F(ScreenFittingTest, ASpriteIsStretchedOverTheView) {
    engine::SceneObject& object = app->scenes.Active().root->NewChild("sky");
    auto sprite = object.Add<engine::SpriteRenderer>();
    sprite->sprite = engine::GetSprite("icons/coin");
    camera->size = 9;
    object.Add<ResizeSpriteToFitScreen>();
    // A camera size of 9 is half the height of the view, so the view is 18 high and, at 16:9, 32
    // wide.
    EXPECT_NEAR(sprite->WorldBounds().Size().x, 32, 1e-3);
    EXPECT_NEAR(sprite->WorldBounds().Size().y, 18, 1e-3);
}

TEST_F(ScreenFittingTest, TurningThePhoneIsTold) {
    std::vector<bool> told;
    DeviceOrientationInfo::Instance()->orientationChanged +=
        [&](bool landscape) { told.push_back(landscape); };
    using enum engine::Orientation;
    // Just a switch between landscape and portrait is told: Portrait gives false and LandscapeLeft
    // true. Lying flat, Unknown and a turn within the same kind are passed over.
    for (auto now :
         {LandscapeRight, FaceUp, Unknown, Portrait, PortraitUpsideDown, FaceDown, LandscapeLeft}) {
        engine::Device::Get().orientation = now;
        app->Frame();
    }
    EXPECT_THAT(told, testing::ElementsAre(false, true));
}

struct InputHandlerTest : ScreenTest {
    InputHandlerTest() {
        auto area = Build().Panel({.size = {800, 800}});
        handler = area.Add<InputHandler>();
        handler->onClick += [this](Vec2 at) { clicks.push_back(at); };
    }
    // A finger that comes down at (960, 540), moves and goes some frames later.
    void Touch(int frames, float moved, double frameTime = 1.0 / 60) {
        engine::InjectTouch(7, engine::TouchPhase::Began, {960, 540});
        for (int i = 0; i < frames; i++) app->Frame(frameTime);
        engine::InjectTouch(7, engine::TouchPhase::Ended, {960 + moved, 540});
        app->Frame(frameTime);
    }
    engine::Ref<InputHandler> handler;
    std::vector<Vec2> clicks;
};

TEST_F(InputHandlerTest, AQuickTouchIsAClick) {
    struct Case {
        int frames;
        float moved;
        double frameTime;
        bool isClick;
    };
    // Twelve frames last 0.2 s and make a click, sixty last 1 s and do not. Two frames of 0.5 s
    // also last 1 s but do count, so a slow frame rate does not spoil a tap. A move of 5 pixels is
    // forgiven, one of 7 is not.
    for (const Case& c : {Case{12, 5, 1.0 / 60, true},
                          {12, 7, 1.0 / 60, false},
                          {60, 0, 1.0 / 60, false},
                          {2, 0, 0.5, true}}) {
        clicks.clear();
        Touch(c.frames, c.moved, c.frameTime);
        EXPECT_EQ(clicks.size(), c.isClick) << c.frames << " frames, " << c.moved << " pixels";
    }
    // The last place of a finger is still known after it has gone, while an id that never came
    // gives zero.
    EXPECT_EQ(handler->Position(7), Vec2(960, 540));
    EXPECT_EQ(handler->Position(3), Vec2(0));
    EXPECT_FALSE(handler->IsDown(3) || handler->IsCanceled(3));
}

TEST_F(InputHandlerTest, FingersAreKnownInTheOrderTheyCame) {
    // The finger with the higher id comes first, so the order of arrival can be told from the
    // order of ids.
    engine::InjectTouch(2, engine::TouchPhase::Began, {900, 540});
    engine::InjectTouch(1, engine::TouchPhase::Began, {1000, 540});
    app->Frame();
    engine::InjectTouch(1, engine::TouchPhase::Moved, {1100, 600});
    app->Frame();
    EXPECT_EQ(handler->FirstDownPointer()->pointerId, 2);
    EXPECT_TRUE(handler->IsDown(1));
    EXPECT_EQ(handler->Position(1), Vec2(1100, 600));
    EXPECT_EQ(handler->GetPointerData(1)->startPosition, Vec2(1000, 540));
    handler->Clear();
    EXPECT_FALSE(handler->IsAnyDown());
    // Finger 2 has not moved, but Clear() has forgotten it, so its lifting makes no click.
    engine::InjectTouch(2, engine::TouchPhase::Ended, {900, 540});
    app->Frame();
    EXPECT_TRUE(clicks.empty());
}

TEST_F(InputHandlerTest, AFingerThatWentWhileItWasOffIsNotDown) {
    engine::InjectTouch(2, engine::TouchPhase::Began, {900, 540});
    app->Frame();
    handler->object->SetActive(false);
    // The handler is off when the finger goes, so it must not hold on to the fingers it knew
    // before.
    engine::InjectTouch(2, engine::TouchPhase::Ended, {900, 540});
    app->Frame();
    handler->object->SetActive(true);
    EXPECT_FALSE(handler->IsAnyDown());
}

} // namespace
