/*
 * Exercises the singleton bases and the two ways of passing events, each through small types
 * declared here. The bases differ in what happens to a second instance, to a missing one and to
 * one that was destroyed, and each test pins one of these differences. A fixture gives every test
 * its own engine::App, and a captured log shows what Instance() reported. The event tests put a
 * Journal component into the scene and compare the lines its listeners wrote.
 */
#include <filesystem>
#include <gmock/gmock.h>

#include "core/basics/event_dispatcher.h"
#include "core/basics/notification_center.h"
#include "engine/files.h"
#include "engine/template.h"

using namespace game;
using engine::Ref;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct Music : MonoSingleton<Music> {};
struct Shop : SingletonComponent<Shop> {};
struct Loader : SingletonBehaviour<Loader> {};
struct Energy : BehaviourSingletonInit<Energy> {
    void Init() override { inits++; }
    int inits = 0;
};
struct Plain : SingletonInit<Plain> {
    // Counts only if Instance() already returns this very object while Init runs. A count of 1
    // therefore shows both that Init ran once and that asking for the instance inside it makes no
    // second one.
    void Init() override { inits += &Instance() == this; }
    int inits = 0;
};
struct Prices : AssetSingleton<Prices> {
    int coins = 5;
    bool isUpdated = false;
    void UpdateData() override { isUpdated = true; }
    static void Fields(engine::Fields<Prices>& f) { f("coins", &Prices::coins); }
};

struct SingletonsTest : testing::Test {
    SingletonsTest() { std::filesystem::remove_all(folder); }

    template <class T>
    Ref<T> AddToScene(const char* name = "in the scene") {
        return app.scenes.Active().root->NewChild(name).Add<T>();
    }
    void ChangeScene() {
        app.scenes.Register("next", [](engine::Builder&) {});
        app.scenes.LoadNow("next");
    }

    // Must stay declared before app, whose initializer reads it: members are built in the order of
    // their declaration.
    std::string folder = testing::TempDir() + "singletons";
    engine::App app{{.dataFolder = folder, .assetsFolder = folder}};
    engine::LogCapture log;
};

TEST_F(SingletonsTest, TheFirstComponentStaysAndALaterOneRemovesItself) {
    auto first = AddToScene<Music>();
    auto second = AddToScene<Music>("second");
    EXPECT_EQ(Music::Instance(), first);
    // The surplus component is gone only after a frame has run, so the Ref to it is tested after
    // this call.
    app.Frame();
    EXPECT_FALSE(second);
    ChangeScene();
    EXPECT_TRUE(first);
    EXPECT_EQ(Music::Instance(), first);
}

TEST_F(SingletonsTest, AMissingComponentIsMadeAndSurvives) {
    auto music = Music::Instance();
    auto loader = Loader::Get();
    EXPECT_EQ(music->object->name, "Music");
    ChangeScene();
    EXPECT_EQ(Music::Instance(), music);
    // Destroying the object doesn't end this kind of singleton: the next Instance() makes another,
    // unlike Energy further down.
    engine::DestroyNow(music->object);
    EXPECT_TRUE(Music::Instance());
    loader->Dispose();
    EXPECT_NE(Loader::Get(), loader);
}

TEST_F(SingletonsTest, ASecondComponentThatGoesCountsAsDestroyed) {
    EXPECT_FALSE(Shop::IsInstanceExisting());
    auto first = AddToScene<Shop>();
    EXPECT_TRUE(Shop::IsInstanceExisting());
    AddToScene<Shop>();
    app.Frame();
    EXPECT_TRUE(first);
    // The component that left was the second one, yet its going marks the whole type as destroyed.
    // IsInstanceExisting() is false from then on, although the first is still alive.
    EXPECT_TRUE(Shop::IsInstanceDestroyed());
    EXPECT_FALSE(Shop::IsInstanceExisting());
}

TEST_F(SingletonsTest, ADestroyedBehaviourNeverComesBack) {
    auto energy = Energy::Instance();
    EXPECT_EQ(energy->inits, 1);
    EXPECT_THAT(log.text, HasSubstr("[Singleton] An instance of Energy is needed in the scene, so '"));
    // Emptied so that the next check sees only what the second Instance() call writes, which must
    // be nothing.
    log.text.clear();
    EXPECT_EQ(Energy::Instance(), energy);
    EXPECT_EQ(log.text, "");
    engine::DestroyNow(energy->object);
    EXPECT_FALSE(Energy::Instance());
    EXPECT_THAT(log.text, HasSubstr("[Singleton] Instance 'Energy' already destroyed on application quit."));
}

