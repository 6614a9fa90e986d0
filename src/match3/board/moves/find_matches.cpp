/*
 * Finds groups of same-coloured pieces that are ready to clear and tells which power-up each group
 * makes. A search first notes the colour of each cell, turns runs and squares into connections,
 * then joins connections that share cells into islands and maps cells to islands for GetIsland.
 * Init must come before the first search, as it sizes the colour list and the map to the board.
 */
#include "match3/board/moves/find_matches.h"

#include <algorithm>

#include "engine/lists.h"
#include "match3/board/game/match3_board.h"
#include "match3/board/pieces/chip.h"

namespace ZVMatch3 {

// ---- a connection

bool Connection::ContainsPosition(IntVector2 position) const {
    return engine::Contains(slotsList, position, &Slot::position);
}

bool Connection::IsIntersecting(const Connection& other) const {
    return std::ranges::find_first_of(slotsList, other.slotsList) != slotsList.end();
}

// ---- an island

void Island::AddConnection(Connection* connection) {
    if (connection->type == ConnectionType::Square) {
        // Only the first square in the list is compared. In a block three wide and two high, the
        // second square shares two cells with the first and is dropped; one that misses the first
        // is kept.
        const auto square = std::ranges::find_if(
            connectionsList, [](const Connection* each) { return each->type == ConnectionType::Square; });
        if (square != connectionsList.end() && (*square)->IsIntersecting(*connection)) return;
    }
    connectionsList.push_back(connection);
}

const std::vector<Slot*>& Island::AllSlots() const {
    slotsList.clear();
    for (const Connection* connection : connectionsList)
        for (Slot* slot : connection->slotsList)
            if (!engine::Contains(slotsList, slot)) slotsList.push_back(slot);
    return slotsList;
}

bool Island::ContainsPosition(IntVector2 position) const {
    return std::ranges::any_of(connectionsList, [&](const Connection* connection) {
        return connection->ContainsPosition(position);
    });
}

size_t Island::LongestLine(ConnectionType type) const {
    size_t longest = 0;
    for (const Connection* connection : connectionsList)
        if (connection->type == type) longest = std::max(longest, connection->slotsList.size());
    return longest;
}

bool Island::IsDiscoBall() const {
    return std::max(LongestLine(ConnectionType::Horizontal), LongestLine(ConnectionType::Vertical)) > 4;
}

bool Island::IsBomb() const {
    return std::min(LongestLine(ConnectionType::Horizontal), LongestLine(ConnectionType::Vertical)) > 2;
}

bool Island::IsRocket() const {
    return std::max(LongestLine(ConnectionType::Horizontal), LongestLine(ConnectionType::Vertical)) > 3;
}

// A vertical run gives the horizontal rocket. PowerupToCreate asks this only after IsBomb has
// failed, so no more than one direction has a run by then.
bool Island::IsHorizontalRocket() const { return LongestLine(ConnectionType::Vertical) > 3; }

bool Island::IsSeakingMissle() const { return LongestLine(ConnectionType::Square) > 0; }

bool Island::IsCreatingPowerup() const { return PowerupToCreate() != ChipType::Unknown; }

ChipType Island::PowerupToCreate() const {
    // The order decides, since the tests overlap: a run of five also passes IsRocket, and a run of
    // four crossed by one of three passes both IsBomb and IsRocket but makes a bomb.
    if (IsDiscoBall()) return ChipType::DiscoBall;
    if (IsBomb()) return ChipType::Bomb;
    if (IsRocket()) return IsHorizontalRocket() ? ChipType::HorizontalRocket : ChipType::VerticalRocket;
    return IsSeakingMissle() ? ChipType::SeekingMissle : ChipType::Unknown;
}

// ---- the result

void Matches::Init(const Match3Board& of) {
    Clear();
    board = &of;
    islandsMap.assign(of.slots.size(), nullptr);
}

void Matches::Clear() {
    // Without islands the map holds nothing but null, so the fill can be skipped.
    if (!islands.empty()) std::ranges::fill(islandsMap, nullptr);
    islands.clear();
    connections.Clear();
    reusedIslands.Clear();
}

Island* Matches::GetIsland(IntVector2 position) const {
    return board && board->IsInBoard(position) ? islandsMap[board->Index(position)] : nullptr;
}

Connection& Matches::NewConnection(ConnectionType type) {
    Connection& connection = connections.Next();
    connection.slotsList.clear();
    connection.type = type;
    return connection;
}

void Matches::SetOnMap(const Island& island, Island* value) {
    for (const Connection* connection : island.connectionsList)
        for (const Slot* slot : connection->slotsList) islandsMap[board->Index(slot->position)] = value;
}

// Each connection joins the first island found under its cells and pulls any further islands into
// it; with none there, it starts a new one. For example, two parallel rows become one island once
// a square spans both.
void Matches::JoinIslands() {
    for (size_t i = 0; i < connections.size(); i++) {
        Connection& connection = connections[i];
        Island* target = nullptr;
        for (const Slot* slot : connection.slotsList) {
            Island* island = GetIsland(slot->position);
            // Cells of an island absorbed a moment ago read as null by now and are passed over.
            if (!island || island == target) continue;
            if (!target) {
                target = island;
                continue;
            }
            for (Connection* absorbed : island->connectionsList) target->AddConnection(absorbed);
            // Clear before the target is mapped again below: the target may have refused one of
            // the absorbed squares, whose cells would otherwise still lead to an island no longer
            // in the list.
            SetOnMap(*island, nullptr);
            std::erase(islands, island);
        }
        if (!target) {
            target = &reusedIslands.Next();
            target->connectionsList.clear();
            target->isFromSwap = false;
            islands.push_back(target);
        }
        target->AddConnection(&connection);
        // Map the whole target, since absorbed connections lost their entries and AddConnection
        // may have left this one out.
        SetOnMap(*target, target);
    }
}

// ---- the search

void FindMatches::Init(const Match3Board& on) {
    board = &on;
    colors.assign(on.slots.size(), ItemColor::Unknown);
    matches.Init(on);
}

bool FindMatches::CanParticipateInMatch(const Slot* slot) {
    const Chip* chip = slot ? slot->GetSlotComponent<Chip>() : nullptr;
    return chip && chip->CanFormColorMatches() && !slot->IsSlotMatchingSuspended();
}

Matches& FindMatches::FindAllMatches() {
    matches.Clear();
    for (size_t i = 0; i < colors.size(); i++) {
        const Slot* slot = board->slots[i];
        colors[i] =
            CanParticipateInMatch(slot) ? slot->GetSlotComponent<Chip>()->itemColor : ItemColor::Unknown;
    }
    const IntVector2 size = board->size;
    for (int y = 0; y < size.y; y++) FindRuns(ConnectionType::Horizontal, y * size.x, 1, size.x);
    for (int x = 0; x < size.x; x++) FindRuns(ConnectionType::Vertical, x, size.x, size.y);
    FindSquares();
    matches.JoinIslands();
    return matches;
}

void FindMatches::FindRuns(ConnectionType type, int firstIndex, int step, int count) {
    const auto index = [&](int i) { return size_t(firstIndex + i * step); };
    int from = 0;
    // Fewer than three cells left can't hold a run. In a row of six with colours A A A A B B, the
    // first pass goes from 0 to 4 and stores one run of four; then 4 + 2 is not below 6 and the
    // loop ends.
    while (from + 2 < count) {
        const ItemColor color = colors[index(from)];
        int to = from + 1;
        while (to < count && colors[index(to)] == color) to++;
        if (to - from >= 3 && color != ItemColor::Unknown) {
            Connection& connection = matches.NewConnection(type);
            for (int i = from; i < to; i++) connection.slotsList.push_back(board->slots[index(i)]);
        }
        from = to;
    }
}

void FindMatches::FindSquares() {
    const int width = board->size.x;
    for (int x = 0; x + 1 < width; x++)
        for (int y = 0; y + 1 < board->size.y; y++) {
            const auto at = size_t(y * width + x), above = at + size_t(width);
            const ItemColor color = colors[at];
            if (color == ItemColor::Unknown || colors[at + 1] != color || colors[above] != color ||
                colors[above + 1] != color)
                continue;
            Connection& connection = matches.NewConnection(ConnectionType::Square);
            for (size_t i : {at, at + 1, above, above + 1}) connection.slotsList.push_back(board->slots[i]);
        }
}

} // namespace ZVMatch3
