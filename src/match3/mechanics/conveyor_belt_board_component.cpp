/*
 * Moves the contents of a belt's cells one cell on, with the last cell feeding the first. Init
 * builds a ring of movements, one for each cell, and gives the last one extra parts if the belt is
 * open. Update waits for a new user move and a quiet board; then StartMove locks the cells and
 * shifts the components in the model in one go. UpdateMove slides their views over the next
 * frames, each movement frees its target cell when it ends, and EndMove runs after the last.
 */
#include "match3/mechanics/conveyor_belt_board_component.h"

#include <algorithm>

#include "core/basics/frame_time.h"
#include "core/basics/zv_math.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {
namespace {

// What has no duration is over at once.
float Passed(float time, float duration) { return duration > 0 ? Share(time, duration) : 1; }

} // namespace

// Must run before Update, which reads the game without a check. The view may be none; the belt
// then works without colours, tiles and pipes.
void ConveyorBeltBoardComponent::Init(Match3Game& on, const LevelDefinition::ConveyorBelt& belt,
                                      engine::Ref<ConveyorBeltView> view) {
    game = &on;
    beh = view;
    for (const auto& segment : belt.segmentList)
        for (const SlotDefinition* slot : segment.slotList)
            allSlotsList.push_back(game->GetSlot(slot->position));
    // Made once and still without cells. StartMove puts the cells in, and End takes them out one
    // by one.
    globalLock = lockContainer.NewLock({.isSlotGravitySuspended = true,
                                        .isChipGeneratorSuspended = true,
                                        .isSlotMatchingSuspended = true,
                                        .isDestroySuspended = true,
                                        .isAvailableForDiscoBombSuspended = true});
    // The modulo closes the ring: with four cells the steps are 0 to 1, 1 to 2, 2 to 3 and 3 to 0.
    // On an open belt that last step would slide across the board, so AddWayBack replaces how it
    // is shown, not where it leads.
    for (size_t i = 0; i < allSlotsList.size(); i++)
        moveList.push_back(
            {.fromSlot = allSlotsList[i], .toSlot = allSlotsList[(i + 1) % allSlotsList.size()]});
    if (!belt.isLoop) AddWayBack(belt);
    if (beh) beh->SetColor(game->Settings().conveyorBeltSettings.colorWhenMoved);
}

// Out of the board by one pipe, and in again by the other:
//
//     in -> first ... last -> out
void ConveyorBeltBoardComponent::AddWayBack(const LevelDefinition::ConveyorBelt& belt) {
    // The last movement is the one that wraps round to the first cell, so the belt needs at least
    // one cell here.
    Movement& movement = moveList.back();
    const engine::Vec3 last = game->LocalPositionOfCenter(belt.LastPosition());
    const engine::Vec3 first = game->LocalPositionOfCenter(belt.FirstPosition());
    if (game->Settings().conveyorBeltSettings.shouldJump) {
        // GoOn multiplies pipeDuration by this. With a pipeDuration of 0.5 seconds a jump takes
        // 1.5, and the way through the pipes, with its scale of 2, takes 1.
        movement.durationScale = 3;
        movement.linearMoves = {{.startPosition = last, .endPosition = first, .isJump = true}};
        return;
    }
    // One step past the last cell in the direction of travel; the other point is one step before
    // the first. A last cell at (4, 2) with direction (1, 0) puts it at (5, 2).
    const engine::Vec3 out =
        game->LocalPositionOfCenter(belt.LastPosition() + belt.LastSegment().Direction());
    const engine::Vec3 in =
        game->LocalPositionOfCenter(belt.FirstPosition() - belt.FirstSegment().Direction());
    movement.durationScale = 2;
    // Three parts with an equal share of the progress: into the pipe, a pause in which the
    // entrance moves, and out of the other pipe. The pause has the same start and end, and Start
    // relies on that to leave the piece's mask alone.
    movement.linearMoves = {{.startPosition = last, .endPosition = out, .resetVisuallyWhenStart = true},
                            {.startPosition = out, .endPosition = out, .isEntrance = true},
                            {.startPosition = in, .endPosition = first, .resetVisuallyWhenStart = true}};
    if (!beh) return;
    movement.linearMoves[1].pipe = beh->EntrancePipe();
    movement.linearMoves[2].pipe = beh->ExitPipe();
}

