/*
 * Runs tweens on a scene object and on a small component, in frames of 0.1 s, and checks values,
 * the order of callbacks and how tweens end. Most use linear easing, so the value expected after n
 * frames is a plain fraction of the way. Callbacks add words to a journal, whose text then shows
 * which ran, how often and in what order. A tween made between two frames also counts the frame
 * just past, which shifts some of the expected values by one step.
 */
#include <gtest/gtest.h>

#include "engine/app.h"
#include "engine/motion/tween.h"

using namespace engine;

namespace {

struct Lamp : Component {
    float glow = 0;
    Color color;
    int count = 0;
    void SetCount(int n) { count = n; }
};

// The app is declared first because the object and the lamp are made in its active scene.
struct TweenTest : testing::Test {
    App app{{.dataFolder = testing::TempDir() + "tweens"}};
    SceneObject& object = app.scenes.Active().root->NewChild("object");
    Ref<Lamp> lamp = object.Add<Lamp>();
    std::string journal;

    void Frames(int n) {
        while (n--) app.Frame(0.1);
    }
    // Copies only the pointer to the text, so it is meant for literals, which outlive any tween.
    std::function<void()> Note(const char* what) {
        return [this, what] { journal += std::string(what) + " "; };
    }
    float X() const { return object.LocalPosition().x; }
};

} // namespace

TEST_F(TweenTest, StartsFromWhereItIsWhenTheDelayHasRunOut) {
    Tween tween = Move(object, {10, 0, 0}, 0.5f).SetEase(Ease::Linear);
    tween.OnStart(Note("start")).OnComplete(Note("complete")).SetDelay(0.2f);
    Frames(1);
    EXPECT_EQ(journal, "");
    // Moved during the delay: the tween takes its start value only when the delay is over, so it
    // runs from 5 and not from 0. After 0.4 of its 0.5 s it is at 5 + 5 * 0.8 = 9.
    object.SetLocalPosition({5, 0, 0});
    object.SetActive(false); // goes on nevertheless
    Frames(1);
    EXPECT_EQ(journal, "start ");
    Frames(4);
    EXPECT_NEAR(X(), 9, 1e-4f);
    EXPECT_TRUE(tween.IsRunning());
    Frames(1);
    EXPECT_EQ(X(), 10);
    EXPECT_EQ(journal, "start complete ");
    EXPECT_FALSE(tween.IsRunning());
}

TEST_F(TweenTest, EndsBeforeAWaitOfTheSameLengthWhereverItWasMade) {
    struct Runner : Component {
        std::string journal;
        // The coroutine keeps the pointer and not the text while it waits, so the name has to be a
        // literal or live as long.
        Routine Wait(const char* name) {
            co_await Seconds{0.5};
            journal += name;
        }
        Routine Race() {
            Run(Wait("a-wait "));
            // Resumes the routine when the tween is over, in turn with the other routines, so the
            // wait started before it comes first. An OnComplete callback, as in Begin, comes ahead
            // of a wait of the same length.
            co_await Animate(0, 1, 0.5f, this, [](Runner&, float) {});
            journal += "a-tween-awaited ";
        }
        void Begin(const char* wait, const char* tween) {
            Run(Wait(wait));
            Animate(0, 1, 0.5f, [](float) {}).OnComplete(this, [tween](Runner& me) { me.journal += tween; });
        }
    };
    auto runner = object.Add<Runner>();
    runner->Run(runner->Race());
    Frames(7);
    // Both go on in the same frame: the wait was started first.
    EXPECT_EQ(runner->journal, "a-wait a-tween-awaited ");
    runner->journal.clear();
    // A tween of length 0 serves to call Begin from within the tweens' own update, so that the
    // wait and the tween are both made there.
    Animate(0, 1, 0, [](float) {}).OnComplete(runner, &Runner::Begin, "wait ", "tween "); // late in a frame
    Frames(8);
    EXPECT_EQ(runner->journal, "tween wait ");
}

// Two loops back and forth make one round trip of 0.8 s: up to 1 at 0.4 s, 0.75 a frame later, 0
// at the end. OnComplete waits for the last loop.
TEST_F(TweenTest, LoopsRestartOrGoBackAndForth) {
    Tween forth = AnimateField(lamp, &Lamp::glow, 1, 0.4f).SetEase(Ease::Linear);
    forth.SetLoops(2, Loop::BackAndForth).OnComplete(Note("back"));
    Frames(4);
    EXPECT_NEAR(lamp->glow, 1, 1e-4f);
    Frames(1);
    EXPECT_NEAR(lamp->glow, 0.75f, 1e-4f);
    EXPECT_EQ(journal, "");
    Frames(3);
    EXPECT_EQ(lamp->glow, 0);
    EXPECT_EQ(journal, "back ");

    Tween endless = MoveLocalX(lamp, 1, 0.4f).SetEase(Ease::Linear).SetLoops(Endless);
    endless.OnComplete(Note("never"));
    Frames(4 * 25); // and the one before, in which it was made
    // 101 steps of 0.1 s are 25 loops of 0.4 s and one step more, a quarter of the way.
    EXPECT_NEAR(X(), 0.25f, 1e-3f);
    // An endless tween has no end to jump to, so even a completing kill leaves the value where it
    // is and calls nothing.
    endless.Kill(true);
    Frames(1);
    EXPECT_NEAR(X(), 0.25f, 1e-3f);
    EXPECT_EQ(journal, "back ");
    endless.Restart();
    // Restart puts the start value back at once, without waiting for a frame.
    EXPECT_EQ(X(), 0);
}

