/*
 * Runs the board's longer shows as routines that are stepped frame by frame: the slide in and out,
 * the win and the shuffle. The slides and the win share animationEnum, so starting one replaces
 * the other, while the shuffle has a routine of its own. Lessons are checked against the count of
 * moves, and the start boosters wait until no enabled lesson is left. Hammers go through a
 * placement screen and come back by a callback. Callbacks given to screens and actions hold a Ref
 * to the game and test it, since they may be called after it has gone.
 */
#include <algorithm>
#include <array>
#include <map>
#include <ranges>
#include <span>
#include <utility>

#include "core/basics/frame_time.h"
#include "core/scenes/zv_util.h"
#include "match3/board/actions/hammer_hit_action.h"
#include "match3/board/actions/place_powerup_action.h"
#include "match3/board/actions/show_potential_match_action.h"
#include "match3/board/actions/show_tutorial_mask_action.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/game/stage_state.h"
#include "match3/board/interfaces/board_listeners.h"
#include "match3/board/levels/win_screen_arguments.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/bubbles.h"

// What the whole board shows, and what the player gets besides moves: lessons, start boosters, hammers.

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Routine;
using engine::Vec3;

// ---- it comes and goes

void Match3Game::StartInAnimation() {
    const WinScreenBoardInAnimation& settings = Settings().winScreenInAnimation;
    animationEnum = MoveBoard({.fromOffset = settings.offset,
                               .fromScale = settings.scale,
                               .duration = settings.duration,
                               .curve = settings.curve});
    // Stepped here once, so that the board already stands at its starting offset and scale when
    // this returns, and is not seen at rest first.
    animationEnum.Step();
}

void Match3Game::StartWinScreenBoardAnimation() {
    // No starting scale is given, so MoveBoard leaves the scale alone.
    const WinScreenBoardOutAnimation& settings = Settings().winScreenBoardOutAnimation;
    animationEnum =
        MoveBoard({.toOffset = settings.offset, .duration = settings.duration, .curve = settings.outCurve});
}

// Offsets count from where the container stands when the routine begins, and its scale at that
// time is the one a scaled move ends with.
Routine Match3Game::MoveBoard(BoardMove move) {
    if (!boardContainer) co_return;
    place = boardContainer->LocalPosition();
    const Vec3 scale = boardContainer->LocalScale();
    // Time is added after the test, so the last pass runs with time past the duration: with 0.5 s
    // and frames of 0.2 s the passes see 0.2, 0.4 and 0.6. A duration of zero still gets one pass.
    // The container is tested again after each wait, as it may have gone in between.
    for (float time = 0; time <= move.duration && boardContainer; co_await NextFrame{}) {
        time += FrameTime();
        const float share = move.curve.Eval(Share(time, move.duration));
        movedAway = glm::mix(move.fromOffset, move.toOffset, share);
        boardContainer->SetLocalPosition(place + movedAway);
        if (move.fromScale) boardContainer->SetLocalScale(glm::mix(*move.fromScale, scale, share));
    }
}

void Match3Game::ShakeCamera() { ShakeCamera(Settings().generalSettings.shakeSettings); }

void Match3Game::ShakeCamera(const CameraShakeSettings& shakeSettings) {
    // A scale of zero or less turns all shakes off, whichever settings the caller brings.
    const float scale = Settings().generalSettings.shakeScale;
    if (cameraShaker && scale > 0) cameraShaker->Shake(shakeSettings, scale);
}

// ---- the win

namespace {

constexpr int CoinsPerMove = 5; // for each that is left after a win

std::vector<Chip*> PowerupsOn(const Match3Board& board) {
    std::vector<Chip*> powerups;
    for (const Slot* slot : board.sortedSlotsUpdateList)
        if (Chip* chip = slot->GetSlotComponent<Chip>(); chip && chip->IsPowerup()) powerups.push_back(chip);
    return powerups;
}

// Only compared with an earlier sum, to see whether a round of powerups has worn anything down.
int TotalBlockerLevel(const Match3Board& board) {
    int level = 0;
    for (const Slot* slot : board.sortedSlotsUpdateList) level += slot->TotalBlockerLevel();
    return level;
}

} // namespace

