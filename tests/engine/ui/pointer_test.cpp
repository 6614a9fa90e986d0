/*
 * Feeds mouse, touches and keys into the app and reads back who was told what. Injected events
 * wait until app.Frame() hands them out, and what belongs to one finger or key may be spread over
 * several frames. Listeners write into one shared log, which Said() empties, so each expectation
 * covers what came since the last one. Other tests ask HitsAt() directly for what lies under a
 * pixel. The later ones turn Input's secondTaps off, which keeps a quick second tap from reaching
 * what the first one uncovered.
 */
#include "engine/input/colliders.h"
#include "ui_stage.h"

using namespace engine;

namespace {

// Writes down what it is told.
struct Listener : Component, Pressable, Clickable, Draggable, Hoverable, DropTarget {
    // Precedes each entry, so that several listeners can share one log and the order between them
    // shows.
    std::string name;
    std::string* log;
    Listener(std::string name, std::string& log) : name(std::move(name)), log(&log) {}
    void Say(const char* what) { *log += name + " " + what + "; "; }
    void Pressed(const Pointer&) override { Say("pressed"); }
    void Released(const Pointer&) override { Say("released"); }
    void Clicked(const Pointer&) override { Say("clicked"); }
    void DragBegan(const Pointer&) override { Say("drag"); }
    void Dragged(const Pointer&) override {}
    void DragEnded(const Pointer&) override { Say("drag end"); }
    void Entered(const Pointer&) override { Say("entered"); }
    void Exited(const Pointer&) override { Say("exited"); }
    void Dropped(const Pointer&) override { Say("dropped"); }
};

struct Dragger : Component, Draggable {
    int events = 0;
    void Dragged(const Pointer&) override { events++; }
};

} // namespace

struct PointerTest : UiStage {
    std::string log;
    // Takes the log and leaves it empty for the next step.
    std::string Said() { return std::exchange(log, {}); }
};

TEST_F(PointerTest, GoToTheTopmostThingAndStayWithItsReceiver) {
    auto panel = Build().Panel({.size = {400, 400}});
    panel.Add<Listener>("panel", log);
    panel.Panel({.at = {100, 0}, .size = {100, 100}}); // takes no events itself
    auto cover = Build().Panel({.at = {-150, 0}, .size = {100, 100}});
    cover.Add<Listener>("cover", log);

    Press({100, 0}); // on the child: the panel hears it
    EXPECT_EQ(Said(), "panel entered; panel pressed; ");
    // A slip of one unit is still a click.
    Release({101, 0});
    EXPECT_EQ(Said(), "panel released; panel clicked; ");
    Press({-150, 0});
    EXPECT_EQ(Said(), "panel exited; cover entered; cover pressed; ");
    // The press belongs to the cover, so it gets the drag although the panel is what lies under
    // the pointer now.
    Move({0, 0});
    EXPECT_EQ(Said(), "cover exited; panel entered; cover drag; ");
    Release({0, 0});
    // After a drag there is no click. The receiver hears of the release first, then the target of
    // the drop, and the end of the drag comes last.
    EXPECT_EQ(Said(), "cover released; panel dropped; cover drag end; ");

    // The last sibling lies on top; hidden things are not there.
    cover.Object().SetSiblingIndex(0);
    Click({-150, 0});
    // The pointer was over the panel already, so there is no second "entered".
    EXPECT_EQ(Said(), "panel pressed; panel released; panel clicked; ");
    panel.Object().SetActive(false);
    Press({-150, 0});
    // The panel was hidden while the pointer was over it, and is not told that the pointer left.
    EXPECT_EQ(Said(), "cover entered; cover pressed; ");
}

TEST_F(PointerTest, AButtonInADraggedParentIsLetGoWithoutAClick) {
    int clicks = 0;
    auto panel = Build().Panel({.size = {400, 400}});
    // The button takes the press, but a drag goes to the nearest parent that wants one.
    auto dragger = panel.Add<Dragger>();
    panel.Button({.size = {200, 100}}).OnClick([&] { clicks++; });
    Press({0, 0});
    Move({4, 0}); // it trembles
    EXPECT_EQ(dragger->events, 0);
    Release({4, 0});
    EXPECT_EQ(clicks, 1);
    Press({0, 0});
    // 60 units are a drag, where 4 were not: the panel takes over and the button loses its click.
    Move({60, 0});
    Release({60, 0});
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(dragger->events, 1);
}

