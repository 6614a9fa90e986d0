#include "shop/looks/subscription_look.h"

#include "shop/looks/goods.h"

namespace game {

namespace ui = engine::ui;
using Popup::Hue;

SubscriptionLook AddSubscriptionLook(const ui::Builder& place) {
    SubscriptionLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Night, .at = {0, 60}});
    auto board =
        place.Panel({.name = "frame", .picture = "ui/things/gold_frame", .at = {0, 10}, .size = {1240, 780}});
    auto velvet =
        board.Image({.name = "velvet", .picture = "ui/things/velvet", .at = {0, 4}, .size = {1132, 664}});

    // The key lies on velvet; each benefit hangs on a card of its own.
    Popup::AddGlow(velvet, {0, 196}, 560, {1, 0.85f, 0.4f, 1});
    velvet.Image({.picture = "ui/things/key", .at = {0, 190}, .size = {470, 208}}).Turned(-8);
    Popup::AddChick(velvet, {.at = {-410, 152}, .size = 176, .face = Popup::Chick::Face::Happy});
    velvet.Image({.name = "crown", .picture = "ui/things/crown", .at = {-410, 266}, .size = {118, 91}});

    constexpr struct {
        const char* picture;
        const char* count;
        Hue hue;
    } benefits[] = {{"icons/no_ads", "", Hue::Red},           {"ui/things/heart", "6", Hue::Red},
                    {"icons/wheel", "×3", Hue::Magenta},      {"ui/gems_3", "+50", Hue::Turquoise},
                    {"ui/gems_many", "1500", Hue::Turquoise}, {"ui/coins_heap", "2000", Hue::Yellow}};
    for (int i = 0; i < 6; i++) {
        auto card = Popup::AddShopCard(velvet, {(float(i) - 2.5f) * 176, -66}, {168, 206});
        AddGood(card, {benefits[i].picture,
                       benefits[i].count,
                       {0, benefits[i].count[0] ? 16.0f : 6.0f},
                       122,
                       benefits[i].hue});
    }
    look.subscriptionText = velvet.Text(
        {.text = "...", .at = {0, -222}, .size = {1040, 80}, .fontSize = 40, .color = {1, 0.92f, 0.78f, 1}});
    Popup::AddRibbon(board, {.key = "membership", .width = 760, .hue = Hue::Magenta});
    look.buyButton = Popup::AddMainButton(board, {.name = "buy", .text = "4,99 €"});
    look.priceText = look.buyButton->label;
    auto bought = board.Image({.name = "bought",
                               .picture = "ui/mark_tick",
                               .at = {0, 10},
                               .size = {150, 150},
                               .anchor = ui::Bottom});
    look.boughtTag = bought.Hidden();
    look.policy = Popup::AddButton(board, Popup::ButtonKind::Plain,
                                   {.name = "policy",
                                    .key = "privacy_policy",
                                    .at = {-446, 0},
                                    .size = {344, 92},
                                    .anchor = ui::Bottom,
                                    .fontSize = 34});
    look.close = Popup::AddCloseButton(board);
    return look;
}

} // namespace game
