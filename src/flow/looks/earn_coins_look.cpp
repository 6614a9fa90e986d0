/*
 * Lays a scene on `place` piece by piece, then adds the ad, play and close buttons and returns
 * references to them. No action is attached here; that is left to whoever holds the returned look.
 * Pieces added later lie over earlier ones, so the order of the calls is also the order of the
 * layers.
 */
#include "flow/looks/earn_coins_look.h"

namespace game {

namespace ui = engine::ui;
using Popup::Hue;

EarnCoinsLook AddEarnCoinsLook(const ui::Builder& place) {
    EarnCoinsLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Calm, .at = {0, 60}});
    Popup::AddPlank(place, {0, -240}, {1180, 92}, Popup::NoShadow);

    place.Image({.picture = "ui/ground_shadow", .at = {-270, -190}, .size = {500, 40}});
    place.Image({.picture = "ui/things/two_coins", .at = {-262, -118}, .size = {210, 172}});
    // Comes after the coins, so that the jar lies over them and they seem to be inside it.
    place.Panel({.name = "jar", .picture = "ui/things/jar", .at = {-270, 52}, .size = {437, 500}});
    Popup::AddChick(
        place,
        {.at = {-30, -104}, .size = 170, .face = Popup::Chick::Face::Sad, .leftWing = 10, .rightWing = -50});

    const auto bubble =
        place.Panel({.name = "says", .picture = "ui/speech_bubble", .at = {300, 120}, .size = {560, 330}});
    bubble.Text({.key = "play_for_coins",
                 .at = {0, 22},
                 .size = {480, 210},
                 .fontSize = 50,
                 .color = Popup::TextColor});
    Popup::AddRibbon(
        place, {.key = "coins", .at = {0, 420}, .width = 640, .hue = Hue::Orange, .anchor = ui::Center});

    look.coinsByAd = Popup::AddButton(
        place, Popup::ButtonKind::Ad,
        {.name = "coins by ad", .text = "+100", .at = {-300, -386}, .size = {330, 140}, .fontSize = 66});
    // The empty parent carries the position, and the button keeps its own default place within it.
    look.play = Popup::AddMainButton(place.Empty({.at = {170, -386}}), {.name = "play", .key = "play"});
    look.close = Popup::AddCloseButton(place, {630, 440}, ui::Center);
    return look;
}

} // namespace game
