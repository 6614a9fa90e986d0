/*
 * Tests how pieces and their effects look and behave at three levels: a bare game that has only
 * its pools, a gallery scene whose rendered pixels are counted cell by cell, and sample levels
 * that play by themselves. The two fixtures build their game in the constructor, so each test
 * starts from a fresh one. The played levels need no picture: a run is boiled down to one string
 * per simulated second, and two runs with the same seed must give equal strings with and without
 * views.
 */
#include "core/scenes/component_pool.h"
#include "core/scenes/match3_particle_system.h"
#include "engine/draw/camera.h"
#include "engine/draw/screen.h"
#include "engine/log.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/levels/level_db.h"
#include "match3/mechanics/slot_color_slate.h"
#include "match3/view/ground/board_surface.h"
#include "match3/view/pieces/board_pieces.h"
#include "match3/view/pieces/piece_gallery.h"
#include "match3/view/pieces/transform_behaviour.h"
#include "match3_view/pieces_at_rest.h"
#include "match3_view/views_test.h"

// The looks of a whole board, as its pools make them.

namespace ZVMatch3 {
namespace {

// A game with pools but no level, so effects can be made without any slots. Members are
// initialised from top to bottom, and game is added to board, so it has to stay below it.
struct BoardPiecesTest : ViewsTest {
    engine::SceneObject& board = root.NewChild("board");
    engine::Ref<Match3Game> game = board.Add<Match3Game>();

    BoardPiecesTest() {
        game->boardContainer = &board;
        AddBoardPieces(*game);
    }
    // The result is empty when CreateParticles returns no effect, so front() on it is only for
    // combinations that have one.
    std::vector<engine::Ref<engine::ParticleSystem>> Spawn(PositionType type, ChipType chipType,
                                                           ItemColor color) {
        auto effect = game->particles.CreateParticles(engine::Vec3(0), type, chipType, color);
        return effect ? effect->AllInChildren<engine::ParticleSystem>()
                      : std::vector<engine::Ref<engine::ParticleSystem>>();
    }
};

// Takes an instance straight from each pool, not by position, chip and colour, so that no pool is
// left out. It therefore starts the particle systems itself.
TEST_F(BoardPiecesTest, EveryEffectIsSeenAndGoesWithItsLastParticle) {
    for (const auto& pool : game->particles.pieceCreatorPools) {
        auto effect = pool.pool->Instantiate();
        effect->object->Get<Match3ParticleSystem>()->StartParticleSystems();
        Frames(3);
        for (const auto& part : effect->object->AllInChildren<engine::ParticleSystem>())
            EXPECT_FALSE(part->particles.empty()) << effect->object->name << " " << part->object->name;
        // The handle turns empty once the effect is destroyed, which ends the loop; an effect that
        // is still there after 180 frames fails the check below it.
        for (int i = 0; effect && i < 180; i++) {
            const auto parts = effect->object->AllInChildren<engine::ParticleSystem>();
            // Read before the frame is stepped: if no system is alive at this point, one more
            // frame must remove the effect. Afterwards the handle may already be empty and could
            // not be asked.
            const bool isAlive =
                std::any_of(parts.begin(), parts.end(), [](const auto& p) { return p->IsAlive(); });
            Frames(1);
            if (isAlive) continue;
            ASSERT_FALSE(effect) << effect->object->name;
        }
        EXPECT_FALSE(effect) << "goes on for ever: " << effect->object->name;
    }
}

TEST_F(BoardPiecesTest, EffectsGoWithTheBoard) {
    const auto ring = Spawn(PositionType::OnDestroyChip, ChipType::Chip, ItemColor::Red).front();
    Frames(3);
    // The effect was made at the origin and only the board is moved, so particles that are already
    // three frames old have to come along: the middle of their bounds goes from about 0 to 5.
    board.SetPosition({5, 0, 0});
    Frames(1);
    EXPECT_NEAR((ring->WorldBounds().min.x + ring->WorldBounds().max.x) / 2, 5, 0.1f);
}

TEST_F(BoardPiecesTest, PiecesBurstInTheirOwnColour) {
    // Keyed by object name, so of several systems with the same name the last one counts.
    auto colorsOf = [&](ItemColor color) {
        std::map<std::string, engine::Color> colors;
        for (const auto& part : Spawn(PositionType::OnDestroyChip, ChipType::Chip, color))
            colors[part->object->name] = part->settings.colors.front();
        return colors;
    };
    auto red = colorsOf(ItemColor::Red), blue = colorsOf(ItemColor::Blue);
    // Comparing channels leaves the exact shades free to change. The sparkles must stay pure
    // white, untouched by the piece's colour.
    EXPECT_GT(red["bits"].r, red["bits"].b);
    EXPECT_LT(blue["bits"].r, blue["bits"].b);
    EXPECT_EQ(red["sparkles_ignore"], engine::White);
}

// ---- on a board

struct Gallery : ViewsTest {
    engine::Ref<Match3Game> game;

