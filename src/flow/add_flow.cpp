/*
 * Hands the pop-up system one template for each of eleven pop-up types, in a flat list of calls
 * that share no state here. A type that isn't tied to its template in such a call has none from
 * this list, so a new pop-up of the flow needs a line of its own as well as its header.
 */
#include "flow/add_flow.h"

#include "core/popups/popup_system.h"
#include "flow/lessons/popup_lite_tutorial.h"
#include "flow/level/popup_game_complete.h"
#include "flow/level/popup_game_giveup.h"
#include "flow/level/popup_game_out_of_moves.h"
#include "flow/level/popup_game_start.h"
#include "flow/level/popup_game_win.h"
#include "flow/level/popup_message.h"
#include "flow/settings/popup_quit_game.h"
#include "flow/settings/popup_rating.h"
#include "flow/settings/popup_select_jewel.h"
#include "flow/settings/popup_setting.h"

void game::AddFlow() {
    Popup::AddPopup(PopupType::PopupGameStart, GameStart);
    Popup::AddPopup(PopupType::PopupGiveup, GameGiveup);
    Popup::AddPopup(PopupType::PopupGameComplete, GameComplete);
    // The names differ here: the type speaks of losing, the template of running out of moves.
    Popup::AddPopup(PopupType::PopupGameLose, GameOutOfMoves);
    Popup::AddPopup(PopupType::PopupGameWin, GameWin);
    Popup::AddPopup(PopupType::PopupMessage, Message);
    Popup::AddPopup(PopupType::PopupLiteTutorial, PopupLiteTutorialTemplate);
    Popup::AddPopup(PopupType::PopupSetting, PopupSettingTemplate);
    Popup::AddPopup(PopupType::PopupQuitGame, PopupQuitGameTemplate);
    Popup::AddPopup(PopupType::PopupRating, PopupRatingTemplate);
    Popup::AddPopup(PopupType::PopupSelectJewel, PopupSelectJewelTemplate);
}
