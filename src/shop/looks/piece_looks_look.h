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
// `folder`: where the five main colours lie: "pieces/", "pieces/fruit/".
PieceLookTile AddPieceLookTile(const engine::ui::Builder& build, const std::string& folder);

} // namespace game
