/*
 * Colours a copy of the board so that, where possible, no match stands at the start and some moves
 * are available. The copy is filled from a level or a running game, and RandomPopulate then works
 * on it in passes: cells that form no matches, lines one swap short of complete, then the
 * remaining cells with colours that match nothing. If the first way finds no room for moves, they
 * are planted on the coloured board by changing replaceable cells. The helpers share current and
 * initParams, which RandomPopulate sets first, and the colours are left in the copy.
 */
#include "match3/board/game/populate_board.h"

#include <algorithm>
#include <initializer_list>

#include "core/scenes/zv_util.h"
#include "engine/lists.h"
#include "engine/log.h"
#include "match3/board/game/match3_game.h"

namespace ZVMatch3 {
namespace {

constexpr IntVector2 U = IntVector2::up, D = IntVector2::down, L = IntVector2::left, R = IntVector2::right;

// Where the others of a line or a square are, seen from each of its cells.
const std::initializer_list<IntVector2> MatchingNeighbours[] = {
    {L, R},     {U, D},        {U, U * 2},    {D, D * 2},    {L, L * 2},
    {R, R * 2}, {U, R, U + R}, {U, L, U + L}, {D, R, D + R}, {D, L, D + L},
};

} // namespace

// ---- the copy of the board

bool PopulateBoard::RepresentationSlot::IsBlocked(IntVector2 direction) const {
    // Only the signs of the direction count. A diagonal is blocked by a wall on either of its two
    // sides.
    return (direction.x < 0 && wallLeft) || (direction.x > 0 && wallRight) || (direction.y < 0 && wallDown) ||
           (direction.y > 0 && wallUp);
}

bool PopulateBoard::RepresentationSlot::IsBlockedTo(const RepresentationSlot& other) const {
    // A wall may be recorded on just one of the two cells, so both are asked, the other one in the
    // opposite direction. Meant for neighbours: cells in between are not looked at.
    const IntVector2 direction = other.position - position;
    return IsBlocked(direction) || other.IsBlocked(-direction);
}

void PopulateBoard::BoardRepresentation::Clear(IntVector2 newSize) {
    size = newSize;
    slots.clear();
    // Row by row, the order GetSlot relies on: with a width of 5, cell {2, 3} is at index 2 + 5 *
    // 3 = 17.
    for (int y = 0; y < size.y; y++)
        for (int x = 0; x < size.x; x++) slots.push_back({.position = {x, y}});
}

void PopulateBoard::BoardRepresentation::Init(const LevelDefinition& level) {
    Clear({level.size.width, level.size.height});
    for (RepresentationSlot& cell : slots) {
        const SlotDefinition* slot = level.GetSlot(cell.position);
        // Such a cell stays in the list with the defaults from Clear. Leaving it out would shift
        // the index of those after it.
        if (!slot || slot->slotType == SlotType::Empty) continue;
        const WallSettings& walls = slot->wallSettings;
        cell = {.position = cell.position,
                .isOutOfPlayArea = false,
                .canMove = !slot->IsMoveSuspended(level),
                .needsToBeGenerated = slot->NeedsToBeGenerated(),
                .isFormingColorMatchesSuspended = slot->IsFormingMatchesSuspended(level),
                .wallLeft = walls.left,
                .wallRight = walls.right,
                .wallUp = walls.up,
                .wallDown = walls.down,
                .itemColor = slot->itemColor};
    }
}

void PopulateBoard::BoardRepresentation::Init(const Match3Game& game, bool generateFlowerChips) {
    Clear(game.board.size);
    for (RepresentationSlot& cell : slots) {
        const Slot* slot = game.GetSlot(cell.position);
        if (!slot) continue;
        // Walls are taken from whether the path between two slots is blocked, so the copy needs no
        // knowledge of what blocks it. At the rim the neighbour is passed as null.
        const auto isBlocked = [&](IntVector2 side) {
            return Slot::IsPathBlockedBetween(slot, game.GetSlot(cell.position + side));
        };
        cell.isOutOfPlayArea = false;
        cell.canMove = !slot->IsSlotSwapSuspended();
        cell.wallLeft = isBlocked(L);
        cell.wallRight = isBlocked(R);
        cell.wallUp = isBlocked(U);
        cell.wallDown = isBlocked(D);
        const Chip* chip = slot->GetSlotComponent<Chip>();
        cell.isFormingColorMatchesSuspended = !chip || !chip->CanFormColorMatches();
        if (!chip) continue;
        cell.itemColor = chip->itemColor;
        // Only plain chips may get a new colour. One that has a growing element keeps its own
        // unless generateFlowerChips is set.
        cell.needsToBeGenerated =
            chip->chipType == ChipType::Chip && (generateFlowerChips || !chip->hasGrowingElement);
    }
}

PopulateBoard::RepresentationSlot* PopulateBoard::BoardRepresentation::GetSlot(IntVector2 p) {
    // Null for positions off the board, which lets the searches below probe neighbours at the rim.
    // A cell outside the play area but within the size is still returned.
    if (p.x < 0 || p.y < 0 || p.x >= size.x || p.y >= size.y) return nullptr;
    return &slots[p.x + size.x * p.y];
}

// ---- the colouring

void PopulateBoard::RandomPopulate(const LevelDefinition& level, const Params& params) {
    board.Init(level);
    RandomPopulate(board, params);
}

// True means that places for a move were found, not that maxPotentialMatches of them were planted.
// The board passed in is changed in place, and current keeps pointing to it afterwards.
bool PopulateBoard::RandomPopulate(BoardRepresentation& toColor, const Params& params) {
    initParams = params;
    // With no colours given, the first five values of ItemColor, 0 to 4, are used. This also keeps
    // the draws below from an empty list.
    if (initParams.availableColors.empty())
        for (int i = 0; i < 5; i++) initParams.availableColors.push_back(static_cast<ItemColor>(i));
    current = &toColor;

    // Comes before any colouring, because a coloured neighbour rules a cell out.
    FindEmptyNeighbourhoods();
    // These cells take part in no match, so any colour will do.
    for (RepresentationSlot& slot : toColor.slots)
        if (slot.IsOpen() && slot.isFormingColorMatchesSuspended) Generate(slot, initParams.availableColors);

    std::vector<Line> moves;
    for (RepresentationSlot& slot : toColor.slots)
        if (slot.isPositionInEmptyNeighbourhood) {
            // Marked cells never touch side by side, so random colours among them cannot complete
            // a line or a square.
            Generate(slot, initParams.availableColors);
            AddPlantedMoves(slot, moves);
        }
    // Planting waits until the loop above is done; a line reaches cells later in the scan, and
    // their own Generate would overwrite its colour.
    ZVUtil::Shuffle(moves, *initParams.randomProvider);
    const auto count = std::min(moves.size(), size_t(std::max(initParams.maxPotentialMatches, 0)));
    for (size_t i = 0; i < count; i++) {
        Generate(*moves[i][0], initParams.availableColors);
        // The other two cells were generated above and just take over the colour. Lines can share
        // cells, and a later one recolours them, so fewer than count may remain.
        for (RepresentationSlot* slot : moves[i]) slot->itemColor = moves[i][0]->itemColor;
    }

    // Last, so that the planted colours are already there to be avoided.
    for (RepresentationSlot& slot : toColor.slots)
        if (slot.IsOpen() && !slot.isFormingColorMatchesSuspended && !slot.isPositionInEmptyNeighbourhood)
            GenerateWithoutMatch(slot);
    return !moves.empty() || PlantMovesOnColoredBoard();
}

void PopulateBoard::FindEmptyNeighbourhoods() {
    for (RepresentationSlot& slot : current->slots) {
        if (!slot.IsOpen() || slot.isFormingColorMatchesSuspended) continue;
        // The marks depend on the scan, as a cell also steps back for a neighbour marked before
        // it. An open 3 by 3 board with nothing coloured yet gets a chequered pattern: {0, 0}, {2,
        // 0}, {1, 1}, {0, 2} and {2, 2}.
        slot.isPositionInEmptyNeighbourhood =
            std::ranges::none_of(IntVector2::upDownLeftRight, [&](IntVector2 side) {
                const auto* neighbour = current->GetSlot(slot.position + side);
                return neighbour &&
                       (neighbour->CanFormColorMatches() || neighbour->isPositionInEmptyNeighbourhood);
            });
    }
}

// Lines that a swap across their middle completes, from this cell to the right and up.
void PopulateBoard::AddPlantedMoves(RepresentationSlot& slot, std::vector<Line>& moves) {
    // From {0, 0} to the right, the middle is {1, 0}, the end {2, 0} and the moving cell above it
    // {1, 1}. Give these three one colour, and swapping {1, 1} with {1, 0} completes the row.
    const auto addMoves = [&](IntVector2 direction, std::initializer_list<IntVector2> sides) {
        const auto* middle = current->GetSlot(slot.position + direction);
        auto* end = current->GetSlot(slot.position + direction * 2);
        if (!middle || !middle->canMove || middle->IsBlockedTo(slot) || !end ||
            !end->isPositionInEmptyNeighbourhood)
            return;
        for (IntVector2 side : sides) {
            auto* moving = current->GetSlot(middle->position + side);
            if (moving && moving->isPositionInEmptyNeighbourhood && moving->canMove &&
                !middle->IsBlockedTo(*moving))
                moves.push_back({&slot, end, moving});
        }
    };
    // Going just right and up meets each pair of ends once; left and down would add the same lines
    // again.
    addMoves(R, {U, D});
    addMoves(U, {L, R});
}

void PopulateBoard::Generate(RepresentationSlot& slot, const Colors& colors) {
    slot.isGenerated = true;
    // The colours must not be empty, which GenerateWithoutMatch ensures with its fallback.
    slot.itemColor = engine::OneOf(colors, *initParams.randomProvider);
}

// Those that would complete no match there.
PopulateBoard::Colors PopulateBoard::ColorsWithoutMatch(IntVector2 position, Colors colors) {
    // Six patterns cover the places in a line of three, four the corners of a square. With two red
    // cells to the left, {L, L * 2} fits and Red is dropped. The cell's own present colour plays
    // no part.
    for (const auto& offsets : MatchingNeighbours) {
        const auto* first = current->GetSlot(position + *offsets.begin());
        // The first offset is tested first, so a null first fails the check before its colour is
        // read.
        const bool isMatching = std::ranges::all_of(offsets, [&](IntVector2 offset) {
            const auto* slot = current->GetSlot(position + offset);
            return slot && slot->CanFormColorMatches() && slot->itemColor == first->itemColor;
        });
        if (isMatching) std::erase(colors, first->itemColor);
    }
    return colors;
}

void PopulateBoard::GenerateWithoutMatch(RepresentationSlot& slot) {
    Colors colors = ColorsWithoutMatch(slot.position, initParams.availableColors);
    if (colors.empty()) {
        // Each colour would complete a match here. A changed neighbour may release one, hence the
        // second look; if it does not, a match is accepted and logged.
        RecolorNeighbour(slot.position);
        colors = ColorsWithoutMatch(slot.position, initParams.availableColors);
    }
    if (colors.empty()) {
        engine::LogError("Can't generate slots that are free of matches");
        colors = initParams.availableColors;
    }
    Generate(slot, colors);
}

// The first that can have another colour, which may free one for the cell.
void PopulateBoard::RecolorNeighbour(IntVector2 position) {
    for (IntVector2 offset : {U, D, L, R, U * 2, D * 2, L * 2, R * 2}) {
        auto* neighbour = current->GetSlot(position + offset);
        if (!neighbour || !neighbour->needsToBeGenerated || !neighbour->CanFormColorMatches()) continue;
        const Colors colors = ColorsWithoutMatch(neighbour->position, initParams.availableColors);
        // Two are required because one may be the colour the neighbour has already. The draw can
        // still return that one, so the caller works out its colours again.
        if (colors.size() >= 2) return Generate(*neighbour, colors);
    }
}

// ---- moves on a coloured board

bool PopulateBoard::Match::IsIntersecting(const Match& other) const {
    const auto contains = [](const Match& match, const RepresentationSlot* slot) {
        return slot == match.movingSlot || engine::Contains(match.slots, slot);
    };
    // The gap counts as well as the three coloured cells: recolouring the gap of a planted move
    // could complete its line at once.
    return contains(other, movingSlot) ||
           std::ranges::any_of(slots, [&](const auto* slot) { return contains(other, slot); });
}

bool PopulateBoard::PlantMovesOnColoredBoard() {
    std::vector<Match> found;
    // The bounds of the loops keep all three cells on the board, which matters as FindMoves does
    // not check them for null. A width of 5 gives rows starting at x 0, 1 and 2; a side shorter
    // than 3 gives none.
    const auto look = [&](IntVector2 from, IntVector2 direction) {
        FindMoves({current->GetSlot(from), current->GetSlot(from + direction),
                   current->GetSlot(from + direction * 2)},
                  found);
    };
    const IntVector2 size = current->size;
    for (int y = 0; y < size.y; y++)
        for (int x = 0; x + 2 < size.x; x++) look({x, y}, R);
    for (int x = 0; x < size.x; x++)
        for (int y = 0; y + 2 < size.y; y++) look({x, y}, U);
    if (found.empty()) return false;

    ZVUtil::Shuffle(found, *initParams.randomProvider);
    // Points into found, which must not grow or be reordered from here on.
    std::vector<const Match*> chosen;
    for (const Match& match : found) {
        if (int(chosen.size()) >= initParams.maxPotentialMatches) break;
        const auto isInTheWay = [&](const Match* other) { return match.IsIntersecting(*other); };
        // Moves that share a cell with a chosen one are passed over, and only those that could be
        // planted count towards the limit.
        if (std::ranges::none_of(chosen, isInTheWay) && TryPlant(match)) chosen.push_back(&match);
    }
    return true;
}

// What each cell of a line can have. None of them stands in the way of the others' new colours.
std::array<PopulateBoard::Colors, 3> PopulateBoard::ColorsOf(const Line& line) {
    std::array<bool, 3> wasGenerated{};
    for (size_t i = 0; i < 3; i++) {
        wasGenerated[i] = line[i]->isGenerated;
        // With the flag off, the line's replaceable cells should not count as coloured while the
        // lists are made. The flags are put back before returning.
        if (line[i]->needsToBeGenerated) line[i]->isGenerated = false;
    }
    std::array<Colors, 3> colors;
    // A cell that forms no matches keeps an empty list, so no pair with it has a common colour. A
    // fixed cell offers just the colour it has.
    for (size_t i = 0; i < 3; i++)
        if (!line[i]->isFormingColorMatchesSuspended)
            colors[i] = line[i]->needsToBeGenerated
                            ? ColorsWithoutMatch(line[i]->position, initParams.availableColors)
                            : Colors{line[i]->itemColor};
    for (size_t i = 0; i < 3; i++) line[i]->isGenerated = wasGenerated[i];
    return colors;
}

// Each pair of a line, with a neighbour of the third cell that can come into it.
void PopulateBoard::FindMoves(const Line& line, std::vector<Match>& found) {
    int colored = 0, movable = 0, movableWithoutColor = 0;
    for (const RepresentationSlot* slot : line) {
        colored += slot->CanFormColorMatches();
        movable += slot->canMove;
        movableWithoutColor += slot->canMove && !slot->CanFormColorMatches();
    }
    // Either two cells are coloured and the third is an uncoloured one that can be swapped, or all
    // three are coloured and at least one can move. Two coloured cells beside one that cannot move
    // give nothing.
    const bool isOneMissing = colored == 2 && movableWithoutColor == 1;
    const bool isFull = colored == 3 && movable > 0;
    if (!isOneMissing && !isFull) return;

    const std::array<Colors, 3> colors = ColorsOf(line);
    for (auto [a, b, moving] : {std::array<size_t, 3>{0, 1, 2}, {1, 2, 0}, {0, 2, 1}}) {
        RepresentationSlot& movingSlot = *line[moving];
        Colors common;
        ZVUtil::Intersection(colors[a], colors[b], common);
        // If the gap had the colour of the pair, the line would be complete before the move.
        if (movingSlot.CanFormColorMatches()) std::erase(common, movingSlot.itemColor);
        if (common.empty() || !movingSlot.canMove) continue;
        for (IntVector2 side : {U, D, L, R}) {
            auto* swiped = current->GetSlot(movingSlot.position + side);
            if (!swiped || !swiped->CanFormColorMatches() || !swiped->canMove ||
                swiped->IsBlockedTo(movingSlot) || swiped == line[a] || swiped == line[b])
                continue;
            Colors available;
            // A replaceable neighbour may take any common colour that makes no match where it
            // stands now; a fixed one helps only if it has such a colour already.
            if (swiped->needsToBeGenerated)
                available = ColorsWithoutMatch(swiped->position, common);
            else if (engine::Contains(common, swiped->itemColor))
                available = {swiped->itemColor};
            if (available.empty()) continue;
            found.push_back({{line[a], line[b], swiped}, &movingSlot, available});
            // One neighbour is enough, so each pair of a line adds at most one move.
            break;
        }
    }
}

bool PopulateBoard::TryPlant(const Match& match) {
    std::array<ItemColor, 3> before{};
    for (size_t i = 0; i < 3; i++) before[i] = match.slots[i]->itemColor;
    // The lists date from before other moves were planted and treat the cells one by one, so each
    // colour is tried on the real board with all three set. Checking around these three is enough,
    // as a new match must contain one of them.
    for (ItemColor color : match.availableColors) {
        for (RepresentationSlot* slot : match.slots) slot->itemColor = color;
        const auto isMatching = [&](const RepresentationSlot* slot) {
            return ColorsWithoutMatch(slot->position, {color}).empty();
        };
        if (std::ranges::none_of(match.slots, isMatching)) return true;
    }
    // No colour worked, so the old ones return and later tries see the board unchanged.
    for (size_t i = 0; i < 3; i++) match.slots[i]->itemColor = before[i];
    return false;
}

} // namespace ZVMatch3
