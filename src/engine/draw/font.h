#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "engine/draw/draw_list.h"

struct FT_FaceRec_;
struct FT_LibraryRec_;
struct FT_StrokerRec_;

namespace engine {

// The one font of the game, which has the letters of all its languages, put together from several files.
// Lengths are shares of the text's size.
class Font {
public:
    static constexpr float LineHeight = 1.2f;
    static constexpr float CapitalHeight = 0.72f;

    Font(); // found where the system keeps its fonts
    ~Font();
    Font(const Font&) = delete;

    // Characters that Chinese writes in another way have their Japanese forms, in texts laid out from now on.
    bool isJapanese = false;
    uint32_t GlyphOf(char32_t character) const; // its highest byte: the part that it is from
    float Advance(uint32_t glyph, bool bold);

    // A letter in the atlas: its lower left corner from the origin on the line's foot.
    struct Glyph {
        Region region;
        Vec2 corner{0}, size{0};
    };
    // All letters of one look and size in pixels; made one by one when first drawn.
    class Strike {
    public:
        const Glyph& Get(uint32_t glyph);

    private:
        friend class Font;
        Font* font;
        int pixels;
        bool bold;
        float outline;
        std::unordered_map<uint32_t, Glyph> made;
    };
    // Valid until the next call. An outline of more than 0 gives the letter with so much around it.
    Strike& At(float pixels, bool bold, float outline);

private:
    Glyph Make(const Strike& strike, uint32_t glyph);

    FT_LibraryRec_* library = nullptr;
    std::vector<FT_FaceRec_*> faces; // of each part; none: its letters come from a later one, or are boxes
    FT_StrokerRec_* stroker = nullptr;
    std::unordered_map<uint32_t, float> advances;
    std::vector<std::unique_ptr<Strike>> strikes;
    int atlasGeneration = 0;
};

} // namespace engine
