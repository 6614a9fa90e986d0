#pragma once

#include <array>
#include <string_view>

#include "core/player/item_color.h"
#include "engine/math.h"

namespace ZVMatch3 {

// The colours in which pieces are drawn, for whatever goes with them: sparks, feathers, monsters.
struct PieceColor {
    ItemColor itemColor;
    engine::Color light, base;
};
const std::array<PieceColor, 10>& PieceColors();

// A colour written as "#f2453f"; white if it is none.
engine::Color ColorFromHex(std::string_view hex);

} // namespace ZVMatch3
