/*
 * Boots the game into a bare home scene and lets a test go from there into a level, change the
 * state of the board and look at the pop-ups. The constructor calls Start, and KillAndStart calls
 * it again on a fresh app, so what a test has added after Start must be added anew after a kill.
 * Time moves in Seconds and in the helpers that call it. Screen and Board dereference without a
 * check, so they need a level that is up, which StartLevel waits for.
 */
#pragma once

#include <filesystem>

#include "core/inventory/player_inventory.h"
#include "core/lasting_parts.h"
#include "core/player/model.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "core/texts/custom_localization.h"
#include "flow/add_flow.h"
#include "flow/level/match3_game_main.h"
#include "flow/level/match3_scene.h"
#include "match3/board/actions/place_powerup_action.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/screen/game_screen_look.h"
#include "services/services_fixture.h"

namespace game {

// Stands in for a shop that isn't built yet.
struct AnyPopup : Popup::PopupBase {
    void Show() override { AnimateShow(); }
};

inline engine::Ref<AnyPopup> AnyPopupRecipe(engine::ui::Builder& build) {
    return build.Empty({.size = {400, 300}}).Add<AnyPopup>();
}

// The way from a plain home into the levels and back, for a new player.
struct LevelFlowTest : ServicesTest {
    LevelFlowTest() { Start(); }

    void Start() {
        Model::Instance().Load();
        CustomLocalization::Load();
        MakeLastingParts();
        StartServices();
        ZVMatch3::AddLevelPopups();
        AddFlow();
        // One recipe serves three types, so a test tells the shops apart by the type that Top
        // gives, not by the class.
        for (PopupType shop :
             {PopupType::PopupStaminaStore, PopupType::PopupGemStore, PopupType::PopupReward})
            Popup::AddPopup(shop, engine::Template<AnyPopup>{"shop", AnyPopupRecipe});
        // The home scene holds just a main camera; nothing else is needed to open pop-ups over it.
        app->scenes.Register(LoadSceneUtility::BrightnestSceneName, [](engine::Builder& build) {
            build.Child("camera").Add<engine::Camera>()->isMain = true;
        });
        app->scenes.Register(LoadSceneUtility::Match3SceneName, ZVMatch3::Match3SceneRecipe);
        app->scenes.LoadNow(LoadSceneUtility::BrightnestSceneName);
        Seconds(0.1f);
    }

    // The game ends in the middle of what it does: nothing is told, only what lies on the disk remains.
    void KillAndStart() {
        // The copy is taken before runner and app are destroyed, so whatever they write while
        // closing goes into the old folder and is thrown away with it. A copy left by an earlier
        // call is removed first.
        const std::string kept = folder + "-kept";
        std::filesystem::remove_all(kept);
        std::filesystem::copy(folder, kept, std::filesystem::copy_options::recursive);
        runner.reset();
        app.reset();
        std::filesystem::remove_all(folder);
        std::filesystem::rename(kept, folder);
        BeginAgain();
        Start();
    }

    void Seconds(float seconds) { Run(seconds, 1.0 / 30); }

    // ---- where the player is
    std::string Scene() const { return app->scenes.Active().name; }
    bool IsHome() const { return Scene() == LoadSceneUtility::BrightnestSceneName; }

    PopupType Top() const {
        const auto top = Popup::PopupSystem::Instance()->TopPopup();
        return top ? top->type : PopupType::None;
    }

    // Gives an empty reference when the pop-up on top is of another class, so callers can test the
    // result.
    template <class T>
    engine::Ref<T> TopAs() const {
        return dynamic_cast<T*>(Popup::PopupSystem::Instance()->TopPopup().Get());
    }

    template <class T>
    engine::Ref<T> Open(PopupType type) {
        auto popup = Popup::PopupSystem::GetOpenBuilder().SetType(type).Open<T>();
        Seconds(0.5f);
        return popup;
    }

    // In the shop that opens over a pop-up where no ad is ready.
    void BuyOverIt(const std::function<void()>& buy) {
        // KeepShowing leaves the pop-up below in place while buy changes the player's data. After
        // the shop closes no more time runs, so the caller sees what the closing alone has
        // refreshed.
        Popup::Open(PopupType::PopupGemStore, {.current = Popup::CurrentPopupBehaviour::KeepShowing});
        buy();
        Seconds(0.5f);
        Popup::PopupSystem::Instance()->ClosePopup();
    }

    // ---- on the board
    void PassStages(int count) { ZVMatch3::Match3StagesDB::Instance()->SetStagesPassed(count); }

    void StartLevel() { // without the pop-ups before it
        LoadSceneUtility::LoadScene(LoadSceneUtility::Match3SceneName, nullptr,
                                    [] { ZVMatch3::Match3GameMain::Instance()->StartGame({}); });
        WaitForPlay();
    }

    // Polls for up to 100 steps of 0.1 seconds, about ten seconds of game time. A finished
    // progress is passed over, so a retry waits for the new board. FAIL leaves just this method,
    // and the test goes on after it.
    void WaitForPlay() {
        for (int i = 0; i < 100; i++) {
            Seconds(0.1f);
            const auto screen = ZVMatch3::GameScreen::Main();
            const auto* progress = screen ? screen->stageState->CurrentGameProgress() : nullptr;
            if (progress && !progress->isDone && progress->game && progress->game->gameStarted) return;
        }
        FAIL() << "no level has begun";
    }

    ZVMatch3::GameScreen& Screen() { return *ZVMatch3::GameScreen::Main(); }
    ZVMatch3::Match3Game& Board() { return *Screen().stageState->CurrentGame(); }
    // Works through the count of moves made: with 20 remaining, LeaveMoves(5) adds 15 to it.
    // Asking for more than remain adds a negative number and so gives moves back.
    void LeaveMoves(int count) { Board().board.userMovesCount += Board().MovesRemaining() - count; }

    void PutPowerups(int count) {
        for (int i = 0; i < count; i++)
            Board().board.actionManager.Start<ZVMatch3::PlacePowerupAction>(
                ZVMatch3::PlacePowerupAction::Parameters{.game = &Board(),
                                                         .powerup = ZVMatch3::ChipType::Bomb});
        Seconds(2);
    }

    // Picks up pieces for each goal until it is complete. No time passes here, so the caller must
    // run some before the board can react.
    void ReachGoals() {
        for (const auto& goal : Board().goals.goals)
            while (!goal->IsComplete()) Board().goals.OnPickupGoal(goal.get());
    }
};

} // namespace game
