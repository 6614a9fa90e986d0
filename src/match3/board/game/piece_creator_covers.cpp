/*
 * Puts covers, slates, lights, walls, ramps and pipes on a cell. Most functions here create a
 * component, dress it with a pooled view and add it to the slot, while ramps and the special
 * generator are views alone, and the back light and pipes are kept in fields of the slot. Some
 * calls depend on earlier ones: ice needs the chip in place, ramps need the gravity and a
 * generator view needs the generator settings of the slot.
 */
#include "match3/board/game/piece_creator.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/basket_blocker.h"
#include "match3/mechanics/bubbles.h"
#include "match3/mechanics/conveyor_belt_board_component.h"
#include "match3/mechanics/ice_blocker.h"
#include "match3/mechanics/light_slot_component.h"
#include "match3/mechanics/net_match_or_destroy_next_to_lock.h"
#include "match3/mechanics/slot_burried_element.h"
#include "match3/mechanics/slot_color_slate.h"
#include "match3/mechanics/snow_cover.h"
#include "match3/mechanics/wall_blocker.h"

// What lies over and under the pieces, and what cells carry besides.

namespace ZVMatch3 {

// ---- covers

void PieceCreator::AddNetToSlot(Slot& slot, const SlotDefinition&) {
    auto* net = board.New<NetMatchOrDestroyNextToLock>(NetMatchOrDestroyNextToLock::InitProperties::Net());
    AddView(*net, slot, ShownPool(PieceType::Net));
    slot.AddComponent(net);
}

void PieceCreator::AddBoxToSlot(Slot& slot, const SlotDefinition& slotDef) {
    auto properties = NetMatchOrDestroyNextToLock::InitProperties::Box(
        slotDef.boxLevel, &Match3Settings::Instance().chipWobbleSettings);
    // A box without a piece shows what it is for.
    if (slotDef.chipType == ChipType::Unknown || slotDef.chipType == ChipType::EmptyChipSlot) {
        // The look with an element needs a slate level of exactly 1 as well as an element under
        // the cell. At level 2 the box gets the look of BoxEmpty, even with an element below. This
        // has to be settled before New, which builds the box from these properties.
        const bool hasElement =
            slotDef.colorSlateLevel == 1 && level->burriedElements.HasElementsUnderPosition(slot.position);
        properties.displayChipType = hasElement ? ChipType::BoxWithBurriedElement : ChipType::BoxEmpty;
    }
    auto* box = board.New<NetMatchOrDestroyNextToLock>(properties);
    AddView(*box, slot, ShownPool(PieceType::MultiLayerItem, ChipType::Box));
    if (auto* view = box->GetComponentBehaviour<MultiLayerItemView>()) {
        const ChipType look = properties.DisplayChipType();
        // Levels count from 1 and layers from 0, so a box of level 3 shows layer 2. A view without
        // the special look falls back to the common Box.
        view->Init(view->HasChipType(look) ? look : ChipType::Box, slotDef.boxLevel - 1);
    }
    slot.AddComponent(box);
}

void PieceCreator::AddChainToSlot(Slot& slot, const SlotDefinition& slotDef) {
    auto* chain = board.New<NetMatchOrDestroyNextToLock>(NetMatchOrDestroyNextToLock::InitProperties::Chain(
        slotDef.chainLevel, &Match3Settings::Instance().chipWobbleSettings));
    // As with boxes, chain level 1 is layer 0.
    AddLayeredView(*chain, slot, ShownPool(PieceType::MultiLayerItem, ChipType::Chain), ChipType::Chain,
                   slotDef.chainLevel - 1);
    slot.AddComponent(chain);
}

void PieceCreator::AddBubblesToSlot(Slot& slot) {
    auto* bubble = board.New<BubblesPieceBlocker>();
    AddView(*bubble, slot, ShownPool(PieceType::BubblePiece));
    slot.AddComponent(bubble);
}

void PieceCreator::AddSnowCoverToSlot(Slot& slot) { slot.AddComponent(board.New<SnowCover>()); }

void PieceCreator::AddBasketToSlot(Slot& slot, const SlotDefinition& slotDef) {
    const bool isEmpty = slotDef.chipType == ChipType::EmptyChipSlot;
    // Goes into the cell ahead of the basket, and only for EmptyChipSlot; with other chip types no
    // element is made here.
    if (isEmpty) CreateMovingElementInSlot(slot); // it carries the basket
    auto* basket = board.New<BasketBlocker>(slotDef.basketLevel);
    // The pool is that of BasketBlocker in both cases; only the look changes for a bunny.
    AddLayeredView(*basket, slot, ShownPool(PieceType::MultiLayerItem, ChipType::BasketBlocker),
                   slotDef.chipType == ChipType::BunnyChip ? ChipType::BasetBlockerWithBunny
                                                           : ChipType::BasketBlocker,
                   slotDef.basketLevel - 1);
    if (auto* view = basket->GetComponentBehaviour<MultiLayerItemView>()) view->SetHasEmptyChip(isEmpty);
    slot.AddComponent(basket);
}

void PieceCreator::AddIceToSlot(Slot& slot, int iceLevel) {
    // The chip must be in the slot before this call. Without one nothing is made and the caller
    // gets no sign of it.
    if (!slot.GetSlotComponent<Chip>()) return;
    auto* ice = board.New<IceBlocker>(iceLevel);
    const auto view = AddView(*ice, slot, ShownPool(PieceType::MultiLayerItem, ChipType::IceOnChip));
    slot.AddComponent(ice);
    // Init runs after the ice is in the slot, and not at all when there is no view.
    if (view) ice->Init(view->Get<IceView>());
}

void PieceCreator::AddWallToSlot(Slot& slot, const SlotDefinition& slotDef) {
    const WallSettings& walls = slotDef.wallSettings;
    for (auto [isWall, direction] : {std::pair{walls.left, IntVector2::left},
                                     {walls.right, IntVector2::right},
                                     {walls.up, IntVector2::up},
                                     {walls.down, IntVector2::down}}) {
        // Each walled side gets a component and a view of its own: a cell with walls on the left
        // and above ends up with two WallBlockers.
        if (!isWall) continue;
        auto* wall = board.New<WallBlocker>(direction);
        const auto view = AddView(*wall, slot, ShownPool(PieceType::WallBlocker));
        if (auto look = view ? view->Get<WallView>() : nullptr) look->Init(direction);
        slot.AddComponent(wall);
    }
}

// ---- below the pieces

void PieceCreator::AddSlotColorSlot(Slot& slot, const SlotDefinition& slotDef) {
    auto* slate = board.New<SlotColorSlate>(slotDef.colorSlateLevel);
    AddLayeredView(*slate, slot, ShownPool(PieceType::SlotColorSlate), ChipType::PickupGrass,
                   slotDef.colorSlateLevel - 1);
    // The pattern is chosen from the slot itself, so the view needs it besides the layer.
    if (auto* view = slate->GetComponentBehaviour<MultiLayerItemView>()) view->SetPattern(slot);
    slot.AddComponent(slate);
}

void PieceCreator::AddBurriedElementSlot(Slot* slot, const LevelDefinition::BurriedElement& burriedElement) {
    // A null slot is accepted and skipped, so the result of a lookup can be passed in directly.
    if (!slot) return;
    auto* element = board.New<SlotBurriedElement>(burriedElement);
    AddView(*element, *slot, ShownPool(PieceType::BurriedBunny));
    if (auto* view = element->GetComponentBehaviour<BurriedElementView>()) view->Init(burriedElement);
    slot->AddComponent(element);
}

void PieceCreator::AddLightToSlot(Slot& slot, const SlotDefinition& slotDef) {
    auto* light = board.New<LightSlotComponent>();
    if (auto view = AddView(*light, slot, ShownPool(PieceType::SlotLight)))
        if (auto look = view->Get<SlotLightView>()) {
            // The back pattern shows only if the slot has it active and the cell is neither part
            // of a conveyor nor an empty conveyor space.
            look->SetBackPatternActive(slot.IsBackgroundPatternActive() && !slotDef.isPartOfConveyor &&
                                       slotDef.chipType != ChipType::EmptyConveyorSpace);
            light->Init(look);
        }
    slot.AddComponent(light);
}

void PieceCreator::AddBckLightToSlot(Slot& slot) {
    // Kept in its own field and not added with AddComponent, which sets it apart from the light of
    // AddLightToSlot. The field is set first because AddView attaches the view to it.
    slot.backLight = board.New<LightSlotComponent>();
    if (auto view = AddView(*slot.backLight, slot, ShownPool(PieceType::SlotBackLight)))
        slot.backLight->Init(view->Get<SlotLightView>());
}

// ---- ways

void PieceCreator::AddSpecialGenerator(Slot& slot) {
    const auto view = CreateView(slot, ShownPool(PieceType::SpecialGenerator));
    // The settings are dereferenced once there is a view, so they must be set on the slot before
    // this call.
    if (auto look = view ? view->Get<SpecialGeneratorView>() : nullptr)
        look->Init(*slot.generatorSlotSettings);
}

void PieceCreator::AddJumpRampToSlot(Slot& slot) { AddRamps(slot, PieceType::JumpRamp); }
void PieceCreator::AddFallingElementExitToSlot(Slot& slot) { AddRamps(slot, PieceType::FallingElementExit); }

void PieceCreator::AddRamps(const Slot& slot, PieceType type) {
    // One view for each direction of the slot's gravity: with two force directions the cell gets
    // two ramps. No component is added, and a gravity set later has no effect on ramps already
    // made.
    for (IntVector2 direction : slot.gravity.ForceDirections()) {
        const auto view = CreateView(slot, ShownPool(type));
        if (auto ramp = view ? view->Get<JumpRampView>() : nullptr)
            ramp->Init(slot.LocalPositionOfCenter(), direction);
    }
}

void PieceCreator::AddPipe(Slot& slot, bool isExit, int index) {
    // Pipes come from GetPool and so exist even with views off. The field is overwritten before
    // the check, so without a pool it ends up empty.
    const auto pipe = CreatePipeDontAddToSlot();
    (isExit ? slot.exitPipe : slot.entrancePipe) = pipe;
    if (!pipe) return;
    pipe->Init(slot, isExit);
    pipe->SetColor(Match3Settings::Instance().pipeSettings.GetColor(index));
    // The index counts from 0 and the number shown from 1: index 0 takes colour 0 and shows 1.
    pipe->SetNumber(index + 1);
}

void PieceCreator::CreateEmptyConveyorSpace(Slot& slot) {
    slot.AddComponent(board.New<EmptyConveyorSpace>());
}

} // namespace ZVMatch3
