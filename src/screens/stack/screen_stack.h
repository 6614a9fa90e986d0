#pragma once

#include <functional>

#include "core/scenes/navigation_manager.h"
#include "engine/ui/builder.h"
#include "flow/level/match3_game_main.h"
#include "screens/stack/stack_buttons.h"

// The scene of the rooms, and that of the cars: a stack of screens, with the level screen and all dialogs on
// it.
//
//     void MainUIRecipe(engine::Builder& build) {
//         ZVMatch3::BuildScreenStack(build, [](const ui::Builder& place, const ScreenStack& stack) {
//             auto room = place.Add<DecorateRoomScreen>();
//             ...
//         });
//     }
//
// From anywhere in it a dialog is reached by its type:
//
//     if (auto dialog = FindOnStack<TextDialog>()) dialog->ShowOk({...}, {...});

namespace ZVMatch3 {

struct ScreenStack {
    engine::Ref<NavigationManager> nav;
    engine::Ref<StackButtons> buttons;  // what opens the pop-ups beside the stack
    engine::Ref<engine::Camera> camera; // shows all of it, and what stands in the world
    engine::Ref<Match3GameMain> main;   // makes the boards; it doesn't hear of the stages here
    engine::Ref<GameScreen> gameScreen; // Show({.listener = ...}) plays one
};

// `startLayer` makes `place` the first screen: an empty object as large as the screen, on a canvas of its
// own. It is shown at once, or when the terms of service have been accepted.
ScreenStack BuildScreenStack(
    const engine::Builder& build,
    const std::function<void(const engine::ui::Builder& place, const ScreenStack& stack)>& startLayer);

// A screen or a dialog by its type; none where the scene has no such one, or no stack.
template <class T>
engine::Ref<T> FindOnStack() {
    const auto nav = NavigationManager::Instance();
    return nav ? nav->GetObject<T>() : engine::Ref<T>();
}

// Shows a dialog on the stack, before all others.
void PushDialog(engine::Component& dialog, bool isModal = true);
void PopDialog();                            // the top one; the one below is back
void CloseDialog(engine::Component& dialog); // only itself, wherever it is shown
// Over all other dialogs of its canvas.
void BringToFront(engine::Component& dialog);

} // namespace ZVMatch3