TEST_F(PointerTest, GroupsFadeLockAndLetThrough) {
    int front = 0, back = 0;
    Build().Button({.size = {200, 100}}).OnClick([&] { back++; });
    auto panel = Build().Empty({.size = {300, 300}});
    auto group = panel.Add<ui::CanvasGroup>();
    panel.Button({.size = {200, 100}}).OnClick([&] { front++; });
    Click({0, 0});
    group->interactable = false;
    Click({0, 0}); // locked, but in the way
    // The tens count the front button and the ones the one behind: 10 means that the second click
    // reached neither.
    EXPECT_EQ(front * 10 + back, 10);
    group->blocksTouches = false;
    Click({0, 0});
    EXPECT_EQ(front * 10 + back, 11);
    // A group that is switched off no longer counts, although it is still set to lock and to let
    // through.
    group->SetEnabled(false);
    Click({0, 0});
    EXPECT_EQ(front * 10 + back, 21);
}

TEST_F(PointerTest, AMaskCutsOffTouches) {
    int clicks = 0;
    auto outer = Build().Empty({.size = {200, 200}});
    outer.Add<ui::Mask>();
    // It covers x from 0 to 200, of which the outer mask leaves 0 to 100. The button is far larger
    // than both, so the masks alone decide.
    auto inner = outer.Empty({.at = {100, 0}, .size = {200, 100}});
    inner.Add<ui::Mask>();
    inner.Button({.size = {800, 800}}).OnClick([&] { clicks++; });
    Click({50, 0});
    EXPECT_EQ(clicks, 1);
    Click({150, 0}); // outside the outer one
    Click({50, 80}); // outside the inner one
    EXPECT_EQ(clicks, 1);
}

TEST_F(PointerTest, UiAndCollidersAreCoveredInTheOrderInWhichTheyAreDrawn) {
    // Things of the world at the place of the canvas's middle: one before the camera, and one flat.
    auto flat = app.scenes.Active().root->NewChild("flat").Add<BoxCollider2D>();
    flat->object->SetPosition({3, 4, 5});
    flat->object->Add<Listener>("flat", log);
    auto cube = app.scenes.Active().root->NewChild("cube").Add<BoxCollider>();
    cube->object->SetPosition({3, 4, 3});
    cube->object->Add<Listener>("cube", log);
    // The nearest of the three, but without a listener: such a collider covers nothing.
    auto unheard = app.scenes.Active().root->NewChild("unheard").Add<BoxCollider>();
    unheard->object->SetPosition({3, 4, -5});
    auto topOf = [&] { return HitsAt({960, 540}).at(0).object->name; };

    EXPECT_EQ(topOf(), "cube"); // the nearest; nobody hears the one before it
    cube->SetEnabled(false);
    EXPECT_EQ(topOf(), "flat");
    Build().Panel({.name = "panel", .size = {10, 10}}); // at a distance of 10, in front of it
    // The panel has no listener either, yet what is drawn on a canvas covers what lies behind it.
    EXPECT_EQ(topOf(), "panel");
    // The order of sorting goes before the distance: the canvas is still nearer, but now lies
    // beneath the flat thing.
    canvas->sortingOrder = -1;
    EXPECT_EQ(topOf(), "flat");
    Click({0, 0});
    EXPECT_EQ(Said(), "flat entered; flat pressed; flat released; flat clicked; ");
}

// A pop-up that grows from nothing is not in the way before it has a size.
TEST_F(PointerTest, WhatHasNoSizeIsNotHit) {
    auto panel = Build().Panel({.at = {300, 0}, .size = {400, 400}}).Scaled(0);
    panel.Panel({.size = {100, 100}});
    auto chip = app.scenes.Active().root->NewChild("chip").Add<BoxCollider2D>();
    chip->object->SetPosition({3, 4, 5});
    chip->object->Add<Listener>("chip", log);
    chip->object->SetLocalScale({0, 0, 1});
    // The first place is the chip's, the second the middle of the panel. The panel's child has a
    // size of its own, but its parent's scale of 0 takes it away.
    EXPECT_TRUE(HitsAt({960, 540}).empty());
    EXPECT_TRUE(HitsAt({1260, 540}).empty());
    chip->object->SetLocalScale({1, 1, 0}); // flat things need no depth
    EXPECT_EQ(HitsAt({960, 540}).at(0).object, Ref(chip->object));
}

