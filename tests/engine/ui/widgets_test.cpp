/*
 * Works the ready-made widgets through injected input and through their own methods, and expects
 * both to follow the same rules. Buttons, sliders and text fields report through callbacks that
 * count or write a log, so a test sees what was told and also what was not. Movements and
 * animations need frames to come to an end, hence the loops and Rest(). The scrolling tests share
 * one view of ten rows, whose position runs from 1 at the top to 0 at the bottom.
 */
#include "engine/motion/ui_tweens.h"
#include "ui_stage.h"

using namespace engine;

struct Widgets : UiStage {};

TEST_F(Widgets, AButtonIsPressedByFingerAndByCode) {
    int clicks = 0;
    auto button = Build().Button({.text = "go", .size = {200, 100}}).OnClick([&] { clicks++; });
    button->Press();
    Click({0, 0});
    EXPECT_EQ(clicks, 2);
    button->interactable = false;
    // A press by code obeys the same lock as a finger, and so does one on a hidden button below.
    button->Press();
    Click({0, 0});
    EXPECT_EQ(clicks, 2);
    button->interactable = true;
    button.Object().SetActive(false);
    button->Press();
    EXPECT_EQ(clicks, 2);
    button.Object().SetActive(true);
    button->onClick.Clear();
    button->Press();
    EXPECT_EQ(clicks, 2);
}

TEST_F(Widgets, EnterPressesTheButtonThatWasTappedLast) {
    int clicks = 0;
    auto button = Build().Button({.text = "go", .size = {200, 100}}).OnClick([&] { clicks++; });
    auto afterEnter = [&] {
        for (bool isDown : {true, false}) InjectKey(Key::Enter, isDown);
        // The key's press and release take a frame each, and one more lets the button react.
        for (int i = 0; i < 3; i++) app.Frame();
        return clicks;
    };
    EXPECT_EQ(afterEnter(), 0);
    Click({0, 0});
    EXPECT_EQ(afterEnter(), 2);
    // Enter shows the button pressed as well, and it hasn't sprung back yet.
    EXPECT_LT(button.Object().LocalScale().x, 1);
    auto cover = Build().Panel({.size = {400, 300}});
    // What a finger couldn't reach, Enter doesn't press either.
    EXPECT_EQ(afterEnter(), 2);
    cover.Object().SetActive(false);
    EXPECT_EQ(afterEnter(), 3);
    // The button ends at 100. Pressed inside and released outside, it isn't clicked, and it is no
    // longer the one that Enter goes to.
    Press({90, 0});
    Release({105, 0});
    EXPECT_EQ(afterEnter(), 3) << "the finger slipped off";
    Click({300, 0});
    EXPECT_EQ(afterEnter(), 3);
}

TEST_F(Widgets, AButtonShowsItsStateAndKeepsItsScale) {
    auto button = Build().Button({.text = "go", .size = {200, 100}}).Scaled(2);
    auto scale = [&] { return button.Object().LocalScale().x; };
    Press({0, 0});
    for (int i = 0; i < 20; i++) app.Frame();
    // The look's scale is multiplied with the button's own 2 and doesn't replace it.
    EXPECT_FLOAT_EQ(scale(), 2 * button->look.pressedScale);
    EXPECT_EQ(button->label->tint, button->look.pressed);
    Release({0, 0});
    for (int i = 0; i < 20; i++) app.Frame();
    EXPECT_FLOAT_EQ(scale(), 2);
    Press({0, 0});
    app.Frame();
    button.Object().SetActive(false);
    // Hidden in the middle of a press, it is back to its scale and tint at once, without a frame.
    EXPECT_FLOAT_EQ(scale(), 2);
    EXPECT_EQ(button->label->tint, White);

    button.Object().SetActive(true);
    Press({0, 0});
    app.Frame();
    button.Object().SetLocalScale(Vec3(3)); // it grows meanwhile
    Release({0, 0});
    for (int i = 0; i < 20; i++) app.Frame();
    // The scale it was given during the press stays; going back to the 2 from before would undo
    // it.
    EXPECT_FLOAT_EQ(scale(), 3);
}

TEST_F(Widgets, AButtonThatShrinksBeneathTheFingerIsPressedAtItsRimToo) {
    int clicks = 0;
    Build().Button({.size = {200, 100}}).Scaled(2).OnClick([&] { clicks++; });
    // Scaled by 2 the button reaches to {200, 100}, so this is 2 units from its corner, and the
    // pressed button shrinks away from it.
    Press({198, 98});
    for (int i = 0; i < 20; i++) app.Frame();
    Release({198, 98});
    EXPECT_EQ(clicks, 1);
}

