#pragma once

#include "core/scenes/currency_panel.h"
#include "engine/ui/builder.h"

namespace ZVMatch3 {

// Sparks fly from a counter's symbol, so many for each thing that lands there.
void AddShine(const engine::ui::Builder& place, CurrencyDisplay& counter, int sparks);

} // namespace ZVMatch3
