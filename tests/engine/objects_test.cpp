/*
 * Checks the life of scene objects: when hooks run, when destruction takes effect and what
 * references see of it. A component writes a letter for each hook it gets into a shared journal,
 * so one string shows both which hooks ran and their order. Calls such as Instantiate and
 * SetActive run hooks before they return, while starting, updating and ordinary destruction wait
 * for the app's frame. The later tests cover poses and events, which depend on the same objects.
 */
#include <gtest/gtest.h>

#include "engine/app.h"
#include "engine/template.h"

using namespace engine;

namespace {

// Outlives the single test, so the fixture's constructor empties it.
std::string journal;

// Writes down its hooks as letters behind its object's name.
struct Diary : Component {
    void Created() override { Write("C"); }
    void Enabled() override { Write("E"); }
    void Started() override { Write("S"); }
    void Update() override { Write("u"); }
    void Disabled() override { Write("D"); }
    void Destroyed() override { Write("X"); }
    void Write(const char* what) { journal += object->name + what + " "; }
};

struct ObjectsTest : testing::Test {
    ObjectsTest() { journal.clear(); }
    std::string Take() { return std::exchange(journal, ""); }
    App app{{.dataFolder = testing::TempDir() + "objects"}};
};

// Makes a with the children b and c, where c is hidden before any hook has run. The returned
// component is what Instantiate hands to its caller.
Ref<Diary> FamilyRecipe(Builder& build) {
    Builder a = build.Child("a");
    auto diary = a.Add<Diary>();
    a.Child("b").Add<Diary>();
    Builder hidden = a.Child("c");
    hidden.Add<Diary>();
    hidden.Object().SetActive(false);
    return diary;
}
const Template Family{"family", FamilyRecipe};

} // namespace

TEST_F(ObjectsTest, InstantiatingRunsCreationAndEnablingInsideTheCallAndStartLater) {
    auto made = Instantiate(Family);
    // Creation goes through the whole tree before anything is enabled, so an Enabled hook can
    // count on its neighbours having been created. The hidden c gets nothing until it is first
    // shown.
    EXPECT_EQ(Take(), "aC bC aE bE ");
    made->object->Child("c")->SetActive(true);
    EXPECT_EQ(Take(), "cC cE ");
    app.Frame();
    EXPECT_EQ(Take(), "aS bS cS au bu cu ");
    made->object->SetActive(false);
    EXPECT_EQ(Take(), "aD bD cD ");
    made->object->SetActive(true);
    Destroy(made->object);
    // Destroy only marks the object: the reference holds until the frame, but searches no longer
    // find it. Started does not run a second time on showing again.
    EXPECT_EQ(Take(), "aE bE cE ");
    EXPECT_TRUE(made);
    EXPECT_FALSE(Find<Diary>());
    app.Frame();
    // No update comes before the end, and each component gets its Disabled right before its
    // Destroyed.
    EXPECT_EQ(Take(), "aD aX bD bX cD cX ");
    EXPECT_FALSE(made);
    EXPECT_THROW(made->object->SetActive(true), ObjectGone);
}

TEST_F(ObjectsTest, WhatATapOpensIsReadyWhenItIsFirstSeen) {
    // Input comes early enough in the frame for the new objects to be started and updated in that
    // same frame.
    app.OnPhase(Phase::Input, [] { Instantiate(Family); });
    app.Frame();
    EXPECT_EQ(Take(), "aC bC aE bE aS bS au bu ");
}

TEST_F(ObjectsTest, ATreeMadeInACreationHookIsCompleteWhenTheCallReturns) {
    struct Maker : Component {
        void Created() override {
            Instantiate(Family, object);
            journal += "made ";
            // Two and not three, because the hidden c is left out.
            EXPECT_EQ(object->AllInChildren<Diary>().size(), 2u);
        }
    };
    App::Get().scenes.Active().root->NewChild("maker").Add<Maker>();
    EXPECT_EQ(Take(), "aC bC aE bE made ");
}

TEST_F(ObjectsTest, ASceneChangeEndsTheOldSceneBeforeTheNewOneIsCreated) {
    app.scenes.Register("one", [](Builder& build) { build.Child("one").Add<Diary>(); });
    app.scenes.Register("two", [](Builder& build) {
        build.Child("two").Add<Diary>();
        build.Child("three").Add<Diary>();
    });
    app.scenes.LoadNow("one");
    auto kept = Instantiate(Family);
    kept->object->SurviveLoads();
    Take();
    auto load = app.scenes.Load("two");
    // Holds the load at 0.9 and the old scene in place until it is allowed to go on.
    load->allowActivation = false;
    app.Frame();
    app.Frame();
    EXPECT_EQ(load->progress, 0.9f);
    Take();
    load->allowActivation = true;
    app.Frame();
    // The old scene still gets its update in the frame of the change, then ends completely before
    // the new one is created. The new scene starts a frame later, and only then is the load done.
    EXPECT_EQ(Take(), "oneu au bu oneD oneX twoC threeC twoE threeE ");
    EXPECT_FALSE(load->isDone);
    app.Frame();
    EXPECT_TRUE(load->isDone);
    EXPECT_EQ(Take(), "twoS threeS au bu twou threeu ");
    EXPECT_TRUE(kept);
    // An unknown scene still gives a load object, which says that it failed, so callers need not
    // check for null.
    EXPECT_TRUE(app.scenes.Load("nowhere")->hasFailed);
}