// ---- when it moves

bool ConveyorBeltBoardComponent::NeedsToActivateConveyor() const {
    // Compares counters instead of keeping a flag, so moves do not pile up. If the last start was
    // at move 3 and the count is now 5, the belt goes one step, not two, as Update then stores 5.
    return movesCountWhenTookAction < game->board.userMovesCount;
}

// One cell is enough to hold the belt: in a match, suspended by itself, with a component that
// moved a moment ago, or empty while a piece can still reach it. With a quiet time of 0.2 seconds,
// a component that last moved at 10.0 holds it until 10.2. Update does not ask this itself but
// goes by the board's isAnyConveyorMoveSuspended.
bool ConveyorBeltBoardComponent::IsMoveConveyorSuspended() const {
    if (game->IsInputActive()) return true;
    const Match3Board& board = game->board;
    const float quietTime = game->Settings().conveyorBeltSettings.minTimeNotMoveBeforeCanStartConveyor;
    const auto isWaitedFor = [&](Slot* slot) {
        return board.findMatches.matches.GetIsland(slot->position) || slot->IsMoveByConveyorSuspended() ||
               std::ranges::any_of(slot->Components(),
                                   [&](const SlotComponent* component) {
                                       return board.currentTime - component->LastMoveTime() < quietTime;
                                   }) ||
               (slot->IsEmpty() && Slot::IsReacheableByGeneratorOrChip(slot));
    };
    return std::ranges::any_of(allSlotsList, isWaitedFor);
}

void ConveyorBeltBoardComponent::Update(float deltaTime) {
    // A move under way is not stopped by the conditions below, so the locked cells are freed in
    // the end.
    if (isMoving) return UpdateMove(deltaTime);
    if (game->IsConveyorSuspended() || !NeedsToActivateConveyor()) return;
    const auto& settings = game->Settings().conveyorBeltSettings;
    // The belt begins to change colour as soon as it is due, even while it still waits for running
    // actions.
    if (beh)
        beh->SetColor(
            engine::Lerp(beh->GetColor(), settings.colorWhenActive, settings.colorChangeSpeed * deltaTime));
    const Match3Board& board = game->board;
    if (board.actionManager.ActionCount() > 0 || board.isAnyConveyorMoveSuspended) return;
    // Stored before the start, so that the same user move cannot set the belt off again once it
    // has stopped.
    movesCountWhenTookAction = board.userMovesCount;
    StartMove();
}

// ---- the move

void ConveyorBeltBoardComponent::StartMove() {
    if (beh) colorWhenStartMove = beh->GetColor();
    globalLock->LockSlots(allSlotsList);
    movingTime = 0;
    isMoving = true;
    // All is taken up before anything is laid down.
    for (Movement& movement : moveList) {
        movement.isEnded = false;
        for (LinearMove& move : movement.linearMoves) move.isStarted = move.isEnded = false;
        movement.moveComponents.clear();
        // Gathered first and removed in a second loop, so that the cell's list does not change
        // while it is walked.
        for (SlotComponent* component : movement.fromSlot->Components())
            if (component->Answers().isMovingWithConveyor) movement.moveComponents.push_back(component);
        for (SlotComponent* component : movement.moveComponents) component->RemoveFromSlot();
    }
    // With a single pass the piece from cell 0 would already lie in cell 1 when that cell is
    // emptied, and would be carried on to cell 2 and beyond.
    for (const Movement& movement : moveList)
        for (SlotComponent* component : movement.moveComponents) movement.toSlot->AddComponent(component);
    game->FillIncomingGravity(); // walls travel too
}

