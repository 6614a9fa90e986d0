/*
 * Checks the text form of boards in both directions: cells, generators, rails, moving and rotating
 * regions are parsed from a row, written back and compared. Board builds a MapBoardData from cell
 * texts alone, and GetSlotInfoJsonFormat writes one cell again for a given goal. Bad input must
 * cost no more than the part it stands in and log one error, which the tests count through the
 * fixture's log. Other tests edit a board in place and look at the text that results.
 */
#include "classic/levels/level_codes.h"
#include "classic/levels/map_board_data.h"
#include "core/run_fixture.h"
#include "engine/json.h"

using namespace classic;

namespace {

struct MapTextTest : RunTest {
    // A board whose first cells these are.
    static MapBoardData Board(const std::string& cells) {
        PacketGameMapData row;
        row.board_data = cells;
        return MapBoardData(row);
    }
};

TEST_F(MapTextTest, CellsKeepTheirContent) {
    // The parts of a cell stand in the order in which the writer puts them, since the texts are
    // compared as a whole. The goal is BringDown because BDS and BDE are written for it.
    for (const std::string cell : {
             "R:G:DRL:RAIL4512:TN3:RBN07.2:YARN.1:WH",
             "0",
             "E:J",
             "N3H",
             "N0W",
             "N0R",
             "N1:GS:DDL:O1:B2:MK",
             "O2.3:DU:RB24",
             "O6.3.4",
             "O8.S2.T1",
             "O8.H3.B2:BDS",
             "O11.6.H3:BDE",
             "O13.4:2:RAIL08:SAFE:WH:WV",
         })
        EXPECT_EQ(Board(cell).GetSlotInfoJsonFormat(0, 0, GoalTarget::BringDown), cell);
    EXPECT_EQ(Board("R:BDS").GetSlotInfoJsonFormat(0, 0, GoalTarget::Score), "R"); // nothing to bring down
    EXPECT_EQ(log.errors, 0) << log.text;
}

TEST_F(MapTextTest, ReadsWhatStandsWhere) {
    MapBoardData board =
        Board("R:G:DRL:RAIL4512:TN3:RBN07.2:YARN.1:WH,0:WH,N-1,N1:O1,N2:O6.3.4,O13.4:2,,,,,N3H");
    EXPECT_EQ(board.dropDirection(0, 0), DropDirection::Right);
    EXPECT_TRUE(board.dropLock(0, 0));
    EXPECT_EQ(board.dicRailNextPosition.at({0, 0}), BoardPosition(4, 5));
    EXPECT_EQ(board.railImage(0, 0), 12);
    EXPECT_EQ(board.tunnel(0, 0), 3);
    EXPECT_EQ(board.ribbon(0, 0), 7);
    EXPECT_EQ(board.knot(0, 0), 2);
    EXPECT_EQ(board.clothButton(0, 0), 1);
    EXPECT_FALSE(board.slots(1, 0));
    // A place without a cell takes no wall either, although the text asks for one.
    EXPECT_FALSE(board.wallsH(1, 0));
    // A number below zero is read as 0.
    EXPECT_EQ(board.chips(2, 0), 0);
    EXPECT_EQ(board.chips(3, 0), 1);
    EXPECT_EQ(board.blocks(3, 0), IBlockType::ChocolateJail);
    EXPECT_EQ(board.param1(4, 0), 3);
    EXPECT_EQ(board.param2(4, 0), 4);
    // The number after the dot chooses the kind and the one after the colon its order, so O13.4:2
    // is NumberChocolate_4 with order 2.
    EXPECT_EQ(board.blocks(5, 0), IBlockType::NumberChocolate_4);
    EXPECT_EQ(board.inOrder(5, 0), 2);
    EXPECT_EQ(board.chips(1, 1), 3);
    EXPECT_EQ(board.powerUps(1, 1), Powerup::ColorHBomb);
}

// What a cell holds is its first part, and if that can't be read the whole cell becomes a plain R,
// losing the J behind it. A bad option further back is dropped alone, and the J after it stays.
TEST_F(MapTextTest, OneBadPartIsLeftOutAlone) {
    for (const std::string bad :
         {"", "N", "Nx", "O2", "O2.x", "O2.9", "O8", "O8.H", "O8.H7", "O11.1", "O13.7"}) {
        const int before = log.errors;
        MapBoardData board = Board("N2," + bad + ":J,N3");
        EXPECT_EQ(log.errors, before + 1) << bad;
        EXPECT_EQ(board.chips(0, 0), 2);
        EXPECT_EQ(board.GetSlotInfoJsonFormat(1, 0, GoalTarget::Score), "R") << bad;
        EXPECT_EQ(board.chips(2, 0), 3);
    }
    for (const std::string bad : {"RBN1", "RAIL4", "TN", "D", "O6", "O6.1", "O3.0"}) {
        const int before = log.errors;
        EXPECT_EQ(Board("N2:" + bad + ":J").GetSlotInfoJsonFormat(0, 0, GoalTarget::Score), "N2:J") << bad;
        EXPECT_EQ(log.errors, before + 1) << bad;
    }
    PacketGameMapData row;
    row.board_data = "R:G,R:GS";
    row.moving = "35,3537:22";
    row.rotation = "44,44:3C";
    row.road = "3:56";
    row.drop_block_prob = "1,x,3,4,5,6,7,8";
    row.drop = "00=N1:Q:N2:0:0:0:0:N3:N4,GS|10=N1-5:N0D-7:N2:N3-9";
    MapBoardData board(row);
    EXPECT_EQ(board.GetMovingJsonFormat(), "3537:22");
    EXPECT_EQ(board.GetRotaitonJsonFormat(), "44:3C");
    // A start that can't be read becomes -1, -1, while the end of the road is kept.
    EXPECT_EQ(board.GetRoadJsonFormat(), "-1-1:56");
    // There are six places. A bad weight turns into 0 so that the later ones keep their colours,
    // and the seventh and eighth are cut off.
    EXPECT_EQ(board.GetDropBlockProbJsonFormat(), "1,0,3,4,5,6");
    // A generator has seven places in a fixed order, so Q leaves a 0 behind. In the special list
    // below places have no meaning, and bad entries just vanish.
    EXPECT_EQ(board.GetGeneratorDropJsonFormat(), "00=N1:0:N2:0:0:0:0");
    EXPECT_EQ(board.GetGeneratorSpecialDropJsonFormat(), "GS|10=N1-5:N3-9");
}

TEST_F(MapTextTest, WholeBoardsKeepTheirTexts) {
    PacketGameMapData row;
    // Cell 23 is 2 * 9 + 5, so it lies at (5, 2), and cell 4 at (4, 0). These are the places 52
    // and 40 that the generators below name.
    for (int i = 0; i < 81; i++)
        row.board_data += (i ? "," : "") + std::string(i == 23 ? "R:G" : i == 4 ? "R:GS" : "R");
    row.drop = "52=N1:0:N3B:0:0:0:0,GS|40=N1-50:N0W-5";
    row.drop_block_prob = "10,0,20,30,0,5";
    row.map_param = "Tutorial:3,4,4,4";
    row.moving = "3537:22,0011:13";
    row.rotation = "44:3C,22:2R";
    row.road = "34:56";
    row.gid = 7;
    row.mid = 2;
    MapBoardData board(row);
    // The letter tells the two sorts apart: R makes a grid region and C one around a middle cell.
    EXPECT_TRUE(board.listRotationSlot[1].isGrid);
    EXPECT_EQ(board.dicGeneratorDropBlock.at({5, 2}).dropBlocks[2],
              (MapDataDropBlock{ChipType::SimpleBomb, 3}));
    PacketGameMapData written(7, 2, GoalTarget::Score, board);
    EXPECT_EQ(engine::ToJson(written), engine::ToJson(row));
    EXPECT_EQ(log.errors, 0) << log.text;
}

// What levels have no word for becomes a plain piece, which the reader takes.
TEST_F(MapTextTest, EveryKindCanBeWrittenAndRead) {
    for (int kind = 0; kind <= int(IBlockType::NumberChocolate_6); kind++) {
        MapBoardData board;
        board.chips(0, 0) = 2;
        board.SetBlock(0, 0, IBlockType(kind));
        const std::string text = board.GetSlotInfoJsonFormat(0, 0, GoalTarget::Score);
        MapBoardData again = Board(text);
        // A kind without a code is written as the piece below it, N2 here, and must then be read
        // back with no blocker.
        const bool hasCode = !GetBlockJsonFormat(IBlockType(kind)).empty();
        EXPECT_EQ(again.blocks(0, 0), hasCode ? IBlockType(kind) : IBlockType::None) << text;
        if (!hasCode) EXPECT_EQ(text, "N2");
    }
    for (int powerup = 0; powerup <= int(Powerup::OreoCracker); powerup++) {
        MapBoardData board;
        board.powerUps(0, 0) = Powerup(powerup);
        EXPECT_TRUE(Board(board.GetSlotInfoJsonFormat(0, 0, GoalTarget::Score)).slots(0, 0)) << powerup;
    }
    EXPECT_EQ(log.errors, 0) << log.text;
}

TEST_F(MapTextTest, EditingChangesWhatIsWritten) {
    MapBoardData board;
    const auto cell = [&] { return board.GetSlotInfoJsonFormat(2, 5, GoalTarget::Score); };
    board.SetBlock(2, 5, IBlockType::Crunky_HP1);
    board.SetChip(2, 5, ChipType::HBomb, 3);
    EXPECT_EQ(cell(), "N3H"); // the blocker has made room
    board.SetBlock(2, 5, IBlockType::ChocolateJail);
    board.SetChip(2, 5, ChipType::RainbowBomb, 3);
    // The jail stays, as it can hold a piece. A rainbow bomb is written without a colour, so the 3
    // is lost.
    EXPECT_EQ(cell(), "N0W:O1");
    board.SetChip(2, 5, ChipType::Empty, 3);
    board.SetRailNextPosition(2, 5, 3, 5);
    board.SetRescueBear(2, 5, 1, 2);
    board.SetGeneratorDropBlock({2, 5}, 1, "N4V");
    // The generator has added the G by itself, so its removal below must take that mark away too.
    EXPECT_EQ(cell(), "E:G:O1:RB12:RAIL35");
    EXPECT_EQ(board.GetGeneratorDropJsonFormat(), "25=0:N4V:0:0:0:0:0");
    board.SetGeneratorSpecialDropBlock({2, 5}, 3, "N4", 20);
    // Unlike the plain generator, this one writes its filled places only, so place 3 stands first.
    EXPECT_EQ(board.GetGeneratorSpecialDropJsonFormat(), "GS|25=N4-20");
    board.RemoveGeneratorDropList({2, 5});
    board.RemoveGeneratorSpecialDropList({2, 5});
    board.RemoveRail(2, 5);
    board.RemoveRescueBear(2, 5);
    EXPECT_EQ(cell(), "E:O1");

    board.AddRotationSlot(false, 4, 4, 3, true);
    board.AddRotationSlot(true, 4, 4, 2, false); // there is one
    EXPECT_EQ(board.GetRotaitonJsonFormat(), "44:3C");
    board.RemoveRotationSlot(4, 4);
    EXPECT_EQ(board.GetRotaitonJsonFormat(), "");
}

// An unknown ending after the strength is ignored, but an unknown kind, colour or letter gives
// none. Treasures are numbered differently in cells and in goals: T1 and O8.3 both mean G3.
TEST(LevelCodesTest, UnusualCodes) {
    EXPECT_EQ(GetBlockTypeFromString("O8.H2.T1"), IBlockType::Digging_HP2_Treasure_G3);
    EXPECT_EQ(GetBlockTypeFromString("O8.H2.X9"), IBlockType::Digging_HP2);
    EXPECT_EQ(GetBlockTypeFromString("O99"), IBlockType::None);
    EXPECT_EQ(GetChipTypeFromString("N7"), ChipType::None);
    EXPECT_EQ(GetChipTypeFromString("N1W"), ChipType::None);
    EXPECT_EQ(GetCollectBlockTypeFromString("O8.3"), CollectBlockType::DiggingTreasure_G3);
    EXPECT_EQ(GetCollectBlockTypeFromString("O3"), CollectBlockType::Null);
}

} // namespace
