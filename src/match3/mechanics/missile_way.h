#pragma once

#include <vector>

#include "engine/math.h"
#include "match3/board/settings/seeking_missile_settings.h"

// How a missile flies: once around a big circle, back around a small one that touches it from inside, and
// straight down to its target.
//
//           .-----.
//         /  .-.    \            s  start
//        |  |   |    |           x  target
//         \  '-'----/--x
//           '--s--'

namespace ZVMatch3 {

// A part of the way: an arc counter-clockwise, or a line if it has no radius.
struct MissileLeg {
    engine::Vec3 centre{0}; // of the arc; the start of the line
    float radius = 0;
    engine::Vec3 from{0}; // from the centre to the start of the arc, or along the line; of length 1
    float length = 0;
    const SeekingMissileActionSettings::CurveParameters* acceleration = nullptr; // in the settings

    struct Place {
        engine::Vec3 position, direction;
    };
    Place At(float distance) const;
};

// The last leg is the line. `variation`, from 0 to 1, makes ways between the same cells differ. Where the
// target lies too close for circles, the line is all.
std::vector<MissileLeg> MissileWay(const SeekingMissileActionSettings& settings, float cellWidth,
                                   engine::Vec3 start, engine::Vec3 target, float variation);

} // namespace ZVMatch3
