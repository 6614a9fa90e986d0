#include "engine/draw/font.h"

#include "engine/app.h"
#include "engine/draw/atlas.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

namespace engine {
namespace {

constexpr const char* FontFolder = "/usr/share/fonts";
constexpr const char* FontFile = "wqy-microhei.ttc";
// Bold letters have a round stroke of their own colour around them, so wide on both sides together: that
// makes them heavy, and rounds their corners.
constexpr float Boldness = 0.065f;
// Han characters are a full em wide and have no room for thicker strokes.
constexpr float DenseBoldness = 0.025f;
constexpr float BoldAdvance = 0.6f * Boldness;

// The font itself, or else any other.
std::string FindFont() {
    namespace fs = std::filesystem;
    std::string other;
    std::error_code error;
    for (fs::recursive_directory_iterator at(FontFolder, error), end; !error && at != end;
         at.increment(error)) {
        fs::path path = at->path();
        if (path.filename() == FontFile) return path.string();
        if (path.extension() == ".ttf" && (other.empty() || path.string() < other)) other = path.string();
    }
    LogErrorOnce(std::string("The font is missing: ") + FontFile +
                 (other.empty() ? "" : ", " + other + " serves"));
    return other;
}

} // namespace

Font::Font() {
    std::string path = FindFont();
    if (FT_Init_FreeType(&library) != 0) return;
    if (path.empty() || FT_New_Face(library, path.c_str(), 0, &face) != 0) face = nullptr;
    if (face) FT_Stroker_New(library, &stroker);
}

Font::~Font() {
    if (stroker) FT_Stroker_Done(stroker);
    if (face) FT_Done_Face(face);
    if (library) FT_Done_FreeType(library);
}

uint32_t Font::GlyphOf(char32_t character) const { return face ? FT_Get_Char_Index(face, character) : 0; }

float Font::Advance(uint32_t glyph, bool bold) {
    auto [known, isNew] = advances.try_emplace(glyph, 0.6f);
    if (isNew && face && FT_Load_Glyph(face, glyph, FT_LOAD_NO_SCALE) == 0)
        known->second = static_cast<float>(face->glyph->metrics.horiAdvance) / face->units_per_EM;
    return known->second + (bold ? BoldAdvance : 0);
}

Font::Strike& Font::At(float pixels, bool bold, float outline) {
    int generation = App::Get().Own<Atlas>().generation;
    if (generation != atlasGeneration) {
        strikes.clear();
        atlasGeneration = generation;
    }
    // Growing text is drawn in steps of a fifth, not anew for each frame.
    constexpr float steps = 4;
    int size = static_cast<int>(
        std::lround(std::exp2(std::ceil(std::log2(Clamp(pixels, 8, 256)) * steps - 0.1f) / steps)));
    for (const auto& s : strikes)
        if (s->pixels == size && s->bold == bold && s->outline == outline) return *s;
    Strike& made = *strikes.emplace_back(std::make_unique<Strike>());
    made.font = this;
    made.pixels = size;
    made.bold = bold;
    made.outline = outline;
    return made;
}

const Font::Glyph& Font::Strike::Get(uint32_t glyph) {
    auto known = made.find(glyph);
    if (known == made.end()) known = made.emplace(glyph, font->Make(*this, glyph)).first;
    return known->second;
}

Font::Glyph Font::Make(const Strike& strike, uint32_t glyph) {
    if (!face) return {.corner = {0.05f, 0}, .size = {0.5f, CapitalHeight}};
    FT_Set_Pixel_Sizes(face, 0, strike.pixels);
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return {};
    float around = strike.outline;
    if (strike.bold) {
        bool isDense = face->glyph->linearHoriAdvance >= strike.pixels * 0xFA00; // in 1/65536 pixels
        around += (isDense ? DenseBoldness : Boldness) / 2;
    }
    FT_Glyph drawn;
    if (FT_Get_Glyph(face->glyph, &drawn) != 0) return {};
    if (around > 0) {
        FT_Stroker_Set(stroker, std::lround(strike.pixels * around * 64), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&drawn, stroker, false, true);
    }
    Glyph made;
    if (FT_Glyph_To_Bitmap(&drawn, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        auto* bitmap = reinterpret_cast<FT_BitmapGlyph>(drawn);
        int width = static_cast<int>(bitmap->bitmap.width), height = static_cast<int>(bitmap->bitmap.rows);
        // A clear pixel all around: the edges are then as soft as the rest.
        Pixels pixels(width + 2, height + 2);
        for (int y = 0; y < height; y++) {
            for (int x = 0; x < width; x++) {
                uint8_t a = bitmap->bitmap.buffer[(height - 1 - y) * bitmap->bitmap.pitch + x];
                pixels.At(x + 1, y + 1) = {a, a, a, a};
            }
        }
        auto em = static_cast<float>(strike.pixels);
        if (width > 0 && height > 0) {
            made = {App::Get().Own<Atlas>().Add(pixels),
                    Vec2(bitmap->left - 1, bitmap->top - height - 1) / em +
                        Vec2(strike.bold ? BoldAdvance / 2 : 0, 0),
                    Vec2(pixels.width, pixels.height) / em};
        }
    }
    FT_Done_Glyph(drawn);
    return made;
}

} // namespace engine
