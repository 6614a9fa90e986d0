#include <fmt/core.h>

#include "classic/board/board_manager.h"
#include "classic/boosters/booster.h"
#include "classic/hud/level_hud.h"
#include "classic/levels/map_data.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "classic/play/level_result.h"
#include "classic/play/move_finder.h"
#include "engine/draw/camera.h"
#include "flow/lessons/tutorial_manager.h"
#include "game_fixture.h"

// The classic board as a game of its own, played by touch.
namespace {

using game::TutorialManager;

struct ClassicGameTest : GameTest {
    classic::GameMain& Board() { return *classic::GameMain::main(); }

    // Does what the lesson shows, as long as there is one.
    void Obey() {
        for (int step = 0; step < 8; ++step) {
            for (int i = 0; i < 40 && !TutorialManager::Instance()->CurrentTask(); ++i) Do("wait 0.25");
            const game::TutorialTask* task = TutorialManager::Instance()->CurrentTask();
            if (!task) return;
            Do("wait 5"); // to read it
            if (auto* swipe = dynamic_cast<const game::MoveTask*>(task)) {
                int x = int(swipe->startLocation.x), y = 1080 - int(swipe->startLocation.y);
                bool isDown = swipe->side == game::MoveTask::Side::Bottom;
                Do(fmt::format("drag {} {} {} {} 0.2", x, y, isDown ? x : x - 110, isDown ? y + 110 : y));
            } else if (auto* press = dynamic_cast<const game::PressButtonTask*>(task)) {
                Do("press " + press->triggerButton->object->name);
            } else {
                Do("tap 960 540");
            }
            Do("wait 0.5");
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
        EXPECT_EQ(Board().MoveCount(), moves - (booster ? 0 : level == 6 ? 2 : 1));
        if (booster) EXPECT_EQ(Player().match3Data.GetIngameBoosterCount(*booster), had - 1);
        EXPECT_EQ(log.errors, 0) << log.text;
    }
}

TEST_F(ClassicGameTest, BoostersAreUnlockedSavedAndPaidFor) {
    using Match3::BoosterType;
    Begin("GameScene", 10);
    Do("wait 6");
    auto booster = [](BoosterType type) { return classic::Match3GameUI::main()->GetBooster(type); };
    booster(BoosterType::Hammer)->UseBooster(false);
    EXPECT_FALSE(booster(BoosterType::Hammer)->onSelect) << "it comes at level 11";

    auto& player = Player();
    player.match3Data.ingameBooster[size_t(BoosterType::Shuffle)] = 1;
    player.gemCount = 10;
    for (int left : {10, 0, 0}) { // the saved one first, then gems, then nothing
        booster(BoosterType::Shuffle)->UseBooster(false);
        Do("wait 4");
        EXPECT_EQ(player.match3Data.GetIngameBoosterCount(BoosterType::Shuffle), 0);
        EXPECT_EQ(player.gemCount, left);
    }
    EXPECT_EQ(Board().MoveCount(), 20);
}

// Swipes until the level is won.
TEST_F(ClassicGameTest, LevelsFollowEachOther) {
    Begin("GameScene", 5);
    Do("wait 6");
    auto place = [&](int x, int y) {
        engine::Vec3 at =
            engine::Camera::Main()->WorldToScreen(classic::BoardManager::main()->GetSlotPosition(x, y));
        return fmt::format("{:.0f} {:.0f}", at.x, 1080 - at.y);
    };
    for (int turn = 0; turn < 40 && !Board().isGameResult; ++turn) {
        Board().SetMoveCount(20);
        auto moves = Board().moves->FindMoves();
        ASSERT_FALSE(moves.empty());
        const classic::Move& move = moves[size_t(turn) % moves.size()];
        Do(fmt::format("drag {} {} 0.2", place(move.fromX, move.fromY), place(move.toX, move.toY)), "wait 4");
        EXPECT_EQ(Board().MoveCount(), 19);
    }
    ASSERT_TRUE(Board().goals->IsGameSuccess(false));
    EXPECT_EQ(Player().match3Data.level, 6);
    Do("wait 20", "tap 960 1042", "wait 9");
    EXPECT_TRUE(IsInReach("skip")) << "at home the neighbours have something to say";
    Do("scene Match3Game", "wait 6");
    EXPECT_EQ(classic::BoardManager::main()->level->gid, 6);
    EXPECT_TRUE(Board().IsPlaying());
}

} // namespace
