#pragma once

#include "classic/pieces/chip.h"

// The special pieces that runs make.
namespace classic {

// Clears 13 cells around it.
class SimpleBomb : public Chip {
public:
    SimpleBomb();
    void ShowCreateEffect() override;
    void PlayIdleAnimation(IdleAnimationType type, std::shared_ptr<AnimationProperty> property) override;
    // Where a candy rolls that is hit at this distance from a bomb.
    static Side FindRollingDirection(int dx, int dy);
    // Also where a candy ends that was mixed with one.
    static void ClearAround(int x, int y, int color, bool isPaintedJelly);

protected:
    engine::Routine DestroyChipFunction() override;
};

// Clear a row or a column, cell by cell.
class LineBomb : public Chip {
public:
    explicit LineBomb(ChipType type);
    void ShowCreateEffect() override;
    void PlayIdleAnimation(IdleAnimationType type, std::shared_ptr<AnimationProperty> property) override;

protected:
    engine::Routine DestroyChipFunction() override;
};
struct ColorHBomb : LineBomb {
    ColorHBomb() : LineBomb(ChipType::HBomb) {}
};
struct ColorVBomb : LineBomb {
    ColorVBomb() : LineBomb(ChipType::VBomb) {}
};

// Clears all pieces of a colour.
class RainbowBomb : public Chip {
public:
    RainbowBomb();
    void ShowCreateEffect() override;
    void PlayIdleAnimation(IdleAnimationType type, std::shared_ptr<AnimationProperty> property) override;

protected:
    void Crushed(int fromCrushId, Side crushDir) override;
};

// Rolls as far as it can, and crushes what it rolls over.
class CandyChip : public Chip {
public:
    CandyChip();
    void CrushCandyChip();
    void ShowCreateEffect() override;
    void PlayIdleAnimation(IdleAnimationType type, std::shared_ptr<AnimationProperty> property) override;

protected:
    void Crushed(int fromCrushId, Side crushDir) override;
};

} // namespace classic