void ConveyorBeltBoardComponent::UpdateMove(float deltaTime) {
    const auto& settings = game->Settings().conveyorBeltSettings;
    movingTime += deltaTime;
    // Negative during the delay. The cells are already locked and the model already moved then,
    // but no view slides yet.
    const float time = movingTime - settings.delayBeforeMove;
    if (time < 0) return;
    const float share = Passed(time, settings.duration);
    if (beh) {
        beh->SetTile(settings.travelCurve.Eval(share));
        beh->SetColor(engine::Lerp(colorWhenStartMove, settings.colorWhenMoved, share));
    }
    for (Movement& movement : moveList)
        if (!movement.isEnded) GoOn(movement, time);
    // The way back has its own duration and may outlast the belt. With a duration of 0.4 and a way
    // back of 0.6 seconds, the other cells are free at 0.4 and EndMove comes at 0.6.
    if (std::ranges::all_of(moveList, &Movement::isEnded)) EndMove();
}

void ConveyorBeltBoardComponent::GoOn(Movement& movement, float time) {
    const auto& settings = game->Settings().conveyorBeltSettings;
    const bool isWayBack = !movement.linearMoves.empty();
    const float duration = isWayBack ? settings.pipeDuration * movement.durationScale : settings.duration;
    const float share = Passed(time, duration);
    // Clamped because ShowWayBack picks a part from it, and a negative value would give no valid
    // index. A plain step is not clamped, so its curve may overshoot the next cell.
    if (isWayBack)
        ShowWayBack(movement, engine::Clamp01(settings.pipeTravelCurve.Eval(share)));
    else
        movement.Place(engine::LerpUnclamped(movement.fromSlot->LocalPositionOfCenter(),
                                             movement.toSlot->LocalPositionOfCenter(),
                                             settings.travelCurve.Eval(share)),
                       engine::Vec3(1));
    if (share >= 1) End(movement);
}

void ConveyorBeltBoardComponent::EndMove() {
    isMoving = false;
    if (beh) beh->SetColor(game->Settings().conveyorBeltSettings.colorWhenMoved);
    for (const Movement& movement : moveList)
        if (!movement.linearMoves.empty()) PlayParticles(movement.linearMoves.back()); // it is out
    // Gravity was suspended on the cells while the belt moved, so whatever can fall now has to be
    // set going.
    game->ApplySlotGravityForAllSlots();
}

// The cell is played in again, even if others are still under way.
void ConveyorBeltBoardComponent::End(Movement& movement) {
    movement.isEnded = true;
    // Closes the last part, which ShowWayBack leaves open, and any part that a long frame has
    // skipped.
    for (LinearMove& move : movement.linearMoves)
        if (!move.isEnded) End(movement, move);
    movement.Place(movement.toSlot->LocalPositionOfCenter(), engine::Vec3(1));
    // In the ring each cell is the target of one movement, so freeing the targets frees the whole
    // belt.
    globalLock->Unlock(movement.toSlot);
}

void ConveyorBeltBoardComponent::Movement::Place(engine::Vec3 position, engine::Vec3 scale) const {
    for (const SlotComponent* component : moveComponents)
        if (TransformView* view = component->View()) {
            view->SetLocalPosition(position);
            view->SetLocalScale(scale);
        }
}

// ---- from the last cell to the first

