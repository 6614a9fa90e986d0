#include "rooms/model/lighting_switcher.h"

namespace ZVMatch3 {

void LightingSwitcher::Started() {
    for (int i = 0; i < int(treatments.size()); ++i) SetTreatmentActive(i, false);
    currentIndex = startingIndex;
    SetTreatmentActive(currentIndex, true);
}

void LightingSwitcher::CycleTreatments() {
    if (treatments.empty()) return;
    SetTreatmentActive(currentIndex, false);
    currentIndex = (currentIndex + 1) % int(treatments.size());
    SetTreatmentActive(currentIndex, true);
}

void LightingSwitcher::SetTreatmentActive(int index, bool active) {
    if (index < 0 || index >= int(treatments.size())) return;
    const SkyboxLightingPair& treatment = treatments[index];
    if (treatment.lightingGameObject) treatment.lightingGameObject->SetActive(active);
    if (treatment.camera) treatment.camera->SetActive(active);
    if (sunTransform) sunTransform->SetLocalEuler(treatment.sunEulerAngles);
}

} // namespace ZVMatch3
