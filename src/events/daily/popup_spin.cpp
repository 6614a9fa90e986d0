/*
 * Spins a wheel for a prize, paid by a free turn, an ad or gems. The cost is settled first, then
 * SpinUtility::Draw picks the degrees and credits the prize before the wheel moves, so SpinRoutine
 * only plays out a settled result. The spinning flag, set in Spin and cleared at the end or in
 * Disabled, keeps out a second spin and any Refresh meanwhile.
 */
#include "events/daily/popup_spin.h"

#include <cmath>

#include "core/player/player_data.h"
#include "core/popups/popup_system.h"
#include "core/sound/audio_manager.h"
#include "core/texts/custom_localization.h"
#include "engine/app.h"
#include "events/daily/midnight.h"
#include "events/daily/spin.h"
#include "rewards/give_rewards.h"
#include "services/ads/advertisement_manager.h"
#include "shop/store/popup_gem_store.h"

namespace game {

using engine::Ref;

void PopupSpin::Show() {
    look.spinGemPrice->SetNumber(spinGemCost);
    AnimateShow();
}

// Also gives back the buttons that SpinRoutine took away. On a new day a spin can be free with no
// count left; the text then stays hidden.
void PopupSpin::UpdateSpinAvailable() {
    const bool isFree = SpinUtility::SpinAvailable();
    look.availablePopup->object->SetActive(isFree);
    look.cooldownPopup->object->SetActive(!isFree);
    if (!isFree) countdown->Begin(SecondsToMidnight, {this, &PopupSpin::CloseButtonPressed});
    const int left = PlayerData::MaxFreeSpinCount() - PlayerData::Current().freeSpinCount;
    look.freeTimesLeftText->object->SetActive(left > 0);
    look.freeTimesLeftText->SetText(CustomLocalization::GetWith("free_spins_left", left));
    look.spinAdsButton->object->SetActive(SpinUtility::GetRemainingFreeSpinAdsDuration() <= 0);
    look.spinForGems->object->SetActive(true);
    look.close->interactable = true;
}

void PopupSpin::Refresh() {
    if (!spinning) UpdateSpinAvailable();
}

void PopupSpin::StartSpin() {
    if (spinning || !SpinUtility::SpinAvailable()) return;
    int& used = PlayerData::Current().freeSpinCount;
    // The count stops at the maximum: a spin granted by the new day alone leaves it there, and the
    // date stored by Draw uses that spin up.
    if (used < PlayerData::MaxFreeSpinCount()) used++;
    Spin();
}

void PopupSpin::ButtonSpinAds() {
    if (spinning) return;
    AdvertisementManager::Instance()->ShowRewardedAd(
        [me = Ref(this)] {
            // The wait starts even if the popup is gone by now, and before the draw, which saves
            // it along with the prize.
            PlayerData::Current().nextFreeSpinAdsTime =
                DateTimeUtility::GetUtcNow().AddSeconds(SpinUtility::timeOfAdSpin).Text();
            if (me && me->object->IsActive() && !me->spinning)
                me->Spin();
            else // nobody can see the wheel turn
                ShowRewards({SpinUtility::PrizeAt(SpinUtility::Draw())});
        },
        [] { engine::LogError("more spin fail "); });
}

void PopupSpin::ButtonSpinGem() {
    if (spinning) return;
    PlayerData& player = PlayerData::Current();
    if (player.gemCount < spinGemCost) return OpenGemStore(Popup::CurrentPopupBehaviour::Close);
    player.AddGem(-spinGemCost);
    TellCounter(RewardType::CurrencyGem, false);
    Spin();
}

void PopupSpin::Spin() {
    spinning = true;
    Run(SpinRoutine(SpinUtility::Draw()));
}

engine::Routine PopupSpin::SpinRoutine(int target) {
    look.close->interactable = false;
    look.availablePopup->object->SetActive(false);
    look.cooldownPopup->object->SetActive(false);
    look.spinAdsButton->object->SetActive(false);
    look.spinForGems->object->SetActive(false);
    LoopAudioSource = AudioManager::Instance()->Play("wheel_rotate");

    engine::SceneObject& wheel = *look.spinCircle->object;
    const Turn turn = Turn::To(target, wheel.LocalEuler().z);
    const engine::Clock& clock = engine::App::Get().clock;
    const double began = clock.time;
    for (float time = 0; !turn.HasEnded(time);) {
        co_await engine::NextFrame{};
        // Time moves on before the angle is set, so the last pass still writes the final angle.
        time = float(clock.time - began);
        wheel.SetLocalEuler({0, 0, turn.AngleAt(time)});
    }

    if (LoopAudioSource) LoopAudioSource->Stop();
    AudioManager::Instance()->Play("wheel_win");
    // Cleared before the rewards replace this popup, or Disabled would take the spin for one cut
    // short.
    spinning = false;
    ShowRewards({SpinUtility::PrizeAt(target)}, {.replaces = this});
}

// It was taken away while it turned: the counters learn now what there was to win.
void PopupSpin::Disabled() {
    if (!spinning) return;
    spinning = false;
    if (LoopAudioSource) LoopAudioSource->Stop();
    TellCounter(RewardType::CurrencyGem);
    TellCounter(RewardType::CurrencyCoin);
}

PopupSpin::Turn PopupSpin::Turn::To(int target, float initialAngle) {
    // fmod keeps the sign, so 720 is added to stay positive. From 350 to 100: 470 leaves 110, and
    // with 4320 the wheel turns 4430, ending at 4780, which is 100 again.
    const float way = std::fmod(float(target) - initialAngle + 720, 360.0f);
    return {.initialAngle = initialAngle, .totalRotation = way + 12 * 360};
}

float PopupSpin::Turn::WayAt(float time) const {
    // Both curves meet at fast, about 0.022, with the same slope, so the speed does not jump. At
    // 4.5 seconds about 0.87 of the way is done.
    const float t = engine::Clamp01(time / totalTime), fast = speedUpTime / totalTime, slow = 1 - fast;
    return t < fast ? fast * std::pow(t / fast, friction)
                    : fast + slow * (1 - std::pow(1 - (t - fast) / slow, friction));
}

float PopupSpin::Turn::AngleAt(float time) const {
    // Once ended, the full rotation counts, so the wheel rests exactly on its target.
    return initialAngle + (HasEnded(time) ? totalRotation : WayAt(time) * totalRotation);
}

namespace {

Ref<PopupSpin> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "wheel of prizes", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupSpin>();
    // The look comes first: the countdown and the clicks take their parts from it.
    popup->look = AddWheelLook(place);
    popup->countdown = place.Add<CountdownText>();
    popup->countdown->text = popup->look.cooldownTimeText;
    popup->look.spin->onClick += {popup, &PopupSpin::StartSpin};
    popup->look.spinAdsButton->onClick += {popup, &PopupSpin::ButtonSpinAds};
    popup->look.spinForGems->onClick += {popup, &PopupSpin::ButtonSpinGem};
    popup->look.close->onClick += {popup, &PopupSpin::CloseButtonPressed};
    return popup;
}

} // namespace

const engine::Template<PopupSpin> PopupSpinTemplate{"PopupSpin", Recipe};

} // namespace game
