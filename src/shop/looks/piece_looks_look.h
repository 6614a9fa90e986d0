#pragma once

#include "core/popups/popup_pieces.h"

// In what the board's pieces dress: a wardrobe with a compartment for each look.
namespace game {

struct PieceLooksLook {
    engine::Ref<engine::SceneObject> tiles; // parent of AddPieceLookTile
    engine::Ref<engine::ui::Button> select, close;
};
PieceLooksLook AddPieceLooksLook(const engine::ui::Builder& place);

struct PieceLookTile {
    engine::Ref<engine::ui::Button> tile;           // chooses it
    engine::Ref<engine::SceneObject> selectedImage; // hidden
    engine::Ref<engine::ui::Button> unlockButton;   // hidden; its label is the price
    engine::Ref<engine::ui::Text> gemCostText;
};
// `pictures`: of the five main colours, such as "pieces/{}".
PieceLookTile AddPieceLookTile(const engine::ui::Builder& build, const std::string& pictures);

} // namespace game
