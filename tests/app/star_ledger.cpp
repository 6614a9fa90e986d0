/*
 * Takes a snapshot of what the player owns and has passed, and works out whether the change since
 * the snapshot before can be accounted for. Balances drives it: it puts a fresh Entry into last,
 * Compare holds the difference against gifts, first wins and prices, and CompareCounters holds the
 * labels on the screen against the wallet. What they find is joined as text in problem, and empty
 * text means that all is accounted for. A call always moves last forward, so a difference is
 * judged once, and the call has to follow each step if it is to cover that step alone.
 */
#include "star_ledger.h"

#include <fmt/format.h>

#include "cars/model/cars_db.h"
#include "core/inventory/energy_manager.h"
#include "core/inventory/player_inventory.h"
#include "core/inventory/rooms_backend.h"
#include "core/inventory/zv_player_settings.h"
#include "core/scenes/currency_panel.h"
#include "core/scenes/navigation_manager.h"
#include "core/texts/zv_format.h"
#include "ledger.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/powerups/gifts_definition_db.h"
#include "rooms/model/rooms_db.h"
#include "screens/stack/screen_settings.h"

using namespace ZVMatch3;

namespace {

// Keys of Entry::goods as well as of the sums from GiftsBetween. Compare brings the two together
// by name, so both sides have to spell them alike.
const std::string Coins = "coins", Stars = "stars";

std::string NameOf(const Gift& gift) {
    switch (gift.giftType) {
    case Gift::GiftType::Coins: return Coins;
    case Gift::GiftType::Stars: return Stars;
    case Gift::GiftType::Powerup: return game::PlayerInventory::Id(gift.powerupType);
    case Gift::GiftType::Booster: return game::PlayerInventory::Id(gift.boosterType);
    // Now puts no such key into goods, so Compare passes over what these gifts bring.
    case Gift::GiftType::Energy: return "energy";
    }
    return {};
}

} // namespace

StarLedger::Entry StarLedger::Entry::Now() {
    auto& player = game::ZVPlayerSettings::Instance();
    auto& stock = game::PlayerInventory::Instance();
    // The wallet keeps the stars under diamonds.
    Entry now{.goods = {{Coins, player.walletManager.CurrencyCount(CurrencyType::coins)},
                        {Stars, player.walletManager.CurrencyCount(CurrencyType::diamonds)}},
              .firstWins = Match3StagesDB::Instance()->PassedStages(),
              .stageGifts = GiftsDefinitionDB::LastStageWhenGivenGift(),
              .days = player.model.timesCollectedFreeCoins,
              .lives = EnergyManager::Instance().OwnedPlayCoins()};
    // Adding the used ones keeps the sum level when a booster is used: 3 owned and 1 used become 2
    // and 2. A sum that falls means that one got lost.
    const auto count = [&](auto kind) {
        now.goods[game::PlayerInventory::Id(kind)] = stock.OwnedCount(kind) + stock.UsedCount(kind);
    };
    for (auto type : {PowerupType::Hammer, PowerupType::PowerHammer}) count(type);
    using enum BoosterType;
    for (auto type : {BombBooster, DiscoBooster, VerticalRocketBooster}) count(type);
    // Things are stored together with their room, so equal names in two rooms stay apart.
    for (const auto& room : game::RoomsBackend::Instance().GetModel().rooms) {
        if (room.isPassed) now.completed.insert(*room.name);
        for (const auto& thing : room.visualObjects)
            if (thing.isOwned) now.things.emplace(*room.name, *thing.name);
    }
    return now;
}

// Whatever lies over the screen may still be bringing something to its counters.
std::string StarLedger::CompareCounters() {
    const auto nav = game::NavigationManager::Instance();
    const auto screen = nav->CurrentScreen();
    const auto counters = screen ? screen->InChildren<CurrencyPanel>() : engine::Ref<CurrencyPanel>();
    // Only active screens other than the current one count as a cover; popups and hidden screens
    // don't.
    const bool isCovered = std::ranges::any_of(nav->objectsList, [&](const auto& each) {
        return each.isScreen && each.object != screen && each.object->IsActive();
    });
    if (!counters || isCovered) return "";
    for (const auto& display : counters->currencyDisplays) {
        // The label holds only text, so the wallet's number goes through the price format before
        // the two are compared.
        const std::string has = game::ZVFormat::FormatPrice(Wallet().CurrencyCount(display->currencyType));
        const std::string shown = display->countLabel->GetText();
        if (shown != has) return fmt::format("the counter shows {} and not {}", shown, has);
    }
    return "";
}

