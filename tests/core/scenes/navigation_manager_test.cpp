/*
 * Checks the stack of screens that NavigationManager keeps, with four plain objects as the
 * screens. Each test makes a manager by Start(), pushes and pops, and reads from Shown() which
 * screens are active. What is shown and what is current are checked apart, as they can differ.
 */
#include <gmock/gmock.h>

#include "core/inventory/zv_player_settings.h"
#include "core/scenes/navigation_manager.h"
#include "engine/app.h"
#include "engine/template.h"

namespace game {
namespace {

struct NavigationManagerTest : testing::Test {
    engine::App app{{.dataFolder = testing::TempDir() + "navigation"}};
    engine::SceneObject& stack = app.scenes.Active().root->NewChild("screens");
    std::vector<engine::Ref<engine::SceneObject>> screens;

    NavigationManagerTest() {
        // The data folder has a fixed name and is not emptied here, so terms accepted in an
        // earlier run could otherwise still count.
        ZVPlayerSettings::Instance().ResetEverything();
        for (const char* name : {"1", "2", "3", "4"}) screens.push_back(&stack.NewChild(name));
    }
    engine::Ref<NavigationManager> Start(const std::string& first = "", bool asksForTerms = false) {
        // The tests look at the screens right after Start() without running a frame, so the fields
        // are filled in while the manager is being built.
        const auto recipe = [&](engine::Builder& build) {
            auto nav = build.Child("nav").Add<NavigationManager>();
            for (const auto& screen : screens) nav->objectsList.push_back({screen});
            nav->layerToLoadAtStart = first;
            nav->showTermsOfServiceOnStart = asksForTerms;
            return nav;
        };
        return engine::Instantiate(engine::Template<NavigationManager>("nav", recipe), &stack);
    }
    std::string Shown() const {
        std::string names;
        for (const auto& screen : screens)
            if (screen->IsActive()) names += screen->name;
        return names;
    }
};

TEST_F(NavigationManagerTest, ShowsTheTopScreen) {
    auto nav = Start("1");
    EXPECT_EQ(Shown(), "1");
    nav->Push(screens[1], false);
    EXPECT_EQ(Shown(), "2");
    nav->Push(screens[2], true); // over it
    EXPECT_EQ(Shown(), "23");
    nav->Pop(true);
    EXPECT_EQ(Shown(), "2");
    // Popping with false does not show the screen beneath again, though that one is current from
    // now on.
    nav->Pop(false);
    EXPECT_EQ(Shown(), "");
    EXPECT_EQ(nav->CurrentScreen(), screens[0]);
}

TEST_F(NavigationManagerTest, LeavesSeveralAtOnce) {
    // With four screens pushed, leaving 2 shows "2", 0 and -1 change nothing, and 9 empties the
    // stack.
    for (auto [count, shown] : {std::pair{2, "2"}, {0, "4"}, {-1, "4"}, {9, ""}}) {
        auto nav = Start();
        for (const auto& screen : screens) nav->Push(screen, false);
        nav->PopMultiple(count);
        EXPECT_EQ(Shown(), shown) << count;
        // The first character of shown is zero just for the empty text, the case where no screen
        // may be current.
        EXPECT_EQ(bool(nav->CurrentScreen()), *shown != 0);
        engine::DestroyNow(nav->object);
    }
}

TEST_F(NavigationManagerTest, BackKeyLeavesScreensThatWantIt) {
    auto nav = Start("1");
    nav->Push(screens[1], false);
    nav->TryToGoBack(); // it has no layer
    EXPECT_EQ(Shown(), "2");
    auto layer = screens[1]->Add<UILayer>();
    nav->TryToGoBack();
    EXPECT_EQ(Shown(), "2");
    layer->escToGoBack = true;
    nav->TryToGoBack();
    EXPECT_EQ(Shown(), "1");
}

TEST_F(NavigationManagerTest, TermsComeFirstUntilTheyAreAccepted) {
    // Keeps the callback instead of answering, so the test decides when and how the question is
    // answered.
    struct Terms : engine::Component, TermsOfServiceQuestion {
        std::function<void(bool)> answer;
        void Show(std::function<void(bool)> onComplete) override {
            answer = std::move(onComplete);
            NavigationManager::Instance()->Push(engine::Ref<engine::Component>(this), true);
        }
    };
    auto terms = screens[3]->Add<Terms>();
    engine::DestroyNow(Start("1", true)->object);
    EXPECT_EQ(Shown(), "4");
    // The manager is already destroyed here, and a refusal must still quit the app.
    terms->answer(false);
    EXPECT_TRUE(app.isQuitting);

    auto nav = Start("1", true);
    terms->answer(true);
    EXPECT_EQ(Shown(), "1");
    engine::DestroyNow(nav->object);
    // Emptied so that the last checks can tell whether Show() was called again.
    terms->answer = nullptr;
    ZVPlayerSettings::Instance().ReloadModel(); // as in the next run
    Start("1", true);
    EXPECT_FALSE(terms->answer); // not asked again
    EXPECT_EQ(Shown(), "1");
}

} // namespace
} // namespace game
