#pragma once

namespace ZVMatch3 {

// Where the middle of a thing stands in a centred row of `count`, each `width` wide, with `padding` between.
inline float PlaceInRow(int index, int count, float width, float padding) {
    const auto i = float(index), n = float(count);
    return width / 2 + (width + padding) * i - (width * n + padding * (n - 1)) / 2;
}

} // namespace ZVMatch3
