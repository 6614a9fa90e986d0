/*
 * Checks when a generator may make a replacement for a rescued falling piece. Rescue reports a
 * pickup with a given tag, and Generate asks for permission and reports the new piece, so both
 * sides of the count move as in a game.
 */
#include <gtest/gtest.h>

#include "match3/board_text.h"

namespace ZVMatch3 {
namespace {

struct ExtraFallingChipsTest : testing::Test {
    // The references below bind to parts of this board, so it has to be declared before them.
    TestBoard test{"f f"};
    ExtraFallingChips& extra = test.game.extraFallingChips;
    ExtraFallingElements elements;
    Slot& first = test.At(0, 0);
    Slot& second = test.At(1, 0);

    ExtraFallingChipsTest() {
        // The tests fill the list after this call and the changes take effect, so elements must
        // outlive its use by extra.
        extra.Init(elements);
        first.generatorSettings.chipTag = 1;
        second.generatorSettings.chipTag = 2;
    }
    void Rescue(int chipTag) {
        test.ChipAt(0, 0)->chipTag = chipTag;
        extra.OnFallingElementPickup(*test.ChipAt(0, 0));
    }
    // It is asked, and makes one if it may.
    bool Generate(Slot& slot) {
        if (!extra.ShouldGenerateExtraFallingChip(slot)) return false;
        extra.OnExtraFallingChipGenerated(slot);
        return true;
    }
};

TEST_F(ExtraFallingChipsTest, EachRescueAllowsOneReplacementOfItsTag) {
    elements.fallingElementsList.resize(3);
    EXPECT_FALSE(Generate(first));
    Rescue(2);
    EXPECT_FALSE(Generate(first));
    EXPECT_TRUE(Generate(second));
    EXPECT_FALSE(Generate(second));
    Rescue(2);
    EXPECT_TRUE(Generate(second));
}

TEST_F(ExtraFallingChipsTest, TheLevelSaysHowManyAndWhen) {
    elements.fallingElementsList = {{}, {.minMovesBeforeActive = 3}};
    // Five rescues exceed the two entries, so the list and the move count are the limits here.
    for (int i = 0; i < 5; i++) Rescue(1);
    EXPECT_TRUE(Generate(first));
    EXPECT_FALSE(Generate(first));
    test.board.userMovesCount = 3;
    EXPECT_TRUE(Generate(first));
    EXPECT_FALSE(Generate(first));
}

TEST_F(ExtraFallingChipsTest, AGeneratorMakesOthersInBetween) {
    elements.fallingElementsList.assign(3, {.minCreatedChipsBeforeReactivate = 5});
    for (int i = 0; i < 5; i++) Rescue(1);
    // The count starts at -1: 4 created pieces make the needed distance of 5, while 3 make only 4.
    // After that it runs from 4, so 8 is too early and 9 is enough.
    first.createdChips = 3; // the first counts from before its first piece
    EXPECT_FALSE(Generate(first));
    first.createdChips = 4;
    EXPECT_TRUE(Generate(first));
    first.createdChips = 8;
    EXPECT_FALSE(Generate(first));
    second.generatorSettings.chipTag = 1; // another one has a count of its own
    second.createdChips = 4;
    EXPECT_TRUE(Generate(second));
    first.createdChips = 9;
    EXPECT_TRUE(Generate(first));
}

} // namespace
} // namespace ZVMatch3
