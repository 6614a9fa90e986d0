#include "core/inventory/player_inventory.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "flow/lessons/tutorial_manager.h"
#include "flow/level/popup_game_start.h"
#include "game_fixture.h"
#include "home/game_decor_controller.h"
#include "match3/board/levels/match3_stages_db.h"

namespace {

using game::PopupType;

// What a new player sees first at home, by somebody who touches nothing but the words and what is in a hole.
struct NewPlayer : GameTest {
    static bool IsLessonShown() {
        const auto view = game::TutorialManager::Instance()->tutorialView;
        return view->object->IsActive() && view->rim->object->IsActive();
    }
    void TouchWhatIsShown() {
        const auto view = game::TutorialManager::Instance()->tutorialView;
        if (IsLessonShown()) {
            const engine::Vec2 hole = view->rim->Rect().AnchoredPosition();
            return Do("tap " + std::to_string(960 + hole.x) + " " + std::to_string(540 - hole.y));
        }
        if (engine::Find<Decor::DialogueView>()) Do("tap 960 860");
    }
};

TEST_F(NewPlayer, IsLedToTheFirstLevel) {
    Begin(game::LoadSceneUtility::BrightnestSceneName);
    const int coins = Player().cointCount;
    const auto popups = Popup::PopupSystem::Instance();
    int touches = 0;
    for (; !popups->IsShowingPopup() && touches < 60; ++touches) {
        Do("wait 0.7");
        TouchWhatIsShown();
    }
    Do("wait 1");
    EXPECT_TRUE(engine::Find<game::PopupGameStart>()) << "stuck after " << touches << " touches";
    EXPECT_TRUE(IsInReach("play"));
    EXPECT_LT(Player().cointCount, coins);
    EXPECT_EQ(Player().brightnestData.GetCurrentUnlockedRoomData()->boughtItemData.size(), 1u);
}

TEST_F(NewPlayer, HearsWhyNothingCanBeBought) {
    Begin(game::LoadSceneUtility::BrightnestSceneName);
    Player().AddCoin(-Player().cointCount);
    const auto lessons = game::TutorialManager::Instance();
    for (int i = 0; i < 40 && lessons->CurrentTask(); ++i) {
        Do("wait 0.7");
        TouchWhatIsShown();
    }
    EXPECT_EQ(lessons->CurrentTask(), nullptr);
    Do("wait 1");
    EXPECT_FALSE(lessons->tutorialView->object->IsActive()); // nothing lies over what tells it
}

TEST_F(NewPlayer, LearnsEachStartBoosterOnce) {
    const std::string home = game::LoadSceneUtility::BrightnestSceneName;
    Begin(home);
    ZVMatch3::Match3StagesDB::Instance()->SetStagesPassed(14);
    game::PlayerInventory::Instance().SetOwned(ZVMatch3::BoosterType::DiscoBooster, 2);
    Do("scene " + home, "wait 1", "press play", "wait 2.5"); // not the first visit any more
    ASSERT_TRUE(IsLessonShown());
    TouchWhatIsShown();
    Do("wait 1");
    EXPECT_FALSE(IsLessonShown());
    EXPECT_TRUE(std::ranges::any_of(engine::FindAll<ZVMatch3::PreGameDialogBoosterPrefab>(),
                                    [](const auto& booster) { return booster->IsActive(); }));

    Do("press close", "wait 1", "press play", "wait 2.5");
    EXPECT_TRUE(engine::Find<game::PopupGameStart>());
    EXPECT_FALSE(IsLessonShown());
}

TEST_F(NewPlayer, MayLeaveInTheMiddleOfALesson) {
    const std::string home = game::LoadSceneUtility::BrightnestSceneName;
    Begin(home);
    for (int i = 0; i < 40 && !IsLessonShown(); ++i) {
        Do("wait 0.7");
        if (!IsLessonShown()) TouchWhatIsShown();
    }
    ASSERT_TRUE(IsLessonShown());
    Do("scene " + home, "wait 1");
    EXPECT_TRUE(IsInReach("play"));
    EXPECT_EQ(game::TutorialManager::Instance()->CurrentTask(), nullptr);
}

} // namespace
