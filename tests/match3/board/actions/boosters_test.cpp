/*
 * Checks the hammers' path from the request through the choice of a cell to the blow, and then the
 * pieces that are carried or placed onto the board. Small boards are written as text and compared
 * as text afterwards. Some tests call the board's callbacks directly and step the action manager
 * by hand, others play whole frames. Locks on slots recur throughout: they keep a cell as it is
 * until an action is done with it.
 */
#include <gmock/gmock.h>

#include "match3/board/actions/animate_carry_piece.h"
#include "match3/board/actions/hammer_hit_action.h"
#include "match3/board/actions/place_powerup_action.h"
#include "match3/board/actions/show_potential_match_action.h"
#include "match3/board/actions/show_tutorial_mask_action.h"
#include "match3/board/game/stage_state.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/slot_burried_element.h"
#include "match3/played_board.h"
#include "match3/seen_board.h"
#include "services/reports/service_reports.h"

// What is put on the board from outside: power-ups, and the hits of hammers.

namespace ZVMatch3 {
namespace {

// A stock in memory with one item owned and none used, so a test can read what the game took from
// it.
struct Stock : PowerupStock {
    explicit Stock(PowerupType type) : type(type) {}
    PowerupType type;
    int64_t owned = 1, used = 0;

    PowerupType Type() const override { return type; }
    int64_t OwnedCount() const override { return owned; }
    int64_t UsedCount() const override { return used; }
    void SetUsedCount(int64_t count) override { used = count; }
};

struct Reports : game::ServiceReports {
    // Puts itself in place of the reports service, and the returned pointer lets the test read the
    // names of events.
    static std::shared_ptr<Reports> Heard() {
        auto reports = std::make_shared<Reports>();
        ServiceReports::Use(reports);
        return reports;
    }
    void Event(const std::string& name, const Parameters&) override { events.push_back(name); }
    std::vector<std::string> events;
};

TEST(Hammer, BreaksOneCellAndThePowerHammerARowAndAColumn) {
    const std::string text = "R G B\n"
                             "u G u\n"
                             "Y u P\n";
    struct Case {
        PowerupType type;
        const char* after;
    };
    for (Case each : {Case{PowerupType::Hammer, "R . B\n"
                                                "u G u\n"
                                                "Y u P\n"},
                      {PowerupType::PowerHammer, "R . B\n"
                                                 ". . .\n"
                                                 "Y . P\n"}}) {
        TestBoard test(text);
        LevelDefinition level = LevelWithBelts({"...", "...", "..."});
        // Carpet lies in the corner alone, so carpet on the target can have come from nowhere but
        // the blow.
        level.GetSlot({0, 0})->hasCarpet = true;
        test.board.carpet.Init(test.game, level);
        auto reports = Reports::Heard();
        Stock stock(each.type);
        // Columns count from the left and rows from the bottom: (1, 2) is the G in the top row and
        // (1, 1) the one in the middle. The second blow therefore clears the middle row and
        // column.
        Slot& target = each.type == PowerupType::Hammer ? test.At(1, 2) : test.At(1, 1);
        test.game.Callback_OnPlacePowerup(
            {.initArguments = {.powerup = &stock}, .isSuccess = true, .targetSlot = &target});
        // 300 frames are five seconds, enough for the action to end.
        for (int i = 0; i < 300; i++) test.board.actionManager.OnUpdate(1 / 60.0f);
        EXPECT_EQ(BoardText(test.game), each.after);
        EXPECT_EQ(target.HasCarpet(), each.type == PowerupType::Hammer) << "it lays carpet anywhere";
        // Both hammers report the same event, once per blow.
        EXPECT_THAT(reports->events, testing::ElementsAre("click_use_hammer"));
        EXPECT_EQ(test.board.powerupAnimationsInProgress, 0);
    }
}

// Stands in for the screen: it keeps the arguments of a placement, and the test plays the player
// by calling onComplete itself. An empty onComplete means that no choice was offered.
struct Panel : engine::Component, BoardScreen {
    void ShowPowerupPlacement(const PlacementInitArguments& arguments) override { placement = arguments; }
    void ShowPurchaseBooster(PowerupStock&, std::function<void(bool)>) override { purchases++; }
    PlacementInitArguments placement;
    int purchases = 0;
};

TEST(Hammer, IsTakenFromTheStockWhenItsCellIsChosen) {
    PlayedBoard test("R R G R\n"
                     "G B Y B");
    Reports::Heard();
    Panel panel;
    test.game.gameScreen = &panel;
    Stock stock(PowerupType::Hammer);
    stock.owned = 0;
    test.game.Callback_ShowActivatePowerup(stock);
    // With nothing owned the purchase is offered instead of the choice of a cell.
    EXPECT_EQ(panel.purchases, 1);
    EXPECT_FALSE(panel.placement.onComplete);

    stock.owned = 1;
    // Two and a half seconds without a move bring up the hint.
    test.Frames(150);
    const auto& hint = test.game.showMatchAction;
    ASSERT_TRUE(hint && hint->isAlive);
    test.game.Callback_ShowActivatePowerup(stock);
    EXPECT_FALSE(hint->isAlive) << "it would flash among the cells to choose from";
    ASSERT_TRUE(panel.placement.onComplete);
    EXPECT_TRUE(test.board.isPowerupSelectionActive);
    // The result has no isSuccess set, which counts as cancelling: the selection ends and the
    // stock stays whole.
    panel.placement.onComplete({.initArguments = panel.placement});
    EXPECT_FALSE(test.board.isPowerupSelectionActive);
    EXPECT_EQ(stock.used, 0) << "it was cancelled";

    test.game.Callback_ShowActivatePowerup(stock);
    // The item is taken from the stock and counted in the stage's state at this point, not when
    // the choice was opened.
    panel.placement.onComplete(
        {.initArguments = panel.placement, .isSuccess = true, .targetSlot = &test.At(0, 0)});
    EXPECT_EQ(stock.used, 1);
    EXPECT_EQ(test.game.GetStageState().hammersUsed, 1);

    // Emptied so that the check below can't see the placement of the earlier choice.
    panel.placement = {};
    test.game.QuitGame();
    test.game.Callback_ShowActivatePowerup(stock);
    EXPECT_FALSE(panel.placement.onComplete);
}

TEST(Hammer, IsSparedWhileTheLastPieceFliesToItsGoal) {
    PlayedBoard test("R R G R\n"
                     "G B Y B",
                     {10, {{.itemColor = ItemColor::Yellow, .collectCount = 1}}});
    Panel panel;
    test.game.gameScreen = &panel;
    Stock stock(PowerupType::Hammer);
    // Cell (2, 0) holds the Y, the one piece the goal asks for. It is on its way but not counted
    // yet, so the goal is still open, and a hammer now would be wasted.
    test.At(2, 0).OnDestroySlot(std::make_shared<SlotDestroyParams>());
    ASSERT_FALSE(test.game.goals.IsAllGoalsComplete());
    test.game.Callback_ShowActivatePowerup(stock);
    EXPECT_FALSE(panel.placement.onComplete);
}

// It would break what has to be moved.
TEST(Hammer, IsSparedDuringALesson) {
    PlayedBoard test("R R G R\n"
                     "G B Y B");
    Panel panel;
    test.game.gameScreen = &panel;
    // The action is set but never started; that the game has one is enough to refuse the hammer.
    test.game.tutorialAction = std::make_shared<ShowTutorialMaskAction>();
    Stock stock(PowerupType::Hammer);
    test.game.Callback_ShowActivatePowerup(stock);
    EXPECT_FALSE(panel.placement.onComplete);
}

// Strikes after half a second: it is asked once a frame.
struct SlowHammer : engine::Component, HammerAnimationView {
    // AnimationTime is const but moves the count on with each call, hence mutable. The other
    // methods don't advance it, so 30 calls to AnimationTime bring the blow.
    mutable int frames = 0;
    float AnimationTime() const override { return float(++frames); }
    float AnimationNormalizedTime() const override { return frames < 30 ? 0 : 1; }
    float TimeWhenHammerHit() const override { return 30; }
};

TEST(Hammer, HitsWhatItWasAimedAtWhilePiecesFall) {
    SeenBoard test("R\n"
                   "G\n"
                   ".");
    test.AddPool<SlowHammer>(PieceType::HammerAnimation);
    test.ConnectGravity();
    Stock stock(PowerupType::Hammer);
    // The target is the G in the middle, with an empty cell below it and the R above.
    test.game.Callback_OnPlacePowerup(
        {.initArguments = {.powerup = &stock}, .isSuccess = true, .targetSlot = &test.At(0, 1)});
    for (int frame = 0; frame < 120; frame++) {
        // Keeps one order in each frame: the time, then the actions, then the slots, where pieces
        // fall.
        test.board.currentTime += 1 / 60.0f;
        test.board.actionManager.OnUpdate(1 / 60.0f);
        for (Slot* slot : test.board.sortedSlotsUpdateList) slot->OnUpdate(1 / 60.0f);
    }
    // The G would have dropped out of the cell in the half second before the blow. It was held and
    // broken there, and the R then fell to the bottom.
    EXPECT_EQ(BoardText(test.game), ".\n.\nR\n");
    EXPECT_EQ(test.board.actionManager.ActionCount(), 0);
}

TEST(Hammer, IsSparedWhereItBreaksNothing) {
    struct Case {
        const char* name;
        std::function<void(TestBoard&, Slot&)> put;
        bool canHit;
    };
    // Level 0 is the last stone, which one blow clears. From level 1 a stone would be left, and
    // such a cell is refused.
    const auto rock = [](int level) {
        return [level](TestBoard& test, Slot& at) {
            test.game.CreateRockBlocker(at, {.chipType = ChipType::RockBlocker, .itemLevel = level});
        };
    };
    const auto piece = [](ChipType type) {
        return
            [type](TestBoard& test, Slot& at) { test.game.CreateChipInSlot(at, type, ItemColor::Unknown); };
    };
    const auto picture = [](TestBoard& test, Slot& at) { // as it lies on a belt
        at.AddComponent(test.board.New<SlotBurriedElement>(LevelDefinition::BurriedElement{}));
    };
    // Lays carpet in the cell to the left of the tested one. The text sets the belts: a dot is
    // plain floor, and the arrow puts a belt under the tested cell, which then can't take carpet.
    const auto carpetBeside = [](const char* belts) {
        return [belts](TestBoard& test, Slot&) {
            LevelDefinition level = LevelWithBelts({belts});
            level.GetSlot({0, 0})->hasCarpet = true;
            test.board.carpet.Init(test.game, level);
        };
    };
    // Cases that combine two things run them in order, so the picture or the carpet is there
    // before the stones come on top.
    for (const Case& each :
         {Case{"nothing", [](TestBoard&, Slot&) {}, false},
          {"gingerbread man", piece(ChipType::FallingGingerbreadMan), false},
          {"pile of stones", rock(1), false},
          {"last stone", rock(0), true},
          {"bunny", piece(ChipType::BunnyChip), true},
          {"hat", [](TestBoard& test, Slot& at) { test.game.CreateMagicHat(at); }, true},
          {"picture", picture, true},
          {"picture under stones", [&](TestBoard& test, Slot& at) { picture(test, at), rock(1)(test, at); },
           false},
          {"floor without carpet", carpetBeside("..."), true},
          {"pile of stones on it",
           [&](TestBoard& test, Slot& at) { carpetBeside("...")(test, at), rock(1)(test, at); }, false},
          {"belt, which takes none", carpetBeside(".>."), false}}) {
        TestBoard test("R . R");
        // The middle cell is empty, so the answer depends on what the case puts there.
        Slot& at = test.At(1, 0);
        each.put(test, at);
        EXPECT_EQ(HammerHitAction::CanHit(at, PowerupType::Hammer), each.canHit) << each.name;
        // The power hammer may strike even an empty cell, since it hits the whole row and column.
        EXPECT_TRUE(HammerHitAction::CanHit(at, PowerupType::PowerHammer)) << each.name;
    }
}

TEST(Hammer, IsSparedWhereSomethingElseIsAboutToHit) {
    TestBoard test("R G");
    LockContainer missile;
    // Marks the left cell as about to be destroyed, as another action would. The right cell has no
    // lock and can still be hit.
    missile.NewLock({.isAboutToBeDestroyed = true})->LockSlot(&test.At(0, 0));
    EXPECT_FALSE(HammerHitAction::CanHit(test.At(0, 0), PowerupType::Hammer));
    EXPECT_TRUE(HammerHitAction::CanHit(test.At(1, 0), PowerupType::Hammer));
}

// Else they would protect it from the blow.
TEST(Hammer, KeepsFlowersAndDiscoBallsFromWhatItIsAimedAt) {
    SeenBoard test("R");
    test.AddPool<SlowHammer>(PieceType::HammerAnimation);
    Stock stock(PowerupType::Hammer);
    Slot& target = test.At(0, 0);
    test.game.Callback_OnPlacePowerup(
        {.initArguments = {.powerup = &stock}, .isSuccess = true, .targetSlot = &target});
    // No frame has run since the callback, so the target must be locked as soon as the callback
    // returns.
    EXPECT_FALSE(target.CanAttachGrowingElement());
    EXPECT_FALSE(target.CanParticipateInDiscoBombAffectedArea(ItemColor::Red, false));
}

TEST(CarriedPiece, FliesToItsCellAndStandsThere) {
    TestBoard test("R G B\n"
                   "Y P R");
    // The settings are shared by the whole program; defaults make the frame counts below hold.
    Match3Settings::Instance().animateCarryPieceSettings = {};
    test.board.actionManager.Start<AnimateCarryPiece>(AnimateCarryPiece::InitArguments{
        .game = &test.game, .originPosition = {0, 0}, .destinationSlot = &test.At(2, 1)});
    auto update = [&](int frames) {
        while (frames--) test.board.actionManager.OnUpdate(1 / 60.0f);
    };
    // After 110 frames, about 1.8 seconds, the piece is still in the air: the board is unchanged,
    // yet the target is already locked against destruction.
    update(110); // a second of growing, one of flying
    EXPECT_EQ(BoardText(test.game), "R G B\nY P R\n");
    EXPECT_TRUE(test.At(2, 1).IsDestroySuspended());
    // At 150 frames, 2.5 seconds, the flight is over and the b stands where the B was.
    update(40);
    EXPECT_EQ(BoardText(test.game), "R G b\nY P R\n");
    EXPECT_TRUE(test.At(2, 1).IsDestroySuspended()) << "it is still growing in";
    // At 190 frames the growing is done too, and the action must leave no lock behind.
    update(40);
    EXPECT_EQ(test.board.actionManager.ActionCount(), 0);
    EXPECT_EQ(test.At(2, 1).LockCount(), 0);
}

// Power-ups replace what stands in a cell, so the search prefers plain pieces and refuses cells
// where something of worth would vanish.
TEST(PlacedPowerup, FindsACellThatSuitsIt) {
    // Gives the column of the chosen cell, or -1 if none suits. The flags lock the leftmost cell;
    // by default they are the plain ones.
    auto where = [](const char* text, ChipType powerup, const LockFlags& lock = {}) {
        TestBoard test(text);
        LockContainer locks;
        locks.NewLock(lock)->LockSlot(&test.At(0, 0));
        Slot* slot = PlacePowerupAction::GetSlotThatCanBeReplacedWithPowerup(test.game, powerup);
        return slot ? slot->position.x : -1;
    };
    EXPECT_EQ(where("b u R", ChipType::Bomb), 2) << "a plain piece first";
    // Gaps separate the pieces except for the last two, in columns 10 and 11. Either of these has
    // a neighbour to swap with, so both answers are right.
    EXPECT_GE(where("R # R # R # R # R # R G", ChipType::DiscoBall), 10) << "a disco ball beside a partner";
    // The R is locked and the b stands alone, so the disco ball takes a cell without a partner,
    // even one with a power-up in it.
    EXPECT_EQ(where("R # b", ChipType::DiscoBall, {.isPowerupReplacementSuspended = true}), 2)
        << "or else anywhere";
    for (const char* asked : {"u", "k", "f", "+"})
        EXPECT_EQ(where(asked, ChipType::Bomb), -1) << asked << " would be lost";
    EXPECT_EQ(where("R", ChipType::Bomb, {.isPowerupReplacementSuspended = true}), -1);

    TestBoard flower("R");
    // The piece is plain, but what grows on it rules the cell out.
    flower.ChipAt(0, 0)->AttachGrowingElement({});
    EXPECT_FALSE(PlacePowerupAction::GetSlotThatCanBeReplacedWithPowerup(flower.game, ChipType::Bomb));

    TestBoard hat(".");
    hat.game.CreateMagicHat(hat.At(0, 0));
    EXPECT_FALSE(PlacePowerupAction::GetSlotThatCanBeReplacedWithPowerup(hat.game, ChipType::Bomb));

    TestBoard test("R");
    LockContainer locks;
    locks.NewLock({.isPowerupReplacementSuspended = true})->LockSlot(&test.At(0, 0));
    // The one cell is locked, so the action finds no place and must be over at once instead of
    // staying in the manager.
    test.board.actionManager.Start<PlacePowerupAction>(PlacePowerupAction::Parameters{.game = &test.game});
    EXPECT_EQ(test.board.actionManager.ActionCount(), 0);
}

} // namespace
} // namespace ZVMatch3
