/*
 * Finds the game's language for the device by comparing the enums' names, so their numbers needn't
 * agree.
 */
#include "core/player/device_language.h"

#include <algorithm>

#include "engine/system/device.h"

namespace game {

static_assert(std::ranges::all_of(engine::NamesOf<LanguageType>,
                                  [](const engine::EnumName& each) {
                                      // UNKNOWN has an empty name and stands for no language, so
                                      // it is exempt.
                                      return each.name.empty() ||
                                             engine::ValueOf<engine::Language>(each.name);
                                  }),
              "A device can speak each language of the game, under the same name");

LanguageType DeviceLanguage() {
    const std::string_view name = engine::NameOf(engine::Device::Get().language);
    // Whatever follows the prefix, the game has just one Chinese.
    if (name.starts_with("Chinese")) return LanguageType::CHINESE;
    return engine::ValueOf<LanguageType>(name).value_or(LanguageType::ENGLISH);
}

} // namespace game
