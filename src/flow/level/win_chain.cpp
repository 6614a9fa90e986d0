#include "core/player/player_data.h"
#include "core/sound/zv_sound_system.h"
#include "events/season/collector.h"
#include "events/season/streak_reward.h"
#include "flow/level/after_win.h"
#include "flow/level/level_scenes.h"
#include "flow/level/match3_game_main.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/interfaces/board_listeners.h"
#include "match3/view/screen/out_of_moves.h"
#include "rewards/credit.h"

// What follows a won level, step by step.

namespace ZVMatch3 {

using engine::Ref;

namespace {

void ReportEvery50Levels(int level) {
    if (level % 50 || level < 50 || level > 600) return;
    const std::string name = "unlock_level_" + std::to_string(level) + (level == 600 ? "_end" : "");
    game::ServiceReports::Get().Event(name, {{"status", "true"}});
}

} // namespace

// The board leaves, and with it what stands around it. The whole prize is the player's before an ad or a
// pop-up comes.
void Match3GameMain::OpenClearPopup() {
    if (isPartOfFlow) {
        game::Credit({{game::RewardType::CurrencyCoin, int(winScreenArguments->additionalCoins)}},
                     game::CollectorUtility::ApplyItemCount);
        game::LevelReports::Won(wonLevel, gameScreen->stageState->MovesRemaining(), startTime);
        ReportLevel44();
    }
    ZVSoundSystem::Stop();
    if (auto game = completeParams.game) {
        game->StartWinScreenBoardAnimation();
        game->SuspendGameSounds();
    }
    gameScreen->HideVisibleObjects();
    stageEnded(true);
    if (isPartOfFlow)
        game::ShowWin(Ref(this), int(winScreenArguments->CoinsWon()),
                      {this, &Match3GameMain::OpenClearPopup1});
}

// A row of wins counts during its season, and is saved with the win.
void Match3GameMain::DoGameResultProcess() { game::StreakReward::CountWin(); }

void Match3GameMain::OpenClearPopup1(Ref<game::PopupGameWin> popup) {
    const int level = game::PlayerData::Current().match3Data.level;
    // Again, as the pop-up opens: the reports count both.
    game::LevelReports::Won(wonLevel, gameScreen->stageState->MovesRemaining(), startTime);
    ReportEvery50Levels(level);
    if (const auto& passed = BoardListeners::Instance().levelPassed) passed(level);
    if (!popup) game::LoadHome();
}

} // namespace ZVMatch3
