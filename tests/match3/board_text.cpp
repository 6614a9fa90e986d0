/*
 * Turns drawn text into a board with slots and pieces, and a board back into text, so that a test
 * can write its start and its expected end in one notation. The constructor splits the text into
 * rows of words, makes the slots and looks the words up in a table; BoardText searches the same
 * table by chip. Rows are reversed on the way in and walked from the top on the way out, because y
 * grows upwards. LevelWithBelts does the like for a level definition, with one character for a
 * cell.
 */
#include "board_text.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "match3/mechanics/light_slot_component.h"

namespace ZVMatch3 {
namespace {

struct Piece {
    const char* text;
    ChipType chipType;
    ItemColor itemColor = ItemColor::Unknown;
};
// Both directions take the first entry that fits, so no word may occur twice, nor may a pair of
// type and colour.
constexpr Piece Pieces[] = {
    {"R", ChipType::Chip, ItemColor::Red},
    {"G", ChipType::Chip, ItemColor::Green},
    {"B", ChipType::Chip, ItemColor::Blue},
    {"Y", ChipType::Chip, ItemColor::Yellow},
    {"P", ChipType::Chip, ItemColor::Purple},
    {"O", ChipType::Chip, ItemColor::Orange},
    {"Mr", ChipType::MonsterChip, ItemColor::Red},
    {"Mg", ChipType::MonsterChip, ItemColor::Green},
    {"Mb", ChipType::MonsterChip, ItemColor::Blue},
    {"b", ChipType::Bomb},
    {"h", ChipType::HorizontalRocket},
    {"v", ChipType::VerticalRocket},
    {"d", ChipType::DiscoBall},
    {"m", ChipType::SeekingMissle},
    {"u", ChipType::BunnyChip},
    {"k", ChipType::CookiePickup},
    {"+", ChipType::MoreMovesChip},
    {"f", ChipType::FallingGingerbreadMan},
};

std::vector<std::vector<std::string>> Words(std::string_view text) {
    std::vector<std::vector<std::string>> rows;
    std::istringstream lines{std::string(text)};
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::vector<std::string> row;
        for (std::string word; words >> word;) row.push_back(word);
        // Blank lines make no row, so a raw string may begin or end with a line break.
        if (!row.empty()) rows.push_back(row);
    }
    std::reverse(rows.begin(), rows.end()); // the board counts from the bottom
    return rows;
}

std::string TextOf(const Slot* slot) {
    if (!slot) return "#";
    const Chip* chip = slot->GetSlotComponent<Chip>();
    if (!chip) return slot->IsEmpty() ? "." : "?";
    // Colour has a say only for chips that can form colour matches; a rocket is found by its type,
    // whatever colour it carries.
    for (const Piece& piece : Pieces)
        if (piece.chipType == chip->chipType &&
            (!chip->CanFormColorMatches() || piece.itemColor == chip->itemColor))
            return piece.text;
    return "?";
}

} // namespace

TestBoard::TestBoard(std::string_view text, int seed) : app({.seed = uint32_t(seed)}) {
    auto rows = Words(text);
    game.initParams = Match3GameParams{.isHudDissabled = true};
    // The bottom row sets the width. A shorter row makes at() throw, further words in a longer one
    // are ignored, and the text must hold at least one word.
    board.Init({int(rows.front().size()), int(rows.size())});
    for (int y = 0; y < board.size.y; y++)
        for (int x = 0; x < board.size.x; x++) {
            const std::string& word = rows[y].at(size_t(x));
            // A hole gets no slot, and TextOf writes the missing slot as # again.
            if (word == "#") continue;
            Slot* slot = board.NewSlot(game, {x, y});
            slot->gravity.down = true;
            slot->AddComponent(board.New<LightSlotComponent>());
            slot->backLight = board.New<LightSlotComponent>();
            board.SetSlot({x, y}, slot);
            board.sortedSlotsUpdateList.push_back(slot);
            if (word == ".") continue;
            auto piece = std::find_if(std::begin(Pieces), std::end(Pieces),
                                      [&](const Piece& each) { return word == each.text; });
            if (piece == std::end(Pieces)) throw std::invalid_argument("no piece is written " + word);
            game.CreateChipInSlot(*slot, piece->chipType, piece->itemColor);
        }
}

std::string BoardText(const Match3Game& game) {
    std::string text;
    for (int y = game.board.size.y - 1; y >= 0; y--)
        for (int x = 0; x < game.board.size.x; x++)
            text += TextOf(game.GetSlot({x, y})) + (x + 1 < game.board.size.x ? " " : "\n");
    return text;
}

LevelDefinition LevelWithBelts(const std::vector<std::string>& rows) {
    LevelDefinition level;
    level.name = "drawn";
    level.size = {int(rows.front().size()), int(rows.size())};
    level.EnsureSizeAndInit();
    for (SlotDefinition& slot : level.slots) {
        slot.slotType = SlotType::PlayingSpace;
        // The first string is the top row: with two rows, y = 0 reads rows[1] and y = 1 reads
        // rows[0].
        char mark = rows[rows.size() - 1 - size_t(slot.position.y)][slot.position.x];
        slot.isPartOfConveyor = mark != '.';
        if (mark == '>') slot.conveyorDirection = IntVector2::right;
        if (mark == '<') slot.conveyorDirection = IntVector2::left;
        if (mark == '^') slot.conveyorDirection = IntVector2::up;
        if (mark == 'v') slot.conveyorDirection = IntVector2::down;
    }
    return level;
}

} // namespace ZVMatch3
