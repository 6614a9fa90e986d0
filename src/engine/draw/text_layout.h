#pragma once

#include <string>
#include <string_view>

#include "engine/draw/draw_list.h"

namespace engine {

enum class TextAlign : uint8_t {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight
};

// Which share of the room that a text leaves lies left of it, and which above.
inline Vec2 RoomBefore(TextAlign align) { return Vec2(int(align) % 3, int(align) / 3) * 0.5f; }

// How a text looks. Lengths are in the units of the box that it is laid out in.
struct TextStyle {
    float size = 40; // from one line's foot to the next's, nearly
    TextAlign align = TextAlign::MiddleCenter;
    bool wrap = true;     // break lines at the width of the box
    bool bestFit = false; // the largest size from minSize to maxSize at which all fits into the box
    float minSize = 10, maxSize = 40;
    float lineSpacing = 1;
    bool tags = true; // <color=#rrggbb> or <color=#rrggbbaa> up to </color>
    bool bold = true;
    float outline = 0; // width around the letters, as a share of the size: 0.08 is a strong one
    Color outlineColor{0.15f, 0.1f, 0.2f, 1};
    Vec2 shadow{0}; // how far it falls, as a share of the size: {0, -0.06f}
    Color shadowColor{0, 0, 0, 0.5f};

    bool operator==(const TextStyle&) const = default;
};

// A text broken into lines and placed. Making one is what costs, so keep it until text, style or box change.
struct TextLayout {
    struct Letter {
        uint32_t glyph;
        Vec2 at;       // its origin on the line's foot
        Color32 color; // from a tag; else white
        bool tagged;
    };
    std::vector<Letter> letters; // what can be seen: no blanks
    Vec2 extent{0};              // width of the longest line, height of all
    float size = 0;              // the one that was used
    int lines = 0;
};

// Lays a UTF-8 text out in a box whose lower left corner is (box.x, box.y). A box of no width doesn't break
// lines; text that is too long runs over the box.
TextLayout LayOut(std::string_view text, const TextStyle& style, const Rect& box);
// The extent that the text would have, without limits or broken at `width`: preferred sizes.
Vec2 MeasureText(std::string_view text, const TextStyle& style, float width = 0);

// Pours the letters into the frame. `toWorld` takes the box's units into the world; a tag's colour replaces
// `color` but for its alpha. Outline and shadow fade with it.
void DrawText(DrawList& list, const TextLayout& text, const TextStyle& style, Color color,
              const Mat4& toWorld, Look look = {});

} // namespace engine
