/*
 * Turns what the board reports about obstacles into scene objects that are shown, hidden, moved or
 * recoloured. The looks are lists filled beforehand; a method compares a kind, colour, name or
 * level with them and switches the entries. Some state is kept between calls: the layered view
 * remembers its kind, which SetLayerIndex needs from Init, and the ice remembers its last look so
 * that it can skip equal ones. The flower pot works over time, with a routine that AnimateIn
 * stores and Update steps.
 */
#include "match3/view/pieces/obstacle_views.h"

#include <algorithm>

#include "core/basics/frame_time.h"
#include "engine/lists.h"
#include "match3/board/cells/slot.h"
#include "match3/board/pieces/chip.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/view/pieces/transform_behaviour.h"

namespace ZVMatch3 {
namespace {

// The entry at an index, or the first or last for one beyond them.
template <class List>
auto& Nearest(List& list, int index) {
    // The list must have an entry: with none, the upper bound would be -1, below the lower one,
    // which std::clamp does not allow. In a list of three, index 5 gives entry 2 and index -1
    // gives entry 0.
    return list[std::clamp(index, 0, int(list.size()) - 1)];
}

} // namespace

// ---- layers

const MultiLayerItemBehaviour::LayerSet* MultiLayerItemBehaviour::GetLayerSet(ChipType type) const {
    return engine::FindIn(layerSetList, type, &LayerSet::chipType);
}

void MultiLayerItemBehaviour::Init(ChipType type, int layerIndex) {
    chipType = type;
    // SetLayerIndex leaves the picture alone for a kind without layers, so the old sprite is
    // cleared first or it would stay in view.
    if (picture) picture->sprite = nullptr;
    SetLayerIndex(layerIndex);
    SetShown(object, true);
}

void MultiLayerItemBehaviour::SetLayerIndex(int index) {
    const LayerSet* set = GetLayerSet(chipType);
    if (set && !set->layers.empty() && picture) picture->sprite = Nearest(set->layers, index);
}

void MultiLayerItemBehaviour::SetHasEmptyChip(bool hasEmptyChip) {
    SetShown(emptyChipTransform, hasEmptyChip);
}

void MultiLayerItemBehaviour::SetPattern(const Slot& slot) {
    SetShown(slotPatterTransform, slot.IsBackgroundPatternActive());
}

void SlotColorSlateBehaviour::Init(std::string_view spriteName) {
    // A name that no entry has hides them all.
    for (const SpriteDescriptor& each : sprites) SetShown(each.sprite->object, each.spriteName == spriteName);
}

// ---- ice

void IceBehaviour::HideAll() {
    for (const GraphicsDefinition& each : graphics)
        for (const auto& level : each.levels) SetShown(level, false);
}

IceBehaviour::Look IceBehaviour::LookOf(const Chip* chip, int level) {
    // Without a chip, kind and colour stay Unknown, so ice on an empty cell still has a look that
    // can be compared.
    if (!chip) return {.level = level};
    return {chip->chipType, chip->itemColor, level};
}

void IceBehaviour::Init(const Chip* chip, int level) {
    // Set before the search, since the test below reads the kind and colour from it.
    shown = LookOf(chip, level);
    HideAll();
    const auto fits = [&](const TypeDefinition& type) {
        return type.chipType == shown.chipType &&
               (type.chipType != ChipType::Chip || type.itemColor == shown.itemColor);
    };
    // The first fit ends the search, so graphics for particular pieces must stand ahead of those
    // for any chip. If nothing fits, the ice stays hidden and the chip's view is left as it was.
    for (const GraphicsDefinition& each : graphics) {
        if (!each.isForAnyChip && std::ranges::none_of(each.types, fits)) continue;
        // Levels count from 1 and entries from 0: level 2 shows entry 1, and a level above the
        // list shows the last.
        if (!each.levels.empty()) SetShown(Nearest(each.levels, level - 1), true);
        if (auto* view = chip ? chip->GetComponentBehaviour<ChipView>() : nullptr)
            view->SetActive(each.isChipActive);
        return;
    }
}

void IceBehaviour::TryInitIfDifferent(const Chip* chip, int level) {
    // The remembered level starts at -1, so a first call with a real level gets through to Init.
    if (LookOf(chip, level) != shown) Init(chip, level);
}

void IceBehaviour::DoOnDestroy(const Chip* chip) {
    HideAll();
    // The ice may have hidden the piece, so it is shown again whatever the last look was.
    if (auto* view = chip ? chip->GetComponentBehaviour<ChipView>() : nullptr) view->SetActive(true);
}

// ---- walls

void WallBehaviour::Init(IntVector2 direction) {
    SetShown(object, true);
    // A step sideways crosses an upright wall: direction (1, 0) shows the vertical one, half a
    // unit to the right, and (0, -1) the horizontal one, half a unit down.
    SetShown(wallVertical, direction.x != 0);
    SetShown(wallHorizontal, direction.y != 0);
    for (const auto& wall : {wallVertical, wallHorizontal})
        if (wall) wall->SetLocalPosition(engine::Vec3(direction) * 0.5f);
}

// ---- hats

void MagicHatBehaviour::Init(ChipType chipType) {
    for (const ChipTypeLook& look : chipLooks)
        for (const auto& widget : look.widgetsToShow) SetShown(widget, look.chipType == chipType);
}

void MagicHatBehaviour::SetCountActive(bool active) {
    if (text) SetShown(text->object, active);
    SetShown(nonCountObject, !active);
}

void MagicHatBehaviour::SetCount(int count) {
    if (text) text->text = std::to_string(count);
}

void MagicHatBehaviour::SetBunny(engine::Vec3 offset, engine::Vec3 scale) {
    if (!bunnyTransform) return;
    bunnyTransform->SetLocalPosition(offset);
    bunnyTransform->SetLocalScale(scale);
}

// ---- flower pots

void GrowingElementPot::AnimateIn() { animationEnum = DoAnimateIn(); }

void GrowingElementPot::StopAnimation() {
    // Update then has no growth left to step. The end scale must be set by hand, or the pot would
    // stay at the size it had reached.
    animationEnum = {};
    if (scaleTransform)
        scaleTransform->SetLocalScale(Match3Settings::Instance().growingElementPotSettings.endScale);
}

void GrowingElementPot::SetActve(bool active) { SetShown(flowerTransform, active); }

void GrowingElementPot::Update() { animationEnum.Step(); }

engine::Routine GrowingElementPot::DoAnimateIn() {
    // A copy that lives in the coroutine, as does the lambda's access to it, so the growth keeps
    // its values over many frames.
    const GrowingElementPotSettings settings = Match3Settings::Instance().growingElementPotSettings;
    co_await During(settings.scaleDuration, [&](float t) {
        if (scaleTransform)
            scaleTransform->SetLocalScale(
                engine::Lerp(settings.startScale, settings.endScale, settings.scaleCurve.Eval(t)));
    });
}

void GrowingElementBehaviour::Init() {
    SetLevel(0);
    SetShown(object, true);
}

void GrowingElementBehaviour::SetLevel(int level) {
    // Level 2 of three pots shows pots 0 and 1; level 0 shows none, and a level above the count
    // shows them all.
    for (int i = 0; i < int(growingElements.size()); i++) growingElements[i]->SetActve(i < level);
}

void GrowingElementBehaviour::StopAllAnimations() {
    for (const auto& pot : growingElements) pot->StopAnimation();
}

GrowingElementPot& GrowingElementBehaviour::GetElementPot(int index) const {
    return *Nearest(growingElements, index);
}

// ---- lights

void SlotLightBehaviour::SetBackPatternActive(bool active) {
    if (slotBckSprite) SetShown(slotBckSprite->object, active);
}

void SlotLightBehaviour::SetLight(float intensity) {
    if (!lightSprite) return;
    SetShown(lightSprite->object, intensity > 0);
    lightSprite->color.a = intensity;
}

void ChipFeatherBehaviour::Init(ItemColor itemColor) {
    for (const ColorSetup& each : colors)
        if (each.itemColor == itemColor && each.spriteRenderer) each.spriteRenderer->color = each.color;
}

} // namespace ZVMatch3
