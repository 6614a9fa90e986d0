/*
 * Loads small boards and runs what can befall them between or after moves: regions that turn or
 * slide, rails, teleports, factories, scrolling ground and milk along a road. A test describes a
 * board as rows and cell codes, starts it, sets off an event by hand or by a turn, lets frames
 * pass until it rests, and then looks at cells and pieces by position. Rows are written with the
 * top one first, while y counts up from the bottom, so in nine rows rows[5] is y = 3. The cells'
 * links to their neighbours are checked as well as their places, because a cell that moves needs
 * both brought up to date.
 */
#include "classic/board/board_outline.h"
#include "classic/board/digging.h"
#include "classic/board/slot_teleport.h"
#include "classic/classic_board.h"
#include "classic/hud/collect_block_view.h"
#include "classic/hud/level_hud.h"
#include "classic/play/board_events.h"
#include "classic/play/cream_trail.h"
#include "classic/play/goal_counters.h"

using namespace classic;

namespace {

// Full gives nine rows by nine in which no two neighbours are alike: even rows start with G and
// odd ones with R, so nothing matches before the event that is tested. With fills one field of a
// row of map data, named by a member pointer, and leaves the others at their defaults.
struct BoardEventsTest : ClassicBoardTest {
    static std::vector<std::string> Full() {
        std::vector<std::string> rows;
        for (int y = 0; y < 9; y++) rows.push_back(y % 2 ? "RGBRGBRGB" : "GBRGBRGBR");
        return rows;
    }
    static PacketGameMapData With(std::string PacketGameMapData::* field, const char* text) {
        PacketGameMapData row;
        row.*field = text;
        return row;
    }
};

TEST_F(BoardEventsTest, ARegionThatWasHitTurnsByAQuarter) {
    // The region has its middle at (4, 4) and is three cells wide, so it spans 3 to 5 both ways.
    // With y upwards, a clockwise quarter takes the lower left corner (3, 3) to (3, 5), and the
    // upper left (3, 5) to (5, 5).
    Play({.rows = Full(), .more = With(&PacketGameMapData::rotation, "44:3C")});
    auto path = BoardEvents::GetRotationPath(board->boardData->listRotationSlot[0]);
    EXPECT_TRUE(std::ranges::any_of(
        path, [](auto& m) { return m.FromX == 3 && m.FromY == 3 && m.ToX == 3 && m.ToY == 5; }));
    EXPECT_TRUE(std::ranges::any_of(
        path, [](auto& m) { return m.FromX == 3 && m.FromY == 5 && m.ToX == 5 && m.ToY == 5; }));

    auto cell = At(3, 3);
    game->events->Run(game->events->DoRotationBoard(false));
    Wait(3);
    EXPECT_EQ(cell, At(3, 3)); // nothing was hit
    // Set by hand in place of a hit; without it the same call has just left the cell where it was.
    board->boardData->listRotationSlot[0].isTrigger = true;
    game->events->Run(game->events->DoRotationBoard(false));
    float steepest = 0;
    for (int i = 0; i < 60; i++) {
        Frames(1);
        // The pieces have to look upright all the while, so the steepest tilt of any piece in any
        // of the 60 frames is kept, not just the one at the end.
        for (auto& chip : board->Chips()) // while their cells turn
            steepest = std::max(
                steepest, std::abs(engine::DeltaAngle(0, engine::EulerAngles(chip->object->Rotation()).z)));
    }
    EXPECT_LT(steepest, 0.1f);
    Settle();
    EXPECT_EQ(At(3, 5), cell);
    EXPECT_EQ(cell->object->LocalPosition(), BoardManager::LocalPositionOf(3, 5));
    // The cell has to be linked to its new neighbours, or pieces would still move along the old
    // ones.
    EXPECT_EQ((*At(3, 5))[Side::Right], At(4, 5));
    for (auto& chip : board->Chips()) EXPECT_TRUE(chip->IsAtRest());
}

// One that is named twice would turn twice as far as it is seen to.
TEST_F(BoardEventsTest, AWheelTurnsOnceAndNewPiecesComeInWhereTheyDid) {
    // This wheel spans y from 6 to 8, so it takes in part of the top row, where new pieces come
    // in.
    Play({.rows = Full(), .more = With(&PacketGameMapData::rotation, "47:3C,47:3C")});
    ASSERT_EQ(board->boardData->listRotationSlot.size(), 1u);
    for (int x = 0; x < 9; x++) {
        EXPECT_EQ(At(x, 8)->generator, true) << x;
        PieceAt(x, 8)->HideChip(false);
        PieceAt(x, 7)->HideChip(false);
    }
    // Two pieces have gone from each of nine columns, so 18 new ones must come in to make 81
    // again.
    Settle();
    EXPECT_EQ(board->Chips().size(), 81u);
}

TEST_F(BoardEventsTest, ARegionStaysWhereItWouldCoverCells) {
    // One cell is to go from (1, 1) to (1, 3), but on a full board (1, 3) is taken, so both cells
    // must stay.
    Play({.rows = Full(), .more = With(&PacketGameMapData::moving, "1113:11")});
    EXPECT_TRUE(At(1, 1));
    EXPECT_EQ(At(1, 3)->object->LocalPosition(), BoardManager::LocalPositionOf(1, 3));
}

TEST_F(BoardEventsTest, ARegionSlidesThereAndBack) {
    TestLevel level{.rows = Full(), .more = With(&PacketGameMapData::moving, "1113:11")};
    level.rows[5][1] = ' '; // (1, 3) is free
    Play(level);
    EXPECT_TRUE(At(1, 3)); // it has moved once as the level began
    EXPECT_FALSE(At(1, 1));
    EXPECT_EQ((*At(1, 3))[Side::Right], At(2, 3));
    // These two marks are kept by position and not in the cell, so they have to be carried along
    // when it slides back to (1, 1).
    board->bringDownGenerator(1, 3) = true;
    board->dicGeneratorSpecialDrop[{1, 3}] = {};
    board->boardData->listMovingSlot[0].isTrigger = true;
    game->events->Run(game->events->DoMoveBoard(false));
    Wait(0.5);
    Settle();
    EXPECT_TRUE(At(1, 1));
    EXPECT_FALSE(At(1, 3));
    EXPECT_TRUE(board->bringDownGenerator(1, 1) && board->dicGeneratorSpecialDrop.contains({1, 1}));
}

// They swell together and stay where they are.
TEST_F(BoardEventsTest, RegionsCanShowThemselvesInstead) {
    TestLevel level{.rows = Full(), .more = With(&PacketGameMapData::moving, "1113:11")};
    level.more.rotation = "66:3C";
    Open({level});
    game->onFirstAction = true;
    auto sliding = At(1, 1), turning = At(7, 7);
    float largest = 1;
    for (int i = 0; i < 240; i++) {
        Frames(1);
        // While a region shows itself its cells hang under a parent of their own, and it is that
        // parent that swells. Under slotGroup there is nothing to measure.
        if (sliding->object->Parent() != board->slotGroup.Get())
            largest = std::max(largest, sliding->object->Parent()->LocalScale().x);
    }
    Settle();
    EXPECT_FLOAT_EQ(largest, 1.2f);
    EXPECT_EQ(At(1, 1), sliding);
    EXPECT_EQ(At(7, 7), turning);
    for (auto& cell : {sliding, turning}) {
        // Cells left under the other parent would keep its scale and miss whatever is done to the
        // group.
        EXPECT_EQ(cell->object->Parent(), board->slotGroup.Get());
        EXPECT_EQ(cell->object->LocalPosition(), BoardManager::LocalPositionOf(cell->x, cell->y));
    }
}

TEST_F(BoardEventsTest, RailsCarryByACell) {
    // The first two digits after RAIL name the next cell: (0, 0) leads to (1, 0), then (1, 1), (0,
    // 1) and back to (0, 0). This ring of four has just one start.
    Play({.rows = {"RGBRR", "GBROG", "RGBOB"},
          .cells = {{{0, 0}, ":O1:RAIL1001"},
                    {{1, 0}, ":RAIL1101"},
                    {{1, 1}, "O2.1:RAIL0101"},
                    {{0, 1}, ":RAIL0001"}}});
    ASSERT_EQ(board->listRailStartSlot.size(), 1u);
    KeptChip piece = PieceAt(0, 0);
    game->events->Run(game->events->DoMoveRailBoard());
    Wait(0.8);
    // One step takes what was at (0, 0) to (1, 0), and the block without a piece from (1, 1) to
    // (0, 1). What leaves a cell must not stay behind in it, hence the check that (1, 1) has no
    // block.
    EXPECT_EQ(PieceAt(1, 0), piece.Get());
    EXPECT_TRUE(board->GetBlock(0, 1)) << "what has no piece is carried too";
    EXPECT_FALSE(board->GetBlock(1, 1));
    EXPECT_FALSE(At(1, 0)->slotGravity->IsEnabled()); // the jail holds it there, and nothing where it was
    EXPECT_TRUE(At(0, 0)->slotGravity->IsEnabled());
    Settle();
    // Once the block is crushed its new cell has to let pieces fall again, as does the one it was
    // carried from.
    board->BlockCrush(1, 0, false, -1, -1);
    Settle();
    EXPECT_FALSE(board->GetBlock(1, 0));
    EXPECT_TRUE(At(0, 0)->gravity && At(1, 0)->gravity) << "nothing would ever fall there";
}

// One that runs into its own middle carries nothing.
TEST_F(BoardEventsTest, OnlyClosedRailsCarry) {
    // The way is (0, 0), (1, 0), (1, 1), (2, 1) and then (1, 0) again. It comes back to its second
    // cell and never to its first, so it is no ring and gets no start.
    Play({.rows = {"RGB", "GBR", "RGB"},
          .cells = {
              {{0, 0}, ":RAIL1001"}, {{1, 0}, ":RAIL1101"}, {{1, 1}, ":RAIL2101"}, {{2, 1}, ":RAIL1001"}}});
    EXPECT_TRUE(board->listRailStartSlot.empty());
}

TEST_F(BoardEventsTest, TeleportsNeedAnExit) {
    Play({.rows = {"RGB GRG", "GBR RGR"}, .isFed = false});
    auto& nowhere = *At(2, 0)->object->Add<SlotTeleport>();
    nowhere.targetID = 12;
    auto& away = *At(0, 0)->object->Add<SlotTeleport>();
    away.targetID = 14; // (1, 1)
    EXPECT_EQ(SlotTeleport::ConvertIDtoPosition(away.targetID), BoardPosition(1, 1));
    KeptChip stays = PieceAt(2, 0), goes = PieceAt(0, 0);
    // The exit must be empty before anything can come out of it. As (1, 1) lies in the upper row
    // and (0, 0) in the lower one, falling can't explain how the piece gets there.
    PieceAt(1, 1)->HideChip(false);
    Settle();
    EXPECT_EQ(PieceAt(2, 0), stays.Get());
    EXPECT_EQ(PieceAt(1, 1), goes.Get());
}

// Whatever is due after a turn comes by itself.
TEST_F(BoardEventsTest, ATurnIsFollowedByFactoriesAndChameleons) {
    Play({.rows = {"GRBGB", "RGRBG", "BGBGB"},
          .cells = {{{4, 0}, "O3.6"}, {{3, 0}, ":SAFE"}},
          .isFed = false});
    for (int hit = 0; hit < 3; hit++) {
        game->EventCounter();
        board->BlockCrush(4, 0, false, -1, -1);
    }
    board->AddPowerup(3, 0, Powerup::Chameleon, 1);
    Settle();
    // R at (1, 2) changes places with G at (1, 1), so the middle row starts with R, R, R. That
    // match makes it a real turn, and what is due after a turn follows from it.
    Swap(1, 2, Side::Bottom);
    Settle();
    // The rows hold only R, G and B, so pieces of id 5 must have been made since. The chameleon
    // was put down with colour 1 and must have another by now.
    int purple = 0, chameleons = 0;
    for (auto& chip : board->Chips()) {
        purple += chip->id == 5;
        chameleons += chip->aniType == AnimationObject::IdleAnimationType::Chameleon;
    }
    EXPECT_EQ(purple, 3);
    EXPECT_EQ(chameleons, 1);
    EXPECT_NE(PieceAt(3, 0)->id, 1);
}

// The first to end doesn't free the board for all.
TEST_F(BoardEventsTest, TheBoardWaitsForTheLastThatHoldsIt) {
    Play({.rows = {"GRB", "RGR"}, .isFed = false});
    // Held by pointers so that the one made first can end first; plain locals would end the other
    // way round.
    auto first = std::make_unique<BoardHold>(), second = std::make_unique<BoardHold>();
    first.reset();
    EXPECT_FALSE(game->IsPlaying() || game->CanIGravity());
    second.reset();
    EXPECT_TRUE(game->IsPlaying() && game->CanIGravity());
}

TEST_F(BoardEventsTest, ALoneCellHasFourRoundCorners) {
    Play({.rows = {"R"}, .isFed = false});
    using enum BoardOutlineType;
    // Outline points are corners of cells, one more each way than there are cells: a single cell
    // has points 0 and 1 both ways, with y = 1 at the top.
    EXPECT_EQ(board->outline->GetOutlineType(0, 1), RoundLT);
    EXPECT_EQ(board->outline->GetOutlineType(1, 1), RoundRT);
    EXPECT_EQ(board->outline->GetOutlineType(0, 0), RoundLB);
    EXPECT_EQ(board->outline->GetOutlineType(1, 0), RoundRB);
}

// The ground comes up until blocks reach the fourth row.
TEST_F(BoardEventsTest, DiggingScrollsOn) {
    // The goal of 99 is out of reach, so that the level can't be won while the ground scrolls.
    // Blocks fill rows 0 and 1, which makes 1 the highest to begin with.
    TestLevel first{.rows = Full(), .target = GoalTarget::Digging, .goals = "O8:99", .mode = "Direction:1"};
    for (int x = 0; x < 9; x++) first.cells[{x, 0}] = first.cells[{x, 1}] = "O8.H1";
    TestLevel second{.rows = std::vector<std::string>(9, "........."), .isFed = false};
    for (int x = 0; x < 9; x++)
        for (int y = 0; y < 9; y++) second.cells[{x, y}] = "O8.H1.C1";
    Play({first, second, second});
    ASSERT_EQ(board->digging->SearchHighestDigBlock(), 1);
    // The end of a turn sets off the scrolling. Two lines come up, which lifts the highest block
    // from row 1 to row 3, and the line index ends at 2.
    game->TurnEnd();
    Settle();
    EXPECT_EQ(board->digging->SearchHighestDigBlock(), 3);
    EXPECT_EQ(board->level->currentLineDataIndex, 2);
    // A count of 81 shows that cells pushed out at the top are gone, and the links upwards show
    // that the new rows are joined to the old ones.
    EXPECT_EQ(engine::FindAll<Slot>().size(), 81u);
    for (int y = 0; y < 8; y++) EXPECT_EQ((*At(0, y))[Side::Top], At(0, y + 1));
    EXPECT_FALSE(game->events->CheckDiggingCondition());
    // The two boards below have 2 × 9 = 18 lines, so the index is put right at the edge.
    board->level->currentLineDataIndex = 18;
    EXPECT_FALSE(board->digging->DigCheckLineDataIndexEnd()) << "the last line comes too";
}

TEST_F(BoardEventsTest, MilkThatReachesTheLastFriendWins) {
    // The road runs from (0, 0) to (4, 0), with the one friend that is asked for halfway along at
    // (2, 0).
    Open({{.rows = {"RGBRG"},
           .cells = {{{2, 0}, "O5"}},
           .target = GoalTarget::CreamTrail,
           .goals = "O5:1",
           .more = With(&PacketGameMapData::road, "00:40")}});
    // Milk moves by itself, so no swap is made. The limit of 1200 frames turns a road that never
    // ends into a failed test and not an endless one.
    for (int i = 0; i < 1200 && !game->isGameResult; i++) Frames(1);
    EXPECT_TRUE(game->isGameResult);
    EXPECT_TRUE(At(4, 0)->object->Child("MilkLayer")->IsActive());
}

// The goal counts those who are on the board.
TEST_F(BoardEventsTest, TheNextBoardBringsFriendsOfItsOwn) {
    engine::Builder screen(app->scenes.Active().root->NewChild("screen"));
    // Built before the level starts, so that the goal is there to be filled in.
    BuildLevelHud(screen, screen.Child("camera").Add<engine::Camera>());
    TestLevel first{.rows = {"RGBRGBRGB"},
                    .target = GoalTarget::CreamTrail,
                    .goals = "O5:2",
                    .more = With(&PacketGameMapData::road, "00:80")};
    // Both friends stand on this board and none on the first, so the goal must still show 2 when
    // it arrives.
    TestLevel second{.rows = Full(),
                     .cells = {{{2, 6}, "O5"}, {{6, 6}, "O5"}},
                     .more = With(&PacketGameMapData::road, "40:-1-1")};
    Play({first, second});
    for (int i = 0; i < 600 && board->level->currentBoardDataIndex == 0; i++) Frames(1);
    auto goal = screen.Object().InChildren<CollectBlockView>();
    ASSERT_TRUE(goal);
    EXPECT_EQ(goal->targetCountText->GetText(), "2");
}

// Milk joins the gates once no rock candy is in its way, and the next board comes with its figures.
TEST_F(BoardEventsTest, TheCreamTrailLeadsToTheNextBoard) {
    // A rock candy two cells wide lies on (3, 0) and (4, 0), and only (4, 0) has a cover. Crushing
    // that one cell clears the road.
    TestLevel first{.rows = {"RGBRGBRGB"},
                    .cells = {{{3, 0}, ":RB21"}, {{4, 0}, ":B1"}},
                    .target = GoalTarget::CreamTrail,
                    .goals = "N1:99,RB:2",
                    .more = With(&PacketGameMapData::road, "00:80")};
    TestLevel second{.rows = Full(),
                     .cells = {{{2, 6}, ":RB21:B1"}, {{3, 6}, ":B1"}},
                     .more = With(&PacketGameMapData::road, "40:-1-1")};
    Play({first, second});
    Settle();
    EXPECT_EQ(board->CurrentMapIndex, 0);
    EXPECT_TRUE(board->objCreamTrailGateExit);
    At(4, 0)->RockCandyCrush();
    Settle();
    EXPECT_EQ(board->CurrentMapIndex, 1);
    EXPECT_EQ(engine::FindAll<Slot>().size(), board->slots.size()) << "the first one has gone";
    EXPECT_EQ(board->slotGroup->Position(), engine::Vec3(0, -680, 0));
    ASSERT_EQ(board->ObjRescueGingerMan.size(), 1u);
    auto figure = board->ObjRescueGingerMan.begin()->second;
    EXPECT_TRUE(figure && figure->IsActive());
    // The figure lies under (2, 6) and (3, 6), both covered. After the first crush it must stay,
    // and only the second lets it go.
    game->EventCounter();
    At(2, 6)->RockCandyCrush();
    EXPECT_EQ(board->ObjRescueGingerMan.size(), 1u);
    At(3, 6)->RockCandyCrush();
    EXPECT_EQ(board->ObjRescueGingerMan.size(), 0u);
}

} // namespace
