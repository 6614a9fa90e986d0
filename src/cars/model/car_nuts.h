#pragma once

#include "core/scenes/component_pool.h"
#include "engine/routine.h"

namespace ZVMatch3 {

class CarNut : public engine::Component {
public:
    engine::Ref<engine::SceneObject> screwInTransform;             // turns
    engine::Ref<engine::SceneObject> tailTransfrom, headTransfrom; // its ends
    float rotationsTillLength = 20;                                // on its way of one length

    float NutSize() const;
    void Init() { screwInTransform->SetLocalRotation(engine::Unturned); }
    void SetRotation(engine::Quaternion rotation);
    // On its way from one place to the other, at a share of it.
    void SetRotateIn(engine::Vec3 from, engine::Vec3 to, float n);
    engine::Routine DoRotateIn(engine::Vec3 from, engine::Vec3 to, float duration);
};

struct CarNutsPool {
    ComponentPool<CarNut> nutComponents;

    engine::Ref<CarNut> NextNut() { return nutComponents.Next(false); }

    void Clear() {
        nutComponents.Clear();
        nutComponents.HideNotUsed();
    }
};

class DrillModel : public engine::Component {
public:
    void Show(engine::Vec3 position, engine::Quaternion rotation);
    void SetActive(bool isActive) { object->SetActive(isActive); }
    void Hide() { SetActive(false); }
};

} // namespace ZVMatch3
