/*
 * Plays the classic board inside the whole game, each time from an emptied data folder, and checks
 * moves, lives, gems, boosters and the saved level. A test starts a level with Begin, sends steps
 * as text with Do and then reads the live singletons. Swipe and Tap turn places on the board into
 * screen coordinates through the camera, so the finger has to hit what it aims at. The waits
 * matter: effects, popups and new scenes need game time before their results can be read.
 */
#include <fmt/core.h>

#include "classic/board/board_manager.h"
#include "classic/board_at_rest.h"
#include "classic/boosters/booster.h"
#include "classic/hud/collect_block_view.h"
#include "classic/hud/level_hud.h"
#include "classic/hud/match3_game_ui.h"
#include "classic/levels/map_data.h"
#include "classic/pieces/chip.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "classic/play/level_result.h"
#include "classic/play/move_finder.h"
#include "core/popups/popup_system.h"
#include "engine/draw/camera.h"
#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/files.h"
#include "flow/lessons/tutorial_manager.h"
#include "flow/level/app_temp_data.h"
#include "game_fixture.h"
#include "match3/view/screen/pre_game_goal.h"

// The classic board as a game of its own, played by touch.
namespace {

using game::TutorialManager;

struct ClassicGameTest : GameTest {
    classic::GameMain& Board() { return *classic::GameMain::main(); }
    classic::Booster& Booster(Match3::BoosterType type) {
        return *classic::Match3GameUI::main()->GetBooster(type);
    }

    static std::vector<int> Pieces() { // by colour
        std::vector<int> ids;
        for (const auto& chip : classic::BoardManager::main()->Chips()) ids.push_back(chip->id);
        return ids;
    }

    void Tap(engine::Vec3 at) { Do("tap " + OnScreen(at)); }
    void Press(Match3::BoosterType type) { Tap(Booster(type).button->object->Position()); }
    // Turns a world position into the coordinates of a step. The camera counts y from the bottom,
    // the steps from the top of a screen 1080 high, so a y of 300 becomes 780.
    static std::string OnScreen(engine::Vec3 at) {
        at = engine::Camera::Main()->WorldToScreen(at);
        return fmt::format("{:.0f} {:.0f}", at.x, 1080 - at.y);
    }

    // With the finger; which one of the possible moves differs from turn to turn.
    void Swipe(int turn) {
        auto place = [](int x, int y) {
            return OnScreen(classic::BoardManager::main()->GetSlotPosition(x, y));
        };
        auto moves = Board().moves->FindMoves();
        ASSERT_FALSE(moves.empty());
        // The turn goes round the list: of 5 moves, turn 7 takes index 2. The check above has to
        // come first, since the remainder by a size of 0 is undefined.
        const classic::Move& move = moves[size_t(turn) % moves.size()];
        Do(fmt::format("drag {} {} 0.2", place(move.fromX, move.fromY), place(move.toX, move.toY)), "wait 4");
    }

