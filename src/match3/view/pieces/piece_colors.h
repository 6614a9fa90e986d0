#pragma once

#include <array>
#include <string>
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

// The picture of a plain piece: "pieces/red".
std::string PlainPiece(ItemColor color);

// What numbers on the board and beside it are written in, or outlined with.
constexpr engine::Color Ink{0.17f, 0.14f, 0.28f, 1};

// A colour written as "#f2453f"; white if it is none.
engine::Color ColorFromHex(std::string_view hex);

} // namespace ZVMatch3
