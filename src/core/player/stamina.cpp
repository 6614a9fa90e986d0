/*
 * Gives lives back by the clock instead of by a running timer. lastTimeAdded marks where the
 * current wait began; Settle turns the whole waits since then into lives and moves the mark on by
 * just as much.
 */
#include "core/player/stamina.h"

#include <algorithm>

#include "core/basics/date_time_utility.h"
#include "core/basics/saturate.h"
#include "core/player/player_data.h"

namespace game {

void Stamina::Add(int add, bool ignoreInfinity) {
    const int most = PlayerData::MaxStaminaCount();
    if (add >= 0) {
        count = std::min(AddSaturated(count, add), most);
        return;
    }
    if (!ignoreInfinity && GetInfinityRemainingTime() > 0) return;
    const bool wasFull = count == most;
    count = AddSaturated(count, add);
    // The wait starts when the count drops from full. Later losses leave the mark alone, or each
    // would put off the next life.
    if (wasFull && count < most) lastTimeAdded = DateTimeUtility::GetUtcNow().Text();
}

void Stamina::Settle() {
    const DateTime now = DateTimeUtility::GetUtcNow();
    // The clock may have been set back.
    const DateTime since = lastTimeAdded.empty() ? now : std::min(DateTimeUtility::Get(lastTimeAdded), now);
    const int64_t lives = (now - since).WholeSeconds() / StaminaFillDuration;
    const int most = PlayerData::MaxStaminaCount();
    if (count + lives >= most) {
        count = most;
        return;
    }
    count += int(lives);
    // After 4000 s two lives are due and the mark moves by 3600 s, so the other 400 s still count
    // and GetRemainingTime says 1400.
    lastTimeAdded = since.AddSeconds(double(lives * StaminaFillDuration)).Text();
}

int Stamina::GetRemainingTime() {
    Settle();
    if (IsFull()) return 0;
    const TimeSpan waited = DateTimeUtility::GetUtcNow() - DateTimeUtility::Get(lastTimeAdded);
    return StaminaFillDuration - int(waited.WholeSeconds() % StaminaFillDuration);
}

void Stamina::OnRemainingTimeZero() {
    Add(1);
    // The wait starts afresh, so Settle doesn't give the same life again.
    lastTimeAdded = DateTimeUtility::GetUtcNow().Text();
}

bool Stamina::Available() {
    Settle();
    return GetInfinityRemainingTime() > 0 || count > 0;
}

bool Stamina::IsFull() const { return count >= PlayerData::MaxStaminaCount(); }

} // namespace game
