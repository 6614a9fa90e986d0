#pragma once

#include "match3/board/pieces/moving_piece.h"

namespace ZVMatch3 {

// Falls on behalf of something in its cell that cannot fall by itself, for as long as that needs it.
class MovingElement final : public MovingPiece {
public:
    static constexpr ComponentKind Kind = ComponentKind::MovingElement;
    MovingElement()
        : MovingPiece(Kind, 10,
                      {.isPreventingOtherChipsToFallIntoSlot = true,
                       .isMovedByGravity = true,
                       .isMovingWithConveyor = true}) {}

    void OnUpdate(float deltaTime) override;
};

} // namespace ZVMatch3
