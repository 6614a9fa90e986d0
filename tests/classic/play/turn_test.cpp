/*
 * Plays turns on small boards and checks what follows from them: falls, runs, special pieces,
 * score, goals, hints and shuffles, and how a level is won or lost. Rows are written from the top
 * down, while y counts from 0 at the bottom. Swap begins a turn, Settle lets the board come to
 * rest, and Wait or Frames stop at a moment in between, so the order and length of these calls
 * decide what a check sees. Where isFed is false no new pieces come in, which keeps the outcome of
 * a turn fixed.
 */
#include "classic/classic_board.h"
#include "classic/input/animation_assistant.h"
#include "classic/levels/app_event_manager.h"
#include "classic/play/goal_counters.h"
#include "classic/play/level_result.h"
#include "classic/play/matching.h"
#include "classic/play/move_finder.h"
#include "core/player/player_data.h"
#include "core/sound/sound_sfx.h"
#include "match3/board/interfaces/board_listeners.h"

using namespace classic;
using testing::ElementsAre;

namespace {

// The player is reached by reference, so lives, coins and streaks read through it are those that
// the game has changed.
struct TurnTest : ClassicBoardTest {
    game::PlayerData& player = game::PlayerData::Current();
};

TEST_F(TurnTest, PiecesFallRefillAndComeToRest) {
    Play({.rows = {"RGB", "GRR", "BGB"}});
    EXPECT_THAT(Rows(), ElementsAre("RGB", "GRR", "BGB"));
    // The middle column is G, R, G from the top. Without its lowest piece, R comes down to row 0
    // and G to row 1. What refills row 2 isn't known beforehand, so that row isn't checked.
    board->SlotCrush(1, 0);
    Settle();
    EXPECT_EQ(Rows()[2], "BRB");
    EXPECT_EQ(Rows()[1], "GGR");
    for (auto& chip : board->Chips()) EXPECT_TRUE(chip->IsAtRest());
}

TEST_F(TurnTest, PiecesSlideInUnderABlocker) {
    // The blocker closes the top of the middle column, so the gap below it can only be filled from
    // the side. Nine cells less the blocker make the eight pieces expected.
    Play({.rows = {"RGB", "GRR", "BGB"}, .cells = {{{1, 2}, "O2.3"}}});
    board->SlotCrush(1, 0);
    Settle();
    EXPECT_EQ(board->Chips().size(), 8u);
}

TEST_F(TurnTest, CellsAndTheirWays) {
    Play({.rows = {"RGBRG", "GBRGB", "RGBRG", "GBRGB", "RGBRG", "GBRGB"}, .cells = {{{3, 4}, ":WH"}}});
    // The key is x * 9 + y, here 2 * 9 + 3.
    EXPECT_EQ(BoardManager::Key(2, 3), 21);
    // Cells are 68 wide and (4, 4) lies at the origin, so (2, 3) is two cells to the left and one
    // down.
    EXPECT_EQ(BoardManager::LocalPositionOf(2, 3), engine::Vec3(-136, -68, 0));
    // The bar on top of (3, 4) also closes the diagonals from (3, 4) to (4, 5) and from (2, 5) to
    // (3, 4). The one from (2, 4) to (3, 5) only passes the corner and stays open.
    EXPECT_FALSE((*At(3, 4))[Side::Top]);
    EXPECT_FALSE((*At(2, 5))[Side::BottomRight]);
    EXPECT_FALSE((*At(3, 4))[Side::TopRight]);
    EXPECT_TRUE((*At(2, 4))[Side::TopRight]);
    EXPECT_FALSE(board->GetSlot(9, 0));
}

TEST_F(TurnTest, ASwapWithoutAMatchComesBackAndCostsNothing) {
    Play({.rows = {"RGB", "GRR", "BGB"}});
    Swap(0, 0, Side::Right);
    int frames = 0;
    // Counts the frames of the way there and back together, which take 0.4 seconds at 60 frames a
    // second.
    for (; AnimationAssistant::main()->Swaping; frames++) Frames(1);
    EXPECT_NEAR(frames / 60.0, 0.4, 0.04);
    Settle();
    EXPECT_THAT(Rows(), ElementsAre("RGB", "GRR", "BGB"));
    EXPECT_EQ(game->MoveCount(), 30);
    EXPECT_EQ(AppEventManager::m_TempBox().GameUnMatchedMoveBlockCount, 1);
}

// Until then a swipe comes to nothing. The jar isn't full.
TEST_F(TurnTest, ATurnEndsAsSoonAsTheBoardRests) {
    Play({.rows = {"RGB .", "GRR .", "BGB ."}, .cells = {{{4, 0}, "O3.1"}}, .isFed = false});
    Swap(0, 1, Side::Top);
    Wait(0.3);
    int resting = 0;
    // Each frame in which the board is busy sets the count back to 0. What is left at the end is
    // the time between the last movement and the end of the turn, under 12 frames.
    for (; !game->isTurnResultEnd; Frames(1)) resting = game->CanIWait() ? resting + 1 : 0;
    EXPECT_LT(resting / 60.0, 0.2);
}

// What a run makes, and where: in the cell of the piece that came last.
TEST_F(TurnTest, RunsMakeSpecialPieces) {
    // One swap and what it makes. The score is that of the run alone, and collected is the number
    // of red pieces that count for the first goal.
    struct Case {
        std::vector<std::string> rows;
        BoardPosition from;
        Side side;
        ChipType made;
        const char* goal;
        int score, collected;
    };
    using enum ChipType;
    // A row of four makes a VBomb, a column of four an HBomb and five in a line a RainbowBomb. In
    // the last case the swap completes a row and a column of three that share a corner, which
    // gives a SimpleBomb.
    const Case cases[] = {
        {{"GBRGB", "RRGRO"}, {2, 1}, Side::Bottom, VBomb, "N0V:1", 180, 4},
        {{"RG", "RB", "BR", "RG"}, {1, 1}, Side::Left, HBomb, "N0H:1", 180, 4},
        {{"GBRGB", "RRGRR"}, {2, 1}, Side::Bottom, RainbowBomb, "N0W:1", 280, 5},
        {{"RGB", "RBG", "BRR", "RGB"}, {0, 0}, Side::Top, SimpleBomb, "N0B:1", 280, 5},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.rows[0]);
        Restart();
        // The 99 red pieces keep the level from being won, while the second goal is met by the
        // special piece itself.
        Play({.rows = each.rows, .goals = std::string("N1:99,") + each.goal, .isFed = false});
        // The cell that the moved piece ends in: from (2, 1) towards the bottom it is (2, 0).
        BoardPosition to(each.from.x + Utils::SideOffsetX(each.side),
                         each.from.y + Utils::SideOffsetY(each.side));
        Swap(each.from.x, each.from.y, each.side);
        Wait(0.3);
        auto made = PieceAt(to.x, to.y);
        ASSERT_TRUE(made);
        EXPECT_EQ(made->chipType, each.made);
        EXPECT_EQ(game->Score(), each.score + 4000) << "for the goal";
        EXPECT_EQ(game->MoveCount(), 29);
        Settle();
        Wait(2);
        // The piece that turned into the special one counts as well, so a run of four gives 4 and
        // not 3.
        EXPECT_EQ(99 - game->goals->Remaining(CollectBlockType::NormalRed), each.collected);
        EXPECT_EQ(game->goals->Remaining(MapData::main()->collectBlocks[1].GetCollectBlockType()), 0);
        // One count falls when a piece sets out for its goal and the other when it arrives. Once
        // all is at rest they have to agree again.
        EXPECT_EQ(game->goals->countOfEachTargetCountPreValue, game->goals->countOfEachTargetCount)
            << "it could never be won";
    }
}

