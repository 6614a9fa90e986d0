#pragma once

#include <vector>

#include "match3/board/levels/match3_game_params.h"
#include "match3/board/levels/win_screen_arguments.h"
#include "match3/view/screen/game_screen.h"
#include "services/reports/level_reports.h"

namespace game {
class PopupGameWin;
}

namespace ZVMatch3 {

// Stands in the board's scene: starts stages on the game screen, makes their boards, and hears how they end.
//
//     Match3GameMain::Instance()->StartGame({.extraMoves = 3});
//
// After a win: the board clears itself, the prize is paid, then come an ad, the piggy bank and the win
// pop-up, which leads home. Any of them may be missing.
class Match3GameMain : public engine::Component, public GameStarter, public Match3GameListener {
public:
    static engine::Ref<Match3GameMain> Instance(); // the loaded scene's; none in others

    // ---- set up by the scene
    engine::Template<Match3Game> gamePrefab;
    engine::Ref<engine::SceneObject> parent; // of the boards
    engine::Ref<GameScreen> gameScreen;
    bool isPartOfFlow = true; // the home and the pop-ups stand around it; else it only plays

    void StartGame(const Match3GameParams& initParams); // the player's current stage
    void StartGame(Match3GameParams initParams, Stage& stage);

    engine::Ref<Match3Game> CreateGame() override;
    void DestroyCreatedGameObjects() override;
    void OnGameStarted(const GameStartedParams& startedParams) override;
    void OnGameComplete(const GameCompleteParams& params) override;

    // A stage is over: lost, or won and its win animation has ended.
    engine::Event<bool> stageEnded;

    GameCompleteParams completeParams;                          // of the last stage
    std::shared_ptr<WinScreenInitArguments> winScreenArguments; // of the last win

    void Created() override;

private:
    void CannotStart(const std::string& reason);
    void OnLoss(const GameCompleteParams& params);
    void OnWin(const GameCompleteParams& params, Stage* stage);

    // The steps after a win.
    void NoteWin(Stage* stage);
    void OpenClearPopup();
    void DoGameResultProcess();
    void OpenClearPopup1(engine::Ref<game::PopupGameWin> popup);

    std::vector<engine::Ref<engine::SceneObject>> createdGameObjects;
    game::LevelReports::PlayedLevel wonLevel; // the win has led the player on to the next
};

// The player's own boosters that a level begins with are spent. What is free for a while isn't, nor what a
// row of wins has brought.
void SpendStartBoosters(const Match3GameParams& params);

} // namespace ZVMatch3
