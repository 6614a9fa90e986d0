// Plays levels by themselves, without a window, and prints how many moves the games took:
//
//     play_levels garden_05 --games 1000 --seed 1     "moves,games", a line for each number of moves
//     play_levels --all --games 10                    every level there is, each under its name
//     play_levels --all --games 200 --table           a line for each level: how hard it is
//     play_levels garden_05 --measure                 and what the steps cost
//
// Game n is played from the first seed + n, so the same call prints the same again. A game that doesn't end
// is named by its seed, and the program fails.

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <new>
#include <string>
#include <string_view>
#include <unistd.h>

#include "core/player/player_data.h"
#include "engine/app.h"
#include "engine/assets.h"
#include "engine/log.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/game/stage_state.h"
#include "match3/board/levels/match3_stages_db.h"

namespace {

size_t allocations = 0;

} // namespace

// The sanitizers have their own.
#if !__has_feature(address_sanitizer)
void* operator new(size_t size) {
    allocations++;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }
#endif

namespace {

using namespace ZVMatch3;
using Clock = std::chrono::steady_clock;

constexpr long MaxSteps = 200'000; // of a game; a board without any move would be shuffled for ever

struct Measures {
    long steps = 0;
    Clock::duration time{0};
    long quietSteps = 0; // that started no action and made no piece
    size_t allocationsInQuietSteps = 0;
};

// Actions started, and pieces made, so far.
int64_t ActivityOf(const Match3Board& board) {
    return board.actionManager.startedCount + board.nonChangeStateActionMenager.startedCount +
           int64_t(board.ComponentsMade());
}

// The moves that the automatic player needed, or -1 if it never came to an end.
int Play(const LevelDefinition& level, int seed, Measures& measures) {
    Match3Game game;
    game.Init({}, {.timeScale = 10'000,
                   .isAIPlayer = true,
                   .isHudDissabled = true,
                   .disableParticles = true,
                   .setRandomSeed = true,
                   .randomSeed = seed});
    game.CreateBoard(std::make_shared<LevelDefinition>(level.Clone()));
    game.StartGame(false);
    for (long step = 0; step < MaxSteps; step++) {
        const int64_t activity = ActivityOf(game.board);
        const size_t allocationsBefore = allocations;
        const auto start = Clock::now();
        game.Update();
        measures.time += Clock::now() - start;
        measures.steps++;
        if (game.board.isGameEnded) return game.GetStageState().UserMovesCount();
        if (activity == ActivityOf(game.board) && !game.board.isShufflingBoard) {
            measures.quietSteps++;
            measures.allocationsInQuietSteps += allocations - allocationsBefore;
        }
    }
    return -1;
}

struct Options {
    std::string level;
    bool isAll = false, isMeasuring = false, isTable = false;
    int games = 1, seed = 1;
};

// False if it isn't understood.
bool Read(int count, char** arguments, Options& options) {
    for (int i = 1; i < count; i++) {
        const std::string_view argument = arguments[i];
        const bool hasValue = i + 1 < count;
        if (argument == "--all")
            options.isAll = true;
        else if (argument == "--measure")
            options.isMeasuring = true;
        else if (argument == "--table")
            options.isTable = true;
        else if (argument == "--games" && hasValue)
            options.games = std::atoi(arguments[++i]);
        else if (argument == "--seed" && hasValue)
            options.seed = std::atoi(arguments[++i]);
        else if (!argument.starts_with("-") && options.level.empty())
            options.level = argument;
        else
            return false;
    }
    return options.isAll == options.level.empty() && options.games > 0;
}

// Somebody's own progress would change the levels.
struct NewPlayer {
    std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("play_levels." + std::to_string(getpid()));

