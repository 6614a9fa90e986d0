/*
 * Plays the first level twice, losing and then winning, and checks that the loss repeats it and
 * the win brings the next one with its rewards. The steps depend on each other: the moves made in
 * both tries and the moves left at the win are checked further down.
 */
#include "flow/level/levels_fixture.h"

namespace ZVMatch3 {
namespace {

TEST_F(LevelsTest, AWinLeadsOnAndALossBeginsAgain) {
    const auto message = [] { return Popup::PopupSystem::Instance()->IsShowingPopup(); };
    Seconds(1);
    EXPECT_TRUE(message());
    EXPECT_FALSE(Board().gameStarted);
    Seconds(3);
    EXPECT_FALSE(message());
    EXPECT_TRUE(Board().gameStarted);
    EXPECT_EQ(Board().initParams->levelIndex, 0);

    Board().OnUserMadeMove();
    // One move is left and then counted as made, so the board runs out without a real swap.
    Board().Leave1Move();
    Board().board.userMovesCount++;
    Seconds(3);
    EXPECT_TRUE(message()); // the same again
    EXPECT_EQ(Board().initParams->levelIndex, 0);
    Seconds(3);

    Board().OnUserMadeMove();
    // Two moves are left over on purpose, for the additional coins checked at the end.
    Board().board.userMovesCount += Board().MovesRemaining() - 2;
    // One move was reported in each of the two tries, and the loss between them didn't reset the
    // count.
    EXPECT_EQ(game::PlayerData::Current().match3Data.turnPlay, 2);
    Win();
    auto& wallet = game::ZVPlayerSettings::Instance().walletManager;
    const int64_t stars = wallet.CurrencyCount(CurrencyType::diamonds);
    // Gives up after 60 seconds, so a win that leads nowhere fails the check below instead of
    // hanging.
    for (int i = 0; i < 60 && GameScreen::Main()->initParams.levelIndex == 0; i++) Seconds(1);
    EXPECT_EQ(Board().initParams->levelIndex, 1);
    EXPECT_EQ(Match3GameMain::Instance()->parent->Children().size(), 1u) << "no board is left behind";
    // This level counts from one and levelIndex from zero, so both mean the second level.
    EXPECT_EQ(game::PlayerData::Current().match3Data.level, 2);
    EXPECT_EQ(game::PlayerData::Current().match3Data.turnPlay, 0) << "of the next level";
    EXPECT_EQ(wallet.CurrencyCount(CurrencyType::diamonds), stars + 1);
    const auto& won = *Match3GameMain::Instance()->winScreenArguments;
    EXPECT_EQ(won.baseStageWonCoins, 200);
    EXPECT_GE(won.additionalCoins, 10); // for two moves
}

} // namespace
} // namespace ZVMatch3
