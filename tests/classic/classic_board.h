#pragma once

#include <map>
#include <string>
#include <vector>

#include "classic/board/board_manager.h"
#include "classic/levels/map_data.h"
#include "classic/pieces/chip.h"
#include "classic/play/game_main.h"
#include "core/run_fixture.h"

namespace classic {

// A level as tests write it. The rows are as one sees them, the top one first: R, O, Y, G, B, P are pieces,
// "." any piece, a blank no cell. Missing rows and columns are empty; new pieces enter at the top of each
// column. Cells may get more, in the form of level_rows.h:
//
//     Play({.rows = {"RGB", "GRR"}, .cells = {{{0, 0}, "O1"}}, .goals = "N1:20"});
struct TestLevel {
    std::vector<std::string> rows;
    std::map<BoardPosition, std::string> cells; // the lower left one is (0, 0)
    GoalTarget target = GoalTarget::Score;
    std::string goals = "N1:99";
    std::string mode;
    int moves = 30;
    bool isFed = true;           // new pieces come
    PacketGameMapData more = {}; // whatever else the map's row holds
};

// Plays a board of the classic engine without a window, a sixtieth of a second at a time.
struct ClassicBoardTest : RunTest {
    void Play(const TestLevel& level); // until the player may begin
    void Play(const std::vector<TestLevel>& maps);
    void Open(const std::vector<TestLevel>& maps); // starts it only

    void Frames(int count);
    void Wait(double seconds) { Frames(int(seconds * 60 + 0.5)); }
    // Until the turn has ended and nothing moves; everything busy is at 0 then, or the test fails.
    void Settle(double seconds = 30);

    engine::Ref<Slot> At(int x, int y) const { return board->GetSlot(x, y); }
    engine::Ref<Chip> PieceAt(int x, int y) const { return At(x, y)->GetChip(); }
    void Swap(int x, int y, Side side) { PieceAt(x, y)->Swap(side); }

    std::string Moving() const; // the pieces that are
    // What stands there now, as the rows above: small letters are special pieces, "-" is no piece.
    std::vector<std::string> Rows() const;

    engine::Ref<GameMain> game;
    engine::Ref<BoardManager> board;
};

} // namespace classic
