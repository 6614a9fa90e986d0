#pragma once

#include "core/popups/popup_base.h"
#include "engine/template.h"
#include "flow/looks/rating_look.h"

namespace game {

// Asks how the player likes the game. Who gives five stars is led to the store's page, and not asked again.
class PopupRating : public Popup::PopupBase {
public:
    RatingLook look;

    void Rate(int stars);
    void Rate14Stars() { CloseInternal(); }
    void Rate5Stars();
    void Show() override { AnimateShow(); }
};

extern const engine::Template<PopupRating> PopupRatingTemplate;

} // namespace game
