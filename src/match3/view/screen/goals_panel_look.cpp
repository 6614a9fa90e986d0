/*
 * Lays out the goals panel and the widget for a single goal, and connects their parts to the
 * components that fill them. The panel holds two alternative contents in the same place, goals and
 * coins, and the style sets at the end decide which of them is seen. Goal widgets are not placed
 * here: the pool gets a parent and a template, and GoalsPanel::Init draws as many as the stage has
 * goals.
 */
#include "core/popups/popup_pieces.h"
#include "engine/ui/builder.h"
#include "match3/view/pieces/piece_colors.h"
#include "match3/view/screen/goals_panel.h"

// How the panel beside the board looks:
//
//      moves         a blue shield with the number that matters most
//     ( goal 12 )
//     ( goal  8 )    or the coins of the win
//     ( goal  ✓ )
//      score

namespace ZVMatch3 {
namespace {

namespace ui = engine::ui;
using Popup::TextColor;

const engine::TextStyle Number{.outline = 0.09f, .outlineColor = Ink};

engine::Ref<GoalsPanelGoal> GoalRecipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "goal", .size = {210, 98}});
    auto goal = place.Add<GoalsPanelGoal>();
    goal->genericChipImage =
        place.Image({.name = "picture", .at = {-46, 0}, .size = {92, 92}, .keepsAspect = true});
    // The count and the tick share the right half, since UpdateCollectedCount shows one or the
    // other. The picture spans -92 to 0 and the count 2 to 106, so they don't touch.
    goal->collectedCount =
        place.Text({.name = "count", .at = {54, 0}, .size = {104, 74}, .fontSize = 66, .color = TextColor});
    goal->completeTickMark =
        place.Image({.name = "tick", .picture = "icons/tick", .at = {50, 0}, .size = {74, 74}});
    return goal;
}

engine::Ref<GoalsPanel> PanelRecipe(ui::Builder& build) {
    const auto back = build.Image({.name = "goals panel", .picture = "ui/panel", .size = {280, 790}});
    auto panel = back.Add<GoalsPanel>();

    // Hung by its upper edge, the shield covers 52 to 228 below the top of the panel. The goals
    // begin at 246, which leaves a gap of 18.
    const auto moves = back.Image({.name = "moves",
                                   .picture = "ui/button_blue",
                                   .at = {0, -52},
                                   .size = {216, 176},
                                   .anchor = ui::Top,
                                   .pivot = {0.5f, 1}});
    moves.Text({.key = "moves", .at = {0, 56}, .size = {180, 40}, .fontSize = 34, .style = Number});
    panel->movesCountLabel =
        moves.Text({.name = "count", .at = {0, -14}, .size = {190, 110}, .fontSize = 106, .style = Number});

    // Three goals of 98 take 294 of the 390, before any spacing. A fourth would need 392.
    const auto goals = back.Column({.name = "goals", .at = {0, -46}, .size = {220, 390}});
    panel->goalsContainer = goals;
    panel->goalsPool.parent = goals;
    panel->goalsPool.prefab = GoalWidget;

    const auto coins = back.Empty({.name = "coins", .at = {0, -46}, .size = {220, 300}});
    panel->coinsTransform =
        coins.Image({.name = "coin", .picture = "icons/coin", .at = {0, 50}, .size = {130, 130}});
    panel->coinsCountLabel =
        coins.Text({.name = "count", .at = {0, -60}, .size = {210, 90}, .fontSize = 76, .color = TextColor});

    back.Text({.key = "score",
               .at = {0, 122},
               .size = {200, 40},
               .anchor = ui::Bottom,
               .fontSize = 34,
               .color = TextColor});
    // The pill is centred at 70 and 64 high, so its top is at 102, just where the word above it
    // ends: 122 - 20.
    const auto score = back.Image({.name = "score",
                                   .picture = "ui/counter_pill",
                                   .at = {0, 70},
                                   .size = {210, 64},
                                   .anchor = ui::Bottom});
    panel->pointsLabel = score.Text({.name = "points", .size = {180, 56}, .fontSize = 44});

    // PutOn hides everything in this list and then shows what the chosen style names. Any further
    // content must be listed here too, or it would stay visible under both looks.
    panel->widgetsToHide = {goals, coins};
    panel->goalsDisplayStyle.shown = {goals};
    panel->coinsDisplayStyle.shown = {coins};
    return panel;
}

} // namespace

// The extern declarations in the header give these constants external linkage; without them a
// const object would be visible in this file alone.
const engine::Template<GoalsPanelGoal> GoalWidget{"GoalWidget", GoalRecipe};
const engine::Template<GoalsPanel> GoalsPanelTemplate{"GoalsPanel", PanelRecipe};

} // namespace ZVMatch3
