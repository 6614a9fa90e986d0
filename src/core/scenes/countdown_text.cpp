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
    double left = secondsLeft();
    bool isWhole = false; // so that it changes on the whole hour, or second
    do {
        const bool isInDays = showsDays && left > day;
        text->SetText(isInDays ? DateTimeUtility::ToDayHour(float(left))
                               : DateTimeUtility::ToHourMinuteSecond(int(std::max(left, 0.0))));
        const double step = isInDays ? hour : 1, rest = std::fmod(std::max(left, 0.0), step);
        const double wait = isWhole || rest == 0 ? step : rest;
        co_await engine::Seconds{left > 0 ? wait : 0};
        left = std::round(left - wait);
        isWhole = true;
    } while (left > 0);
    text->SetText(DateTimeUtility::ToHourMinuteSecond(0));
    secondsLeft = nullptr;
    const engine::Callback<> atEnd = ended;
    atEnd();
}

} // namespace game
