/*
 * Turns a closed line of points into a grid of signed distances, below 0 inside, that can be asked
 * for a value at any place. Through and Polygon each make such a line, curved or straight-sided,
 * and the private constructor does the slow measuring once. A query then blends the sixteen
 * samples around the place. The blend averages, so the field is smooth but doesn't meet its
 * samples exactly.
 */
#include "silhouette.h"

namespace cars {
namespace {

// The weights of four neighbours in a cubic B-spline.
void Weights(float t, float (&w)[4]) {
    const float u = 1 - t;
    w[0] = u * u * u / 6;
    w[1] = (3 * t * t * t - 6 * t * t + 4) / 6;
    w[2] = (3 * u * u * u - 6 * u * u + 4) / 6;
    w[3] = t * t * t / 6;
}

std::vector<Vec2> WithMirrorImage(std::vector<Vec2> half, Vec2 sign) {
    // The ends lie on the axis and aren't repeated, or Through would divide by zero between equal
    // neighbours: 5 points become 8. It takes two points at least, as size() - 2 must not wrap.
    for (size_t i = half.size() - 2; i > 0; i--) half.push_back(half[i] * sign);
    return half;
}

} // namespace

Silhouette::Silhouette(const std::vector<Vec2>& line, float grow) : grow(grow) {
    Vec2 high = low = line[0];
    for (const Vec2& p : line) low = glm::min(low, p), high = glm::max(high, p);
    constexpr float margin = 0.25f;
    low -= margin;
    high += margin;
    width = int((high.x - low.x) / cell) + 4;
    height = int((high.y - low.y) / cell) + 4;
    distances.resize(size_t(width) * height);
    for (int row = 0; row < height; row++) {
        for (int column = 0; column < width; column++) {
            const Vec2 p = low + Vec2(column, row) * cell;
            float nearest = 1e9f;
            bool isInside = false;
            for (size_t i = 0; i < line.size(); i++) {
                const Vec2 a = line[i], b = line[(i + 1) % line.size()], way = b - a, from = p - a;
                const float length = glm::dot(way, way);
                const Vec2 off =
                    from - way * (length > 0 ? engine::Clamp01(glm::dot(from, way) / length) : 0.0f);
                nearest = std::min(nearest, glm::dot(off, off));
                // Each side that crosses the height of p to its right flips the answer, so the
                // line may run either way. Using `>` for both ends counts a shared corner once and
                // keeps way.y from being 0.
                if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (p.y - a.y) / way.y * way.x)
                    isInside = !isInside;
            }
            distances[size_t(row) * width + column] = std::sqrt(nearest) * (isInside ? -1.0f : 1.0f);
        }
    }
}

float Silhouette::operator()(float x, float y) const {
    const Vec2 at = (Vec2(x, y) - low) / cell;
    // Stays far enough from the border that the samples from column - 1 to column + 2 exist.
    // Beyond it, the way to this place is added below: close to the distance, not exact.
    const Vec2 inside = glm::clamp(at, Vec2(1), Vec2(width - 3.01f, height - 3.01f));
    const int column = int(inside.x), row = int(inside.y);
    float a[4], b[4], sum = 0;
    Weights(inside.x - float(column), a);
    Weights(inside.y - float(row), b);
    for (int i = 0; i < 4; i++) {
        const float* d = &distances[size_t(row - 1 + i) * width + column - 1];
        sum += b[i] * (a[0] * d[0] + a[1] * d[1] + a[2] * d[2] + a[3] * d[3]);
    }
    return sum + glm::length(at - inside) * cell - grow;
}

// Centripetal Catmull-Rom: no loops, however uneven the points.
Silhouette Silhouette::Through(const std::vector<Vec2>& points) {
    constexpr int steps = 14;
    std::vector<Vec2> line;
    const size_t count = points.size();
    for (size_t i = 0; i < count; i++) {
        Vec2 p[4];
        float t[4] = {0};
        for (size_t k = 0; k < 4; k++) p[k] = points[(i + k + count - 1) % count];
        // Two equal points in a row, the last and the first included, would give equal knots and a
        // division by zero in `between`.
        for (int k = 1; k < 4; k++) t[k] = t[k - 1] + std::sqrt(glm::length(p[k] - p[k - 1]));
        for (int step = 0; step < steps; step++) {
            const float at = Mix(t[1], t[2], float(step) / steps);
            const auto between = [&](Vec2 a, Vec2 b, int from, int to) {
                return a + (b - a) * ((at - t[from]) / (t[to] - t[from]));
            };
            const Vec2 a = between(p[0], p[1], 0, 1), b = between(p[1], p[2], 1, 2),
                       c = between(p[2], p[3], 2, 3);
            line.push_back(between(between(a, b, 0, 2), between(b, c, 1, 3), 1, 2));
        }
    }
    return {line, 0};
}

Silhouette Silhouette::AboutX(const std::vector<Vec2>& points) {
    return Through(WithMirrorImage(points, {1, -1}));
}
Silhouette Silhouette::AboutY(const std::vector<Vec2>& points) {
    return Through(WithMirrorImage(points, {-1, 1}));
}

// The corners move inwards by the radius; the field then grows by it.
Silhouette Silhouette::Polygon(const std::vector<Vec2>& corners, float radius) {
    const size_t count = corners.size();
    float area = 0;
    for (size_t i = 0; i < count; i++) {
        const Vec2 a = corners[i], b = corners[(i + 1) % count];
        area += a.x * b.y - b.x * a.y;
    }
    const auto inwards = [&](Vec2 a, Vec2 b) {
        const Vec2 way = glm::normalize(b - a);
        return Vec2(-way.y, way.x) * (area > 0 ? 1.0f : -1.0f);
    };
    std::vector<Vec2> line;
    for (size_t i = 0; i < count; i++) {
        const Vec2 at = corners[i];
        const Vec2 a = inwards(corners[(i + count - 1) % count], at),
                   b = inwards(at, corners[(i + 1) % count]);
        // Moves both sides inwards by the radius. At a square corner the dot product is 0 and the
        // corner moves by the radius along either normal; on a straight line it is 1, and the sum
        // is halved to one radius.
        line.push_back(at + (a + b) * radius / (1 + glm::dot(a, b)));
    }
    return {line, radius};
}

} // namespace cars
