#pragma once

#include "engine/component.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/draw/text_renderer.h"
#include "engine/motion/animator.h"
#include "match3/board/interfaces/piece_views.h"

// How the mechanics that take several cells, or lead from one to another, show what the board tells of them.

namespace ZVMatch3 {

class TransformBehaviour;

// A framed picture in the ground.
class BurriedElementBehaviour : public engine::Component, public BurriedElementView {
public:
    struct ElementDescriptor {
        IntVector2 size; // in cells, as it hangs on a wall
        engine::Ref<engine::SceneObject> image;
    };
    std::vector<ElementDescriptor> elements;
    engine::Ref<TransformBehaviour> transform;
    engine::Ref<engine::SceneObject> rotationTransform; // lies on its side for a horizontal one

    void Init(const LevelDefinition::BurriedElement& element) override;
    TransformView* Transform() const override;
    engine::Quaternion LocalRotation() const override { return rotationTransform->LocalRotation(); }
    void SetLocalRotation(const engine::Quaternion& to) override { rotationTransform->SetLocalRotation(to); }
    void RemoveFromGame() override { engine::Destroy(object); }
};

class MonsterElementBehaviour : public engine::Component, public MonsterElementView {
public:
    engine::Ref<TransformBehaviour> transform;
    engine::Ref<engine::SceneObject> scalerTransform; // stretched to as many cells as it takes
    engine::Ref<engine::SceneObject> faceTransform;   // not stretched
    engine::Ref<engine::SpriteRenderer> monsterSprite;
    engine::Ref<engine::SpriteRenderer> foodSprite; // the piece that it eats: not everybody sees its colour
    engine::Ref<engine::TextRenderer> label;        // how much it still wants
    engine::Ref<engine::Animator> monsterAnimator;

    void Init(const LevelDefinition::MonsterElement& monster) override;
    TransformView* Transform() const override;
    void SetCount(int remaining) override;
    void DoEatAnimation() override;
};

// One end of a portal, or of a belt: at the edge of its cell. Its recipe draws it below the cell's middle,
// with the cell above it.
class PipeBehaviour : public engine::Component, public PipeView {
public:
    engine::Ref<engine::SceneObject> rotator, scaler, offsetPositionTransform, exitTransform;
    std::vector<engine::Ref<engine::SpriteRenderer>> coloredSprites;
    engine::Ref<engine::TextRenderer> label; // several pipes may share a colour
    std::vector<engine::Ref<engine::SceneObject>> visibleWhenEntrance, visibleWhenExit;

    void Init(const Slot& slot, bool isExit) override;
    void Init(engine::Vec3 centre, IntVector2 direction, bool isExit) override;
    void SetScale(float scale) override { scaler->SetLocalScale({scale, 1, 1}); }
    void SetOffsetPosition(engine::Vec3 to) override { offsetPositionTransform->SetLocalPosition(to); }
    void SetColor(const engine::Color& color) override;
    void SetNumber(int number) override;
    void SetActive(bool active) override { object->SetActive(active); }
    engine::Vec3 ExitWorldPosition() const override { return exitTransform->Position(); }
};

// The moving band of a belt, with its turns, as one mesh. It has a pipe at each end that leads out of the
// board.
class ConveyorBeltBehaviour : public engine::Component, public ConveyorBeltView {
public:
    engine::Ref<engine::MeshRenderer> band;

    void Init(Match3Game& game, const LevelDefinition::ConveyorBelt& belt, int index) override;
    void SetTile(float tile) override; // how many cells it has moved on
    void SetColor(const engine::Color& color) override;
    engine::Color GetColor() const override { return band->OwnMaterial().MainColor(); }
    engine::Ref<PipeView> EntrancePipe() const override { return entrancePipe; }
    engine::Ref<PipeView> ExitPipe() const override { return exitPipe; }

private:
    engine::Ref<PipeView> entrancePipe, exitPipe;
};

// Arrows that run out of a cell.
class JumpRampBehaviour : public engine::Component, public JumpRampView {
public:
    engine::Ref<engine::SceneObject> rotator; // its arrows run to the right
    engine::Ref<engine::MeshRenderer> spriteMesh;

    void Init(engine::Vec3 position, IntVector2 direction) override;
    void Update() override;

private:
    float spriteOffset = 0;
};

// Shows what comes out of a generator that makes pieces of its own.
class SpecialGeneratorBehaviour : public engine::Component, public SpecialGeneratorView {
public:
    engine::Ref<engine::SceneObject> icons;
    int sortingOrder = 0;
    float availableSize = 0.9f; // for all icons in a row

    void Init(const GeneratorSlotSettings& generatorSlotSettings) override;
};

class FlyingSaucerBehaviour : public engine::Component, public FlyingSaucerView {
public:
    struct VisualStyle {
        ChipType chipType = ChipType::Chip;
        ItemColor itemColor = ItemColor::Red; // counts for plain pieces only
        std::vector<engine::Ref<engine::SceneObject>> visualItems;

        bool IsApplicable(ChipType type, ItemColor color) const {
            return type == chipType && (type != ChipType::Chip || color == itemColor);
        }
    };
    engine::Ref<engine::SpriteRenderer> iconSprite;
    std::vector<VisualStyle> visualStyles; // parts that are seen for one kind alone

    void Init(ChipType chipType, ItemColor itemColor) override;
};

} // namespace ZVMatch3
