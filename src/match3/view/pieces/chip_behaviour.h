#pragma once

#include <optional>

#include "engine/motion/animator.h"
#include "match3/board/interfaces/piece_views.h"
#include "match3/view/pieces/cloth_demo.h"

namespace ZVMatch3 {

// Draws a coloured piece on cloth. It stands beside the piece's TransformBehaviour.
class ChipBehaviour : public engine::Component, public ChipView {
public:
    engine::Ref<SquareClothRenderer> clothRenderer;
    engine::Ref<ClothDemo> cloth;
    engine::Ref<engine::SceneObject> feather;
    // Plays while the piece is destroyed, and may scale it and carry its particles.
    engine::Ref<engine::Animator> chipAnimator;
    engine::Ref<engine::SceneObject> chipTransform, particleParent;

    void Init(Chip& chip) override;
    void ResetVisually() override;
    void ChangeClothTexture(ItemColor itemColor) override;
    void ResetCloth() override;
    void SetLocalPosition(engine::Vec3 to) override { object->SetLocalPosition(to); }
    void SetHasBounce(bool hasBounce) override;
    void SetBrightness(float brightness) override;
    void SetFeatherActive(bool active) override;
    void SetActive(bool active) override { object->SetActive(active); }
    void StartChipDestroyAnimation(engine::Ref<engine::SceneObject> particles) override;
    void RemoveFromGame() override; // it pops: a moment of growing and fading

    void LateUpdate() override;

private:
    static constexpr float PopDuration = 0.12f; // seconds
    void Pop();

    Chip* chip = nullptr; // the board keeps it longer than this view
    engine::Ref<engine::SceneObject> particlesObject, prevParticleParent; // borrowed, and from whom
    std::optional<float> popTime;                                         // seconds since it began to pop
};

// Draws a piece that isn't cloth: one child for each kind that it can be.
class SolidPieceRenderer : public engine::Component, public SolidPieceView {
public:
    struct ChipTypeSettings {
        ChipType chipType = ChipType::Bomb;
        engine::Ref<engine::SceneObject> obj;
        engine::Vec3 rotation{0}; // degrees
    };
    std::vector<ChipTypeSettings> chipTypeSettings;
    engine::Ref<engine::SceneObject> box; // behind it, if the colour settings want boxes

    void Init(Chip& chip) override;
    void Init(ChipType chipType) override; // shown on its own
    void ResetVisually() override;
    void RemoveFromGame() override { engine::Destroy(object); }

private:
    Chip* chip = nullptr;
};

} // namespace ZVMatch3
