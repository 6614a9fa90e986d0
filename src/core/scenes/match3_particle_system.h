#pragma once

#include <vector>

#include "engine/motion/particles.h"

namespace game {

// On the root of an effect that goes away by itself, once the last of its particles has.
class Match3ParticleSystem : public engine::Component {
public:
    bool includeHidden = false; // also what is under inactive children

    // Those of its object and the objects below, looked up once.
    const std::vector<engine::Ref<engine::ParticleSystem>>& GetAllParticleSystems();
    void StartParticleSystems(); // from now on it watches for their end

    void Update() override;
    void Disabled() override; // what is hidden meanwhile would begin anew when it is shown again

private:
    void Collect(const engine::SceneObject& from);

    std::vector<engine::Ref<engine::ParticleSystem>> particleSystems;
    bool isStarted = false, isInitialised = false;
};

} // namespace game

namespace ZVMatch3 {
using game::Match3ParticleSystem;
}
