/*
 * Works out how much light reaches a point of a model. The constructor samples the distance to the
 * solid surfaces into a grid. At then marches through that grid along evenly spread directions,
 * takes their weighted mean and darkens it with exact distances measured very near the point.
 * Light keeps pointers into the model, so the model must outlive it.
 */
#include "light.h"

#include "parallel.h"

namespace cars {
namespace {

constexpr float reach = 0.4f; // further distances don't matter

std::vector<Vec3> Directions(int count) {
    std::vector<Vec3> all;
    for (int i = 0; i < count; i++) {
        const float up = 1 - 2 * (float(i) + 0.5f) / float(count), across = std::sqrt(1 - up * up);
        const float turn = float(i) * 2.399963f; // the golden angle spreads them evenly
        all.push_back({across * std::cos(turn), up, across * std::sin(turn)});
    }
    return all;
}

} // namespace

Light::Light(const Model& model) : low(model.space.min), cell(model.detail), sky(Directions(96)) {
    for (const Piece& piece : model.pieces)
        for (const Surface& surface : piece.surfaces)
            if (piece.isSolid && surface.shape && surface.finish != Finish::Glass) solid.push_back(&surface);
    for (const Surface& surface : model.shades) solid.push_back(&surface);
    // One more point because the division rounds down, and one for the far end of the last cell: a
    // span of 1.05 with cells of 0.1 gives 10 + 2 = 12 points, which reach 1.1.
    for (int i = 0; i < 3; i++) count[i] = int((model.space.max[i] - low[i]) / cell) + 2;
    distances.resize(size_t(count[0]) * count[1] * count[2]);
    Parallel(size_t(count[2]), [&](size_t z) {
        for (int y = 0; y < count[1]; y++)
            for (int x = 0; x < count[0]; x++)
                distances[(z * count[1] + y) * count[0] + x] = Nearest(low + Vec3(x, y, z) * cell, reach);
    });
}

float Light::Nearest(Vec3 p, float furthest) const {
    for (const Surface* surface : solid) {
        const Vec3 off = glm::max(glm::max(surface->box.min - p, p - surface->box.max), Vec3(0));
        if (glm::dot(off, off) < furthest * furthest) furthest = std::min(furthest, surface->shape(p));
    }
    return furthest;
}

float Light::Known(Vec3 p) const {
    // Stopping 1.01 short of the count keeps the next point readable: with 12 points, x is at most
    // 10 and x + 1 is 11. Places outside the grid take the values at its border.
    const Vec3 at = glm::clamp((p - low) / cell, Vec3(0), Vec3(count[0], count[1], count[2]) - 1.01f);
    const int x = int(at.x), y = int(at.y), z = int(at.z);
    const Vec3 t = at - Vec3(x, y, z);
    const size_t row = count[0], layer = row * count[1];
    const float* d = &distances[z * layer + y * row + x];
    const auto across = [&](const float* of) {
        return Mix(Mix(of[0], of[1], t.x), Mix(of[row], of[row + 1], t.x), t.y);
    };
    return Mix(across(d), across(d + layer), t.z);
}

// A near miss shades a little: that makes borders soft.
float Light::Open(Vec3 from, Vec3 way) const {
    float open = 1;
    for (float far = 0.03f; far < 1.6f;) {
        const Vec3 p = from + way * far;
        if (p.y < -0.01f) return open * 0.45f; // the floor is bright, too
        const float distance = Known(p);
        open = std::min(open, distance / (far * 0.3f) + 0.1f);
        if (open <= 0) return 0;
        // At least half a cell, so that the march ends even where the distance is zero or
        // negative.
        far += engine::Clamp(distance, cell * 0.5f, 0.2f);
    }
    return open;
}

float Light::At(Vec3 place, Vec3 normal) const {
    float sum = 0, most = 0;
    for (const Vec3& way : sky) {
        const float facing = glm::dot(way, normal);
        if (facing < 0.08f) continue;
        const float weight = facing * (0.75f + 0.25f * way.y);
        sum += weight * Open(place + normal * 0.02f, way);
        most += weight;
    }
    float narrow = 1; // what is closer than the rough distances tell
    // Nearest is capped at far, so the ratio stays 1 unless some surface is closer than that.
    for (const float far : {0.008f, 0.02f, 0.045f})
        narrow = std::min(narrow, 0.35f + 0.65f * engine::Clamp01(Nearest(place + normal * far, far) / far));
    return engine::Clamp(sum / std::max(most, 0.01f) * 1.12f, 0.05f, 1) * Mix(1, narrow, 0.7f);
}

} // namespace cars
