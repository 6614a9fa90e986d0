/*
 * Plays out, on small boards and in fixed steps, what a level defines over several cells: pictures
 * collected once nothing covers them, monsters that swallow chips of their colour, and a carrier
 * that falls with its basket. A test fills the level and puts components on cells, calls Build so
 * that the board and its goals read them, then takes turns between hits through Destroy and time
 * through Pass. Checks between the two tell what a hit does at once from what needs steps. The
 * tuning lives in one shared settings object, which the board's constructor writes before a test
 * changes more.
 */
#include <gmock/gmock.h>

#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/basket_blocker.h"
#include "match3/mechanics/moving_element.h"
#include "match3/mechanics/slot_burried_element.h"
#include "match3/mechanics/slot_color_slate.h"
#include "match3/seen_board.h"

// Pictures in the ground, monsters, and what carries baskets.

namespace ZVMatch3 {
namespace {

using Orientation = LevelDefinition::BurriedElement::Orientation;

// A board with goals, whose mechanics of several cells come from its level.
struct MechanicsBoard : SeenBoard {
    static constexpr float Step = 1 / 64.0f; // seconds; adds up without a rest

    // The base reads the text first, as the level takes its size from the board. The game is given
    // the same level object, so what a test writes into it before Build is what the game sees.
    explicit MechanicsBoard(std::string_view text, std::vector<GoalConfig> goals) : SeenBoard(text) {
        level->size = {board.size.x, board.size.y};
        level->goals.goals = std::move(goals);
        game.level = level;
        // Equal ends pin a range to one value.
        Match3Settings::Instance().gravitySettings = {
            .maxVelocity = 20, .gravityRange = {10, 10}, .minVelocityRange = {1, 1}};
        CollectBurriedElementActionSettings& digging =
            Match3Settings::Instance().collectBurriedEelementSettings;
        // A picture swells for 0.25 s and then travels for 0.5 s. These are 16 and 32 whole steps,
        // so a check can stand right at the boundary.
        digging.scaleUpDuration = 0.25f;
        digging.travelDuration = 0.5f;
    }
    // Once the level is drawn.
    void Build() {
        // Needs the pictures and monsters to be in the level already. A goal that names no count
        // starts at the number of pieces, such as 2 for the two pictures of the second test.
        board.burriedElements.Init(game, *level);
        board.monsterElements.Init(game, *level);
        game.goals.Init(*level, game);
        ConnectGravity();
    }
    // What the game does in its steps.
    void Pass(float seconds) {
        // Rounds up to whole steps: 0.1 s makes 7 of them, or 0.109 s, and 0.7 s makes 45. As 1/64
        // is exact in binary, no rounding error adds or drops a step.
        for (float time = 0; time < seconds; time += Step) {
            board.currentTime += Step;
            board.currentFrameIndex++;
            board.actionManager.OnUpdate(Step);
            for (Slot* slot : board.sortedSlotsUpdateList) slot->OnUpdate(Step);
            board.burriedElements.Update(Step);
        }
    }
    // The default params are made anew for each call, so separate hits share nothing. A test that
    // passes its own makes several hits one destruction.
    void Destroy(int x, int y, const SharedDestroyParams& params = std::make_shared<SlotDestroyParams>()) {
        At(x, y).OnDestroySlot(params);
    }
    int Collected(ChipType type, ItemColor color = ItemColor::Unknown) {
        return game.goals.GetChipTypeCounter({type, color}).count;
    }
    int ActionCount() const { return board.actionManager.ActionCount(); }

