/*
 * Makes one piece for a generating cell: a falling element if one is due and the column is full,
 * otherwise the next entry of the setup, a character or a random draw. When matches are to be
 * avoided, the colour of a coloured piece is chosen anew for the cell where it will come to rest,
 * which is found by following gravity down. The statistics of that walk are shared scratch data,
 * filled afresh before they are read.
 */
#include <algorithm>

#include "engine/lists.h"
#include "match3/board/cells/slot.h"
#include "match3/board/game/match3_game.h"

// What a generator makes. Every random number is drawn in this order, whether its result is used or not: it
// keeps games with the same seed the same.

namespace ZVMatch3 {

void StatsToBottom::Clear() {
    emptySpaces = movingChips = totalDepth = 0;
    firstChipBelow = nullptr;
    pathSlots.clear();
    availableColors.clear();
}

// Follows gravity down to the first piece at rest.
void StatsToBottom::Fill(Slot* firstSlot) {
    Clear();
    for (Slot* slot = firstSlot; slot && !slot->IsBlockForGravity();
         slot = slot->NextSlotToPushToWithoutSandflow()) {
        if (engine::Contains(pathSlots, slot)) return; // gravity leads in a ring
        pathSlots.push_back(slot);
        totalDepth++;
        Chip* chip = slot->GetSlotComponent<Chip>();
        if (!chip) continue;
        if (!firstChipBelow) firstChipBelow = chip;
        // A moving chip will make room, so its cell counts as depth; that of a resting one does
        // not. Two empty cells, a moving chip and a resting one give a totalDepth of 3 and
        // movingChips of 1, with all four cells in pathSlots.
        if (!chip->Answers().isSlotGravitySuspended) {
            totalDepth--;
            return;
        }
        movingChips++;
    }
}

Slot* StatsToBottom::GetPathSlot(int placesToGoDown) const {
    if (pathSlots.empty()) return nullptr;
    const int last = int(pathSlots.size()) - 1;
    // Out of range means the nearest end: of four cells, -1 gives the first and 9 the last.
    return pathSlots[std::clamp(placesToGoDown, 0, last)];
}

void Slot::GenerateChip() {
    if (IsChipGeneratorSuspended() || IsSlotGravitySuspended()) return;
    if (!TryGenerateFallingChip()) GenerateOrdinaryChip();
    // Falling elements count too, and GenerateOrdinaryChip uses this count as its index into the
    // setup, so one of them passes over an entry.
    createdChips++;
}

void Slot::GenerateOrdinaryChip() {
    const auto setupIndex = size_t(createdChips);
    ChipCreateParams drawn;
    Chip* made = nullptr;
    if (generatorSetup && setupIndex < generatorSetup->chips.size()) {
        made = game.CreateChipInSlot(*this, generatorSetup->chips[setupIndex].itemColor);
    } else if (generatorSettings.generateOnlyBunnies) {
        made = game.CreateCharacterInSlot(*this, ChipType::BunnyChip);
    } else {
        if (generatorSlotSettings) drawn = game.board.RandomChip(generatorSlotSettings);
        // Unknown from the cell's own settings means no choice, and the board draws instead.
        if (drawn.chipType == ChipType::Unknown) drawn = game.board.RandomChip();
        made = CreateDrawnChip(drawn);
    }
    if (drawn.hasIce) game.AddIceToSlot(*this, drawn.iceLevel);
    made->OnCreatedBySlot(*this); // it brings its ice along
}

Chip* Slot::CreateDrawnChip(const ChipCreateParams& drawn) {
    if (drawn.chipType == ChipType::BunnyChip) return game.CreateCharacterInSlot(*this, ChipType::BunnyChip);
    // SeekingMissle is let through to the end, where everything but MonsterChip becomes a plain
    // coloured Chip.
    if (TraitsOf(drawn.chipType).isPowerup && drawn.chipType != ChipType::SeekingMissle)
        return game.CreatePowerupInSlot(*this, drawn.chipType);
    const ItemColor color =
        game.IsPreventAutomatedMachesIfPossible() ? ColorThatMakesNoMatch() : drawn.itemColor;
    selectedColors.push_back(color);
    if (int(selectedColors.size()) > maxSelectedColorCount) selectedColors.erase(selectedColors.begin());
    const bool isForMonster = drawn.chipType == ChipType::MonsterChip;
    return game.CreateChipInSlot(*this, isForMonster ? ChipType::MonsterChip : ChipType::Chip, color);
}

// Compares the cell where the piece will come to rest with what stands or will stand beside it.
ItemColor Slot::ColorThatMakesNoMatch() {
    statsToBottom.Fill(this);
    const Slot& landing = *statsToBottom.LandingSlot();
    // Fill empties availableColors as well, so the board's colours are copied in after it. Erasing
    // from this copy leaves the board's list as it was.
    auto& candidates = statsToBottom.availableColors;
    candidates = game.board.availableColors;
    const auto reachable = [&](IntVector2 step) {
        return FirstReacheableChip(game.GetSlot(landing.position + step));
    };
    for (IntVector2 direction : landing.gravity.OrthoDirections()) {
        const Chip* next = reachable(direction);
        if (!next) continue;
        const auto hasSameColor = [&](const Chip* other) {
            return other && other->itemColor == next->itemColor;
        };
        // A colour goes if it would make three in a line: red one and two steps away, or red on
        // both sides. Red beside blue stays, unless the strict mode is on, where one neighbour is
        // enough.
        if (game.StrictAsPossibleToprevent() || hasSameColor(reachable(direction * 2)) ||
            hasSameColor(reachable(-direction)))
            std::erase(candidates, next->itemColor);
    }
    if (statsToBottom.firstChipBelow) std::erase(candidates, statsToBottom.firstChipBelow->itemColor);

    game.board.generatedChipsCount++;
    const ItemColor anyColor = game.board.RandomColor();
    // With no colour left, a match is accepted rather than making no piece.
    return candidates.empty() ? anyColor : engine::OneOf(candidates, game.board.randomProvider);
}

bool Slot::TryGenerateFallingChip() {
    if (generatedFallingElements >= generatorSettings.maxFallingElementsToGenerate ||
        !game.extraFallingChips.ShouldGenerateExtraFallingChip(*this))
        return false;
    // Only when the column below is full, or it would overtake what was announced before it.
    statsToBottom.Fill(this);
    // Nothing has been counted yet, so an ordinary chip is made now and the question comes up
    // again with the next piece.
    if (statsToBottom.LandingSlot() != this) return false;
    Chip* chip = game.CreateFallingElement(*this, ChipType::FallingGingerbreadMan);
    chip->chipTag = generatorSettings.chipTag;
    chip->OnCreatedBySlot(*this);
    generatedFallingElements++;
    game.extraFallingChips.OnExtraFallingChipGenerated(*this);
    return true;
}

// Names a colour only when the last two choices agree: red, blue, blue gives blue, but blue, blue,
// red gives Unknown.
ItemColor Slot::ColorToIgnore() const {
    const size_t count = selectedColors.size();
    return count >= 2 && selectedColors[count - 1] == selectedColors[count - 2] ? selectedColors.back()
                                                                                : ItemColor::Unknown;
}

} // namespace ZVMatch3