TEST_F(Widgets, ASliderTellsChangesOnly) {
    std::string log;
    auto slider = Build().Slider(
        {.size = {400, 40}, .handlePicture = "ui/knob", .min = 10, .max = 20, .wholeNumbers = true});
    slider.OnChange([&](float value) { log += std::to_string(int(value)) + " "; });
    slider->onDragEnd += [&] { log += "end "; };
    Press({0, 0});
    Move({39, 0});
    Move({45, 0});
    Move({900, 0});
    Release({900, 0});
    slider->Set(-3);
    // 400 units stand for ten steps. 39 gives 15.975 and 45 gives 16.125, both 16, which is told
    // once. 900 is held at 20 and -3 at 10; setting by code tells the change, but no end of a
    // drag.
    EXPECT_EQ(log, "15 16 20 end 10 ");
    // The handle is moved by its anchor: at the lowest value that is the left edge, at -200, with
    // no offset from it.
    EXPECT_NEAR(slider->handle->AnchoredPosition().x, 0, 1e-3f);
    EXPECT_NEAR(slider->handle->object->LocalPosition().x, -200, 1e-3f);
}

TEST_F(Widgets, ASliderTellsTheEndOfADragExactlyIfItToldItsBegin) {
    std::string log;
    auto slider = Build().Slider({.size = {400, 40}, .handlePicture = "ui/knob"});
    slider->onDragBegin += [&] { log += "begin "; };
    slider->onDragEnd += [&] { log += "end "; };
    for (const bool reacts : {true, false}) {
        slider->interactable = reacts;
        Press({0, 0});
        Move({90, 0});
        // Switched over in the middle of the drag, so that begin and end meet opposite states.
        // What was true at the begin decides for both.
        slider->interactable = !reacts;
        Release({90, 0});
        EXPECT_EQ(std::exchange(log, ""), reacts ? "begin end " : "");
    }
}

struct Scrolling : UiStage {
    // Ten rows of 100 in a view of 300.
    ui::Made<ui::ScrollView> view = Build().ScrollView({.size = {400, 300}});
    Scrolling() {
        for (int i = 0; i < 10; i++)
            view.Content().Button({.name = std::to_string(i), .size = {400, 100}}).OnClick([this, i] {
                clicked = i;
            });
    }
    // Frames enough for gliding, springing back and snapping to be over.
    void Rest() {
        for (int i = 0; i < 300; i++) app.Frame();
    }
    int clicked = -1;
};

TEST_F(Scrolling, FollowsTheFingerAndComesToRestWithinItsEnds) {
    EXPECT_EQ(view->Position(), Vec2(0, 1));
    Click({0, 100});
    EXPECT_EQ(clicked, 0);
    Press({0, -100});
    Move({0, 0});
    Move({0, 100});
    // The content is 1000 high and the view 300, so 700 can be scrolled. The finger went up by
    // 200, and the third row is now where the first one was.
    EXPECT_NEAR(view->Position().y, 1 - 200 / 700.0f, 1e-3f);
    for (int i = 0; i < 30; i++) app.Frame(); // the finger rests before it leaves, so nothing is thrown
    Release({0, 100});
    Rest();
    EXPECT_NEAR(view->Position().y, 1 - 200 / 700.0f, 1e-3f);
    Click({0, 100});
    EXPECT_EQ(clicked, 2);

    Press({0, 100});
    Move({0, -500});
    // A finger may pull the content past its end; letting go brings it back.
    EXPECT_GT(view->Position().y, 1);
    Release({0, -500});
    Rest();
    EXPECT_EQ(view->Position(), Vec2(0, 1));

    // Thrown, it glides on.
    Press({0, -100});
    for (float y = -100; y < 50; y += 25) Move({0, y});
    const float atRelease = view->Position().y;
    Release({0, 25});
    Rest();
    EXPECT_LT(view->Position().y, atRelease - 0.05f);
    EXPECT_GE(view->Position().y, 0);
}

TEST_F(Scrolling, AFingerEndsWhatElseMovesIt) {
    // Starts a movement of half a second, which the press must stop, or another row would be under
    // the finger at the release.
    ScrollTo(view, {0, 0}, 0.5f);
    Press({0, 100});
    Rest();
    Release({0, 100});
    EXPECT_EQ(clicked, 0) << "it moved on beneath the finger";

    Press({0, -100});
    Move({0, 0});
    ScrollTo(view, {0, 0}, 0.5f);
    // The drag goes on after ScrollTo() was called, and the finger wins again.
    Move({0, 10});
    const float held = view->Position().y;
    Rest();
    EXPECT_EQ(view->Position().y, held);
}

