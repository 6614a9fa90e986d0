#include "classic/classic_board.h"
#include "classic/play/move_finder.h"

using namespace classic;

namespace {

struct CellsTest : ClassicBoardTest {};

// The first pieces of a generator are those of its list. One with weights feeds no celebration: it would
// last for ever.
TEST_F(CellsTest, GeneratorsFollowTheirLists) {
    TestLevel level{.rows = {"GRB", "RGR"}, .cells = {{{2, 1}, ":GS"}}};
    level.more.drop = "01=N6:N5H,GS|21=N1H-1";
    Play(level);
    board->SlotCrush(0, 0);
    Settle();
    EXPECT_EQ(PieceAt(0, 1)->id, 5);
    EXPECT_EQ(PieceAt(0, 1)->chipType, ChipType::SimpleChip);
    board->SlotCrush(0, 0);
    Settle();
    EXPECT_EQ(PieceAt(0, 1)->id, 4);
    EXPECT_EQ(PieceAt(0, 1)->chipType, ChipType::HBomb);
    for (auto [isOver, comes] : {std::pair(false, ChipType::HBomb), {true, ChipType::SimpleChip}}) {
        game->isGameResult = isOver;
        board->SlotCrush(2, 0);
        Settle();
        EXPECT_EQ(PieceAt(2, 1)->chipType, comes);
    }
}

TEST_F(CellsTest, TheLastPauseCounts) {
    Play({.rows = {"GRB", "RGR"}});
    Slot& cell = *At(0, 0);
    auto pausedAfter = [&](double seconds) {
        Wait(seconds);
        return cell.IsPausingGravity();
    };
    cell.PauseGravity(0.5f);
    EXPECT_TRUE(pausedAfter(0.3));
    cell.PauseGravity(1);
    EXPECT_TRUE(pausedAfter(0.9));
    EXPECT_FALSE(pausedAfter(0.2));
    cell.PauseGravity(0.5f);
    cell.PauseGravity(0);
    EXPECT_TRUE(pausedAfter(2));
    cell.ResumeGravity();
    EXPECT_FALSE(cell.IsPausingGravity());
}

// Nothing that would help: the pieces are where they were, and play goes on.
TEST_F(CellsTest, AShuffleThatFailsChangesNothing) {
    Open({{.rows = {"RG", "BO"}, .isFed = false}});
    game->shuffleOrder = 1'000'000; // nobody looks for moves
    for (int i = 0; i < 300; i++) Frames(1);
    const auto before = Rows();
    std::optional<bool> hasShuffled;
    game->moves->Run(game->moves->ShuffleBooster([&](bool shuffled) { hasShuffled = shuffled; }));
    Wait(3);
    EXPECT_EQ(hasShuffled, false);
    EXPECT_EQ(Rows(), before);
    EXPECT_TRUE(game->IsPlaying());
    Settle();
}

} // namespace
