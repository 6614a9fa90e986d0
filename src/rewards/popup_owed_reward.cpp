/*
 * Shows an owed reward with a button that doubles it for an ad. A derived class supplies the goods
 * and the Doubling, whose factor lies in the settings store. After the ad, BtnX2Reward stores the
 * 2 first and then calls Doubled, which reads factor and goods anew. Goods must therefore include
 * the factor already.
 */
#include "rewards/popup_owed_reward.h"

#include "core/sound/audio_manager.h"
#include "engine/motion/tween.h"
#include "engine/settings_store.h"
#include "rewards/give_rewards.h"
#include "services/ads/reported_ads.h"
#include "services/reports/app_event_tracker.h"

namespace game {
namespace {

// Time in minutes all along: whole hours would jump.
std::string TextWhileCounting(RewardType type, int count) {
    // The count of a timed kind is in seconds: 5400 reads "90m".
    return IsTime(type) ? std::to_string(count / 60) + "m" : CountText(type, count);
}

void CountUp(RewardItemController& item, int from, int to) {
    engine::Count(from, to, 1, &item, [](RewardItemController& me, int count) {
        me.SetCount(TextWhileCounting(me.type, count));
    });
}

} // namespace

// Nothing stored means not doubled.
int Doubling::Times() const { return engine::Settings().Int(key, 1); }

void Doubling::SetTimes(int times) const {
    engine::Settings().SetInt(key, times);
    // Written at once, so that a game killed after the ad still knows of the doubling.
    engine::Settings().Flush();
}

void PopupOwedReward::AddOffer(const engine::ui::Builder& place, engine::Vec2 at) {
    btnX2Reward = Popup::AddButton(place, Popup::ButtonKind::Ad,
                                   {.name = "double", .text = "x2", .at = at, .size = {330, 126}})
                      .OnClick(engine::Ref(this), &PopupOwedReward::BtnX2Reward);
}

void PopupOwedReward::Show() {
    PopupReward::Show();
    // Asked at each showing: a reward that was doubled in an earlier run comes without the button.
    ShowOffer();
}

void PopupOwedReward::ShowOffer() {
    const bool canX2Reward = Ad().Times() == 1;
    btnX2Reward->object->SetActive(canX2Reward);
    look.hint->object->SetActive(canX2Reward);
}

void PopupOwedReward::AddGoods() {
    for (const Reward& goods : Goods())
        if (auto item = Add(goods.type, goods.count))
            item->CompleteAction = [type = goods.type] { TellCounter(type); };
}

void PopupOwedReward::BtnX2Reward() {
    // No ad once the items are on their way, nor a second one for the same reward.
    if (!canCollect || Ad().Times() > 1) return;
    // The pop-up may be gone when the ad ends. The Doubling is captured as a copy, so the factor
    // is stored regardless, and only the counting up needs the pop-up.
    ShowRewardedAd(Ad().position, [me = engine::Ref(this), ad = Ad()] {
        ad.SetTimes(2);
        if (me) me->Doubled();
    });
}

void PopupOwedReward::Doubled() {
    ShowOffer();
    AudioManager::Play_SFX(AudioClipId::DailyBonus);
    for (const Reward& goods : Goods())
        ForEachItem([&](RewardItemController& item) {
            // Goods() is already doubled here, so half of it is what the item showed: for 50 owed
            // gems it returns 100, and the text runs from 50 to 100.
            if (item.type == goods.type) CountUp(item, goods.count / 2, goods.count);
        });
}

} // namespace game
