/*
 * Draws a jagged bolt between two objects as two strips of quads, a wide coloured one and a thin
 * white one over it. Reshape rolls sideways offsets that know nothing of the ends' places; Draw
 * scales them by the present distance, so the bolt follows its ends between two rolls. Update only
 * counts time and asks for a new roll when the interval is over.
 */
#include "engine/draw/lightning.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/app.h"

namespace engine {
namespace {

// Strongest in the middle, nothing at both edges: (0, v) to (1, v) runs along the bolt.
struct Glow {
    Texture texture = Texture([] {
        constexpr int size = 32;
        Pixels pixels(1, size);
        for (int y = 0; y < size; y++) {
            const float off = (y + 0.5f) / size * 2 - 1;
            const float light = (1 - off * off) * (1 - off * off);
            pixels.At(0, y) = Color(light, light, light, light);
        }
        return pixels;
    }());
    Material material = [] {
        Material m;
        m.state.blend = Blend::Add;
        return m;
    }();
};

} // namespace

void Lightning::Enabled() {
    Renderer::Enabled();
    // Without this the first frames would show a straight line, as all offsets begin at 0.
    Reshape();
}

void Lightning::Update() {
    age += App::Get().clock.deltaTime;
    // One new shape at most in a frame, however long it took; the time left over is dropped.
    if (age >= interval) Reshape();
}

void Lightning::Reshape() {
    age = 0;
    // Random numbers of its own: the game's would differ with what is on the screen.
    const auto next = [this] {
        random = random * 1664525u + 1013904223u;
        // The upper 24 bits fit a float exactly: 0 to 2^24 - 1 becomes -1 to just below 1.
        return float(random >> 8) / (1 << 23) - 1;
    };
    shape[0] = shape[Steps] = 0;
    float reach = 1;
    // Each round sets the points halfway between those already known: 8, then 4 and 12, then 2, 6,
    // 10 and 14, then the odd ones. Their own stray shrinks from 1 to 0.62, 0.38 and 0.24.
    for (int step = Steps; step > 1; step /= 2, reach *= 0.62f)
        for (int i = step / 2; i < Steps; i += step)
            shape[i] = (shape[i - step / 2] + shape[i + step / 2]) / 2 + next() * reach;
}

void Lightning::Draw(DrawList& list) {
    if (!from || !to) return;
    const Vec3 a = from->Position(), b = to->Position(), way = b - a;
    const float length = glm::length(way);
    // Ends in the same place give no direction, and the next line would divide by zero.
    if (length < 1e-4f) return;
    const Vec3 side = Vec3(-way.y, way.x, 0) / length;

    Vec3 points[Steps + 1], sides[Steps + 1];
    for (int i = 0; i <= Steps; i++)
        points[i] = a + way * (float(i) / Steps) + side * (shape[i] * jaggedness * length);
    for (int i = 0; i <= Steps; i++) {
        // The direction from the point before to the point after; neighbouring quads share the
        // edge it gives, so the strip has no gaps at its bends.
        const Vec3 along = points[std::min(i + 1, Steps)] - points[std::max(i - 1, 0)];
        sides[i] = Vec3(-along.y, along.x, 0) / std::max(glm::length(Vec2(along)), 1e-6f);
    }

    const Glow& glow = App::Get().Own<Glow>();
    const Look look{
        .texture = &glow.texture, .material = material ? material.get() : &glow.material, .masking = masking};
    sides[0] = sides[Steps] = Vec3(0); // both ends are points
    const auto pour = [&](float halfWidth, Color32 c) {
        Vertex* v = list.Quads(look, Steps);
        for (int i = 0; i < Steps; i++, v += 4) {
            v[0] = {points[i] - sides[i] * halfWidth, c, {0, 0}};
            v[1] = {points[i] + sides[i] * halfWidth, c, {0, 1}};
            v[2] = {points[i + 1] + sides[i + 1] * halfWidth, c, {1, 1}};
            v[3] = {points[i + 1] - sides[i + 1] * halfWidth, c, {1, 0}};
        }
    };
    pour(width * 2, color.WithAlpha(color.a * 0.7f));
    pour(width / 2, White.WithAlpha(color.a));
}

Bounds Lightning::WorldBounds() const {
    if (!from || !to) return {object->Position(), object->Position()};
    const Vec3 a = from->Position(), b = to->Position();
    // Averages and strays add up to 1.52 at worst, so twice the jaggedness has room for every
    // point, and twice the width is the glow's half width.
    const Vec3 margin(glm::length(b - a) * jaggedness * 2 + width * 2);
    return {glm::min(a, b) - margin, glm::max(a, b) + margin};
}

void Lightning::CopyTo(SceneObject& other) const {
    const Ref<Lightning> copy = other.Add<Lightning>();
    CopySettings(*copy);
    copy->from = from;
    copy->to = to;
    copy->color = color;
    copy->width = width;
    copy->jaggedness = jaggedness;
    copy->interval = interval;
}

} // namespace engine
