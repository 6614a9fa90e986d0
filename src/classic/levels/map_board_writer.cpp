/*
 * Turns a board back into the texts of a table row, the reverse of what the board's constructor
 * reads. The PacketGameMapData constructor asks the board for each text in turn. A cell begins
 * with what First gives, followed by a token for each further thing on it, and Join leaves out the
 * tokens that are empty. Widths and order of the tokens have to stay as the reader expects them,
 * since it finds numbers by their place.
 */
#include <fmt/ranges.h>
#include <ranges>

#include "classic/levels/level_codes.h"
#include "classic/levels/map_board_data.h"

// Writes the texts that level_rows.h describes.
namespace classic {
namespace {

using Texts = std::vector<std::string>;

// Without those that are empty.
std::string Join(const Texts& parts, std::string_view separator) {
    // Dropping empty parts lets the callers add optional pieces without testing them, and no
    // separator is ever doubled by one.
    std::string all;
    for (const std::string& part : parts)
        if (!part.empty()) all += (all.empty() ? "" : std::string(separator)) + part;
    return all;
}

template <class List>
std::string JoinFormats(const List& list) {
    Texts parts;
    for (const auto& each : list) parts.push_back(each.GetJsonFormat());
    return Join(parts, ",");
}

std::string Chip(int color, Powerup powerup) {
    // Color 0 without a power-up becomes "R", which the reader takes as any piece, and a negative
    // color "E". A power-up on a negative color is written with color 0.
    if (powerup != Powerup::None || color > 0) {
        const ChipType type = GetChipTypeFromPower(powerup);
        // What levels can't name is written as a plain piece.
        return GetChipJsonFormat(type == ChipType::None ? ChipType::SimpleChip : type, std::max(0, color));
    }
    return color == 0 ? "R" : "E";
}

// What stands on the cell.
std::string First(const MapBoardData& board, int x, int y) {
    const IBlockType block = board.blocks(x, y);
    // Comes before all else, since a missing slot hides what the grids hold there. Tokens that
    // still follow, as in "0:G", are ignored by the reader.
    if (!board.slots(x, y)) return "0";
    const std::string code = GetBlockJsonFormat(block);
    // A block that includes a chip isn't written here: the chip goes first, and
    // GetSlotInfoJsonFormat adds the block as a later token.
    if (code.empty() || IsBlockTypeIncludingChip(block)) return Chip(board.chips(x, y), board.powerUps(x, y));
    if (IsNumberChocolate(block)) return fmt::format("{}:{}", code, board.inOrder(x, y));
    if (block == IBlockType::PastryBag)
        return fmt::format("{}.{}.{}", code, board.param1(x, y), board.param2(x, y));
    return code;
}

std::string Drop(DropDirection direction, bool isLocked) {
    constexpr std::string_view codes[] = {"DD", "DR", "DL", "DU"};
    // The default direction needs no token. The codes stand in the order of the enum's values, so
    // value 2 with a lock gives "DLL".
    if (direction == DropDirection::Down && !isLocked) return "";
    return std::string(codes[int(direction)]) + (isLocked ? "L" : "");
}

// A comma ends the plain ones, whether or not special ones follow.
std::string Generators(const MapBoardData& board) {
    // When no special ones follow, the text ends in a comma; the empty list after it is too short
    // for ReadDrop, which passes over it.
    const std::string plain = board.GetGeneratorDropJsonFormat();
    return plain + (plain.empty() ? "" : ",") + board.GetGeneratorSpecialDropJsonFormat();
}

} // namespace

std::string MapBoardData::GetSlotInfoJsonFormat(int x, int y, GoalTarget goal) const {
    // Has to stay in front: the reader takes the first token as what stands on the cell, and a
    // chocolate's number as the second.
    Texts parts{First(*this, x, y)};
    // The arguments are worked out even when isThere is false, so the calls that make them have to
    // cope with cells that lack the thing.
    const auto writeIf = [&](bool isThere, const std::string& code, const std::string& more = "") {
        if (isThere) parts.push_back(code + more);
    };
    const auto layers = [](int count) { return count > 0 ? fmt::format(".{}", count) : ""; };
    const bool isSpecial = dicGeneratorSpecialDropBlock.contains({x, y});
    writeIf(isSpecial, "GS");
    // A generator in both maps is written only as special.
    writeIf(!isSpecial && dicGeneratorDropBlock.contains({x, y}), "G");
    parts.push_back(Drop(dropDirection(x, y), dropLock(x, y)));
    writeIf(IsBlockTypeIncludingChip(blocks(x, y)), GetBlockJsonFormat(blocks(x, y)));
    const RescueGingerManSize size = rescueGinerManSize(x, y);
    writeIf(size != RescueGingerManSize::Null, "RB",
            fmt::format("{}{}", Utils::GetRescueGingerManSizeWidth(size),
                        Utils::GetRescueGingerManSizeHeight(size)));
    writeIf(rockCandyTile(x, y) > 0, "B", std::to_string(rockCandyTile(x, y)));
    writeIf(jellyTile(x, y), "J");
    writeIf(milkTile(x, y), "MK");
    // With other goals these marks aren't written, even if the board has them. A cell with both
    // keeps only "BDS".
    if (goal == GoalTarget::BringDown || goal == GoalTarget::CollectCracker) {
        writeIf(bringDownGenerator(x, y), "BDS");
        writeIf(!bringDownGenerator(x, y) && bringDownGoal(x, y), "BDE");
    }
    // A rail is written only with a known next cell. The picture takes two digits, since the
    // reader looks for it only in a token of eight characters, as in "RAIL3407".
    if (auto next = dicRailNextPosition.find({x, y}); rail(x, y) && next != dicRailNextPosition.end()) {
        const std::string picture = railImage(x, y) > 0 ? fmt::format("{:02}", railImage(x, y)) : "";
        parts.push_back(fmt::format("RAIL{}{}{}", next->second.x, next->second.y, picture));
    }
    writeIf(safeObsSlot(x, y), "SAFE");
    writeIf(tunnel(x, y) > 0, "TN", std::to_string(tunnel(x, y)));
    // The ribbon is padded to two digits because the reader takes two from place 3: ribbon 2 with
    // knot 1 is "RBN02.1".
    writeIf(ribbon(x, y) > 0, "RBN", fmt::format("{:02}", ribbon(x, y)) + layers(knot(x, y)));
    writeIf(yarn(x, y), "YARN", layers(clothButton(x, y)));
    writeIf(wallsH(x, y), "WH");
    writeIf(wallsV(x, y), "WV");
    return Join(parts, ":");
}

std::string MapBoardData::GetBoardJsonFormat(GoalTarget goal) const {
    // Row by row, as the reader counts them. Join would drop an empty cell and move all later
    // ones, so First has to give some text for each.
    Texts cells;
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++) cells.push_back(GetSlotInfoJsonFormat(x, y, goal));
    return Join(cells, ",");
}

