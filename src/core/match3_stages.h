#pragma once

#include <string>
#include <vector>

#include "engine/fields.h"

namespace game {

// The start boosters as a stage's record names them.
enum class BoosterType { BombBooster = 0, VericalRocketBooster = 1, DiscoBooster = 2 };

// How far the player has come in the list of stages. The save holds only their number.
struct Match3Stages {
    struct Stage {
        std::string stageName;
        int stageIndex = 0;
        bool isPassed = false;
        std::vector<BoosterType> forbittenBoosters;
        bool isIntroMessageShown = false;
        int timesPlayed = 0;

        static void Fields(engine::Fields<Stage>& f) {
            f("stageName", &Stage::stageName, 1);
            f("stageIndex", &Stage::stageIndex, 2);
            f("isPassed", &Stage::isPassed, 3);
            f("forbittenBoosters", &Stage::forbittenBoosters, 4);
            f("isIntroMessageShown", &Stage::isIntroMessageShown, 5);
            f("timesPlayed", &Stage::timesPlayed, 6);
        }
    };

    int passedStages = 0;
    std::vector<Stage> stages;

    static void Fields(engine::Fields<Match3Stages>& f) {
        f("passedStages", &Match3Stages::passedStages, 1);
        f.Wire("stages", &Match3Stages::stages, 2);
    }
};

} // namespace game
