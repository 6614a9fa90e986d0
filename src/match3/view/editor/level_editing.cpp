/*
 * Changes a whole level in place for the editor: its size, its contents, its open colours and its
 * generator lists. Growing and trimming both end in Rebuild(), which lays out a new grid and moves
 * the cells, and what is stored with a position of its own, by one offset. ForFile() is the
 * exception: it leaves its argument alone and returns a changed copy.
 */
#include "match3/view/editor/level_editing.h"

#include <algorithm>
#include <utility>

#include "match3/board/game/populate_board.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {
namespace {

// The old cells go where they still fit.
void Rebuild(LevelDefinition& level, LevelDefinition::Size size, IntVector2 offset) {
    // Moved out and not copied, so the new grid is laid out from an empty list.
    std::vector<SlotDefinition> before = std::exchange(level.slots, {});
    before.resize(size_t(level.size.width) * size_t(level.size.height)); // a file may list more
    level.size = size;
    level.EnsureSizeAndInit();
    for (SlotDefinition& slot : before) {
        slot.position += offset;
        level.SetSlot(slot.position, slot);
    }
    // These keep positions of their own, so without the same offset they would end up on other
    // cells.
    for (GeneratorSetup& setup : level.generatorSetups) setup.position += offset;
    for (auto& match : level.tutorialMatches) match.OffsetAllSlots(offset);
    level.burriedElements.MoveByOffset(offset);
    level.monsterElements.MoveByOffset(offset);
}

} // namespace

void GrowLevel(LevelDefinition& level, IntVector2 margin) {
    level.EnsureSizeAndInit();
    // The margin is added on both sides but moves the cells once: with margin.x = 1, 9 columns
    // become 11 and column 0 becomes column 1.
    Rebuild(level, {level.size.width + 2 * margin.x, level.size.height + 2 * margin.y}, margin);
}

void TrimLevel(LevelDefinition& level) {
    constexpr int least = 3;
    const auto [width, height] = level.size;
    level.EnsureSizeAndInit();
    IntVector2 min{width - 1, height - 1}, max;
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++) {
            if (level.GetSlot({x, y})->slotType == SlotType::Empty) continue;
            min = {std::min(min.x, x), std::min(min.y, y)};
            max = {std::max(max.x, x), std::max(max.y, y)};
        }
    // Playing cells from column 2 to 6 need 6 - 2 + 1 = 5 columns, and a single column still gets
    // 3.
    const int newWidth = std::max(max.x - min.x + 1, least), newHeight = std::max(max.y - min.y + 1, least);
    // With -min the first playing column and row become 0. If the size stays the same, nothing
    // moves.
    if (newWidth != width || newHeight != height) Rebuild(level, {newWidth, newHeight}, -min);
}

void ClearLevel(LevelDefinition& level) {
    level.slots.clear();
    level.burriedElements.elements.clear();
    level.tutorialMatches.clear();
    level.generatorSetups.clear();
    level.EnsureSizeAndInit();
}

void PopulateBoardRandom(LevelDefinition& level) {
    const RandomProvider random;
    PopulateBoard populate;
    populate.RandomPopulate(level,
                            {.availableColors = level.Colors(),
                             .maxPotentialMatches = Match3Settings::Instance().maxPotentialMatchesAtStart,
                             .randomProvider = &random});
    for (SlotDefinition& slot : level.slots) {
        // The colours are chosen on the board of `populate`, and only those for open cells are
        // copied back.
        const auto* chosen = populate.board.GetSlot(slot.position);
        if (slot.slotType == SlotType::Empty || slot.chipType != ChipType::RandomChip) continue;
        if (!chosen || !chosen->isGenerated) continue;
        slot.chipType = ChipType::Chip;
        slot.itemColor = chosen->itemColor;
    }
}

void GiveGeneratorsLists(LevelDefinition& level) {
    for (const SlotDefinition& slot : level.slots) {
        // Generators that have a list are passed over, so calling this again adds nothing.
        const auto isItsOwn = [&](const GeneratorSetup& setup) { return setup.position == slot.position; };
        const auto& setups = level.generatorSetups;
        if (slot.generatorSettings.isGeneratorOn && std::ranges::none_of(setups, isItsOwn))
            level.generatorSetups.push_back({.position = slot.position});
    }
}

LevelDB ForFile(const LevelDB& levels) {
    LevelDB written = levels;
    written._currentLevelName.clear();
    for (LevelDefinition& level : written.levels) {
        for (SlotDefinition& slot : level.slots) slot.position = {};
        // Drops the lists that GiveGeneratorsLists() added and that were left empty.
        std::erase_if(level.generatorSetups, [](const GeneratorSetup& setup) { return setup.chips.empty(); });
    }
    return written;
}

} // namespace ZVMatch3
