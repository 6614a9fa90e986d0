/*
 * Turns the data of one cell into what is seen of it, by switching ready-made objects on and off
 * and setting colours, labels and turns. Init first chooses between hole and filled cell, then
 * hands over to one step for each aspect: generator, gravity, walls, pieces, covers, conveyor and
 * portals. The steps only read the level and the cell, and the whole level is needed just for
 * generator lists and settings and for the number of portals. A cell may have shown something else
 * before, so what doesn't apply has to be switched off as well.
 */
#include "match3/view/editor/level_editor_slot.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"

namespace ZVMatch3 {

using ZVUtil::ChangeText;
using ZVUtil::SetActive;
using ZVUtil::SetColor;

// Clamps to the pictures there are: with three of them, layer 5 shows index 2 and layer -1 shows
// index 0. With an empty set the loop doesn't run at all.
void LevelEditorSlot::LayerSet::ShowLayer(int layer) const {
    const int last = int(layers.size()) - 1, shown = std::max(std::min(layer, last), 0);
    for (int i = 0; i <= last; i++) SetActive(layers[i], i == shown);
}

void LevelEditorSlot::LayerSet::Hide() const { SetActive(layers, false); }

// The colour moves from low to high by index / count: index 1 of 4 lies a quarter of the way. A
// count of 0 takes the low colour instead of dividing by it.
void LevelEditorSlot::PortalDefinition::Init(int index, int count) const {
    const float share = count > 0 ? engine::Clamp01(float(index) / float(count)) : 0;
    SetColor(coloredImage, engine::Lerp(lowColor, highColor, share));
    ChangeText(label, fmt::format("{} - {}", index, suffix));
}

void LevelEditorSlot::Init(const LevelDefinition& level, const SlotDefinition& slot) {
    const bool isHole = slot.slotType == SlotType::Empty;
    SetActive(emptyContainer, isHole);
    SetActive(fillContainer, !isHole);
    SetActive(chipContainer, !isHole);
    SetActive(exitForFallingChip, slot.isExitForFallingChip);
    ShowGenerator(level, slot);
    ShowGravity(slot);
    ShowWalls(slot.wallSettings);
    ShowPieces(slot);
    ShowCovers(slot);
    ShowConveyor(slot);
    ShowPortals(level, slot);
}

void LevelEditorSlot::ShowGenerator(const LevelDefinition& level, const SlotDefinition& slot) {
    const GeneratorSettings& settings = slot.generatorSettings;
    SetActive(generatorContainer, settings.isGeneratorOn);
    // Black stands for a cell without a list. The colour comes from the row alone, so lists of
    // generators in the same row look alike.
    engine::Color setupColor{0, 0, 0, 1};
    for (const GeneratorSetup& setup : level.generatorSetups)
        if (setup.position == slot.position) setupColor = ZVUtil::GetColor(setup.position.y);
    SetColor(generatorSetupImage, setupColor);

    if (!generatorText) return;
    std::string text = settings.generateOnlyBunnies ? "BUNNIES GEN" : "GEN";
    // The index is shown only if the level has settings for it: with settings 2 the text is "GEN -
    // 2" in cyan, without them a white "GEN".
    const bool isWeighted = level.GetGeneratorSlotSettings(settings.slotGeneratorSetupIndex);
    if (isWeighted) text += fmt::format(" - {}", settings.slotGeneratorSetupIndex);
    ChangeText(generatorText, text);
    generatorText->color = isWeighted ? engine::Color{0, 1, 1, 1} : engine::White;
}

void LevelEditorSlot::ShowGravity(const SlotDefinition& slot) {
    const SlotGravitySettings& gravity = slot.gravitySettings;
    const bool isHole = slot.slotType == SlotType::Empty, isNone = gravity.NoGravity();
    // Falling straight down is the ordinary case and gets no arrow. Down together with left shows
    // both, and a cell that can jump shows its down arrow even if that is its one direction.
    const bool isJustDown = !gravity.up && !gravity.left && !gravity.right && !gravity.canJumpWithGravity;
    // A cell without gravity lights all four arrows, which the colour below turns red; this goes
    // before the checks for a hole. Otherwise a hole can show only the down arrow.
    SetActive(downArrow, isNone || (gravity.down && !isJustDown));
    SetActive(upArrow, isNone || (!isHole && gravity.up));
    SetActive(leftArrow, isNone || (!isHole && gravity.left));
    SetActive(rightArrow, isNone || (!isHole && gravity.right));
    const engine::Color color = isNone                       ? engine::Color{1, 0, 0, 1}
                                : gravity.canJumpWithGravity ? jumpGravityColor
                                                             : normalGravityColor;
    for (const Picture& image : coloredGravityImages) SetColor(image, color);
}

void LevelEditorSlot::ShowWalls(const WallSettings& walls) {
    SetActive(wallContainer, walls.IsWallActive());
    SetActive(wallUp, walls.up);
    SetActive(wallDown, walls.down);
    SetActive(wallLeft, walls.left);
    SetActive(wallRight, walls.right);
}

void LevelEditorSlot::ShowPieces(const SlotDefinition& slot) {
    const ChipType type = slot.chipType;
    const bool isRandom = type == ChipType::RandomChip;
    // A random piece is drawn as a plain one of its colour, and randomChipContainer tells the two
    // apart.
    const ChipType shownAs = isRandom ? ChipType::Chip : type;
    SetActive(randomChipContainer, isRandom);
    for (const ChipDescriptor& chip : chips)
        SetActive(chip.container, chip.chipType == shownAs && chip.color == slot.itemColor);
    // These go by type alone, whatever the colour. The picture for an empty conveyor space also
    // serves cells with holeBlocker set, whatever their type.
    for (const ChipTypeDescriptor& chip : chipsTypes)
        SetActive(chip.container, chip.chipType == type ||
                                      (chip.chipType == ChipType::EmptyConveyorSpace && slot.holeBlocker));

    // itemLevel is used as the index itself, so level 0 is the first picture. The covers in
    // ShowCovers count from 1 instead.
    const auto showLayer = [&](const LayerSet& set, bool isOfType) {
        if (isOfType)
            set.ShowLayer(slot.itemLevel);
        else
            set.Hide();
    };
    showLayer(bunnyLeyerSet, type == ChipType::BunnyChip);
    showLayer(cookiePickupLayerSet, type == ChipType::CookiePickup);
    showLayer(rockBlockLayerSet, type == ChipType::RockBlocker || type == ChipType::SnowRockBlocker);
    ChangeText(moreMovesLabel, slot.MoreMovesCount());
    for (const Label& label : magicHatItemsCount) ChangeText(label, slot.magicHatItemsCount);
}

void LevelEditorSlot::ShowCovers(const SlotDefinition& slot) {
    // Cover levels count from 1, so level 1 picks index 0. Level 0 becomes -1, which ShowLayer
    // clamps to the first picture; whether the cover is seen is up to its container.
    const auto show = [](const Widget& container, const LayerSet& set, bool isThere, int level) {
        SetActive(container, isThere);
        set.ShowLayer(level - 1);
    };
    show(iceContainer, iceLayerSet, slot.HasIce(), slot.iceLevel);
    show(boxContainer, boxLayerSet, slot.HasBox(), slot.boxLevel);
    show(basketContainer, basketLayerSet, slot.HasBasket(), slot.basketLevel);
    show(chainContainer, chainLayerSet, slot.HasChain(), slot.chainLevel);
    show(slotColorSlateContainer, slotColorSlateLevelSet, slot.HasColorSlate(), slot.colorSlateLevel);
    SetActive(bubbleContainer, slot.hasBubbles);
    SetActive(snowCoverContainer, slot.HasSnowCover());
    SetActive(netContainer, slot.HasNet());
    SetActive(carpetContainer, slot.hasCarpet);
}

void LevelEditorSlot::ShowConveyor(const SlotDefinition& slot) {
    SetActive(conveyorContainer, slot.isPartOfConveyor);
    // Direction and turn are left as they were for a cell off the conveyor, since the container
    // around them is switched off.
    if (!slot.isPartOfConveyor || !conveyorContainer) return;
    const IntVector2 direction = slot.conveyorDirection;
    // Two pictures serve four directions: turned by 90 degrees below, the down one stands for
    // right and the up one for left. With no direction set, neither is shown.
    const bool isDown = direction == IntVector2::down || direction == IntVector2::right;
    SetActive(conveyorContainerDown, slot.IsConveyorDirectionSet() && isDown);
    SetActive(conveyorContainerUp, slot.IsConveyorDirectionSet() && !isDown);
    conveyorContainer->SetLocalScale(engine::Vec3(1));
    conveyorContainer->SetLocalEuler({0, 0, direction.x != 0 ? 90.0f : 0.0f});
}

void LevelEditorSlot::ShowPortals(const LevelDefinition& level, const SlotDefinition& slot) {
    if (!portalContainer) return;
    // Both ends are switched before the early return, so a cell that is no longer a portal loses
    // its old pictures.
    SetActive(enterPortal.container, slot.IsPortalEntrance());
    SetActive(exitPortal.container, slot.IsPortalExit());
    if (!slot.IsPortalEntrance() && !slot.IsPortalExit()) return;
    const int count = level.PortalIndexCount();
    enterPortal.Init(slot.portalEntranceIndex, count);
    exitPortal.Init(slot.portalExitIndex, count);
    const SlotGravitySettings& gravity = slot.gravitySettings;
    // Follows the gravity of the cell: right gives 90 degrees and wins over left with 270, and the
    // rest stay upright.
    portalContainer->SetLocalEuler({0, 0, gravity.right ? 90.0f : gravity.left ? 270.0f : 0.0f});
}

} // namespace ZVMatch3