TEST_F(TweenTest, AnAuthoredCurveDecidesWhereItEnds) {
    object.SetLocalPosition({2, 0, 0});
    // The curve ends at 1.5 instead of 1, so the move overshoots its target for good: 2 + (4 - 2)
    // * 1.5 = 5.
    Move(object, {4, 0, 0}, 0.2f).SetEase(Curve::Linear(0, 0, 1, 1.5f));
    Frames(3);
    EXPECT_FLOAT_EQ(X(), 5);
    // A curve without keys returns its argument, while one with keys holds its last value beyond
    // them.
    EXPECT_EQ(Curve{}.Eval(7), 7);
    EXPECT_EQ(Curve::EaseInOut().Eval(7), 1);
}

TEST_F(TweenTest, EveryEaseRunsFromZeroToOne) {
    for (const EnumName& each : NamesOf<Ease>) {
        Ease ease = static_cast<Ease>(each.value);
        // Compared exactly, since a tween that ends must land on its target and not merely near
        // it.
        EXPECT_EQ(Eased(ease, 0), 0) << each.name;
        EXPECT_EQ(Eased(ease, 1), 1) << each.name;
        if (each.name.starts_with("InOut")) EXPECT_NEAR(Eased(ease, 0.5f), 0.5f, 1e-5f) << each.name;
    }
    EXPECT_FLOAT_EQ(Eased(Ease::InQuad, 0.5f), 0.25f);
    EXPECT_FLOAT_EQ(Eased(Ease::OutCubic, 0.5f), 0.875f);
    // The Back eases leave the range from 0 to 1 on their way, so setters must cope with values
    // beyond both ends.
    EXPECT_GT(Eased(Ease::OutBack, 0.6f), 1.05f);
    EXPECT_LT(Eased(Ease::InOutBack, 0.2f), -0.05f);
}

TEST_F(TweenTest, KillingByHandleOrTargetStopsOrCompletes) {
    Move(object, {10, 0, 0}, 1).OnComplete(Note("move"));
    Tint(lamp, Black, 1).OnComplete(Note("tint"));
    Frames(1);
    // Stops only what has the object itself as target. The tint of the lamp goes on, although the
    // lamp sits on that same object.
    KillTweens(object);
    float x = X();
    Frames(1);
    EXPECT_EQ(X(), x);
    EXPECT_EQ(journal, "");
    // With true the tweens jump to their end and call OnComplete inside this call, without a
    // frame.
    KillTweens(lamp, true);
    EXPECT_EQ(lamp->color, Black);
    EXPECT_EQ(journal, "tint ");
    Tween kept = Count(0, 10, 1, lamp, &Lamp::SetCount);
    kept.Kill(true);
    EXPECT_EQ(lamp->count, 10);
    EXPECT_FALSE(kept.IsRunning());
}

// The twelve frames go past the length of both one-second tweens, so a completion would show in
// the journal. The sequence is endless and can only stop because what it works on has gone.
TEST_F(TweenTest, EndsSilentlyWithItsTargetOrReceiver) {
    LogCapture log;
    Tween move = Move(object, {10, 0, 0}, 1).OnComplete(Note("move"));
    Tween glow = Animate(0, 1, 1, lamp, [](Lamp& l, float v) { l.glow = v; }).OnComplete(Note("glow"));
    Tween steps = Sequence().Append(MoveY(object, 1, 0.1f)).Call(lamp, &Lamp::SetCount, 1).SetLoops(Endless);
    Frames(1);
    Destroy(&object);
    Frames(12);
    EXPECT_FALSE(move.IsRunning() || glow.IsRunning() || steps.IsRunning());
    EXPECT_EQ(journal, "");
    EXPECT_EQ(log.text, "");
}

// An error in OnStart does not keep the tween from reaching its end, but one in the setter ends
// it. Were the broken tween kept, it would throw again in each frame and log more than the two
// errors.
TEST_F(TweenTest, AnErrorInACallbackIsLoggedAndTheRestGoesOn) {
    LogCapture log;
    Move(object, {1, 0, 0}, 0.3f).OnStart([] { throw std::runtime_error("oh"); }).OnComplete(Note("move"));
    Tween broken = Animate(0, 1, 1, [](float) { throw std::runtime_error("no"); });
    Frames(4);
    EXPECT_EQ(journal, "move ");
    EXPECT_FALSE(broken.IsRunning());
    EXPECT_EQ(log.errors, 2);
}

