/*
 * Draws a fading ribbon along the way an object has gone. Enabled trails are listed in a shared
 * TrailTurn, which advances them in the particle phase; Advance ages the points and adds new ones,
 * and Draw builds rows of four corners from them. Points run from the oldest to the youngest, and
 * both methods rely on that order.
 */
#include "engine/motion/trail.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/app.h"

namespace engine {
namespace {

struct TrailTurn {
    std::vector<TrailRenderer*> trails;
    MaterialPtr glow = std::make_shared<Material>();

    TrailTurn() {
        glow->state.blend = Blend::Add;
        App::Get().OnPhase(Phase::Particles, [this] {
            for (TrailRenderer* trail : trails) trail->Advance(App::Get().clock.deltaTime);
        });
    }
};

// Three strips between each row of four corners and the next.
void ConnectRows(const DrawList::Room& room) {
    auto index = room.indices.begin();
    // Each gap between rows takes 3 strips of 6 indices, so the room must hold a multiple of 18.
    // The first strip from row 0 is 0, 1, 5 and 5, 4, 0.
    for (uint32_t row = room.first; index != room.indices.end(); row += 4)
        for (uint32_t a = row; a < row + 3; a++)
            for (uint32_t corner : {a, a + 1, a + 5, a + 5, a + 4, a}) *index++ = corner;
}

} // namespace

void TrailRenderer::Enabled() {
    Renderer::Enabled();
    App::Get().Own<TrailTurn>().trails.push_back(this);
}

void TrailRenderer::Disabled() {
    std::erase(App::Get().Own<TrailTurn>().trails, this);
    // Otherwise the ribbon could stretch from here to wherever the object is enabled again.
    points.clear();
    Renderer::Disabled();
}

void TrailRenderer::Clear() { points.clear(); }

void TrailRenderer::Advance(float seconds) {
    for (Point& point : points) point.age += seconds;
    std::erase_if(points, [&](const Point& point) { return point.age > settings.lifetime; });
    // Points have aged by now, so a trail that no longer emits still fades away.
    if (!emits) return;
    const Vec3 now = object->Position();
    // The last point goes with the object until it is far enough from the one before.
    if (points.size() >= 2 && glm::distance(now, points[points.size() - 2].at) < settings.step)
        points.back() = {now, 0};
    else
        points.push_back({now, 0});
}

void TrailRenderer::Draw(DrawList& list) {
    if (points.size() < 2) return;
    // Across the ribbon stand four corners: its two edges, where it has faded, and two inside. One row more
    // lets it fade before the object too.
    const int count = int(points.size()) + 1;
    // A material of its own wins over the shared glow.
    const MaterialPtr used = material || !settings.glows ? material : App::Get().Own<TrailTurn>().glow;
    const auto room =
        list.Triangles({.material = used.get(), .masking = masking}, count * 4, (count - 1) * 18);
    ConnectRows(room);
    Vertex* v = room.vertices.data();
    Vec3 forward = object->Forward(), side(0);
    for (int i = 0; i < count; i++) {
        const bool isTip = i + 1 == count;
        const int last = count - 2;
        Point point = points[std::min(i, last)];
        // From the point before to the one after; at the ends, from the nearest two. The clamps
        // keep the two indices different.
        const Vec3 way = points[std::min(i + 1, last)].at - points[std::clamp(i - 1, 0, last - 1)].at;
        // If the object stood still or moved along its forward axis, the cross product vanishes
        // and normalizing it would give NaN, so the side of the row before stays.
        if (Vec3 across = glm::cross(forward, way); glm::length(across) > 1e-6f)
            side = glm::normalize(across);
        const float share = settings.lifetime > 0 ? Clamp01(point.age / settings.lifetime) : 1;
        Vec3 half = side * (settings.width * settings.widthAlong.Eval(share) / 2);
        const Color color = settings.color.Eval(share);
        if (isTip) {
            // Pushes the tip ahead, along the ribbon: a half width of 0.15 and a softness of 0.5
            // give 0.075.
            point.at += glm::cross(half, forward) * settings.softness;
            half *= 0.7f;
        }
        const Color32 inner = color.WithAlpha(isTip ? 0 : color.a);
        const Color32 outer = color.WithAlpha(isTip || settings.softness > 0 ? 0 : color.a);
        // Without softness the core reaches the edges, which then keep their alpha, so the ribbon
        // ends sharply.
        const Vec3 core = half * (1 - settings.softness);
        *v++ = {point.at - half, outer};
        *v++ = {point.at - core, inner};
        *v++ = {point.at + core, inner};
        *v++ = {point.at + half, outer};
    }
}

Bounds TrailRenderer::WorldBounds() const {
    const Vec3 at = object->Position();
    // Starts at the object, so the bounds hold even without points.
    Bounds bounds{at, at};
    const Vec3 reach(settings.width / 2, settings.width / 2, 0);
    for (const Point& point : points) {
        bounds.min = glm::min(bounds.min, point.at - reach);
        bounds.max = glm::max(bounds.max, point.at + reach);
    }
    return bounds;
}

void TrailRenderer::CopyTo(SceneObject& other) const {
    const Ref<TrailRenderer> copy = other.Add<TrailRenderer>();
    CopySettings(*copy);
    // The points stay behind: the copy begins without a trail.
    copy->settings = settings;
    copy->emits = emits;
}

} // namespace engine
