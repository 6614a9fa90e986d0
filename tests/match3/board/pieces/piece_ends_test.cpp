/*
 * Destroys cells and checks what the piece in them turns into. A hit goes to a cell with a shared
 * set of parameters; the piece answers by starting an action, by staying, or by writing back into
 * the parameters. Most tests then count the running actions by type and read the board as text,
 * without letting time pass. They cover power-ups, pickups, plain pieces with their goals and
 * coins, falling elements, and covers that take the hit first.
 */
#include <gmock/gmock.h>

#include "match3/board/actions/destroy_actions.h"
#include "match3/board/interfaces/board_listeners.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/board_text.h"
#include "match3/effect_board.h"
#include "match3/mechanics/collect_coin_action.h"
#include "match3/mechanics/collect_goal_action.h"
#include "match3/mechanics/disco_ball_actions.h"
#include "match3/mechanics/explosion_action.h"
#include "match3/mechanics/rocket_actions.h"

// What a piece does when its cell is destroyed: which action takes over, and what it leaves behind.

namespace ZVMatch3 {
namespace {

// Removals take their time here, so that they can be seen.
struct PieceEndsBoard : TestBoard {
    explicit PieceEndsBoard(std::string_view text) : TestBoard(text) {
        Match3Settings& settings = Match3Settings::Instance();
        settings.destroyActionSettings.duration = settings.destroyChipActionExplosionSettings.duration =
            settings.destroyFromGravityAction.duration = 1;
    }
};

template <class Action>
int Count(TestBoard& test) {
    // Actions derived from the given type count as well, as the cast accepts them.
    int count = 0;
    for (const auto& action : test.board.actionManager.Actions())
        count += dynamic_cast<const Action*>(action.get()) != nullptr;
    return count;
}

// Makes a new shared object for each call. A test that keeps the pointer can read what the piece
// wrote into it.
SharedDestroyParams Hit(SlotDestroyParams params = {}) { return std::make_shared<SlotDestroyParams>(params); }
SharedDestroyParams HitBy(ChipType bombType) { return Hit({.isHitByBomb = true, .bombType = bombType}); }

TEST(PieceEnds, CrossingRocketsFireAcrossEachOther) {
    // A rocket turns only if it is hit by one of its own direction, which would otherwise clear
    // the same line twice. The bomb case shows that other hits leave it as it is.
    for (auto [hitBy, becomes] : {std::pair{ChipType::HorizontalRocket, ChipType::VerticalRocket},
                                  {ChipType::VerticalRocket, ChipType::HorizontalRocket},
                                  {ChipType::Bomb, ChipType::HorizontalRocket}}) {
        PieceEndsBoard test(hitBy == ChipType::VerticalRocket ? "v" : "h");
        // Taken before the hit, because the cell is empty afterwards.
        Chip* rocket = test.ChipAt(0, 0);
        test.At(0, 0).OnDestroySlot(HitBy(hitBy));
        EXPECT_EQ(rocket->chipType, becomes);
        EXPECT_EQ(Count<FlyLineRocketAction>(test), 1);
        EXPECT_EQ(BoardText(test.game), ".\n");
    }
}

TEST(PieceEnds, APowerupThatIsHitWaitsIfTheTuningSaysSo) {
    struct Case {
        SlotDestroyParams params;
        bool waitsByTuning, isWaiting;
    };
    // The tuning matters for a hit by a rocket: the same hit waits with it and explodes at once
    // without it. A disco ball or a swap sets the bomb off at once even with the tuning on, and a
    // delay in the parameters makes it wait even with the tuning off.
    for (const Case& each : {Case{{.isHitByBomb = true, .bombType = ChipType::HorizontalRocket}, true, true},
                             {{.isHitByBomb = true, .bombType = ChipType::HorizontalRocket}, false, false},
                             {{.isHitByBomb = true, .bombType = ChipType::DiscoBall}, true, false},
                             {{.isFromSwap = true}, true, false},
                             {{.activationDelay = 0.5f}, false, true}}) {
        PieceEndsBoard test("b");
        Match3Settings::Instance().generalSettings.waitIfRocketHitsPowerup = each.waitsByTuning;
        test.At(0, 0).OnDestroySlot(Hit(each.params));
        // Exactly one of the two actions may run, either the wait or the explosion.
        EXPECT_EQ(Count<DestroyAfterAction>(test), each.isWaiting);
        EXPECT_EQ(Count<ExplosionAction>(test), !each.isWaiting);
        // Only the swap counts as a match of the current move.
        EXPECT_EQ(test.board.CurrentMoveMatches(), each.params.isFromSwap);
    }
}

TEST(PieceEnds, APowerupThatHasFiredIsSeenNoLonger) {
    for (const char* powerup : {"h", "v", "b", "d", "m"}) {
        EffectBoard test(powerup);
        const Chip* chip = test.ChipAt(0, 0);
        test.At(0, 0).OnDestroySlot(Hit());
        // Here the effects do run to their end, since the piece is only checked once its power-up
        // has finished.
        test.RunToEnd();
        EXPECT_TRUE(chip->isRemovedFromGame) << powerup;
    }
}

TEST(PieceEnds, APickupLosesALayerWithEachHit) {
    PieceEndsBoard test("k");
    // Level 1 takes two hits. The first takes the layer and leaves the piece in its cell, the
    // second removes it.
    test.ChipAt(0, 0)->itemLevel = 1;
    auto params = HitBy(ChipType::HorizontalRocket);
    auto resolution = test.ChipAt(0, 0)->OnDestroySlotComponent(params);
    // The parameters are shared with whoever sent the hit, so this flag is how the piece tells a
    // rocket to stop.
    EXPECT_TRUE(resolution.isDestroyed && resolution.stopPropagation && params->isRocketStopped);
    EXPECT_EQ(BoardText(test.game), "k\n");
    EXPECT_TRUE(test.ChipAt(0, 0)->OnDestroySlotComponent(params).stopPropagation);
    EXPECT_EQ(BoardText(test.game), ".\n");
    EXPECT_EQ(Count<DestroyFromGravityAction>(test), 1); // nobody wants it
}

TEST(PieceEnds, APickupBreaksFromAMatchBesideIt) {
    PieceEndsBoard test("u R");
    Slot& slot = test.At(0, 0);
    // The call goes to the cell that stays, with the destroyed neighbour as its argument. The same
    // call with a plain hit, at the end, breaks the pickup.
    slot.OnDestroyNeighbourSlot(test.At(1, 0), HitBy(ChipType::Bomb));
    EXPECT_EQ(BoardText(test.game), "u R\n"); // power-ups spare it
    test.At(1, 0).OnDestroyNeighbourSlot(slot, Hit());
    EXPECT_EQ(BoardText(test.game), "u R\n"); // no match ever breaks a plain one beside it
    slot.OnDestroyNeighbourSlot(test.At(1, 0), Hit());
    EXPECT_EQ(BoardText(test.game), ". R\n");
}

TEST(PieceEnds, APlainOneGoesWhereItIsWanted) {
    enum class To { Nowhere, Goal, Monster, Powerup, AwayFromABomb };
    struct Case {
        bool hasGoal, hasMonster, hasFlower;
        SlotDestroyParams params;
        To to;
    };
    // A monster that wants the colour goes before the goal, but a piece with a growing element
    // goes to the goal all the same. If the match is making a power-up, the piece is kept for that
    // animation instead, even though a goal wants it.
    for (const Case& each :
         {Case{false, false, false, {}, To::Nowhere},
          {false, false, false, {.isHitByBomb = true, .isExplosion = true}, To::AwayFromABomb},
          {true, false, false, {}, To::Goal},
          {true, true, false, {}, To::Monster},
          {true, true, true, {}, To::Goal},
          {true, false, false, {.isCreatingPowerupFromThisMatch = true}, To::Powerup}}) {
        PieceEndsBoard test("R");
        LevelDefinition level;
        if (each.hasGoal)
            level.goals.goals.push_back(
                {.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = 5});
        test.game.goals.Init(level, test.game);
        auto& monsters = test.board.monsterElements.pieces;
        if (each.hasMonster) {
            monsters.push_back(std::make_unique<MonsterElements::MonsterElementPieces>());
            monsters.back()->element.itemColor = ItemColor::Red;
            monsters.back()->element.numberToCollect = 5;
        }
        Chip* chip = test.ChipAt(0, 0);
        if (each.hasFlower) chip->AttachGrowingElement({});
        auto params = Hit(each.params);
        test.At(0, 0).OnDestroySlot(params);
        EXPECT_EQ(Count<DestroyChipAction>(test), each.to == To::Nowhere);
        EXPECT_EQ(Count<DestroyChipActionExplosion>(test), each.to == To::AwayFromABomb);
        // Goal and monster share this action, so the monster's own count below has to tell them
        // apart.
        EXPECT_EQ(Count<CollectGoalAction>(test), each.to == To::Goal || each.to == To::Monster);
        if (each.hasMonster) EXPECT_EQ(monsters.back()->collectedAnimationsStarted, each.to == To::Monster);
        // No action is started for this one: the piece is handed over in the parameters.
        EXPECT_EQ(params->chipsAvailableForPowerupCreateAnimation.size(), each.to == To::Powerup ? 1u : 0u);
        EXPECT_EQ(BoardText(test.game), ".\n");
    }
}

TEST(PieceEnds, LetsGoItsCoins) {
    PieceEndsBoard test("R");
    test.ChipAt(0, 0)->carriesCoins = 3;
    test.At(0, 0).OnDestroySlot(Hit());
    // One action for each coin, not one for all three.
    EXPECT_EQ(Count<CollectCoinAction>(test), 3);
}

TEST(PieceEnds, AFallingElementLeavesAtExitsOnly) {
    PieceEndsBoard test("f");
    ExtraFallingElements elements;
    test.game.extraFallingChips.Init(elements);
    // Neither the hit nor an update moves it while its cell is no exit. Once the cell is one, the
    // next update collects it, with no hit needed.
    test.At(0, 0).OnDestroySlot(HitBy(ChipType::Bomb));
    test.At(0, 0).OnUpdate(0.1f);
    EXPECT_EQ(BoardText(test.game), "f\n");
    test.At(0, 0).isExitForFallingChip = true;
    test.At(0, 0).OnUpdate(0.1f);
    EXPECT_EQ(BoardText(test.game), ".\n");
    EXPECT_EQ(Count<CollectGoalAction>(test), 1);
    EXPECT_EQ(test.game.extraFallingChips.pickedUpList.size(), 1u);
}

// Lasts for one hit: it removes itself and stops the hit from going on to the piece below.
struct Shield : SlotComponent {
    Shield() : SlotComponent(ComponentKind::Other, 100, {.isBlockingChip = true}) {}
    SlotDestroyResolution OnDestroySlotComponent(const SharedDestroyParams&) override {
        RemoveFromGame();
        return {
            .isDestroyed = true, .stopPropagation = true, .isNeigbourDestroySuspendedForThisChipOnly = true};
    }
};

TEST(PieceEnds, ACoverKeepsTheHitFromWhatLiesBelow) {
    PieceEndsBoard test("R");
    Slot& slot = test.At(0, 0);
    slot.AddComponent(test.board.New<Shield>());
    int heard = 0;
    // Counts the hits that reach the piece itself, so it must stay at 0 while the shield takes
    // them.
    BoardListeners::Instance().chipHit = [&](const Chip&) { heard++; };
    auto params = Hit();
    {
        // The lock ends with this block. Until then a hit changes nothing, and the shield is still
        // among the three components.
        Lock lock({.isDestroySuspended = true});
        lock.LockSlot(&slot);
        slot.OnDestroySlot(params);
        EXPECT_EQ(slot.Components().size(), 3u);
    }
    // The first hit that gets through takes the shield alone, and the parameters note that this
    // cell's neighbours are spared. The second hit finds no cover and removes the piece.
    slot.OnDestroySlot(params);
    EXPECT_EQ(BoardText(test.game), "R\n");
    EXPECT_TRUE(params->IsNeigborDestraySuspended(&slot));
    EXPECT_EQ(heard, 0);
    slot.OnDestroySlot(params);
    EXPECT_EQ(BoardText(test.game), ".\n");
    EXPECT_EQ(heard, 1) << "quests count it";
}

} // namespace
} // namespace ZVMatch3
