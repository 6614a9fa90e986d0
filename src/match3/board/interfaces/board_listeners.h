#pragma once

#include <functional>

#include "core/player/match3_enums.h"

namespace ZVMatch3 {

class Chip;

// Who counts what happens on boards: events, quests, statistics. The floors above set their parts as the app
// starts; an empty one is nobody.
struct BoardListeners {
    std::function<void(const Chip&)> chipHit;          // before it is asked what it makes of it
    std::function<void(ChipType)> powerupCreated;      // by a match, a booster or a preview
    std::function<void(BoosterType)> startBoosterUsed; // or offered, and left at home
    std::function<void(PowerupType)> hammerUsed;       // it was spent
    std::function<void(PowerupType)> hammerActivated;  // it strikes
    std::function<void(bool isWin, int remainingMove)> levelFinished;
    std::function<void(int level)> levelPassed; // won for the first time, the player's next one is open
    std::function<void()> leavingBoard; // its scene is about to go, and what was still to be shown there

    static BoardListeners& Instance();
};

} // namespace ZVMatch3
