/*
 * Puts the shop's stall together from back to front and calls `fill` in between, so the goods
 * stand before the boards but behind posts, awning and sign.
 */
#include "shop/looks/stall.h"

namespace game {

namespace ui = engine::ui;

ui::Builder AddStall(const ui::Builder& place, const std::function<void(const ui::Builder& stall)>& fill) {
    auto stall = place.Empty({.name = "stall", .at = {0, 8}});
    stall.Panel({.name = "boards",
                 .picture = "ui/things/boards",
                 .at = {0, -60},
                 .size = {1340, 800},
                 .kind = ui::Image::Kind::Tiled});
    stall.Image({.picture = "ui/shadow", .at = {0, 262}, .size = {1330, 110}, .color = {1, 1, 1, 0.75f}});
    // Called at once and only here, so it may capture the caller's locals by reference.
    fill(stall);
    for (float x : {-668.0f, 668.0f}) Popup::AddPost(stall, {x, -80}, {44, 790});
    // A little wider than the posts: their outer edges are at 690 on either side, its ends at 704.
    Popup::AddPlank(stall, {0, -478}, {1408, 62}, Popup::NoShadow);
    stall.Image({.picture = "ui/things/awning", .at = {0, 330}});
    stall.Image({.picture = "ui/things/flowers", .at = {-660, -420}, .size = {150, 142}});
    Popup::AddRibbon(
        stall, {.key = "shop", .at = {0, 420}, .width = 600, .hue = Popup::Hue::Blue, .anchor = ui::Center});
    return stall;
}

} // namespace game
