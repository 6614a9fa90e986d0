#pragma once

#include <array>
#include <string>
#include <string_view>

#include "classic/levels/chip_types.h"

// What the generators of a classic board let fall.
namespace classic {

inline constexpr int MaxDropList = 7, MaxDropProbList = 27;

struct MapDataDropBlock {
    ChipType chipType = ChipType::SimpleChip;
    int chipColor = 0; // from 1; 0 is any

    bool operator==(const MapDataDropBlock&) const = default;
};
struct MapDataDropProbBlock : MapDataDropBlock {
    int prob = 0;
};

// A generator's first pieces, one after the other.
struct MapDataGeneratorDrop {
    std::array<MapDataDropBlock, MaxDropList> dropBlocks;
    int generatorParseX = 0, generatorParseY = 0; // its cell

    bool IsAllRandomValue() const;
    std::string GetJsonFormat() const; // empty if all are random
};

// All pieces of a generator, by weight.
struct MapDataGeneratorSpecialDrop {
    std::array<MapDataDropProbBlock, MaxDropProbList> dropBlocks; // in the order of blockListNames
    int generatorParseX = 0, generatorParseY = 0;
    int totalProb = 0; // set when the board is built

    std::string GetJsonFormat() const; // empty if nothing has a weight
};

inline constexpr std::array<std::string_view, MaxDropProbList> blockListNames{
    "N1",  "N2",  "N3",  "N4",  "N5",  "N6",  "N1H", "N2H", "N3H", "N4H", "N5H", "N6H", "N1V", "N2V",
    "N3V", "N4V", "N5V", "N6V", "N1B", "N2B", "N3B", "N4B", "N5B", "N6B", "N0W", "N0L", "N0R"};
int GetGeneratorSpecialBlockIndex(std::string_view name); // -1 if it isn't among them

} // namespace classic
