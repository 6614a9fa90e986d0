/*
 * Runs one board from Init to its result. Update turns a frame into calls of StepSymulation, whose
 * helpers leave their findings for each other: UpdateSlots notes movement, the match search gives
 * currentMatchesCount, and IsBoardFullySettled joins both with the running actions. That answer
 * gates the search for moves, the end, the shuffle and the hints, so moving a call within the step
 * changes what the later ones see. Init must come before Update can do anything, and StartGame
 * before the board is stepped. EndGame reports to the screen, and ContinueGameAfterOffer reopens
 * the game.
 */
#include "match3/board/game/match3_game.h"

#include <algorithm>

#include "core/sound/zv_sound_system.h"
#include "engine/app.h"
#include "engine/log.h"
#include "engine/scene_object.h"
#include "match3/board/actions/place_powerup_action.h"
#include "match3/board/actions/show_potential_match_action.h"
#include "match3/board/actions/show_tutorial_mask_action.h"
#include "match3/board/game/stage_state.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/bubbles.h"
#include "match3/mechanics/conveyor_belt_board_component.h"

namespace ZVMatch3 {

Match3Game::Match3Game() = default;
Match3Game::~Match3Game() {
    if (ownStageState) ownStageState->goals.ForgetBoards(); // a result may keep the record
}

// ---- its life

void Match3Game::Init(engine::Ref<BoardScreen> screen, const Match3GameParams& params) {
    board.isInteractionSuspended = false;
    gameScreen = screen;
    initParams = params;
    // The parameters can only turn particles off. If they were already disabled here, a false in
    // params does not bring them back.
    particles.disableParticles |= params.disableParticles;
    if (input) input->Init(*this);
    // The clock's low half is enough to tell two games apart.
    const int seed =
        params.setRandomSeed ? params.randomSeed : int(engine::App::Get().clock.LocalTicks() & 0xffffffff);
    board.randomProvider.SetSeed(seed);
    // Kept because a seed taken from the clock could not be found again, and it is needed to
    // repeat the game.
    board.gameStats.initialSeed = seed;
}

void Match3Game::SetStageDifficulty(Difficulty difficulty) {
    if (difficultyChanger) difficultyChanger->Apply(difficulty);
}

// Needs the cells in place, since the bounce is set on the chips that lie there now. The tutorial
// is told that the board is settled, so its first move need not wait for a step to find that out.
void Match3Game::StartGame(bool withBoosters) {
    SetHasBounceOnAllChips(true);
    gameStarted = true;
    putBoosters = withBoosters;
    UpdateTutorialMatches(true);
    startTimestampTicks = engine::App::Get().clock.UtcTicks();
}

void Match3Game::Update() {
    if (!initParams) return;
    // Before the start and while suspended only the show of the whole board goes on. Board time,
    // actions and input stand still.
    if (!gameStarted || board.isUpdateSuspended) {
        animationEnum.Step();
        return;
    }
    // Each iteration gets the full scaled time, not a share of it. A frame of 0.02 s with
    // timeScale 2 and 3 iterations makes three steps of 0.04 s, so 0.12 s of board time.
    const float deltaTime = FrameTime() * initParams->timeScale;
    const int iterations = std::max(initParams->iterations, 1);
    for (int i = 0; i < iterations; i++) {
        StepSymulation(deltaTime, i);
        // Drops the rest of this frame's iterations. Later frames still make one step each, so
        // what is in flight on an ended board can finish.
        if (board.isGameEnded) break;
    }
}

void Match3Game::QuitGame() {
    board.isGameEnded = board.isInteractionSuspended = true;
    endTimestampTicks = engine::App::Get().clock.UtcTicks();
}

// Undoes the flags set by QuitGame and CheckEndGameConditions, so steps, input and the end check
// work as before. endTimestampTicks keeps the time of the earlier end until the next QuitGame.
void Match3Game::ContinueGameAfterOffer(int bonusMoveCount) {
    board.isGameEnded = board.isEndConditionReached = board.isInteractionSuspended = false;
    board.additionalMoves += bonusMoveCount;
}

void Match3Game::ContinueGameAfterOffer(const BoughtMovesOffer& offer) {
    ContinueGameAfterOffer(offer.movesCount);
    moveOffersBought.push_back(offer);
    // Runs on across all entries, so the pieces appear one after another. Two of one power-up and
    // one of another, with a boosterPlaceDelay of 0.5, start at 0, 0.5 and 1.
    float delay = 0;
    for (const auto& entry : offer.powerups)
        for (int i = 0; i < entry.count; i++) {
            const auto action = std::make_shared<PlacePowerupAction>();
            action->Init(
                {.game = this, .powerup = entry.powerup, .initialDelay = delay, .internalAnimation = true});
            board.actionManager.AddAction(action);
            delay += Settings().boosterPlaceDelay;
        }
    Screen().ReinitPowerups();
}

void Match3Game::EndGame(bool isWin) {
    // The automatic player never loses: it shows how many moves the level takes.
    if (!isWin && initParams->isAIPlayer) return ContinueGameAfterOffer(10);
    // Must come before the callbacks: if the screen continued the game from within one, a later
    // QuitGame would end it again.
    QuitGame();
    const GameCompleteParams params{.isWin = isWin, .stageState = SharedStageState(), .game = this};
    if (isWin) {
        engine::LogInfo("MOVES {}", board.userMovesCount);
        Screen().Match3GameCallback_OnGameWon(params);
    } else {
        Screen().Match3GameCallback_OnGameOutOfMoves(params);
    }
}

// Counts the surplus moves as made: with 12 remaining it adds 11. The raised count also makes
// AwaitMove treat the next settled board as the end of a move.
void Match3Game::Leave1Move() {
    board.userMovesCount += MovesRemaining() - 1;
    Screen().UpdateMovesCount();
}

void Match3Game::Play(SFXType sound, int variationIndex) {
    if (IsHudEnabled() && !board.isGameSoundsSuspended) ZVSoundSystem::Play(sound, variationIndex);
}

void Match3Game::HideBoard() {
    if (boardContainer) boardContainer->SetActive(false);
}

// ---- the step

void Match3Game::StepSymulation(float deltaTime, int iteration) {
    animationEnum.Step();
    board.matchCounter.Update(deltaTime);
    board.isAnyConveyorMoveSuspended = true; // until LookAtBelts has asked them
    // A shuffle takes the whole step: board time, actions, input and the frame index wait until it
    // is over.
    if (board.isShufflingBoard) return UpdateBoardShuffle();
    // Several iterations share one frame's input, so it is handled in the first alone and a
    // gesture is not taken twice.
    if (iteration == 0 && input) input->DoUpdate(deltaTime);

    board.currentDeltaTime = deltaTime;
    board.isDirtyInCurrentFrame = false;
    board.currentTime += deltaTime;
    board.actionManager.OnUpdate(deltaTime);
    board.nonChangeStateActionMenager.OnUpdate(deltaTime);
    if (board.slots.empty()) return;

    UpdateSlots(deltaTime);
    Matches& matches = board.findMatches.FindAllMatches();
    if (!Settings().generalSettings.waitTillBoardStopsForMatches || !IsAnySlotMoving())
        ProcessMatches(matches);
    // Matches held back by the test above are counted too, so the board is not taken as settled
    // while they wait to be cleared.
    board.currentMatchesCount = matches.MatchesCount();
    // Only a board at rest is asked for its moves, and nothing below brings it to rest but a belt that stops.
    if (IsBoardFullySettled()) SearchMoves();

    LookAtBelts();
    // Asked before the belts update. A belt that still had to act keeps this step from counting as
    // settled, even if its update satisfies that need.
    const bool isConveyorWaiting = IsConveyorWaiting();
    UpdateBoardComponents(deltaTime);
    CheckEndGameConditions();

    // Nothing moves any more before the next step.
    const bool isStill = IsBoardFullySettled() && !IsConveyorMoving();
    if (isStill && !board.HasMoves() && !board.isGameEnded && !IsInputActive()) {
        ShuffleBoard();
    } else {
        // isBoardSettled asks for more than IsBoardFullySettled: no belt may move or be due to
        // move, and no cell may hold a lock. The tutorial and the automatic player wait for this
        // stricter state.
        const auto isLocked = [](const Slot* slot) { return slot->LockCount() > 0; };
        board.isBoardSettled =
            isStill && !isConveyorWaiting && std::ranges::none_of(board.sortedSlotsUpdateList, isLocked);
        AwaitMove();
        for (const auto& overlay : overlays)
            if (overlay) overlay->Render(*this);
    }
    // Counts steps, not frames: three iterations add 3. Steps spent on a shuffle add nothing.
    board.currentFrameIndex++;
}

// Updates all cells before reading their times, since one cell's update may move a piece of
// another. Board time has already advanced, so a move stamped 12.5 in the step at 12.5 counts as
// movement now, and no longer in the step at 12.52.
void Match3Game::UpdateSlots(float deltaTime) {
    const std::vector<Slot*>& slots = board.sortedSlotsUpdateList;
    for (Slot* slot : slots) slot->OnUpdate(deltaTime);
    lastSlotMove = 0;
    for (const Slot* slot : slots) lastSlotMove = std::max(lastSlotMove, slot->LastMoveTime());
    hasAnySlotMoved = lastSlotMove >= board.currentTime;
}

// A settled board counts the last move and teaches the next one. Then the automatic player makes it, or a
// hint shows it.
void Match3Game::AwaitMove() {
    // Compares counts rather than using a flag, so each settling is handled once. If the count
    // went from 4 to 6 before the board came to rest, OnMoveSettled runs once and the mark becomes
    // 6.
    if (board.isBoardSettled && board.lastSettledMove < board.userMovesCount) {
        board.lastSettledMove = board.userMovesCount;
        OnMoveSettled();
    }
    UpdateTutorialMatches(board.isBoardSettled && !board.isGameEnded);

    // A lambda because it is asked twice: the automatic player's move may add an action, and then
    // no hint must follow in the same step.
    const auto isAwaited = [&] {
        return board.actionManager.ActionCount() == 0 && !board.isGameEnded && !IsUserInteractionSuspended();
    };
    if (initParams->isAIPlayer && board.isBoardSettled && isAwaited()) aiPlayer.FindBestMove();
    if (isAwaited() && IsHintDue()) ShowHint();
}

void Match3Game::LookAtBelts() {
    board.isAnyConveyorMoveSuspended = false;
    for (const ConveyorBeltBoardComponent* belt : board.conveyorBelts) {
        board.moveCountWhenConveyorTookAction =
            std::max(board.moveCountWhenConveyorTookAction, belt->movesCountWhenTookAction);
        if (!belt->IsMoveConveyorSuspended()) continue;
        board.isAnyConveyorMoveSuspended = true; // one belt holds them all
        return;
    }
}

// Not while one is held: that may last until the player breaks something.
bool Match3Game::IsConveyorWaiting() const {
    // Relies on LookAtBelts having run in this step. Before that the flag is still true and the
    // answer would be false.
    return !board.isAnyConveyorMoveSuspended &&
           std::ranges::any_of(board.conveyorBelts, &ConveyorBeltBoardComponent::NeedsToActivateConveyor);
}

void Match3Game::UpdateBoardComponents(float deltaTime) {
    const bool wasConveyorMoving = IsConveyorMoving();
    for (const auto& component : board.boardComponents) component->Update(deltaTime);
    board.burriedElements.Update(deltaTime);
    // Goes on only in the step in which the last moving belt stops. The pieces then have new
    // neighbours, so the earlier matches and moves no longer hold. Matches found here are only
    // counted; the next step clears them.
    if (!wasConveyorMoving || IsConveyorMoving()) return;
    board.currentMatchesCount = board.findMatches.FindAllMatches().MatchesCount();
    SearchMoves();
}

void Match3Game::SearchMoves() {
    board.potentialMatches.FindPotentialMatches(*this);
    board.powerupCombines.Fill(*this);
    board.powerupActivations.Fill(*this);
}

bool Match3Game::IsHintDue() const {
    if (!board.HasMoves() || board.currentMatchesCount > 0 || board.isPowerupSelectionActive ||
        IsInputActive() || (showMatchAction && showMatchAction->isAlive))
        return false;
    // Both waits must have passed, one since a piece last moved and one since the player's last
    // move or the last hint's end. With waits of 1 and 5 at time 20, a piece at 18.5 and a move at
    // 14 make a hint due; a hint that ran out at 16 puts it off until after 21.
    const auto times = Settings().showPotentialMatchesSettings.GetPotentialTimesAction(
        level ? level->suggestMoveSetting : ShowPotentialMatchSetting::ShowFast,
        !board.powerupCombines.combines.empty(), board.userMovesCount);
    // One that has flashed often enough begins a new wait.
    const float lastUserMove =
        std::max(board.lastTimeWhenUserMadeMove, showMatchAction ? showMatchAction->timeWhenRanOut : 0);
    return board.currentTime - lastSlotMove > times.boardIdleTimeBeforeShowMatch &&
           board.currentTime - lastUserMove > times.idleTimeBeforeShowMatch;
}

void Match3Game::CheckEndGameConditions() {
    if (board.ignoreEndConditions) return;
    const bool isWon = goals.IsAllGoalsComplete();
    if (!isWon && !IsOutOfMoves()) {
        // Moves were added after they had run out.
        if (board.isEndConditionReached) board.isEndConditionReached = board.isInteractionSuspended = false;
        return;
    }
    // Stops the player at once, while the result waits for the board to settle. isWon is worked
    // out afresh in each step, so a cascade after the last move can still turn a loss into a win.
    board.isInteractionSuspended = board.isEndConditionReached = true;
    if (board.isGameEnded || !IsBoardFullySettled()) return;
    if (IsInputActive()) return; // the finger's move may still come
    EndGame(isWon);
}

void Match3Game::OnMoveSettled() {
    movesSettledCount++;
    if (movesSettledCount % 2 == 0) TryHighlightGoals();
    // With few moves left, power-ups are pointed out when no single move would finish the goals:
    // if 5 remain and the best move collects 4, the arrows show.
    if (MovesRemaining() < 4) {
        const PotentialMatch best = GetBestPotentialMatchAction();
        if (!best.IsActive() || best.actionScore.goalsCount < TotalSlotsGoalsRemainingCount())
            return Screen().ShowArrowsOnAvailablePowerups();
    }
    Screen().ReinitPowerups();
}

// ---- questions

bool Match3Game::IsOutOfMoves() { return MovesRemaining() < 1; }

bool Match3Game::IsDecided() const {
    return board.isGameEnded || board.isEndConditionReached || goals.IsNothingLeftToCollect();
}

bool Match3Game::IsUserInteractionSuspended() const {
    return board.isInteractionSuspended || board.isTutorialHoldingInteraction ||
           board.powerupAnimationsInProgress > 0 || IsWaitingForBubblesToBurst();
}

// A reached end condition holds the belts even before the game has ended, because it suspends
// interaction. A tutorial's hold or a power-up animation stops the player but is not asked here.
bool Match3Game::IsConveyorSuspended() const { return IsBubblesSuspended() || IsWaitingForBubblesToBurst(); }

bool Match3Game::IsWaitingForBubblesToBurst() const {
    return board.bubblesBoardComponent && board.bubblesBoardComponent->IsWaitingForBubblesToBurst();
}

bool Match3Game::IsConveyorMoving() const {
    return std::ranges::any_of(board.conveyorBelts, &ConveyorBeltBoardComponent::isMoving);
}

bool Match3Game::IsAnySlotMoving() const {
    const auto& slots = board.sortedSlotsUpdateList;
    return hasAnySlotMoved || std::ranges::any_of(slots, &Slot::IsMoving);
}

bool Match3Game::IsBoardFullySettled() const {
    return board.currentMatchesCount == 0 && board.actionManager.ActionCount() == 0 && !IsAnySlotMoving();
}

bool Match3Game::PreventAutomatchesIfPossible() const {
    return preventAutomatchesIfPossible || Settings().generalSettings.preventAutomatchesIfPossible;
}

bool Match3Game::StrictAsPossibleToprevent() const {
    return preventAutomatchesIfPossible || Settings().generalSettings.strictAsPossibleToPrevent;
}

// The order of the tests matters: the early answers draw nothing from the seeded stream, so moving
// the draw forward would change the game that a seed gives. The limit comes first and applies to
// an ended game too: 30 matches in a move are still within it, 31 are not.
bool Match3Game::IsPreventAutomatedMachesIfPossible() {
    constexpr int patience = 30; // matches: some boards would go on for ever
    if (board.CurrentMoveMatches() > patience) return false;
    if (board.isGameEnded) return true;
    if (!PreventAutomatchesIfPossible()) return false;
    if (!level || !level->useChanceToNotPreventChipMatching) return true;
    return level->chanceToNotPreventChipMatching >= float(RandomRange(0, 100));
}

int64_t Match3Game::TimePlayed() const { return engine::App::Get().clock.UtcTicks() - startTimestampTicks; }

int64_t Match3Game::TotalCoinsSpent() const {
    int64_t coins = 0;
    for (const BoughtMovesOffer& offer : moveOffersBought) coins += offer.coins;
    return coins;
}

BoardScreen& Match3Game::Screen() const {
    static BoardScreen none;
    return gameScreen ? *gameScreen : none;
}

// The screen's record has precedence, since it covers the whole stage. Otherwise one is made at
// the first request, with this game as its only board, and then reused. This is why even asking
// for the remaining moves is not const.
std::shared_ptr<StageState> Match3Game::SharedStageState() {
    if (auto shared = Screen().GetStageState()) return shared;
    if (!ownStageState) {
        ownStageState = std::make_shared<StageState>();
        ownStageState->gameProgressList.push_back(std::make_shared<GameProgress>());
        ownStageState->gameProgressList.back()->game = this;
        ownStageState->goals.Add(goals);
    }
    return ownStageState;
}

StageState& Match3Game::GetStageState() { return *SharedStageState(); }

int Match3Game::MovesRemaining() { return GetStageState().MovesRemaining(); }

const Match3Settings& Match3Game::Settings() const { return Match3Settings::Instance(); }

float Match3Game::FrameTime() const { return engine::App::Get().clock.deltaTime; }

// ---- all cells

void Match3Game::ClearSlotLocks() {
    for (Slot* slot : board.sortedSlotsUpdateList) slot->ClearLocks();
}

void Match3Game::AddLockToAllSlots(Lock* lock) {
    if (lock) lock->LockSlots(board.sortedSlotsUpdateList);
}

void Match3Game::RemoveLockFromAllSlots(Lock* lock) { Slot::RemoveLocks(board.sortedSlotsUpdateList, lock); }

void Match3Game::ApplySlotGravityForAllSlots() {
    for (Slot* slot : board.sortedSlotsUpdateList) slot->ApplySlotGravity();
}

// Reaches only the chips lying on the board at the time of the call. Cells without a chip, and
// chips without a view, are passed over.
void Match3Game::SetHasBounceOnAllChips(bool hasBounce) {
    for (const Slot* slot : board.sortedSlotsUpdateList)
        if (const Chip* chip = slot->GetSlotComponent<Chip>())
            if (auto* view = chip->GetComponentBehaviour<ChipView>()) view->SetHasBounce(hasBounce);
}

} // namespace ZVMatch3
