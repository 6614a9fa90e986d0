#pragma once

#include "engine/component.h"
#include "engine/draw/render_texture.h"
#include "engine/scene_object.h"

namespace engine {

// Looks along its object's z axis. All enabled cameras draw every frame, one after the other.
class Camera : public Component {
public:
    int order = 0; // the lowest draws first
    Clearing clearing = Clearing::All;
    Color background{0.1f, 0.1f, 0.15f, 1};
    uint32_t layers = ~0u;   // the object layers that it sees, a bit for each
    RenderTexturePtr target; // null: the screen
    bool isMain = false;

    bool orthographic = true;
    float size = 5;         // orthographic: half the height of what it sees
    float fieldOfView = 60; // else: from the lower to the upper edge, in degrees
    Vec2 lensShift{0};      // moves the view by a share of its width and height
    float nearest = 0.3f, farthest = 1000;
    float fixedAspect = 0; // 0: that of the target

    // The first enabled camera that is marked so.
    static Ref<Camera> Main();

    float Aspect() const;
    Vec2 TargetSize() const; // in pixels

    // Screen points are pixels of the target from the lower left, viewport points go from 0 to 1; z is how
    // far the point lies before the camera.
    Vec3 WorldToScreen(Vec3 point) const;
    Vec3 ScreenToWorld(Vec3 point) const;
    Vec3 WorldToViewport(Vec3 point) const;
    Vec3 ViewportToWorld(Vec3 point) const;
    Vec3 ScreenToViewport(Vec3 point) const;
    Vec3 ViewportToScreen(Vec3 point) const;
    // From the nearest plane through a point of the screen.
    Ray ScreenRay(Vec2 point) const;

    // Draws what it sees now, whether it is enabled or not, and also on frames that aren't drawn.
    void Render();

    Mat4 View() const;       // from the world to the camera's own space
    Mat4 Projection() const; // from there to clip space

    // Shakes move only what is drawn: taps and everything else are measured by the camera at rest.
    Vec3 shakePosition{0}, shakeEuler{0};

    void Enabled() override;
    void Disabled() override;
    void CopyTo(SceneObject& other) const override;
};

} // namespace engine
