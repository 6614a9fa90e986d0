#include "match3/view/screen/exit_game_confirm_dialog.h"

#include "core/popups/popup_frame.h"
#include "core/scenes/navigation_manager.h"
#include "core/scenes/zv_util.h"
#include "core/sound/zv_sound_system.h"

namespace ZVMatch3 {

void ExitGameConfirmDialog::Show(const ExitGameConfirmArguments& exitArguments) {
    arguments = exitArguments;
    if (auto nav = NavigationManager::Instance()) nav->Push(engine::Ref<engine::Component>(this), true);
    ZVSoundSystem::Play(SFXType::PopupOpen);
}

void ExitGameConfirmDialog::Enabled() {
    goalPrefabsPool.Clear();
    if (arguments.stageState)
        for (MultiLevelGoals::Goal* goal : arguments.stageState->goals.GetActiveGoals())
            goalPrefabsPool.Next()->Init(*goal);
    goalPrefabsPool.HideNotUsed();
}

void ExitGameConfirmDialog::Answer(bool shouldExit) {
    if (auto nav = NavigationManager::Instance()) nav->Pop(true);
    const auto answered = std::exchange(arguments, {}); // the stage may end with it
    if (answered.onCompleteCallback) answered.onCompleteCallback(shouldExit);
}

void ExitGameConfirmDialog::ButtonCallback_OnExit() {
    if (auto nav = NavigationManager::Instance()) ZVUtil::Hide(nav->popUpFreesCoins);
    Answer(false);
    ZVSoundSystem::Play(SFXType::Popupclose);
}

void ExitGameConfirmDialog::ButtonCallback_OnQuit() {
    ZVSoundSystem::Play(SFXType::PopupOpen);
    Answer(true);
    ZVSoundSystem::Play(SFXType::ButtonConfirm);
}

// ---------------------------------------------------------------- how it looks

namespace {

namespace ui = engine::ui;

engine::Ref<ExitGameConfirmDialog> Recipe(ui::Builder& build) {
    auto place =
        build.Panel({.name = "exit game", .anchor = ui::Fill, .color = {0.07f, 0.05f, 0.16f, 0.65f}});
    auto dialog = place.Add<ExitGameConfirmDialog>();
    auto frame = Popup::PopupFrame(place, {.key = "quit", .size = {900, 600}, .hasCloseButton = false});
    frame.Text({.key = "exit_game_question",
                .at = {0, 150},
                .size = {740, 110},
                .fontSize = 48,
                .color = Popup::TextColor});
    auto goals = frame.Row({.name = "goals", .at = {0, 26}, .size = {780, 120}, .spacing = 6});
    dialog->goalPrefabsPool.parent = goals;
    dialog->goalPrefabsPool.prefab = GoalWidget;
    frame
        .Button({.name = "leave",
                 .picture = "ui/button_red",
                 .key = "quit",
                 .at = {-190, -170},
                 .size = {340, 140}})
        .OnClick(dialog, &ExitGameConfirmDialog::ButtonCallback_OnQuit);
    frame
        .Button({.name = "stay",
                 .picture = "ui/button_green",
                 .key = "resume",
                 .at = {190, -170},
                 .size = {340, 140}})
        .OnClick(dialog, &ExitGameConfirmDialog::ButtonCallback_OnExit);
    return dialog;
}

} // namespace

const engine::Template<ExitGameConfirmDialog> ExitGameConfirm{"ExitGameConfirmDialog", Recipe};

} // namespace ZVMatch3
