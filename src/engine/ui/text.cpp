/*
 * Keeps a text, its key and its lines up to date lazily: a change just marks them, and reading
 * them through GetText, Lines or WantedSize does the work. Refill compares the version of the
 * source with the one it last filled from, so a change of language reaches a text when it is next
 * read. Lines then breaks the text anew if the text, its box or its style differ from what was
 * laid out last.
 */
#include "engine/ui/text.h"

#include "engine/app.h"
#include "engine/ui/canvas.h"

namespace engine::ui {

TextSource& TextSource::Get() { return App::Get().Own<TextSource>(); }

void TextSource::Set(std::function<std::string(const std::string&)> how) {
    find = std::move(how);
    LanguageChanged();
}

std::string TextSource::Find(const std::string& key) const { return find ? find(key) : key; }

void TextSource::LanguageChanged() {
    // Raised before the canvases arrange, since measuring a text refills it by this number.
    version++;
    for (Canvas* canvas : Canvas::All()) canvas->ArrangeAnew();
}

void Text::Refill() const {
    if (key.empty()) return;
    TextSource& source = TextSource::Get();
    if (filled == source.Version()) return;
    filled = source.Version();
    std::string now = source.Find(key);
    if (now == text || now.empty()) return; // what isn't translated yet stays in the other language
    text = std::move(now);
    isLaidOut = false;
}

const std::string& Text::GetText() const {
    Refill();
    return text;
}

void Text::SetText(std::string to) {
    key.clear();
    if (text == to) return;
    text = std::move(to);
    isLaidOut = false;
    Rect().ContentChanged();
}

void Text::SetKey(std::string to) {
    if (key == to) return;
    key = std::move(to);
    // The source's versions start at 1, so 0 makes the next Refill look the key up.
    filled = 0;
    isLaidOut = false;
    Rect().ContentChanged();
}

const TextLayout& Text::Lines() const {
    Refill();
    const engine::Rect box = Rect().Box();
    if (!isLaidOut || laidBox != box || laidStyle != style) {
        // A new style can change the size the text asks for, so the layout must hear of it. A new
        // box alone is the result of arranging and isn't reported back.
        const bool isOtherStyle = isLaidOut && laidStyle != style;
        lines = LayOut(text, style, box);
        laidBox = box;
        laidStyle = style;
        isLaidOut = true;
        if (isOtherStyle) Rect().ContentChanged();
    }
    return lines;
}

void Text::Draw(DrawList& list, Look look, Color over) {
    const Color shown = color * over;
    if (shown.a <= 0) return;
    DrawText(list, Lines(), style, shown, object->LocalToWorld(), look);
}

Vec2 Text::WantedSize(float width) const {
    Refill();
    // A little more, or the last word may wrap for the sake of a rounded digit.
    return MeasureText(text, style, style.wrap ? width : 0) + Vec2(0.5f, 0);
}

} // namespace engine::ui
