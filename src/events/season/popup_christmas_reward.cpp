#include "events/season/popup_christmas_reward.h"

#include "core/player/player_data.h"
#include "core/popups/blocking_image.h"
#include "core/popups/popup_system.h"
#include "core/scenes/zv_util.h"
#include "core/sound/audio_manager.h"
#include "engine/motion/tween.h"
#include "rewards/counter_places.h"
#include "rewards/credit.h"
#include "rewards/give_rewards.h"
#include "rewards/reward_item_table.h"
#include "services/ads/advertisement_manager.h"
#include "services/reports/app_event_tracker.h"

namespace game {

using engine::Ref;

namespace {

constexpr int Steps = 3, WinsForStep = 2;
constexpr Reward rewards[Steps] = {{RewardType::CurrencyCoin, 200},
                                   {RewardType::Match3BoosterBomb, 1},
                                   {RewardType::IngameBoosterM3PowerHammer, 1}};
constexpr engine::Color darkness{0.09f, 0.063f, 0.184f, 0.88f};

int StepOf(int wins) { return std::clamp(wins / WinsForStep, 1, Steps) - 1; }

} // namespace

Reward PopupChristmasReward::RewardFor(int wins) { return rewards[StepOf(wins)]; }

void PopupChristmasReward::Show() {
    canClose = false;
    reward = RewardFor(PlayerData::Current().WinStreakCount);
    engine::KillTweens(look.darkBgImage);
    look.darkBgImage->color = darkness.WithAlpha(0);
    engine::Tint(look.darkBgImage, darkness, 0.5f);
    Run(Appear());
}

//     0 s    the line with its steps
//     0.75   the step that was reached lights up
//     1.75   its reward comes out of it
//     2.75   it can be taken
engine::Routine PopupChristmasReward::Appear() {
    const int step = StepOf(PlayerData::Current().WinStreakCount);
    ShowStreak(look, WinsForStep * step);
    co_await engine::Seconds{0.75};
    ShowStreak(look, WinsForStep * (step + 1));
    co_await engine::Seconds{1};
    if (!item) item = RewardItemTable::Get(reward.type);
    if (item) {
        item->object->SetActive(true);
        item->SetCount(CountText(reward.type, multipier * reward.count));
        const engine::Vec3 rest = Popup::PopupSystem::Instance()->rootTransform->object->Position();
        item->object->SetPosition(look.steps[step].tick->Position());
        engine::Move(item, rest, 1).SetEase(engine::Ease::OutCubic);
    }
    co_await engine::Seconds{1};
    canClose = true;
}

void PopupChristmasReward::BtnX2Reward() {
    if (!canX2Reward || !canClose) return;
    constexpr const char* Position = "winstreak_x2reward";
    AdvertisementManager::Instance()->ShowRewardedAd(
        [me = Ref(this)] {
            if (me) me->DoubleReward();
            AppEventTracker::LogEventRewardAd(Position, true);
        },
        [] { AppEventTracker::LogEventRewardAd(Position, false); });
}

void PopupChristmasReward::DoubleReward() {
    if (!canCollect) return;
    canX2Reward = false;
    multipier = 2;
    ZVUtil::Hide(look.btnX2Reward);
    ZVUtil::Hide(look.txtContinue);
    AudioManager::Play_SFX(AudioClipId::DailyBonus);
    engine::Count(reward.count, multipier * reward.count, 1, item,
                  [type = reward.type](RewardItemController& shown, int count) {
                      shown.SetCount(CountText(type, count));
                  });
}

void PopupChristmasReward::PlayCollectItems() { CloseInternal(); }

void PopupChristmasReward::Close(bool forceDestroying) {
    if (forceDestroying && std::exchange(canCollect, false)) {
        PlayerData& player = PlayerData::Current();
        Credit({{reward.type, multipier * reward.count}}, [&] {
            player.WinStreakAnim = false;
            player.WinStreakCount %= WinsForStep * Steps; // it begins anew, with the wins since
        });
        if (item) {
            item->CompleteAction = [type = reward.type] { TellCounter(type); };
            item->SetAsCollectedMode();
            item->CollectWithTarget(CounterPositionOf(reward.type), 0);
        }
    } else {
        ZVUtil::SetActive(item, false);
    }
    TerminateInternal(forceDestroying);
    postAnimateHideEvent();
}

namespace {

Ref<PopupChristmasReward> Recipe(engine::ui::Builder& build) {
    auto place = build.Empty({.name = "win streak's reward", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupChristmasReward>();
    popup->look = AddStreakRewardLook(place);
    popup->look.btnX2Reward->onClick += {popup, &PopupChristmasReward::BtnX2Reward};
    popup->look.darkBgImage->object->Add<Popup::BlockingImage>()->pointerDownAction = {
        popup, &PopupChristmasReward::PlayCollectItems};
    return popup;
}

} // namespace

const engine::Template<PopupChristmasReward> PopupChristmasRewardTemplate{"PopupChristmasReward", Recipe};

} // namespace game
