/*
 * Puts together the scenes that show a board. BuildLevelScreen makes the camera, the main and the
 * game screen and links them, and the three scene recipes start from it. The board itself isn't
 * built with the scene: its template goes to the main, whose CreateGame makes one when asked.
 */
#include "flow/level/match3_scene.h"

#include "flow/level/match3_game_main_test.h"
#include "match3/board/game/match3_game.h"
#include "match3/view/editor/level_editor_look.h"
#include "match3/view/ground/board_surface.h"
#include "match3/view/ground/difficulty_looks.h"
#include "match3/view/input/player_input.h"
#include "match3/view/pieces/board_pieces.h"
#include "match3/view/screen/board_camera_shaker.h"
#include "match3/view/screen/game_screen_look.h"

namespace ZVMatch3 {
namespace {

engine::Ref<Match3Game> BoardRecipe(engine::Builder& build) {
    const engine::Builder place = build.Child("game");
    auto game = place.Add<Match3Game>();
    const engine::Builder board = place.Child("board");
    // Container and shaker are set before the helpers below get the game, so these can already use
    // them.
    game->boardContainer = &board.Object();
    game->cameraShaker = board.Add<BoardCameraShaker>();
    AddPlayerInput(*game);
    AddBoardSurface(*game);
    AddDifficultyLooks(*game);
    AddBoardPieces(*game);
    return game;
}
const engine::Template<Match3Game> Board{"Board", BoardRecipe};

} // namespace

engine::Ref<Match3GameMain> BuildLevelScreen(engine::Builder& build) {
    const auto camera = build.Child("camera").At({0, 0, -10}).Add<engine::Camera>();
    camera->isMain = true;
    camera->size = 5.4f;
    camera->background = {0.74f, 0.87f, 0.93f, 1};
    auto main = build.Child("game main").Add<Match3GameMain>();
    main->camera = camera;
    main->gamePrefab = Board;
    main->parent = &build.Child("boards").Object();
    main->gameScreen = BuildGameScreen(build, camera);
    // The two know each other: the main shows stages on the screen, and the screen reaches the
    // main as its GameStarter to have boards made and removed.
    main->gameScreen->gameStarter = main;
    return main;
}

void Match3SceneRecipe(engine::Builder& build) { BuildLevelScreen(build); }

// The editor shares the level screen's camera instead of adding a second one.
void LevelEditorRecipe(engine::Builder& build) { BuildLevelEditor(build, BuildLevelScreen(build)->camera); }

void PlayLevelsRecipe(engine::Builder& build) {
    // The level screen comes first, because Match3GameMainTest needs Match3GameMain::Instance() as
    // it starts.
    Match3SceneRecipe(build);
    build.Child("level after level").Add<Match3GameMainTest>();
}

} // namespace ZVMatch3
