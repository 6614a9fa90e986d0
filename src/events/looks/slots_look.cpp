/*
 * Builds the slot machine with its jackpot banner, and the pay table, and returns references for
 * the code that plays the game. What is added later lies in front, so the reels come first and the
 * stove's front covers their edges, with flames, chicks and banner after it. Banner and pay table
 * show items through one picture list, indexed by the item's number. The reel windows are left
 * empty here, and the machine starts at rest: calm chick, lit flames, no banner.
 */
#include "events/looks/slots_look.h"

#include "shop/looks/goods.h"

namespace game {

namespace ui = engine::ui;
using engine::Ref;
using engine::Vec2;
using Popup::Hue;

// The index is the item's number, and the banner, its prize and the gold card of the pay table
// count on the jackpot being 0. The array takes its length from ItemCount, so a picture too many
// does not compile, but one too few leaves a null pointer at the end.
const char* const SlotsPictures[SlotMachine::ItemCount] = {"pieces/falling_gingerbread_man",
                                                           "pieces/fruit/red",
                                                           "pieces/fruit/yellow",
                                                           "pieces/fruit/purple",
                                                           "pieces/fruit/green",
                                                           "pieces/fruit/blue"};

// Swaps just the sprite, so the flame keeps its place and size, and repeating a call changes
// nothing.
void LightFlame(Ref<ui::Image> flame, bool isOn) {
    flame->sprite = engine::GetSprite(isOn ? "ui/things/flame" : "ui/things/flame_off");
}

namespace {

// Who won, when, and how much.
JackpotLook AddJackpotLook(const ui::Builder& place) {
    JackpotLook look;
    const auto banner = place.Panel({.name = "banner", .picture = "ui/shop_card_gold", .size = {760, 160}});
    // The banner starts hidden, and its two texts get no words here: fill them before it is shown.
    look.banner = banner.Hidden();
    banner.Image({.picture = SlotsPictures[0], .at = {-300, 2}, .size = {120, 120}});
    look.NickNameLabel = banner.Text({.name = "who",
                                      .at = {-90, 30},
                                      .size = {270, 70},
                                      .fontSize = 56,
                                      .style = Popup::Letters(Hue::Magenta)});
    look.AgoLabel = banner.Text(
        {.name = "when", .at = {-90, -34}, .size = {270, 50}, .fontSize = 38, .color = Popup::TextColor});
    // The amount comes from SlotMachine's own rule for three of item 0, so the banner follows when
    // that prize changes. It is read once, when the look is built.
    GoodSettings prize = GoodOf({RewardType::CurrencyCoin, SlotMachine::PrizeOf({0, 0, 0})});
    prize.at = {226, 18};
    prize.size = 126;
    AddGood(banner, prize);
    return look;
}

void AddReels(const ui::Builder& stove, SlotsLook& look) {
    const auto items = stove.Empty({.name = "reels"});
    look.SlotItems = items;
    for (int i = 0; i < 3; i++) {
        // The middle reel is at x = 0 and the others at -287 and 287; with a width of 250 that
        // leaves 37 between them.
        const auto reel = items.Empty({.name = "reel", .at = {287 * float(i - 1), -8}, .size = {250, 280}});
        reel.Image({.picture = "ui/things/reel", .anchor = ui::Fill});
        // The mask is on a child of the reel, so it cuts off what moves in the window but leaves
        // the reel's own picture alone. `look.reels` holds these windows, and items have to be
        // added there to be cut off.
        const auto window = reel.Empty({.name = "window", .anchor = ui::Fill});
        window.Add<ui::Mask>();
        look.reels[i] = window;
    }
}

// One rests, and one hopes while the reels turn: either of them is seen.
void AddChicks(const ui::Builder& stove, SlotsLook& look) {
    // Both chicks stand at one spot, each within an object of its own, so switching that object
    // switches the whole chick.
    const auto calm = stove.Empty({.name = "resting", .at = {410, 378}});
    Popup::AddChick(calm, {.size = 160});
    look.RestingObject = calm;
    const auto excited = stove.Empty({.name = "spinning", .at = {410, 378}});
    Popup::AddChick(excited,
                    {.size = 160, .face = Popup::Chick::Face::Happy, .leftWing = 60, .rightWing = 60});
    look.SpinningObject = excited.Hidden();
}

void AddButtons(const ui::Builder& stove, SlotsLook& look) {
    look.BtnSpin = Popup::AddMainButton(stove, {.name = "spin",
                                                .text = "5",
                                                .at = {0, -6},
                                                .icon = "icons/gem",
                                                .iconSize = {96, 96},
                                                .textMargin = {150, 28, 170, 10}});
    // The price is the button's own label: writing to it changes what the button says.
    look.CostLabel = look.BtnSpin->label;
    look.BtnPayTable =
        Popup::AddButton(stove, Popup::ButtonKind::Plain,
                         {.name = "pay table", .at = {-410, -404}, .size = {136, 124}, .icon = "icons/info"});
}

} // namespace

SlotsLook AddSlotsLook(const ui::Builder& place) {
    SlotsLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Garden, .at = {0, 40}});
    const auto stove = place.Empty({.name = "stove", .at = {0, -50}, .size = {1060, 800}});
    AddReels(stove, look);
    stove.Panel({.name = "front", .picture = "ui/things/stove"});
    look.WonLabel = stove.Text({.name = "won",
                                .key = "slots_hint",
                                .at = {0, 192},
                                .size = {860, 74},
                                .fontSize = 54,
                                .style = Popup::Letters(Hue::Red)});
    // The flames stand 94 apart from x = -376 to 376, so lights[0] is the leftmost and lights[4]
    // is in the middle.
    for (int i = 0; i < 9; i++)
        look.lights.push_back(
            stove.Image({.picture = "ui/things/flame", .at = {94 * float(i - 4), -264}, .size = {70, 90}}));
    stove.Image({.picture = "ui/things/pot", .at = {-408, 366}, .size = {250, 174}});
    AddChicks(stove, look);
    // The extra object fixes the banner's resting place at (0, 136), so the banner can move
    // relative to a zero point of its own.
    look.jackpot = AddJackpotLook(stove.Empty({.name = "jackpot's news", .at = {0, 136}}));
    const Ref<ui::Text> title = Popup::AddRibbon(
        stove, {.key = "slots", .at = {0, 446}, .width = 600, .hue = Hue::Blue, .anchor = ui::Center});
    // AddRibbon returns the text, and the ribbon's picture is on its parent. That picture has to
    // take touches, or the button added to it would get none.
    engine::SceneObject& ribbon = *title->object->Parent();
    ribbon.Get<ui::Image>()->takesTouches = true;
    look.ribbon = ribbon.Add<ui::Button>();
    AddButtons(stove, look);
    look.BtnClose = Popup::AddCloseButton(place, {646, 440}, ui::Center);
    return look;
}

