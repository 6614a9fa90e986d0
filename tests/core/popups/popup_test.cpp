/*
 * Drives the pop-up system by touches and by time, and checks which pop-up is on top, what is told
 * to listeners and when the darkness and the blocker come and go. The fixture registers one simple
 * pop-up under three types and notes the system's events in order. A closing pop-up first fades
 * and is destroyed later, so tests run a few tenths of a second before they expect its reference
 * to be empty.
 */
#include "core/popups/popup_animation_utility.h"
#include "core/popups/popup_dark_effect.h"
#include "core/popups/popup_system.h"
#include "core/screen_fixture.h"
#include "engine/input/colliders.h"

using namespace Popup;
using engine::Ref;
using engine::Vec2;
using game::PopupType;
using testing::ElementsAre;
using testing::IsEmpty;
using enum CurrentPopupBehaviour;

namespace {

// It notes what is done to it.
struct TestPopup : PopupBase {
    void Show() override {
        shown++;
        AnimateShow();
    }
    void Close(bool forceDestroying) override {
        // Without animation it ends within the call, which lets a test hide a pop-up with no fade.
        isAnimated ? AnimateClose(forceDestroying) : TerminateInternal(forceDestroying);
    }
    void PressButton() { pressed++; }
    void PressClose() { CloseInternal(); }
    int shown = 0, pressed = 0;
    bool isAnimated = true;
};

// The frame is 600 by 400 around the middle: a tap at (0, 0) meets the green button, and the close
// button sits just inside the upper right corner.
Ref<TestPopup> TestRecipe(engine::ui::Builder& build) {
    auto frame = build.Panel({.picture = "ui/panel", .size = {600, 400}});
    auto popup = frame.Add<TestPopup>();
    frame.Button({.picture = "ui/button_green", .size = {200, 100}}).OnClick(popup, &TestPopup::PressButton);
    frame.Button({.picture = "ui/button_close", .at = {-18, -18}, .anchor = engine::ui::TopRight})
        .OnClick(popup, &TestPopup::PressClose);
    return popup;
}

constexpr PopupType A = PopupType::PopupSetting, B = PopupType::PopupMessage, C = PopupType::PopupReward;
constexpr Vec2 Outside{-900, -500};

struct PopupTest : ScreenTest {
    PopupTest() {
        // All types share one recipe, so the events can tell them apart by type alone.
        for (PopupType type : {A, B, C}) AddPopup(type, engine::Template{"TestPopup", TestRecipe});
        system = PopupSystem::Instance();
        system->showPopupEvent += [this](Ref<PopupBase> popup) { Note("show", popup->type); };
        system->closePopupEvent += [this](Ref<PopupBase> popup) { Note("close", popup->type); };
        system->clearPopupEvent += [this] { events.push_back("clear"); };
        system->playSFXOnShowEvent += [this](PopupType type) { Note("open sound", type); };
        system->playSFXOnCloseEvent += [this](PopupType type) { Note("close sound", type); };
    }
    void Note(const std::string& what, PopupType type) {
        events.push_back(what + (type == A ? " A" : type == B ? " B" : " C"));
    }
    // Hands over the events and empties the list, so each check sees what happened since the one
    // before.
    std::vector<std::string> Events() { return std::exchange(events, {}); }

    Ref<TestPopup> Open(PopupType type, CurrentPopupBehaviour behaviour = Close, float delay = 0) {
        return PopupSystem::GetOpenBuilder()
            .SetType(type)
            .SetCurrentPopupBehaviour(behaviour)
            .SetDelayTime(delay)
            .Open<TestPopup>();
    }
    bool IsBackgroundOn() const { return system->bgEffect->IsActive(); }
    // What lies directly above the blocker; none while that is off.
    engine::SceneObject* AboveBlocker() const {
        // Siblings lie above those before them, so the next one is what the blocker leaves open to
        // touches. at() throws if the blocker is active with nothing above it.
        const engine::SceneObject& blocker = *system->backBlocker->object;
        return blocker.IsActive() ? blocker.Parent()->Children().at(size_t(blocker.SiblingIndex()) + 1)
                                  : nullptr;
    }