    Gallery() {
        // The size is set before the scene loads, and Filled counts on this height of 540.
        engine::Screen::Get().width = 960;
        engine::Screen::Get().height = 540;
        app.scenes.Register("gallery", PieceGalleryRecipe);
        app.scenes.LoadNow("gallery");
        game = engine::Find<Match3Game>();
        Frames(3);
    }
    // How much of a cell is drawn over the background.
    float Filled(const engine::Pixels& picture, const Slot& slot) const {
        const auto camera = engine::Camera::Main();
        const engine::Vec3 centre =
            camera->WorldToScreen(game->LocalToWorldPosition(slot.LocalPositionOfCenter()));
        // Converts 0.45 of a unit to pixels, which keeps the square just inside its cell. With a
        // camera size of 5, 540 / 10 gives 54 pixels a unit, so half is 24 and the square has 49 x
        // 49 pixels.
        const int half = int(0.45f * 540 / (2 * camera->size));
        const engine::Color32 background = camera->background;
        int drawn = 0, all = 0;
        for (int y = -half; y <= half; y++)
            for (int x = -half; x <= half; x++, all++) {
                const auto& pixel = picture.At(int(centre.x) + x, int(centre.y) + y);
                // Red and green must differ by more than 40 together: 25 and 20 count as drawn, 40
                // and 0 don't. A difference in blue alone is not noticed.
                drawn += std::abs(pixel.r - background.r) + std::abs(pixel.g - background.g) > 40;
            }
        return float(drawn) / float(all);
    }
};

TEST_F(Gallery, ShowsEveryKindOfPiece) {
    const engine::Pixels picture = engine::ScreenPicture();
    engine::SavePng(picture, testing::TempDir() + "piece_gallery.png"); // to look at
    int shown = 0;
    for (const Slot* slot : game->board.slots) {
        if (!slot) continue;
        const bool isGrass = slot->GetSlotComponent<SlotColorSlate>() != nullptr;
        // A slot with a colour slate passes with a twentieth of its square drawn, the others need
        // a fifth.
        EXPECT_GT(Filled(picture, *slot), isGrass ? 0.05f : 0.2f)
            << slot->position.x << ", " << slot->position.y;
        shown++;
    }
    // Without this, a gallery with few or no slots would pass the loop unnoticed.
    EXPECT_GT(shown, 70);
}

TEST_F(Gallery, NewPiecesComeOutFromUnderTheEdge) {
    Slot& slot = *game->GetSlot({0, 6}); // in the upper row
    slot.canGenerateChip = true;
    auto* view = dynamic_cast<TransformBehaviour*>(slot.GetSlotComponent<Chip>()->View());
    // A reference to the renderer's own edge, so the checks below see it both set and cleared.
    const auto& edge = view->clothRenderers.front()->edge;
    // The cell ends 0.5 above its centre, so a piece 0.75 above it has its middle 0.25 beyond the
    // edge. The edge is in world units, hence the board's scale: at 0.8 the distance is 0.2.
    view->SetLocalPosition(slot.LocalPositionOfCenter() + engine::Vec3(0, 0.75f, 0));
    ASSERT_TRUE(edge);
    EXPECT_EQ(edge->outwards, engine::Vec2(0, 1));
    const float scale = game->boardContainer->LocalScale().x;
    EXPECT_NEAR(edge->Beyond(view->object->Position()), 0.25f * scale, 1e-4f); // a quarter is below the edge
    view->SetLocalPosition(slot.LocalPositionOfCenter());
    EXPECT_FALSE(edge);
}

TEST_F(Gallery, WhatIsInAPipeIsNotSeen) {
    game->GetSlot({0, 6})->GetSlotComponent<Chip>()->AttachGrowingElement(
        game->CreateGrowingElementPieceBehaviour());
    for (IntVector2 cell : {IntVector2{0, 6}, {8, 5}}) { // a piece with a flower, and a magic hat
        const Slot& slot = *game->GetSlot(cell);
        const engine::Vec3 centre = slot.LocalPositionOfCenter();
        // Measured before anything is hidden, as the full amount that the shares refer to.
        const float whole = Filled(engine::ScreenPicture(), slot);
        for (float share : {0.0f, 0.5f, 1.0f}) { // that is below the mouth
            for (const SlotComponent* each : slot.Components()) {
                if (!each->View()) continue;
                // A share of 0 puts the edge at the bottom of the cell, 0.5 through its middle and
                // 1 at its top. If whole is 0.6, about 0, 0.3 and 0.6 must remain. Each view in
                // the slot gets the same edge, as several can be drawn in one cell.
                each->View()->HideBeyond(centre + engine::Vec3(0, share - 0.5f, 0), {0, 1, 0});
                each->View()->SetLocalPosition(centre);
            }
            Frames(1);
            EXPECT_NEAR(Filled(engine::ScreenPicture(), slot), share * whole, 0.05f) << cell.x;
        }
    }
}

// ---- in play

// Everything that the rules can tell apart, after each second of a game that plays by itself.
std::vector<std::string> Play(const char* levelName, bool isSeen) {
    engine::App app{{.dataFolder = testing::TempDir() + "views"}};
    auto game = app.scenes.Active().root->NewChild("game").Add<Match3Game>();
    game->boardContainer = &game->object->NewChild("board");
    AddBoardSurface(*game);
    AddBoardPieces(*game);
    Match3GameParams params;
    // The computer makes the moves and the seed is fixed, so a run can be repeated exactly.
    params.isAIPlayer = params.setRandomSeed = true;
    params.randomSeed = 7;
    // The one setting that differs between the two runs of a level; anything else that depended on
    // isSeen would spoil the comparison.
    params.isHudDissabled = !isSeen;
    game->Init(nullptr, params);
    // The exchange below changes the level, so it works on a clone and the next run starts from
    // the database's own.
    auto level =
        std::make_shared<LevelDefinition>(LevelDB::NamedInstance("SampleLevels")->Get(levelName)->Clone());
    level->ExchangeBurriedElementsForSmallOnes();
    game->CreateBoard(level);
    game->StartGame(false);
    std::vector<std::string> states;
    for (int second = 0; second < 20; second++) {
        for (int i = 0; i < 60; i++) {
            app.Frame();
            // Checked after every frame, not once a second, so a short-lived mismatch is caught
            // too.
            EXPECT_EQ(CellsAmiss(*game), "") << levelName << ' ' << second;
        }
        std::string state = std::to_string(game->board.userMovesCount) + ":";
        for (const Slot* slot : game->board.slots) {
            const Chip* chip = slot ? slot->GetSlotComponent<Chip>() : nullptr;
            // Type 2 with colour 1 gives 'A' + 6 + 1, an 'H'. A missing slot leaves a bare dot,
            // while a slot without a chip leaves a dot followed by its blocker level, such as
            // ".0".
            state += chip ? char('A' + int(chip->chipType) * 3 % 50 + int(chip->itemColor) % 6) : '.';
            if (slot) state += std::to_string(slot->TotalBlockerLevel());
        }
        states.push_back(state);
    }
    return states;
}

TEST(PlayedBoard, GoesTheSameWayWithAndWithoutViews) {
    // Set up before the first level, so that errors logged during any of the runs are counted at
    // the end.
    engine::LogCapture log;
    for (const char* level :
         {"boxes_and_nets", "chains_and_ice", "rocks_and_bubbles", "baskets", "hats", "growing_element",
          "pickups", "slates_over_burried_elements", "open_belt", "loop_belt_and_portals", "monster",
          "carpet", "snow_cover", "jump_ramps", "weighted_generators"})
        EXPECT_EQ(Play(level, true), Play(level, false)) << level;
    EXPECT_EQ(log.errors, 0) << log.text;
}

} // namespace
} // namespace ZVMatch3
