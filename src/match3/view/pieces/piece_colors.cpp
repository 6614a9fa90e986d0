/*
 * Holds the table of light and base colours for the item colours, and converts between colours and
 * text. Both the table and the parser go through Rgb, so they read the digits alike and give
 * opaque colours.
 */
#include "match3/view/pieces/piece_colors.h"

#include <charconv>

#include "engine/texts.h"

namespace ZVMatch3 {
namespace {

constexpr engine::Color Rgb(uint32_t hex) {
    // The shift binds before the mask. For 0xff9384, shift 8 leaves 0x93, which is 147, or about
    // 0.58 of full green.
    const auto channel = [&](int shift) { return float(hex >> shift & 0xff) / 255.0f; };
    return {channel(16), channel(8), channel(0), 1};
}

} // namespace

const std::array<PieceColor, 10>& PieceColors() {
    using enum ItemColor;
    // Built at compile time and static, so the returned reference stays valid.
    static constexpr std::array<PieceColor, 10> colors{{{Red, Rgb(0xff9384), Rgb(0xf2453f)},
                                                        {Green, Rgb(0xc3ef6c), Rgb(0x5cc03c)},
                                                        {Blue, Rgb(0x8fd8ff), Rgb(0x3396f3)},
                                                        {Yellow, Rgb(0xfff3a6), Rgb(0xffca2c)},
                                                        {Purple, Rgb(0xe0aeff), Rgb(0xa556ec)},
                                                        {Orange, Rgb(0xffcb92), Rgb(0xfb8227)},
                                                        {Turqoise, Rgb(0xb0f7e8), Rgb(0x22c9b8)},
                                                        {Brown, Rgb(0xe6ba8c), Rgb(0xad6d40)},
                                                        {Magenta, Rgb(0xffb3e0), Rgb(0xf248a6)},
                                                        {Gray, Rgb(0xf4f7fb), Rgb(0xb3bdcd)}}};
    return colors;
}

std::string PlainPiece(ItemColor color) { return "pieces/" + engine::Lower(engine::NameOf(color)); }

engine::Color ColorFromHex(std::string_view hex) {
    uint32_t value = 0;
    // The length is tested first, which keeps the reads in range. Parsing must also reach the end:
    // "#12xy56" stops at the x and gives white.
    const bool isColor = hex.size() == 7 && hex.front() == '#' &&
                         std::from_chars(hex.data() + 1, hex.data() + 7, value, 16).ptr == hex.data() + 7;
    return isColor ? Rgb(value) : engine::White;
}

} // namespace ZVMatch3
