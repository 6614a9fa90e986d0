#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/player/language_type.h"
#include "engine/callback.h"

// The texts of the game in the player's language, from one table with a row for each key and a column for
// each language.
namespace game::CustomLocalization {

// Reads the table "language" and applies the player's language; the device's, if none was chosen yet. Before
// that there are no texts.
void Load();
bool LoadXML(const std::string& xml); // false if it holds no table

// At once in every label that follows the language, and saved with the player.
void SetLanguage(LanguageType language);

// The text of a key, with its line breaks; empty if there is none. Find tells the two apart.
std::string Get(std::string_view key);
std::optional<std::string> Find(std::string_view key);
// With a value wherever the text leaves a hole for it: "{0}" or "xxx".
std::string GetWith(std::string_view key, std::string_view value);
std::string GetWith(std::string_view key, int number);

// As it stands in the table.
std::optional<std::string> Get(std::string_view key, LanguageType language);
// The first key that has this text, and in which language.
std::optional<std::string> GetKey(std::string_view text, LanguageType& language);

engine::Event<LanguageType>& UpdateLanguageEvent();

} // namespace game::CustomLocalization
