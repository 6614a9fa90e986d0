#include "events/add_events.h"

#include "core/popups/popup_system.h"
#include "events/daily/daily_bonus.h"
#include "events/daily/popup_daily_bonus.h"
#include "rewards/features.h"

namespace game {

void AddEvents() {
    Popup::AddPopup(PopupType::PopupDailyBonus, PopupDailyBonusTemplate);
    Features(Feature::DailyBonus).available = DailyBonusUtility::Available;
}

} // namespace game