// Else it would go off with the bomb that it was made with.
TEST_F(TurnTest, NothingHitsANewSpecialPieceWhileOthersGoOff) {
    Play({.rows = {"RGB", "GRR", "BGB"}});
    // Keeps the board busy with matching until the test ends. The protection has to run out by its
    // own time all the same: at 0.35 seconds it holds, at 0.45 it is over.
    Busy goingOff(&BusyCounters::matching);
    PieceAt(0, 0)->SetMutekiTime(0.4f);
    Wait(0.35);
    EXPECT_TRUE(PieceAt(0, 0)->IsMuteki());
    Wait(0.1);
    EXPECT_FALSE(PieceAt(0, 0)->IsMuteki()) << "nothing would ever clear it";
}

// Two fours at once: the second run of a turn counts twice, whatever the turn before it had.
TEST_F(TurnTest, EachRunOfATurnIsWorthMore) {
    TestLevel level{.rows = {"RG", "RG", "GR", "RG"}, .goals = "N6:9", .isFed = false};
    for (int y = 0; y < 4; y++) level.cells[{1, y}] = ":DDL"; // or they would slide apart
    Play(level);
    // Left over from a turn before. If the swap didn't reset it, both runs would be worth more.
    game->ComboCount = 3;
    Swap(0, 1, Side::Right);
    Settle();
    // The swap completes a column of four R and one of four G: 180 once for the first and twice
    // for the second.
    EXPECT_EQ(game->Score(), 180 + 360);
}

