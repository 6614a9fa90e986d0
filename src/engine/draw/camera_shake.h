#pragma once

#include <vector>

#include "engine/component.h"
#include "engine/math.h"

namespace engine {

// Stands beside a camera and shakes its picture.
class CameraShake : public Component {
public:
    struct Shake {
        float magnitude = 1;  // how far, in units and degrees, before the influences
        float roughness = 0;  // how fast it trembles: new directions in a second
        float fadeInTime = 0; // seconds up to full strength; then it fades out at once
        float fadeOutTime = 0;
        Vec3 positionInfluence{0}, rotationInfluence{0};
    };
    // Several add up.
    void Add(const Shake& shake);

    void LateUpdate() override;
    void Disabled() override;

private:
    struct Trembling {
        Shake shake;
        float time = 0;
        float phase;
    };
    std::vector<Trembling> running;
    int count = 0;
};

} // namespace engine
