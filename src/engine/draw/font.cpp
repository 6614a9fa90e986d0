#include "engine/draw/font.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <ft2build.h>
#include <map>

#include "engine/app.h"
#include "engine/draw/atlas.h"
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

namespace engine {
namespace {

constexpr const char* FontFolder = "/usr/share/fonts";
constexpr const char* RoundLatin = "Quicksand-Bold.ttf";
constexpr const char* RoundKorean = "NanumSquareRoundB.ttf";
constexpr const char* RoundJapanese = "MTLmr3m.ttf";
constexpr const char* AnyLetter = "wqy-microhei.ttc";

struct Part {
    const char* file;
    char32_t first, last; // characters
    float scale;          // makes its small letters as high as the others'
    // Bold letters have a round stroke of their own colour around them, so wide on both sides together: that
    // makes them heavy, and rounds their corners. The more strokes a letter has, the less room there is.
    float boldness;
    bool isJapanese = false; // for that language alone: Chinese writes many of its characters in another way
};
// A character is from the first part that has it.
constexpr Part Parts[] = {
    {RoundKorean, '0', '9', 1, 0.07f}, // all of one width: clocks and counters stand still
    {RoundLatin, 0, 0x36f, 1.03f, 0.055f},
    {RoundLatin, 0x1e00, 0x21ff, 1.03f, 0.055f}, // Vietnamese, dashes and quotes
    {RoundKorean, 0x400, 0x4ff, 1, 0.075f},      // Cyrillic
    {RoundKorean, 0xac00, 0xd7a3, 1, 0.04f},     // Hangul
    {RoundJapanese, 0x3000, 0xffff, 1, 0.05f, true},
    {AnyLetter, 0x3040, 0x30ff, 1, 0.065f}, // Kana
    {AnyLetter, 0, 0x10ffff, 1, 0.045f},    // Han, and what the others lack
};
constexpr float BoldAdvance = 0.6f; // of the boldness

const Part& PartOf(uint32_t glyph) { return Parts[glyph >> 24]; }
uint32_t IndexOf(uint32_t glyph) { return glyph & 0xffffff; }

// The path of a font; empty if it is missing. For AnyLetter, from which the letters of missing fonts are
// taken, any other font serves.
std::string FindFont(const std::string& name) {
    namespace fs = std::filesystem;
    std::string other;
    std::error_code error;
    for (fs::recursive_directory_iterator at(FontFolder, error), end; !error && at != end;
         at.increment(error)) {
        const fs::path path = at->path();
        if (path.filename() == name) return path.string();
        if (name == AnyLetter && path.extension() == ".ttf" && (other.empty() || path.string() < other))
            other = path.string();
    }
    LogErrorOnce("The font is missing: {}{}", name, other.empty() ? "" : ", " + other + " serves");
    return other;
}

// With a clear pixel all around: the edges are then as soft as the rest.
Pixels PixelsOf(const FT_Bitmap& bitmap) {
    const int width = int(bitmap.width), height = int(bitmap.rows);
    Pixels pixels(width + 2, height + 2);
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++) {
            const uint8_t a = bitmap.buffer[(height - 1 - y) * bitmap.pitch + x];
            pixels.At(x + 1, y + 1) = {a, a, a, a};
        }
    return pixels;
}

} // namespace

Font::Font() {
    if (FT_Init_FreeType(&library) != 0) return;
    std::map<std::string, std::string> paths;
    for (const Part& part : Parts) {
        const auto [path, isNew] = paths.try_emplace(part.file);
        if (isNew) path->second = FindFont(part.file);
        FT_Face face = nullptr;
        if (!path->second.empty()) FT_New_Face(library, path->second.c_str(), 0, &face); // or stays null
        faces.push_back(face);
    }
    FT_Stroker_New(library, &stroker);
}

Font::~Font() {
    if (stroker) FT_Stroker_Done(stroker);
    for (FT_Face face : faces)
        if (face) FT_Done_Face(face);
    if (library) FT_Done_FreeType(library);
}

uint32_t Font::GlyphOf(char32_t character) const {
    for (uint32_t i = 0; i < faces.size(); i++) {
        if (!faces[i] || character < Parts[i].first || character > Parts[i].last) continue;
        if (Parts[i].isJapanese && !isJapanese) continue;
        if (uint32_t index = FT_Get_Char_Index(faces[i], character)) return i << 24 | index;
    }
    return 0;
}

float Font::Advance(uint32_t glyph, bool bold) {
    const auto [known, isNew] = advances.try_emplace(glyph, 0.6f);
    const Part& part = PartOf(glyph);
    FT_Face face = faces.empty() ? nullptr : faces[glyph >> 24];
    if (isNew && face && FT_Load_Glyph(face, IndexOf(glyph), FT_LOAD_NO_SCALE) == 0)
        known->second = part.scale * float(face->glyph->metrics.horiAdvance) / face->units_per_EM;
    return known->second + (bold ? BoldAdvance * part.boldness : 0);
}

Font::Strike& Font::At(float pixels, bool bold, float outline) {
    const int generation = App::Get().Own<Atlas>().generation;
    if (generation != atlasGeneration) {
        strikes.clear();
        atlasGeneration = generation;
    }
    // Growing text is drawn in steps of a fifth, not anew for each frame.
    constexpr float steps = 4;
    const int size =
        int(std::lround(std::exp2(std::ceil(std::log2(Clamp(pixels, 8, 256)) * steps - 0.1f) / steps)));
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
    const Part& part = PartOf(glyph);
    FT_Face face = faces.empty() ? nullptr : faces[glyph >> 24];
    if (!face) return {.corner = {0.05f, 0}, .size = {0.5f, CapitalHeight}};
    const auto em = float(strike.pixels);
    FT_Set_Char_Size(face, 0, std::lround(em * part.scale * 64), 72, 72); // 72 dots an inch: pixels
    if (FT_Load_Glyph(face, IndexOf(glyph), FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return {};
    const float around = strike.outline + (strike.bold ? part.boldness / 2 : 0);
    FT_Glyph drawn;
    if (FT_Get_Glyph(face->glyph, &drawn) != 0) return {};
    if (around > 0) {
        FT_Stroker_Set(stroker, std::lround(strike.pixels * around * 64), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&drawn, stroker, false, true);
    }
    Glyph made;
    if (FT_Glyph_To_Bitmap(&drawn, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        const auto* picture = reinterpret_cast<FT_BitmapGlyph>(drawn);
        if (picture->bitmap.width > 0 && picture->bitmap.rows > 0) {
            const Pixels pixels = PixelsOf(picture->bitmap);
            made = {App::Get().Own<Atlas>().Add(pixels),
                    Vec2(picture->left - 1, picture->top - pixels.height + 1) / em +
                        Vec2(strike.bold ? BoldAdvance * part.boldness / 2 : 0, 0),
                    Vec2(pixels.width, pixels.height) / em};
        }
    }
    FT_Done_Glyph(drawn);
    return made;
}

} // namespace engine
