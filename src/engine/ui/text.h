#pragma once

#include <functional>
#include <string>

#include "engine/draw/text_layout.h"
#include "engine/ui/graphic.h"

namespace engine::ui {

// Where texts with a key come from. The game sets it; until then a text shows its key.
class TextSource {
public:
    static TextSource& Get(); // the one of this run

    // The text of a key in the current language.
    void Set(std::function<std::string(const std::string& key)> find);
    std::string Find(const std::string& key) const;
    // Call it when the language has changed: all texts with a key are filled anew.
    void LanguageChanged();

    long Version() const { return version; }

private:
    std::function<std::string(const std::string&)> find;
    long version = 1;
};

// A text in its rectangle.
class Text : public Graphic, public Sized {
public:
    TextStyle style; // may change at any time

    const std::string& GetText() const;
    void SetText(std::string text); // and forget the key
    void SetNumber(int64_t number) { SetText(std::to_string(number)); }
    // Shows the text of that key, in whatever language is the current one.
    void SetKey(std::string key);
    const std::string& Key() const { return key; }

    // As it is broken into lines now.
    const TextLayout& Lines() const;

    Text() { takesTouches = false; }
    void Draw(DrawList& list, Look look, Color over) override;
    Vec2 WantedSize(float width) const override;

private:
    void Refill() const;

    std::string key;
    mutable std::string text;
    mutable long filled = 0; // the version of the source

    // What the lines were made from.
    mutable TextLayout lines;
    mutable TextStyle laidStyle;
    mutable engine::Rect laidBox;
    mutable bool isLaidOut = false;
};

} // namespace engine::ui
