/*
 * Builds the daily quests' pinboard and the notes that hang on it, and hands back references to
 * the parts that change later. The board comes with an empty list: rows are built one at a time by
 * a separate call, on a builder for the list's content. The numbers and dots set here are
 * placeholders, and no button has an action yet. Whoever uses a row has to fill it and choose
 * which of its buttons show, since some of them share a place.
 */
#include "events/looks/quests_look.h"

#include "shop/looks/goods.h"

namespace game {

namespace ui = engine::ui;
using engine::Ref;
using Popup::Hue;

namespace {

// They stand on a shelf, where the bar reaches them.
void AddChests(const ui::Builder& board, QuestsLook& look) {
    Popup::AddPlank(board, {0, -372}, {1240, 84});
    // The maximum of 10 makes the bar's value a plain count of claimed quests, so the caller needs
    // no division.
    const auto bar = board.Slider({.name = "progress",
                                   .picture = "ui/progress_bar",
                                   .at = {0, -366},
                                   .size = {1080, 52},
                                   .fillPicture = "ui/progress_fill",
                                   .fillMargin = {8, 8, 8, 8},
                                   .max = 10});
    look.progress = bar;
    // The bar is 1080 wide around x = 0 and its fill keeps a margin of 8 at both ends, so the fill
    // runs from -532 to 532. Three of ten end at -532 + 0.3 * 1064 = -212.8, and seven at 212.8.
    // Ten would be 532, and 518 is 14 short of that. A new size or margin for the bar means new
    // numbers here.
    const struct {
        int count;
        float x; // where the bar ends after so many; the last one stands just before its end
        // A pointer to member lets one loop store the three buttons in three different fields of
        // the look.
        Ref<ui::Button> QuestsLook::* button;
    } chests[] = {{3, -212.8f, &QuestsLook::gift3QuestButton},
                  {7, 212.8f, &QuestsLook::gift7QuestButton},
                  {10, 518, &QuestsLook::gift10QuestButton}};
    for (const auto& chest : chests) {
        const auto button = board.Button({.name = "chest " + std::to_string(chest.count),
                                          .picture = "ui/things/treasure",
                                          .at = {chest.x, -352},
                                          .size = {136, 120}});
        // The number is a child of the button, so it goes away with the chest when the button's
        // object is switched off.
        button.Text({.text = std::to_string(chest.count),
                     .at = {0, -56},
                     .size = {100, 60},
                     .fontSize = 50,
                     .style = Popup::Letters(Hue::Brown)});
        look.*chest.button = button;
    }
}

} // namespace

QuestsLook AddQuestsLook(const ui::Builder& place) {
    QuestsLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Garden, .hasRays = false});
    const auto board = place.Panel(
        {.name = "pinboard", .picture = "ui/things/pinboard", .at = {0, -26}, .size = {1300, 900}});
    const auto list = board.ScrollView(
        {.name = "list", .at = {0, 62}, .size = {1190, 636}, .spacing = 12, .padding = {8, 16, 8, 40}});
    look.scrollRect = list;
    // Rows belong in the content, not in the scroll view itself. A note is 1164 wide and fits the
    // list's 1190.
    look.questViewParent = list->content;
    AddChests(board, look);
    Popup::AddRibbon(board, {.key = "quests", .at = {0, 2}, .width = 700, .hue = Hue::Blue});
    Popup::AddChick(place, {.at = {-596, -424}, .size = 150, .face = Popup::Chick::Face::Happy});
    look.timeText = AddCountdown(place, {-530, 484});
    const auto counter =
        place.Image({.name = "gems", .picture = "ui/counter_pill", .at = {540, 488}, .size = {230, 64}});
    // The counter hangs on `place`, not on the board, so the pop-up can slide it in on its own.
    look.currentGem = counter;
    look.currentGemIcon =
        counter.Image({.picture = "icons/gem", .at = {8, 0}, .size = {86, 86}, .anchor = ui::Left});
    look.gemCountText = counter.Text({.text = "0", .at = {22, 0}, .size = {150, 56}, .fontSize = 42});
    look.close = Popup::AddCloseButton(board, {-8, -14});
    return look;
}

namespace {

// They claim the reward, double it for an ad, or change the quest. The tick takes their place at the end.
void AddButtons(const ui::Builder& note, QuestRow& row) {
    // It spans x = 192 to 382 and the double claim 410 to 564, so these two fit side by side. The
    // change button (404 to 564) and the tick lie where the double claim is and must not be seen
    // together with it.
    row.claimButton = note.Button({.name = "claim",
                                   .picture = "ui/button_green",
                                   .key = "claim",
                                   .at = {287, 3},
                                   .size = {190, 104},
                                   .fontSize = 44,
                                   .textMargin = {16, 8, 16, 14},
                                   .style = Popup::Letters(Hue::Green)});
    row.claimButtonX2 = Popup::AddButton(note, Popup::ButtonKind::Ad,
                                         {.name = "claim double",
                                          .text = "x2",
                                          .at = {487, 3},
                                          .size = {154, 104},
                                          .iconSize = {54, 54},
                                          .fontSize = 48,
                                          .textMargin = {14, 8, 14, 14}});
    row.changeButton =
        Popup::AddButton(note, Popup::ButtonKind::Ad,
                         {.name = "change", .at = {484, 3}, .size = {160, 104}, .iconSize = {54, 54}});
    // The ad icon moves left to make room for the shuffle symbol, which covers x = 4 to 64.
    row.changeButton->icon->Rect().SetAnchoredPosition({-30, 3});
    // AddButton returns the button and not a builder, so a new builder is opened on its object.
    // The symbol then hides together with the button.
    ui::Builder(*row.changeButton->object)
        .Image({.picture = "icons/shuffle", .at = {34, 3}, .size = {60, 60}});
    row.tick =
        note.Image({.name = "done", .picture = "ui/mark_tick", .at = {484, 2}, .size = {100, 100}}).Hidden();
}

} // namespace

QuestRow AddQuestRow(const ui::Builder& build) {
    QuestRow row;
    const auto note = build.Panel({.name = "quest", .picture = "ui/things/note", .size = {1164, 140}});
    row.note = note;
    note.Image({.picture = "ui/things/pin", .at = {30, -16}, .anchor = ui::TopLeft});
    // Its left edge, -232 - 290 = -522, is also that of the bar below it, -302 - 220.
    row.descriptionText = note.Text({.name = "description",
                                     .text = "...",
                                     .at = {-232, 26},
                                     .size = {580, 62},
                                     .fontSize = 44,
                                     .color = Popup::TextColor,
                                     .align = engine::TextAlign::MiddleLeft});
    // No maximum is set, unlike for the board's bar: this one is given quest.Progress(), while the
    // counts stand in the text on it.
    const auto bar = note.Slider({.name = "progress",
                                  .picture = "ui/progress_bar",
                                  .at = {-302, -30},
                                  .size = {440, 50},
                                  .fillPicture = "ui/progress_fill",
                                  .fillMargin = {7, 7, 7, 7}});
    row.progressBar = bar;
    row.progressText =
        bar.Text({.text = "0/0", .size = {200, 48}, .fontSize = 40, .style = Popup::Letters(Hue::Ink)});
    row.gemIcon = note.Image({.picture = "ui/gems_1", .at = {130, 12}, .size = {100, 91}});
    row.rewardText = note.Text({.name = "reward",
                                .text = "5",
                                .at = {130, -28},
                                .size = {120, 62},
                                .fontSize = 52,
                                .style = Popup::Letters(Hue::Turquoise)});
    AddButtons(note, row);
    return row;
}

} // namespace game
