/*
 * Runs the collector's pop-up: it first draws the state the player last saw, then animates up to
 * the present one. Show asks for the remaining time, draws that settled state and starts Open,
 * which introduces the event if needed and hands over to ShowCollectedItems. There both bars start
 * from the claimed count and index in the player's record, which are then brought level with
 * itemCount. Claiming waits until Open has finished, and a countdown closes the pop-up when its
 * period ends.
 */
#include "events/season/popup_collector.h"

#include <algorithm>

#include "core/basics/frame_time.h"
#include "core/basics/zv_math.h"
#include "core/player/model.h"
#include "core/player/player_data.h"
#include "core/popups/popup_animation_utility.h"
#include "core/popups/popup_system.h"
#include "core/sound/audio_manager.h"
#include "engine/app.h"
#include "engine/motion/ui_tweens.h"
#include "events/season/collector.h"
#include "match3/view/pieces/jewel_pack_table.h"
#include "rewards/give_rewards.h"
#include "rewards/reward_item_table.h"
#include "services/ads/advertisement_manager.h"
#include "services/reports/app_event_tracker.h"

namespace game {

using engine::Ref;
using engine::Vec3;
using Rules = CollectorUtility;

namespace {

constexpr float FlightTime = 0.65f;
constexpr engine::Color Locked{0.66f, 0.62f, 0.72f, 1}; // over the badge

PlayerCollectorData& Data() { return PlayerData::Current().collector; }

const engine::Sprite* PictureOfItem() {
    const auto* display =
        ZVMatch3::JewelPackTable::Instance().GetChipDisplaySettings(Data().itemType, Data().colorType);
    return display ? engine::GetSprite(display->displaySprite) : nullptr;
}

} // namespace

// ---- as it opens

void PopupCollector::Show() {
    canClose = canClick = false;
    Rules::GetRemainingTimeInSeconds(); // may begin a new period
    // Read after the question above, which may have written a new end. The picture below depends
    // on the same order, as the colour may be new too.
    shownPeriod = Data().collectorExpiredTime;
    look.collectorItemIcon->sprite = collectorItem->sprite = PictureOfItem();
    collectorItem->object->SetActive(false);
    ShowSettled();
    countdown->Begin(
        [this] {
            // Asked before the comparison, because the call itself may start the next period. The
            // shown one is then over, and 0 ends the countdown instead of letting it jump back to
            // 48 hours.
            const int left = Rules::GetRemainingTimeInSeconds();
            return IsPeriodShown() ? float(left) : 0;
        },
        {this, &PopupCollector::EndPeriod});
    look.scroll->SetHorizontal(0);
    Run(Open());
}

bool PopupCollector::IsPeriodShown() const { return Data().collectorExpiredTime == shownPeriod; }

// What is still flying in arrives first.
void PopupCollector::EndPeriod() {
    LoopDelayDo([this] { return !canClose; },
                [this] {
                    // If a new period has begun already, clearing would throw away what belongs to
                    // it. Otherwise the old end stays in the record, so the pause of delayTime
                    // still runs its course.
                    if (IsPeriodShown()) Rules::GenerateCollectorData();
                    CloseInternal();
                });
}

// What the player has seen already.
void PopupCollector::ShowSettled() {
    const PlayerCollectorData& data = Data();
    const int index = data.claimedPackIndex;
    // For 120 points at index 0 this reads 70/100, and the bar of all stands at 0.05 + 0.7 / 20 =
    // 0.085.
    ShowSegment(Rules::CountIn(data.claimedItemCount, index), Rules::SegmentSize(index));
    look.progress->SetSilently(Rules::ProgressOf(data.claimedItemCount, index));
    // While an animation is due, rewards beyond the settled index stay locked even if reached,
    // because PassCheckpoints is to unlock them. Without one the points decide, which also works
    // past the last checkpoint, where the index is -1.
    for (int i = 0; i < Rules::CheckpointCount; i++)
        ShowPack(i, data.sliderCanMove ? i > index : data.itemCount < Rules::checkpoints[i].point);
    ShowReset();
}

void PopupCollector::ShowReset() {
    look.reset->object->SetActive(int(Data().claimedPacks.size()) == Rules::CheckpointCount);
}

void PopupCollector::ShowPack(int index, bool isLocked) {
    const CheckpointCard& card = collectorPacks[index];
    const bool isClaimed = Rules::IsClaimed(index), isReady = !isLocked && !isClaimed;
    card.claimedMark->SetActive(isClaimed);
    card.lockerMark->SetActive(isLocked && !isClaimed);
    card.claimLabel->SetActive(isReady);
    card.levelIcon->color = isLocked ? Locked : engine::White;
    card.card->object->Get<engine::ui::Image>()->sprite =
        engine::GetSprite(isReady ? "ui/shop_card_gold" : "ui/shop_card");
}

void PopupCollector::ShowSegment(int count, int size) {
    look.levelProgress->max = float(size);
    look.levelProgress->SetSilently(float(count));
    look.levelProgressText->SetText(std::to_string(count) + "/" + std::to_string(size));
}

engine::Routine PopupCollector::Open() {
    co_await PopupAnimationUtility::AnimadeAlpha(canvasGroup, engine::Ease::OutBack, 0.1f, 1, 0.25f)
        .UntilDone();
    if (int settled = Data().claimedPackIndex; settled > 0) {
        // Each settled step adds a twentieth and a hundredth more: 5 gives 0.25 + 0.05 = 0.3. From
        // 17 on the sum passes 1 and is capped.
        const float share = float(settled) / Rules::CheckpointCount + 0.01f * float(settled);
        co_await engine::ScrollTo(look.scroll, {std::min(share, 1.0f), 1}, 1)
            .SetEase(engine::Ease::OutBack)
            .SetDelay(0.5f)
            .UntilDone();
    }
    engine::LogInfo("Alpha completed");
    if (!Data().isIntroduce) {
        co_await Introduce();
        co_await ShowCollectedItems();
    } else if (Data().sliderCanMove) {
        co_await ShowCollectedItems();
    }
    canClose = canClick = true;
    postAnimateShowEvent();
}

engine::Routine PopupCollector::Introduce() {
    // Set before the introduction opens, so it does not come again even if this routine is cut
    // short.
    Data().isIntroduce = true;
    engine::Fade(canvasGroup, 0, 0.15f);
    const auto introduction = Popup::Open(PopupType::PopupIntroduceCollector,
                                          {.current = Popup::CurrentPopupBehaviour::KeepShowing});
    // This pop-up stays open but faded out meanwhile; the reference turns empty once the
    // introduction is gone.
    co_await engine::Until{[introduction] { return !introduction; }};
    co_await engine::Fade(canvasGroup, 1, 0.15f).UntilDone();
}

// ---- what is new

// The pieces fly in as a bundle. From then on both bars move, each in its own time.
engine::Routine PopupCollector::ShowCollectedItems() {
    // Has to be worked out before claimedItemCount is moved up, or the bar would start at its
    // goal.
    const int from = Rules::CountIn(Data().claimedItemCount, Data().claimedPackIndex);
    const int added = Data().itemCount - Data().claimedItemCount;
    if (added > 0) {
        co_await FlyIn(added);
        Data().claimedItemCount = Data().itemCount;
    }
    engine::LogInfo("Show collect item complete");
    // Not awaited, so both bars move at once. The routine ends with the bar of all, even if this
    // one is still filling.
    Run(FillSegments(from, added));
    co_await PassCheckpoints();
    // Moved up only now, since PassCheckpoints counts from the old index.
    Data().claimedPackIndex = Rules::GetPackIndex(Data().itemCount);
    Data().sliderCanMove = false;
}

engine::Routine PopupCollector::FlyIn(int count) {
    engine::SceneObject& bundle = *collectorItem->object;
    collectorItemCount->object->SetActive(true);
    collectorItemCount->SetText("x" + std::to_string(count));
    const Vec3 start{0, -80, 0}, target = look.levelProgress->object->LocalPosition();
    bundle.SetLocalPosition(start);
    bundle.SetLocalScale(Vec3(0));
    bundle.SetActive(true);
    co_await engine::Scale(bundle, 1, 0.25f).UntilDone();
    co_await engine::Seconds{0.5};
    collectorItemCount->object->SetActive(false);
    // The bend has the target's x and the start's height, so the bundle leaves sideways and
    // arrives vertically.
    const Vec3 bend{target.x, start.y, start.z};
    co_await During(FlightTime, [&](float share) {
        bundle.SetLocalPosition(ZVMath::Bezier(share, start, bend, target));
        bundle.SetLocalScale(Vec3(1 - 0.5f * share));
    });
    bundle.SetActive(false);
    AudioManager::Play_SFX(AudioClipId::AddReward);
}

// The bar fills up to each checkpoint on the way, and begins anew.
engine::Routine PopupCollector::FillSegments(int from, int added) {
    // From 120 points with 100 added, 70 + 100 = 170 stands against a size of 100. The bar fills
    // to 100, and 70 are left for the next segment of 350, just as 220 - 150 says.
    int index = Data().claimedPackIndex, to = from + added, size = Rules::SegmentSize(index);
    const auto fill = [&](int count) { // the text is there at once
        ShowSegment(count, size);
        look.levelProgress->SetSilently(float(std::min(from, size)));
        return engine::SlideTo(look.levelProgress, float(count), 1).UntilDone();
    };
    while (to >= size) {
        co_await fill(size);
        PulseItem();
        from = 0;
        to -= size;
        index++;
        size = Rules::SegmentSize(index);
    }
    co_await fill(to);
}

void PopupCollector::PulseItem() {
    const auto& icon = look.collectorItemIcon;
    engine::Sequence().Append(engine::Scale(icon, 1.45f, 0.1f)).Append(engine::Scale(icon, 1, 0.1f));
}

// The bar of all moves from reward to reward, a second each, and unlocks them.
engine::Routine PopupCollector::PassCheckpoints() {
    const int count = Data().itemCount;
    const bool isPastEnd = count >= Rules::checkpoints.back().point;
    // GetPackIndex gives -1 past the end, so the last index is put in here instead.
    const int reached = isPastEnd ? Rules::CheckpointCount - 1 : Rules::GetPackIndex(count);
    const auto slide = [this](float to) {
        // The distance times 20 gives a second per reward, so half a segment takes 0.5 s. The
        // limits keep the time from turning negative or counting a way beyond the bar's end.
        const float share = std::max(0.0f, std::min(to, 1.0f) - look.progress->Value());
        return engine::SlideTo(look.progress, to, share * Rules::CheckpointCount).UntilDone();
    };
    // From index 0 to 600 points, rewards 1 and 2 are unlocked, and the bar then goes on to 0.15 +
    // 0.5 / 20 = 0.175.
    for (int next = Data().claimedPackIndex + 1; next <= reached; next++) {
        co_await slide(Rules::GetProgress(next));
        Run(Unlock(next));
    }
    if (!isPastEnd) co_await slide(Rules::ProgressOf(count, reached));
}

engine::Routine PopupCollector::Unlock(int index) {
    AudioManager::Play_SFX(AudioClipId::Purchased);
    const CheckpointCard& card = collectorPacks[index];
    card.levelIcon->color = engine::White;
    co_await engine::Fade(card.lockerMark->Get<engine::ui::Image>(), 0, 1).UntilDone();
    // Looks up anew whether it is claimed, as the player may have taken the reward while the lock
    // was fading.
    ShowPack(index, false);
}

// ---- buttons

void PopupCollector::OnCollectorPackClaim(int index) {
    // Claim turns away rewards that are not reached or already taken, and credits the others
    // itself; what follows only shows the result.
    if (!canClick || !Rules::Claim(index)) return;
    ShowPack(index, false);
    ShowReset();
    AudioManager::Play_SFX(AudioClipId::Purchased);
    ShowRewards({Rules::checkpoints[index].reward}, {.spacing = {1.5f, 3.5f}});
}

void PopupCollector::ResetCollectorWithAds() {
    // The action does not capture this pop-up, which may be gone when the ad ends. If it is still
    // open, its countdown finds another end in the record and closes it.
    AdvertisementManager::Instance()->ShowRewardedAd([] {
        Rules::ResetCollectorData();
        Model::Instance().Save();
        AppEventTracker::LogEventRewardAd("collector_reset_button", true);
        Popup::Open(PopupType::PopupCollector, {.delay = 0.75f});
    });
}

void PopupIntroduceCollector::Show() {
    look.item->sprite = PictureOfItem();
    AnimateShow();
}

// ---- how they are made

namespace {

Ref<PopupCollector> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "the collector", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupCollector>();
    popup->look = AddCollectorLook(place);
    const CollectorLook& look = popup->look;
    popup->countdown = place.Add<CountdownText>();
    popup->countdown->text = look.collectorTimeText;
    popup->countdown->showsDays = false;

