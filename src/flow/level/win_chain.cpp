#include <array>

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"
#include "core/popups/popup_system.h"
#include "core/sound/audio_manager.h"
#include "core/sound/zv_sound_system.h"
#include "events/season/collector.h"
#include "events/season/streak_reward.h"
#include "flow/level/level_scenes.h"
#include "flow/level/match3_game_main.h"
#include "flow/level/popup_game_win.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/interfaces/board_listeners.h"
#include "match3/view/screen/out_of_moves.h"
#include "rewards/credit.h"
#include "rewards/features.h"
#include "services/ads/advertisement_manager.h"
#include "services/remote/remote_config.h"
#include "services/reports/level_reports.h"

// What follows a won level, step by step.

namespace ZVMatch3 {

using engine::Ref;
using game::AppEventTracker::LogEventInterstitialAd;

namespace {

void ReportMilestone(int level) {
    if (level % 50 || level < 50 || level > 600) return;
    const std::string name = "unlock_level_" + std::to_string(level) + (level == 600 ? "_end" : "");
    game::ServiceReports::Get().Event(name, {{"status", "true"}});
}

} // namespace

// The board leaves, and with it what stands around it. The whole prize is the player's before an ad or a
// pop-up comes.
void Match3GameMain::OpenClearPopup() {
    const int movesLeft = gameScreen->stageState->MovesRemaining();
    if (isPartOfFlow) {
        game::Credit(
            {{game::RewardType::CurrencyCoin, static_cast<int>(winScreenArguments->additionalCoins)}},
            [this] {
                game::CollectorUtility::ApplyItemCount();
                DoGameResultProcess();
            });
        game::LevelReports::Won(movesLeft, game::DateTimeUtility::ToLocal({startTime}));
        ReportLevelMilestone();
    }
    ZVSoundSystem::Stop();
    if (const auto game = completeParams.game) {
        game->StartWinScreenBoardAnimation();
        game->SuspendGameSounds();
    }
    gameScreen->HideVisibleObjects();
    stageEnded(true);
    if (isPartOfFlow) HandleGameWin();
}

void Match3GameMain::HandleGameWin() {
    const auto next = [me = Ref(this)] {
        if (me) me->ShowPopupPiggyBank();
    };
    auto ads = game::AdvertisementManager::Instance();
    if (!game::AdvertisementRemoteConfigHandler::Instance().showAdsBeforeShowWin ||
        !ads->ShouldShowInterAdOnWin())
        return next();
    ads->ShowInterstitialAd(
        next,
        [ads] {
            if (ads) ads->lastLevelShowAd = game::PlayerData::Current().match3Data.level;
            LogEventInterstitialAd("win", true);
        },
        [] { LogEventInterstitialAd("win", false); });
}

void Match3GameMain::ShowPopupPiggyBank() {
    auto pig =
        game::Features(game::Feature::PiggyBank).Available()
            ? Popup::PopupSystem::GetOpenBuilder().SetType(game::PopupType::PopupPiggyBankCollect).Open()
            : Ref<Popup::PopupBase>();
    if (!pig) return ShowPopupWin();
    game::AudioManager::Play_SFX(game::AudioClipId::PiggyBankCollect);
    pig->postAnimateHideEvent = {this, &Match3GameMain::ShowPopupWin};
}

void Match3GameMain::ShowPopupWin() {
    game::AudioManager::Play_SFX(game::AudioClipId::GameWin);
    auto popup = Popup::PopupSystem::GetOpenBuilder()
                     .SetType(game::PopupType::PopupGameWin)
                     .SetBackBlockerEvent({})
                     .Open<game::PopupGameWin>();
    if (popup) {
        Popup::PopupSystem::Instance()->SetBackBlockerPressedEventOfCurrentPopup(
            {popup, &game::PopupGameWin::OnPressContinue});
        popup->SetBonusCoin(static_cast<int>(winScreenArguments->CoinsWon()));
    }
    OpenClearPopup1();
    if (!popup) game::LoadHome();
}

// A row of wins counts during its season, and is saved with the win.
void Match3GameMain::DoGameResultProcess() { game::StreakReward::CountWin(); }

void Match3GameMain::OpenClearPopup1() {
    const int level = game::PlayerData::Current().match3Data.level;
    game::LevelReports::Won(gameScreen->stageState->MovesRemaining(),
                            game::DateTimeUtility::ToLocal({startTime}));
    ReportMilestone(level);
    if (const auto& passed = BoardListeners::Instance().levelPassed) passed(level);
}

} // namespace ZVMatch3
