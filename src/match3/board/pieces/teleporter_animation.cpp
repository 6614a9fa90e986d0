/*
 * Leads a piece through a portal in two straight halves, out of the old cell and into the new one.
 * StartMove lays out both; OnUpdate enters a half on its first step, moves along it and goes on to
 * the next at its end. After the second half the views get their normal look back. Views are found
 * through the slot of the piece, so it must be in one while this runs.
 */
#include "match3/board/pieces/teleporter_animation.h"

#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {

template <class Call>
void TeleporterAnimation::ForEachView(const Call& call) const {
    // The piece itself is included whatever it answers; other components of its slot only if
    // gravity moves them. Those without a view are passed over.
    for (const SlotComponent* component : mp.chip->slot->Components())
        if (component->View() && (component == mp.chip || component->Answers().isMovedByGravity))
            call(*component->View());
}

void TeleporterAnimation::StartMove(const MoveParams& moveParams) {
    mp = moveParams;
    lastMoveFrame = mp.currentFrameIndex;
    lastMoveTime = mp.currentTime;
    currentSpeed = mp.initialSpeed;
    activeMoveIndex = 0;
    const Match3Game& game = *mp.game;
    // Each half is one cell long and reaches outside its cell. With direction (0, -1), leaving (2,
    // 0) leads to (2, -1), and arriving at (5, 8) begins at (5, 9). Fresh entries also clear
    // isStarted, so a repeated use enters both halves again.
    moves = {{{.startPosition = game.LocalPositionOfCenter(mp.positionToMoveFrom),
               .endPosition = game.LocalPositionOfCenter(mp.positionToMoveFrom + mp.directionToMoveFrom),
               .pipe = mp.entrancePipe,
               .isEntrance = true},
              {.startPosition = game.LocalPositionOfCenter(mp.positionToMoveTo - mp.directionToMoveTo),
               .endPosition = game.LocalPositionOfCenter(mp.positionToMoveTo),
               .resetVisuallyWhenStart = true,
               .pipe = mp.exitPipe}}};
}

MotionUpdateResult TeleporterAnimation::OnUpdate(const MotionUpdateParams& updateParams) {
    if (!IsActive()) return {};
    const Match3Game& game = *mp.game;
    const PipeSettings& settings = game.Settings().pipeSettings;
    lastMoveTime = game.board.currentTime;
    lastMoveFrame = game.board.currentFrameIndex;
    LinearMove& move = moves[activeMoveIndex];
    if (!move.isStarted) Enter(move);

    if (updateParams.udpateIteration == 0) currentSpeed += updateParams.deltaTime * settings.gravity;
    // Clamped after the gain, so the stored speed, which MovingPiece reads for the next fall,
    // stays within the limits of the pipe.
    currentSpeed = engine::Clamp(currentSpeed, settings.minVelocity, settings.maxVelocity);
    const MotionUpdateResult moved =
        MoveStraight(currentPosition, move.endPosition, currentSpeed, updateParams.deltaTime);
    if (IsSamePlace(currentPosition, move.endPosition)) {
        Leave(move);
        activeMoveIndex++;
    }
    // When the first half has just ended, move still means that half: the piece is drawn at its
    // end, and the next update puts it at the start of the other.
    if (IsActive())
        ShowInside(move);
    else
        ShowOutside();
    return moved;
}

void TeleporterAnimation::Enter(LinearMove& move) {
    move.isStarted = true;
    currentPosition = move.startPosition;
    const engine::Vec3 way = move.endPosition - move.startPosition;
    ForEachView([&](TransformView& view) {
        // The cut lies in the middle of the half. Going in, the far side is hidden; coming out,
        // the reversed direction hides the side it comes from. So the piece vanishes and reappears
        // gradually.
        view.HideBeyond(move.startPosition + way * 0.5f, move.isEntrance ? way : -way);
    });
    if (move.resetVisuallyWhenStart && mp.chip->View())
        if (auto* cloth = mp.chip->GetComponentBehaviour<ChipView>()) {
            // Placed before the reset, so the cloth settles at the exit and doesn't swing from the
            // jump between the pipes.
            cloth->SetLocalPosition(currentPosition);
            cloth->ResetCloth();
        }
    if (!move.pipe) return;
    move.pipe->SetScale(mp.game->Settings().pipeSettings.pipeScale);
    // Particles appear at the start of the way in and, from Leave, at the end of the way out.
    if (move.isEntrance) PlayParticles(*move.pipe, PositionType::PipeEnterParticle);
}

void TeleporterAnimation::Leave(const LinearMove& move) const {
    if (!move.pipe) return;
    if (!move.isEntrance) PlayParticles(*move.pipe, PositionType::PipeExitParticle);
    // Undoes the scale that Enter gave the pipe.
    move.pipe->SetScale(1);
}

void TeleporterAnimation::ShowInside(const LinearMove& move) const {
    const PipeSettings& settings = mp.game->Settings().pipeSettings;
    // orthoScale applies along the way and scale across it, so a sideways pipe swaps the two.
    const bool isAlongX = move.startPosition.x != move.endPosition.x;
    const engine::Vec3 scale = isAlongX ? engine::Vec3(settings.orthoScale, settings.scale, 1)
                                        : engine::Vec3(settings.scale, settings.orthoScale, 1);
    ForEachView([&](TransformView& view) {
        view.SetLocalPosition(currentPosition);
        view.SetScalerScale(scale);
    });
}

void TeleporterAnimation::ShowOutside() const {
    // Undoes both the hiding from Enter and the scale from ShowInside, for the same choice of
    // views.
    ForEachView([&](TransformView& view) {
        view.ShowWhole();
        view.SetLocalPosition(currentPosition);
        view.SetScalerScale(engine::Vec3(1));
    });
}

void TeleporterAnimation::PlayParticles(const PipeView& pipe, PositionType type) const {
    mp.game->particles.CreateParticlesWorld(pipe.ExitWorldPosition(), type, ChipType::Chip,
                                            ItemColor::Unknown);
}

} // namespace ZVMatch3
