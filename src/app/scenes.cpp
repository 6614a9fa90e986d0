/*
 * Enters the scenes under the names by which they are loaded, each with the recipe that builds it.
 * Scenes for play stand in the same list as galleries and tools, so these are reached in the same
 * way. Recipes are only handed over here, not called.
 */
#include "app/scenes.h"

#include "app/dialog_gallery.h"
#include "app/home_tools.h"
#include "app/popup_gallery.h"
#include "app/room_tools.h"
#include "app/showcase.h"
#include "cars/screen/assemble_car_screen.h"
#include "classic/scene/game_scene.h"
#include "core/scenes/load_scene.h"
#include "flow/level/match3_scene.h"
#include "flow/start/splash_scene.h"
#include "home/home_scene.h"
#include "match3/view/pieces/piece_gallery.h"
#include "rooms/screen/decorate_room_screen.h"
#include "screens/stack/start_screens.h"

void RegisterScenes(engine::Scenes& scenes) {
    scenes.Register("Splash", game::SplashSceneRecipe);
    // The name comes from the constant in LoadSceneUtility, so that code which loads the scene
    // through it cannot drift apart from this entry.
    scenes.Register(game::LoadSceneUtility::BrightnestSceneName, Decor::HomeSceneRecipe);
    // A level, begun by LoadBoard. PlayLevels begins by itself.
    scenes.Register(game::LoadSceneUtility::Match3SceneName, ZVMatch3::Match3SceneRecipe);
    scenes.Register("PlayLevels", ZVMatch3::PlayLevelsRecipe);
    scenes.Register("LevelEditor", ZVMatch3::LevelEditorRecipe);
    scenes.Register("GameScene", classic::GameSceneRecipe);
    scenes.Register("MainUI", ZVMatch3::MainUIRecipe);
    scenes.Register("Cars", ZVMatch3::CarsRecipe);
    // Here the registered name is spelled out, so renaming the scene means changing the text
    // wherever it is asked for.
    scenes.Register("Showcase", ShowcaseRecipe);
    scenes.Register("PieceGallery", ZVMatch3::PieceGalleryRecipe);
    scenes.Register("PopupGallery", PopupGalleryRecipe);
    scenes.Register("DialogGallery", DialogGalleryRecipe);
    scenes.Register("RoomTools", RoomToolsRecipe);
    scenes.Register("HomeTools", HomeToolsRecipe);
    scenes.Register("StartScreen", ZVMatch3::StartScreenRecipe); // two ways into "MainUI"
    scenes.Register("SplashScreen", ZVMatch3::SplashScreenRecipe);
}
