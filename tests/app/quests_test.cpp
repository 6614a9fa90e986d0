/*
 * Plays one level from the home and compares what the quests of the day and the collector have
 * counted with a count of its own. For that it wraps two board listeners, which keep working as
 * before while the test takes notes. After the win, the expected number of each quest is worked
 * out from its configuration.
 */
#include "events/quests/quest.h"
#include "game_fixture.h"
#include "match3/board/interfaces/board_listeners.h"
#include "match3/board/levels/match3_stages_db.h"

namespace {

// From the home through a level that is really played.
TEST_F(GameTest, ALevelCountsForTheQuestsOfTheDayAndForTheCollector) {
    Begin();
    ZVMatch3::Match3StagesDB::Instance()->SetStagesPassed(29);
    game::PlayerData& player = Player();
    player.collector.isIntroduce = true;
    player.brightnestData.unlockedRoomData = {
        {.roomId = 1, .boughtItemData = {{"c1_r2_big_tree_left"}}}}; // its lesson is over
    std::map<ZVMatch3::ChipType, int> made;
    auto& powerupCreated = ZVMatch3::BoardListeners::Instance().powerupCreated;
    // The capture copies the listener before it is replaced and calls it afterwards. Without that
    // call the game itself would count nothing.
    powerupCreated = [&made, count = powerupCreated](ZVMatch3::ChipType type) { made[type]++, count(type); };
    int pieces = 0;
    auto& chipHit = ZVMatch3::BoardListeners::Instance().chipHit;
    chipHit = [&, count = chipHit](const ZVMatch3::Chip& chip) {
        // The difference shows what the collector made of this hit; a chip it doesn't want adds 0.
        const int before = player.collector.itemCountTmp;
        count(chip);
        pieces += player.collector.itemCountTmp - before;
    };

    Do("wait 9", "press play", "wait 8", "press play", "wait 3", "press play", "wait 8", "win", "wait 12");
    EXPECT_GT(pieces, 0);
    EXPECT_EQ(player.collector.itemCount, pieces);
    ASSERT_EQ(player.questData.allQuest.size(), 10u);
    using Kind = game::QuestConfig::Kind;
    for (const auto& quest : player.questData.allQuest) {
        const game::QuestConfig& config = *quest->config;
        int expected = 0;
        if (config.kind == Kind::LevelFinish && config.targetRemainingMove == 0) expected = 1;
        // For a quest with two bomb types, of which 3 and 1 were made, the sum is 4, and a target
        // of 3 limits it to 3.
        for (ZVMatch3::ChipType type : config.bombTypes) expected += made[type];
        expected = std::min(expected, config.targetCount);
        // Quests for which nothing is expected are passed over, as they may count things that
        // aren't followed here.
        if (expected > 0) EXPECT_EQ(quest->currentCount, expected) << config.name;
    }
}

} // namespace
