#pragma once

#include <array>
#include <vector>

#include "core/item_color.h"
#include "core/random_provider.h"
#include "match3/board/int_vector2.h"

namespace ZVMatch3 {

struct LevelDefinition;
class Match3Game;

// Chooses the colours that a board leaves open, at its creation and when it is shuffled: no match is ready,
// and some moves are planted.
class PopulateBoard {
public:
    struct RepresentationSlot {
        bool needsToBeGenerated = false; // its colour is to be chosen
        bool isGenerated = false;        // and has been
        ItemColor cachedColor = ItemColor::Red;
        bool wallLeft = false, wallRight = false, wallUp = false, wallDown = false;
        bool isFormingColorMatchesSuspended = false;
        IntVector2 position;
        ItemColor itemColor = ItemColor::Red;
        bool canMove = false;
        bool isOutOfPlayArea = false;
        bool isPositionInEmptyNeighbourhoodAtStart = false;
        bool isMatchCheckingRequired = false;

        bool CanFormColorMatches() const {
            return !isFormingColorMatchesSuspended && !isOutOfPlayArea &&
                   (!needsToBeGenerated || isGenerated);
        }
        bool IsBlocked(IntVector2 direction) const;
        bool IsBlockedTo(const RepresentationSlot& other) const;
    };

    // A light copy of the board. The chosen colours are read back from it.
    struct BoardRepresentation {
        IntVector2 size;
        std::vector<RepresentationSlot> slots; // row by row

        void Init(const LevelDefinition& level);
        void Init(const Match3Game& game, bool generateFlowerChips);
        RepresentationSlot* GetSlot(IntVector2 position); // none outside
    };

    struct Params {
        std::vector<ItemColor> availableColors;
        int maxPotentialMatches = 4;
        const RandomProvider* randomProvider = nullptr;
    };

    BoardRepresentation board; // filled by the first form

    void RandomPopulate(const LevelDefinition& level, const Params& initParams);
    // False when no move is possible.
    bool RandomPopulate(BoardRepresentation& board, const Params& initParams);

private:
    // A swap that would complete a line, found on a coloured board.
    struct Match {
        std::array<RepresentationSlot*, 3> slots{}; // the two that match, and the one that moves in
        RepresentationSlot* movingSlot = nullptr;   // which it replaces
        std::vector<ItemColor> availableColor;
    };

    ItemColor RandomColor() const { return RandomColor(initParams.availableColors); }
    ItemColor RandomColor(const std::vector<ItemColor>& colors) const;
    // The colours that would not complete a match there.
    std::vector<ItemColor> Check(IntVector2 position, const std::vector<ItemColor>& colors);
    void GenerateSlotInMatch(RepresentationSlot& slot);
    void FindMoves(const std::array<RepresentationSlot*, 3>& line, std::vector<Match>& found);
    bool PlantMovesOnColoredBoard();

    Params initParams;
    BoardRepresentation* current = nullptr;
    std::vector<RepresentationSlot*> mustEnsureNoMatching, canHaveAnyColor, canNotFormMatches;
};

} // namespace ZVMatch3
