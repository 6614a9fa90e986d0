#pragma once

#include "engine/routine.h"

namespace ZVMatch3 {

class Chip;
class Match3Board;
class TransformView;
struct ChipJumpBehaviourSettings;

// The small jump by which power-ups and pickups show themselves, as a wave across the board in board time.
// Only the view moves, so nothing happens without one.
class ChipJumpBehaviour {
public:
    bool isActive = true;
    const ChipJumpBehaviourSettings* settings = nullptr; // none: this kind does not jump

    void Update(const Chip& chip, float stepTime);

private:
    struct Wave {
        float repetition = 0; // how often it has crossed the board
        float time = 0;       // since it set out
    };

    Wave WaveOn(const Match3Board& board) const;
    engine::Routine JumpAgainAndAgain(const Chip& chip);
    engine::Routine AwaitWave(const Chip& chip, float arrival);
    void Show(TransformView& view, float progress) const;

    engine::Routine jumps;
    float deltaTime = 0; // of this step
};

} // namespace ZVMatch3
