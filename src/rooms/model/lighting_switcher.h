#pragma once

#include "engine/ui/builder.h"

namespace ZVMatch3 {

// Shows a room in one light or another: each has a sky, things that shine, a camera, and its place of the
// sun.
class LightingSwitcher : public engine::Component {
public:
    struct SkyboxLightingPair {
        engine::MaterialPtr skyBoxMaterial; // with the picture of the sky, or GradientSky
        engine::Ref<engine::SceneObject> lightingGameObject, camera;
        engine::Vec3 sunEulerAngles{0};
    };

    int startingIndex = 0;
    engine::Ref<engine::SceneObject> sunTransform;
    engine::Ref<engine::ui::RawImage> sky; // AddSky; none: the cameras' own backgrounds
    std::vector<SkyboxLightingPair> treatments;

    void CycleTreatments(); // to the next one, and from the last to the first

    void Started() override;

private:
    void SetTreatmentActive(int index, bool active);

    int currentIndex = 0;
};

// What a camera of its own draws behind everything. Those that come after it clear no more than the depth.
engine::Ref<engine::ui::RawImage> AddSky(const engine::Builder& build, int cameraOrder);
engine::MaterialPtr GradientSky(engine::Color atFoot, engine::Color atTop);

} // namespace ZVMatch3