PayTableLook AddPayTableLook(const ui::Builder& place) {
    PayTableLook look;
    const auto sheet = place.Panel({.name = "pay table", .picture = "ui/things/paper", .size = {1180, 920}});
    look.panel = sheet;
    Popup::AddRibbon(sheet, {.key = "slots", .width = 560, .hue = Hue::Blue});
    int cell = 0;
    // `cell` is shared by the calls, so their order decides where a card goes: left and right in
    // turn, then 206 down. Cell 5, for instance, is at (272, 300 - 206 * 2) = (272, -112).
    const auto addPrize = [&](int item, int count) {
        const Vec2 at{cell % 2 == 0 ? -272 : 272, 300 - 206 * float(cell / 2)};
        const auto card = Popup::AddShopCard(sheet, at, {520, 186}, item == 0);
        // The pictures are centred on x = -108, whatever the count: three stand at -186, -108 and
        // -30, two at -147 and -69, one at -108. At 108 wide and 78 apart they overlap by 30.
        for (int i = 0; i < count; i++)
            card.Image({.picture = SlotsPictures[item],
                        .at = {-108 + 78 * (float(i) - float(count - 1) / 2), 0},
                        .size = {108, 108}});
        // Only combinations with a card get a text. The other entries of `prizes` stay unset, so
        // test them before use.
        look.prizes[item][count - 1] = card.Text(
            {.at = {148, 0}, .size = {196, 90}, .fontSize = 68, .style = Popup::Letters(Hue::Yellow)});
        cell++;
    };
    for (int item = 0; item < SlotMachine::ItemCount; item++) addPrize(item, 3);
    for (int count : {2, 1}) addPrize(SlotMachine::ItemCount - 1, count); // it pays for fewer, too
    look.close = Popup::AddCloseButton(sheet);
    return look;
}

} // namespace game
