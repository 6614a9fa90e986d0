/*
 * Readies a match search for a board and hands the last search's results back to their pools.
 */
#include "match3/board/find_matches.h"

#include "match3/board/match3_board.h"

namespace ZVMatch3 {

void Matches::Init(const Match3Board& of) {
    Clear();
    board = &of;
    islandsMap.assign(of.slots.size(), nullptr);
}

void Matches::Clear() {
    std::fill(islandsMap.begin(), islandsMap.end(), nullptr);
    // Done before the lists are emptied, or these objects could not be reused.
    connectionPool.insert(connectionPool.end(), connectionsList.begin(), connectionsList.end());
    islandPool.insert(islandPool.end(), islands.begin(), islands.end());
    connectionsList.clear();
    islands.clear();
}

void FindMatches::Init(const Match3Board& on) {
    board = &on;
    matches.Init(on);
}

} // namespace ZVMatch3
