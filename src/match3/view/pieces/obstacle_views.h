#pragma once

#include "engine/component.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/draw/text_renderer.h"
#include "match3/board/interfaces/piece_views.h"
#include "match3/view/pieces/square_cloth_renderer.h"

// How obstacles and special pieces show what the board tells of them. Each stands on the root of its piece,
// beside the TransformBehaviour that carries it.

namespace ZVMatch3 {

// Boxes, chains, baskets, rocks, slates and characters: one picture for each layer that is left.
class MultiLayerItemBehaviour : public engine::Component, public MultiLayerItemView {
public:
    struct LayerSet {
        ChipType chipType = ChipType::Box;
        std::vector<const engine::Sprite*> layers; // the last one to break first
    };
    std::vector<LayerSet> layerSetList; // the kinds that it can show
    engine::Ref<SquareClothRenderer> picture;
    engine::Ref<engine::SceneObject> emptyChipTransform;  // of a basket with nothing in it
    engine::Ref<engine::SceneObject> slotPatterTransform; // where the cell has a pattern

    void Init(ChipType type, int layerIndex) override;
    void SetLayerIndex(int index) override; // the nearest that there is
    bool HasChipType(ChipType type) const override { return GetLayerSet(type) != nullptr; }
    void SetHasEmptyChip(bool hasEmptyChip) override;
    void SetPattern(const Slot& slot) override;
    void RemoveFromGame() override { engine::Destroy(object); }

private:
    const LayerSet* GetLayerSet(ChipType type) const;

    ChipType chipType = ChipType::Unknown;
};

// A slate with several looks shows the one of a given name.
class SlotColorSlateBehaviour : public engine::Component {
public:
    struct SpriteDescriptor {
        std::string spriteName;
        engine::Ref<engine::SpriteRenderer> sprite;
    };
    std::vector<SpriteDescriptor> sprites;

    void Init(std::string_view spriteName);
};

// Ice looks different on some pieces, and may hide them.
class IceBehaviour : public engine::Component, public IceView {
public:
    struct TypeDefinition {
        ChipType chipType = ChipType::Chip;
        ItemColor itemColor = ItemColor::Red; // counts for plain pieces only
    };
    struct GraphicsDefinition {
        std::vector<TypeDefinition> types;
        bool isForAnyChip = false;
        std::vector<engine::Ref<engine::SceneObject>> levels; // the first for one layer
        bool isChipActive = true;                             // the piece is seen through it
    };
    std::vector<GraphicsDefinition> graphics; // the first that fits is used

    void Init(const Chip* chip, int level) override;
    void TryInitIfDifferent(const Chip* chip, int level) override;
    void DoOnDestroy(const Chip* chip) override;

private:
    void HideAll();

    struct Look {
        ChipType chipType = ChipType::Unknown;
        ItemColor itemColor = ItemColor::Unknown;
        int level = -1;

        bool operator==(const Look&) const = default;
    };
    static Look LookOf(const Chip* chip, int level);

    Look shown;
};

// One side of a cell.
class WallBehaviour : public engine::Component, public WallView {
public:
    engine::Ref<engine::SceneObject> wallVertical, wallHorizontal; // at the left or right, or above or below

    void Init(IntVector2 direction) override;
};

class MagicHatBehaviour : public engine::Component, public MagicHatView {
public:
    struct ChipTypeLook {
        ChipType chipType = ChipType::MagicHatBomb;
        std::vector<engine::Ref<engine::SceneObject>> widgetsToShow;
    };
    std::vector<ChipTypeLook> chipLooks;
    engine::Ref<engine::SceneObject> bunnyTransform; // what comes out of it
    engine::Ref<engine::TextRenderer> text;          // how often that will happen
    engine::Ref<engine::SceneObject> nonCountObject; // stands there instead if it never ends

    void Init(ChipType chipType) override;
    void SetCountActive(bool active) override;
    void SetCount(int count) override;
    void SetBunny(engine::Vec3 offset, engine::Vec3 scale) override;
    void RemoveFromGame() override { engine::Destroy(object); }
};

// A flower pot; its flower grows when it is hit.
class GrowingElementPot : public engine::Component {
public:
    engine::Ref<engine::SceneObject> scaleTransform, flowerTransform;

    void AnimateIn();
    void StopAnimation(); // fully grown at once
    void SetActve(bool active);
    engine::Vec3 WorldPositionForFlower() const { return flowerTransform->Position(); }

    void Update() override;

private:
    engine::Routine DoAnimateIn();

    engine::Routine animationEnum;
};

class GrowingElementBehaviour : public engine::Component, public GrowingElementView {
public:
    std::vector<engine::Ref<GrowingElementPot>> growingElements;

    void Init() override;
    void SetLevel(int level) override; // so many flowers
    void StopAllAnimations() override;
    void StartAnimationFor(int pot) override { GetElementPot(pot).AnimateIn(); }

    engine::Vec3 WorldPositionForElement(int pot) const override {
        return GetElementPot(pot).WorldPositionForFlower();
    }

    void RemoveFromGame() override { engine::Destroy(object); }

private:
    GrowingElementPot& GetElementPot(int index) const; // the nearest that there is
};

// The light of a cell, and the pattern on its floor.
class SlotLightBehaviour : public engine::Component, public SlotLightView {
public:
    engine::Ref<engine::SpriteRenderer> lightSprite, slotBckSprite;

    void SetBackPatternActive(bool active) override;
    void SetLight(float intensity) override;
};

// What a collected piece sends to its goal.
class ChipFeatherBehaviour : public engine::Component, public ChipFeatherView {
public:
    struct ColorSetup {
        ItemColor itemColor = ItemColor::Red;
        engine::Ref<engine::SpriteRenderer> spriteRenderer;
        engine::Color color;
    };
    std::vector<ColorSetup> colors;

    void Init(ItemColor itemColor) override;
};

} // namespace ZVMatch3
