/*
 * Draws a whole match-3 level from a single seed. The cells come first with their holes and
 * obstacles, then buried elements, a belt and a monster are laid over them, and at the end the
 * columns are connected and the goals added. The order matters: a later step overwrites cells of
 * an earlier one, the columns must know which holes are left, and the goals list the monsters. As
 * one generator serves all these draws, adding or moving a draw changes the level that a seed
 * stands for.
 */
#include "random_level.h"

namespace ZVMatch3 {

RandomLevel::RandomLevel(uint32_t seed) : random(seed) {
    name = "random " + std::to_string(seed);
    // Sides run from 5 to 8. The belt relies on at least 3, as it draws from the side less 2.
    size = {5 + Random(4), 5 + Random(4)};
    numChips = 4 + Random(2);
    EnsureSizeAndInit();
    const bool hasCarpet = !Random(4);
    for (SlotDefinition& slot : slots) {
        slot.slotType = Random(15) ? SlotType::PlayingSpace : SlotType::Empty;
        slot.hasCarpet = hasCarpet && !Random(8);
        if (!Random(4)) AddObstacle(slot);
    }
    if (Random(2)) AddBurriedElements();
    if (Random(2)) AddBelt();
    if (Random(2)) AddMonster();
    for (int x = 0; x < size.width; x++) ConnectColumn(x);
    AddGoals();
}

void RandomLevel::AddObstacle(SlotDefinition& slot) {
    constexpr ChipType Pieces[] = {
        ChipType::BunnyChip,      ChipType::CookiePickup,          ChipType::MoreMovesChip,
        ChipType::RockBlocker,    ChipType::SnowRockBlocker,       ChipType::MagicHat,
        ChipType::MagicHatBomb,   ChipType::MagicHatSeekingMissle, ChipType::MagicHatRocket,
        ChipType::GrowingElement, ChipType::FallingGingerbreadMan, ChipType::Bomb,
        ChipType::DiscoBall,      ChipType::SeekingMissle,         ChipType::EmptyChipSlot};
    const int level = 1 + Random(3);
    // Numbers 0 to 10 each pick a feature of the cell; the other five of the sixteen put in a
    // special piece.
    switch (Random(16)) {
    case 0: slot.netLevel = 1; break;
    case 1: slot.boxLevel = level; break;
    case 2: slot.chainLevel = level; break;
    case 3: slot.iceLevel = level; break;
    case 4: slot.basketLevel = level; break;
    case 5: slot.hasBubbles = true; break;
    case 6: slot.snowCoverLevel = 1; break;
    case 7: slot.colorSlateLevel = level; break;
    case 8: slot.wallSettings.up = true; break;
    case 9: slot.wallSettings.left = true; break;
    case 10: // carried, or waiting for pieces
        (Random(2) ? slot.basketLevel : slot.boxLevel) = level;
        slot.chipType = ChipType::EmptyChipSlot;
        break;
    default:
        slot.chipType = Pieces[Random(std::size(Pieces))];
        slot.itemLevel = Random(3);
        slot.magicHatItemsCount = Random(4);
    }
}

void RandomLevel::AddBurriedElements() {
    for (int i = 1 + Random(3); i > 0; i--) {
        // The position leaves out the last column and the bottom row: on a board of 5 by 5, x is 0
        // to 3 and y is 1 to 4.
        const BurriedElement element{{Random(size.width - 1), 1 + Random(size.height - 1)},
                                     {1 + Random(2), 1 + Random(2)},
                                     Random(2) ? BurriedElement::Orientation::Vertical
                                               : BurriedElement::Orientation::Horizontal};
        for (SlotDefinition& slot : slots)
            if (element.ContainsPosition(slot.position)) slot.colorSlateLevel = 1 + Random(3);
        burriedElements.elements.push_back(element);
    }
}

// A ring, or a line with a corner; some of its cells are gaps.
void RandomLevel::AddBelt() {
    // On a width of 5, left is 0 to 2 and right lies between left + 1 and 4: so the belt spans at
    // least two columns, likewise two rows, and stays on the board.
    const int left = Random(size.width - 2), right = left + 1 + Random(size.width - left - 1);
    const int bottom = Random(size.height - 2), top = bottom + 1 + Random(size.height - bottom - 1);
    auto lay = [&](int x, int y, IntVector2 direction) {
        SlotDefinition& slot = At(x, y);
        // A gap resets the whole cell, obstacles included, so the belt's own members are set after
        // it.
        if (!Random(8)) slot = {.position = slot.position, .chipType = ChipType::EmptyConveyorSpace};
        slot.slotType = SlotType::PlayingSpace;
        slot.isPartOfConveyor = true;
        slot.conveyorDirection = direction;
    };
    // Each side leaves its last cell to the next one, so a corner carries the direction in which
    // the belt goes on: (right, top) points down.
    for (int x = left; x < right; x++) lay(x, top, IntVector2::right);
    for (int y = top; y > bottom; y--) lay(right, y, IntVector2::down);
    if (Random(2)) return;
    for (int x = right; x > left; x--) lay(x, bottom, IntVector2::left);
    for (int y = bottom; y < top; y++) lay(left, y, IntVector2::up);
}

void RandomLevel::AddMonster() {
    const MonsterElement monster{{Random(size.width - 1), 1 + Random(size.height - 1)},
                                 {1 + Random(2), 1 + Random(2)},
                                 static_cast<ItemColor>(Random(numChips)),
                                 1 + Random(10)};
    // The belt's members are carried over, or a monster would cut a belt that was laid before it.
    for (SlotDefinition& slot : slots)
        if (monster.ContainsPosition(slot.position)) // nothing else is there
            slot = {.position = slot.position,
                    .slotType = SlotType::PlayingSpace,
                    .isPartOfConveyor = slot.isPartOfConveyor,
                    .conveyorDirection = slot.conveyorDirection};
    monsterElements.elements.push_back(monster);
}

// Over its holes lead portals, ramps, or nothing.
void RandomLevel::ConnectColumn(int x) {
    SlotDefinition* above = nullptr;
    for (int y = size.height - 1; y >= 0; y--) {
        SlotDefinition& slot = At(x, y);
        if (slot.slotType == SlotType::Empty) continue;
        // The highest cell of a column is where new pieces come in. Below a gap, say between y = 6
        // and y = 3, one draw in two makes a portal; failing that, a second draw decides whether
        // pieces can jump.
        if (!above)
            slot.generatorSettings.isGeneratorOn = true;
        else if (above->position.y > y + 1 && Random(2))
            above->portalEntranceIndex = slot.portalExitIndex = portalCount++;
        else if (above->position.y > y + 1)
            above->gravitySettings.canJumpWithGravity = Random(2);
        above = &slot;
    }
    // This is the lowest cell that isn't a hole; a column of nothing but holes gets neither entry
    // nor exit.
    if (above) above->isExitForFallingChip = true;
}

void RandomLevel::AddGoals() {
    goals = {20, {{.itemColor = ItemColor::Red, .collectCount = 30}}};
    for (ChipType type : {ChipType::BunnyChip, ChipType::CookiePickup, ChipType::FallingGingerbreadMan,
                          ChipType::RockBlocker, ChipType::Chain, ChipType::BurriedElement})
        goals.goals.push_back({.chipType = type});
    for (const MonsterElement& monster : monsterElements.elements)
        goals.goals.push_back({.chipType = ChipType::MonsterBlocker, .itemColor = monster.itemColor});
}

} // namespace ZVMatch3
