/*
 * Cuts a text with colour tags after a given number of letters, and keeps the rest in it unseen.
 * The constructor and First both walk through the text with Next, so they agree on what counts as
 * a letter.
 */
#include "home/speech/typed_text.h"

#include <string_view>

namespace Decor {
namespace {

constexpr std::string_view Open = "<color=#", Close = "</color>", Unseen = "<color=#00000000>";

struct Piece {
    std::string_view bytes;
    bool isTag;
};

// The tag or letter at the front. A letter has all bytes that belong to it.
Piece Next(std::string_view text) {
    if (text.starts_with(Close)) return {text.substr(0, Close.size()), true};
    // An opening tag that never ends is taken as plain letters.
    if (size_t end = text.find('>'); text.starts_with(Open) && end != text.npos)
        return {text.substr(0, end + 1), true};
    // In UTF-8 the further bytes of a letter start with the bits 10. So c3 a9 is one letter, as a9
    // & c0 is 80.
    size_t size = 1;
    while (size < text.size() && (text[size] & 0xc0) == 0x80) size++;
    return {text.substr(0, size), false};
}

} // namespace

TypedText::TypedText(std::string whole) : text(std::move(whole)) {
    for (std::string_view rest = text; !rest.empty();) {
        const Piece piece = Next(rest);
        if (!piece.isTag) length++;
        rest.remove_prefix(piece.bytes.size());
    }
}

std::string TypedText::First(int letters) const {
    if (letters >= length) return text;
    std::string shown, unseen;
    bool isColored = false;
    for (std::string_view rest = text; !rest.empty();) {
        const Piece piece = Next(rest);
        rest.remove_prefix(piece.bytes.size());
        if (letters > 0) {
            shown += piece.bytes;
            if (piece.isTag) isColored = piece.bytes != Close;
        } else if (!piece.isTag) {
            // Tags among the unseen letters are left out, or their colour would make those letters
            // visible.
            unseen += piece.bytes;
        }
        if (!piece.isTag) letters--;
    }
    // The shown part may end inside a coloured word, whose tag must be closed before the unseen
    // part begins.
    if (isColored) shown += Close;
    return shown.append(Unseen).append(unseen).append(Close);
}

} // namespace Decor
