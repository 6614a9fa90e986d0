#pragma once

#include <vector>

#include "engine/fields.h"

namespace ZVMatch3 {

// How players fared on the stages, as an asset for those who tune them.
struct StagesAnalyticsDB {
    struct StageData {
        struct MovesData {
            enum class PassedType { Passed = 0, NotPassed = 1 };

            friend constexpr auto EnumNames(PassedType) {
                return engine::Names<PassedType>(
                    {{"Passed", PassedType::Passed}, {"NotPassed", PassedType::NotPassed}});
            }

            PassedType passed = PassedType::Passed;
            int moves = 0, games = 0; // so many games took so many moves

            FIELDS(passed, moves, games)
        };
        struct PlayedData {
            int timesPlayed = 0, games = 0;

            FIELDS(timesPlayed, games)
        };
        int stageIndex = 0;
        std::vector<MovesData> moves;
        std::vector<PlayedData> playedData;
        int usersStarted = 0;

        FIELDS(stageIndex, moves, playedData, usersStarted)
    };
    std::vector<StageData> stages;

    StageData* GetStageData(int index); // none if nothing is known of it
    StageData& GetOrCreateStageData(int index);

    FIELDS(stages)
};

} // namespace ZVMatch3
