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
    if (wasFull && count < most) lastTimeAdded = DateTimeUtility::GetUtcNow().Text();
}

int Stamina::GetRemainingTime() {
    const DateTime now = DateTimeUtility::GetUtcNow();
    DateTime last = lastTimeAdded.empty() ? now : DateTimeUtility::Get(lastTimeAdded);
    last = std::min(last, now); // the clock may have been set back
    const int64_t elapsed = (now - last).WholeSeconds();
    const int64_t lives = elapsed / StaminaFillDuration;

    const int most = PlayerData::MaxStaminaCount();
    if (count + lives >= most) {
        count = most;
        return 0;
    }
    count += int(lives);
    lastTimeAdded = last.AddSeconds(double(lives * StaminaFillDuration)).Text();
    return int(StaminaFillDuration - elapsed % StaminaFillDuration);
}

void Stamina::OnRemainingTimeZero() {
    Add(1);
    lastTimeAdded = DateTimeUtility::GetUtcNow().Text();
}

bool Stamina::Available() {
    GetRemainingTime(); // one may have come back
    return GetInfinityRemainingTime() > 0 || count > 0;
}

bool Stamina::IsFull() const { return count >= PlayerData::MaxStaminaCount(); }

} // namespace game
