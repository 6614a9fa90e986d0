#pragma once

#include <string>

#include "engine/draw/texture.h"

namespace engine {

// What a nine-slice keeps unstretched at each side, in pixels of the picture.
struct Border {
    float left = 0, bottom = 0, right = 0, top = 0;
    constexpr bool operator==(const Border&) const = default;
};

using Polygon = std::vector<Vec2>;

// Counts the edges to the right of the point.
inline bool IsInside(const Polygon& polygon, Vec2 p) {
    bool isInside = false;
    for (size_t i = 0, j = polygon.size() - 1; i < polygon.size(); j = i++) {
        const Vec2 a = polygon[i], b = polygon[j];
        if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (b.x - a.x) * (p.y - a.y) / (b.y - a.y))
            isInside = !isInside;
    }
    return isInside;
}

// A picture that can be shown: by sprite renderers, UI images, particles. Sprites of picture files come from
// GetSprite() and live as long as the App. Texture coordinates inside a sprite run from 0 to 1, wherever it
// lies in an atlas: DrawList::Find() says where that is in the frame.
struct Sprite {
    std::string name;
    Vec2 size{0};           // in pixels of the reference picture, whatever the screen's real size
    Vec2 pivot{0.5f, 0.5f}; // the point at the object's place, as a share of the size from the lower left
    Border border;
    float pixelsPerUnit = 100;
    TexturePtr texture; // only if made of a texture; a picture file's is asked for by TextureOf()
    int picture = -1;   // or its file, as pictures.cpp counts them

    // The rectangle that it covers around its pivot, in world units.
    Rect Bounds() const {
        const Vec2 s = size / pixelsPerUnit;
        return {-pivot.x * s.x, -pivot.y * s.y, s.x, s.y};
    }
};

} // namespace engine