TEST_F(ObjectsTest, AnObjectMayDestroyItselfAtOnceInItsOwnHook) {
    struct Suicidal : Component {
        int value = 7;
        void Update() override {
            // References to the object end here, but the component's memory has to last until its
            // hook has returned.
            DestroyNow(object);
            value++; // the memory is still there
        }
    };
    auto made = app.scenes.Active().root->NewChild("x").Add<Suicidal>();
    app.Frame();
    EXPECT_FALSE(made);
    app.Frame();
}

TEST_F(ObjectsTest, WhatIsDestroyedGetsOnlyTheHooksThatItIsOwed) {
    // Destroyed from its own Created, it gets the Destroyed that matches it, but no Enabled and so
    // no Disabled. The diary added afterwards was not created and gets no hook at all.
    struct Quitter : Diary {
        void Created() override {
            Diary::Created();
            Destroy(object);
        }
    };
    SceneObject& a = app.scenes.Active().root->NewChild("a");
    a.Add<Quitter>();
    a.Add<Diary>(); // too late
    app.Frame();
    EXPECT_EQ(Take(), "aC aX ");
}

TEST_F(ObjectsTest, WhatIsMovedAwayFromADyingParentLivesOn) {
    SceneObject& parent = app.scenes.Active().root->NewChild("parent");
    auto old = parent.NewChild("old").Add<Diary>();
    Destroy(&parent);
    // A child added to a dying parent gets no hooks for now, and StartHooks passes over the older
    // child as well. Both catch up on what they missed once they have been moved away.
    auto late = parent.NewChild("late").Add<Diary>();
    app.lifecycle.StartHooks();
    EXPECT_EQ(Take(), "oldC oldE ");
    old->object->SetParent(nullptr);
    late->object->SetParent(nullptr);
    app.Frame();
    EXPECT_EQ(Take(), "lateC lateE oldS lateS oldu lateu ");
}

TEST_F(ObjectsTest, OfWhatGoesTogetherAllHooksRunBeforeAnyRefEnds) {
    struct Partner : Component {
        Ref<Partner> other;
        void Destroyed() override { journal += other ? "together " : "alone "; }
    };
    SceneObject& root = *app.scenes.Active().root;
    auto a = root.NewChild("a").Add<Partner>(), b = root.NewChild("b").Add<Partner>();
    auto c = root.NewChild("c").Add<Partner>();
    // A ring of references: ended one by one, the last would find its partner gone and write
    // "alone".
    a->other = b, b->other = c, c->other = a;
    Destroy(a);
    Destroy(b);
    Destroy(c->object);
    app.Frame();
    EXPECT_EQ(Take(), "together together together ");
    EXPECT_FALSE(a || b || c);
}

TEST_F(ObjectsTest, DestroyingInARecipeLeavesTheRestOfTheFrameAlone) {
    auto dying = app.scenes.Active().root->NewChild("dying").Add<Diary>();
    auto bare = app.scenes.Active().root->NewChild("bare").Add<Diary>();
    Destroy(dying->object);
    Destroy(bare);
    Take();
    auto made = Instantiate(Template<Diary>("halved", [](Builder& build) {
        Builder half = build.Child("half");
        Ref<Diary> unwanted = half.Add<Diary>();
        // Inside a recipe Destroy works at once and without hooks, since nothing has been created
        // yet. It must not carry out the two destructions from before, which wait for the frame.
        Destroy(unwanted);
        EXPECT_FALSE(unwanted);
        return half.Add<Diary>();
    }));
    EXPECT_EQ(Take(), "halfC halfE ");
    EXPECT_EQ(made->object->GetAll<Diary>().size(), 1u);
    EXPECT_TRUE(dying && bare);
}

TEST_F(ObjectsTest, AHookMayShowAgainWhatIsBeingHidden) {
    struct Stubborn : Component {
        // Calls SetActive from within the SetActive that is hiding the object. The inner call has
        // the last word, also for the diary next to it.
        void Disabled() override { object->SetActive(true); }
    };
    SceneObject& a = app.scenes.Active().root->NewChild("a");
    a.Add<Stubborn>();
    auto diary = a.Add<Diary>();
    a.SetActive(false);
    EXPECT_TRUE(a.IsActive());
    EXPECT_TRUE(diary->IsEnabled());
}

