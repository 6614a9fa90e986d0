/*
 * Reads an XML text table into rows and columns held by the app, and looks texts up by key in the
 * column of the current language. LoadXML parses into a fresh Texts, replaces the shared one only
 * on success, and ends in SetLanguage, which picks the column, refreshes the labels and calls the
 * listeners. pugixml supplies the structure and the offsets, while cell texts are cut from the
 * source itself, so markup within a cell stays as written.
 */
#include "core/texts/custom_localization.h"

#include <algorithm>
#include <pugixml.hpp>
#include <unordered_map>

#include "core/player/device_language.h"
#include "core/player/model.h"
#include "engine/app.h"
#include "engine/assets.h"
#include "engine/draw/font.h"
#include "engine/lists.h"
#include "engine/texts.h"
#include "engine/ui/text.h"

namespace game::CustomLocalization {
namespace {

struct Row {
    std::string key;
    std::vector<std::optional<std::string>> cells; // none where a comment stands
};

// The keys of rowOf are views into the strings in rows. Moving a Texts leaves the rows where they
// are in memory, but a copy would point into the original, and adding rows once rowOf is filled
// may leave its views dangling.
struct Texts {
    std::vector<Row> rows;
    std::unordered_map<std::string_view, size_t> rowOf;
    std::vector<LanguageType> columns;
    std::optional<size_t> current; // column; none: no table, or it lacks the language
    engine::Event<LanguageType> changed;

    // Null if the key is unknown or its row is too short. A cell that is found can still hold
    // none, so there are two cases to check.
    const std::optional<std::string>* Cell(std::string_view key, size_t column) const {
        const auto found = rowOf.find(key);
        if (found == rowOf.end()) return nullptr;
        const auto& cells = rows[found->second].cells;
        return column < cells.size() ? &cells[column] : nullptr;
    }

