/*
 * Builds the two win streak pop-ups, one that explains the event and one for a step just reached,
 * and lights their steps. Both get the line with three cards from one helper, which fills the
 * steps of the StreakLook they share. The steps are built unlit, so ShowStreak has to follow to
 * show how far the player is. Step i stands for 2 * i + 2 wins, on the badges as in ShowStreak,
 * and the two have to agree.
 */
#include "events/looks/streak_look.h"

#include "shop/looks/goods.h"

namespace game {

namespace ui = engine::ui;
using engine::Vec2;
using Popup::Hue;

namespace {

// What the cards show, by step. These are fixed texts, not read from a Reward as the wheel's
// prizes are, so they have to be kept up by hand.
constexpr struct {
    const char* picture;
    const char* count;
    Hue hue;
} rewards[] = {{"ui/things/two_coins", "200", Hue::Yellow},
               {"pieces/bomb", "×1", Hue::Ink},
               {"ui/things/power_hammer", "×1", Hue::Ink}};

// The line with its three cards; `at` is the middle of the posts' foot.
void AddSteps(const ui::Builder& place, Vec2 at, StreakLook& look) {
    place.Image({.picture = "ui/things/stars", .at = at + Vec2(0, 360)});
    Popup::AddWashingLine(place, at, 1080);
    for (int i = 0; i < 3; i++) {
        // The steps are 320 apart, and the middle one hangs 14 lower than the outer two. With `at`
        // = (0, 10) they are at (-320, 250), (0, 236) and (320, 250).
        auto step = place.Empty({.name = "step", .at = at + Vec2(320 * float(i - 1), i == 1 ? 226 : 240)});
        // Added before the card, so that the light lies behind it.
        auto glow = step.Empty({.name = "reached", .at = {0, -110}});
        Popup::AddGlow(glow, {0, 0}, 420, {1, 0.75f, 0.2f, 1});
        look.steps[i].glow = glow.Hidden();
        const Popup::GoalCard card = Popup::AddGoalCard(step, {0, 0});
        const ui::Builder on(*card.card->object);
        // The goal card brings a count and a picture of its own. They are switched off, and
        // AddGood puts the gift in their place on the same card.
        card.count->object->SetActive(false);
        card.picture->object->SetActive(false);
        AddGood(on, {rewards[i].picture, rewards[i].count, {0, 0}, 142, rewards[i].hue});
        Popup::AddBadge(on, {0, -122}, std::to_string(2 * i + 2));
        look.steps[i].tick = on.Image({.picture = "ui/mark_tick", .at = {86, 62}, .size = {92, 92}}).Hidden();
    }
}

} // namespace

StreakLook AddStreakLook(const ui::Builder& place) {
    StreakLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Night, .at = {0, 60}, .hasRays = false});
    AddSteps(place, {0, 10}, look);
    auto sign = place.Panel({.picture = "ui/board", .at = {0, -240}, .size = {1180, 250}});
    look.message = sign.Text({.key = "streak_hint",
                              .at = {0, 22},
                              .size = {1030, 140},
                              .fontSize = 54,
                              .color = {1, 0.97f, 0.9f, 1},
                              .style = Popup::Letters(Hue::Brown)});
    Popup::AddChick(place, {.at = {-540, 404}, .size = 130, .face = Popup::Chick::Face::Happy});
    look.title = Popup::AddRibbon(
        place, {.key = "win_streak", .at = {0, 420}, .width = 760, .hue = Hue::Red, .anchor = ui::Center});
    look.play = Popup::AddMainButton(place.Empty({.at = {0, -410}}), {.name = "play", .key = "play"});
    look.close = Popup::AddCloseButton(place, {646, 440}, ui::Center);
    return look;
}

// Sets the steps off as well as on, so it can be called again after a streak has ended. With 5
// wins the first two are lit (5 >= 2, 5 >= 4) and the third is not (5 < 6); with 0, none is. It
// takes a StreakRewardLook too, since that is a StreakLook.
void ShowStreak(const StreakLook& look, int wins) {
    for (int i = 0; i < 3; i++) {
        const bool isReached = wins >= 2 * i + 2;
        look.steps[i].glow->SetActive(isReached);
        look.steps[i].tick->SetActive(isReached);
    }
}

// Fills the inherited title and steps but leaves `message`, `play` and `close` unset, as this
// pop-up has none of them.
StreakRewardLook AddStreakRewardLook(const ui::Builder& place) {
    StreakRewardLook look;
    // Added first, so that it lies behind the rest and does not cover the button for the double
    // reward. It starts fully transparent.
    look.darkBgImage = place.Panel({.name = "darkness", .anchor = ui::Fill, .color = engine::Clear});
    Popup::AddLight(place, {.mood = Popup::Mood::Sea, .at = {0, -230}, .size = 2200});
    Popup::AddConfetti(place);
    // The line is shrunk as a whole, so AddSteps keeps its own measures: its 1080 become about
    // 778. The outer object already carries the position, hence the {0, 0}.
    AddSteps(place.Empty({.at = {0, 150}}).Scaled(0.72f), {0, 0}, look);
    place.Image({.picture = "ui/things/gift_box", .at = {0, -440}});
    Popup::AddChick(place, {.at = {-500, -420}, .size = 190, .face = Popup::Chick::Face::Happy});
    look.title = Popup::AddRibbon(
        place, {.key = "win_streak", .at = {0, 440}, .width = 760, .hue = Hue::Red, .anchor = ui::Center});
    look.btnX2Reward = Popup::AddButton(
        place, Popup::ButtonKind::Ad,
        {.name = "double", .text = "×2", .at = {500, -400}, .size = {320, 140}, .fontSize = 72});
    look.txtContinue = place.Text({.key = "tap_to_continue",
                                   .at = {0, -480},
                                   .size = {640, 70},
                                   .fontSize = 50,
                                   .style = Popup::Letters(Hue::Magenta)});
    return look;
}

} // namespace game
