#pragma once

#include "classic/pieces/chip.h"

namespace classic {

// An opened number chocolate: it matches by its colour, and opens the next number as it goes.
class NumberChocolateChip : public Chip {
public:
    int colorID = 4, inOrder = 1;

    NumberChocolateChip() { chipType = ChipType::NumberChocolate; }
    void Initialize(int color, int order);

protected:
    engine::Routine DestroyChipFunction() override;
};

} // namespace classic
