/*
 * Builds the common frame of a piece: a root with a TransformBehaviour, and a body below it that
 * takes the offsets, the scale and the children.
 */
#include "match3/view/piece_recipe.h"

#include "engine/draw/pictures.h"

namespace ZVMatch3 {

PieceRecipe::PieceRecipe(engine::Builder& build, std::string name, int sortingOrder)
    : view(build.Child(std::move(name))), body(view.Child("body")), transform(view.Add<TransformBehaviour>()),
      order(sortingOrder) {
    transform->offsetTransform = transform->scalerTransform = transform->childrenContainer = &body.Object();
    transform->destroyWhenRemovedFromGame = true;
}

engine::Builder PieceRecipe::Picture(const engine::Builder& under, std::string_view picture) {
    // The child is named after the last part of the path: "a/b" gives "b". Without a slash, npos +
    // 1 wraps to 0 and the whole name is kept.
    engine::Builder made = under.Child(std::string(picture.substr(picture.rfind('/') + 1)));
    auto sprite = made.Add<engine::SpriteRenderer>();
    sprite->sprite = engine::GetSprite(picture);
    sprite->sortingOrder = order;
    transform->spriteRenderers.push_back(sprite);
    return made;
}

} // namespace ZVMatch3