// The board has to keep updating for the powerups to go off, while the player may no longer touch
// it. The callback is stored before the first step, because EndWinAnimation does nothing without
// one.
void Match3Game::StartWinAnimation(std::shared_ptr<WinScreenInitArguments> winScreenArguments,
                                   std::function<void()> onComplete) {
    board.isUpdateSuspended = false;
    board.isInteractionSuspended = true;
    onWinAnimationComplete = std::move(onComplete);
    animationEnum = DoWinAnimation(std::move(winScreenArguments));
    animationEnum.Step();
}

// By a tap or by itself, whichever comes first.
void Match3Game::EndWinAnimation() {
    // Taking the callback out leaves the member empty, so the later of the two ways here, the tap
    // or the end of the routine, returns at once and the win is completed a single time.
    const auto onComplete = std::exchange(onWinAnimationComplete, {});
    if (!onComplete) return;
    animationEnum = {};
    Screen().HideTapToContinue();
    onComplete();
}

// Waits for the praise to end, turns the moves left into powerups, then fires everything on the
// board. The total of coins is settled before anything goes off.
Routine Match3Game::DoWinAnimation(std::shared_ptr<WinScreenInitArguments> arguments) {
    constexpr float longestWellDone = 8; // seconds
    // Shared with the callback, which may be called when this routine is already gone.
    const auto isWellDoneOver = std::make_shared<bool>(false);
    if (!isWellDoneShown) Screen().ShowWellDone([isWellDoneOver] { *isWellDoneOver = true; });
    Screen().ShowConfetti();
    board.currentCoins = arguments->baseStageWonCoins;
    Screen().ShowCoins();
    Screen().SetCoinsCount(board.currentCoins);
    int64_t coins = 0;
    // Only powerups already there are counted here. Those made from moves bring their coins
    // through addCoins and are added to the total by number.
    for (Chip* chip : PowerupsOn(board)) {
        chip->carriesCoins = CoinsPerChipType(chip->chipType, CoinsPerMove);
        coins += chip->carriesCoins;
    }
    // Read once and never below zero, so that the gifts placed and the coins paid rest on the same
    // number.
    const int moves = std::max(MovesRemaining(), 0);
    for (float time = 0; !*isWellDoneOver; co_await NextFrame{}) {
        time += FrameTime();
        // If the praise was already on show, no callback was handed over to end the wait. Then it
        // ends when that praise is done and the board has settled, or after the longest time, so a
        // board that never settles can't hold up the win.
        if (isWellDoneShown)
            *isWellDoneOver = time > longestWellDone || (isWellDoneShownDone && IsBoardFullySettled());
    }

    TurnMovesIntoPowerups(moves);
    // With powerups carrying 12 coins and 4 moves left this is 12 + 4 * 5 = 32. It is set before
    // the tap is offered, so ending early costs the player no coins.
    arguments->additionalCoins = coins + moves * CoinsPerMove;
    Screen().ShowTapToContinue([game = engine::Ref(this)] {
        if (game) game->EndWinAnimation();
    });
    co_await FireAllPowerups();
    EndWinAnimation();
}

