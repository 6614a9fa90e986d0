#pragma once

#include "engine/template.h"
#include "flow/looks/scenery.h"
#include "match3/view/screen/pre_game_goal.h"

// Before a level: its goals hang on a washing line in the level's own garden, the boosters stand on a shelf.
// Evening falls over a hard level, night over a nightmare, and a monster takes the chick's place.
namespace game {

struct PreGameLook {
    Scenery scenery; // ShowDifficulty(look.scenery, ...)
    // The caption in the three difficulties, on ribbons of their colour.
    engine::Ref<engine::ui::Text> TextLevel, TextLevelHard, TextLevelNightmare;
    // Parent of ZVMatch3::PreGameGoal items, for a pool; it shrinks to fit.
    engine::Ref<engine::SceneObject> goals;
    engine::Ref<engine::SceneObject> boosters; // parent of items made with AddShelfBooster
    engine::Ref<engine::ui::Text> boosterLabel;
    engine::Ref<engine::ui::Image> goldIcon;                 // coins on the shelf in place of the boosters
    engine::Ref<engine::ui::Button> play, play3Moves, close; // their labels: play->label
    // Hidden; they slide to (-575, 320) and (575, 320).
    engine::Ref<engine::ui::RectTransform> leftLeaf, rightLeaf;
};
PreGameLook AddPreGameLook(const engine::ui::Builder& place);

// A booster that can be taken along: a button of 250 x 210 that stands on the shelf.
struct ShelfBooster {
    engine::Ref<engine::ui::Button> button;
    engine::Ref<engine::ui::Image> picture;
    engine::Ref<engine::ui::Text> count; // in its blue badge
    // Owned, none left, chosen, its light, unlimited, and a hint that points at it.
    engine::Ref<engine::SceneObject> badge, plus, tick, glow, infinity, arrow;
};
// All marks but the badge are hidden.
ShelfBooster AddShelfBooster(const engine::ui::Builder& build);

} // namespace game
