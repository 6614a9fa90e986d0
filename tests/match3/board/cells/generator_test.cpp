/*
 * Lets single cells make pieces and checks where the kind and colour come from: a fixed list
 * first, the cell's own weights, or the colours available on the board, with matches avoided where
 * another colour is at hand. Random choices are drawn many times over while the board stays the
 * same, so that a colour's presence or absence can be relied on. The last test plays a board in
 * which a cell has to send further falling elements until the goal is met.
 */
#include <gmock/gmock.h>

#include "match3/board/settings/match3_settings.h"
#include "match3/played_board.h"

namespace ZVMatch3 {
namespace {

using testing::Contains;
using testing::Each;
using testing::SizeIs;

// The colours that a generator makes one after another, while nothing else changes.
std::vector<ItemColor> ColorsMadeIn(Slot& slot, int count) {
    std::vector<ItemColor> colors;
    for (int i = 0; i < count; i++) {
        slot.GenerateChip();
        colors.push_back(slot.GetSlotComponent<Chip>()->itemColor);
        // Taken out again at once, so the cell is empty for the next piece and earlier ones can't
        // form a match with it.
        slot.GetSlotComponent<Chip>()->RemoveFromGame();
    }
    return colors;
}

TEST(Generator, MakesItsFixedColorsFirst) {
    TestBoard test(".");
    // Orange is the only colour to draw, so it shows the point at which the fixed list is used up.
    test.board.availableColors = {ItemColor::Orange};
    GeneratorSetup setup{.chips = {{ItemColor::Red}, {ItemColor::Green}}};
    test.At(0, 0).generatorSetup = &setup;
    EXPECT_THAT(ColorsMadeIn(test.At(0, 0), 3),
                testing::ElementsAre(ItemColor::Red, ItemColor::Green, ItemColor::Orange));
}

// It looks where the piece will land, not where it comes in.
TEST(Generator, MakesNoMatchWhereItsPieceWillLand) {
    struct Case {
        const char* board;
        int column; // of the generator, at the top
        const char* name;
    };
    // The generator is in the top row, y = 2. In the first case its piece drops to (0,0) beside
    // two reds; in the third the reds at (1,2) and (2,1) will drop to the same row as it. The last
    // has a single red under the landing cell, and red is avoided there too.
    for (const Case& each : {Case{". . .\n. . .\n. R R", 0, "two in a row"},
                             {". . .\n. . .\nR . R", 1, "one on each side"},
                             {". R .\n. . R\n. . .", 0, "two that are still to fall"},
                             {". . .\n. . .\nR . .", 0, "one below"}}) {
        SCOPED_TRACE(each.name);
        TestBoard test(each.board);
        test.ConnectGravity();
        test.board.availableColors = {ItemColor::Red, ItemColor::Green, ItemColor::Blue};
        Slot& generator = test.At(each.column, 2);
        GeneralSettings& settings = Match3Settings::Instance().generalSettings;

        settings.preventAutomatchesIfPossible = true;
        // With three colours drawn evenly, fifty draws without a red would happen by chance about
        // once in 600 million.
        auto colors = ColorsMadeIn(generator, 50);
        EXPECT_THAT(colors, testing::Not(Contains(ItemColor::Red)));
        EXPECT_THAT(colors, Contains(ItemColor::Blue));
        EXPECT_THAT(colors, Contains(ItemColor::Green));
        EXPECT_EQ(test.board.generatedChipsCount, 50);

        // With this many matches counted, the generator no longer avoids red. The count is reset
        // below, so that the next check runs with the avoidance back on.
        for (int i = 0; i < 40; i++) test.board.AddMatch(); // it would go on for ever
        EXPECT_THAT(ColorsMadeIn(generator, 50), Contains(ItemColor::Red));
        test.board.ResetMatchesInBoard();

        // Avoiding a match is only a preference: with red alone to draw, a red is made and the
        // cell isn't left empty.
        test.board.availableColors = {ItemColor::Red}; // there is no other
        EXPECT_THAT(ColorsMadeIn(generator, 3), Each(ItemColor::Red));

        settings.preventAutomatchesIfPossible = false;
        test.board.availableColors = {ItemColor::Red, ItemColor::Green};
        EXPECT_THAT(ColorsMadeIn(generator, 50), Contains(ItemColor::Red));
    }
}

TEST(Generator, KnowsWhereItsNextPieceWillLand) {
    TestBoard test(".\n.\n.");
    StatsToBottom& stats = test.At(0, 2).statsToBottom;
    for (int y = 0; y < 3; y++) {
        // Worked out anew each round, since the piece added below raises the landing cell by one,
        // up to the generator's own cell at y = 2.
        stats.Fill(&test.At(0, 2));
        EXPECT_EQ(stats.LandingSlot(), &test.At(0, y));
        test.game.CreateChipInSlot(test.At(0, y), ItemColor::Red);
    }
}

TEST(Generator, KnowsItsLastColors) {
    TestBoard test(".");
    Slot& slot = test.At(0, 0);
    // A colour is to be ignored when the last two made are the same. Nothing is made yet here;
    // blue, red, red gives red, and a green after them gives none again.
    EXPECT_EQ(slot.ColorToIgnore(), ItemColor::Unknown);
    for (ItemColor color : {ItemColor::Blue, ItemColor::Red, ItemColor::Red}) {
        test.board.availableColors = {color};
        ColorsMadeIn(slot, 1);
    }
    EXPECT_EQ(slot.ColorToIgnore(), ItemColor::Red);
    test.board.availableColors = {ItemColor::Green};
    ColorsMadeIn(slot, 1);
    EXPECT_EQ(slot.ColorToIgnore(), ItemColor::Unknown);
    ColorsMadeIn(slot, 20);
    // 24 pieces have been made by now, but only ten colours are kept.
    EXPECT_THAT(slot.selectedColors, SizeIs(10));
}

TEST(Generator, MakesWhatItsOwnWeightsSay) {
    TestBoard test(".");
    // A single entry makes the draw certain. The cell holds a pointer to these settings, so the
    // change further down reaches the next piece.
    GeneratorSlotSettings settings{.weight = 100, .chipSettings = {{ChipType::Bomb, ItemColor::Red, 1}}};
    Slot& slot = test.At(0, 0);
    slot.generatorSlotSettings = &settings;
    slot.GenerateChip();
    EXPECT_EQ(BoardText(test.game), "b\n");
    test.ChipAt(0, 0)->RemoveFromGame();
    settings.chipSettings = {{ChipType::MonsterChip, ItemColor::Green, 1}};
    slot.GenerateChip();
    EXPECT_EQ(BoardText(test.game), "Mg\n");
    test.ChipAt(0, 0)->RemoveFromGame();
    // Goes before the weights, which still name a green monster.
    slot.generatorSettings.generateOnlyBunnies = true;
    slot.GenerateChip();
    EXPECT_EQ(BoardText(test.game), "u\n");
}

// Or the goal would never be reached.
TEST(Generator, SendsAnotherFallingElementForEachThatIsRescued) {
    PlayedBoard test("f # R R G R\n"
                     ". # P P B P",
                     {100, {{.chipType = ChipType::FallingGingerbreadMan, .collectCount = 3}}});
    // The left column stands apart behind holes: its top cell makes pieces and its bottom cell
    // lets falling elements out.
    Slot &top = test.At(0, 1), &exit = test.At(0, 0);
    top.canGenerateChip = exit.isExitForFallingChip = true;
    top.generatorSettings = {.maxFallingElementsToGenerate = 2, .chipTag = 1};
    test.ChipAt(0, 1)->chipTag = 1;
    // Two more besides the one on the board add up to the three of the goal. The tag is the same
    // on the first piece and in the generator.
    const ExtraFallingElements others{.fallingElementsList = {{}, {}}};
    test.game.extraFallingChips.Init(others);
    for (int blows = 0; blows < 2; blows++) {
        ASSERT_TRUE(test.Settle());
        // Checked before either blow on the exit: the game is not to be won until both are dealt
        // and the board has come to rest again.
        EXPECT_EQ(test.screen.won, 0);
        exit.OnDestroySlot(std::make_shared<SlotDestroyParams>());
    }
    ASSERT_TRUE(test.Settle());
    EXPECT_EQ(test.screen.won, 1) << BoardText(test.game);
}

} // namespace
} // namespace ZVMatch3