TEST_F(TurnTest, APieceThatVanishesInASwapLeavesTheOtherInItsPlace) {
    for (int vanishes : {0, 1}) {
        Restart();
        // The right half has a move of its own, so the board isn't stuck whatever happens on the
        // left.
        Play({.rows = {"RGR GRG", "GRB RGR"}, .isFed = false});
        // The piece that stays: the one at y 1 when the lower vanishes, and the one at y 0 when
        // the upper does.
        KeptChip other = PieceAt(1, 1 - vanishes);
        Swap(1, 1, Side::Bottom);
        // Still within the swap, when both pieces are on their way.
        Wait(0.1);
        PieceAt(1, vanishes)->HideChip(false);
        Settle();
        EXPECT_FALSE(AnimationAssistant::main()->Swaping);
        // In both cases the survivor ends in the lower cell, be it that it finishes its way down
        // or that it never leaves.
        EXPECT_EQ(PieceAt(1, 0), other.Get());
        EXPECT_TRUE(other.Get()->IsAtRest());
        // The swap was broken off, so it isn't charged.
        EXPECT_EQ(game->MoveCount(), 30);
    }
}

// What is to be brought down has no colour, and special pieces need none.
TEST_F(TurnTest, MovesAreFoundByPiece) {
    Play({.rows = {"GYG", "YBY"}, .isFed = false});
    board->AddPowerup(1, 0, Powerup::BringDownObject);
    ASSERT_EQ(game->moves->FindMoves().size(), 1u);
    // Colour 2 is the yellow run that the upper Y completes in row 0. The piece put there has no
    // colour and so makes no green run in row 1.
    EXPECT_EQ(game->moves->FindMoves()[0].solution->color, 2);
    board->AddPowerup(0, 1, Powerup::SimpleBomb, 3);
    board->AddPowerup(1, 1, Powerup::ColorHBomb, 3); // beside each other, of one colour
    ASSERT_EQ(game->moves->FindMoves().size(), 1u);
    // A move of two special pieces needs no run, so it comes without a solution. Whoever reads a
    // move has to expect null here.
    EXPECT_FALSE(game->moves->FindMoves()[0].solution);
}

TEST_F(TurnTest, PiecesWithoutAColourMakeNoRun) {
    Play({.rows = {"GRB", "RGR"}, .isFed = false});
    // If having no colour counted as having the same one, these three would be a run and would
    // vanish in Settle.
    for (int x : {0, 1, 2}) board->AddPowerup(x, 0, Powerup::RainbowBomb);
    Settle();
    EXPECT_EQ(PieceAt(1, 0)->chipType, ChipType::RainbowBomb);
}

// The board would never be shuffled.
TEST_F(TurnTest, WhatCantChangePlacesIsNoMove) {
    // Each of these spoils the one move of the board, the two bombs above each other: one of them
    // gone, either of them jailed, or a wall between them. They run only after Play, so they find
    // the pieces of the new board.
    const std::function<void()> obstacles[] = {
        [&] { PieceAt(1, 1)->HideChip(false); },
        [&] { board->CompatibleCreateBlock(1, 0, IBlockType::ChocolateJail); },
        [&] { board->CompatibleCreateBlock(1, 1, IBlockType::ChocolateJail); },
        [&] { board->boardData->wallsH(1, 0) = true; },
    };
    for (const auto& obstruct : obstacles) {
        Restart();
        Play({.rows = {"YGY", "GYG"}, .isFed = false});
        for (int y : {0, 1}) board->AddPowerup(1, y, Powerup::SimpleBomb);
        Settle();
        // Shows that the move was there before, so that its absence below is due to the obstacle.
        EXPECT_FALSE(game->moves->FindMoves().empty());
        obstruct();
        EXPECT_TRUE(game->moves->FindMoves().empty());
        EXPECT_FALSE(game->moves->IsCanMixMoves());
    }
}

