/*
 * Keeps the tables of levels and boards and makes playable levels from them. The tables and the
 * level being played live in one Levels object that the app owns, and the static methods all work
 * on it. Game rows have to arrive before map rows, because a map row whose level isn't known is
 * dropped. A new MapData copies what it needs from its row, and its boards are parsed from their
 * map rows. For digging levels, InitForGamePlay joins the boards after the first into large grids,
 * from which lines are later fetched by index.
 */
#include "classic/levels/map_data.h"

#include <algorithm>
#include <fmt/ranges.h>

#include "classic/levels/level_codes.h"
#include "classic/levels/text_parts.h"
#include "classic/tables/server_data_table.h"
#include "engine/app.h"
#include "engine/lists.h"

namespace classic {
namespace {

// Games are keyed by level, maps by level and then by board number, so the boards of a level come
// out in ascending order. The references that MapData's static accessors return lead directly into
// this object.
struct Levels {
    std::map<int, PacketGameLevelData> games;
    std::map<int, std::map<int, PacketGameMapData>> maps;
    std::shared_ptr<MapData> main;
};
Levels& All() { return engine::App::Get().Own<Levels>(); }

// The pointer leads into the table and is good only until ReceiveServerGameData clears it.
const PacketGameLevelData* Find(int level) {
    const auto found = All().games.find(level);
    return found != All().games.end() ? &found->second : nullptr;
}

// The goals in a row's text, by their place. What isn't "code:count" is none.
std::vector<MapDataCollectBlock> Goals(const std::string& text) {
    std::vector<MapDataCollectBlock> goals;
    if (!IsSet(text)) return goals;
    for (const std::string& item : Split(text, ',')) {
        const auto parts = Split(item, ':');
        // A malformed item still takes a place: "N1:20,x,RB:3" gives three goals, the second of
        // them empty.
        goals.push_back(parts.size() == 2 ? MapDataCollectBlock{parts[0], NumberOr0(parts[1])}
                                          : MapDataCollectBlock{});
    }
    return goals;
}

// A keyword, one more character and a value, or several with slashes between them. Others are passed by.
void ReadOption(const std::string& option, std::string_view keyword, std::span<int> values) {
    if (!option.starts_with(keyword)) return;
    // Skips the keyword and one character: for "Prob:33/33/34" the values begin at place 5. The
    // min is for an option that is just the keyword, where substr would otherwise start past the
    // end and throw.
    const auto parts =
        Split(std::string_view(option).substr(std::min(option.size(), keyword.size() + 1)), '/');
    // Surplus values are ignored, and entries without a value keep what they had.
    for (size_t i = 0; i < std::min(parts.size(), values.size()); i++) values[i] = NumberOr0(parts[i]);
}

} // namespace

CollectBlockType MapDataCollectBlock::GetCollectBlockType() const {
    return GetCollectBlockTypeFromString(blockType);
}

std::shared_ptr<MapData>& MapData::main() { return All().main; }
std::map<int, PacketGameLevelData>& MapData::dicServerGameData() { return All().games; }
std::map<int, std::map<int, PacketGameMapData>>& MapData::dicArrayServerMapData() { return All().maps; }

MapData::MapData() { Reset(); }

// Destroys the boards, so references to them end here, and leaves one new board in their place.
// Fields not set here, such as gid and the scroll direction, keep their values.
void MapData::Reset() {
    moveCount = orgMoveCount = 30;
    reducingMoveCount = 0;
    target = GoalTarget::Score;
    dropBringDownProb = evenBringDown;
    collectBlocks = {};
    listBoardData.clear();
    currentBoardDataIndex = currentLineDataIndex = 0;
    AddBoard();
}

// The default constructor runs first, so each early return leaves a playable level with 30 moves
// and one board.
MapData::MapData(int level) : MapData() {
    if (All().games.empty()) {
        isNewLevel = CurrentMapBoardData().isNewMap = true;
        return;
    }
    const PacketGameLevelData* row = Find(level);
    // A level that the table lacks keeps gid 1, not the number asked for.
    if (!row) return;
    gid = level;
    target = GoalTarget(row->game_mode);
    moveCount = orgMoveCount = std::clamp(row->move_count, 0, 1000);
    const auto goals = Goals(row->collect_data);
    // Goals beyond the fourth are dropped; places without one stay empty.
    std::copy_n(goals.begin(), std::min(goals.size(), collectBlocks.size()), collectBlocks.begin());
    // Needs target to be set already, since ReadMode takes some options only for certain goals.
    ReadMode(row->map_mode);
    const auto maps = All().maps.find(level);
    if (maps == All().maps.end()) return;
    // The empty board from Reset goes only once there are rows to replace it.
    listBoardData.clear();
    for (const auto& [mid, map] : maps->second) AddBoard(map);
}

MapBoardData& MapData::AddBoard(const PacketGameMapData& row) {
    // Boards are held by pointer, so references to them survive when the list grows. Each points
    // back to this level, which therefore has to stay where it is in memory. That link is set only
    // after the board's constructor has run.
    listBoardData.push_back(std::make_unique<MapBoardData>(row));
    listBoardData.back()->level = this;
    return *listBoardData.back();
}

MapBoardData& MapData::CurrentMapBoardData() {
    if (listBoardData.empty()) AddBoard().isNewMap = true;
    // An index past the last board falls back to the first one.
    return *listBoardData[currentBoardDataIndex < SubMapCount() ? size_t(currentBoardDataIndex) : 0];
}

int MapData::GetRescueGingerManCount() const {
    const auto* found = engine::FindIn(collectBlocks, "RB", &MapDataCollectBlock::blockType);
    return found ? found->count : 0;
}

void MapData::ReadMode(const std::string& text) {
    if (!IsSet(text)) return;
    for (const std::string& option : Split(text, ',')) {
        // Counts for all goals; the options below are read only when the goal uses them.
        ReadOption(option, "ReducingMoveCount", {&reducingMoveCount, 1});
        if (target == GoalTarget::BringDown || target == GoalTarget::CollectCracker) {
            ReadOption(option, "KeepShow", {&keepShowBringDownObjectCount, 1});
            ReadOption(option, "Prob", dropBringDownProb);
        }
        if (target == GoalTarget::RescueVS) ReadOption(option, "ThrowProb", bossThrowObsProbs);
        if (target == GoalTarget::Digging) ReadOption(option, "Direction", {&diggingScrollDirection, 1});
    }
}

std::string MapData::GetCollectJsonFormat() const {
    std::vector<std::string> goals;
    for (const auto& [code, count] : collectBlocks)
        if (!code.empty() && count > 0) goals.push_back(fmt::format("{}:{}", code, count));
    return fmt::format("{}", fmt::join(goals, ","));
}

std::string MapData::GetParamJsonFormat() const {
    std::string text;
    // The comma stays even if nothing follows; ReadMode finds no keyword in the empty option after
    // it.
    if (reducingMoveCount > 0) text = fmt::format("ReducingMoveCount:{},", reducingMoveCount);
    switch (target) {
    case GoalTarget::BringDown:
    case GoalTarget::CollectCracker:
        return text + fmt::format("KeepShow:{},Prob:{}", keepShowBringDownObjectCount,
                                  fmt::join(dropBringDownProb, "/"));
    case GoalTarget::RescueVS: return text + fmt::format("ThrowProb:{}", fmt::join(bossThrowObsProbs, "/"));
    case GoalTarget::Digging: return text + fmt::format("Direction:{}", diggingScrollDirection);
    default: return text;
    }
}

void MapData::InitForGamePlay() {
    dropRandomBringDown = MapBoardData::GenerateRandomList(dropBringDownProb);
    // Weights that give an empty list are replaced by the even ones.
    if (dropRandomBringDown.empty()) dropRandomBringDown = MapBoardData::GenerateRandomList(evenBringDown);
    if (target == GoalTarget::Digging) InitForDiggingMode();
}

void MapData::SetWidthDigAndHeightDig() {
    // The first board is not part of the dug ground. Four boards scrolled up or down make a grid
    // three boards high, and a single board makes one of size 0, at which InitForDiggingMode
    // stops.
    const int boards = SubMapCount() - 1;
    const bool isUpright = diggingScrollDirection == ScrollUp || diggingScrollDirection == ScrollDown;
    const bool isSideways = diggingScrollDirection == ScrollRight || diggingScrollDirection == ScrollLeft;
    if (!isUpright && !isSideways) return;
    widthDig = isSideways ? MaxWidth * boards : MaxWidth;
    heightDig = isUpright ? MaxHeight * boards : MaxHeight;
}

void MapData::InitForDiggingMode() {
    SetWidthDigAndHeightDig();
    if (widthDig == 0 || heightDig == 0) return; // one board only, or no direction
    // Side by side or one above the other, the second board where the scrolling begins.
    const auto gather = [&]<class T>(Grid<T>& dug, Grid<T> MapBoardData::* layer) {
        dug = Grid<T>({}, widthDig, heightDig);
        const bool isLastFirst = diggingScrollDirection == ScrollUp || diggingScrollDirection == ScrollRight;
        for (int k = 1; k < SubMapCount(); k++) {
            // Going up or right, lines are fetched from the far end, so the second board has to
            // lie last. With four boards, k = 1 gets place 2 and k = 3 place 0; in the other
            // directions k = 1 gets place 0.
            const int place = isLastFirst ? SubMapCount() - 1 - k : k - 1;
            // Only the side along which the boards are joined is larger than one board, so the
            // other offset stays 0. With two boards place is 0 anyway.
            const int left = widthDig > MaxWidth ? place * MaxWidth : 0;
            const int bottom = heightDig > MaxHeight ? place * MaxHeight : 0;
            for (int x = 0; x < MaxWidth; x++)
                for (int y = 0; y < MaxHeight; y++)
                    dug(left + x, bottom + y) = ((*listBoardData[k]).*layer)(x, y);
        }
    };
    gather(blocksDig, &MapBoardData::blocks);
    gather(chipsDig, &MapBoardData::chips);
    gather(tunnelDig, &MapBoardData::tunnel);
    gather(dropDirectionDig, &MapBoardData::dropDirection);
    gather(dropLockDig, &MapBoardData::dropLock);
    gather(rockCandyTileDig, &MapBoardData::rockCandyTile);
    gather(powerUpsDig, &MapBoardData::powerUps);
    gather(param1Dig, &MapBoardData::param1);
    gather(param2Dig, &MapBoardData::param2);
    // Needed only here: a cell without a slot is marked in blocksDig instead, which has to be
    // filled before this overwrites it.
    Grid<bool> slotsDig;
    gather(slotsDig, &MapBoardData::slots);
    for (int x = 0; x < widthDig; x++)
        for (int y = 0; y < heightDig; y++)
            if (!slotsDig(x, y)) blocksDig(x, y) = IBlockType::DiggingBlank;
}

// True on the edge opposite to the scrolling, the line that the shift leaves free for new ground.
// The coordinates are those of the visible board.
bool MapData::DigCheckLastLine(int x, int y) const {
    switch (diggingScrollDirection) {
    case ScrollUp: return y == 0;
    case ScrollDown: return y == MaxHeight - 1;
    case ScrollRight: return x == 0;
    case ScrollLeft: return x == MaxWidth - 1;
    default: return false;
    }
}

BoardPosition MapData::GetDiggingDirectionXYDelta() const {
    switch (diggingScrollDirection) {
    case ScrollUp: return {0, 1};
    case ScrollDown: return {0, -1};
    case ScrollRight: return {1, 0};
    case ScrollLeft: return {-1, 0};
    default: return {0, 0};
    }
}

// Finds the cell of the large grid for the line last scrolled in. The index has to be at least 1
// by then: going up with a heightDig of 27, index 1 gives row 26 and index 27 row 0, while 0 would
// lie outside.
BoardPosition MapData::TransformXYConsiderCurrentLineDataIndex(int x, int y) const {
    switch (diggingScrollDirection) {
    case ScrollUp: return {x, heightDig - currentLineDataIndex};
    case ScrollDown: return {x, currentLineDataIndex - 1};
    case ScrollRight: return {widthDig - currentLineDataIndex, y};
    case ScrollLeft: return {currentLineDataIndex - 1, y};
    default: return {x, y};
    }
}

// 1 is returned without checking that the table has it.
int MapData::LevelFor(int playersLevel) { return Find(playersLevel) ? playersLevel : 1; }

GoalTarget MapData::GetGoalTarget(int level) {
    const PacketGameLevelData* row = Find(level);
    return row ? GoalTarget(row->game_mode) : GoalTarget::Score;
}

bool MapData::IsHardLevel(int level) { return Find(level) != nullptr; }

bool MapData::IsCollectMakeSpecial(int level) {
    const PacketGameLevelData* row = Find(level);
    if (!row || GoalTarget(row->game_mode) != GoalTarget::Score) return false;
    // The codes have to match in full, and the count plays no part.
    return std::ranges::any_of(Goals(row->collect_data), [](const MapDataCollectBlock& goal) {
        return goal.blockType == "N0B" || goal.blockType == "N0H" || goal.blockType == "N0L" ||
               goal.blockType == "N0W";
    });
}

void MapData::ReceiveServerGameData(const std::vector<PacketGameLevelData>& rows) {
    All().games.clear();
    // try_emplace keeps the row already there, which is why the first of two counts.
    for (const auto& row : rows) All().games.try_emplace(row.gid, row);
}

void MapData::ReceiveServerMapData(const std::vector<PacketGameMapData>& rows) {
    All().maps.clear();
    // Without game rows the check below would drop every map row, so the local file is tried
    // first.
    if (All().games.empty())
        if (auto tables = ServerDataTable::Instance()) tables->LoadGameLevelDataFromLocalFile();
    // Find is asked before maps[row.gid] creates an entry, so no level gets an empty list of
    // boards.
    for (const auto& row : rows)
        if (row.mid >= 1 && Find(row.gid)) All().maps[row.gid].try_emplace(row.mid, row);
}

} // namespace classic
