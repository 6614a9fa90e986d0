#pragma once

#include <vector>

#include "core/player/item_color.h"

namespace ZVMatch3 {

// Counts colours. On a tie the one counted first wins; Red when there is none.
class MaximumColorHelper {
public:
    void Clear() { colorList.clear(); }

    void AddColor(ItemColor color) {
        for (Color& each : colorList)
            if (each.color == color) {
                each.count++;
                return;
            }
        colorList.push_back({color, 1});
    }

    ItemColor MaxColor() const {
        Color best;
        for (const Color& each : colorList)
            if (each.count > best.count) best = each;
        return best.color;
    }

private:
    struct Color {
        ItemColor color = ItemColor::Red;
        int count = 0;
    };
    std::vector<Color> colorList;
};

} // namespace ZVMatch3
