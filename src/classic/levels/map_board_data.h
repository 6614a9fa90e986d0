#pragma once

#include <array>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "classic/levels/block_types.h"
#include "classic/levels/board_regions.h"
#include "classic/levels/generator_drops.h"
#include "classic/levels/goals.h"
#include "classic/levels/grid.h"
#include "classic/levels/level_rows.h"

namespace classic {

class MapData;

// One board of a classic level, as its table says it. Before it is played it is prepared, once:
//
//     board.InitForGamePlay();
//     board.FirstChipGeneration();
//
// From then on `chips` counts the colours from 0, and the board writes into it what comes and goes.
struct MapBoardData {
    MapBoardData() = default; // every cell is there, with any piece
    // What can't be read is logged and left out: a cell, or what one of its parts says.
    explicit MapBoardData(const PacketGameMapData& row);

    MapData* level = nullptr; // whose board it is
    bool isNewMap = false;    // nobody has made it yet

    // ---- cells
    Grid<bool> slots{true};
    Grid<int> chips; // colours from 1, 0 for any, -1 for no piece
    Grid<Powerup> powerUps;
    Grid<IBlockType> blocks;
    Grid<int> param1, param2; // of a pastry bag
    Grid<int> inOrder;        // of number chocolates
    Grid<bool> wallsH, wallsV, dropWallsH, dropWallsV;
    Grid<DropDirection> dropDirection;
    Grid<bool> dropLock;
    Grid<int> tunnel, teleport;
    Grid<bool> rail;
    Grid<int> railImage;
    Grid<bool> safeObsSlot; // no blocker comes here by itself
    Grid<bool> jellyTile, milkTile;
    Grid<int> rockCandyTile; // layers
    Grid<int> ribbon, knot;  // its number; layers
    Grid<bool> yarn;
    Grid<int> clothButton; // layers
    Grid<bool> bringDownGenerator, bringDownGoal;
    Grid<RescueGingerManSize> rescueGinerManSize; // at one of its corners
    Grid<int> rescueGingerManSubPosX, rescueGingerManSubPosY;

    // ---- the whole board
    static constexpr int width = MaxWidth, height = MaxHeight;
    static constexpr std::array<int, MaxBlockColor> evenDrop{25, 25, 25, 25, 0, 0};
    std::array<int, MaxBlockColor> dropBlockProb = evenDrop; // weights of the colours
    std::map<BoardPosition, MapDataGeneratorDrop> dicGeneratorDropBlock;
    std::map<BoardPosition, MapDataGeneratorSpecialDrop> dicGeneratorSpecialDropBlock;
    std::map<BoardPosition, BoardPosition> dicRailNextPosition;
    std::vector<MapDataMovingSlot> listMovingSlot;
    std::vector<MapDataRotationSlot> listRotationSlot;
    int gateEnterX = -1, gateEnterY = -1, gateExitX = -1, gateExitY = -1;
    int tutorial1X = -1, tutorial1Y = -1, tutorial2X = -1, tutorial2Y = -1;

    bool GetSlot(int x, int y) const { return slots.Has(x, y) && slots(x, y); }
    int GetChip(int x, int y) const { return chips.Has(x, y) ? chips(x, y) : 0; }
    int GetChipDig(int x, int y) const; // among those still to be scrolled in
    // 9 and 10 are no colours, and mean no piece as -1 does.
    static bool IsChip(int chip) { return chip >= 0 && chip != 9 && chip != 10; }
    bool IsExitPosition(int x, int y) const { return x == gateExitX && y == gateExitY; }
    int GetChipCount() const; // colours that drop
    bool HasTutorialMove() const;
    bool IsTutorialMove(BoardPosition a, BoardPosition b) const; // either way

    // ---- playing it
    void InitForGamePlay();
    void FirstChipGeneration();
    // Any colour; `unmatching`, one that completes nothing with its neighbours, if there is one.
    void NewRandomChipFirstGeneration(int x, int y, bool unmatching);
    int GetRandomChip() const;
    int GetRandomChipExceptOneColor(int exceptColorId) const; // that one if there is no other
    int GetRandomBringDown() const;
    // One more colour begins to fall, from these generators too.
    void AddChipTypeInRandomList(std::map<BoardPosition, MapDataGeneratorSpecialDrop>& generators);
    // Each index as often as its weight says.
    static std::vector<int> GenerateRandomList(std::span<const int> weights);

    int chipCount = 0; // GetChipCount as play began
    std::vector<int> dropRandomChipColor;

    // ---- editing it
    void SetChip(int x, int y, ChipType chipType, int chipID);
    void SetBlock(int x, int y, IBlockType kind) { blocks(x, y) = kind; }
    void SetRailNextPosition(int x, int y, int nextX, int nextY);
    void RemoveRail(int x, int y);
    void SetRescueBear(int x, int y, int figureWidth, int figureHeight);
    void RemoveRescueBear(int x, int y) { rescueGinerManSize(x, y) = RescueGingerManSize::Null; }
    void AddGeneratorDropList(BoardPosition at);
    void AddGeneratorSpecialDropList(BoardPosition at);
    void RemoveGeneratorDropList(BoardPosition at) { dicGeneratorDropBlock.erase(at); }
    void RemoveGeneratorSpecialDropList(BoardPosition at) { dicGeneratorSpecialDropBlock.erase(at); }
    void SetGeneratorDropBlock(BoardPosition at, int index, const std::string& name);
    void SetGeneratorSpecialDropBlock(BoardPosition at, int index, const std::string& name, int prob);
    void AddRotationSlot(bool isGrid, int centerX, int centerY, int size, bool isClockwork);
    void RemoveRotationSlot(int centerX, int centerY);
    void RemoveMovingSlot(int startX, int startY);

    // ---- writing it, as level_rows.h tells
    std::string GetBoardJsonFormat(GoalTarget goal) const;
    std::string GetSlotInfoJsonFormat(int x, int y, GoalTarget goal) const;
    std::string GetRoadJsonFormat() const;
    std::string GetGeneratorDropJsonFormat() const;
    std::string GetGeneratorSpecialDropJsonFormat() const;
    std::string GetMapParamJsonFormat() const;
    std::string GetDropBlockProbJsonFormat() const;
    std::string GetMovingJsonFormat() const;
    std::string GetRotaitonJsonFormat() const;
};

} // namespace classic
