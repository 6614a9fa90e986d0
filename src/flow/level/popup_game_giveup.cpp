/*
 * Lets the player leave a running level, to begin it again or to go home. Both buttons go through
 * GiveUp, which stops the board, locks the pop-up and takes the price; then one loads the board
 * and the other goes home. Match3GameMain uses the two free functions for a player who has left by
 * another way.
 */
#include "flow/level/popup_game_giveup.h"

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"
#include "core/popups/popup_system.h"
#include "flow/level/level_scenes.h"
#include "flow/level/match3_game_main.h"
#include "flow/looks/question_look.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/interfaces/board_listeners.h"
#include "services/ads/reported_ads.h"
#include "services/remote/remote_config.h"
#include "services/reports/level_reports.h"
#include "shop/store/popup_stamina_store.h"

namespace game {

void PayForGivingUp() {
    PlayerData& player = PlayerData::Current();
    player.AddStamina(-1);
    player.WinStreakCount = 0;
    player.tempData.loseLevelCount++;
    // Equality, not "at least", so the event is sent as the count reaches 25 and not again at 26.
    if (player.tempData.loseLevelCount == 25) AppEventTracker::PushEventLoseLevelCount_Gequa25();
    engine::Call(ZVMatch3::BoardListeners::Instance().levelFinished, false, 0);
}

void GoHomeAfterGivingUp() {
    const auto ads = AdvertisementManager::Instance();
    // With showadsall at 0 the ad is asked for whether or not one is due; otherwise only when it
    // is due.
    if (AdvertisementRemoteConfigHandler::Instance().showadsall != 0 && !ads->ShouldShowInterAdOnWin())
        return LoadHome();
    ShowInterstitialAd("give_up", LoadHome);
}

namespace {

// It must neither be won nor lost behind the pop-up. False if it is by now.
bool StopBoard() {
    const auto screen = ZVMatch3::GameScreen::Main();
    // Without a game screen another kind of board may be running, and its listener says whether it
    // could be left. With no listener there is nothing to give up.
    if (!screen) {
        const auto& leaveOther = ZVMatch3::BoardListeners::Instance().leaveOther;
        return leaveOther && leaveOther();
    }
    if (!screen->IsPlaying()) return false;
    const auto board = screen->stageState->CurrentGame();
    board->QuitGame();
    board->SuspendGame();
    return true;
}

} // namespace

bool PopupGameGiveup::GiveUp() {
    // A board that is already decided costs nothing: the pop-up just closes.
    if (!StopBoard()) {
        CloseInternal();
        return false;
    }
    // Both buttons check canClose, so a second press can't pay twice or load a second scene.
    canClose = false;
    canvasGroup->blocksTouches = false;
    acceptEvent({});
    PayForGivingUp();
    return true;
}

void PopupGameGiveup::PressConfirm() {
    if (!canClose) return;
    // Asked before GiveUp, so that without a life the board isn't stopped and nothing is paid.
    if (!PlayerData::Current().stamina.Available()) return OpenStaminaStore();
    if (!GiveUp()) return;
    const auto main = ZVMatch3::Match3GameMain::Instance();
    // Reported before LoadBoard, while the main that holds startTime is still there.
    LevelReports::Started(LevelReports::Button::NONE, main ? main->startTime : 0);
    LoadBoard();
}

void PopupGameGiveup::PressBrightnest() {
    if (canClose && GiveUp()) GoHomeAfterGivingUp();
}

namespace {

engine::Ref<PopupGameGiveup> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "give up", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupGameGiveup>();
    // A copy, so the changed wording for free lives doesn't stay in GiveUpQuestion.
    QuestionSettings question = GiveUpQuestion;
    if (PlayerData::Current().stamina.GetInfinityRemainingTime() > 0) { // it costs nothing
        question.question = "leave_level_question";
        question.price.clear();
    }
    const QuestionLook look = AddQuestionLook(place, question);
    // Despite its name, `stay` begins the level again; `close` is the one that returns to the
    // board.
    look.stay->onClick += {popup, &PopupGameGiveup::PressConfirm};
    look.leave->onClick += {popup, &PopupGameGiveup::PressBrightnest};
    look.close->onClick += {popup, &PopupGameGiveup::PressClose};
    return popup;
}

} // namespace

const engine::Template<PopupGameGiveup> GameGiveup{"PopupGameGiveup", Recipe};

} // namespace game
