#pragma once

#include <string>
#include <vector>

#include "engine/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "match3/board/levels/level_definition.h"

namespace ZVMatch3 {

// One cell in the level editor: all that a cell can have lies on top of each other in it, and Init shows what
// this one has.
class LevelEditorSlot : public engine::Component {
public:
    using Widget = engine::Ref<engine::SceneObject>;
    using Label = engine::Ref<engine::ui::Text>;
    using Picture = engine::Ref<engine::ui::Image>;

    // Pictures by how many hits something still needs; the first one is for a single hit.
    struct LayerSet {
        std::vector<Widget> layers;

        void ShowLayer(int layer) const; // the nearest that there is
        void Hide() const;
    };
    struct PortalDefinition {
        Widget container;
        engine::Color lowColor, highColor; // of the first portal, and of the last
        Picture coloredImage;
        std::string suffix;
        Label label;

        void Init(int index, int count) const;
    };
    struct ChipDescriptor {
        ItemColor color = ItemColor::Red;
        ChipType chipType = ChipType::Chip;
        Widget container;
    };
    struct ChipTypeDescriptor {
        ChipType chipType = ChipType::Chip;
        Widget container;
    };

    // ---- the cell itself
    Widget emptyContainer, fillContainer;
    Widget upArrow, downArrow, leftArrow, rightArrow; // where pieces leave to, unless it is just down
    std::vector<Picture> coloredGravityImages;
    engine::Color normalGravityColor, jumpGravityColor{0, 1, 0, 1};
    Widget wallContainer, wallLeft, wallRight, wallUp, wallDown;
    Widget conveyorContainer, conveyorContainerDown, conveyorContainerUp;
    Widget portalContainer;
    PortalDefinition enterPortal, exitPortal;
    Widget exitForFallingChip;

    // ---- what comes into it
    Widget generatorContainer;
    Label generatorText;
    Picture generatorSetupImage; // in the colour of its list of first pieces

    // ---- what stands in it
    Widget chipContainer, randomChipContainer;
    std::vector<ChipDescriptor> chips;
    std::vector<ChipTypeDescriptor> chipsTypes;
    std::vector<Label> magicHatItemsCount;
    Label moreMovesLabel;
    LayerSet bunnyLeyerSet, rockBlockLayerSet, cookiePickupLayerSet;

    // ---- what lies on and under that
    Widget netContainer, iceContainer, boxContainer, basketContainer, chainContainer;
    LayerSet iceLayerSet, boxLayerSet, basketLayerSet, chainLayerSet;
    Widget bubbleContainer, snowCoverContainer, carpetContainer, slotColorSlateContainer;
    LayerSet slotColorSlateLevelSet;

    void Init(const LevelDefinition& level, const SlotDefinition& slot);

private:
    void ShowGenerator(const LevelDefinition& level, const SlotDefinition& slot);
    void ShowGravity(const SlotDefinition& slot);
    void ShowWalls(const WallSettings& walls);
    void ShowPieces(const SlotDefinition& slot);
    void ShowCovers(const SlotDefinition& slot);
    void ShowConveyor(const SlotDefinition& slot);
    void ShowPortals(const LevelDefinition& level, const SlotDefinition& slot);
};

extern const engine::Template<LevelEditorSlot> EditorSlot;

} // namespace ZVMatch3
