/*
 * Builds boards from level definitions and compares the resulting cells, pieces, portals, belts
 * and views with what the level asked for. Several tests change an OpenLevel, pass it to
 * BuiltBoard, which initializes a game with a fixed seed and then creates the board, and look at
 * the slots. The tests about views add piece pools by hand, because the pools supply the objects
 * whose calls and positions they check. The fixed seed makes filling by chance repeatable, so
 * whole boards can be compared as text.
 */
#include <gmock/gmock.h>

#include "engine/assets.h"
#include "engine/json.h"
#include "match3/board/levels/level_db.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/conveyor_belt_board_component.h"
#include "match3/mechanics/ice_blocker.h"
#include "match3/mechanics/moving_element.h"
#include "match3/mechanics/net_match_or_destroy_next_to_lock.h"
#include "match3/mechanics/slot_color_slate.h"
#include "match3/mechanics/wall_blocker.h"
#include "match3/random_level.h"
#include "match3/seen_board.h"

// How a level becomes a board.

namespace ZVMatch3 {
namespace {

using testing::ElementsAre;

// All cells are to be played, and filled by chance.
struct OpenLevel : LevelDefinition {
    // The size has to be set before EnsureSizeAndInit, and the loop has to come last, since it
    // changes slots that must already exist.
    OpenLevel(int width, int height) {
        size = {width, height};
        goals.movesCount = 10;
        EnsureSizeAndInit();
        for (SlotDefinition& slot : slots) slot.slotType = SlotType::PlayingSpace;
    }
    // Dereferences the lookup unchecked, so the coordinates must name a cell that the level has.
    SlotDefinition& At(int x, int y) { return *GetSlot(IntVector2{x, y}); }
};

// Holds a game with a finished board for one level. The definition is copied, so a test may change
// its own level afterwards and build again without touching this board.
struct BuiltBoard {
    Match3Game game;

