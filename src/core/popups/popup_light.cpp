#include "core/popups/popup_light.h"

#include <cmath>
#include <numbers>

#include "engine/app.h"

namespace Popup {

using engine::Color;
using engine::Vec2;

namespace {

// Corners on rings around the middle of a box, joined to those of the ring within.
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
    for (int ring = 0; ring < 4; ring++)
        for (int i = 0; i <= corners; i++) {
            const uint32_t at = rings.Corner(float(i) / corners, ends[ring], colors[ring] * color);
            if (ring < 3 && i < corners) rings.Join(at, corners + 1);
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
        const float edges[] = {-half - softness, -half, half, half + softness};
        for (int ring = 0; ring < 4; ring++)
            for (int i = 0; i < 4; i++) {
                Color shown = (ring == 0 ? inner : outer) * color;
                shown.a *= i == 0 || i == 3 ? 0 : ends[ring].alpha;
                const uint32_t at =
                    rings.Corner(float(ray) / float(count) + edges[i], ends[ring].share, shown);
                if (ring < 3 && i < 3) rings.Join(at, 4);
            }
    }
}

void LightRays::Update() {
    angle = std::fmod(angle - degreesPerSecond * engine::App::Get().clock.deltaTime, 360.0f);
    object->SetLocalEuler({0, 0, angle});
}

} // namespace Popup
