#pragma once

#include <optional>

#include "classic/levels/board_position.h"
#include "classic/play/solution.h"
#include "engine/component.h"

namespace classic {

class Chip;
class Slot;

// Holds the piece of a cell. The piece then travels here by itself.
class SlotForChip : public engine::Component {
public:
    engine::Ref<Slot> slot;
    engine::Ref<Chip> chip;

    void Created() override;
    // Takes a piece from wherever it was; the board's record follows. None does nothing: see Slot::SetChip.
    void SetChip(engine::Ref<Chip> piece);
    engine::Ref<Chip> GetChip() const { return chip; }
    engine::Ref<Slot> operator[](Side side) const;
    // The runs that its piece completes, if any; with their ground for a computer player.
    std::optional<Solution> MatchAnaliz(bool cpuAI = false) const;
};

} // namespace classic
