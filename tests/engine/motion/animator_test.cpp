/*
 * Plays small clips on a crow and its wing and checks the values after a known number of frames.
 * The fixture builds the objects, three clips and a journal of the clips that ended. Frames steps
 * the app by 0.1 seconds at a time, so the expected numbers follow from the straight curves. The
 * tests go from a single clip through fades and steps between states to clips that disturb
 * animators while they run. The last one is about TweenPlayer.
 */
#include <gtest/gtest.h>

#include "engine/app.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/json.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween_player.h"
#include "engine/scene_object.h"

using namespace engine;

namespace {

Curve Line(float seconds, float from, float to) { return Curve::Linear(0, from, seconds, to); }

// The members are made in the order they stand in: the app first, then the objects that live in
// it, then their components. The wing rests at x 10 with alpha 0.5, and clips are played around
// these values.
struct AnimatorTest : testing::Test {
    App app{{.dataFolder = testing::TempDir() + "animator"}};
    SceneObject& object = app.scenes.Active().root->NewChild("crow");
    SceneObject& wing = object.NewChild("wing");
    Ref<SpriteRenderer> feathers = wing.Add<SpriteRenderer>();
    Ref<Animator> animator = object.Add<Animator>();
    std::string journal;

    AnimatorTest() {
        wing.SetLocalPosition({10, 0, 0});
        feathers->color.a = 0.5f;
        animator->clips = {
            {.name = "rest", .length = 1, .loops = true},
            {.name = "flap",
             .length = 0.4f,
             .tracks = {{"wing", Animated::X, Line(0.4f, 0, 4)},
                        {"wing", Animated::Alpha, Line(0.4f, 1, 0)}}},
            {.name = "grow", .length = 1, .tracks = {{"", Animated::Scale, Line(1, 1, 2)}}},
        };
        animator->onEnd +=
            {&object, [this](SceneObject&, const std::string& clip) { journal += clip + " "; }};
    }
    void Frames(int n) {
        while (n--) app.Frame(0.1);
    }
    float WingX() const { return wing.LocalPosition().x; }
};

} // namespace

TEST_F(AnimatorTest, PlaysAClipAroundWhereThingsRestAndEndsOnce) {
    Frames(3);
    EXPECT_TRUE(animator->IsIn("rest"));
    animator->Play("flap");
    Frames(2);
    // Halfway through the 0.4 seconds the curves give 2 and 0.5: 10 + 2 = 12, and 0.5 * 0.5 =
    // 0.25.
    EXPECT_NEAR(WingX(), 12, 1e-4f);
    EXPECT_NEAR(feathers->color.a, 0.25f, 1e-4f);
    EXPECT_NEAR(animator->NormalizedTime(), 0.5f, 1e-4f);
    EXPECT_EQ(journal, "");
    // The new place becomes the one the clip plays around, so it ends at 20 + 4 and goes back to
    // 20, not to 10.
    wing.SetLocalPosition({20, 0, 0}); // somebody moves it meanwhile
    Frames(4);
    EXPECT_NEAR(WingX(), 24, 1e-4f);
    EXPECT_EQ(animator->NormalizedTime(), 1);
    // Six frames have passed, two more than the clip has, and its end was told once.
    EXPECT_EQ(journal, "flap ");
    animator->Play("rest");
    // The resting values are back as soon as Play returns, without a frame between.
    EXPECT_NEAR(WingX(), 20, 1e-4f);
    EXPECT_NEAR(feathers->color.a, 0.5f, 1e-4f);

    LogCapture log;
    animator->Play("sing");
    EXPECT_TRUE(log.Has("sing"));
    EXPECT_TRUE(animator->IsIn("rest"));
}

TEST_F(AnimatorTest, CrossFadesFromOneClipIntoTheOther) {
    animator->Play("flap");
    Frames(5);
    animator->CrossFade("grow", 0.2f);
    // The fade starts from what is shown, the flap's last 10 + 4, and nothing jumps at the call.
    EXPECT_NEAR(WingX(), 14, 1e-4f);
    Frames(1);
    EXPECT_TRUE(animator->IsInTransition());
    // Half of the fade is over: half of the 4 is left on x, and half of grow's 1.1 gives a scale
    // of 1.05.
    EXPECT_NEAR(WingX(), 12, 1e-4f);
    EXPECT_NEAR(object.LocalScale().x, 1.05f, 1e-4f);
    Frames(1);
    EXPECT_FALSE(animator->IsInTransition());
    EXPECT_NEAR(WingX(), 10, 1e-4f);
    EXPECT_NEAR(object.LocalScale().x, 1.2f, 1e-4f);
}

