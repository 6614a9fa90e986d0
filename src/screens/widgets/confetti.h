#pragma once

#include "engine/template.h"

namespace ZVMatch3 {

// Paper that falls over a screen for some seconds.
extern const engine::Template<engine::Component> Confetti;

} // namespace ZVMatch3
