#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/component.h"
#include "engine/routine.h"
#include "match3/board/game/game_stats.h"
#include "match3/board/levels/match3_game_params.h"

namespace ZVMatch3 {

class LevelEditorVisualizer;

// Test games of a level by the automatic player.
struct GameResults {
    struct GameResult {
        int randomSeed = 0;
        int numberOfMoves = 0;
        bool isComplete = false;
        GameStats gameStats;
    };
    std::string levelName;
    int repeats = 0;
    std::vector<GameResult> gameResults;
};

// Plays the edited level many times in a row, as fast as it goes, and counts how many moves the games needed.
// Stands beside its editor.
class TestExecutor : public engine::Component, public Match3GameListener {
public:
    struct ExecuteArguments {
        int repeatTimes = 0;
        engine::Ref<LevelEditorVisualizer> visualizer;
    };

    void StartTesting(const ExecuteArguments& arguments); // instead of a series that runs
    void StopTesting();                                   // and forgets its results; a game in play goes on
    bool IsTesting() const { return bool(executionEnum); }

    GameResults results; // of the series that runs

    void OnGameStarted(const GameStartedParams&) override {}
    void OnGameComplete(const GameCompleteParams& params) override;
    void Update() override;

    // "moves,games": a line for each number of moves, the smallest first.
    static std::string Histogram(const GameResults& results);

private:
    engine::Routine PlaySeries();

    ExecuteArguments arguments;
    engine::Routine executionEnum;
};

} // namespace ZVMatch3
