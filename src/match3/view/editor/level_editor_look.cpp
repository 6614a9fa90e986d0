/*
 * Puts the level editor together: the grid of cells in the middle, the commands for a level on the
 * left, and the brushes and play buttons on the right. BuildLevelEditor() makes the visualizer and
 * the tools first, because the functions for the panels connect their buttons to these two. They
 * also store in them the labels and images that change later. The cells, monsters and lists aren't
 * made here; their pools are only given a template and a parent.
 */
#include "match3/view/editor/level_editor_look.h"

#include "core/popups/popup_pieces.h"
#include "match3/view/editor/level_brush.h"
#include "match3/view/editor/level_editor_tools.h"
#include "match3/view/ground/board_order.h"

// While a game is played only the buttons at the lower right stay:
//
//     +----------+----------------+-----------+
//     |  level   |   first pieces |  brushes  |
//     | < save > |   +--------+   |           |
//     |  grow..  |   | cells  |   +-----------+
//     |  trim..  |   |        |   | play      |
//     |          |   +--------+   | tests     |
//     +----------+----------------+-----------+

namespace ZVMatch3 {
namespace {

namespace ui = engine::ui;
using engine::Ref;
using Popup::TextColor;

using Tools = Ref<LevelEditorTools>;

void BuildLevelPanel(const ui::Builder& build, const Tools& tools) {
    const auto panel =
        build.Panel({.name = "level", .picture = "ui/inner_panel", .at = {-645, 125}, .size = {340, 650}});
    tools->levelLabel = panel.Text(
        {.name = "level name", .at = {0, 262}, .size = {300, 96}, .fontSize = 38, .color = TextColor});
    // The grid places its children in the order they are made. Nine buttons and the label make
    // five rows: 5 * 94 + 4 * 8 = 502 of the 520 there are, so one more row won't fit.
    const auto buttons = panel.Grid({.name = "buttons",
                                     .at = {0, -52},
                                     .size = {310, 520},
                                     .cell = {150, 94},
                                     .columns = 2,
                                     .spacing = {8, 8}});
    // `handler` is a method of the tools, followed by its argument if it takes one: ChooseLevel
    // comes with -1 or 1, Grow comes alone.
    const auto button = [&](const char* name, const char* text, const char* picture, auto... handler) {
        buttons
            .Button({.name = name,
                     .picture = picture,
                     .text = text,
                     .fontSize = 34,
                     .textMargin = {14, 8, 14, 12}})
            .OnClick(tools, handler...);
    };
    button("previous level", "<", "ui/button_blue", &LevelEditorTools::ChooseLevel, -1);
    button("next level", ">", "ui/button_blue", &LevelEditorTools::ChooseLevel, 1);
    button("grow", "Grow", "ui/button_yellow", &LevelEditorTools::Grow);
    button("trim", "Trim", "ui/button_yellow", &LevelEditorTools::Trim);
    button("wider", "Wider", "ui/button_yellow", &LevelEditorTools::GrowWidth);
    button("higher", "Higher", "ui/button_yellow", &LevelEditorTools::GrowHeight);
    button("colours", "Colours", "ui/button_yellow", &LevelEditorTools::PopulateRandom);
    button("clear", "Clear", "ui/button_red", &LevelEditorTools::Clear);
    button("save", "Save", "ui/button_green", &LevelEditorTools::Save);
    // Made last, so that it takes the tenth place, beside Save.
    tools->savedLabel =
        buttons.Text({.name = "saved", .size = {150, 90}, .fontSize = 30, .color = TextColor});
}

void BuildBrushes(const ui::Builder& build, const Tools& tools) {
    const auto panel =
        build.Panel({.name = "brushes", .picture = "ui/inner_panel", .at = {610, 125}, .size = {440, 650}});
    // Six columns take 6 * 66 + 5 * 4 = 416 of 420, and nine rows 626 of 630, so there is room for
    // 54 buttons.
    const auto grid =
        panel.Grid({.name = "grid", .size = {420, 630}, .cell = {66, 66}, .columns = 6, .spacing = {4, 4}});
    const auto add = [&](const std::string& name, const std::string& picture, int index, int turned) {
        const auto button = grid.Button({.name = name, .picture = "ui/rounded"});
        button.OnClick(tools, &LevelEditorTools::ChooseBrush, index);
        button.Image({.picture = picture, .size = {56, 56}, .keepsAspect = true}).Turned(float(turned));
        tools->brushButtons.push_back(button->object->Get<ui::Image>());
    };
    // Copying is no brush, so it has the index -1 but still takes the first place in
    // `brushButtons`. The button of brush 0 is therefore number 1 there, and so on.
    add("copy", "icons/hand", -1, 0);
    int index = 0;
    for (const LevelBrush& brush : LevelBrushes()) add(brush.name, brush.picture, index++, brush.turned);
}

// The first one stays while a game is played, right of the board.
void BuildPlayButtons(const ui::Builder& build, const ui::Builder& sides, LevelEditorVisualizer& editor) {
    const Ref<LevelEditorVisualizer> receiver(&editor);
    const auto button = [&](const ui::Builder& in, const char* name, const char* text, const char* picture,
                            float y, auto handler) {
        const auto made = in.Button({.name = name,
                                     .picture = picture,
                                     .text = text,
                                     .at = {725, y},
                                     .size = {210, 74},
                                     .fontSize = 34,
                                     .textMargin = {14, 8, 14, 12}});
        made.OnClick(receiver, handler);
        return made;
    };
    // Hangs on the canvas and not on `sides`, so it isn't hidden along with the editor's
    // container.
    const auto area = build.Empty({.name = "play"});
    editor.buttonsContainer = area;
    using Editor = LevelEditorVisualizer;
    // The label is kept because the one button both starts and ends a game.
    editor.buttonLabel =
        button(area, "play game", "Play Game", "ui/button_green", -250, &Editor::Callback_TogglePlay)->label;
    button(sides, "test game", "Test Game", "ui/button_blue", -332, &Editor::PlayTestGame);
    button(sides, "test series", "Test Series", "ui/button_blue", -414, &Editor::PlayMultipleTests);
    // Left of the buttons: the text ends at 605, and they begin at 620.
    editor.resultLabel = area.Text(
        {.name = "result", .at = {500, -330}, .size = {210, 240}, .fontSize = 30, .color = TextColor});
}

} // namespace

Ref<LevelEditorVisualizer> BuildLevelEditor(const engine::Builder& build, Ref<engine::Camera> camera) {
    const ui::Builder place(build.Child("level editor"));
    auto editor = place.Add<LevelEditorVisualizer>();
    const auto canvas =
        place.Canvas({.name = "editor", .camera = camera, .order = BoardOrder::Banners + 200});

    const auto container = canvas.Empty({.name = "panel", .at = {-40, -130}, .size = {620, 620}});
    editor->container = container;
    // As large as the largest grid with the lists above it.
    const auto touches =
        container.Panel({.name = "touches", .at = {0, 130}, .size = {850, 900}, .color = engine::Clear});
    const auto tools = touches.Add<LevelEditorTools>();
    tools->editor = editor;

    const auto inner = container.Empty({.name = "level"});
    editor->innerContainer = inner;
    // Each pool gets a parent of its own, in this order. A cell that is made later still goes
    // among the cells and doesn't end up over the monsters.
    const auto fill = [&](const char* name, auto& pool, const auto& prefab) {
        pool.parent = inner.Empty({.name = name});
        pool.prefab = prefab;
    };
    fill("cells", editor->slotPool, EditorSlot);
    fill("buried", editor->burriedElementPool, EditorBurriedElement);
    fill("monsters", editor->monsterElementPool, EditorMonster);
    fill("first pieces", editor->generatorSetupPool, EditorGeneratorSetup);
    // One more cell that belongs to no pool. It is made after the parents of the pools, so it lies
    // over them, and stays hidden at first.
    editor->markerSlot = inner.Make(EditorSlot).Hidden();

    // Takes back the container's own offset of {-40, -130}. Places in `sides` thus count from the
    // middle of the canvas, like those in the play area, and the three play buttons line up at 725
    // although their parents differ.
    const auto sides = container.Empty({.name = "sides", .at = {40, 130}});
    BuildLevelPanel(sides, tools);
    BuildBrushes(sides, tools);
    BuildPlayButtons(canvas, sides, *editor);
    return editor;
}

} // namespace ZVMatch3
