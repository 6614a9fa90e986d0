#pragma once

#include <string>
#include <string_view>

#include "classic/levels/content_assistant.h"
#include "engine/draw/pictures.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/template.h"

namespace classic {

// What lies over what on the classic board.
enum Order {
    BackdropOrder = -1000,
    GroundOrder = -100,
    LayerOrder = -50,
    PieceOrder = 0,
    BlockerOrder = 20,
    HudOrder = 40,
    EffectOrder = 50 // flies over the panels too
};

// Of all that an object shows: whether it is seen everywhere, or only inside the board.
inline void SetMasking(engine::Ref<engine::SceneObject> object, engine::Masking masking) {
    for (auto& part : object->AllInChildren<engine::Renderer>(true)) part->masking = masking;
}

// A child that shows a picture of assets/pictures/classic, which are drawn in units of the board. Idle
// motions move and scale it.
inline engine::Ref<engine::SpriteRenderer> AddLook(const engine::Builder& build, std::string_view picture,
                                                   int order) {
    auto look = build.Child("look").Add<engine::SpriteRenderer>();
    if (!picture.empty()) look->sprite = engine::GetSprite("classic/" + std::string(picture));
    look->sortingOrder = order;
    return look;
}

// The same with one of the game's other pictures, so wide. It lies below that child, which keeps its scale.
inline void AddPicture(const engine::Builder& build, std::string_view picture, float width, int order) {
    const auto look = build.Child("look").Child("picture").Add<engine::SpriteRenderer>();
    look->sprite = engine::GetSprite(picture);
    look->object->SetLocalScale(engine::Vec3(width * look->sprite->pixelsPerUnit / look->sprite->size.x));
    look->sortingOrder = order;
}

// A bomb with a piece of that colour in it, 'r' to 'p'. A gem skin puts its own piece there.
inline engine::Ref<engine::SpriteRenderer> AddBomb(const engine::Builder& build, char color, int order) {
    const auto items = game::ContentAssistant::main();
    const std::string jewel = items ? items->jewels[SmallColorLetters.find(color)] : "";
    auto bomb = AddLook(build, jewel.empty() ? std::string("bomb_") + color : "bomb", order);
    if (!jewel.empty()) AddPicture(engine::Builder(*bomb->object), jewel, 46, order);
    return bomb;
}

} // namespace classic
