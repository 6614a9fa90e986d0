#pragma once

#include <memory>
#include <vector>

#include "core/item_color.h"
#include "core/match3_enums.h"
#include "match3/board/int_vector2.h"

namespace ZVMatch3 {

class Chip;
class Match3Board;
class Slot;

enum class ConnectionType { Vertical = 0, Horizontal = 1, Square = 2 };

// A run of three or more of one colour, or a square of four.
struct Connection {
    std::vector<Slot*> slotsList;
    ConnectionType type = ConnectionType::Vertical;

    ItemColor GetItemColor() const; // Unknown while it is empty
    bool IsUsable() const { return slotsList.size() > (type == ConnectionType::Square ? 3u : 2u); }
    bool ContainsPosition(IntVector2 position) const;
    bool IsIntersecting(const Connection& other) const;
    bool IsChipAcceptable(const Chip* chip) const;
    void Clear() { slotsList.clear(); }
    void CopyFrom(const Connection& other) { *this = other; }
};

// Connections that share cells: what is cleared together. Islands are reused by the next search of the same
// finder; copy what is needed longer.
struct Island {
    std::vector<Connection*> connectionsList;
    bool isFromSwap = false;

    void AddConnection(Connection* connection); // leaves out squares that overlap the first
    void AddConnection(const std::vector<Connection*>& connections);
    const std::vector<Slot*>& AllSlots() const; // each once; valid until the next call
    bool ContainsPosition(IntVector2 position) const;
    void Clear();

    bool IsDiscoBall() const;
    bool IsBomb() const;
    bool IsRocket() const;
    bool IsHorizontalRocket() const;
    bool IsSeakingMissle() const;
    bool IsCreatingPowerup() const;
    ChipType PowerupToCreate() const; // Unknown for none

private:
    mutable std::vector<Slot*> slotsList;
};

// The result of one finder's last search.
class Matches {
public:
    void Init(const Match3Board& board);
    void Clear();
    int MatchesCount() const { return static_cast<int>(islands.size()); }
    Island* GetIsland(IntVector2 position) const; // that covers the cell, or none

    std::vector<Island*> islands; // in order of creation
    std::vector<Connection*> connectionsList;

private:
    friend class FindMatches;
    Connection* NextConnectionFromPool();
    Island* NextIslandFromPool();
    void AddCopyOfConnection(const Connection& connection);
    void RemoveIsland(Island* island);
    void SetIsland(IntVector2 position, Island* island);
    void UpdateIslandOnMap(Island* island);
    void RemoveIslandOnMap(Island* island);

    const Match3Board* board = nullptr;
    std::vector<Island*> islandsMap; // by the board's cell index
    std::vector<std::unique_ptr<Connection>> connections;
    std::vector<std::unique_ptr<Island>> allIslands;
    std::vector<Connection*> connectionPool;
    std::vector<Island*> islandPool;
};

// Finds what is ready to clear. The board has one for its step and one for swaps, the input one of its own.
class FindMatches {
public:
    void Init(const Match3Board& board);
    Matches& FindAllMatches(); // the same object each time; allocates nothing once it has grown
    static bool CanParticipateInMatch(const Slot* slot);

    Matches matches;

private:
    void AddSlotToLineConnectionIfPossible(int x, int y, bool isLast);

    const Match3Board* board = nullptr;
    Connection currentConnection;
    std::vector<Island*> connectedIslands;
};

} // namespace ZVMatch3
