/*
 * Runs a countdown as a routine that sleeps until its text has to change. Restart begins it anew
 * from a fresh answer of secondsLeft, and an empty secondsLeft means that there is nothing to
 * count.
 */
#include "core/scenes/countdown_text.h"

#include <cmath>

#include "core/basics/date_time_utility.h"

namespace game {

void CountdownText::Begin(std::function<float()> left, engine::Callback<> atEnd) {
    secondsLeft = std::move(left);
    ended = std::move(atEnd);
    Restart();
}

void CountdownText::End() {
    secondsLeft = nullptr;
    StopRoutines();
}

void CountdownText::Restart() {
    StopRoutines();
    if (secondsLeft) Run(CountDown());
}

engine::Routine CountdownText::CountDown() {
    constexpr double hour = 3600, day = 24 * hour;
    double left = std::max(secondsLeft(), 0.0f);
    do {
        const bool isInDays = showsDays && left > day;
        text->SetText(isInDays ? DateTimeUtility::ToDayHour(float(left))
                               : DateTimeUtility::ToHourMinuteSecond(int(left)));
        // It changes on the whole hour, or second.
        const double step = isInDays ? hour : 1, rest = std::fmod(left, step);
        // With 100000 s left it waits 2800 s, down to 27 whole hours, then 3600 s at a time; from
        // 86400 s on, one second.
        const double wait = rest > 0 ? rest : std::min(step, left);
        co_await engine::Seconds{wait};
        left = std::round(left - wait);
    } while (left > 0);
    text->SetText(DateTimeUtility::ToHourMinuteSecond(0));
    // Emptied before the callback, or the next Enabled would count and end again.
    secondsLeft = nullptr;
    ended();
}

} // namespace game
