#pragma once

#include <functional>

#include "core/basics/singletons.h"
#include "core/player/match3_enums.h"
#include "engine/callback.h"

namespace game {

// What players do in levels and rooms, for the daily quests. It counts nothing itself.
//
//     GlobalEventObserver::Instance().DecorUnlockEvent();
struct GlobalEventObserver : Singleton<GlobalEventObserver> {
    engine::Event<Match3::HeadStartBoosterType> UseHeadStartBoosterEvent; // taken into a level
    engine::Event<Match3::BoosterType> UseIngameBoosterEvent;
    engine::Event<ZVMatch3::ChipType> TriggerSpecialBombEvent; // the board made that power-up
    engine::Event<bool, int> FinishLevelEvent;                 // whether it was won, and the moves left
    engine::Event<int> ChangeGemEvent;                         // below 0: spent
    engine::Event<> DecorUnlockEvent;                          // something for a room was bought

    std::function<int()> furnitureLeft; // how many things can still be bought; set by the home

    // From now on it hears the boards and the player's purse.
    void Listen();
};

} // namespace game
