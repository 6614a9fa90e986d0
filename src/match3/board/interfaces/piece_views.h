#pragma once

#include "core/player/item_color.h"
#include "core/player/match3_enums.h"
#include "core/scenes/sprite_sorting_settings.h"
#include "engine/math.h"
#include "engine/ref.h"
#include "engine/scene_object.h"
#include "match3/board/int_vector2.h"
#include "match3/board/levels/level_definition.h"

// What the board asks of the pictures of its things. The screen's components implement these; here every
// operation does nothing, and on a board without views there are none at all: each is asked for, and may be
// missing, at every use. Nothing that a view answers may change the rules.

namespace ZVMatch3 {

class CarpetSpread;
class Chip;
class Match3Game;
class Slot;
class SlotComponent;

// A picture that belongs to a component of a cell.
class SlotComponentBehavoiour {
public:
    virtual ~SlotComponentBehavoiour() = default;
    virtual void OnAddedToSlotComponent(SlotComponent&) {}
    virtual void RemoveFromGame() {}
};

// Carries the whole picture. Each animation writes an offset or a scale of its own, and the view puts them
// together, so that they never fight.
class TransformView : public SlotComponentBehavoiour {
public:
    virtual engine::Vec3 LocalPosition() const { return engine::Vec3(0); }
    virtual void SetLocalPosition(engine::Vec3) {}
    virtual engine::Vec3 WorldToLocalPosition(engine::Vec3 world) const { return world; }
    virtual void SetLocalRotationOffset(const engine::Quaternion&) {}

    virtual void SetSlotOffsetPosition(engine::Vec3) {}                // of its cell
    virtual void SetLocalOffsetPosition(engine::Vec3) {}               // jumps and shakes
    virtual void SetLocalPotentialMatchOffsetPosition(engine::Vec3) {} // the hint's nudge

    virtual engine::Vec3 LocalScale() const { return engine::Vec3(1); } // creation, destruction, flights
    virtual void SetLocalScale(engine::Vec3) {}
    virtual void SetSlotLocalScale(engine::Vec3) {}
    virtual void SetWobbleLocalScale(engine::Vec3) {}
    virtual void SetJumpLocalScale(engine::Vec3) {}
    virtual void SetShowMatchActionLocalScale(engine::Vec3) {} // of hints
    // Of the part that is scaled, without the factors above: for pipes and explosions.
    virtual void SetScalerScale(engine::Vec3) {}
    // While it passes a pipe: what is beyond that point of the board, in that direction, is inside. Until
    // ShowWhole.
    virtual void HideBeyond(engine::Vec3 /*point*/, engine::Vec3 /*inwards*/) {}
    virtual void ShowWhole() {}

    virtual void SetAlpha(float) {}
    virtual void SetBrightness(float) {} // 1 is normal
    virtual void SetColor(const engine::Color&) {}
    virtual void SetText(const std::string&) {}
    virtual void SetSortingLayer(const SpriteSortingSettings&) {}
    virtual void SaveSortingLayerSettings() {}
    virtual void ResetSortingLayerSettings() {}
    virtual void SetPartOfGoalActive(bool) {}
    virtual void SetActive(bool) {}

