#pragma once

#include "home/items/selected_item_info_view.h"
#include "home/items/variant_selecting_view.h"

namespace Decor {

// What opens beside an item: its price, and its looks.
engine::Ref<SelectedItemInfoUIView> BuildItemInfo(const engine::ui::Builder& screen);
engine::Ref<VariantSelectingUIView> BuildLookPicker(const engine::ui::Builder& screen);

} // namespace Decor
