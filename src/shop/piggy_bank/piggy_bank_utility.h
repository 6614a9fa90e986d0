#pragma once

#include <string>

namespace game {

struct IntegerRange { // both ends included
    int min = 0, max = 0;
    int GetRandom() const;
};

// The pig's rules, from the player's level 12 on. Won levels drop gems into it; when it has enough it can be
// bought for a day:
//
//     filling -> can be bought, 24 h -> bought: the next level, after a rest
//                                    -> missed: away for 12 h, and smaller; at level 1 gone after six times
//
// While the store is asked for it, its gems and its level hold. All times are UTC.
namespace PiggyBankUtility {

constexpr int levelToShow = 12;
constexpr int periodDuration = 86400, periodCooldown = 43200; // seconds

bool Available();  // it is there, and takes gems
void Initialize(); // whenever the home shows it: counts a missed period and begins the next
bool CanSmash();   // it has enough to be bought
bool IsBeingBought();

void OnStash(int bonusGemCount);
void OnSmashSucessful();
void OnSmashMissed();
void StartPeriod();

IntegerRange GetSmashRange(int level); // the least to be bought, and the most it holds
IntegerRange GetBonusRange(int level); // for a won level
std::string GetIapProductId();
float GetIapDefaultPriceUsd();
int GemsPaidAt(int level); // to who has paid for a pig of that level

// Seconds; slightly below 0 when nothing is left.
float Get_RemainingTime_To_NextLevelCountDown();
float Get_RemainingTime_To_PeriodExpired();
float Get_RemainingTime_To_PeriodAvailable();

} // namespace PiggyBankUtility
} // namespace game
