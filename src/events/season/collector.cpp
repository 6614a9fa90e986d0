/*
 * Keeps the record of a timed collecting event and works out the progress and rewards that follow
 * from it. Asking for the remaining time can itself start or renew a period, so it may change the
 * record. During a level matching pieces gather in itemCountTmp; ApplyItemCount moves them to
 * itemCount, from which index, segment and bar positions are derived. Claim checks that total,
 * notes the index in claimedPacks and pays.
 */
#include "events/season/collector.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"
#include "core/texts/custom_localization.h"
#include "engine/app.h"
#include "engine/lists.h"
#include "match3/board/pieces/chip.h"
#include "rewards/credit.h"

namespace game {

using enum RewardType;

namespace {

constexpr const char *Coins = "plus_coins", *Gems = "plus_gems", *Minutes = "some_minutes",
                     *Bombs = "plus_bombs", *Rockets = "plus_rockets", *AHammer = "plus_hammer",
                     *Hammers = "plus_hammers";

// Red to Purple: orange is in a single level.
constexpr int ColorCount = int(ItemColor::Purple) + 1;

PlayerCollectorData& Data() { return PlayerData::Current().collector; }

void SaveExpireTime() {
    Data().collectorExpiredTime =
        DateTimeUtility::GetUtcNow().AddSeconds(CollectorUtility::expiredDuration).Text();
}

float ShareOfSegment(int count, int index) {
    return float(CollectorUtility::CountIn(count, index)) / float(CollectorUtility::SegmentSize(index));
}

} // namespace

// The points must rise from row to row, for GetPackIndex takes the first one above a count and
// SegmentSize subtracts neighbours. Claimed rewards are remembered by row, so another order would
// change what counts as claimed.
const std::array<CollectorUtility::CollectorCheckpoint, CollectorUtility::CheckpointCount>
    CollectorUtility::checkpoints{{{50, {CurrencyCoin, 100}, Coins},
                                   {150, {CurrencyStaminaInf, 600}, Minutes},
                                   {500, {Match3BoosterVerticalRocketInfi, 600}, Minutes},
                                   {700, {CurrencyCoin, 200}, Coins},
                                   {1000, {CurrencyCoin, 400}, Coins},
                                   {1500, {Match3BoosterBombInfi, 900}, Minutes},
                                   {1800, {IngameBoosterM3Hammer, 1}, AHammer},
                                   {2500, {Match3BoosterDiscoInfi, 900}, Minutes},
                                   {2800, {Match3BoosterBomb, 3}, Bombs},
                                   {3000, {Match3BoosterVerticalRocket, 3}, Rockets},
                                   {3400, {CurrencyGem, 5}, Gems},
                                   {3800, {CurrencyCoin, 500}, Coins},
                                   {4500, {CurrencyStaminaInf, 1800}, Minutes},
                                   {5500, {Match3BoosterBombInfi, 600}, Minutes},
                                   {6000, {IngameBoosterM3Hammer, 3}, Hammers},
                                   {7000, {Match3BoosterVerticalRocketInfi, 900}, Minutes},
                                   {8000, {CurrencyCoin, 1000}, Coins},
                                   {8500, {CurrencyGem, 10}, Gems},
                                   {9500, {Match3BoosterDiscoInfi, 900}, Minutes},
                                   {11000, {CurrencyCoin, 2000}, Coins}}};

std::string CollectorUtility::CollectorCheckpoint::Description() const {
    // Timed rewards are counted in seconds but told in minutes: 600 reads as 10.
    const int count = IsTime(reward.type) ? reward.count / 60 : reward.count;
    return CustomLocalization::GetWith(label, count);
}

// ---- periods

bool CollectorUtility::Available() {
    return PlayerData::Current().match3Data.level >= match3LevelToShow && GetRemainingTimeInSeconds() > 0;
}

// An end within the next 48 hours gives the seconds left, and one passed by less than delayTime
// gives 0. Later than that the record is renewed and a full period saved. An empty end, or one too
// far ahead, is only replaced, and the counts stay.
int CollectorUtility::GetRemainingTimeInSeconds() {
    if (!Data().collectorExpiredTime.empty()) {
        const DateTime now = DateTimeUtility::GetUtcNow(),
                       end = DateTimeUtility::Get(Data().collectorExpiredTime);
        const auto left = (end - now).WholeSeconds();
        if (end >= now && left <= expiredDuration) return int(left);
        if (end < now && now < end.AddSeconds(delayTime)) return 0;
        if (end < now) GenerateCollectorData(); // else the clock was set back: what was gathered stays
    }
    SaveExpireTime();
    return expiredDuration;
}

void CollectorUtility::ResetCollectorData() {
    GenerateCollectorData();
    SaveExpireTime();
}

void CollectorUtility::ResetExpireTime() { Data().collectorExpiredTime.clear(); }

void CollectorUtility::GenerateCollectorData() {
    // All goes back to its default except the fields copied below. As the old end is among them, a
    // caller that wants a new period must also save a new end.
    const PlayerCollectorData old = std::exchange(Data(), {});
    Data().colorType = ItemColor(engine::App::Get().random.Range(0, ColorCount));
    Data().itemCountTmp = old.itemCountTmp;
    Data().collectorExpiredTime = old.collectorExpiredTime;
    Data().isIntroduce = old.isIntroduce;
}

// ---- from the levels

void CollectorUtility::ResetItemCount() { Data().itemCountTmp = 0; }

void CollectorUtility::CollectItem(const ZVMatch3::Chip& chip) {
    if (PlayerData::Current().match3Data.level < match3LevelToShow) return;
    if (chip.chipType == Data().itemType && chip.itemColor == Data().colorType) Data().itemCountTmp++;
}

void CollectorUtility::ApplyItemCount() {
    PlayerCollectorData& data = Data();
    // The total may overshoot, as 10990 plus 30 gives 11020, but from 11000 on nothing more is
    // added.
    if (data.itemCount >= checkpoints.back().point || data.itemCountTmp == 0) return;
    data.sliderCanMove = true;
    data.itemCount += std::exchange(data.itemCountTmp, 0);
}

// ---- how far it is

int CollectorUtility::GetPackIndex(int count) {
    // For 120 the first larger point is 150 in row 1, so the result is 0. It is -1 below 50 and
    // also from 11000 on, so a caller must compare the count to tell these apart.
    const auto next =
        std::ranges::find_if(checkpoints, [count](const auto& each) { return count < each.point; });
    return next == checkpoints.end() ? -1 : int(next - checkpoints.begin()) - 1;
}

int CollectorUtility::SegmentSize(int index) {
    // Index 19 has no successor and takes the size before it, 11000 - 9500 = 1500; index -1 gives
    // the 50 points up to the first checkpoint.
    const int next = std::min(index + 1, CheckpointCount - 1);
    return next == 0 ? checkpoints[0].point : checkpoints[next].point - checkpoints[next - 1].point;
}

int CollectorUtility::CountIn(int count, int index) {
    return index < 0 ? count : count - checkpoints[std::min(index, CheckpointCount - 1)].point;
}

float CollectorUtility::GetProgress(int index) { return float(index + 1) / CheckpointCount; }

// Each reward takes a twentieth of the bar whatever its points: 100 points at index 0 give 0.05 +
// 0.5 / 20 = 0.075.
float CollectorUtility::ProgressOf(int count, int index) {
    return GetProgress(index) + ShareOfSegment(count, index) / CheckpointCount;
}

float CollectorUtility::GetCheckpointProgress() {
    const int count = Data().itemCount;
    return ShareOfSegment(count, GetPackIndex(count));
}

// ---- rewards

bool CollectorUtility::IsClaimed(int index) { return engine::Contains(Data().claimedPacks, index); }

bool CollectorUtility::CanClaim(int index) {
    return !IsClaimed(index) && Data().itemCount >= checkpoints[index].point;
}

bool CollectorUtility::IsClaimable() {
    return std::ranges::any_of(std::views::iota(0, CheckpointCount), CanClaim);
}

bool CollectorUtility::Claim(int index) {
    if (!CanClaim(index)) return false;
    // Noted before the payment, so a repeated call finds it claimed.
    Data().claimedPacks.push_back(index);
    Credit({checkpoints[index].reward});
    return true;
}

} // namespace game
