#pragma once

#include <ostream>
#include <string>
#include <string_view>

#include "engine/app.h"
#include "match3/board/game/match3_game.h"

// Boards as text, the top row first. A cell is as wide as its word:
//
//     R G B Y P O   plain chips by colour
//     b h v d m     bomb, horizontal and vertical rocket, disco ball, missile
//     u k +         bunny, cookie, more moves
//     f             falling gingerbread man
//     Mr Mg ...     monster chips by colour
//     .             a cell without a piece
//     #             a hole
//     ?             any other component in place of a piece
//
//     TestBoard test(R"(R R G
//                       B . #)");
//     EXPECT_EQ(BoardText(test.game), "R R G\n"
//                                     "B . #\n");
namespace ZVMatch3 {

// A board with its own app, and no views. Cells pull down; nothing falls in. Rules that walk along gravity
// need ConnectGravity first.
struct TestBoard {
    explicit TestBoard(std::string_view text, int seed = 1);

    engine::App app;
    Match3Game game;
    Match3Board& board = game.board;

    Slot& At(int x, int y) { return *game.GetSlot({x, y}); } // from the bottom left
    Chip* ChipAt(int x, int y) { return At(x, y).GetSlotComponent<Chip>(); }
    void ConnectGravity() { game.ConnectGravity(); }
};

std::string BoardText(const Match3Game& game);

// How a test that fails names a cell. Here, or the linker may take the bytes that another source prints.
inline void PrintTo(IntVector2 cell, std::ostream* out) { *out << cell.ToString(); }

// A level of so many cells, all in play; its belts drawn with arrows, the top row first:
//     LevelWithBelts({">>v",
//                     "..v"})
LevelDefinition LevelWithBelts(const std::vector<std::string>& rows);

} // namespace ZVMatch3
