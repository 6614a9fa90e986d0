#include "core/popups/popup_light.h"

#include <cmath>
#include <numbers>

#include "core/basics/frame_time.h"

namespace Popup {

using engine::Color;
using engine::Vec2;

namespace {

// Corners on rings around the middle of a box, joined from one ring to the next.
class Rings {
public:
    Rings(engine::ui::MeshBuilder& mesh, const engine::Rect& box)
        : mesh(mesh), middle(box.x + box.width / 2, box.y + box.height / 2),
          radius(Vec2(box.width, box.height) / 2.0f) {}

    uint32_t Corner(float turn, float share, Color color) {
        const float a = turn * 2 * std::numbers::pi_v<float>;
        mesh.AddVertex(
            {.position = {middle + radius * share * Vec2(std::sin(a), std::cos(a)), 0}, .color = color});
        return mesh.Count() - 1;
    }

    // Between a corner, the next one on its ring, and the same two on the ring `step` corners further.
    void Join(uint32_t corner, uint32_t step) {
        mesh.AddTriangle(corner, corner + 1, corner + step);
        mesh.AddTriangle(corner + 1, corner + step + 1, corner + step);
    }

private:
    engine::ui::MeshBuilder& mesh;
    Vec2 middle, radius;
};

} // namespace

void LightDisc::BuildMesh(engine::ui::MeshBuilder& mesh) {
    constexpr int corners = 48;
    constexpr float ends[] = {0, 0.3f, 0.62f, 1};
    Rings rings(mesh, Rect().Box());
    for (size_t ring = 0; ring < std::size(ends); ring++)
        for (int i = 0; i <= corners; i++) {
            const uint32_t at = rings.Corner(float(i) / corners, ends[ring], colors[ring] * color);
            if (ring + 1 < std::size(ends) && i < corners) rings.Join(at, corners + 1);
        }
}

void LightRays::BuildMesh(engine::ui::MeshBuilder& mesh) {
    constexpr struct {
        float share, alpha;
    } ends[] = {{0, 1}, {0.35f, 0.85f}, {0.7f, 0.35f}, {1, 0}};
    constexpr float softness = 0.0006f; // of a turn, at both edges of a ray
    Rings rings(mesh, Rect().Box());
    for (int ray = 0; ray < count; ray++) {
        const float half = (ray % 2 ? 0.17f : 0.27f) / float(count);
        const struct {
            float turn, alpha;
        } edges[] = {{-half - softness, 0}, {-half, 1}, {half, 1}, {half + softness, 0}};
        for (size_t ring = 0; ring < std::size(ends); ring++)
            for (size_t i = 0; i < std::size(edges); i++) {
                Color shown = (ring == 0 ? inner : outer) * color;
                shown.a *= edges[i].alpha * ends[ring].alpha;
                const float turn = float(ray) / float(count) + edges[i].turn;
                const uint32_t at = rings.Corner(turn, ends[ring].share, shown);
                if (ring + 1 < std::size(ends) && i + 1 < std::size(edges)) rings.Join(at, std::size(edges));
            }
    }
}

void LightRays::Update() {
    angle = std::fmod(angle - degreesPerSecond * game::FrameTime(), 360.0f);
    object->SetLocalEuler({0, 0, angle});
}

void Confetti::Enabled() {
    time = 0;
    MeshImage::Enabled();
}

void Confetti::Update() {
    time += game::FrameTime();
    Rebuild();
}

void Confetti::BuildMesh(engine::ui::MeshBuilder& mesh) {
    constexpr Color papers[] = {{0.95f, 0.27f, 0.25f, 1}, {1, 0.79f, 0.17f, 1},     {0.13f, 0.79f, 0.72f, 1},
                                {0.95f, 0.28f, 0.65f, 1}, {0.36f, 0.75f, 0.24f, 1}, {0.2f, 0.59f, 0.95f, 1}};
    // Irregular, but the same for each piece at all times: what the multiples of an irrational number
    // leave after the point lies evenly between 0 and 1.
    const auto share = [](int piece, float of) { return std::fmod(float(piece + 1) * of, 1.0f); };
    const engine::Rect box = Rect().Box();
    for (int i = 0; i < count; i++) {
        const float speed = 130 + 90 * share(i, 0.7548f), height = box.height + 60;
        // The first ones are on their way already.
        const float fallen = std::fmod(share(i, 0.5698f) * height + time * speed, height);
        const Vec2 at(box.x + box.width * share(i, 0.6180f) + 26 * std::sin(time * 1.7f + float(i)),
                      box.y + box.height + 30 - fallen);
        const float turn = time * (1 + 2 * share(i, 0.3247f)) + float(i);
        // It tumbles: seen from the side it is thin.
        const float size = 12 + 9 * share(i, 0.8192f);
        const Vec2 along = Vec2(std::cos(turn), std::sin(turn)) * size;
        const Vec2 across = Vec2(-along.y, along.x) * 0.65f * std::cos(time * 3 + float(i) * 2);
        Color paper = papers[i % std::size(papers)] * color;
        paper.a *= engine::Clamp01(time * 2) * engine::Clamp01((height - fallen) / 250);
        const auto corner = [&](Vec2 place) {
            return engine::UiVertex{.position = {place, 0}, .color = paper};
        };
        mesh.AddQuad({corner(at - along - across), corner(at - along + across), corner(at + along + across),
                      corner(at + along - across)});
    }
}

} // namespace Popup
