/*
 * Builds the gem shop's screen and returns the parts that its pop-up has to fill or listen to.
 * AddGemShopLook lays out light, stall and counter; within the stall, AddGoods places five cards,
 * one for each item of PopupGemStore::bundlePacks and in the same order. The cards take their
 * goods from the sales rules through GoodsOfItem, and AddPrice stores card, button and price text
 * in the item. Each of these packs must pay at least one reward, since the cards read the first
 * good without asking.
 */
#include "shop/looks/gem_shop_look.h"

#include "shop/looks/goods.h"
#include "shop/looks/stall.h"
#include "shop/store/popup_gem_store.h"
#include "shop/store/sales.h"

namespace game {

namespace ui = engine::ui;
using engine::Vec2;
using Popup::Hue;

namespace {

// What an item pays: its first good large, the others small beside or below it.
std::vector<GoodSettings> GoodsOfItem(int item) {
    // The order of the rewards is kept and decides the layout: goods[0] becomes the large one.
    std::vector<GoodSettings> goods;
    for (const Reward& reward : GoodsOf(PopupGemStore::bundlePacks[item])) goods.push_back(GoodOf(reward));
    return goods;
}

// The good is taken by value, so place and size are set on a copy and the caller's list stays as
// it was.
void AddGoodAt(const ui::Builder& card, GoodSettings good, Vec2 at, float size) {
    good.at = at;
    good.size = size;
    AddGood(card, good);
}

// Only the picture is passed on; with an empty count AddGood writes no number.
void AddPictureAt(const ui::Builder& card, const GoodSettings& good, Vec2 at, float size) {
    AddGoodAt(card, {.picture = good.picture}, at, size);
}

void AddPrice(const ui::Builder& card, GemShopLook::Item& item, Vec2 at, Vec2 size, bool isBest = false) {
    ui::ButtonSettings price{
        .name = "buy", .text = "4,99 €", .at = at, .size = size, .fontSize = isBest ? 72.0f : 50.0f};
    if (isBest) {
        price.picture = "ui/button_main";
        price.style = Popup::Letters(Hue::Green);
    }
    // The look keeps the button's own label as the price text, so a price written there shows on
    // the button.
    item.card = &card.Object();
    item.buyButton = Popup::AddButton(card, Popup::ButtonKind::Pay, price);
    item.priceText = item.buyButton->label;
}

// A basket full of gems, and the chick in it.
void AddBest(const ui::Builder& stall, GemShopLook::Item& item) {
    constexpr bool isBest = true;
    const auto card = Popup::AddShopCard(stall, {-408, -96}, {446, 664}, isBest);
    Popup::AddGlow(card, {0, 60}, 430);
    Popup::AddChick(card, {.at = {0, 168},
                           .size = 176,
                           .face = Popup::Chick::Face::Happy,
                           .leftWing = 50,
                           .rightWing = 50,
                           .hasFeet = false});
    const std::vector<GoodSettings> goods = GoodsOfItem(0);
    constexpr float places[] = {130, -130, -60}; // behind the basket's rim
    // Stops after three places: goods 1, 2 and 3 go to x 130, -130 and -60, and a pack's further
    // goods aren't drawn on this card.
    for (size_t i = 1; i < goods.size() && i <= std::size(places); i++)
        AddPictureAt(card, goods[i], {places[i - 1], 66}, 126);
    card.Image({.picture = goods[0].picture, .at = {6, 44}, .size = {250, 184}, .keepsAspect = true});
    // Added after the goods, so that its rim covers their lower parts; the amount comes later
    // still and stands on the basket.
    card.Image({.picture = "ui/things/basket", .at = {0, -76}, .size = {356, 198}});
    card.Text({.text = goods[0].count,
               .at = {0, -94},
               .size = {320, 110},
               .fontSize = 100,
               .style = Popup::Letters(goods[0].hue)});
    // Of the goods behind the rim, only the first gets its amount written, on this badge.
    if (goods.size() > 1) Popup::AddBadge(card, {158, 4}, goods[1].count);
    AddPrice(card, item, {0, -244}, {386, 130}, isBest);
}

void AddSecond(const ui::Builder& stall, GemShopLook::Item& item) {
    const auto card = Popup::AddShopCard(stall, {230, 98}, {800, 276});
    const std::vector<GoodSettings> goods = GoodsOfItem(1);
    AddGoodAt(card, goods[0], {-296, 16}, 180);
    // Goods 1, 2 and 3 stand at x -142, -29 and 84. The price button begins at 272 - 214 / 2 =
    // 165, so a fourth small good, at 197, would collide with it.
    for (size_t i = 1; i < goods.size(); i++) AddGoodAt(card, goods[i], {-255 + 113 * float(i), 14}, 116);
    AddPrice(card, item, {272, -4}, {214, 112});
}

void AddSmall(const ui::Builder& stall, GemShopLook::Item& item, const std::vector<GoodSettings>& goods,
              float x) {
    const auto card = Popup::AddShopCard(stall, {x, -242}, {258, 372});
    const bool isOne = goods.size() == 1;
    // A lone good is drawn larger and nearer the middle; otherwise it moves up to leave room for
    // the row below.
    AddGoodAt(card, goods[0], {0, isOne ? 62 : 92}, isOne ? 180 : 140);
    // Centred for three small goods, at x -70, 0 and 70; with fewer, the row leans to the left.
    for (size_t i = 1; i < goods.size(); i++) AddPictureAt(card, goods[i], {70 * (float(i) - 2), -30}, 60);
    AddPrice(card, item, {0, -122}, {220, 100});
}

void AddGoods(const ui::Builder& stall, GemShopLook& look) {
    AddBest(stall, look.items[0]);
    AddSecond(stall, look.items[1]);
    // The cards stand at x -41, 230 and 501. With a width of 258 they reach from -170 to 630, just
    // as the wide card above them does, so a change to one width or step needs the other changed
    // too.
    for (int i = 0; i < 3; i++) AddSmall(stall, look.items[2 + i], GoodsOfItem(2 + i), -41 + 271 * float(i));
}

} // namespace

GemShopLook AddGemShopLook(const ui::Builder& place) {
    GemShopLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Win, .hasRays = false});
    // The callback writes into look by reference, so it has to run before look is returned.
    const ui::Builder stall = AddStall(place, [&](const ui::Builder& boards) { AddGoods(boards, look); });
    stall.Image({.picture = "ui/things/cat", .at = {430, 430}, .size = {270, 189}});
    stall.Image({.picture = "pieces/blue", .at = {664, -408}, .size = {92, 92}});
    const Popup::Sticker sticker = Popup::AddSticker(stall, {.at = {-216, 176}, .size = 180});
    // Builds on the sticker's own back, so the star belongs to the sticker and moves with it.
    ui::Builder(*sticker.back->object)
        .Image({.picture = "icons/star", .size = {124, 124}, .keepsAspect = true});

    look.gemCountText = AddGemCounter(place, {-546, 472}).count;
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
