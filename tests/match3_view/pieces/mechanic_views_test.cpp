/*
 * Lays out small five by five levels by hand and checks what the views of board mechanics draw:
 * snow, foam, belts, pipes, walls, ice, buried pictures and monsters. The fixture owns one game
 * object and one level. A test edits cells of that level through At and then calls Start, which
 * hands the level to the game, so edits belong before it. After that it steps frames, or drives an
 * animation itself, and reads the meshes, sprites and positions found under the game object.
 */
#include <glm/geometric.hpp>
#include <map>

#include "core/scenes/component_pool.h"
#include "engine/draw/pictures.h"
#include "match3/board/game/match3_game.h"
#include "match3/mechanics/bubbles.h"
#include "match3/mechanics/ice_blocker.h"
#include "match3/mechanics/snow_cover.h"
#include "match3/mechanics/wall_blocker.h"
#include "match3/view/ground/belt_mesh.h"
#include "match3/view/ground/board_surface.h"
#include "match3/view/pieces/board_pieces.h"
#include "match3/view/pieces/mechanic_views.h"
#include "match3/view/pieces/transform_behaviour.h"
#include "match3_view/views_test.h"

namespace ZVMatch3 {
namespace {

using engine::Vec3;

struct MechanicsTest : ViewsTest {
    engine::Ref<Match3Game> game = New("game").Add<Match3Game>();
    std::shared_ptr<LevelDefinition> level = std::make_shared<LevelDefinition>();

