/*
 * Turns a level definition into a playable board: the container is scaled to the screen, colours
 * are populated, slots are made cell by cell, and then links are drawn between them. CreateBoard
 * drives the steps and the rest are its stages. They talk through the board and the level, so a
 * later stage relies on what an earlier one left there. Colours must be populated before slots are
 * made, and the slots must exist before portals, jumps, gravity and belts look them up. Slots keep
 * pointers into the level, which the game holds on to in its level field.
 */
#include <algorithm>

#include "engine/log.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/bubbles.h"
#include "match3/mechanics/conveyor_belt_board_component.h"

// A level becomes a board. Whatever draws from the board's random source here does so in a fixed order: the
// same seed gives the same board.

namespace ZVMatch3 {

// Without a level it logs and returns before anything is touched, so a board from before stays as
// it was.
void Match3Game::CreateBoard(std::shared_ptr<const LevelDefinition> newLevel, engine::Vec3 offset) {
    if (!newLevel) {
        engine::LogError("THERE IS NO LEVEL TO PLAY");
        return;
    }
    // From here on newLevel is empty; the steps below read the level from the field, beginning
    // with its size in FitIntoPlayArea.
    level = std::move(newLevel);
    preventAutomatchesIfPossible = level->isPreventingGeneratorChipMatching;
    if (boardContainer && !IsHudEnabled()) boardContainer->SetActive(false);
    FitIntoPlayArea(offset);
    board.Init({level->size.width, level->size.height});
    board.generationSettings = level->generationSettings;
    DrawTiles();
    ChooseColors();

    // Fetched before the slots because CreateSlots asks it whether an empty conveyor space lies on
    // a belt; the same list later builds the belts themselves.
    const LevelDefinition::ConveyorBelts belts = level->GetConveyorBelts();
    CreateSlots(belts);
    aiPlayer.Init(*this);
    board.burriedElements.Init(*this, *level);
    board.carpet.Init(*this, *level);
    board.monsterElements.Init(*this, *level);

    const std::vector<LevelDefinition::Portal> portals = level->GetAllPortals();
    ConnectPortals(portals);
    ConnectJumps();
    ConnectGravity();
    CreateConveyorBelts(belts, int(portals.size()));

    goals.Init(*level, *this);
    extraFallingChips.Init(level->extraFallingElements);
    if (input) input->Init(*this);
    SetHasBounceOnAllChips(false); // until play starts
    for (const auto& overlay : overlays)
        if (overlay) overlay->Render(*this);

    board.bubblesBoardComponent = std::make_shared<BubblesBoardComponent>();
    board.bubblesBoardComponent->Init(*this);
    board.Add(board.bubblesBoardComponent);
}

void Match3Game::FitIntoPlayArea(engine::Vec3 offset) {
    const auto area = Screen().GamePlayArea();
    // With no play area or no container the scale and the stored place keep their former values.
    if (!area || !boardContainer) return;
    const engine::Vec3 extent = area->topRight - area->bottomLeft;
    // Half a unit is added to the length of the cells, which leaves a margin at the edge. With
    // cells of size 1, 9 cells in a length of 19 give 19 / 9.5 = 2, so the cells take up 18 of the
    // 19. Both directions use the x size, as cells are treated as square.
    const auto scaleFor = [&](float length, int cells) {
        return length / (float(cells) * slotPhysicalSize.x + 0.5f);
    };
    // The smaller scale wins so that the board fits both ways: 2 across and 3 upwards gives 2.
    const float scale =
        std::min(scaleFor(extent.x, level->size.width), scaleFor(extent.y, level->size.height));
    boardContainer->SetLocalScale({scale, scale, 1});
    boardContainer->SetPosition(area->position + offset);
    // Read back after the position is set and before movedAway is added, so place holds the spot
    // where the board rests when it is not shifted.
    place = boardContainer->LocalPosition();
    boardContainer->SetLocalPosition(place + movedAway);
}

void Match3Game::DrawTiles() {
    const LevelDefinitionTilesSlotsProvider cells(*level);
    if (borderRenderer) {
        borderRenderer->SetSlotSize(slotPhysicalSize.x);
        borderRenderer->ShowBorder(cells);
    }
    if (slotsRenderer) {
        slotsRenderer->SetSlotSize(slotPhysicalSize.x);
        slotsRenderer->ShowSlots(cells);
    }
}

// Those that the level plays with, and where they start.
void Match3Game::ChooseColors() {
    // The populated cells stay in board.populateBoard, where StartColor looks them up while the
    // slots are made. That is why this runs first.
    board.availableColors = level->Colors();
    board.populateBoard.RandomPopulate(*level, {.availableColors = board.availableColors,
                                                .maxPotentialMatches = Settings().maxPotentialMatchesAtStart,
                                                .randomProvider = &board.randomProvider});
}

// ---- the cells

void Match3Game::CreateSlots(const LevelDefinition::ConveyorBelts& belts) {
    // Row by row. StartColor draws once for each slot made, so changing the order of the loops, or
    // which cells are skipped, changes the colours that later cells draw.
    for (int y = 0; y < board.size.y; y++)
        for (int x = 0; x < board.size.x; x++) {
            const SlotDefinition* slotDef = level->GetSlot({x, y});
            // Such a cell gets no slot at all, so code that walks board.slots has to expect null
            // entries.
            if (!slotDef || slotDef->slotType == SlotType::Empty) continue;
            // Off the belts a space for nothing is a hole.
            if (slotDef->chipType == ChipType::EmptyConveyorSpace && !belts.IsPartOfConveyor({x, y}))
                continue;
            CreateSlot(*slotDef, {x, y});
        }
    // The slot keeps the address of the setup inside the level, so that list must not change while
    // the board is in use. Setups for cells without a slot are passed over, and if two name the
    // same cell the later one stays.
    for (const GeneratorSetup& setup : level->generatorSetups)
        if (Slot* slot = GetSlot(setup.position)) slot->generatorSetup = &setup;
}

void Match3Game::CreateSlot(const SlotDefinition& slotDef, IntVector2 position) {
    Slot& slot = *board.NewSlot(*this, position);
    slot.generatorSettings = slotDef.generatorSettings;
    slot.canGenerateChip = slotDef.generatorSettings.isGeneratorOn;
    // May be null, which means that the slot has no special generator; the test below depends on
    // it.
    slot.generatorSlotSettings =
        level->GetGeneratorSlotSettings(slotDef.generatorSettings.slotGeneratorSetupIndex);
    const SlotGravitySettings& gravity = slotDef.gravitySettings;
    // Has to be set before the ramps are added further down, since they are placed by the
    // directions of this gravity.
    slot.gravity = {gravity.up, gravity.down, gravity.left, gravity.right};
    slot.isExitForFallingChip = slotDef.isExitForFallingChip;

    if (slot.generatorSlotSettings) AddSpecialGenerator(slot);
    if (slotDef.HasNet()) AddNetToSlot(slot, slotDef);
    if (slotDef.HasBox()) AddBoxToSlot(slot, slotDef);
    if (slotDef.hasBubbles) AddBubblesToSlot(slot);
    if (slotDef.HasSnowCover()) AddSnowCoverToSlot(slot);
    if (slotDef.HasBasket()) AddBasketToSlot(slot, slotDef);
    if (slotDef.HasChain()) AddChainToSlot(slot, slotDef);
    if (slotDef.wallSettings.IsWallActive()) AddWallToSlot(slot, slotDef);
    // The last layer of a slate is there for what is buried below.
    if (slotDef.colorSlateLevel > 1 ||
        (slotDef.colorSlateLevel == 1 && level->burriedElements.HasElementsUnderPosition(position)))
        AddSlotColorSlot(slot, slotDef);
    AddLightToSlot(slot, slotDef);
    AddBckLightToSlot(slot);
    // The covers are already in the slot when it takes its position; the piece comes after.
    board.SetSlot(position, &slot);

    // Called before the test for monsters, so that a cell under a monster uses up its draw as
    // well.
    const ItemColor itemColor = StartColor(slotDef, position);
    if (!level->monsterElements.HasElementsUnderPosition(position))
        CreateStartPiece(slot, slotDef, itemColor);

    if (slotDef.gravitySettings.canJumpWithGravity) AddJumpRampToSlot(slot);
    if (slotDef.isExitForFallingChip) AddFallingElementExitToSlot(slot);
    // There may be no chip, for instance under a monster, and then the tag is dropped.
    if (Chip* chip = slot.GetSlotComponent<Chip>()) chip->chipTag = slotDef.chipTag;
    // Comes after the start piece because AddIceToSlot does nothing in a slot without a chip.
    if (slotDef.HasIce()) AddIceToSlot(slot, slotDef.iceLevel);
    // CreateStartPiece already adds the space for a cell of that chip type, so the second test
    // prevents a second one.
    if (slotDef.holeBlocker && slotDef.chipType != ChipType::EmptyConveyorSpace)
        CreateEmptyConveyorSpace(slot);
}

// The level's own, else the one that was chosen for the cell. A colour is drawn in any case: the next
// draws follow it.
ItemColor Match3Game::StartColor(const SlotDefinition& slotDef, IntVector2 position) {
    const auto drawn = static_cast<ItemColor>(RandomRange(0, 4));
    // Other types ignore the colour in the level: a bomb with a colour set there still gets the
    // populated one.
    const bool isColored = slotDef.chipType == ChipType::Chip || slotDef.chipType == ChipType::MonsterChip;
    if (isColored && slotDef.itemColor != ItemColor::Unknown && slotDef.itemColor != ItemColor::RandomColor)
        return slotDef.itemColor;
    // The drawn colour is the last resort, for cells that the populated board does not have. A
    // chip marked RandomColor takes the populated colour if there is one, else the drawn one.
    const auto* chosen = board.populateBoard.board.GetSlot(position);
    return chosen ? chosen->itemColor : drawn;
}

// Types without a case of their own become plain chips of the given colour. The colour matters
// just to them and to monster chips; the other cases work from the type or the slot definition.
void Match3Game::CreateStartPiece(Slot& slot, const SlotDefinition& slotDef, ItemColor itemColor) {
    const ChipType type = slotDef.chipType;
    switch (type) {
    // Nothing is put in. If the cell has a basket, AddBasketToSlot has already made the element
    // that carries it.
    case ChipType::EmptyChipSlot: break;
    case ChipType::Bomb:
    case ChipType::HorizontalRocket:
    case ChipType::VerticalRocket:
    case ChipType::DiscoBall:
    case ChipType::SeekingMissle: CreatePowerupInSlot(slot, type); break;
    // The flag makes OnUserMadeMove announce the last three moves too. The chip itself is then
    // made like the other characters.
    case ChipType::MoreMovesChip: board.hasMoreMoves = true; [[fallthrough]];
    case ChipType::BunnyChip:
    case ChipType::CookiePickup: CreateCharacterInSlot(slot, type, slotDef.itemLevel); break;
    case ChipType::FallingGingerbreadMan: CreateFallingElement(slot, type); break;
    case ChipType::MagicHat: CreateMagicHat(slot); break;
    case ChipType::MagicHatBomb:
    case ChipType::MagicHatSeekingMissle:
    case ChipType::MagicHatRocket: CreateMagicHatBomb(slot, slotDef); break;
    case ChipType::GrowingElement: CreateGrowingElement(slot, slotDef); break;
    case ChipType::EmptyConveyorSpace: CreateEmptyConveyorSpace(slot); break;
    case ChipType::RockBlocker:
    case ChipType::SnowRockBlocker: CreateRockBlocker(slot, slotDef); break;
    case ChipType::MonsterChip: CreateChipInSlot(slot, type, itemColor); break;
    default: CreateChipInSlot(slot, itemColor); break;
    }
}

// ---- links between cells

void Match3Game::ConnectPortals(const std::vector<LevelDefinition::Portal>& portals) {
    // The index counts skipped portals too, so numbers and colours follow the level's list: if the
    // second of three is invalid, the pipes show 1 and 3.
    for (size_t i = 0; i < portals.size(); i++) {
        if (!portals[i].IsValid()) continue;
        Slot* entrance = GetSlot(portals[i].entranceSlot->position);
        Slot* exit = GetSlot(portals[i].exitSlot->position);
        // Both ends need a slot, otherwise neither gets a pipe and no link is made.
        if (!entrance || !exit) continue;
        entrance->portalDestinationSlots.push_back(exit);
        AddPipe(*entrance, false, int(i));
        AddPipe(*exit, true, int(i));
    }
}

void Match3Game::ConnectJumps() {
    for (Slot* slot : board.slots) {
        // The level's definition is not tested for null, because CreateSlots made the slot from
        // one.
        if (!slot || !level->GetSlot(slot->position)->gravitySettings.canJumpWithGravity) continue;
        for (Slot* destination : slot->gravity.FindSlotsToWhichCanJumpTo(slot->position, *this)) {
            // The link is stored at both ends; whoever changes one list has to change the other.
            slot->jumpDestinationSlots.push_back(destination);
            destination->jumpOriginSlots.push_back(slot);
        }
    }
}

void Match3Game::ConnectGravity() {
    std::vector<Slot*>& slots = board.sortedSlotsUpdateList;
    // The list is filled in board order first, because FillIncomingGravity walks it and needs it
    // complete.
    slots.clear();
    for (Slot* slot : board.slots)
        if (slot) slots.push_back(slot);
    FillIncomingGravity();
    // The sort reads the distances, so they have to be set for the whole list before it.
    for (Slot* slot : slots) slot->SetMaxDistanceToEnd(0);
    // Slots with the smaller distance come first in updates. Equal ones keep their board order:
    // distances 2, 0, 1, 0 become 0, 0, 1, 2 with the two zeros as they stood, which keeps the
    // order the same from run to run.
    std::ranges::stable_sort(
        slots, [](const Slot* a, const Slot* b) { return a->maxDistanceToEnd < b->maxDistanceToEnd; });
}

void Match3Game::FillIncomingGravity() {
    // Emptied in a pass of its own, so that running this again does not add entries twice and no
    // clearing can follow a fill.
    for (Slot* slot : board.sortedSlotsUpdateList) slot->incomingGravitySlots.clear();
    for (Slot* slot : board.sortedSlotsUpdateList) slot->FillIncomingGravitySlots();
}

void Match3Game::AddConveyorBelt(const LevelDefinition::ConveyorBelt& conveyorBelt, int index) {
    for (const auto& segment : conveyorBelt.segmentList)
        for (const SlotDefinition* slotDef : segment.slotList) {
            Slot* slot = GetSlot(slotDef->position);
            if (!slot || slot->GetSlotComponent<EmptyConveyorSpace>()) continue;
            auto* plate = board.New<ConveyorBeltPlate>();
            AddView(*plate, *slot, ShownPool(PieceType::ConveyorBeltPlate));
            slot->AddComponent(plate);
        }
    const auto view = CreateConveyorBeltView();
    if (view) view->Init(*this, conveyorBelt, index);
    auto belt = std::make_shared<ConveyorBeltBoardComponent>();
    belt->Init(*this, conveyorBelt, view);
    board.conveyorBelts.push_back(belt.get());
    board.Add(std::move(belt));
}

// Belts continue the indices after those of the portals: with 2 portals, 3 belts get 2, 3 and 4,
// and so share no index with a pipe.
void Match3Game::CreateConveyorBelts(const LevelDefinition::ConveyorBelts& belts, int firstColor) {
    for (const LevelDefinition::ConveyorBelt& belt : belts.conveyorBeltList)
        AddConveyorBelt(belt, firstColor++);
    DrawBeltsAndHoles(belts);
}

void Match3Game::DrawBeltsAndHoles(const LevelDefinition::ConveyorBelts& belts) {
    ListSlotsProvider cells;
    cells.Init(*this);
    // Holes on a belt are left out here because the loop over the belts adds their cells.
    for (const SlotDefinition& slotDef : level->slots)
        if (slotDef.HasHoleInSlot() && !slotDef.isPartOfConveyor) cells.AddSlot({slotDef.position, true});
    for (const LevelDefinition::ConveyorBelt& belt : belts.conveyorBeltList)
        for (const auto& segment : belt.segmentList)
            for (const SlotDefinition* slotDef : segment.slotList) cells.AddSlot({slotDef->position, true});

    // Without cells the renderers are switched off and not just left alone, so nothing drawn
    // earlier stays visible.
    const bool isShown = !cells.allSlots.empty();
    for (const auto& renderer : {conveyorSlotsRenderer, conveyorBorderRenderer, conveyorHoleRenderer})
        if (renderer) renderer->SetActive(isShown);
    if (!isShown) return;
    if (conveyorSlotsRenderer) conveyorSlotsRenderer->ShowSlots(cells);
    if (conveyorBorderRenderer) conveyorBorderRenderer->ShowBorder(cells);
    if (conveyorHoleRenderer) conveyorHoleRenderer->ShowBorder(cells);
}

} // namespace ZVMatch3
