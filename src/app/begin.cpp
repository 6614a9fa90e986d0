/*
 * Takes a standing App to its first scene. BeginGame settles the scene's name, loads the player's
 * record and the texts, makes what outlives scenes and adds the features, and loads the scene
 * last, so that it finds all this in place. The helpers pass the chosen experiments on to the
 * board and set the player's level.
 */
#include "app/begin.h"

#include <stdexcept>

#include "app/scenes.h"
#include "cars/model/car_scene_data.h"
#include "classic/add_classic.h"
#include "classic/scene/game_scene.h"
#include "core/inventory/zv_test.h"
#include "core/lasting_parts.h"
#include "core/player/model.h"
#include "core/scenes/load_scene.h"
#include "core/texts/custom_localization.h"
#include "engine/input/input.h"
#include "events/add_events.h"
#include "events/quests/quest_utility.h"
#include "flow/add_flow.h"
#include "flow/start/game_start_controller.h"
#include "flow/start/piggy_bank_test.h"
#include "home/home_scene.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/board/settings/board_experiments.h"
#include "match3/view/screen/game_screen_look.h"
#include "rewards/add_rewards.h"
#include "rewards/credit.h"
#include "rooms/scene/room_scene_data.h"
#include "services/lasting_services.h"
#include "shop/add_shop.h"

namespace {

// Copies one way only: a value set on the board's side lasts until the next Update.
void TellBoardOfExperiments() {
    auto& board = ZVMatch3::BoardExperiments::Instance();
    board.stagesDBName = game::ZVTest::StagesDBName();
    board.settingsDBName = game::ZVTest::SettingsDBName();
    board.match3ParticlesVariant = game::ZVTest::Match3ParticlesVariant();
}

// They may change while the app runs.
struct ExperimentsTeller : engine::Component {
    void Update() override { TellBoardOfExperiments(); }
};

// Levels count from 1: level 5 marks 4 stages as passed. Below 1 the player's progress stays as it
// is, though new stages are still met.
void FindLevel(int level) {
    const auto stages = ZVMatch3::Match3StagesDB::Instance();
    if (!stages) return;
    stages->MeetNewStages();
    if (level < 1) return;
    stages->SetStagesPassed(level - 1);
    game::PlayerData::Current().giam_movecount = game::GameStartController::giam_movecount; // as after "Play"
}

} // namespace

void BeginGame(engine::App& app, std::string scene, int level) {
    RegisterScenes(app.scenes);
    // Checked before anything is loaded, so a wrong name leaves the record alone. An empty name
    // passes and means the first scene.
    if (!scene.empty() && !app.scenes.Knows(scene)) throw std::runtime_error("There is no scene " + scene);
    // The classic board stands in for the live one, so that all ways to a level lead there.
    const bool isClassic = scene == "GameScene";
    if (isClassic) {
        // From here on the name is the live board's, so isClassic has to remember what was asked
        // for.
        scene = game::LoadSceneUtility::Match3SceneName;
        app.scenes.Register(scene, classic::GameSceneRecipe);
    }
    // Before Load, so that the record isn't read while a save is still under way.
    game::FinishSaving();
    game::Model::Instance().Load();
    game::CustomLocalization::Load();
    game::MakeLastingParts();
    game::MakeLastingServices();
    app.scenes.surviving.root->NewChild("saver").Add<game::PiggyBankTest>();
    // Done once by hand, because FindLevel and the first scene come before the first Update of
    // ExperimentsTeller.
    TellBoardOfExperiments();
    FindLevel(level);
    game::AddRewards();
    ZVMatch3::AddLevelPopups();
    game::AddEvents();
    game::AddFlow();
    Decor::AddHome();
    classic::AddClassic();
    ZVMatch3::AddRooms();
    ZVMatch3::AddCars();
    if (isClassic) classic::StandIn();
    app.scenes.surviving.root->NewChild("experiments").Add<ExperimentsTeller>();
    game::AddShop(); // last: it credits the orders that a killed run still owes
    if (scene == game::LoadSceneUtility::BrightnestSceneName)
        game::QuestUtility::BeginDay(); // as the splash does
    engine::Input::Get().multiTouch = engine::Input::Get().secondTaps = false;
    // It stays empty where the game begins in its first scene.
    game::LoadSceneManager::Instance()->currentSceneName = scene;
    app.scenes.LoadNow(scene.empty() ? app.scenes.First() : scene);
}
