/*
 * Turns points from the world to the viewport and the screen and back, and signs the camera on and
 * off at Drawing as it is enabled and disabled. WorldToViewport goes through View and Projection,
 * while ViewportToWorld goes back by plain geometry without inverting them, so a change to size,
 * angle or lens shift in one needs its counterpart in the other. The shake is left out of all of
 * it; ViewOf in Drawing puts it in.
 */
#include "engine/draw/camera.h"

#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/draw/drawing.h"
#include "engine/draw/screen.h"

namespace engine {

Ref<Camera> Camera::Main() {
    for (Camera* camera : Drawing::Get().Cameras())
        if (camera->isMain) return camera;
    // Null when none of the enabled cameras is marked, so callers have to check.
    return nullptr;
}

void Camera::Enabled() { Drawing::Get().Add(*this); }
void Camera::Disabled() { Drawing::Get().Remove(*this); }
void Camera::Render() { Drawing::Get().Render(*this); }

void Camera::CopyTo(SceneObject& other) const {
    // The shake offsets aren't copied. The target is shared, so both cameras draw into the same
    // texture.
    const Ref<Camera> copy = other.Add<Camera>();
    copy->order = order;
    copy->clearing = clearing;
    copy->background = background;
    copy->layers = layers;
    copy->target = target;
    copy->isMain = isMain;
    copy->orthographic = orthographic;
    copy->size = size;
    copy->fieldOfView = fieldOfView;
    copy->lensShift = lensShift;
    copy->nearest = nearest;
    copy->farthest = farthest;
    copy->fixedAspect = fixedAspect;
}

Vec2 Camera::TargetSize() const {
    const Screen& screen = Screen::Get();
    return target ? Vec2(target->width, target->height) : Vec2(screen.width, screen.height);
}

float Camera::Aspect() const {
    const Vec2 pixels = TargetSize();
    return fixedAspect > 0 ? fixedAspect : pixels.x / pixels.y;
}

Mat4 Camera::View() const {
    // Its scale doesn't count.
    Mat4 pose = glm::mat4_cast(object->Rotation());
    // The fourth column holds the position; the inverse then brings the camera to the origin,
    // looking along positive z.
    pose[3] = Vec4(object->Position(), 1);
    return glm::inverse(pose);
}

Mat4 Camera::Projection() const {
    const float depth = farthest - nearest;
    Mat4 m(0);
    if (orthographic) {
        m[0][0] = 1 / (size * Aspect());
        m[1][1] = 1 / size;
        // Depth goes from -1 at `nearest` to 1 at `farthest`.
        m[2][2] = 2 / depth;
        m[3] = {-2 * lensShift.x, -2 * lensShift.y, -(farthest + nearest) / depth, 1};
    } else {
        const float tangent = std::tan(glm::radians(fieldOfView) / 2);
        m[0][0] = 1 / (tangent * Aspect());
        m[1][1] = 1 / tangent;
        // The 1 puts the depth into w. The shift stands in this column so that dividing by w
        // leaves it the same at all distances.
        m[2] = {-2 * lensShift.x, -2 * lensShift.y, (farthest + nearest) / depth, 1};
        m[3][2] = -2 * farthest * nearest / depth;
    }
    return m;
}

Vec3 Camera::WorldToViewport(Vec3 point) const {
    const Vec4 seen = View() * Vec4(point, 1);
    const Vec4 clip = Projection() * seen;
    // z is the distance before the camera, not the clip depth, because ViewportToWorld needs it to
    // find the way back.
    return {clip.x / clip.w * 0.5f + 0.5f, clip.y / clip.w * 0.5f + 0.5f, seen.z};
}

Vec3 Camera::ViewportToWorld(Vec3 point) const {
    // How far from the middle, in units of the camera's own space at that depth.
    const Vec2 share = Vec2(point) - 0.5f + lensShift;
    // The full height of the view there: size 5 gives 10 units at any depth, 60 degrees at depth
    // 10 give about 11.5.
    const float height = 2 * (orthographic ? size : std::tan(glm::radians(fieldOfView) / 2) * point.z);
    return object->Position() +
           object->Rotation() * Vec3(share.x * height * Aspect(), share.y * height, point.z);
}

Vec3 Camera::ScreenToViewport(Vec3 p) const { return {p.x / TargetSize().x, p.y / TargetSize().y, p.z}; }
Vec3 Camera::ViewportToScreen(Vec3 p) const { return {p.x * TargetSize().x, p.y * TargetSize().y, p.z}; }
Vec3 Camera::WorldToScreen(Vec3 point) const { return ViewportToScreen(WorldToViewport(point)); }
Vec3 Camera::ScreenToWorld(Vec3 point) const { return ViewportToWorld(ScreenToViewport(point)); }

Ray Camera::ScreenRay(Vec2 point) const {
    // Two depths under the same pixel give the direction for both projections: parallel rays if
    // orthographic, else rays that spread from the camera.
    const Vec3 from = ScreenToWorld({point, nearest}), through = ScreenToWorld({point, nearest + 1});
    return {from, glm::normalize(through - from)};
}

} // namespace engine
