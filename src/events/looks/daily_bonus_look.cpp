#include "events/looks/daily_bonus_look.h"

#include "shop/looks/goods.h"

namespace game {

namespace ui = engine::ui;
using engine::Vec2;
using Popup::Hue;

namespace {

struct Day {
    const char* picture;
    const char* count;
    Hue hue;
    const char* second = "";
    const char* secondCount = "";
};
constexpr Day days[] = {{"ui/things/two_coins", "300", Hue::Yellow},
                        {"ui/gems_1", "3", Hue::Turquoise},
                        {"pieces/disco_ball", "×2", Hue::Ink},
                        {"ui/things/power_hammer", "×2", Hue::Ink},
                        {"ui/coins_heap", "1000", Hue::Yellow},
                        {"ui/things/power_hammer", "×2", Hue::Ink, "ui/things/heart_infinity", "30m"},
                        {"ui/gems_many", "50", Hue::Turquoise}};

DayWindow AddWindow(const ui::Builder& wall, int day, Vec2 at, Vec2 size) {
    const Day& of = days[day];
    DayWindow made;
    auto window = wall.Button({.name = "day " + std::to_string(day + 1),
                               .picture = "ui/things/day_window",
                               .at = at,
                               .size = size});
    made.claim = window;
    made.claim->look = {.locked = engine::White, .locksGrey = false}; // the others keep their colours
    auto light = window.Image({.name = "today", .picture = "ui/things/day_window_lit", .anchor = ui::Fill});
    Popup::AddGlow(light, {0, 10}, 230);
    made.selectImage = light.Hidden();
    const bool hasTwo = of.second[0] != 0;
    AddGood(window, {of.picture,
                     of.count,
                     {hasTwo ? -50.0f : 0.0f, day == 6 ? 26.0f : 16.0f},
                     hasTwo     ? 94.0f
                     : day == 6 ? 190.0f
                                : 138.0f,
                     of.hue});
    if (hasTwo) AddGood(window, {of.second, of.secondCount, {50, 16}, 94, Hue::Red});
    made.claimedObject =
        window
            .Image(
                {.name = "claimed", .picture = "ui/mark_tick", .at = {size.x / 2 - 42, 70}, .size = {96, 96}})
            .Hidden();
    auto sign = window.Panel({.picture = "ui/plank", .at = {0, -8}, .size = {184, 54}, .anchor = ui::Top});
    made.dayText = sign.Text({.name = "day",
                              .text = std::to_string(day + 1),
                              .at = {0, 1},
                              .size = {160, 46},
                              .fontSize = 38,
                              .style = Popup::Letters(Hue::Brown)});
    made.comingsoonText = window.Text({.name = "soon",
                                       .key = "coming_soon",
                                       .at = {0, 20},
                                       .size = {size.x - 50, 40},
                                       .anchor = ui::Bottom,
                                       .fontSize = 36,
                                       .style = Popup::Letters(Hue::Brown)});
    made.x2RewardButton = Popup::AddButton(window, Popup::ButtonKind::Ad,
                                           {.name = "claim double",
                                            .text = "×2",
                                            .at = {0, 14},
                                            .size = {206, 92},
                                            .anchor = ui::Bottom,
                                            .iconSize = {58, 58},
                                            .textMargin = {20, 8, 20, 14}})
                              .Hidden();
    return made;
}

} // namespace

DailyBonusLook AddDailyBonusLook(const ui::Builder& place) {
    DailyBonusLook look;
    look.lightTransform = Popup::AddLight(place, {.mood = Popup::Mood::Calm, .at = {0, 60}});
    auto house = place.Panel(
        {.name = "house", .picture = "ui/things/town_house", .at = {0, -86}, .size = {1250, 780}});
    place.Image({.picture = "ui/shadow", .at = {0, 250}, .size = {1238, 70}, .color = {1, 1, 1, 0.5f}});
    place.Image({.picture = "ui/things/town_roof", .at = {0, 374}});

    for (int day = 0; day < 7; day++) {
        const bool isAbove = day < 4, isLast = day == 6;
        const Vec2 at = isAbove  ? Vec2(294 * (float(day) - 1.5f), 142)
                        : isLast ? Vec2(294, -196)
                                 : Vec2(294 * (float(day) - 5.5f), -196);
        look.days[day] = AddWindow(house, day, at, isLast ? Vec2(540, 290) : Vec2(264, 290));
    }
    Popup::AddRibbon(
        place,
        {.key = "daily_bonus_title", .at = {0, 372}, .width = 760, .hue = Hue::Red, .anchor = ui::Center});
    Popup::AddChick(place, {.at = {-520, 446}, .size = 130, .face = Popup::Chick::Face::Happy});
    look.nextRewardTime = AddCountdown(place, {0, -492});
    look.closeButton = Popup::AddCloseButton(place, {650, 462}, ui::Center);
    return look;
}

} // namespace game
