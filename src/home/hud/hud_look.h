#pragma once

#include "home/hud/direct_ui_view.h"
#include "home/hud/feature_button.h"
#include "home/items/currency_view.h"

namespace Decor {

struct HomeHud {
    engine::Ref<DirectUIView> view;
    engine::Ref<CurrencyUIView> currencies;
    engine::Ref<engine::ui::Image> coinIcon, gemIcon;
    engine::Ref<engine::ui::Button> play, rooms;
};

// The counters at the top, and the buttons around the edges.
HomeHud BuildHomeHud(const engine::ui::Builder& screen);

} // namespace Decor
