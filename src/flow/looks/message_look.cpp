/*
 * Builds a letter between the two halves of an envelope and returns its title, its message and the
 * button, so that the words can be set afterwards.
 */
#include "flow/looks/message_look.h"

namespace game {

namespace ui = engine::ui;
using Popup::Hue;

MessageLook AddMessageLook(const ui::Builder& place) {
    MessageLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Garden, .hasRays = false});
    // The back goes in before the letter and the front after it; in another order the paper would
    // no longer seem to stick out of the envelope.
    place.Image({.picture = "ui/things/envelope_back", .at = {0, -186}, .size = {1060, 494}});
    const auto letter =
        place.Panel({.name = "letter", .picture = "ui/things/paper", .at = {0, 20}, .size = {880, 720}});
    look.title = Popup::AddRibbon(letter, {.text = "!", .at = {0, 0}, .width = 760, .hue = Hue::Blue});
    look.message = letter.Text(
        {.text = "...", .at = {0, 60}, .size = {760, 400}, .fontSize = 64, .color = Popup::TextColor});
    place.Panel({.picture = "ui/things/envelope_front", .at = {0, -286}, .size = {1060, 294}});
    Popup::AddChick(place, {.at = {-510, -60}, .size = 170, .leftWing = -50, .rightWing = -50});
    look.ok = Popup::AddMainButton(place, {.name = "ok", .key = "ok", .at = {0, 112}});
    return look;
}

} // namespace game
