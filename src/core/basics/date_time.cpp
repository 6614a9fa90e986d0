/*
 * Turns tick counts into calendar dates and back with std::chrono, by counting whole days from 1
 * January of the year 1. Day, Weekday and Midnight drop the part within the day, and Text prints
 * the date beside what TimeOfDay leaves.
 */
#include "core/basics/date_time.h"

#include <cmath>
#include <fmt/core.h>

namespace game {
namespace {

using Days = std::chrono::sys_days;

constexpr int64_t TicksPerDay = 86400 * engine::TicksPerSecond;
constexpr Days FirstDay = std::chrono::year{1} / 1 / 1;

// Holds for ticks from 0 up: division rounds toward zero, so -1 would still land on the first day.
Days DayOf(DateTime time) { return FirstDay + std::chrono::days(time.ticks / TicksPerDay); }

} // namespace

TimeSpan TimeSpan::FromSeconds(double seconds) {
    return {int64_t(std::llround(seconds * engine::TicksPerSecond))};
}

DateTime DateTime::On(int year, int month, int day, int hour, int minute, int second) {
    const Days date = std::chrono::year{year} / month / day;
    // 60LL makes the seconds 64 bits wide before the multiplication: a full day is 864 billion
    // ticks.
    return {(date - FirstDay).count() * TicksPerDay +
            ((hour * 60 + minute) * 60LL + second) * engine::TicksPerSecond};
}

std::chrono::year_month_day DateTime::Day() const { return DayOf(*this); }
std::chrono::weekday DateTime::Weekday() const { return std::chrono::weekday(DayOf(*this)); }
DateTime DateTime::Midnight() const { return {ticks - ticks % TicksPerDay}; }

std::string DateTime::Text() const {
    const auto day = Day();
    const TimeSpan time = TimeOfDay();
    return fmt::format("{:04}-{:02}-{:02} {:02}:{:02}:{:02}", int(day.year()), unsigned(day.month()),
                       unsigned(day.day()), time.Hours(), time.Minutes(), time.Seconds());
}

} // namespace game
