/*
 * Keeps the piggy bank's state in the current player's data and moves it through filling, sale
 * period, cooldown and rest. A stash that reaches the level's least amount opens a sale period;
 * Initialize later finds a period that ran out, counts it as missed and opens the next one when
 * the cooldown is over. A purchase or a miss changes level and gems together, and the level table
 * sets amounts, price, next level and rest. Time limits are stored as UTC text and compared with
 * the present on each call.
 */
#include "shop/piggy_bank/piggy_bank_utility.h"

#include <algorithm>

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"
#include "engine/app.h"
#include "services/store/iap_manager.h"

namespace game {

using DateTimeUtility::GetUtcNow;

int IntegerRange::GetRandom() const { return engine::App::Get().random.Range(min, max + 1); }

namespace PiggyBankUtility {
namespace {

constexpr int HighestLevel = 5, MostMisses = 6, SecondsOfDay = 86400;
// The longest rest, and two days that the clock may have been set back by since. None waits for years.
constexpr float LongestWait = (3 + 2) * SecondsOfDay;
constexpr float NothingLeft = -0.0001f;

struct Level {
    IntegerRange bonus, smash;
    float priceUsd;
    int next, rest; // once it was bought: the level, and the seconds until it comes
};
// Row 0 is level 1. Buying level 3, for instance, leads to level 4 after two days, while level 5
// leads to itself after one.
constexpr Level Levels[HighestLevel] = {{{8, 10}, {60, 80}, 0.99f, 2, 0},
                                        {{20, 30}, {200, 250}, 2.99f, 3, SecondsOfDay},
                                        {{35, 40}, {400, 500}, 5.99f, 4, 2 * SecondsOfDay},
                                        {{35, 40}, {500, 650}, 7.99f, 5, 3 * SecondsOfDay},
                                        {{40, 50}, {850, 1000}, 9.99f, 5, SecondsOfDay}};

const Level& LevelOf(int level) { return Levels[std::clamp(level, 1, HighestLevel) - 1]; }

PiggyBankData& Pig() { return PlayerData::Current().piggyBankData; }

float SecondsTo(const std::string& time, float longest = INFINITY) {
    const float left = DateTimeUtility::SecondsUntil(time, GetUtcNow(), longest);
    return left > 0 ? left : NothingLeft;
}

void FallTo(int level, int gems) {
    Pig().level = level;
    Pig().gemCount = gems;
}

} // namespace

IntegerRange GetSmashRange(int level) { return LevelOf(level).smash; }
IntegerRange GetBonusRange(int level) { return LevelOf(level).bonus; }
std::string GetIapProductId() { return "piggy_bank_" + std::to_string(Pig().level); }
float GetIapDefaultPriceUsd() { return LevelOf(Pig().level).priceUsd; }

// Must be asked before OnSmashSucessful empties the pig. At level 2 with 230 gems it gives 230; if
// the pig has moved to another level since, the buyer gets that level's least, 200.
int GemsPaidAt(int level) {
    const int least = GetSmashRange(level).min;
    return Pig().level == level ? std::max(Pig().gemCount, least) : least;
}

float Get_RemainingTime_To_NextLevelCountDown() {
    return Pig().level <= 2 ? NothingLeft : SecondsTo(Pig().nextLevelAvailaibleTime, LongestWait);
}

// With the clock set back by an hour, the stored time would be 25 h away; the cap shows 24.
float Get_RemainingTime_To_PeriodExpired() { // no more than all, also if the clock was set back
    return std::min(SecondsTo(Pig().periodExpireTime), float(periodDuration));
}

float Get_RemainingTime_To_PeriodAvailable() { return SecondsTo(Pig().periodAvailableTime); }

// An empty expiry time means that no period has begun, so it must not count as one that is over. A
// period begun at 0 h ends at 24 h, and the pig then stays hidden until 36 h.
bool Available() {
    if (PlayerData::Current().match3Data.level < levelToShow || Pig().removed) return false;
    if (Get_RemainingTime_To_NextLevelCountDown() > 0) return false;
    const bool isOver = !Pig().periodExpireTime.empty() && Get_RemainingTime_To_PeriodExpired() <= 0;
    return !(isOver && Get_RemainingTime_To_PeriodAvailable() > 0);
}

bool IsBeingBought() { return IAPManager::Instance()->IsAsked(GetIapProductId()); }

bool CanSmash() { return Pig().gemCount >= GetSmashRange(Pig().level).min; }

void Initialize() {
    if (Pig().nextLevelAvailaibleTime.empty())
        Pig().nextLevelAvailaibleTime = GetUtcNow().AddSeconds(-0.01).Text();
    if (IsBeingBought() || Get_RemainingTime_To_NextLevelCountDown() > 0 || !CanSmash() ||
        Get_RemainingTime_To_PeriodExpired() > 0)
        return;
    const bool isCoolingDown = Get_RemainingTime_To_PeriodAvailable() > 0;
    // The flag marks a period that hasn't been counted yet. OnSmashMissed clears it, so further
    // calls during the cooldown don't count the same miss again.
    if (Pig().enterPeriod) OnSmashMissed();
    if (!isCoolingDown) StartPeriod();
}

void StartPeriod() {
    Pig().enterPeriod = true;
    Pig().periodExpireTime = GetUtcNow().AddSeconds(periodDuration).Text();
    Pig().periodAvailableTime = GetUtcNow().AddSeconds(periodDuration + periodCooldown).Text();
}

void OnStash(int bonusGemCount) {
    if (IsBeingBought()) return;
    const auto [least, most] = GetSmashRange(Pig().level);
    const int gems = Pig().gemCount + bonusGemCount;
    // Only the stash that crosses the least amount opens a period. At level 1, 55 + 9 = 64 crosses
    // 60, but 70 + 9 doesn't restart the day; 75 + 10 is cut to 80.
    if (Pig().gemCount < least && gems >= least) StartPeriod();
    Pig().gemCount = std::min(gems, most);
}

void OnSmashMissed() {
    if (IsBeingBought()) return;
    PiggyBankData& pig = Pig();
    pig.enterPeriod = false;
    pig.missingCount++;
    switch (pig.level) {
    // Purchases reset the count, so this takes six misses without one. Until then the pig keeps
    // its gems.
    case 1: pig.removed |= pig.missingCount == MostMisses; break;
    case 3:
    case 4: FallTo(2, 0); break;
    case 5:
        if (pig.smashLvl5Flag && pig.missingCount >= 3) {
            pig.smashLvl5Flag = false;
            FallTo(2, 0);
        } else {
            // Level 4's most is 500, above its least of 400, so this pig can still be bought.
            // Another miss there drops it to level 2, empty.
            FallTo(4, GetSmashRange(4).max);
        }
        break;
    default: break;
    }
}

void OnSmashSucessful() {
    PiggyBankData& pig = Pig();
    // Refers to the table row, not to the pig, so the rest below is still that of the bought level
    // after FallTo has changed the level.
    const Level& bought = LevelOf(pig.level);
    pig.smashLvl5Flag |= pig.level == HighestLevel;
    pig.missingCount = 0;
    pig.removed = false; // its time may have run out while it was being paid for
    FallTo(bought.next, 0);
    pig.nextLevelAvailaibleTime = GetUtcNow().AddSeconds(bought.rest).Text();
}

} // namespace PiggyBankUtility
} // namespace game
