#pragma once

#include <functional>

#include "engine/draw/render_texture.h"

namespace game {

// Carries a blurred picture of the home into the next scene, where it lies behind the board.
//
//     DecorBlurImageManager::PrepareBgTexture();                      // before the home goes
//     quad->texture = DecorBlurImageManager::ApplyBlur();             // once the board is there
class DecorBlurImageManager {
public:
    // The home sets it while it lives: what must not be on the picture goes.
    static std::function<void()>& IconHider();

    // Takes the picture: what the main camera sees now.
    static void PrepareBgTexture();
    // In a quarter of the screen's width and height; null before one was taken.
    static engine::RenderTexturePtr GetSourceTexture();
    // The blurred one, which stays the same texture; null as above.
    static engine::TexturePtr ApplyBlur(const engine::Material& blur = engine::Material("Blur"));
};

} // namespace game
