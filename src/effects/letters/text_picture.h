#pragma once

#include <string>

#include "engine/draw/text_layout.h"
#include "engine/draw/texture.h"

namespace game {

struct TextPictureSettings {
    engine::Vec2 size{10, 2}; // units; the text is as large as fits
    float pixelsPerUnit = 100;
    engine::TextStyle style;
    engine::Color color;
};

// A text as a texture, for whatever bends or blends it.
engine::TexturePtr TextPicture(const std::string& text, const TextPictureSettings& settings);

} // namespace game
