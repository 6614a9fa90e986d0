/*
 * Builds what PopupReward shows around the goods and returns the parts that it changes later. The
 * darkness and the gift are separate children of the given place, so that the pop-up can tint the
 * one while it scales the other. Title and hint belong to the gift and grow with it.
 */
#include "rewards/looks/reward_look.h"

namespace game {

namespace ui = engine::ui;
using Popup::Hue;

RewardLook AddRewardLook(const ui::Builder& place) {
    RewardLook look;
    // Starts out clear; PopupReward::Show tints it.
    look.darkBgImage = place.Panel({.name = "darkness", .anchor = ui::Fill, .color = engine::Clear});
    const auto gift = place.Empty({.name = "gift"});
    look.gift = gift;
    Popup::AddLight(gift, {.mood = Popup::Mood::Sea, .at = {0, -230}, .size = 2200});
    Popup::AddConfetti(gift);

    Popup::AddChick(gift,
                    {.at = {-560, -390}, .face = Popup::Chick::Face::Happy, .leftWing = 50, .rightWing = 50});

    gift.Image({.picture = "ui/things/gift_box", .at = {0, -480}});
    gift.Image({.picture = "ui/things/gift_lid", .at = {560, -335}}).Turned(-62);

    // The ribbon has a parent of its own, so that hiding this one object hides band and text
    // together until SetTitle switches it on.
    const auto ribbon = gift.Empty({.name = "title", .at = {0, 424}});
    look.title = Popup::AddRibbon(
        ribbon, {.key = "reward", .at = {0, 0}, .width = 820, .hue = Hue::Blue, .anchor = ui::Center});
    look.titleRibbon = ribbon.Hidden();
    look.hint = Popup::Part(gift, 5, {0, -474})
                    .Text({.key = "tap_to_continue",
                           .size = {600, 70},
                           .fontSize = 50,
                           .style = Popup::Letters(Hue::Magenta)});
    return look;
}

} // namespace game
