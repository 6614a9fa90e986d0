/*
 * Checks how level and map rows become a playable board: which rows are taken, what replaces
 * missing ones, how options are limited and how first pieces are drawn. Tables are handed over
 * through the static Receive functions before a MapData is built from a level number.
 * InitForGamePlay has to run before FirstChipGeneration or a look at the drawing list, and it also
 * fills the area for digging. The last test needs no tables and asks regions of the board which
 * cells wake them.
 */
#include "classic/levels/map_data.h"
#include "core/run_fixture.h"

using namespace classic;

namespace {

struct MapDataTest : RunTest {
    static PacketGameLevelData Level(int gid, GoalTarget goal = GoalTarget::Score,
                                     const std::string& mode = "", const std::string& collect = "") {
        PacketGameLevelData row;
        row.gid = gid;
        row.game_mode = int(goal);
        row.map_mode = mode;
        row.collect_data = collect;
        row.move_count = 20;
        return row;
    }
    static PacketGameMapData Map(int gid, int mid, const std::string& cells) {
        PacketGameMapData row;
        row.gid = gid;
        row.mid = mid;
        row.board_data = cells;
        return row;
    }
};

// With no tables at hand, asking for level 12 gives level 1 with 30 moves and one full board of 9
// x 9 cells.
TEST_F(MapDataTest, WithoutTablesALevelIsNewAndEmpty) {
    MapData level(12);
    EXPECT_EQ(level.gid, 1);
    EXPECT_EQ(level.moveCount, 30);
    EXPECT_EQ(level.target, GoalTarget::Score);
    EXPECT_TRUE(level.isNewLevel);
    ASSERT_EQ(level.SubMapCount(), 1);
    MapBoardData& board = level.CurrentMapBoardData();
    EXPECT_TRUE(board.isNewMap);
    int cells = 0;
    for (int x = 0; x < board.width; x++)
        for (int y = 0; y < board.height; y++) cells += board.GetSlot(x, y);
    EXPECT_EQ(cells, 81);
    EXPECT_EQ(board.GetDropBlockProbJsonFormat(), "25,25,25,25,0,0");
}

TEST_F(MapDataTest, LevelsComeFromTheTables) {
    // Level 1 comes twice and the first row wins, as the second has no collect data. Parts are
    // counted before they are checked: two of the first four are unreadable, yet the fifth still
    // doesn't move up.
    MapData::ReceiveServerGameData(
        {Level(1, GoalTarget::Score, "", "N1:20,bad,N0H:x,O2:3,J:1"), Level(2), Level(1)});
    // Of two maps numbered 1 the first is kept, number 0 is passed over and the map of level 9
    // belongs elsewhere, which leaves N1, N2 and N3.
    MapData::ReceiveServerMapData({Map(1, 3, "N3"), Map(1, 1, "N1"), Map(1, 2, "N2"), Map(1, 1, "N4"),
                                   Map(1, 0, "N5"), Map(9, 1, "N6")});
    MapData level(1);
    EXPECT_EQ(level.moveCount, 20);
    EXPECT_FALSE(level.isNewLevel);
    EXPECT_EQ(level.GetCollectJsonFormat(), "N1:20,O2:3"); // a fifth is too many
    EXPECT_TRUE(MapData::IsCollectMakeSpecial(1));
    ASSERT_EQ(level.SubMapCount(), 3); // in the order of their numbers
    for (int i = 0; i < 3; i++) EXPECT_EQ(level.listBoardData[i]->chips(0, 0), i + 1);

    EXPECT_EQ(MapData(2).SubMapCount(), 1); // it has no map: an empty board
    MapData missing(12);
    // An unknown level falls back to level 1 of the tables, so it isn't new, unlike without any
    // tables.
    EXPECT_EQ(missing.gid, 1);
    EXPECT_FALSE(missing.isNewLevel);
    EXPECT_FALSE(missing.CurrentMapBoardData().isNewMap);
}

// Each move that is left pays coins, whose sum has to fit.
TEST_F(MapDataTest, AnAbsurdNumberOfMovesIsLimited) {
    PacketGameLevelData endless = Level(1);
    endless.move_count = std::numeric_limits<int>::max();
    MapData::ReceiveServerGameData({endless});
    EXPECT_EQ(MapData(1).moveCount, 1000);
}

TEST_F(MapDataTest, OptionsBelongToTheirGoal) {
    const std::string mode = "ReducingMoveCount:5,Prob:10/20/70/9,KeepShow:4,ThrowProb:7/8,Direction:3";
    // Each goal writes only its own options after the common one. Lists are fitted to their
    // length: the fourth value of Prob is dropped, and ThrowProb is filled up with zeros to six.
    const std::pair<GoalTarget, std::string> cases[] = {
        {GoalTarget::Score, "ReducingMoveCount:5,"},
        {GoalTarget::BringDown, "ReducingMoveCount:5,KeepShow:4,Prob:10/20/70"},
        {GoalTarget::RescueVS, "ReducingMoveCount:5,ThrowProb:7/8/0/0/0/0"},
        {GoalTarget::Digging, "ReducingMoveCount:5,Direction:3"},
    };
    for (const auto& [goal, written] : cases) {
        MapData::ReceiveServerGameData({Level(1, goal, mode)});
        EXPECT_EQ(MapData(1).GetParamJsonFormat(), written);
    }
}

TEST_F(MapDataTest, TheFirstPiecesMatchNothing) {
    for (uint32_t seed = 1; seed <= 30; seed++) {
        app->random.Seed(seed);
        MapBoardData board(Map(1, 1, "N3,O2.1,E:O1,0"));
        board.dropBlockProb = {30, 30, 30, 0, 0, 0};
        board.InitForGamePlay();
        board.FirstChipGeneration();
        // The text counts colours from 1 and the generated board from 0, so N3 becomes 2. Blockers
        // without a piece and missing cells hold -1, while the empty cell under O1 is drawn a
        // piece.
        EXPECT_EQ(board.chips(0, 0), 2);
        EXPECT_EQ(board.chips(1, 0), -1);
        EXPECT_GE(board.chips(2, 0), 0);
        EXPECT_EQ(board.chips(3, 0), -1);
        // True if the cell has a piece and the cells at these steps exist and hold the same one.
        // The loop below asks it for three in a row, three in a column and a square of four.
        const auto same = [&](int x, int y, std::initializer_list<BoardPosition> steps) {
            const int chip = board.GetChip(x, y);
            return chip >= 0 && std::ranges::all_of(steps, [&](BoardPosition step) {
                       return board.chips.Has(x + step.x, y + step.y) &&
                              board.GetChip(x + step.x, y + step.y) == chip;
                   });
        };
        for (int x = 0; x < MaxWidth; x++)
            for (int y = 0; y < MaxHeight; y++)
                EXPECT_FALSE(same(x, y, {{1, 0}, {2, 0}}) || same(x, y, {{0, 1}, {0, 2}}) ||
                             same(x, y, {{1, 0}, {0, 1}, {1, 1}}))
                    << x << ", " << y << " of seed " << seed;
    }
}

TEST_F(MapDataTest, DrawingAlwaysEnds) {
    MapBoardData board;
    // With a single colour a board without matches is impossible, so drawing has to give up and
    // accept them. For the same reason the excluded colour is returned below.
    board.dropBlockProb = {0, 9, 0, 0, 0, 0};
    board.InitForGamePlay();
    board.FirstChipGeneration();
    EXPECT_EQ(board.chips(4, 4), 1);
    EXPECT_EQ(board.GetRandomChipExceptOneColor(1), 1);

    MapBoardData weightless;
    // Weights that are all zero are replaced by four colours with 100 entries together.
    weightless.dropBlockProb = {};
    weightless.InitForGamePlay();
    EXPECT_EQ(weightless.chipCount, 4);
    EXPECT_EQ(weightless.dropRandomChipColor.size(), 100u);

    MapBoardData heavy;
    heavy.dropBlockProb = {2'000'000'000, 10};
    heavy.InitForGamePlay();
    // A weight is also the number of list entries, so it is limited: 1000 for the first colour and
    // 10 for the second.
    EXPECT_EQ(heavy.dropRandomChipColor.size(), 1010u);
}

TEST_F(MapDataTest, ANewColourFallsFromEveryGenerator) {
    PacketGameMapData row = Map(1, 1, "R:GS");
    row.drop = "GS|00=N1-10:N2-10:N3-10:N4H-10:N5-10";
    MapBoardData board(row);
    board.InitForGamePlay();
    board.AddChipTypeInRandomList(board.dicGeneratorSpecialDropBlock);
    EXPECT_EQ(board.dropRandomChipColor.size(), 120u);
    // Colours count from 0 here, so 4 or more is one that the first four don't include.
    EXPECT_GE(board.dropRandomChipColor.back(), 4);
    // N5 falls from this generator already, so the addition is N6. Plain pieces are written before
    // those with a power, which moves N4H to the end.
    EXPECT_EQ(board.GetGeneratorSpecialDropJsonFormat(), "GS|00=N1-10:N2-10:N3-10:N5-10:N6-30:N4H-10");
}

TEST_F(MapDataTest, DiggingGathersTheBoardsBelow) {
    struct Case {
        int direction, width, height;
        BoardPosition second, third; // where their first cells come to lie
    };
    // Two boards of 9 x 9 lie below the first, side by side along the direction. For direction 1
    // the area is 9 wide and 18 high, with the second board from y = 9 and the third from y = 0.
    for (const Case& each : {Case{1, 9, 18, {0, 9}, {0, 0}}, Case{2, 9, 18, {0, 0}, {0, 9}},
                             Case{3, 18, 9, {9, 0}, {0, 0}}, Case{4, 18, 9, {0, 0}, {9, 0}}}) {
        MapData::ReceiveServerGameData(
            {Level(1, GoalTarget::Digging, "Direction:" + std::to_string(each.direction))});
        MapData::ReceiveServerMapData({Map(1, 1, "N1"), Map(1, 2, "N2,0"), Map(1, 3, "N3")});
        MapData level(1);
        level.CurrentMapBoardData().InitForGamePlay();
        EXPECT_EQ(level.widthDig, each.width);
        EXPECT_EQ(level.heightDig, each.height);
        EXPECT_EQ(level.chipsDig(each.second.x, each.second.y), 2);
        EXPECT_EQ(level.chipsDig(each.third.x, each.third.y), 3);
        // The second cell of map 2 is "0", no cell at all, and the digging area marks it as blank.
        EXPECT_EQ(level.blocksDig(each.second.x + 1, each.second.y), IBlockType::DiggingBlank);
    }
}

TEST_F(MapDataTest, DiggingWithoutADirectionScrollsNothing) {
    MapData::ReceiveServerGameData({Level(1, GoalTarget::Digging, "Direction:7")});
    MapData::ReceiveServerMapData({Map(1, 1, "N1"), Map(1, 2, "N2")});
    MapData level(1);
    level.CurrentMapBoardData().InitForGamePlay();
    EXPECT_EQ(level.CurrentMapBoardData().GetChipDig(0, 0), 0);
    EXPECT_EQ(level.TransformXYConsiderCurrentLineDataIndex(3, 4), BoardPosition(3, 4));
}

TEST(BoardRegionsTest, WakeWhenTheyAreHit) {
    // Takes the region by value and resets it before each cell, so one hit can't leave it awake
    // for the next and the caller's region stays as it was.
    const auto triggers = [](auto region) {
        std::string cells;
        for (int x = 0; x < 9; x++)
            for (int y = 0; y < 9; y++) {
                region.TurnStartGamePlay();
                region.CheckTriggerCrushSlot(x, y);
                if (region.IsTriggerOnGamePlay()) cells += std::to_string(x) + std::to_string(y) + " ";
            }
        return cells;
    };
    EXPECT_EQ(triggers(MapDataRotationSlot(false, 4, 4, 3, true)), "33 34 35 43 44 45 53 54 55 ");
    // A grid region has an even side and no middle cell: around (4, 4) with side 2 it covers 3 to
    // 4 both ways.
    EXPECT_EQ(triggers(MapDataRotationSlot(true, 4, 4, 2, true)), "33 34 43 44 ");
    // The two positions are top left corners. A 2 x 2 region at (3, 5) covers y = 4 and 5, and
    // after its move to (3, 7) it covers 6 and 7.
    MapDataMovingSlot slide(3, 5, 3, 7, 2, 2);
    EXPECT_EQ(triggers(slide), "34 35 44 45 ");
    slide.MoveEndGamePlay();
    EXPECT_EQ(triggers(slide), "36 37 46 47 ");
}

} // namespace
