#pragma once

#include "core/popups/popup_base.h"
#include "core/sound/audio_clip_id.h"
#include "engine/template.h"
#include "flow/looks/win_look.h"
#include "rewards/reward_type.h"

namespace game {

// The end of a won level: shows the coins and the gem that it brought, offers more of one of them for an ad,
// and leads home. The prize is the player's before this opens (Credit), and what an ad adds as soon as it is
// earned: here the counters only count up to it.
class PopupGameWin : public Popup::PopupBase {
public:
    // Coins or gems: what was won of them, and how they fly to their counter.
    struct Prize {
        RewardType type;
        WinLook::Good look;
        std::vector<engine::Ref<engine::ui::Image>> icons; // hidden until they fly
        int bonus = 0, current = 0;                        // `current` is what the player has without it
    };
    Prize coins{.type = RewardType::CurrencyCoin}, gems{.type = RewardType::CurrencyGem};
    WinLook look;

    void SetBonusCoin(int bonusCoinCount); // the coins won
    // For an ad there is more of the coins or of the gems, but not of both.
    void GetMore50PercentCoin();
    void GetMoreGems();
    void OnPressContinue(); // does nothing for some seconds, in which the offers are seen

    void Refresh() override;
    void Show() override;

private:
    void Appear();
    engine::Routine Cheer();
    void GetMore(Prize& prize);
    void CountUp(Prize& prize, int more);
    void HideOffers();
    void AllowContinue();
    engine::Routine Collect(Prize prize, AudioClipId landed);
    engine::Routine CollectAndLeave();

    bool hasAppeared = false;
    bool canGetMore = true, canPressContinue = false;
    bool isBonusCollecting = false;
};

extern const engine::Template<PopupGameWin> GameWin;

} // namespace game
