/*
 * Checks on the player's saved data from which level each event has its button at home, and that
 * asking for the collector's button also ends a pause that has run out.
 */
#include "events/events_fixture.h"
#include "rewards/features.h"

using namespace game;
using enum Feature;

namespace {

struct EventFeatures : EventsTest {};

TEST_F(EventFeatures, HaveTheirButtonsAtHomeFromTheirLevelsOn) {
    for (const auto& [feature, level] : {std::pair(FreeGemAds, 3),
                                         {DailyBonus, 4},
                                         {Spin, 5},
                                         {DailyQuest, 5},
                                         {SlotMachine, 6},
                                         {Collector, 10}}) {
        // One level below and the level itself pin the limit from both sides.
        Player().match3Data.level = level - 1;
        EXPECT_FALSE(Features(feature).HasButton()) << level;
        Player().match3Data.level = level;
        EXPECT_TRUE(Features(feature).HasButton()) << level;
    }
}

TEST_F(EventFeatures, AtHomeTheCollectorsPauseIsOverAtOnce) {
    Player().match3Data.level = 10;
    Player().collector.collectorExpiredTime = now.AddSeconds(-60).Text();
    // The order matters: the pause ended a minute ago, yet it holds until HasButton() is asked,
    // which changes the answer of the last line.
    EXPECT_FALSE(Features(Collector).Available());
    EXPECT_TRUE(Features(Collector).HasButton());
    EXPECT_TRUE(Features(Collector).Available());
}

} // namespace