    std::optional<size_t> ColumnOf(LanguageType language) const {
        const int found = engine::IndexIn(columns, language);
        return found < 0 ? std::nullopt : std::optional<size_t>(found);
    }
};

Texts& All() { return engine::App::Get().Own<Texts>(); }

// Where the tag ends that a place lies in: the values of its attributes may hold a ">".
size_t EndOfTag(std::string_view source, size_t at) {
    // `quote` is the mark that opened an attribute's value, and only the same mark closes it, so
    // an apostrophe between double quotes changes nothing.
    for (char quote = 0; at < source.size(); at++) {
        const char c = source[at];
        if (quote) {
            if (c == quote) quote = 0;
        } else if (c == '"' || c == '\'') {
            quote = c;
        } else if (c == '>') {
            break;
        }
    }
    return at;
}

// What stands between a node's tags, as it was written. `end` is where its parent's closing tag begins.
struct Inner {
    std::string_view text;
    size_t end;
};

// The closing tag is the last "</" before the next sibling, or before `end` for a last child. With
// the tag's name at offset 4, its ">" at 5 and the next sibling's name at 12, the text begins at 6
// and the search runs back from 11; a "</" found at 7 leaves one character of text.
Inner InnerOf(std::string_view source, pugi::xml_node node, size_t end) {
    const size_t open = EndOfTag(source, size_t(node.offset_debug())) + 1;
    // A self-closing tag has no text, and its end is the place right behind it.
    if (source[open - 2] == '/') return {{}, open};
    if (pugi::xml_node next = node.next_sibling()) end = size_t(next.offset_debug());
    const size_t close = source.rfind("</", end - 1);
    return {source.substr(open, close - open), close};
}

std::vector<std::optional<std::string>> CellsOf(std::string_view source, pugi::xml_node row, size_t end) {
    std::vector<std::optional<std::string>> cells;
    for (pugi::xml_node cell : row.children())
        if (cell.type() == pugi::node_comment)
            cells.emplace_back();
        else
            cells.emplace_back(InnerOf(source, cell, end).text);
    return cells;
}

void ReadRows(std::string_view source, pugi::xml_node table, Texts& texts) {
    const size_t end = InnerOf(source, table, source.size()).end;
    for (pugi::xml_node node : table.children()) {
        if (node.type() == pugi::node_comment) continue;
        const size_t rowEnd = InnerOf(source, node, end).end;
        const pugi::xml_attribute key = node.attribute("key");
        // rowOf is still empty here, so the rows read so far are searched. The first row with a
        // key stays; a later one is only logged.
        const bool isKnown = engine::Contains(texts.rows, std::string_view(key.value()), &Row::key);
        if (key && !isKnown) {
            texts.rows.push_back({key.value(), CellsOf(source, node, rowEnd)});
            continue;
        }
        const size_t begin = size_t(node.offset_debug()) - 1;
        engine::LogError("Node: {}ex{}", source.substr(begin, source.find('>', rowEnd) + 1 - begin),
                         isKnown ? "the key is there twice" : "it has no key");
    }
    // Only now: the keys are views into the rows, which moved while the list grew.
    for (size_t i = 0; i < texts.rows.size(); i++) texts.rowOf[texts.rows[i].key] = i;
}

// False if there is no header row.
bool ReadColumns(Texts& texts) {
    const auto header = texts.rowOf.find("KEY");
    if (header == texts.rowOf.end()) {
        engine::LogError("The text table has no row \"KEY\" that names its columns");
        return false;
    }
    for (const auto& cell : texts.rows[header->second].cells) {
        const auto language = engine::ValueOf<LanguageType>(cell.value_or(""));
        if (!language) engine::LogError("The text table has a column for \"{}\"", cell.value_or(""));
        // A column whose language isn't known still gets an entry: cells are found by position,
        // and leaving one out would shift every column after it.
        texts.columns.push_back(language.value_or(LanguageType::UNKNOWN));
    }
    return true;
}

// None if there is no table.
std::optional<Texts> ReadTable(const std::string& xml) {
    if (xml.empty()) return {};
    pugi::xml_document document;
    // Comments and the like are kept as nodes so that InnerOf finds them as siblings and CellsOf
    // can let a comment hold its column. Reading as UTF-8 without conversion keeps the offsets
    // valid for `xml`.
    const auto result = document.load_buffer(xml.data(), xml.size(),
                                             pugi::parse_minimal | pugi::parse_declaration |
                                                 pugi::parse_comments | pugi::parse_pi | pugi::parse_doctype,
                                             pugi::encoding_utf8);
    if (!result) {
        engine::LogError("The text table can't be read: {} in line {}", result.description(),
                         std::count(xml.begin(), xml.begin() + result.offset, '\n') + 1);
        return {};
    }
    // The table has to be the second node of the document, right behind the declaration.
    const pugi::xml_node table = document.first_child().next_sibling(); // after the declaration
    if (!table || table.first_child() == table.last_child()) return {}; // a header alone is none
    std::optional<Texts> texts(std::in_place);
    ReadRows(xml, table, *texts);
    if (!ReadColumns(*texts)) return {};
    return texts;
}

} // namespace

void Load() {
    const auto xml = engine::Resources::Load<std::string>("language");
    LoadXML(xml ? *xml : "");
}

bool LoadXML(const std::string& xml) {
    std::optional<Texts> read = ReadTable(xml);
    if (!read) return false;
    Texts& texts = All();
    // The listeners belong to the old table's object, so they are carried over before it is
    // overwritten; otherwise a reload would drop them.
    read->changed = std::move(texts.changed);
    texts = std::move(*read);

    // A label shows the key itself where the language has no text.
    engine::ui::TextSource::Get().Set([](const std::string& key) { return Find(key).value_or(key); });
    const LanguageType language = PlayerData::Current().currentLanguage;
    // SetLanguage stores what it is given, so the device's language becomes the player's from here
    // on.
    SetLanguage(language == LanguageType::UNKNOWN ? DeviceLanguage() : language);
    return true;
}

void SetLanguage(LanguageType language) {
    PlayerData::Current().currentLanguage = language;
    Texts& texts = All();
    // Set before labels and listeners are told, because they look their texts up through it. A
    // language without a column leaves it none: Find then gives nothing and the listeners aren't
    // called, but the choice is saved all the same.
    texts.current = texts.ColumnOf(language);
    engine::App::Get().Own<engine::Font>().isJapanese = language == LanguageType::JAPANESE;
    engine::ui::TextSource::Get().LanguageChanged();
    if (texts.current) texts.changed(language);
    Model::Instance().Save();
}

std::optional<std::string> Find(std::string_view key) {
    const Texts& texts = All();
    const auto* cell = texts.current ? texts.Cell(key, *texts.current) : nullptr;
    if (!cell || !*cell) return {};
    std::string text = **cell;
    // The table writes a line break as a backslash and an "n"; here the two become a real one.
    engine::ReplaceAll(text, "\\n", "\n");
    return text;
}

std::string Get(std::string_view key) { return Find(key).value_or(""); }

std::string GetWith(std::string_view key, std::string_view value) {
    std::string text = Get(key);
    // Both marks are filled with the same value: "{0} of xxx" with 5 becomes "5 of 5".
    for (std::string_view hole : {"{0}", "xxx"}) engine::ReplaceAll(text, hole, value);
    return text;
}

std::string GetWith(std::string_view key, int number) { return GetWith(key, std::to_string(number)); }

std::optional<std::string> Get(std::string_view key, LanguageType language) {
    const Texts& texts = All();
    const auto column = texts.ColumnOf(language);
    const auto* cell = column ? texts.Cell(key, *column) : nullptr;
    return cell ? *cell : std::nullopt;
}

// Searches column by column, so a text that several languages share is reported for the leftmost.
// It is compared as the table holds it, so a text from Find whose line breaks were converted
// doesn't match.
std::optional<std::string> GetKey(std::string_view text, LanguageType& language) {
    const Texts& texts = All();
    for (size_t column = 0; column < texts.columns.size(); column++)
        for (const Row& row : texts.rows)
            if (column < row.cells.size() && row.cells[column] == text) {
                language = texts.columns[column];
                return row.key;
            }
    language = LanguageType::UNKNOWN;
    return {};
}

engine::Event<LanguageType>& UpdateLanguageEvent() { return All().changed; }

} // namespace game::CustomLocalization
