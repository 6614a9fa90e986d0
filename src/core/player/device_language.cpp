#include "core/player/device_language.h"

#include "engine/device.h"

namespace game {

LanguageType DeviceLanguage() {
    using enum LanguageType;
    switch (engine::Device::Get().language) {
    case engine::Language::Chinese:
    case engine::Language::ChineseSimplified:
    case engine::Language::ChineseTraditional: return CHINESE;
    case engine::Language::Dutch: return DUTCH;
    case engine::Language::French: return FRENCH;
    case engine::Language::German: return GERMAN;
    case engine::Language::Italian: return ITALIAN;
    case engine::Language::Japanese: return JAPANESE;
    case engine::Language::Korean: return KOREAN;
    case engine::Language::Portuguese: return PORTUGUESE;
    case engine::Language::Russian: return RUSSIAN;
    case engine::Language::Spanish: return SPANISH;
    case engine::Language::Vietnamese: return VIETNAMESE;
    default: return ENGLISH;
    }
}

} // namespace game