    Ref<PopupSystem> system;
    std::vector<std::string> events;
};

TEST_F(PopupTest, ATouchOutsideClosesThePopupOnceItHasAppeared) {
    int pressedBehind = 0;
    // Lies exactly where the touches outside go, to show whether the blocker lets any of them
    // through.
    Build().Button({.picture = "ui/button_green", .at = Outside}).OnClick([&] { pressedBehind++; });
    auto popup = Open(A);
    ASSERT_TRUE(popup);
    EXPECT_EQ(popup->type, A);
    EXPECT_THAT(Events(), ElementsAre("show A", "open sound A"));
    EXPECT_EQ(AboveBlocker(), popup->object);
    EXPECT_TRUE(IsBackgroundOn());

    Tap(Outside); // it still grows
    EXPECT_TRUE(system->IsShowingPopup());
    Run(0.25);
    Tap({0, 0});
    EXPECT_EQ(popup->pressed, 1);
    Tap(Outside);
    EXPECT_FALSE(system->IsShowingPopup());
    // The clear event follows because no other pop-up is left.
    EXPECT_THAT(Events(), ElementsAre("close A", "close sound A", "clear"));
    Tap(Outside); // it still fades
    EXPECT_EQ(pressedBehind, 0);
    Run(0.25);
    EXPECT_FALSE(popup);
    EXPECT_EQ(AboveBlocker(), nullptr);
    EXPECT_FALSE(IsBackgroundOn());
    Tap(Outside);
    EXPECT_EQ(pressedBehind, 1);
}

TEST_F(PopupTest, TheOneBelowGoesOnIsHiddenOrEnds) {
    auto a = Open(A);
    Run(0.3);
    auto b = Open(B, KeepShowing);
    Run(0.3);
    EXPECT_TRUE(a->object->IsActive());
    EXPECT_EQ(AboveBlocker(), b->object);
    const auto& darkness = *system->backBlocker->object->Children().front()->Get<game::PopupDarkEffect>();
    EXPECT_TRUE(darkness.IsActive()) << "or two pop-ups would be equally bright";
    Tap(Outside);
    Run(0.1); // the upper one has nearly gone, and with it what lies between them
    EXPECT_LT(darkness.image->color.a, 0.2f);
    Run(0.5);
    EXPECT_FALSE(darkness.IsActive());
    EXPECT_FALSE(b);
    EXPECT_EQ(AboveBlocker(), a->object);
    // It stayed visible all the time, so it is not shown a second time when it is uncovered.
    EXPECT_EQ(a->shown, 1);

    b = Open(B, HideTemporary);
    Run(0.3);
    ASSERT_TRUE(a);
    EXPECT_FALSE(a->object->IsActive());
    Tap(Outside);
    Run(0.3);
    EXPECT_TRUE(a->object->IsActive());
    // A hidden pop-up is kept and goes through Show() again when it returns, and its fade has to
    // be undone.
    EXPECT_EQ(a->shown, 2);
    EXPECT_FLOAT_EQ(a->canvasGroup->alpha, 1);

    Events();
    b = Open(B, Close);
    Run(0.3);
    EXPECT_FALSE(a);
    EXPECT_EQ(AboveBlocker(), b->object);
    // A pop-up that makes way for a new one goes without a close event or a close sound.
    EXPECT_THAT(Events(), ElementsAre("show B", "open sound B"));
    Run(0.3);
    Tap(Outside);
    EXPECT_THAT(Events(), ElementsAre("close B", "close sound B", "clear"));
}

TEST_F(PopupTest, WhatClosesItselfLateTakesNoOtherWithIt) {
    auto below = Open(A);
    Run(0.3);
    auto top = Open(B, KeepShowing);
    Run(0.3);
    below->PressClose();
    // It was not on top, so there is no close sound, and no clear event either as B is still open.
    EXPECT_THAT(Events(), ElementsAre("show A", "open sound A", "show B", "open sound B", "close A"));
    Run(0.3);
    EXPECT_FALSE(below);
    EXPECT_EQ(AboveBlocker(), top->object);
    EXPECT_TRUE(IsBackgroundOn());

    Open(C, Close);
    // Opening C has already begun to close B. A second request from B must not be taken for one to
    // close C.
    top->PressClose(); // it closes already
    Run(0.3);
    EXPECT_FALSE(top);
    EXPECT_TRUE(system->IsShowingPopup());
    system->ClosePopup();
    EXPECT_FALSE(system->IsShowingPopup());
}

TEST_F(PopupTest, TwoQuickTouchesOutsideCloseOnePopup) {
    Open(A);
    Open(B, KeepShowing);
    Run(0.3);
    Tap(Outside);
    app->Frame(2); // a slow machine shows it so late
    // This touch was meant for B. A has just been uncovered and must not take it for its own.
    Tap(Outside);
    EXPECT_TRUE(system->IsShowingPopup());
    Run(0.4);
    Tap(Outside);
    EXPECT_FALSE(system->IsShowingPopup());
}

TEST_F(PopupTest, APopupThatClosesTakesNoTouches) {
    const Vec2 closeButton = Vec2(300, 200) - Vec2(18);
    Open(A);
    auto b = Open(B, KeepShowing);
    Run(0.3);
    Tap(closeButton);
    ASSERT_TRUE(b);
    // B still fades and swallows this touch. If it reached A, whose close button is at the same
    // place, A would close too.
    Tap(closeButton);
    Tap({0, 0});
    EXPECT_EQ(b->pressed, 0);
    EXPECT_TRUE(system->IsShowingPopup());

    // Nor does one that is hidden, until it comes back.
    Run(0.6);
    auto a = Open(A);
    Run(0.3);
    Open(B, HideTemporary);
    Run(0.3);
    // Closes B. The hidden A has its close button at the same point; had it taken the touch as
    // well, it couldn't be pressed below.
    Tap(closeButton);
    Run(0.6);
    Tap({0, 0});
    EXPECT_EQ(a->pressed, 1);
}

TEST_F(PopupTest, OneThatIsUncoveredWhileItStillFadesComesBack) {
    auto a = Open(A);
    Run(0.3);
    auto b = Open(B, HideTemporary);
    // B is still appearing and couldn't be closed yet. Setting this by hand lets it close while A
    // has hardly begun to fade.
    b->canClose = true;
    system->ClosePopup();
    Run(0.5);
    EXPECT_FALSE(b);
    EXPECT_TRUE(a->object->IsActive());
    EXPECT_TRUE(a->CanClose());
    EXPECT_FLOAT_EQ(a->canvasGroup->alpha, 1);
    EXPECT_EQ(AboveBlocker(), a->object);
}

TEST_F(PopupTest, OneThatIsHiddenAtOnceStaysSo) {
    auto a = Open(A);
    a->isAnimated = false;
    // A is still growing when it gets hidden. What remains of that animation must not make it
    // visible again.
    Open(B, HideTemporary);
    Run(0.5);
    EXPECT_FALSE(a->object->IsActive());
    system->ClosePopup();
    EXPECT_TRUE(a->object->IsActive());
}

TEST_F(PopupTest, ADelayedPopupKeepsTouchesAwayUntilItAppears) {
    auto popup = Open(A, Close, 1);
    // The opening is told at once, while the sound waits for the pop-up to appear.
    EXPECT_THAT(Events(), ElementsAre("show A"));
    EXPECT_FALSE(popup->object->IsActive());
    EXPECT_TRUE(system->backBlocker->object->IsActive());
    EXPECT_FALSE(IsBackgroundOn());
    Run(0.9);
    EXPECT_EQ(popup->shown, 0);
    Run(0.2);
    EXPECT_EQ(popup->shown, 1);
    EXPECT_TRUE(popup->object->IsActive());
    EXPECT_TRUE(IsBackgroundOn());
    EXPECT_THAT(Events(), ElementsAre("open sound A"));
}

TEST_F(PopupTest, ADelayedPopupDoesNotBeginBeneathAnotherOne) {
    auto delayed = Open(A, Close, 1);
    Open(B, KeepShowing);
    Run(2);
    EXPECT_EQ(delayed->shown, 0);
    system->ClosePopup();
    // Its delay ended long ago, so it begins within the call that closes B, with no further wait.
    EXPECT_EQ(delayed->shown, 1);
    EXPECT_TRUE(delayed->object->IsActive());
}

TEST_F(PopupTest, ADelayedPopupThatWasClosedMeanwhileNeverAppears) {
    auto closed = Open(A, Close, 1);
    auto next = Open(B, Close);
    Run(1.2);
    EXPECT_FALSE(closed);
    EXPECT_EQ(next->shown, 1);
    EXPECT_THAT(Events(), ElementsAre("show A", "show B", "open sound B"));

    // Just before its delay ends: it fades, and doesn't begin to grow.
    closed = Open(C, KeepShowing, 0.5f);
    // At 0.45 of 0.5 seconds the delay is nearly over; the 0.1 below takes it past its end.
    Run(0.45);
    system->CloseAllPopupsImmediately();
    Run(0.1);
    // It may be gone by now or still fading. If it is there, it must not have been shown.
    EXPECT_FALSE(closed && closed->shown);
    Run(0.2);
    EXPECT_FALSE(closed);
}

TEST_F(PopupTest, AllCloseAtOnceAndWithoutAWord) {
    auto a = Open(A), b = Open(B, HideTemporary);
    Run(0.3);
    Events();
    system->CloseAllPopupsImmediately();
    EXPECT_FALSE(system->IsShowingPopup());
    EXPECT_EQ(AboveBlocker(), nullptr);
    Run(0.2);
    EXPECT_FALSE(a || b);
    EXPECT_FALSE(IsBackgroundOn());
    // Closing immediately tells nobody: neither close nor clear events are raised.
    EXPECT_THAT(Events(), IsEmpty());

    Open(A);
    Run(0.3);
    system->CloseAllPopups();
    EXPECT_FALSE(system->IsShowingPopup());
    Run(0.3);
    EXPECT_FALSE(IsBackgroundOn());
}

TEST_F(PopupTest, WhatOpensWhenAnotherOneHasGoneStays) {
    auto a = Open(A);
    Run(0.3);
    a->postAnimateHideEvent = [this] { Open(B); };
    // Raised as soon as A begins to close, so C opens first. B follows when A has faded, takes the
    // place of C and must be the one that remains.
    system->clearPopupEvent += [this] { Open(C); };
    system->ClosePopup();
    Run(0.3);
    EXPECT_TRUE(system->IsShowingPopup());
    EXPECT_TRUE(IsBackgroundOn());
    EXPECT_EQ(dynamic_cast<TestPopup*>(AboveBlocker()->Get<PopupBase>().Get())->type, B);
}

TEST_F(PopupTest, TheOpenerSaysWhatATouchOutsideDoes) {
    // The two false values ask for no darkness and no closing by a touch outside.
    system->ShowPopup(A, Close, false, false, 0);
    Run(0.3);
    EXPECT_FALSE(IsBackgroundOn());
    Tap(Outside);
    EXPECT_TRUE(system->IsShowingPopup());
    int touches = 0;
    // Belongs to the pop-up on top at this moment. It rests while B covers A and works again
    // afterwards.
    system->SetBackBlockerPressedEventOfCurrentPopup([&] { touches++; });
    Tap(Outside);
    EXPECT_EQ(touches, 1);
    Open(B, KeepShowing);
    Run(0.3);
    system->ClosePopup();
    Run(0.6);
    Tap(Outside);
    EXPECT_EQ(touches, 2) << "it is on top again";
    Tap(Vec2(300, 200) - Vec2(18)); // its own button
    EXPECT_FALSE(system->IsShowingPopup());
}

TEST_F(PopupTest, TheSceneIsTouchedWhereItIsSeen) {
    struct Target : engine::Component, engine::Clickable {
        void Clicked(const engine::Pointer&) override { clicks++; }
        int clicks = 0;
    };
    camera->size = 30;
    engine::SceneObject& sprite = app->scenes.Active().root->NewChild("sprite");
    sprite.SetPosition({20, 10, 0});
    sprite.Add<engine::BoxCollider2D>()->size = {4, 4};
    auto target = sprite.Add<Target>();
    // In units of the pop-ups' camera this is where that sprite stands.
    engine::SceneObject& wrong = app->scenes.Active().root->NewChild("wrong");
    wrong.SetPosition({20 / 6.0f, 10 / 6.0f, 0});
    wrong.Add<engine::BoxCollider2D>();
    auto trap = wrong.Add<Target>();
    // With a size of 30, half the height of 540 points makes 18 points a unit, so the sprite at
    // (20, 10) is seen at (360, 180). At 108 points a unit the trap would be there instead.
    Tap({360, 180});
    EXPECT_EQ(target->clicks, 1);
    EXPECT_EQ(trap->clicks, 0);
}

TEST_F(PopupTest, NothingHappensForAPopupThatIsNotThere) {
    auto a = Open(A);
    Run(0.3);
    Events();
    // No recipe is registered for this type, so nothing opens and A is left as it was.
    EXPECT_FALSE(Open(PopupType::PopupSpin));
    // B does open, as the events show. The reference is empty because B is not of the type asked
    // for.
    EXPECT_FALSE(PopupSystem::GetOpenBuilder().SetType(B).Open<game::PopupDarkEffect>());
    EXPECT_EQ(a->shown, 1);
    EXPECT_THAT(Events(), ElementsAre("show B", "open sound B"));
}

TEST_F(PopupTest, OneThatWasDestroyedLeavesNoBlocker) {
    // The fixture's listener reads the type of the pop-up it is given, which a destroyed one no
    // longer has.
    system->closePopupEvent.Clear();
    engine::Destroy(Open(A)->object);
    Run(0.1);
    EXPECT_TRUE(system->backBlocker->object->IsActive());
    // The blocker is still there after the pop-up has gone. The next touch on it tidies up.
    Tap(Outside);
    EXPECT_FALSE(system->IsShowingPopup());
    EXPECT_FALSE(system->backBlocker->object->IsActive());
}

TEST_F(PopupTest, TheDarknessGoesOnFromWhereItIs) {
    auto dark = dynamic_cast<game::PopupDarkEffect*>(system->bgEffect.Get());
    Open(A);
    Run(0.3);
    EXPECT_EQ(dark->image->color, dark->enabledColor);
    Open(B);
    Run(0.05);
    // From one pop-up to the next the darkness stays at full strength, with no dip in between.
    EXPECT_EQ(dark->image->color, dark->enabledColor);
    dark->SetActive(false);
    Run(0.1);
    const float left = dark->image->color.a;
    EXPECT_LT(left, dark->enabledColor.a);
    // Turned round in the middle of fading, it has to grow from the strength it has left.
    dark->SetActive(true);
    Run(0.05);
    EXPECT_GT(dark->image->color.a, left);
    Run(0.3);
    // The fade that was broken off must not switch it off later.
    EXPECT_TRUE(dark->IsActive());
    EXPECT_EQ(dark->image->color, dark->enabledColor);
    dark->SetActive(false);
    Run(0.3);
    EXPECT_FALSE(dark->IsActive());
}

} // namespace
