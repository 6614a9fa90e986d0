/*
 * Gives the board's code its surroundings, with something to fall back on when there is no screen.
 * The stage state comes from the screen if that has one, else from a state the game builds for
 * itself and keeps, so MovesRemaining works either way.
 */
#include "match3/board/match3_game.h"

#include "engine/app.h"
#include "match3/board/match3_settings.h"
#include "match3/board/show_potential_match_action.h"
#include "match3/board/show_tutorial_mask_action.h"
#include "match3/board/stage_state.h"

namespace ZVMatch3 {

Match3Game::Match3Game() = default;
Match3Game::~Match3Game() = default;

BoardScreen& Match3Game::Screen() const {
    static BoardScreen none;
    return gameScreen ? *gameScreen : none;
}

StageState& Match3Game::GetStageState() {
    if (auto shared = Screen().GetStageState()) return *shared;
    // Built on the first call only, with this game as its one progress entry; later calls return
    // the same state.
    if (!ownStageState) {
        ownStageState = std::make_shared<StageState>();
        ownStageState->gameProgressList.push_back(std::make_shared<GameProgress>());
        ownStageState->gameProgressList.back()->game = this;
        ownStageState->goals.Add(goals);
    }
    return *ownStageState;
}

int Match3Game::MovesRemaining() { return GetStageState().MovesRemaining(); }

const Match3Settings& Match3Game::Settings() const { return Match3Settings::Instance(); }

float Match3Game::FrameTime() const { return engine::App::Get().clock.deltaTime; }

} // namespace ZVMatch3
