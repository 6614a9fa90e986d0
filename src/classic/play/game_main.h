#pragma once

#include <array>
#include <functional>
#include <memory>

#include "classic/levels/goals.h"
#include "classic/levels/pool_names.h"
#include "classic/play/busy.h"
#include "classic/play/scene_main.h"
#include "core/basics/date_time_utility.h"

namespace classic {

class BoardEvents;
class CreamTrail;
class GoalCounters;
class LevelResult;
class MapData;
class Matching;
class MoveFinder;

enum class GameFailResultReason {
    None = 0,
    Clear,
    UserManualQuitButton,
    ScoreNoStar,
    MissionFailed,
    NoMoreMoveCount = 5,
    ShuffleLimit,
    NotMoveBlock,
    Other
};
enum class VSTurn { Player = 0, CPU = 1 };

// The controller of the classic board. It starts a level, lets the turns follow each other and says who may
// act when. What else it does has a component of its own on the same object, reached through it:
//
//     GameMain::main()->goals->DecreaseCollect(CollectBlockType::Crunky);
class GameMain : public SceneMain<GameMain> {
public:
    engine::Ref<Matching> matching;
    engine::Ref<MoveFinder> moves;
    engine::Ref<LevelResult> result;
    engine::Ref<BoardEvents> events;
    engine::Ref<GoalCounters> goals;
    engine::Ref<CreamTrail> creamTrail;

    static constexpr float BounceTweenTime = 0.3f;     // of a piece that lands
    static constexpr float BlockDropDelayTime = 0.15f; // of new special pieces
    static constexpr float CrowMovingTime = 0.583f;
    static constexpr int MaxBooster = 5;

    // ---- a level
    void StartProto(int level);
    void StartProto(std::shared_ptr<MapData> mapData);
    void StartSession(GoalTarget sessionType);
    static void Reset(); // of the one in the scene, for a new board
    static void ResetBoard();
    void OnMessageStartCompleted();
    void ProcessAfterOnMessageStartCompleted();
    void SkipTutorial();
    void ProcessGameQuit(bool isRetry);
    void ForceQuitProgress(bool isRetry);
    void Leave(); // the player gives up; pop-ups stay
    void OnPressButtonExit();
    void OnEventExitYes();
    void OnEventGameRetry();
    void PlayGameBGM();

    // ---- a turn
    void TurnStart(); // a swap begins, or a candy rolls
    void StartCombo() { ComboCount = 0; }
    // It counted: that costs a move, and the board settles. There is no boss who would have a turn.
    void TurnEnd(bool passToBossTurn = false);
    void TurnEndAfterUsingBooster();
    void SetBestMovesNull();
    void EventCounter() { eventCount++; }
    int GetMovementID() { return ++lastMovementId; }
    void IncreaseMoveCount(int count) { SetMoveCount(moveCount + count); }

    // ---- who may act
    bool CanIAnimate() const; // begin a swap
    bool CanIMatch() const;
    bool CanINextTurn() const;
    bool CanIShuffle() const;
    bool CanIGravity() const;
    bool CanIWait() const; // the board is idle
    bool CanMoveBoard() const { return busy->fillingMilkEffectCount == 0; }
    bool CanISpewCandyFactory() const { return busy->SpewingCandyFactoryCount == 0; }
    // Ends when the board has been idle for more than 0.1 s.
    engine::Routine WaitIdle();

