/*
 * Builds a notice in which a crowned chick speaks, and returns its text, its button and the two
 * parts of the figure that can be moved.
 */
#include "shop/looks/member_message_look.h"

namespace game {

namespace ui = engine::ui;

MemberMessageLook AddMemberMessageLook(const ui::Builder& place) {
    MemberMessageLook look;
    const auto main = place.Empty({.name = "main"});
    Popup::AddLight(main, {.mood = Popup::Mood::Night, .at = {-250, 60}, .size = 2300});
    Popup::AddPlank(main, {0, -262}, {1180, 72}, Popup::NoShadow);
    main.Image({.picture = "ui/ground_shadow", .at = {-350, -222}, .size = {400, 36}});
    // At the same point as the shadow, so the chick, set 190 above it, seems to stand there.
    const auto stand = main.Empty({.name = "character", .at = {-350, -222}});
    look.stand = stand;
    const auto chick =
        Popup::AddChick(stand, {.at = {0, 190}, .size = 360, .face = Popup::Chick::Face::Happy});
    // A child of the chick, so the crown follows its movements.
    chick.Image({.name = "crown", .picture = "ui/things/crown", .at = {0, 119}, .size = {122, 93}});
    look.character = chick;

    const auto bubble =
        main.Panel({.name = "says", .picture = "ui/speech_bubble", .at = {310, 190}, .size = {640, 400}});
    look.content = bubble.Text(
        {.text = "...", .at = {0, 24}, .size = {540, 270}, .fontSize = 56, .color = Popup::TextColor});
    look.ok = Popup::AddMainButton(main.Empty({.at = {0, -392}}), {.name = "ok", .key = "ok"});
    return look;
}

} // namespace game