TEST_F(Scrolling, HeedsTheFirstFingerOnly) {
    auto touch = [&](int id, TouchPhase phase, float y) {
        InjectTouch(id, phase, Screen1080({0, y}));
        app.Frame();
    };
    touch(1, TouchPhase::Began, -100);
    touch(2, TouchPhase::Began, 100);
    touch(1, TouchPhase::Moved, 0);
    touch(2, TouchPhase::Moved, 20);
    touch(2, TouchPhase::Ended, 20);
    touch(1, TouchPhase::Moved, 50);
    // The first finger moved by 150. The second one's 80 count for nothing, and its end doesn't
    // end the drag.
    EXPECT_NEAR(view->Position().y, 1 - 150 / 700.0f, 1e-3f);
}

TEST_F(Scrolling, CanBeSetAndRestsAtTheTop) {
    view->SetVertical(0);
    // The content is placed by its upper edge: 150 at rest in the view of 300, and 700 more at the
    // bottom.
    EXPECT_NEAR(view->content->object->LocalPosition().y, 850, 1e-2f);
    // Less than the view can show rests at the top.
    for (int i = 2; i < 10; i++) view->content->object->Child(std::to_string(i))->SetActive(false);
    Rest();
    EXPECT_EQ(view->Position(), Vec2(0, 1));
    EXPECT_NEAR(view->content->object->LocalPosition().y, 150, 1e-2f);
}

TEST_F(Scrolling, PagesSnap) {
    int told = -1;
    auto pages =
        Build().ScrollView({.at = {0, -400}, .size = {400, 100}, .horizontal = true, .pageWidth = 400});
    pages->onPage += [&](int page) { told = page; };
    for (int i = 0; i < 3; i++) pages.Content().Panel({.size = {400, 100}});
    EXPECT_EQ(pages->PageCount(), 3);
    Press({100, -400});
    Move({50, -400});
    Move({-50, -400}); // thrown
    Release({-50, -400});
    // 150 units are less than half a page, but the throw carries it to the next. The page is told
    // at the release, before the view gets there.
    EXPECT_EQ(told, 1);
    Rest();
    // Three pages of 400 in a view of 400 leave 800 to scroll, so the second page is at 400 / 800.
    EXPECT_NEAR(pages->Position().x, 0.5f, 1e-4f);
    // A page beyond the last becomes the last, and with true the view is there without a frame.
    pages->GoToPage(7, true);
    EXPECT_EQ(pages->Page(), 2);
    EXPECT_EQ(told, 2);
    EXPECT_NEAR(pages->Position().x, 1, 1e-4f);

    pages->GoToPage(0);
    Press({0, -400});
    const float held = pages->Position().x;
    Rest();
    EXPECT_EQ(pages->Position().x, held) << "what a finger may be tapping doesn't move away";
    Release({0, -400});
    // The press only held up the way to the first page, which goes on after the release.
    Rest();
    EXPECT_EQ(pages->Position().x, 0);
}

TEST_F(Widgets, ALineOfTextIsEditedByCharacters) {
    std::string ended;
    auto field = Build().TextField({.key = "your name", .size = {400, 60}, .maxLength = 5});
    field->onEnd += [&](const std::string& text) { ended = text; };
    auto type = [&](Key key) {
        InjectKey(key, true);
        InjectKey(key, false);
        // One frame shows the key pressed, the next one released.
        app.Frame();
        app.Frame();
    };
    // Nothing has been tapped yet, so this text belongs to no field and must not turn up later.
    InjectText("lost");
    app.Frame();
    Click({0, 0});
    EXPECT_TRUE(Input::Get().wantsText);
    InjectText("Zoë Müller");
    app.Frame();
    // Five characters, though six bytes in UTF-8, because the ë takes two. Backspace below removes
    // it in one step too.
    EXPECT_EQ(field->GetText(), "Zoë M");
    type(Key::Backspace);
    type(Key::Backspace);
    type(Key::Backspace);
    EXPECT_EQ(field->GetText(), "Zo");
    type(Key::Home);
    type(Key::Delete);
    // The cursor is still at the front after Home and Delete, so the character goes before the o.
    InjectText("日");
    app.Frame();
    EXPECT_EQ(field->label->GetText(), "日o");
    // A tap elsewhere ends the editing, which tells the text and gives up the wish for a keyboard.
    Click({0, 300});
    EXPECT_EQ(ended, "日o");
    EXPECT_FALSE(Input::Get().wantsText);
}
