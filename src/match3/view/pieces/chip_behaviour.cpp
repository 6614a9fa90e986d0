/*
 * Draws pieces on the board, either as cloth that hangs on a moving target or as one of several
 * solid children. Init() ties a view to its piece, and ResetVisually() puts it back on the middle
 * of its cell. The end of a cloth piece takes several frames: RemoveFromGame() decides whether it
 * pops, and LateUpdate() then plays the pop until the delayed Destroy() takes the object.
 */
#include "match3/view/pieces/chip_behaviour.h"

#include "core/basics/frame_time.h"
#include "match3/board/cells/slot.h"
#include "match3/board/pieces/chip.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/view/pieces/transform_behaviour.h"

namespace ZVMatch3 {

void ChipBehaviour::Init(Chip& piece) {
    chip = &piece;
    if (clothRenderer) {
        clothRenderer->SetClothTexture(piece.chipType, piece.itemColor);
        clothRenderer->UpdateMaterialSettings();
    }
    SetFeatherActive(false);
}

void ChipBehaviour::ResetVisually() {
    if (chip && chip->slot) object->SetLocalPosition(chip->slot->LocalPositionOfCenter());
    ResetCloth();
}

void ChipBehaviour::ChangeClothTexture(ItemColor itemColor) {
    if (clothRenderer && chip) clothRenderer->SetClothTexture(chip->chipType, itemColor);
    ResetVisually();
}

void ChipBehaviour::ResetCloth() {
    if (cloth) cloth->Init();
}

void ChipBehaviour::SetHasBounce(bool hasBounce) {
    // Without bounce, ClothDemo::LateUpdate() shifts all the points along with the target, so the
    // sheet doesn't lag behind.
    if (cloth) cloth->directlyFollow = !hasBounce;
}

void ChipBehaviour::SetBrightness(float brightness) {
    if (clothRenderer) clothRenderer->SetBrightness(brightness);
}

void ChipBehaviour::SetFeatherActive(bool active) { SetShown(feather, active); }

// ---- its end

void ChipBehaviour::StartChipDestroyAnimation(engine::Ref<engine::SceneObject> particles) {
    if (!chipAnimator) return;
    chipAnimator->object->SetActive(true);
    // The animation plays even with no particles to carry. If there are some, their old parent is
    // kept, so that RemoveFromGame() can give them back.
    if (!particles || !particleParent) return;
    prevParticleParent = particles->Parent();
    particlesObject = particles;
    particles->SetParent(particleParent.Get());
}

void ChipBehaviour::RemoveFromGame() {
    // This has to come before Destroy(), or the borrowed particles would go down with this object.
    if (particlesObject && prevParticleParent) particlesObject->SetParent(prevParticleParent.Get());
    // One that has been shrunk or grown on its way has had its end already.
    const auto transform = object->Get<TransformBehaviour>();
    const bool isWhole = transform && transform->scalerTransform &&
                         transform->LocalScale() == engine::Vec3(1) && object->IsActive() &&
                         transform->scalerTransform->LocalScale() == transform->TotalLocalScale();
    if (isWhole) popTime = 0;
    engine::Destroy(object, isWhole ? PopDuration : 0);
}

void ChipBehaviour::LateUpdate() {
    // This asks whether popTime is set, not whether it is above 0, so the pop begins at 0. It also
    // keeps the animator's scale from overwriting that of the pop.
    if (popTime) return Pop();
    const bool isAnimated = chipAnimator && chipTransform && chipAnimator->object->IsActive();
    if (!isAnimated) return;
    if (auto transform = object->Get<TransformBehaviour>())
        transform->SetLocalScale(chipTransform->LocalScale());
}

void ChipBehaviour::Pop() {
    *popTime += FrameTime();
    // Halfway through, the scale is 1.15 and the alpha 1 - 0.25 = 0.75; at the end they are 1.3
    // and 0.
    const float share = Share(*popTime, PopDuration), scale = 1 + 0.3f * share;
    // Not checked for null, because RemoveFromGame() sets popTime only if there is a
    // TransformBehaviour.
    const auto transform = object->Get<TransformBehaviour>();
    transform->SetLocalScale({scale, scale, 1});
    transform->SetAlpha(1 - share * share);
}

// ---- not of cloth

void SolidPieceRenderer::Init(Chip& piece) {
    chip = &piece;
    Init(piece.chipType);
    if (const ChipColorSettings* colors = Match3Settings::Instance().GetColorSettings())
        SetShown(box, colors->hasBoxes);
}

void SolidPieceRenderer::Init(ChipType chipType) {
    const ChipTypeSettings* shown = nullptr;
    // A later entry may hide an object that an earlier one has shown, if they share it. So the
    // match is remembered and shown once more after the loop; of several matches the last one
    // counts.
    for (const ChipTypeSettings& each : chipTypeSettings) {
        SetShown(each.obj, each.chipType == chipType);
        if (each.chipType == chipType) shown = &each;
    }
    if (!shown || !shown->obj) return;
    shown->obj->SetActive(true); // two kinds may share it
    shown->obj->SetLocalEuler(shown->rotation);
}

void SolidPieceRenderer::ResetVisually() {
    if (chip && chip->slot) object->SetLocalPosition(chip->slot->LocalPositionOfCenter());
}

} // namespace ZVMatch3
