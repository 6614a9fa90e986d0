/*
 * Gives a slot its covers, what lies below its pieces, and its ramps and pipes. The usual path is
 * the same throughout: the board makes a component, a view from the pool is tied to it, and the
 * component joins the slot. Views are optional, so the code that dresses them tests for null while
 * the component is added regardless. Levels count from 1 and the layers of a view from 0, hence
 * the subtractions of 1. CreateSlot calls most of this in a set order, which matters for ice,
 * baskets and ramps.
 */
#include "match3/board/game/match3_game.h"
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

// ---------------------------------------------------------------- covers

void Match3Game::AddNetToSlot(Slot& slot, const SlotDefinition&) {
    auto* net = board.New<NetMatchOrDestroyNextToLock>(NetMatchOrDestroyNextToLock::InitProperties::Net());
    AddView(*net, slot, ShownPool(PieceType::Net));
    slot.AddComponent(net);
}

// The properties are finished before the box is made from them, and the view then asks them which
// look to show.
void Match3Game::AddBoxToSlot(Slot& slot, const SlotDefinition& slotDef) {
    auto properties =
        NetMatchOrDestroyNextToLock::InitProperties::Box(slotDef.boxLevel, &Settings().chipWobbleSettings);
    // A box without a piece shows what it is for.
    if (slotDef.chipType == ChipType::Unknown || slotDef.chipType == ChipType::EmptyChipSlot) {
        // The slate has to be at exactly level 1. With level 2 over a buried element the box still
        // shows as empty, since another layer has to go first.
        const bool hasElement =
            slotDef.colorSlateLevel == 1 && level->burriedElements.HasElementsUnderPosition(slot.position);
        properties.displayChipType = hasElement ? ChipType::BoxWithBurriedElement : ChipType::BoxEmpty;
    }
    auto* box = board.New<NetMatchOrDestroyNextToLock>(properties);
    AddView(*box, slot, ShownPool(PieceType::MultiLayerItem, ChipType::Box));
    if (auto* view = box->GetComponentBehaviour<MultiLayerItemView>()) {
        const ChipType look = properties.DisplayChipType();
        // A view that does not know the wanted look falls back to the plain box. A box of level 3
        // starts at layer 2.
        view->Init(view->HasChipType(look) ? look : ChipType::Box, slotDef.boxLevel - 1);
    }
    slot.AddComponent(box);
}

void Match3Game::AddChainToSlot(Slot& slot, const SlotDefinition& slotDef) {
    auto* chain = board.New<NetMatchOrDestroyNextToLock>(NetMatchOrDestroyNextToLock::InitProperties::Chain(
        slotDef.chainLevel, &Settings().chipWobbleSettings));
    // The layer counts from 0, so a chain of level 1 starts at layer 0.
    AddLayeredView(*chain, slot, ShownPool(PieceType::MultiLayerItem, ChipType::Chain), ChipType::Chain,
                   slotDef.chainLevel - 1);
    slot.AddComponent(chain);
}

void Match3Game::AddBubblesToSlot(Slot& slot) {
    auto* bubble = board.New<BubblesPieceBlocker>();
    AddView(*bubble, slot, ShownPool(PieceType::BubblePiece));
    slot.AddComponent(bubble);
}

// The cover joins the slot without a view from the pool.
void Match3Game::AddSnowCoverToSlot(Slot& slot) { slot.AddComponent(board.New<SnowCover>()); }

void Match3Game::AddBasketToSlot(Slot& slot, const SlotDefinition& slotDef) {
    const bool isEmpty = slotDef.chipType == ChipType::EmptyChipSlot;
    // Made before the basket joins. CreateStartPiece adds nothing for an empty chip slot, so the
    // slot does not end up with two pieces.
    if (isEmpty) CreateMovingElementInSlot(slot); // which carries it
    auto* basket = board.New<BasketBlocker>(slotDef.basketLevel);
    // A basket over a bunny has a look of its own; the piece itself is made later by
    // CreateStartPiece.
    AddLayeredView(*basket, slot, ShownPool(PieceType::MultiLayerItem, ChipType::BasketBlocker),
                   slotDef.chipType == ChipType::BunnyChip ? ChipType::BasetBlockerWithBunny
                                                           : ChipType::BasketBlocker,
                   slotDef.basketLevel - 1);
    if (auto* view = basket->GetComponentBehaviour<MultiLayerItemView>()) view->SetHasEmptyChip(isEmpty);
    slot.AddComponent(basket);
}

void Match3Game::AddIceToSlot(Slot& slot, int iceLevel) {
    // Ice lies on a chip and is dropped without one, so the start piece has to be in the slot
    // before this is called.
    if (!slot.GetSlotComponent<Chip>()) return;
    auto* ice = board.New<IceBlocker>(iceLevel);
    auto view = AddView(*ice, slot, ShownPool(PieceType::MultiLayerItem, ChipType::IceOnChip));
    slot.AddComponent(ice);
    // The ice gets its view after it has joined the slot, and goes without if the pool gave none.
    if (view) ice->Init(view->Get<IceView>());
}

void Match3Game::AddWallToSlot(Slot& slot, const SlotDefinition& slotDef) {
    const WallSettings& walls = slotDef.wallSettings;
    // A wall is a component for one side. A cell walled on the left and above gets two, each with
    // its own direction and view.
    for (auto [isWall, direction] : {std::pair{walls.left, IntVector2::left},
                                     {walls.right, IntVector2::right},
                                     {walls.up, IntVector2::up},
                                     {walls.down, IntVector2::down}}) {
        if (!isWall) continue;
        auto* wall = board.New<WallBlocker>(direction);
        auto view = AddView(*wall, slot, ShownPool(PieceType::WallBlocker));
        // Without a view the wall is still added below, so whether it is there does not depend on
        // what can be shown.
        if (auto look = view ? view->Get<WallView>() : nullptr) look->Init(direction);
        slot.AddComponent(wall);
    }
}

