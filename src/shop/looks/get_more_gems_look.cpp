/*
 * Builds the screen that sells gems in four sizes and returns the parts its pop-up works with.
 * AddGetMoreGemsLook draws the stall from back to front, and AddPack fills each card with a heap,
 * an amount and a price button. What it builds hangs under one object, main, so the pop-up can
 * move or scale the whole screen through mainTransform.
 */
#include "shop/looks/get_more_gems_look.h"

#include "shop/looks/goods.h"

namespace game {

namespace ui = engine::ui;
using Popup::Hue;

namespace {

// Lays the parts out around the card's centre, so the same numbers serve each of the four cards.
GetMoreGemsLook::Pack AddPack(const ui::Builder& card, const char* heap) {
    GetMoreGemsLook::Pack pack;
    pack.icon =
        card.Image({.name = "icon", .picture = heap, .at = {0, 96}, .size = {214, 190}, .keepsAspect = true});
    pack.countText = card.Text({.name = "count",
                                .text = "100",
                                .at = {0, -28},
                                .size = {270, 90},
                                .fontSize = 84,
                                .style = Popup::Letters(Hue::Turquoise)});
    pack.buyButton = Popup::AddButton(card, Popup::ButtonKind::Pay,
                                      {.name = "buy", .text = "1,99 €", .at = {0, -142}, .size = {256, 116}});
    // The price is the button's own label, not a second text.
    pack.priceText = pack.buyButton->label;
    return pack;
}

} // namespace

GetMoreGemsLook AddGetMoreGemsLook(const ui::Builder& place) {
    GetMoreGemsLook look;
    const auto main = place.Empty({.name = "main"});
    look.mainTransform = main;
    Popup::AddLight(main, {.mood = Popup::Mood::Win, .hasRays = false});
    main.Panel({.name = "boards",
                .picture = "ui/things/boards",
                .at = {0, -76},
                .size = {1340, 580},
                .kind = ui::Image::Kind::Tiled});
    main.Image({.picture = "ui/shadow", .at = {0, 136}, .size = {1330, 110}, .color = {1, 1, 1, 0.75f}});
    for (float x : {-668.0f, 668.0f}) Popup::AddPost(main, {x, -80}, {44, 580});
    // From the smallest heap to the largest; the index is also that of gemPack, so amounts and
    // prices must be filled in the same order.
    constexpr const char* heaps[] = {"ui/gems_1", "ui/gems_3", "ui/gems_6", "ui/gems_many"};
    for (int i = 0; i < int(std::size(heaps)); i++) {
        const bool isLargest = i == 3;
        // Subtracting 1.5 centres the four cards: they stand at x -477, -159, 159 and 477. A step
        // of 318 leaves 18 between cards of width 300.
        const auto card = Popup::AddShopCard(main, {318 * (float(i) - 1.5f), -130}, {300, 440}, isLargest);
        look.gemPack[i] = AddPack(card, heaps[i]);
    }
    // Plank and awning come after the cards, so that they lie over the cards' edges.
    Popup::AddPlank(main, {0, -382}, {1408, 62}, Popup::NoShadow);
    main.Image({.picture = "ui/things/awning", .at = {0, 206}});
    Popup::AddChick(main, {.at = {-500, 344}, .size = 126, .face = Popup::Chick::Face::Happy});
    main.Image({.picture = "ui/things/cat", .at = {430, 306}, .size = {270, 189}});
    Popup::AddRibbon(main,
                     {.key = "gems", .at = {0, 304}, .width = 600, .hue = Hue::Blue, .anchor = ui::Center});

    const GemCounter counter = AddGemCounter(main, {-540, 484});
    look.gemImage = counter.gem;
    look.gemCountText = counter.count;
    look.close = Popup::AddCloseButton(main, {646, 440}, ui::Center);
    return look;
}

} // namespace game
