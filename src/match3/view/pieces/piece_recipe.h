#pragma once

#include <string>
#include <string_view>

#include "engine/draw/pictures.h"
#include "engine/template.h"
#include "match3/view/ground/board_order.h"
#include "match3/view/pieces/transform_behaviour.h"

namespace ZVMatch3 {

// A child that shows a picture.
template <class Renderer = engine::SpriteRenderer>
engine::Ref<Renderer> AddPicture(const engine::Builder& under, std::string_view picture, int sortingOrder) {
    auto sprite = under.Child(std::string(picture.substr(picture.rfind('/') + 1))).Add<Renderer>();
    sprite->sprite = engine::GetSprite(picture);
    sprite->sortingOrder = sortingOrder;
    return sprite;
}

// Builds the view of a thing on the board: the root, which the board moves, and the body, which is scaled and
// nudged. What is drawn here is listed in its TransformBehaviour.
//
//     PieceRecipe box(build, "box", BoardOrder::Obstacle);
//     box.Picture("obstacles/box_0");
//     return box.transform;
class PieceRecipe {
public:
    PieceRecipe(engine::Builder& build, std::string name, int sortingOrder);

    engine::Builder view, body;
    engine::Ref<TransformBehaviour> transform;

    // What falls: stiff, with a shadow.
    engine::Ref<SquareClothRenderer> Solid(std::string_view picture);
    // A child of the body, or of a part of it. Later ones stand before earlier ones.
    engine::Builder Picture(std::string_view picture) { return Picture(body, picture); }
    engine::Builder Picture(const engine::Builder& under, std::string_view picture);

private:
    int order;
};

} // namespace ZVMatch3
