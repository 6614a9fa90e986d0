/*
 * Builds and runs the pop-up that presents the gifts of a win streak. The recipe lays out light,
 * gifts, hint and buttons under one root that fills the screen, and ties the buttons to the
 * component on that root. Show notes that the pop-up was shown, and the play button either closes
 * it or opens the game's start.
 */
#include "events/season/popup_christmas_event.h"

#include "core/player/player_data.h"
#include "core/popups/popup_pieces.h"
#include "core/popups/popup_system.h"
#include "events/season/christmas_panel.h"
#include "events/season/streak_reward.h"
#include "shop/looks/goods.h"

namespace game {

namespace ui = engine::ui;
using Popup::Hue;

void PopupChristmasEvent::Show() {
    AnimateShow();
    PlayerData::Current().WinStreakPopupShowed = true;
}

void PopupChristmasEvent::GetMoreChallenges() {
    // The opener goes on into the level once this is closed, so PopupGameStart must not be opened
    // on top of that.
    if (liesOverPlay) return CloseInternal();
    Popup::Open(PopupType::PopupGameStart);
}

// ---- how it looks: three gifts hang on a line under the evening sky, for the second, fourth and sixth win

namespace {

void AddGifts(const ui::Builder& place) {
    place.Image({.picture = "ui/things/stars", .at = {0, 370}});
    Popup::AddWashingLine(place, {0, 10}, 1080, 140);
    for (int i = 0; i < 3; i++) {
        // The pegs stand at -320, 0 and 320; the middle one hangs 14 lower, as a line sags in its
        // middle.
        const auto peg = place.Empty({.name = "gift", .at = {320 * float(i - 1), i == 1 ? 236.0f : 250}});
        const Popup::GoalCard card = Popup::AddGoalCard(peg, {0, 0});
        const ui::Builder on(*card.card->object);
        // The card's own count and picture make way for the good that AddGood puts there.
        card.count->object->SetActive(false);
        card.picture->object->SetActive(false);
        GoodSettings good = GoodOf(StreakReward::RewardAt(i));
        good.at = {0, 14};
        good.size = 132;
        AddGood(on, good);
        // The badge names the streak that earns the gift: WinsForReward for the first, three times
        // that for the last.
        Popup::AddBadge(on, {0, -122}, std::to_string(ChristmasPanel::WinsForReward * (i + 1)));
    }
}

engine::Ref<PopupChristmasEvent> Recipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "win streak", .anchor = ui::Fill});
    auto popup = place.Add<PopupChristmasEvent>();
    Popup::AddLight(place, {.mood = Popup::Mood::Night, .at = {0, 60}, .hasRays = false});
    AddGifts(place);
    const auto sign = place.Panel({.picture = "ui/board", .at = {0, -240}, .size = {1180, 250}});
    sign.Text({.key = "streak_hint",
               .at = {0, 22},
               .size = {1030, 140},
               .fontSize = 54,
               .color = {1, 0.97f, 0.9f, 1},
               .style = Popup::Letters(Hue::Brown)});
    Popup::AddChick(place, {.at = {-540, 404}, .size = 130, .face = Popup::Chick::Face::Happy});
    Popup::AddRibbon(
        place, {.key = "win_streak", .at = {0, 420}, .width = 760, .hue = Hue::Red, .anchor = ui::Center});
    Popup::AddMainButton(place.Empty({.at = {0, -410}}), {.name = "play", .key = "play"})
        .OnClick(popup, &PopupChristmasEvent::GetMoreChallenges);
    Popup::AddCloseButton(place, {646, 440}, ui::Center).OnClick(popup, &PopupChristmasEvent::PressClose);
    return popup;
}

} // namespace

const engine::Template<PopupChristmasEvent> PopupChristmasEventTemplate{"PopupChristmasEvent", Recipe};

} // namespace game