TEST_F(TurnTest, AKindThatCantBeMadeLeavesThePieceThere) {
    Play({.rows = {"GRB", "RGR"}, .isFed = false});
    auto piece = PieceAt(1, 1);
    // The answer has to be null before anything is taken away, or the cell would be left empty.
    for (Powerup kind : {Powerup::None, Powerup::CrossBomb, Powerup::ColorDiagonalRBomb})
        EXPECT_FALSE(board->AddPowerup(1, 1, kind));
    EXPECT_EQ(PieceAt(1, 1), piece);
    // The board has no such cell.
    EXPECT_FALSE(board->AddPowerup(8, 8, Powerup::SimpleBomb));
    // Either kind of line bomb is right, so several tries are made to meet both.
    for (int i = 0; i < 9; i++) {
        ChipType made = board->AddPowerup(1, 1, Powerup::ColorRandomLineBomb)->chipType;
        EXPECT_TRUE(made == ChipType::HBomb || made == ChipType::VBomb);
    }
}

TEST_F(TurnTest, ThePieceThatIsMissingFliesToItsGoal) {
    // The second goal stays open, so the level isn't won while the flight is watched.
    Play({.rows = {"GRB", "RGR"}, .goals = "N1:1,N2:1"});
    Swap(1, 1, Side::Bottom);
    // Ends in the frame in which the red piece is promised to its goal, before it has arrived.
    while (game->goals->Remaining(CollectBlockType::NormalRed) == 1 &&
           game->goals->countOfEachTargetCountPreValue[0] == 1)
        Frames(1);
    // The run has three red pieces but one is missing, so only one flies.
    EXPECT_EQ(game->busy->throwingCollectItemCount, 1);
    EXPECT_EQ(game->Score(), 0);
    // The flight takes between 0.68 and 0.78 seconds, and both the goal and its 4000 points wait
    // for the landing. The run of three scores nothing of its own.
    Wait(0.68);
    EXPECT_EQ(game->goals->Remaining(CollectBlockType::NormalRed), 1);
    Wait(0.1);
    EXPECT_EQ(game->goals->Remaining(CollectBlockType::NormalRed), 0);
    EXPECT_EQ(game->Score(), 4000);
}

TEST_F(TurnTest, AHintComesAfterFourSecondsAndOnceForEachEvent) {
    Play({.rows = {"GRB", "RGR"}, .isFed = false});
    Swap(0, 0, Side::Top);
    Frames(2);
    while (!game->CanIWait()) Frames(1);
    game->isTutorial = true;
    // Longer than a hint takes, yet none of this time may count, or the hint would come before the
    // 3.9 seconds below are over.
    Wait(6);
    game->isTutorial = false; // a lesson has shown a move of its own
    Wait(3.9);
    EXPECT_FALSE(game->moves->bestMove);
    Wait(0.2);
    EXPECT_TRUE(game->moves->bestMove);
    // Takes the hint away without anything having happened on the board, so no second one follows.
    game->SetBestMovesNull();
    Wait(6);
    EXPECT_FALSE(game->moves->bestMove);
}

