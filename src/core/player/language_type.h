/*
 * Numbers the game's languages and gives each the text by which tables and the device's language
 * are matched to it.
 */
#pragma once

#include "engine/fields.h"

namespace game {

// Saves keep these numbers.
enum class LanguageType {
    UNKNOWN = 0, // none chosen yet
    // The numbers are neither consecutive nor usable as indices: ENGLISH is 53 and the next is
    // 123. A new language needs an unused number, and the old ones must stay, or a saved choice
    // would turn into another language.
    ENGLISH = 53,
    VIETNAMESE = 123,
    FRENCH = 229,
    JAPANESE = 354,
    KOREAN = 487,
    CHINESE = 567,
    DUTCH = 629,
    GERMAN = 765,
    ITALIAN = 834,
    PORTUGUESE = 976,
    RUSSIAN = 1015,
    SPANISH = 1143,
};

// The names are the headers of the text table's columns.
constexpr auto EnumNames(LanguageType) {
    using enum LanguageType;
    // The empty text means that UNKNOWN has no column; DeviceLanguage never needs it, as it falls
    // back on English.
    return engine::Names<LanguageType>({{"", UNKNOWN},
                                        {"English", ENGLISH},
                                        {"Vietnamese", VIETNAMESE},
                                        {"French", FRENCH},
                                        {"Japanese", JAPANESE},
                                        {"Korean", KOREAN},
                                        {"Chinese", CHINESE},
                                        {"Dutch", DUTCH},
                                        {"German", GERMAN},
                                        {"Italian", ITALIAN},
                                        {"Portuguese", PORTUGUESE},
                                        {"Russian", RUSSIAN},
                                        {"Spanish", SPANISH}});
}

} // namespace game