TEST_F(ObjectsTest, SwitchingAComponentOnInACreationHookDoesNotHurryTheOthers) {
    struct Switch : Diary {
        Ref<Diary> other;
        void Created() override {
            Diary::Created();
            other->SetEnabled(true);
        }
    };
    Instantiate(Template<Switch>("switch", [](Builder& build) {
        Builder a = build.Child("a");
        auto off = a.Add<Diary>();
        off->SetEnabled(false);
        auto made = a.Add<Switch>();
        made->other = off;
        a.Child("b").Add<Diary>();
        return made;
    }));
    // The first aE is the diary, enabled from inside the hook. The switch itself and b are enabled
    // only after b has been created, as usual.
    EXPECT_EQ(Take(), "aC aC aE bC aE bE ");
}

TEST_F(ObjectsTest, WhatHasGoneMakesNoLivingRefToItself) {
    struct Ghost : Component {
        Ref<Ghost> self;
        void Update() override {
            DestroyNow(object);
            // A reference made from a pointer to something already destroyed is empty from the
            // start.
            self = this;
            EXPECT_FALSE(self);
        }
    };
    app.scenes.Active().root->NewChild("ghost").Add<Ghost>();
    app.Frame();
}

TEST_F(ObjectsTest, ARefToAnInterfaceEqualsOneToTheComponentThatHasIt) {
    struct Hat {
        virtual ~Hat() = default;
    };
    // Hat is a second base class, so a pointer to it need not hold the same address as one to the
    // component; equality has to go by the component and not by the raw pointer.
    struct Scarecrow : Component, Hat {};
    SceneObject& field = *app.scenes.Active().root;
    const auto scarecrow = field.Add<Scarecrow>(), other = field.Add<Scarecrow>();
    const Ref<Hat> hat = scarecrow;
    EXPECT_TRUE(hat == scarecrow);
    EXPECT_FALSE(hat == other);
    EXPECT_FALSE(hat == Ref<Scarecrow>());
}

TEST_F(ObjectsTest, PosesFollowTheirParents) {
    SceneObject& parent = app.scenes.Active().root->NewChild("parent");
    SceneObject& child = parent.NewChild("child");
    parent.SetLocalPosition({10, 0, 0});
    parent.SetLocalEuler({0, 0, 90});
    parent.SetLocalScale({2, 2, 2});
    child.SetLocalPosition({1, 0, 0});
    // The child's (1, 0, 0) is scaled to 2, turned by 90 degrees onto the y axis and moved by 10,
    // which gives (10, 2, 0). Leaving the parent keeps this pose in the world, so it becomes the
    // local one.
    EXPECT_NEAR(child.Position().x, 10, 1e-5);
    EXPECT_NEAR(child.Position().y, 2, 1e-5);
    child.SetParent(nullptr);
    EXPECT_NEAR(child.LocalPosition().y, 2, 1e-5);
    EXPECT_NEAR(child.LocalScale().x, 2, 1e-5);
    EXPECT_NEAR(child.Euler().z, 90, 1e-3);
    for (Vec3 angles : {Vec3(10, 20, 30), Vec3(350, 90, 0), Vec3(45, 300, 200)}) {
        Vec3 back = EulerAngles(Euler(angles));
        // The same angle can come back as another number, such as -10 for 350, so only the
        // difference round the circle counts.
        for (int i = 0; i < 3; i++) EXPECT_NEAR(DeltaAngle(back[i], angles[i]), 0, 1e-2);
    }
}

TEST_F(ObjectsTest, ListenersThatHaveGoneAreSkipped) {
    struct Listener : Component {
        int sum = 0;
        void Add(int n) { sum += n; }
        void Once() { sum += 100; }
    };
    Event<int> event;
    auto a = app.scenes.Active().root->NewChild("a").Add<Listener>();
    auto b = app.scenes.Active().root->NewChild("b").Add<Listener>();
    event += {a, &Listener::Add};
    event += {b, [](Listener& me, int n) { me.sum += 2 * n; }};
    // A listener may leave out the event's arguments. The first call thus gives a 5 + 100 and b 2
    // * 5.
    event += {a, &Listener::Once};
    event(5);
    EXPECT_EQ(a->sum, 105);
    EXPECT_EQ(b->sum, 10);
    // Removal needs the same pair of object and method; the other listener of a stays and adds the
    // 1.
    event -= {a, &Listener::Once};
    DestroyNow(b->object);
    event(1);
    EXPECT_EQ(a->sum, 106);
}