// Two cells with rock candy, and between them one over half a figure.
TEST_F(TurnTest, AComputerPlayerKnowsTheGroundOfEachRun) {
    Play({.rows = {"GRG", "RGR"},
          .cells = {{{0, 0}, ":B1"}, {{1, 0}, ":RB21"}, {{2, 0}, ":B2"}},
          .goals = "RB:1,N1:99",
          .isFed = false});
    // The swap in the middle makes a green run above and a red one below. The numbers are those of
    // the red one, as its three cells are the ones with something under them: two with rock candy,
    // one without.
    const std::vector<Move> moves = game->moves->FindMoves(true);
    ASSERT_EQ(moves.size(), 1u);
    EXPECT_EQ(moves[0].solution->aiBackStoneCount, 2);
    EXPECT_EQ(moves[0].solution->aiBackStoneNullCount, 1);
    EXPECT_EQ(moves[0].solution->aiBackStoneIncludeRescueGingerManCount, 1);
    board->AddPowerup(0, 1, Powerup::SimpleBomb);
    board->AddPowerup(1, 1, Powerup::RainbowBomb);
    // The rainbow bomb comes first although it was added last.
    EXPECT_THAT(game->moves->FindPowerups(), ElementsAre(PieceAt(1, 1), PieceAt(0, 1)));
}

// No search looks for squares, but one that is told goes with its run.
TEST_F(TurnTest, AWholeSquareGoesWithItsRun) {
    Play({.rows = {"GBG GRG", "RRB RGR", "RRG BBY"}, .isFed = false});
    // The run is made by hand, as FindMoves wouldn't give one with a square. It stands at (1, 0),
    // and the four red pieces in the lower left corner go: 18 less 4 are 14.
    game->matching->MatchSolution({.x = 1,
                                   .y = 0,
                                   .color = 0,
                                   .count = 1,
                                   .boxCombinationCount = 2,
                                   .boxCombinationPos = {true, true}});
    Settle();
    EXPECT_EQ(board->Chips().size(), 14u);
}

// Hardly any order of so few colours has no run.
TEST_F(TurnTest, ABoardWithoutMovesIsShuffled) {
    // Each row is the one above it moved by one column, so equal colours lie on diagonals. A piece
    // that changes places meets at most one of its own colour, which is no run.
    Play({.rows = {"RGBRGBRGB", "BRGBRGBRG", "GBRGBRGBR", "RGBRGBRGB", "BRGBRGBRG", "GBRGBRGBR", "RGBRGBRGB",
                   "BRGBRGBRG", "GBRGBRGBR"},
          .cells = {{{4, 4}, "N1B"}},
          .isFed = false});
    // Gives the game up to ten seconds to notice that it is stuck.
    for (int i = 0; i < 600 && game->moves->shuffleOccurredCount == 0; i++) Frames(1);
    EXPECT_EQ(game->moves->shuffleOccurredCount, 1);
    EXPECT_FALSE(game->moves->FindMoves().empty());
    // A shuffle may not leave a finished run, which would go off without a move of the player.
    EXPECT_TRUE(game->matching->FindSolutions().empty());
    // Pieces only change places, and the bomb keeps its cell and its kind.
    EXPECT_EQ(board->Chips().size(), 81u);
    EXPECT_EQ(PieceAt(4, 4)->chipType, ChipType::SimpleBomb);
    Settle();
}

TEST_F(TurnTest, ABoardThatNoShuffleHelpsIsLost) {
    int lives = player.stamina.count;
    Play({.rows = {"GRB", "RGR"}, .isFed = false});
    Wait(1);
    for (int x : {0, 1, 2}) PieceAt(x, 0)->OnClick(); // mere touches put nothing off
    // Takes the three red pieces away. G, G and B are left, which no order can turn into a run, so
    // the level is lost and costs a life.
    Swap(1, 1, Side::Bottom);
    for (int i = 0; i < 600 && !game->isGameResult; i++) Frames(1);
    EXPECT_EQ(game->result->failReason, GameFailResultReason::ShuffleLimit);
    EXPECT_EQ(player.stamina.count, lives - 1);
}

// Where a digging level has no cell it has one that nothing can enter.
TEST_F(TurnTest, ACandyIsAMoveAmongBlockersButNotAmongHoles) {
    const TestLevel blockers{.rows = {"RG"}, .cells = {{{1, 0}, "O2.3"}}, .isFed = false},
        holes{.rows = {"R G"}, .target = GoalTarget::Digging, .isFed = false};
    // The same candy in both: beside a blocker it is still a move and the level goes on, beside a
    // hole it isn't and the level is lost.
    for (const auto& [level, isLost] : {std::pair(blockers, false), {holes, true}}) {
        Restart();
        Play(level);
        board->AddPowerup(0, 0, Powerup::CandyChip);
        Settle();
        game->EventCounter();
        Wait(4);
        EXPECT_EQ(game->isGameResult, isLost);
    }
}

