/*
 * Builds the house of the daily bonus with seven windows, each showing the goods that
 * DailyBonusUtility names for its day. Nothing here knows which day it is: the light, the tick and
 * the doubling button start hidden, and the caller shows them through the references in
 * DailyBonusLook. Days count from 0 in the code and from 1 on the signs.
 */
#include "events/looks/daily_bonus_look.h"

#include "events/daily/daily_bonus.h"
#include "shop/looks/goods.h"

namespace game {

namespace ui = engine::ui;
using engine::Vec2;
using Popup::Hue;

namespace {

// One good in the middle of its window, or two side by side.
void AddRewards(const ui::Builder& window, int day) {
    const std::vector<Reward> rewards = DailyBonusUtility::RewardsOf(day, 1);
    const bool isLast = day == 6;
    const float sizeOfOne = isLast ? 190 : 138;
    // Centres the row at 100 apart: one good stands at 0, two at -50 and 50. With no rewards the
    // size wraps below zero, but the loop then never uses x.
    float x = -50 * float(rewards.size() - 1);
    for (const Reward& reward : rewards) {
        GoodSettings good = GoodOf(reward);
        good.at = {x, isLast ? 26 : 16};
        // Two goods must stay under the 100 between them, so they get 94 on the last day as well.
        good.size = rewards.size() == 1 ? sizeOfOne : 94;
        AddGood(window, good);
        x += 100;
    }
}

// Its day, and whether it has been claimed or is still to come.
void AddMarks(const ui::Builder& window, int day, float width, DayWindow& made) {
    // Tick, "soon" text and doubling button share the window's lower edge. Only the text starts
    // visible, so it has to be hidden before one of the others is shown.
    made.claimedObject = window
                             .Image({.name = "claimed",
                                     .picture = "ui/mark_tick",
                                     .at = {0, 30},
                                     .size = {84, 84},
                                     .anchor = ui::Bottom})
                             .Hidden();
    const auto sign =
        window.Panel({.picture = "ui/plank", .at = {0, -8}, .size = {184, 54}, .anchor = ui::Top});
    made.dayText = sign.Text({.name = "day",
                              .text = std::to_string(day + 1),
                              .at = {0, 1},
                              .size = {160, 46},
                              .fontSize = 38,
                              .style = Popup::Letters(Hue::Brown)});
    // Leaves 25 free on either side, so the text gets 214 in a common window and 490 in the last.
    made.comingsoonText = window.Text({.name = "soon",
                                       .key = "coming_soon",
                                       .at = {0, 29},
                                       .size = {width - 50, 44},
                                       .anchor = ui::Bottom,
                                       .fontSize = 30,
                                       .style = Popup::Letters(Hue::Brown)});
}

DayWindow AddWindow(const ui::Builder& wall, int day, Vec2 at, Vec2 size) {
    DayWindow made;
    const auto window = wall.Button({.name = "day " + std::to_string(day + 1),
                                     .picture = "ui/things/day_window",
                                     .at = at,
                                     .size = size});
    made.claim = window;
    made.claim->look = {.locked = engine::White, .locksGrey = false}; // the others keep their colours
    // Added before the goods, so that they lie on top of the lit pane. The glow is its child and
    // appears and vanishes with it.
    const auto light =
        window.Image({.name = "today", .picture = "ui/things/day_window_lit", .anchor = ui::Fill});
    Popup::AddGlow(light, {0, 10}, 230);
    made.selectImage = light.Hidden();
    // Belongs to the window itself, so the last day shines whether or not it is today.
    if (day == 6) Popup::AddGlow(window, {0, 26}, 250, {1, 0.85f, 0.4f, 0.7f});
    AddRewards(window, day);
    AddMarks(window, day, size.x, made);
    made.x2RewardButton = Popup::AddButton(window, Popup::ButtonKind::Ad,
                                           {.name = "claim double",
                                            .text = "x2",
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
    // Comes before the house, which reaches to 625 and so covers the inner ends of the grass,
    // starting at 533.
    for (float side : {-1.0f, 1.0f}) {
        place.Image({.picture = "ui/things/grass", .at = {side * 668, -416}, .size = {270, 122}});
        place.Image({.picture = "ui/things/flowers", .at = {side * 672, -366}, .size = {210, 180}});
    }
    const auto house = place.Panel(
        {.name = "house", .picture = "ui/things/town_house", .at = {0, -86}, .size = {1250, 780}});
    // The shadow lies between house and roof: over the wall, but under the eaves.
    place.Image({.picture = "ui/shadow", .at = {0, 250}, .size = {1238, 70}, .color = {1, 1, 1, 0.5f}});
    place.Image({.picture = "ui/things/town_roof", .at = {0, 374}});

    for (int day = 0; day < 7; day++) {
        const int column = day % 4;
        const bool isLast = day == 6; // as wide as two
        // Columns are 294 apart and centred: days 0 to 3 stand at -441, -147, 147 and 441. Day 6
        // falls in column 2 and is moved to 294, midway between the last two columns, where its
        // 540 reach from 24 to 564.
        const Vec2 at(294 * (float(column) - (isLast ? 1 : 1.5f)), day < 4 ? 142 : -196);
        // The windows hang in the house, so their places count from its middle, 86 below that of
        // the popup.
        look.days[day] = AddWindow(house, day, at, {isLast ? 540 : 264, 290});
    }
    Popup::AddRibbon(
        place,
        {.key = "daily_bonus_title", .at = {0, 372}, .width = 760, .hue = Hue::Red, .anchor = ui::Center});
    Popup::AddChick(place, {.at = {-520, 438}, .size = 120, .face = Popup::Chick::Face::Happy});
    look.nextRewardTime = AddCountdown(place, {0, -492});
    look.closeButton = Popup::AddCloseButton(place, {650, 462}, ui::Center);
    return look;
}

} // namespace game
