#pragma once

#include <vector>

#include "classic/play/game_main.h"

namespace classic {

// How a level ends. A win turns the moves that are left into bombs and coins; who has run out of moves may
// buy some more.
class LevelResult : public engine::Component {
public:
    static constexpr int CoinsOfWin = 200, CoinsOfMove = 5;

    int currentBonusCoin = 0;
    int remainMoveCount = 0; // as the bonus phase began
    GameFailResultReason failReason = GameFailResultReason::None;
    bool isFestivalPlaying = false;

    void ResultGameWin();
    void ResultGameLose(GameFailResultReason reason);
    void SkipFestival();
    void AddBonusCoin(int add); // one has landed
    void DoGameContinue();      // bought moves have come
    void Continue();            // the same without the music
    void PrepareForLevel();     // makes the coins, counts levels
    void ShowStartMessage();    // GameMain goes on at OnMessageStartCompleted
};

} // namespace classic
