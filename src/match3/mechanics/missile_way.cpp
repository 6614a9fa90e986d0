/*
 * Plans a missile's flight as a list of legs and tells the place and heading at a distance along
 * one of them. MissileWay tries several directions for the big circle, has FindWay build the legs
 * for each, and keeps the one whose small turn comes closest to the wanted one. The legs join
 * without a kink, since each starts where the one before ends and with the same heading. They
 * point to curves inside the settings, which must therefore outlive them.
 */
#include "match3/mechanics/missile_way.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "core/basics/zv_math.h"

namespace ZVMatch3 {

using engine::Pi;
using engine::Vec3;

namespace {

Vec3 AtAngle(float radians) { return {std::cos(radians), std::sin(radians), 0}; }
float AngleOf(Vec3 v) { return std::atan2(v.y, v.x); }

float FullTurn(float radians) { // brought into 0 to 2 pi
    // fmod keeps the sign of its input, so a turn of -90 degrees comes out as -90 and is then
    // lifted to 270.
    const float rest = std::fmod(radians, 2 * Pi);
    return rest < 0 ? rest + 2 * Pi : rest;
}

constexpr float Near = 0.001f;

MissileLeg Line(const SeekingMissileActionSettings& settings, Vec3 from, Vec3 target) {
    return {.centre = from,
            .from = Direction(target - from),
            .length = glm::distance(from, target),
            .acceleration = &settings.lineAccelerationCurve};
}

struct Circles {
    float bigRadius = 0, smallRadius = 0;
    float bigTurn = 0; // radians
};

struct WayByCircles {
    std::vector<MissileLeg> legs; // none where the target lies in the small circle
    float smallTurn = 0;          // radians
};

// The big circle lies in that direction from the start.
WayByCircles FindWay(const SeekingMissileActionSettings& settings, const Circles& circles, Vec3 start,
                     Vec3 target, int degrees) {
    // By glm::radians the last bit would differ, and with it when the missile lands.
    const float angle = float(degrees) * Pi / 180, smallAngle = angle + Pi + circles.bigTurn;
    // The start lies on the big circle, opposite to `angle`. The small centre lies on the radius
    // to the end of the big arc, so both circles touch there. With angle 0, radii 4 and 1, half a
    // turn and the start at (0, 0), the big centre is (4, 0), the arc ends at (8, 0) and the small
    // centre is (7, 0).
    const Vec3 bigCentre = start + AtAngle(angle) * circles.bigRadius;
    const Vec3 smallCentre = bigCentre + AtAngle(smallAngle) * (circles.bigRadius - circles.smallRadius);
    const float distance = glm::distance(smallCentre, target);
    // From inside the circle no straight line leaves towards the target. The check also keeps the
    // input of asin below 1.
    if (distance <= circles.smallRadius + Near) return {};
    // It leaves the small circle where the target lies straight ahead.
    const float exitAngle =
        AngleOf(smallCentre - target) + std::asin((circles.smallRadius - Near) / distance) + Pi / 2;
    // For radius 1 around (0, 0) and a target at (-2, 0) the exit is at 0 + 30 + 90 = 120 degrees,
    // where the heading is (-0.87, -0.5), straight at the target. Arcs only run counter-clockwise,
    // so the turn must not be negative: from 300 to 120 degrees it is 180.
    const float smallTurn = FullTurn(exitAngle - smallAngle);
    return {.legs = {{.centre = bigCentre,
                      .radius = circles.bigRadius,
                      .from = -AtAngle(angle),
                      .length = circles.bigTurn * circles.bigRadius,
                      .acceleration = &settings.bigCircleAccelerationCurve},
                     {.centre = smallCentre,
                      .radius = circles.smallRadius,
                      .from = AtAngle(smallAngle),
                      .length = smallTurn * circles.smallRadius,
                      .acceleration = &settings.smallCircleAccelerationCurve},
                     Line(settings, smallCentre + AtAngle(exitAngle) * circles.smallRadius, target)},
            .smallTurn = smallTurn};
}

} // namespace

MissileLeg::Place MissileLeg::At(float distance) const {
    if (radius <= 0) return {centre + from * distance, from};
    // Distance over radius is the turn in radians. With radius 2 and `from` (1, 0), a distance of
    // pi is a quarter turn: the place is (0, 2) from the centre, heading (-1, 0). Nothing stops at
    // `length`; the caller has to.
    const Vec3 out = AtAngle(AngleOf(from) + distance / radius);
    return {centre + out * radius, {-out.y, out.x, 0}};
}

std::vector<MissileLeg> MissileWay(const SeekingMissileActionSettings& settings, float cellWidth, Vec3 start,
                                   Vec3 target, float variation) {
    const float bigRadius = cellWidth * settings.bigRadiusNormalized;
    const Circles circles{.bigRadius = bigRadius,
                          .smallRadius = bigRadius * settings.radiusRatio,
                          .bigTurn = 2 * Pi * engine::Clamp01(settings.bigExitDistanceRange.Lerp(variation))};
    std::vector<MissileLeg> best{Line(settings, start, target)};
    if (circles.smallRadius <= Near) return best;

    // Takes 1 - variation, so this range is run through in the opposite sense to that of the big
    // circle.
    const float wantedSmallTurn = 2 * Pi * settings.smallExitDistanceRange.Lerp(1 - variation);
    float leastDifference = INFINITY;
    // A fixed angle makes the loop run once; otherwise it tries 36 directions, 10 degrees apart.
    const int first = settings.overrideBigAngle ? settings.bigAngle : 0;
    const int last = settings.overrideBigAngle ? settings.bigAngle : 350;
    for (int degrees = first; degrees <= last; degrees += 10) {
        WayByCircles way = FindWay(settings, circles, start, target, degrees);
        const float difference = std::abs(way.smallTurn - wantedSmallTurn);
        // An empty way has a small turn of 0 and could win by that, so it is skipped. Of equal
        // ways the first stays.
        if (way.legs.empty() || difference >= leastDifference) continue;
        leastDifference = difference;
        best = std::move(way.legs);
    }
    return best;
}

} // namespace ZVMatch3
