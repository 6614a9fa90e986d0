#pragma once

#include "core/popups/popup_pieces.h"

// There are too few coins: the jar is nearly empty. Levels fill it, or an ad.
namespace game {

struct EarnCoinsLook {
    engine::Ref<engine::ui::Button> play, coinsByAd, close;
};
EarnCoinsLook AddEarnCoinsLook(const engine::ui::Builder& place);

} // namespace game
