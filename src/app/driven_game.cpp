/*
 * Plays the game without a window, in runs that follow one another over the same data folder.
 * Begin builds the App, fixes the clock and what the device and screen report, hands the App to
 * the driver and starts the game; End takes it down again. The options carry what one run passes
 * to the next, so Restart changes them between reading the old clock and beginning anew. A step
 * that can't be done throws.
 */
#include "app/driven_game.h"

#include <filesystem>
#include <stdexcept>

#include "app/begin.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "engine/draw/screen.h"
#include "engine/files.h"
#include "engine/system/device.h"
#include "flow/lessons/tutorial_manager.h"
#include "match3/board/game/match3_game.h"
#include "match3/view/screen/game_screen.h"
#include "services/basics/services_file.h"

using namespace engine;

DrivenGame::DrivenGame(Options asked, std::function<void()> prepareRun)
    : options(std::move(asked)), prepare(std::move(prepareRun)) {
    driver.steps = {{"restart", [this] { Restart(); }}, {"win", [this] { Win(); }}};
    using namespace game::LoadSceneUtility;
    // Each step holds its own copy of the name, as the list looped over is gone by the time a
    // script asks for the step.
    for (const std::string& scene : {BrightnestSceneName, Match3SceneName})
        driver.steps["scene " + scene] = [this, scene] { GoTo(scene); };
    Begin();
}

void DrivenGame::Begin() {
    app = std::make_unique<App>(AppSettings{.dataFolder = options.dataFolder, .seed = options.seed});
    // Without a time of its own the run keeps the clock the App came with; the offset of 0 makes
    // local time UTC on any machine.
    if (options.now) app->clock.SetUtc(*options.now);
    app->clock.SetLocalOffset(0);
    Device& device = Device::Get();
    device.language = options.language.value_or(Language::English);
    device.model = device.name = "driven";
    device.systemMemory = 4096;
    device.networkReachable = true;
    Screen& screen = Screen::Get();
    screen.FitInto({options.width, options.height});
    // Unless it is given, the density follows the height, so half the lines give half the dots per
    // inch and the screen stays as high as a phone's.
    screen.dotsPerInch = options.dotsPerInch > 0 ? options.dotsPerInch : float(screen.height) / PhoneHeight;
    if (!FileExists(game::ServicesFile::PathInDataFolder()))
        game::ServicesFile::Current() = game::ServicesFile::Quiet(); // a script must meet no panel
    // Comes after the defaults above, so that it can replace them, and before the game starts and
    // reads them.
    if (prepare) prepare();
    driver.Take(*app);
    BeginGame(*app, options.scene, options.level);
}

void DrivenGame::Restart() {
    // Has to be read before End destroys the app and its clock.
    options.now = app->clock.UtcTicks();
    options.level = 0; // as it was played
    End();
    Begin();
}

// As the game changes its scene: no pop-up stays, and it asks by name where it is.
void DrivenGame::GoTo(const std::string& scene) {
    Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
    game::LoadSceneManager::Instance()->currentSceneName = scene;
    app->scenes.Load(scene);
    driver.Wait(Driver::frameTime);
}

void DrivenGame::End() {
    // A game that has quit has written its files in its own way, so they stay as they are.
    if (app->isQuitting) return app.reset();
    // What is still written while the memory is cleared never happened.
    namespace fs = std::filesystem;
    // With "/tmp/save/" the copy would become "/tmp/save/.killed", inside the very folder that is
    // copied.
    const fs::path folder = fs::canonical(app->settings.dataFolder); // without a slash at its end
    const fs::path kept = folder.string() + ".killed";
    // What an earlier run may have left there would mix with the new copy.
    fs::remove_all(kept);
    fs::copy(folder, kept, fs::copy_options::recursive);
    // Destroying the app may write files. The folder is then emptied and filled from the copy, so
    // that new files go as well as changed ones.
    app.reset();
    for (const auto& each : fs::directory_iterator(folder)) fs::remove_all(each); // it may be the current one
    fs::copy(kept, folder, fs::copy_options::recursive);
    fs::remove_all(kept);
}

namespace {

// A lesson waits for its own move, which the automatic player doesn't know.
void FollowLesson(ZVMatch3::Match3Game& game) {
    // The count of moves made is the index of the lesson's next one; past the last, nothing is
    // done here.
    const auto& lessons = game.level->tutorialMatches;
    const auto move = size_t(game.board.userMovesCount);
    if (!game.IsTutorialActive() || game.IsUserInteractionSuspended() || move >= lessons.size()) return;
    // The same slot twice stands for a tap, two different ones for a swap.
    if (lessons[move].slotToSwipe == lessons[move].exchangeSlot)
        game.TapOnSlot(lessons[move].slotToSwipe);
    else
        game.TrySwitchSlots(lessons[move].slotToSwipe, lessons[move].exchangeSlot, true);
}

} // namespace

// The classic board has no automatic player: its goals count as reached.
void DrivenGame::WinClassic(Ref<classic::GameMain> board) {
    if (!board->isStarted || board->isGameResult) throw std::runtime_error("no level is being played");
    game::TutorialManager::Instance()->SkipTutorial();
    // Waits frame by frame until the given flag of the board is set, and throws after 1800 frames
    // rather than hang.
    const auto waitUntil = [&](bool classic::GameMain::* isReached) {
        constexpr int mostFrames = 30 * 60;
        for (int frame = 0; !((*board).*isReached); frame++) {
            if (frame == mostFrames) throw std::runtime_error("the level stands still");
            driver.Wait(Driver::frameTime);
        }
    };
    waitUntil(&classic::GameMain::canSwap); // it opens
    // Both counts are emptied together, and only once the board takes moves; the board then comes
    // to its result by itself.
    board->goals->countOfEachTargetCount = board->goals->countOfEachTargetCountPreValue = {};
    waitUntil(&classic::GameMain::isGameResult);
}

void DrivenGame::Win() {
    if (auto classic = classic::GameMain::main()) return WinClassic(classic);
    using namespace ZVMatch3;
    const auto screen = GameScreen::Main();
    const auto stage = screen ? screen->stageState : nullptr;
    if (!stage || stage->gameProgressList.empty()) throw std::runtime_error("no level is being played");

    // 10800 frames for all boards of the level together.
    constexpr int mostFrames = 3 * 60 * 60;
    for (int frame = 0; frame < mostFrames; frame++) {
        // Asked for again each frame, because a level can have several boards and the current one
        // changes.
        const GameProgress& board = *stage->CurrentGameProgress();
        if (!board.game) throw std::runtime_error("the level was left");
        Match3GameParams& params = *board.game->initParams;
        params.isAIPlayer = !board.isDone;
        params.timeScale = board.isDone ? 1 : 10'000; // as fast as levels are tested
        // A finished board that isn't the last only lets time pass until the next is current. The
        // two lines above have already given the last one its normal speed back.
        if (board.isDone && &board == stage->gameProgressList.back().get()) return;
        FollowLesson(*board.game);
        driver.Wait(Driver::frameTime);
    }
    throw std::runtime_error("the level doesn't end");
}
