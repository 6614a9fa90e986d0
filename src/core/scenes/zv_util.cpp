/*
 * Holds helpers without state for scene objects, texts, angles, areas and colours. The object
 * helpers pass by a missing target, and the angles are 0 for a direction with next to no length,
 * so callers need not check for these first.
 */
#include "core/scenes/zv_util.h"

#include <array>
#include <bit>
#include <cmath>

namespace game::ZVUtil {

using engine::SceneObject;

void SetScale(engine::Ref<SceneObject> object, engine::Vec3 scale) {
    if (object) object->SetLocalScale(scale);
}

void CopyWorldTransform(engine::Ref<SceneObject> from, engine::Ref<SceneObject> to) {
    if (!from || !to) return;
    to->SetPosition(from->Position());
    // The own scale is copied, not the one in the world, so under parents of different scale the
    // two differ in size.
    to->SetLocalScale(from->LocalScale());
    to->SetRotation(from->Rotation());
}

bool isPartOfHierarchy(engine::Ref<SceneObject> object) { return object && object->Parent(); }

void SetLayerRecursively(engine::Ref<SceneObject> object, int layer) {
    if (object) object->SetLayerOfAll(layer);
}

// Takes the highest bit that is set: 8 is 4 bits wide and gives 3. Zero and negative masks give
// 31.
int ToLayer(int mask) { return mask > 0 ? std::bit_width(unsigned(mask)) - 1 : 31; }

bool HasText(std::string_view text) { return text.find_first_not_of(" \t\r\n\f\v") != text.npos; }

std::string FirstCharToUpper(const std::string& text) {
    std::string upper = text;
    // Only a to z are changed, so the first byte of a longer UTF-8 character stays as it is.
    if (!upper.empty() && upper[0] >= 'a' && upper[0] <= 'z') upper[0] = char(upper[0] - 'a' + 'A');
    return upper;
}

float VisualRotationAngleUpAxis(engine::Vec3 direction) {
    const float length = glm::length(direction);
    if (length < 1e-15f) return 0;
    const float angle = glm::degrees(std::acos(engine::Clamp(direction.y / length, -1, 1)));
    return direction.x < 0 || direction.y < 0 ? -angle : angle;
}

float SignedAngle(engine::Vec2 from, engine::Vec2 to) {
    const float lengths = glm::length(from) * glm::length(to);
    if (lengths < 1e-15f) return 0;
    // Rounding can carry the quotient just past 1, where acos gives no number, hence the clamp.
    const float angle = glm::degrees(std::acos(engine::Clamp(glm::dot(from, to) / lengths, -1, 1)));
    // The cross product gives the side: from (1, 0) to (0, 1) it is 1, so the angle is 90, and the
    // other way round -90.
    return from.x * to.y - from.y * to.x >= 0 ? angle : -angle;
}

float SignedArea(const std::vector<engine::Vec2>& orderedVertices) {
    float twice = 0;
    for (size_t i = 0; i < orderedVertices.size(); i++) {
        // The last corner is joined to the first. For (0, 0), (0, 1), (1, 1), (1, 0) only the
        // upper edge adds something, 1 * 2, so the area is 1.
        const engine::Vec2 a = orderedVertices[i], b = orderedVertices[(i + 1) % orderedVertices.size()];
        twice += (b.x - a.x) * (a.y + b.y);
    }
    return twice / 2;
}

engine::Color GetColor(int index) {
    static constexpr std::array<engine::Color, 8> colors{{{1, 0, 0},
                                                          {0, 1, 0},
                                                          {0, 0, 1},
                                                          {0, 1, 1},
                                                          {0.5f, 0.5f, 0.5f},
                                                          {1, 0, 1},
                                                          {1, 1, 1},
                                                          {1, 0.921568632f, 0.015686275f}}};
    // A negative index counts as 0 and a large one wraps round: 9 gives entry 1, green.
    return colors[size_t(std::max(index, 0)) % colors.size()];
}

} // namespace game::ZVUtil
