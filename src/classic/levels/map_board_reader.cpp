/*
 * Builds a board from the texts of one table row. The constructor splits each text at its
 * separator and hands the parts to the small readers, which write straight into the board's grids
 * and lists. The parts run under ReadPart, so a failure costs that part and reading goes on. The
 * cells have to be read before the drop lists, because ReadDrop looks its generators up on the
 * board and skips those it doesn't find.
 */
#include "classic/levels/level_codes.h"
#include "classic/levels/map_board_data.h"
#include "classic/levels/text_parts.h"
#include "engine/log.h"

// Reads the texts that level_rows.h describes. A part that breaks off or names what there isn't throws, which
// leaves out that part alone.
namespace classic {
namespace {

// Catches what derives from std::exception and logs it. Nothing is rolled back: what read wrote
// before it threw stays on the board, so the readers fetch their values first where half a result
// would matter.
template <class F>
void ReadPart(const std::string& part, F&& read) {
    try {
        read();
    } catch (const std::exception& error) {
        engine::LogError("\"{}\" in a classic level can't be read: {}", part, error.what());
    }
}

// All parts of a text that is set.
template <class F>
void ReadParts(const std::string& text, char separator, F&& read) {
    if (!IsSet(text)) return;
    const auto parts = Split(text, separator);
    // The index is the part's place in the text, so a part that fails still takes up its place and
    // the later ones don't move.
    for (size_t i = 0; i < parts.size(); i++) ReadPart(parts[i], [&] { read(parts[i], i); });
}

// Both numbers, or neither.
void ReadPastryBag(MapBoardData& board, int x, int y, const std::vector<std::string>& numbers) {
    // Both at calls come before the first write, so a missing number throws with the board
    // untouched. Text that is no number counts as 1.
    const int turns = ToNumber(numbers.at(1)).value_or(1), count = ToNumber(numbers.at(2)).value_or(1);
    board.param1(x, y) = turns;
    board.param2(x, y) = count;
}

// What stands on the cell.
void ReadFirst(MapBoardData& board, int x, int y, const std::vector<std::string>& tokens) {
    const std::string& token = tokens[0];
    // at throws on an empty token. This runs under the ReadPart of the whole cell, so the cell's
    // other tokens are then left out too.
    switch (token.at(0)) {
    case 'E': board.chips(x, y) = -1; break;
    case 'N': {
        // Has to come before the color is read: the "-" is no number, and value() would throw and
        // drop the rest of the cell.
        if (token == "N-1") break;
        // The color is a single digit and a letter after it names the power-up: "N3H" gives color
        // 3 and the power-up for 'H'.
        const int color = ToNumber(token.substr(1, 1)).value();
        board.chips(x, y) = color;
        if (token.size() > 2) board.powerUps(x, y) = GetPowerupFromLetter(token[2]);
        break;
    }
    case 'O': {
        const IBlockType block = GetBlockTypeFromString(token);
        board.blocks(x, y) = block;
        // The number is the second token of the cell. ReadCell hands the same token to ReadMore as
        // well, where a plain number matches nothing.
        if (IsNumberChocolate(block) && tokens.size() > 1) board.inOrder(x, y) = NumberOr0(tokens[1]);
        if (auto parts = Split(token, '.'); block == IBlockType::PastryBag && parts.size() > 2)
            ReadPastryBag(board, x, y, parts);
        break;
    }
    default: break; // any piece
    }
}

void ReadDropDirection(MapBoardData& board, int x, int y, const std::string& token) {
    constexpr std::string_view letters = "DRLU"; // by their values
    // The place of the letter is the value of the direction, so "DL" gives 2. An unknown letter
    // leaves the direction alone, but a lock after it still counts, as in "DLL", which is 2 and
    // locked.
    const size_t way = letters.find(token.at(1));
    if (way != letters.npos) board.dropDirection(x, y) = DropDirection(way);
    if (token.size() == 3 && token[2] == 'L') board.dropLock(x, y) = true;
}

// What a cell has or hasn't.
constexpr std::pair<std::string_view, Grid<bool> MapBoardData::*> Flags[] = {
    {"MK", &MapBoardData::milkTile},
    {"WH", &MapBoardData::wallsH},
    {"WV", &MapBoardData::wallsV},
    {"BDS", &MapBoardData::bringDownGenerator},
    {"BDE", &MapBoardData::bringDownGoal}};

// What else belongs to it.
void ReadMore(MapBoardData& board, int x, int y, const std::string& token) {
    // The order of the tests matters: "RBN" and "RAIL" have to come before the bare "R", which
    // would swallow them.
    const auto starts = [&](std::string_view with) { return token.starts_with(with); };
    if (starts("RBN")) {
        // Two digits from place 3, then a dot and one digit: "RBN02.1" gives ribbon 2 and knot 1.
        board.ribbon(x, y) = std::max(0, NumberAt(token, 3, 2));
        if (token.size() == 7) board.knot(x, y) = NumberAt(token, 6);
    } else if (starts("YARN")) {
        board.yarn(x, y) = true;
        if (token.size() == 6) board.clothButton(x, y) = NumberAt(token, 5);
    } else if (starts("RAIL")) {
        // One digit each for x and y, then perhaps two for the picture: "RAIL3407" leads to (3, 4)
        // with picture 7.
        board.SetRailNextPosition(x, y, NumberAt(token, 4), NumberAt(token, 5));
        if (token.size() == 8) board.railImage(x, y) = std::max(0, NumberAt(token, 6, 2));
    } else if (starts("TN")) {
        board.tunnel(x, y) = NumberAt(token, 2);
    } else if (starts("SAFE")) {
        board.safeObsSlot(x, y) = true;
    } else if (starts("D")) {
        ReadDropDirection(board, x, y, token);
    } else if (starts("J")) {
        board.jellyTile(x, y) = true;
    } else if (starts("O")) {
        const IBlockType block = GetBlockTypeFromString(token);
        // Read before the block is set, so a bag that lacks its numbers throws and leaves the
        // cell's block as it was.
        if (block == IBlockType::PastryBag) ReadPastryBag(board, x, y, Split(token, '.'));
        board.blocks(x, y) = block;
    } else if (starts("R")) {
        if (token.size() != 4) return;
        // "RB23" is 2 wide and 3 high; a 0 in either sets nothing.
        const int width = NumberAt(token, 2), height = NumberAt(token, 3);
        if (width && height) board.SetRescueBear(x, y, width, height);
    } else if (token == "G") {
        board.AddGeneratorDropList({x, y});
    } else if (token == "GS") {
        board.AddGeneratorSpecialDropList({x, y});
    } else if (token == "B1" || token == "B2") {
        board.rockCandyTile(x, y) = token[1] - '0';
    } else {
        // These have to match in full. A token that matches nothing is passed over without a log
        // entry.
        for (auto [code, flag] : Flags)
            if (token == code) (board.*flag)(x, y) = true;
    }
}

void ReadCell(MapBoardData& board, int x, int y, const std::string& cell) {
    // Whatever follows "0:" is ignored, so a cell without a slot gets no other contents.
    if (cell == "0" || cell.starts_with("0:")) {
        board.slots(x, y) = false;
        return;
    }
    const auto tokens = Split(cell, ':');
    ReadFirst(board, x, y, tokens);
    // Each further token has its own ReadPart, so a bad one doesn't take its neighbors with it.
    for (size_t i = 1; i < tokens.size(); i++) ReadPart(tokens[i], [&] { ReadMore(board, x, y, tokens[i]); });
}

void ReadRoad(MapBoardData& board, const std::string& text) {
    ReadParts(text, ':', [&](const std::string& part, size_t i) {
        // "34:56" enters at (3, 4) and leaves at (5, 6). Parts beyond the second, or longer than
        // two characters, are ignored.
        if (part.size() > 2 || i > 1) return;
        const int x = NumberAt(part, 0), y = NumberAt(part, 1);
        if (i == 0) {
            board.gateEnterX = x;
            board.gateEnterY = y;
        } else {
            board.gateExitX = x;
            board.gateExitY = y;
        }
    });
}

MapDataDropBlock DropOf(const std::string& name) {
    const ChipType type = GetChipTypeFromString(name);
    // The throw ends up in ReadPart, so the slot meant for this piece keeps what it had.
    if (type == ChipType::None) throw std::invalid_argument("there is no piece " + name);
    return {type, GetChipColorFromString(name)};
}

// Generators that the board lacks are passed over.
void ReadDrop(MapBoardData& board, const std::string& list) {
    if (list.size() <= 3) return;
    if (list.starts_with("GS|")) {
        // In "GS|34|..." the generator is at (3, 4) and its pieces begin at place 6. A plain list,
        // "34|...", has them from place 3.
        auto found = board.dicGeneratorSpecialDropBlock.find({NumberAt(list, 3), NumberAt(list, 4)});
        if (found == board.dicGeneratorSpecialDropBlock.end()) return;
        ReadParts(list.substr(6), ':', [&](const std::string& part, size_t) {
            const auto nameAndWeight = Split(part, '-');
            // The slot follows from the piece's name, not from its place in the text. An index out
            // of range makes at throw, a negative one too, since the cast turns it into a huge
            // number.
            const auto slot = size_t(GetGeneratorSpecialBlockIndex(nameAndWeight[0]));
            found->second.dropBlocks.at(slot) = {DropOf(nameAndWeight[0]),
                                                 std::max(0, NumberOr0(nameAndWeight.at(1)))};
        });
    } else {
        const auto found = board.dicGeneratorDropBlock.find({NumberAt(list, 0), NumberAt(list, 1)});
        if (found == board.dicGeneratorDropBlock.end()) return;
        ReadParts(list.substr(3), ':', [&](const std::string& name, size_t i) {
            // "0" leaves its slot alone but still counts: "N1:0:N2" fills slots 0 and 2.
            if (i < MaxDropList && name != "0") found->second.dropBlocks[i] = DropOf(name);
        });
    }
}

void ReadTutorial(MapBoardData& board, const std::string& item) {
    const auto parts = Split(item, ':');
    if (!item.starts_with("Tutorial") || parts.size() != 2) return;
    const auto numbers = Split(parts[1], ',');
    if (numbers.size() != 4) return;
    board.tutorial1X = NumberOr0(numbers[0]);
    board.tutorial1Y = NumberOr0(numbers[1]);
    board.tutorial2X = NumberOr0(numbers[2]);
    board.tutorial2Y = NumberOr0(numbers[3]);
}

} // namespace

MapBoardData::MapBoardData(const PacketGameMapData& row) {
    ReadRoad(*this, row.road);
    ReadParts(row.board_data, ',', [&](const std::string& cell, size_t i) {
        // Cells run row by row: with a width of 9, cell 11 is x 2, y 1. Surplus cells are ignored.
        if (i < size_t(width * height)) ReadCell(*this, int(i) % width, int(i) / width, cell);
    });
    ReadParts(row.moving, ',', [&](const std::string& region, size_t) {
        const auto digit = [&](size_t at) { return NumberAt(region, at); };
        // Place 4 is skipped. If a digit throws, nothing is added to the list.
        listMovingSlot.emplace_back(digit(0), digit(1), digit(2), digit(3), digit(5), digit(6));
    });
    ReadParts(row.rotation, ',', [&](const std::string& region, size_t) {
        const int size = NumberAt(region, 3);
        AddRotationSlot(size % 2 == 0, NumberAt(region, 0), NumberAt(region, 1), size, region.at(4) == 'C');
    });
    ReadParts(row.drop_block_prob, ',', [&](const std::string& weight, size_t i) {
        // Weights go by place. Negative ones become 0, and those the text lacks keep their
        // defaults.
        if (i < dropBlockProb.size()) dropBlockProb[i] = std::max(0, NumberOr0(weight));
    });
    ReadParts(row.drop, ',', [&](const std::string& list, size_t) { ReadDrop(*this, list); });
    ReadParts(row.map_param, '/', [&](const std::string& item, size_t) { ReadTutorial(*this, item); });
}

} // namespace classic
