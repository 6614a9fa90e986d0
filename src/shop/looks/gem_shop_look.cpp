#include "shop/looks/gem_shop_look.h"

#include "shop/looks/goods.h"
#include "shop/looks/stall.h"

namespace game {

namespace ui = engine::ui;
using engine::Vec2;
using Popup::Hue;

namespace {

constexpr const char* boosters[] = {"pieces/disco_ball", "pieces/bomb", "pieces/vertical_rocket"};

void AddPrice(const ui::Builder& card, GemShopLook::Item& item, Vec2 at, Vec2 size, bool isBest = false) {
    ui::ButtonSettings price{
        .name = "buy", .text = "4,99 €", .at = at, .size = size, .fontSize = isBest ? 72.0f : 50.0f};
    if (isBest) {
        price.picture = "ui/button_main";
        price.style = Popup::Letters(Hue::Green);
    }
    item.card = &card.Object();
    item.buyButton = Popup::AddButton(card, Popup::ButtonKind::Pay, price);
    item.priceText = item.buyButton->label;
}

void AddGoods(const ui::Builder& stall, GemShopLook& look) {
    // The best: a basket full of gems, and the chick in it.
    auto best = Popup::AddShopCard(stall, {-408, -96}, {446, 664}, true);
    Popup::AddGlow(best, {0, 60}, 430);
    Popup::AddChick(best, {.at = {0, 168},
                           .size = 176,
                           .face = Popup::Chick::Face::Happy,
                           .leftWing = 50,
                           .rightWing = 50,
                           .hasFeet = false});
    AddGood(best, {boosters[0], "", {130, 64}, 128});
    AddGood(best, {boosters[1], "", {-130, 64}, 128});
    AddGood(best, {boosters[2], "", {-60, 74}, 120});
    best.Image({.picture = "ui/gems_many", .at = {6, 44}, .size = {250, 184}});
    best.Image({.picture = "ui/things/basket", .at = {0, -76}, .size = {356, 198}});
    best.Text({.text = "1500",
               .at = {0, -94},
               .size = {320, 110},
               .fontSize = 100,
               .style = Popup::Letters(Hue::Turquoise)});
    Popup::AddBadge(best, {158, 4}, "×12");
    AddPrice(best, look.items[0], {0, -244}, {386, 130}, true);

    auto second = Popup::AddShopCard(stall, {230, 98}, {800, 276});
    AddGood(second, {"ui/gems_6", "400", {-296, 16}, 180, Hue::Turquoise});
    for (int i = 0; i < 3; i++) AddGood(second, {boosters[i], "×6", {-142.0f + 113 * float(i), 14}, 116});
    AddPrice(second, look.items[1], {272, -4}, {214, 112});

    constexpr struct {
        const char* picture;
        const char* count;
        Hue hue;
    } others[] = {{"ui/gems_3", "50", Hue::Turquoise},
                  {"ui/coins_heap", "7000", Hue::Yellow},
                  {"ui/things/two_coins", "1500", Hue::Yellow}};
    for (int i = 0; i < 3; i++) {
        auto card = Popup::AddShopCard(stall, {-41.0f + 271 * float(i), -242}, {258, 372});
        AddGood(card, {others[i].picture,
                       others[i].count,
                       {0, i == 0 ? 92.0f : 62.0f},
                       i == 0 ? 140.0f : 180.0f,
                       others[i].hue});
        if (i == 0)
            for (int b = 0; b < 3; b++) AddGood(card, {boosters[b], "", {70 * float(b - 1), -30}, 60});
        AddPrice(card, look.items[2 + i], {0, -122}, {220, 100});
    }
}

} // namespace

GemShopLook AddGemShopLook(const ui::Builder& place) {
    GemShopLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Win, .hasRays = false});
    const ui::Builder stall = AddStall(place, [&](const ui::Builder& boards) { AddGoods(boards, look); });
    stall.Image({.picture = "ui/things/cat", .at = {430, 430}, .size = {270, 189}});
    stall.Image({.picture = "pieces/blue", .at = {664, -408}, .size = {92, 92}});
    Popup::AddSticker(stall, {.text = "+70%", .at = {-216, 176}, .size = 180, .icon = "icons/crown"});

    auto counter =
        place.Image({.name = "gems", .picture = "ui/counter_pill", .at = {-560, 472}, .size = {250, 68}});
    counter.Image({.picture = "icons/gem", .at = {8, 0}, .size = {92, 92}, .anchor = ui::Left});
    look.gemCountText = counter.Text({.text = "0", .at = {22, 0}, .size = {170, 60}, .fontSize = 44});
    look.membership = place.Button({.name = "membership",
                                    .picture = "ui/button_round",
                                    .at = {-368, 470},
                                    .size = {104, 104},
                                    .icon = "icons/crown",
                                    .iconSize = {70, 70}});
    look.closeButton = Popup::AddCloseButton(place, {646, 462}, ui::Center);
    return look;
}

} // namespace game
