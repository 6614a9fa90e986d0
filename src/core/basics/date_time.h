#pragma once

#include <chrono>
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/clock.h"

namespace game {

// A length of time, in ticks of 100 nanoseconds.
struct TimeSpan {
    int64_t ticks = 0;

    static TimeSpan FromSeconds(double seconds);
    static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

    double TotalSeconds() const { return double(ticks) / engine::TicksPerSecond; }
    int64_t WholeSeconds() const { return ticks / engine::TicksPerSecond; }
    // Its parts: whole days, and what is left within the day, the hour and the minute.
    int64_t Days() const { return WholeSeconds() / 86400; }
    int Hours() const { return int(WholeSeconds() / 3600 % 24); }
    int Minutes() const { return int(WholeSeconds() / 60 % 60); }
    int Seconds() const { return int(WholeSeconds() % 60); }

    auto operator<=>(const TimeSpan&) const = default;
    TimeSpan operator+(TimeSpan o) const { return {ticks + o.ticks}; }
    TimeSpan operator-(TimeSpan o) const { return {ticks - o.ticks}; }
};

// A moment on a calendar, local or UTC as its source says, in ticks since the start of the year 1.
struct DateTime {
    int64_t ticks = 0;

    static DateTime On(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

    std::chrono::year_month_day Day() const;
    std::chrono::weekday Weekday() const;
    DateTime Midnight() const; // at the start of its day
    TimeSpan TimeOfDay() const { return *this - Midnight(); }

    // As saves keep it: "2026-12-22 18:40:05". DateTimeUtility::Get reads it back.
    std::string Text() const;

    auto operator<=>(const DateTime&) const = default;
    DateTime operator+(TimeSpan span) const { return {ticks + span.ticks}; }
    DateTime operator-(TimeSpan span) const { return {ticks - span.ticks}; }
    TimeSpan operator-(DateTime o) const { return {ticks - o.ticks}; }
    DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
    DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
};

} // namespace game
