#pragma once

#include "engine/motion/particles.h"

namespace game {

// Carries the particles of the system beside it to a target, each on a bow of its own: as wide as its
// `custom` number, to the left of the way or to the right.
class ParticlesFollowTarget : public engine::Component {
public:
    engine::Ref<engine::SceneObject> targetTransform; // where it stands at the creation

    void Play();
    float GetDuration() const { return system->settings.duration; }
    float GetParticleMoveDuration() const { return system->settings.lifetime.to; }

    void Created() override;

private:
    engine::Routine Carry();

    engine::Ref<engine::ParticleSystem> system;
    engine::Vec3 sourcePosition, targetPosition;
    engine::Vec3 normal; // to the left of the way; zero if there is none
    engine::Running carrying;
};

} // namespace game