    // Does what the lesson shows, as long as there is one.
    void Obey() {
        // Each pass waits up to 40 times 0.25, that is 10 seconds, for a task, and takes none as
        // the end of the lesson. Eight passes therefore cover at most seven steps, since the last
        // one must find nothing.
        for (int step = 0; step < 8; step++) {
            for (int i = 0; i < 40 && !TutorialManager::Instance()->CurrentTask(); i++) Do("wait 0.25");
            const game::TutorialTask* task = TutorialManager::Instance()->CurrentTask();
            if (!task) return;
            Do("wait 5"); // to read it
            if (auto* swipe = dynamic_cast<const game::MoveTask*>(task)) {
                // The start counts y from the bottom. One at (960, 400) is dragged from 960 680
                // down to 960 790 for Bottom, and left to 850 680 for another side.
                int x = int(swipe->startLocation.x), y = 1080 - int(swipe->startLocation.y);
                bool isDown = swipe->side == game::MoveTask::Side::Bottom;
                Do(fmt::format("drag {} {} {} {} 0.2", x, y, isDown ? x : x - 110, isDown ? y + 110 : y));
            } else if (auto* press = dynamic_cast<const game::PressButtonTask*>(task)) {
                Do("press " + press->triggerButton->object->name);
            } else {
                Do("tap 960 540");
            }
            Do("wait 0.5");
            // A task that was obeyed must have given way to the next one or to none; the same
            // pointer means that the touch didn't count. A failure here leaves only this helper,
            // and the calling test goes on.
            ASSERT_NE(TutorialManager::Instance()->CurrentTask(), task) << "it isn't content";
        }
        FAIL() << "it never ends";
    }
};

TEST_F(ClassicGameTest, EachLessonRunsToItsEnd) {
    using Match3::BoosterType;
    const std::pair<int, std::optional<BoosterType>> lessons[] = {{1, {}},
                                                                  {2, {}},
                                                                  {3, {}},
                                                                  {4, {}},
                                                                  {6, {}},
                                                                  {8, {}},
                                                                  {11, BoosterType::Hammer},
                                                                  {13, BoosterType::HBomb},
                                                                  {20, BoosterType::CandyPack},
                                                                  {22, {}},
                                                                  {29, {}}};
    for (auto [level, booster] : lessons) {
        SCOPED_TRACE(fmt::format("level {}", level));
        Begin("GameScene", level);
        int had = booster ? Player().match3Data.GetIngameBoosterCount(*booster) : 0;
        Do("wait 4");
        int moves = Board().MoveCount();
        ASSERT_TRUE(Board().isTutorial);
        Obey();
        Do("wait 6");
        EXPECT_FALSE(Board().isTutorial);
        EXPECT_TRUE(IsInReach("settings")) << "the lesson covers the board no longer";
        // A lesson with a booster costs no move, that of level 6 two and the others one: of 20
        // moves, 20, 18 or 19 would be left.
        EXPECT_EQ(Board().MoveCount(), moves - (booster ? 0 : level == 6 ? 2 : 1));
        if (booster) {
            EXPECT_EQ(Player().match3Data.GetIngameBoosterCount(*booster), had - 1);
            Do("scene GameScene", "wait 4");
            EXPECT_FALSE(Board().isTutorial) << "it would cost another one";
        }
        EXPECT_EQ(log.errors, 0) << log.text;
    }
}

TEST_F(ClassicGameTest, ASkippedLessonLeavesNoBoosterTaken) {
    Begin("GameScene", 11);
    Do("wait 6", "press trigger", "wait 3");
    const classic::Booster& hammer = Booster(Match3::BoosterType::Hammer);
    // The lesson must have the hammer selected by now, or the check after the skip would pass
    // without proving anything.
    ASSERT_TRUE(hammer.onSelect);
    Do("press skip");
    EXPECT_FALSE(hammer.onSelect);
    Do("wait 1");
    EXPECT_FALSE(TutorialManager::Instance()->CurrentTask() || Board().isTutorial);
    Do("press settings", "wait 1");
    EXPECT_TRUE(Popup::PopupSystem::Instance()->IsShowingPopup());
}

TEST_F(ClassicGameTest, ALessonWaitsUntilTheSettingsHaveClosed) {
    Begin("GameScene", 1);
    // The back key opens the settings before the first task has come. Two seconds later there must
    // still be none, and closing them lets it come.
    Do("wait 2.8", "key back", "wait 2");
    EXPECT_FALSE(TutorialManager::Instance()->CurrentTask());
    Do("press close", "wait 2");
    EXPECT_TRUE(TutorialManager::Instance()->CurrentTask());
}

TEST_F(ClassicGameTest, ALessonPointsAtTheSamePiecesWhenTheWindowChanges) {
    Begin("GameScene", 8);
    Do("wait 6");
    auto* swipe = dynamic_cast<const game::MoveTask*>(TutorialManager::Instance()->CurrentTask());
    ASSERT_TRUE(swipe && swipe->active);
    // Keeps the piece's place in the world, which a new window width doesn't move, so that its new
    // place on the screen can be worked out below.
    const engine::Vec3 piece = engine::Camera::Main()->ScreenToWorld({swipe->startLocation, 1});
    engine::Screen::Get().width = 1280;
    Do("wait 0.5");
    const engine::Vec3 now = engine::Camera::Main()->WorldToScreen(piece);
    EXPECT_NEAR(swipe->startLocation.x, now.x, 1);
    EXPECT_NEAR(swipe->startLocation.y, now.y, 1);
    // The steps still count in a width of 1920, so x is scaled by 1920 / 1280 = 1.5: 640 becomes
    // 960. The height is unchanged, and 1190 instead of 1080 ends the drag 110 lower.
    Do(fmt::format("drag {0:.0f} {1:.0f} {0:.0f} {2:.0f} 0.2", now.x * 1.5f, 1080 - now.y, 1190 - now.y),
       "wait 0.5");
    EXPECT_NE(TutorialManager::Instance()->CurrentTask(), swipe);
}

TEST_F(ClassicGameTest, BoostersAreUnlockedSavedAndPaidFor) {
    using Match3::BoosterType;
    Begin("GameScene", 10);
    Do("wait 6");
    Press(BoosterType::Hammer);
    EXPECT_FALSE(Booster(BoosterType::Hammer).onSelect) << "it comes at level 11";

    auto& player = Player();
    // One shuffle is saved and the gems pay for just one more, so three presses go through all
    // three outcomes.
    player.match3Data.ingameBooster[size_t(BoosterType::Shuffle)] = 1;
    player.gemCount = 10;
    const auto before = Pieces();
    for (int left : {10, 0, 0}) { // the saved one first, then gems, then nothing
        Press(BoosterType::Shuffle);
        Do("wait 4");
        EXPECT_EQ(player.match3Data.GetIngameBoosterCount(BoosterType::Shuffle), 0);
        EXPECT_EQ(player.gemCount, left);
    }
    EXPECT_NE(Pieces(), before);
    EXPECT_TRUE(Popup::PopupSystem::Instance()->IsShowingPopup()) << "more gems are for sale";
    EXPECT_EQ(Board().MoveCount(), 20);
}

// An offer that can't be paid brings nothing, not even a show.
TEST_F(ClassicGameTest, OnlyABoughtPackFliesIn) {
    using Match3::BoosterType;
    Begin("GameScene", 12);
    Do("wait 6");
    // A reference into the player's own vector, so it follows the purchase and the use below. It
    // holds only while that vector isn't resized.
    int& hammers = Player().match3Data.ingameBooster[size_t(BoosterType::Hammer)];
    hammers = 0;
    for (int gems : {59, 60}) {
        Player().gemCount = gems;
        Press(BoosterType::Hammer);
        Do("wait 1", "press buy", "wait 0.5");
        bool isBought = gems == 60;
        // Half a second after the purchase the pack is still in flight, so the count is 1, while
        // its 3 hammers already belong to the player.
        EXPECT_EQ(Board().busy->throwingMoveEffectCount, isBought);
        EXPECT_EQ(hammers, isBought ? 3 : 0);
        if (!isBought) Do("wait 1", "press close"); // more gems are for sale
        Do("wait 3");
    }
    EXPECT_EQ(Player().gemCount, 0);
    Press(BoosterType::Hammer);
    Do("wait 0.5");
    Tap(classic::BoardManager::main()->GetSlotPosition(4, 4));
    Do("wait 3");
    EXPECT_EQ(hammers, 2);
}

TEST_F(ClassicGameTest, MovesForAnAdComeAsTheLevelBegins) {
    Begin("GameScene", 5);
    Do("wait 6");
    const int moves = Board().MoveCount();
    // Set before the scene is loaded again, since the moves are given as a level starts. The plain
    // start above supplies the count to compare with.
    game::AppTempData::Instance().rewardMove3ByADStart = true;
    Do("scene GameScene", "wait 8");
    EXPECT_EQ(Board().MoveCount(), moves + 3);
    Swipe(0);
    EXPECT_EQ(Board().MoveCount(), moves + 2);
}

TEST_F(ClassicGameTest, WhoWantsNoMoreMovesHasLost) {
    Begin("GameScene", 5);
    Do("wait 6");
    Player().WinStreakCount = 3;
    int lives = Player().stamina.count;
    // Takes one off the goal, so that the 10 seen at the end can't be left over from this try.
    Board().goals->DecreaseCollect(classic::CollectBlockType::NormalOrange);
    Board().SetMoveCount(1);
    Swipe(0);
    // Running out of moves costs nothing yet, as the offer of more is still open. Closing it takes
    // the life and ends the streak.
    EXPECT_EQ(Player().stamina.count, lives);
    Do("press close", "wait 1");
    EXPECT_EQ(Player().stamina.count, lives - 1);
    EXPECT_EQ(Player().WinStreakCount, 0);
    const auto goals = engine::FindAll<ZVMatch3::PreGameDialogGoalsPrefab>();
    // Checked before the loop, which would pass on an empty list.
    ASSERT_EQ(goals.size(), 2u);
    for (const auto& goal : goals) EXPECT_EQ(goal->label->GetText(), "10") << "the next try begins anew";
}

TEST_F(ClassicGameTest, MovesThatArePaidForTooLateChangeNothing) {
    for (bool isWon : {false, true}) {
        Begin("GameScene", 5);
        Do("wait 6");
        Player().gemCount = 50;
        Board().SetMoveCount(1);
        Swipe(0);
        // A copy of the callback, so that it can still be called once its popup has closed, as a
        // late payment would.
        const auto accept = Popup::PopupSystem::Instance()->TopPopup()->acceptEvent;
        // In one run the offer is refused. In the other it is taken up and the level won: 0 + 5
        // moves, less one swipe, leaves 4.
        if (isWon) {
            Do("press continue", "wait 3");
            EXPECT_EQ(Board().MoveCount(), 5);
            Swipe(1);
            EXPECT_EQ(Board().MoveCount(), 4);
            Do("win", "wait 4", "press skip", "wait 2");
        } else {
            Do("press close", "wait 1");
        }
        accept(5);
        EXPECT_EQ(Board().busy->throwingMoveEffectCount, 0);
    }
}

TEST_F(ClassicGameTest, GivingUpCostsALifeAndTheLevelBeginsAnew) {
    Begin("GameScene", 5);
    Do("wait 6");
    const int lives = Player().stamina.count, moves = Board().MoveCount();
    // Spends a move first, so that the full count at the end shows a new start.
    Swipe(0);
    Do("press settings", "wait 1", "press replay", "wait 1", "press replay");
    EXPECT_FALSE(Board().IsPlaying()) << "it could still be lost, too";
    Do("wait 10");
    EXPECT_EQ(Player().stamina.count, lives - 1);
    EXPECT_EQ(Board().MoveCount(), moves);
    EXPECT_TRUE(Board().IsPlaying());
}

// It is built beside the first one.
TEST_F(ClassicGameTest, TheNextBoardIsInReachOfTheFinger) {
    Begin("GameScene", 29);
    Do("wait 6", "press skip");
    const auto& board = *classic::BoardManager::main();
    // Clearing the candy from every cell finishes the first map without play. The next loop gives
    // the change of maps up to 30 seconds.
    for (const auto& [key, slot] : board.slots) slot->RockCandyRemove();
    for (int i = 0; i < 30 && board.CurrentMapIndex == 0; i++) Do("wait 1");
    ASSERT_EQ(board.CurrentMapIndex, 1);
    Do("wait 6"); // milk flows in
    const int moves = Board().MoveCount();
    Swipe(0);
    EXPECT_EQ(Board().MoveCount(), moves - 1);
}

TEST_F(ClassicGameTest, PiecesAreSeenWhereTheyLie) {
    Begin("GameScene", 5);
    engine::Screen::Get().width = 480; // so it is quickly drawn
    engine::Screen::Get().height = 270;
    Do("wait 6");
    const auto piece = classic::BoardManager::main()->GetSlot(1, 4)->GetChip();
    const engine::Vec3 at = engine::Camera::Main()->WorldToScreen(piece->object->Position());
    const auto seen = [&] {
        Do("picture " + folder + "/board.png");
        // Here y isn't turned over: the picture is read in the coordinates that the camera gives.
        const engine::Color32 color = engine::ScreenPicture().At(int(at.x), int(at.y));
        return std::tuple(color.r, color.g, color.b);
    };
    // The pixel in the middle of the piece must change once the piece is hidden. Were it drawn
    // elsewhere, both pictures would agree there.
    const auto before = seen();
    piece->object->SetActive(false);
    EXPECT_NE(seen(), before);
}

// Bombs show themselves beside their cells and sound on and on.
TEST_F(ClassicGameTest, NothingOfASkippedBombIsLeft) {
    Begin("GameScene", 5);
    Do("wait 6");
    classic::BoardManager::main()->AddPowerup(4, 4, classic::Powerup::RainbowBomb);
    // With nothing left to collect in either count, the level is won without a swipe, and the show
    // that follows has the bomb to set off.
    Board().goals->countOfEachTargetCount.fill(0);
    Board().goals->countOfEachTargetCountPreValue.fill(0);
    for (int i = 0; i < 200 && !Board().IsLockDrop(); i++) Do("wait 0.1");
    Do("wait 0.2");
    // Without this the last check could pass on a board that had nothing to clear.
    ASSERT_TRUE(Board().IsLockDrop() && classic::IsAnythingLeft());
    Do("press skip");
    EXPECT_FALSE(classic::IsAnythingLeft());
}

TEST_F(ClassicGameTest, WithTheFruitSkinFruitsFall) {
    using classic::CollectBlockView;
    Begin("GameScene", 5);
    Player().match3Data.jewelPackId = "fruit";
    Do("scene GameScene", "wait 6");
    // Indexed by the id of a chip, so the ids on this board must lie between 0 and 5. Id 1 keeps
    // its classic picture.
    const char* const pictures[] = {"pieces/fruit/red",   "classic/piece_o",   "pieces/fruit/yellow",
                                    "pieces/fruit/green", "pieces/fruit/blue", "pieces/fruit/purple"};
    for (auto& chip : classic::BoardManager::main()->Chips())
        EXPECT_EQ(chip->object->InChildren<engine::SpriteRenderer>()->sprite,
                  engine::GetSprite(pictures[chip->id]));
    EXPECT_EQ(CollectBlockView::GetCollectSprite(classic::CollectBlockType::NormalRed, "N1"),
              engine::GetSprite(pictures[0]));
}

// Swipes until the level is won.
TEST_F(ClassicGameTest, LevelsFollowEachOther) {
    Begin("GameScene", 5);
    Do("wait 6");
    const auto hud = engine::FindAll<classic::LevelHud>()[0];
    for (int turn = 0; turn < 40 && !Board().isGameResult; turn++) {
        // Refilled each turn, so that up to 40 swipes can't use up the moves and each one must
        // show as 19.
        Board().SetMoveCount(20);
        Swipe(turn);
        EXPECT_EQ(Board().MoveCount(), 19);
        EXPECT_EQ(hud->TextMoveCount->GetText(), "19");
    }
    // The loop also ends after 40 turns without a win, and then the checks below would mean
    // nothing.
    ASSERT_TRUE(Board().goals->IsGameSuccess(false));
    EXPECT_EQ(Player().match3Data.level, 6);
    EXPECT_THAT(engine::ReadText(folder + "/analytics.jsonl").value_or(""),
                testing::HasSubstr("checkpoint_05"));
    Do("wait 20");
    EXPECT_TRUE(hud->bonusCoin->IsActive());
    EXPECT_EQ(hud->bonusCoinText->GetText(), std::to_string(Board().result->currentBonusCoin));
    Do("tap 960 1042", "wait 9");
    EXPECT_TRUE(IsInReach("skip")) << "at home the neighbours have something to say";
    Do("press skip", "wait 4");
    EXPECT_TRUE(TutorialManager::Instance()->CurrentTask());
    EXPECT_FALSE(IsInReach("skip")) << "only lessons of the board can be skipped";
    // No level is named here, so the board has to take the player's own, which is now 6.
    Do("scene Match3Game", "wait 6");
    EXPECT_EQ(classic::BoardManager::main()->level->gid, 6);
    EXPECT_TRUE(Board().IsPlaying());
    Do("win"); // as scripts do
    EXPECT_EQ(Player().match3Data.level, 7);
}

} // namespace
