#pragma once

#include <array>

#include "core/item_color.h"
#include "engine/math.h"

namespace ZVMatch3 {

// The colours in which pieces are drawn, for whatever goes with them: sparks, feathers, monsters.
struct PieceColor {
    ItemColor itemColor;
    engine::Color light, base;
};
const std::array<PieceColor, 10>& PieceColors();
const PieceColor& ColorOf(ItemColor itemColor); // white for one that no piece has

} // namespace ZVMatch3