    virtual void AddChild(TransformView&) {}
    virtual void ForceRemoveFromGame() {} // RemoveFromGame leaves some in the scene
};

// ---- pieces

class ChipView : public SlotComponentBehavoiour {
public:
    virtual void Init(Chip&) {}
    virtual void ResetVisually() {} // to the centre of its cell, at rest
    virtual void ChangeClothTexture(ItemColor) {}
    virtual void ResetCloth() {}
    virtual void SetLocalPosition(engine::Vec3) {}
    virtual void SetHasBounce(bool) {}
    virtual void SetBrightness(float) {}
    virtual void SetFeatherActive(bool) {}
    virtual void SetActive(bool) {}
    virtual void StartChipDestroyAnimation(engine::Ref<engine::SceneObject> /*particles*/) {}
};

// Power-ups.
class SolidPieceView : public SlotComponentBehavoiour {
public:
    virtual void Init(Chip&) {}
    virtual void Init(ChipType) {}
    virtual void ResetVisually() {}
};

// Boxes, chains, baskets, rocks, slates, characters.
class MultiLayerItemView : public SlotComponentBehavoiour {
public:
    virtual void Init(ChipType, int /*layerIndex*/) {}
    virtual void SetLayerIndex(int) {}
    virtual bool HasChipType(ChipType) const { return false; }
    virtual void SetHasEmptyChip(bool) {}
    virtual void SetPattern(const Slot&) {}
};

class ChipFeatherView {
public:
    virtual ~ChipFeatherView() = default;
    virtual void Init(ItemColor) {}
};

// ---- obstacles

class IceView {
public:
    virtual ~IceView() = default;
    virtual void Init(const Chip*, int /*level*/) {}
    virtual void TryInitIfDifferent(const Chip*, int /*level*/) {}
    virtual void DoOnDestroy(const Chip*) {}
};

class WallView {
public:
    virtual ~WallView() = default;
    virtual void Init(IntVector2 /*direction*/) {}
};

class MagicHatView : public SlotComponentBehavoiour {
public:
    virtual void Init(ChipType) {}
    virtual void SetCountActive(bool) {}
    virtual void SetCount(int) {}
    virtual void SetBunny(engine::Vec3 /*offset*/, engine::Vec3 /*scale*/) {}
};

class GrowingElementView : public SlotComponentBehavoiour {
public:
    virtual void Init() {}
    virtual void SetLevel(int) {}
    virtual void StopAllAnimations() {}
    virtual void StartAnimationFor(int /*pot*/) {}
    virtual engine::Vec3 WorldPositionForElement(int /*pot*/) const { return engine::Vec3(0); }
};

class SlotLightView {
public:
    virtual ~SlotLightView() = default;
    virtual void SetBackPatternActive(bool) {}
    virtual void SetLight(float /*0 to 1*/) {}
};

class CarpetSpreadView {
public:
    virtual ~CarpetSpreadView() = default;
    virtual void Init(Match3Game&, CarpetSpread&) {}
    virtual void RefreshCarpet() {}
};

// ---- mechanics of several cells

class BurriedElementView : public SlotComponentBehavoiour {
public:
    virtual void Init(const LevelDefinition::BurriedElement&) {}
    virtual TransformView* Transform() const { return nullptr; } // carries the picture
    virtual engine::Quaternion LocalRotation() const { return engine::Unturned; }
    virtual void SetLocalRotation(const engine::Quaternion&) {}
};

class MonsterElementView {
public:
    virtual ~MonsterElementView() = default;
    virtual void Init(const LevelDefinition::MonsterElement&) {}
    virtual TransformView* Transform() const { return nullptr; } // carries the picture
    virtual void SetCount(int /*remaining*/) {}
    virtual void DoEatAnimation() {}
};

class PipeView {
public:
    virtual ~PipeView() = default;
    virtual void Init(const Slot&, bool /*isExit*/) {}
    virtual void Init(engine::Vec3 /*centre*/, IntVector2 /*direction*/, bool /*isExit*/) {}
    virtual void SetScale(float) {}
    virtual void SetOffsetPosition(engine::Vec3) {}
    virtual void SetColor(const engine::Color&) {}
    virtual void SetNumber(int) {} // the same at both ends
    virtual void SetActive(bool) {}
    virtual engine::Vec3 ExitWorldPosition() const { return engine::Vec3(0); } // where its particles come out
};

class ConveyorBeltView {
public:
    virtual ~ConveyorBeltView() = default;
    virtual void Init(Match3Game&, const LevelDefinition::ConveyorBelt&, int /*index*/) {}
    virtual void SetTile(float) {}
    virtual void SetColor(const engine::Color&) {}
    virtual engine::Color GetColor() const { return engine::White; }
    virtual engine::Ref<PipeView> EntrancePipe() const { return {}; }
    virtual engine::Ref<PipeView> ExitPipe() const { return {}; }
};

class JumpRampView {
public:
    virtual ~JumpRampView() = default;
    virtual void Init(engine::Vec3 /*position*/, IntVector2 /*direction*/) {}
};

class SpecialGeneratorView {
public:
    virtual ~SpecialGeneratorView() = default;
    virtual void Init(const GeneratorSlotSettings&) {}
};

// ---- what flies

// Half a rocket, or a missile.
class FlyingPieceView {
public:
    virtual ~FlyingPieceView() = default;
    virtual void Init() {}
    virtual void SetLocalPosition(engine::Vec3) {}
    virtual void SetLocalScale(engine::Vec3) {}
    virtual void SetDirection(engine::Vec2) {}
    virtual void ClearTrail() {}
    virtual void RemoveFromGameAfter(float /*seconds*/) {}
};

// Hovers over a disco ball and shows what it is aimed at.
class FlyingSaucerView {
public:
    virtual ~FlyingSaucerView() = default;
    virtual void Init(ChipType, ItemColor) {}
};

class HammerAnimationView {
public:
    virtual ~HammerAnimationView() = default;
    virtual void Init(PowerupType) {}
    virtual void SetLocalPosition(engine::Vec3) {}
    virtual float AnimationTime() const { return 0; }
    virtual float AnimationNormalizedTime() const { return 1; } // 1 when it has ended
    virtual float TimeWhenHammerHit() const { return 0; }
    virtual void RemoveFromGame() {}
};

// A bolt of lightning between two cells.
class LightingBolt {
public:
    virtual ~LightingBolt() = default;

    Slot* startSlot = nullptr;
    Slot* endSlot = nullptr;
    bool isSlotPositionsSet = false;
    IntVector2 startSlotPosition, endSlotPosition;

    virtual void Init(Slot* /*start*/, Slot* /*end*/) {}
    virtual void SetActive(bool) {}
    virtual void HideParticle() {} // at its end
    virtual void RemoveFromGame() {}

    // Where it reaches, in the board's space. Cells count with their offsets.
    virtual void SetStartPosition(engine::Vec3) {}
    virtual void SetEndPosition(engine::Vec3) {}
    virtual void SetEndPositionFromLerp(float /*share of the way to the last cell*/) {}
    virtual void SetPositionFromSlots() {}
    virtual void SetPositionFromChips() {} // where these are drawn

    // By these an effect finds a bolt that it can go on with.
    void SetSlotPositions(IntVector2 start, IntVector2 end) {
        isSlotPositionsSet = true;
        startSlotPosition = start;
        endSlotPosition = end;
    }

    bool IsBetween(IntVector2 start, IntVector2 end) const {
        return isSlotPositionsSet && startSlotPosition == start && endSlotPosition == end;
    }
};
using LightingBolts = std::vector<engine::Ref<LightingBolt>>;
void RemoveFromGame(LightingBolts& bolts); // each, and empties the list

} // namespace ZVMatch3