TEST_F(PointerTest, ACanvasOnACanvasSortsForItself) {
    canvas->object->layer = 5;
    auto above = Build().Empty({.size = {100, 100}});
    above.Add<ui::Canvas>()->sortingOrder = 1;
    auto inner = above.Panel({.name = "inner", .size = {100, 100}});
    // As a later sibling it would cover the inner panel, were it not for the higher order of the
    // nested canvas.
    Build().Panel({.name = "last", .size = {300, 300}});
    EXPECT_EQ(HitsAt({960, 540}).at(0).object->name, "inner");
    // The empty object that carries the nested canvas is no hit itself.
    EXPECT_EQ(HitsAt({960, 540}).size(), 2u);
    DestroyNow(&inner.Object());
    // The nested canvas has nothing on it any more, and must get through a frame like that.
    app.Frame(); // asks for the bounds of what is left
    EXPECT_EQ(HitsAt({960, 540}).at(0).object->name, "last");
}

TEST_F(PointerTest, FingersAreTheirOwnPointers) {
    Build().Panel({.at = {-100, 0}, .size = {100, 100}}).Add<Listener>("left", log);
    Build().Panel({.at = {100, 0}, .size = {100, 100}}).Add<Listener>("right", log);
    InjectTouch(7, TouchPhase::Began, Screen1080({-100, 0}));
    InjectTouch(9, TouchPhase::Began, Screen1080({100, 0}));
    InjectTouch(7, TouchPhase::Ended, Screen1080({-100, 0})); // in the same moment, so it has its own frame
    app.Frame();
    EXPECT_EQ(Said(), "left entered; left pressed; right entered; right pressed; ");
    ASSERT_EQ(Input::Get().touches.size(), 2u);
    // Its end is already waiting, but a touch that begins shows that for a whole frame first.
    EXPECT_EQ(Input::Get().touches[0].phase, TouchPhase::Began);
    app.Frame();
    EXPECT_EQ(Said(), "left released; left clicked; left exited; ");
    // An ended touch stays in the list for the frame that tells of it and is gone in the next.
    EXPECT_EQ(Input::Get().touches[0].phase, TouchPhase::Ended);
    EXPECT_EQ(Input::Get().touches[1].phase, TouchPhase::Stationary);
    app.Frame();
    EXPECT_EQ(Input::Get().touches.size(), 1u);

    Input::Get().multiTouch = false;
    // Finger 9 still rests on the right panel, so this one is not heard at all. Letting go then
    // ends the resting touch without a click.
    InjectTouch(3, TouchPhase::Began, Screen1080({-100, 0}));
    InjectLetGo();
    app.Frame();
    EXPECT_EQ(Said(), "right released; right exited; ");
    app.Frame();
    EXPECT_TRUE(Input::Get().touches.empty());
}

TEST_F(PointerTest, OfOneFingerAtATimeARestingThumbGivesWay) {
    Build().Panel({.size = {100, 100}}).Add<Listener>("panel", log);
    Input::Get().multiTouch = false;
    InjectTouch(7, TouchPhase::Began, Screen1080({-900, 0}));
    app.Frame();
    const auto tap = [&] {
        InjectTouch(9, TouchPhase::Began, Screen1080({0, 0}));
        InjectTouch(9, TouchPhase::Ended, Screen1080({0, 0}));
        // One frame for the begin, one for the end and one more in which the touch is gone.
        for (int i = 0; i < 3; i++) app.Frame();
        return Said();
    };
    // The thumb lies where there is no panel, and still keeps the second finger out as long as it
    // is new.
    EXPECT_EQ(tap(), ""); // the first one may be about to do something
    for (int i = 0; i < 30; i++) {
        InjectTouch(7, TouchPhase::Moved, Screen1080({-900 + i % 2, 0})); // it trembles
        app.Frame();
    }
    EXPECT_EQ(tap(), "panel entered; panel pressed; panel released; panel clicked; panel exited; ");
}

