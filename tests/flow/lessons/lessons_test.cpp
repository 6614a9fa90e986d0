/*
 * Checks the queue of lesson steps and the dark view that leaves holes around what a step points
 * at. Lessons adds steps to the manager, bound to a controller object, and writes each start and
 * end into one string, so that a single comparison shows both what happened and in which order.
 * Holes goes on from there with drawing switched on and judges the view by the brightness of
 * single pixels. Time passes just through Run and the frames of the app, so the delays are exact
 * enough to test both sides of a limit.
 */
#include "core/screen_fixture.h"
#include "engine/draw/sprite_renderer.h"
#include "flow/lessons/place_on_screen.h"
#include "flow/lessons/tutorial_manager.h"

using engine::Ref;
using engine::Vec2;
using game::MoveTask;
using game::PressButtonTask;
using game::TouchTask;
using game::TutorialManager;

namespace {

struct Controller : engine::Component {};

struct Lessons : ScreenTest {
    // Members are set up in the order of their declaration: view is read from manager, so it has
    // to come after it.
    Ref<TutorialManager> manager = TutorialManager::Instance();
    Ref<Match3::TutorialView> view = manager->tutorialView;
    Ref<Controller> controller = Build().Empty({}).Add<Controller>();
    std::string events;

    // Its steps tell when they begin and end.
    template <class Task>
    Task& Add(const std::string& name) {
        Task& task = manager->Add<Task>(controller);
        task.OnStart = [this, name] { events += name + "+ "; };
        task.OnTrigger = [this, name] { events += name + "- "; };
        // The check at compile time lets one helper serve every kind of step: a member is set
        // where the type has it and skipped elsewhere.
        if constexpr (requires { task.triggerButton; }) task.triggerButton = view->triggerButton;
        if constexpr (requires { task.touchedPanel; }) task.touchedPanel = view->blockingPanel;
        return task;
    }
    void ShowHole(Vec2 at) {
        const auto target = Build().Empty({.at = at, .size = {100, 100}});
        ASSERT_TRUE(view->HighlightTarget(target.operator Ref<engine::SceneObject>(), {0, 0}));
        view->Show();
    }
};

TEST_F(Lessons, GoStepByStep) {
    bool isReady = false;
    int found = 0;
    auto& first = Add<PressButtonTask>("press");
    EXPECT_EQ(manager->CurrentTask(), &first);
    first.Predicate = [&] { return isReady; };
    first.OnPredicateTrue = [&] { found++; };
    first.startTime = 0.5f;
    Add<TouchTask>("touch");
    // The current step isn't counted in the queue, so two added steps give a size of one.
    EXPECT_EQ(manager->TaskQueue().size(), 1u);

    // The start delay of 0.5 counts from the moment the predicate holds, not from Add. After a
    // second of refusal, 0.4 is still too early and 0.4 + 0.2 is enough.
    Run(1);
    isReady = true;
    Run(0.4);
    EXPECT_EQ(events, "");
    Run(0.2);
    EXPECT_EQ(events, "press+ ");
    EXPECT_EQ(found, 1);

    view->SetInvisibleActive(); // until it is to be seen
    ShowHole({300, 200});
    Tap({-300, 200}); // outside the hole
    EXPECT_EQ(events, "press+ ");
    Tap({300, 200});
    Run(0.1);
    EXPECT_EQ(events, "press+ press- touch+ ");
    // PlaceOnScreen counts from a corner of the screen and Tap from its middle, hence the
    // subtraction of half of 1920 x 1080.
    Tap(game::PlaceOnScreen(view->bubble->object)->Center() - Vec2(960, 540)); // on what is said, too
    Run(0.1);
    EXPECT_EQ(events, "press+ press- touch+ touch- ");
    EXPECT_EQ(manager->CurrentTask(), nullptr);
}

TEST_F(Lessons, BlockNothingOnceTheirSceneIsGone) {
    auto& stuck = Add<PressButtonTask>("stuck");
    stuck.startTime = 0.5f;
    Add<PressButtonTask>("later");
    view->SetInvisibleActive();
    Run(0.3);
    // Both steps added so far belong to this controller, so the waiting one has to go along with
    // the one that was about to start.
    engine::Destroy(controller->object); // in the middle of its start's delay
    controller = Build().Empty({}).Add<Controller>();
    auto& next = Add<TouchTask>("next");
    next.startTime = 0.5f;

    int taps = 0;
    Build().Button({.picture = "ui/button_green", .at = {0, 200}}).OnClick([&] { taps++; });
    // 0.3 + 0.4 is past the old step's delay of 0.5, while the new step has waited just 0.4. The
    // button must get its tap in this gap, and 0.3 later the new step has begun.
    Run(0.4);
    EXPECT_EQ(events, ""); // the old start doesn't hit the new step
    Tap({0, 200});
    EXPECT_EQ(taps, 1);
    Run(0.3);
    EXPECT_EQ(events, "next+ ");
}

TEST_F(Lessons, EndWhenWhatTheyWaitForDoesntCome) {
    auto& refused = Add<PressButtonTask>("refused");
    refused.Predicate = [] { return false; };
    refused.patience = 2;
    Add<PressButtonTask>("later");
    view->SetInvisibleActive();
    // With a patience of 2, the step is still there after 1.8 and gone after 2.4. The one queued
    // behind it goes too, without having begun.
    Run(1.8);
    EXPECT_NE(manager->CurrentTask(), nullptr);
    Run(0.6);
    EXPECT_EQ(manager->CurrentTask(), nullptr);
    EXPECT_FALSE(view->object->IsActive());
    EXPECT_EQ(events, "");
    Add<TouchTask>("another"); // and another lesson can begin
    Run(0.1);
    EXPECT_EQ(events, "another+ ");
}

TEST_F(Lessons, FollowWhatTheyPointAtAndEndWithIt) {
    const auto target = Build().Empty({.at = {300, 0}, .size = {100, 100}});
    Add<PressButtonTask>("press");
    Run(0.1);
    ASSERT_TRUE(view->HighlightTarget(target.operator Ref<engine::SceneObject>(), {0, 0}));
    view->Show();
    // The target moves after it was highlighted. The hole has to move along, so a tap at the old
    // place no longer ends the step.
    target.Rect().SetAnchoredPosition({-300, 0});
    Run(0.1);
    Tap({300, 0});
    EXPECT_EQ(events, "press+ ");
    // A target that is switched off can't be pressed any more; the step must end and take the
    // darkness with it, or the player would be stuck.
    target.Object().SetActive(false);
    Run(0.5);
    EXPECT_EQ(manager->CurrentTask(), nullptr);
    EXPECT_FALSE(view->object->IsActive());
}

TEST_F(Lessons, KnowWhichWayAFingerDrags) {
    using enum MoveTask::Side;
    // Points are relative to the start location. A drag counts if it begins within 40 of it, is at
    // least 30 long and goes mostly to the wanted side: (0, -31) from 30 away counts, (0, -29) is
    // too short, and (55, -60) goes down because 60 is more than 55.
    const struct {
        MoveTask::Side side;
        Vec2 from, way;
        bool counts;
    } cases[] = {
        {Bottom, {30, 0}, {0, -31}, true}, {Bottom, {50, 0}, {0, -300}, false}, // it began too far away
        {Bottom, {0, 0}, {0, -29}, false}, {Bottom, {0, 0}, {60, -60}, false},  // just between two sides
        {Bottom, {0, 0}, {55, -60}, true}, {Left, {0, 0}, {-60, 55}, true},
        {Left, {0, 0}, {60, 0}, false},    {Top, {0, 0}, {0, 60}, true},
        {Right, {0, 0}, {60, 40}, true},   {Right, {0, 0}, {60, -40}, true},
    };
    view->SetInvisibleActive();
    for (const auto& c : cases) {
        events.clear();
        auto& move = Add<MoveTask>("move");
        move.side = c.side;
        move.startLocation = {960, 540};
        move.maxBeginTouchDistance = 40;
        move.mininumDragMagnitude = 30;
        Run(0.1);
        const Vec2 from = Vec2(960, 540) + c.from;
        // Press, move and release get a frame each, so that the step sees them one after another
        // and not as a single change.
        engine::InjectMouseButton(0, true, from);
        app->Frame();
        engine::InjectMouseMove(from + c.way);
        app->Frame();
        engine::InjectMouseButton(0, false, from + c.way);
        app->Frame();
        EXPECT_EQ(events, c.counts ? "move+ move- " : "move+ ")
            << int(c.side) << ' ' << c.way.x << ' ' << c.way.y;
        // A drag that didn't count leaves its step running, and the next case's step would queue
        // up behind it.
        manager->ClearTask();
        EXPECT_EQ(manager->CurrentTask(), nullptr);
    }
}

// The picture is a tenth of 1920 x 1080 in each direction. The background of 0.8 is about 204 of
// 255, well above the limit of 150 in IsBright, and the darkness has to bring it below that.
struct Holes : Lessons {
    Holes() {
        camera->background = {0.8f, 0.8f, 0.8f, 1};
        engine::Screen::Get().draws = true;
        engine::Screen::Get().width = 192;
        engine::Screen::Get().height = 108;
    }
    // What lies in a hole is as bright as ever, the rest is dark.
    static bool IsBright(Vec2 screenPoint) {
        return engine::ScreenPicture().At(int(screenPoint.x), int(screenPoint.y)).r > 150;
    }
};

TEST_F(Holes, LieOverThingsOfARoomToo) {
    const engine::Builder room(*app->scenes.Active().root);
    const auto thing = room.Child("thing").At({-3, 2, 0}).Add<engine::SpriteRenderer>();
    thing->sprite = engine::GetSprite("effects/soft_dot");
    // The thing itself is invisible, so the brightness at its place comes from the hole and not
    // from its sprite.
    thing->color.a = 0;
    ASSERT_TRUE(view->HighlightTarget(thing->object, {1, 1}));
    view->Show();
    Run(0.5);
    for (int width : {192, 144, 300}) { // a window may change its shape
        engine::Screen::Get().width = width;
        Run(0.1);
        EXPECT_TRUE(IsBright(camera->WorldToScreen({-3, 2, 0}))) << width;
        EXPECT_FALSE(IsBright(camera->WorldToScreen({3, 2, 0}))) << width;
        // Show works out the bubble's place anew. If that changes nothing, the view had already
        // followed the new width by itself.
        const Vec2 said = view->bubble->AnchoredPosition();
        view->Show();
        EXPECT_EQ(view->bubble->AnchoredPosition(), said) << width;
    }
    view->Hide();
    Run(0.5);
    EXPECT_TRUE(IsBright(camera->WorldToScreen({3, 2, 0})));

    engine::DestroyNow(thing->object);
    EXPECT_FALSE(view->HighlightTarget(nullptr, {1, 1}));
}

TEST_F(Holes, ComeWithTheDarknessAndNotBefore) {
    view->SetInvisibleActive();
    // The view is active here but hasn't been shown, and must not darken anything yet.
    Run(0.2);
    EXPECT_TRUE(IsBright({90, 80}));
    view->Show();
    Run(0.5);
    EXPECT_FALSE(IsBright({90, 80}));
    EXPECT_TRUE(IsBright(game::PlaceOnScreen(view->bubble->object)->Center()))
        << "what is said can't be read";
}

TEST_F(Holes, HaveShapesForABoard) {
    const auto picture = Build().Image({.picture = "icons/heart", .size = {300, 300}});
    view->slotSize = 2; // 21 pixels
    view->PlaceSlotMask({30, 80});
    view->PlaceSlotCombinedMask({90, 80}, {10, 0}, 90); // 15 further to the right, and upright
    view->PlaceCircleMask({30, 30}, 1);
    view->PlaceImageMask({150, 30}, picture);
    // The heart must come from the mask, not from the picture it was made of.
    picture.Object().SetActive(false);
    view->Show();
    // With the speaker off, the pixels read below depend on the holes alone.
    view->speaker->object->SetActive(false);
    Run(0.5);
    // A slot of 21 pixels reaches about 10 from its middle, so 15 below is dark. The combined one
    // lies at 90 + 15 = 105 and stands upright: 13 above its middle is bright, 13 beside it is
    // dark. In the circle, 9 to the side is inside, while (10, 10) is about 14 away and outside.
    const struct {
        Vec2 at;
        bool isBright;
    } places[] = {
        {{30, 80}, true},  {{30, 65}, false},  {{105, 80}, true}, {{105, 93}, true}, {{118, 80}, false},
        {{30, 30}, true},  {{39, 30}, true},   {{40, 40}, false}, // a circle has no corners
        {{150, 30}, true}, {{138, 18}, false},                    // nor has a heart there
    };
    for (const auto& place : places)
        EXPECT_EQ(IsBright(place.at), place.isBright) << place.at.x << ' ' << place.at.y;
    view->ClearMasks();
    Run(0.1);
    EXPECT_FALSE(IsBright({30, 80}));
}

// Nor are the board's goals, at the left.
TEST_F(Holes, OfABoardAreNotCoveredByTheSpeaker) {
    // By the scale above, where 2 is 21 pixels, a slot is about 9 pixels wide, which is the step
    // between the cells below.
    view->slotSize = 0.9f;
    // The widths at a height of 108 are 4:3, 16:9 and 21:9. For each, a column of four cells
    // stands low, high, and high but one cell to the right; the bubble must avoid all of them.
    for (int width : {144, 192, 252})
        for (const Vec2& lowest : {Vec2(0, 10), Vec2(0, 45), Vec2(9, 45)}) {
            engine::Screen::Get().width = width;
            Run(0.1);
            view->ClearMasks();
            std::vector<Vec2> cells;
            for (int i = 0; i < 4; i++) cells.push_back(lowest + Vec2(width / 2.0f, 9.0f * float(i)));
            for (const Vec2& cell : cells) view->PlaceSlotMask(cell);
            view->Show();
            const auto bubble = game::PlaceOnScreen(view->bubble->object);
            for (const Vec2& cell : cells)
                EXPECT_FALSE(bubble->Contains(cell)) << width << ": " << cell.x << ' ' << cell.y;
            EXPECT_GT(game::PlaceOnScreen(view->character->object)->Min().x, width / 2.0f);
        }
}

} // namespace
