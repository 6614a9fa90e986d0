#pragma once

#include <vector>

#include "engine/curve.h"
#include "match3/board/levels/level_definition.h"

namespace ZVMatch3 {

// How a hint flashes and nudges, and when it comes. Times are seconds; idle times count from the player's
// last move, board idle times from the last movement of a piece.
struct ShowPotentialMatchActionSettings {
    // For levels that ask for that setting, as most do; the idle times further down are for the others.
    struct ShowSettingsModifier {
        ShowPotentialMatchSetting setting = ShowPotentialMatchSetting::ShowFast;
        float idleTimeBeforeShowMatch = 0, boardIdleTimeBeforeShowMatch = 0;
        float idleTimeBeforePowerupCombine = 0, boardIdleTimeBeforePowerupCombine = 0;
        bool useMaxTime = false;        // the times move towards the last two
        int userMovesBeforeMaxTime = 0; // and reach them after so many moves
        float idleTimeBeforeShowMatchMax = 0, boardIdleTimeBeforeShowMatchMax = 0;

        FIELDS(setting, idleTimeBeforeShowMatch, boardIdleTimeBeforeShowMatch, idleTimeBeforePowerupCombine,
               boardIdleTimeBeforePowerupCombine, useMaxTime, userMovesBeforeMaxTime,
               idleTimeBeforeShowMatchMax, boardIdleTimeBeforeShowMatchMax)
    };
    struct ShowPotentialMatchTimes {
        float idleTimeBeforeShowMatch = 0, boardIdleTimeBeforeShowMatch = 0;
    };

    float duration = 1; // growing
    float scaleDownDuration = 0.5f;
    engine::Curve scaleDownAnimation;
    float waitBetweenFlashes = 2;
    engine::Curve scaleAnimation;
    bool useBrightness = false;
    float brightnessMax = 1;
    engine::Curve brightnessCurve;
    float maxScale = 1.2f;
    int maxFlashes = 10;
    float stayBigDuration = 0.5f;
    float idleTimeBeforeShowMatch = 2, boardIdleTimeBeforeShowMatch = 2;
    float idleTimeBeforePowerupCombine = 1, boardIdleTimeBeforePowerupCombine = 0.5f;
    float moveDuration = 1; // of one way of a nudge
    float moveDistance = 0.5f;
    engine::Curve moveCurve;
    float moveDelay = 0;
    std::vector<ShowSettingsModifier> showSettingsModifiers;

    // The idle times that have to pass before a hint.
    ShowPotentialMatchTimes GetPotentialTimesAction(ShowPotentialMatchSetting setting,
                                                    bool hasPowerupCombines, int userMovesCount) const;
    const ShowSettingsModifier* GetSettingsModifier(ShowPotentialMatchSetting setting) const;

    FIELDS(duration, scaleDownDuration, scaleDownAnimation, waitBetweenFlashes, scaleAnimation, useBrightness,
           brightnessMax, brightnessCurve, maxScale, maxFlashes, stayBigDuration, idleTimeBeforeShowMatch,
           boardIdleTimeBeforeShowMatch, idleTimeBeforePowerupCombine, boardIdleTimeBeforePowerupCombine,
           moveDuration, moveDistance, moveCurve, moveDelay, showSettingsModifiers)
};

} // namespace ZVMatch3
