#pragma once

#include "core/popups/popup_base.h"
#include "core/scenes/countdown_text.h"
#include "engine/template.h"
#include "events/looks/daily_bonus_look.h"

namespace game {

// The seven days of the daily bonus. Today's is claimed by a tap, or doubled by an ad.
class PopupDailyBonus : public Popup::PopupBase {
public:
    void ClaimButtonPressed();
    void X2BonusPressed();
    void CloseButtonPressed(); // nobody leaves without what is theirs
    void UpdateDailyBonusUIPack();

    void Show() override;
    void Close(bool forceDestroying) override { AnimateClose(forceDestroying); }
    void Focused(bool) override { CameBack(); }
    void Paused(bool) override { CameBack(); }

    DailyBonusLook look;
    engine::Ref<CountdownText> countdown;
    bool available = false; // since it was shown, or the app came back

private:
    void CameBack(); // maybe on another day
    void ShowToday();
    void CountDown();
};

extern const engine::Template<PopupDailyBonus> PopupDailyBonusTemplate;

} // namespace game
