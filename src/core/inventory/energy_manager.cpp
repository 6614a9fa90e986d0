/*
 * Computes energy on demand instead of counting it up: the saved value and its time stamp give the
 * current amount, and lives are that amount divided by the points per life. Spending and adding
 * read the current amount first and store the result through SetEnergy with a new stamp, so energy
 * already regained isn't lost. Two bought items make energy free and stop the spending: one for
 * good, and one for a while, which UpdateLimitedEnergy runs down.
 */
#include "core/inventory/energy_manager.h"

#include <algorithm>
#include <cmath>

#include "core/basics/date_time_utility.h"
#include "core/inventory/energy_control_config.h"
#include "core/inventory/player_inventory.h"
#include "core/inventory/zv_player_settings.h"

namespace ZVMatch3 {
namespace {

using game::DateTime;
using game::TimeSpan;
using game::DateTimeUtility::GetNow;

// The free energy that was bought for a while, with its times brought back to now if the clock was set back.
ProtoModels::OwnedItemDAO* LimitedFreeEnergy() {
    auto& inventory = game::PlayerInventory::Instance();
    auto* item = inventory.owned.GetItemWithName("FreeEnergyLimited");
    if (!item) return nullptr;
    const int64_t now = GetNow().ticks;
    // A check time ahead of now would shorten TimeLeft until the clock caught up, so both stamps
    // are pulled back and saved at once.
    if (item->purchaseTime > now || item->lastCheckTime > now) {
        item->purchaseTime = std::min(item->purchaseTime, now);
        item->lastCheckTime = std::min(item->lastCheckTime, now);
        inventory.owned.Save();
    }
    return item;
}

TimeSpan TimeLeft(const ProtoModels::OwnedItemDAO* item) {
    if (!item || item->timeLeft <= 0) return TimeSpan::FromSeconds(-1);
    if (item->totalDuration < 1) return TimeSpan::FromDays(365); // without an end
    // Two limits run and the nearer one wins: the time counted down and the end by the clock. One
    // hour bought 40 minutes ago with 50 minutes not yet counted leaves 20.
    return {std::min(item->timeLeft, item->purchaseTime + item->totalDuration -
                                         std::max(item->lastCheckTime, GetNow().ticks))};
}

} // namespace

float EnergyManager::MaxEnergy() const {
    const auto config = game::EnergyControlConfig::Instance();
    return config ? config->maxEnergy : 100;
}

float EnergyManager::GetCurrentEnergyValue() {
    auto& settings = game::ZVPlayerSettings::Instance();
    const float stored = settings.model.energy;
    const auto config = game::EnergyControlConfig::Instance();
    if (!config || stored >= config->maxEnergy) return stored;
    const TimeSpan passed = GetNow() - DateTime{settings.model.lastTimeTookEnergy};
    // Stamps the same amount with the present time, so regaining restarts from now; passed stays
    // negative here, and the clamp below turns it into no gain.
    if (passed.ticks < 0) SetEnergy(stored); // the clock was set back
    const float gained = config->GetEnergyForTimespan(passed);
    // 20 stored and 90 seconds passed at 30 a point give 23; from 49 the gain stops at a maximum
    // of 50.
    return stored + std::clamp(gained, 0.0f, config->maxEnergy - stored);
}

float EnergyManager::GetCurrentEnergyPercent() { return GetCurrentEnergyValue() / MaxEnergy(); }

void EnergyManager::SetEnergy(float energy) {
    game::ZVPlayerSettings::Instance().SetEnergy(energy, GetNow());
}

void EnergyManager::SpendEnergy(float energy) {
    if (!IsFreeEnergy()) SetEnergy(std::max(0.0f, GetCurrentEnergyValue() - energy));
}

TimeSpan EnergyManager::TimeSpanTillEnergyFull() {
    const auto config = game::EnergyControlConfig::Instance();
    const double missing = std::max(0.0f, MaxEnergy() - GetCurrentEnergyValue());
    return TimeSpan::FromSeconds(config ? missing * config->secondsToRefreshPoint : 0);
}

int EnergyManager::OwnedPlayCoins() {
    const auto config = game::EnergyControlConfig::Instance();
    const int points = config ? config->EnergyPointPerCoin() : 0;
    return points > 0 ? int(std::floor(GetCurrentEnergyValue() / float(points))) : 0;
}

void EnergyManager::SetOwnedPlayCoins(int lives) {
    if (auto config = game::EnergyControlConfig::Instance()) SetEnergy(config->CoinsToEnergy(lives));
}

// What has come back towards the next life stays.
void EnergyManager::AddCoins(int lives) {
    const auto config = game::EnergyControlConfig::Instance();
    const int points = config ? config->EnergyPointPerCoin() : 0;
    if (points <= 0) return;
    float energy = std::max(0.0f, GetCurrentEnergyValue() + config->CoinsToEnergy(lives));
    // At 10 points a life and 50 at most, 47 plus one life is 57 and becomes 50, while 44 plus two
    // is 64 and becomes 60.
    if (energy > config->maxEnergy) energy = std::floor(energy / float(points)) * float(points);
    SetEnergy(energy);
}

void EnergyManager::ConsumeCoin(int lives) {
    if (IsFreeEnergy() || lives <= 0) return;
    // Unlike SpendLifeIfNotFreeEnergy, this also counts the lives for the session.
    game::ZVPlayerSettings::Instance().IncreaseSessionCoins(lives);
    AddCoins(-lives);
}

void EnergyManager::SpendLifeIfNotFreeEnergy() {
    if (!IsFreeEnergy()) AddCoins(-1);
}

void EnergyManager::AddLifeIfNotFreeEnergy() {
    if (!IsFreeEnergy()) AddCoins(1);
}

bool EnergyManager::IsFullLives() {
    const auto config = game::EnergyControlConfig::Instance();
    return config && OwnedPlayCoins() >= config->totalCoin;
}

double EnergyManager::SecPerCoin() const {
    const auto config = game::EnergyControlConfig::Instance();
    if (!config || config->totalCoin <= 0) return 0;
    return double(config->maxEnergy) * config->secondsToRefreshPoint / config->totalCoin;
}

double EnergyManager::SecToNextCoin() {
    const auto config = game::EnergyControlConfig::Instance();
    if (!config || IsFullLives()) return 0;
    // Counted in lives: 23 of 50 is 2.3 of 5, so 0.7 of the next one is missing, which at 300
    // seconds a life takes 210.
    return SecPerCoin() * (OwnedPlayCoins() + 1 - double(GetCurrentEnergyPercent()) * config->totalCoin);
}

bool EnergyManager::IsUnlimitedInfiniteEnergy() const {
    return game::PlayerInventory::Instance().IsOwned("FreeEnergy");
}

bool EnergyManager::IsLimitedFreeEnergyActive() const {
    auto* item = LimitedFreeEnergy();
    if (!item) return false;
    // A duration of 0 has no end, so the time left isn't looked at.
    return item->totalDuration == 0 || (item->timeLeft >= 1 && TimeLeft(item).ticks >= 0);
}

TimeSpan EnergyManager::LimitedEnergyTimespanLeft() const { return TimeLeft(LimitedFreeEnergy()); }

void EnergyManager::UpdateLimitedEnergy(double seconds) {
    if (!IsLimitedFreeEnergyActive()) return;
    auto* item = LimitedFreeEnergy();
    item->lastCheckTime = std::max({item->purchaseTime, item->lastCheckTime, GetNow().ticks});
    // The caller's seconds are taken off whatever the clock says; the end by the clock in TimeLeft
    // runs beside this.
    item->timeLeft -= TimeSpan::FromSeconds(seconds).ticks;
    game::PlayerInventory::Instance().owned.Save();
}

} // namespace ZVMatch3
