/*
 * Gathers the particle systems of an object and its children once, and destroys the object when
 * none of them is alive; that watch begins only with StartParticleSystems.
 */
#include "core/scenes/match3_particle_system.h"

#include <algorithm>

namespace game {

const std::vector<engine::Ref<engine::ParticleSystem>>& Match3ParticleSystem::GetAllParticleSystems() {
    if (!std::exchange(isInitialised, true)) Collect(*object);
    return particleSystems;
}

void Match3ParticleSystem::StartParticleSystems() {
    GetAllParticleSystems();
    isStarted = true;
}

void Match3ParticleSystem::Update() {
    // With no systems found this holds at once, so a started effect without any goes at its first
    // update.
    if (isStarted &&
        std::ranges::none_of(particleSystems, [](const auto& system) { return system && system->IsAlive(); }))
        engine::Destroy(object);
}

void Match3ParticleSystem::Disabled() {
    if (isStarted) engine::Destroy(object);
}

void Match3ParticleSystem::Collect(const engine::SceneObject& from) {
    if (auto system = from.Get<engine::ParticleSystem>()) particleSystems.push_back(system);
    // An inactive child is left out with all that is below it.
    for (const engine::SceneObject* child : from.Children())
        if (includeHidden || child->IsSetActive()) Collect(*child);
}

} // namespace game
