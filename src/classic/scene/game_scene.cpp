/*
 * Builds the scene of the classic board and starts its level. GameSceneRecipe reads the tables,
 * then makes the camera, the pools, the skins, the backdrop, the play components, the board and
 * the display, and ties them together. Once the scene stands, GameScene picks the level and hands
 * it to GameMain. GameCameraSetup fits the view to the shape of the screen on each update.
 */
#include "classic/scene/game_scene.h"

#include <cmath>

#include "classic/board/board_manager.h"
#include "classic/board/map_change.h"
#include "classic/content/look.h"
#include "classic/content/template_table.h"
#include "classic/hud/level_hud.h"
#include "classic/hud/tutorial_controller.h"
#include "classic/input/animation_assistant.h"
#include "classic/input/control_assistant.h"
#include "classic/levels/map_data.h"
#include "classic/play/game_main.h"
#include "classic/scene/camera_target_delegate.h"
#include "classic/scene/jewel_pack_manager.h"
#include "classic/tables/server_data_table.h"
#include "core/player/player_data.h"
#include "core/scenes/screen_fitting.h"
#include "effects/decor_blur_image_manager.h"

namespace classic {

using engine::Ref;
namespace ui = engine::ui;

// The flag belongs to the App, so building the scene again doesn't read the tables a second time.
// It is set before the reading starts.
void LoadLevels() {
    struct Once {
        bool isDone = false;
    };
    bool& isDone = engine::App::Get().Own<Once>().isDone;
    if (isDone) return;
    isDone = true;
    ServerDataTable::Instance()->LoadTableFromLocalFile();
}

// A map that was chosen and isn't marked as new goes before the level from the player's data.
// LevelFor and the chosen map both come from MapData, which LoadLevels has to have filled by now.
void GameScene::Started() {
    const int level = MapData::LevelFor(game::PlayerData::Current().match3Data.level);
    const auto chosen = MapData::main();
    GameMain::main()->StartProto(chosen && !chosen->isNewLevel ? chosen->gid : level);
}

// Below 4:3 the whole width must still be seen.
float GameCameraSetup::SizeFor(float aspect) {
    constexpr float narrowest = 4.0f / 3, widest = 7.0f / 3;
    // Keeps the width that is seen at 4:3: at an aspect of 1 the size is 400 * 4/3, about 533, and
    // half the width is the same 533. Leaving here also keeps a negative base out of pow below.
    if (aspect < narrowest) return maxSize * narrowest / aspect;
    // The small exponent makes the size fall fast just above 4:3 and slowly later. At 16:9 the
    // base is 0.444 and t about 0.78, which gives a size of about 341. Beyond 7:3 t passes 1 and
    // the size goes on below minSize.
    const float t = std::pow((aspect - narrowest) / (widest - narrowest), 0.3f);
    return engine::LerpUnclamped(maxSize, minSize, t);
}

void GameCameraSetup::Created() {
    object->SetLocalPosition(object->LocalPosition() - engine::Vec3(7, 0, 0));
    // Sets the size right away instead of leaving it to the first update.
    Update();
}

void GameCameraSetup::Update() {
    const auto camera = object->Get<engine::Camera>();
    camera->size = SizeFor(camera->Aspect());
}

namespace {

Ref<engine::Camera> BuildCamera(const engine::Builder& scene) {
    const engine::Builder eye = scene.Child("camera").At({0, 0, -1000});
    const auto camera = eye.Add<engine::Camera>();
    camera->isMain = true;
    camera->farthest = 3000;
    camera->background = {0.98f, 0.84f, 0.87f, 1};
    eye.Add<GameCameraSetup>();
    // Comes after the position and the farthest distance are set, as both are read there.
    AddCameraTargetDelegate(eye.Child("board picture"), camera);
    return camera;
}

void BuildSkins(const engine::Builder& scene) {
    const auto skins = scene.Child("skins").Add<JewelPackManager>();
    // Both pools are looked up by name among the scene's children, so they have to exist before
    // this.
    skins->poolBlock = scene.Object().Child("Blocks")->Get<engine::ObjectPool>();
    skins->poolEffect = scene.Object().Child("GameEffect")->Get<engine::ObjectPool>();
    // The place in the list is the colour's id. The empty one, id 1, leaves that colour as the
    // pools have it.
    skins->jewelPacks = {{"fruit",
                          {"pieces/fruit/red", "", "pieces/fruit/yellow", "pieces/fruit/green",
                           "pieces/fruit/blue", "pieces/fruit/purple"},
                          "effects/soft_dot"}}; // juice
}

// The room that the player comes from, or a picture.
Ref<ui::Graphic> AddBackground(const ui::Builder& canvas) {
    const auto picture = canvas.Image({.name = "picture", .picture = "classic/backdrop"});
    picture.Add<game::BackgroundFitCamera>();
    const auto room = canvas.RawImage({.name = "room", .anchor = ui::Fill, .color = {0.8f, 0.8f, 0.8f, 1}},
                                      game::DecorBlurImageManager::ApplyBlur());
    // Without a texture there is no room to show, so it is switched off and the plain picture is
    // returned as the background.
    room.Object().SetActive(room->texture != nullptr);
    if (room->texture) return room;
    return picture;
}

} // namespace

void GameSceneRecipe(engine::Builder& build) {
    LoadLevels();
    const auto camera = BuildCamera(build);
    BuildContent(build);
    BuildSkins(build); // before all others: pieces are made of what the pools have by then

    const ui::Builder behind(build.Child("backdrop"));
    // The distance of 2000 has to stay below the camera's farthest, 3000, or the backdrop is cut
    // away.
    const auto canvas =
        behind.Canvas({.name = "canvas", .camera = camera, .distance = 2000, .order = BackdropOrder});
    const Ref<ui::Graphic> background = AddBackground(canvas);
    // Behind all buttons: what the fingers do on the board.
    const auto touches = canvas.Panel({.name = "touches", .anchor = ui::Fill, .color = engine::Clear});

    const engine::Builder play = build.Child("GameMain");
    AddGameMain(play);
    play.Add<AnimationAssistant>();
    const auto control = play.Add<ControlAssistant>();
    // The handler sits on the clear panel that fills the canvas, and the control turns to it for
    // input.
    control->input = touches.Add<game::InputHandler>();
    control->controlCamera = camera;
    play.Add<TutorialController>();
    const auto board = AddBoardManager(build.Child("Board"));
    board->mapChange->cameras = {camera->object};
    const auto hud = BuildLevelHud(build, camera);
    hud->background = background;
    // Started needs GameMain, which was added above.
    build.Child("GameScene").Add<GameScene>();
}

} // namespace classic
