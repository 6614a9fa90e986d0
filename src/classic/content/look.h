#pragma once

#include <string_view>

#include "engine/draw/pictures.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/template.h"

namespace classic {

// What lies over what on the classic board.
enum Order { GroundOrder = -100, LayerOrder = -50, PieceOrder = 0, BlockerOrder = 20, EffectOrder = 50 };

// A child that shows a picture of assets/pictures/classic, which are drawn in units of the board.
inline engine::Ref<engine::SpriteRenderer> AddLook(const engine::Builder& build, std::string_view picture,
                                                   int order) {
    auto look = build.Child("look").Add<engine::SpriteRenderer>();
    if (!picture.empty()) look->sprite = engine::GetSprite("classic/" + std::string(picture));
    look->sortingOrder = order;
    return look;
}

} // namespace classic
