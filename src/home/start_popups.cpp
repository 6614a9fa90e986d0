#include "home/start_popups.h"

#include <vector>

#include "core/player/player_data.h"
#include "core/popups/popup_system.h"
#include "engine/app.h"
#include "events/season/christmas_panel.h"
#include "rewards/features.h"
#include "services/basics/internet_reachability.h"

namespace Decor {

using game::Feature;
using game::PopupType;

namespace {

void Open(PopupType type, bool closesOutside = true) {
    Popup::Open(type, {.current = Popup::CurrentPopupBehaviour::HideTemporary,
                       .closesOutside = closesOutside,
                       .delay = 1.5f});
}

bool IsOn(Feature feature) { return game::Features(feature).Available(); }

// What may come when no offer's turn is now.
void OpenAnything(bool monthly) {
    const game::PlayerData& player = game::PlayerData::Current();
    engine::Random& random = engine::App::Get().random;
    const int draw = random.Range(0, 100);
    if (draw < 50) {
        if (game::ServiceUtility::InternetAvailable() && IsOn(Feature::Collector))
            Open(PopupType::PopupFreeGemAds);
    } else if (draw < 80) {
        const std::pair<bool, PopupType> pool[] = {
            {monthly, PopupType::PopupMonthlyPack},
            {IsOn(Feature::HalloweenPack), PopupType::PopupHalloween},
            {IsOn(Feature::ChristmasPack), PopupType::PopupChristmasSale},
            {IsOn(Feature::WeeklyPack), PopupType::PopupWeeklyPack},
            {IsOn(Feature::StarterPack), PopupType::PopupStarterPack},
            {!player.fbLiked, PopupType::PopupLikeFb},
            {!player.ytSub, PopupType::PopupSubYoutube}};
        std::vector<PopupType> ready;
        for (const auto& [isReady, popup] : pool)
            if (isReady) ready.push_back(popup);
        if (!ready.empty()) Open(engine::OneOf(ready, random));
    } else if (draw > 80) {
        Open(PopupType::PopupGemStore);
    }
}

} // namespace

void HandleStartPopups(bool hasPlayed) {
    game::PlayerData& player = game::PlayerData::Current();
    const int level = player.match3Data.level;
    if (const auto& membership = game::Features(Feature::Subscription);
        membership.HasMarker() && membership.takeGift)
        return membership.takeGift();
    using WinStreak = game::ChristmasPanel::ChristmasEventUtility;
    if (!player.WinStreakPopupShowed && level >= WinStreak::match3LevelToShow && WinStreak::Available())
        return Open(PopupType::PopupChristmasEvent);
    if (player.WinStreakAnim) return Open(PopupType::PopupChristmasReward);
    if (!hasPlayed) return;

    const bool halloween = IsOn(Feature::HalloweenPack), christmas = IsOn(Feature::ChristmasPack),
               monthly = IsOn(Feature::MonthlyPack) && !halloween && !christmas;
    struct Offer {
        bool isDue;
        PopupType popup;
        bool closesOutside = true;
    };
    const Offer offers[] = {
        {halloween && level % 11 == 0, PopupType::PopupHalloween},
        {christmas && level % 11 == 0, PopupType::PopupChristmasSale},
        {monthly && level == 20, PopupType::PopupMonthlyPack},
        {IsOn(Feature::WeeklyPack) && level == 15, PopupType::PopupWeeklyPack},
        {IsOn(Feature::StarterPack) && level == 10, PopupType::PopupStarterPack},
        {!player.appRated && (level + 4) % 10 == 0, PopupType::PopupRating, false},
        {IsOn(Feature::DailyBonus) && level > 3, PopupType::PopupDailyBonus, false},
    };
    for (const Offer& offer : offers)
        if (offer.isDue) return Open(offer.popup, offer.closesOutside);
    OpenAnything(monthly);
}

} // namespace Decor
