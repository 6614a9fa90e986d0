#pragma once

#include "core/player/unlimited_time.h"

namespace game {

// The player's lives. They come back one by one while the app is closed too: what the clock owes is settled
// before `count` is shown.
struct Stamina : UnlimitedTime {
    static constexpr int StaminaFillDuration = 1800; // seconds for a life

    int count = 0;
    std::string lastTimeAdded; // UTC: since when the next life is coming

    Stamina() { infinityTime = -1; }

    // A negative number takes lives, but none while unlimited ones run, unless those are to be ignored.
    void Add(int add, bool ignoreInfinity = false);
    void Settle();              // gives the lives that have come back
    int GetRemainingTime();     // settles, and says the seconds to the next life: 0 when full
    void OnRemainingTimeZero(); // for a display that counted them down itself
    bool Available();
    bool IsFull() const;

    static void Fields(engine::Fields<Stamina>& f) {
        f("count", &Stamina::count);
        f("lastTimeAdded", &Stamina::lastTimeAdded);
        f("lastTimeInfinityAdded", &Stamina::lastTimeInfinityAdded);
        f("infinityTime", &Stamina::infinityTime);
    }
};

} // namespace game