    MechanicsTest() {
        game->boardContainer = &game->object->NewChild("board");
        AddBoardSurface(*game);
        AddBoardPieces(*game);
        level->size = {5, 5};
        // The size has to be set first, because the slots are laid out by it. The loop below then
        // has 25 cells to turn into playing space; tests add their mechanics on top of that plain
        // board.
        level->EnsureSizeAndInit();
        for (SlotDefinition& slot : level->slots) slot.slotType = SlotType::PlayingSpace;
    }
    // Runs the whole start in the order the game needs: Init, then a board made from the level,
    // then the start of play. Tests that work on views or meshes alone skip it.
    void Start() {
        game->Init(nullptr, {.setRandomSeed = true});
        game->CreateBoard(level);
        game->StartGame(false);
    }
    // The slot is dereferenced unchecked, so x and y must lie within 0 to 4.
    SlotDefinition& At(int x, int y) { return *level->GetSlot({x, y}); }
    // Of what is drawn under that name.
    size_t Quads(std::string_view name) {
        // These meshes have four vertices to a quad, so the vertex count divided by four gives the
        // quads. The first renderer of that name decides.
        for (const auto& mesh : game->object->AllInChildren<engine::MeshRenderer>(true))
            if (mesh->object->name == name) return mesh->mesh->vertices.size() / 4;
        // Marks the test as failed without ending it, since a function that returns a value can't
        // use a fatal assertion. The 0 is there just to return something.
        ADD_FAILURE() << "There is no " << name;
        return 0;
    }
};

TEST_F(MechanicsTest, AreasFollowTheirCells) {
    for (int x = 0; x < 3; x++) At(x, 0).snowCoverLevel = 1;
    At(4, 4).hasBubbles = true;
    Start();
    // An area has four quads for a covered cell: three cells of snow make 12, one cell of foam
    // makes 4. Once the snow in (1, 0) is gone, two cells are left and 8 quads are expected.
    EXPECT_EQ(Quads("snow_area"), 12u);
    EXPECT_EQ(Quads("foam_area"), 4u);

    Slot& slot = *game->GetSlot({1, 0});
    slot.GetSlotComponent<SnowCover>()->RemoveFromGame();
    // One bubble bursts while another grows: as many as before, but elsewhere.
    game->GetSlot({4, 4})->GetSlotComponent<BubblesPieceBlocker>()->RemoveFromGame();
    game->AddBubblesToSlot(*game->GetSlot({0, 4}));
    // The areas are rebuilt while frames run, not inside the calls that change the cells.
    Frames(2);
    EXPECT_EQ(Quads("snow_area"), 8u);
    // The number of foam quads can't show this change, as it is 4 before and after. The place can:
    // cell (0, 4) is in the leftmost column and (4, 4) in the rightmost, so a mesh left from
    // before would reach far to the right of the limit.
    const auto foam = game->object->AllInChildren<engine::MeshRenderer>(true);
    for (const auto& mesh : foam)
        if (mesh->object->name == "foam_area") EXPECT_LT(mesh->mesh->Bounds().max.x, -1.4f);
}

// Each cell of the band begins where the one before ends, all around a loop.
TEST_F(MechanicsTest, BeltsHaveNoGapsAtTheirTurns) {
    // The rows are written as they look on the board, top row first, while y grows upwards. Hence
    // rows[2 - y]: y = 0 reads "^<<<". Twelve characters less the two dots make a ring of 10 cells
    // that runs clockwise.
    const std::vector<std::string> rows{">>>v", "^..v", "^<<<"};
    for (int y = 0; y < 3; y++)
        for (int x = 0; x < 4; x++) {
            const char way = rows[2 - y][x];
            if (way == '.') continue;
            At(x, y).isPartOfConveyor = true;
            At(x, y).conveyorDirection = way == '>'   ? IntVector2::right
                                         : way == '<' ? IntVector2::left
                                         : way == '^' ? IntVector2::up
                                                      : IntVector2::down;
        }
    const auto belts = level->GetConveyorBelts();
    // Fatal, because the lines below index the first belt.
    ASSERT_EQ(belts.conveyorBeltList.size(), 1u);
    ASSERT_TRUE(belts.conveyorBeltList[0].isLoop);
    engine::Mesh mesh;
    // Cells are placed 2 units apart and the last argument is 2 as well, which is the width
    // measured across the band at the end of this test.
    MakeBeltMesh(mesh, belts.conveyorBeltList[0], [](IntVector2 p) { return Vec3(p) * 2.0f; }, 2);

    std::vector<std::pair<Vec3, Vec3>> begins, ends; // left and right
    // Vertices come in pairs across the band, left then right. Along a cell uv.y runs from 0 to 1,
    // so those two values pick out its first and last pair; the pairs between them, if there are
    // some, are passed over.
    for (size_t i = 0; i < mesh.vertices.size(); i += 2) {
        if (mesh.uv[i].y == 0) begins.emplace_back(mesh.vertices[i], mesh.vertices[i + 1]);
        if (mesh.uv[i].y == 1) ends.emplace_back(mesh.vertices[i], mesh.vertices[i + 1]);
    }
    ASSERT_EQ(begins.size(), 10u);
    ASSERT_EQ(ends.size(), 10u);
    for (size_t i = 0; i < ends.size(); i++) {
        // The remainder closes the ring: after the last cell, i = 9, comes begins[0].
        const auto& next = begins[(i + 1) % begins.size()];
        EXPECT_LT(glm::distance(ends[i].first, next.first), 1e-4f) << i;
        EXPECT_LT(glm::distance(ends[i].second, next.second), 1e-4f) << i;
        EXPECT_NEAR(glm::distance(ends[i].first, ends[i].second), 2, 1e-4f) << i;
    }
}

TEST_F(MechanicsTest, OpenBeltsHavePipesOnlyWhereTheyLeaveTheBoard) {
    // The belt fills cells 0 to 3 of a row of five and runs to the right. Pieces come onto it
    // through the exit pipe at cell 0, on the edge of the board. At its other end cell 4 still
    // belongs to the board, so no entrance pipe is shown there.
    for (int x = 0; x < 4; x++) { // from the left edge to one cell before the right one
        At(x, 2).isPartOfConveyor = true;
        At(x, 2).conveyorDirection = IntVector2::right;
    }
    Start();
    auto belt = game->object->InChildren<ConveyorBeltBehaviour>();
    ASSERT_TRUE(belt);
    auto isShown = [](engine::Ref<PipeView> pipe) {
        // The belt hands out its pipes as PipeView, which is cast to reach the scene object.
        // Casting to a reference throws on a wrong type instead of giving null.
        return dynamic_cast<PipeBehaviour&>(*pipe).object->IsSetActive();
    };
    EXPECT_TRUE(isShown(belt->ExitPipe()));
    EXPECT_FALSE(isShown(belt->EntrancePipe()));
    // At the left edge of its cell.
    const Vec3 mouth = game->WorldToBoardPosition(belt->ExitPipe()->ExitWorldPosition());
    const Vec3 cell = game->LocalPositionOfCenter({0, 2});
    EXPECT_LT(mouth.x, cell.x - 0.4f);
    EXPECT_NEAR(mouth.y, cell.y, 1e-4f);
}

TEST_F(MechanicsTest, BothEndsOfAPipeHaveOneNumber) {
    // Exits run against the entrances: entrance 0 is at (0, 3) and exit 0 at (4, 1).
    for (int x = 0; x < 5; x++) {
        At(x, 3).portalEntranceIndex = x;
        At(4 - x, 1).portalExitIndex = x;
    }
    Start();
    std::map<std::string, int> ends;
    for (const auto& pipe : game->object->AllInChildren<PipeBehaviour>()) ends[pipe->label->text]++;
    // Comparing whole maps also fails on a label that shouldn't be there, such as "0" or an empty
    // one.
    EXPECT_EQ(ends, (std::map<std::string, int>{{"1", 2}, {"2", 2}, {"3", 2}, {"4", 2}, {"5", 2}}));
}

TEST_F(MechanicsTest, ABeltCarriesWallsToo) {
    for (int x = 0; x < 4; x++) {
        At(x, 2).isPartOfConveyor = true;
        At(x, 2).conveyorDirection = IntVector2::right;
    }
    At(0, 2).wallSettings.up = true;
    // A hundred moves and a hundred pieces to collect keep the level from ending while the belt
    // takes its two steps.
    level->goals = {100, {{.collectCount = 100}}};
    Start();
    // Fetched once and kept: the same component travels from slot to slot, and its slot field
    // tells where it is now.
    const auto* wall = game->GetSlot({0, 2})->GetSlotComponent<WallBlocker>();
    for (int x = 0; x < 2; x++) {
        ASSERT_EQ(wall->slot->position, (IntVector2{x, 2}));
        EXPECT_EQ(wall->View()->LocalPosition(), wall->slot->LocalPositionOfCenter());
        // Stands for a move by the player, which is what sets the belt going.
        game->board.userMovesCount++;
        // Waits until the wall has changed its slot, for 600 frames at most, so that a belt
        // standing still can't hang the test. The wait after it lets the slide end; before that
        // the view isn't at the centre of its cell.
        for (int i = 0; i < 600 && wall->slot->position.x == x; i++) Frames(1);
        while (game->IsConveyorMoving()) Frames(1);
    }
}

TEST_F(MechanicsTest, WhatCoversAPieceGoesThroughThePipeWithIt) {
    Start();
    Slot& slot = *game->GetSlot({2, 2});
    Chip* chip = slot.GetSlotComponent<Chip>();
    game->AddIceToSlot(slot, 1);
    auto* ice = dynamic_cast<TransformBehaviour*>(slot.GetSlotComponent<IceBlocker>()->View());
    auto& way = chip->teleportAnimation;
    // The chip already belongs to (2, 2). This plays just the picture of its way there, into a
    // pipe at (2, 4) and out again, downwards at both ends.
    way.StartMove({.game = game.Get(),
                   .chip = chip,
                   .positionToMoveFrom = {2, 4},
                   .directionToMoveFrom = IntVector2::down,
                   .positionToMoveTo = {2, 2},
                   .directionToMoveTo = IntVector2::down});
    while (way.IsActive()) {
        // Stepped by hand in 0.02 s without running frames, so the checks see the state right
        // after each step. IsActive is read anew below: the ice has to lose its edge in the very
        // step that ends the move.
        way.OnUpdate({0, 0.02f});
        for (const auto& picture : ice->spriteRenderers) EXPECT_EQ(picture->edge.has_value(), way.IsActive());
        EXPECT_EQ(ice->LocalPosition(), chip->View()->LocalPosition());
    }
}

TEST_F(MechanicsTest, BurriedPicturesAreTurnedToFitTheirCells) {
    using Element = LevelDefinition::BurriedElement;
    auto made = game->CreateBurriedElement();
    auto view = dynamic_cast<BurriedElementBehaviour*>(made.Get());
    // The extent is the size on the board. A horizontal element of 1 by 2 has to cover 2 by 1,
    // while 2 by 1 and vertical stays as it is. For 3 by 1 nothing is shown, and its extent isn't
    // looked at.
    struct {
        IntVector2 size;
        Element::Orientation orientation;
        int shown;
        engine::Vec2 extent;
    } cases[] = {{{1, 2}, Element::Orientation::Vertical, 1, {1, 2}},
                 {{1, 2}, Element::Orientation::Horizontal, 1, {2, 1}},
                 {{2, 1}, Element::Orientation::Vertical, 1, {2, 1}},
                 {{3, 1}, Element::Orientation::Vertical, 0, {0, 0}}}; // there is no such picture
    for (const auto& each : cases) {
        // One view serves all cases, so Init also has to put away the picture of the case before.
        view->Init({.size = each.size, .orientation = each.orientation});
        int shown = 0;
        for (const auto& element : view->elements) {
            if (!element.image->IsSetActive()) continue;
            shown++;
            const auto size = element.image->Get<engine::SpriteRenderer>()->WorldBounds().Size();
            EXPECT_NEAR(size.x, each.extent.x, 1e-4f);
            EXPECT_NEAR(size.y, each.extent.y, 1e-4f);
        }
        EXPECT_EQ(shown, each.shown);
    }
}

TEST_F(MechanicsTest, MonstersEatAndStopCounting) {
    auto made = game->CreateMonsterElementBehaviour();
    auto view = dynamic_cast<MonsterElementBehaviour*>(made.Get());
    view->Init({.size = {2, 3}, .itemColor = ItemColor::Blue});
    EXPECT_EQ(view->monsterSprite->WorldBounds().Size(), Vec3(2, 3, 0));
    // Compares channels rather than an exact colour, so the tint may be changed as long as it
    // stays bluish.
    EXPECT_GT(view->monsterSprite->color.b, view->monsterSprite->color.r);
    EXPECT_EQ(view->foodSprite->sprite, engine::GetSprite("pieces/blue"));
    view->SetCount(3);
    EXPECT_EQ(view->label->text, "3");
    view->DoEatAnimation();
    // Two frames are enough for the animator to go into "eat"; within about a second more it has
    // to find its own way back to "idle".
    Frames(2);
    EXPECT_TRUE(view->monsterAnimator->IsIn("eat"));
    Frames(60);
    EXPECT_TRUE(view->monsterAnimator->IsIn("idle"));
    view->SetCount(0);
    EXPECT_FALSE(view->label->object->IsSetActive());
}

} // namespace
} // namespace ZVMatch3
