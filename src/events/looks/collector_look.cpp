/*
 * Builds the collector's cabinet, a single reward card and the introduction. Each function lays
 * out its pieces and returns a struct of references, through which the caller later fills in
 * pictures, texts and progress and shows what starts hidden. Cards are made apart from the
 * cabinet, to be placed in the shelf's rewardParent.
 */
#include "events/looks/collector_look.h"

#include "shop/looks/goods.h"

namespace game {

namespace ui = engine::ui;
using Popup::Hue;

namespace {

// A card and its gap take 222, so the shelf of 1238 shows about five and a half at once. The texts
// and labels on a card have fixed widths up to 190 and do not follow CardWidth.
constexpr float CardWidth = 206, Gap = 16;

// Above: the jar, and how far it is to the next reward.
void AddJar(const ui::Builder& cabinet, CollectorLook& look) {
    // As wide as the shelf below, 1238, and from 41 to 407 in height. The shadow after it ends at
    // 407 too, and the plank at the end covers the lower edge.
    cabinet.Panel({.name = "wall",
                   .picture = "ui/things/wallpaper",
                   .at = {0, 224},
                   .size = {1238, 366},
                   .kind = ui::Image::Kind::Tiled});
    cabinet.Image({.picture = "ui/shadow", .at = {0, 372}, .size = {1238, 70}, .color = {1, 1, 1, 0.6f}});
    Popup::AddGlow(cabinet, {-390, 200}, 460, {1, 0.75f, 0.3f, 1});
    cabinet.Image({.picture = "ui/things/jar", .at = {-390, 190}, .size = {262, 300}});
    // Handed out so that the picture in the jar can follow the item being collected.
    look.collectorItemIcon =
        cabinet.Image({.name = "item", .picture = "pieces/red", .at = {-390, 152}, .size = {176, 176}});
    // Starts at -220, just right of the jar, which ends at -259.
    const auto bar = cabinet.Slider({.name = "segment",
                                     .picture = "ui/progress_bar",
                                     .at = {130, 214},
                                     .size = {700, 76},
                                     .fillPicture = "ui/progress_fill",
                                     .fillMargin = {8, 8, 8, 8}});
    look.levelProgress = bar;
    look.levelProgressText =
        bar.Text({.text = "0/40", .size = {400, 66}, .fontSize = 54, .style = Popup::Letters(Hue::Ink)});
    look.collectorTimeText = AddCountdown(cabinet, {130, 112});
    Popup::AddPlank(cabinet, {0, 22}, {1242, 48});
}

// Below: a shelf that goes on and on.
void AddShelf(const ui::Builder& cabinet, CollectorLook& look) {
    const auto shelf = cabinet.ScrollView({.name = "rewards",
                                           .at = {0, -196},
                                           .size = {1238, 372},
                                           .horizontal = true,
                                           .spacing = Gap,
                                           .padding = {30, 60, 30, 0}});
    look.scroll = shelf;
    // Both names lead to the same object: what is added to rewardParent widens the content that
    // scrolls.
    look.content = look.rewardParent = shelf->content;
    // Lies inside the content, so it scrolls with the cards. Its own width is 0 because the anchor
    // stretches it along the whole content, however many cards there are.
    const auto all = shelf.Content().Slider({.name = "progress",
                                             .picture = "ui/progress_bar",
                                             .at = {0, 30},
                                             .size = {0, 44},
                                             .anchor = ui::FillBottom,
                                             .margin = {14, 0, 14, 0},
                                             .fillPicture = "ui/progress_fill",
                                             .fillMargin = {7, 7, 7, 7}});
    // Without this the row would set the bar beside the cards as if it were one of them.
    all.Rect().SetIgnoresLayout(true);
    look.progress = all;

    // The cards go on behind the frame.
    for (float side : {-1.0f, 1.0f})
        cabinet
            .Image({.picture = "ui/shadow",
                    .at = {side * 594, -196},
                    .size = {372, 50},
                    .color = {1, 1, 1, 0.8f}})
            .Turned(side * -90);
}

void AddReset(const ui::Builder& cabinet, CollectorLook& look) {
    const auto reset =
        Popup::AddButton(cabinet, Popup::ButtonKind::Ad,
                         {.name = "reset", .at = {500, 326}, .size = {160, 104}, .iconSize = {54, 54}});
    // Moved left to make room for the replay picture: the icon ends at -3 and the arrow starts at
    // 4.
    reset->icon->Rect().SetAnchoredPosition({-30, 3});
    reset.Image({.picture = "icons/replay", .at = {34, 3}, .size = {60, 60}});
    look.reset = reset.Hidden();
}

} // namespace

CollectorLook AddCollectorLook(const ui::Builder& place) {
    CollectorLook look;
    // Placed beside the cabinet and not in it, so moving mainTransform leaves the light where it
    // is.
    Popup::AddLight(place, {.mood = Popup::Mood::Garden, .hasRays = false});
    const auto cabinet = place.Panel(
        {.name = "cabinet", .picture = "ui/things/bookcase", .at = {0, -34}, .size = {1300, 880}});
    look.mainTransform = cabinet;
    AddJar(cabinet, look);
    AddShelf(cabinet, look);
    Popup::AddRibbon(cabinet, {.key = "collector", .at = {0, 4}, .hue = Hue::Blue});
    Popup::AddChick(cabinet, {.at = {500, 102}, .size = 128, .face = Popup::Chick::Face::Happy});
    AddReset(cabinet, look);
    look.close = Popup::AddCloseButton(cabinet, {-8, -10});
    return look;
}

CheckpointCard AddCheckpointCard(const ui::Builder& build) {
    CheckpointCard made;
    const auto card =
        build.Button({.name = "checkpoint", .picture = "ui/shop_card", .size = {CardWidth, 284}});
    made.card = card;
    // No picture yet; whatever is set later keeps its shape within the 128 square.
    made.icon = card.Image({.name = "icon", .at = {0, 46}, .size = {128, 128}, .keepsAspect = true});
    made.des = card.Text(
        {.name = "count", .at = {0, -66}, .size = {184, 92}, .fontSize = 42, .color = Popup::TextColor});
    // Tick, lock and claim label overlap at the card's upper edge, so two shown at once would
    // cover each other. That is why all three start hidden.
    made.claimedMark = card.Image({.picture = "ui/mark_tick", .at = {80, 120}, .size = {80, 80}}).Hidden();
    made.lockerMark = card.Image({.picture = "icons/lock", .at = {74, 112}, .size = {70, 70}}).Hidden();
    // A panel that only looks like a button: the card itself is the one to be clicked.
    const auto claim =
        card.Panel({.name = "claim", .picture = "ui/button_green", .at = {0, 125}, .size = {190, 60}})
            .Hidden();
    claim.Text({.key = "claim",
                .at = {0, 2},
                .size = {150, 46},
                .fontSize = 34,
                .style = Popup::Letters(Hue::Green)});
    made.claimLabel = claim;
    const auto badge = card.Panel(
        {.name = "level", .picture = "ui/badge_blue", .at = {0, 4}, .size = {88, 56}, .anchor = ui::Bottom});
    made.levelIcon = badge;
    made.level = badge.Text({.text = "1", .at = {0, 1}, .size = {70, 48}, .fontSize = 38});
    return made;
}

CollectorIntroductionLook AddCollectorIntroductionLook(const ui::Builder& place) {
    CollectorIntroductionLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Garden, .at = {0, 60}});
    Popup::AddPlank(place, {0, -262}, {1180, 72}, Popup::NoShadow);
    place.Image({.picture = "ui/ground_shadow", .at = {-290, -222}, .size = {480, 40}});
    // The jar's foot is at -230, just below the plank's upper edge at -226, so it seems to stand
    // there. Its proportions match the smaller jar in the cabinet.
    place.Panel({.name = "jar", .picture = "ui/things/jar", .at = {-290, 20}, .size = {437, 500}});
    look.item = place.Image({.name = "item", .picture = "pieces/red", .at = {-290, -62}, .size = {240, 240}});
    Popup::AddChick(place, {.at = {0, -134}, .size = 170, .face = Popup::Chick::Face::Happy});
    const auto bubble =
        place.Panel({.name = "says", .picture = "ui/speech_bubble", .at = {330, 110}, .size = {600, 390}});
    bubble.Text({.key = "collector_hint",
                 .at = {0, 22},
                 .size = {510, 260},
                 .fontSize = 50,
                 .color = Popup::TextColor});
    Popup::AddRibbon(
        place, {.key = "collector", .at = {0, 420}, .width = 700, .hue = Hue::Blue, .anchor = ui::Center});
    // The empty object sets the place, since the button's settings here give none.
    look.ok = Popup::AddMainButton(place.Empty({.at = {0, -392}}), {.name = "ok", .key = "ok"});
    return look;
}

} // namespace game
