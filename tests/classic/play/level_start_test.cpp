/*
 * Starts levels in different ways and checks the state that play begins in: which tiles are shown,
 * which counters begin afresh, which level is chosen when no record is set, and how large the
 * camera's view is. Most tests lay a board with Play and read the shared board and game
 * afterwards. Those that go through several cases call Restart before each one, so that nothing of
 * the case before is left.
 */
#include "classic/board/slot_generator.h"
#include "classic/classic_board.h"
#include "classic/play/goal_counters.h"
#include "classic/play/level_result.h"
#include "classic/scene/game_scene.h"
#include "core/player/player_data.h"

using namespace classic;

namespace {

struct LevelStartTest : ClassicBoardTest {};

// Input waits for the first jelly to land, and only for that.
TEST_F(LevelStartTest, AJellyLevelOpensWithAndWithoutAFirstJelly) {
    // The second cell brings no jelly, so the wait for a first one has to end there as well.
    for (const char* cell : {":J", ":SAFE"}) {
        Restart();
        Play({.rows = {"GRB", "RGR", "BGB"},
              .cells = {{{0, 1}, cell}},
              .target = GoalTarget::Jelly,
              .goals = "J:9"});
        const bool hasJelly = std::string(cell) == ":J";
        const auto isSeen = [&](int x) { return At(x, 1)->object->Child("JellyLayer")->IsActive(); };
        Wait(3);
        Settle();
        EXPECT_TRUE(SlotJelly::isFirstJellyComplete());
        EXPECT_EQ(isSeen(0), hasJelly);
        // Row 1 is "RGR", and the R of row 2 comes down into its middle. The run covers x 0 to 2,
        // so jelly that was only at x 0 has to show at x 2 too.
        Swap(1, 2, Side::Bottom);
        Settle();
        Wait(1.5);
        EXPECT_EQ(isSeen(2), hasJelly) << "its run carries it on";
        EXPECT_EQ(game->MoveCount(), 29);
    }
}

TEST_F(LevelStartTest, ASecondStartKeepsNothingOfTheFirst) {
    Play({.rows = {"GRB", "RGR"},
          .cells = {{{0, 1}, ":BDE"}, {{1, 0}, "O5"}},
          .target = GoalTarget::CollectCracker,
          .goals = "N0O:2"});
    EXPECT_EQ(game->targetOreoMilkHeight, 1);
    // From here on the values are spoilt by hand, so that one the second start forgets to reset
    // shows up.
    game->canMakeOreoCracker = true;
    game->targetOreoMilkHeight = 7;
    board->CurrentMapIndex = 1;
    game->goals->createdBringDownCount = 5;
    game->result->currentBonusCoin = 400;
    game->StartProto(1);
    EXPECT_FALSE(game->canMakeOreoCracker);
    EXPECT_EQ(game->targetOreoMilkHeight, 1);
    EXPECT_EQ(game->goals->createdBringDownCount, 0);
    EXPECT_EQ(game->result->currentBonusCoin, 0);
    // A second start that added to the old count would end above 1.
    EXPECT_EQ(board->remainRescueFriendInBoard, 1);
}

TEST_F(LevelStartTest, WithoutARecordTheLevelOfThePlayerBegins) {
    Open({{.rows = {"RGB"}}});
    LoadLevels();
    // A player at level 7 gets level 7, and one who is past the last level gets level 1.
    for (auto [playersLevel, played] : {std::pair(7, 7), {MapData::LevelCount() + 1, 1}}) {
        game::PlayerData::Current().match3Data.level = playersLevel;
        // Without a record the scene has to choose one itself, which it has done after one frame.
        MapData::main() = nullptr;
        app->scenes.Active().root->NewChild("scene").Add<GameScene>();
        Frames(1);
        ASSERT_TRUE(MapData::main());
        EXPECT_EQ(MapData::main()->gid, played);
        EXPECT_GT(MapData::main()->collectBlocks[0].count, 0);
    }
}

TEST_F(LevelStartTest, TheBoardFitsEveryScreen) {
    EXPECT_FLOAT_EQ(GameCameraSetup::SizeFor(4.0f / 3), 400);
    EXPECT_FLOAT_EQ(GameCameraSetup::SizeFor(7.0f / 3), 325);
    // Below 4:3 the size grows as the screen narrows, here to about 533.
    EXPECT_FLOAT_EQ(GameCameraSetup::SizeFor(1), 400 * 4.0f / 3); // as wide as at 4:3
}

// With a tile under bags and factories, where no jelly comes.
TEST_F(LevelStartTest, JellyLevelsCanTryOutAnEmptyTile) {
    for (int look = 0; look <= 3; look++) {
        Restart();
        SlotJelly::jellyModeTileTestLogicIndex() = look;
        Play({.rows = {"GRB", "RGR", "BGB"},
              .cells = {{{2, 0}, "O6.2.1"}},
              .target = GoalTarget::Jelly,
              .goals = "J:9"});
        // Look 0 shows no tile, so its entry only fills the place.
        const char* layers[] = {"JellyLayer", "JellyLayer", "Obstacle_D_Blank", "Obstacle_pastrybag_tray"};
        auto shown = [&](int x, int y) {
            int count = 0;
            for (auto* child : At(x, y)->object->Children())
                count += child->name == layers[look] && child->IsActive();
            return count;
        };
        // The bool counts as 0 or 1, so a tile laid twice fails too.
        EXPECT_EQ(shown(2, 0), look > 0);
        EXPECT_EQ(shown(1, 0), 0);
    }
}

} // namespace
