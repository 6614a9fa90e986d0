#pragma once

#include "core/player/language_type.h"

namespace game {

// The game's language that fits the device; English if it has none of the device's.
LanguageType DeviceLanguage();

} // namespace game
