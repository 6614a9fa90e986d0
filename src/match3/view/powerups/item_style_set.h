#pragma once

#include <vector>

#include "core/scenes/zv_util_ui.h"

namespace ZVMatch3 {

// Gives each of its pictures a colour: one look of an item that may be owned or not.
struct ItemStyleSet {
    struct ItemStyle {
        engine::Ref<engine::ui::Image> image;
        engine::Color color = engine::White;
    };
    std::vector<ItemStyle> styleChanges;

    void Apply() const {
        for (const ItemStyle& change : styleChanges) game::ZVUtil::SetColor(change.image, change.color);
    }
};

} // namespace ZVMatch3
