/*
 * Builds the chips, hats, rocks and other elements that fill a cell. The functions that take a
 * slot share one order: allocate through the board, attach a view from a pool, set that view up,
 * then hand the component to the slot. When views are off ShownPool gives none, so the view steps
 * fall away and the component still lands in the cell.
 */
#include "match3/board/game/piece_creator.h"

#include "match3/mechanics/growing_element_chip.h"
#include "match3/mechanics/magic_hat.h"
#include "match3/mechanics/moving_element.h"
#include "match3/mechanics/rock_blocker.h"

// What fills a cell, as construction, generators and effects make it.

namespace ZVMatch3 {

Chip* PieceCreator::NewChip(ChipType chipType, ItemColor itemColor) {
    auto* chip = board.New<Chip>();
    chip->Init(chipType, itemColor);
    return chip;
}

Chip* PieceCreator::CreateChipInSlot(Slot& slot, ChipType chipType, ItemColor itemColor) {
    Chip* chip = NewChip(chipType, itemColor);
    // The pool of plain chips is the first; it lists no kinds.
    const bool isPlain = chipType == ChipType::Chip;
    // Lookup by kind needs the kind in a pool's list, so a plain chip asks by type alone and takes
    // the first Chip pool. Moving another Chip pool, such as that of the hats, ahead of it in
    // pieceCreatorPools would give plain chips its views.
    AddView(*chip, slot, isPlain ? ShownPool(PieceType::Chip) : ShownPool(PieceType::Chip, chipType));
    if (auto* view = chip->GetComponentBehaviour<ChipView>()) {
        view->Init(*chip);
        view->ResetVisually();
    }
    slot.AddComponent(chip);
    return chip;
}

Chip* PieceCreator::CreatePowerupInSlot(Slot& slot, ChipType chipType) {
    Chip* chip = NewChip(chipType, ItemColor::Unknown);
    AddView(*chip, slot, ShownPool(PieceType::PowerupChip, chipType));
    if (auto* view = chip->GetComponentBehaviour<SolidPieceView>()) {
        view->Init(*chip);
        view->ResetVisually();
    }
    slot.AddComponent(chip);
    return chip;
}

Chip* PieceCreator::CreateFallingElement(Slot& slot, ChipType chipType) {
    Chip* chip = NewChip(chipType, ItemColor::Unknown);
    AddView(*chip, slot, ShownPool(PieceType::Chip, chipType));
    slot.AddComponent(chip);
    return chip;
}

Chip* PieceCreator::CreateCharacterInSlot(Slot& slot, ChipType chipType, int itemLevel) {
    Chip* chip = NewChip(chipType, ItemColor::Unknown);
    chip->itemLevel = itemLevel;
    // The level is passed on as the layer unchanged, so level 0 shows layer 0; boxes and chains
    // subtract 1 first.
    AddLayeredView(*chip, slot, ShownPool(PieceType::MultiLayerItem, chipType), chipType, itemLevel);
    slot.AddComponent(chip);
    return chip;
}

// ---- no chips

void PieceCreator::CreateMagicHat(Slot& slot) {
    auto* hat = board.New<MagicHat>();
    AddView(*hat, slot, ShownPool(PieceType::Chip, ChipType::MagicHat));
    // Init takes the view that AddView attached, so it has to come after it. The view is missing
    // when views are off.
    hat->Init(hat->GetComponentBehaviour<MagicHatView>());
    slot.AddComponent(hat);
}

void PieceCreator::CreateMagicHatBomb(Slot& slot, const SlotDefinition& slotDef) {
    auto* hat = board.New<MagicHatBomb>();
    AddView(*hat, slot, ShownPool(PieceType::Chip, ChipType::MagicHatBomb));
    hat->Init(hat->GetComponentBehaviour<MagicHatView>(), slotDef.magicHatItemsCount, slotDef.chipType);
    slot.AddComponent(hat);
}

void PieceCreator::CreateGrowingElement(Slot& slot, const SlotDefinition& slotDef) {
    auto* pots = board.New<GrowingElementChip>(slotDef.itemColor);
    AddView(*pots, slot, ShownPool(PieceType::Chip, ChipType::GrowingElement));
    if (auto* view = pots->GetComponentBehaviour<GrowingElementView>()) view->Init();
    slot.AddComponent(pots);
}

void PieceCreator::CreateRockBlocker(Slot& slot, const SlotDefinition& slotDef) {
    // Both kinds of rock share the pool and the look of RockBlocker. Snow ones differ in
    // cancelsSnow and in a sorting order of 200 instead of 10.
    const bool isSnow = slotDef.chipType == ChipType::SnowRockBlocker;
    auto* rock = board.New<RockBlocker>(RockBlocker::InitArguments{
        .level = slotDef.itemLevel, .cancelsSnow = isSnow, .sortingOrder = isSnow ? 200 : 10});
    AddLayeredView(*rock, slot, ShownPool(PieceType::MultiLayerItem, ChipType::RockBlocker),
                   ChipType::RockBlocker, slotDef.itemLevel);
    slot.AddComponent(rock);
}

MovingElement* PieceCreator::CreateMovingElementInSlot(Slot& slot) {
    auto* element = board.New<MovingElement>();
    AddView(*element, slot, ShownPool(PieceType::MovingElement));
    slot.AddComponent(element);
    return element;
}

} // namespace ZVMatch3