    std::shared_ptr<LevelDefinition> level = std::make_shared<LevelDefinition>();
};

// Holds a picture back while its blockerLevel is above zero; at 0 it still lies in its cell but
// blocks no more.
struct Cover : SlotComponent {
    explicit Cover(int level)
        : SlotComponent(ComponentKind::Other, 100,
                        {.isBlockingBurriedElement = true, .isMovingWithConveyor = true}) {
        blockerLevel = level;
    }
};

// ---- pictures in the ground

TEST(BurriedElements, ComeOutWhenTheirLastSlateBreaks) {
    MechanicsBoard test(". . .\n. . .\n. . .\n. . .\n. . .\n. . .", {{.chipType = ChipType::BurriedElement}});
    // The top left cell, then width and height counted downwards: {1, 5} with {2, 3} covers x 1 to
    // 2 and y 5 down to 3, the six cells that get slates.
    test.level->burriedElements.elements = {{{1, 5}, {2, 3}, Orientation::Vertical}};
    for (int x = 1; x <= 2; x++)
        for (int y = 3; y <= 5; y++) test.At(x, y).AddComponent(test.board.New<SlotColorSlate>(2));
    test.Build();
    const auto& elements = test.board.burriedElements;
    const GoalBase& goal = *test.game.goals.goals[0];
    EXPECT_EQ(goal.CountAtStart(), 1);
    // Six slates of level 2 take 12 hits.
    for (int hit = 1; hit <= 12; hit++) {
        ASSERT_TRUE(elements.ContainsPosition({2, 3})) << hit;
        EXPECT_EQ(test.ActionCount(), 0);
        // The two remainders pass through all six cells before they repeat, so hits 1 to 6 reach
        // each cell once and hits 7 to 12 once more. The last is (1, 3), whose gravity is checked
        // below.
        test.Destroy(1 + hit % 2, 3 + hit % 3);
        // No step follows the last hit, so the next checks see what the hit did by itself.
        if (hit < 12) test.Pass(test.Step);
    }
    EXPECT_FALSE(elements.ContainsPosition({2, 3})) << "in the same destruction";
    EXPECT_TRUE(test.At(1, 3).IsSlotGravitySuspended());
    test.Pass(test.Step);
    EXPECT_FALSE(test.At(1, 3).IsSlotGravitySuspended());
    // With the step before, this makes 46 steps or 0.72 s, just short of the 0.75 s of swelling
    // and travel. The 7 steps after it reach 0.83 s.
    test.Pass(0.7f);
    EXPECT_FALSE(goal.IsComplete()) << "it is on its way";
    test.Pass(0.1f);
    EXPECT_TRUE(goal.IsComplete());
    test.Pass(test.game.Settings().collectBurriedEelementSettings.additionalParticlesDuration);
    EXPECT_EQ(test.ActionCount(), 0);
}

TEST(BurriedElements, WaitForWhateverCoversThem) {
    MechanicsBoard test(". . .", {{.chipType = ChipType::BurriedElement}});
    test.level->burriedElements.elements = {{{0, 0}, {2, 1}, Orientation::Vertical},
                                            {{2, 0}, {3, 3}, Orientation::Vertical}}; // beyond the board
    Cover* cover = test.board.New<Cover>(1);
    test.At(1, 0).AddComponent(cover);
    test.Build();
    const ChipTypeDef key{ChipType::BurriedElement};
    // Both cells lie on the same picture, but a hit helps only where there is something to break.
    EXPECT_TRUE(test.At(1, 0).IsCompatibleWithPickupGoal(key));
    EXPECT_FALSE(test.At(0, 0).IsCompatibleWithPickupGoal(key)) << "no cover to break here";
    test.Pass(1);
    EXPECT_EQ(test.Collected(ChipType::BurriedElement), 1) << "nothing covered the second";
    EXPECT_FALSE(test.game.goals.IsNothingLeftToCollect());
    // Nothing is hit here: the picture finds out in its own update that the cover has stopped
    // blocking.
    cover->blockerLevel = 0;
    test.Pass(1);
    EXPECT_EQ(test.Collected(ChipType::BurriedElement), 2);
}

TEST(BurriedElements, OnABeltTheyFillOneCellAndTravel) {
    MechanicsBoard test("R G B", {{.chipType = ChipType::BurriedElement}});
    *test.level = LevelWithBelts({">>."});
    // The belts were written over the level in place, so the game still points to it, but the
    // goals from the constructor are lost and have to be set again.
    test.level->goals.goals = {{.chipType = ChipType::BurriedElement}};
    test.level->burriedElements.elements = {{{1, 0}, {2, 2}, Orientation::Vertical}};
    test.Build();
    // On a belt the picture is a component of the slot, not an entry in the board's list, and
    // takes one cell in spite of its 2 by 2 size.
    EXPECT_FALSE(test.board.burriedElements.ContainsPosition({1, 0}));
    EXPECT_EQ(test.game.goals.goals[0]->CountAtStart(), 1);
    auto* element = test.At(1, 0).GetSlotComponent<SlotBurriedElement>();
    ASSERT_TRUE(element);
    EXPECT_TRUE(element->Answers().isMovingWithConveyor);

    Cover* cover = test.board.New<Cover>(1);
    test.At(1, 0).AddComponent(cover);
    test.Destroy(1, 0);
    EXPECT_EQ(element->slot, &test.At(1, 0));
    cover->RemoveFromGame();
    test.Destroy(1, 0);
    // It leaves the slot in the hit itself, while its way to the goal still needs steps.
    EXPECT_FALSE(element->slot);
    test.Pass(1);
    EXPECT_TRUE(element->isRemovedFromGame);
    EXPECT_TRUE(test.game.goals.IsAllGoalsComplete());
}

struct SeenPicture : engine::Component, BurriedElementView {
    TransformView* Transform() const override { return object->Get<TransformView>().Get(); }
    void RemoveFromGame() override { engine::Destroy(object); }
};

TEST(BurriedElements, ArePushedAwayFromTheHitAndFlyToTheirGoal) {
    struct Screen : engine::Component, BoardScreen {
        std::optional<engine::Vec3> GoalPosition(const GoalBase*) const override { return {{3, 4, 5}}; }
    } screen;
    for (bool useJump : {false, true}) {
        MechanicsBoard test(". . .", {{.chipType = ChipType::BurriedElement}});
        test.game.gameScreen = &screen;
        test.AddPool<SeenPicture, SeenTransform>(PieceType::BurriedBunny);
        auto& settings = Match3Settings::Instance().collectBurriedEelementSettings;
        settings.distance = 0.5f;
        settings.scaleUpScale = settings.scaleUpScalEndRange = 2;
        settings.useJump = useJump;
        settings.jumpDuration = 0.125f;
        settings.jumpScale1 = settings.jumpScale2 = 1.5f;
        test.level->burriedElements.elements = {{{1, 0}, {2, 1}, Orientation::Vertical}};
        test.At(1, 0).AddComponent(test.board.New<SlotColorSlate>(1));
        test.Build();
        const auto views = test.scene.AllInChildren<SeenTransform>();
        ASSERT_EQ(views.size(), 1u);
        const engine::Vec3 start = views[0]->LocalPosition();
        EXPECT_EQ(start,
                  (test.At(1, 0).LocalPositionOfCenter() + test.At(2, 0).LocalPositionOfCenter()) * 0.5f);

        auto params = std::make_shared<SlotDestroyParams>();
        params->explosionCentre = {0, 0};
        test.Destroy(1, 0, params);
        test.Pass(0.25f);
        // The hit came from (0, 0), to the left, so the picture is pushed right by the whole
        // distance while it swells.
        EXPECT_NEAR(views[0]->LocalPosition().x, start.x + 0.5f, 0.01f);
        EXPECT_NEAR(views[0]->scale.x, 2, 0.01f);
        // The jump adds its 0.125 s to the 0.5 s of travel.
        test.Pass(useJump ? 0.625f : 0.5f);
        // Only x and y are taken from the goal's position; its z of 5 is not.
        EXPECT_NEAR(glm::distance(views[0]->LocalPosition(), {3, 4, 0}), 0, 0.01f);
        test.Pass(test.Step);
        test.app.Frame();
        EXPECT_FALSE(views[0]);
        EXPECT_TRUE(test.game.goals.IsAllGoalsComplete());
    }
}

// ---- monsters

struct SeenMonster : engine::Component, MonsterElementView {
    int count = 0, bites = 0;
    TransformView* Transform() const override { return object->Get<TransformView>().Get(); }
    void SetCount(int remaining) override { count = remaining; }
    void DoEatAnimation() override { bites++; }
};

TEST(MonsterElements, EatNoMoreThanTheyNeedAndGo) {
    for (bool isSeen : {false, true}) {
        MechanicsBoard test("Y P R R R R\n"
                            ". . R R R R\n"
                            ". . B B B B\n",
                            {{.chipType = ChipType::MonsterBlocker}, {.collectCount = 100}});
        if (isSeen) test.AddPool<SeenMonster, SeenTransform>(PieceType::MonsterElement);
        // A 2 by 2 monster below Y and P, which wants 5 of the 8 red chips.
        test.level->monsterElements.elements = {{{0, 1}, {2, 2}, ItemColor::Red, 5}};
        test.Build();
        auto& monster = *test.board.monsterElements.pieces[0];
        EXPECT_EQ(test.game.goals.goals[0]->CountAtStart(), 1);
        EXPECT_TRUE(test.At(2, 1).IsCompatibleWithPickupGoal({ChipType::MonsterBlocker, ItemColor::Red}));
        EXPECT_FALSE(test.At(2, 0).IsCompatibleWithPickupGoal({ChipType::MonsterBlocker, ItemColor::Red}));
        test.Pass(1);
        EXPECT_EQ(BoardText(test.game).substr(0, 4), "Y P ") << "nothing falls into a monster";

        auto params = std::make_shared<SlotDestroyParams>();
        test.Destroy(2, 2, params);
        test.Pass(3);
        EXPECT_EQ(monster.collectedCount, 1);
        EXPECT_TRUE(test.At(1, 1).IsMoveIntoSlotSuspended()) << "it wants more";
        // Seven red chips are left, as (2, 2) is empty by now. The monster takes 4 of them, which
        // need not touch it, and the other 3 go to the chip goal.
        for (int x = 2; x < 6; x++)
            for (int y = 1; y <= 2; y++) test.Destroy(x, y, params);
        // Chips are claimed when they are hit, not when they arrive, which keeps the monster from
        // taking a sixth. collectedCount follows later.
        EXPECT_EQ(monster.collectedAnimationsStarted, 5);
        EXPECT_FALSE(test.At(2, 0).IsCompatibleWithPickupGoal({ChipType::MonsterBlocker, ItemColor::Red}));
        while (monster.collectedCount < 5) {
            ASSERT_TRUE(test.At(1, 1).IsMoveIntoSlotSuspended());
            // Without an action under way the count could not grow, and the loop would never end.
            ASSERT_GT(test.ActionCount(), 0);
            test.Pass(test.Step);
        }
        if (isSeen) {
            EXPECT_EQ(test.scene.InChildren<SeenMonster>()->count, 0);
            EXPECT_EQ(test.scene.InChildren<SeenMonster>()->bites, 5);
        }
        test.Pass(3);
        EXPECT_FALSE(test.scene.InChildren<SeenMonster>());
        EXPECT_EQ(test.Collected(ChipType::MonsterBlocker, ItemColor::Red), 1);
        EXPECT_EQ(test.Collected(ChipType::Chip, ItemColor::Red), 3);
        // Once the monster is gone, Y and P fall through its cells from y 2 to y 0.
        EXPECT_EQ(BoardText(test.game), ". . . . . .\n"
                                        ". . . . . .\n"
                                        "Y P B B B B\n");
    }
}

// ---- carriers

TEST(MovingElement, CarriesAnEmptyBasketAndGoesWithIt) {
    MechanicsBoard test(".\n.\n.", {});
    auto* carrier = test.board.New<MovingElement>();
    auto* basket = test.board.New<BasketBlocker>();
    test.At(0, 2).AddComponent(carrier);
    test.At(0, 2).AddComponent(basket);
    test.Build();
    test.Pass(0.1f);
    EXPECT_TRUE(basket->slot->IsMoving() && basket->slot->IsMoveByConveyorSuspended());
    test.Pass(2);
    EXPECT_EQ(basket->slot, &test.At(0, 0));
    EXPECT_EQ(carrier->slot, &test.At(0, 0));
    EXPECT_FALSE(test.At(0, 0).IsMoving());

    test.Destroy(0, 0);
    // One step is given for the carrier to follow its broken basket.
    test.Pass(test.Step);
    EXPECT_TRUE(basket->isRemovedFromGame && carrier->isRemovedFromGame);
    EXPECT_TRUE(test.At(0, 0).IsEmpty());
}

} // namespace
} // namespace ZVMatch3
