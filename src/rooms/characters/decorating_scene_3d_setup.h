#pragma once

#include "engine/draw/camera.h"
#include "engine/draw/mesh_renderer.h"
#include "rooms/model/shape_graph_shape.h"

namespace ZVMatch3 {

// On the root of a room's 3D model, which has one child for each thing, named after it, and the camera that
// sees them as the room's picture shows them. What lies below a thing is known by the end of its name:
//
//     sofa
//       data_...            is looked through, as if its children stood here
//       sofa_collision      bodies: where it is hit, and what characters go behind and before
//       sofa_dashbox        outlines, one for each mesh: its corners in their order
//       sofa_pivot          points by name
//
// Places on the screen are pixels from the lower left.
class DecoratingScene3DSetup : public engine::Component {
public:
    struct Triangle {
        float distanceFromCamera = 0;     // of its middle
        engine::Vec3 p1{0}, p2{0}, p3{0}; // the place on the screen, and how deep it lies
    };
    struct CollisionConfig {
        std::vector<Triangle> triangles; // those that face the camera
    };
    struct NamedCollisionConfig {
        std::string name;
        CollisionConfig collisionConfig;
    };
    struct DashboxConfig {
        std::vector<JSONData::ShapeGraphShape> shapes;
    };
    struct Pivot {
        std::string name;
        engine::Vec3 screenPosition{0};
    };
    struct PivotConfig {
        std::vector<Pivot> pivots;
    };
    struct VisualObject {
        std::string name;
        engine::Ref<engine::SceneObject> rootTransform, collisionRoot, dashboxRoot;
        CollisionConfig collisionConfig;
        DashboxConfig dashboxConfig;
        PivotConfig pivotConfig;
        // The same bodies, by the collision's children.
        std::vector<NamedCollisionConfig> namedCollisionConfigs;
    };

    std::vector<VisualObject> visualObjectList;

    void Init();                                                 // reads the model anew
    const VisualObject* GetForName(std::string_view name) const; // whatever its capitals; may be none
    engine::Ref<engine::Camera> FindMainCamera() const;

private:
    void FillVisualObject(VisualObject& visualObject, engine::SceneObject& root);
    void FillCollisionConfig(VisualObject& visualObject, const engine::SceneObject& root);
    void FillDashboxConfig(DashboxConfig& config, const engine::SceneObject& root);
    void AddSeenTriangles(const engine::MeshRenderer& body, std::vector<Triangle>& seen) const;
    engine::Vec3 ToScreen(engine::Vec3 point) const;

    engine::Ref<engine::Camera> camera;
};

} // namespace ZVMatch3
