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
    EXPECT_EQ(worker->steps, 12);
    EXPECT_FALSE(running.IsRunning());
}

TEST_F(RoutineTest, EqualWaitsLastEquallyLong) {
    for (int n = 0; n < 50; n++) {
        worker->steps = 0;
        worker->Run(worker->Waits(0.5));
        int frames = 0;
        for (; !worker->steps; frames++) Frames(1);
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
    EXPECT_TRUE(worker->field.Step());
    EXPECT_EQ(worker->steps, 50);
    EXPECT_TRUE(worker->field.Step());
    EXPECT_FALSE(worker->field.Step());
    EXPECT_EQ(worker->steps, 52);
    EXPECT_FALSE(worker->field);
    EXPECT_FALSE(worker->field.Step());
}

TEST_F(RoutineTest, ATimedWaitInARoutineSteppedByHandIsAnError) {
    Routine routine = worker->Waits(1);
    EXPECT_THROW(routine.Step(), std::logic_error);
    EXPECT_FALSE(routine);
}
