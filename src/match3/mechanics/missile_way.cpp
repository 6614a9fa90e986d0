#include "match3/mechanics/missile_way.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "match3/mechanics/shock_wave.h"

namespace ZVMatch3 {

using engine::Pi;
using engine::Vec3;

namespace {

Vec3 AtAngle(float radians) { return {std::cos(radians), std::sin(radians), 0}; }
float AngleOf(Vec3 v) { return std::atan2(v.y, v.x); }

float FullTurn(float radians) { // brought into 0 to 2 pi
    const float rest = std::fmod(radians, 2 * Pi);
    return rest < 0 ? rest + 2 * Pi : rest;
}

} // namespace

MissileLeg::Place MissileLeg::At(float distance) const {
    if (radius <= 0) return {centre + from * distance, from};
    const Vec3 out = AtAngle(AngleOf(from) + distance / radius);
    return {centre + out * radius, {-out.y, out.x, 0}};
}

std::vector<MissileLeg> MissileWay(const SeekingMissileActionSettings& settings, float cellWidth, Vec3 start,
                                   Vec3 target, float variation) {
    constexpr float near = 0.001f;
    const float bigRadius = cellWidth * settings.bigRadiusNormalized;
    const float smallRadius = bigRadius * settings.radiusRatio;
    const float bigTurn = 2 * Pi * engine::Clamp01(settings.bigExitDistanceRange.Lerp(variation));
    const float wantedSmallTurn = 2 * Pi * settings.smallExitDistanceRange.Lerp(1 - variation);

    const auto line = [&](Vec3 from) {
        return MissileLeg{.centre = from,
                          .from = DirectionBetween(from, target),
                          .length = glm::distance(from, target),
                          .acceleration = &settings.lineAccelerationCurve};
    };
    std::vector<MissileLeg> best{line(start)};
    if (smallRadius <= near) return best;

    float leastDifference = INFINITY;
    const auto consider = [&](int degrees) { // where the big circle lies from the start
        // By glm::radians the last bit would differ, and with it when the missile lands.
        const float angle = float(degrees) * Pi / 180, smallAngle = angle + Pi + bigTurn;
        const Vec3 bigCentre = start + AtAngle(angle) * bigRadius;
        const Vec3 smallCentre = bigCentre + AtAngle(smallAngle) * (bigRadius - smallRadius);
        const float distance = glm::distance(smallCentre, target);
        if (distance <= smallRadius + near) return;
        // It leaves the small circle where the target lies straight ahead.
        const float exitAngle =
            AngleOf(smallCentre - target) + std::asin((smallRadius - near) / distance) + Pi / 2;
        const float smallTurn = FullTurn(exitAngle - smallAngle);
        const float difference = std::abs(smallTurn - wantedSmallTurn);
        if (difference >= leastDifference) return;
        leastDifference = difference;
        best = {{.centre = bigCentre,
                 .radius = bigRadius,
                 .from = -AtAngle(angle),
                 .length = bigTurn * bigRadius,
                 .acceleration = &settings.bigCircleAccelerationCurve},
                {.centre = smallCentre,
                 .radius = smallRadius,
                 .from = AtAngle(smallAngle),
                 .length = smallTurn * smallRadius,
                 .acceleration = &settings.smallCircleAccelerationCurve},
                line(smallCentre + AtAngle(exitAngle) * smallRadius)};
    };
    if (settings.overrideBigAngle)
        consider(settings.bigAngle);
    else
        for (int degrees = 0; degrees < 360; degrees += 10) consider(degrees);
    return best;
}

} // namespace ZVMatch3
