#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "engine/ref.h"
#include "match3/board/levels/booster_config.h"
#include "match3/board/levels/level_definition.h"

// What the board is started with, and what it reports.

namespace ZVMatch3 {

class Match3Game;
struct Stage;
struct StageState;

struct GameStartedParams {
    std::shared_ptr<StageState> stageState;
    engine::Ref<Match3Game> game;
};

struct GameCompleteParams {
    bool isWin = false;
    std::shared_ptr<StageState> stageState;
    engine::Ref<Match3Game> game;
    bool hasLeft = false; // the player went out by the door
};

// Hears of a stage: the flow that started it, and the stage itself.
class Match3GameListener {
public:
    virtual ~Match3GameListener() = default;
    virtual void OnGameComplete(const GameCompleteParams&) = 0;
    virtual void OnGameStarted(const GameStartedParams&) = 0;
};

// How a stage is played. A new one for each start.
struct Match3GameParams {
    std::shared_ptr<LevelDefinition> level;                   // the first, and the only one of most stages
    std::vector<std::shared_ptr<LevelDefinition>> levelsList; // all of a stage of several boards
    std::vector<BoosterConfig> activeBoosters;                // placed when play starts
    std::vector<BoosterConfig> boughtBoosters;                // those of them taken from the player's stock
    engine::Ref<Match3GameListener> listener;
    Stage* stage = nullptr;
    int iterations = 1; // steps in a frame
    float timeScale = 1;
    bool isAIPlayer = false;
    bool isAIDebug = false;
    bool isHudDissabled = false; // no views, no sounds
    int levelIndex = 0;          // of the stage
    bool disableParticles = false;
    int giftBoosterLevel = 0; // rank of the gift among the boosters; 0 for none
    bool setRandomSeed = false;
    int randomSeed = 0;
    bool disableBackground = false;
    int extraMoves = 0;

    int BoughtBoosterCount(BoosterType boosterType) const {
        return int(std::ranges::count(boughtBoosters, boosterType, &BoosterConfig::boosterType));
    }
};

} // namespace ZVMatch3
