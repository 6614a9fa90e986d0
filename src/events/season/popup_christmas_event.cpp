#include "events/season/popup_christmas_event.h"

#include "core/player/player_data.h"
#include "core/popups/popup_system.h"

namespace game {

void PopupChristmasEvent::Show() {
    AnimateShow();
    ShowStreak(look, PlayerData::Current().WinStreakCount);
}

void PopupChristmasEvent::GetMoreChallenges() {
    Popup::PopupSystem::GetOpenBuilder().SetType(PopupType::PopupGameStart).Open();
}

namespace {

engine::Ref<PopupChristmasEvent> Recipe(engine::ui::Builder& build) {
    auto place = build.Empty({.name = "win streak", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupChristmasEvent>();
    popup->look = AddStreakLook(place);
    popup->look.play->onClick += {popup, &PopupChristmasEvent::GetMoreChallenges};
    popup->look.close->onClick += {popup, &PopupChristmasEvent::PressClose};
    return popup;
}

} // namespace

const engine::Template<PopupChristmasEvent> PopupChristmasEventTemplate{"PopupChristmasEvent", Recipe};

} // namespace game