    for (int i = 0; i < Rules::CheckpointCount; i++) {
        const auto& checkpoint = Rules::checkpoints[i];
        // Cards are added in the order of the table, so a card's place is also the index that a
        // claim and ShowPack use.
        const CheckpointCard& card = popup->collectorPacks.emplace_back(
            AddCheckpointCard(engine::ui::Builder(*look.rewardParent->object)));
        card.level->SetNumber(i + 1);
        card.icon->sprite = RewardSpriteTable::Get(checkpoint.reward.type);
        card.des->SetText(checkpoint.Description());
        card.card->onClick += {popup, &PopupCollector::OnCollectorPackClaim, i};
    }

    const auto bundle = engine::ui::Builder(*look.mainTransform->object)
                            .Image({.name = "bundle", .picture = "pieces/red", .size = {230, 230}});
    popup->collectorItem = bundle;
    popup->collectorItemCount = bundle.Text(
        {.at = {0, -84}, .size = {300, 110}, .fontSize = 92, .style = Popup::Letters(Popup::Hue::Ink)});
    look.reset->onClick += {popup, &PopupCollector::ResetCollectorWithAds};
    look.close->onClick += {popup, &PopupCollector::CloseButtonPressed};
    return popup;
}

Ref<PopupIntroduceCollector> IntroductionRecipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "collector's introduction", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupIntroduceCollector>();
    popup->look = AddCollectorIntroductionLook(place);
    // Closing it ends the wait in PopupCollector::Introduce.
    popup->look.ok->onClick += {popup, &PopupIntroduceCollector::OkPressed};
    return popup;
}

} // namespace

const engine::Template<PopupCollector> PopupCollectorTemplate{"PopupCollector", Recipe};
const engine::Template<PopupIntroduceCollector> PopupIntroduceCollectorTemplate{"PopupIntroduceCollector",
                                                                                IntroductionRecipe};

} // namespace game