void ConveyorBeltBoardComponent::ShowWayBack(Movement& movement, float progress) {
    auto& moves = movement.linearMoves;
    // The whole number picks the part and the rest is the share of it. With three parts, progress
    // 0.5 gives 1.5: part 1, half done. Progress 1 gives 3, which the limit turns into part 2 with
    // share 1.
    const float way = progress * float(moves.size());
    const size_t index = std::min(size_t(way), moves.size() - 1);
    for (size_t i = 0; i < index; i++)
        if (moves[i].isStarted && !moves[i].isEnded) End(movement, moves[i]);
    LinearMove& move = moves[index];
    if (!move.isStarted) Start(movement, move);

    const float share = engine::Clamp01(way - float(index));
    // Rises to 0.5 at half way and falls again, so a share of 0.25 and one of 0.75 both give 0.25.
    // The curves read with it are used just from 0 to 0.5, and pipe offset and jump height come
    // back the way they went.
    const float middle = 0.5f - std::abs(share - 0.5f); // 0 at both ends
    const PipeSettings& pipes = game->Settings().pipeSettings;
    if (move.pipe)
        move.pipe->SetOffsetPosition(pipes.offsetPosition * engine::Clamp01(pipes.offsetCurve.Eval(middle)));
    if (!move.isJump) {
        movement.Place(engine::Lerp(move.startPosition, move.endPosition, share),
                       engine::Vec3(pipes.scale, pipes.scale, 1));
        return;
    }
    const auto& settings = game->Settings().conveyorBeltSettings;
    const float height = engine::Clamp01(settings.jumpUpCurve.Eval(middle));
    const engine::Vec3 jump = move.endPosition - move.startPosition;
    // The jump turned a quarter to the left: a jump along (3, 0) gives a side along (0, 3). The
    // piece flies in an arc to that side instead of straight over the belt.
    const engine::Vec3 side = Direction({-jump.y, jump.x, 0});
    movement.Place(move.startPosition + jump * settings.jumpDistanceCurve.Eval(share) +
                       side * settings.orthoDirectionUp * height,
                   engine::Lerp(engine::Vec3(1), settings.jumpScale, height));
}

void ConveyorBeltBoardComponent::Start(const Movement& movement, LinearMove& move) {
    move.isStarted = true;
    const engine::Vec3 way = move.endPosition - move.startPosition;
    // Points into the pipe in both cases. The first part travels towards its pipe, the last one
    // away from it, hence the minus. The piece is cut off half way between the cell and the point
    // beyond it, so it vanishes at the pipe and comes out of it again.
    const engine::Vec3 inwards = &move == &movement.linearMoves.front() ? way : -way;
    for (const SlotComponent* component : movement.moveComponents) {
        auto* chip = component->GetComponentBehaviour<ChipView>();
        if (chip && move.resetVisuallyWhenStart) chip->SetHasBounce(false);
        TransformView* view = component->View();
        if (!view) continue;
        if (move.isJump) {
            // Saved before it is changed, since End puts it back.
            view->SaveSortingLayerSettings();
            view->SetSortingLayer(game->Settings().conveyorBeltSettings.sortingSettings);
        } else if (way != engine::Vec3(0)) {
            view->HideBeyond(move.startPosition + way * 0.5f, inwards);
        }
    }
    if (!move.pipe) return;
    move.pipe->SetScale(game->Settings().pipeSettings.pipeScale);
    PlayParticles(move);
}

void ConveyorBeltBoardComponent::PlayParticles(const LinearMove& move) {
    if (!move.pipe) return;
    game->particles.CreateParticlesWorld(move.pipe->ExitWorldPosition(),
                                         move.isEntrance ? PositionType::PipeEnterParticle
                                                         : PositionType::PipeExitParticle,
                                         ChipType::Chip, ItemColor::Unknown);
}

void ConveyorBeltBoardComponent::End(const Movement& movement, LinearMove& move) {
    move.isEnded = true;
    const bool isLast = &move == &movement.linearMoves.back();
    for (const SlotComponent* component : movement.moveComponents) {
        if (auto* chip = component->GetComponentBehaviour<ChipView>()) chip->SetHasBounce(true);
        TransformView* view = component->View();
        // The mask has to last through the pause inside the pipe, so it is lifted after the last
        // part and not between parts.
        if (view && isLast) view->ShowWhole();
        // GoOn shows the way back before it ends it, so a jump has saved its settings by now.
        if (view && move.isJump) view->ResetSortingLayerSettings();
    }
    if (!move.pipe) return;
    move.pipe->SetScale(1);
    move.pipe->SetOffsetPosition(engine::Vec3(0));
}

} // namespace ZVMatch3
