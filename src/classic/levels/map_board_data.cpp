/*
 * Gets a board ready for play, draws its pieces and changes its cells. InitForGamePlay turns the
 * colour weights into a list of colours, and the random colours are drawn from that list, so it
 * must run before FirstChipGeneration. That one fills the cells, counting colours from 1 while it
 * works and from 0 when it is done. The editing methods write the grids and the maps and lists
 * beside them, keeping those that belong together in step.
 */
#include "classic/levels/map_board_data.h"

#include <algorithm>

#include "classic/levels/level_codes.h"
#include "classic/levels/map_data.h"
#include "engine/app.h"
#include "engine/lists.h"

namespace classic {
namespace {

// A value is as likely as the number of times it stands in the list. An empty list can't be drawn
// from, as at throws.
int Draw(const std::vector<int>& list) {
    return list.at(size_t(engine::App::Get().random.Range(0, int(list.size()))));
}

// Cells beside a new piece that must not all have its colour. (0, 0) is the piece itself.
constexpr std::array<BoardPosition, 3> Patterns[] = {
    {{{0, 1}, {0, 2}}},           {{{1, 0}, {2, 0}}},         {{{0, -1}, {0, -2}}},
    {{{-1, 0}, {-2, 0}}},         {{{-1, 0}, {1, 0}}},        {{{0, -1}, {0, 1}}},
    {{{-1, 1}, {0, 1}, {-1, 0}}}, {{{0, 1}, {1, 1}, {1, 0}}}, {{{-1, 0}, {-1, -1}, {0, -1}}},
};
constexpr std::array<BoardPosition, 3> LastPattern{{{0, -1}, {1, -1}, {1, 0}}};

} // namespace

int MapBoardData::GetChipDig(int x, int y) const {
    return level && level->chipsDig.Has(x, y) ? level->chipsDig(x, y) : 0;
}

int MapBoardData::GetChipCount() const {
    return int(std::ranges::count_if(dropBlockProb, [](int weight) { return weight > 0; }));
}

bool MapBoardData::HasTutorialMove() const {
    return std::min({tutorial1X, tutorial1Y, tutorial2X, tutorial2Y}) >= 0;
}

bool MapBoardData::IsTutorialMove(BoardPosition a, BoardPosition b) const {
    const BoardPosition first(tutorial1X, tutorial1Y), second(tutorial2X, tutorial2Y);
    return (a == first && b == second) || (a == second && b == first);
}

// Weights 2, 0, 1 give the list 0, 0, 2. The clamp keeps a negative weight from turning into a
// huge size_t and limits the list's length.
std::vector<int> MapBoardData::GenerateRandomList(std::span<const int> weights) {
    std::vector<int> list;
    for (size_t i = 0; i < weights.size(); i++)
        list.insert(list.end(), size_t(std::clamp(weights[i], 0, 1000)), int(i));
    return list;
}

void MapBoardData::InitForGamePlay() {
    // Must come first: without a weight the list below would be empty and the first draw would
    // throw.
    if (GetChipCount() == 0) dropBlockProb = evenDrop;
    chipCount = GetChipCount();
    dropRandomChipColor = GenerateRandomList(dropBlockProb);
    for (auto& region : listMovingSlot) region.InitForGamePlay();
    for (auto& region : listRotationSlot) region.InitForGamePlay();
    if (level) level->InitForGamePlay();
}

// Works in three passes, each over the whole board, because a draw compares neighbours and all
// must still count from 1, with 0 for those not yet drawn. A second run would shift the colours
// again.
void MapBoardData::FirstChipGeneration() {
    const auto forEach = [&](auto&& change) {
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++) change(x, y, chips(x, y));
    };
    forEach([&](int x, int y, int& chip) {
        const IBlockType block = blocks(x, y);
        const bool holdsChip = IsBlockTypeIncludingChip(block);
        if (!slots(x, y) || (block != IBlockType::None && !holdsChip)) chip = -1;
        if (holdsChip && chip == -1) chip = 0;
        // A number chocolate of order 1 takes its number as colour, 3 for O13.3, and 0 leaves it
        // to the draw.
        if (IsNumberChocolate(block) && inOrder(x, y) == 1)
            chip = int(block) - int(IBlockType::NumberChocolate);
    });
    forEach([&](int x, int y, int chip) {
        if (chip == 0) NewRandomChipFirstGeneration(x, y, true);
    });
    forEach([&](int, int, int& chip) {
        if (IsChip(chip)) chip--; // from here on colours count from 0
    });
}

void MapBoardData::NewRandomChipFirstGeneration(int x, int y, bool unmatching) {
    int& chip = chips(x, y);
    const auto completes = [&](const auto& pattern) {
        // chip is a reference, so this tests the latest draw. Cells off the board read as 0, which
        // no drawn colour equals.
        return std::ranges::all_of(
            pattern, [&](BoardPosition step) { return GetChip(x + step.x, y + step.y) == chip; });
    };
    // With few colours there may be none that fits, so the last one stays; the last pattern gives way first.
    for (int draws = 0, squares = 0; draws < 1000; draws++) {
        chip = GetRandomChip() + 1;
        if (!unmatching) return;
        if (std::ranges::any_of(Patterns, completes)) continue;
        // LastPattern is refused 100 times, then accepted; the other patterns hold until the 1000
        // draws are used up.
        if (squares > 99 || !completes(LastPattern)) return;
        squares++;
    }
}

int MapBoardData::GetRandomChip() const { return Draw(dropRandomChipColor); }

