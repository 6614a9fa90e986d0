#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "classic/levels/map_board_data.h"

namespace classic {

struct MapDataCollectBlock {
    std::string blockType; // as in "N1"; empty for no goal
    int count = 0;

    CollectBlockType GetCollectBlockType() const;
};

// A level of the classic board, made anew from the tables each time it is played:
//
//     MapData::main() = std::make_shared<MapData>(12);
//
// Who plays it keeps it, since the next one takes its place as soon as it is won. Its boards go with it.
class MapData {
public:
    static std::shared_ptr<MapData>& main(); // the one being played, if any

    static constexpr int MaxCollect = 4, MaxKindOfBringDown = 3, MaxBossThrowBlockCount = 6;

    MapData();                 // 30 moves on one empty board
    explicit MapData(int gid); // as the tables have it; what they lack is as above
    MapData(const MapData&) = delete;
    void Reset();

    int gid = 1;
    bool isNewLevel = false; // there are no tables
    GoalTarget target = GoalTarget::Score;
    int moveCount = 30, orgMoveCount = 30; // left; in the beginning
    int reducingMoveCount = 0;
    std::array<MapDataCollectBlock, MaxCollect> collectBlocks;
    int GetRescueGingerManCount() const;

    // ---- its boards
    std::vector<std::unique_ptr<MapBoardData>> listBoardData;
    int currentBoardDataIndex = 0;
    int SubMapCount() const { return int(listBoardData.size()); }
    MapBoardData& CurrentMapBoardData();
    MapBoardData& AddBoard(const PacketGameMapData& row = {});

    // ---- things to bring down
    int keepShowBringDownObjectCount = 3; // on the board at once
    static constexpr std::array<int, MaxKindOfBringDown> evenBringDown{33, 33, 34};
    std::array<int, MaxKindOfBringDown> dropBringDownProb = evenBringDown; // weights of the kinds
    std::vector<int> dropRandomBringDown;

    // ---- what an opponent throws
    static constexpr std::array<IBlockType, MaxBossThrowBlockCount> bossThrowObsLists{
        IBlockType::ChocolateJail, IBlockType::Crunky_HP1, IBlockType::Crunky_HP2,
        IBlockType::Crunky_HP3,    IBlockType::Crow,       IBlockType::MagicalCrow};
    std::array<int, MaxBossThrowBlockCount> bossThrowObsProbs{};

    // ---- digging: all boards but the first lie in one large grid, from which lines are scrolled in
    enum ScrollDirection { ScrollUp = 1, ScrollDown, ScrollRight, ScrollLeft };
    int diggingScrollDirection = ScrollUp; // where the ground goes
    int currentLineDataIndex = 0;          // lines scrolled in
    int widthDig = 0, heightDig = 0;
    Grid<IBlockType> blocksDig{{}, 0, 0};
    Grid<int> chipsDig{{}, 0, 0}, tunnelDig{{}, 0, 0}, rockCandyTileDig{{}, 0, 0};
    Grid<int> param1Dig{{}, 0, 0}, param2Dig{{}, 0, 0};
    Grid<Powerup> powerUpsDig{{}, 0, 0};
    Grid<DropDirection> dropDirectionDig{{}, 0, 0};
    Grid<bool> dropLockDig{{}, 0, 0};

    void InitForGamePlay(); // by each of its boards
    void InitForDiggingMode();
    void SetWidthDigAndHeightDig();
    bool DigCheckLastLine(int x, int y) const;
    BoardPosition GetDiggingDirectionXYDelta() const;
    BoardPosition TransformXYConsiderCurrentLineDataIndex(int x, int y) const;

    // ---- the tables
    static std::map<int, PacketGameLevelData>& dicServerGameData();                  // by level
    static std::map<int, std::map<int, PacketGameMapData>>& dicArrayServerMapData(); // by level and board
    static int LevelCount() { return int(dicServerGameData().size()); }
    static int LevelFor(int playersLevel); // beyond the last one it is the first
    static GoalTarget GetGoalTarget(int level);
    static bool IsHardLevel(int level); // one that is in the table
    static bool IsCollectMakeSpecial(int level);
    // Replace them. Of two rows with the same number the first counts.
    static void ReceiveServerGameData(const std::vector<PacketGameLevelData>& rows);
    static void ReceiveServerMapData(const std::vector<PacketGameMapData>& rows);

    // ---- writing it, as level_rows.h tells
    std::string GetCollectJsonFormat() const;
    std::string GetParamJsonFormat() const;

private:
    void ReadMode(const std::string& text);
};

} // namespace classic
