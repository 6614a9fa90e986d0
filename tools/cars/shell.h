#pragma once

#include <cmath>
#include <utility>

#include "distances.h"

namespace cars {

// The nearer of two borders.
inline float Nearer(float a, float b) { return std::fabs(a) < std::fabs(b) ? a : b; }

// On a door. `height` is that of the point above the skin. A rod lies along the car; z is its middle.
inline float RodAlong(float height, Vec3 p, float y, float z, float half, float radius) {
    return std::hypot(std::hypot(height, p.y - y), std::max(std::fabs(p.z - z) - half, 0.0f)) - radius;
}
// A handle is a rod that stands on two feet.
inline float Handle(float height, Vec3 p, float y, float z, float lift, float radius) {
    const float feet = std::min(RodAlong(height - .008f, p, y, z - .05f, 0, radius + .0025f),
                                RodAlong(height - .008f, p, y, z + .05f, 0, radius + .0025f));
    return SoftUnion(RodAlong(height - lift, p, y, z, .055f, radius), feet, .02f);
}

// What is cut out of a body's skin, or laid along it. A region is a distance too: below 0 within. `Solid` is
// the body with its openings.
template <float (*Skin)(Vec3), float (*Solid)(Vec3)>
struct Shell {
    // A tube along a region's border.
    static float Trim(Vec3 p, float region, float radius) { return std::hypot(Skin(p), region) - radius; }

    // A pane in it.
    static float Pane(Vec3 p, float region) {
        const float skin = Skin(p);
        return RoundCommon(RoundCut(skin + .006f, skin + .022f, .003f), region - .004f, .002f);
    }

    // Bevels are clean if edges follow them; elsewhere there are none.
    static Distance Creases(Distance regions) {
        return
            [regions = std::move(regions)](Vec3 p) { return std::fabs(Skin(p)) > .006f ? 1.0f : regions(p); };
    }

    // Where a sheet is cut in two, also along the line at which the paint ends.
    static Distance CreasesOfCut(Distance regions) {
        return [regions = std::move(regions)](Vec3 p) {
            return std::fabs(Skin(p)) > .006f ? Solid(p) + .013f : regions(p);
        };
    }

    // Below 0 for the side of a sheet that is painted.
    static float Outside(Vec3 p) { return -.013f - Solid(p); }
};

} // namespace cars
