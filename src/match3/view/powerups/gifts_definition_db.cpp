/*
 * Works out which gifts a player has earned, from the stages passed and the saved settings.
 * UpdateData turns the length of each gift into running totals, and has to run before the stage
 * gifts are asked for, since progress, claims and the choice of the current gift all compare
 * against these totals. Daily gifts go by a count and a time in the settings, start boosters by
 * the current streak. The gifts are handed out as pointers into the lists, which hold only as long
 * as those lists aren't changed.
 */
#include "match3/view/powerups/gifts_definition_db.h"

#include <algorithm>
#include <cstdlib>

#include "core/basics/date_time_utility.h"
#include "core/inventory/zv_player_settings.h"
#include "match3/board/levels/match3_stages_db.h"

namespace ZVMatch3 {

using game::ZVPlayerSettings;

namespace {

int PassedStages() {
    const auto stages = Match3StagesDB::Instance();
    return stages ? stages->PassedStages() : 0;
}

template <class List>
auto* AtOrLast(List& list, int index) {
    // An index past the end gives the last entry and a negative one the first: of three entries, 7
    // gives the third. The negative must be raised to 0 before the cast, which would turn it into
    // a huge number.
    return list.empty() ? nullptr : &list[std::min(size_t(std::max(index, 0)), list.size() - 1)];
}

} // namespace

void GiftsDefinitionDB::UpdateData() {
    int total = 0;
    for (GiftDefinition& gift : gifts) {
        // Lengths of 5 and 10 become the spans 0 to 5 and 5 to 15.
        gift.previousStagePassedToGive = total;
        total += gift.stagesPassedToGive;
        gift.totalStagesPassedToGive = total;
    }
    for (size_t i = 0; i < buildupBooster.boosters.size(); i++) buildupBooster.boosters[i].level = int(i) + 1;
    dailyGifts.Init();
}

// ---- for stages passed

float GiftsDefinitionDB::GiftDefinition::Progress() const {
    const int length = totalStagesPassedToGive - previousStagePassedToGive;
    // A gift of no length would divide by zero; it counts as not begun.
    if (length == 0) return 0;
    // For the span 5 to 15, eight passed stages give 0.3.
    return engine::Clamp01(float(PassedStages() - previousStagePassedToGive) / float(length));
}

auto GiftsDefinitionDB::GiftDefinition::StagesPassed() const -> StagesPassedDescriptor {
    // Not capped above: 20 passed stages show as 15 of 10 for the span 5 to 15.
    return {std::max(PassedStages() - previousStagePassedToGive, 0), stagesPassedToGive};
}

void GiftsDefinitionDB::GiftDefinition::ClaimGifts() const { ClaimGift(totalStagesPassedToGive); }

const GiftsDefinitionDB::GiftDefinition* GiftsDefinitionDB::CurrentGift() const {
    // The total of a gift serves as its mark when claimed. After 5 was claimed, the first total
    // above it, such as 15, is next.
    const int last = LastStageWhenGivenGift();
    for (const GiftDefinition& gift : gifts)
        if (gift.totalStagesPassedToGive > last) return &gift;
    return nullptr;
}

int GiftsDefinitionDB::LastStageWhenGivenGift() {
    return ZVPlayerSettings::Instance().GivenGifts().lastStageWhenGivenGift;
}

void GiftsDefinitionDB::ClaimGift(int stagePassedToGive) {
    int& last = ZVPlayerSettings::Instance().GivenGifts().lastStageWhenGivenGift;
    // The mark never goes back, so claiming an earlier gift again doesn't reopen later ones.
    last = std::max(last, stagePassedToGive);
    ZVPlayerSettings::Instance().Save();
}

auto GiftsDefinitionDB::GiftsTillStage(int stageIndex) const -> std::vector<const GiftDefinition*> {
    std::vector<const GiftDefinition*> list;
    // Goes by the totals alone, whether or not a gift was claimed; one that falls exactly on the
    // stage is included.
    for (const GiftDefinition& gift : gifts)
        if (gift.totalStagesPassedToGive <= stageIndex) list.push_back(&gift);
    return list;
}

namespace {

// Types without a counter of their own are left out of the sum, here and in the overload for
// boosters.
void Add(GiftsDefinitionDB::CombinedGifts& sum, PowerupType type, int count) {
    if (type == PowerupType::Hammer) sum.hammerCount += count;
    if (type == PowerupType::PowerHammer) sum.powerHammerCount += count;
}

void Add(GiftsDefinitionDB::CombinedGifts& sum, BoosterType type, int count) {
    if (type == BoosterType::BombBooster) sum.bombCount += count;
    if (type == BoosterType::DiscoBooster) sum.discoCount += count;
    if (type == BoosterType::VerticalRocketBooster) sum.rocketCount += count;
}

} // namespace

auto GiftsDefinitionDB::GetCombinedGifts(const std::vector<const GiftDefinition*>& list) -> CombinedGifts {
    CombinedGifts sum;
    for (const GiftDefinition* each : list)
        for (const Gift& gift : each->gifts.gifts) {
            if (gift.giftType == Gift::GiftType::Coins) sum.coinsCount += gift.amount;
            if (gift.giftType == Gift::GiftType::Powerup) Add(sum, gift.powerupType, gift.amount);
            if (gift.giftType == Gift::GiftType::Booster) Add(sum, gift.boosterType, gift.amount);
        }
    return sum;
}

// ---- each day

void GiftsDefinitionDB::DailyGifts::Init() {
    for (size_t i = 0; i < gifts.size(); i++) gifts[i].index = int(i);
    auto& settings = ZVPlayerSettings::Instance();
    // Zero means that no time was ever stored. Later loads must leave it alone, or the wait would
    // begin anew each time.
    if (settings.model.timeWhenLastCollectedDailyCoins != 0) return;
    settings.model.timeWhenLastCollectedDailyCoins = game::DateTimeUtility::GetNow().ticks;
    settings.Save();
}

const GiftsDefinitionDB::DailyGifts::DailyGift* GiftsDefinitionDB::DailyGifts::CurrentDailyGift() const {
    // The number of gifts collected so far is the place of the next one.
    return AtOrLast(gifts, ZVPlayerSettings::Instance().model.timesCollectedFreeCoins);
}

bool GiftsDefinitionDB::DailyGifts::IsSelected(int index) const {
    const DailyGift* current = CurrentDailyGift();
    return current && current->index == index;
}

// Also a clock that was set back by so long brings it: nobody waits longer than that.
game::TimeSpan GiftsDefinitionDB::DailyGifts::TimeTillNext() const {
    const auto& player = ZVPlayerSettings::Instance().model;
    if (player.timesCollectedFreeCoins == 0) return {};
    const game::TimeSpan all = game::TimeSpan::FromSeconds(hoursTillDailyCoinsAvailable * 3600.0);
    // The distance counts in either direction: with a wait of 18 hours, a clock set back by 5
    // leaves 13, and one set back by 20 leaves none.
    const int64_t passed =
        std::abs(game::DateTimeUtility::GetNow().ticks - player.timeWhenLastCollectedDailyCoins);
    return {std::max<int64_t>(all.ticks - passed, 0)};
}

void GiftsDefinitionDB::DailyGifts::OnClaimedDailyCoins() {
    auto& settings = ZVPlayerSettings::Instance();
    settings.model.timeWhenLastCollectedDailyCoins = game::DateTimeUtility::GetNow().ticks;
    // This moves CurrentDailyGift on to the next, so the gift to hand over must be read before the
    // call.
    settings.model.timesCollectedFreeCoins++;
    settings.Save();
}

// ---- for wins in a row

auto GiftsDefinitionDB::BuildupBooster::GetBoosterGift() const -> const BoosterGift* {
    const auto stages = Match3StagesDB::Instance();
    if (!isEnabled || !stages || stages->PassedStages() < minStageBeforeEnabled) return nullptr;
    const int streak = stages->PassedStagesInRow(minStageBeforeEnabled + 1);
    // Searched from the end, so the list must rise: with 1, 3 and 5 wins asked for, a streak of 4
    // finds the 3. A streak below the first finds nothing.
    const auto found = std::find_if(boosters.rbegin(), boosters.rend(), [streak](const BoosterGift& gift) {
        return gift.totalGamesWonInARow <= streak;
    });
    return found == boosters.rend() ? nullptr : &*found;
}

auto GiftsDefinitionDB::BuildupBooster::GetBoosterGiftForLevel(int level) const -> const BoosterGift* {
    // Levels count from 1, as UpdateData numbers them, and those above the top get the last
    // booster.
    return level < 1 ? nullptr : AtOrLast(boosters, level - 1);
}

} // namespace ZVMatch3
