/*
 * Builds two pictures of the piggy bank: the one it is bought from, and the one shown as gems are
 * added after a level. Both lay light, shelf and shadow first and then call AddPig, which fills
 * the part they share, the PiggyBank base. The order of the calls is the drawing order, later
 * things in front. The caller gets references into the finished scene and sets gems, range and
 * visible button through them afterwards.
 */
#include "shop/looks/piggy_bank_look.h"

#include "shop/looks/goods.h"

namespace game {

namespace ui = engine::ui;
using engine::Vec2;
using Popup::Hue;

namespace {

void AddPig(const ui::Builder& place, PiggyBank& made, Vec2 at) {
    engine::ReadAhead(engine::GetSprite("ui/things/pig")); // while the pop-up grows
    const auto pig = place.Panel({.name = "pig", .picture = "ui/things/pig", .at = at});
    made.pig = pig;
    Popup::AddChick(
        pig,
        {.at = {-120, 308}, .size = 130, .face = Popup::Chick::Face::Happy, .leftWing = 20, .rightWing = 20});

    const auto belly = pig.Empty({.name = "belly", .at = {-186, -16}, .size = {390, 390}});
    belly.Image({.picture = "ui/things/porthole"});
    // Lower down the heap would stand out of the round window.
    const auto inside = belly.Empty({.name = "inside", .at = {0, 24}, .size = {300, 250}});
    // Cuts the heap off at the edges of `inside`, so gems that FillPig has lowered vanish instead
    // of showing over the pig's body.
    inside.Add<ui::Mask>();
    ui::ImageSettings heap{.name = "room for more",
                           .picture = "ui/gems_many",
                           .size = {264, 195},
                           .anchor = ui::Bottom,
                           .pivot = {0.5f, 0},
                           .color = {1, 1, 1, 0.25f}};
    // The same settings serve twice: first a pale copy that stays at full height and shows the
    // room left, then the opaque heap in front of it. Only the second goes into made.heap, so only
    // it moves.
    inside.Image(heap);
    heap.name = "heap";
    heap.color = engine::White;
    made.heap = inside.Image(heap);
    belly.Image({.picture = "ui/things/porthole_ring"});

    const auto pill =
        belly.Image({.name = "count", .picture = "ui/counter_pill", .at = {10, -150}, .size = {330, 108}});
    pill.Image({.picture = "ui/gems_1", .at = {6, 4}, .size = {150, 137}, .anchor = ui::Left});
    made.gemText = pill.Text(
        {.text = "0", .at = {46, 2}, .size = {200, 100}, .fontSize = 84, .style = Popup::Letters(Hue::Ink)});
    // Must come after made.heap is set. At 0.5 the heap starts 105 below its full place.
    FillPig(made, 0.5f);
}

// What the pig says.
void AddBubble(const ui::Builder& place, PiggyBankLook& look) {
    const auto bubble =
        place.Image({.name = "says", .picture = "ui/speech_bubble", .at = {560, 250}, .size = {270, 230}});
    look.smashText = bubble.Text(
        {.key = "piggy_open", .at = {0, 20}, .size = {230, 140}, .fontSize = 60, .color = Popup::TextColor});
    look.normalText =
        bubble.Text({.at = {0, 20}, .size = {230, 150}, .fontSize = 38, .color = Popup::TextColor});
}

// On the shelf's front: how many gems it needs, and how many it holds.
void AddRange(const ui::Builder& place, PiggyBankLook& look) {
    const auto bar = place.Slider({.name = "progress",
                                   .picture = "ui/progress_bar",
                                   .at = {0, -262},
                                   .size = {700, 52},
                                   .fillPicture = "ui/progress_fill",
                                   .fillMargin = {8, 8, 8, 8}});
    look.progress = bar;
    // The mark stands where the pig can be bought, its number to the left of it.
    const auto least = bar.Text({.name = "least",
                                 .text = "0",
                                 .size = {120, 52},
                                 .anchor = ui::Left,
                                 .pivot = {1.125f, 0.5f},
                                 .fontSize = 40,
                                 .align = engine::TextAlign::MiddleRight,
                                 .style = Popup::Letters(Hue::Brown)});
    // Light with a dark edge: it shows on the full part and on the empty one.
    least
        .Image(
            {.name = "mark", .at = {15, 0}, .size = {12, 44}, .anchor = ui::Right, .color = Popup::TextColor})
        .Image({.size = {5, 37}});
    // A pivot of 1.125 on a width of 120 puts the label's point 15 beyond its right edge, and the
    // mark stands 15 from that edge too. So the position that ShowRange sets is the mark's, not
    // the number's.
    look.minGemText = least;
    look.maxGemText = place.Text({.text = "0",
                                  .at = {450, -252},
                                  .size = {180, 70},
                                  .fontSize = 54,
                                  .style = Popup::Letters(Hue::Brown)});
}

// The two buttons lie almost on the same spot and playButton starts hidden, so whoever shows it
// has to hide buyButton.
void AddButtons(const ui::Builder& place, PiggyBankLook& look) {
    look.buyButton = Popup::AddMainButton(place.Empty({.at = {0, -398}}), {.name = "buy",
                                                                           .text = "4,99 €",
                                                                           .icon = "icons/hammer",
                                                                           .iconSize = {104, 104},
                                                                           .textMargin = {66, 28, 50, 10}});
    look.priceText = look.buyButton->label;
    look.playButton =
        Popup::AddButton(place, Popup::ButtonKind::Plain,
                         {.name = "play", .key = "play", .at = {0, -404}, .size = {440, 140}, .fontSize = 70})
            .Hidden();
    look.close = Popup::AddCloseButton(place, {630, 440}, ui::Center);
}

} // namespace

// Lowers the heap from its full place at 0: a share of 0.25 puts it at -157.5, and 0 at -210,
// further than its height of 195, so nothing is left in the window. Shares outside 0 to 1 are
// clamped, so an overfull pig just looks full.
void FillPig(const PiggyBank& pig, float share) {
    pig.heap->SetAnchoredPosition({0, -210 * (1 - engine::Clamp01(share))});
}

PiggyBankLook AddPiggyBankLook(const ui::Builder& place) {
    PiggyBankLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Sea, .at = {-20, 70}, .hasRays = false});
    // One light in two fields: pigFull to switch it, lightTransform to move it. The one without
    // rays stays when pigFull is off.
    const auto light = Popup::AddLight(place, {.mood = Popup::Mood::Sea, .at = {-20, 70}});
    look.lightTransform = light;
    look.pigFull = light;
    Popup::AddPlank(place, {0, -252}, {1160, 100}, Popup::NoShadow);
    place.Image({.picture = "ui/ground_shadow", .at = {-10, -204}, .size = {860, 40}});
    AddPig(place, look, {-20, 114});
    AddBubble(place, look);
    AddRange(place, look);
    look.timeText = AddCountdown(place, {-520, 440});
    look.timeObject = look.timeText->object->Parent();
    AddButtons(place, look);
    return look;
}

