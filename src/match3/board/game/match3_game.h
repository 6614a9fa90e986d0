#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/sound/sfx_type.h"
#include "engine/component.h"
#include "engine/curve.h"
#include "match3/board/cells/tiles_slots_provider.h"
#include "match3/board/game/extra_falling_chips.h"
#include "match3/board/game/heuristic_ai_player.h"
#include "match3/board/game/piece_creator.h"
#include "match3/board/goals/match3_goals.h"
#include "match3/board/interfaces/board_screen.h"
#include "match3/board/interfaces/match3_particles.h"
#include "match3/board/levels/match3_game_params.h"
#include "match3/board/moves/potential_match.h"
#include "match3/board/moves/swap_params.h"

namespace ZVMatch3 {

struct DestroyIslandArguments;
struct Match3Settings;
class ShowPotentialMatchAction;
class ShowTutorialMaskAction;
struct WinScreenInitArguments;

// What was bought when the moves had run out.
struct BoughtMovesOffer {
    struct Powerup {
        ChipType powerup = ChipType::Bomb;
        int count = 0;
    };
    int movesCount = 0;
    int64_t coins = 0; // what it cost, when it was paid in coins
    std::vector<Powerup> powerups;
};

struct GoalCollectParams {
    GoalBase* goal = nullptr;
    SharedDestroyParams destroyParams; // may be none
};

// One board being played.
//
//     BoardScreen, BoardInput, views      above the board: asked, never needed. Without them it plays the same
//          ^  Ref, may be absent
//     Match3Game                          the rules; its operations fill several source files
//          |== PieceCreator               its base: makes what fills the cells, and what is seen of it
//          |     '== BoardGeometry        the base of that: where cells lie, and which ones an effect hits
//          |-- goals                      what is to be collected
//          '-- board  Match3Board         the state; owns everything below until it is torn down
//                |-- Slot                 a cell. Holes are none
//                |     '-- SlotComponent  what lies in it: Chip, blockers, walls, lights
//                |-- actionManager        runs BoardActions: swaps, destruction, flights
//                |-- BoardComponent       bubbles, belts
//                '-- searches             matches, possible moves, power-ups
//
// A frame makes one step, or several in tests of levels. A step: the input acts; actions go on; every cell
// updates, those that make room for others first; matches are found and cleared; possible moves are listed;
// belts and bubbles move; the end is decided; when all is quiet, a stuck board is shuffled, the next tutorial
// move is shown, or a hint. The order is part of the rules.
//
// Whatever takes time is a BoardAction. It locks the cells it works on, and goes to `board.actionManager`:
// while that has any, the board is not settled, no end is decided and no hint shown. Only what changes
// nothing, the hint and the tutorial's mask, goes to `board.nonChangeStateActionMenager`.
//
// Destroying a cell (Slot::OnDestroySlot) asks its components from the top down. A power-up that is hit fires
// by an action of its own, which destroys more cells: that is all a chain reaction is.
//
// All chance comes from one seeded stream, so a seed and the same moves give the same game. Never draw from
// it for looks.
class Match3Game : public engine::Component, public PieceCreator {
public:
    Match3Game();
    ~Match3Game() override;

    // ---- the game and its step
    // In this order: Init, CreateBoard, SetStageDifficulty, StartGame; then the frames.
    void Init(engine::Ref<BoardScreen> screen, const Match3GameParams& params);
    void SetStageDifficulty(Difficulty difficulty);
    void StartGame(bool putBoosters); // with the start boosters, if it is the first board of the stage
    void Update() override;
    void StepSymulation(float deltaTime, int iteration);

    void SuspendGame() { board.isUpdateSuspended = true; }
    void ResumeGame() { board.isUpdateSuspended = false; }
    void SuspendGameSounds() { board.isGameSoundsSuspended = true; } // for good
    void QuitGame();                                                 // reports nothing
    void ContinueGameAfterOffer(int bonusMoveCount);
    void ContinueGameAfterOffer(const BoughtMovesOffer& offer);
    void EndGame(bool isWin);
    void Leave1Move();
    void HideBoard();

    void Play(SFXType sound, int variationIndex = 0);
    const Match3Settings& Settings() const;
    BoardScreen& Screen() const; // one that does nothing, if there is none
    StageState& GetStageState();
    int MovesRemaining();    // of the whole stage
    float FrameTime() const; // the engine's; not scaled by initParams.timeScale

    void OnSlotSetDirty(Slot&) { board.isDirtyInCurrentFrame = true; }
    void ClearSlotLocks();
    void AddLockToAllSlots(Lock* lock);
    void RemoveLockFromAllSlots(Lock* lock);
    void ApplySlotGravityForAllSlots();
    void SetHasBounceOnAllChips(bool hasBounce);
    int RandomRange(int min, int max) const { return board.RandomRange(min, max); }
    float RandomRange(float min, float max) const { return board.RandomRange(min, max); }