void Match3Game::TurnMovesIntoPowerups(int moves) {
    // Bomb stands in the list twice, so an even draw gives it two times in five and the others one
    // in five.
    constexpr std::array gifts{ChipType::HorizontalRocket, ChipType::VerticalRocket, ChipType::Bomb,
                               ChipType::SeekingMissle, ChipType::Bomb};
    for (int i = 0; i < moves; i++) {
        const ChipType gift = engine::OneOf(gifts, board.randomProvider);
        // The number is fixed for each gift when it is queued. With 3 moves the gifts start after
        // 0, 0.1 and 0.2 seconds, and the counter is set to 2, 1 and 0 as they complete.
        const auto countDown = [game = engine::Ref(this), left = moves - i - 1] {
            if (game) game->Screen().SetMovesCount(left);
        };
        board.actionManager.Start<PlacePowerupAction>(
            PlacePowerupAction::Parameters{.game = this,
                                           .powerup = gift,
                                           .initialDelay = 0.1f * float(i),
                                           .addCoins = CoinsPerMove,
                                           .onComplete = countDown});
    }
}

// A few at a time, until there are none, or they change nothing any more.
Routine Match3Game::FireAllPowerups() {
    constexpr size_t powerupsAtOnce = 5;
    while (true) {
        while (!IsBoardFullySettled()) co_await NextFrame{};
        // Gathered anew each round, since a round may use up more powerups than it fired. With 7
        // on the board, 5 are fired first and whatever is left of the others comes next.
        std::vector<Chip*> powerups = PowerupsOn(board);
        if (powerups.empty()) co_return;
        ZVUtil::Shuffle(powerups);
        powerups.resize(std::min(powerups.size(), powerupsAtOnce));
        // Taken before the hits, to be compared once the board has settled again.
        const int blockerLevel = TotalBlockerLevel(board);
        float delay = 0;
        for (const Chip* chip : powerups) {
            if (!chip->slot) continue; // one before it has taken it along
            const auto destroyParams = std::make_shared<SlotDestroyParams>();
            destroyParams->activationDelay = delay;
            chip->slot->OnDestroySlot(destroyParams);
            // Only powerups really fired move the delay on, so those skipped leave no gap in the
            // rhythm.
            delay += 0.05f;
        }
        // One frame passes before the board is asked, so that one which still counts as settled
        // right after the hits doesn't end the wait too soon.
        co_await NextFrame{};
        while (!IsBoardFullySettled()) co_await NextFrame{};
        // Some covers take every hit and never break.
        const bool isAnyGone = std::ranges::any_of(powerups, [](const Chip* chip) { return !chip->slot; });
        // Goes on if at least one of the round has left its slot or a blocker has lost a level.
        // Without this, powerups that can't be set off would keep the loop, and so the win,
        // running for ever.
        if (!isAnyGone && TotalBlockerLevel(board) == blockerLevel) co_return;
    }
}

// ---- shuffling

void Match3Game::ShuffleBoard() {
    // Set at once, before the routine has taken a step, and cleared at its very end. Hammers are
    // refused in the meantime.
    board.isShufflingBoard = true;
    shuffleBoardAnimation = DoShuffleBoardAnimation();
}

void Match3Game::UpdateBoardShuffle() { shuffleBoardAnimation.Step(); }

// The colours change between showing and hiding the shuffle screen, and at least a second passes
// before it is hidden again.
Routine Match3Game::DoShuffleBoardAnimation() {
    if (board.bubblesBoardComponent) board.bubblesBoardComponent->CancelSpread();
    co_await Screen().ShowShuffle();
    RecolorBoard();
    for (float time = 0; time < 1; co_await NextFrame{}) time += FrameTime();
    co_await Screen().HideShuffle();
    board.isShufflingBoard = false;
}

