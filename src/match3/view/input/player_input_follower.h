#pragma once

#include "engine/motion/particles.h"
#include "engine/motion/trail.h"
#include "engine/template.h"

namespace ZVMatch3 {

// Sparks and a trail that follow the finger.
class PlayerInputFollower : public engine::Component {
public:
    std::vector<engine::Ref<engine::ParticleSystem>> particles;
    std::vector<engine::Ref<engine::TrailRenderer>> trails;

    void SetActive(bool active);
    void Stop(); // what glows already fades by itself
    void Clear();
};

extern const engine::Template<PlayerInputFollower> FollowerTemplate;

} // namespace ZVMatch3