    ~NewPlayer() { std::filesystem::remove_all(folder); }
};

using GamesByMoves = std::map<int, int>;

// The moves within which so large a part of the games was over.
int MovesOf(float part, const GamesByMoves& gamesByMoves, int games) {
    int over = 0;
    for (auto [moves, count] : gamesByMoves)
        if ((over += count) >= part * float(games)) return moves;
    return -1;
}

// As a player has it who has come that far. The later boards of a stage bring all their moves.
int LimitOf(const LevelDefinition& level) {
    const auto stages = Match3StagesDB::Instance();
    const Stage* stage =
        stages ? stages->GetStageForLevelName(LevelReference().levelDBName, level.name) : nullptr;
    const bool isFirst = stage && stage->AllLevelReferences().front().levelName == level.name;
    game::PlayerData& player = game::PlayerData::Current();
    player.match3Data.level = isFirst ? stage->index + 1 : 1;
    player.giam_movecount = 5; // as GameStartController has it

    Match3Goals board;
    board.goalsDefinition = level.goals;
    MultiLevelGoals goals;
    goals.Add(board);
    return goals.TotalMovesCount();
}

void PrintRow(const LevelDefinition& level, const GamesByMoves& gamesByMoves, int games) {
    const int limit = LimitOf(level);
    int won = 0;
    for (auto [moves, count] : gamesByMoves)
        if (moves <= limit) won += count;
    const int median = MovesOf(0.5f, gamesByMoves, games);
    std::printf("%-27s %5d %6d %6d %6d %8d%% %5d%%\n", level.name.c_str(), limit,
                MovesOf(0.1f, gamesByMoves, games), median, MovesOf(0.9f, gamesByMoves, games),
                100 * median / std::max(limit, 1), 100 * won / games);
}

bool PlayLevel(const LevelDefinition& level, const Options& options, Measures& measures) {
    GamesByMoves gamesByMoves;
    bool haveAllEnded = true;
    for (int i = 0; i < options.games; i++) {
        const int seed = options.seed + i, moves = Play(level, seed, measures);
        if (moves >= 0) {
            gamesByMoves[moves]++;
            continue;
        }
        std::fprintf(stderr, "%s never ends with seed %d\n", level.name.c_str(), seed);
        haveAllEnded = false;
    }
    if (options.isTable)
        PrintRow(level, gamesByMoves, options.games);
    else
        for (auto [moves, games] : gamesByMoves) std::printf("%d,%d\n", moves, games);
    return haveAllEnded;
}

} // namespace

int main(int count, char** arguments) {
    Options options;
    if (!Read(count, arguments, options)) {
        std::fprintf(stderr, "play_levels LEVEL|--all [--games N] [--seed N] [--table] [--measure]\n");
        return 2;
    }
    const engine::LogCapture silence; // each game logs some lines, and drowns the answer
    const NewPlayer player;
    engine::App app({.dataFolder = player.folder});
    app.clock.deltaTime = 1 / 60.0f;

    const auto lists = engine::Resources::LoadAll<LevelDB>();
    if (silence.errors) {
        std::fprintf(stderr, "%s", silence.text.c_str());
        return 2;
    }

    if (options.isTable) std::puts("level                       limit    10%    50%    90%  of limit   won");
    Measures measures;
    bool isFound = false, haveAllEnded = true;
    for (const auto& levels : lists)
        for (const LevelDefinition& level : levels->levels) {
            if (!options.isAll && level.name != options.level) continue;
            isFound = true;
            if (options.isAll && !options.isTable) std::printf("%s\n", level.name.c_str());
            haveAllEnded &= PlayLevel(level, options, measures);
        }
    if (!isFound) {
        std::fprintf(stderr, "There is no level %s\n", options.level.c_str());
        return 2;
    }
    if (options.isMeasuring && measures.steps) {
        const double milliseconds = std::chrono::duration<double, std::milli>(measures.time).count();
        std::printf("%.2f ms for 1,000 steps (of %ld)\n", 1000 * milliseconds / double(measures.steps),
                    measures.steps);
        std::printf("%zu allocations in %ld quiet steps\n", measures.allocationsInQuietSteps,
                    measures.quietSteps);
    }
    return haveAllEnded ? 0 : 1;
}
