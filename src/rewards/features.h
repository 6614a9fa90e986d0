#pragma once

#include <functional>

#include "core/popups/popup_type.h"

namespace game {

// What the shop and the events offer beside the levels.
enum class Feature {
    ChristmasPack,
    HalloweenPack,
    MonthlyPack,
    WeeklyPack,
    StarterPack,
    Subscription,
    RemoveAds,
    PiggyBank,
    DailyBonus,
    DailyQuest,
    Spin,
    SlotMachine,
    FreeGemAds,
    Collector,
    Count
};

// What others ask of a feature: the buttons and the arrival of the home scene, the level's pop-ups, the
// reminders.
//
//     FeatureRow& pack = Features(Feature::WeeklyPack);
//     object->SetActive(pack.Available());
//     Popup::Open(pack.popup);
//
// Each feature fills its row as the app starts; before, it is not available:
//
//     Features(Feature::WeeklyPack).available = WeeklyPackUtility::Available;
struct FeatureRow {
    PopupType popup = PopupType::None; // what it opens; there from the start
    std::function<bool()> available;
    std::function<float()> secondsLeft; // until it ends; of the spin until the one for an ad is back
    std::function<bool()> marker;   // something waits there: a free spin, a quest's reward, a member's gift
    std::function<bool()> button;   // its place on the home, where that isn't just while it is available
    std::function<void()> takeGift; // of those whose gift comes without a pop-up that asks first

    bool Available() const { return available && available(); }
    float SecondsLeft() const { return secondsLeft ? secondsLeft() : 0; }
    bool HasButton() const { return button ? button() : Available(); }
    bool HasMarker() const { return marker && marker(); }
};

FeatureRow& Features(Feature feature);

} // namespace game
