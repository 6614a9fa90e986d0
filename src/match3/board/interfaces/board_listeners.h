#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/player/match3_enums.h"

namespace engine {
struct Sprite;
}

namespace ZVMatch3 {

class Chip;

// Who counts what happens on boards: events, quests, statistics. The floors above set their parts as the app
// starts; an empty one is nobody.
struct BoardListeners {
    std::function<void(const Chip&)> chipHit;          // before it is asked what it makes of it
    std::function<void(ChipType)> powerupCreated;      // by a match, a preview or a move left over
    std::function<void(BoosterType)> startBoosterUsed; // taken from the player's stock
    std::function<void(PowerupType)> hammerUsed;       // it was spent
    std::function<void(bool isWin, int remainingMove)> levelFinished;
    std::function<void(int level)> levelPassed; // won for the first time, the player's next one is open
    std::function<void()> leavingBoard; // its scene is about to go, and what was still to be shown there

    // Another kind of board may stand in for this one. Pop-ups then tell its goals: a picture, and how many
    // are missing. None: it doesn't. And who gives up leaves it; false if that can't be done now.
    struct OtherGoal {
        const engine::Sprite* picture = nullptr;
        int count = 0;
    };
    std::function<std::vector<OtherGoal>()> otherGoals;
    std::function<bool()> leaveOther;
    std::function<int(int playersLevel)> levelNumber = [](int level) { return level; }; // as it is shown
    std::string pieces = "pieces/{}"; // where their pictures lie, by colour

    static BoardListeners& Instance();
};

} // namespace ZVMatch3