struct WinTest : TurnTest {
    // What the player had before the win, to compare with afterwards.
    int coins = 0, level = 0;
};

TEST_F(WinTest, EachMoveLeftIsWorthFiveCoins) {
    // The swap brings the R of the second row down between two others, which meets the goal with 7
    // of 8 moves left.
    Play({.rows = {"GYBOPYBO", "GRYOYPGR", "RGRBYGRB", "BGORGPYG", "YOPGBRBY"}, .goals = "N1:3", .moves = 8});
    coins = player.cointCount;
    level = player.match3Data.level = 30;
    std::vector<int> counted; // by events and quests
    // Refers to a local variable, so it may only be called while this test runs.
    ZVMatch3::BoardListeners::Instance().levelFinished = [&](bool isWon, int movesLeft) {
        counted = {isWon, movesLeft};
    };
    Swap(1, 3, Side::Bottom);
    while (!game->isGameResult) Frames(1);
    EXPECT_THAT(counted, ElementsAre(true, 7));
    EXPECT_EQ(player.WinStreakCount, 1);
    EXPECT_EQ(player.match3Data.level, level + 1);
    EXPECT_EQ(player.match3Duvi.passedStages, level) << "the other board goes on from there";
    // A win pays 200 and 5 for each move left: 200 + 7 * 5. The coins are the player's as soon as
    // the result stands, before the bonus is played out.
    EXPECT_EQ(player.cointCount, coins + 235);
    std::string made;
    for (int i = 0, left = game->MoveCount(); i < 60 * 60 && !game->outOfGame; i++) {
        // Remembers the state of each piece before the frame. One that comes in during it reads as
        // 0.
        std::map<Chip*, int> before;
        for (auto& chip : board->Chips()) before[chip.Get()] = chip->handOut;
        Frames(1);
        // The exchange stores the new count and gives back the old one, so only frames that spend
        // a move go on.
        if (game->MoveCount() == std::exchange(left, game->MoveCount())) continue;
        for (auto& chip : board->Chips())
            if (before[chip.Get()] != chip->handOut && chip->chipType != ChipType::SimpleChip)
                made += chip->chipType == ChipType::HBomb   ? "H"
                        : chip->chipType == ChipType::VBomb ? "V"
                                                            : "b";
    }
    // One letter for each of the seven moves: HBomb, VBomb and another kind take turns.
    EXPECT_EQ(made, "HVbHVbH");
    Wait(0.6);
    EXPECT_FALSE(board->slotGroup);
    EXPECT_TRUE(game->outOfGame);
    EXPECT_EQ(game->result->currentBonusCoin, 235);
    // The same sum as at the start of the bonus, so playing it out doesn't pay again.
    EXPECT_EQ(player.cointCount, coins + 235);
    EXPECT_EQ(game->MoveCount(), 0);
}

TEST_F(WinTest, SkippingPaysTheSame) {
    Play({.rows = {"GYBOPYBO", "GRYOYPGR", "RGRBYGRB", "BGORGPYG", "YOPGBRBY"}, .goals = "N1:3", .moves = 8});
    coins = player.cointCount;
    Swap(1, 3, Side::Bottom);
    while (!game->isGameResult) Frames(1);
    Wait(5);
    // Twelve moves are now worth 200 + 12 * 5 coins, however many of them were already used up
    // when the rest is skipped.
    game->IncreaseMoveCount(5); // they were bought, and come only now
    game->result->SkipFestival();
    EXPECT_EQ(game->result->currentBonusCoin, 260);
    EXPECT_EQ(player.cointCount, coins + 260);
    // Whatever record stands right after the skip has to stand three seconds later. A win counted
    // twice would change it or pay again.
    const auto next = MapData::main();
    Wait(3);
    EXPECT_EQ(MapData::main(), next) << "it is won once";
    EXPECT_EQ(game->result->currentBonusCoin, 260);
}

