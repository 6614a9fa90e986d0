#pragma once

#include <string_view>

#include "engine/template.h"
#include "match3/view/ground/border_tilemap.h"
#include "match3/view/ground/tiles_border_renderer.h"

// Children that draw a part of the board's floor.

namespace ZVMatch3 {

// A material that shows a picture from 0 to 1, and again beyond that.
engine::MaterialPtr PictureMaterial(std::string_view picture);

engine::Ref<TilesBorderRenderer> AddFill(const engine::Builder& under, std::string_view picture, int order);

struct BorderLook {
    std::string_view picture;
    int order = 0;
    float size = 0.25f, offset = 0;
};
engine::Ref<TilesBorderRenderer> AddBorder(const engine::Builder& under, const BorderLook& look);

// A fill and a border that lies upon it, in the cells: carpets and baskets.
struct FramedArea {
    engine::Ref<TilesBorderRenderer> fill, border;
};
FramedArea AddFramedArea(const engine::Builder& under, std::string_view fillPicture,
                         std::string_view borderPicture, int order);

engine::Ref<BorderTilemapRenderer> AddArea(const engine::Builder& under, std::string_view picture, int order);

} // namespace ZVMatch3
