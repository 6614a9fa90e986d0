#pragma once

#include <functional>

#include "engine/ui/text.h"

namespace game {

// Counts the time that an offer or an event has left, on a text: "3d:05h", and in the last day "05:12:09". It
// asks once how long that is, and again when the app comes back.
//
//     countdown->Begin(WeeklyPackUtility::GetRemainingTimeInSeconds, {this, &WeeklyPackButton::Hide});
class CountdownText : public engine::Component {
public:
    engine::Ref<engine::ui::Text> text;
    bool showsDays = true; // else always hours

    void Begin(std::function<float()> secondsLeft, engine::Callback<> ended = {});
    void End(); // without `ended`

    void Enabled() override { Restart(); }
    void Focused(bool) override { Restart(); }
    void Paused(bool) override { Restart(); }

private:
    void Restart();
    engine::Routine CountDown();

    std::function<float()> secondsLeft;
    engine::Callback<> ended;
};

} // namespace game
