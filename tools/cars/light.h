#pragma once

#include "model.h"

namespace cars {

// How much of the open sky a place sees: soft shadows under a car, in its wheel arches and its gaps.
class Light {
public:
    explicit Light(const Model& model);

    // 0 to 1.
    float At(Vec3 place, Vec3 normal) const;

private:
    float Nearest(Vec3 p, float furthest) const; // distance to the solid surfaces
    float Known(Vec3 p) const;                   // the same, roughly and fast
    float Open(Vec3 from, Vec3 way) const;

    std::vector<const Surface*> solid;
    Vec3 low{0};
    float cell;
    int count[3];
    std::vector<float> distances;
    std::vector<Vec3> sky; // directions
};

} // namespace cars
