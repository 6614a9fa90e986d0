/*
 * Plays a series of automatic games as a coroutine that Update steps on. Each game is started
 * through the visualizer with this object as its listener. OnGameComplete appends a result, and
 * the length of that list tells PlaySeries that it may start the next game. After the last one the
 * results become the histogram text and move into the visualizer's lastResult.
 */
#include "match3/view/editor/test_executor.h"

#include <cmath>
#include <fmt/format.h>

#include "core/scenes/navigation_manager.h"
#include "engine/app.h"
#include "engine/log.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/game/stage_state.h"
#include "match3/view/editor/level_editor_visualizer.h"

namespace ZVMatch3 {
namespace {

// From -999 to 999, by the time of day.
int SeedOfNow() { return int32_t(engine::App::Get().clock.LocalTicks()) % 1000; }

} // namespace

void TestExecutor::StartTesting(const ExecuteArguments& newArguments) {
    arguments = newArguments;
    // The list of games has to start empty, since PlaySeries compares its length with the index of
    // the running game.
    results = {.levelName = arguments.visualizer->LevelName(), .repeats = arguments.repeatTimes};
    executionEnum = PlaySeries();
}

void TestExecutor::StopTesting() {
    results = {};
    executionEnum = {};
}

void TestExecutor::Update() { executionEnum.Step(); }

engine::Routine TestExecutor::PlaySeries() {
    const auto editor = arguments.visualizer;
    const int64_t start = engine::App::Get().clock.LocalTicks();
    for (int i = 0; i < arguments.repeatTimes; i++) {
        // Read anew for each game, so a change of the setting takes effect with the next one.
        const bool isWatched = editor->humanVisibleDebug;
        editor->PlayGame({.listener = engine::Ref<Match3GameListener>(this),
                          .iterations = isWatched ? 1 : editor->stepsPerFrame,
                          .timeScale = isWatched ? 1.0f : 10'000.0f,
                          .isAIPlayer = true,
                          .isAIDebug = isWatched,
                          .isHudDissabled = !isWatched && editor->isHudDissabled,
                          .disableParticles = true,
                          .setRandomSeed = true,
                          .randomSeed = editor->setRandomSeed ? editor->randomSeed : SeedOfNow()});
        // Without this exit the wait below would never end, as no game would report a result.
        if (!editor->isGamePlaying) co_return; // there is nothing to play
        while (std::ssize(results.gameResults) <= i) co_await engine::NextFrame{};
    }
    editor->StopGame();

    const int64_t ticks = engine::App::Get().clock.LocalTicks() - start;
    engine::LogInfo("DURATION {}sec", double(ticks) / engine::TicksPerSecond);
    editor->resultString = Histogram(results);
    engine::LogInfo("{}", editor->resultString);
    // Comes last because the histogram is still made from results, which is empty afterwards.
    editor->lastResult = std::exchange(results, {});
}

std::string TestExecutor::Histogram(const GameResults& results) {
    std::map<int, int> countGamesPerMoves;
    // A new key starts at 0 and the map keeps its keys sorted: games of 12, 9 and 12 moves give
    // "9,1" and then "12,2".
    for (const auto& result : results.gameResults) countGamesPerMoves[result.numberOfMoves]++;
    std::string lines;
    for (auto [moves, games] : countGamesPerMoves) lines += fmt::format("{},{}\n", moves, games);
    return lines;
}

void TestExecutor::OnGameComplete(const GameCompleteParams& params) {
    results.gameResults.push_back({.randomSeed = params.game->initParams->randomSeed,
                                   .numberOfMoves = params.stageState->UserMovesCount(),
                                   .isComplete = true,
                                   .gameStats = params.game->board.gameStats});
    const auto nav = game::NavigationManager::Instance();
    // The result is already counted here, so the series goes on; just the progress text stays as
    // it was.
    if (!nav) return;
    nav->Pop(true);
    // The max keeps the divisor from being zero. With 3 of 10 games done the text says 30%.
    const double share = double(results.gameResults.size()) / std::max(arguments.repeatTimes, 1);
    arguments.visualizer->resultString = fmt::format("COMPLETE: {}%", std::nearbyint(share * 100));
}

} // namespace ZVMatch3
