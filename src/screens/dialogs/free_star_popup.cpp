/*
 * Pays coins for watched ads along a ladder of steps. The current step lives in a
 * FreeCoinAdsCounter beside the NavigationManager, not in the popup, so the static helpers can
 * reach it from anywhere. WatchAds starts the ad, and its success callback leads to Reward, which
 * pays, moves the ladder on and redraws the cells. Whatever depends on the current step has to
 * happen before the counter moves.
 */
#include "screens/dialogs/free_star_popup.h"

#include <cmath>

#include "core/inventory/zv_player_settings.h"
#include "core/scenes/navigation_manager.h"
#include "core/scenes/zv_util.h"
#include "core/sound/zv_sound_system.h"
#include "engine/log.h"
#include "engine/motion/tween.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/stack/stack_buttons.h"
#include "screens/widgets/free_coin_ad_reward.h"
#include "services/ads/advertisement_manager.h"
#include "services/reports/service_reports.h"

namespace ZVMatch3 {

using engine::Ref;

namespace {

// The result is empty when there is no manager, so callers test it before use.
template <class T>
Ref<T> BesideTheStack() {
    const auto nav = NavigationManager::Instance();
    return nav ? nav->object->Get<T>() : Ref<T>();
}

// The seventh ad is the last step of the ladder. It is reported the first time only.
void ReportLastStep(FreeCoinAdsCounter& counter) {
    // Steps count from 0, so the seventh is 6. IncreaseFreeGemAdCounter turns 6 into 0, which is
    // why Reward calls this first.
    if (counter.freeCoinsAdCounter != 6 || counter.tempData.push_freeCoins7th_event) return;
    counter.tempData.push_freeCoins7th_event = true;
    game::ServiceReports::Get().Event("7 video ads Coins");
}

} // namespace

int _UIpopupFreeStar::FreeCoinAdsUtility::GetRewardCounter() {
    const auto counter = BesideTheStack<FreeCoinAdsCounter>();
    return counter ? counter->freeCoinsAdCounter : 0;
}

// The index is not checked here. It stays within 0 to 6 because the counter starts at 0 and is
// only moved on with a modulo.
int _UIpopupFreeStar::FreeCoinAdsUtility::GetCurrentRewardCount() { return rewardCounts[GetRewardCounter()]; }

void _UIpopupFreeStar::FreeCoinAdsUtility::RewardCurrent() {
    if (auto buttons = BesideTheStack<StackButtons>()) buttons->AdCoins(GetCurrentRewardCount());
}

void _UIpopupFreeStar::FreeCoinAdsUtility::IncreaseFreeGemAdCounter() {
    const auto counter = BesideTheStack<FreeCoinAdsCounter>();
    if (!counter) return;
    // Step 2 becomes 3, and step 6 becomes 7 % 7 = 0, where the ladder begins anew.
    counter->freeCoinsAdCounter = (counter->freeCoinsAdCounter + 1) % int(rewardCounts.size());
    engine::LogInfo("freeCoinCounter{}", counter->freeCoinsAdCounter);
}

void _UIpopupFreeStar::Started() {
    // The order of the children is the order of the steps. Children without a reward view are
    // skipped and take up no step.
    for (engine::SceneObject* cell : coinPacks->Children())
        if (auto view = cell->Get<_UIFreeCoinAdReward>()) freeCoinAdRewards.push_back(view);
    constexpr size_t steps = FreeCoinAdsUtility::rewardCounts.size();
    // UpdateRewardPack uses a cell's number as an index into rewardCounts, so an eighth cell,
    // number 7, would read past its end. Surplus cells are hidden and dropped from the list. Too
    // few cells do no harm: the later steps merely have no picture.
    if (freeCoinAdRewards.size() > steps) {
        engine::LogError("'{}' has more cells than the ladder has steps", coinPacks->name);
        for (size_t i = steps; i < freeCoinAdRewards.size(); i++) ZVUtil::Hide(freeCoinAdRewards[i]);
        freeCoinAdRewards.resize(steps);
    }
    UpdateRewardPack();
}

void _UIpopupFreeStar::UpdateRewardPack() {
    // At step 2, cells 0 and 1 are claimed, cell 2 is current with 100 coins, and cells 3 to 6
    // come next with 100, 150, 200 and 500. Back at step 0, no cell is claimed.
    const size_t current = FreeCoinAdsUtility::GetRewardCounter();
    for (size_t i = 0; i < freeCoinAdRewards.size(); i++) {
        const int reward = FreeCoinAdsUtility::rewardCounts[i];
        if (i < current)
            freeCoinAdRewards[i]->SetAsClaimed();
        else if (i == current)
            freeCoinAdRewards[i]->SetAsCurrent(reward);
        else
            freeCoinAdRewards[i]->SetAsNext(reward);
    }
}

void _UIpopupFreeStar::WatchAds() {
    ZVSoundSystem::Play(SFXType::ButtonPress);
    // The coins are read before the ad starts, since the counter may be gone when it ends. At step
    // 4 the player is promised 150; asked again without a counter, GetCurrentRewardCount would
    // fall back to step 0 and give 50.
    game::AdvertisementManager::Instance()->ShowRewardedAd(
        [me = Ref(this), coins = FreeCoinAdsUtility::GetCurrentRewardCount()] {
            if (me)
                me->Reward();
            else // the scene has gone, and the ladder with it
                Wallet().AddCurrency(CurrencyType::coins, coins);
        },
        [] { engine::LogInfo("fail watch Ads click"); });
}

void _UIpopupFreeStar::Reward() {
    if (auto counter = BesideTheStack<FreeCoinAdsCounter>()) ReportLastStep(*counter);
    // Paying must come before the counter moves. At step 5 this gives 200 coins; the other way
    // round it would give the 500 of step 6.
    FreeCoinAdsUtility::RewardCurrent();
    FreeCoinAdsUtility::IncreaseFreeGemAdCounter();
    // The screen below shows them, too, and this may have been closed before the ad.
    for (const Ref<CurrencyPanel>& money : engine::FindAll<CurrencyPanel>()) money->SetLabels();
    FlyCoins();
    UpdateRewardPack();
}

void _UIpopupFreeStar::FlyCoins() {
    // The effect is a fresh object under the popup for each reward. The target is read once, at
    // the start, and the object destroys itself after its flight of 1.1 seconds.
    const Ref<engine::SceneObject> coins = engine::Instantiate(coinsEffect, object)->object;
    engine::Move(*coins, currencyDisplayCoins->currencySymbol->Position(), 1.1f)
        .OnComplete(coins, [](engine::SceneObject& arrived) { engine::Destroy(&arrived); });
}

void _UIpopupFreeStar::ButtonCallback_OnExit() {
    ZVSoundSystem::Play(SFXType::Popupclose);
    // Hides the object the manager refers to, the same one that
    // ButtonCallBack_OnFreeStarButtonPress shows again.
    if (auto nav = NavigationManager::Instance()) ZVUtil::Hide(nav->popUpFreesCoins);
}

// Static, so that a button on another screen can open the popup without holding a reference to it.
void _UIpopupFreeStar::ButtonCallBack_OnFreeStarButtonPress() {
    if (auto nav = NavigationManager::Instance()) ZVUtil::Show(nav->popUpFreesCoins);
}

// ---- how it looks

namespace {

namespace ui = engine::ui;
using Popup::Hue;

Ref<engine::Component> CoinsRecipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "coins"});
    for (int i = 0; i < 7; i++) {
        // Coin 0 lies in the middle and the other six on a circle of radius 74, at angles from 0.9
        // to 5.4 radians. Coin 1 lands at about (46, 58). The gap between the last coin and the
        // first is about twice as wide as the others.
        const float angle = float(i) * 0.9f;
        place.Image({.picture = "icons/coin",
                     .at = engine::Vec2(std::cos(angle), std::sin(angle)) * (i == 0 ? 0.0f : 74.0f),
                     .size = {84, 84}});
    }
    // The effect needs no component of its own. Its rectangle is returned because a template has
    // to return some component, and FlyCoins only uses the object behind it.
    return Ref<ui::RectTransform>(place);
}

