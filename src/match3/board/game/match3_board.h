#pragma once

#include <memory>
#include <vector>

#include "core/basics/random_provider.h"
#include "match3/board/actions/board_action.h"
#include "match3/board/cells/slot.h"
#include "match3/board/game/game_stats.h"
#include "match3/board/game/populate_board.h"
#include "match3/board/levels/level_definition.h"
#include "match3/board/moves/find_matches.h"
#include "match3/board/moves/potential_matches.h"
#include "match3/board/moves/powerup_activations.h"
#include "match3/board/moves/powerup_combines.h"
#include "match3/board/pieces/monster_elements.h"
#include "match3/mechanics/board_component.h"
#include "match3/mechanics/burried_elements.h"
#include "match3/mechanics/carpet_spread.h"

namespace ZVMatch3 {

class BubblesBoardComponent;
class ConveyorBeltBoardComponent;

// Matches made during the current move.
struct MatchesInBoard {
    int currentMove = 0, matchesCount = 0;

    void AddMatch(int move);
};

// How long a cascade has gone on. It is over some time after its last match.
struct TimedCounter {
    static constexpr float Duration = 15; // seconds

    float timeLeft = 0;
    int eventCount = 0;

    void OnUserMadeMove() { *this = {Duration, 0}; }
    void OnMatch() { *this = {Duration, eventCount + 1}; }
    void Update(float deltaTime);
};

// What a generator is to make. Unknown: its own weights have no say this time, and the level's decide.
struct ChipCreateParams {
    ChipType chipType = ChipType::Unknown;
    ItemColor itemColor = ItemColor::Red;
    bool hasIce = false;
    int iceLevel = 0;
};

// The whole state of one board. The game steps it; everybody reads and writes its fields by name.
class Match3Board {
public:
    Match3Board();
    ~Match3Board();
    Match3Board(const Match3Board&) = delete;

    // ---- cells
    IntVector2 size;
    std::vector<Slot*> slots;                 // row by row from the bottom; none for a hole
    std::vector<Slot*> sortedSlotsUpdateList; // all there are, in the order in which they are updated
    uint32_t gravitySearches = 0;             // numbers them, so that a cell knows where one has been

    void Init(IntVector2 size); // no cells yet
    int Index(IntVector2 position) const { return position.y * size.x + position.x; }
    IntVector2 PositionFromIndex(int index) const { return {index % size.x, index / size.x}; }
    bool IsInBoard(IntVector2 p) const { return p.x >= 0 && p.x < size.x && p.y >= 0 && p.y < size.y; }
    bool IsOutOfBoard(IntVector2 p) const { return !IsInBoard(p); }
    int DistanceOutsideBoard(IntVector2 position) const; // 0 inside
    Slot* GetSlot(IntVector2 p) const { return IsInBoard(p) ? slots[Index(p)] : nullptr; }
    void SetSlot(IntVector2 position, Slot* slot);
    size_t ComponentsMade() const { return ownedComponents.size(); } // also those removed from the game

    // Both keep what they make until the board is torn down, whatever becomes of it.
    Slot* NewSlot(Match3Game& game, IntVector2 position);

    // Something for a cell:
    //     auto* box = board.New<BasketBlocker>();
    template <class T, class... Args>
    T* New(Args&&... args) {
        auto made = std::make_unique<T>(std::forward<Args>(args)...);
        T* kept = made.get();
        ownedComponents.push_back(std::move(made));
        return kept;
    }

    // ---- what runs on it
    // What changes the board, and whatever must end before it counts as settled.
    ActionManager actionManager;
    // What only shows something: the hint, the tutorial's mask.
    ActionManager nonChangeStateActionMenager;
    std::vector<std::shared_ptr<BoardComponent>> boardComponents;
    std::vector<ConveyorBeltBoardComponent*> conveyorBelts; // among them
    std::shared_ptr<BubblesBoardComponent> bubblesBoardComponent;
    BurriedElements burriedElements;
    MonsterElements monsterElements;
    CarpetSpread carpet;
    void Add(std::shared_ptr<BoardComponent> component);

    // ---- searches
    FindMatches findMatches;        // of the step
    FindMatches findMatchesOutside; // of swaps
    PotentialMatches potentialMatches;
    PowerupCombines powerupCombines;
    PowerupActivations powerupActivations;
    PopulateBoard populateBoard;

    bool HasMoves() const { // as they were found last
        return potentialMatches.MatchesCount() > 0 || !powerupActivations.powerups.empty() ||
               !powerupCombines.combines.empty();
    }

    // ---- colours and chance
    std::vector<ItemColor> availableColors;
    ChipGenerationSettings generationSettings; // the level's weights
    RandomProvider randomProvider;
    int generatedChipsCount = 0;

    int RandomRange(int min, int max) const { return randomProvider.Range(min, max); }
    float RandomRange(float min, float max) const { return randomProvider.Range(min, max); }
    ChipCreateParams RandomChip(const GeneratorSlotSettings* generatorSlotSettings) const;
    ChipCreateParams RandomChip() const; // by the level's weights, else a plain chip
    ItemColor RandomColor() const;

    // ---- time
    int64_t currentFrameIndex = 0; // steps done
    float currentTime = 0;         // seconds played
    float currentDeltaTime = 0;    // of this step
    float lastTimeWhenUserMadeMove = 0;
    int64_t lastFrameWhenUserMadeMove = 0;

    // ---- counts
    int userMovesCount = 0;
    int additionalMoves = 0;          // bought or given
    int collectedAdditionalMoves = 0; // found on the board
    int userScore = 0;
    int64_t currentCoins = 0;
    int lastSettledMove = 0;
    int currentMatchesCount = 0; // islands of the last search
    MatchesInBoard matchesInBoard;
    TimedCounter matchCounter;
    GameStats gameStats;

    int TotalAdditionalMoves() const { return additionalMoves + collectedAdditionalMoves; }
    void AddMatch() { matchesInBoard.AddMatch(userMovesCount); }
    void ResetMatchesInBoard() { matchesInBoard = {userMovesCount, 1}; }
    int CurrentMoveMatches() const { return matchesInBoard.matchesCount; }

    // ---- flags
    bool isGameEnded = false;
    bool isBoardSettled = false;
    bool isShufflingBoard = false;
    bool isInteractionSuspended = false;
    // A tutorial move was made and its board has not settled yet. The player waits; belts do not.
    bool isTutorialHoldingInteraction = false;
    int powerupAnimationsInProgress = 0;
    bool isPowerupSelectionActive = false; // the player picks a cell for a hammer
    bool isEndConditionReached = false;
    bool ignoreEndConditions = false;
    bool isUpdateSuspended = false;
    bool isGameSoundsSuspended = false;
    bool hasMoreMoves = false;          // there are pieces that bring moves
    bool isDirtyInCurrentFrame = false; // a cell has changed in this step
    bool isAnyConveyorMoveSuspended = false;
    int moveCountWhenConveyorTookAction = 0;

private:
    const ChipSetting* Pick(const std::vector<ChipSetting>& chipSettings) const; // by weight

    std::vector<std::unique_ptr<Slot>> ownedSlots;
    std::vector<std::unique_ptr<SlotComponent>> ownedComponents;
};

} // namespace ZVMatch3
