/*
 * Switches a room between lightings, keeping one treatment on at a time, and builds the sky they
 * are shown against. Started sets the first one, and CycleTreatments moves on from there; both
 * work through SetTreatmentActive.
 */
#include "rooms/model/lighting_switcher.h"

namespace ZVMatch3 {

namespace ui = engine::ui;

void LightingSwitcher::Started() {
    // All go off first, so that nothing left on in the scene shines along with the chosen one.
    for (int i = 0; i < int(treatments.size()); i++) SetTreatmentActive(i, false);
    currentIndex = startingIndex;
    SetTreatmentActive(currentIndex, true);
}

void LightingSwitcher::CycleTreatments() {
    if (treatments.empty()) return;
    // Off comes before on, so an object shared by both treatments ends up on.
    SetTreatmentActive(currentIndex, false);
    // With three treatments, index 2 leads to 3 % 3 = 0.
    currentIndex = (currentIndex + 1) % int(treatments.size());
    SetTreatmentActive(currentIndex, true);
}

void LightingSwitcher::SetTreatmentActive(int index, bool active) {
    if (index < 0 || index >= int(treatments.size())) return;
    const SkyboxLightingPair& treatment = treatments[index];
    if (treatment.lightingGameObject) treatment.lightingGameObject->SetActive(active);
    if (treatment.camera) treatment.camera->SetActive(active);
    // Sky and sun are shared by all treatments, so switching one off leaves them for the next to
    // overwrite.
    if (!active) return;
    if (sky) sky->material = treatment.skyBoxMaterial;
    if (sunTransform) sunTransform->SetLocalEuler(treatment.sunEulerAngles);
}

engine::Ref<ui::RawImage> AddSky(const engine::Builder& build, int cameraOrder) {
    const auto place = build.Child("sky").At({0, 10000, 0}); // where it sees nothing else, and nobody sees it
    const auto camera = place.Add<engine::Camera>();
    camera->order = cameraOrder;
    return ui::Builder(place).Canvas({.camera = camera}).RawImage({.name = "sky", .anchor = ui::Fill});
}

engine::MaterialPtr GradientSky(engine::Color atFoot, engine::Color atTop) {
    constexpr const char* name = "Sky/Gradient";
    // The shader is added once under its name, while each call makes its own material, so two
    // gradients keep separate colours.
    if (!engine::FindShader(name))
        engine::AddShader({.name = name,
                           .properties = "uniform vec4 _Foot, _Top;",
                           .passes = {{"return mix(_Foot, _Top, uv.y) * color;"}}});
    auto gradient = std::make_shared<engine::Material>(name);
    gradient->SetColor("_Foot", atFoot);
    gradient->SetColor("_Top", atTop);
    return gradient;
}

} // namespace ZVMatch3