TEST_F(TweenTest, ASequenceRunsItsPartsInOrder) {
    // One round takes 0.6 s: a move of 0.2 s with the glow joined to its start, a wait of 0.2 s,
    // then the second move. After 0.5 s X is halfway from 1 to 3; after 0.7 s the second round is
    // halfway through its first move, from 0 again. The callbacks of the parts run once in each
    // round, the sequence's own only at the very end.
    Tween sequence = Sequence()
                         .Append(MoveX(object, 1, 0.2f).SetEase(Ease::Linear).OnComplete(Note("there")))
                         .Join(AnimateField(lamp, &Lamp::glow, 1, 0.1f))
                         .Call(Note("call"))
                         .Wait(0.2f)
                         .Append(MoveX(object, 3, 0.2f).SetEase(Ease::Linear).OnStart(Note("on")))
                         .SetLoops(2)
                         .OnComplete(Note("end"));
    Frames(1);
    EXPECT_NEAR(X(), 0.5f, 1e-4f);
    EXPECT_EQ(lamp->glow, 1);
    Frames(2);
    EXPECT_EQ(journal, "there call ");
    Frames(2);
    EXPECT_NEAR(X(), 2, 1e-4f);
    Frames(2);
    EXPECT_NEAR(X(), 0.5f, 1e-3f);
    Frames(6);
    EXPECT_EQ(X(), 3);
    EXPECT_EQ(journal, "there call on there call on end ");
    EXPECT_FALSE(sequence.IsRunning());
}

TEST_F(TweenTest, ASequenceGoesBackThroughItsParts) {
    Sequence()
        .Append(MoveX(object, 1, 0.2f).SetEase(Ease::Linear))
        .Append(MoveX(object, 3, 0.2f).SetEase(Ease::Linear))
        .SetLoops(2, Loop::BackAndForth);
    std::vector<float> way;
    for (int i = 0; i < 8; i++) {
        Frames(1);
        // Rounded to hundredths so that the list can be compared exactly.
        way.push_back(std::round(X() * 100) / 100);
    }
    EXPECT_EQ(way, (std::vector<float>{0.5f, 1, 2, 3, 2, 1, 0.5f, 0}));
}

TEST_F(TweenTest, APathIsWalkedAtAnEvenPaceThroughItsPoints) {
    // The last number is a speed: 10 units of path at 10 a second take 1 s. The pace is even over
    // segments of 4 and 6 units, so X is 3 after 0.3 s.
    Tween walk = MoveAlong(object, {{0, 0, 0}, {4, 0, 0}, {10, 0, 0}}, 10).SetEase(Ease::Linear);
    EXPECT_NEAR(walk.Duration(), 1, 0.01f);
    Frames(3);
    EXPECT_NEAR(X(), 3, 0.05f);
    Frames(8);
    EXPECT_EQ(X(), 10);
}

// Three shakes of different lengths overlap with a move, and each has to take back only its own
// offset. The one that does not fade out would otherwise leave the object off its place. Y is
// touched by the shakes alone, so it shows that they did something.
TEST_F(TweenTest, ShakesEndWhereTheObjectBelongs) {
    Move(object, {4, 0, 0}, 0.5f);
    Shake(object, 1, {.strength = {2, 2, 0}});
    Shake(object, 0.7f);
    Shake(object, 0.8f, {.strength = {0, 3, 0}, .fadeOut = false});
    float farthest = 0;
    for (int i = 0; i < 11; i++) {
        Frames(1);
        farthest = std::max(farthest, std::abs(object.LocalPosition().y));
    }
    EXPECT_GT(farthest, 0.5f);
    EXPECT_EQ(object.LocalPosition(), Vec3(4, 0, 0));
}

TEST_F(TweenTest, TurnsTheShortWayOrByAnyAngle) {
    object.SetLocalEuler({0, 0, 30});
    // From 30 to 330 the short way leads down through 0, where it is after half the time;
    // DeltaAngle treats 0 and 360 as the same angle.
    RotateZ(object, 330, 0.2f).SetEase(Ease::Linear);
    Frames(1);
    EXPECT_NEAR(DeltaAngle(0, object.LocalEuler().z), 0, 1e-3f);
    Frames(1);
    // Made after a frame, so one more frame brings it to 0.2 of its 0.4 s: 330 - 180 = 150.
    SpinZ(object, -360, 0.4f).SetEase(Ease::Linear);
    Frames(1);
    EXPECT_NEAR(object.LocalEuler().z, 150, 1e-2f);
}