bool StarLedger::Balances(bool wasKilled) {
    const Entry before = std::exchange(last, Entry::Now());
    // A kill is judged by whether a purchase was under way at the end of the step before it, so
    // the old answer is taken out while the new one is stored for the next call.
    const bool wasBuying = std::exchange(isBuying, IsBuying());
    problem = Compare(before, last) + CompareCounters();
    // Stricter than Compare: a first win that brought its stars would balance, but as the effect
    // of a kill it is still a change.
    if (wasKilled && before != last && !wasBuying)
        problem = "a kill has changed\n" + before.Text() + " to\n" + last.Text() + "; " + problem;
    return problem.empty();
}

std::string StarLedger::Entry::Text() const {
    std::string all =
        fmt::format("{} stages, gifts of {} stages and {} days, {} completed, {} things, {} lives", firstWins,
                    stageGifts, days, completed.size(), things.size(), lives);
    for (const auto& [name, count] : goods) all += fmt::format(", {} {}", count, name);
    return all;
}

// Sums up by name what all gifts given between the two snapshots should have brought.
std::map<std::string, int64_t> StarLedger::GiftsBetween(const Entry& before, const Entry& now) {
    std::map<std::string, int64_t> sum;
    const auto add = [&](const GiftsDefinition& gifts) {
        for (const Gift& gift : gifts.gifts) sum[NameOf(gift)] += gift.amount;
    };
    const GiftsDefinitionDB& all = *GiftsDefinitionDB::Instance();
    // The lower end is left out and the upper one belongs to it: going from 5 to 10, a gift at 5
    // was counted earlier and one at 10 counts now.
    for (const auto& gift : all.gifts)
        if (gift.totalStagesPassedToGive > before.stageGifts &&
            gift.totalStagesPassedToGive <= now.stageGifts)
            add(gift.gifts);
    const auto& days = all.dailyGifts.gifts;
    // Days beyond the list repeat its last gift: with 7 entries, day 9 takes index 6.
    for (int day = before.days; day < now.days; day++)
        add(days[std::min(size_t(day), days.size() - 1)].gifts);
    const auto addCompleted = [&](const LoadableScene& scene) {
        if (now.completed.contains(scene.name) && !before.completed.contains(scene.name))
            add(scene.giftDefinition);
    };
    for (const auto& room : RoomsDB::Instance()->roomsList) addCompleted(room);
    for (const auto& car : CarsDB::Get().carsList) addCompleted(car);
    return sum;
}

// Returns the first thing that doesn't add up, or empty text. Stars have to match exactly, while
// for other goods only a shortage is reported.
std::string StarLedger::Compare(const Entry& before, const Entry& now) {
    auto gifts = GiftsBetween(before, now);
    // With 3 stars before, a gift of 1, one first win worth 1 and a new thing for 2, there have to
    // be 3 again.
    int64_t stars = before.goods.at(Stars) + gifts[Stars];
    stars +=
        (now.firstWins - before.firstWins) * ScreenSettings::Get().moneyPickupAnimationSettings.numberOfStars;
    for (const auto& thing : now.things)
        if (!before.things.contains(thing)) stars -= priceOf(thing.first, thing.second);
    for (const auto& thing : before.things)
        if (!now.things.contains(thing)) return "lost: " + thing.second;
    if (stars != now.goods.at(Stars)) return fmt::format("{} stars and not {}", now.goods.at(Stars), stars);
    for (const auto& [name, count] : now.goods) {
        const int64_t least = before.goods.at(name) + gifts[name];
        // Stars have been settled exactly by now. Coins may fall by any amount, but only in a step
        // in which the lives went up.
        const bool mayBeSpent = name == Stars || (name == Coins && now.lives > before.lives);
        if (!mayBeSpent && count < least) return fmt::format("{} {} and not {}", count, name, least);
    }
    return "";
}
