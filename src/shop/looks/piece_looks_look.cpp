/*
 * Builds the wardrobe in which the player picks how the pieces look. AddPieceLooksLook makes the
 * frame with an empty row; AddPieceLookTile is then called once for each look to be offered, with
 * a builder on that row, and returns the tile's parts. Tick and unlock button start hidden, so the
 * caller has to show whichever fits the tile's state.
 */
#include "shop/looks/piece_looks_look.h"

#include <fmt/format.h>

namespace game {

namespace ui = engine::ui;
using engine::Vec2;
using Popup::Hue;

PieceLooksLook AddPieceLooksLook(const ui::Builder& place) {
    PieceLooksLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Garden, .hasRays = false});
    const auto wardrobe = place.Panel(
        {.name = "wardrobe", .picture = "ui/things/bookcase", .at = {0, -40}, .size = {1240, 780}});
    const auto tiles = wardrobe.Row({.name = "tiles", .at = {0, -6}, .spacing = 36});
    // Two tiles of 530 with a gap of 36 take 1096 and fit as they are; a third makes 1662, and the
    // row shrinks.
    Popup::ShrinkToWidth(tiles, 1130);
    look.tiles = tiles;
    Popup::AddRibbon(wardrobe, {.key = "piece_look", .width = 640, .hue = Hue::Magenta});
    Popup::AddChick(wardrobe, {.at = {-480, 462}, .size = 150, .face = Popup::Chick::Face::Happy});
    look.select = Popup::AddMainButton(wardrobe, {.name = "select", .key = "ok", .at = {0, -4}});
    look.close = Popup::AddCloseButton(wardrobe);
    return look;
}

PieceLookTile AddPieceLookTile(const ui::Builder& build, const std::string& pictures) {
    PieceLookTile made;
    // The tile itself is the button, and it bears the pattern of its pictures as its name.
    const auto tile = build.Button({.name = pictures, .picture = "ui/shop_card", .size = {530, 560}});
    made.tile = tile;
    // Later pieces lie over earlier ones where they overlap: red and yellow are about 160 apart
    // but 170 wide.
    const struct {
        const char* color;
        Vec2 at;
    } pieces[] = {{"red", {-140, 140}},
                  {"yellow", {20, 160}},
                  {"green", {150, 40}},
                  {"blue", {-100, -20}},
                  {"purple", {50, -80}}};
    // The pattern must hold one {} for the colour: "pieces/{}" gives "pieces/red", "pieces/yellow"
    // and so on. As it is known only at run time, fmt::runtime is needed to get past the check at
    // compile time, and a malformed pattern throws here.
    for (const auto& piece : pieces)
        tile.Image({.picture = fmt::format(fmt::runtime(pictures), piece.color),
                    .at = piece.at,
                    .size = {170, 170}});
    made.selectedImage = tile.Panel({.name = "selected",
                                     .picture = "ui/mark_tick",
                                     .at = {-20, -20},
                                     .size = {120, 120},
                                     .anchor = ui::TopRight})
                             .Hidden();
    const auto unlock = Popup::AddButton(tile, Popup::ButtonKind::Pay,
                                         {.name = "unlock",
                                          .text = "200",
                                          .at = {0, 84},
                                          .size = {330, 124},
                                          .anchor = ui::Bottom,
                                          .icon = "icons/gem",
                                          .fontSize = 62})
                            .Hidden();
    made.unlockButton = unlock;
    // The cost is the unlock button's own label, so it is hidden and shown together with the
    // button.
    made.gemCostText = unlock->label;
    return made;
}

} // namespace game
