#include "classic/classic_board.h"

using namespace classic;

namespace {

using TurnTest = ClassicBoardTest;

TEST_F(TurnTest, PiecesFallRefillAndComeToRest) {
    Play({.rows = {"RGB", "GRR", "BGB"}});
    EXPECT_EQ(Rows(), (std::vector<std::string>{"RGB", "GRR", "BGB"}));
    board->SlotCrush(1, 0);
    Settle();
    EXPECT_EQ(Rows()[2], "BRB");
    EXPECT_EQ(Rows()[1], "GGR");
    for (auto& chip : board->Chips()) EXPECT_TRUE(chip->IsAtRest());
}

TEST_F(TurnTest, ThreeInARowAreResolvedWhenTheyCome) {
    Play({.rows = {"RGBO", "GRRB", "BGBG", "PBPR"}});
    board->GetNewSimpleChip(0, 2, At(0, 2)->object->Position(), 0);
    Settle();
    EXPECT_GT(game->eventCount, 2);
    EXPECT_NE(Rows()[1], "RRRB");
}

} // namespace
