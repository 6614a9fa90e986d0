#include "match3/board/pieces/teleporter_animation.h"

#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {

template <class Call>
void TeleporterAnimation::ForEachView(const Call& call) const {
    for (const SlotComponent* component : mp.chip->slot->components)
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
    if (!IsActive() || !mp.game) return {};
    const Match3Game& game = *mp.game;
    const PipeSettings& settings = game.Settings().pipeSettings;
    const float deltaTime = updateParams.deltaTime;
    lastMoveTime = game.board.currentTime;
    lastMoveFrame = game.board.currentFrameIndex;
    LinearMove& move = moves[activeMoveIndex];
    if (!move.isStarted) Enter(move);

    if (updateParams.udpateIteration == 0) currentSpeed += deltaTime * settings.gravity;
    currentSpeed = engine::Clamp(currentSpeed, settings.minVelocity, settings.maxVelocity);
    const float step = deltaTime * currentSpeed;
    const engine::Vec3& end = move.endPosition;
    const float distance = std::max(std::abs(end.x - currentPosition.x), std::abs(end.y - currentPosition.y));
    currentPosition = {engine::MoveTowards(currentPosition.x, end.x, step),
                       engine::MoveTowards(currentPosition.y, end.y, step), end.z};
    const engine::Vec3 way = end - currentPosition;
    if (glm::dot(way, way) < 1e-10f) {
        if (move.pipe) {
            if (!move.isEntrance) PlayParticles(*move.pipe, PositionType::PipeExitParticle);
            move.pipe->SetScale(1);
        }
        activeMoveIndex++;
    }
    ShowPiece(move);
    return {true, step > distance ? deltaTime - distance / currentSpeed : 0};
}

void TeleporterAnimation::Enter(LinearMove& move) {
    move.isStarted = true;
    currentPosition = move.startPosition;
    const engine::Vec3 way = move.endPosition - move.startPosition;
    ForEachView([&](TransformView& view) {
        view.HideBeyond(move.startPosition + way * 0.5f, move.isEntrance ? way : -way);
    });
    if (move.resetVisuallyWhenStart && mp.chip->View())
        if (auto* cloth = mp.chip->GetComponentBehaviour<ChipView>()) {
            cloth->SetLocalPosition(currentPosition);
            cloth->ResetCloth();
        }
    if (!move.pipe) return;
    move.pipe->SetScale(mp.game->Settings().pipeSettings.pipeScale);
    if (move.isEntrance) PlayParticles(*move.pipe, PositionType::PipeEnterParticle);
}

void TeleporterAnimation::ShowPiece(const LinearMove& move) const {
    const PipeSettings& settings = mp.game->Settings().pipeSettings;
    const bool isAlongX = move.startPosition.x != move.endPosition.x;
    const engine::Vec3 scale = !IsActive() ? engine::Vec3(1)
                               : isAlongX  ? engine::Vec3(settings.orthoScale, settings.scale, 1)
                                           : engine::Vec3(settings.scale, settings.orthoScale, 1);
    ForEachView([&](TransformView& view) {
        if (!IsActive()) view.ShowWhole();
        view.SetLocalPosition(currentPosition);
        view.SetScalerScale(scale);
    });
}

void TeleporterAnimation::PlayParticles(const PipeView& pipe, PositionType type) const {
    mp.game->particles.CreateParticlesWorld(pipe.ExitWorldPosition(), type, ChipType::Chip,
                                            ItemColor::Unknown);
}

} // namespace ZVMatch3
