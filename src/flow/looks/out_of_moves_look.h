#pragma once

#include "flow/looks/scenery.h"

// Out of moves: the chick sits on an empty line. What is still to be collected stands below, and at the side
// the pack that helps.
namespace game {

struct OutOfMovesLook {
    Scenery scenery;
    engine::Ref<engine::SceneObject> goals; // parent of the goals still open: ZVMatch3::GoalWidget
    // The green one, 5 moves for gems: with the plain price or a member's, behind a struck-out one.
    engine::Ref<engine::ui::Button> continueGem;
    engine::Ref<engine::ui::Text> gemPrice, discountGemPrice;
    engine::Ref<engine::SceneObject> originalPrice, discountPrice, discountTag;
    engine::Ref<engine::ui::Button> continueAds, continueGemReplacement; // at one place: show one of them
    // The rescue pack; none without one.
    engine::Ref<engine::ui::Button> buyPack;
    engine::Ref<engine::ui::Text> textPrice;
    engine::Ref<engine::ui::Button> close;
};
OutOfMovesLook AddOutOfMovesLook(const engine::ui::Builder& place, bool hasPack = true);

} // namespace game
