#include "flow/level/popup_game_out_of_moves.h"

#include "core/basics/date_time_utility.h"
#include "core/player/model.h"
#include "core/popups/popup_system.h"
#include "core/scenes/zv_util.h"
#include "core/sound/audio_manager.h"
#include "flow/level/app_temp_data.h"
#include "flow/level/level_reports.h"
#include "rewards/give_rewards.h"
#include "services/ads/advertisement_manager.h"

namespace game {

void PopupGameOutOfMoves::Init(const ZVMatch3::BuyMovesPricesConfig::OfferConfig&,
                               engine::Ref<ZVMatch3::Match3Game>, const ZVMatch3::MultiLevelGoals& goals) {
    goalsPool.Clear();
    for (const auto& goal : goals.allGoals) {
        if (goal->IsComplete()) continue;
        const auto widget = goalsPool.Next();
        widget->Init(*goal);
        widget->UpdateCollectedCount();
    }
    goalsPool.HideNotUsed();
}

void PopupGameOutOfMoves::Show() {
    AnimateShow();
    const bool isForAd =
        AppTempData::Instance().watch_ads_reward_3moves_count < AppTempData::watch_ads_reward_3moves_limit;
    ZVUtil::SetActive(look.continueAds, isForAd); // it has been used too often in this run:
    ZVUtil::SetActive(look.continueGemReplacement, !isForAd);
}

void PopupGameOutOfMoves::Close(bool forceDestroying) {
    if (forceDestroying && !std::exchange(isAnswered, true))
        postAnimateHideEvent = [denied = denyEvent] { denied({}); };
    AnimateClose(forceDestroying);
}

void PopupGameOutOfMoves::Continue(int moves) {
    if (std::exchange(isAnswered, true)) return;
    acceptEvent(moves);
    CloseInternal();
}

void PopupGameOutOfMoves::ContinueWithGem() {
    if (!canClose || isAnswered) return;
    PlayerData& player = PlayerData::Current();
    if (player.gemCount < Price) {
        Popup::PopupSystem::GetOpenBuilder()
            .SetType(PopupType::PopupGemStore)
            .SetCurrentPopupBehaviour(Popup::CurrentPopupBehaviour::HideTemporary)
            .Open();
        return;
    }
    player.AddGem(-Price);
    player.nextDiscountOutOfMoveTime = (DateTimeUtility::GetNow() + TimeSpan::FromDays(1)).Text();
    Model::Instance().Save();
    Continue(5);
}

void PopupGameOutOfMoves::ContinueWithAds() {
    if (!canClose || isAnswered) return;
    constexpr const char* Position = "outofmove_+3";
    AdvertisementManager::Instance()->ShowRewardedAd(
        [me = engine::Ref(this)] {
            AppTempData::Instance().watch_ads_reward_3moves_count++;
            LevelReports::MoreMovesForAd(Position);
            if (me) me->Continue(4);
        },
        [] { AppEventTracker::LogEventRewardAd(Position, false); });
}

void PopupGameOutOfMoves::PurchaseGemSucessful() {
    AudioManager::Play_SFX(AudioClipId::Purchased);
    GiveRewards({{RewardType::CurrencyGem, 100},
                 {RewardType::IngameBoosterM3Hammer, 5},
                 {RewardType::IngameBoosterM3PowerHammer, 5}},
                {.fly = false, .closed = {this, &PopupGameOutOfMoves::Continue, 5}});
}

// ---------------------------------------------------------------- how it looks

namespace {

engine::Ref<PopupGameOutOfMoves> Recipe(engine::ui::Builder& build) {
    auto place = build.Empty({.name = "out of moves", .anchor = engine::ui::Fill});
    const OutOfMovesLook look = AddOutOfMovesLook(place, false); // there is no store to buy the pack in
    auto popup = place.Add<PopupGameOutOfMoves>(look);
    popup->goalsPool.parent = look.goals;
    popup->goalsPool.prefab = ZVMatch3::GoalWidget;
    look.continueGem->onClick += {popup, &PopupGameOutOfMoves::ContinueWithGem};
    look.continueGemReplacement->onClick += {popup, &PopupGameOutOfMoves::ContinueWithGem};
    look.continueAds->onClick += {popup, &PopupGameOutOfMoves::ContinueWithAds};
    look.close->onClick += {popup, &PopupGameOutOfMoves::PressClose};
    return popup;
}

} // namespace

const engine::Template<PopupGameOutOfMoves> GameOutOfMoves{"PopupGameOutOfMoves", Recipe};

} // namespace game
