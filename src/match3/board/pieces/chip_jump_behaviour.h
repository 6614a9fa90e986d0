#pragma once

namespace ZVMatch3 {

class Chip;
class TransformView;
struct ChipJumpBehaviourSettings;

// The small jump by which power-ups and pickups show themselves, as a wave across the board in board time.
// Only the view moves, so nothing happens without one.
class ChipJumpBehaviour {
public:
    bool isActive = true;
    const ChipJumpBehaviourSettings* settings = nullptr; // none: this kind does not jump

    void Update(Chip& chip, float deltaTime);

private:
    enum class State { Start, Waiting, Delay, Jumping };
    void Show(TransformView& view, float progress) const;

    State state = State::Start;
    float time = 0;
    float phase = 0; // of the board's time, as it was when the wait began
    float repetition = 0;
    float ownDelay = 0; // until the wave arrives where the piece stands
};

} // namespace ZVMatch3
