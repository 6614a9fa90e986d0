/*
 * Builds the pop-up shown before a level, and apart from it the single boosters that go on its
 * shelf. The scenery comes first, as it supplies the panel on which goals, shelf and captions are
 * built. Captions are also entered in the scenery's lists by difficulty, so one call of
 * ShowDifficulty switches light, frame, ribbon and figure together. The goals and boosters rows
 * start empty and are returned as parents to be filled.
 */
#include "flow/looks/pre_game_look.h"

#include "core/popups/popup_pieces.h"

namespace game {

namespace ui = engine::ui;
using engine::Ref;
using Popup::Hue;

namespace {

// In the garden: a line with the goals.
void AddGoalsLine(const ui::Builder& panel, PreGameLook& look) {
    Popup::AddWashingLine(panel, {0, -22});
    // With the pivot at nine tenths of the height, the items hang mostly below this point, as from
    // the line.
    const auto goals = panel.Row({.name = "goals", .at = {0, 246}, .pivot = {0.5f, 0.9f}, .spacing = 36});
    Popup::ShrinkToWidth(goals, 900);
    look.goals = goals;
}

// On the wall: a shelf with the boosters.
void AddBoosterShelf(const ui::Builder& panel, PreGameLook& look) {
    Popup::AddPlank(panel, {0, -262}, {1040, 44});
    const auto boosters = panel.Row({.name = "boosters", .at = {0, -248}, .pivot = {0.5f, 0}, .spacing = 70});
    Popup::ShrinkToWidth(boosters, 1010);
    look.boosters = boosters;
    // Stands on the same shelf as the boosters, so it is hidden until it takes their place.
    look.goldIcon =
        panel.Image({.name = "gold", .picture = "ui/coins_heap", .at = {0, -160}, .size = {240, 181}})
            .Hidden();
    Popup::AddPlank(panel, {0, -20}, {1162, 64});
    look.boosterLabel = panel.Text({.key = "select_booster",
                                    .at = {0, -18},
                                    .size = {1000, 50},
                                    .fontSize = 40,
                                    .color = {1, 0.96f, 0.86f, 1},
                                    .style = Popup::Letters(Hue::Brown)});
}

// Above: the ribbon of each difficulty, and who sits on it.
void AddCaptions(const ui::Builder& panel, PreGameLook& look) {
    // The order must be that of the lists in Scenery::of, since the loop uses one index for both.
    // The member pointer tells which caption of the look each row fills.
    const struct {
        Hue hue;
        Ref<ui::Text> PreGameLook::* title;
        const char* monster;
    } difficulties[] = {{Hue::Red, &PreGameLook::TextLevel, ""},
                        {Hue::Orange, &PreGameLook::TextLevelHard, "pieces/monster_chip_purple"},
                        {Hue::Magenta, &PreGameLook::TextLevelNightmare, "pieces/monster_chip_red"}};
    for (int i = 0; i < 3; i++) {
        const auto& of = difficulties[i];
        // An empty parent over the whole panel holds ribbon and figure, so that both are switched
        // as one object.
        const auto top = panel.Empty({.name = "top", .anchor = ui::Fill});
        look.*of.title = Popup::AddRibbon(top, {.key = "level", .hue = of.hue});
        if (i == 0)
            Popup::AddChick(top, {.at = {-490, 387}, .size = 176, .leftWing = -50, .rightWing = 50});
        else
            top.Image({.name = "monster", .picture = of.monster, .at = {-490, 376}, .size = {196, 196}})
                .Turned(6);
        // AddScenery has already run ShowDifficulty, before these objects were in its lists, so
        // the first state is set by hand here.
        top->object->SetActive(i == 0);
        // From here on ShowDifficulty switches this caption too.
        look.scenery.of[i].push_back(top);
    }
}

} // namespace

PreGameLook AddPreGameLook(const ui::Builder& place) {
    // Made before the scenery so that the leaves lie behind the stand and can come out from its
    // sides.
    const auto leaves = place.Empty({.name = "leaves"});
    PreGameLook look{AddScenery(place)};
    look.leftLeaf = leaves.Image({.picture = "ui/things/sprig", .at = {-420, 260}}).Hidden();
    const auto right = leaves.Image({.picture = "ui/things/sprig", .at = {420, 260}}).Hidden();
    // A negative x scale mirrors the sprig, so one picture serves both sides.
    right->object->SetLocalScale({-1, 1, 1});
    look.rightLeaf = right;
    const ui::Builder panel = look.scenery.panel;

    AddGoalsLine(panel, look);
    AddBoosterShelf(panel, look);
    AddCaptions(panel, look);
    look.play3Moves = Popup::AddButton(
        panel, Popup::ButtonKind::Ad,
        {.name = "play with 3 moves", .text = "+3", .at = {-330, -386}, .size = {280, 132}, .fontSize = 64});
    look.play = Popup::AddMainButton(panel, {.name = "play", .key = "play", .at = {110, -4}});
    look.close = Popup::AddCloseButton(panel);
    return look;
}

// Builds one button with its picture and every mark it may carry; the marks are then switched
// through the returned references. The picture gets no sprite here, only a square of 190 into
// which one fits undistorted.
ShelfBooster AddShelfBooster(const ui::Builder& build) {
    ShelfBooster made;
    const auto button = build.Button({.name = "booster", .size = {250, 210}});
    // Added before the picture so that the light shines from behind it.
    const auto glow = button.Empty({.name = "chosen", .at = {0, -6}});
    Popup::AddGlow(glow, {0, 0}, 360, {1, 0.62f, 0, 1});
    button.Image(
        {.picture = "ui/ground_shadow", .at = {0, -96}, .size = {170, 24}, .color = {1, 1, 1, 0.5f}});
    made.button = button;
    made.glow = glow.Hidden();
    made.picture = button.Image({.name = "picture", .at = {0, -2}, .size = {190, 190}, .keepsAspect = true});
    // The badge, plus, tick and infinity share this corner, so show one of them at a time.
    const engine::Vec2 corner{88, -62};
    const auto count = Popup::AddBadge(button, corner, "3");
    made.count = count;
    // AddBadge returns the text; its parent is the badge, which must be switched to hide number
    // and background together.
    made.badge = count->object->Parent();
    made.plus = button.Image({.picture = "ui/mark_plus", .at = corner}).Hidden();
    made.tick = button.Image({.picture = "ui/mark_tick", .at = corner}).Hidden();
    made.infinity = button.Image({.picture = "icons/infinity", .at = corner, .size = {84, 84}}).Hidden();
    made.arrow = button
                     .Image({.name = "arrow",
                             .picture = "icons/arrow",
                             .at = {-118, 0},
                             .size = {72, 72},
                             .color = {1, 0.8f, 0.2f, 1}})
                     .Hidden();
    return made;
}

} // namespace game
