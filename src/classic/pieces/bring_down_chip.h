#pragma once

#include "classic/pieces/chip.h"

namespace classic {

// What no crush destroys: it has to come down to a goal cell, where it is collected.
class CollectedPiece : public Chip {
public:
    CollectedPiece() { destroyable = false; }
    void Update() override;

protected:
    virtual engine::Routine Collect() = 0;
};

class BringDownChip : public CollectedPiece {
public:
    enum class BringDownSpriteType { Hat = 0, Bag = 1, Shoes = 2 };
    BringDownSpriteType spriteType = BringDownSpriteType::Hat;

    BringDownChip() { chipType = ChipType::BringDown; }

protected:
    engine::Routine Collect() override;
};

class OreoCracker : public CollectedPiece {
public:
    OreoCracker() { chipType = ChipType::OreoCracker; }

protected:
    engine::Routine Collect() override;
};

} // namespace classic
