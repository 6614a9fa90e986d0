#include "match3/board/pieces/chip_jump_behaviour.h"

#include <algorithm>

#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {

void ChipJumpBehaviour::Update(Chip& chip, float deltaTime) {
    TransformView* view = chip.View();
    if (!isActive || !settings || !view || !chip.slot) return;
    const Match3Board& board = chip.slot->game.board;

    // Where the wave stands on the board, and how often it has passed.
    const float cycle = settings->delay + settings->duration + settings->delayPerX * float(board.size.x);
    const float nowRepetition = cycle > 0 ? std::floor(board.currentTime / cycle) : 0;
    const float nowPhase = cycle > 0 ? engine::Clamp(board.currentTime - nowRepetition * cycle, 0, cycle) : 0;
    const auto beginCycle = [&] {
        time = 0;
        state = settings->delay + settings->delayPerX > 0 ? State::Waiting : State::Jumping;
        phase = nowPhase;
        repetition = nowRepetition;
        ownDelay = view->LocalPosition().x * settings->delayPerX;
    };

    if (state == State::Start) {
        if (settings->useStartScale) view->SetJumpLocalScale(settings->startScale);
        view->SetLocalOffsetPosition(settings->startOffset);
        beginCycle();
    }
    if (state == State::Jumping && time > settings->duration) beginCycle();
    if (state == State::Waiting) {
        const bool hasPassed = repetition == nowRepetition && ownDelay < phase;
        if (hasPassed || nowPhase < ownDelay) {
            phase = nowPhase;
            repetition = nowRepetition;
            return;
        }
        time = nowPhase - ownDelay;
        state = State::Delay;
    }
    if (state == State::Delay) {
        if (time < settings->delay) {
            time += deltaTime;
            return;
        }
        time = nowPhase - ownDelay - settings->delay;
        state = State::Jumping;
    }
    time += deltaTime;
    Show(*view, settings->duration == 0 ? 0 : engine::Clamp01(time / settings->duration));
}

void ChipJumpBehaviour::Show(TransformView& view, float progress) const {
    const float p = settings->animationCurve.Eval(progress);
    const engine::Vec3 restingScale = settings->useStartScale ? settings->startScale : engine::Vec3(1);
    view.SetLocalOffsetPosition(engine::LerpUnclamped(settings->startOffset, settings->offset, p));
    view.SetJumpLocalScale(engine::LerpUnclamped(restingScale, settings->scale, p));
    view.SetLocalRotationOffset(engine::AngleAxis(p * settings->rotationAngle, {0, 0, 1}));
}

} // namespace ZVMatch3
