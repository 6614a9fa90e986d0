/*
 * Hits magic hats and growing elements in different ways and checks which hits count and what is
 * sent out. Hit and HitBeside deliver a blow to the cell itself or from a neighbour, without a
 * move being played. What is sent out runs as an action on the board, so tests count the running
 * actions first and look at the goals or pieces once these have ended. The last test plays real
 * swaps instead.
 */
#include <gmock/gmock.h>

#include "match3/board/actions/animate_carry_piece.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/effect_board.h"
#include "match3/mechanics/animate_growing_element_on_chip.h"
#include "match3/mechanics/growing_element_chip.h"
#include "match3/mechanics/magic_hat.h"
#include "match3/mechanics/seeking_missile_action.h"
#include "match3/played_board.h"

// Things that stay in their cell and send something out when they are hit.

namespace ZVMatch3 {
namespace {

// Makes a new object for each blow, so nothing a cell writes into it can carry over to the next
// one.
SharedDestroyParams Hit(SlotDestroyParams params = {}) { return std::make_shared<SlotDestroyParams>(params); }

const SlotDestroyParams Match, Tap{.isFromTap = true}, Bomb{.isHitByBomb = true, .bombType = ChipType::Bomb},
    Missile{.isHitByBomb = true, .bombType = ChipType::SeekingMissle};

// Goes by the dynamic type, so actions derived from the given class are counted too.
template <class Action>
int Count(const TestBoard& test) {
    int count = 0;
    for (const auto& action : test.board.actionManager.Actions())
        count += dynamic_cast<const Action*>(action.get()) != nullptr;
    return count;
}

// Tells the cell that its first neighbour was destroyed, without destroying that neighbour. The
// cell needs at least one neighbour, since front() on an empty list is undefined.
void HitBeside(TestBoard& test, IntVector2 position, const SlotDestroyParams& params) {
    Slot* slot = test.game.GetSlot(position);
    slot->OnDestroyNeighbourSlot(*slot->NeigbourSlots().front(), Hit(params));
}

TEST(MagicHat, GivesABunnyForEveryHit) {
    EffectBoard test("R G R\n"
                     "G . G\n"
                     "R G R");
    LevelDefinition level{.goals = {10, {{.chipType = ChipType::BunnyChip, .collectCount = 10}}}};
    test.game.goals.Init(level, test.game);
    Slot& at = test.At(1, 1);
    test.game.CreateMagicHat(at);
    EXPECT_TRUE(at.IsCompatibleWithPickupGoal({ChipType::BunnyChip}));
    // Has to run the board to its end before reading the goal, because a bunny counts on arrival
    // and not at the hit.
    auto collected = [&] {
        test.RunToEnd(); // they land
        return 10 - test.game.goals.goals[0]->RemainingCount();
    };
    // A bomb next to the hat and a tap on it give nothing. A match beside it or a bomb on it gives
    // one bunny, even with no time between two hits.
    HitBeside(test, {1, 1}, Bomb);
    at.OnDestroySlot(Hit(Tap));
    EXPECT_EQ(collected(), 0);
    HitBeside(test, {1, 1}, Match);
    HitBeside(test, {1, 1}, Match);
    EXPECT_EQ(collected(), 2);
    at.OnDestroySlot(Hit(Bomb));
    EXPECT_EQ(collected(), 3);
    EXPECT_TRUE(at.GetSlotComponent<MagicHat>());
}

TEST(MagicHatBomb, LaunchesWhenItIsReadyAndGoesAfterItsLast) {
    TestBoard test("R G R\n"
                   "G . G\n"
                   "R G R");
    Match3Settings::Instance().magicHatSettingsBomb.delayUp = 0.5f;
    Slot& at = test.At(1, 1);
    // Two items, so the second launch is the last and takes the hat with it.
    test.game.CreateMagicHatBomb(at, {.chipType = ChipType::MagicHatSeekingMissle, .magicHatItemsCount = 2});
    auto launched = [&] { return Count<SeekingMissileAction>(test); };

    at.OnDestroySlot(Hit(Tap));
    at.OnDestroySlot(Hit(Missile));
    HitBeside(test, {1, 1}, Bomb);
    EXPECT_EQ(launched(), 0);
    HitBeside(test, {1, 1}, Match);
    EXPECT_EQ(launched(), 1);
    at.OnDestroySlot(Hit(Bomb)); // in the same cascade
    // Updates the cell alone and not the action manager, so launched missiles stay in the list and
    // the counts add up. After 0.4 s the hat still ignores hits, after 0.6 s it has passed its
    // delay of 0.5 s.
    at.OnUpdate(0.4f);
    HitBeside(test, {1, 1}, Match);
    EXPECT_EQ(launched(), 1);
    at.OnUpdate(0.2f);
    EXPECT_TRUE(at.GetSlotComponent<MagicHatBomb>());
    at.OnDestroySlot(Hit(Bomb));
    EXPECT_EQ(launched(), 2);
    EXPECT_FALSE(at.GetSlotComponent<MagicHatBomb>());
}

TEST(MagicHatBomb, IsReadyAgainOnceALaterMoveHasSettled) {
    for (ChipType type : {ChipType::MagicHatBomb, ChipType::MagicHatRocket}) {
        TestBoard test("R G R\n"
                       "G . G\n"
                       "R G R");
        // A delay this long cannot run out here, as no time passes. Just the newer settled move
        // can make the hat ready again.
        Match3Settings::Instance().magicHatSettingsBomb.delayUp = 100;
        test.game.CreateMagicHatBomb(test.At(1, 1), {.chipType = type});
        const auto* hat = test.At(1, 1).GetSlotComponent<MagicHatBomb>();
        for (int move = 0; move < 5; move++) { // and never runs out
            test.board.lastSettledMove = move;
            EXPECT_TRUE(hat->IsUp());
            test.At(1, 1).OnDestroySlot(Hit(Bomb));
            EXPECT_FALSE(hat->IsUp());
            EXPECT_EQ(Count<AnimateCarryPiece>(test), move + 1);
        }
    }
}

TEST(GrowingElement, SendsThreeFlowersAtTheThirdHit) {
    struct Case {
        const char* board;
        ItemColor color;
        int flowers;
    };
    // The question mark is the growing element's cell, emptied before the text is parsed. Fewer
    // flowers leave when the board has fewer places for them, down to none on the last one.
    for (const Case& each : {Case{"R G b R\n? R u G", ItemColor::Unknown, 3},
                             {"R G b\n? R u", ItemColor::Purple, 3},
                             {"R b .\n? b u", ItemColor::Unknown, 2},
                             {"b b b\n? b u", ItemColor::Unknown, 0}}) {
        SCOPED_TRACE(each.board);
        std::string text = each.board;
        text[text.find('?')] = '.';
        EffectBoard test(text);
        test.game.CreateGrowingElement(test.At(0, 0), {.itemColor = each.color});
        // Taps and a bomb next to the element do not count. The match beside it, the bomb on it
        // and the second match are the three hits that do.
        for (int tap = 0; tap < 3; tap++) test.At(0, 0).OnDestroySlot(Hit(Tap));
        HitBeside(test, {0, 0}, Bomb);
        HitBeside(test, {0, 0}, Match);
        test.At(0, 0).OnDestroySlot(Hit(Bomb));
        EXPECT_EQ(test.board.actionManager.ActionCount(), 0);
        HitBeside(test, {0, 0}, Match);
        EXPECT_EQ(test.board.actionManager.ActionCount(), each.flowers);
        // The level starts over even if no flower found a place.
        EXPECT_EQ(test.At(0, 0).GetSlotComponent<GrowingElementChip>()->currentLevel, 0);

        EXPECT_LT(test.RunToEnd(), 10);
        int flowers = 0;
        for (const Slot* slot : test.board.slots) {
            const Chip* chip = slot->GetSlotComponent<Chip>();
            if (!chip || !chip->hasGrowingElement) continue;
            // Counts pieces, not flowers, so two flowers landing on the same piece would make the
            // total too low.
            flowers++;
            EXPECT_EQ(chip->chipType, ChipType::Chip);
            if (each.color != ItemColor::Unknown) EXPECT_EQ(chip->itemColor, each.color);
        }
        EXPECT_EQ(flowers, each.flowers);
    }
}

TEST(GrowingElement, AFlowerThatFindsNoPlaceHoldsNothingUp) {
    EffectBoard test(". R");
    test.game.CreateGrowingElement(test.At(0, 0), {});
    for (int hit = 0; hit < 3; hit++) test.At(0, 0).OnDestroySlot(Hit(Match));
    EXPECT_EQ(test.board.actionManager.ActionCount(), 1);
    // Covers the only piece while the flower is on its way to it. The flower must give up within
    // the time limit, or its action would keep the board busy.
    test.game.AddBoxToSlot(test.At(1, 0), {.boxLevel = 1});
    EXPECT_LT(test.RunToEnd(), 10);
    EXPECT_FALSE(test.ChipAt(1, 0)->hasGrowingElement);
}

TEST(GrowingElement, AFlowerForACertainPieceSparesItUnlessForced) {
    struct Case {
        bool isForced, isStillThere;
        const char* after;
    };
    // Unforced, the green piece keeps its color and gets the flower. Forced, it turns blue. If it
    // has gone in the meantime, a blue piece is made in its cell.
    for (const Case& each : {Case{false, true, "R G\n"}, {true, true, "R B\n"}, {false, false, "R B\n"}}) {
        EffectBoard test("R G");
        test.Start<AnimateGrowingElementOnChip>(
            AnimateGrowingElementOnChip::InitArguments{.game = &test.game,
                                                       .itemColor = ItemColor::Blue,
                                                       .chipToConnectTo = test.ChipAt(1, 0),
                                                       .destinationSlot = &test.At(1, 0),
                                                       .forceConvertChip = each.isForced});
        EXPECT_TRUE(test.At(1, 0).IsDestroySuspended()); // from the start
        // Removed after the start, so the action has to notice on arrival that the piece it was
        // given is no longer in play.
        if (!each.isStillThere) test.ChipAt(1, 0)->RemoveFromGame();
        test.RunToEnd();
        EXPECT_EQ(BoardText(test.game), each.after);
        EXPECT_TRUE(test.ChipAt(1, 0)->hasGrowingElement);
    }
}

// Matched, made into a rocket, or replaced by a disco ball's bomb.
TEST(GrowingElement, AFlowerCountsHoweverItsPieceGoes) {
    // The swap completes three red pieces, then four in a row, and in the last board joins a disco
    // ball with a bomb while red is the commonest color. The flower sits on the red piece at (0,
    // 1) and must count exactly once: 3 - 1 = 2.
    for (const char* text : {"R R G B\nP P R P", "R R G R\nP P R P", "R R d R\nB P b G"}) {
        PlayedBoard test(text, {10, {{.chipType = ChipType::GrowingElementPiece, .collectCount = 3}}});
        test.ChipAt(0, 1)->AttachGrowingElement({});
        ASSERT_TRUE(test.Swap({2, 1}, {2, 0}, true));
        test.Frames(600);
        EXPECT_EQ(test.game.goals.goals[0]->RemainingCount(), 2) << text;
    }
}

} // namespace
} // namespace ZVMatch3
