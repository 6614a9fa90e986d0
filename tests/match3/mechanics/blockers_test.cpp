/*
 * Checks how blockers and slates lose their layers, what they protect, how they count for goals,
 * and how they fall and show themselves. The tests put components on small drawn boards and hit
 * them, mainly with OnDestroySlot for the cell itself and OnDestroyNeighbourSlot for the cell
 * beside it. The parameters of the hit tell a match from a tap, a bomb or a disco ball. Nothing on
 * these boards runs by itself, so a test that needs falling or following makes the slot updates on
 * its own.
 */
#include <gmock/gmock.h>

#include "match3/board/actions/destroy_actions.h"
#include "match3/board/interfaces/bolt_collection.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/board_text.h"
#include "match3/mechanics/basket_blocker.h"
#include "match3/mechanics/bubbles.h"
#include "match3/mechanics/ice_blocker.h"
#include "match3/mechanics/net_match_or_destroy_next_to_lock.h"
#include "match3/mechanics/rock_blocker.h"
#include "match3/mechanics/slot_color_slate.h"
#include "match3/mechanics/snow_cover.h"
#include "match3/seen_board.h"

// What lies over, in place of and under a piece, and how it breaks.

namespace ZVMatch3 {
namespace {

using Blocker = NetMatchOrDestroyNextToLock;
using Properties = Blocker::InitProperties;

// Makes new shared parameters for each call, so what one hit records in them can't change the
// next.
SharedDestroyParams Hit(SlotDestroyParams params = {}) { return std::make_shared<SlotDestroyParams>(params); }

// A match is the plain default with no flag set. The disco ball is a bomb hit too, but also allows
// neighbours to be destroyed; the table below shows the difference, as a net loses its layer to a
// disco ball beside it and not to a bomb.
const SlotDestroyParams Match, Tap{.isFromTap = true}, Bomb{.isHitByBomb = true, .bombType = ChipType::Bomb},
    DiscoBall{.isHitByBomb = true, .bombType = ChipType::DiscoBall, .isBombAllowingNeighbourDestroy = true};

// The position must not be a hole, as the slot isn't checked. The tests go on reading the returned
// component after its last layer is gone, so they rely on the board keeping it alive.
template <class T, class... Args>
T* Add(TestBoard& test, IntVector2 position, Args&&... args) {
    T* made = test.board.New<T>(std::forward<Args>(args)...);
    test.game.GetSlot(position)->AddComponent(made);
    return made;
}

// Tries six hits on ten blockers, each on a fresh board, and compares the layers that are left.
// The box, for example, starts with 3: a match on it or beside it, a bomb on it and a disco ball
// beside it leave 2, while a tap on it or a bomb beside it leaves 3.
TEST(Blockers, EachHitTakesWhatItMay) {
    struct Case {
        const char* name;
        // Makes the blocker on the board it is given, because each hit has a board of its own.
        std::function<SlotComponent*(Match3Board&)> make;
        int match, bomb, tap;                         // layers left after a hit of the cell
        int matchBeside, bombBeside, discoBallBeside; // or of the one beside it
    };
    // Levels of a rock count from zero, so level 1 has two layers. A match leaves both and a bomb
    // takes one; the last layer, level 0, goes with a match too, even one beside it.
    auto rock = [](int level) {
        return
            [level](Match3Board& board) { return board.New<RockBlocker>(RockBlocker::InitArguments{level}); };
    };
    // The bubble is the one entry that a tap removes. Chain and ice lose nothing to hits beside
    // them, whatever the kind of hit.
    const Case cases[] = {
        {"net", [](auto& board) { return board.template New<Blocker>(Properties::Net()); }, 0, 0, 1, 0, 1, 0},
        {"box", [](auto& board) { return board.template New<Blocker>(Properties::Box(3, nullptr)); }, 2, 2, 3,
         2, 3, 2},
        {"chain", [](auto& board) { return board.template New<Blocker>(Properties::Chain(2, nullptr)); }, 1,
         1, 2, 2, 2, 2},
        {"ice", [](auto& board) { return board.template New<IceBlocker>(2); }, 1, 1, 2, 2, 2, 2},
        {"last of the ice", [](auto& board) { return board.template New<IceBlocker>(1); }, 0, 0, 1, 1, 1, 1},
        {"rock", rock(1), 2, 1, 2, 2, 2, 2},
        {"last of a rock", rock(0), 0, 0, 1, 0, 1, 0},
        {"snow", [](auto& board) { return board.template New<SnowCover>(); }, 0, 0, 1, 0, 1, 0},
        {"basket", [](auto& board) { return board.template New<BasketBlocker>(2); }, 1, 1, 2, 1, 2, 1},
        {"bubble", [](auto& board) { return board.template New<BubblesPieceBlocker>(); }, 0, 0, 0, 0, 1, 0},
    };
    for (const Case& each : cases) {
        // Puts the blocker at (0, 0), hits it once and answers the layers left. The empty cell at
        // (1, 0) is there to be the neighbour that a hit beside it comes from.
        auto layersAfter = [&](const SlotDestroyParams& params, bool isBeside) {
            TestBoard test("R .");
            Slot& slot = test.At(0, 0);
            SlotComponent* blocker = each.make(test.board);
            // A rock stands in place of a piece, so the chip has to leave first; the other
            // blockers lie over it.
            if (blocker->kind == ComponentKind::RockBlocker) slot.RemoveComponent(test.ChipAt(0, 0));
            slot.AddComponent(blocker);
            const std::string before = BoardText(test.game);
            if (isBeside)
                slot.OnDestroyNeighbourSlot(test.At(1, 0), Hit(params));
            else
                slot.OnDestroySlot(Hit(params));
            if (blocker->kind != ComponentKind::RockBlocker)
                EXPECT_EQ(BoardText(test.game), before) << each.name << ": the piece is safe below it";
            // Holds both ways: the blocker must leave its slot with its last layer, and must not
            // leave before.
            EXPECT_EQ(blocker->slot == nullptr, slot.TotalBlockerLevel() == 0) << each.name;
            return slot.TotalBlockerLevel();
        };
        EXPECT_EQ(layersAfter(Match, false), each.match) << each.name;
        EXPECT_EQ(layersAfter(Bomb, false), each.bomb) << each.name;
        EXPECT_EQ(layersAfter(Tap, false), each.tap) << each.name;
        EXPECT_EQ(layersAfter(Match, true), each.matchBeside) << each.name;
        EXPECT_EQ(layersAfter(Bomb, true), each.bombBeside) << each.name;
        EXPECT_EQ(layersAfter(DiscoBall, true), each.discoBallBeside) << each.name;
    }
}

// A pickup goes together with the last layer above it, if that layer is a net or a basket. The
// basket of two still has a layer after the hit, so its bunny stays; a plain red chip stays even
// when its cover has gone, and a box takes nothing along.
TEST(Blockers, TheLastHitOfNetsAndBasketsTakesThePickupBelow) {
    struct Case {
        const char* name;
        std::function<SlotComponent*(Match3Board&)> make;
        const char* piece;
        bool isTaken;
    };
    auto net = [](Match3Board& board) { return board.New<Blocker>(Properties::Net()); };
    // The level is captured by value, since the maker is called long after this function has
    // returned.
    auto basket = [](int level) {
        return [=](Match3Board& board) { return board.New<BasketBlocker>(level); };
    };
    auto box = [](Match3Board& board) { return board.New<Blocker>(Properties::Box(1, nullptr)); };
    // Each case runs with a hit on the cell and with one beside it, and both must end alike.
    for (const Case& each : {Case{"net", net, "u", true},
                             {"net", net, "R", false},
                             {"basket", basket(1), "k", true},
                             {"basket of two", basket(2), "u", false},
                             {"basket", basket(1), "R", false},
                             {"box", box, "u", false}})
        for (bool isBeside : {false, true}) {
            TestBoard test(std::string(each.piece) + " .");
            test.At(0, 0).AddComponent(each.make(test.board));
            if (isBeside)
                test.At(0, 0).OnDestroyNeighbourSlot(test.At(1, 0), Hit());
            else
                test.At(0, 0).OnDestroySlot(Hit());
            EXPECT_EQ(test.ChipAt(0, 0) == nullptr, each.isTaken) << each.name << " over " << each.piece;
        }
}

// Ends a match of three cells in an L: (0, 0), (1, 0) and (0, 1). The box at (1, 1) touches two of
// them and the box at (2, 0) only one, the cell under the net.
TEST(Blockers, AMatchHitsEachOnceAndNothingBesideItsCoveredCells) {
    TestBoard test("R . .\n"
                   "R R .");
    auto* twice = Add<Blocker>(test, {1, 1}, Properties::Box(3, nullptr)); // beside two cells of the match
    auto* spared = Add<Blocker>(test, {2, 0}, Properties::Box(1, nullptr));
    // The net takes the hit in place of its cell. So the red chip at (1, 0) is still there at the
    // end, and the box at (2, 0) keeps its layer.
    Add<Blocker>(test, {1, 0}, Properties::Net());
    test.game.FinishDestroySlots({.game = &test.game,
                                  .allSlots = {&test.At(0, 0), &test.At(1, 0), &test.At(0, 1)},
                                  .slotDestroyParams = Hit(),
                                  .boltCollection = std::make_shared<BoltCollection>()});
    // One layer of three is gone, not two, though the box lies beside two cells of the match.
    EXPECT_EQ(twice->blockerLevel, 2);
    EXPECT_EQ(spared->blockerLevel, 1);
    EXPECT_EQ(BoardText(test.game), ". . .\n"
                                    ". R .\n");
}

// The goals are set to just what the five cells hold. The net gives 1 and the box 3, together 4
// for the box goal; a rock of level 2 gives 3, the chain 1, and the slate 1 in spite of its three
// layers.
TEST(Blockers, CountForTheirGoalsByLayer) {
    TestBoard test(". . . . .");
    LevelDefinition level{.goals = {10,
                                    {{.chipType = ChipType::Box, .collectCount = 4},
                                     {.chipType = ChipType::RockBlocker, .collectCount = 3},
                                     {.chipType = ChipType::Chain, .collectCount = 1},
                                     {.chipType = ChipType::PickupGrass, .collectCount = 1}}}};
    // Comes before the blockers are hit, so that the goals hear of all the layers that break.
    test.game.goals.Init(level, test.game);
    Add<Blocker>(test, {0, 0}, Properties::Net()); // a box, for goals
    Add<Blocker>(test, {1, 0}, Properties::Box(3, nullptr));
    Add<RockBlocker>(test, {2, 0}, RockBlocker::InitArguments{.level = 2});
    Add<Blocker>(test, {3, 0}, Properties::Chain(1, nullptr));
    Add<SlotColorSlate>(test, {4, 0}, 3);
    Match3Goals atStart;
    // Each cell adds its own share to a separate count, which must agree with the goals before
    // anything is broken.
    for (int x = 0; x < 5; x++) test.At(x, 0).AddToGoalsAtStart(atStart);
    for (const auto& goal : test.game.goals.goals) {
        const GoalConfig& config = goal->config;
        EXPECT_EQ(atStart.GetChipTypeCounter(ChipTypeDef::Create(config)).countAtStart, config.collectCount);
        EXPECT_TRUE(
            std::ranges::any_of(test.board.slots, [&](Slot* slot) { return goal->ScoreForSlot(*slot) > 0; }));
    }

    // Three rounds are needed because the box and the rock have three layers each. Net, chain and
    // slate are gone after the first round, and the later hits on their empty cells must not count
    // again.
    for (int i = 0; i < 3; i++) {
        EXPECT_FALSE(test.game.goals.IsAllGoalsComplete());
        for (int x : {0, 1, 3, 4}) test.At(x, 0).OnDestroySlot(Hit());
        if (i < 2)
            test.At(2, 0).OnDestroySlot(Hit(Bomb));
        else // the last layer of a rock needs no power-up
            test.At(2, 0).OnDestroyNeighbourSlot(test.At(1, 0), Hit());
    }
    EXPECT_TRUE(test.game.goals.IsAllGoalsComplete());
    for (const auto& goal : test.game.goals.goals) EXPECT_EQ(goal->RemainingCount(), 0);
}

// Lets a chip under ice and an empty basket fall two cells and checks that they arrive whole.
TEST(Blockers, IceAndBasketsFallWithWhatTheyHold) {
    SeenBoard test("R .\n"
                   ". .\n"
                   ". .");
    // The pools are set up before the basket is made, as the test later reads the position of the
    // basket's view.
    test.AddPool<SeenTransform>(PieceType::MovingElement);
    test.AddPool<SeenTransform>(PieceType::MultiLayerItem, {ChipType::BasketBlocker});
    test.ConnectGravity();
    Match3Settings::Instance().gravitySettings = {
        .maxVelocity = 20, .gravityRange = {10, 10}, .minVelocityRange = {1, 1}};
    auto* ice = Add<IceBlocker>(test, {0, 2}, 1);
    test.game.AddBasketToSlot(test.At(1, 2), {.chipType = ChipType::EmptyChipSlot, .basketLevel = 1});
    // Does as many frames as it is told, each with a new frame index and one update of all slots.
    // Actions are not run.
    auto run = [&](int steps) {
        while (steps--) {
            test.board.currentFrameIndex++;
            for (Slot* slot : test.board.sortedSlotsUpdateList) slot->OnUpdate(1 / 60.0f);
        }
    };
    // 120 frames of 1/60 second make two seconds of falling.
    run(120);
    EXPECT_EQ(ice->slot, &test.At(0, 0));
    // The ice and the chip must have come down into the same slot, neither of them left behind.
    EXPECT_EQ(test.ChipAt(0, 0)->slot, ice->slot);
    const auto* basket = test.At(1, 0).GetSlotComponent<BasketBlocker>();
    ASSERT_TRUE(basket);
    EXPECT_EQ(basket->View()->LocalPosition(), test.At(1, 0).LocalPositionOfCenter());

    // Nothing carries an empty basket that has gone.
    test.At(1, 0).OnDestroySlot(Hit());
    run(2);
    EXPECT_TRUE(test.At(1, 0).IsEmpty());
}

// A slate with three layers goes at the first hit if nothing is buried below it. Over an element
// it takes three hits, one for each layer.
TEST(Slates, KeepTheirLayersOverABuriedElementOnly) {
    for (bool isOverElement : {false, true}) {
        TestBoard test(".");
        LevelDefinition level{.size = {1, 1}};
        level.EnsureSizeAndInit();
        if (isOverElement) level.burriedElements.elements = {{{0, 0}, {1, 1}}};
        test.board.burriedElements.Init(test.game, level);
        Add<SlotColorSlate>(test, {0, 0}, 3);
        int hits = 0;
        // Counts hits until the slate has left its cell; it ends only because each hit brings the
        // slate nearer to that.
        for (; test.At(0, 0).GetSlotComponent<SlotColorSlate>(); hits++) test.At(0, 0).OnDestroySlot(Hit());
        EXPECT_EQ(hits, isOverElement ? 3 : 1);
        // Empty in both cases: without an element there was no piece, and with one the third hit
        // digs it out.
        EXPECT_TRUE(test.board.burriedElements.elementPieces.empty()) << "dug out by the last hit";
    }
}

TEST(Blockers, TheirViewsShowTheLayersAndFollowThePiece) {
    struct Place : engine::Object, TransformView {
        engine::Vec3 position{0};
        engine::Vec3 LocalPosition() const override { return position; }
        void SetLocalPosition(engine::Vec3 p) override { position = p; }
    } piece, basket;
    struct Layers : engine::Object, MultiLayerItemView {
        // Starts at -1, which no layer has, so a view that was never told can't pass for one that
        // shows layer 0.
        int shown = -1;
        void SetLayerIndex(int index) override { shown = index; }
    } layers;
    TestBoard test("R");
    auto* blocker = Add<BasketBlocker>(test, {0, 0}, 3);
    blocker->Add(&basket);
    blocker->Add(&layers);
    test.ChipAt(0, 0)->Add(&piece);
    piece.position = {1, 2, 3};
    // A slot update is what brings the basket's view to the place of the chip's view; moving the
    // piece alone doesn't.
    test.At(0, 0).OnUpdate(0.1f);
    EXPECT_EQ(basket.position, piece.position);
    // Three layers less one leave two, and the index counts from zero, so the view is told 1.
    test.At(0, 0).OnDestroySlot(Hit());
    EXPECT_EQ(layers.shown, 1) << "the second of the two that are left";
}

} // namespace
} // namespace ZVMatch3
