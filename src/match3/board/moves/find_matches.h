#pragma once

#include <vector>

#include "core/player/item_color.h"
#include "core/player/match3_enums.h"
#include "match3/board/int_vector2.h"
#include "match3/board/moves/reused.h"

namespace ZVMatch3 {

class Chip;
class Match3Board;
class Slot;

enum class ConnectionType { Vertical = 0, Horizontal = 1, Square = 2 };

// A run of three or more of one colour, or a square of four.
struct Connection {
    Connection() { slotsList.reserve(12); }

    std::vector<Slot*> slotsList; // a line from its low end; a square row by row
    ConnectionType type = ConnectionType::Vertical;

    bool ContainsPosition(IntVector2 position) const;
    bool IsIntersecting(const Connection& other) const;
};

// Connections that share cells: what is cleared together. Islands are reused by the next search of the same
// finder; copy what is needed longer.
struct Island {
    Island() {
        connectionsList.reserve(8);
        slotsList.reserve(24);
    }

    std::vector<Connection*> connectionsList;
    bool isFromSwap = false;

    void AddConnection(Connection* connection); // leaves out squares that overlap the first
    const std::vector<Slot*>& AllSlots() const; // each once; valid until the next call
    bool ContainsPosition(IntVector2 position) const;

    bool IsDiscoBall() const;
    bool IsBomb() const;
    bool IsRocket() const;
    bool IsHorizontalRocket() const;
    bool IsSeakingMissle() const;
    bool IsCreatingPowerup() const;
    ChipType PowerupToCreate() const; // Unknown for none

private:
    size_t LongestLine(ConnectionType type) const;

    mutable std::vector<Slot*> slotsList;
};

// The result of one finder's last search.
class Matches {
public:
    Matches() { islands.reserve(16); }
    void Init(const Match3Board& board);
    void Clear();
    int MatchesCount() const { return int(islands.size()); }
    Island* GetIsland(IntVector2 position) const; // that covers the cell, or none

    std::vector<Island*> islands; // in order of creation

private:
    friend class FindMatches;
    Connection& NewConnection(ConnectionType type);
    void JoinIslands(); // of all connections
    void SetOnMap(const Island& island, Island* value);

    const Match3Board* board = nullptr;
    std::vector<Island*> islandsMap;    // by the board's cell index
    Reused<Connection> connections{32}; // of this search, in order of discovery
    Reused<Island> reusedIslands{16};
};

// Finds what is ready to clear. The board has one for its step and one for swaps, the input one of its own.
class FindMatches {
public:
    void Init(const Match3Board& board);
    Matches& FindAllMatches(); // the same object each time; allocates nothing once it has grown
    static bool CanParticipateInMatch(const Slot* slot);

    Matches matches;

private:
    void FindRuns(ConnectionType type, int firstIndex, int step, int count);
    void FindSquares();

    const Match3Board* board = nullptr;
    std::vector<ItemColor> colors; // by cell index; Unknown where nothing can match
};

} // namespace ZVMatch3
