/*
 * Checks the small helpers on their own: formatting, hashing, angles, shuffling, delayed calls,
 * routines, pools and switching objects on and off. Those without state are called directly. The
 * others need an app, whose clock the fixture moves by a fixed time for each frame, so delays can
 * be counted in frames. The pools are tested by the identity, name and number of the objects they
 * hand out.
 */
#include "core/basics/enumerators_list.h"
#include "core/basics/execute_utility.h"
#include "core/basics/real_time.h"
#include "core/saving/hash.h"
#include "core/scenes/component_pool.h"
#include "core/scenes/template_pool.h"
#include "core/scenes/visibility_helper.h"
#include "core/scenes/zv_util.h"
#include "core/texts/zv_format.h"
#include "run_fixture.h"

using namespace game;
using engine::Ref;
using engine::SceneObject;
using testing::ElementsAre;

namespace {

struct UtilitiesTest : RunTest {
    SceneObject& NewObject(const char* name = "object") { return app->scenes.Active().root->NewChild(name); }
    // With the default length, ten frames are one second.
    void Frames(int count, double seconds = 0.1) {
        for (int i = 0; i < count; i++) app->Frame(seconds);
    }
};

TEST(ZVFormatTest, GroupsPrices) {
    // At most two gaps are set, counted from the right, so 1234567890 keeps 1234 together in
    // front.
    const std::pair<int64_t, const char*> prices[] = {{0, "0"},
                                                      {999, "999"},
                                                      {1005, "1 005"},
                                                      {999999, "999 999"},
                                                      {1000000, "1 000 000"},
                                                      {1000005, "1 000 005"},
                                                      {1234567, "1 234 567"},
                                                      {1234567890, "1234 567 890"},
                                                      {-5, "-5"}};
    for (auto [price, text] : prices) EXPECT_EQ(ZVFormat::FormatPrice(price), text);
    // The flag fills up to three digits with zeros.
    EXPECT_EQ(ZVFormat::FormatPrice(7, true), "007");
}

TEST(ZVFormatTest, WritesTimesAndTexts) {
    EXPECT_EQ(ZVFormat::FormatTimeSpan(TimeSpan::FromSeconds(5)), "00:05");
    // 86400 + 2 * 3600 + 3 * 60 + 4: days, hours, minutes, seconds. Minutes are written even when
    // they are zero, while hours and days are left out in the case above.
    EXPECT_EQ(ZVFormat::FormatTimeSpan(TimeSpan::FromSeconds(93784)), "01:02:03:04");
    EXPECT_EQ(ZVFormat::FormatTimeSpan(TimeSpan::FromDays(100)), "100:00:00:00");
    // Cut off, not rounded: 45.6 gives 45.
    EXPECT_EQ(ZVFormat::FormatPercent(0.456f), "45");
    // An empty part brings no separator with it.
    EXPECT_EQ(ZVFormat::Implode({"", "a", "b"}, ","), "a,b");
    EXPECT_EQ(ZVFormat::JavaScriptStringEncode("a'b\n", true), R"("a\u0027b\n")");
}

TEST(HashTest, IsTheCommonOne) {
    // The well-known SHA-256 test value for "abc", written in Base64 instead of hexadecimal.
    EXPECT_EQ(Hash::getHashSha256("abc"), "ungWv48Bz+pBQUDeXa4iI7ADYaOWF3qctBD/YfIAFa0=");
}

TEST_F(UtilitiesTest, MeasuresAnglesAndAreas) {
    EXPECT_NEAR(ZVUtil::SignedAngle({1, 0}, {0, 1}), 90, 1e-3);
    // Counter-clockwise is positive, and the length of a vector doesn't matter.
    EXPECT_NEAR(ZVUtil::SignedAngle({1, 0}, {0, -2}), -90, 1e-3);
    EXPECT_NEAR(ZVUtil::VisualRotationAngleUpAxis({-1, 0, 0}), -90, 1e-3);
    EXPECT_FLOAT_EQ(ZVUtil::SignedArea({{0, 0}, {0, 2}, {2, 2}, {2, 0}}), 4); // clockwise
    // The layer is the number of the bit that is set: 256 is 2 to the power of 8. A mask without
    // any bit gives 31.
    EXPECT_EQ(ZVUtil::ToLayer(256), 8);
    EXPECT_EQ(ZVUtil::ToLayer(0), 31);
    std::vector<int> common;
    // The result takes its elements from the second list, so its repeated 2 stays twice.
    ZVUtil::Intersection<int>({1, 2}, {2, 2, 3}, common);
    EXPECT_THAT(common, ElementsAre(2, 2));
}

TEST_F(UtilitiesTest, TheSameSeedShufflesTheSameWay) {
    std::vector<int> a{1, 2, 3, 4, 5, 6, 7, 8}, b = a, sorted = a;
    engine::Random first(7), second(7);
    ZVUtil::Shuffle(a, first);
    ZVUtil::Shuffle(b, second);
    EXPECT_EQ(a, b);
    // Holds for the seed 7; some other seed could leave the order as it was.
    EXPECT_NE(a, sorted);
    EXPECT_THAT(a, testing::UnorderedElementsAreArray(sorted));
}

TEST_F(UtilitiesTest, AFramesRealTimeCanBeDividedBy) {
    // A length of zero is raised to 1e-5, so a division by it stays finite, and a long stall
    // counts as 0.1 at most.
    for (auto [length, counted] : {std::pair(0.0, 1e-5f), {0.05, 0.05f}, {3.0, 0.1f}}) {
        Frames(1, length);
        EXPECT_FLOAT_EQ(game::RealTime::deltaTime(), counted);
    }
}

TEST_F(UtilitiesTest, ADelayedCallEndsWithItsCaller) {
    SceneObject& object = NewObject();
    Ref<EmptyScript> caller = object.Add<EmptyScript>();
    int calls = 0;
    ExecuteUtility::ExecuteAfterSeconds(caller, 2, [&] { calls++; });
    Frames(10);
    // Switching the caller off, even for a moment, drops the call for good. The first second has
    // passed here, and the 20 frames after it would reach well past the due time.
    object.SetActive(false);
    object.SetActive(true);
    Frames(20);
    EXPECT_EQ(calls, 0);

    ExecuteUtility::ExecuteAfterSeconds(caller, 2, [&] { calls++; });
    // 1.9 seconds, then 2.1: the test keeps a frame's distance from the exact moment, where
    // rounding would decide.
    Frames(19);
    EXPECT_EQ(calls, 0);
    Frames(2);
    EXPECT_EQ(calls, 1);

    DelayDo(Ref<SceneObject>(&object), engine::RealSeconds{1}, [&] { calls++; });
    CancelDelay(Ref<SceneObject>(&object));
    Frames(20);
    EXPECT_EQ(calls, 1);
}

// Counts at once when it is resumed and then waits, so it takes count + 1 resumptions to end. The
// routine holds a reference to steps, which therefore has to outlive it.
engine::Routine Steps(int count, int& steps) {
    for (int i = 0; i < count; i++) {
        steps++;
        co_await engine::NextFrame{};
    }
}

TEST_F(UtilitiesTest, RoutinesRunSideBySide) {
    Frames(1, 0.25); // sets the frame's time
    // No frame runs between the updates below, so each of them counts this same quarter of a
    // second.
    app->clock.deltaTime = 0.25f;
    int first = 0, second = 0, starts = 0;
    EnumeratorsList list;
    list.Add({}).Add(Steps(1, first)).Add(Steps(3, second), 0.5f, [&] { starts++; });
    std::vector<int> seconds;
    while (list.Update()) seconds.push_back(second);
    EXPECT_EQ(first, 1);
    EXPECT_EQ(starts, 1);
    // The delay of 0.5 takes two updates with nothing counted; the next three count to 3. The
    // sixth finds the routine at its end and returns false, which ends the loop.
    EXPECT_THAT(seconds, ElementsAre(0, 0, 1, 2, 3));
    EXPECT_FALSE(list.Update());
    EXPECT_FALSE(EnumeratorsList().Update());
}

TEST_F(UtilitiesTest, ARoutineMayEmptyItsOwnList) {
    EnumeratorsList list;
    // The first callback empties the list while Update is going through it. The second must then
    // not be reached.
    list.Add({}, 0, [&] { list.Clear(); }).Add({}, 0, [] { FAIL(); });
    EXPECT_FALSE(list.Update());
}

struct Row : engine::Component {};

TEST_F(UtilitiesTest, APoolHandsOutTheSameRowsAgain) {
    ComponentPool<Row> rows;
    // Without a template there is nothing to hand out.
    EXPECT_FALSE(rows.Next());
    SceneObject& parent = NewObject();
    rows.parent = &parent;
    rows.resetScale = true;
    rows.prefab = engine::Template<Row>("row", [](engine::Builder& build) {
        auto row = build.Child("row");
        // The scale of 3 is there to be undone: resetScale brings it to 1.
        row.Object().SetLocalScale(engine::Vec3(3));
        return row.Add<Row>();
    });
    auto a = rows.Next(), b = rows.Next(), c = rows.Next(false);
    EXPECT_TRUE(b->object->IsActive());
    EXPECT_FALSE(c->object->IsActive());
    EXPECT_EQ(a->object->LocalScale().x, 1);

    // Clear makes the rows free again without destroying them. The destroyed one is passed over,
    // so the next is b.
    rows.Clear();
    engine::DestroyNow(a->object);
    EXPECT_EQ(rows.Next(), b);
    // Hides c, which wasn't handed out since Clear, but it stays in the pool and comes next.
    rows.HideNotUsed();
    EXPECT_EQ(rows.Next(), c);
    EXPECT_EQ(parent.Children().size(), 2u);
}

TEST_F(UtilitiesTest, WhatWasMadeAheadIsHandedOutFirst) {
    TemplatePool<Row> rows;
    // The name tells where an object comes from: those made ahead bear the template's name and lie
    // under the parent, one made on demand keeps "new" and lies elsewhere.
    rows.prefab = {"row", [](engine::Builder& build) { return build.Child("new").Add<Row>(); }};
    rows.prepoolCount = 2;
    SceneObject& parent = NewObject();
    rows.PreCache(&parent);
    for (const char* name : {"row", "row", "new"}) {
        const auto row = rows.Get();
        EXPECT_EQ(row->object->name, name);
        EXPECT_TRUE(row->object->IsActive());
        EXPECT_EQ(row->object->IsUnder(parent), row->object->name == "row");
    }
}

TEST_F(UtilitiesTest, LooksAreSwitchedAtOnce) {
    Ref<SceneObject> a = &NewObject(), b = &NewObject();
    VisibilityHelper helper;
    // Nothing changes until Complete, and for an object named twice the later wish counts. The
    // empty reference in the list is passed over.
    VisualStyleSet{.shown = {a, b, {}}}.Apply(helper);
    VisualStyleSet{.hidden = {a}}.Apply(helper);
    EXPECT_TRUE(a->IsActive());
    helper.Complete();
    EXPECT_FALSE(a->IsActive());
    EXPECT_TRUE(b->IsActive());
}

} // namespace