    // ---- what goes on: see busy.h
    // A turn, as waitPlayResult leads through it. A flag or counter is up where its line is drawn:
    //
    //                               swap  matches and falls  full jars  rails ... crows, bags  slimes
    //     Swaping                   ----
    //     animate                   ----                        ---       ---  ---  ---         -----
    //     isTurnResultEnd is false      -----------------------------------------------------------
    //     matching, gravity             ---- ------  ---         --          --
    //     canBombCandyFactory                                  -----
    //     pausesPlay, locksDrop                                           ---  ---  ---         -----
    //
    // Each step waits until the board is idle: WaitIdle. A swipe comes to nothing until all is down:
    // ControlAssistant::MaySwap. Then GamePlaySession ends the level by isGameResult, or shuffles a board
    // without moves.
    std::shared_ptr<BusyCounters> busy = std::make_shared<BusyCounters>();
    bool IsPlaying() const { return isStarted && !isGameResult && busy->pausesPlay == 0; }
    bool IsLockDrop() const { return busy->locksDrop > 0; }
    bool isStarted = false; // play was begun, and hasn't ended for good
    bool isGameResult = false;
    bool isBonusTime = false; // matches go on after the result
    bool isTurnResultEnd = true;
    bool waitContinue = false;            // out of moves, until the player gets more
    bool canSwap = false;                 // the level has opened
    bool isTutorial = false;              // each touch is a tap
    bool outOfGame = false;               // won, and the celebration is over
    bool doingStartCameraTween = false;   // the board still comes nearer
    bool isJustGenerateChip = false;      // a piece was made in this frame
    bool canBombCandyFactory = false;     // full jars spray
    bool completeBombCandyFactory = true; // no jar has still to spray
    bool IsMovingNextMap = false;         // on the way to the next part of a long board
    bool isMagicHammerUsing = false;      // from its choice to its blow

    // ---- counts of this level
    int MoveCount() const { return moveCount; }
    void SetMoveCount(int count); // never below 0; the HUD shows it
    int Score() const { return score; }
    void SetScore(int value);
    int ComboCount = 0; // matches of this turn
    VSTurn currentTurn = VSTurn::Player;
    int eventCount = 0; // grows whenever something has happened: hints and shuffles come once for each value
    int lastMovementId = 0;                         // of the piece that was moved last
    int shuffleOrder = 0;                           // the event of the last search for moves
    std::array<int, MaxBooster> UsedBoosterCount{}; // by kind
    game::DateTime startTime = game::DateTimeUtility::GetUtcNow();

    // ---- for a scene to set: no rule does
    std::array<int, 3> headstartBooster{}; // three moves more, two line bombs, two bombs
    bool onFirstAction = false;            // regions swell as a level begins, where others move at once
    bool PauseControl = false;             // swipes come to nothing
    int ObsPauseTurnCount = 0;             // so many turns without the board's events

    // ---- only noted: no rule asks for it
    bool isFirstBoardSetting = false;                      // the board's events before the first turn are on
    bool firstChipGeneration = true;                       // no pieces were exchanged yet
    bool IsUseBooster = false;                             // one was used in this level
    bool IsGettingItem = false;                            // moves that were dug up fly to the HUD
    int swapEvent = 0;                                     // swaps that made a match
    std::array<int, MaxBooster> UsedBoosterCountForSync{}; // by kind; stays 0

    // ---- milk for crackers: rows that are full, and how many it takes
    int curOreoMilkHeight = -1, targetOreoMilkHeight = 0;
    bool canMakeOreoCracker = false;

    // ---- routines that the start and the boosters use
    engine::Routine ShowTextEffect(SpawnStringEffectType effectTextType);
    engine::Routine PlaceHeadStartBooster();
    engine::Routine playWithBuffItems(int buffID, int rewardCount);

    void Destroyed() override;

private:
    int moveCount = 0, score = 0;
    std::shared_ptr<MapData> level; // outlives the record that replaces it

    void BeginAnew();
    void ShowBoard();
    engine::Routine GiveHeadStart(int moves);
    engine::Routine GamePlaySession();
    engine::Routine waitPlayResult();
    engine::Routine waitPlayResultAfterUsingBooster(bool firstMove);
    engine::Routine firstDyanmicBoard(float delayTime);
    engine::Routine waitDynamicBoard(bool firstMove, float delayTime);
    engine::Routine waitDynamicBoardCommon(bool moveBoardForce);
};

// Makes the controller with all its components on an object.
engine::Ref<GameMain> AddGameMain(const engine::Builder& build);

} // namespace classic
