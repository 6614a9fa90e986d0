/*
 * Places the particles anew in each frame, by the share of their life that has passed, on a
 * parabola between two points. Both points are read once at creation, so later moves of either
 * object don't bend the way.
 */
#include "effects/letters/particles_follow_target.h"

#include <glm/common.hpp>

#include "core/basics/zv_math.h"

namespace game {

using engine::Vec3;

void ParticlesFollowTarget::Created() {
    system = object->Get<engine::ParticleSystem>();
    sourcePosition = object->Position();
    targetPosition = targetTransform->Position();
    const Vec3 delta = targetPosition - sourcePosition;
    normal = Vector3Ex::Direction({-delta.y, delta.x, 0});
}

void ParticlesFollowTarget::Play() {
    system->Play(false);
    // Carry loops without end, so one running routine serves later calls too.
    if (!carrying.IsRunning()) carrying = Run(Carry());
}

engine::Routine ParticlesFollowTarget::Carry() {
    for (;; co_await engine::NextFrame{})
        for (engine::Particle& particle : system->particles) {
            const float share = particle.Share(), fromMiddle = 2 * share - 1;
            // 0 at both ends and 1 halfway: a share of 0.25 gives 1 - 0.25 = 0.75.
            const float bulge = 1 - fromMiddle * fromMiddle;
            particle.position =
                glm::mix(sourcePosition, targetPosition, share) + normal * (particle.custom * bulge);
        }
}

} // namespace game
