/*
 * Fills a banner with a name and the time since midnight, and slides it in or out. isShown turns
 * as a slide begins, not as it ends, so a tap in the middle of one sends the banner back. The
 * texts are set as it comes, and stay as they are while it hangs there.
 */
#include "events/daily/jackpot_ui.h"

#include "core/basics/date_time_utility.h"
#include "core/texts/custom_localization.h"
#include "engine/motion/ui_tweens.h"

namespace game {
namespace {

constexpr float Shown = 70, AwayAbove = 960;

std::string SinceMidnight() {
    // Whole units only: 0:59 gives 59 minutes, and 13:25 gives 805 / 60 = 13 hours.
    const int minutes = int(DateTimeUtility::GetNow().TimeOfDay().TotalSeconds()) / 60;
    return minutes >= 60 ? CustomLocalization::GetWith("hours_ago", minutes / 60)
                         : CustomLocalization::GetWith("minutes_ago", minutes);
}

} // namespace

void JackpotUI::Created() { look.banner->SetAnchoredPosition({0, AwayAbove}); }

void JackpotUI::Toggle() {
    if (isShown)
        OnClose();
    else
        UpdateJackpot();
}

void JackpotUI::UpdateJackpot() {
    isShown = true;
    look.NickNameLabel->SetKey("neighbour_baker");
    look.AgoLabel->SetText(SinceMidnight());
    look.banner->object->SetActive(true);
    slide.Kill();
    // It drops past its place to 0 and springs back up to 70.
    slide = engine::Sequence()
                .Append(engine::MoveAnchored(look.banner, {0, 0}, 0.3f))
                .Append(engine::MoveAnchored(look.banner, {0, Shown}, 0.1f));
}

void JackpotUI::OnClose() {
    if (!isShown) return;
    isShown = false;
    slide.Kill();
    slide = engine::Sequence()
                .Append(engine::MoveAnchored(look.banner, {0, 0}, 0.1f))
                .Append(engine::MoveAnchored(look.banner, {0, AwayAbove}, 0.3f))
                .OnComplete(look.banner, [](auto& banner) { banner.object->SetActive(false); });
}

} // namespace game
