#pragma once

#include <array>
#include <vector>

#include "core/basics/random_provider.h"
#include "core/player/item_color.h"
#include "match3/board/int_vector2.h"

namespace ZVMatch3 {

struct LevelDefinition;
class Match3Game;

// Chooses the colours that a board leaves open, at its creation and when it is shuffled: no match is ready,
// and some moves are planted.
//
// Cells are coloured in two rounds. First those that touch nothing coloured, which makes a chequerboard on an
// open board: no two of them can match, so moves are planted here. Then those between, each in a colour that
// completes nothing.
//
//     a . a . a      a  first round     a planted move: the a below goes up between two of
//     . a . a .      .  second          its colour
//     a . a . a
class PopulateBoard {
public:
    struct RepresentationSlot {
        IntVector2 position;
        bool isOutOfPlayArea = true; // a hole
        bool canMove = false;
        bool needsToBeGenerated = false;             // its colour is to be chosen
        bool isGenerated = false;                    // and has been
        bool isFormingColorMatchesSuspended = false; // never part of a match
        bool isPositionInEmptyNeighbourhood = false; // of the first round
        bool wallLeft = false, wallRight = false, wallUp = false, wallDown = false;
        ItemColor itemColor = ItemColor::Unknown;

        bool IsOpen() const { return needsToBeGenerated && !isOutOfPlayArea; }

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
        // The plain pieces get new colours; those that carry flowers only if asked for.
        void Init(const Match3Game& game, bool generateFlowerChips);
        RepresentationSlot* GetSlot(IntVector2 position); // none outside

    private:
        void Clear(IntVector2 newSize);
    };

    struct Params {
        std::vector<ItemColor> availableColors; // none: the first five
        int maxPotentialMatches = 4;            // moves to plant
        const RandomProvider* randomProvider = nullptr;
    };

    BoardRepresentation board; // filled by the first form

    void RandomPopulate(const LevelDefinition& level, const Params& params);
    // False when no move is possible.
    bool RandomPopulate(BoardRepresentation& toColor, const Params& params);

private:
    using Colors = std::vector<ItemColor>;
    using Line = std::array<RepresentationSlot*, 3>;

    // A swap that would complete a line of three, found on a coloured board.
    struct Match {
        Line slots{};                             // the two that match, and the one that moves in
        RepresentationSlot* movingSlot = nullptr; // which it replaces
        Colors availableColors;                   // that the three may take

        bool IsIntersecting(const Match& other) const;
    };

    // ---- the rounds
    void FindEmptyNeighbourhoods();
    void AddPlantedMoves(RepresentationSlot& slot, std::vector<Line>& moves);
    void GenerateWithoutMatch(RepresentationSlot& slot);
    void RecolorNeighbour(IntVector2 position);
    bool PlantMovesOnColoredBoard();

    // ---- steps
    void Generate(RepresentationSlot& slot, const Colors& colors); // one of them
    Colors ColorsWithoutMatch(IntVector2 position, Colors colors);
    std::array<Colors, 3> ColorsOf(const Line& line);
    void FindMoves(const Line& line, std::vector<Match>& found);
    bool TryPlant(const Match& match);

    Params initParams;
    BoardRepresentation* current = nullptr;
};

} // namespace ZVMatch3
