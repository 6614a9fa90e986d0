/*
 * Checks that DateTimeUtility reads dates in several notations as the same moment, gives zero
 * ticks for text it can't read, and writes seconds as countdowns.
 */
#include "core/run_fixture.h"

using namespace game;

namespace {

TEST(DateTimeTest, ReadsWhatAnyDeviceWrote) {
    DateTime evening = DateTime::On(2026, 12, 22, 18, 4, 5);
    EXPECT_EQ(evening.Text(), "2026-12-22 18:04:05");
    for (const char* text : {"2026-12-22 18:04:05", "2026-12-22T18:04:05Z", "12/22/2026 6:04:05 PM",
                             "22/12/2026 18:04:05", "22.12.2026 18:04:05", "2026/12/22 18:04:05"})
        EXPECT_EQ(DateTimeUtility::Get(text), evening) << text;
    EXPECT_EQ(DateTimeUtility::Get("2026-12-22 00:30:05"), DateTime::On(2026, 12, 22, 0, 30, 5));
    // With dots the day comes first, so 3.2.2026 is 3 February. The slashed text with AM below
    // puts the month first and names the same day, its 12 AM being midnight.
    EXPECT_EQ(DateTimeUtility::Get("3.2.2026"), DateTime::On(2026, 2, 3));
    EXPECT_EQ(DateTimeUtility::Get("2/3/2026 12:00:00 AM"), DateTime::On(2026, 2, 3));
    EXPECT_EQ(DateTimeUtility::Get("9/30/2026 12:05:00 PM"), DateTime::On(2026, 9, 30, 12, 5));
    for (const char* text : {"", "soon", "2026-13-40", "99999999999-1-1", "2026-01-01 25:00:00"})
        EXPECT_EQ(DateTimeUtility::Get(text).ticks, 0) << text;
}

TEST(DateTimeTest, WritesCountdowns) {
    EXPECT_EQ(DateTimeUtility::ToMinuteSecond(0), "00:00");
    EXPECT_EQ(DateTimeUtility::ToMinuteSecond(65), "01:05");
    EXPECT_EQ(DateTimeUtility::ToMinuteSecond(6000), "100:00");
    EXPECT_EQ(DateTimeUtility::ToHourMinuteSecond(3725), "01:02:05");
    EXPECT_EQ(DateTimeUtility::ToDayHour(129600), "1d:12h");
    EXPECT_EQ(DateTimeUtility::ToDayHour(18000), "00d:05h");
    // Parts of an hour are dropped: 86399 seconds is one short of a day and still shows 23h.
    EXPECT_EQ(DateTimeUtility::ToDayHour(86399), "00d:23h");
}

} // namespace
