/*
 * Hangs five star buttons on a line above a question, and changes their pictures when ShowStars is
 * called with a count. The scenery is not returned, so it stays at the normal difficulty that
 * AddScenery sets.
 */
#include "flow/looks/rating_look.h"

#include "flow/looks/scenery.h"

namespace game {

namespace ui = engine::ui;
using engine::Vec2;
using Popup::Hue;

RatingLook AddRatingLook(const ui::Builder& place) {
    RatingLook look;
    const Scenery scenery = AddScenery(place);
    const ui::Builder panel = scenery.panel;
    Popup::AddWashingLine(panel, {0, -22});
    // The line sags towards the middle, so each star needs its own height.
    constexpr float heights[] = {206, 190, 184, 190, 206}; // of the line
    for (int i = 0; i < 5; i++) {
        // The stars are 180 apart around the centre. For i = 0 the point is (-360, 206), with the
        // star's position 104 below it, at 102, and the peg 14 below it, at 192.
        const Vec2 at{180.0f * float(i - 2), heights[i]};
        look.stars[i] = panel.Button({.name = "star " + std::to_string(i + 1),
                                      .picture = "ui/things/star_off",
                                      .at = at - Vec2(0, 104),
                                      .size = {182, 182}});
        panel.Image({.picture = "ui/peg", .at = at - Vec2(0, 14)});
    }
    Popup::AddPlank(panel, {0, -20}, {1162, 44});
    panel.Text({.key = "enjoying_question",
                .at = {0, -196},
                .size = {980, 220},
                .fontSize = 76,
                .color = Popup::TextColor});
    Popup::AddRibbon(panel, {.key = "rating", .width = 720, .hue = Hue::Blue});
    Popup::AddChick(panel, {.at = {-490, 387}, .size = 176, .face = Popup::Chick::Face::Happy});
    look.close = Popup::AddCloseButton(panel);
    return look;
}

void ShowStars(const RatingLook& look, int count) {
    // A count of 3 lights indexes 0 to 2. Zero or less puts out all five, and more than five
    // lights them all.
    for (int i = 0; i < 5; i++)
        look.stars[i]->object->Get<ui::Image>()->sprite =
            engine::GetSprite(i < count ? "ui/things/star_on" : "ui/things/star_off");
}

} // namespace game
