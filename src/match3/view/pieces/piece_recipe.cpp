/*
 * Builds a root with a body beneath it and enters each picture in the lists of the root's
 * TransformBehaviour, through which the whole view can be handled.
 */
#include "match3/view/pieces/piece_recipe.h"

namespace ZVMatch3 {

PieceRecipe::PieceRecipe(engine::Builder& build, std::string name, int sortingOrder)
    : view(build.Child(std::move(name))), body(view.Child("body")), transform(view.Add<TransformBehaviour>()),
      order(sortingOrder) {
    transform->offsetTransform = transform->scalerTransform = transform->childrenContainer = &body.Object();
    transform->destroyWhenRemovedFromGame = true;
}

engine::Ref<SquareClothRenderer> PieceRecipe::Solid(std::string_view picture) {
    auto solid = AddPicture<SquareClothRenderer>(body, picture, order);
    // A sheet of a single cell, as large as the picture in units: 200 pixels at 100 per unit make
    // 2.
    solid->cloth.Init(1, 1, solid->sprite->size / solid->sprite->pixelsPerUnit, 0, 0, engine::Vec3(0));
    transform->clothRenderers.push_back(solid);
    return solid;
}

engine::Builder PieceRecipe::Picture(const engine::Builder& under, std::string_view picture) {
    const auto sprite = AddPicture<PieceSprite>(under, picture, order);
    transform->spriteRenderers.push_back(sprite);
    // Returned so that further pictures can be hung under this one.
    return engine::Builder(*sprite->object);
}

} // namespace ZVMatch3
