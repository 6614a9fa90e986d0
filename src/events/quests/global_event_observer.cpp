/*
 * Passes what the boards and the purse report on to this object's own events, once Listen has put
 * a callback into each of their slots.
 */
#include "events/quests/global_event_observer.h"

#include "core/player/player_listeners.h"
#include "match3/board/interfaces/board_listeners.h"

namespace game {

void GlobalEventObserver::Listen() {
    auto& board = ZVMatch3::BoardListeners::Instance();
    board.startBoosterUsed = [this](ZVMatch3::BoosterType type) {
        UseHeadStartBoosterEvent(Match3::HeadStartBoosterType(type)); // the same numbers
    };
    // Whatever is not the power hammer is reported as the plain hammer.
    board.hammerUsed = [this](PowerupType type) {
        UseIngameBoosterEvent(type == PowerupType::PowerHammer ? Match3::BoosterType::M3PowerHammer
                                                               : Match3::BoosterType::M3Hammer);
    };
    board.powerupCreated = [this](ZVMatch3::ChipType type) { TriggerSpecialBombEvent(type); };
    board.levelFinished = [this](bool isWon, int movesLeft) { FinishLevelEvent(isWon, movesLeft); };
    PlayerListeners::Instance().gemsChanged = [this](int change) { ChangeGemEvent(change); };
}

} // namespace game
