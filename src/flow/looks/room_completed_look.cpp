/*
 * Builds the celebration for a finished room: light and confetti, a framed window, a ribbon, and
 * the offer to double the reward. The reward itself is not made here.
 */
#include "flow/looks/room_completed_look.h"

namespace game {

namespace ui = engine::ui;
using Popup::Hue;

RoomCompletedLook AddRoomCompletedLook(const ui::Builder& place) {
    RoomCompletedLook look;
    // Goes in first, so it lies under the rest, and is clear until its colour is changed.
    look.darkBgImage = place.Panel({.name = "darkness", .anchor = ui::Fill, .color = engine::Clear});
    Popup::AddLight(place, {.mood = Popup::Mood::Win, .at = {0, 30}});
    Popup::AddConfetti(place);

    auto wall = place.Empty({.name = "inside", .at = {0, 36}, .size = {900, 480}});
    // Clips the window and the glow to 900 x 480; the glow of 1100 would otherwise spill out.
    wall.Add<ui::Mask>();
    wall.Image({.picture = "ui/things/window", .anchor = ui::Fill});
    Popup::AddGlow(wall, {0, 0}, 1100);
    // Larger than the masked area and added after it, so it covers the cut edges.
    place.Image({.name = "frame", .picture = "ui/things/gold_frame", .at = {0, 30}, .size = {1020, 600}});
    Popup::AddChick(place, {.at = {-480, -168}, .size = 190, .face = Popup::Chick::Face::Happy});

    look.title = Popup::AddRibbon(
        place,
        {.key = "room_complete", .at = {0, 336}, .width = 860, .hue = Hue::Blue, .anchor = ui::Center});
    look.btnX2Reward = Popup::AddButton(
        place, Popup::ButtonKind::Ad,
        {.name = "double", .text = "x2", .at = {0, -286}, .size = {340, 140}, .fontSize = 72});
    look.txtContinue = place.Text({.key = "tap_to_continue",
                                   .at = {0, -426},
                                   .size = {800, 70},
                                   .fontSize = 50,
                                   .style = Popup::Letters(Hue::Ink)});
    return look;
}

} // namespace game
