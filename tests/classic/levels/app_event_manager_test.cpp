/*
 * Checks that InitGamePlay clears the counters of one level and stamps its start, while the
 * player's history, such as the fail streak read from the settings, stays.
 */
#include "classic/levels/app_event_manager.h"
#include "core/run_fixture.h"
#include "engine/settings_store.h"

using namespace classic;

namespace {

using AppEventManagerTest = RunTest;

TEST_F(AppEventManagerTest, ALevelBeginsAtZeroAndHistoryStays) {
    engine::Settings().SetInt("CountFailStreak", 3);
    engine::Settings().SetInt("OCC_TokenCountSwitch", 1);
    AppEventManager::Instance();
    AppEventTempBox& box = AppEventManager::m_TempBox();
    EXPECT_EQ(box.LevelCountForTokenTime, 1);
    box.UsedMoveCount = box.howManyMakeBlock5x1 = 4;
    box.didPlayerQuit = -1;
    box.SetTotalCollectCount(std::array{20, 0, 7});
    EXPECT_EQ(box.totalCollectCount, 27);
    // Moves the clock on, so that the start time can only match if InitGamePlay sets it afresh.
    Pass(60);
    box.InitGamePlay();
    EXPECT_EQ(box.UsedMoveCount + box.howManyMakeBlock5x1 + box.totalCollectCount, 0);
    EXPECT_EQ(box.dateTimeGameStart, now);
    EXPECT_EQ(box.didPlayerQuit, -1);
    EXPECT_EQ(box.countFailStreak, 3);
    EXPECT_TRUE(box.TokenCountSwitch);
}

} // namespace
