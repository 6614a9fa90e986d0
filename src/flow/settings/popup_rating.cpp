/*
 * Turns a tap on a star into a rating from 1 to 5: five marks the game as rated and opens the
 * store's page, while fewer stars, or the cross, only close the popup.
 */
#include "flow/settings/popup_rating.h"

#include "core/player/model.h"
#include "services/basics/outside_pages.h"

namespace game {

void PopupRating::Rate(int stars) {
    // A tap while the popup may not close is dropped, before any star lights up.
    if (!canClose) return;
    ShowStars(look, stars);
    if (stars == 5)
        Rate5Stars();
    else
        Rate14Stars();
}

void PopupRating::Rate5Stars() {
    PlayerData::Current().appRated = true;
    // Saved before the store opens, as the player may not come back from there.
    Model::Instance().Save();
    OutsidePages::OpenStorePage();
    CloseInternal();
}

namespace {

engine::Ref<PopupRating> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "rating", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupRating>();
    popup->look = AddRatingLook(place);
    for (int i = 0; i < int(std::size(popup->look.stars)); i++)
        popup->look.stars[i]->onClick += {popup, &PopupRating::Rate, i + 1};
    popup->look.close->onClick += {popup, &PopupRating::Rate14Stars};
    return popup;
}

} // namespace

const engine::Template<PopupRating> PopupRatingTemplate{"PopupRating", Recipe};

} // namespace game
