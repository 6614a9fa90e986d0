/*
 * Plays the jump as a routine that Update resumes once per step. Each round waits until the wave
 * reaches the piece, waits out the delay, then moves the view along a curve. The wave is worked
 * out from the board's clock alone, so pieces keep in time without knowing each other.
 */
#include "match3/board/pieces/chip_jump_behaviour.h"

#include <cmath>

#include "core/basics/frame_time.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Routine;

void ChipJumpBehaviour::Update(const Chip& chip, float stepTime) {
    // The routine uses settings, view and cell unchecked, so it may only be resumed while all
    // three exist. Otherwise it pauses where it was.
    if (!isActive || !settings || !chip.View() || !chip.slot) return;
    // Set before Step, because the resumed routine reads it.
    deltaTime = stepTime;
    if (!jumps) jumps = JumpAgainAndAgain(chip);
    jumps.Step();
}

ChipJumpBehaviour::Wave ChipJumpBehaviour::WaveOn(const Match3Board& board) const {
    // With delay 1, duration 0.5, 0.1 per column and 9 columns, a cycle lasts 2.4; board time 5 is
    // then repetition 2, time 0.2.
    const float cycle = settings->delay + settings->duration + settings->delayPerX * float(board.size.x);
    // Keeps the division below from dividing by zero.
    if (cycle <= 0) return {};
    const float repetition = std::floor(board.currentTime / cycle);
    return {repetition, engine::Clamp(board.currentTime - repetition * cycle, 0, cycle)};
}

Routine ChipJumpBehaviour::JumpAgainAndAgain(const Chip& chip) {
    if (settings->useStartScale) chip.View()->SetJumpLocalScale(settings->startScale);
    chip.View()->SetLocalOffsetPosition(settings->startOffset);
    while (true) {
        float time = 0;
        if (settings->delay + settings->delayPerX > 0) {
            // Read anew each round, since the piece may have moved: x 3 at 0.1 gives 0.3.
            const float arrival = chip.View()->LocalPosition().x * settings->delayPerX;
            co_await AwaitWave(chip, arrival);
            time = WaveOn(chip.slot->game.board).time - arrival;
            for (; time < settings->delay; co_await NextFrame{}) time += deltaTime;
            // Taken from the board's clock again, so that overshoot of the frames doesn't add up.
            time = WaveOn(chip.slot->game.board).time - arrival - settings->delay;
        }
        do {
            time += deltaTime;
            Show(*chip.View(), Share(time, settings->duration));
            // The length is tested after the frame, so the last one shown lies past the duration.
            co_await NextFrame{};
        } while (time <= settings->duration);
    }
}

// One that has passed the piece already doesn't count: it waits for the next.
Routine ChipJumpBehaviour::AwaitWave(const Chip& chip, float arrival) {
    Wave before = WaveOn(chip.slot->game.board);
    while (true) {
        const Wave now = WaveOn(chip.slot->game.board);
        // With arrival 0.3, going from 0.2 to 0.32 starts the jump; starting at 0.4 waits for the
        // next repetition.
        const bool hadPassed = now.repetition == before.repetition && arrival < before.time;
        if (!hadPassed && now.time >= arrival) co_return;
        before = now;
        co_await NextFrame{};
    }
}

void ChipJumpBehaviour::Show(TransformView& view, float progress) const {
    const float p = settings->animationCurve.Eval(progress);
    const engine::Vec3 restingScale = settings->useStartScale ? settings->startScale : engine::Vec3(1);
    // Unclamped, so a curve that leaves 0 to 1 can overshoot both ends.
    view.SetLocalOffsetPosition(engine::LerpUnclamped(settings->startOffset, settings->offset, p));
    view.SetJumpLocalScale(engine::LerpUnclamped(restingScale, settings->scale, p));
    view.SetLocalRotationOffset(engine::AngleAxis(p * settings->rotationAngle, {0, 0, 1}));
}

} // namespace ZVMatch3
