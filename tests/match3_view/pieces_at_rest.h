#pragma once

#include <fmt/format.h>
#include <glm/geometric.hpp>

#include "match3/board/cells/slot.h"
#include "match3/board/game/match3_game.h"
#include "match3/view/pieces/transform_behaviour.h"

namespace ZVMatch3 {

// When the board rests, each piece stands in its cell, whole, opaque and in its own light: the cells where
// one doesn't.
inline std::string CellsAmiss(const Match3Game& game) {
    std::string cells;
    if (!game.IsBoardFullySettled() || game.IsConveyorMoving() || game.IsInputActive()) return cells;
    for (const Slot* slot : game.board.slots) {
        const Chip* chip = slot ? slot->GetSlotComponent<Chip>() : nullptr;
        const auto* view = chip ? dynamic_cast<const TransformBehaviour*>(chip->View()) : nullptr;
        if (!view) continue;
        const float away = glm::distance(view->LocalPosition(), slot->LocalPositionOfCenter());
        bool isFine = view->object->IsActive() && away < 0.01f && view->LocalScale() == engine::Vec3(1);
        for (const auto& picture : view->clothRenderers)
            isFine &= picture->color == engine::White && !picture->material;
        if (!isFine) cells += fmt::format("{}, {}; ", slot->position.x, slot->position.y);
    }
    return cells;
}

} // namespace ZVMatch3
