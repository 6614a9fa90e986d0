/*
 * Follows a new player through the lessons and dialogues of the home up to the first level, the
 * second room and the start boosters. The helpers of NewPlayer read from the scene whether a
 * lesson or a dialogue is shown and touch just that. Most tests set the player's progress directly
 * and then restart or load the home again, since that is when it decides what to show. Waits are
 * part of each test, as lessons come with a delay.
 */
#include "core/inventory/player_inventory.h"
#include "core/player/model.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "flow/lessons/tutorial_manager.h"
#include "flow/level/popup_game_start.h"
#include "game_fixture.h"
#include "home/game_decor_controller.h"
#include "home/room_reward.h"
#include "match3/board/levels/match3_stages_db.h"

namespace {

const std::string home = game::LoadSceneUtility::BrightnestSceneName;

// What a new player sees first at home, by somebody who touches nothing but the words and what is in a hole.
struct NewPlayer : GameTest {
    static bool IsLessonShown() {
        const auto view = game::TutorialManager::Instance()->tutorialView;
        // Both must be active: the view may be there without a rim, and then there is no hole to
        // touch.
        return view->object->IsActive() && view->rim->object->IsActive();
    }
    static bool IsSomebodySpeaking() {
        return engine::Find<Decor::DialogueController>()->IsShowingDialogue();
    }
    void TouchWhatIsShown() {
        const auto view = game::TutorialManager::Instance()->tutorialView;
        if (IsLessonShown()) {
            // The hole's place is counted from the middle of a 1920 x 1080 screen with y upwards,
            // a tap's from the top left with y downwards. A hole at (100, 200) is tapped at 1060
            // 340.
            const engine::Vec2 hole = view->rim->Rect().AnchoredPosition();
            return Do("tap " + std::to_string(960 + hole.x) + " " + std::to_string(540 - hole.y));
        }
        if (engine::Find<Decor::DialogueView>()) Do("tap 960 860");
    }
    // Each step of a lesson is interrupted as it comes for the first time. Returns how many came.
    size_t PlayUntilALevelIsOffered(const std::vector<std::string>& interruption = {}) {
        std::set<std::string> met;
        for (int touches = 0; !engine::Find<game::PopupGameStart>(); touches++) {
            // Keeps a lesson that never ends from hanging the test.
            if (touches == 120)
                throw std::runtime_error("stuck after " + std::to_string(met.size()) + " steps");
            Do("wait 0.7");
            const auto words = game::TutorialManager::Instance()->tutorialView->tutorialText;
            // A step is known by its words. On first sight it is interrupted instead of touched,
            // and touched in a later round if it is still there. The insertion stands before the
            // check for an interruption, so that steps are counted without one too.
            if (IsLessonShown() && met.insert(words->GetText()).second && !interruption.empty())
                for (const std::string& step : interruption) Do(step);
            else
                TouchWhatIsShown();
        }
        Do("wait 1");
        return met.size();
    }
    // As if that had been played long ago.
    static void BuyInTheFirstRoom(size_t count = SIZE_MAX) {
        // Things are unlocked in the order of the list. With a count of 2 the third comparison is
        // 0 > 0, which ends the loop; the default is more than any room holds.
        for (const auto& item : game::Model::Instance().playRoomData.items)
            if (count-- > 0)
                item->unlocked = true;
            else
                break;
        // The callers restart or load the scene next, so the purchases are written first.
        game::Model::Instance().Save();
    }
};

TEST_F(NewPlayer, IsLedToTheFirstLevel) {
    struct Case {
        std::vector<std::string> interruption;
        size_t steps = 6;
    };
    // Every way of interrupting must lead to the same end: the level offered, coins spent and
    // exactly one thing bought. Only the number of steps met on the way differs.
    for (const Case& c : {
             Case{{}},
             Case{{"key back", "wait 1", "press resume"}},
             Case{{"pause", "wait 60", "resume"}},
             Case{{"restart"}, 5}, // what is paid for needs no "keep" any more
             Case{{"scene " + home}, 5},
         }) {
        SCOPED_TRACE(c.interruption.empty() ? "nothing" : c.interruption[0]);
        Begin(home);
        const int coins = Player().cointCount;
        EXPECT_EQ(PlayUntilALevelIsOffered(c.interruption), c.steps);
        EXPECT_TRUE(IsInReach("play"));
        EXPECT_LT(Player().cointCount, coins);
        EXPECT_EQ(Player().brightnestData.GetCurrentUnlockedRoomData()->boughtItemData.size(), 1u);
    }
}

TEST_F(NewPlayer, HearsWhereCoinsComeFromIfThereAreNone) {
    Begin(home);
    // Takes away precisely what there is, leaving 0 coins.
    Player().AddCoin(-Player().cointCount);
    EXPECT_EQ(PlayUntilALevelIsOffered(), 2u);
}

TEST_F(NewPlayer, HearsTheFirstWordsInEachRoomOnce) {
    Begin(home);
    for (int room = 1; room <= 3; room++) {
        SCOPED_TRACE(room);
        // The player's data and the loaded room are set to the same number, so that both agree
        // when the scene loads.
        Player().brightnestData.SetUnlockRoom(room);
        game::Model::Instance().playRoomData.id = room;
        Do("scene " + home, "wait 2.5");
        EXPECT_TRUE(IsSomebodySpeaking());
        Do("pause", "restart", "wait 2.5");
        EXPECT_TRUE(IsSomebodySpeaking()) << "not yet to the end";
        // Skipping counts as having heard it all, and the restart shows that this was kept.
        Do("press skip", "restart", "wait 2.5");
        EXPECT_FALSE(IsSomebodySpeaking());
    }
}

TEST_F(NewPlayer, IsLedToTheSecondRoomUntilItWasSeen) {
    Begin(home);
    Do("wait 1");
    Player().match3Data.level = 15;
    BuyInTheFirstRoom();
    Do("restart", "wait 1"); // unlocks it
    Do("restart", "wait 1");
    ASSERT_TRUE(IsLessonShown());
    // One counted visit is the only change before the scene is loaded again, so it alone must end
    // the lesson.
    Player().brightnestData.GetUnlockedRoomData(2)->enterTimeCount = 1;
    Do("scene " + home, "wait 1");
    EXPECT_FALSE(IsLessonShown());
}

TEST_F(NewPlayer, IsLedToTheSecondRoomBeforeAnythingGreets) {
    now = game::DateTime::On(2026, 12, 20, 12);
    Begin(home, 30);
    // Nine things are given here, and the house is bought by hand below, so that the lesson has to
    // follow a purchase made in play.
    BuyInTheFirstRoom(9);
    Player().AddCoin(1000);
    game::Model::Instance().Save();
    Do("restart", "wait 0.7");
    TapThing("c1_r2_house");
    Do("wait 0.8", "press item info", "wait 2", "press keep", "wait 2.5", "press skip", "wait 22",
       "tap 960 900", "wait 4");
    EXPECT_TRUE(IsLessonShown());
    EXPECT_FALSE(Popup::PopupSystem::Instance()->IsShowingPopup());
}

// Here the back key's question, as the reward disappears.
TEST_F(NewPlayer, IsLedOnOnceAPopupThatCameFirstHasClosed) {
    Begin(home, 15);
    Decor::RoomReward::Owe(1);
    BuyInTheFirstRoom();
    Do("restart", "wait 1.5", "tap 960 900", "key back", "wait 2");
    // The lesson holds back while the question is open, and comes by itself once "resume" has
    // closed it, without another visit.
    EXPECT_FALSE(IsLessonShown());
    Do("press resume", "wait 2");
    EXPECT_TRUE(IsLessonShown());
}

TEST_F(NewPlayer, LearnsEachStartBoosterOnce) {
    Begin(home);
    ZVMatch3::Match3StagesDB::Instance()->SetStagesPassed(14);
    game::PlayerInventory::Instance().SetOwned(ZVMatch3::BoosterType::DiscoBooster, 2);
    // One thing bought is enough to get past the first lesson, which would otherwise come before
    // this one.
    BuyInTheFirstRoom(1);
    Do("scene " + home, "wait 1", "press play", "wait 2.5");
    ASSERT_TRUE(IsLessonShown());
    TouchWhatIsShown();
    Do("wait 1");
    EXPECT_FALSE(IsLessonShown());
    // The touch in the hole did more than close the lesson: it left a booster switched on.
    EXPECT_TRUE(std::ranges::any_of(engine::FindAll<ZVMatch3::PreGameDialogBoosterPrefab>(),
                                    [](const auto& booster) { return booster->IsActive(); }));

    Do("press close", "wait 1", "press play", "wait 2.5");
    // Checked first, because a lesson missing from a pop-up that never opened would prove nothing.
    EXPECT_TRUE(engine::Find<game::PopupGameStart>());
    EXPECT_FALSE(IsLessonShown());
}

} // namespace
