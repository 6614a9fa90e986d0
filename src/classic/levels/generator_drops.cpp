/*
 * Turns what generators drop back into the text of the level tables, where a cell's x and y stand
 * side by side before the equals sign.
 */
#include "classic/levels/generator_drops.h"

#include <algorithm>
#include <fmt/ranges.h>
#include <vector>

#include "classic/levels/level_codes.h"
#include "engine/lists.h"

namespace classic {

bool MapDataGeneratorDrop::IsAllRandomValue() const {
    return std::ranges::all_of(dropBlocks, [](const auto& each) { return each == MapDataDropBlock{}; });
}

std::string MapDataGeneratorDrop::GetJsonFormat() const {
    if (IsAllRandomValue()) return "";
    std::vector<std::string> names;
    // Each place is written, unset ones as 0, since a piece's position is its turn to fall: N1
    // alone at (2, 5) gives 25=N1:0:0:0:0:0:0.
    for (const auto& each : dropBlocks)
        names.push_back(each == MapDataDropBlock{} ? "0" : GetChipJsonFormat(each.chipType, each.chipColor));
    return fmt::format("{}{}={}", generatorParseX, generatorParseY, fmt::join(names, ":"));
}

std::string MapDataGeneratorSpecialDrop::GetJsonFormat() const {
    std::vector<std::string> names;
    // Pieces without a weight can be left out here, as each one written carries its own name.
    for (const auto& each : dropBlocks)
        if (each.prob > 0)
            names.push_back(
                fmt::format("{}-{}", GetChipJsonFormat(each.chipType, each.chipColor), each.prob));
    if (names.empty()) return "";
    return fmt::format("GS|{}{}={}", generatorParseX, generatorParseY, fmt::join(names, ":"));
}

int GetGeneratorSpecialBlockIndex(std::string_view name) { return engine::IndexIn(blockListNames, name); }

} // namespace classic
