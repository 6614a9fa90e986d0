/*
 * Times frames of a 9 x 9 board under two loads: a game that plays itself, and chips that the
 * benchmark shifts and bursts by hand. Both start from the same PlayedBoard, whose constructor
 * makes the camera, the surface, the pieces and the level and then starts the game. A timed
 * iteration ends in PlayedBoard's Frame, which advances the app and then collects what the camera
 * would draw. Collecting is called by hand because the screen's own drawing is switched off.
 */
#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>

#include "engine/app.h"
#include "engine/draw/camera.h"
#include "engine/draw/drawing.h"
#include "engine/draw/screen.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/levels/level_db.h"
#include "match3/view/ground/board_surface.h"
#include "match3/view/pieces/board_pieces.h"

// What a frame of a full board costs the game, without the graphics processor: rules, cloth, effects, and the
// triangles of all that.
using namespace engine;
using namespace ZVMatch3;

namespace {

// A board that plays by itself.
struct PlayedBoard {
    // Declared first because members are initialised in this order, and root refers into the scene
    // that app owns.
    App app{{.dataFolder = "/tmp/board_frame", .assetsFolder = ASSETS_FOLDER}};
    SceneObject& root = *app.scenes.Active().root;
    Ref<Camera> camera;
    Ref<Match3Game> game;
    std::shared_ptr<LevelDefinition> level = std::make_shared<LevelDefinition>();

    // The order counts: the container is set before surface and pieces are added, and MakeLevel
    // has filled the level before CreateBoard gets it.
    PlayedBoard() {
        Screen::Get().draws = false;
        camera = root.NewChild("camera").Add<Camera>();
        camera->object->SetPosition({0, 0, -10});
        SceneObject& board = root.NewChild("board");
        game = board.Add<Match3Game>();
        game->boardContainer = &board;
        AddBoardSurface(*game);
        AddBoardPieces(*game);
        Match3GameParams params;
        params.isAIPlayer = params.setRandomSeed = true;
        game->Init(nullptr, params);
        game->board.ignoreEndConditions = true;
        MakeLevel();
        game->CreateBoard(level);
        game->StartGame(false);
    }

    // 9 x 9 cells, a third of them with something in the way.
    void MakeLevel() {
        level->size = {9, 9};
        level->EnsureSizeAndInit();
        for (SlotDefinition& cell : level->slots) {
            // Both 18 and 3y divide by 3, so kind does so just in columns 0, 3 and 6. There each
            // of the rows 0 to 5 meets another of the six cases: (0, 0) gives 0, a box; (0, 1)
            // gives 3, a chain; (3, 0) gives 15, a bunny. That makes 18 of 54 cells.
            const int kind = (cell.position.x * 5 + cell.position.y * 3) % 18;
            cell.slotType = SlotType::PlayingSpace;
            cell.generatorSettings.isGeneratorOn = cell.position.y == 8;
            cell.colorSlateLevel = cell.position.y < 4 ? 3 : 0;
            // Rows 6 to 8 stay free of obstacles, the generators' row among them.
            if (cell.position.y > 5) continue;
            if (kind == 0) cell.boxLevel = 3;
            if (kind == 3) cell.chainLevel = 2;
            if (kind == 6) cell.iceLevel = 3;
            if (kind == 9) cell.netLevel = 1;
            if (kind == 12) cell.chipType = ChipType::CookiePickup;
            if (kind == 15) cell.chipType = ChipType::BunnyChip;
        }
    }

    // The app goes first, so that Collect sees the positions of this frame and not those of the
    // last.
    void Frame() {
        app.Frame();
        Drawing::Get().Collect({camera.Get()});
    }
};

void Played(benchmark::State& state) {
    PlayedBoard board;
    std::vector<double> frames;
    for (auto _ : state) {
        const auto start = std::chrono::steady_clock::now();
        board.Frame();
        const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
        frames.push_back(taken.count());
    }
    std::sort(frames.begin(), frames.end());
    // With 3600 frames this is index 3564 of the sorted times, so 35 frames took at least as long.
    state.counters["slowest_of_100"] = frames[frames.size() * 99 / 100];
    state.counters["slowest"] = frames.back();
    state.counters["moves"] = board.game->board.userMovesCount;
}
BENCHMARK(Played)->Unit(benchmark::kMillisecond)->Iterations(3600);

// All pieces fall, and all burst: more than ever happens.
void EverythingAtOnce(benchmark::State& state) {
    PlayedBoard board;
    // The loop below moves the chips itself, so the self-play that the constructor asked for is
    // turned off again.
    board.game->initParams->isAIPlayer = false;
    float way = 0;
    for (auto _ : state) {
        // Climbs by 0.2 a frame; the frame after it has passed 1 sets it back to 0, and in that
        // frame the chips burst.
        way = way > 1 ? 0 : way + 0.2f;
        for (Slot* slot : board.game->board.slots)
            if (Chip* chip = slot ? slot->GetSlotComponent<Chip>() : nullptr; chip && chip->View()) {
                // Counted from the slot's centre, not from where the chip is now, so the shifts
                // don't add up over the frames.
                chip->View()->SetLocalPosition(slot->LocalPositionOfCenter() + Vec3(0, way, 0));
                if (way == 0)
                    board.game->particles.CreateParticles(*chip, PositionType::OnDestroyChip, ChipType::Chip,
                                                          chip->itemColor);
            }
        board.Frame();
    }
}
BENCHMARK(EverythingAtOnce)->Unit(benchmark::kMillisecond)->Iterations(600);

} // namespace