    bool IsOutOfMoves();
    bool IsDecided() const; // won or lost, though the last pieces may still fly
    bool IsUserInteractionSuspended() const;
    bool IsBubblesSuspended() const { return board.isGameEnded || board.isInteractionSuspended; }
    bool IsConveyorSuspended() const;
    bool IsConveyorMoving() const;
    bool IsAnySlotMoving() const;
    bool IsBoardFullySettled() const; // no match, no action, nothing moves
    bool IsTutorialActive() const { return tutorialAction != nullptr; }
    bool IsInputActive() const { return input && input->IsActive(); }
    bool PreventAutomatchesIfPossible() const;
    bool StrictAsPossibleToprevent() const;
    // Draws a random number on some levels: ask once for each new piece, and for nothing else.
    bool IsPreventAutomatedMachesIfPossible();
    int64_t TotalTimePlayed() const { return endTimestampTicks - startTimestampTicks; }
    int64_t TimePlayed() const;
    int TimesBoughtMoves() const { return int(moveOffersBought.size()); }
    int64_t TotalCoinsSpent() const;

    // ---- moves
    // A swap is refused, silently or with a nudge, or becomes an action, which has then made its first step.
    bool TrySwitchSlots(const SwitchSlotsArguments& arguments);
    bool TrySwitchSlots(IntVector2 pos1, IntVector2 pos2, bool instant);
    void TryShowSwitchNotPossible(IntVector2 pos1, IntVector2 pos2);
    void TapOnSlot(IntVector2 position, std::shared_ptr<SwapParams> swapParams = nullptr);

    // ---- matches, counts and goals
    // With the move that made the matches; those that nobody made have none.
    void ProcessMatches(Matches& matches, std::shared_ptr<SwapParams> swapParams = nullptr);
    bool ProcessIsland(Island& island, std::shared_ptr<SwapParams> swapParams); // false: it waits
    void FinishDestroySlots(const DestroyIslandArguments& arguments);
    void OnUserMadeMove();
    void OnPickupGoal(const GoalCollectParams& goalCollect);
    void OnScoreAdded(int score);
    void OnCollectCoin();
    void OnCollectedMoreMoves(int count);
    void HighlightAllGoals();
    void TryHighlightGoals();
    void HighlightGoal(GoalBase* goal);
    int TotalSlotsGoalsRemainingCount() const;

    // ---- shows, shuffling, tutorial, boosters
    void StartInAnimation();
    void StartWinAnimation(std::shared_ptr<WinScreenInitArguments> winScreenArguments,
                           std::function<void()> onComplete);
    void StartWinScreenBoardAnimation();
    void ShuffleBoard();
    void UpdateBoardShuffle(); // in each step while it lasts
    void PutBoosters(bool putBoosters);
    void UpdateTutorialMatches(bool isBoardSettled);
    void Callback_ShowActivatePowerup(PowerupStock& powerup); // the player wants to use a hammer
    void Callback_OnPlacePowerup(const PlacementCompleteArguments& completeArguments);
    void ShakeCamera();
    void ShakeCamera(const CameraShakeSettings& shakeSettings);
    int CoinsPerChipType(ChipType, int coinsPerPowerup) const { return coinsPerPowerup; }

    // ---- hints
    // All candidates with their scores, in one list that the next call overwrites.
    std::vector<PotentialMatch>& FillPotentialMatchesWithScore(bool onlyBestPowerups = false);
    PotentialMatch GetBestPotentialMatch(const std::vector<PotentialMatch>& matches);
    PotentialMatch GetBestPotentialMatchAction();
    PotentialMatch ChoosePotentialMatch();                           // as the level wants its hints
    bool IsBetter(const PotentialMatch& a, const PotentialMatch& b); // b is better than a
    void ShowHint();                                                 // if there is anything to suggest

    // ---- construction
    // The offset is added to the place of the play area. It never fails: a stuck board is shuffled in play.
    void CreateBoard(std::shared_ptr<const LevelDefinition> level, engine::Vec3 offset = engine::Vec3(0));
    // Once more when the screen has another shape, with its object at the origin.
    void FitIntoPlayArea(engine::Vec3 offset);
    void AddConveyorBelt(const LevelDefinition::ConveyorBelt& conveyorBelt, int index);
    void ConnectGravity();      // finds out who updates first, once all cells and their links stand
    void FillIncomingGravity(); // finds out what comes from where, again whenever walls have moved

