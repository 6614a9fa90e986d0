/*
 * Lets a crowd of objects do random things to each other from inside their own hooks and checks
 * that the hooks still come in order. Actors check their state in a hook, then call DoAnything,
 * which may switch, move, destroy or create objects and so set off more hooks. The counter "left"
 * bounds this recursion. The test runs up to 30 seeds of 100 frames, and after a frame compares
 * what the hooks have told with what the engine says.
 */
#include <gtest/gtest.h>

#include "engine/app.h"
#include "engine/template.h"

using namespace engine;

namespace {

void DoAnything();

// Checks that its hooks come in their order, and does anything at all inside them.
struct Actor : Component {
    enum { Asleep, Awake, Over } stage = Asleep;
    bool isOn = false, hasStarted = false, hasUpdated = false;

    void Created() override {
        EXPECT_EQ(stage, Asleep);
        // The state is changed before DoAnything, here and in the other hooks, since that call may
        // reach this same actor and run its next hook within this one.
        stage = Awake;
        DoAnything();
    }
    void Enabled() override {
        EXPECT_TRUE(stage == Awake && !isOn && object->IsActive() && !object->IsDying());
        isOn = true;
        DoAnything();
    }
    void Started() override {
        EXPECT_TRUE(stage == Awake && isOn && !hasStarted && !hasUpdated);
        hasStarted = true;
        DoAnything();
    }
    void Update() override {
        EXPECT_TRUE(stage == Awake && isOn && hasStarted && !object->IsDying());
        hasUpdated = true;
        DoAnything();
    }
    void Disabled() override {
        EXPECT_TRUE(stage == Awake && isOn);
        isOn = false;
        DoAnything();
    }
    void Destroyed() override {
        // An actor that is on must have had Disabled before it gets here.
        EXPECT_TRUE(stage == Awake && !isOn);
        stage = Over;
        DoAnything();
    }
    Routine Act(int steps) {
        while (steps--) {
            EXPECT_TRUE(stage != Over && object->IsActive() && !object->IsDying());
            DoAnything();
            // The actor may just have been hidden or destroyed by its own deed. A routine runs on
            // until it next waits, so it must leave by itself.
            if (!object->IsActive() || object->IsDying() || stage == Over) co_return;
            // Called with 5, the steps count 4, 3, 2, 1, 0 here, so 3 and 0 wait for the end of
            // the frame and the others for the next one.
            steps % 3 ? co_await NextFrame{} : co_await EndOfFrame{};
        }
    }
};

// Makes three actors, one inside the other. Range leaves out its upper end, so the inner two
// objects' switches are thrown like coins.
Ref<Actor> CrowdRecipe(Builder& build) {
    Builder first = build.Child("first");
    Builder second = first.Child("second");
    second.Add<Actor>();
    second.Object().SetActive(App::Get().random.Range(0, 2));
    second.Child("third").Add<Actor>()->SetEnabled(App::Get().random.Range(0, 2));
    return first.Add<Actor>();
}
const Template Crowd{"crowd", CrowdRecipe};

int left; // of what the hooks may do in this frame

void DoAnything() {
    if (--left < 0) return;
    App& app = App::Get();
    Random& random = app.random;
    auto all = FindAll<Actor>(true);
    auto any = [&] { return all.empty() ? Ref<Actor>() : all[random.Range(0, int(all.size()))]; };
    Ref<Actor> actor = any(), other = any();
    // Below 20 actors the crowd grows by a template, under a random object or at the top. This
    // also covers the empty start, where there is nobody to choose.
    if (all.size() < 20 || !actor) {
        Instantiate(Crowd, actor && random.Range(0, 2) ? actor->object : nullptr);
        return;
    }
    SceneObject& object = *actor->object;
    // A case does one thing and returns, since object and actor may be gone afterwards. Switching
    // an object and moving it have two cases of 14 and so double odds.
    switch (random.Range(0, 14)) {
    case 0:
    case 1: return object.SetActive(!object.IsSetActive());
    case 2: return actor->SetEnabled(!actor->IsSetEnabled());
    case 3: return Destroy(&object, random.Range(0, 2) * 0.05f);
    case 4: return DestroyNow(&object);
    case 5: return Destroy(actor);
    case 6:
    case 7:
        // An object must not hang below its own descendant, which would close a ring.
        if (!other->object->IsUnder(object)) object.SetParent(other->object);
        return;
    case 8: return object.SetParent(nullptr);
    case 9: return void(object.Add<Actor>());
    case 10: return object.SetSiblingIndex(random.Range(0, 3));
    case 11: return void(actor->Run(actor->Act(5)));
    case 12: return actor->StopRoutines();
    case 13:
        if (random.Range(0, 10) == 0) app.scenes.Load("crowd");
        return;
    }
}

} // namespace

// Whatever hooks and routines do to each other's objects, everybody gets the hooks that are due, once each.
TEST(LifecycleSoakTest, HooksKeepTheirOrderWhateverHappensInsideThem) {
    // The seed decides the whole course, so the trace of a failure is enough to repeat it. No
    // further seeds are tried after one fails.
    for (uint32_t seed = 1; seed <= 30 && !testing::Test::HasFailure(); seed++) {
        SCOPED_TRACE(seed);
        App app({.dataFolder = testing::TempDir() + "soak", .seed = seed});
        app.scenes.Register("crowd", [](Builder& build) { Crowd.Build(build); });
        for (int frame = 0; frame < 100; frame++) {
            left = 30;
            DoAnything();
            app.Frame();
            left = 0; // everybody has settled
            for (const Ref<Actor>& actor : FindAll<Actor>(true)) {
                bool isDue = actor->object->IsActive() && actor->IsSetEnabled();
                EXPECT_EQ(actor->isOn, isDue) << frame;
                EXPECT_EQ(actor->IsEnabled(), isDue) << frame;
            }
        }
        // The app goes out of scope next, and hooks that run meanwhile may still act.
        left = 100;
    }
}
