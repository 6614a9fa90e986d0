#pragma once

#include "match3/board/cells/slot_component.h"

namespace ZVMatch3 {

// A wall on one side of a cell. It stays for ever.
class WallBlocker final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::WallBlocker;

    explicit WallBlocker(IntVector2 blockDirection);

    const IntVector2 blockDirection;
};

} // namespace ZVMatch3
