/*
 * Ties the pop-up types of the level flow to the templates that build them. Code such as
 * OpenGameWin and PassConnectionGate opens them by type alone, so this has to run before the first
 * of those calls.
 */
#include "flow/level/level_popups.h"

#include "core/popups/popup_system.h"
#include "flow/level/popup_game_complete.h"
#include "flow/level/popup_game_giveup.h"
#include "flow/level/popup_game_out_of_moves.h"
#include "flow/level/popup_game_start.h"
#include "flow/level/popup_game_win.h"
#include "flow/level/popup_message.h"

void game::AddLevelFlowPopups() {
    Popup::AddPopup(PopupType::PopupGameStart, GameStart);
    Popup::AddPopup(PopupType::PopupGiveup, GameGiveup);
    Popup::AddPopup(PopupType::PopupGameComplete, GameComplete);
    Popup::AddPopup(PopupType::PopupGameLose, GameOutOfMoves);
    Popup::AddPopup(PopupType::PopupGameWin, GameWin);
    Popup::AddPopup(PopupType::PopupMessage, Message);
}
