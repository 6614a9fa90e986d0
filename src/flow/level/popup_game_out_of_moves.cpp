/*
 * Offers more moves when a board has run out, for gems, an ad or a purchase. Whatever is chosen
 * ends in Continue, which reports the moves through acceptEvent and closes; a final close without
 * an answer calls denyEvent once the pop-up is hidden. isAnswered keeps the two apart, so one
 * offer isn't both accepted and declined. Init or Started fills in the goals that are still open,
 * and Refresh picks the buttons and prices.
 */
#include "flow/level/popup_game_out_of_moves.h"

#include "core/basics/date_time_utility.h"
#include "core/player/model.h"
#include "core/popups/popup_system.h"
#include "core/scenes/zv_util.h"
#include "flow/level/app_temp_data.h"
#include "match3/board/interfaces/board_listeners.h"
#include "match3/view/screen/game_screen.h"
#include "rewards/credit.h"
#include "services/ads/advertisement_manager.h"
#include "services/reports/level_reports.h"
#include "shop/store/popup_gem_store.h"
#include "shop/store/sales.h"
#include "shop/store/senior_member_manager.h"

namespace game {

void PopupGameOutOfMoves::Init(const ZVMatch3::BuyMovesPricesConfig::OfferConfig&,
                               engine::Ref<ZVMatch3::Match3Game>, const ZVMatch3::MultiLevelGoals& goals) {
    for (const auto& goal : goals.allGoals) {
        if (goal->IsComplete()) continue;
        const auto widget = goalsPool.Next();
        widget->Init(*goal);
        widget->UpdateCollectedCount();
    }
}

// Another board that has run out of moves has no widgets of its own here.
void PopupGameOutOfMoves::Started() {
    const auto& otherGoals = ZVMatch3::BoardListeners::Instance().otherGoals;
    if (!otherGoals) return;
    const auto goals = otherGoals();
    // No goals from the other board leaves the widgets from Init in place.
    if (goals.empty()) return;
    goalsPool.Clear();
    for (const auto& [picture, count] : goals) {
        if (count <= 0) continue;
        const auto widget = goalsPool.Next();
        widget->genericChipImage->sprite = picture;
        widget->collectedCount->SetNumber(count);
        // The finished goals were skipped above, so none of these needs a tick.
        ZVUtil::Hide(widget->completeTickMark);
    }
    // The pool may hold more widgets than were taken since Clear; the rest mustn't show old goals.
    goalsPool.HideNotUsed();
}

void PopupGameOutOfMoves::Refresh() {
    // An ad brings moves only so often in a run.
    const bool isForAd =
        AppTempData::Instance().watch_ads_reward_3moves_count < AppTempData::watch_ads_reward_3moves_limit;
    ZVUtil::SetActive(look.continueAds, isForAd);
    ZVUtil::SetActive(look.continueGemReplacement, !isForAd);
    // One answer sets the tag and both prices, so exactly one price is seen. ContinueWithGem asks
    // the same question again when pressed.
    const bool isCheaper = SeniorMemberManager::Instance().isDiscountOutOfMoveReady();
    ZVUtil::SetActive(look.discountTag, isCheaper);
    ZVUtil::SetActive(look.discountPrice, isCheaper);
    ZVUtil::SetActive(look.originalPrice, !isCheaper);
    look.textPrice->SetText(IAPManager::Instance()->GetPrice(productId));
}

void PopupGameOutOfMoves::Close(bool forceDestroying) {
    // A close that doesn't destroy the pop-up is no refusal: the offer can still be answered
    // later.
    if (forceDestroying && !isAnswered) {
        isAnswered = true;
        // denyEvent is copied into the callback, which runs after the hiding and so doesn't depend
        // on this pop-up.
        postAnimateHideEvent = [denied = denyEvent] { denied({}); };
    }
    AnimateClose(forceDestroying);
}

void PopupGameOutOfMoves::PressClose() {
    CloseInternal();
    // In the live flow another try is offered next: no flash of light between the two.
    const auto screen = ZVMatch3::GameScreen::Main();
    if (postAnimateHideEvent && (!screen || ZVMatch3::IsOfLiveFlow(*screen)))
        Popup::PopupSystem::Instance()->ForceBackgroundEffectActive(true);
}

void PopupGameOutOfMoves::Continue(int moves) {
    // Set before closing; otherwise Close would take it for a refusal and call denyEvent as well.
    isAnswered = true;
    acceptEvent(moves);
    CloseInternal();
}

void PopupGameOutOfMoves::ContinueFor(int gems, const std::function<void()>& also) {
    // Keeps a second press from paying again, and gems from being spent while a purchase is
    // awaited.
    if (!CanClose() || isAnswered) return;
    // With too few gems the store opens and the offer stays unanswered, so the player can come
    // back to it.
    if (PlayerData::Current().gemCount < gems)
        return OpenGemStore(Popup::CurrentPopupBehaviour::HideTemporary);
    // A negative amount takes the gems away. The payment comes before the moves are handed out.
    Credit({{RewardType::CurrencyGem, -gems}}, also);
    Continue(5);
}

void PopupGameOutOfMoves::ContinueWithGem() {
    // The price is chosen at the moment of the press, not when the pop-up was opened.
    ContinueFor(SeniorMemberManager::Instance().isDiscountOutOfMoveReady() ? MembersPrice : Price, [] {
        PlayerData::Current().nextDiscountOutOfMoveTime = DateTimeUtility::GetNow().AddDays(1).Text();
    });
}

void PopupGameOutOfMoves::ContinueWithGem_Replacement() { ContinueFor(Price); }

void PopupGameOutOfMoves::ContinueWithAds() {
    if (!CanClose() || isAnswered) return;
    constexpr const char* position = "outofmove_+3";
    AdvertisementManager::Instance()->ShowRewardedAd(
        [me = engine::Ref(this)] {
            AppTempData::Instance().watch_ads_reward_3moves_count++;
            LevelReports::MoreMovesForAd(position);
            if (me) me->Continue(4);
        },
        [] { AppEventTracker::LogEventRewardAd(position, false); });
}

// The moves come with what is being paid for: nobody may decline them meanwhile.
bool PopupGameOutOfMoves::CanClose() const {
    // Once answered it may close even while the purchase is still awaited, which Continue needs
    // when the bought moves arrive.
    return isAnswered || (canClose && !IAPManager::Instance()->IsAwaited(productId));
}

// Its moves come whatever has become of this offer: to the one that is open by then, else to the board.
// A level that has begun meanwhile may have them already.
void PopupGameOutOfMoves::PurchaseButtonClick() {
    // Copies acceptEvent instead of holding this pop-up, which may be gone when the store reports
    // back.
    const auto bring = [bought = acceptEvent] {
        // Taken and set to 0 in one step: with 5 bought moves the first call gets 5 and a later
        // one 0, so they aren't handed out twice.
        const int moves = std::exchange(PlayerData::Current().boughtMoves, 0);
        const auto offer = engine::Find<PopupGameOutOfMoves>(true);
        if (moves > 0 && offer)
            offer->Continue(moves);
        else if (moves > 0)
            bought(moves);
        // Saves the emptied count as well, so that moves already handed out don't return with the
        // next start.
        Model::Instance().Save();
    };
    Sell(productId, "out_of_moves_rescure", {.fly = false, .closed = bring});
}

// ---- how it looks

namespace {

engine::Ref<PopupGameOutOfMoves> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "out of moves", .anchor = engine::ui::Fill});
    const OutOfMovesLook look = AddOutOfMovesLook(place);
    auto popup = place.Add<PopupGameOutOfMoves>(look);
    // Parent and prefab must be set before Init or Started takes the first widget from the pool.
    popup->goalsPool.parent = look.goals;
    popup->goalsPool.prefab = ZVMatch3::GoalWidget;
    look.continueGem->onClick += {popup, &PopupGameOutOfMoves::ContinueWithGem};
    look.continueGemReplacement->onClick += {popup, &PopupGameOutOfMoves::ContinueWithGem_Replacement};
    look.continueAds->onClick += {popup, &PopupGameOutOfMoves::ContinueWithAds};
    look.buyPack->onClick += {popup, &PopupGameOutOfMoves::PurchaseButtonClick};
    look.close->onClick += {popup, &PopupGameOutOfMoves::PressClose};
    return popup;
}

} // namespace

const engine::Template<PopupGameOutOfMoves> GameOutOfMoves{"PopupGameOutOfMoves", Recipe};

} // namespace game
