#pragma once

#include <vector>

#include "core/basics/float_range.h"
#include "engine/curve.h"

namespace ZVMatch3 {

struct CameraShakeSettings {
    float magnitude = 1;
    float roughness = 0;
    float fadeInTime = 0, fadeOutTime = 0;         // seconds
    engine::Vec3 posInfluence{0}, rotInfluence{0}; // how much of it moves and turns the camera

    FIELDS(magnitude, roughness, fadeInTime, fadeOutTime, posInfluence, rotInfluence)
};

// The shapes of a bomb's area, and of a missile's.
enum class BombRangeType { Full = 0, Circle = 1, Diamond = 2, Candy = 3 };
enum class SeekingRangeType { Normal = 0, Candy = 1 };

struct GeneralSettings {
    static constexpr BombRangeType bombRangeType = BombRangeType::Diamond;
    static constexpr SeekingRangeType seekingRangeType = SeekingRangeType::Normal;

    float chipScaleMult = 1;
    float pickupScaleMult = 1;                 // bunnies, cookies and more-moves pieces
    float bombScaleMult = 1;                   // power-ups
    float trapScaleMult = 0.9f;                // on top, while something in the cell holds the piece
    float shakeScale = 0;                      // of the camera; none at 0
    bool preventAutomatchesIfPossible = false; // in every level
    bool strictAsPossibleToPrevent = false;
    bool waitTillBoardStopsForMatches = false;
    bool waitIfRocketHitsPowerup = false;
    float scoreSpeed = 40, lerpSpeed = 2; // of the score that counts up
    CameraShakeSettings shakeSettings;

    FIELDS(chipScaleMult, pickupScaleMult, bombScaleMult, trapScaleMult, shakeScale,
           preventAutomatchesIfPossible, strictAsPossibleToPrevent, waitTillBoardStopsForMatches,
           waitIfRocketHitsPowerup, scoreSpeed, lerpSpeed, shakeSettings)
};

// How pieces fall. Acceleration and least speed go from their minimum to their maximum with the cell's height
// on the board. At speed 0 the board never settles.
struct GravitySettings {
    float gravity = 0;
    float maxVelocity = 0;
    FloatRange gravityRange, minVelocityRange;
    float minTimeStoppedBeforeMatch = 0.1f;

    FIELDS(gravity, maxVelocity, gravityRange, minVelocityRange, minTimeStoppedBeforeMatch)
};

// How pieces travel through the pipes of portals and belts.
struct PipeSettings {
    struct ColorSettings {
        engine::Color color{0, 0, 0, 0};

        FIELDS(color)
    };

    float gravity = 10;
    float maxVelocity = 0, minVelocity = 0;
    float maxContinueVelocity = 0;      // kept on leaving
    float scale = 0.9f, orthoScale = 1; // of the piece inside: along and across the pipe
    float pipeScale = 1.05f;            // of the pipe while a piece passes
    engine::Vec3 offsetPosition{0};
    engine::Curve offsetCurve;
    std::vector<ColorSettings> colorSettings;

    // They repeat; white if there are none.
    engine::Color GetColor(int index) const;

    FIELDS(gravity, maxVelocity, minVelocity, maxContinueVelocity, scale, orthoScale, pipeScale,
           offsetPosition, offsetCurve, colorSettings)
};

} // namespace ZVMatch3
