/*
 * Builds the lucky flower: a wheel of eight petals with a prize on each, and a signpost with the
 * ways to spin it. Petals and prizes hang on one object, spinCircle, and turn with it, while hub,
 * chick and bee sit beside it on the wheel's panel and stay still. Index i means the same sector
 * for petal and prize: 45 * i to 45 * i + 45 degrees, clockwise from the top. Turning the flower
 * and switching between spin and cooldown are left to the caller.
 */
#include "events/looks/wheel_look.h"

#include <cmath>

#include "events/daily/spin.h"
#include "shop/looks/goods.h"

namespace game {

namespace ui = engine::ui;
using engine::Vec2;
using Popup::Hue;

namespace {

// Stays upright, however what it is on may turn.
struct Upright : engine::Component {
    // SetEuler sets the angle in the world, not the one relative to the parent, so the flower's
    // turn is cancelled. Doing it after the frame's other updates keeps a prize from showing
    // tilted while the wheel turns.
    void LateUpdate() override { object->SetEuler({0, 0, 0}); }
};

struct Petal {
    const char* picture;
    Hue hue;
};
constexpr Petal Magenta{"ui/things/petal_magenta", Hue::Magenta},
    Purple{"ui/things/petal_purple", Hue::Purple}, Yellow{"ui/things/petal_yellow", Hue::Yellow};
// By sector. Neighbours differ in colour, also where the last petal meets the first.
constexpr Petal Petals[] = {Magenta, Purple, Magenta, Yellow, Magenta, Purple, Magenta, Purple};

// Sine gives x and cosine gives y, so angles run clockwise from the top: 0 degrees is (0,
// distance), 90 is (distance, 0).
Vec2 Around(float degrees, float distance) {
    const float a = glm::radians(degrees);
    return Vec2(std::sin(a), std::cos(a)) * distance;
}

void AddFlower(const ui::Builder& place, WheelLook& look) {
    const auto flower = place.Empty({.name = "flower"});
    look.spinCircle = flower;
    // Dark petals between and behind the eight. Each grows from the middle.
    for (int i = 0; i < 8; i++)
        flower
            .Image({.picture = "ui/things/petal_magenta",
                    .pivot = {0.5f, 0.01f},
                    .color = {0.62f, 0.42f, 0.68f, 1}})
            .Turned(-45.0f * float(i))
            .Scaled(0.97f);
    // The pivot at the petal's foot makes it turn around the flower's middle. Positive turns are
    // anticlockwise, hence the minus to go the way Around does. The extra 22.5 centres petal 0
    // between 0 and 45 degrees, which leaves the dark ones at the borders.
    for (int i = 0; i < 8; i++)
        flower.Image({.picture = Petals[i].picture, .pivot = {0.5f, 0.01f}})
            .Turned(-45.0f * float(i) - 22.5f);
    // The prize stands in the middle of its petal, but PrizeAt is asked with the angle where the
    // sector begins: for i = 2 the spot is at 112.5 degrees and the question is 90.
    for (int i = 0; i < 8; i++) {
        const auto spot = flower.Empty({.name = "prize", .at = Around(45.0f * float(i) + 22.5f, 292)});
        spot.Add<Upright>();
        const Reward prize = SpinUtility::PrizeAt(45 * i);
        GoodSettings good = GoodOf(prize);
        // A single thing needs no number: its text is emptied, and the picture is larger and
        // centred. With a number, the picture moves up by 18 to leave room for it.
        const bool isOne = prize.count == 1;
        if (isOne) good.count.clear();
        good.at = {0, isOne ? 0 : 18};
        good.size = isOne ? 156 : 136;
        good.hue = Petals[i].hue;
        AddGood(spot, good);
    }
}

// Three boards share one post and one x. What is built on a board is its child and tilts with it.
void AddSignpost(const ui::Builder& place, WheelLook& look) {
    constexpr float x = 448;
    const auto board = [&](float y, float height, float turn) {
        return place.Panel({.name = "sign", .picture = "ui/board", .at = {x, y}, .size = {486, height}})
            .Turned(turn);
    };
    Popup::AddPost(place, {x, -90}, {64, 940});
    place.Image({.picture = "ui/things/grass", .at = {x, -474}});
    Popup::AddRibbon(
        place,
        {.key = "lucky_flower", .at = {x, 290}, .width = 530, .hue = Hue::Magenta, .anchor = ui::Center});

    const auto top = board(80, 240, 1.5f);
    // This face and the cooldown both fill the top board. The cooldown is hidden once built, so
    // the spin button shows at first; switch the two together, or they lie over each other.
    const auto available = top.Empty({.name = "available", .anchor = ui::Fill});
    look.availablePopup = available;
    look.spin = Popup::AddMainButton(
        available, {.name = "spin", .key = "spin", .at = {0, 146}, .size = {416, 140}, .fontSize = 80});
    look.freeTimesLeftText = available.Text(
        {.at = {0, -72}, .size = {384, 50}, .fontSize = 40, .style = Popup::Letters(Hue::Ink)});

    const auto cooldown = top.Empty({.name = "cooldown", .anchor = ui::Fill});
    look.cooldownPopup = cooldown;
    look.cooldownTimeText = AddCountdown(cooldown, {0, 0});
    cooldown.Hidden();

    const auto below = board(-190, 190, -1.4f);
    look.spinAdsButton = Popup::AddButton(
        below, Popup::ButtonKind::Ad,
        {.name = "spin by ad", .key = "once_more", .at = {0, 6}, .size = {416, 126}, .fontSize = 52});
    const auto lowest = board(-384, 190, 1.2f);
    look.spinForGems = Popup::AddMainButton(lowest, {.name = "spin for gems",
                                                     .text = "20",
                                                     .at = {0, 99},
                                                     .size = {416, 130},
                                                     .icon = "icons/gem",
                                                     .iconSize = {84, 84},
                                                     .fontSize = 72,
                                                     .textMargin = {84, 22, 100, 8}});
    // The price is the button's own label, so a text set here replaces the 20 on the button.
    look.spinGemPrice = look.spinForGems->label;
}

} // namespace

WheelLook AddWheelLook(const ui::Builder& place) {
    WheelLook look;
    const Vec2 middle{-262, 14};
    Popup::AddLight(place, {.mood = Popup::Mood::Garden, .at = middle, .size = 2300});
    place.Image({.picture = "ui/things/flower_pot", .at = {middle.x, -446}});
    // The panel itself is invisible and just carries the wheel. The flower goes in first, so that
    // hub, chick and bee lie over its petals.
    const auto flower =
        place.Panel({.name = "wheel", .at = middle, .size = {800, 800}, .color = engine::Clear});
    AddFlower(flower, look);
    flower.Image({.name = "hub", .picture = "ui/things/flower_hub"});
    Popup::AddChick(flower, {.at = {0, 4}, .size = 168, .hasWings = false, .hasFeet = false});
    flower.Image({.name = "pointer", .picture = "ui/things/bee", .at = {0, 432}, .size = {240, 198}});
    AddSignpost(place, look);
    look.close = Popup::AddCloseButton(place, {646, 462}, ui::Center);
    return look;
}

} // namespace game
