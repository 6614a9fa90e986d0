#include "shop/looks/goods.h"

namespace game {

namespace ui = engine::ui;
using engine::Ref;
using engine::Vec2;

ui::Made<ui::Image> AddGood(const ui::Builder& build, const GoodSettings& s) {
    auto good = build.Image({.picture = s.picture, .at = s.at, .size = Vec2(s.size), .keepsAspect = true});
    if (!s.count.empty())
        good.Text({.name = "count",
                   .text = s.count,
                   .at = {0, -s.size * 0.44f},
                   .size = {s.size * 1.5f, s.size * 0.56f},
                   .fontSize = s.size * 0.44f,
                   .style = Popup::Letters(s.hue)});
    return good;
}

Ref<ui::Text> AddOldPrice(const ui::Builder& build, Vec2 at) {
    auto price = build.Text({.name = "old price",
                             .text = "19,99 €",
                             .at = at,
                             .size = {240, 60},
                             .fontSize = 54,
                             .style = Popup::Letters(Popup::Hue::Ink)});
    price
        .Image({.name = "struck out",
                .picture = "ui/rounded",
                .size = {200, 8},
                .color = {0.95f, 0.27f, 0.25f, 1}})
        .Turned(-8);
    return price;
}

ui::Made<ui::Text> AddCountdown(const ui::Builder& build, Vec2 at) {
    auto pill = build.Image({.name = "time left", .picture = "ui/counter_pill", .at = at, .size = {290, 68}});
    pill.Image({.picture = "icons/clock", .at = {8, 0}, .size = {88, 88}, .anchor = ui::Left});
    return pill.Text({.text = "23:59:59", .at = {22, 0}, .size = {200, 56}, .fontSize = 44});
}

} // namespace game
