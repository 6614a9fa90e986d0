#pragma once

#include "core/popups/popup_pieces.h"

// How does the player like the game? Five stars hang on a line.
namespace game {

struct RatingLook {
    engine::Ref<engine::ui::Button> stars[5]; // touched, those up to it light up: ShowStars
    engine::Ref<engine::ui::Button> close;
};
RatingLook AddRatingLook(const engine::ui::Builder& place);
void ShowStars(const RatingLook& look, int count);

} // namespace game
