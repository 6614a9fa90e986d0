/*
 * Checks how scenes are changed behind the loading screen. The registered scenes and the actions
 * around a load all write to one list, events, so its order shows what ran when. The tests ask for
 * a change by LoadSceneUtility, let time pass and compare the list, the cover and the scene names.
 */
#include "core/scenes/load_scene.h"
#include "core/screen_fixture.h"
#include "core/sound/audio_manager.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct SceneChangeTest : ScreenTest {
    SceneChangeTest() {
        for (const std::string& name :
             {LoadSceneUtility::BrightnestSceneName, LoadSceneUtility::Match3SceneName})
            app->scenes.Register(name, [this, name](engine::Builder&) { events.push_back(name); });
        screen = LoadSceneManager::Instance()->loadingScreenController;
    }
    // The tip that is to be seen, -1 if there is none.
    int Tip() const {
        // An active tip with an alpha of 0.5 or less is passed over, so one that has faded out
        // does not count.
        for (size_t i = 0; i < screen->tipPack.size(); i++)
            if (screen->tipPack[i]->object->IsActive() && screen->tipPack[i]->alpha > 0.5f) return int(i);
        return -1;
    }
    bool IsCovered() const { return screen->object->IsActive(); }
    std::function<void()> Note(const std::string& event) {
        // The name is copied into the action, which runs long after the argument may be gone.
        return [this, event] { events.push_back(event); };
    }

    engine::Ref<LoadingScreenController> screen;
    std::vector<std::string> events;
};

TEST_F(SceneChangeTest, EachChangeShowsTheNextTipAndRunsItsActionsAroundTheLoad) {
    EXPECT_EQ(LoadSceneUtility::CurrentSceneName(), "");
    EXPECT_FALSE(IsCovered());
    std::vector<int> tips;
    for (int i = 0; i < 4; i++) {
        LoadSceneUtility::LoadScene(LoadSceneUtility::Match3SceneName, Note("before"), Note("after"));
        // The name is that of the scene asked for, even before the load has run.
        EXPECT_EQ(LoadSceneUtility::CurrentSceneName(), "Match3Game");
        EXPECT_TRUE(LoadSceneUtility::IsSceneChanging());
        // This stops 0.05 s before the drop ends: until the screen is covered, not even the
        // "before" action may run.
        Run(screen->dropDuration - 0.05);
        EXPECT_THAT(events, IsEmpty());
        Run(0.1);
        tips.push_back(Tip());
        EXPECT_THAT(events, ElementsAre("before", "Match3Game"));
        Run(0.5);
        EXPECT_THAT(events, ElementsAre("before", "Match3Game", "after"));
        // The change counts as done once "after" has run, while the screen has yet to lift.
        EXPECT_FALSE(LoadSceneUtility::IsSceneChanging());
        EXPECT_TRUE(IsCovered());
        Run(screen->liftDuration);
        EXPECT_FALSE(IsCovered());
        events.clear();
    }
    // The tips go round, so the fourth change shows the first one again.
    EXPECT_THAT(tips, ElementsAre(0, 1, 2, 0));
    EXPECT_EQ(app->scenes.Active().name, "Match3Game");
}

TEST_F(SceneChangeTest, AChangeDuringAnotherOneFollowsIt) {
    LoadSceneUtility::LoadScene("Match3Game", Note("before 1"), Note("after 1"));
    Run(0.3);
    // This request has to wait for the whole first change: even "after 1" comes ahead of "before
    // 2".
    LoadSceneUtility::LoadScene("BrightnestScene", Note("before 2"), Note("after 2"));
    Run(4);
    EXPECT_THAT(events,
                ElementsAre("before 1", "Match3Game", "after 1", "before 2", "BrightnestScene", "after 2"));
    EXPECT_FALSE(IsCovered());
    LoadSceneUtility::ReloadCurrentScene();
    Run(2);
    EXPECT_EQ(events.back(), "BrightnestScene");
    // Six events came from the two changes and one from the reload, which does not repeat the
    // earlier actions.
    EXPECT_EQ(events.size(), 7);
}

TEST_F(SceneChangeTest, AChangeGivesBackMemoryUnlessItIsToldNotTo) {
    for (bool givesBack : {false, true}) {
        // A weak pointer does not keep the text alive, so it expires as soon as the resources let
        // go of it.
        const std::weak_ptr<std::string> text = engine::Resources::Load<std::string>("language");
        screen->triggerGarbageCollector = givesBack;
        LoadSceneUtility::LoadScene("Match3Game");
        Run(2);
        EXPECT_EQ(text.expired(), givesBack);
    }
}

TEST_F(SceneChangeTest, TheGameStaysWhereItIsIfThereIsNoSuchScene) {
    LoadSceneUtility::LoadScene("Match3Game");
    Run(2);
    LoadSceneUtility::LoadScene("Nowhere", nullptr, Note("after"));
    Run(2);
    EXPECT_TRUE(log.Has("There is no scene Nowhere"));
    EXPECT_FALSE(IsCovered());
    EXPECT_EQ(app->scenes.Active().name, "Match3Game");
    EXPECT_EQ(LoadSceneUtility::CurrentSceneName(), "Match3Game");
    // The failed load adds nothing, and its "after" action is not run.
    EXPECT_THAT(events, ElementsAre("Match3Game"));

    LoadSceneUtility::LoadScene("Nowhere");
    LoadSceneUtility::LoadScene("BrightnestScene");
    // The failure of the first request happens during these 4 s and must not set the name back to
    // Match3Game, as the second request still stands.
    for (int i = 0; i < 40; i++) {
        EXPECT_EQ(LoadSceneUtility::CurrentSceneName(), "BrightnestScene");
        Run(0.1);
    }
}

TEST_F(SceneChangeTest, TouchesDontReachTheOldSceneAnyMore) {
    int presses = 0;
    Build().Button({.picture = "ui/button_green"}).OnClick([&] { presses++; });
    Tap({0, 0});
    LoadSceneUtility::LoadScene("Match3Game");
    app->Frame();
    Tap({0, 0});
    EXPECT_EQ(presses, 1);
}

TEST_F(SceneChangeTest, AFailingActionOrNoTipsDontStopTheChange) {
    screen->tipPack.clear();
    screen->dropDuration = 0.1f;
    // The exception ends up in the log, and both the load and "after" still follow.
    LoadSceneUtility::LoadScene("Match3Game", [] { throw std::runtime_error("no save"); }, Note("after"));
    Run(2);
    EXPECT_TRUE(log.Has("no save"));
    EXPECT_THAT(events, ElementsAre("Match3Game", "after"));
    EXPECT_FALSE(IsCovered());
}

} // namespace
