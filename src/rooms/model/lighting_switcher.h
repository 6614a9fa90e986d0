#pragma once

#include <vector>

#include "engine/scene_object.h"

namespace ZVMatch3 {

// Shows a 3D room in one light or another: each has things that shine, a camera, and its place of the sun.
class LightingSwitcher : public engine::Component {
public:
    struct SkyboxLightingPair {
        engine::Ref<engine::SceneObject> lightingGameObject, camera;
        engine::Vec3 sunEulerAngles{0};
    };

    int startingIndex = 0;
    engine::Ref<engine::SceneObject> sunTransform;
    std::vector<SkyboxLightingPair> treatments;

    void CycleTreatments(); // to the next one, and from the last to the first

    void Started() override;

private:
    void SetTreatmentActive(int index, bool active);

    int currentIndex = 0;
};

} // namespace ZVMatch3