    explicit BuiltBoard(const LevelDefinition& level, int seed = 1, bool hasViews = false) {
        // Init comes before CreateBoard and fixes the seed, as the pieces filled in by chance
        // depend on it.
        game.Init({}, {.isHudDissabled = !hasViews, .setRandomSeed = true, .randomSeed = seed});
        game.CreateBoard(std::make_shared<LevelDefinition>(level));
    }
    // Gives null where the board has no cell, which the tests use to check for gaps.
    Slot* At(int x, int y) { return game.GetSlot({x, y}); }
};

// GoogleTest makes a new fixture for each test, so the app with its clock and scenes starts afresh
// every time.
struct ConstructionTest : testing::Test {
    engine::App app;
};

TEST_F(ConstructionTest, EveryLevelThereIsCanBeBuilt) {
    int count = 0;
    for (const auto& levels : engine::Resources::LoadAll<LevelDB>())
        for (const LevelDefinition& level : levels->levels) {
            SCOPED_TRACE(level.name);
            // A fresh capture for each level ties the logged errors to the level named in the
            // trace.
            engine::LogCapture log;
            BuiltBoard built(level);
            EXPECT_EQ(log.errors, 0) << log.text;
            Match3Board& board = built.game.board;
            EXPECT_EQ(board.findMatches.FindAllMatches().MatchesCount(), 0);
            EXPECT_FALSE(built.game.goals.IsAllGoalsComplete());
            // Distances must not decrease along the list. The comparison is strict, so slots at
            // equal distance may stand in either order.
            EXPECT_TRUE(std::is_sorted(
                board.sortedSlotsUpdateList.begin(), board.sortedSlotsUpdateList.end(),
                [](const Slot* a, const Slot* b) { return a->maxDistanceToEnd < b->maxDistanceToEnd; }));
            // Views may all be missing, and never change the board.
            EXPECT_EQ(BoardText(BuiltBoard(level, 1, true).game), BoardText(built.game));
            count++;
        }
    // Without a lower bound the test would also pass if no level had been loaded.
    EXPECT_GT(count, 50);
}

// The first moves are planted before there are cells to ask, by what the level says of them.
TEST_F(ConstructionTest, ALevelKnowsWhatWillHoldItsPlainPieces) {
    for (uint32_t seed = 0; seed < 300; seed++) {
        const RandomLevel level(seed);
        BuiltBoard built(level);
        for (const SlotDefinition& cell : level.slots) {
            const Slot* slot = built.game.GetSlot(cell.position);
            // Only plain random pieces are compared. Cells without a slot, with a fixed piece or
            // with a basket are left out.
            if (!slot || cell.chipType != ChipType::RandomChip || cell.HasBasket()) continue;
            ASSERT_EQ(cell.IsMoveSuspended(level), slot->IsSlotSwapSuspended()) << engine::ToJson(cell);
        }
    }
}

TEST_F(ConstructionTest, ASeedAlwaysGivesTheSameBoard) {
    OpenLevel level(6, 6);
    const std::string first = BoardText(BuiltBoard(level, 1).game);
    EXPECT_EQ(BoardText(BuiltBoard(level, 1).game), first);
    EXPECT_NE(BoardText(BuiltBoard(level, 2).game), first);
}

TEST_F(ConstructionTest, ALevelNamesItsColors) {
    using enum ItemColor;
    OpenLevel level(3, 3);
    level.numChips = 4;
    EXPECT_THAT(BuiltBoard(level).game.board.availableColors, ElementsAre(Red, Green, Blue, Yellow));
    // A count of 0 means the default of five colors, not none.
    level.numChips = 0;
    EXPECT_THAT(BuiltBoard(level).game.board.availableColors, ElementsAre(Red, Green, Blue, Yellow, Purple));
    // A list without a Chip entry leaves the default in force, so the red bomb doesn't narrow the
    // five colors to one.
    level.generationSettings.chipSettings = {{ChipType::Bomb, Red, 1}};
    EXPECT_EQ(BuiltBoard(level).game.board.availableColors.size(), 5u);
    // Only Chip entries count, each color once and in order of first mention. That gives Blue,
    // Purple and Green, while the bomb's Red and the second Blue are passed over.
    level.generationSettings.chipSettings = {{ChipType::Chip, Blue, 1},
                                             {ChipType::Bomb, Red, 1},
                                             {ChipType::Chip, Purple, 1},
                                             {ChipType::Chip, Blue, 2},
                                             {ChipType::Chip, Green, 2}};
    EXPECT_THAT(BuiltBoard(level).game.board.availableColors, ElementsAre(Blue, Purple, Green));
}

TEST_F(ConstructionTest, ACellHoldsWhatTheLevelSays) {
    OpenLevel level(5, 3);
    for (int x = 0; x < 5; x++) level.At(x, 2).chipType = ChipType::EmptyChipSlot;
    level.At(0, 2).slotType = SlotType::Empty;
    level.At(1, 2).chipType = ChipType::EmptyConveyorSpace; // off the belts
    level.At(2, 2).wallSettings = {true, true, true, true};
    level.At(3, 2).iceLevel = 1; // only over a piece
    level.At(4, 2).holeBlocker = true;
    // What is buried below decides about the last layer of a slate, and about an empty box.
    level.burriedElements.elements = {
        {{0, 1}, {1, 2}, LevelDefinition::BurriedElement::Orientation::Horizontal}};
    for (int x = 0; x < 3; x++) {
        // Assigning a whole SlotDefinition resets the members that aren't named, so the position
        // and slotType have to be given again.
        level.At(x, 1) = {.position = {x, 1},
                          .slotType = SlotType::PlayingSpace,
                          .chipType = ChipType::EmptyChipSlot,
                          .boxLevel = 1,
                          .colorSlateLevel = x == 1 ? 2 : 1};
    }
    level.monsterElements.elements = {{{3, 1}, {2, 2}, ItemColor::Red, 3}};
    level.At(3, 1).boxLevel = 1;
    level.At(0, 0) = {.position = {0, 0},
                      .slotType = SlotType::PlayingSpace,
                      .chipType = ChipType::Chip,
                      .chipTag = 7,
                      .itemColor = ItemColor::Green,
                      .iceLevel = 2};
    level.At(1, 0).chipType = ChipType::MoreMovesChip;
    level.At(1, 0).itemLevel = 2;
    level.At(2, 0).chipType = ChipType::VerticalRocket;
    level.generatorSlotSettings.resize(1);
    // This gives the indices -1, 0 and 1 against a list of one entry, so only x = 1 finds its
    // settings and the other two stay without.
    for (int x = 0; x < 3; x++) level.At(x, 0).generatorSettings.slotGeneratorSetupIndex = x - 1;
    BuiltBoard board(level);

    EXPECT_FALSE(board.At(0, 2));
    // EmptyConveyorSpace needs a belt to become a slot. No belt passes here, so the cell is
    // missing altogether.
    EXPECT_FALSE(board.At(1, 2));
    std::vector<IntVector2> walls;
    // Each closed side becomes a component of its own, so the slot carries four of the same kind
    // and a lookup of a single one wouldn't do.
    for (const SlotComponent* component : board.At(2, 2)->Components())
        if (component->kind == ComponentKind::WallBlocker)
            walls.push_back(static_cast<const WallBlocker*>(component)->blockDirection);
    EXPECT_THAT(walls, ElementsAre(IntVector2::left, IntVector2::right, IntVector2::up, IntVector2::down));
    EXPECT_FALSE(board.At(3, 2)->GetSlotComponent<IceBlocker>());
    EXPECT_TRUE(board.At(4, 2)->GetSlotComponent<EmptyConveyorSpace>());

    const ChipType boxes[] = {ChipType::BoxWithBurriedElement, ChipType::BoxEmpty, ChipType::BoxEmpty};
    // A slate of level 1 is kept at x = 0, where the buried element begins, but not at x = 2. The
    // one at x = 1 has level 2 and is kept.
    const bool slates[] = {true, true, false};
    for (int x = 0; x < 3; x++) {
        const auto* box = board.At(x, 1)->GetSlotComponent<NetMatchOrDestroyNextToLock>();
        EXPECT_EQ(box->initProperties.DisplayChipType(), boxes[x]);
        EXPECT_EQ(board.At(x, 1)->GetSlotComponent<SlotColorSlate>() != nullptr, slates[x]);
    }
    EXPECT_TRUE(board.At(3, 1)->GetSlotComponent<NetMatchOrDestroyNextToLock>());
    // Both cells lie under the 2 by 2 monster entered at (3, 1), which reaches right and down, so
    // neither is filled with a piece.
    EXPECT_FALSE(board.At(3, 1)->GetSlotComponent<Chip>() || board.At(4, 0)->GetSlotComponent<Chip>());

    const Chip* chip = board.At(0, 0)->GetSlotComponent<Chip>();
    EXPECT_EQ(chip->itemColor, ItemColor::Green);
    EXPECT_EQ(chip->chipTag, 7);
    EXPECT_TRUE(board.At(0, 0)->GetSlotComponent<IceBlocker>());
    EXPECT_TRUE(board.game.board.hasMoreMoves);
    // An itemLevel of 2 is worth 3 moves, not 2.
    EXPECT_EQ(board.At(1, 0)->GetSlotComponent<Chip>()->MoreMovesCount(), 3);
    EXPECT_EQ(board.At(2, 0)->GetSlotComponent<Chip>()->chipType, ChipType::VerticalRocket);
    for (int x = 0; x < 3; x++) EXPECT_EQ(board.At(x, 0)->generatorSlotSettings != nullptr, x == 1);
}

TEST_F(ConstructionTest, PiecesComeInFallOverGapsAndLeaveAsTheLevelSays) {
    OpenLevel level(2, 4);
    for (SlotDefinition& slot : level.slots) slot.slotType = SlotType::Empty;
    // Column 0 has a hole at y = 2, so a piece from (0, 3) can reach (0, 1) only by jumping over
    // it.
    for (int y : {0, 1, 3}) level.At(0, y).slotType = SlotType::PlayingSpace;
    level.At(1, 0).slotType = SlotType::PlayingSpace;
    level.At(1, 0).chipType = ChipType::Bomb; // so that it isn't shuffled
    level.At(0, 3).chipType = ChipType::FallingGingerbreadMan;
    level.At(0, 3).gravitySettings.canJumpWithGravity = true;
    level.At(0, 3).generatorSettings = {.isGeneratorOn = true, .maxFallingElementsToGenerate = 1};
    level.At(0, 0).isExitForFallingChip = true;
    // The last number acts as a weight. With 0 for orange and 1 for the bunny, new plain pieces
    // are bunnies, shown as u in the final text.
    level.generationSettings.chipSettings = {{ChipType::Chip, ItemColor::Orange, 0},
                                             {ChipType::BunnyChip, ItemColor::Red, 1}};
    level.extraFallingElements.fallingElementsList = {{}};
    level.goals.goals = {{.chipType = ChipType::FallingGingerbreadMan}};
    BuiltBoard built(level);
    built.game.StartGame(false);
    app.clock.deltaTime = 1 / 60.0f;
    std::vector<int> toRescue; // after each piece that is cleared from the exit
    for (int i = 0; i < 4; i++) {
        built.At(0, 0)->OnDestroySlot(std::make_shared<SlotDestroyParams>());
        // Update takes no time step, so the clock is set beforehand. 200 frames of 1/60 s give the
        // column about 3.3 seconds to settle after each clearing.
        for (int frame = 0; frame < 200; frame++) built.game.Update();
        toRescue.push_back(built.game.goals.goals.front()->RemainingCount());
    }
    // Two are to be rescued: the one placed at (0, 3) and one replacement. The first clearing
    // brings the placed one to (0, 1), the second to the exit, leaving 1. The replacement enters
    // at the top behind two bunnies, so the third clearing changes nothing and the fourth brings
    // the count to 0.
    EXPECT_THAT(toRescue, ElementsAre(2, 1, 1, 0));
    EXPECT_EQ(BoardText(built.game), "u #\n"
                                     "# #\n"
                                     "u #\n"
                                     "u b\n");
}

// ---- views

TEST(PieceFactories, ViewsStandInTheirCellsAndKnowWhatTheyShow) {
    // Stands in for a real view and writes down what it is told to show, so that a test can
    // compare type, layer and emptiness as text.
    struct Layers : engine::Component, MultiLayerItemView {
        std::string look;
        void Init(ChipType type, int layer) override {
            look = fmt::format("{} {}", engine::NameOf(type), layer);
        }
        // Refusing BoxEmpty makes the factory fall back to the plain Box picture.
        bool HasChipType(ChipType type) const override { return type != ChipType::BoxEmpty; }
        void SetHasEmptyChip(bool isEmpty) override {
            if (isEmpty) look += " empty";
        }
    };
    SeenBoard test("R . .\n"
                   ". . .");
    OpenLevel level(3, 2);
    level.burriedElements.elements = {{{0, 0}, {1, 1}}};
    // AddBoxToSlot gets only the slot and its definition, so the buried elements have to be
    // reachable through the game's level.
    test.game.level = std::make_shared<LevelDefinition>(level);
    test.AddPool<SeenTransform, Layers>(
        PieceType::MultiLayerItem,
        {ChipType::Box, ChipType::BasketBlocker, ChipType::BunnyChip, ChipType::IceOnChip});
    // Joins the looks of a cell's views in component order, and checks on the way that each view
    // is active and stands at the cell's center. A cell without views gives an empty string.
    auto look = [&](int x, int y) {
        std::string text;
        for (const SlotComponent* component : test.At(x, y).Components())
            if (const auto* view = component->GetComponentBehaviour<Layers>()) {
                EXPECT_EQ(component->View()->LocalPosition(), test.At(x, y).LocalPositionOfCenter());
                EXPECT_TRUE(view->object->IsActive());
                text += view->look + ",";
            }
        return text;
    };

    const SlotDefinition box{.chipType = ChipType::EmptyChipSlot, .boxLevel = 3, .colorSlateLevel = 1};
    test.game.AddBoxToSlot(test.At(0, 0), box);
    test.game.AddBoxToSlot(test.At(1, 0), box); // without a picture of its own
    // Layers count from zero, so boxLevel 3 shows as layer 2. The buried element at (0, 0) changes
    // the picture of this box only.
    EXPECT_EQ(look(0, 0), "BoxWithBurriedElement 2,");
    EXPECT_EQ(look(1, 0), "Box 2,");
    test.game.AddBasketToSlot(test.At(2, 0), {.chipType = ChipType::EmptyChipSlot, .basketLevel = 1});
    EXPECT_EQ(look(2, 0), "BasketBlocker 0 empty,");
    test.game.AddBasketToSlot(test.At(1, 1), {.chipType = ChipType::BunnyChip, .basketLevel = 2});
    test.game.CreateCharacterInSlot(test.At(1, 1), ChipType::BunnyChip, 1);
    EXPECT_EQ(look(1, 1), "BasetBlockerWithBunny 1,BunnyChip 1,");
    EXPECT_TRUE(test.At(2, 0).GetSlotComponent<MovingElement>()) << "an empty basket falls, too";
    EXPECT_FALSE(test.At(1, 1).GetSlotComponent<MovingElement>());

    engine::LogCapture log;
    EXPECT_FALSE(test.game.CreatePieceTypeBehaviour(ChipType::DiscoBall));
    EXPECT_TRUE(log.Has("NO POOL FOR DiscoBall"));
    // The flag stays set from here on, so this check comes last. The pool for boxes is still
    // there, yet no view is made.
    test.game.initParams->isHudDissabled = true;
    test.game.AddBoxToSlot(test.At(2, 1), box);
    EXPECT_EQ(look(2, 1), "");
}

TEST(PieceFactories, ParticlesBeginWhereThePieceIsSeen) {
    SeenBoard test(".");
    test.AddPool<SeenTransform>(PieceType::Chip, {ChipType::Chip});
    test.AddPool<SeenTransform>(PieceType::ChipDestroyParticles, {ChipType::Chip});
    // The back of the list is the particle pool added just above. Limiting it to Red is what makes
    // the Blue request below come back empty.
    test.game.pieceCreatorPools.back().itemColorList = {ItemColor::Red};
    const Chip* chip = test.game.CreateChipInSlot(test.At(0, 0), ItemColor::Red);
    // The view is moved away from its cell, so the test can tell a position taken from the view
    // from one taken from the slot.
    chip->View()->SetLocalPosition({1, 2, 0}); // on its way
    test.game.initParams->isHudDissabled = true;
    auto particles = [&](ItemColor color) {
        return test.game.CreateParticles(*chip, PieceType::ChipDestroyParticles, ChipType::Chip, color);
    };
    EXPECT_EQ(particles(ItemColor::Red)->LocalPosition(), engine::Vec3(1, 2, 0));
    EXPECT_FALSE(particles(ItemColor::Blue));
}

TEST_F(ConstructionTest, BeltsCountTheirColorsOnAfterThePortals) {
    // A local class can't have static data members, so the record lives in a static inside a
    // function. It is shared by all instances, because the pool creates the views and the test
    // holds no pointer to them.
    struct Pipe : engine::Component, PipeView {
        static std::vector<float>& Reds() {
            static std::vector<float> reds;
            return reds;
        }
        void SetColor(const engine::Color& color) override { Reds().push_back(color.r); }
    };
    struct Belt : engine::Component, ConveyorBeltView {
        static int& Index() {
            static int index;
            return index;
        }
        void Init(Match3Game&, const LevelDefinition::ConveyorBelt&, int index) override { Index() = index; }
    };
    auto& colors = Match3Settings::Instance().pipeSettings.colorSettings;
    // The red channel serves as a tag that tells which entry a pipe was given.
    colors = {{{1, 0, 0, 1}}, {{2, 0, 0, 1}}, {{3, 0, 0, 1}}};
    OpenLevel level(4, 3);
    for (int portal = 0; portal < 2; portal++) {
        level.At(portal, 0).portalEntranceIndex = portal;
        level.At(portal + 2, 0).portalExitIndex = portal;
    }
    for (int x = 0; x < 4; x++) {
        level.At(x, 1).isPartOfConveyor = true;
        level.At(x, 1).conveyorDirection = IntVector2::right;
    }
    // Unlike an empty space off the belts, this one lies on a belt and so becomes a slot, but
    // without a plate.
    level.At(1, 1).chipType = ChipType::EmptyConveyorSpace;

    Match3Game game; // without views these are there all the same
    // The pointer argument is never read. It only lets the compiler deduce T, the component that
    // the prefab is built with.
    auto addPool = [&]<class T>(PieceType type, T*) {
        auto pool = std::make_shared<ViewPool>();
        pool->parent = &app.scenes.Active().root->NewChild("board");
        pool->prefab = engine::Template<engine::Component>("view", [](engine::Builder& build) {
            return engine::Ref<engine::Component>(build.Child("view").Add<T>());
        });
        game.pieceCreatorPools.push_back({type, {}, {}, std::move(pool)});
    };
    addPool(PieceType::Pipe, static_cast<Pipe*>(nullptr));
    addPool(PieceType::ConveyorBelt, static_cast<Belt*>(nullptr));
    game.Init({}, {.isHudDissabled = true});
    game.CreateBoard(std::make_shared<LevelDefinition>(level));

    // Both ends of a portal share a color, so two portals record 1, 1, 2, 2. The belt goes on with
    // index 2, the third entry.
    EXPECT_THAT(Pipe::Reds(), ElementsAre(1, 1, 2, 2));
    EXPECT_EQ(Belt::Index(), 2);
    EXPECT_THAT(game.GetSlot({0, 0})->portalDestinationSlots, ElementsAre(game.GetSlot({2, 0})));
    EXPECT_TRUE(game.GetSlot({0, 0})->entrancePipe && game.GetSlot({2, 0})->exitPipe);
    EXPECT_TRUE(game.GetSlot({0, 1})->GetSlotComponent<ConveyorBeltPlate>());
    EXPECT_TRUE(game.GetSlot({1, 1})->GetSlotComponent<EmptyConveyorSpace>());
    EXPECT_FALSE(game.GetSlot({1, 1})->GetSlotComponent<ConveyorBeltPlate>());
}

TEST_F(ConstructionTest, ItFitsIntoItsPlayArea) {
    struct Screen : engine::Component, BoardScreen {
        std::optional<PlayArea> GamePlayArea() const override {
            return PlayArea{.bottomLeft = {-4, -2, 0}, .topRight = {4, 2, 0}, .position = {1, 0, 0}};
        }
    } screen;
    Match3Game game;
    game.boardContainer = &app.scenes.Active().root->NewChild("board");
    game.Init(&screen, {});
    game.CreateBoard(std::make_shared<LevelDefinition>(OpenLevel(3, 7)), {0, 10, 0});
    // The area is 8 wide and 4 high. Seven rows plus half a cell make 7.5, so the height allows 4
    // / 7.5, far less than three columns would need, and the smaller scale wins.
    EXPECT_EQ(game.boardContainer->LocalScale().x, 4 / 7.5f);
    // The area's position (1, 0, 0) and the offset (0, 10, 0) passed to CreateBoard are added.
    EXPECT_EQ(game.boardContainer->Position(), engine::Vec3(1, 10, 0));
}

TEST_F(ConstructionTest, ADamagedLevelGivesWhatThereIs) {
    OpenLevel level(4, 4);
    // Slots run row by row from the bottom, so six of the sixteen leave all of y = 0 and only x =
    // 0 and 1 of y = 1. That is why (1, 1) exists and (2, 1) doesn't.
    level.slots.resize(6);
    level.At(1, 0).slotType = SlotType::Empty;
    // The exit lies on a cell that isn't played, so the entrance must end up without a
    // destination.
    level.At(0, 0).portalEntranceIndex = level.At(1, 0).portalExitIndex = 0;
    BuiltBoard built(level);
    EXPECT_TRUE(built.At(0, 0)->portalDestinationSlots.empty());
    EXPECT_TRUE(built.At(1, 1));
    EXPECT_FALSE(built.At(2, 1));

    // Capturing starts only now, so the single error belongs to the null level and the step after
    // it adds none.
    engine::LogCapture log;
    Match3Game game;
    game.CreateBoard(nullptr);
    game.StepSymulation(0.1f, 0);
    EXPECT_EQ(log.errors, 1);
}

} // namespace
} // namespace ZVMatch3
