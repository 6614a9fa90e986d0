/*
 * Routines are checked by what they leave behind in a counter: Worker's add to steps around their
 * waits, so its value after some frames tells how far one has come. A test starts a routine with
 * Run, which hands back a Running handle, or steps it by hand with Step, and then compares.
 */
#include <gtest/gtest.h>

#include "engine/app.h"
#include "engine/scene_object.h"

using namespace engine;

namespace {

struct Worker : Component {
    int steps = 0;
    Running running;
    Routine field;

    Routine Count() {
        for (;;) {
            steps++;
            co_await NextFrame{};
        }
    }
    Routine Nested() {
        co_await Twice();
        steps += 10;
    }
    Routine Twice() {
        steps++;
        co_await NextFrame{};
        steps++;
    }
    // By value, because a routine first runs when it is stepped. The last test does that in a
    // later statement, when a temporary passed by reference would be gone.
    Routine Waits(double seconds) {
        co_await Seconds{seconds};
        steps = 1;
    }
    Routine HidesItself() {
        co_await NextFrame{};
        object->SetActive(false);
        steps++; // its step goes on to the end
        co_await NextFrame{};
        steps = 100;
    }
    // running has to hold this routine's own handle before the first frame. There is time for
    // that, as what Run does at once ends at the first wait, ahead of Stop.
    Routine StopsItself() {
        co_await NextFrame{};
        running.Stop();
        steps++;
        co_await NextFrame{};
        steps = 100;
    }
    Routine ReplacesItself() {
        field = Twice();
        steps += 50;
        co_await NextFrame{};
        steps = 1000;
    }
};

struct RoutineTest : testing::Test {
    App app{{.dataFolder = testing::TempDir() + "routines"}};
    Ref<Worker> worker = app.scenes.Active().root->NewChild("worker").Add<Worker>();
    void Frames(int n) {
        while (n--) app.Frame();
    }
};

} // namespace

TEST_F(RoutineTest, RunsAtOnceThenOnceAFrameUntilItsObjectIsDeactivated) {
    worker->Run(worker->Count());
    EXPECT_EQ(worker->steps, 1);
    Frames(3);
    EXPECT_EQ(worker->steps, 4);
    worker->object->SetActive(false);
    worker->object->SetActive(true);
    Frames(3);
    EXPECT_EQ(worker->steps, 4);
}

TEST_F(RoutineTest, TheOuterOneGoesOnInTheStepInWhichTheInnerEnds) {
    Running running = worker->Run(worker->Nested());
    EXPECT_EQ(worker->steps, 1);
    Frames(1);
    // 1 at the start, 2 when Twice goes on after the frame, and 10 more at once, without another
    // frame for the outer routine.
    EXPECT_EQ(worker->steps, 12);
    EXPECT_FALSE(running.IsRunning());
}

TEST_F(RoutineTest, EqualWaitsLastEquallyLong) {
    for (int n = 0; n < 50; n++) {
        worker->steps = 0;
        worker->Run(worker->Waits(0.5));
        int frames = 0;
        for (; !worker->steps; frames++) Frames(1);
        // Half a second is 30 frames of a sixtieth. Each of the 50 waits starts at a later time of
        // the clock, and rounding must not make one a frame longer.
        EXPECT_EQ(frames, 30);
    }
}

TEST_F(RoutineTest, MayStopHideOrReplaceItselfInsideItsOwnStep) {
    worker->running = worker->Run(worker->StopsItself());
    Frames(3);
    EXPECT_EQ(worker->steps, 1);
    worker->Run(worker->HidesItself());
    Frames(3);
    EXPECT_EQ(worker->steps, 2);

    worker->steps = 0;
    worker->field = worker->ReplacesItself();
    // The routine has put Twice in its own place, yet its step goes on to the next wait and adds
    // 50. The two steps after it belong to Twice and add 1 each, and the second of them ends it
    // and leaves field empty.
    EXPECT_TRUE(worker->field.Step());
    EXPECT_EQ(worker->steps, 50);
    EXPECT_TRUE(worker->field.Step());
    EXPECT_FALSE(worker->field.Step());
    EXPECT_EQ(worker->steps, 52);
    EXPECT_FALSE(worker->field);
    EXPECT_FALSE(worker->field.Step());
}

TEST_F(RoutineTest, AnErrorEndsTheRoutineAloneAndCanBeCaughtOutside) {
    struct Faulty : Component {
        int asked = 0;
        std::string caught;
        Routine Breaks() {
            co_await NextFrame{};
            throw std::runtime_error("broken");
        }
        Routine Catches() {
            try {
                co_await Breaks();
            } catch (const std::exception& error) {
                caught = error.what();
            }
            co_await NextFrame{};
            caught += " mended";
        }
        Routine AsksWrongly() {
            co_await Until{[this]() -> bool {
                asked++;
                throw std::runtime_error("no answer");
            }};
        }
    };
    auto faulty = worker->object->Add<Faulty>();
    Running broken = faulty->Run(faulty->Breaks()), asking = faulty->Run(faulty->AsksWrongly());
    faulty->Run(faulty->Catches());
    worker->Run(worker->Count());
    // Frame one throws "broken", which Catches writes down, and frame two adds " mended". Count
    // goes on undisturbed: 1 at the start and 3 more.
    Frames(3);
    EXPECT_FALSE(broken.IsRunning());
    EXPECT_FALSE(asking.IsRunning());
    EXPECT_EQ(faulty->asked, 1);
    EXPECT_EQ(faulty->caught, "broken mended");
    EXPECT_EQ(worker->steps, 4);
}

TEST_F(RoutineTest, StopsWithItsComponentAndStartsOthersInsideItsStep) {
    struct Starter : Component {
        Ref<Worker> worker;
        int ends = 0;
        Routine StartsMany() {
            co_await NextFrame{};
            for (int i = 0; i < 100; i++) worker->Run(worker->Waits(0)); // the list of routines grows
            ends++;
            co_await EndOfFrame{};
            ends++;
            co_await EndOfFrame{};
            ends++;
        }
    };
    auto starter = worker->object->Add<Starter>();
    starter->worker = worker;
    starter->Run(starter->StartsMany());
    Frames(1);
    // The first EndOfFrame comes in the same frame as the wait before it. The second is asked for
    // at the end of a frame and lasts until the end of the next.
    EXPECT_EQ(starter->ends, 2);
    Running counting = worker->Run(worker->Count());
    Destroy(worker);
    EXPECT_FALSE(counting.IsRunning());
    // Destroy stops the routines at once, though the component can still be called until the frame
    // is over. A routine given to it now isn't taken on.
    EXPECT_FALSE(worker->Run(worker->Count()).IsRunning());
    Frames(1);
    EXPECT_FALSE(worker);
    EXPECT_EQ(starter->ends, 3);
}

TEST_F(RoutineTest, ATimedWaitInARoutineSteppedByHandIsAnError) {
    Routine routine = worker->Waits(1);
    EXPECT_THROW(routine.Step(), std::logic_error);
    EXPECT_FALSE(routine);
}
