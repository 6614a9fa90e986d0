/*
 * Shows goods as items in two rows and sends them to their counters on a tap. The usual order is
 * Add for each kind, then Align; once the darkness has come in, a tap on it reaches
 * PlayCollectItems, which starts the flight and closes the pop-up. `canCollect` tells who is in
 * charge of the items: while it is true, Update and Close handle them, afterwards they finish on
 * their own. RewardItemAligner uses the same row helpers without a pop-up.
 */
#include "rewards/popup_reward.h"

#include "core/basics/date_time_utility.h"
#include "core/popups/blocking_image.h"
#include "core/popups/popup_animation_utility.h"
#include "core/popups/popup_system.h"
#include "engine/motion/tween.h"
#include "rewards/counter_places.h"
#include "rewards/reward_item_table.h"

namespace game {

using engine::Ref;
using engine::Vec3;
using Items = std::vector<Ref<RewardItemController>>;

namespace {

// Also over a pop-up that stays beneath.
constexpr engine::Color Darkness{0.09f, 0.063f, 0.184f, 0.88f};

// Centres the row on the screen. Three items at distance 2 stand at -2, 0 and 2, four at -3, -1, 1
// and 3. An item that has gone meanwhile leaves its gap.
void PlaceRow(const Items& row, float distance, float y) {
    const float middle = (float(row.size()) - 1) / 2;
    const Vec3 center = Popup::PopupSystem::Instance()->rootTransform->object->Position();
    for (size_t i = 0; i < row.size(); i++)
        if (row[i]) row[i]->object->SetPosition(center + Vec3((float(i) - middle) * distance, y, 0));
}

// With 3 between them the rows lie at 1.5 and -1.5, also when one of them is empty.
void PlaceRows(const Items& upper, const Items& lower, float distance, float between) {
    PlaceRow(upper, distance, between / 2);
    PlaceRow(lower, distance, -between / 2);
}

Ref<RewardItemController> AddItem(Items& row, RewardType type, const std::string& text) {
    auto item = RewardItemTable::Get(type);
    // A kind without an item adds nothing to the row, so it takes up no room in the spacing.
    if (!item) return {};
    item->SetCount(text);
    row.push_back(item);
    return item;
}

void GrowIntoView(const RewardItemController& item) {
    // The full size is read from the item itself, so this has to come first: an item caught at
    // half its growth would keep that as its full size.
    engine::KillTweens(*item.object, true); // it may be growing already
    const float scale = item.object->LocalScale().x;
    item.object->SetLocalScale(Vec3(0));
    engine::Scale(&item, scale, 0.5f).SetEase(engine::Ease::OutCubic);
}

// Outlives the pop-up: it runs on the pop-up system.
engine::Routine Collect(Items currencies, Items boosters) {
    // Works on its own copies of the rows, because the pop-up closes while this still waits. All
    // items change their mode before the first one leaves, those that have to wait their turn
    // included.
    for (const Items* row : {&currencies, &boosters})
        for (const auto& item : *row)
            if (item) item->SetAsCollectedMode();
    for (const auto& item : currencies)
        if (item) item->CollectWithTarget(CounterPositionOf(item->type), 0);
    // Runs from the last item to the first; testing before the decrement lets the unsigned index
    // end after 0 and skips an empty row.
    for (size_t i = boosters.size(); i-- > 0;) {
        // Checked anew after each pause, since an item may have gone in the meantime. Three
        // boosters leave at 0, 0.15 and 0.3 seconds.
        if (boosters[i]) boosters[i]->CollectWithTarget(CounterPositionOf(boosters[i]->type), 0);
        co_await engine::Seconds{0.15};
    }
}

} // namespace

Ref<RewardItemController> PopupReward::Add(RewardType type, int count) {
    return AddItem(IsCurrency(type) ? currencyRewards : playRewards, type, CountText(type, count));
}

void PopupReward::SetTitle(const std::string& text) {
    if (text.empty()) return;
    look.title->SetText(text);
    look.titleRibbon->SetActive(true);
}

void PopupReward::Align(float titleX, float titleY) {
    PlaceRows(currencyRewards, playRewards, titleX, titleY);
    ForEachItem([](RewardItemController& item) { GrowIntoView(item); });
}

void PopupReward::Show() {
    // A tap does nothing until the darkness is complete, half a second later, so a hasty one can't
    // collect goods that are still growing.
    canClose = false;
    // A fade begun by Close may still be running. Left alone it would end in TerminateInternal and
    // take away the pop-up that is just being shown again.
    engine::KillTweens(canvasGroup);
    canvasGroup->alpha = 1;
    PopupAnimationUtility::AnimateScale(look.gift, engine::Ease::OutBack, 0.7f, 1, 0.35f);
    engine::KillTweens(look.darkBgImage);
    // The same colour without its alpha, so that the tint only deepens and doesn't shift in hue.
    look.darkBgImage->color = Darkness.WithAlpha(0);
    engine::Tint(look.darkBgImage, Darkness, 0.5f).OnComplete(this, [](PopupReward& me) {
        me.canClose = true;
    });
}

// They stand in the world, in front of whatever pop-up there is.
void PopupReward::Update() {
    // The closing pop-up is no longer on top, so without this check the items would vanish in
    // mid-flight.
    if (!canCollect) return;
    const bool isOnTop = Popup::PopupSystem::Instance()->TopPopup().Get() == this;
    ForEachItem([isOnTop](RewardItemController& item) { item.object->SetActive(isOnTop); });
}

void PopupReward::PlayCollectItems() {
    if (!CanClose() || !canCollect) return;
    // Cleared before anything else happens: further taps are ignored, and a Close that follows
    // leaves the flying items alone.
    canCollect = false;
    if (playCollectAnimation)
        Popup::PopupSystem::Instance()->Run(Collect(currencyRewards, playRewards));
    else
        ForEachItem([](RewardItemController& item) { item.ShrinkAway(); });
    CloseInternal();
}

// Hidden for another pop-up, it comes back with its items. Closed by somebody else, it leaves none behind.
void PopupReward::Close(bool forceDestroying) {
    // Reads and clears the flag in one step, so the items are taken away once at most, and not at
    // all if they have been collected. When the pop-up is only hidden, the flag stays set and
    // Update can show them again.
    if (forceDestroying && std::exchange(canCollect, false))
        ForEachItem([](RewardItemController& item) { item.TakeAway(); });
    engine::KillTweens(canvasGroup);
    engine::Fade(canvasGroup, 0, 0.15f).OnComplete(this, [forceDestroying](PopupReward& me) {
        me.TerminateInternal(forceDestroying);
        // Only a real closing is reported, and only after the fade; being hidden for another
        // pop-up doesn't count.
        if (forceDestroying) me.postAnimateHideEvent();
    });
}

// Walks over a copy of each row, so an action may change the rows without upsetting the loop.
// Items that have gone are skipped.
void PopupReward::ForEachItem(const std::function<void(RewardItemController&)>& action) {
    for (const Items* row : {&currencyRewards, &playRewards})
        for (const auto& item : Items(*row))
            if (item) action(*item);
}

// Sorts as PopupReward::Add does but writes its own text: apart from lives, a count of 5 reads
// "x5".
Ref<RewardItemController> RewardItemAligner::Add(RewardType type, int count) {
    return AddItem(IsCurrency(type) ? currencyRewards : playRewards, type,
                   type == RewardType::CurrencyStamina ? DateTimeUtility::ToHourMinuteSecond(count)
                                                       : "x" + std::to_string(count));
}

void RewardItemAligner::Align(float titleX, float titleY) {
    // Only places the items; they don't grow into view here.
    PlaceRows(currencyRewards, playRewards, titleX, titleY);
}

Items RewardItemAligner::GetList() const {
    Items all = currencyRewards;
    all.insert(all.end(), playRewards.begin(), playRewards.end());
    return all;
}

namespace {

Ref<PopupReward> Recipe(engine::ui::Builder& build) {
    const auto all = build.Empty({.name = "reward", .anchor = engine::ui::Fill});
    auto popup = all.Add<PopupReward>();
    popup->look = AddRewardLook(all);
    // The darkness fills the screen and takes the touches, so a tap on it collects wherever it
    // falls. The look has to be built before, as its image carries the action.
    popup->look.darkBgImage->object->Add<Popup::BlockingImage>()->pointerDownAction = {
        popup, &PopupReward::PlayCollectItems};
    return popup;
}

} // namespace

const engine::Template<PopupReward> PopupRewardTemplate{"PopupReward", Recipe};

} // namespace game
