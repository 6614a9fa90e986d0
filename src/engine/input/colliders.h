#pragma once

#include <limits>
#include <optional>

#include "engine/component.h"
#include "engine/draw/mesh.h"
#include "engine/draw/sprite.h"
#include "engine/math.h"

// Shapes that a tap, a ray or a point can hit. They stand where their object stands and are switched one by
// one with SetEnabled(). Whoever implements one of the interfaces of pointer.h on the object, or above it, is
// told of the pointers on it.
namespace engine {

// Flat ones lie in their object's own xy plane; the depth doesn't matter.
class Collider2D : public Component {
public:
    virtual bool Contains(Vec2 localPoint) const = 0;

    void Enabled() override;
    void Disabled() override;
};

class BoxCollider2D : public Collider2D {
public:
    Vec2 center{0}, size{1};

    bool Contains(Vec2 localPoint) const override;
    void CopyTo(SceneObject& other) const override;
};

class PolygonCollider2D : public Collider2D {
public:
    std::vector<Polygon> outlines; // a point inside an even number of them is in a hole

    bool Contains(Vec2 localPoint) const override;
    void CopyTo(SceneObject& other) const override;
};

class Collider : public Component {
public:
    // How far along the ray it is hit, in units of the ray's direction. All in the object's own space.
    virtual std::optional<float> Distance(const Ray& localRay) const = 0;

    void Enabled() override;
    void Disabled() override;
};

class BoxCollider : public Collider {
public:
    Vec3 center{0}, size{1};

    std::optional<float> Distance(const Ray& localRay) const override;
    void CopyTo(SceneObject& other) const override;
};

class MeshCollider : public Collider {
public:
    MeshPtr mesh; // hit on the side that can be seen

    std::optional<float> Distance(const Ray& localRay) const override;
    void CopyTo(SceneObject& other) const override;
};

struct RayHit {
    Ref<Collider> collider;
    float distance; // in the world
    Vec3 point;
};

// The nearest collider on a ray, none if it hits nothing. `layers`: a bit for each object layer that counts.
std::optional<RayHit> CastRay(const Ray& ray, float maxDistance = std::numeric_limits<float>::infinity(),
                              uint32_t layers = ~0u);

// A flat thing that rests until it is released, and then falls and spins.
class Body2D : public Component {
public:
    bool isReleased = false;
    float mass = 1;
    float gravity = 9.81f; // downwards, in world units a second and second
    Vec2 velocity{0};
    float spin = 0; // degrees a second

    void Push(Vec2 force) { velocity += force / mass; } // one short push

    void Update() override;
};

} // namespace engine