// The silence belongs to the board. It outlasts the skipped bonus and ends when the object of the
// game is destroyed.
TEST_F(WinTest, WhatTheWinSilencesIsHeardAgainOnceTheBoardHasGone) {
    Play({.rows = {"GYBOPYBO", "GRYOYPGR", "RGRBYGRB", "BGORGPYG", "YOPGBRBY"}, .goals = "N1:3", .moves = 8});
    Swap(1, 3, Side::Bottom);
    while (!game->isGameResult) Frames(1);
    Wait(5);
    game->result->SkipFestival();
    EXPECT_FALSE(game::SoundSFX::Play(game::SFXIndex::ClickBlock));
    engine::Destroy(game->object);
    Frames(1);
    EXPECT_TRUE(game::SoundSFX::Play(game::SFXIndex::ClickBlock));
}

// More moves than there are coins to throw.
TEST_F(WinTest, EveryMoveCountsHoweverManyThereAre) {
    Play(
        {.rows = {"GYBOPYBO", "GRYOYPGR", "RGRBYGRB", "BGORGPYG", "YOPGBRBY"}, .goals = "N1:3", .moves = 41});
    coins = player.cointCount;
    Swap(1, 3, Side::Bottom);
    while (!game->isGameResult) Frames(1);
    game->IncreaseMoveCount(5); // they were bought, and come only now
    for (int i = 0; i < 60 * 120 && !game->outOfGame; i++) Frames(1);
    EXPECT_TRUE(game->outOfGame);
    // 40 moves are left and 5 more come, so 200 + 45 * 5.
    EXPECT_EQ(player.cointCount, coins + 425);
}

TEST_F(WinTest, ItEndsWithMovesLeftWhereNothingCanBecomeABomb) {
    Play({.rows = {" R", "RGR"}, .isFed = false});
    // The swap changes this piece with the R above it, which completes the red row. It is then the
    // only piece left, and no move can be spent on it.
    board->AddPowerup(1, 0, Powerup::BringDownObject);
    // Both counts are set, as one follows the pieces that set out and the other those that arrive.
    game->goals->countOfEachTargetCount[0] = game->goals->countOfEachTargetCountPreValue[0] = 3;
    Settle();
    Swap(1, 1, Side::Bottom);
    for (int i = 0; i < 60 * 20 && !game->outOfGame; i++) Frames(1);
    EXPECT_TRUE(game->outOfGame);
    EXPECT_EQ(game->MoveCount(), 29);
}

// Two hits, of which the jail takes the first.
TEST_F(WinTest, ItEndsWithABombInAJail) {
    // The only move goes with the swap, so the jailed bomb is all that the bonus has left to set
    // off.
    Play({.rows = {" R  O", "RGR Y"},
          .cells = {{{4, 0}, "N3H:O1"}},
          .goals = "N1:3",
          .moves = 1,
          .isFed = false});
    ASSERT_EQ(PieceAt(4, 0)->chipType, ChipType::HBomb);
    Swap(1, 1, Side::Bottom);
    for (int i = 0; i < 60 * 20 && !game->outOfGame; i++) Frames(1);
    EXPECT_TRUE(game->outOfGame);
}

// Its last pieces are still on their way to the goal when no move is left.
TEST_F(WinTest, TheLastMoveCanWin) {
    Play({.rows = {"GRB", "RGR"}, .goals = "N1:3", .moves = 1, .isFed = false});
    Swap(1, 1, Side::Bottom);
    while (!game->isGameResult) Frames(1);
    // A win, although the move count was at 0 before the red pieces had arrived.
    EXPECT_TRUE(game->result->isFestivalPlaying);
}

TEST_F(TurnTest, WithoutMovesALevelIsLost) {
    player.WinStreakCount = 3;
    int lives = player.stamina.count;
    // The swap is a good one but it is the last, and the goal isn't met by it. That costs one life
    // and the whole streak.
    Play({.rows = {"GYBOPYBO", "GRYOYPGR", "RGRBYGRB", "BGORGPYG", "YOPGBRBY"}, .moves = 1});
    Swap(1, 3, Side::Bottom);
    for (int i = 0; i < 1200 && !game->isGameResult; i++) Frames(1);
    EXPECT_EQ(game->result->failReason, GameFailResultReason::MissionFailed);
    EXPECT_EQ(player.stamina.count, lives - 1);
    EXPECT_EQ(player.WinStreakCount, 0);
}

} // namespace
