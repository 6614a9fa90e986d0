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

        static void Fields(engine::Fields<ShowSettingsModifier>& f) {
            f("setting", &ShowSettingsModifier::setting);
            f("idleTimeBeforeShowMatch", &ShowSettingsModifier::idleTimeBeforeShowMatch);
            f("boardIdleTimeBeforeShowMatch", &ShowSettingsModifier::boardIdleTimeBeforeShowMatch);
            f("idleTimeBeforePowerupCombine", &ShowSettingsModifier::idleTimeBeforePowerupCombine);
            f("boardIdleTimeBeforePowerupCombine", &ShowSettingsModifier::boardIdleTimeBeforePowerupCombine);
            f("useMaxTime", &ShowSettingsModifier::useMaxTime);
            f("userMovesBeforeMaxTime", &ShowSettingsModifier::userMovesBeforeMaxTime);
            f("idleTimeBeforeShowMatchMax", &ShowSettingsModifier::idleTimeBeforeShowMatchMax);
            f("boardIdleTimeBeforeShowMatchMax", &ShowSettingsModifier::boardIdleTimeBeforeShowMatchMax);
        }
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

    static void Fields(engine::Fields<ShowPotentialMatchActionSettings>& f) {
        f("duration", &ShowPotentialMatchActionSettings::duration);
        f("scaleDownDuration", &ShowPotentialMatchActionSettings::scaleDownDuration);
        f("scaleDownAnimation", &ShowPotentialMatchActionSettings::scaleDownAnimation);
        f("waitBetweenFlashes", &ShowPotentialMatchActionSettings::waitBetweenFlashes);
        f("scaleAnimation", &ShowPotentialMatchActionSettings::scaleAnimation);
        f("useBrightness", &ShowPotentialMatchActionSettings::useBrightness);
        f("brightnessMax", &ShowPotentialMatchActionSettings::brightnessMax);
        f("brightnessCurve", &ShowPotentialMatchActionSettings::brightnessCurve);
        f("maxScale", &ShowPotentialMatchActionSettings::maxScale);
        f("maxFlashes", &ShowPotentialMatchActionSettings::maxFlashes);
        f("stayBigDuration", &ShowPotentialMatchActionSettings::stayBigDuration);
        f("idleTimeBeforeShowMatch", &ShowPotentialMatchActionSettings::idleTimeBeforeShowMatch);
        f("boardIdleTimeBeforeShowMatch", &ShowPotentialMatchActionSettings::boardIdleTimeBeforeShowMatch);
        f("idleTimeBeforePowerupCombine", &ShowPotentialMatchActionSettings::idleTimeBeforePowerupCombine);
        f("boardIdleTimeBeforePowerupCombine",
          &ShowPotentialMatchActionSettings::boardIdleTimeBeforePowerupCombine);
        f("moveDuration", &ShowPotentialMatchActionSettings::moveDuration);
        f("moveDistance", &ShowPotentialMatchActionSettings::moveDistance);
        f("moveCurve", &ShowPotentialMatchActionSettings::moveCurve);
        f("moveDelay", &ShowPotentialMatchActionSettings::moveDelay);
        f("showSettingsModifiers", &ShowPotentialMatchActionSettings::showSettingsModifiers);
    }
};

} // namespace ZVMatch3
