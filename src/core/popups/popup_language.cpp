#include "core/popups/popup_language.h"

#include "core/popups/popup_frame.h"
#include "core/texts/custom_localization.h"

namespace game {

void PopupLanguage::SelectLanguage(LanguageType language) {
    CustomLocalization::SetLanguage(language);
    CloseInternal();
}

namespace {

using enum LanguageType;

// Each in its own words, so that everybody finds theirs.
constexpr std::pair<LanguageType, const char*> languages[] = {
    {ENGLISH, "English"},       {FRENCH, "Français"},  {GERMAN, "Deutsch"},   {SPANISH, "Español"},
    {PORTUGUESE, "Português"},  {ITALIAN, "Italiano"}, {DUTCH, "Nederlands"}, {RUSSIAN, "Русский"},
    {VIETNAMESE, "Tiếng Việt"}, {CHINESE, "中文"},     {JAPANESE, "日本語"},  {KOREAN, "한국어"}};

engine::Ref<PopupLanguage> Recipe(engine::ui::Builder& build) {
    auto frame = Popup::PopupFrame(build, {.key = "language", .size = {1180, 760}});
    auto popup = frame.Add<PopupLanguage>();
    auto grid = frame.Grid({.at = {0, -18}, .cell = {330, 118}, .columns = 3, .spacing = {22, 24}});
    for (auto [language, name] : languages) {
        auto button = grid.Button({.name = engine::NameOf(language).data(),
                                   .picture = "ui/button_blue",
                                   .text = name,
                                   .fontSize = 46});
        button.OnClick(popup, &PopupLanguage::SelectLanguage, language);
        popup->languageButtons.push_back({language, button});
    }
    return popup;
}

} // namespace

const engine::Template<PopupLanguage> PopupLanguageTemplate{"PopupLanguage", Recipe};

} // namespace game
