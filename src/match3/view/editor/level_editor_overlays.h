#pragma once

#include "core/scenes/component_pool.h"
#include "engine/ui/image.h"
#include "match3/board/levels/level_definition.h"

// What the level editor shows across cells and above the grid.
namespace ZVMatch3 {

// A picture under cells. Their middle is where it lies.
struct LevelEditorBurriedElement : engine::Component {
    engine::Ref<engine::ui::Image> image;

    void Init(const LevelDefinition::BurriedElement& element, engine::Vec3 middle);
};

struct LevelEditorMonster : engine::Component {
    engine::Ref<engine::ui::Image> image; // in its colour

    void Init(const LevelDefinition::MonsterElement& element, engine::Vec3 middle);
};

// One of the first pieces that a generator drops, or the free place above them.
struct LevelEditorGeneratorSetupChip : engine::Component {
    struct ChipDescriptor {
        ItemColor color = ItemColor::Red;
        engine::Ref<engine::SceneObject> container;
    };
    std::vector<ChipDescriptor> chips;
    engine::Ref<engine::SceneObject> chipsContainer, emptyContainer;
    engine::Ref<engine::ui::Image> colorCodeImage;

    void Init(const GeneratorSetup& setup, const GeneratorChipSetup* chip); // null: the free place
};

struct LevelEditorGeneratorSetup : engine::Component {
    ComponentPool<LevelEditorGeneratorSetupChip> chipsPool;

    void Init(const GeneratorSetup& setup, engine::Vec3 start); // the place of the first one
};

extern const engine::Template<LevelEditorBurriedElement> EditorBurriedElement;
extern const engine::Template<LevelEditorMonster> EditorMonster;
extern const engine::Template<LevelEditorGeneratorSetup> EditorGeneratorSetup;
extern const engine::Template<LevelEditorGeneratorSetupChip> EditorGeneratorSetupChip;

} // namespace ZVMatch3
