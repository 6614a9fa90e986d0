/*
 * Builds the pieces of the purchase pop-up and returns references to those that its owner fills or
 * animates later. They hang under two roots, the body and the gem counter, so that each can move
 * in its own way. The texts and the tool's picture given here are placeholders until the owner
 * sets them.
 */
#include "match3/view/powerups/purchase_booster_look.h"

namespace game {

namespace ui = engine::ui;
using Popup::Hue;

PurchaseBoosterLook AddPurchaseBoosterLook(const ui::Builder& place) {
    PurchaseBoosterLook look;
    const auto main = place.Empty({.name = "main"});
    look.main = main;
    Popup::AddLight(main, {.mood = Popup::Mood::Sea, .at = {0, 60}});
    Popup::AddGlow(main, {0, 110}, 760);
    // The tool's lower edge lies at 130 - 190 = -60, about where the toolbox begins: -250 + 192 =
    // -58. Moving or resizing one of them means adjusting the other, or the tool no longer seems
    // to come out of the box.
    look.picture = main.Image({.name = "tool",
                               .picture = "ui/things/hammer",
                               .at = {0, 130},
                               .size = {380, 380},
                               .keepsAspect = true});
    const Popup::Sticker quantity = Popup::AddSticker(main, {.text = "x3", .at = {250, 200}, .size = 180});
    look.quantityLabel = quantity.text;

    const auto box =
        main.Panel({.name = "toolbox", .picture = "ui/things/toolbox", .at = {0, -250}, .size = {1000, 384}});
    const auto label = box.Image({.picture = "ui/things/paper", .at = {0, -22}, .size = {560, 176}});
    look.descriptionLabel = label.Text(
        {.text = "...", .at = {0, 6}, .size = {490, 130}, .fontSize = 46, .color = Popup::TextColor});
    look.titleLabel = Popup::AddRibbon(
        main, {.text = "...", .at = {0, 408}, .width = 820, .hue = Hue::Blue, .anchor = ui::Center});
    Popup::AddChick(main,
                    {.at = {-370, -18}, .size = 160, .face = Popup::Chick::Face::Happy, .leftWing = 20});

    const auto buy = Popup::AddMainButton(main, {.name = "buy",
                                                 .text = "50",
                                                 .at = {0, -430},
                                                 .icon = "icons/gem",
                                                 .iconSize = {96, 96},
                                                 .textMargin = {130, 28, 150, 10}});
    look.buy = buy;
    // The price is the button's own label, so a new price changes the text and leaves the gem icon
    // alone.
    look.priceLabel = buy->label;
    look.close = Popup::AddCloseButton(main, {630, 440}, ui::Center);

    // Made under place and not under main: the scaling of main as the pop-up opens would otherwise
    // take the counter along.
    const auto counter = place.Image({.name = "gems",
                                      .picture = "ui/counter_pill",
                                      .at = {-546, -52},
                                      .size = {250, 68},
                                      .anchor = ui::Top});
    look.gems = counter;
    counter.Image({.picture = "icons/gem", .at = {8, 0}, .size = {92, 92}, .anchor = ui::Left});
    look.gemCountText = counter.Text({.text = "0", .at = {22, 0}, .size = {170, 60}, .fontSize = 44});
    return look;
}

} // namespace game
