#pragma once

#include "board_text.h"

namespace ZVMatch3 {

// A board on which only actions run, in short steps. It notes which cells are hit, and when.
struct EffectBoard : TestBoard {
    static constexpr float StepTime = 0.005f;

    explicit EffectBoard(std::string_view text);

    template <class Action, class... Arguments>
    void Start(Arguments&&... arguments) {
        board.actionManager.Start<Action>(std::forward<Arguments>(arguments)...);
    }

    void Run(float seconds, float stepTime = StepTime);
    // To the end of all effects; answers how many seconds it took. A minute is too long.
    float RunToEnd(float stepTime = StepTime);

    // When each cell was hit, in such units: 0 at once, 0,3 twice, - never, # a hole.
    std::string HitTimes(float unit) const;
    std::string Hits() const { return HitTimes(100); }
    int LockedCells() const;

private:
    struct Witness;
};

} // namespace ZVMatch3
