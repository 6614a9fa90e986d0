/*
 * Carries a nut along the line between two points while spinning it in step, and puts the drill at
 * a given place and rotation.
 */
#include "cars/model/car_nuts.h"

#include "core/basics/frame_time.h"

namespace ZVMatch3 {

using engine::Quaternion;
using engine::Vec3;

float CarNut::NutSize() const { return glm::distance(headTransfrom->Position(), tailTransfrom->Position()); }

// Its own length points along the rotation's z.
void CarNut::SetRotation(Quaternion rotation) { object->SetRotation(rotation * engine::Euler(0, 90, 90)); }

void CarNut::SetRotateIn(Vec3 from, Vec3 to, float n) {
    n = engine::Clamp01(n);
    const float size = NutSize();
    // Turns follow the way: a nut 0.05 long that goes 0.1 at 20 rotations per length makes 40
    // turns. Without a length it only slides, as there is nothing to divide by.
    const float turns = size > 0 ? glm::distance(from, to) / size * rotationsTillLength : 0;
    screwInTransform->SetLocalRotation(engine::AngleAxis(n * turns * 360, {0, 1, 0}));
    object->SetPosition(engine::Lerp(from, to, n));
}

engine::Routine CarNut::DoRotateIn(Vec3 from, Vec3 to, float duration) {
    return During(duration, [this, from, to](float t) { SetRotateIn(from, to, t); });
}

void DrillModel::Show(Vec3 position, Quaternion rotation) {
    SetActive(true);
    object->SetPosition(position);
    object->SetRotation(rotation);
}

} // namespace ZVMatch3
