/*
 * Takes a stage from running out of moves either back into play or to its loss. OfferMoves opens a
 * pop-up whose accept event hands the moves to GoOnWith and whose deny event leads to LoseStage.
 * LoseStage ends the game, counts and reports the loss, and goes on to the pre-game pop-up.
 * Whether the live flow is playing decides on the life taken and on that pop-up. The counts, and
 * the flags for events sent once, are kept in PlayerData.
 */
#include "match3/view/screen/out_of_moves.h"

#include <any>

#include "core/basics/date_time_utility.h"
#include "core/inventory/energy_manager.h"
#include "core/player/player_data.h"
#include "core/popups/popup_system.h"
#include "core/sound/audio_manager.h"
#include "core/sound/scene_music.h"
#include "core/sound/zv_sound_system.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/interfaces/board_listeners.h"
#include "match3/view/screen/game_screen.h"
#include "services/ads/reported_ads.h"
#include "services/reports/level_reports.h"

namespace ZVMatch3 {
namespace {

using game::PlayerData;
namespace Reports = game::AppEventTracker;

// Sums over all games of the stage, so the offer depends on the whole stage and not on the current
// board alone.
int TimesBoughtMoves(const StageState& stage) {
    int times = 0;
    for (const auto& progress : stage.gameProgressList)
        if (progress->game) times += progress->game->TimesBoughtMoves();
    return times;
}

void ReportStatus(const std::string& event) {
    game::ServiceReports::Get().Event(event, {{"status", "true"}});
}

// The stage that runs goes on. Moves that were paid for too late for one come with the next.
void GoOnWith(int moves) {
    const auto screen = GameScreen::Main();
    if (!screen || !screen->stageState->runnerEnumerator) {
        PlayerData::Current().boughtMoves += moves;
        return;
    }
    screen->stageState->CurrentGame()->ContinueGameAfterOffer(moves);
    PlayMusicOf(game::MusicScene::Level);
    screen->ShowAddedMoves();
    screen->UpdateMovesCount();
}

} // namespace

bool IsOfLiveFlow(const GameScreen& screen) {
    const auto& listener = screen.initParams.listener;
    // No listener counts as the live flow. With one, the cast gives null for other types than
    // GameStarter, and the result is compared with the screen's own starter.
    return !listener || dynamic_cast<GameStarter*>(listener.Get()) == screen.gameStarter.Get();
}

bool CostsLife(const GameScreen& screen) {
    if (!IsOfLiveFlow(screen)) return !EnergyManager::Instance().IsFreeEnergy();
    return PlayerData::Current().stamina.GetInfinityRemainingTime() < 1;
}

void CountLoss(PlayerData& player) {
    player.tempData.loseLevelCount++;
    if (player.tempData.loseLevelCount == 25) Reports::PushEventLoseLevelCount_Gequa25();
    player.countgameover++;
    // The flag is needed because the comparison stays true for each later loss.
    if (player.countgameover > 40 && !player.tempData.push_40_times_gameover) {
        player.tempData.push_40_times_gameover = true;
        ReportStatus("40_times_Gameover");
    }
    const int level = player.match3Data.level;
    // Level 50 belongs to the first event, 51 to 99 to the second, and from 100 on neither is
    // sent.
    if (level <= 50)
        ReportStatus("game_over_50");
    else if (level <= 99)
        ReportStatus("game_over_50_100");
}

void OfferMoves(GameScreen& screen) {
    ZVSoundSystem::Stop();
    game::AudioManager::Play_SFX(game::AudioClipId::GameFail);
    const auto game = screen.stageState->CurrentGame();
    const auto popup = Popup::Open(game::PopupType::PopupGameLose, {.closesOutside = false});
    auto* question = popup ? dynamic_cast<OutOfMovesOffer*>(popup.Get()) : nullptr;
    if (!question || !game) return LoseStage(screen);

    // Holds no screen: GoOnWith asks for the main one when the answer comes. any_cast throws
    // unless the value is exactly an int.
    popup->acceptEvent = [](const std::any& moves) { GoOnWith(std::any_cast<int>(moves)); };
    popup->denyEvent = {&screen, [](GameScreen& me) { LoseStage(me); }};
    question->Init(BuyMovesPricesConfig::Instance()->GetOffer(TimesBoughtMoves(*screen.stageState)), game,
                   screen.stageState->goals);
}

void LoseStage(GameScreen& screen) {
    PlayerData& player = PlayerData::Current();
    // Read before the game is ended, so that the report gets the moves left at the moment of the
    // loss.
    const int movesLeft = screen.stageState->MovesRemaining();
    const bool isOfLiveFlow = IsOfLiveFlow(screen);

    screen.EndCurrentGame();
    if (isOfLiveFlow) player.AddStamina(-1);
    CountLoss(player);
    game::LevelReports::Lost(game::LevelReports::Button::_continue, movesLeft,
                             screen.gameStarter ? screen.gameStarter->startTime : 0);
    if (const auto& finished = BoardListeners::Instance().levelFinished) finished(false, 0);

    // Captures the answer and not the screen, as it may be called only after an ad.
    const auto openPreGame = [isOfLiveFlow] {
        if (isOfLiveFlow) Popup::Open(game::PopupType::PopupGameStart, {.closesOutside = false});
    };
    const auto ads = game::AdvertisementManager::Instance();
    if (!ads || !ads->ShouldShowInterAdOnWin()) return openPreGame();
    game::ShowInterstitialAd("give_up", openPreGame, game::AdCount::BeginsAnew);
}

void ReportLevel44() {
    PlayerData& player = PlayerData::Current();
    // Higher levels pass too, so a player first seen here at level 50 is still reported, once.
    if (player.match3Data.level < 44 || player.tempData.push_level_gequal44_event) return;
    player.tempData.push_level_gequal44_event = true;
    Reports::PushEventLevelUnlock_Gequal44();
}

} // namespace ZVMatch3