const engine::Template<engine::Component> Coins{"FreeCoins", CoinsRecipe};

// The balance, as it is shown.
Ref<CurrencyDisplay> AddBalance(const ui::Builder& place) {
    const auto label = AddCounter(place, {560, -64}, "icons/coin");
    engine::SceneObject& pill = *label->object->Parent();
    auto display = pill.Add<CurrencyDisplay>();
    display->countLabel = label;
    display->currencySymbol = pill.Children().front();
    // As a CurrencyPanel, this balance is among those that Reward finds and refreshes after
    // paying.
    pill.Add<CurrencyPanel>()->currencyDisplays = {display};
    return display;
}

// Seven steps on two shelves, the last one the largest.
Ref<_UIpopupFreeStar> Recipe(ui::Builder& build) {
    const auto place = AddShade(build, "free coins");
    auto popup = place.Add<_UIpopupFreeStar>();
    Popup::AddLight(place, {.mood = Popup::Mood::Win});
    const auto panel =
        place.Panel({.name = "panel", .picture = "ui/panel", .at = {0, 0}, .size = {1240, 720}});
    for (float y : {60.0f, -224.0f}) Popup::AddPlank(panel, {0, y}, {1160, 44});
    const auto packs = panel.Empty({.name = "packs"});
    // In the order of the steps, so there must be one place for each entry of rewardCounts. Cells
    // sit 142 above the middle of their plank: 202 - 60 on the upper shelf, -82 + 224 on the
    // lower. The last, larger one sits 8 higher.
    constexpr engine::Vec2 places[]{{-405, 202}, {-135, 202}, {135, 202}, {405, 202},
                                    {-370, -82}, {-80, -82},  {300, -74}};
    for (size_t i = 0; i < std::size(places); i++)
        packs.Make(FreeCoinAdReward, places[i]).Scaled(i == 6 ? 1.1f : 1);
    popup->coinPacks = packs;
    popup->coinsEffect = Coins;

    Popup::AddRibbon(panel, {.key = "free_coins", .width = 760, .hue = Hue::Orange});
    Popup::AddChick(panel, {.at = {-520, 356}, .size = 176, .face = Popup::Chick::Face::Happy});
    const auto close = Popup::AddCloseButton(panel);
    close.OnClick(popup, &_UIpopupFreeStar::ButtonCallback_OnExit);
    CloseOnBack(place, close);
    Popup::AddMainButton(panel, {.name = "watch",
                                 .key = "watch_ad",
                                 .at = {0, 4},
                                 .size = {680, 156},
                                 .icon = "icons/ad",
                                 .iconSize = {90, 90}})
        .OnClick(popup, &_UIpopupFreeStar::WatchAds);
    popup->currencyDisplayCoins = AddBalance(place);
    return popup;
}

} // namespace

const engine::Template<_UIpopupFreeStar> FreeStarPopup{"_UIpopupFreeStar", Recipe};

} // namespace ZVMatch3
