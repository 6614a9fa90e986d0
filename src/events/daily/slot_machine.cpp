/*
 * Draws one item for each reel by weight, adds up the coins for equal items and credits them in
 * the same call, so the results returned by Play are only there to be shown.
 */
#include "events/daily/slot_machine.h"

#include <algorithm>
#include <numeric>

#include "core/player/player_data.h"
#include "engine/app.h"
#include "rewards/credit.h"

namespace game {
namespace {

constexpr int ItemProbabilitys[3][SlotMachine::ItemCount] = {
    {2, 10, 8, 12, 16, 25}, {5, 5, 8, 15, 18, 22}, {2, 5, 5, 10, 10, 25}};
// A row for each item, a column for one, two or three of it. Only item 5 pays for fewer than
// three: {5, 5, 2} gives 200.
constexpr int ItemPrizeConfig[SlotMachine::ItemCount][3] = {{0, 0, 5000}, {0, 0, 2000}, {0, 0, 1000},
                                                            {0, 0, 700},  {0, 0, 500},  {100, 200, 300}};

} // namespace

bool SlotMachine::Available() { return PlayerData::Current().match3Data.level > 5; }

// Item 0 has one chance more than its weight.
int SlotMachine::RandomResult(int column) {
    const auto& weights = ItemProbabilitys[column];
    // The first reel's weights add up to 73, so left runs from 0 to 73: 0 to 2 give item 0, 3 to
    // 12 give item 1.
    int left = engine::App::Get().random.Range(0, std::accumulate(weights, weights + ItemCount, 0) + 1);
    int item = 0;
    for (; left > weights[item]; item++) left -= weights[item];
    return item;
}

int SlotMachine::PrizeOf(int item, int count) { return count > 0 ? ItemPrizeConfig[item][count - 1] : 0; }

int SlotMachine::PrizeOf(const Results& results) {
    int coins = 0;
    for (int item = 0; item < ItemCount; item++)
        coins += PrizeOf(item, int(std::ranges::count(results, item)));
    return coins;
}

SlotMachine::Results SlotMachine::Play() {
    const Results results{RandomResult(0), RandomResult(1), RandomResult(2)};
    Credit({{RewardType::CurrencyCoin, PrizeOf(results)}}, [] { PlayerData::Current().PlaySlotsNumber++; });
    return results;
}

} // namespace game