// Pieces with a flower keep their colours, unless that leaves no move. Then the flowers go to others of the
// same colours, as many as there are.
void Match3Game::RecolorBoard() {
    const PopulateBoard::Params params{.availableColors = board.availableColors,
                                       .maxPotentialMatches = Settings().maxPotentialMatchesAtStart,
                                       .randomProvider = &board.randomProvider};
    std::map<ItemColor, int> flowers; // still to be given to pieces of that colour
    PopulateBoard::BoardRepresentation colored;
    colored.Init(*this, false);
    if (!board.populateBoard.RandomPopulate(colored, params)) {
        // Counted before any chip is recoloured, while itemColor still tells the old colours. Two
        // red pieces with flowers give flowers[red] = 2, and the first two chips in slot order
        // that come out red get them.
        for (const Slot* slot : board.sortedSlotsUpdateList)
            if (const Chip* chip = slot->GetSlotComponent<Chip>(); chip && chip->hasGrowingElement)
                flowers[chip->itemColor]++;
        colored.Init(*this, true);
        board.populateBoard.RandomPopulate(colored, params);
    }

    // The list may hold empty places. Only plain chips whose cell was really filled are touched,
    // so a cell that the populate left open keeps its piece as it was.
    for (const Slot* slot : board.slots) {
        Chip* chip = slot ? slot->GetSlotComponent<Chip>() : nullptr;
        if (!chip || chip->chipType != ChipType::Chip) continue;
        const auto* cell = colored.GetSlot(slot->position);
        if (!cell || !cell->needsToBeGenerated || !cell->isGenerated) continue;
        // A colour not in the map is added with 0, so after a first populate that succeeded nobody
        // gets a flower here.
        int& flowersLeft = flowers[cell->itemColor];
        Recolor(*chip, cell->itemColor, flowersLeft > 0);
        flowersLeft = std::max(flowersLeft - 1, 0);
    }
}

void Match3Game::Recolor(Chip& chip, ItemColor color, bool getsFlower) {
    chip.itemColor = color;
    if (auto* view = chip.GetComponentBehaviour<ChipView>()) view->ChangeClothTexture(color);
    // At most one of the two happens. A piece that has a flower and is to get one keeps the one it
    // has.
    if (chip.hasGrowingElement && !getsFlower) chip.DestroyGrowingElement();
    if (!chip.hasGrowingElement && getsFlower)
        chip.AttachGrowingElement(CreateGrowingElementPieceBehaviour());
}

// ---- lessons and start boosters

namespace {

// The automatic player needs no lessons, and would wait for their end for ever.
std::span<const LevelDefinition::TutorialMatch> TutorialMatchesOf(const Match3Game& game) {
    if (!game.level || game.initParams->isAIPlayer) return {};
    return game.level->tutorialMatches;
}

} // namespace

// The n-th lesson is for the n-th move. The start boosters are placed when no more lessons will come.
void Match3Game::UpdateTutorialMatches(bool isBoardSettled) {
    // Comes before the early return, because a running lesson has to hear of an unsettled board
    // too.
    if (tutorialAction) tutorialAction->isBoardSettled = isBoardSettled;
    if (!isBoardSettled || IsUserInteractionSuspended()) return;
    const auto matches = TutorialMatchesOf(*this);
    const auto move = size_t(board.userMovesCount);
    // Each move is looked at once: at move 0 nextTutorialMatch becomes 1, and later calls with the
    // same count pass by. If the count jumps from 0 to 2, lesson 1 is left out and not made up
    // for.
    if (move >= nextTutorialMatch) {
        nextTutorialMatch = move + 1;
        if (move < matches.size() && matches[move].isEnabled)
            ShowTutorialMatch(matches[move], nextTutorialMatch == matches.size());
    }
    if (areBoostersPut || tutorialAction) return;
    // Disabled lessons don't hold the boosters back. Dropping more than there are gives an empty
    // range, so a count of moves past the last lesson is fine.
    const bool isAnyLeft = std::ranges::any_of(matches | std::views::drop(nextTutorialMatch),
                                               &LevelDefinition::TutorialMatch::isEnabled);
    if (isAnyLeft) return;
    areBoostersPut = true;
    PutBoosters(putBoosters);
}

