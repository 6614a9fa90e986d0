#pragma once

#include <vector>

#include "distances.h"

namespace cars {

// A drawn outline as a field of distances, smooth to the second derivative: reflections show anything less.
class Silhouette {
public:
    static Silhouette Through(const std::vector<Vec2>& points); // a closed curve
    // Half a curve, from the axis to the axis; the other half is its mirror image.
    static Silhouette AboutX(const std::vector<Vec2>& points);
    static Silhouette AboutY(const std::vector<Vec2>& points);
    static Silhouette Polygon(const std::vector<Vec2>& corners, float radius);

    float operator()(float x, float y) const;

private:
    Silhouette(const std::vector<Vec2>& line, float grow);

    static constexpr float cell = 0.01f;
    Vec2 low{0};
    float grow = 0;
    int width = 0, height = 0;
    std::vector<float> distances;
};

} // namespace cars
