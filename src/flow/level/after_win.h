#pragma once

#include "engine/callback.h"
#include "engine/component.h"

namespace game {

class PopupGameWin;

constexpr int GemsOfWin = 1; // beside the coins

// Opens the win's pop-up with the coins that the level brought. A touch outside goes on as its button does.
engine::Ref<PopupGameWin> OpenGameWin(int coins);

// The way on from a won board: an ad, if one is due, then the piggy bank's share, then the win's pop-up.
// `shown` comes last, with that pop-up if there is one. Whoever leaves `scene` meanwhile ends it.
void ShowWin(engine::Ref<engine::Component> scene, int coins,
             engine::Callback<engine::Ref<PopupGameWin>> shown = {});

} // namespace game
