#pragma once

#include <algorithm>
#include <fmt/format.h>

#include "classic/blockers/block_interface.h"
#include "classic/board/board_manager.h"
#include "classic/pieces/chip.h"
#include "core/sound/sound_sfx.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/pools.h"

namespace classic {

// On a board that rests cells stand in rows, pieces lie in them, only free ones let others in, and pieces and
// what blocks a cell can be seen: the cells where it isn't so.
inline std::string CellsAmiss(const BoardManager& board) {
    const auto isSeen = [](const engine::SceneObject& thing) {
        return std::ranges::any_of(thing.AllInChildren<engine::SpriteRenderer>(),
                                   [](const auto& look) { return look->IsEnabled() && look->sprite; });
    };
    const auto isAt = [&](const engine::SceneObject& thing, const Slot& cell) {
        return glm::distance(thing.Position(), board.GetSlotPosition(cell.x, cell.y)) < 1;
    };
    std::string cells;
    for (const auto& [key, slot] : board.slots) {
        const auto chip = slot->GetChip();
        const auto block = slot->block;
        const bool isHeld = block && IsBlockTypeIncludingChip(block->blockType);
        bool isFine = isAt(*slot->object, *slot) && slot->gravity == !block &&
                      slot->slotGravity->IsEnabled() == !isHeld && !slot->IsPausingGravity();
        if (chip)
            isFine &=
                isAt(*chip->object, *slot) && isSeen(*chip->object) && chip->canMove && !chip->destroying;
        if (block) isFine &= isSeen(*block->object) || !slot->canBeCrush;
        if (!isFine) cells += fmt::format("{}, {}; ", slot->x, slot->y);
    }
    auto pieces = board.slotGroup->AllInChildren<Chip>();
    // What was brought down has left its cell, and goes a second later.
    std::erase_if(pieces,
                  [](const auto& chip) { return chip->chipType == ChipType::BringDown && chip->destroying; });
    if (pieces.size() != board.Chips().size()) cells += "pieces without a cell";
    return cells;
}

// Something still moves or sounds on and on, as it mustn't once a board has gone.
inline bool IsAnythingLeft() {
    for (const char* pool : {"GameEffect", "Blocks", "GamePlaying"})
        if (std::ranges::any_of(engine::ObjectPool::Named(pool)->object->Children(),
                                [](const auto* effect) { return effect->IsActive(); }))
            return true;
    return std::ranges::any_of(game::SoundManager::Instance()->object->AllInChildren<engine::SoundSource>(),
                               [](const auto& sound) { return sound->loops && sound->IsPlaying(); });
}

} // namespace classic