// `most` is a divisor and must be above 0. The bar's fill is left to the caller.
void ShowRange(const PiggyBankLook& look, int least, int most) {
    look.minGemText->SetNumber(least);
    look.maxGemText->SetNumber(most);
    // The label is anchored at the bar's left edge: on a width of 700, 500 of 2000 puts the mark
    // at 175. The casts keep the fraction, which whole-number division would cut to 0.
    const float width = look.progress->object->Get<ui::RectTransform>()->Size().x;
    look.minGemText->object->Get<ui::RectTransform>()->SetAnchoredPosition(
        {width * float(least) / float(most), 0});
}

PiggyBankCollectLook AddPiggyBankCollectLook(const ui::Builder& place) {
    PiggyBankCollectLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Sea, .at = {-20, 0}});
    Popup::AddPlank(place, {0, -372}, {1160, 100}, Popup::NoShadow);
    place.Image({.picture = "ui/ground_shadow", .at = {-10, -324}, .size = {860, 40}});
    AddPig(place, look, {-20, 8});
    const auto bonus = place.Empty({.name = "bonus", .at = {500, 410}});
    look.bonus = bonus;
    AddGood(bonus, {.picture = "ui/gems_3", .size = 200});
    look.bonusText = bonus.Text({.text = "+8",
                                 .at = {0, -88},
                                 .size = {280, 110},
                                 .fontSize = 88,
                                 .style = Popup::Letters(Hue::Turquoise)});
    // The gems' curve starts where the bonus stands. All three points are children of `place`, so
    // their positions share one frame.
    look.source = bonus;
    look.control = place.Empty({.name = "control", .at = {240, 560}});
    look.target = place.Empty({.name = "slot", .at = {-24, 222}});
    look.fullMessageText = place
                               .Text({.key = "piggy_full",
                                      .at = {0, -372},
                                      .size = {1000, 80},
                                      .fontSize = 60,
                                      .style = Popup::Letters(Hue::Brown)})
                               .Hidden();
    return look;
}

} // namespace game