    // ---- state
    Match3Goals goals;
    ExtraFallingChips extraFallingChips;
    HeuristicAIPlayer aiPlayer;
    bool gameStarted = false;
    int64_t startTimestampTicks = 0, endTimestampTicks = 0; // UTC
    std::vector<BoughtMovesOffer> moveOffersBought;
    int movesSettledCount = 0;
    // Somebody else shows that the board is won, and for how long: then it shows no banner of its own.
    bool isWellDoneShown = false, isWellDoneShownDone = false;
    // The one hint, made with the first and started again and again; and the tutorial's mask, while there is
    // one.
    std::shared_ptr<ShowPotentialMatchAction> showMatchAction;
    std::shared_ptr<ShowTutorialMaskAction> tutorialAction;

    // Set up by the scene; all may be missing.
    engine::Ref<BoardScreen> gameScreen;
    engine::Ref<BoardInput> input;
    engine::Ref<CameraShaker> cameraShaker;
    engine::Ref<DifficultyChanger> difficultyChanger;
    engine::Ref<TilesRenderer> borderRenderer, slotsRenderer;
    engine::Ref<TilesRenderer> conveyorSlotsRenderer, conveyorBorderRenderer, conveyorHoleRenderer;
    engine::Ref<TilesRendererPool> slotsRendererPool;
    std::vector<engine::Ref<BoardOverlay>> overlays; // in drawing order
    Match3Particles particles;

private:
    struct BoardMove {
        engine::Vec3 fromOffset{0}, toOffset{0}; // from where the board stands
        std::optional<engine::Vec3> fromScale;   // none: it keeps its own
        float duration = 0;
        engine::Curve curve;
    };

    // ---- the step
    void UpdateSlots(float deltaTime);
    void LookAtBelts();             // may they move?
    bool IsConveyorWaiting() const; // one still has to carry the pieces on after the last move
    void UpdateBoardComponents(float deltaTime);
    void SearchMoves(); // and power-ups
    void CheckEndGameConditions();
    void AwaitMove();
    void OnMoveSettled();
    bool IsHintDue() const; // if a move is awaited
    bool IsWaitingForBubblesToBurst() const;
    std::shared_ptr<StageState> SharedStageState();

    // ---- matches and goals
    void ShowAndDestroy(const DestroyIslandArguments& arguments);
    void ShowMovesLeft(int count);
    void OnGoalComplete(const GoalBase& goal);

    // ---- shows
    engine::Routine MoveBoard(BoardMove move);
    engine::Routine DoWinAnimation(std::shared_ptr<WinScreenInitArguments> arguments);
    void TurnMovesIntoPowerups(int moves);
    engine::Routine FireAllPowerups();
    void EndWinAnimation();
    engine::Routine DoShuffleBoardAnimation();
    void RecolorBoard();
    void Recolor(Chip& chip, ItemColor color, bool getsFlower);
    void ShowTutorialMatch(const LevelDefinition::TutorialMatch& match, bool isLast);

    // ---- hints
    void AddPlainMoves(bool withCreatedPowerups = true);
    void AddPowerupCombines();
    void AddPowerupActivations();
    PotentialMatch GetMatchingPotentialMatchAction();
    PotentialMatch GoodOnFirstAndLastMoves();
    PotentialMatch BestOfSelected();
    const PowerupCombines::PowerupCombine* SelectPowerupCombine();
    const PowerupActivations::PowerupActivation* SelectPowerupActivation();
    const CompoundSlotsSet* SelectPotentialMatch();

    // ---- construction
    void DrawTiles();
    void ChooseColors();
    void CreateSlots(const LevelDefinition::ConveyorBelts& belts);
    void CreateSlot(const SlotDefinition& slotDef, IntVector2 position);
    ItemColor StartColor(const SlotDefinition& slotDef, IntVector2 position);
    void CreateStartPiece(Slot& slot, const SlotDefinition& slotDef, ItemColor itemColor);
    void ConnectPortals(const std::vector<LevelDefinition::Portal>& portals);
    void ConnectJumps();
    void CreateConveyorBelts(const LevelDefinition::ConveyorBelts& belts, int firstColor);
    void DrawBeltsAndHoles(const LevelDefinition::ConveyorBelts& belts);

    std::shared_ptr<StageState> ownStageState;        // without a screen
    std::vector<PotentialMatch> potentialMatchesList; // reused, so that a quiet step allocates nothing
    float lastSlotMove = 0;                           // when a piece moved last, in board time
    // In the last step. At the pace of play tests a piece starts and lands within one, and the next follows
    // in the next: only a step without any movement shows that the board is full.
    bool hasAnySlotMoved = false;
    engine::Routine animationEnum;       // a show of the whole board
    engine::Vec3 place{0}, movedAway{0}; // where the board belongs, and how far from there a show has it
    engine::Routine shuffleBoardAnimation;
    std::function<void()> onWinAnimationComplete;
    bool preventAutomatchesIfPossible = false; // of the level
    bool putBoosters = false, areBoostersPut = false;
    size_t nextTutorialMatch = 0; // the first that may still be shown
};

} // namespace ZVMatch3