TEST_F(SingletonsTest, OfTwoBehavioursInTheSceneTheFirstIsTaken) {
    auto first = AddToScene<Energy>();
    AddToScene<Energy>();
    EXPECT_EQ(Energy::Instance(), first);
    EXPECT_EQ(log.errors, 1);
    // Init ran once for the instance that Instance() made itself in the test above, but it isn't
    // run for one found in the scene.
    EXPECT_EQ(first->inits, 0);
}

TEST_F(SingletonsTest, AnObjectIsInitialisedOnce) {
    EXPECT_EQ(Plain::Instance().inits, 1);
    EXPECT_EQ(Plain::Instance().inits, 1);
}

TEST_F(SingletonsTest, AnAssetIsReadByTheNameOfItsType) {
    std::filesystem::create_directories(folder + "/resources");
    // The file is named after the type. Its 900 differs from the default of 5, so the test can
    // tell a value that was read from one that was left alone.
    engine::ReplaceFile(folder + "/resources/Prices.json", R"({"type": "Prices", "coins": 900})");
    ASSERT_TRUE(Prices::Instance());
    EXPECT_EQ(Prices::Instance()->coins, 900);
    EXPECT_TRUE(Prices::Instance()->isUpdated);
}

TEST_F(SingletonsTest, AMissingAssetIsLookedForOnce) {
    EXPECT_FALSE(Prices::Instance());
    // The first failed look is reported and remembered. With the log emptied, silence on the
    // second call shows that the asset wasn't looked for again.
    log.text.clear();
    EXPECT_FALSE(Prices::Instance());
    EXPECT_EQ(log.text, "");
}

struct Journal : engine::Component {
    void OnCoins(const std::any& total) {
        lines.push_back("coins " + std::to_string(std::any_cast<int>(total)));
    }
    void OnMessage(const std::string& message) { lines.push_back(message); }
    void Fail(const std::any&) { throw std::runtime_error("failed"); }
    std::vector<std::string> lines;
};

TEST_F(SingletonsTest, ABusTellsItsListenersInTheirOrder) {
    auto journal = AddToScene<Journal>();
    auto& bus = EventDispatcher<GlobalEventId>::Instance();
    using enum GlobalEventId;
    bus.NotifyEvent(CoinChange, 1);
    bus.RegisterEvent(CoinChange, {journal, &Journal::OnCoins});
    bus.RegisterEvent(CoinChange, {journal, &Journal::Fail});
    bus.RegisterEvent(CoinChange, {journal, &Journal::OnCoins});
    bus.RegisterEvent(CoinChange, {journal, &Journal::OnCoins});
    // Takes away one of the later registrations and spares the first. Notifying 2 then reaches
    // OnCoins, which writes its line, and next Fail, whose exception leaves NotifyEvent before the
    // remaining OnCoins has its turn.
    bus.RemoveEvent(CoinChange, {journal, &Journal::OnCoins});
    EXPECT_THROW(bus.NotifyEvent(CoinChange, 2), std::runtime_error);
    bus.NotifyEvent(GemChange, 3);
    bus.ClearEvent();
    bus.NotifyEvent(CoinChange, 4);
    EXPECT_THAT(journal->lines, ElementsAre("coins 2"));
}

TEST_F(SingletonsTest, TheHubCarriesMessagesAndTypedEvents) {
    auto journal = AddToScene<Journal>();
    auto hub = ZVNotificationCenter::Instance();
    hub->Broadcast("unheard");
    EXPECT_THAT(log.text, HasSubstr("ZVNotificationCenter.Broadcast('unheard')"));
    hub->onMessage += {journal, &Journal::OnMessage};
    hub->Broadcast("heard");

    // Anything that arrived here would add a line to the journal. The final list has none, so the
    // exception of a typed listener is logged by the dispatcher and doesn't travel on.
    app.uncaught += {journal, &Journal::OnMessage};
    auto& events = *hub->defaultEventDispatcher;
    events.AssignListener(typeid(int), {journal, &Journal::Fail});
    events.AssignListener(typeid(int), {journal, &Journal::OnCoins});
    // The same listener assigned twice is told once, hence a single "coins 7". It is told although
    // Fail, assigned before it, throws.
    events.AssignListener(typeid(int), {journal, &Journal::OnCoins});
    hub->BroadcastEvent(7);
    // A double has another typeid than int, so no listener hears this one.
    hub->BroadcastEvent(7.0);
    EXPECT_THAT(journal->lines, ElementsAre("heard", "coins 7"));
    EXPECT_THAT(log.text, HasSubstr("ERROR IN DELEGATE"));
}

} // namespace
