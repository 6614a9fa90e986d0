/*
 * Counts the boosters a player owns and times their unlimited use, in lists whose index is the
 * number of the enum value. The shared helpers check that index: reading past the end gives 0 and
 * adding there changes nothing, so a short list from a save can be used without a crash. Repair
 * fills such lists with what a new player gets. The timers need no repair, since every access to
 * them goes through InfinityOf, which sizes their list first.
 */
#include "core/player/player_match3_data.h"

#include "core/basics/saturate.h"

namespace Match3 {
namespace {

constexpr size_t IngameKinds = 5, StartKinds = 3;

// A kind that the list has no place for counts as one the player has none of.
int CountOf(const std::vector<int>& counts, size_t kind) { return kind < counts.size() ? counts[kind] : 0; }

void AddTo(std::vector<int>& counts, size_t kind, int add) {
    if (kind < counts.size()) counts[kind] = game::AddSaturated(counts[kind], add);
}

game::HeadStartBoosterInfinity& InfinityOf(PlayerMatch3Data& player, ZVMatch3::BoosterType kind) {
    auto& all = player.headStartBoosterInfinities;
    const size_t kinds = engine::NamesOf<ZVMatch3::BoosterType>.size();
    // Any other length replaces the whole list, so the timers in it start again as not running.
    // The returned reference points into this list and holds until the list is next resized.
    if (all.size() != kinds) all.assign(kinds, {});
    return all.at(size_t(kind));
}

} // namespace

int PlayerMatch3Data::GetIngameBoosterCount(BoosterType kind) const {
    return CountOf(ingameBooster, size_t(kind));
}

void PlayerMatch3Data::AddIngameBooster(BoosterType kind, int count) {
    AddTo(ingameBooster, size_t(kind), count);
}

int PlayerMatch3Data::GetHeadStartBoosterCount(HeadStartBoosterType kind) const {
    return CountOf(headStartBoosterCounts, size_t(kind));
}

void PlayerMatch3Data::AddHeadStartBooster(HeadStartBoosterType kind, int count) {
    AddTo(headStartBoosterCounts, size_t(kind), count);
}

// Not const: it may size the list, and the timer itself writes when it has run out.
int PlayerMatch3Data::GetInfinityRemainingTime(ZVMatch3::BoosterType kind) {
    return InfinityOf(*this, kind).GetInfinityRemainingTime();
}

void PlayerMatch3Data::AddHeadStartBoosterInfinity(ZVMatch3::BoosterType kind, int seconds) {
    InfinityOf(*this, kind).AddInfinity(seconds);
}

void PlayerMatch3Data::ClearHeadStartBoosterInfinity(ZVMatch3::BoosterType kind) {
    // A default timer has a length of 0, which reads as none running.
    InfinityOf(*this, kind) = {};
}

void PlayerMatch3Data::Repair() {
    // A list that is too short is replaced, not extended: three counts of 7, 0 and 4 become five
    // counts of 2. One that is long enough stays as it is, even if its counts are all 0, so
    // used-up boosters don't come back.
    if (showTutorialIngameBooster.size() < IngameKinds) showTutorialIngameBooster.assign(IngameKinds, false);
    if (ingameBooster.size() < IngameKinds) ingameBooster.assign(IngameKinds, 2);
    if (showTutorialStartBooster.size() < StartKinds) showTutorialStartBooster.assign(StartKinds, false);
    if (headStartBoosterCounts.size() < StartKinds) headStartBoosterCounts.assign(StartKinds, 2);
    if (jewelPackId.empty()) jewelPackId = "jp";
    if (unlockedJewelPackIds.empty()) unlockedJewelPackIds = {"jp"};
}

void PlayerMatch3Data::Fields(engine::Fields<PlayerMatch3Data>& f) {
    using T = PlayerMatch3Data;
    f("level", &T::level);
    f("turnPlay", &T::turnPlay);
    f("ingameBooster", &T::ingameBooster);
    f("headStartBoosterCounts", &T::headStartBoosterCounts);
    f("headStartBoosterInfinities", &T::headStartBoosterInfinities);
    f("showTutorialStartBooster", &T::showTutorialStartBooster);
    f("showTutorialIngameBooster", &T::showTutorialIngameBooster);
    f("jewelPackId", &T::jewelPackId);
    f("unlockedJewelPackIds", &T::unlockedJewelPackIds);
}

} // namespace Match3
