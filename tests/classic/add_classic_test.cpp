/*
 * Plays the part of the board towards the classic mode: it calls levelPassed and leavingBoard by
 * hand and looks at what MapData and the AnimationController hold afterwards. AddClassic in the
 * fixture has to run before those calls.
 */
#include "classic/add_classic.h"
#include "classic/idle/animation_controller.h"
#include "classic/levels/map_data.h"
#include "core/run_fixture.h"
#include "match3/board/interfaces/board_listeners.h"

using namespace classic;

namespace {

struct AddClassicTest : RunTest {
    ZVMatch3::BoardListeners& board = ZVMatch3::BoardListeners::Instance();
    AddClassicTest() { AddClassic(); }
};

TEST_F(AddClassicTest, AWonLevelBringsTheNextOneWhateverTheTablesHold) {
    // No tables have been received yet, and the win must still bring a level.
    board.levelPassed(12);
    ASSERT_TRUE(MapData::main());
    EXPECT_TRUE(MapData::main()->isNewLevel);

    // Empty fields, bytes that are no text and a number too large for 32 bits: reading them must
    // neither throw nor stop the next level from coming.
    PacketGameLevelData level;
    level.gid = 12;
    level.game_mode = 99;
    level.collect_data = ",:,::,N1:99999999999,O";
    level.map_mode = "Prob,KeepShow,ReducingMoveCount";
    PacketGameMapData map;
    map.gid = 12;
    map.mid = 1;
    map.board_data = ",:,::,O8.,RAIL,N-,\xff\xfe,O13.:,R:RB99:RAIL99:TNx:RBN-1.:O8..:GS:G";
    map.drop = "GS|,GS|80=N1,80=,99=N1:N1,GS|80=:-";
    map.drop_block_prob = map.map_param = map.moving = map.road = map.rotation = "-,/:Tutorial:,,,";
    MapData::ReceiveServerGameData({level});
    MapData::ReceiveServerMapData({map});
    // Held across the second win, to show that the old data outlives the change.
    auto before = MapData::main();
    board.levelPassed(12);
    EXPECT_EQ(MapData::main()->gid, 12);
    EXPECT_FALSE(before->CurrentMapBoardData().IsExitPosition(0, 0)); // who plays it still has it
}

TEST_F(AddClassicTest, LeavingTheBoardClearsWhatWasToMove) {
    using enum AnimationController::IdleAnimationType;
    EXPECT_FALSE(engine::Find<AnimationController>());
    board.leavingBoard();
    auto animations = engine::Find<AnimationController>();
    ASSERT_TRUE(animations);
    animations->RegistAnimation(Crow, AnimationController::QueueType::Goal, 2, 0, 5);
    animations->RegistAnimation(Pause, AnimationController::QueueType::Goal, 1, 3, -1);
    // A reference to the queue itself, so the check after leaving sees it emptied.
    const auto& goals = animations->GetQueueByOrder(AnimationController::QueueType::Goal);
    EXPECT_FLOAT_EQ(goals[0].second->time, 21.534f);
    EXPECT_FLOAT_EQ(goals[1].second->time, 3);
    // Leaving again clears the queued goals and the crow, while the rainbow is in the loop.
    board.leavingBoard();
    EXPECT_TRUE(goals.empty());
    EXPECT_TRUE(animations->IsRegistedLoopAnimation(Rainbow));
    EXPECT_FALSE(animations->IsRegistedLoopAnimation(Crow));
}

} // namespace
