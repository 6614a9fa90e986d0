/*
 * Builds the won level's screen once and hands back a WinLook holding references to the parts that
 * are changed later. AddWinLook fills look.coin and look.gem in three passes, with a shutter, a
 * heap and a counter for each, so both kinds of riches share the same helpers and differ only in
 * side, place and picture. Parts that fade as a whole get a CanvasGroup on a parent of their own.
 * The house holds nearly everything, while the light, the confetti and the counters stand directly
 * on the given place.
 */
#include "flow/looks/win_look.h"

namespace game {

namespace ui = engine::ui;
using engine::Color;
using engine::Ref;
using engine::Vec2;
using Popup::Hue;

namespace {

// One alpha on this group then fades all that stands below the object, so callers pass a parent
// made for the purpose.
Ref<ui::CanvasGroup> Group(const ui::Builder& at) { return at.Add<ui::CanvasGroup>(); }

// A shutter swings open as it fades in.
struct Opening : engine::Component {
    Ref<ui::CanvasGroup> group;
    // The width follows the alpha alone, so whoever fades the group also swings the shutter: alpha
    // 0 gives a width of 0.1, 0.5 gives 0.55 and 1 gives the full width. Another script's scale on
    // this object would be overwritten here.
    void LateUpdate() override { object->SetLocalScale({engine::Lerp(0.1f, 1.0f, group->alpha), 1, 1}); }
};

// At its side of the house: -1 left, 1 right.
void AddShutter(const ui::Builder& house, int side, const char* icon, WinLook::Good& good) {
    // The hinge is the point about which the shutter widens. The leaf hangs 138 further out, so
    // its middle ends at 538 from the house's middle, and at a tenth of the width it is drawn in
    // to about 414.
    const auto hinge = house.Empty({.name = "shutter", .at = {400.0f * side, -160}});
    good.shutter = Group(hinge);
    // Opening reads its group in each LateUpdate without a check for null, so it is set as soon as
    // the component is added.
    hinge.Add<Opening>()->group = good.shutter;
    const auto leaf = hinge.Empty({.name = "leaf", .at = {138.0f * side, 0}});
    for (float y : {150.0f, -140.0f}) leaf.Image({.picture = "ui/things/hinge", .at = {-150.0f * side, y}});
    leaf.Panel({.picture = "ui/things/shutter"});
    leaf.Image({.picture = "ui/things/shutter_disc", .at = {0, 66}});
    leaf.Image({.name = "offer", .picture = icon, .at = {0, 70}, .size = {172, 172}, .keepsAspect = true});
    good.more = Popup::AddButton(leaf, Popup::ButtonKind::Ad,
                                 {.name = "more",
                                  .text = "+2",
                                  .at = {0, -124},
                                  .size = {250, 116},
                                  .iconSize = {66, 66},
                                  .textMargin = {18, 10, 28, 16}});
    // The crown is built on the button itself, so it moves and hides with it. It sits at the outer
    // upper corner, 8 inwards, and leans the opposite way on each side: 16 degrees on the left,
    // -16 on the right. It starts hidden.
    good.seniorTag = ui::Builder(*good.more->object)
                         .Image({.name = "for members",
                                 .picture = "ui/things/crown",
                                 .at = {-8.0f * side, 4},
                                 .size = {76, 59},
                                 .anchor = side < 0 ? ui::TopLeft : ui::TopRight})
                         .Turned(-16.0f * side)
                         .Hidden();
}

void AddBonus(const ui::Builder& house, float x, const char* picture, Vec2 size, WinLook::Good& good) {
    const auto place = house.Empty({.name = "bonus", .at = {x, -60}});
    good.bonus = Group(place);
    // The shadow is a little narrower than the heap, 270 for one that is 300 wide, so a new size
    // needs no new numbers here.
    place.Image({.picture = "ui/ground_shadow",
                 .at = {0, -106},
                 .size = {size.x * 0.9f, 26},
                 .color = {1, 1, 1, 0.5f}});
    // Half the height less 108 keeps the lower edge at -108 whatever the picture's size: a height
    // of 226 puts the middle at 5, and 210 puts it at -3.
    good.bonusImage = place.Image({.picture = picture, .at = {0, size.y / 2 - 108}, .size = size});
    good.bonusText = place.Text({.text = "0",
                                 .at = {0, -158},
                                 .size = {300, 96},
                                 .fontSize = 86,
                                 .style = Popup::Letters(Hue::Brown)});
}

// A band from one offer's button to the other's, in their colour: it is they that one chooses between.
Ref<ui::CanvasGroup> AddOr(const ui::Builder& house) {
    constexpr Color violet{0.66f, 0.34f, 0.94f, 1};
    const Color dark = Popup::OutlineOf(Hue::Purple);
    const auto band = house.Empty({.name = "or", .at = {0, -298}});
    // Each shape is laid twice, dark and then a smaller violet one, which leaves a rim of 5.5 on
    // the band (26 against 15) and on the sign (68 against 57).
    band.Panel({.size = {826, 26}, .color = dark});
    band.Panel({.size = {826, 15}, .color = violet});
    const auto sign = band.Panel({.picture = "ui/rounded", .size = {182, 68}, .color = dark});
    sign.Panel({.picture = "ui/rounded", .size = {171, 57}, .color = violet});
    sign.Text({.key = "or", .size = {146, 52}, .fontSize = 44, .style = Popup::Letters(Hue::Purple)});
    return Group(band);
}

void AddCounter(const ui::Builder& place, float x, const char* icon, WinLook::Good& good) {
    // Anchored to the top of the place and not to the house, so that the counter keeps to the
    // screen's edge whatever the house does.
    const auto pill = place.Image({.name = "counter",
                                   .picture = "ui/counter_pill",
                                   .at = {x, -52},
                                   .size = {250, 68},
                                   .anchor = ui::Top});
    good.counter = pill;
    good.counterIcon = pill.Image({.picture = icon, .at = {8, 0}, .size = {92, 92}, .anchor = ui::Left});
    good.counterText = pill.Text({.text = "0", .at = {22, 0}, .size = {170, 60}, .fontSize = 44});
}

// With a window into the room.
void AddWall(const ui::Builder& house) {
    house.Panel({.picture = "ui/panel", .at = {0, -104}, .size = {750, 628}});
    const auto room = house.Empty({.name = "room", .at = {0, -10}, .size = {704, 396}});
    // The mask cuts off what reaches beyond the room, such as the glow, which at 900 is wider than
    // the room's 704.
    room.Add<ui::Mask>();
    room.Image({.picture = "ui/things/window", .anchor = ui::Fill});
    Popup::AddGlow(room, {0, -60}, 900);
    room.Image({.picture = "ui/things/curtain", .at = {78, -20}, .anchor = ui::Left});
    // The same curtain picture serves both sides; a width of -1 mirrors it.
    room.Image({.picture = "ui/things/curtain", .at = {-78, -20}, .anchor = ui::Right})
        .Object()
        .SetLocalScale({-1, 1, 1});
    house.Image({.picture = "ui/things/stone_wall", .at = {0, -306}, .size = {700, 176}});
}

// The chick sits on it, and a ribbon hangs below.
void AddRoof(const ui::Builder& house, WinLook& look) {
    house.Image({.picture = "ui/things/roof", .at = {0, 290}});
    // An empty parent carries the chick, so moving the character takes the chick along without
    // touching the chick's own parts.
    const auto character = house.Empty({.name = "character", .at = {0, 298}});
    look.character = character;
    look.chick =
        Popup::AddChick(character, {.size = 200, .face = Popup::Chick::Face::Happy, .hasFeet = false});
    const auto ribbon = house.Empty({.name = "ribbon", .at = {0, 146}});
    // The ribbon gets its own parent for the group, so fading it leaves the roof and the chick as
    // they are.
    look.ribbon = Group(ribbon);
    Popup::AddRibbon(
        ribbon,
        {.key = "level_complete", .at = {0, 0}, .width = 890, .hue = Hue::Blue, .anchor = ui::Center});
}

} // namespace

WinLook AddWinLook(const ui::Builder& place) {
    WinLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Win, .at = {0, 90}});
    Popup::AddConfetti(place);
    const auto house = place.Empty({.name = "house"});
    // Each helper sets only its own fields of the Good it is given. Leaving one of the three out
    // for coins or gems would leave those references empty.
    AddShutter(house, -1, "ui/things/two_coins", look.coin);
    AddShutter(house, 1, "ui/gems_3", look.gem);
    AddWall(house);
    AddRoof(house, look);

    // The plank comes before the heaps, which are to stand in front of it. Its upper edge is at
    // -172, and the heaps' lower edges are at -168, from -60 and -108, so moving one means moving
    // the other.
    Popup::AddPlank(house, {0, -218}, {808, 92});
    look.orText = AddOr(house);
    AddBonus(house, -160, "ui/coins_heap", {300, 226}, look.coin);
    AddBonus(house, 165, "ui/gems_1", {230, 210}, look.gem);
    // The side is both the place and the mirroring: the left flowers are at -302 with a width of
    // -1.
    for (float side : {-1.0f, 1.0f})
        house.Image({.picture = "ui/things/flowers", .at = {302 * side, -330}, .size = {205, 194}})
            .Object()
            .SetLocalScale({side, 1, 1});

    const auto next = house.Empty({.name = "continue", .at = {0, -440}});
    // The group is on the button's parent, so the button can be faded without a change to its own
    // look.
    look.continueGroup = Group(next);
    look.continueButton = Popup::AddMainButton(next, {.name = "continue", .key = "continue"});
    AddCounter(place, -536, "icons/coin", look.coin);
    AddCounter(place, 574, "icons/gem", look.gem);
    return look;
}

} // namespace game
