/*
 * Reads the app's clock, parses stored times and formats countdowns. Get takes the runs of digits
 * that NumbersOf finds, settles the order of year, month and day, and gives DateTime{} unless they
 * form a real date and time. SecondsUntil builds on Get, so with a present-day `now` an unreadable
 * text counts as long past and yields 0. ToDateTime reads the same runs as hours and minutes of
 * today.
 */
#include "core/basics/date_time_utility.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <fmt/core.h>

#include "engine/app.h"

namespace game::DateTimeUtility {
namespace {

// The numbers of a text: "22/12/2026 6:40 PM" has five.
struct Numbers {
    std::array<int, 7> value{};  // -1 for one that is too long
    std::array<int, 7> digits{}; // how many each is written with
    int count = 0;
};

Numbers NumbersOf(std::string_view text) {
    Numbers numbers;
    for (size_t at = 0; at < text.size() && numbers.count < 7;) {
        if (text[at] < '0' || text[at] > '9') {
            at++;
            continue;
        }
        const char* begin = text.data() + at;
        int value = -1;
        // For a number too large for an int, from_chars leaves -1 in `value` but still moves past
        // all its digits, so the rest isn't read as another number.
        const int digits = int(std::from_chars(begin, text.data() + text.size(), value).ptr - begin);
        numbers.value[numbers.count] = value;
        numbers.digits[numbers.count] = digits;
        numbers.count++;
        at += size_t(digits);
    }
    return numbers;
}

bool HasAfternoon(std::string_view text) {
    return text.find("PM") != text.npos || text.find("pm") != text.npos;
}

bool HasMorning(std::string_view text) {
    return text.find("AM") != text.npos || text.find("am") != text.npos;
}

} // namespace

DateTime GetNow() { return {engine::App::Get().clock.LocalTicks()}; }
DateTime GetUtcNow() { return {engine::App::Get().clock.UtcTicks()}; }
// Applies the offset that local time has now, not the one in force at `utc`.
DateTime ToLocal(DateTime utc) { return utc + (GetNow() - GetUtcNow()); }

DateTime Get(std::string_view text) {
    const Numbers numbers = NumbersOf(text);
    // Numbers after the third may be missing and stay 0, so a date alone means its midnight.
    if (numbers.count < 3) return {};
    auto [a, b, c, hour, minute, second, fraction] = numbers.value;

    // Year first; or month/day/year, or day.month.year, with the other order where only that one is a date.
    int year = a, month = b, day = c;
    // "22/12/2026" begins as month 22, which is over 12, so the two are swapped to 22 December;
    // "3/4/2026" stays 4 March. The dot has to come before the colon so that the fraction in
    // "18:40:05.5" doesn't count. Without a dot, find gives npos, the largest value, and that test
    // fails.
    if (numbers.digits[0] < 3) {
        year = c;
        month = a;
        day = b;
        if (text.find('.') < text.find(':') || month > 12) std::swap(month, day);
    }
    // 6 PM becomes 18 and 12 PM stays 12; below, 12 AM becomes 0.
    if (HasAfternoon(text) && hour < 12) hour += 12;
    if (HasMorning(text) && hour == 12) hour = 0;

    const bool isDate = year >= 1 && year <= 9999 && (std::chrono::year{year} / month / day).ok() &&
                        hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
    return isDate ? DateTime::On(year, month, day, hour, minute, second) : DateTime{};
}

float SecondsUntil(std::string_view stored, DateTime now, float longest) {
    const auto seconds = float((Get(stored) - now).TotalSeconds());
    return seconds > 0 && seconds <= longest ? seconds : 0;
}

std::string ToMinuteSecond(int seconds) { return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60); }

std::string ToHourMinuteSecond(int seconds) {
    return fmt::format("{:02}:{}", seconds / 3600, ToMinuteSecond(seconds % 3600));
}

// Rounds down to whole hours, so 3599 seconds show as "00d:00h".
std::string ToDayHour(float seconds) {
    const int days = int(seconds / 86400);
    const int hours = int((seconds - days * 86400.0f) / 3600);
    return days ? fmt::format("{}d:{:02}h", days, hours) : fmt::format("00d:{:02}h", hours);
}

DateTime LastOfWeek(DateTime time) {
    // iso_encoding runs from 1 for Monday to 7 for Sunday: a Wednesday goes back 2 days, a Monday
    // none.
    return time.Midnight().AddDays(-double(time.Weekday().iso_encoding() - 1));
}

// Both times need their minutes: "9-17" would be read as 9:17 to 0:00.
std::pair<DateTime, DateTime> ToDateTime(std::string_view text) {
    const Numbers numbers = NumbersOf(text);
    const DateTime today = GetNow().Midnight();
    const auto at = [&](int hour, int minute) { return today.AddSeconds(hour * 3600.0 + minute * 60.0); };
    return {at(numbers.value[0], numbers.value[1]), at(numbers.value[2], numbers.value[3])};
}

} // namespace game::DateTimeUtility
