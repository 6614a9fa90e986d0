/*
 * Builds the pop-up for choosing a language from a table and carries out the choice. The recipe
 * walks through the table, sets a button for each entry on a shelf, binds it to SelectLanguage
 * with that entry's language and notes it in languageButtons. A choice sets the language before
 * the pop-up closes; the close button leaves the language as it is.
 */
#include "core/popups/popup_language.h"

#include "core/popups/popup_pieces.h"
#include "core/texts/custom_localization.h"

namespace game {

void PopupLanguage::SelectLanguage(LanguageType language) {
    CustomLocalization::SetLanguage(language);
    CloseInternal();
}

namespace {

using enum LanguageType;

// Each in its own words, so that everybody finds theirs.
constexpr std::pair<LanguageType, const char*> Languages[] = {
    {ENGLISH, "English"},       {FRENCH, "Français"},  {GERMAN, "Deutsch"},   {SPANISH, "Español"},
    {PORTUGUESE, "Português"},  {ITALIAN, "Italiano"}, {DUTCH, "Nederlands"}, {RUSSIAN, "Русский"},
    {VIETNAMESE, "Tiếng Việt"}, {CHINESE, "中文"},     {JAPANESE, "日本語"},  {KOREAN, "한국어"}};
// A thirteenth book would begin a fifth row with its foot at -512, though half the bookcase's
// height is only 420.
static_assert(std::size(Languages) <= 12, "The bookcase has four shelves of three books");
// Exactly one name of the enum has no book. A language added there but not to the table stops the
// build here.
static_assert(std::size(Languages) + 1 == engine::NamesOf<LanguageType>.size(), "Each language has a book");

// A bookcase: each language is a book.
engine::Ref<PopupLanguage> Recipe(engine::ui::Builder& build) {
    namespace ui = engine::ui;
    const auto place = build.Empty({.name = "language", .anchor = ui::Fill});
    auto popup = place.Add<PopupLanguage>();
    Popup::AddLight(place, {.mood = Popup::Mood::Garden, .hasRays = false});
    const auto bookcase = place.Panel(
        {.name = "bookcase", .picture = "ui/things/bookcase", .at = {0, -66}, .size = {1240, 840}});

    constexpr struct {
        const char* book;
        Popup::Hue hue;
    } looks[] = {{"ui/things/book_red", Popup::Hue::Red},
                 {"ui/things/book_blue", Popup::Hue::Blue},
                 {"ui/things/book_green", Popup::Hue::Green},
                 {"ui/things/book_purple", Popup::Hue::Purple}};
    int count = 0;
    for (auto [language, name] : Languages) {
        const int column = count % 3, row = count / 3;
        const float foot = 168 - 170 * float(row); // the shelf's upper edge
        // The first book of a row brings the plank. Its middle lies half its height below foot, so
        // its upper edge is at foot.
        if (column == 0) Popup::AddPlank(bookcase, {0, foot - 18}, {1150, 36});
        // Neighbours differ, and so do books above each other: row 0 is red, green, red and row 1
        // is blue, purple, blue.
        const auto& look = looks[(column * 2 + row) % 4];
        // Columns lie at -370, 0 and 370. A book 112 high with its middle 55 above foot stands on
        // the plank.
        const auto button = bookcase.Button({.name = engine::NameOf(language).data(),
                                             .picture = look.book,
                                             .text = name,
                                             .at = {370 * float(column - 1), foot + 55},
                                             .size = {344, 112},
                                             .fontSize = 50,
                                             .textMargin = {60, 10, 60, 10},
                                             .style = Popup::Letters(look.hue)});
        button.OnClick(popup, &PopupLanguage::SelectLanguage, language);
        popup->languageButtons.push_back({language, button});
        count++;
    }
    Popup::AddRibbon(bookcase, {.key = "language", .at = {0, 8}, .hue = Popup::Hue::Blue});
    Popup::AddChick(bookcase, {.at = {-490, 484}, .size = 122});
    Popup::AddCloseButton(bookcase).OnClick(popup, &PopupLanguage::CloseButtonPress);
    return popup;
}

} // namespace

const engine::Template<PopupLanguage> PopupLanguageTemplate{"PopupLanguage", Recipe};

} // namespace game