// ---------------------------------------------------------------- below the pieces

void Match3Game::AddSlotColorSlot(Slot& slot, const SlotDefinition& slotDef) {
    auto* slate = board.New<SlotColorSlate>(slotDef.colorSlateLevel);
    AddLayeredView(*slate, slot, ShownPool(PieceType::SlotColorSlate), ChipType::PickupGrass,
                   slotDef.colorSlateLevel - 1);
    // The pattern is set from the slot once the layers are in place.
    if (auto* view = slate->GetComponentBehaviour<MultiLayerItemView>()) view->SetPattern(slot);
    slot.AddComponent(slate);
}

void Match3Game::AddBurriedElementSlot(Slot* slot, const LevelDefinition::BurriedElement& burriedElement) {
    // Buried elements are placed by position, and a position may have no slot; then nothing is
    // made.
    if (!slot) return;
    auto* element = board.New<SlotBurriedElement>(burriedElement);
    AddView(*element, *slot, ShownPool(PieceType::BurriedBunny));
    if (auto* view = element->GetComponentBehaviour<BurriedElementView>()) view->Init(burriedElement);
    slot->AddComponent(element);
}

void Match3Game::AddLightToSlot(Slot& slot, const SlotDefinition& slotDef) {
    auto* light = board.New<LightSlotComponent>();
    if (auto view = AddView(*light, slot, ShownPool(PieceType::SlotLight)))
        if (auto look = view->Get<SlotLightView>()) {
            // The pattern behind the cell stays off on belts and empty conveyor spaces, even where
            // the slot itself would show it.
            look->SetBackPatternActive(slot.IsBackgroundPatternActive() && !slotDef.isPartOfConveyor &&
                                       slotDef.chipType != ChipType::EmptyConveyorSpace);
            light->Init(look);
        }
    // Joins the slot with or without a view, so a slot made by CreateSlot has its light component
    // in either case.
    slot.AddComponent(light);
}

void Match3Game::AddBckLightToSlot(Slot& slot) {
    // Held in a field of its own and not added to the slot's components, which keeps it apart from
    // the light that AddLightToSlot adds.
    slot.backLight = board.New<LightSlotComponent>();
    if (auto view = AddView(*slot.backLight, slot, ShownPool(PieceType::SlotBackLight)))
        slot.backLight->Init(view->Get<SlotLightView>());
}

// ---------------------------------------------------------------- ways

void Match3Game::AddSpecialGenerator(Slot& slot) {
    // A view alone, with no component behind it. The slot's generator settings must not be null
    // here; CreateSlot tests them before the call.
    auto view = CreateView(slot, ShownPool(PieceType::SpecialGenerator));
    if (auto look = view ? view->Get<SpecialGeneratorView>() : nullptr)
        look->Init(*slot.generatorSlotSettings);
}

void Match3Game::AddJumpRampToSlot(Slot& slot) { AddRamps(slot, PieceType::JumpRamp); }
void Match3Game::AddFallingElementExitToSlot(Slot& slot) { AddRamps(slot, PieceType::FallingElementExit); }
void Match3Game::AddRamps(const Slot& slot, PieceType type) {
    // One ramp for each direction in which the slot's gravity pulls: down and left give two. The
    // gravity has to be set before, or the directions would be wrong. Jump ramps and exits differ
    // just in the pool their view comes from.
    for (IntVector2 direction : slot.gravity.ForceDirections()) {
        auto view = CreateView(slot, ShownPool(type));
        if (auto ramp = view ? view->Get<JumpRampView>() : nullptr)
            ramp->Init(slot.LocalPositionOfCenter(), direction);
    }
}

void Match3Game::AddPipe(Slot& slot, bool isExit, int index) {
    auto pipe = CreatePipeDontAddToSlot();
    (isExit ? slot.exitPipe : slot.entrancePipe) = pipe;
    // The slot's field has been overwritten by now, so without a pipe it holds null and there is
    // nothing to dress.
    if (!pipe) return;
    pipe->Init(slot, isExit);
    // The colour goes by the index from 0 while the number shown starts at 1. Entrance and exit of
    // a portal get the same index, so they match.
    pipe->SetColor(Settings().pipeSettings.GetColor(index));
    pipe->SetNumber(index + 1);
}

// Must be in place before the belts are made, since AddConveyorBelt lays no plate in a slot that
// has this component.
void Match3Game::CreateEmptyConveyorSpace(Slot& slot) { slot.AddComponent(board.New<EmptyConveyorSpace>()); }

void Match3Game::AddConveyorBelt(const LevelDefinition::ConveyorBelt& conveyorBelt, int index) {
    for (const auto& segment : conveyorBelt.segmentList)
        for (const SlotDefinition* slotDef : segment.slotList) {
            Slot* slot = GetSlot(slotDef->position);
            if (!slot || slot->GetSlotComponent<EmptyConveyorSpace>()) continue;
            auto* plate = board.New<ConveyorBeltPlate>();
            AddView(*plate, *slot, ShownPool(PieceType::ConveyorBeltPlate));
            slot->AddComponent(plate);
        }
    auto view = CreateConveyorBeltView();
    if (view) view->Init(*this, conveyorBelt, index);
    auto belt = std::make_shared<ConveyorBeltBoardComponent>();
    belt->Init(*this, conveyorBelt, view);
    board.Add(std::move(belt));
}

} // namespace ZVMatch3
