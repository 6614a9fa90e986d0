/*
 * Decides from the clock, the player's level and the stored purchases whether a pack is on sale,
 * and counts the seconds to its end. Within a pack both answers must use the same clock, UTC or
 * the device's, and the same end. Only the starter's functions write to the player's data.
 */
#include "shop/packs/pack_utilities.h"

#include "core/player/player_data.h"

namespace game {

using DateTimeUtility::GetNow;
using DateTimeUtility::GetUtcNow;
using std::chrono::year_month_day;

namespace {

int Level() { return PlayerData::Current().match3Data.level; }
float SecondsFrom(DateTime now, DateTime until) { return float((until - now).TotalSeconds()); }
int YearOf(DateTime time) { return int(time.Day().year()); }

} // namespace

// ---- starter

bool StarterPackUtility::Available() {
    return Level() >= match3LevelToShow && !PlayerData::Current().purchasedStartPack;
}

// Asking can write: once the stored day has run out, this saves a new end, 86400 seconds from now,
// and returns 86400. Available doesn't look at this time, so the end of a day doesn't end the
// offer.
int StarterPackUtility::GetRemainingTimeInSeconds() {
    const float left = DateTimeUtility::SecondsUntil(PlayerData::Current().starterPackExpiredTime,
                                                     GetUtcNow(), expiredDuration);
    if (left > 0) return int(left);
    SaveExpireTime();
    return expiredDuration;
}

void StarterPackUtility::SaveExpireTime() {
    PlayerData::Current().starterPackExpiredTime = GetUtcNow().AddSeconds(expiredDuration).Text();
}

void StarterPackUtility::ResetExpireTime() { PlayerData::Current().starterPackExpiredTime.clear(); }

// ---- weekly

bool WeeklyPackUtility::Available() {
    const unsigned day = GetUtcNow().Weekday().iso_encoding(); // 5 to 7: Friday to Sunday
    return day >= 5 && PlayerData::Current().weeklyPackPurchaseNo != GetWeekOfYear() &&
           Level() >= match3LevelToShow;
}

int WeeklyPackUtility::GetWeekOfYear(DateTime utc) {
    const DateTime newYear = DateTime::On(YearOf(utc), 1, 1);
    const int daysBefore = int(newYear.Weekday().iso_encoding()) - 1; // of the first week, in the old year
    // 1 January 2025 is a Wednesday, so daysBefore is 2: Sunday the 5th gives (4 + 2) / 7 + 1 = 1,
    // and Monday the 6th (5 + 2) / 7 + 1 = 2.
    return int((utc - newYear).Days() + daysBefore) / 7 + 1;
}

int WeeklyPackUtility::WeekOfOffer(DateTime paid) {
    const int day = int(paid.Weekday().iso_encoding());
    // A payment on Tuesday, 7 January 2025 goes back two days to Sunday the 5th, which is week 1.
    // Noted as week 2 it would hide the pack on the coming weekend.
    return GetWeekOfYear(day < 5 ? paid.AddDays(-day) : paid); // until Thursday it is last Sunday's
}

float WeeklyPackUtility::GetRemainingTimeInSeconds() {
    const DateTime now = GetUtcNow();
    // Monday's midnight: three days on from Friday's, one from Sunday's.
    return SecondsFrom(now, now.Midnight().AddDays(8 - int(now.Weekday().iso_encoding())));
}

// ---- monthly

bool MonthlyPackUtility::Available() {
    return unsigned(GetUtcNow().Day().day()) >= 20 &&
           PlayerData::Current().monthlyPackPurchaseNo != GetMonthOfYear() && Level() >= match3LevelToShow;
}

int MonthlyPackUtility::GetMonthOfYear(DateTime utc) { return int(unsigned(utc.Day().month())); }

// Going back 19 days turns the 20th into the 1st, while an earlier day lands in the month before:
// 2 March 2025 becomes 11 February, so 2.
int MonthlyPackUtility::MonthOfOffer(DateTime paid) { return GetMonthOfYear(paid.AddDays(-19)); }

float MonthlyPackUtility::GetRemainingTimeInSeconds() {
    const DateTime now = GetUtcNow();
    // From 31 January this is 31 February, which doesn't exist, but only year and month are used.
    // From December it moves on to the next year.
    const year_month_day next = now.Day() + std::chrono::months(1);
    return SecondsFrom(now, DateTime::On(int(next.year()), int(unsigned(next.month())), 1));
}

// ---- Halloween

int HalloweenPackUtility::GetYearOfYear() { return YearOf(GetNow()); }

bool HalloweenPackUtility::Available() {
    const int year = GetYearOfYear();
    // The sale closes at the start of 5 November. GetRemainingTimeInSeconds counts to the same
    // date, so change both together.
    return GetNow() >= DateTime::On(year, 10, 21) && GetNow() <= DateTime::On(year, 11, 5) &&
           PlayerData::Current().halloweenPackPurchaseNo != year && Level() >= match3LevelToShow;
}

float HalloweenPackUtility::GetRemainingTimeInSeconds() {
    return SecondsFrom(GetNow(), DateTime::On(GetYearOfYear(), 11, 5));
}

// ---- Christmas

int ChristmasPackUtility::GetYearOfYear() {
    const year_month_day today = GetNow().Day();
    // 10 January 2026 gives 2025, whose season runs from 20 November 2025 to 15 January 2026. With
    // the plain year the sale would stop at New Year.
    return int(today.year()) - (today.month() <= std::chrono::February ? 1 : 0);
}

bool ChristmasPackUtility::Available() {
    const int year = GetYearOfYear();
    const DateTime start = DateTime::On(year, 11, 20), end = DateTime::On(year + 1, 1, 15);
    const auto isInSeason = [&](DateTime time) { return time >= start && time <= end; };
    return isInSeason(GetNow()) &&
           !isInSeason(DateTimeUtility::Get(PlayerData::Current().christmasPackPurchaseTime)) &&
           Level() >= match3LevelToShow;
}

float ChristmasPackUtility::GetRemainingTimeInSeconds() {
    return SecondsFrom(GetNow(), DateTime::On(GetYearOfYear() + 1, 1, 15));
}

} // namespace game
