/*
 * Adds up the running shakes once a frame and writes the sum into the offsets of the camera on the
 * same object, which Drawing applies to the picture.
 */
#include "engine/draw/camera_shake.h"

#include <glm/gtc/noise.hpp>

#include "engine/app.h"
#include "engine/draw/camera.h"

namespace engine {

void CameraShake::Add(const Shake& shake) {
    // Each begins at a place of its own in the noise.
    running.push_back({shake, 0, float(count++ % 64) * 17.3f + 0.5f});
}

void CameraShake::LateUpdate() {
    const Ref<Camera> camera = object->Get<Camera>();
    if (!camera) return;
    // Begins from zero in each frame, otherwise the offsets would pile up.
    camera->shakePosition = camera->shakeEuler = Vec3(0);
    for (Trembling& r : running) {
        r.time += App::Get().clock.deltaTime;
        const Shake& s = r.shake;
        const float left = s.fadeInTime + s.fadeOutTime - r.time;
        // With 0.5 seconds in and 1 out, the strength is a half at 0.25 and again at 1.0. A fade
        // time of 0 never divides, as its branch isn't reached then.
        const float strength = r.time < s.fadeInTime ? r.time / s.fadeInTime
                               : left > 0            ? left / s.fadeOutTime
                                                     : 0;
        const float at = r.phase + r.time * s.roughness;
        // Three distant rows of the noise let the axes move independently.
        Vec3 way(glm::perlin(Vec2(at, 0.5f)), glm::perlin(Vec2(at, 31.5f)), glm::perlin(Vec2(at, 67.5f)));
        way *= s.magnitude * strength * 2; // the noise itself seldom passes a half
        camera->shakePosition += way * s.positionInfluence;
        camera->shakeEuler += way * s.rotationInfluence;
    }
    // Removed only after the loop, which has given them strength 0 by then.
    std::erase_if(running,
                  [](const Trembling& r) { return r.time >= r.shake.fadeInTime + r.shake.fadeOutTime; });
}

void CameraShake::Disabled() {
    running.clear();
    if (Ref<Camera> camera = object->Get<Camera>()) camera->shakePosition = camera->shakeEuler = Vec3(0);
}

} // namespace engine
