#include "engine/draw/text_layout.h"

#include <algorithm>
#include <charconv>
#include <glm/geometric.hpp>

#include "engine/app.h"
#include "engine/draw/font.h"

namespace engine {
namespace {

Font& TheFont() { return App::Get().Own<Font>(); }

// One character of the text, with the width it takes as a share of the size.
struct Character {
    char32_t code;
    uint32_t glyph = 0;
    float advance = 0;
    Color32 color;
    bool tagged = false;
};

// The next character; a broken sequence gives the sign for one.
char32_t Decode(std::string_view text, size_t& at) {
    const auto byte = static_cast<unsigned char>(text[at++]);
    if (byte < 0x80) return byte;
    int more = byte >= 0xf0 ? 3 : byte >= 0xe0 ? 2 : byte >= 0xc2 ? 1 : 0;
    char32_t code = byte & (0x3f >> more);
    if (more == 0 || byte > 0xf4) return 0xfffd;
    for (; more > 0; more--) {
        if (at == text.size() || (static_cast<unsigned char>(text[at]) & 0xc0) != 0x80) return 0xfffd;
        code = code << 6 | (static_cast<unsigned char>(text[at++]) & 0x3f);
    }
    return code;
}

// Takes "<color=#rrggbb>" or "</color>" off the front. Anything else is text.
bool ReadTag(std::string_view& rest, std::vector<Color32>& colors) {
    constexpr std::string_view open = "<color=#", close = "</color>";
    if (rest.starts_with(close)) {
        if (!colors.empty()) colors.pop_back();
        rest.remove_prefix(close.size());
        return true;
    }
    if (!rest.starts_with(open)) return false;
    const size_t end = rest.find('>');
    if (end == std::string_view::npos) return false;
    const std::string_view digits = rest.substr(open.size(), end - open.size());
    uint32_t value = 0;
    const auto [last, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    if (error != std::errc() || last != digits.data() + digits.size()) return false;
    if (digits.size() == 6)
        value = value << 8 | 0xff;
    else if (digits.size() != 8)
        return false;
    colors.push_back({uint8_t(value >> 24), uint8_t(value >> 16), uint8_t(value >> 8), uint8_t(value)});
    rest.remove_prefix(end + 1);
    return true;
}

std::vector<Character> Read(std::string_view text, const TextStyle& style) {
    std::vector<Character> characters;
    characters.reserve(text.size());
    std::vector<Color32> colors;
    while (!text.empty()) {
        if (style.tags && text[0] == '<' && ReadTag(text, colors)) continue;
        size_t length = 0;
        Character c{.code = Decode(text, length)};
        text.remove_prefix(length);
        if (c.code == '\r') continue;
        if (c.code != '\n') {
            c.glyph = TheFont().GlyphOf(c.code == 0xa0 || c.code == 0x202f ? ' ' : c.code);
            c.advance = TheFont().Advance(c.glyph, style.bold);
        }
        c.tagged = !colors.empty();
        if (c.tagged) c.color = colors.back();
        characters.push_back(c);
    }
    return characters;
}

bool IsBlank(char32_t c) { return c == ' ' || c == '\t' || c == 0x3000 || c == 0xa0 || c == 0x202f; }

// Chinese and Japanese are written without blanks: a line may end after nearly every character.
bool IsIdeograph(char32_t c) {
    return (c >= 0x2e80 && c < 0xac00) || (c >= 0xf900 && c < 0xfb00) || c >= 0xff00;
}

bool IsHiragana(char32_t c) { return c >= 0x3041 && c < 0x30a0; }
bool IsKatakana(char32_t c) { return c >= 0x30a0 && c < 0x3100; }

bool IsOneOf(std::u32string_view signs, char32_t c) { return signs.find(c) != signs.npos; }

// Marks that stay with what stands before them.
constexpr std::u32string_view Closing = U"、。，．：；？！）」』】》〉”’…・,.:;?!)%";
// Signs that sound together with what stands before them.
constexpr std::u32string_view Following = U"ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々";

bool MayBreakBetween(char32_t a, char32_t b) {
    constexpr std::u32string_view neverLast = U"（「『【《〈“‘(";
    if (a == ' ' || a == 0x3000 || a == '\t') return !IsBlank(b);
    if (a == '-') return b > '9';
    if (IsOneOf(Closing, b) || IsOneOf(Following, b) || IsOneOf(neverLast, a)) return false;
    if (IsKatakana(a) && IsKatakana(b)) return false; // a word from abroad
    return IsIdeograph(a) || IsIdeograph(b);
}

// Whether a phrase ends there too, as far as writing without blanks tells: behind a mark, behind the Japanese
// particle を, and where Hiragana, which end most words, meet what begins the next.
bool PhraseEndsBetween(char32_t a, char32_t b) {
    if (IsBlank(a) || a == '-' || a == U'を' || IsOneOf(Closing, a)) return true;
    return IsHiragana(a) && !IsHiragana(b) && a != U'お' && a != U'ご'; // which honour what follows
}

struct Line {
    size_t first, end; // without the blanks at its end
    float width;
};
struct Lines {
    std::vector<Line> all;
    float width = 0;
    bool hasLongWord = false; // longer than a line
};

// Lengths are shares of the size, `limit` too; no limit: lines end only where the text says so.
Lines Break(const std::vector<Character>& text, float limit, bool keepsPhrases = false) {
    Lines lines;
    size_t first = 0;
    const auto close = [&](size_t end) {
        while (end > first && IsBlank(text[end - 1].code)) end--;
        float width = 0;
        for (size_t i = first; i < end; i++) width += text[i].advance;
        lines.all.push_back({first, end, width});
        lines.width = std::max(lines.width, width);
    };
    float width = 0;   // since `first`
    size_t chance = 0; // where the line may end; `first`: nowhere yet
    for (size_t i = 0; i < text.size(); i++) {
        if (text[i].code == '\n') {
            close(i);
            first = chance = i + 1;
            width = 0;
            continue;
        }
        if (i > first && MayBreakBetween(text[i - 1].code, text[i].code) &&
            (!keepsPhrases || PhraseEndsBetween(text[i - 1].code, text[i].code)))
            chance = i;
        width += text[i].advance;
        if (limit <= 0 || width <= limit + 1e-4f || IsBlank(text[i].code)) continue;
        if (chance == first) {
            lines.hasLongWord = true;
            continue;
        }
        close(chance);
        first = chance;
        width = 0;
        for (size_t k = first; k <= i; k++) width += text[k].advance;
    }
    close(text.size());
    return lines;
}

float HeightOf(size_t lines, const TextStyle& style) {
    return Font::LineHeight * (1 + float(lines - 1) * style.lineSpacing);
}

// No more lines than needed, broken where it reads best: between phrases, for which there may be as many as
// `most`. They are as even as can be if they are centred, or if a single word would stand alone on the last.
Lines BreakWell(const std::vector<Character>& text, float limit, size_t most, bool areCentred) {
    Lines best = Break(text, limit);
    if (limit <= 0 || best.all.size() < 2 || best.hasLongWord) return best;
    Lines phrases = Break(text, limit, true);
    const bool keepsPhrases = !phrases.hasLongWord && phrases.all.size() <= std::max(most, best.all.size());
    if (keepsPhrases) best = std::move(phrases);
    if (!areCentred && best.all.back().width > best.width / 4) return best;
    float low = best.width / 2, high = best.width;
    for (int i = 0; i < 7; i++) {
        const float middle = (low + high) / 2;
        Lines narrower = Break(text, middle, keepsPhrases);
        if (narrower.hasLongWord || narrower.all.size() > best.all.size()) {
            low = middle;
        } else {
            high = middle;
            best = std::move(narrower);
        }
    }
    return best;
}

float LimitAt(float size, const TextStyle& style, const Rect& box) {
    return style.wrap && size > 0 ? box.width / size : 0;
}

// The largest at which all fits into the box, but rather a little smaller than with phrases broken in two.
float FittingSize(const std::vector<Character>& text, const TextStyle& style, const Rect& box) {
    const auto fits = [&](float size, bool keepsPhrases = false) {
        const Lines lines = Break(text, LimitAt(size, style, box), keepsPhrases);
        return !lines.hasLongWord && lines.width * size <= box.width * 1.0001f &&
               HeightOf(lines.all.size(), style) * size <= box.height * 1.0001f;
    };
    float low = style.minSize, high = style.maxSize;
    if (fits(high)) {
        low = high;
    } else {
        for (int i = 0; i < 8; i++) {
            const float middle = (low + high) / 2;
            (fits(middle) ? low : high) = middle;
        }
    }
    for (float size = low; size >= std::max(style.minSize, 0.85f * low); size *= 0.98f)
        if (fits(size, true)) return size;
    return low;
}

} // namespace

TextLayout LayOut(std::string_view text, const TextStyle& style, const Rect& box) {
    const std::vector<Character> characters = Read(text, style);
    const bool fits = style.bestFit && box.width > 0 && box.height > 0;
    const float size = fits ? FittingSize(characters, style, box) : style.size;

    const Vec2 before = RoomBefore(style.align);
    const float lineHeight = Font::LineHeight * size * std::max(style.lineSpacing, 1.0f);
    const auto most = size_t(style.bestFit && lineHeight > 0 ? std::max(box.height, 0.0f) / lineHeight : 0);
    const Lines lines = BreakWell(characters, LimitAt(size, style, box), most, before.x == 0.5f);
    TextLayout layout;
    layout.size = size;
    layout.lines = int(lines.all.size());
    layout.extent = Vec2(lines.width, HeightOf(lines.all.size(), style)) * size;

    const float top = box.y + box.height - (box.height - layout.extent.y) * before.y;
    // Capitals stand in the middle of their line.
    float foot = top - (Font::LineHeight + Font::CapitalHeight) / 2 * size;
    layout.letters.reserve(characters.size());
    for (const Line& line : lines.all) {
        float x = box.x + (box.width - line.width * size) * before.x;
        for (size_t i = line.first; i < line.end; i++) {
            const Character& c = characters[i];
            if (!IsBlank(c.code)) layout.letters.push_back({c.glyph, {x, foot}, c.color, c.tagged});
            x += c.advance * size;
        }
        foot -= Font::LineHeight * style.lineSpacing * size;
    }
    return layout;
}

Vec2 MeasureText(std::string_view text, const TextStyle& style, float width) {
    const Lines lines = Break(Read(text, style), style.wrap && style.size > 0 ? width / style.size : 0);
    return Vec2(lines.width, HeightOf(lines.all.size(), style)) * style.size;
}

void DrawText(DrawList& list, const TextLayout& text, const TextStyle& style, Color color,
              const Mat4& toWorld, Look look) {
    if (text.letters.empty() || color.a <= 0) return;
    const Vec3 right(toWorld[0]), up(toWorld[1]), origin(toWorld[3]);
    const float pixels = text.size * glm::length(up) * list.PixelsPerUnit();

    const auto pour = [&](Font::Strike& strike, Vec2 shift, auto colorOf) {
        for (const TextLayout::Letter& letter : text.letters) {
            const Font::Glyph& glyph = strike.Get(letter.glyph);
            if (glyph.size.x <= 0) continue;
            const Vec2 corner = letter.at + shift + glyph.corner * text.size;
            const Vec3 lowerLeft = origin + right * corner.x + up * corner.y;
            const Vec3 width = right * (glyph.size.x * text.size), height = up * (glyph.size.y * text.size);
            look.texture = glyph.region.texture;
            list.Quad(look, glyph.region, lowerLeft, width, height, colorOf(letter));
        }
    };
    // All outlines come before the first letter, or they would cover the neighbours. They show through
    // letters that fade, and go before them so that these don't turn grey.
    const float under = color.a * color.a * color.a;
    Font& font = TheFont();
    if (style.shadow != Vec2(0)) {
        Color32 shade = style.shadowColor.WithAlpha(style.shadowColor.a * under);
        pour(font.At(pixels, style.bold, style.outline), style.shadow * text.size,
             [&](auto&) { return shade; });
    }
    if (style.outline > 0) {
        Color32 edge = style.outlineColor.WithAlpha(style.outlineColor.a * under);
        pour(font.At(pixels, style.bold, style.outline), Vec2(0), [&](auto&) { return edge; });
    }
    Color32 plain = color;
    pour(font.At(pixels, style.bold, 0), Vec2(0), [&](const TextLayout::Letter& letter) {
        if (!letter.tagged) return plain;
        Color32 own = letter.color;
        own.a = uint8_t(own.a * plain.a / 255);
        return own;
    });
}

} // namespace engine