// Other colours keep their weights: from 0, 0, 1, 2 without 0, the draw is between 1 and 2.
int MapBoardData::GetRandomChipExceptOneColor(int exceptColorId) const {
    std::vector<int> others = dropRandomChipColor;
    std::erase(others, exceptColorId);
    return others.empty() ? exceptColorId : Draw(others);
}

int MapBoardData::GetRandomBringDown() const { return level ? Draw(level->dropRandomBringDown) : 0; }

// Draws twice: one colour missing from the board's list, and one that no generator drops yet, so
// the two may differ. A side with nothing missing stays as it is.
void MapBoardData::AddChipTypeInRandomList(std::map<BoardPosition, MapDataGeneratorSpecialDrop>& generators) {
    std::vector<int> newColors, newDrops;
    for (int color = 0; color < MaxBlockColor; color++) {
        if (!engine::Contains(dropRandomChipColor, color)) newColors.push_back(color);
        const bool drops = std::ranges::any_of(generators, [&](const auto& generator) {
            return std::ranges::any_of(generator.second.dropBlocks, [&](const MapDataDropProbBlock& each) {
                return each.prob > 0 && each.chipColor == color + 1;
            });
        });
        if (!drops) newDrops.push_back(color);
    }
    if (!newColors.empty()) dropRandomChipColor.insert(dropRandomChipColor.end(), 20, Draw(newColors));
    if (generators.empty() || newDrops.empty()) return;
    constexpr int weight = 30;
    const int color = Draw(newDrops);
    for (auto& [at, generator] : generators) {
        // The first six names of blockListNames are the plain colours, so the colour is also the
        // index: 2 is N3. Its weight was 0 till now, so totalProb grows by exactly the new weight.
        generator.dropBlocks[color] = {{ChipType::SimpleChip, color + 1}, weight};
        generator.totalProb += weight;
    }
}

// Sets piece and powerup together. Types without a colour ignore chipID and store 0, Empty stores
// -1, and types not listed leave both alone.
void MapBoardData::SetChip(int x, int y, ChipType chipType, int chipID) {
    const auto set = [&](int chip, Powerup powerup) {
        chips(x, y) = chip;
        powerUps(x, y) = powerup;
    };
    switch (chipType) {
    case ChipType::SimpleChip:
    case ChipType::SimpleBomb:
    case ChipType::HBomb:
    case ChipType::VBomb: set(chipID, ChipTypeToPowerup(chipType)); break;
    case ChipType::None:
    case ChipType::BringDown:
    case ChipType::RainbowBomb:
    case ChipType::CandyChip:
    case ChipType::ChamelonChip:
    case ChipType::OreoCracker: set(0, ChipTypeToPowerup(chipType)); break;
    case ChipType::Empty: set(-1, Powerup::None); break;
    default: break;
    }
    if (!IsBlockTypeIncludingChip(blocks(x, y))) blocks(x, y) = IBlockType::None;
}

void MapBoardData::SetRailNextPosition(int x, int y, int nextX, int nextY) {
    dicRailNextPosition[{x, y}] = {nextX, nextY};
    rail(x, y) = true;
}

void MapBoardData::RemoveRail(int x, int y) {
    dicRailNextPosition.erase({x, y});
    rail(x, y) = false;
    railImage(x, y) = 0;
}

void MapBoardData::SetRescueBear(int x, int y, int figureWidth, int figureHeight) {
    rescueGinerManSize(x, y) = Utils::GetRescueGingerManSize(figureWidth, figureHeight);
}

// try_emplace leaves an existing list untouched, so SetGeneratorDropBlock can call this each time
// without losing earlier pieces.
void MapBoardData::AddGeneratorDropList(BoardPosition at) {
    dicGeneratorDropBlock.try_emplace(at, MapDataGeneratorDrop{{}, at.x, at.y});
}

void MapBoardData::AddGeneratorSpecialDropList(BoardPosition at) {
    dicGeneratorSpecialDropBlock.try_emplace(at, MapDataGeneratorSpecialDrop{{}, at.x, at.y});
}

void MapBoardData::SetGeneratorDropBlock(BoardPosition at, int index, const std::string& name) {
    AddGeneratorDropList(at);
    dicGeneratorDropBlock[at].dropBlocks.at(size_t(index)) = {GetChipTypeFromString(name),
                                                              GetChipColorFromString(name)};
}

// The index is the piece's place in blockListNames; -1 or one past the end makes at throw.
// totalProb isn't changed here.
void MapBoardData::SetGeneratorSpecialDropBlock(BoardPosition at, int index, const std::string& name,
                                                int prob) {
    AddGeneratorSpecialDropList(at);
    dicGeneratorSpecialDropBlock[at].dropBlocks.at(size_t(index)) = {
        {GetChipTypeFromString(name), GetChipColorFromString(name)}, prob};
}

// The centre identifies a region, so a second one there is ignored, whatever its size or
// direction.
void MapBoardData::AddRotationSlot(bool isGrid, int centerX, int centerY, int size, bool isClockwork) {
    for (const auto& each : listRotationSlot)
        if (each.centerX == centerX && each.centerY == centerY) return;
    listRotationSlot.emplace_back(isGrid, centerX, centerY, size, isClockwork);
}

void MapBoardData::RemoveRotationSlot(int centerX, int centerY) {
    std::erase_if(listRotationSlot,
                  [&](const auto& each) { return each.centerX == centerX && each.centerY == centerY; });
}

void MapBoardData::RemoveMovingSlot(int startX, int startY) {
    std::erase_if(listMovingSlot,
                  [&](const auto& each) { return each.startX == startX && each.startY == startY; });
}

} // namespace classic
