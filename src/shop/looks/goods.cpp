/*
 * Draws goods, old prices, gem counts and countdowns in the one way that the shop's screens share.
 * GoodOf turns a reward into settings, picking the picture, the amount's text and its colour; the
 * caller then sets place and size, and AddGood draws the result. The other functions build small
 * ready parts and return what has to be updated later.
 */
#include "shop/looks/goods.h"

#include "rewards/reward_item_table.h"

namespace game {

namespace ui = engine::ui;
using engine::Ref;
using engine::Vec2;
using Popup::Hue;

namespace {

struct Heap {
    int from; // so many
    const char* picture;
};
// Sorted from the highest threshold down, as HeapOf needs it; the last entry, from 0, takes
// whatever is left.
constexpr Heap Gems[] = {{400, "ui/gems_many"}, {50, "ui/gems_6"}, {5, "ui/gems_3"}, {0, "ui/gems_1"}};
constexpr Heap Coins[] = {{2000, "ui/coins_heap"}, {0, "ui/things/two_coins"}};

// Walks down until the count reaches a threshold, and stops at the last entry at the latest. So 60
// gems skip 400 and take the heap from 50, while 4 gems, or a count below zero, end at the last
// one.
template <size_t N>
const char* HeapOf(const Heap (&heaps)[N], int count) {
    size_t i = 0;
    while (i + 1 < N && count < heaps[i].from) i++;
    return heaps[i].picture;
}

} // namespace

GoodSettings GoodOf(const Reward& reward) {
    const std::string number = std::to_string(reward.count);
    if (reward.type == RewardType::CurrencyCoin)
        return {.picture = HeapOf(Coins, reward.count), .count = number, .hue = Hue::Yellow};
    if (reward.type == RewardType::CurrencyGem)
        return {.picture = HeapOf(Gems, reward.count), .count = number, .hue = Hue::Turquoise};
    // Other rewards have one picture whatever their amount, and CountText decides how the amount
    // is written.
    return {.picture = RewardSpriteTable::NameOf(reward.type),
            .count = CountText(reward.type, reward.count),
            .hue = IsCurrency(reward.type) ? Hue::Red : Hue::Ink};
}

ui::Made<ui::Image> AddGood(const ui::Builder& build, const GoodSettings& s) {
    auto good = build.Image({.picture = s.picture, .at = s.at, .size = Vec2(s.size), .keepsAspect = true});
    // The number scales with the picture: at size 100 its letters are 44 high and its centre lies
    // 44 below the picture's.
    if (!s.count.empty())
        good.Text({.name = "count",
                   .text = s.count,
                   .at = {0, -s.size * 0.44f},
                   .size = {s.size * 1.05f, s.size * 0.56f},
                   .fontSize = s.size * 0.44f,
                   .style = Popup::Letters(s.hue)});
    return good;
}

Ref<ui::Text> AddOldPrice(const ui::Builder& build, Vec2 at) {
    const auto price = build.Text({.name = "old price",
                                   .text = "19,99 €",
                                   .at = at,
                                   .size = {300, 72},
                                   .fontSize = 64,
                                   .style = Popup::Letters(Hue::Ink)});
    // As wide as its text, for the line that strikes it out.
    ui::RectTransform::On(price.Object()).FitContent(true, false);
    // A child of the text, so it follows the text's width and place without being told.
    price
        .Image({.name = "struck out",
                .picture = "ui/rounded",
                .size = {24, 6},
                .anchor = ui::FillMiddle,
                .color = {0.95f, 0.27f, 0.25f, 1}})
        .Turned(-8);
    return price;
}

GemCounter AddGemCounter(const ui::Builder& build, Vec2 at) {
    const auto pill =
        build.Image({.name = "gems", .picture = "ui/counter_pill", .at = at, .size = {250, 68}});
    return {.gem = pill.Image({.picture = "icons/gem", .at = {8, 0}, .size = {92, 92}, .anchor = ui::Left}),
            .count = pill.Text({.text = "0", .at = {22, 0}, .size = {170, 60}, .fontSize = 44})};
}

// The text must stay a direct child of the pill: screens reach the pill, with its clock, as the
// text's parent in order to scale it or keep hold of it.
ui::Made<ui::Text> AddCountdown(const ui::Builder& build, Vec2 at) {
    const auto pill =
        build.Image({.name = "time left", .picture = "ui/counter_pill", .at = at, .size = {290, 68}});
    pill.Image({.picture = "icons/clock", .at = {8, 0}, .size = {88, 88}, .anchor = ui::Left});
    return pill.Text({.text = "23:59:59", .at = {22, 0}, .size = {200, 56}, .fontSize = 44});
}

} // namespace game
