/*
 * Lets a tester type a name and start over as a new player. The field opens with the name from the
 * player settings; the start button resets the progress, stores what the field holds and closes
 * the screen, while the close button just closes it.
 */
#include "screens/debug/experiments_screen.h"

#include "core/inventory/zv_player_settings.h"
#include "screens/debug/test_tools.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/stack/screen_stack.h"

namespace ZVMatch3 {

void ExperimentsScreen::Show() { PushDialog(*this, false); }

void ExperimentsScreen::Enabled() { label->SetText(game::ZVPlayerSettings::Instance().GetName()); }

void ExperimentsScreen::ButtonCallback_StartExperiment() {
    // Has to come before SetName: it resets the player settings, and would otherwise wipe the new
    // name as well. The name itself is safe in the text field, which the reset does not touch.
    BeginAnew();
    const std::string name = label->GetText();
    engine::LogInfo("Tester name is {}", name);
    game::ZVPlayerSettings::Instance().SetName(name);
    PopDialog();
}

namespace {

namespace ui = engine::ui;
using Popup::Hue;

engine::Ref<ExperimentsScreen> Recipe(ui::Builder& build) {
    const auto place = build.Panel({.name = "experiments", .anchor = ui::Fill, .color = engine::Clear});
    AddGarden(place, DayTime::Evening);
    auto screen = place.Add<ExperimentsScreen>();
    const auto board = place.Panel({.picture = "ui/panel", .size = {1000, 520}});
    Popup::AddRibbon(board, {.key = "new_tester", .width = 760, .hue = Hue::Purple});
    board.Text({.key = "new_tester_hint",
                .at = {0, 96},
                .size = {860, 110},
                .fontSize = 46,
                .color = Popup::TextColor});
    const auto name = board.TextField({.name = "name",
                                       .picture = "ui/inner_panel",
                                       .at = {0, -44},
                                       .size = {760, 120},
                                       .maxLength = 30,
                                       .fontSize = 60,
                                       .color = Popup::TextColor});
    // This one field both shows the old name in Enabled and gives the new one at the start.
    screen->label = name;
    Popup::AddMainButton(board, {.name = "start", .key = "play"})
        .OnClick(screen, &ExperimentsScreen::ButtonCallback_StartExperiment);
    Popup::AddCloseButton(board).OnClick(PopDialog);
    return screen;
}

} // namespace

const engine::Template<ExperimentsScreen> ExperimentsScreenTemplate{"ExperimentsScreen", Recipe};

} // namespace ZVMatch3
