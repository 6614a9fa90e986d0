/*
 * Turns the rows of the language table into texts that are ready to show. LoadLangTable fills
 * m_dicTableLang and the getters look keys up in it, so a key that isn't loaded gives an empty
 * text. GetLangValue trims the text and puts in its line breaks, GetLangValueParam then fills the
 * brackets, and the two setters pass the result to a widget if there is one.
 */
#include <fmt/core.h>

#include "classic/tables/server_data_table.h"
#include "engine/texts.h"

namespace classic {

void ServerDataTable::LoadLangTable(const std::vector<PacketDataLanguageData>& rows) {
    m_dicTableLang.clear();
    // Rows without a key are passed over, and try_emplace leaves the earlier row of the same key
    // as it is.
    for (const auto& row : rows)
        if (!row.lang_key.empty()) m_dicTableLang.try_emplace(row.lang_key, row);
}

std::string ServerDataTable::GetLangValue(const std::string& key) const {
    const auto found = m_dicTableLang.find(key);
    if (found == m_dicTableLang.end()) return "";
    std::string text = found->second.lang_value;
    // For a text of spaces only, find_last_not_of gives npos, and npos + 1 is 0, so the whole text
    // goes.
    text.erase(text.find_last_not_of(' ') + 1);
    text.erase(0, text.find_first_not_of(' '));
    engine::ReplaceAll(text, "\\n", "\n");
    return text;
}

std::string ServerDataTable::GetLangValueParam(const std::string& key, const LangParams& params) const {
    std::string text = GetLangValue(key);
    // Params left unset are put in as well: [LEVEL] then becomes 0 and [NAME] becomes nothing.
    const auto put = [&](std::string_view placeholder, const auto& value) {
        engine::ReplaceAll(text, placeholder, fmt::format("{}", value));
    };
    put("[LEVEL]", params.level);
    put("[POINT]", params.point);
    put("[STAR]", params.star);
    put("[COUNT]", params.count);
    put("[EPISODE]", params.episode);
    put("[STAGE]", params.stage);
    put("[NAME]", params.name);
    put("[USER_NAME]", params.userName);
    put("[ITEM_NAME]", params.itemName);
    put("[TIME]", params.time);
    put("[SALE]", params.sale);
    put("[COIN]", params.coin);
    put("[TOKEN]", params.token);
    return text;
}

void ServerDataTable::SetLangValue(engine::Ref<engine::ui::Text> widget, const std::string& key) const {
    if (widget) widget->SetText(GetLangValue(key));
}

void ServerDataTable::SetLangValueParam(engine::Ref<engine::ui::Text> widget, const std::string& key,
                                        const LangParams& params) const {
    if (widget) widget->SetText(GetLangValueParam(key, params));
}

std::string ServerDataTable::GetLangCode(engine::Language language) {
    using enum engine::Language;
    // Not all of these are ISO codes: German is GE and Spanish is SP. A language without a case
    // gets the English code.
    switch (language) {
    case French: return "FR";
    case German: return "GE";
    case Italian: return "IT";
    case Japanese: return "JP";
    case Korean: return "KR";
    case Portuguese: return "PO";
    case Spanish: return "SP";
    case ChineseSimplified: return "CH";
    default: return "EN";
    }
}

} // namespace classic
