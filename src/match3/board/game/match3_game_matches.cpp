/*
 * Takes the islands of matching pieces, destroys them with what belongs to it, and keeps the
 * counts that follow. An island goes from ProcessMatches through ProcessIsland to
 * FinishDestroySlots, at once after a swap or handed to an action that shows it first. The
 * arguments built on the way carry the slots, the cause, the bolts and the place of a new
 * power-up. Destroyed slots, neighbours and the new power-up share one set of destroy parameters,
 * so the order of these steps matters. The later methods count moves and goals and tell the
 * screen, and make goal pieces wobble.
 */
#include <algorithm>

#include "core/texts/custom_localization.h"
#include "engine/lists.h"
#include "engine/log.h"
#include "match3/board/actions/destroy_actions.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/game/stage_state.h"
#include "match3/board/interfaces/bolt_collection.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/bubbles.h"
#include "match3/mechanics/collect_points_action.h"
#include "match3/mechanics/create_powerup_action.h"

// Matches become destruction, and everything is counted.

namespace ZVMatch3 {
namespace {

// A piece beside the island is still on its way, and may come to belong to it.
bool IsPieceArrivingBeside(const std::vector<Slot*>& island, const Matches& matches) {
    for (const Slot* slot : island)
        for (const Slot* neighbour : slot->NeigbourSlots()) {
            const Chip* chip = neighbour->GetSlotComponent<Chip>();
            // A suspended piece that already belongs to an island is no reason to wait.
            if (chip && chip->Answers().isSlotMatchingSuspended && !matches.GetIsland(neighbour->position))
                return true;
        }
    return false;
}

// Where the power-up of an island appears: where the player's piece came to, else where one moved last.
Slot* PowerupSlot(const Match3Game& game, const Island& island, const std::vector<Slot*>& slots,
                  const SwapParams* swapParams) {
    if (!island.IsCreatingPowerup()) return nullptr;
    // One slot that suspends creation is enough to stop it for the whole island.
    for (const Slot* slot : slots)
        if (slot->IsCreatePowerupWithThisSlotSuspended()) return nullptr;
    Slot* chosen = nullptr;
    // Among pieces that moved in the same frame the earlier slot stays: frames 10, 14, 14 give the
    // second.
    for (Slot* slot : slots)
        if (!chosen || slot->LastMoveFrameIndex() > chosen->LastMoveFrameIndex()) chosen = slot;
    // The player's swap overrides the last move. The cell swiped to is asked first and the cell
    // the swipe started from second, as each may lie in a different island.
    if (swapParams) {
        if (island.ContainsPosition(swapParams->swipeToPosition))
            chosen = game.GetSlot(swapParams->swipeToPosition);
        else if (island.ContainsPosition(swapParams->startPosition))
            chosen = game.GetSlot(swapParams->startPosition);
    }
    // If the chosen slot cannot take a replacement, no other is tried. The island is then
    // destroyed without a power-up.
    return chosen && !chosen->IsPowerupReplacementSuspended() ? chosen : nullptr;
}

// The bolts that the preview of the drag has drawn into the island.
void TakeBolts(const Match3Game& game, const Island& island, const SwapParams& swapParams,
               BoltCollection& bolts) {
    if (!swapParams.affectorExport) return;
    for (IntVector2 position : {swapParams.startPosition, swapParams.swipeToPosition}) {
        if (!island.ContainsPosition(position)) continue;
        if (auto* ofSlot = swapParams.affectorExport->GetInputAffectorForSlot(game.GetSlot(position)))
            ofSlot->PutAllBoltsIn(bolts);
        // Stops after the first of the two cells found in the island. When a swap makes two
        // islands, each takes the bolts of its own cell.
        return;
    }
}

// Each cell around the match is hit once, by the first that reaches it.
void HitNeighbours(const std::vector<Slot*>& slots, const SharedDestroyParams& destroyParams) {
    struct Hit {
        Slot* from = nullptr;
        Slot* neighbour = nullptr;
    };
    // Suspension works on two levels: here for the whole match, in the loop below for single
    // slots.
    if (destroyParams->isNeigbourDestroySuspended) return;
    std::vector<Hit> hits;
    for (Slot* slot : slots) {
        if (destroyParams->IsNeigborDestraySuspended(slot)) continue;
        // Leaves out cells of the match itself and those already noted. A cell that touches two
        // slots of the match is kept once, with the slot that comes first in the list.
        for (Slot* neighbour : slot->NeigbourSlots())
            if (!engine::Contains(slots, neighbour) && !engine::Contains(hits, neighbour, &Hit::neighbour))
                hits.push_back({slot, neighbour});
    }
    // Delivered after the collecting is done, so what a hit changes on the board cannot alter
    // which cells are hit.
    for (const Hit& hit : hits) hit.neighbour->OnDestroyNeighbourSlot(*hit.from, destroyParams);
}

void StartPowerup(const DestroyIslandArguments& arguments) {
    const auto action = std::make_shared<CreatePowerupAction>();
    // The destroy parameters are made without chips in this list, so this has to run after the
    // slots have been destroyed with them.
    for (Chip* chip : arguments.slotDestroyParams->chipsAvailableForPowerupCreateAnimation) {
        const auto bolt = arguments.boltCollection->GetBoltEndingOnSlot(chip->lastConnectedSlot);
        arguments.boltCollection->AddUsedBolt(bolt);
        action->AddChip(*chip, bolt);
    }
    // Reads the slot of the power-up without a test; the caller makes sure that there is one.
    action->Init({.game = arguments.game,
                  .positionWherePowerupWillBeCreated = arguments.slotWherePowerupIsCreated->position,
                  .powerupToCreate = arguments.powerupToCreate});
    arguments.game->board.actionManager.AddAction(action);
}

} // namespace

void Match3Game::ProcessMatches(Matches& matches, std::shared_ptr<SwapParams> swapParams) {
    bool isAnyTaken = false;
    // The result is joined with |=, which does not stop early, so later islands are processed even
    // after one was taken.
    for (size_t i = 0; i < matches.islands.size(); i++)
        isAnyTaken |= ProcessIsland(*matches.islands[i], swapParams);
    // If every island had to wait, gravity and the match counter are left alone. Otherwise the
    // counter is told once for the whole call, so islands taken together count as one event.
    if (!isAnyTaken) return;
    ApplySlotGravityForAllSlots();
    board.matchCounter.OnMatch();
}

bool Match3Game::ProcessIsland(Island& island, std::shared_ptr<SwapParams> swapParams) {
    const std::vector<Slot*>& slots = island.AllSlots();
    // A wait leaves the island as it is and reports false, so that it can be found again later.
    // Islands from a swap do not wait.
    if (!island.isFromSwap && IsPieceArrivingBeside(slots, board.findMatches.matches)) return false;

    Slot* powerupSlot = PowerupSlot(*this, island, slots, swapParams.get());
    const auto destroyParams = std::make_shared<SlotDestroyParams>();
    destroyParams->isFromSwap = island.isFromSwap;
    destroyParams->firstSlotOfMatch = slots.empty() ? nullptr : slots.front();
    destroyParams->isCreatingPowerupFromThisMatch = powerupSlot != nullptr;
    destroyParams->isHavingCarpet = std::ranges::any_of(slots, &Slot::CanCarpetSpreadFromHere);
    // Set just for an island that the swap made. FinishDestroySlots counts by this, so an island
    // that is processed along with a swap but not made by it goes to the inertion counts.
    if (island.isFromSwap) destroyParams->swapParams = swapParams;

    const DestroyIslandArguments arguments{
        .game = this,
        .allSlots = slots,
        .slotDestroyParams = destroyParams,
        .slotWherePowerupIsCreated = powerupSlot,
        .powerupToCreate = island.PowerupToCreate(),
        .boltCollection = std::make_shared<BoltCollection>(),
        .matchComboIndex = board.matchCounter.eventCount,
    };
    if (swapParams) TakeBolts(*this, island, *swapParams, *arguments.boltCollection);

    // After a swap there is no showing first: the slots are destroyed right away. An empty island
    // takes this way too, and reports false at the end.
    if (swapParams || arguments.allSlots.empty())
        FinishDestroySlots(arguments);
    else
        ShowAndDestroy(arguments);
    return !arguments.allSlots.empty();
}

// What nobody made shows itself before it goes: with lightning, or blinking.
void Match3Game::ShowAndDestroy(const DestroyIslandArguments& arguments) {
    const bool isBlinking = Settings().destroyIslandBlinkSettings.useBlink;
    // A new power-up gets lightning whatever the settings. Otherwise, if neighbours are affected,
    // lightning is used unless blinking is on; if none are, autoMatchesProduceLighting decides.
    // With blinking on and neighbours affected the island blinks. With both settings off and no
    // neighbours affected it goes at once.
    const bool isLightning = arguments.slotWherePowerupIsCreated ||
                             (Slot::HasNeighboursAffectedByMatchingSlots(arguments.allSlots)
                                  ? !isBlinking
                                  : Settings().swipeAffectorSettings.autoMatchesProduceLighting);
    if (isLightning)
        board.actionManager.Start<DestroyMatchingIslandAction>(arguments);
    else if (isBlinking)
        board.actionManager.Start<DestroyMatchingIslandBlinkAction>(arguments);
    else
        FinishDestroySlots(arguments);
}

void Match3Game::FinishDestroySlots(const DestroyIslandArguments& arguments) {
    const std::vector<Slot*>& slots = arguments.allSlots;
    const bool isCreatingPowerup = arguments.slotWherePowerupIsCreated != nullptr;

    // Pieces of goals and new power-ups have sounds of their own.
    const auto isForGoal = [](const Slot* slot) {
        const Chip* chip = slot->GetSlotComponent<Chip>();
        return chip && chip->IsPartOfActiveGoal();
    };
    // Asked before the slots are destroyed, while their chips are still there to answer.
    if (IsHudEnabled() && !isCreatingPowerup && std::ranges::none_of(slots, isForGoal))
        Play(SFXType::PlainMatch, arguments.matchComboIndex);
    CollectPointsAction::OnIslandDestroy(arguments);
    // The slots get the same parameters object, which the neighbours and the new power-up read
    // afterwards.
    for (Slot* slot : slots) slot->OnDestroySlot(arguments.slotDestroyParams);
    board.AddMatch();
    HitNeighbours(slots, arguments.slotDestroyParams);
    // After the slots, whose chips it animates, and before the bolts are cleared below, since it
    // looks up the bolt of each chip.
    if (isCreatingPowerup) StartPowerup(arguments);

    GameStats& stats = board.gameStats;
    if (arguments.slotDestroyParams->swapParams) {
        stats.matchesFromUser++;
        // Adds 1 if a power-up was created and 0 if not.
        stats.powerupsCreatedFromUser += isCreatingPowerup;
    } else {
        stats.matchesFromInertion++;
        stats.powerupsCreatedFromInertion += isCreatingPowerup;
    }
    arguments.boltCollection->Clear();
}

// ---- counts

void Match3Game::OnUserMadeMove() {
    board.lastTimeWhenUserMadeMove = board.currentTime;
    // Counted before the stage and the remaining moves are asked for below.
    board.userMovesCount++;
    // The stage hears that the game has started with the first move, not when the board is made.
    if (initParams->stage && GetStageState().UserMovesCount() == 1)
        initParams->stage->OnGameStarted({SharedStageState(), this});
    board.lastFrameWhenUserMadeMove = board.currentFrameIndex;
    Screen().UpdateMovesCount();
    board.ResetMatchesInBoard();
    const int remaining = MovesRemaining();
    if (remaining == 5 || remaining == 10 || remaining == 15) HighlightAllGoals();
    // The component is made near the end of CreateBoard, so it may not be there yet.
    if (board.bubblesBoardComponent) board.bubblesBoardComponent->OnUserMadeMove();

    // Applies to boards that were made with a chip for more moves. On those the text appears at 3,
    // 2 and 1 moves as well as at 5; on others just at 5.
    const bool isRunningOut = board.hasMoreMoves && remaining >= 1 && remaining <= 3;
    if (remaining == 5 || isRunningOut) ShowMovesLeft(remaining);
}

void Match3Game::ShowMovesLeft(int count) {
    // The last move has a text of its own, without a number.
    if (count == 1) return Screen().ShowMoves(game::CustomLocalization::Get("last_move"));
    engine::LogError("Move remaining: {}", count);
    Screen().ShowMoves(game::CustomLocalization::GetWith("moves_left", count));
}

void Match3Game::OnPickupGoal(const GoalCollectParams& goalCollect) {
    GoalBase* goal = goalCollect.goal;
    // Pieces picked up beyond what a goal needs end here and reach neither the goal nor the
    // statistics.
    if (!goal || goal->IsComplete()) return;
    const SlotDestroyParams* cause = goalCollect.destroyParams.get();
    GameStats& stats = board.gameStats;
    // A bomb is asked for first, so a piece hit by one counts for power-ups even if a swap was
    // behind it. Without a known cause it counts as inertion.
    if (cause && cause->isHitByBomb)
        stats.goalsFromPowerups++;
    else if (cause && cause->isFromSwap)
        stats.goalsFromUserMatches++;
    else
        stats.goalsFromInertion++;

    goals.OnPickupGoal(goal);
    // The goal was incomplete on entry, so true here means that this very piece completed it. That
    // is why OnGoalComplete is not repeated for later pieces.
    const bool isComplete = goal->IsComplete();
    Screen().UpdateCollectedCount(*goal);
    // The screen may have no icon for the goal; then the effect is left out and the rest goes on.
    if (auto icon = Screen().GoalPosition(goal)) {
        const auto effect = particles.CreateParticles(WorldToBoardPosition(*icon),
                                                      isComplete ? PositionType::GoalComplete
                                                                 : PositionType::OnUIGoalCollected);
        if (isComplete) Screen().PutOnGoal(*goal, effect);
    }
    Play(SFXType::CollectGoal, board.matchCounter.eventCount - 1);
    if (isComplete) OnGoalComplete(*goal);
}

void Match3Game::OnGoalComplete(const GoalBase& goal) {
    Play(SFXType::GoalsComplete);
    HighlightAllGoals();
    // Pieces of the finished goal that are still on the board give off the particles of a
    // destroyed chip. This is an effect, and nothing here removes them.
    if (goal.config.chipType == ChipType::Chip)
        for (const Slot* slot : board.sortedSlotsUpdateList) {
            const Chip* chip = slot->GetSlotComponent<Chip>();
            if (chip && goal.IsPartOfGoal(ChipTypeDef::Create(*chip)))
                particles.CreateParticles(*chip, PositionType::OnDestroyChip, chip->chipType,
                                          chip->itemColor);
        }
    if (goals.IsAllGoalsComplete()) Play(SFXType::GoalsComplete);
}

void Match3Game::OnScoreAdded(int score) {
    board.userScore += score;
    Screen().UpdateScore();
}

void Match3Game::OnCollectCoin() {
    board.currentCoins++;
    Screen().SetCoinsCount(board.currentCoins);
}

void Match3Game::OnCollectedMoreMoves(int count) {
    // Zero and negative counts change nothing and make no sound.
    if (count < 1) return;
    board.collectedAdditionalMoves += count;
    if (!board.isGameEnded) Screen().UpdateMovesCount(); // after a win it is being counted down
    Play(SFXType::CollectMoreMoves);
}

// ---- goals draw the eye

void Match3Game::HighlightAllGoals() {
    board.burriedElements.WobbleAll();
    // Chips of any goal that is still active wobble, while buried elements are no chips and are
    // handled apart above.
    for (const Slot* slot : board.sortedSlotsUpdateList)
        if (Chip* chip = slot->GetSlotComponent<Chip>(); chip && chip->IsPartOfActiveGoal())
            chip->Wobble(&Settings().chipWobbleSettings);
}

void Match3Game::TryHighlightGoals() {
    // The last few of a kind are hard to find.
    const auto isAlmostDone = [](const GoalBase& goal) {
        switch (goal.config.chipType) {
        // The limits differ by kind: 6 chips left are highlighted and 7 are not, 4 buried elements
        // are and 5 are not. Kinds not listed here are left out.
        case ChipType::Chip: return goal.RemainingCount() < 7;
        case ChipType::FallingGingerbreadMan: return goal.RemainingCount() <= 1;
        case ChipType::BurriedElement: return goal.RemainingCount() < 5;
        default: return false;
        }
    };
    for (const auto& goal : goals.goals)
        if (!goal->IsComplete() && isAlmostDone(*goal)) HighlightGoal(goal.get());
}

void Match3Game::HighlightGoal(GoalBase* goal) {
    if (!goal) return;
    // Buried elements wobble together, as the search for chips below would not reach them.
    if (goal->config.chipType == ChipType::BurriedElement) return board.burriedElements.WobbleAll();
    const ChipTypeDef wanted = ChipTypeDef::Create(goal->config);
    for (const Slot* slot : board.sortedSlotsUpdateList)
        if (Chip* chip = slot->GetSlotComponent<Chip>(); chip && chip->IsCompatibleWithPickupGoal(wanted))
            chip->Wobble(&Settings().chipWobbleSettings);
}

// Estimates how much is left to do, in cells and pieces. Ordinary goals add one for each piece
// still missing, while falling elements add the cells they have to pass.
int Match3Game::TotalSlotsGoalsRemainingCount() const {
    const int longestWay = std::max(board.size.x, board.size.y);
    // Cells that a falling element still has to pass.
    const auto wayToExit = [&](Slot* slot) {
        // Starts at -1 so that the slot itself does not count: a slot with nowhere to push to
        // gives 0, and one with two more below it gives 2. The limit also ends the walk if the
        // links lead round in a circle; on a board of 9 by 9 it stops at 8.
        int way = -1;
        for (; slot && way + 1 < longestWay; slot = slot->NextSlotToPushToWithoutSandflow()) way++;
        return way;
    };
    int count = 0;
    for (const auto& goal : goals.goals) {
        if (goal->IsComplete()) continue;
        int remaining = goal->RemainingCount();
        if (goal->config.chipType != ChipType::FallingGingerbreadMan) {
            count += remaining;
            continue;
        }
        for (Slot* slot : board.sortedSlotsUpdateList) {
            const Chip* chip = slot->GetSlotComponent<Chip>();
            if (!chip || chip->chipType != ChipType::FallingGingerbreadMan) continue;
            count += wayToExit(slot);
            // Each element on the board covers one of those still needed. It stops at 0, as there
            // may be more on the board than the goal asks for.
            remaining = std::max(remaining - 1, 0);
        }
        // Those not on the board yet count the longest way. On 9 by 9, with 3 needed and two on
        // the board at ways 4 and 0, the goal adds 4 + 0 + 1 * 9 = 13.
        count += remaining * longestWay;
    }
    return count;
}

} // namespace ZVMatch3
