#include "home/popup_decor_completed_reward.h"

#include "core/popups/blocking_image.h"
#include "core/sound/audio_manager.h"
#include "home/items/transition_event.h"
#include "home/room_reward.h"
#include "rewards/give_rewards.h"
#include "services/ads/advertisement_manager.h"
#include "services/reports/app_event_tracker.h"

namespace Decor {

using engine::Ref;

void PopupDecorCompletedReward::Show() {
    PopupReward::Show();
    if (!currencyRewards.empty()) return; // it comes back from behind another pop-up
    roomId = RoomReward::OwedRoom();
    for (const game::Reward& goods : RoomReward::Goods())
        if (auto item = Add(goods.type, goods.count))
            item->CompleteAction = [type = goods.type] { game::TellCounter(type); };
    Align(3.4f, 2.4f);
}

void PopupDecorCompletedReward::BtnX2Reward() {
    if (!canX2Reward) return;
    const auto report = [](bool result) {
        game::AppEventTracker::LogEventRewardAd("roomcomplete_x2reward", result);
    };
    game::AdvertisementManager::Instance()->ShowRewardedAd(
        [me = Ref(this), report] {
            RoomReward::Double();
            if (me) me->Doubled();
            report(true);
        },
        [report] { report(false); });
}

void PopupDecorCompletedReward::Doubled() {
    canX2Reward = false;
    btnX2Reward->object->SetActive(false);
    look.hint->object->SetActive(false);
    game::AudioManager::Play_SFX(game::AudioClipId::DailyBonus);
    for (const auto& item : currencyRewards) {
        const bool isTime = game::IsTime(item->type);
        const int from = isTime ? 1800 : 500;
        engine::Count(from, 2 * from, 1, item, [isTime](game::RewardItemController& item, int count) {
            item.SetCount(isTime ? std::to_string(count / 60) + "m" : "x" + std::to_string(count));
        });
    }
}

void PopupDecorCompletedReward::Close(bool forceDestroying) {
    const bool isCollected = forceDestroying && RoomReward::OwedRoom() == roomId;
    if (isCollected) RoomReward::Credit();
    PopupReward::Close(forceDestroying);
    if (!isCollected || roomId == 1) return; // from the first room a lesson leads on
    game::AudioManager::Play_SFX(game::AudioClipId::PanelIn);
    Raise(UITransitionEventId::ShowRoomView);
}

namespace {

Ref<PopupDecorCompletedReward> Recipe(engine::ui::Builder& build) {
    auto place = build.Empty({.name = "room reward", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupDecorCompletedReward>();
    popup->look = game::AddRewardLook(place);
    popup->look.title->SetKey("room_complete");
    popup->look.titleRibbon->SetActive(true);
    popup->look.darkBgImage->object->Add<Popup::BlockingImage>()->pointerDownAction = {
        popup, &game::PopupReward::PlayCollectItems};
    auto twice = Popup::AddButton(place, Popup::ButtonKind::Ad,
                                  {.name = "double", .text = "x2", .at = {0, -180}, .size = {330, 126}});
    twice.OnClick(popup, &PopupDecorCompletedReward::BtnX2Reward);
    popup->btnX2Reward = twice;
    return popup;
}

} // namespace

const engine::Template<PopupDecorCompletedReward> PopupDecorCompletedRewardTemplate{
    "PopupDecorCompletedReward", Recipe};

} // namespace Decor
