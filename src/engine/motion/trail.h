#pragma once

#include <vector>

#include "engine/curve.h"
#include "engine/draw/renderer.h"
#include "engine/motion/gradient.h"

namespace engine {

struct TrailSettings {
    float lifetime = 0.3f;                               // how long the object's way stays visible
    float width = 0.3f;                                  // in units of the world
    Curve widthAlong = {{{0, 1, 0, -1}, {1, 0, -1, 0}}}; // from the object to the end, as a share of it
    Gradient color;                                      // from the object to the end
    float step = 0.05f;                                  // no two points of it are nearer than this
    float softness = 0.5f;                               // share of the width in which its edges fade
    bool glows = false;                                  // adds its light to what lies behind

    FIELDS(lifetime, width, widthAlong, color, step, softness, glows)
};

// A ribbon that shows where the object has just been.
class TrailRenderer : public Renderer {
public:
    TrailSettings settings; // may change at any time
    bool emits = true;      // off: it grows no more, and fades away

    void Clear();

    void Draw(DrawList& list) override;
    Bounds WorldBounds() const override;
    void Enabled() override;
    void Disabled() override;
    void CopyTo(SceneObject& other) const override;

    void Advance(float seconds); // for the frame

private:
    struct Point {
        Vec3 at;
        float age;
    };
    std::vector<Point> points; // the youngest last: where the object is now
};

} // namespace engine