TEST_F(PointerTest, TheSecondOfTwoQuickTapsIsForWhatTookTheFirst) {
    int behind = 0, beside = 0, closed = 0;
    Build().Button({.size = {200, 100}}).OnClick([&] { behind++; });
    Build().Button({.at = {400, 0}, .size = {200, 100}}).OnClick([&] { beside++; });
    auto panel = Build().Button({.size = {300, 300}});
    const Ref<SceneObject> front = panel;
    // The first tap leaves the panel open, since 1 < 2. The second and all later ones close it.
    panel.OnClick([&] { front->SetActive(++closed < 2); }); // with the second tap
    Input::Get().secondTaps = false;

    Click({0, 0});
    Click({0, 0}); // it is still there
    EXPECT_EQ(closed, 2);
    Click({10, 10});
    // The panel has just closed, but this tap follows so soon that it is still meant for the
    // panel, and the button behind doesn't get it.
    EXPECT_EQ(behind, 0);
    Click({400, 0}); // elsewhere
    EXPECT_EQ(beside, 1);
    // The tap before this one went to the button beside, so nothing ties this place to the closed
    // panel any more.
    Click({0, 0});
    EXPECT_EQ(behind, 1);

    front->SetActive(true);
    Click({0, 0}); // nor what has come since
    EXPECT_EQ(closed, 2);
    // Time enough for the next tap to count as a new one.
    for (int i = 0; i < 45; i++) app.Frame();
    Click({0, 0}); // the player has seen it
    EXPECT_EQ(closed, 3);

    front->SetActive(true);
    Press({0, 0});
    Move({100, 0}); // a swipe is no tap
    Release({100, 0});
    // The pointer stays on the button and no parent wants the drag, so it is a click all the same.
    EXPECT_EQ(closed, 4);
    Click({0, 0});
    // What follows a swipe is not a second tap, so the button behind hears it at once.
    EXPECT_EQ(behind, 2);
}

TEST_F(PointerTest, ASwipeCountsHoweverSoonItFollowsATap) {
    Build().Panel({.size = {400, 400}}).Add<Listener>("board", log);
    auto message = Build().Panel({.size = {400, 400}});
    message.Add<ui::Button>()->onClick += [&] { message.Object().SetActive(false); };
    Input::Get().secondTaps = false;
    Click({0, 0});
    Click({0, 0});
    // The first tap closed the message. The second was kept from the board, which only learns that
    // the pointer is over it.
    EXPECT_EQ(Said(), "board entered; ");
    Press({0, 0});
    Move({30, 0}); // a tap may slip
    Release({30, 0});
    EXPECT_EQ(Said(), "");
    Press({0, 0});
    Move({100, 0});
    Release({100, 0});
    // The press was held back until the movement was too long for a tap, and is then told just
    // before the drag.
    EXPECT_EQ(Said(), "board pressed; board drag; board released; board drag end; ");
}

TEST_F(PointerTest, QuickTapsTurnOnePageAfterAnother) {
    int turned = 0;
    auto pages = Build().Panel({.size = {600, 200}});
    pages.Add<Dragger>();
    for (float x : {200, 400})
        pages.Button({.at = {x, 0}, .size = {180, 180}}).OnClick([&] {
            // Each turn moves the panel by 200, which brings the second button from 400 to where
            // the first one was. The second tap thus meets another button, but in the same panel
            // that took the first.
            pages.Object().SetLocalPosition({-200 * ++turned, 0, 0});
        });
    Input::Get().secondTaps = false;
    Click({200, 0});
    Click({200, 0});
    EXPECT_EQ(turned, 2);
}

TEST_F(PointerTest, AReceiverMayEndWhatItStandsOn) {
    auto panel = Build().Panel({.size = {400, 400}});
    auto button = panel.Button({.size = {200, 100}});
    Ref<SceneObject> object = panel;
    // The button goes with its panel while its own click is being told. The reference is captured
    // by value and turns false once the object is gone.
    button.OnClick([object] { DestroyNow(object); });
    Click({0, 0});
    EXPECT_FALSE(object);
    // Nothing may be left over from the receiver that is gone.
    Click({0, 0});
}

TEST_F(PointerTest, KeysShowEveryPressForAFrame) {
    InjectKey(Key::Escape, true);
    InjectKey(Key::Escape, false);
    // Both events came before this frame. The press has it to itself, and the release waits for
    // the next.
    app.Frame();
    EXPECT_TRUE(Input::Get().WasPressed(Key::Escape));
    EXPECT_TRUE(Input::Get().IsDown(Key::Escape));
    app.Frame();
    EXPECT_TRUE(Input::Get().WasReleased(Key::Escape));
    EXPECT_FALSE(Input::Get().IsDown(Key::Escape));
    app.Frame();
    EXPECT_FALSE(Input::Get().WasReleased(Key::Escape));
}
