/*
 * Checks the basic parts of the board one at a time, mostly on boards of a few cells and without
 * playing. Cells answer questions such as whether gravity may act by asking their locks and the
 * components lying in them, so the tests add, change and remove these and ask again. Actions hold
 * cells through locks of their own, which ties the end of an action to the release of its cells.
 * The rest covers light, directions of gravity, positions, random draws, counters and bolts handed
 * on.
 */
#include <gmock/gmock.h>

#include "match3/board_text.h"
#include "match3/mechanics/light_slot_component.h"
#include "match3/mechanics/wall_blocker.h"

namespace ZVMatch3 {
namespace {

using testing::ElementsAre;

// Writes down the time of each update before it calls the test's function, so an update in which
// the action ends itself is recorded too.
struct TestAction : BoardAction {
    std::function<void(TestAction&, float)> onUpdate;
    std::vector<float> times;

    void OnUpdate(float deltaTime) override {
        times.push_back(deltaTime);
        if (onUpdate) onUpdate(*this, deltaTime);
    }
};

TEST(ActionManager, OneThatEndsAtOnceIsNeverSeenAndLetsGo) {
    TestBoard test("R G");
    auto action = std::make_shared<TestAction>();
    action->lockContainer.NewLock({.isSlotGravitySuspended = true})->LockSlot(&test.At(0, 0));
    EXPECT_TRUE(test.At(0, 0).IsSlotGravitySuspended());
    action->onUpdate = [](TestAction& me, float) { me.isAlive = false; };

    // Adding runs a first update at once. The action ends in it, so it is gone, with its lock
    // released, before the manager has been updated at all.
    test.board.actionManager.AddAction(action);

    EXPECT_EQ(test.board.actionManager.ActionCount(), 0);
    EXPECT_EQ(test.At(0, 0).LockCount(), 0);
    EXPECT_FALSE(test.At(0, 0).IsSlotGravitySuspended());
}

TEST(ActionManager, OneAddedDuringAnUpdateTakesPartInIt) {
    ActionManager manager;
    auto first = std::make_shared<TestAction>(), second = std::make_shared<TestAction>();
    first->onUpdate = [&](TestAction& me, float deltaTime) {
        // Adding an action updates it with a time of 0. That call is passed over, so that the
        // second action is added in the middle of the real update.
        if (deltaTime == 0) return;
        manager.AddAction(second);
        me.isAlive = false;
    };
    manager.AddAction(first);
    manager.OnUpdate(0.5f);

    // First the 0 from being added, then the 0.5 of the update that was already under way.
    EXPECT_THAT(second->times, ElementsAre(0, 0.5f));
    EXPECT_EQ(manager.ActionCount(), 1);
}

TEST(Lock, HoldsACellOnceAndCanBePutBack) {
    TestBoard test("R G B");
    LockContainer locks;
    Lock* lock = locks.NewLock();
    lock->SuspendAll();
    EXPECT_FALSE(lock->isAboutToBeDestroyed);
    // The same cell twice counts as one lock, and a null is passed over.
    lock->LockSlots({&test.At(0, 0), &test.At(1, 0), &test.At(0, 0), nullptr});
    EXPECT_EQ(test.At(0, 0).LockCount(), 1);

    locks.UnlockAllAndSaveToTemporaryList();
    EXPECT_FALSE(test.At(1, 0).IsDestroySuspended());
    // The cells released above were remembered, so the same lock holds them again without being
    // told which they were.
    locks.LockTemporaryListAndClear();
    EXPECT_TRUE(test.At(1, 0).IsDestroySuspended());
    lock->Unlock(&test.At(1, 0));
    EXPECT_FALSE(test.At(1, 0).IsDestroySuspended());
    EXPECT_THAT(lock->connectedSlots, ElementsAre(&test.At(0, 0)));
    lock->UnlockAll();
    EXPECT_TRUE(lock->connectedSlots.empty());
}

TEST(Lock, NoneOutlivesWhatItPointsAt) {
    // Declared outside the block so that both locks outlive the board: its cells and pieces have
    // to drop out of them as they go, or the locks would point at nothing when they end.
    Lock outlivesTheBoard({.isSlotSwipeSuspended = true});
    SlotComponentLock pieceLock;
    pieceLock.isDestroySuspended = true;
    {
        TestBoard test("R G");
        outlivesTheBoard.LockSlot(&test.At(0, 0));
        test.ChipAt(1, 0)->AddLock(&pieceLock);
        {
            SetLock setLock;
            setLock.slots = {&test.At(1, 0)};
            setLock.isSwapingSuspended = true;
            test.At(0, 0).AddSetLock(&setLock);
            // A set lock leaves swaps between its own cells open: (1,0) is in the set, while (0,0)
            // isn't and is refused.
            EXPECT_FALSE(test.At(0, 0).IsSlotSwipingSuspendedForSlot(&test.At(1, 0)));
            EXPECT_TRUE(test.At(0, 0).IsSlotSwipingSuspendedForSlot(&test.At(0, 0)));
        }
        // Here the lock went first, and the cell has to have forgotten it.
        EXPECT_FALSE(test.At(0, 0).IsSlotSwipingSuspendedForSlot(&test.At(0, 0)));
    }
    EXPECT_TRUE(outlivesTheBoard.connectedSlots.empty());
}

struct Cover : SlotComponent {
    Cover(int sortingOrder, const SlotAnswers& answers)
        : SlotComponent(ComponentKind::Other, sortingOrder, answers) {}
};

TEST(Slot, AnswersForAllThatLiesInIt) {
    TestBoard test("R G");
    Slot& slot = test.At(0, 0);
    Chip* chip = test.ChipAt(0, 0);
    auto* high = test.board.New<Cover>(100, SlotAnswers{.isSlotSwapSuspended = true});
    auto* low = test.board.New<Cover>(5, SlotAnswers{});
    auto* later = test.board.New<Cover>(10, SlotAnswers{});
    for (SlotComponent* component : {low, later, high}) slot.AddComponent(component);
    SlotComponent* light = slot.Light();
    // Sorted by descending order and not by when they came: 100, the piece, 10, 5, with the light
    // at the bottom.
    EXPECT_THAT(slot.Components(), ElementsAre(high, chip, later, low, light));

    EXPECT_TRUE(slot.IsSlotSwapSuspended());
    high->RemoveFromSlot();
    // The answer was that of the component alone, so it leaves the cell together with it.
    EXPECT_FALSE(slot.IsSlotSwapSuspended());
    EXPECT_EQ(high->lastConnectedSlot, &slot);

    // Changed while it already lies in the cell, and the cell's answer follows at once.
    low->SetAnswers({.isSlotGravitySuspended = true});
    EXPECT_TRUE(slot.IsSlotGravitySuspended());
    EXPECT_TRUE(slot.IsBlockForGravity());

    // A piece on its way holds its cell, but gravity below counts on its moving on.
    Slot& other = test.At(1, 0);
    test.ChipAt(1, 0)->SetAnswers({.isSlotGravitySuspended = true});
    EXPECT_TRUE(other.IsSlotGravitySuspended());
    EXPECT_FALSE(other.IsBlockForGravity());

    // Pieces change places even though one of them suspends gravity; that answer moves with it.
    Slot::SwitchChips(&slot, &other, false);
    EXPECT_EQ(BoardText(test.game), "G R\n");
    test.ChipAt(0, 0)->RemoveFromGame();
    EXPECT_EQ(slot.GetSlotComponent<Chip>(), nullptr);
}

TEST(SlotComponent, StaysInTheGameWhileLocked) {
    TestBoard test("R");
    SlotComponentLock lock;
    lock.isRemoveFromGameDestroySuspended = true;
    Chip* chip = test.ChipAt(0, 0);
    chip->AddLock(&lock);
    // Set up before the removal, since the error it looks for is logged during that call.
    engine::LogCapture log;
    chip->RemoveFromGame();
    EXPECT_TRUE(log.Has("REMOVING FROM GAME SOMETHING THAT IS LOCKED!"));
    EXPECT_TRUE(chip->isRemovedFromGame);
}

TEST(WallBlocker, ClosesItsSideAlsoForDiagonalSteps) {
    TestBoard test("R G");
    test.At(0, 0).AddComponent(test.board.New<WallBlocker>(IntVector2::right));
    // The wall on the right closes each step with x = 1, straight or diagonal; steps to the left,
    // up and down stay open.
    for (IntVector2 d : {IntVector2{1, 0}, {1, 1}, {1, -1}}) EXPECT_TRUE(test.At(0, 0).IsBlockingPath(d));
    for (IntVector2 d : {IntVector2{-1, 0}, {0, 1}, {0, -1}}) EXPECT_FALSE(test.At(0, 0).IsBlockingPath(d));
}

TEST(LightSlotComponent, AddsLightsUpToItsLimitAndLetsThemFade) {
    TestBoard test("R");
    LightSlotComponent& light = *test.At(0, 0).Light();
    light.AddLightWithDuration(1.5f, 1);
    // Brightness is half the intensity, so 1.5 gives 0.75. A second light makes 3 in sum, which is
    // cut off at 2 and so gives 1.
    EXPECT_FLOAT_EQ(light.Brightness(), 0.75f);
    light.AddLightWithDuration(1.5f, 1);
    EXPECT_FLOAT_EQ(light.Brightness(), 1);
    light.OnUpdate(1);
    EXPECT_FLOAT_EQ(light.Brightness(), 0);

    light.AddIntensityChange(IntensityChange().IntensityRange(2, 2).Delay(0.2f).Duration(1));
    EXPECT_FLOAT_EQ(light.Brightness(), 0);
    // After 0.3 s the delay of 0.2 is over and the change is 0.1 s into its duration. Its range
    // runs from 2 to 2, so it is at full strength throughout.
    light.OnUpdate(0.3f);
    EXPECT_FLOAT_EQ(light.Brightness(), 1);

    LightSlotComponent::PermanentLight lamp;
    lamp.currentIntensity = 0.5f;
    // Long enough for the change above to run out, so that only the lamp is measured.
    light.OnUpdate(2);
    light.AddLight(lamp);
    // Adding the same lamp again has no effect: 0.5 gives 0.25 and not 0.5, and removing it once
    // is enough.
    light.AddLight(lamp);
    EXPECT_FLOAT_EQ(light.Brightness(), 0.25f);
    light.RemoveLight(lamp);
    EXPECT_FLOAT_EQ(light.Brightness(), 0);
}

TEST(Gravity, DerivesItsStepsFromItsFlags) {
    Gravity none, down{.down = true}, sideways{.left = true};
    EXPECT_TRUE(none.ForceDirections().empty() && none.OrthoDirections().empty() &&
                none.SandflowDirections().empty());
    EXPECT_THAT(down.OrthoDirections(), ElementsAre(IntVector2{1, 0}, IntVector2{-1, 0}));
    // Each step is the pull plus one sideways step: (0,-1) with (-1,0) gives (-1,-1). The order of
    // the two is fixed as well.
    EXPECT_EQ(down.SandflowDirections()[0].offset, (IntVector2{-1, -1}));
    EXPECT_EQ(down.SandflowDirections()[1].offset, (IntVector2{1, -1}));
    EXPECT_EQ(sideways.SandflowDirections()[0].offset, (IntVector2{-1, 1}));
    EXPECT_EQ(sideways.SandflowDirections()[1].offset, (IntVector2{-1, -1}));
}

TEST(Gravity, JumpsOverHolesButNeverToTheNextCell) {
    TestBoard test("R\n#\n#\nG\nB\nY");
    Gravity down{.down = true};
    // The two holes at y = 4 and 3 are skipped and the cells beyond them come nearest first, even
    // though pieces lie in them.
    EXPECT_THAT(down.FindSlotsToWhichCanJumpTo({0, 5}, test.game),
                ElementsAre(&test.At(0, 2), &test.At(0, 1), &test.At(0, 0)));
    EXPECT_TRUE(down.FindSlotsToWhichCanJumpTo({0, 0}, test.game).empty());
}

TEST(Match3Board, KnowsWhatLiesOutside) {
    Match3Board board;
    board.Init({9, 9});
    EXPECT_EQ(board.DistanceOutsideBoard({-2, 3}), 2);
    // The larger of the two distances and not their sum: the last cell is 8, so x is 2 outside and
    // y is 4.
    EXPECT_EQ(board.DistanceOutsideBoard({10, 12}), 4);
    EXPECT_EQ(board.DistanceOutsideBoard({8, 0}), 0);
    EXPECT_EQ(board.GetSlot({9, 0}), nullptr);
    EXPECT_EQ(board.PositionFromIndex(board.Index({3, 4})), (IntVector2{3, 4}));
}

TEST(Match3Board, DrawsPiecesByTheirWeights) {
    engine::App app;
    Match3Board board;
    // Without colours set on the board, the draw stays within the first five.
    for (int i = 0; i < 50; i++) EXPECT_LT(int(board.RandomColor()), 5);

    GeneratorSlotSettings settings{.weight = 100, .hasIce = true, .iceLevel = 2};
    EXPECT_EQ(board.RandomChip(&settings).chipType, ChipType::Unknown); // nothing to choose from
    settings.chipSettings = {{ChipType::Bomb, ItemColor::Red, 0}, {ChipType::BunnyChip, ItemColor::Red, 1}};
    int bunnies = 0;
    for (int i = 0; i < 100; i++) {
        ChipCreateParams drawn = board.RandomChip(&settings);
        bunnies += drawn.chipType == ChipType::BunnyChip;
        // Ice comes from the settings as a whole, so a drawn piece gets it whichever entry was
        // chosen.
        EXPECT_EQ(drawn.iceLevel, 2);
    }
    EXPECT_GE(bunnies, 99); // the other only if nothing at all is drawn

    // Used when no settings are passed in, and the colours to draw are then limited to those named
    // here.
    board.generationSettings.chipSettings = {{ChipType::MonsterChip, ItemColor::Blue, 3}};
    EXPECT_EQ(board.RandomChip().chipType, ChipType::MonsterChip);
    EXPECT_EQ(board.RandomColor(), ItemColor::Blue);
}

TEST(Match3Board, CountsTheMatchesOfAMove) {
    Match3Board board;
    board.userMovesCount = 3;
    board.AddMatch();
    board.AddMatch();
    EXPECT_EQ(board.CurrentMoveMatches(), 2);
    // The count belongs to one move: once the number of moves changes, the next match starts again
    // at 1.
    board.userMovesCount = 4;
    board.AddMatch();
    EXPECT_EQ(board.CurrentMoveMatches(), 1);

    board.matchCounter.OnUserMadeMove();
    board.matchCounter.OnMatch();
    // The event is kept until 15 has passed since it: it is still there after 14 and gone with 1
    // more.
    board.matchCounter.Update(14);
    EXPECT_EQ(board.matchCounter.eventCount, 1);
    board.matchCounter.Update(1);
    EXPECT_EQ(board.matchCounter.eventCount, 0);
}

TEST(InputAffectorExport, GivesEachBoltAwayOnce) {
    struct Bolt : engine::Object, LightingBolt {
        bool isRemoved = false;
        void RemoveFromGame() override { isRemoved = true; }
    } taken, left;
    // Declared after the bolts, which lie on the stack and so outlive the list that refers to
    // them.
    engine::App app;
    taken.isSlotPositionsSet = left.isSlotPositionsSet = true;
    taken.endSlotPosition = {1, 0};
    left.endSlotPosition = {2, 0};
    InputAffectorExport exported;
    exported.affectorExports.push_back({nullptr, {&taken, &left}});
    EXPECT_EQ(exported.GetLigtingBoltForSlots({0, 0}, {1, 0}).Get(), &taken);
    // The same cells again find nothing, since the only bolt that ends at (1,0) has been given
    // away.
    EXPECT_FALSE(exported.GetLigtingBoltForSlots({0, 0}, {1, 0}));
    // Clears away what nobody has asked for; a bolt that was handed out is now in the hands of its
    // taker.
    exported.Clear();
    EXPECT_TRUE(left.isRemoved);
    EXPECT_FALSE(taken.isRemoved);
}

} // namespace
} // namespace ZVMatch3
