/*
 * Decides which pop-up, if any, greets the player on arrival, and opens no more than one.
 * HandleStartPopups first tries the membership's gift and the win streak's two pop-ups. Only if
 * none of them is due and hasPlayed is set does it go on to OpenOffer, which takes the first due
 * entry of a fixed list. When that list has nothing, OpenAnything draws by chance, and may bring
 * nothing at all.
 */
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

// A pop-up and whether it may come now. The condition is worked out when the table is built, not
// when the entry is reached.
struct Offer {
    bool isDue;
    PopupType popup;
    bool closesOutside = true;
};

void Open(PopupType type, bool closesOutside = true) {
    Popup::Open(type, {.current = Popup::CurrentPopupBehaviour::HideTemporary,
                       .closesOutside = closesOutside,
                       .delay = 1.5f});
}

bool IsOn(Feature feature) { return game::Features(feature).Available(); }

// What may come when no offer's turn is now.
void OpenAnything(bool isMonthly) {
    const game::PlayerData& player = game::PlayerData::Current();
    engine::Random& random = engine::App::Get().random;
    const int draw = random.Range(0, 100);
    // A draw that lands here but finds no connection, or the feature off, brings nothing. It
    // doesn't pass on to the other branches.
    if (draw < 50) {
        if (game::ServiceUtility::InternetAvailable() && IsOn(Feature::Collector))
            Open(PopupType::PopupFreeGemAds);
    } else if (draw < 80) {
        const Offer pool[] = {{isMonthly, PopupType::PopupMonthlyPack},
                              {IsOn(Feature::HalloweenPack), PopupType::PopupHalloween},
                              {IsOn(Feature::ChristmasPack), PopupType::PopupChristmasSale},
                              {IsOn(Feature::WeeklyPack), PopupType::PopupWeeklyPack},
                              {IsOn(Feature::StarterPack), PopupType::PopupStarterPack},
                              {!player.fbLiked, PopupType::PopupLikeFb},
                              {!player.ytSub, PopupType::PopupSubYoutube}};
        // The due ones are gathered first, so that the draw is among them alone and never lands on
        // one that can't come. The list may be empty, hence the check before OneOf.
        std::vector<PopupType> ready;
        for (const Offer& offer : pool)
            if (offer.isDue) ready.push_back(offer.popup);
        if (!ready.empty()) Open(engine::OneOf(ready, random));
    } else if (draw > 80) { // 80 brings nothing
        Open(PopupType::PopupGemStore);
    }
}

void OpenOffer(const game::PlayerData& player) {
    const int level = player.match3Data.level;
    const bool isHalloween = IsOn(Feature::HalloweenPack);
    const bool isChristmas = IsOn(Feature::ChristmasPack);
    // The monthly pack stands back while a seasonal pack is on. OpenAnything is handed this
    // result, so the same rule holds there.
    const bool isMonthly = IsOn(Feature::MonthlyPack) && !isHalloween && !isChristmas;
    // The order is the priority. At level 66 both 66 % 11 and (66 + 4) % 10 are 0, so while the
    // Halloween pack is on it comes before the rating. The rating alone would be due at 6, 16, 26
    // and so on. The daily bonus stands last because it is due at any level above 3 while
    // available, and would hide whatever came after it.
    const Offer offers[] = {
        {isHalloween && level % 11 == 0, PopupType::PopupHalloween},
        {isChristmas && level % 11 == 0, PopupType::PopupChristmasSale},
        {isMonthly && level == 20, PopupType::PopupMonthlyPack},
        {IsOn(Feature::WeeklyPack) && level == 15, PopupType::PopupWeeklyPack},
        {IsOn(Feature::StarterPack) && level == 10, PopupType::PopupStarterPack},
        {!player.appRated && (level + 4) % 10 == 0, PopupType::PopupRating, false},
        {IsOn(Feature::DailyBonus) && level > 3, PopupType::PopupDailyBonus, false},
    };
    for (const Offer& offer : offers)
        if (offer.isDue) return Open(offer.popup, offer.closesOutside);
    // Reached only when no entry above was due, so from level 4 on never while the daily bonus is
    // available.
    OpenAnything(isMonthly);
}

} // namespace

void HandleStartPopups(bool hasPlayed) {
    using WinStreak = game::ChristmasPanel::ChristmasEventUtility;
    const game::PlayerData& player = game::PlayerData::Current();
    const game::FeatureRow& membership = game::Features(Feature::Subscription);
    // This and the two checks below don't ask hasPlayed, so they also count for a player who comes
    // without having played. Each returns, which keeps a second pop-up from opening on top.
    if (membership.HasMarker() && membership.takeGift) return membership.takeGift();
    if (!player.WinStreakPopupShowed && player.match3Data.level >= WinStreak::match3LevelToShow &&
        WinStreak::Available())
        return Open(PopupType::PopupChristmasEvent);
    if (player.WinStreakAnim) return Open(PopupType::PopupChristmasReward);
    if (hasPlayed) OpenOffer(player);
}

} // namespace Decor
