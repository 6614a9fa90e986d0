#pragma once

#include "core/popups/popup_pieces.h"

// A level is won: the front of a house, with the riches on its window sill. The shutters are what an ad
// gives.
namespace game {

struct WinLook {
    // Coins or gems: on the sill, with what is flown from there, and their counter above the screen's edge.
    struct Good {
        engine::Ref<engine::ui::CanvasGroup> bonus; // picture and number
        engine::Ref<engine::ui::Image> bonusImage;
        engine::Ref<engine::ui::Text> bonusText;
        engine::Ref<engine::ui::RectTransform> counter; // in place; it comes from above
        engine::Ref<engine::ui::Image> counterIcon;
        engine::Ref<engine::ui::Text> counterText;
        engine::Ref<engine::ui::Button> more;       // by an ad, on its shutter; its label tells how many
        engine::Ref<engine::SceneObject> seniorTag; // an ad gives members more
        engine::Ref<engine::ui::CanvasGroup> shutter;
    } coin, gem;
    engine::Ref<engine::ui::RectTransform> character;
    engine::Ref<Popup::Chick> chick; // on `character`
    engine::Ref<engine::ui::CanvasGroup> ribbon;
    engine::Ref<engine::ui::CanvasGroup> orText; // joins the two offers
    engine::Ref<engine::ui::Button> continueButton;
    engine::Ref<engine::ui::CanvasGroup> continueGroup;
};
WinLook AddWinLook(const engine::ui::Builder& place);

} // namespace game