void Match3Game::ShowTutorialMatch(const LevelDefinition::TutorialMatch& match, bool isLast) {
    // Until the board has settled after it, the player waits for the next one.
    const auto hold = [game = engine::Ref(this)] {
        if (game) game->board.isTutorialHoldingInteraction = true;
    };
    // Clearing tutorialAction also opens the way for the start boosters, which wait as long as a
    // lesson is running.
    const auto end = [game = engine::Ref(this)] {
        if (!game) return;
        game->board.isTutorialHoldingInteraction = false;
        game->tutorialAction = nullptr;
    };
    // Kept in a member so that UpdateTutorialMatches can pass on whether the board has settled.
    tutorialAction = std::make_shared<ShowTutorialMaskAction>();
    tutorialAction->Init(
        {.match = match, .game = this, .onMiddle = isLast ? std::function<void()>() : hold, .onEnd = end});
    board.nonChangeStateActionMenager.AddAction(tutorialAction);
}

// The goals are highlighted either way: at once if there is nothing to place, otherwise when the
// last booster has completed.
void Match3Game::PutBoosters(bool withBoosters) {
    if (!withBoosters || initParams->activeBoosters.empty()) return HighlightAllGoals();
    const auto& boosters = initParams->activeBoosters;
    float delay =
        initParams->giftBoosterLevel > 0 ? Screen().ShowRankedBoosters(initParams->giftBoosterLevel) : 0;
    for (const BoosterConfig& booster : boosters) {
        PlacePowerupAction::Parameters parameters{
            .game = this, .powerup = booster.GetChipType(), .initialDelay = delay, .internalAnimation = true};
        // Compared by address, not by value, so that two boosters of the same kind are not both
        // taken for the last.
        if (&booster == &boosters.back())
            parameters.onComplete = [game = engine::Ref(this)] {
                if (game) game->HighlightAllGoals();
            };
        board.actionManager.Start<PlacePowerupAction>(parameters);
        delay += Settings().placePowerupActionSettings.delayBetweenPowerups;
    }
}

// ---- hammers

void Match3Game::Callback_ShowActivatePowerup(PowerupStock& powerup) {
    if (IsTutorialActive() || IsDecided() || board.isShufflingBoard || IsUserInteractionSuspended()) return;
    if (powerup.OwnedCount() < 1) {
        // The counts are refreshed whatever the answer from the purchase screen was.
        Screen().ShowPurchaseBooster(powerup, [game = engine::Ref(this)](bool) {
            if (game) game->Screen().RefreshPowerups();
        });
        return;
    }
    // Stays set until Callback_OnPlacePowerup, which the placement screen has to call for a cancel
    // as well.
    board.isPowerupSelectionActive = true;
    if (showMatchAction) showMatchAction->Stop();
    Screen().ShowPowerupPlacement(
        {.powerup = &powerup,
         .game = this,
         .onComplete = [game = engine::Ref(this)](const PlacementCompleteArguments& placement) {
             if (game) game->Callback_OnPlacePowerup(placement);
         }});
}

void Match3Game::Callback_OnPlacePowerup(const PlacementCompleteArguments& completeArguments) {
    // Cleared before the test for a cancel, or a cancelled placement would leave the board in
    // selection.
    board.isPowerupSelectionActive = false;
    Screen().RefreshPowerups();
    if (completeArguments.IsCancel()) return;
    PowerupStock& powerup = *completeArguments.initArguments.powerup;
    // The use is booked only now that a target is chosen, so a cancel costs nothing. The second
    // refresh shows the new count.
    powerup.SetUsedCount(powerup.UsedCount() + 1);
    Screen().RefreshPowerups();
    board.actionManager.Start<HammerHitAction>(
        HammerHitAction::InitArguments{.game = this, .completeArguments = completeArguments});
    StageState& stage = GetStageState();
    if (powerup.Type() == PowerupType::PowerHammer)
        stage.powerHammersUsed++;
    else
        stage.hammersUsed++;
    engine::Call(BoardListeners::Instance().hammerUsed, powerup.Type());
}

} // namespace ZVMatch3
