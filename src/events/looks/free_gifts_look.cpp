/*
 * Builds the free gifts popup, with an empty row on a plank, and the single gift card that goes
 * into that row. A card carries all its states from the start, one over another; the caller picks
 * one by showing and hiding the parts named in GiftCard.
 */
#include "events/looks/free_gifts_look.h"

#include "shop/looks/goods.h"

namespace game {

namespace ui = engine::ui;
using Popup::Hue;

FreeGiftsLook AddFreeGiftsLook(const ui::Builder& place) {
    FreeGiftsLook look;
    const auto main = place.Empty({.name = "main"});
    look.mainTransform = main;
    Popup::AddLight(main, {.mood = Popup::Mood::Sea, .at = {0, 60}});
    Popup::AddPlank(main, {0, -246}, {1400, 92}, Popup::NoShadow);
    // The pivot at the bottom keeps the cards' feet at -206, just below the plank's upper edge at
    // -200, even when the row shrinks.
    const auto gifts = main.Row({.name = "gifts", .at = {0, -206}, .pivot = {0.5f, 0}, .spacing = 14});
    // Four cards with their gaps take 1346 and fit; five would take 1686.
    Popup::ShrinkToWidth(gifts, 1360);
    look.gemPacks = gifts;
    Popup::AddRibbon(
        main, {.key = "free_gifts", .at = {0, 400}, .width = 760, .hue = Hue::Magenta, .anchor = ui::Center});
    Popup::AddChick(main, {.at = {-540, 348}, .size = 124, .face = Popup::Chick::Face::Happy});
    const auto time = AddCountdown(main, {0, -360});
    look.cooldownTimeText = time;
    // Hiding the parent takes whatever surrounds the time with it. This needs AddCountdown to wrap
    // its text in an object of its own: if that parent were main, the whole popup would vanish.
    look.cooldownPopup = ui::RectTransform::Of(*time->object->Parent());
    look.close = Popup::AddCloseButton(main, {630, 440}, ui::Center);
    return look;
}

namespace {

// What it asks for, where a button would be: the whole card takes the touch.
void AddFaces(const ui::Builder& card, GiftCard& made) {
    // All three faces have the same place and size, so one must be hidden when another is shown.
    // The free one starts visible.
    const auto addFace = [&](const char* name, const char* picture) {
        return card.Image(
            {.name = name, .picture = picture, .at = {0, 92}, .size = {274, 122}, .anchor = ui::Bottom});
    };
    const auto free = addFace("free", "ui/button_green");
    free.Text({.key = "free",
               .at = {0, 5},
               .size = {230, 84},
               .fontSize = 56,
               .style = Popup::Letters(Hue::Green)});
    made.freeButton = free;
    const auto ad = addFace("ad", "ui/button_purple");
    ad.Image({.picture = "icons/ad", .at = {0, 5}, .size = {84, 84}});
    made.adButton = ad.Hidden();
    const auto iap = addFace("buy", "ui/button_yellow");
    made.price = iap.Text({.name = "price",
                           .text = "0,99 €",
                           .at = {0, -14},
                           .size = {230, 70},
                           .fontSize = 52,
                           .style = Popup::Letters(Hue::Yellow)});
    // The empty object shrinks the old price to 0.7 and lifts it above the new one.
    made.oldPrice = AddOldPrice(iap.Empty({.at = {0, 30}}).Scaled(0.7f), {0, 0});
    made.oldPrice->style = Popup::Letters(Hue::Yellow);
    made.iapButton = iap.Hidden();
}

} // namespace

GiftCard AddGiftCard(const ui::Builder& build) {
    GiftCard made;
    auto card = build.Button({.name = "gift", .picture = "ui/shop_card", .size = {326, 490}});
    made.buttonPack = card;
    const auto glow = card.Image({.name = "current", .picture = "ui/shop_card_gold", .anchor = ui::Fill});
    Popup::AddGlow(glow, {0, 70}, 340);
    made.glow = glow.Hidden();
    made.icon = card.Image(
        {.name = "icon", .picture = "icons/gift", .at = {0, 78}, .size = {210, 210}, .keepsAspect = true});
    made.txtCount = card.Text({.name = "count",
                               .text = "x1",
                               .at = {0, -52},
                               .size = {290, 96},
                               .fontSize = 84,
                               .style = Popup::Letters(Hue::Ink)});
    AddFaces(card, made);

    // Added last, so it darkens everything on the card, its face included.
    const auto cover = card.Image({.name = "later",
                                   .picture = "ui/shop_card",
                                   .anchor = ui::Fill,
                                   .color = {0.12f, 0.09f, 0.24f, 0.55f}});
    cover.Image({.picture = "icons/lock", .at = {0, 70}, .size = {120, 120}});
    made.claimedObject = cover.Hidden();
    return made;
}

} // namespace game
