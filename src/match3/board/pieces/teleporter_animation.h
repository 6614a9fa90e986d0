#pragma once

#include <array>

#include "match3/board/int_vector2.h"
#include "match3/board/interfaces/match3_particles.h"
#include "match3/board/interfaces/piece_views.h"
#include "match3/board/pieces/chip_physics.h"

namespace ZVMatch3 {

// The way of a piece through a portal: into one pipe and out of the other. A rule, which works without pipes.
class TeleporterAnimation {
public:
    struct MoveParams {
        Match3Game* game = nullptr;
        SlotComponent* chip = nullptr;
        float initialSpeed = 0;
        engine::Ref<PipeView> entrancePipe;
        IntVector2 positionToMoveFrom, directionToMoveFrom;
        engine::Ref<PipeView> exitPipe;
        IntVector2 positionToMoveTo, directionToMoveTo;
        int64_t currentFrameIndex = 0;
        float currentTime = 0;
    };
    struct LinearMove {
        engine::Vec3 startPosition{0}, endPosition{0};
        bool isStarted = false;
        bool resetVisuallyWhenStart = false;
        engine::Ref<PipeView> pipe;
        bool isEntrance = false;
    };

    MoveParams mp;
    std::array<LinearMove, 2> moves;
    int activeMoveIndex = 2; // 2 when it is not under way
    engine::Vec3 currentPosition{0};
    float currentSpeed = 0; // units a second
    // Of the last movement. A new piece has not moved in the step before.
    float lastMoveTime = -2;
    int64_t lastMoveFrame = -2;

    bool IsActive() const { return activeMoveIndex < int(moves.size()); }
    void StartMove(const MoveParams& moveParams);
    MotionUpdateResult OnUpdate(const MotionUpdateParams& updateParams);

private:
    void Enter(LinearMove& move);
    void Leave(const LinearMove& move) const;
    void ShowInside(const LinearMove& move) const; // squeezed
    void ShowOutside() const;
    template <class Call>
    void ForEachView(const Call& call) const; // of the piece, and of what falls with it
    void PlayParticles(const PipeView& pipe, PositionType type) const;
};

} // namespace ZVMatch3