TEST_F(AnimatorTest, TriggersFlagsAndEndsLeadFromStateToState) {
    // A step without "from" may be taken from whichever state is current, here to "grow" while the
    // flag is set.
    animator->steps = {
        {.from = "rest", .to = "flap", .trigger = "SetIdle"},
        {.from = "flap", .to = "rest", .atEnd = true},
        {.to = "grow", .flag = "isHint"},
        {.from = "grow", .to = "rest", .flag = "isHint", .flagIs = false},
    };
    Frames(2);
    animator->SetTrigger("SetIdle");
    Frames(1);
    EXPECT_TRUE(animator->IsIn("flap"));
    Frames(4);
    EXPECT_TRUE(animator->IsIn("rest")); // the trigger was used up
    animator->SetTrigger("SetIdle");
    // Taken back before a frame could see it, so it leads nowhere.
    animator->ResetTrigger("SetIdle");
    Frames(1);
    EXPECT_TRUE(animator->IsIn("rest"));
    for (const std::string& name : animator->FlagNames()) animator->SetFlag(name, true);
    Frames(3);
    EXPECT_TRUE(animator->IsIn("grow"));
    // Three frames of 0.1 in a clip of one second: it was entered in the first and not begun again
    // while the flag stayed set.
    EXPECT_NEAR(animator->NormalizedTime(), 0.3f, 1e-4f); // it isn't entered again and again
    animator->SetFlag("isHint", false);
    Frames(1);
    EXPECT_TRUE(animator->IsIn("rest"));
}

TEST_F(AnimatorTest, BeginsAnewWhenItsObjectIsShownAgain) {
    animator->Play("flap");
    Frames(3);
    object.SetActive(false);
    object.SetActive(true);
    EXPECT_TRUE(animator->IsIn("rest"));
    // The flap had brought the wing to 13, and hiding the crow must not leave it there.
    EXPECT_NEAR(WingX(), 10, 1e-4f);
}

TEST_F(AnimatorTest, ClipsSwitchObjectsAndDriveValuesOfComponents) {
    struct Group : Component, TakesAnimated {
        // A value the clip never gives, so the 1 after Play shows that the start of the clip is
        // applied at once.
        float alpha = -1;
        void SetAnimated(std::string_view name, float value) override {
            if (name == "alphaValue") alpha = value;
        }
    };
    auto group = object.Add<Group>();
    animator->clips.push_back({.name = "hide",
                               .length = 0.2f,
                               .tracks = {{"", Animated::Value, Line(0.2f, 1, 0), "alphaValue"},
                                          {"wing", Animated::Active, Line(0.2f, 1, 0)},
                                          {"no/such/child", Animated::X, {}}}});
    animator->Play("hide");
    EXPECT_EQ(group->alpha, 1);
    Frames(2);
    EXPECT_NEAR(group->alpha, 0, 1e-5f);
    EXPECT_FALSE(wing.IsActive());
}

TEST_F(AnimatorTest, WhatAClipShowsMayBeginAnotherClip) {
    struct Starter : Component {
        Ref<Animator> animator;
        void Enabled() override {
            // Enabled may run while the component is being added, before its animator is set,
            // hence the test for null.
            if (animator) animator->CrossFade("grow", 0.2f);
        }
    };
    animator->clips.push_back(
        {.name = "show",
         .length = 0.2f,
         .tracks = {{"wing", Animated::Active, Line(0.2f, 0, 0.6f)}, {"", Animated::X, Line(0.2f, 0, 8)}}});
    wing.Add<Starter>()->animator = animator;
    animator->Play("show");
    Frames(2);
    EXPECT_TRUE(animator->IsIn("grow"));
    // The clip was replaced in the very frame that would have ended it, so no end is told.
    EXPECT_EQ(journal, "");
    EXPECT_NEAR(object.LocalPosition().x, 8, 1e-4f); // from where it fades back
    Frames(1);
    // Halfway from 8 back to the resting 0, with half of grow's 1.1 on the scale.
    EXPECT_NEAR(object.LocalPosition().x, 4, 1e-4f);
    EXPECT_NEAR(object.LocalScale().x, 1.05f, 1e-4f);
}

TEST_F(AnimatorTest, OthersGoOnWhenTheEndOfAClipHidesOne) {
    std::vector<Ref<Animator>> others;
    for (const char* name : {"robin", "wren"}) {
        others.push_back(app.scenes.Active().root->NewChild(name).Add<Animator>());
        others.back()->clips = animator->clips;
        others.back()->Play("grow");
    }
    // Hides the crow while the animators are being updated.
    animator->onEnd += [this] { object.SetActive(false); };
    animator->Play("flap");
    Frames(4);
    EXPECT_FALSE(object.IsActive());
    // After four frames "grow" stands at 1.4, so neither bird has missed the frame in which the
    // crow vanished.
    for (const auto& other : others) EXPECT_NEAR(other->object->LocalScale().x, 1.4f, 1e-4f);
}

TEST_F(AnimatorTest, ATweenPlayerPlaysItsTweenAgain) {
    auto player = object.Add<TweenPlayer>();
    // A function and not a finished tween, so that a new one can be made for another playing.
    player->make = [](SceneObject& o) { return MoveX(o, 5, 0.3f); };
    EXPECT_FALSE(player->IsPlaying());
    Frames(2);
    EXPECT_TRUE(player->IsPlaying());
    Frames(3);
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_EQ(object.LocalPosition().x, 5);
    player->Play();
    EXPECT_TRUE(player->IsPlaying());
    // Play puts the object back to where the first tween began, at once and not with the next
    // frame.
    EXPECT_EQ(object.LocalPosition().x, 0);
}