std::string MapBoardData::GetRoadJsonFormat() const {
    // The reader takes one character per number, so this holds only for 0 to 9: (3, 4) and (5, 6)
    // give "34:56".
    return fmt::format("{}{}:{}{}", gateEnterX, gateEnterY, gateExitX, gateExitY);
}

std::string MapBoardData::GetGeneratorDropJsonFormat() const {
    return JoinFormats(std::views::values(dicGeneratorDropBlock));
}

std::string MapBoardData::GetGeneratorSpecialDropJsonFormat() const {
    return JoinFormats(std::views::values(dicGeneratorSpecialDropBlock));
}

std::string MapBoardData::GetMapParamJsonFormat() const {
    if (!HasTutorialMove()) return "";
    return fmt::format("Tutorial:{},{},{},{}", tutorial1X, tutorial1Y, tutorial2X, tutorial2Y);
}

std::string MapBoardData::GetDropBlockProbJsonFormat() const {
    // Zeros are written too, since a weight is known only by its place.
    return fmt::format("{}", fmt::join(dropBlockProb, ","));
}

std::string MapBoardData::GetMovingJsonFormat() const { return JoinFormats(listMovingSlot); }
std::string MapBoardData::GetRotaitonJsonFormat() const { return JoinFormats(listRotationSlot); }

// The goal affects board_data alone. Each text comes from the board and none from another member,
// so the order of initialization doesn't matter.
PacketGameMapData::PacketGameMapData(int gid, int mid, GoalTarget goal, const MapBoardData& board)
    : board_data(board.GetBoardJsonFormat(goal)), drop(Generators(board)),
      drop_block_prob(board.GetDropBlockProbJsonFormat()), gid(gid), map_param(board.GetMapParamJsonFormat()),
      mid(mid), moving(board.GetMovingJsonFormat()), road(board.GetRoadJsonFormat()),
      rotation(board.GetRotaitonJsonFormat()) {}

} // namespace classic
