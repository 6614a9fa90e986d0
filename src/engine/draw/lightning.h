#pragma once

#include "engine/draw/renderer.h"

namespace engine {

// A bolt that flickers between two objects, wherever they move.
class Lightning : public Renderer {
public:
    Ref<SceneObject> from, to;
    Color color{0.45f, 0.75f, 1, 1}; // of the glow; the core is white
    float width = 0.14f;             // of the core, in units; the glow is four times as wide
    float jaggedness = 0.12f;        // how far it strays, as a share of its length
    float interval = 0.05f;          // seconds from one shape to the next

    void Enabled() override;
    void Update() override;
    void Draw(DrawList& list) override;
    Bounds WorldBounds() const override;
    void CopyTo(SceneObject& other) const override;

private:
    void Reshape();

    static constexpr int Steps = 16; // a power of two: the shape is made by halving
    // How far each point lies beside the straight line, -1 to 1.
    float shape[Steps + 1] = {};
    float age = 0;
    uint32_t random = Number() * 2654435761u;
};

} // namespace engine
