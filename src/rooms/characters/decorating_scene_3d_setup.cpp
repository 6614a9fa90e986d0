/*
 * Reads a room's 3D model into plain lists of shapes on the screen. Init finds the camera first,
 * because both the projection and the test for facing triangles need it, then makes a VisualObject
 * for each thing and fills it by the names below. Bodies become triangles with depth, outlines and
 * pivots become points. These are taken once, so a model or camera that moves afterwards needs
 * another Init.
 */
#include "rooms/characters/decorating_scene_3d_setup.h"

#include <glm/geometric.hpp>

#include "engine/lists.h"
#include "engine/log.h"
#include "engine/texts.h"

namespace ZVMatch3 {

using engine::SceneObject;
using engine::Vec2;
using engine::Vec3;
using VisualObject = DecoratingScene3DSetup::VisualObject;

void DecoratingScene3DSetup::Init() {
    visualObjectList.clear();
    camera = FindMainCamera();
    // Without a camera the list stays empty, and GetForName finds nothing.
    if (!camera) {
        engine::LogError("The model of {} has no camera", object->name);
        return;
    }
    for (SceneObject* child : object->Children()) {
        if (engine::Lower(child->name).find("camera") != std::string::npos) continue;
        VisualObject& made = visualObjectList.emplace_back();
        made.name = child->name;
        made.rootTransform = child;
        FillVisualObject(made, *child);
    }
}

void DecoratingScene3DSetup::FillVisualObject(VisualObject& visualObject, SceneObject& root) {
    for (SceneObject* child : root.Children()) {
        const std::string name = engine::Lower(child->name);
        // Goes on into the same visualObject. The tests don't exclude each other: a child named
        // data_collision is looked through and is a body as well.
        if (name.starts_with("data")) FillVisualObject(visualObject, *child);
        if (name.ends_with("_collision")) {
            visualObject.collisionRoot = child;
            FillCollisionConfig(visualObject, *child);
        }
        if (name.ends_with("_dashbox")) {
            visualObject.dashboxRoot = child;
            FillDashboxConfig(visualObject.dashboxConfig, *child);
        }
        if (name.ends_with("_pivot"))
            for (const SceneObject* pivot : child->Children())
                visualObject.pivotConfig.pivots.push_back({pivot->name, ToScreen(pivot->Position())});
    }
}

void DecoratingScene3DSetup::FillCollisionConfig(VisualObject& visualObject, const SceneObject& root) {
    std::vector<Triangle>& all = visualObject.collisionConfig.triangles;
    // A mesh on the root itself counts in the whole, but has no entry among the named ones.
    if (auto body = root.Get<engine::MeshRenderer>()) AddSeenTriangles(*body, all);
    for (const SceneObject* child : root.Children()) {
        NamedCollisionConfig named{.name = child->name};
        std::vector<Triangle>& seen = named.collisionConfig.triangles;
        for (const auto& body : child->AllInChildren<engine::MeshRenderer>(true))
            AddSeenTriangles(*body, seen);
        all.insert(all.end(), seen.begin(), seen.end());
        visualObject.namedCollisionConfigs.push_back(std::move(named));
    }
}

void DecoratingScene3DSetup::FillDashboxConfig(DashboxConfig& config, const SceneObject& root) {
    for (const auto& outline : root.AllInChildren<engine::MeshRenderer>(true)) {
        JSONData::ShapeGraphShape& shape = config.shapes.emplace_back();
        for (const Vec3& corner : outline->mesh->vertices)
            shape.points.push_back(Vec2(ToScreen(outline->object->ToWorld(corner))));
    }
}

void DecoratingScene3DSetup::AddSeenTriangles(const engine::MeshRenderer& body,
                                              std::vector<Triangle>& seen) const {
    const Vec3 eye = camera->object->Position(), forward = camera->object->Forward();
    // Measured along the view, not as a straight distance, so points on a plane square to the view
    // have the same depth.
    const auto depth = [&](Vec3 point) { return glm::dot(forward, point - eye); };
    const auto corner = [&](Vec3 point) { return Vec3(Vec2(ToScreen(point)), depth(point)); };

    for (const std::vector<uint32_t>& part : body.mesh->triangles)
        for (size_t i = 0; i + 2 < part.size(); i += 3) {
            Vec3 at[3];
            for (int k = 0; k < 3; k++) at[k] = body.object->ToWorld(body.mesh->vertices[part[i + k]]);
            const Vec3 normal = glm::cross(at[1] - at[0], at[2] - at[0]);
            // Leaves out triangles with hardly any area, and those seen from behind or edge-on.
            // With the eye at 0, the corners (0, 0, 5), (0, 1, 5), (1, 0, 5) have the normal (0,
            // 0, -1), and 5 * -1 < 0, so the triangle stays; in the opposite order it goes.
            if (glm::dot(normal, normal) < 1e-10f || glm::dot(at[0] - eye, normal) >= 0) continue;
            seen.push_back(
                {depth((at[0] + at[1] + at[2]) / 3.0f), corner(at[0]), corner(at[1]), corner(at[2])});
        }
}

// Behind the camera a point would be turned over.
Vec3 DecoratingScene3DSetup::ToScreen(Vec3 point) const {
    const Vec3 screen = camera->WorldToScreen(point);
    return {screen.x, screen.z < 0 ? -screen.y : screen.y, screen.z};
}

const VisualObject* DecoratingScene3DSetup::GetForName(std::string_view name) const {
    // The result points into visualObjectList, so it must not be kept over another Init.
    return engine::FindIn(visualObjectList, engine::Lower(name),
                          [](const VisualObject& each) { return engine::Lower(each.name); });
}

engine::Ref<engine::Camera> DecoratingScene3DSetup::FindMainCamera() const {
    return object->InChildren<engine::Camera>(true);
}

} // namespace ZVMatch3
