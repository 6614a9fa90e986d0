#pragma once

#include <concepts>

#include "core/scenes/component_pool.h"
#include "core/scenes/zv_util_ui.h"
#include "engine/draw/pictures.h"

namespace ZVMatch3 {

// Where the middle of a thing stands in a centred row of `count`, each `width` wide, with `padding` between.
inline float PlaceInRow(int index, int count, float width, float padding) {
    const auto i = float(index), n = float(count);
    return width / 2 + (width + padding) * i - (width * n + padding * (n - 1)) / 2;
}

// Fills such a row anew. Each thing is in its place when `init` gets it, with its number.
template <class T>
void FillRow(ComponentPool<T>& pool, int count, float padding, const std::invocable<T&, int> auto& init) {
    const float width = pool.TemplateSize().x;
    pool.Clear();
    for (int i = 0; i < count; i++) {
        const auto thing = pool.Next();
        thing->object->SetLocalPosition({PlaceInRow(i, count, width, padding), 0, 0});
        init(*thing, i);
    }
    pool.HideNotUsed();
}

// In a row of looks the tile of the chosen one stands out.
template <class T>
void ShowChosenLook(const ComponentPool<T>& looks, int chosen) {
    for (const auto& look : looks.usedObjects)
        game::ZVUtil::SetSprite(
            look->background,
            engine::GetSprite(look->variationIndex == chosen ? "home/look_tile_chosen" : "home/look_tile"));
}

} // namespace ZVMatch3
