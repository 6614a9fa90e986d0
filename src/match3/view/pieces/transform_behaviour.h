#pragma once

#include <vector>

#include "engine/component.h"
#include "engine/draw/text_renderer.h"
#include "match3/board/interfaces/piece_views.h"
#include "match3/view/pieces/piece_sprite.h"
#include "match3/view/pieces/square_cloth_renderer.h"

namespace ZVMatch3 {

// Carries the picture of a thing on the board. Its recipe lists what it moves and paints, and any of that may
// be missing:
//
//     view                 this component: where the thing is
//       '-- body           offsetTransform and scalerTransform: jumps, nudges, pulses
//             |-- sprites, cloth, texts
//             '-- ...      childrenContainer: what the thing carries
class TransformBehaviour : public engine::Component, public TransformView {
public:
    engine::Ref<engine::SceneObject> offsetTransform, scalerTransform;
    engine::Ref<engine::SceneObject> childrenContainer;
    engine::Ref<engine::SceneObject> shadowTransform, partOfGoalContainer; // seen while the board wants it
    std::vector<engine::Ref<PieceSprite>> spriteRenderers;
    std::vector<engine::Ref<SquareClothRenderer>> clothRenderers;
    std::vector<engine::Ref<engine::TextRenderer>> textRenderers;
    bool destroyWhenRemovedFromGame = false;

    void OnAddedToSlotComponent(SlotComponent& component) override { piece = &component; }
    engine::Vec3 LocalPosition() const override { return object->LocalPosition(); }
    void SetLocalPosition(engine::Vec3 to) override;
    engine::Vec3 WorldToLocalPosition(engine::Vec3 world) const override;
    void SetLocalRotationOffset(const engine::Quaternion& to) override { object->SetLocalRotation(to); }

    // The body stands at the sum of these.
    void SetSlotOffsetPosition(engine::Vec3 to) override { Place(slotOffsetPosition, to); }
    void SetLocalOffsetPosition(engine::Vec3 to) override { Place(localOffsetPosition, to); }

    void SetLocalPotentialMatchOffsetPosition(engine::Vec3 to) override {
        Place(localPotentialMatchOffsetPosition, to);
    }

    // Its scale is the product of these.
    engine::Vec3 LocalScale() const override { return localScale; }
    void SetLocalScale(engine::Vec3 to) override { Size(localScale, to); }
    void SetSlotLocalScale(engine::Vec3 to) override { Size(slotLocalScale, to); }
    void SetWobbleLocalScale(engine::Vec3 to) override { Size(wobbleLocalScale, to); }
    void SetJumpLocalScale(engine::Vec3 to) override { Size(jumpLocalScale, to); }
    void SetShowMatchActionLocalScale(engine::Vec3 to) override { Size(showMatchActionLocalScale, to); }

    engine::Vec3 TotalLocalScale() const {
        return localScale * jumpLocalScale * showMatchActionLocalScale * slotLocalScale * wobbleLocalScale;
    }

    void SetScalerScale(engine::Vec3 to) override;
    void HideBeyond(engine::Vec3 point, engine::Vec3 inwards) override { pipeMouth = {point, inwards}; }
    void ShowWhole() override { pipeMouth = {}; }

    void SetAlpha(float alpha) override;
    void SetBrightness(float brightness) override;
    void SetColor(const engine::Color& color) override;
    void SetText(const std::string& text) override;
    // Children stand above it, each higher than the one before.
    void SetSortingLayer(const SpriteSortingSettings& to) override;
    void SaveSortingLayerSettings() override;
    void ResetSortingLayerSettings() override; // as saved

    void SetPartOfGoalActive(bool active) override;
    void SetShadowActive(bool active);
    void SetActive(bool active) override { object->SetActive(active); }
    void AddChild(TransformView& child) override;
    void RemoveFromGame() override;
    void ForceRemoveFromGame() override { engine::Destroy(object); }

private:
    struct SortingLayerSettings {
        engine::Ref<engine::Renderer> renderer;
        SpriteSortingSettings sortingSettings;
    };
    struct PipeMouth {
        engine::Vec3 point, inwards;
    };
    template <class Visit>
    void ForEachPicture(const Visit& visit) const; // sprites and cloth
    const engine::Renderer* FirstPicture() const;  // may be none
    std::optional<PieceEdge> EntranceEdge() const;
    void Cut(const std::optional<PieceEdge>& edge); // with what it carries
    void Place(engine::Vec3& term, engine::Vec3 to);
    void Size(engine::Vec3& factor, engine::Vec3 to);

    SlotComponent* piece = nullptr;     // that it shows, if it is one; the board keeps it longer than this
    std::optional<PipeMouth> pipeMouth; // that it passes
    engine::Vec3 slotOffsetPosition{0}, localOffsetPosition{0}, localPotentialMatchOffsetPosition{0};
    engine::Vec3 localScale{1}, jumpLocalScale{1}, showMatchActionLocalScale{1}, slotLocalScale{1},
        wobbleLocalScale{1};
    std::vector<SortingLayerSettings> sortingSettings; // what was saved
    std::vector<engine::Ref<TransformBehaviour>> children;
};

// Shows or hides something that may be missing.
void SetShown(engine::Ref<engine::SceneObject> object, bool shown);

} // namespace ZVMatch3
